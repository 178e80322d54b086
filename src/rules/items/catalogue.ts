// Every item of the game. The table is large, so nothing that the title needs may import this file.
import { itemCatalogueText } from '../../data/item-catalogue.ts';
import { type BodyKind, type ItemCategory, itemCategoryOf } from './ids.ts';
import type { ItemStats } from './stats.ts';
import { readRecords } from './table-text.ts';

export const rarities = ['common', 'rare', 'epic', 'legendary', 'mythic'] as const;
export type Rarity = (typeof rarities)[number];

export type ItemSource = 'tavlo-own' | 'vantolo';

export type ShopTerms = {
  /** null for items that every player gets for free. */
  currency: 'cash' | 'gold' | null;
  price: number;
  /** null for items that never run out. */
  days: number | null;
  level: number;
  hidden: boolean;
  body?: BodyKind;
};

export type CatalogueItem = {
  id: string;
  name: string;
  category: ItemCategory;
  inGame: boolean;
  brand?: true;
  /** Only items found in the collection's boxes have a tier. */
  tier?: Rarity;
  source: ItemSource;
  girlCut?: true;
  gender?: BodyKind;
  /** The item's key in the earlier version of the game. */
  v1: string;
  shop?: ShopTerms;
  wheel?: true;
  /** The stats as they were designed. `baseStatsOf` says what counts in a match. */
  stats?: ItemStats;
};

export const itemCatalogue = readRecords<CatalogueItem>(itemCatalogueText);

const boyMarked = new Set(
  itemCatalogue.filter(({ shop, gender }) => shop?.body === 'boy' || gender === 'boy').map(({ id }) => id),
);

export const isBoyOnlyFaceItem = (id: string): boolean => {
  const category = itemCategoryOf(id);
  return category === 'beard' || (category === 'mouth' && boyMarked.has(id));
};
