/** Famous finals: their titles, one-line stories and national sides. */
export const finalsNamesFa: Record<string, string> = {};

/** Stadiums, cups, leagues, events, clubs and rivals, by the English name that the server sends. */
export const eventNamesFa: Record<string, string> = {};
