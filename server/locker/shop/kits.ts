// Whole sets as the shop lists and sells them.
import { itemForBody } from '../../../src/rules/items/ids.ts';
import { itemInfo } from '../../../src/rules/items/item-info.ts';
import { itemStats } from '../../../src/rules/items/stats.ts';
import type { Price } from '../../../src/rules/money/money.ts';
import { cash, gold, type ShopKit } from '../../../src/rules/money/shop.ts';
import { refuse } from '../../frame/refusals.ts';
import { giveCopy, isExpired, putOn } from '../copies.ts';
import { type Customer, customerOf, mustBeAsShown, payAtTill, refuseLocked } from '../customer.ts';
import { homeBonus, type ItemSet, isSetWorn, itemSets, piecesOf } from '../sets.ts';
import { lockOf, priceOf } from '../terms.ts';
import { slotOf } from '../things.ts';

/** A set has one price. If some of its pieces cost gold and others cash, the gold is counted in cash. */
const goldPerCash = 10;

const priceOfAll = (items: string[]): Price | null => {
  const prices = items.map(item => priceOf(itemInfo(item)!));
  if (!prices.every(price => price !== null)) return null;
  const sumIn = (wanted: string) =>
    prices.reduce((sum, { currency, amount }) => sum + (currency === wanted ? amount : 0), 0);
  return sumIn('cash') > 0
    ? cash(sumIn('cash') + Math.ceil(sumIn('gold') / goldPerCash))
    : gold(sumIn('gold'));
};

const runningCopy = (customer: Customer, item: string) =>
  customer.copiesOf(item).find(copy => !isExpired(copy));

const lackedOf = (set: ItemSet, customer: Customer) =>
  piecesOf(set, customer.body).filter(item => !runningCopy(customer, item));

export const setOf = (id: string) => itemSets.find(set => set.id === id) ?? refuse('notFound');

export const shownKit = (set: ItemSet, customer: Customer): ShopKit => {
  const { id, name, folder, home } = set;
  const pieces = piecesOf(set, customer.body);
  const lacked = lackedOf(set, customer);
  const price = priceOfAll(pieces);
  const parts = [...Map.groupBy(pieces, slotOf).values()];
  const worn = pieces.filter(item => runningCopy(customer, item)?.wornAs);
  return {
    id,
    name,
    folder,
    price,
    official: folder === 'officials',
    parts: parts.map(items => ({
      items: items.map(item => itemForBody(item, customer.body)),
      owned: items.some(item => !lacked.includes(item)),
    })),
    rest: price && lacked.length > 0 ? priceOfAll(lacked) : null,
    worn: isSetWorn(set, customer.body, worn),
    wearable: lacked.length === 0,
    winOnly: price === null && folder !== 'og',
    ...(home && { set: { bonus: itemStats(homeBonus, homeBonus, homeBonus), home } }),
  };
};

/** Backwards, so that of a club's shirts the first stays on. */
export const wearSet = (set: ItemSet, customer: Customer) => {
  for (const item of piecesOf(set, customer.body).toReversed()) {
    const missing = customer.copiesOf(item).length > 0 ? 'expired' : 'notFound';
    putOn(customer.id, runningCopy(customer, item) ?? refuse(missing));
  }
};

export const buySet = (set: ItemSet, customer: Customer, shown?: number) => {
  const lacked = lackedOf(set, customer);
  if (lacked.length === 0) refuse('already');
  // A piece that was won may run again, whatever level it asks for.
  for (const item of lacked.filter(item => customer.copiesOf(item).length === 0))
    refuseLocked(lockOf(itemInfo(item)!, customer));
  const price = shownKit(set, customer).rest ?? refuse('itemLocked', { reason: 'winOnly' });
  mustBeAsShown(price, shown);
  const wallet = payAtTill(customer.id, price);
  for (const item of lacked) giveCopy(customer.id, { item });
  wearSet(set, customerOf(customer));
  return wallet;
};
