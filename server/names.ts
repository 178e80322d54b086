import { refuse } from './refusals.ts';
import { settings } from './settings.ts';
import { nameTaken } from './state/players.ts';

/** Forbidden wherever they stand. */
const worstWords = /fuck|nigg(er|a)|faggot|hitler|asshole|whore/;

/** Forbidden as a word of its own: inside others they are harmless. */
const badWords = new Set(
  'shit cunt bitch slut penis porn nazi rape rapist pedo admin administrator moderator support'.split(' '),
);

/** Signs that stand in for letters where a word isn't meant to be recognised. */
const disguises: Record<string, string> = { '0': 'o', '1': 'i', '3': 'e', '4': 'a', '5': 's', '7': 't' };

export const holdsForbiddenWord = (text: string) => {
  const plain = text
    .normalize('NFKD')
    .toLowerCase()
    .replace(/\p{M}/gu, '')
    .replace(/[013457]/g, sign => disguises[sign]);
  return (
    worstWords.test(plain.replace(/[^\p{L}]/gu, '')) ||
    plain.split(/[^\p{L}]+/u).some(word => badWords.has(word))
  );
};

/** Signs that take up no room: with them one player could be called exactly like another, or like nothing at all. */
const invisible = /\p{Default_Ignorable_Code_Point}/u;

/** Why this can't be the player's name, or null. His own name is free for him. */
export const nameFault = (name: string, me?: string): 'badName' | 'wordFilter' | 'taken' | null => {
  const { min, max } = settings.nameChange;
  const fits = name.length >= min && name.length <= max && /^[\p{L}\p{M}\p{Nd} _.-]+$/u.test(name);
  if (!fits || invisible.test(name)) return 'badName';
  if (holdsForbiddenWord(name)) return 'wordFilter';
  return nameTaken(name, me) ? 'taken' : null;
};

/** The trimmed name, or a refusal for the name's field. */
export const goodName = (value: unknown, me?: string): string => {
  if (typeof value !== 'string') return refuse('badName', { field: 'name' });
  const name = value.trim();
  const fault = nameFault(name, me);
  return fault ? refuse(fault, { field: 'name' }) : name;
};
