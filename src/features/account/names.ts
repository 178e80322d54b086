import { wholeOr } from '../../base/loose-numbers.ts';
import { nameChange } from '../../rules/people/players.ts';
import type { StatusRecord } from '../../rules/status.ts';
import { errorText, textCatalogue } from '../../text/index.ts';
import { type Continent, continentOf, nationsOf, searchCountries } from '../../ui/widgets/flags.ts';

type Status = Pick<StatusRecord, 'config'> | null;

export type NameRules = { min: number; max: number };

/** How long a player's name may be. */
export const nameRules = (status: Status): NameRules => {
  const rules = status?.config?.nameChange;
  return { min: wholeOr(rules?.min, nameChange.min), max: wholeOr(rules?.max, nameChange.max) };
};

/** Refusals that speak of the name itself, so that they belong under its field. */
export const isNameProblem = (code: string) => ['badName', 'wordFilter', 'taken'].includes(code);

export const nameProblemText = (code: string, status: Status) => {
  const { min, max } = nameRules(status);
  return code === 'badName' ? textCatalogue.account.nameRules(min, max) : errorText({ error: code });
};

/** The continents in the order of their tabs. */
export const regions: readonly Continent[] = [
  'asia',
  'europe',
  'africa',
  'northAmerica',
  'southAmerica',
  'oceania',
];

/** Browsers know only Britain ("gb"). Here its nations have their own flags, so it counts as England ("xe"). */
const nationOfRegion = (region: string) => (region === 'gb' ? 'xe' : region);

const browserLanguages = () => (navigator.languages?.length ? navigator.languages : [navigator.language]);

/** Guesses the player's continent from the browser's languages. */
export const regionFromLanguages = (languages: readonly string[] = browserLanguages()): Continent => {
  for (const language of languages) {
    const code = /[-_]([a-z]{2})(?![a-z0-9])/i.exec(language ?? '')?.[1];
    const region = code && continentOf(nationOfRegion(code.toLowerCase()));
    if (region) return region;
  }
  return 'asia';
};

export const guessRegion = (nation: string | null | undefined): Continent =>
  (nation && continentOf(nation)) || regionFromLanguages();

/** Searches the whole world for a typed word. Without one, lists the continent's countries. */
export const countryChoices = (region: Continent, query: string): string[] =>
  query.trim() ? searchCountries(query) : nationsOf(region);
