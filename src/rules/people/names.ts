import { foldLetters } from '../letters.ts';
import { holdsForbiddenWord, wordsOf } from '../words.ts';
import { nameChange } from './players.ts';

/** An invisible character that many Persian names need. It is allowed only between two Arabic letters. */
const halfSpace = /(?<=\p{Script=Arabic}\p{M}?)\u200c(?=\p{Script=Arabic})/gu;

/** Characters that can't be seen. With them, a player could copy another one's name or have an empty one. */
const invisible = /\p{Default_Ignorable_Code_Point}/u;

/**
 * Whether a name has only letters of any script, digits, spaces, `_`, `.` and `-`. Each may have a few accents above or
 * below it: piled up, more would reach into other lines.
 */
export const hasNameSigns = (name: string) => {
  const seen = name.replace(halfSpace, '');
  return /^(?:[\p{L}\p{Mc}\p{Nd} _.-]\p{Mn}{0,3})+$/u.test(seen) && !invisible.test(seen);
};

/** Titles that no player may use in their name. They can be written in the chat. */
const offices = new Set(['admin', 'administrator', 'moderator', 'support', 'ادمین', 'پشتیبانی']);

export const isForbiddenName = (name: string) =>
  holdsForbiddenWord(name) || wordsOf(name).some(word => offices.has(word));

/** What is wrong with a name, not counting whether another player has it. Returns null when it is fine. */
export const faultOfName = (name: string, { min, max }: { min: number; max: number } = nameChange) => {
  if (name.length < min || name.length > max || !hasNameSigns(name)) return 'badName';
  return isForbiddenName(name) ? 'wordFilter' : null;
};

/** Two names that look alike have the same key. */
export const nameKey = (name: string) => foldLetters(name).replace(/\s+/g, ' ').trim();
