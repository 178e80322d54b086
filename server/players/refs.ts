// Naming somebody, and writing for others to read.
import type { PlayerRef } from '../../src/rules/people/friends.ts';
import { residentNumber } from '../../src/rules/people/people.ts';
import { holdsForbiddenWord } from '../../src/rules/words.ts';
import type { Reader } from '../frame/fields.ts';
import { refuse } from '../frame/refusals.ts';
import { findPlayer, playerOf } from './players.ts';
import { nameOfResident, resident } from './residents.ts';

/** Of a player or a resident whose id the server has kept. */
export const refOf = (who: string): PlayerRef => {
  const number = residentNumber(who);
  const one = number === null ? null : resident(number)!;
  const { id, name, nation, level } = one ? { ...one, name: nameOfResident(one) } : playerOf(who);
  return { id, name, nation, level };
};

/** Another player, by an id that may have been typed by hand. Residents take no requests and no messages. */
export const otherPlayer = (me: string, typed: string) => {
  if (residentNumber(typed) !== null) refuse('forbidden');
  const { id } = findPlayer(typed.trim().toUpperCase()) ?? refuse('notFound');
  return id === me ? refuse('self') : id;
};

/** They would turn the line around the words, or are what is left of half an emoji. The Persian half-space stays. */
const strayMarks = /(?!\s)[\p{Bidi_Control}\p{Cc}\p{Cs}\ufffd]/gu;
/** Piled up, accents reach into the lines above. Burmese words also have marks that stand beside a letter. */
const piledAccents = /([\p{Mn}\p{Me}]{3})[\p{Mn}\p{Me}]+/gu;
const seen = /[^\s\p{Default_Ignorable_Code_Point}]/u;

/** Words that other players will read, in one line; they may be none. What is pasted brings tabs and more along. */
export const wordsForOthers =
  (mostLetters: number): Reader<string> =>
  (value, field) => {
    if (typeof value !== 'string') return refuse('badRequest', { field });
    const words = value.replace(strayMarks, '').replace(piledAccents, '$1').replace(/\s+/g, ' ').trim();
    if (!seen.test(words)) return '';
    if ([...words].length > mostLetters) refuse('badRequest', { field });
    return holdsForbiddenWord(words) ? refuse('wordFilter', { field }) : words;
  };
