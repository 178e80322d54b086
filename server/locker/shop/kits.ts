// Whole sets as the shop lists and sells them.
import { itemForBody } from '../../../src/rules/items/ids.ts';
import { itemInfo } from '../../../src/rules/items/item-info.ts';
import { itemStats } from '../../../src/rules/items/stats.ts';
import type { Price } from '../../../src/rules/money/money.ts';
import { cash, gold, type ShopKit } from '../../../src/rules/money/shop.ts';
import { refuse } from '../../frame/refusals.ts';
import { giveCopy, isExpired, putOn } from '../copies.ts';
import { type Customer, customerOf, mustBeAsShown, payAtTill, refuseLocked } from '../customer.ts';
import { homeBonus, type ItemSet, isSetWorn, itemSets, partsOf, piecesOf } from '../sets.ts';
import { lockOf, priceOf } from '../terms.ts';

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

/** All pieces of those parts for which the player has none. */
const lackedOf = (set: ItemSet, customer: Customer) =>
  partsOf(set, customer.body)
    .filter(pieces => !pieces.some(item => runningCopy(customer, item)))
    .flat();

export const setOf = (id: string) => itemSets.find(set => set.id === id) ?? refuse('notFound');

export const shownKit = (set: ItemSet, customer: Customer): ShopKit => {
  const { id, name, folder, home } = set;
  const pieces = piecesOf(set, customer.body);
  const lacked = lackedOf(set, customer);
  const price = priceOfAll(pieces);
  const worn = pieces.filter(item => runningCopy(customer, item)?.wornAs);
  return {
    id,
    name,
    folder,
    price,
    official: folder === 'officials',
    parts: partsOf(set, customer.body).map(items => ({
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

/** Of several pieces for one part, the first that runs is put on. */
export const wearSet = (set: ItemSet, customer: Customer) => {
  for (const pieces of partsOf(set, customer.body)) {
    const missing = pieces.some(item => customer.copiesOf(item).length > 0) ? 'expired' : 'notFound';
    const copy = pieces.map(item => runningCopy(customer, item)).find(running => running !== undefined);
    putOn(customer.id, copy ?? refuse(missing));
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
