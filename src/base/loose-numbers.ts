// Numbers that come from outside, from the server or the phone, and may be missing or make no sense.

/** Whether one can reckon with it: NaN and infinity don't count. */
export const isNumber = (value: unknown): value is number => Number.isFinite(value);

/** The value if it is a number, else the usual one: `numberOr(config.shootSeconds, 10)`. */
export const numberOr = <Usual>(value: unknown, usual: Usual): number | Usual =>
  isNumber(value) ? value : usual;

/** The same for what is counted, such as letters: only more than 0 will do, and a fraction is cut off. */
export const wholeOr = (value: unknown, usual: number): number =>
  isNumber(value) && value > 0 ? Math.floor(value) : usual;
