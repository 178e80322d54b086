import type { Value } from './twin.ts';

/** 7 as 07: the minutes and seconds of a clock. */
export const twoDigits = (n: Value): string => String(n).padStart(2, '0');

/** The digits of a text, with those of Persian and Arabic keyboards as 0 to 9. */
export const digitsIn = (text: string): string =>
  text.replace(/[٠-٩۰-۹]/g, digit => String(digit.charCodeAt(0) % 16)).replace(/\D/g, '');
