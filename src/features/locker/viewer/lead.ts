// The viewer's upper corner: a card for one item, or a chip for each thing that is worn.
import { fetchItemPicture, lazyPicture } from '../../../panels/item-pictures.ts';
import { textCatalogue } from '../../../text/index.ts';
import { localItemName } from '../../../text/item-names.ts';
import { h } from '../../../ui/element.ts';
import { chipRow } from '../frame/chips.ts';
import type { ViewedItem } from '../frame/viewed-item.ts';
import { folderName, isGlasses } from '../model/folders.ts';
import { changesText, statDeltas } from '../model/stats.ts';
import { type ArtSlot, artSlotOf, type SlotItem } from './slot-items.ts';

/**
 * Three slots have a word of their own; anything else goes by its folder, or by 'items' when it
 * has none. Glasses are asked about first, because their answer has to win over the slot that the
 * id gives.
 */
const kindWord = (item: ViewedItem) => {
  const { wornSlots } = textCatalogue.locker;
  const slot = isGlasses(item) ? 'glasses' : artSlotOf(item.id);
  const named = slot === 'bighand' || slot === 'fullskin' || slot === 'glasses';
  return named ? wornSlots[slot] : folderName(item.folder ?? 'items');
};

export const itemCard = (item: ViewedItem) => {
  const changes = changesText(statDeltas({ slot: item.slot, range: item.range ?? {} }, null));
  // When the changes come out as an empty text, the dot before them is left out too.
  const line = h(
    'span',
    { class: 'small soft' },
    h(
      'span',
      { class: 'es-run' },
      kindWord(item),
      changes && [' · ', h('span', { class: 'green' }, changes)],
    ),
  );
  return h(
    'div',
    { class: 'lk-viewer-card' },
    lazyPicture(fetchItemPicture(item.id), 'small'),
    h('div', null, h('b', null, localItemName(item)), line),
  );
};

/**
 * The art slot serves as the chip's key, so no two items may share one. The list from
 * viewerSlotItems keeps to that, since it holds one item for each slot.
 */
export const slotChips = (
  items: readonly SlotItem[],
  selected: ArtSlot | null,
  onPick: (item: SlotItem) => void,
) => {
  const { wornSlots, slotPickerLabel } = textCatalogue.locker;
  const keys = items.map(({ artSlot }) => artSlot);
  const { el, chips, press } = chipRow({
    keys,
    name: slotPickerLabel,
    label: slot => wornSlots[slot],
    // The chip hands back only its slot, and the item is found again by its place: with the keys
    // kit, boots and hair, a tap on boots picks items[1].
    onTap: slot => onPick(items[keys.indexOf(slot)]),
  });
  // This counts on the chips standing in the same order as the keys.
  for (const [index, { isSkin }] of items.entries()) chips[index].classList.toggle('skin', isSkin);
  press(selected);
  return el;
};
