import { boyVariantOf } from '../../src/rules/items/ids.ts';
import { moneyOf, type Price } from '../../src/rules/money/money.ts';
import type { ItemLock } from '../../src/rules/money/shop.ts';
import { refuse } from '../frame/refusals.ts';
import { count } from '../players/counts.ts';
import { charge } from '../players/ledger.ts';
import type { Player } from '../players/players.ts';
import { type Copy, copiesOf, isExpired } from './copies.ts';
import { masteriesOf } from './shirts/mastery.ts';
import { leagueStepOf } from './stats.ts';

const rankOf = (copy: Copy) =>
  (isExpired(copy) ? 4 : 0) + (copy.wornAs ? 0 : 2) + (copy.tier === 'normal' ? 0 : 1);

/** A player as the shop sees them, read once for a whole list. */
export const customerOf = (player: Player) => {
  const copies = copiesOf(player.id).toSorted((a, b) => rankOf(a) - rankOf(b));
  const byItem = Map.groupBy(copies, ({ item }) => boyVariantOf(item));
  return {
    ...player,
    leagueStep: leagueStepOf(player),
    masteries: masteriesOf(player.id),
    /** The one that the player would put on comes first. */
    copiesOf: (item: string) => byItem.get(boyVariantOf(item)) ?? [],
  };
};

export type Customer = ReturnType<typeof customerOf>;

export const refuseLocked = (lock: ItemLock | null) => {
  if (!lock) return;
  const { error, ...facts } = lock;
  refuse(error, facts);
};

/** A sale may have ended, or a part of a set run out, since the player's list was drawn. */
export const mustBeAsShown = ({ amount }: Pick<Price, 'amount'>, shown = amount) => {
  if (shown !== amount) refuse('badRequest', { field: 'shown' });
};

/** Takes the price of a purchase, and returns the wallet. */
export const payAtTill = (player: string, price: Price, why = 'shop') => {
  const wallet = charge(player, moneyOf(price), why);
  if (price.currency === 'gold') count(player, 'goldSpent', price.amount);
  return wallet;
};
