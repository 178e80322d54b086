import { tierDays } from '../../../rules/items/shirts.ts';
import { moneyOf, type Price } from '../../../rules/money/money.ts';
import type { ShopItem } from '../../../rules/money/shop.ts';
import { copyOf, type Locker, tierOfCopy, tierToRun } from './copies.ts';

/** A price in the form that buttons and tiles take. */
export const priceToWallet = (price?: Price | null) => (price ? moneyOf(price) : undefined);

/** What the item's button sells: a new copy, or more days for the player's copy at its own tier. */
export const offerOf = (item: ShopItem, locker: Locker) => {
  const { price, renewPrice, days } = item;
  const copy = copyOf(locker, item.id);
  if (!copy) return { price, days };
  const tier = tierToRun(copy, locker);
  return {
    price: renewPrice ?? price,
    days: tier === 'normal' ? days : tierDays,
    /** The player's prize shirt can't be renewed, so they get a plain copy in addition to it. */
    plainBeside: tier !== tierOfCopy(copy),
  };
};
