// The gear that never runs out: five free steps for each slot, and a few cheap items beside them.
import { itemId } from './ids.ts';
import { type ItemStats, itemStats } from './stats.ts';

export type GearSlot = 'shirt' | 'boots' | 'gloves' | 'ball';
export type GearCategory = 'kit' | 'boot' | 'glove' | 'ball';

export type BasicStep = {
  step: number;
  level: number;
  item: string;
  slot: GearSlot;
  category: GearCategory;
  stats: Readonly<ItemStats>;
  goldPrice: number;
};

type Rung = [item: number, attack: number, curve: number, defence: number];

const ladders: [GearSlot, GearCategory, Rung[]][] = [
  ['shirt', 'kit', [[1, 1, 1, 1], [5, 2, 2, 2], [6, 4, 3, 3], [44, 5, 5, 4], [182, 6, 6, 6]]],
  ['boots', 'boot', [[1, 2, 2, 0], [2, 5, 4, 0], [4, 7, 7, 0], [5, 10, 9, 0], [6, 12, 12, 0]]],
  ['gloves', 'glove', [[1, 0, 0, 2], [2, 0, 0, 4], [3, 0, 0, 7], [4, 0, 0, 9], [5, 0, 0, 12]]],
  ['ball', 'ball', [[1, 1, 1, 1], [2, 3, 2, 2], [3, 4, 4, 3], [4, 5, 5, 5], [6, 7, 7, 6]]],
]; // biome-ignore format: a table
const stepLevels = [1, 10, 20, 30, 40];

export const basicLadder: readonly Readonly<BasicStep>[] = ladders.flatMap(([slot, category, rungs]) =>
  rungs.map(([number, ...stats], k) => ({
    step: k + 1,
    level: stepLevels[k],
    item: itemId(category, number),
    slot,
    category,
    stats: itemStats(...stats),
    goldPrice: 0,
  })),
);

/** Another item with the stats of a ladder's step. */
const beside = (first: string, item: string, goldPrice: number): BasicStep => ({
  ...basicLadder.find(step => step.item === first)!,
  item,
  goldPrice,
});

const basics = new Map(
  [
    ...basicLadder,
    beside('kit-001', 'kit-022', 0),
    beside('kit-001', 'kit-002', 10),
    beside('kit-001', 'kit-003', 10),
    beside('kit-001', 'kit-004', 10),
    beside('boot-001', 'boot-003', 20),
  ].map(step => [step.item, step]),
);

export const basicItemOf = (id: string): Readonly<BasicStep> | null => basics.get(id) ?? null;

export const isGearCategory = (category: string): category is GearCategory =>
  ladders.some(([, gear]) => gear === category);

/** What a figure wears when its player has nothing on. */
export const defaultLookItems = [
  'kit-006',
  'boot-007',
  'glove-009',
  'hair-003',
  'beard-008',
  'eyes-005',
  'mouth-005',
];
