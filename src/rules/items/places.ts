// Where an item belongs by its id: its files, and its slot on a figure.
import type { GearSlot } from './basics.ts';
import { type BodyKind, itemCategoryOf } from './ids.ts';
import { type ItemSlot, itemIdOf, slotOfCategory } from './models.ts';

const girlPictures = new Set([
  'kit-199', 'kit-201', 'kit-203', 'kit-205', 'kit-207', 'kit-209', 'kit-211', 'kit-213',
  'hair-134', 'hair-140', 'hair-141', 'hair-142',
  'jewelry-001', 'jewelry-002', 'jewelry-003',
]); // biome-ignore format: a table

const gearSlots: Partial<Record<ItemSlot, GearSlot>> = {
  kit: 'shirt',
  boots: 'boots',
  gloves: 'gloves',
  ball: 'ball',
};

const stemOf = (id: string) => `models/items/${itemCategoryOf(id)}/${id}`;

export const hasGirlPicture = (id: string) => girlPictures.has(id);

export const itemModelPath = (id: string) => `${stemOf(id)}.glb`;

export const itemPicturePath = (id: string, body?: BodyKind) =>
  `${stemOf(id)}${body === 'girl' && hasGirlPicture(id) ? '-girl' : ''}.webp`;

/** Returns null for an item that can't be worn. */
export const slotOfItem = (id: string): ItemSlot | null =>
  itemIdOf(id) ? slotOfCategory(itemCategoryOf(id)) : null;

/** The locker's name for a figure's slot. Returns null for the slot of a look. */
export const gearSlotOf = (slot: ItemSlot): GearSlot | null => gearSlots[slot] ?? null;
