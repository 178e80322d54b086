// The things that a figure wears, one for each chip of the viewer.
import { itemModelEntry } from '../../../items/models/catalogue.ts';
import { isFullBodyKit, isIconPowerup } from '../../../rules/items/ids.ts';
import type { LockerRecord } from '../../../rules/items/locker.ts';
import { gearSlotOf, slotOfItem } from '../../../rules/items/places.ts';
import { seenShopItem } from '../../../stores/shop-items.ts';
import type { FocusKey, ViewedItem } from '../frame/viewed-item.ts';
import { folderOfItemId } from '../model/folders.ts';

// biome-ignore format: a list
const slotOrder = [
  'fullskin', 'kit', 'gloves', 'boots', 'ball', 'bighand', 'hair', 'glasses', 'eyes', 'mouth', 'beard', 'makeup', 'face',
  'accessory', 'jewelry', 'pin',
] as const;
/**
 * Taken from the list above, whose order is also the order of the chips. A slot added there needs
 * a word in the catalogue's wornSlots and a thought in focusKeyOfSlot, which sends unnamed slots
 * to the head.
 */
export type ArtSlot = (typeof slotOrder)[number];

export type Skins = LockerRecord['skins'];
export type SlotItem = ViewedItem & { artSlot: ArtSlot; isSkin: boolean };

/**
 * The two special kinds are told by their id before the usual slot is asked for, so they get chips
 * of their own. null means that the item has no place in the viewer.
 */
export const artSlotOf = (id: string): ArtSlot | null => {
  if (isIconPowerup(id)) return 'bighand';
  return isFullBodyKit(id) ? 'fullskin' : slotOfItem(id);
};

/**
 * Things that concern the whole body, or have no fixed part, show the full figure. What is left,
 * such as hair, eyes and beard, is on the head.
 */
export const focusKeyOfSlot = (slot: ArtSlot): FocusKey => {
  if (slot === 'kit') return 'jersey';
  if (slot === 'bighand') return 'gloves';
  if (slot === 'gloves' || slot === 'boots' || slot === 'ball') return slot;
  return ['fullskin', 'accessory', 'jewelry', 'pin'].includes(slot) ? 'full' : 'head';
};

/** A full skin hides every other but the ball's and the big hands'. */
const skinArtIds = (skins: Skins) =>
  (skins.fullskin ? [skins.fullskin, skins.ball, skins.bighand] : Object.values(skins)).map(
    skin => skin?.art,
  );

type Shown = { skins: Skins; showSkins: boolean; bighandSkin?: string | null };

/**
 * The map holds one item for each slot, so of two ids in the same slot the later one in the outfit
 * wins. An id without an entry in the table, or without a slot, gets no chip.
 */
export const viewerSlotItems = (outfit: readonly string[], { skins, showSkins, bighandSkin }: Shown) => {
  const skinIds = showSkins ? skinArtIds(skins) : [];
  const bySlot = new Map<ArtSlot, SlotItem>();
  for (const id of outfit) {
    const entry = itemModelEntry(id);
    const artSlot = artSlotOf(id);
    if (!entry || !artSlot) continue;
    const made = {
      id,
      name: entry.name,
      slot: gearSlotOf(entry.slot),
      folder: folderOfItemId(id) ?? undefined,
    };
    // What the shop has told of the item goes over the table's facts. The slot and the skin mark
    // come last, so that no shop record can replace them.
    bySlot.set(artSlot, { ...made, ...seenShopItem(id), artSlot, isSkin: skinIds.includes(id) });
  }
  // The big hand is added without asking the table, and replaces one that the outfit already gave.
  if (showSkins && bighandSkin && isIconPowerup(bighandSkin)) {
    const name = skins.bighand?.name ?? bighandSkin;
    bySlot.set('bighand', { id: bighandSkin, name, folder: 'items', artSlot: 'bighand', isSkin: true });
  }
  // Slots without an item give an empty list, which flatMap drops: a map filled with hair first
  // and then kit comes out as kit, hair.
  return slotOrder.flatMap(slot => bySlot.get(slot) ?? []);
};

/** The chip that stays pressed when the list has changed: a full skin and a jersey stand for each other. */
export const keptSelection = (items: readonly SlotItem[], slot: ArtSlot | null): SlotItem | null => {
  // If a full skin was selected and skins are switched off, the kit beneath is selected instead,
  // and the other way round. With neither there, the first item is taken, and null for an empty
  // list.
  const twin = slot === 'fullskin' ? 'kit' : slot === 'kit' ? 'fullskin' : null;
  const inSlot = (wanted: ArtSlot | null) => items.find(({ artSlot }) => artSlot === wanted);
  return inSlot(slot) ?? inSlot(twin) ?? items[0] ?? null;
};
