import type { Value } from './twin.ts';

/** 7 as 07: the minutes and seconds of a clock. */
export const twoDigits = (n: Value): string => String(n).padStart(2, '0');
