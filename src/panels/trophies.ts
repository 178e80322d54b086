/*
 * Turns a player's record into the shelf of cups and the podium counts. Each trophy is first
 * mapped to the id of a cup; the counts sent with the record are then joined with the single
 * trophies in its list. The result is laid out by the list of kinds and sorted by count.
 */
import type { CupWon, Trophy } from '../rules/progress/trophies.ts';
import type { PlayerProfile } from './player-facts.ts';

export type TrophyKind = { id: string; words: string; picture: string; model: string };

/**
 * The number is padded to two digits, so 7 gives "cup-07" for both the model and the picture.
 */
const cupNumbered = (id: string, number: number): TrophyKind => {
  const model = `cup-${String(number).padStart(2, '0')}`;
  return { id, words: id, picture: `icons/cups/${model}.webp`, model };
};
const cupNamed = (id: string, model: string): TrophyKind => ({
  id,
  words: id,
  picture: `icons/cups/${model}.webp`,
  model,
});

/** In the order in which they stand on the shelf. */
export const TROPHY_KINDS: readonly TrophyKind[] = [
  cupNumbered('goalrush', 7),
  cupNamed('champions', 'champions-team'),
  cupNumbered('saturday', 0),
  cupNumbered('streakPark', 4),
  cupNumbered('streakPro', 3),
  cupNumbered('streakChampion', 9),
  cupNumbered('legend', 6),
  cupNumbered('toparena', 5),
  cupNamed('league-second', 'league-second'),
  cupNamed('league-first', 'league-first'),
  cupNamed('league-prime', 'league-prime'),
  cupNamed('league-master', 'league-master'),
  cupNumbered('fans', 16),
  cupNumbered('boss', 10),
  cupNumbered('tipster', 11),
  cupNumbered('wincoin', 26),
  cupNumbered('season', 12),
  cupNamed('knockout', 'knockout-cup'),
];

/**
 * These are ids of cups, checked after a trophy has been mapped. They have entries in
 * TROPHY_KINDS, yet trophyShelf never shows them.
 */
const keptOff = ['fans', 'streakPark', 'streakPro', 'streakChampion'];
/**
 * These are kinds of trophies, dropped before any mapping, so they don't count for the podium
 * either.
 */
const ignoredKinds = ['fansWeek', 'streak'];
const namedLikeTheirKind = [
  'champions',
  'legend',
  'boss',
  'tipster',
  'wincoin',
  'goalrush',
  'saturday',
  'season',
  'knockout',
];
const streakIds: Record<string, string> = { pro: 'streakPro', champion: 'streakChampion' };

/** The id of the shelf's cup that a trophy belongs to. */
export const trophyKindOf = ({ kind, stadium, league, cup }: Omit<Trophy, 'at'>): string | null => {
  if (namedLikeTheirKind.includes(kind)) return kind;
  if (kind === 'arena') return 'toparena';
  if (kind === 'fansWeek') return 'fans';
  if (kind === 'streak') return streakIds[stadium ?? ''] ?? 'streakPark';
  // A league that TROPHY_KINDS doesn't have still yields an id here; trophyShelf then finds no
  // kind for it and leaves it out.
  if (kind === 'league') return `league-${league ?? 'second'}`;
  if (cup === 'arena') return 'toparena';
  return TROPHY_KINDS.some(({ id }) => id === cup) ? cup! : null;
};

type Podium = PlayerProfile['podium'];
type Won = { count: number; last: number | null; with: unknown; history: Trophy[] };
export type ShelfTrophy = TrophyKind & Won;

/**
 * Counts from cupsWon take precedence. With a count of 12 there and 3 trophies in the list, the
 * cup stays at 12 and gets a history of 3; a cup that is only in the list is counted up to 3.
 */
const countCups = (cupsWon: readonly CupWon[], trophies: readonly Trophy[]): Map<string, Won> => {
  const won = new Map<string, Won>();
  const counted = new Set<string>();
  for (const { id, count, last, with: partners } of cupsWon) {
    // Written as a negation so that a missing count or NaN is skipped as well as zero.
    if (!(count > 0) || keptOff.includes(id)) continue;
    won.set(id, { count, last: last ?? null, with: partners ?? null, history: [] });
    counted.add(id);
  }
  for (const trophy of trophies) {
    const id = trophyKindOf(trophy);
    if (!id || keptOff.includes(id)) continue;
    const entry = won.get(id) ?? { count: 0, last: null, with: null, history: [] };
    entry.history.push(trophy);
    entry.last = Math.max(entry.last ?? 0, trophy.at);
    // For cups that the server has counted, the list may hold only the latest trophies, so it isn't counted here.
    if (!counted.has(id)) entry.count++;
    won.set(id, entry);
  }
  return won;
};

/**
 * A podium in the record is used as it is. Otherwise places are counted from the list, including
 * trophies that belong to no cup on the shelf. Null means that there is no list, while an empty
 * list gives three zeros.
 */
const podiumOf = (record: PlayerProfile | null | undefined, trophies: readonly Trophy[]): Podium | null => {
  if (record?.podium) return record.podium;
  if (!record?.trophies?.list) return null;
  const [first, second, third] = [1, 2, 3].map(
    place => trophies.filter(trophy => trophy.place === place).length,
  );
  return { first: first!, second: second!, third: third! };
};

/** The player's cups, the most often won first, and how often they came first, second and third. */
export const trophyShelf = (
  record?: PlayerProfile | null,
  kinds: readonly TrophyKind[] = TROPHY_KINDS,
): { places: Podium | null; shelf: ShelfTrophy[]; first: string | null } => {
  const trophies = (record?.trophies?.list ?? []).filter(({ kind }) => !ignoredKinds.includes(kind));
  const won = countCups(record?.cupsWon ?? [], trophies);
  // Cups that were never won are left out. The sort is stable, so cups with equal counts keep the
  // order of `kinds`.
  const shelf = kinds
    .flatMap(kind => {
      const entry = won.get(kind.id);
      return entry ? [{ ...kind, ...entry }] : [];
    })
    .sort((a, b) => b.count - a.count);
  return { places: podiumOf(record, trophies), shelf, first: shelf[0]?.id ?? null };
};
