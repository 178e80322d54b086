// The line under the figure that names the skin it shows and the gear beneath it, which is what counts in a match.

import { ownEntry } from '../../../../base/own-entry.ts';
import type { GearSlot } from '../../../../rules/items/basics.ts';
import { isIconPowerup } from '../../../../rules/items/ids.ts';
import { gearSlots, type LockerRecord } from '../../../../rules/items/locker.ts';
import type { ShopItem } from '../../../../rules/money/shop.ts';
import { dotted, textCatalogue } from '../../../../text/index.ts';
import { localItemName } from '../../../../text/item-names.ts';
import { h } from '../../../../ui/element.ts';
import { pill } from '../../../../ui/widgets/pills.ts';
import type { Locker } from '../../model/copies.ts';
import { wornCopyInSlot } from '../../model/stats.ts';
import type { LockerPage } from '../controller.ts';
import { setLabel, setPressed } from '../parts.ts';

/**
 * Used for an item that has no slot of its own, by the item's folder; `slotOfFolder` below is for
 * an open folder page.
 */
const slotOfItemFolder = { hair: 'hair', tattoo: 'face', accessories: 'accessory' };
// biome-ignore format: a table
const slotOfFolder = {
  gloves: 'gloves', ball: 'ball', shoes: 'boots', jersey: 'shirt', hair: 'hair', face: 'face', 'gear-looks': 'accessory',
};

/** The slot that the open page or the picked item is about. */
export const contextSlot = (page: LockerPage, picked: ShopItem | null) => {
  // On an item's page that item counts, even if another one is picked. The test for an icon
  // powerup comes before the item's own slot, so such an item gives `bighand` whatever its slot
  // says.
  const item = page.kind === 'item' ? page.item : picked;
  const ofItem =
    item && (isIconPowerup(item.id) ? 'bighand' : (item.slot ?? ownEntry(slotOfItemFolder, item.folder)));
  if (ofItem) return ofItem;
  if (page.kind === 'folder') return ownEntry(slotOfFolder, page.folder);
  // Reached when no item and no folder has settled it: the `items` tab stands for `bighand`, and
  // the remaining pages have no slot.
  return page.kind === 'tab' && page.tab === 'items' ? 'bighand' : undefined;
};

/** Returns null when the player wears no skin. */
export const loadoutText = (locker: LockerRecord, context?: string) => {
  const { skins } = locker;
  // A full skin goes before a shirt skin, even when the shirt is what was asked for.
  const asked = context === 'shirt' ? ['fullskin', 'shirt'] : [context ?? ''];
  // Takes the first slot that has a skin on: the asked one, then the full skin, the shirt and
  // whatever else is worn. With `boots` asked for and only a full skin worn, the line names the
  // full skin.
  const slot = [...asked, 'fullskin', 'shirt', ...Object.keys(skins)].find(one => skins[one]);
  const skin = slot && skins[slot];
  if (!skin) return null;
  const { mastery, wornSlots } = textCatalogue.locker;
  const { skinLabel, gearLabel } = mastery.stageLoadout;
  // A full skin is paired with the gear in the shirt slot. A slot that isn't among `gearSlots` has
  // no gear beneath it, so the line ends with the slot's own label instead; a gear slot with
  // nothing worn shows a dash.
  const gearSlot: GearSlot | undefined = slot === 'fullskin' ? 'shirt' : gearSlots.find(one => one === slot);
  const gear = wornCopyInSlot(locker, gearSlot);
  const beneath = gearSlot
    ? gearLabel(gear ? localItemName(gear.item, gear.name) : '—')
    : ownEntry(wornSlots, slot);
  return dotted(skinLabel(localItemName(skin.art, skin.name)), beneath);
};

/**
 * A tap on the eye only calls `onFlip`. Its label and pressed state change when the caller paints
 * again with the new `showSkins`.
 */
export const loadoutLine = (onFlip: () => void) => {
  const line = h('span', { class: 'lk-stage-line' });
  const eye = pill('', { icon: 'eye', onTap: onFlip });
  eye.classList.add('lk-skin-eye');
  const el = h('div', { class: 'lk-stage-loadout', hidden: true }, line, eye);
  return {
    el,
    paint(locker: Locker, context: string | undefined, showSkins: boolean) {
      const words = textCatalogue.locker.mastery.stageLoadout;
      // Null empties the text, and the next line then hides the whole element, eye included.
      line.textContent = locker && loadoutText(locker, context);
      el.hidden = !line.textContent;
      setLabel(eye, showSkins ? words.showSkins : words.showBaseGear);
      setPressed(eye, showSkins);
    },
  };
};
