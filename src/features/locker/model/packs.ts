/*
 * Words what a pack holds, from its `each` figure and the joined local names of its kinds.
 */
import type { ShopItem } from '../../../rules/money/shop.ts';
import { dotted, textCatalogue } from '../../../text/index.ts';
import { localItemName } from '../../../text/item-names.ts';

export const packText = ({ each, kinds }: NonNullable<ShopItem['pack']>) =>
  textCatalogue.locker.packHolds(each, dotted(...kinds.map(kind => localItemName(kind))));
