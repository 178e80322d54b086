// The records of the items' models. The table itself, `data/item-models.json`, is fetched when it is first needed.
import type { ItemSource } from './catalogue.ts';

export type ItemSlot =
  | 'ball'
  | 'gloves'
  | 'boots'
  | 'kit'
  | 'hair'
  | 'beard'
  | 'face'
  | 'accessory'
  | 'jewelry'
  | 'pin'
  | 'glasses'
  | 'eyes'
  | 'mouth'
  | 'makeup';

/** Seconds for a turn about the upright axis, or for a round through all hues. */
export type ItemMotion = { spin: number } | { hue: number };

export type ItemModelEntry = {
  id: string;
  name: string;
  slot: ItemSlot;
  category: string;
  source: ItemSource;
  tri: number;
  kb: number;
  brand?: true;
  gender?: 'girl';
  anim?: true;
  motion?: ItemMotion;
};

export type ItemModelTable = { from: string; items: ItemModelEntry[] };

export const slotOfCategory = (category: string): ItemSlot =>
  (category === 'glove' || category === 'boot' ? `${category}s` : category) as ItemSlot;
