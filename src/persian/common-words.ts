// Persian words that several sections, and the names and descriptions of items, put into their texts.
import { units101 } from './words/units.ts';

/** Currency words for Persian sentences. */
export const currencyWordsFa: Record<string, string> = units101.currency;

export const colourNames: Record<string, string> = {
  purple: 'بنفش',
  yellow: 'زرد',
  red: 'قرمز',
  blue: 'آبی',
  green: 'سبز',
  gold: 'طلایی',
  silver: 'نقره‌ای',
};

export const rarityNames: Record<string, string> = {
  common: 'معمولی',
  rare: 'کمیاب',
  epic: 'حماسی',
  legendary: 'افسانه‌ای',
  mythic: 'اسطوره‌ای',
};

/**
 * Puts "stadium" before its name in a sentence: "در حرفه‌ای" alone means "in professional". An arena, a ring, a cup and
 * matches say by themselves what they are, as does the Stadium of the Week.
 */
export const stadiumNoun = (name: string | number) =>
  /استادیوم|آرنا|رینگ|جام|مسابقه/.test(String(name)) ? name : `استادیوم ${name}`;

/** Gregorian months, January first. */
export const persianMonthNames = [
  'ژانویه',
  'فوریه',
  'مارس',
  'آوریل',
  'مه',
  'ژوئن',
  'ژوئیه',
  'اوت',
  'سپتامبر',
  'اکتبر',
  'نوامبر',
  'دسامبر',
];
