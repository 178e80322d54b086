// Trying a copy on, looking at it in 3D, and wearing it as a skin.

import { ownEntry } from '../../../base/own-entry.ts';
import type { CollectionCopy } from '../../../rules/items/collection.ts';
import { gearSlots } from '../../../rules/items/locker.ts';
import { playSound } from '../../../sound/sounds.ts';
import { textCatalogue } from '../../../text/index.ts';
import { busy } from '../../../ui/busy.ts';
import { toast } from '../../../ui/notices/notices.ts';
import { button } from '../../../ui/widgets/button.ts';
import { oneAtATime } from '../frame/buying/actions.ts';
import type { RoomController } from '../frame/controller.ts';
import { isBigHand, isCoveredByFullSkin, isFullSkin, isSkinEquipped, skinSlotOf } from './copies.ts';
import { copyName } from './copy-parts.ts';
import type { Desk } from './desk.ts';

/**
 * Keyed by the copy's category; a category that isn't listed falls back to jersey in
 * openCopyViewer.
 */
const folders = { glove: 'gloves', boot: 'shoes', ball: 'ball' };

/**
 * Big hands go to the stage through a call of their own and return early, so the shirt rules below
 * don't apply to them.
 */
export const tryOnCopy = (room: RoomController, copy: CollectionCopy) => {
  if (isBigHand(copy)) return room.stage.tryBigHand(copy.art, copyName(copy), copy.id);
  const whole = isFullSkin(copy);
  // A full skin, a kit or anything in the shirt slot asks for the shirt skin; a boot in another
  // slot gives null.
  const look = whole || copy.category === 'kit' || copy.slot === 'shirt' ? { shirtSkin: true } : null;
  room.stage.tryOn([copy.art], copyName(copy), copy.id, look, { isSkin: true, isFullSkin: whole });
};

export const openCopyViewer = (room: RoomController, copy: CollectionCopy) => {
  const item = { id: copy.art, name: copyName(copy) };
  if (isBigHand(copy))
    return room.stage.openViewer({
      ...item,
      slot: null,
      kind: 'powerup',
      category: 'powerup',
      folder: 'items',
    });
  // A full skin is viewed in the shirt slot whatever its own slot says. Otherwise the copy's slot
  // counts if gearSlots lists it; if not, the slot is null and the kind below becomes look.
  const slot = isFullSkin(copy) ? 'shirt' : (gearSlots.find(one => one === copy.slot) ?? null);
  room.stage.openViewer({
    ...item,
    slot,
    kind: slot ? 'gear' : 'look',
    category: copy.category === 'fullskin' ? 'kit' : copy.category,
    folder: ownEntry(folders, copy.category) ?? 'jersey',
  });
};

const equipSkin = async (desk: Desk, tapped: Element, copy: CollectionCopy, on: boolean) => {
  const { room } = desk;
  const words = textCatalogue.collection;
  // A null copyUid is how a skin is taken off: the slot is named, but no copy for it.
  const body = { slot: skinSlotOf(copy), copyUid: on ? copy.id : null };
  if (!(await busy(tapped, () => room.game.api.call('POST /collection/skin', { body }))).ok) return;
  toast(on ? words.skinEquippedToast(copyName(copy)) : words.skinRemovedToast, 'good');
  if (on) {
    playSound('buy');
    room.stage.setShowSkins(true);
  }
  // Awaited before the desk is drawn, so that the new buttons are built from the new skins. Drawn
  // earlier, a button would still offer what has just been done.
  await desk.reload();
  room.stage.tryOff();
  if (on) room.stage.cheer();
  desk.draw();
};

/** The button that puts the copy on as a skin, or takes it off. */
export const skinButton = (desk: Desk, copy: CollectionCopy) => {
  const words = textCatalogue.collection;
  const worn = isSkinEquipped(copy, desk.skins);
  // What a tap asks for is fixed when the button is built: the opposite of worn at that moment.
  // The redraw at the end of equipSkin brings a button for the next change.
  const onTap = oneAtATime(tapped => equipSkin(desk, tapped, copy, !worn));
  if (worn) return button(words.removeSkin, { size: 'small', icon: 'cross', onTap });
  // Checked after the early return, so a skin that is on can still be taken off when a full skin
  // covers it.
  const locked = isCoveredByFullSkin(copy, desk.skins) ? words.fullSkinBlocks : null;
  return button(words.wearAsSkin, { kind: 'buy', size: 'small', icon: 'shirt', locked, onTap });
};
