import { foldLetters } from './letters.ts';
import { nameChange } from './players.ts';
import { holdsForbiddenWord, wordsOf } from './words.ts';

/** Persian writes many names with it. Anywhere but between two of its letters it would only hide. */
const halfSpace = /(?<=\p{Script=Arabic}\p{M}?)\u200c(?=\p{Script=Arabic})/gu;

/** Signs that take up no room: with them one player could be called exactly like another, or like nothing at all. */
const invisible = /\p{Default_Ignorable_Code_Point}/u;

/** Letters of any script, digits, blank, `_`, `.` and `-`. */
export const hasNameSigns = (name: string) => {
  const seen = name.replace(halfSpace, '');
  return /^[\p{L}\p{M}\p{Nd} _.-]+$/u.test(seen) && !invisible.test(seen);
};

/** Anybody may speak of these, but nobody may pass for one. */
const offices = new Set(['admin', 'administrator', 'moderator', 'support', 'ادمین', 'پشتیبانی']);

export const isForbiddenName = (name: string) =>
  holdsForbiddenWord(name) || wordsOf(name).some(word => offices.has(word));

/** What is wrong with a trimmed name, whoever else may have it. */
export const faultOfName = (name: string, { min, max }: { min: number; max: number } = nameChange) => {
  if (name.length < min || name.length > max || !hasNameSigns(name)) return 'badName';
  return isForbiddenName(name) ? 'wordFilter' : null;
};

/** Two names that look the same are the same. */
export const nameKey = (name: string) => foldLetters(name).replace(/\s+/g, ' ').trim();
