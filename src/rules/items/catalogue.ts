// Every item of the game. The table is large: whatever the title needs must not import this file.
import { itemCatalogueText } from '../../data/item-catalogue.ts';
import { type BodyKind, type ItemCategory, itemCategoryOf } from './ids.ts';
import type { ItemStats } from './stats.ts';
import { readRecords } from './table-text.ts';

export const rarities = ['common', 'rare', 'epic', 'legendary', 'mythic'] as const;
export type Rarity = (typeof rarities)[number];

export type ItemSource = 'tavlo-own' | 'vantolo';

export type ShopTerms = {
  /** null for what everybody gets free */
  currency: 'cash' | 'gold' | null;
  price: number;
  /** null: for good */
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
  /** Only what is found in the collection's boxes has one. */
  tier?: Rarity;
  source: ItemSource;
  girlCut?: true;
  gender?: BodyKind;
  /** The art key of the game before this one. */
  v1: string;
  shop?: ShopTerms;
  wheel?: true;
  /** Raw; what counts in play is `baseStatsOf`. */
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
