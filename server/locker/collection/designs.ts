// What the boxes can hold, read from the catalogue.

import { itemCatalogue, type Rarity } from '../../../src/rules/items/catalogue.ts';
import type { SkinCategory } from '../../../src/rules/items/collection.ts';
import { isFullBodyKit } from '../../../src/rules/items/ids.ts';
import { itemIndex } from '../../../src/rules/items/item-index.ts';

export type Design = {
  item: string;
  name: string;
  category: SkinCategory;
  tier: Rarity;
  /** One of one: it is found once, by one player. */
  unique: boolean;
  /** Its recolours, such as "Galaxy Ball (Fade)". */
  variants: { art: string; look: string }[];
};

const rows = itemCatalogue.filter(({ id }) => itemIndex().collectionIds.has(id));

export const designs: Design[] = rows
  .filter(({ tier, name }) => tier || name.endsWith(' 1/1'))
  .map(({ id, name, category, tier }) => ({
    item: id,
    name,
    category: isFullBodyKit(id) ? 'fullskin' : (category as SkinCategory),
    tier: tier ?? 'mythic',
    unique: !tier,
    variants: rows
      .filter(other => other.category === category && other.name.startsWith(`${name} (`))
      .map(other => ({ art: other.id, look: other.name.slice(name.length + 2, -1) })),
  }));

const byItem = new Map(designs.map(design => [design.item, design]));

export const designOf = (item: string) => byItem.get(item)!;
