// Which item the 3D viewer shows, and where its camera looks for it.
import { isFullBodyKit, isIconPowerup } from '../../../rules/items/ids.ts';
import type { ShopItem } from '../../../rules/money/shop.ts';
import { isGlasses } from '../model/folders.ts';

/** The fields of a shop item that the viewer needs. */
export type ViewedItem = Pick<ShopItem, 'id' | 'name'> &
  Partial<Pick<ShopItem, 'kind' | 'slot' | 'wear' | 'category' | 'folder' | 'range' | 'tags'>>;

export const focusPresets = {
  full: { height: 0.52, zoom: 1, tilt: 6 },
  head: { height: 0.89, zoom: 2.8, tilt: 4 },
  jersey: { height: 0.64, zoom: 2.2, tilt: 6 },
  gloves: { height: 0.48, zoom: 2.5, tilt: 8 },
  boots: { height: 0.11, zoom: 3, tilt: 12 },
  ball: { height: 0.1, zoom: 3.2, tilt: 14 },
};
export type FocusKey = keyof typeof focusPresets;

const headFolders = ['hair', 'eyes', 'mouth', 'mustache', 'makeup', 'tattoo', 'accessories', 'jewellery'];

/** How high on the figure the item is worn, as a share of its height. */
export const focusFor = (item?: ViewedItem | null) => {
  if (!item) return 0.58;
  if (isIconPowerup(item.id)) return focusPresets.gloves.height;
  if (isFullBodyKit(item.id)) return focusPresets.full.height;
  if (item.slot) return focusPresets[item.slot === 'shirt' ? 'jersey' : item.slot].height;
  const onHead = isGlasses(item) || headFolders.includes(item.folder ?? '') || item.wear;
  return onHead ? focusPresets.head.height : 0.55;
};
