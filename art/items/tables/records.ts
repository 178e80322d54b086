// The records of the catalogue and of the models. Keys stand in the order in which they are shipped.
import type { CatalogueItem } from '../../../src/rules/items/catalogue.ts';
import type { ItemCategory } from '../../../src/rules/items/ids.ts';
import { type ItemModelEntry, slotOfCategory } from '../../../src/rules/items/models.ts';
import { catalogueItems, type Item } from './all-items.ts';

/** Of each category: the first number that is this game's own, and how its old art keys are made. */
const origins: Record<ItemCategory, [firstOwn: number, keyPrefix: string, keysFrom?: number]> = {
  ball: [60, 'ball'],
  glove: [70, 'glove'],
  boot: [76, 'boot'],
  kit: [183, 'cloth'],
  hair: [126, 'hair'],
  beard: [14, 'beard'],
  face: [26, 'facemisc'],
  accessory: [1, 'acc'],
  jewelry: [1, 'acc', 100],
  pin: [1, 'acc', 200],
  eyes: [Infinity, 'eye'],
  glasses: [7, 'eye', 100],
  mouth: [34, 'mouth'],
  makeup: [1, 'makeup'],
  powerup: [8, ''],
  sticker: [1, 'sticker'],
};

/**
 * Builds the art key in one of three ways, tried in order: a `key` term, the name for a powerup,
 * else the number. Jewelry 5 counts from 100 and gives `acc105`, pin 5 gives `acc205`, and ball 7
 * is padded to `ball07`. The offsets keep categories that share a prefix from meeting on one key.
 */
export const legacyKey = ({ category, number, name, terms }: Item): string => {
  const [, prefix, from = 0] = origins[category];
  if (terms.key) return prefix + terms.key;
  if (category === 'powerup') return `bighand_${name.toLowerCase().replace(' ', '_')}`;
  return prefix + String(from + number).padStart(2, '0');
};

/**
 * With Infinity as its first own number, `eyes` never counts as own; a category that starts at 1
 * is own from its first number on.
 */
const sourceOf = ({ category, number }: Item) => (number >= origins[category][0] ? 'tavlo-own' : 'vantolo');

export const catalogueRecords = (): CatalogueItem[] =>
  catalogueItems.map(item => {
    const { id, name, category } = item;
    const { brand, tier, girlCut, gender, wheel, stats, retired } = item.terms;
    const { currency, price = 0, days = null, level = 1, hidden = false, body } = item.terms;
    // A free item has currency null, not undefined, so it still gets a shop entry with price 0.
    // Only a row with no currency term at all goes without one, and its days, level or body terms
    // are then left out of the record.
    const shop = currency === undefined ? undefined : { currency, price, days, level, hidden, body };
    const [inGame, source, v1] = [!tier && !retired, sourceOf(item), legacyKey(item)] as const;
    // The order of these keys is the order in the written text, and `JSON.stringify` leaves out
    // those that are undefined. Moving a key changes every line of the table.
    return { id, name, category, inGame, brand, tier, source, girlCut, gender, v1, shop, wheel, stats };
  });

/** Everything with a tier belongs to the collection too; its record has the tier already. */
export const untieredCollection = catalogueItems.filter(({ collection }) => collection).map(({ id }) => id);

export type ModelSize = Pick<ItemModelEntry, 'tri' | 'kb'>;

/**
 * Sizes come from the caller, which must return one for each id that passes the filter. Sorting is
 * by id as plain text, so `-1` against `1` needs no case for equal ids as long as ids are unique.
 */
export const modelRecords = (sizeOf: (id: string) => ModelSize): ItemModelEntry[] =>
  catalogueItems
    .filter(({ category }) => category !== 'powerup' && category !== 'sticker')
    .toSorted((one, other) => (one.id < other.id ? -1 : 1))
    .map(item => {
      const { id, name, category, terms } = item;
      const { tri, kb } = sizeOf(id);
      const { brand, animated: anim, motion } = terms;
      // Only `girl` is passed on; a `boy` term leaves the model record without a gender.
      const gender = terms.gender === 'girl' ? terms.gender : undefined;
      return {
        id,
        name,
        slot: slotOfCategory(category),
        category,
        source: sourceOf(item),
        tri,
        kb,
        brand,
        gender,
        anim,
        motion,
      };
    });
