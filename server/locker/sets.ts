// Things that belong together: outfits, the sets of clubs and those of the season pass.
import { boyVariantOf } from '../../src/rules/items/ids.ts';
import { itemInfo } from '../../src/rules/items/item-info.ts';
import {
  type OutfitHome,
  officialClubSets,
  outfitCatalogue,
  outfitItems,
} from '../../src/rules/items/outfits.ts';
import { passSets } from '../../src/rules/items/pass-sets.ts';
import type { ShopKit } from '../../src/rules/money/shop.ts';
import type { Body } from '../../src/rules/people/people.ts';
import { fitsBody, isWearable, slotOf } from './things.ts';

export type ItemSet = Pick<ShopKit, 'id' | 'name' | 'folder'> & { items: string[]; home?: OutfitHome };

/** What each stat gains while a whole set is worn at its home. */
export const homeBonus = 3;

const groupOfShirt = (items: string[]) =>
  itemInfo(items.find(item => slotOf(item) === 'shirt') ?? items[0])?.group;

export const itemSets: ItemSet[] = [
  ...outfitCatalogue.flatMap(outfit => {
    const items = outfitItems(outfit).filter(isWearable);
    const group = groupOfShirt(items);
    // A club's outfit is sold as its official set.
    if (group === 'club') return [];
    return {
      id: outfit.id,
      name: outfit.name,
      folder: group === 'og' ? 'og' : 'custom',
      items,
      home: outfit.home,
    } as const;
  }),
  ...passSets.map(({ id, name, items }) => ({
    id,
    name,
    folder: 'custom' as const,
    items: items.map(({ id }) => id),
  })),
  ...officialClubSets.map(set => ({
    id: set.id,
    name: set.name,
    folder: 'officials' as const,
    items: outfitItems(set),
  })),
];

/** A girl's set has no beard. */
export const piecesOf = ({ items }: ItemSet, body: Body) => items.filter(item => fitsBody(item, body));

/** A set's parts, one for each place where something is worn. Any of its pieces fills a part, such as any of a club's shirts. */
export const partsOf = (set: ItemSet, body: Body) => [...Map.groupBy(piecesOf(set, body), slotOf).values()];

export const isSetWorn = (set: ItemSet, body: Body, worn: readonly string[]) => {
  const on = new Set(worn.map(boyVariantOf));
  return partsOf(set, body).every(pieces => pieces.some(item => on.has(boyVariantOf(item))));
};

export type Ground = { stadium: string; model: string; mode: string };

export const isAtHome = (body: Body, worn: readonly string[], ground: Ground) =>
  itemSets.some(
    set =>
      set.home &&
      Object.entries(set.home).every(([what, name]) => ground[what as keyof Ground] === name) &&
      isSetWorn(set, body, worn),
  );
