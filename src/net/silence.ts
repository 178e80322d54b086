export const pingEveryMs = 2000;
/** An open connection that receives nothing for this long is cut. */
export const silenceMs = 6000;
