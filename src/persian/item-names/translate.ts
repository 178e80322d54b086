// From an item's English name to its Persian one.

import { ownEntry } from '../../base/own-entry.ts';
import { wordDictionaryFa } from './dictionary.ts';
import { phraseRulesFa } from './phrases.ts';
import { exactNameFa, faItemNames, typeNounRulesFa, variantWordsFa } from './tables.ts';

/** Translates word by word in the English order. A word without an entry stays as it is. */
export const translateWordsFa = (text: string): string =>
  phraseRulesFa
    .reduce((sofar, [phrase, persian]) => sofar.replace(phrase, persian), text)
    .replace(/['’]s\b/gi, '')
    .replace(/[A-Za-z\u00c0-\u00ff]+/g, word => ownEntry(wordDictionaryFa, word.toLowerCase()) ?? word)
    .replace(/\s+/g, ' ')
    .trim();

/** The name without the ending, and what the ending's first group caught. */
const cutEnding = (name: string, ending: RegExp): [rest: string, caught?: string] => {
  // A name without this ending comes back as a one-element tuple, so the caller's second value is
  // undefined. With a match, that value is a string.
  const found = ending.exec(name);
  return found ? [name.slice(0, found.index).trim(), found[1]?.trim() ?? ''] : [name];
};

/**
 * Expects the one-of-one mark and the bracketed variant to be cut off already. The side ending is
 * tried first, then the type nouns, then plain word by word.
 */
const translateBareName = (name: string): string => {
  const [team, side] = cutEnding(name, /\s+(home|away)$/i);
  if (side) return `${translateWordsFa(team)} (${variantWordsFa[side.toLowerCase()]})`;
  // The first matching rule wins, so the order of the rules decides when several endings fit.
  const rule = typeNounRulesFa.find(([ending]) => ending.test(name));
  if (!rule) return translateWordsFa(name);
  const [ending, noun] = rule;
  // The type noun moves from the end of the English name to the front of the Persian one.
  const qualifier = translateWordsFa(name.replace(ending, ''));
  // A qualifier that already begins with the noun is kept, so the noun is not doubled. An empty
  // qualifier leaves just the noun, without a trailing blank.
  return qualifier.startsWith(noun) ? qualifier : `${noun} ${qualifier}`.trim();
};

export const translateItemNameFa = (id: string | undefined, english: string): string => {
  const name = english.trim();
  // A full entry by id beats one by English name. A blank name without an id entry returns
  // unchanged.
  const written = ownEntry(faItemNames, id) ?? (name ? ownEntry(exactNameFa, name) : english);
  if (written !== undefined) return written;
  // This cut must come before the bracket cut, which looks only at the end: "Lion Boots (Gold)
  // 1/1" loses "1/1", then "(Gold)", and both return in reverse order.
  const [unmarked, oneOfOne] = cutEnding(name, /\s+(1\/1)$/);
  const [bare, variant] = cutEnding(unmarked, /\s*\(([^)]+)\)\s*$/);
  const words = [translateBareName(bare)];
  if (variant !== undefined)
    words.push(`(${ownEntry(variantWordsFa, variant.toLowerCase()) ?? translateWordsFa(variant)})`);
  if (oneOfOne) words.push(oneOfOne);
  return words.join(' ').trim();
};
