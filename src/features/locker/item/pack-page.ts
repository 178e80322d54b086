/*
 * Builds the page of a pack from its picture, the list of its contents and the button to buy it.
 * The list is made once, as it depends only on the item, while each repaint works out the lock
 * note and the button again. The action button gets that same repaint.
 */
import type { ShopItem } from '../../../rules/money/shop.ts';
import { textCatalogue } from '../../../text/index.ts';
import { localItemName } from '../../../text/item-names.ts';
import { h } from '../../../ui/element.ts';
import { actionButton } from '../frame/buying/actions.ts';
import { lockWords } from '../frame/buying/locks.ts';
import type { PageView, RoomController } from '../frame/controller.ts';
import { actionNote, itemFrame } from './frame.ts';

/** The page of a pack of match items: which items are in it, and how many of each. */
export const packPage = (
  room: RoomController,
  item: ShopItem,
  { each, kinds }: NonNullable<ShopItem['pack']>,
): PageView => {
  const { el, draw } = itemFrame(room, item, h('div', { class: 'lk-item-pic' }, room.pic(item.id)));
  // Every kind in the pack comes in the same amount, so one text serves all rows.
  const count = textCatalogue.locker.bunch(each);
  const holds = kinds.map(kind =>
    h('li', null, room.pic(kind.id), h('span', { class: 'grow' }, localItemName(kind)), h('b', null, count)),
  );
  const repaint = () =>
    draw({
      tags: null,
      body: h('ul', { class: 'lk-card lk-pack' }, holds),
      actions: [actionNote(lockWords(room, item)), actionButton(room, item, repaint)],
    });

  // Ends a preview left over from another item before the page is first drawn.
  if (room.stage.trying) room.stage.tryOff();
  repaint();
  return { el, repaint };
};
