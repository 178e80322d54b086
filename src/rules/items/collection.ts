// The collection: skins from boxes, which change how an item looks but not its stats.

import type { Stats } from '../people/people.ts';
import type { Rarity } from './catalogue.ts';
import type { ConditionGrade } from './tiers.ts';

export const skinSlotOfCategory = {
  fullskin: 'fullskin',
  kit: 'shirt',
  glove: 'gloves',
  boot: 'boots',
  ball: 'ball',
  powerup: 'bighand',
  hair: 'hair',
  face: 'face',
  accessory: 'accessory',
} as const;
export type SkinCategory = keyof typeof skinSlotOfCategory;
export type SkinSlot = (typeof skinSlotOfCategory)[SkinCategory];

/** The skins that are still seen when a full skin is worn. */
export const besideFullSkin: readonly SkinSlot[] = ['fullskin', 'ball', 'bighand'];

/** What a skin adds to each stat when no gear is worn under it. */
export const bareSkinBonus = 6;

export const piecesPerKey = 10;
export const tradeUpCount = 10;

export type CollectionCopy = {
  id: string;
  item: string;
  name: string;
  /** The name of the skin's variant. */
  look?: string;
  /** The catalogue's item whose picture and model the skin uses. */
  art: string;
  tier: Rarity;
  serial: number;
  /** How many copies exist; null when the number isn't limited. */
  of: number | null;
  quality: number;
  qualityTier?: ConditionGrade;
  active: boolean;
  worn: boolean;
  skinEquipped: boolean;
  slot?: SkinSlot;
  category: SkinCategory;
  stats: Stats;
  rare?: boolean;
};

type OneOfOnes = { oneOfOnesRemaining?: number; oneOfOnesTotal?: number };

export type CollectionRecord = OneOfOnes & {
  items: {
    item: string;
    name: string;
    category: SkinCategory;
    tier: Rarity;
    secret?: boolean;
    unique?: boolean;
    owned: number;
  }[];
  copies: CollectionCopy[];
  /** Boxes that haven't been opened. */
  boxes: { id: string; kind: string; series: string; source: string; ref: string }[];
  keys: number;
  pieces: number;
  piecesPerKey: number;
  keyRule: { winsPerKey: number; winsTowardKey: number };
  breakUp: { on: boolean; pieces: Record<Rarity, number> };
  /** Only copies of a tier below `top` can be traded up. */
  tradeUp: { on: boolean; count: number; top: Rarity };
  skins?: Record<string, { copyUid: string } | null>;
  activeSeries?: string;
};

/** Chances in percent. */
export type CollectionOdds = OneOfOnes & {
  tiers: Record<Rarity, number>;
  oneOfOne?: { locked: boolean; purple: number; yellow: number; red: number };
  /** One in this many boxes is sure to hold at least this tier. */
  pity: { epic: number; legendary: number };
  kinds: { yellowMythic: number };
};

export type CollectionCalls = {
  'GET /collection': { answer: CollectionRecord };
  'POST /collection/skin': { body: { slot: SkinSlot; copyUid: string | null } };
  'POST /collection/open': { body: { box: string }; answer: { copy: CollectionCopy } };
  'POST /collection/craft-key': { answer: { keysMade: number } };
  'POST /collection/break': {
    body: { copy: string };
    answer: { gained: number; keysMade: number; pieces: number };
  };
  'POST /collection/tradeup': { body: { copies: string[] }; answer: { to: Rarity; copy: CollectionCopy } };
  'GET /odds/collection': { answer: CollectionOdds };
};
