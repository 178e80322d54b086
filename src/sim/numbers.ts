/** NaN gives the lower bound, so that garbage never reaches a table index. */
export const clamp = (value: number, low: number, high: number): number =>
  value > low ? Math.min(value, high) : low;

export const radians = (degrees: number): number => (degrees * Math.PI) / 180;
export const degrees = (radians: number): number => (radians * 180) / Math.PI;

/** To the nearest whole number, halves upward, never −0. */
export const roundHalfUp = (value: number): number => Math.round(value) + 0;
