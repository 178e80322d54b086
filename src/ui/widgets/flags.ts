import './flags.css';
import { foldLetters } from '../../rules/letters.ts';
import { currentLanguage, textCatalogue } from '../../text/index.ts';
import { h } from '../element.ts';
import { COUNTRY_CODES, type Continent, codesOf } from '../values/countries.ts';
import { emblemSheet, flagSheet } from '../values/sheets.ts';
import { spriteBackground } from './sprites.ts';

export { type Continent, continentOf } from '../values/countries.ts';

const unknownFlag = COUNTRY_CODES.length;

const cleanCode = (code: string | null | undefined) => code?.trim().toLowerCase() ?? '';

export const hasFlag = (code: string): boolean => COUNTRY_CODES.includes(code.toLowerCase());

/** A nation's flag from the sheet, as a whole `background`. A nation without a flag gets the question mark. */
export const flagBackground = (code: string | null | undefined): string | null => {
  const nation = cleanCode(code);
  if (!nation) return null;
  const cell = COUNTRY_CODES.indexOf(nation);
  return spriteBackground(flagSheet, cell < 0 ? unknownFlag : cell);
};

export const flag = (code?: string | null): HTMLElement => {
  const background = flagBackground(code);
  return background
    ? h('span', { class: 'ui-flag', 'data-nation': cleanCode(code), style: { background } })
    : h('span', { class: 'ui-flag live-flag-none', 'aria-hidden': 'true', hidden: true });
};

const regionNames = new Map<string, Intl.DisplayNames | null>();

const regionNamesIn = (language: string): Intl.DisplayNames | null => {
  if (!regionNames.has(language)) {
    try {
      regionNames.set(language, new Intl.DisplayNames([language], { type: 'region' }));
    } catch {
      regionNames.set(language, null);
    }
  }
  return regionNames.get(language) ?? null;
};

export const countryName = (code: string): string => {
  const own: Record<string, string> = textCatalogue.flags.names;
  const nation = code.toLowerCase();
  if (Object.hasOwn(own, nation)) return own[nation]!;
  try {
    return regionNamesIn(currentLanguage())?.of(nation.toUpperCase()) ?? nation.toUpperCase();
  } catch {
    return nation.toUpperCase();
  }
};

const byName = (codes: readonly string[]): string[] =>
  codes
    .map(code => ({ code, name: countryName(code) }))
    .sort((a, b) => a.name.localeCompare(b.name))
    .map(({ code }) => code);

export const nationsOf = (continent: Continent): string[] => byName(codesOf(continent));

const withoutAccents = (text: string) =>
  foldLetters(text)
    .normalize('NFD')
    .replace(/\p{Mark}/gu, '');

/** The countries whose name, a word of it, or code the player may be typing. */
export const searchCountries = (query: string, codes: readonly string[] = COUNTRY_CODES): string[] => {
  const typed = withoutAccents(query.trim());
  const matches = (code: string) => {
    const shown = countryName(code);
    // Many type a space in place of the Persian half-space, or leave it out.
    const names = [shown, shown.replaceAll('\u200c', ' ')].map(withoutAccents);
    const words = names.flatMap(name => [name, ...name.split(/[\s,()-]+/)]);
    return code === typed || words.some(word => word.startsWith(typed));
  };
  return byName(typed ? codes.filter(matches) : codes);
};

/** Clubs in the order of their emblems on the sheet. */
export const clubCodes: readonly string[] = Object.keys(textCatalogue.flags.clubs);

export const clubName = (code: string): string => {
  const clubs: Record<string, string> = textCatalogue.flags.clubs;
  return Object.hasOwn(clubs, code) ? clubs[code]! : code;
};

export const emblemBackground = (code: string | null | undefined): string | null => {
  const cell = clubCodes.indexOf(code ?? '');
  return cell < 0 ? null : spriteBackground(emblemSheet, cell);
};
