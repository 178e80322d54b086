// The records of the items' models. The table itself, `data/item-models.json`, is fetched when it is first needed.
import type { ItemSource } from './catalogue.ts';
import { itemIdPattern } from './ids.ts';

// biome-ignore format: a list
export const itemSlots = [
  'ball', 'gloves', 'boots', 'kit', 'hair', 'beard', 'face', 'accessory', 'jewelry', 'pin', 'glasses', 'eyes', 'mouth', 'makeup',
] as const;
export type ItemSlot = (typeof itemSlots)[number];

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

/** The id of something that can be worn, from a text or from a record's `item` or `id`. */
export const itemIdOf = (value?: string | { item?: unknown; id?: unknown } | null): string | null => {
  const id = typeof value === 'string' ? value : (value?.item ?? value?.id);
  return typeof id === 'string' && itemIdPattern.test(id) && !/^(?:powerup|sticker)-/.test(id) ? id : null;
};
