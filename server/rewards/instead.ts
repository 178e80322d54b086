// What a player really gets of a reward. A thing that they have for good can't be given again: they get something else of
// like worth. A shirt of a higher tier runs for some days, and says so.
import { tierDays } from '../../src/rules/items/shirts.ts';
import type { Reward, RewardItem } from '../../src/rules/money/rewards.ts';
import { luckyBoxPrice } from '../../src/rules/money/shop.ts';
import { ownsForGood } from '../locker/copies.ts';
import { fullPriceOf } from '../locker/terms.ts';

/** Lucky Boxes for about its price. */
export const insteadOf = (item: string) => {
  const { currency, amount } = fullPriceOf(item);
  const boxes = currency === 'cash' ? Math.round(amount / luckyBoxPrice.amount) : 1;
  return { item: 'luckybag', count: Math.max(1, boxes) };
};

const winsNothing = (player: string, { item, tier }: RewardItem) => !tier && ownsForGood(player, item);

const withDays = (item: RewardItem): RewardItem => (item.tier ? { days: tierDays, ...item } : item);

/** The reward as this player gets it. Whatever shows one that was fixed before asks here, and `grant` pays it so. */
export const rewardFor = (player: string, { items, ...rest }: Reward): Reward =>
  items
    ? { ...rest, items: items.map(one => (winsNothing(player, one) ? insteadOf(one.item) : withDays(one))) }
    : rest;
