// The types of the items' models. The table itself, `data/item-models.json`, is loaded when it is first needed.
import type { ItemSource } from './catalogue.ts';
import { itemIdPattern } from './ids.ts';

// biome-ignore format: a list
export const itemSlots = [
  'ball', 'gloves', 'boots', 'kit', 'hair', 'beard', 'face', 'accessory', 'jewelry', 'pin', 'glasses', 'eyes', 'mouth', 'makeup',
] as const;
export type ItemSlot = (typeof itemSlots)[number];

/** Seconds for one turn around the upright axis, or for one change through all colours. */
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

/** The id of a wearable item, from a text or from a record's `item` or `id`. Returns null for anything else. */
export const itemIdOf = (value?: string | { item?: unknown; id?: unknown } | null): string | null => {
  const id = typeof value === 'string' ? value : (value?.item ?? value?.id);
  return typeof id === 'string' && itemIdPattern.test(id) && !/^(?:powerup|sticker)-/.test(id) ? id : null;
};
