// Every row of every category. Only the tables read this: a recipe imports just its own rows.
import { type ItemCategory, itemCategories, itemId } from '../../../src/rules/items/ids.ts';
import { rows as accessory } from '../accessory/rows.table.ts';
import { rows as ball } from '../ball/rows.table.ts';
import { rows as beard } from '../beard/rows.table.ts';
import { rows as boot } from '../boot/rows.table.ts';
import { rows as eyes } from '../eyes/rows.table.ts';
import { rows as face } from '../face/rows.table.ts';
import { rows as glasses } from '../glasses/rows.table.ts';
import { rows as glove } from '../glove/rows.table.ts';
import { rows as hair } from '../hair/rows.table.ts';
import { rows as jewelry } from '../jewelry/rows.table.ts';
import { rows as kit } from '../kit/rows.table.ts';
import { rows as makeup } from '../makeup/rows.table.ts';
import { rows as mouth } from '../mouth/rows.table.ts';
import { rows as pin } from '../pin/rows.table.ts';
import { rows as powerup } from '../powerup/rows.table.ts';
import { englishName, type Row, type Words } from '../row.ts';
import { rows as sticker } from '../sticker/rows.table.ts';
import { readTerms, type Terms } from '../terms.ts';

// biome-ignore format: a table
const rows: Record<ItemCategory, Row[]> = {
  ball, glove, boot, kit, hair, beard, face, accessory, jewelry, pin, eyes, glasses, mouth, makeup, powerup, sticker,
};

/**
 * A row with its positions named and its terms already parsed. `persianName` is there only for a
 * row whose name is a pair, and `about` may be missing, so readers of an item have to cope without
 * either.
 */
export type Item = {
  id: string;
  category: ItemCategory;
  number: number;
  name: string;
  persianName?: string;
  terms: Terms;
  about?: Words;
  collection?: 'collection';
};

/**
 * Runs in the order of `itemCategories`, then by number within a category, whatever order the rows
 * are written in. `toSorted` sorts a copy, so the imported row arrays keep their own order.
 */
export const allItems: Item[] = itemCategories.flatMap(category =>
  rows[category]
    .toSorted(([one], [other]) => one - other)
    .map(row => {
      // The gap skips the row's fourth position, which no table needs.
      const [number, name, terms, , about, collection] = row;
      const persianName = typeof name === 'string' ? undefined : name[1];
      return {
        id: itemId(category, number),
        category,
        number,
        name: englishName(row),
        persianName,
        terms: readTerms(terms),
        about,
        collection,
      };
    }),
);

/**
 * Numbers from 900 up get no catalogue or model record, yet they stay in `allItems` and can still
 * be looked up in `itemById`.
 */
export const catalogueItems = allItems.filter(({ number }) => number < 900);

/**
 * Should two rows give the same id, the later one would replace the earlier here without an error.
 */
export const itemById = new Map(allItems.map(item => [item.id, item]));
