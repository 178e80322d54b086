// What the item rules say about owning and wearing a thing.
import { isBoyOnlyFaceItem } from '../../src/rules/items/catalogue.ts';
import { itemCategoryOf, itemForBody } from '../../src/rules/items/ids.ts';
import { itemIndex, likeTermsOf } from '../../src/rules/items/item-index.ts';
import { itemInfo } from '../../src/rules/items/item-info.ts';
import { bagIds } from '../../src/rules/items/locker.ts';
import { isMatchItem } from '../../src/rules/items/match-items.ts';
import { slotOfCategory } from '../../src/rules/items/models.ts';
import { passSets } from '../../src/rules/items/pass-sets.ts';
import type { Body } from '../../src/rules/people/people.ts';

/** Of whatever runs out without the catalogue saying when. */
export const usualDays = 10;

const rowOf = (item: string) => itemIndex().rowById.get(item);

const passItems = passSets.flatMap(({ items }) => items);

export const nameOf = (item: string) =>
  (rowOf(item) ?? passItems.find(({ id }) => id === item))?.name ?? item;

/** Owned by the number, and used up. */
export const isStockItem = (item: string) => isMatchItem(item) || bagIds.some(bag => bag === item);

/** Owned as a copy, and worn. */
export const isWearable = (item: string) => {
  const category = itemInfo(item)?.category;
  return category !== undefined && category !== 'powerup' && category !== 'sticker';
};

export const slotOf = (item: string) => {
  const slot = slotOfCategory(itemCategoryOf(item));
  return slot === 'kit' ? 'shirt' : slot;
};

/** How long a copy runs; null = for good. */
export const daysOf = (item: string) =>
  itemInfo(item)?.permanent ? null : (rowOf(item)?.shop?.days ?? likeTermsOf(item)?.line.days ?? usualDays);

export const fitsBody = (item: string, body: Body) => {
  const row = rowOf(itemForBody(item, body));
  const only = isBoyOnlyFaceItem(item) ? 'boy' : (row?.shop?.body ?? row?.gender);
  return (only ?? body) === body;
};
