// The rewards of the four best players in a knockout tournament.
import { clamp } from '../../base/numbers.ts';
import type { ShirtLabel } from './tiers.ts';

export type CupPlacing = {
  baseCash: number;
  /**
   * Added for each human beyond the first, before maxCash caps the sum.
   */
  perExtraHuman: number;
  maxCash: number;
  gold: number;
  shirt: ShirtLabel | null;
  /** The colour of the box. */
  box: string | null;
  /**
   * From this many humans on, the winner gets bigBox in place of box. The other places ignore it.
   */
  bigBoxAtHumans?: number;
  bigBox?: string;
};
export type CupRewardTable = Record<'first' | 'second' | 'semi', CupPlacing>;

export const cupRewardTable: Readonly<CupRewardTable> = {
  first: {
    baseCash: 120,
    perExtraHuman: 0,
    maxCash: 120,
    gold: 500,
    shirt: 'legend',
    box: 'red',
    bigBoxAtHumans: 1,
    bigBox: 'red',
  },
  second: { baseCash: 50, perExtraHuman: 0, maxCash: 50, gold: 250, shirt: 'plain', box: 'purple' },
  semi: { baseCash: 15, perExtraHuman: 0, maxCash: 15, gold: 100, shirt: null, box: 'purple' },
};

export type CupReward = {
  /** Both players who lose a semi-final are third. */
  place: 1 | 2 | 3;
  cash: number;
  gold: number;
  shirt?: ShirtLabel;
  box?: string;
  trophy: true;
  holdCup?: true;
  reward: {
    cash?: number;
    gold?: number;
    items?: { item: 'shirt'; tier: ShirtLabel }[];
    boxes?: { colour: string; count: number }[];
  };
};

const places = [1, 2, 3] as const;

const rewardAt = (
  place: CupReward['place'],
  players: number,
  table: CupRewardTable,
  noCash: boolean,
): CupReward => {
  const placing = [table.first, table.second, table.semi][place - 1];
  const { gold, shirt } = placing;
  // NaN and negative counts become 0 and fractions are dropped, so the sums below work with a
  // whole number.
  const humans = Math.max(0, Math.floor(players) || 0);
  // With a base of 20, 5 per extra human and a maximum of 50, four humans give 20 + 5 × 3 = 35,
  // while nine give 60, which is cut to 50.
  const earned = Math.round(placing.baseCash + placing.perExtraHuman * Math.max(0, humans - 1));
  const cash = noCash ? 0 : clamp(earned, 0, placing.maxCash);
  const big = place === 1 && humans >= (placing.bigBoxAtHumans ?? Infinity);
  // A table that sets bigBoxAtHumans must set bigBox too, or a winner who reaches that count gets
  // no box at all.
  const box = big ? placing.bigBox : placing.box;
  // The outer cash stays even when it is 0, while the inner reward leaves out whatever is zero or
  // absent.
  return {
    place,
    cash,
    gold,
    ...(shirt && { shirt }),
    ...(box && { box }),
    trophy: true,
    ...(place === 1 && { holdCup: true }),
    reward: {
      ...(cash > 0 && { cash }),
      ...(gold > 0 && { gold }),
      ...(shirt && { items: [{ item: 'shirt', tier: shirt }] }),
      ...(box && { boxes: [{ colour: box, count: 1 }] }),
    },
  };
};

export const cupReward = (
  place: number,
  humans: number,
  table = cupRewardTable,
  noCash = false,
): CupReward | null => {
  // Place 4 is paid as 3. A place that isn't listed, such as 0 or 5, finds nothing and gives null.
  const paid = places.find(each => each === (place === 4 ? 3 : place));
  return paid ? rewardAt(paid, humans, table, noCash) : null;
};

/**
 * Gives three rewards, not four: the last one stands for either loser of a semi-final.
 */
export const cupRewardsAll = (humans: number, table = cupRewardTable, noCash = false): CupReward[] =>
  places.map(place => rewardAt(place, humans, table, noCash));
