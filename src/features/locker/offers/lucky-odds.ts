// The odds of the Lucky Box's many prizes, added up by kind.
import type { ChancePlace } from '../../../rules/money/wheels.ts';

const LUCKY_KINDS = [
  'jersey',
  'gloves',
  'boots',
  'ball',
  'kits',
  'look',
  'shirt',
  'legend',
  'items',
  'key',
] as const;
type LuckyKind = (typeof LUCKY_KINDS)[number];

const kindOfCategory = new Map<string, LuckyKind>([
  ['kit', 'jersey'],
  ['glove', 'gloves'],
  ['boot', 'boots'],
  ['ball', 'ball'],
]);

export const luckyPlaceKind = ({ kind, mystery, reward: { items = [] } }: ChancePlace): LuckyKind | null => {
  if (mystery === 'legend') return 'legend';
  if (mystery || kind === 'shirt') return 'shirt';
  if (kind === 'key') return 'key';
  if (kind === 'items' || kind === 'pack' || kind === 'currency') return 'items';
  if (kind === 'box') return null;
  if (items.length > 1) return 'kits';
  return kindOfCategory.get(items[0]?.item.replace(/-[^-]*$/, '')) ?? 'look';
};

const chanceOf = (places: readonly ChancePlace[]) => places.reduce((sum, { myChance }) => sum + myChance, 0);

/** The chance of each kind that can be won, in the order in which they are shown. */
export const chanceByKind = (places: readonly ChancePlace[]) =>
  LUCKY_KINDS.map(kind => ({
    kind,
    chance: chanceOf(places.filter(place => luckyPlaceKind(place) === kind)),
  })).filter(({ chance }) => chance > 0);

export const chanceOfItem = (places: readonly ChancePlace[], id: string) =>
  chanceOf(places.filter(({ reward }) => reward.items?.some(({ item }) => item === id)));
