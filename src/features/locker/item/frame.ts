import './item.css';
import type { ShopItem } from '../../../rules/shop.ts';
import { textCatalogue } from '../../../text/index.ts';
import { localItemName } from '../../../text/item-names.ts';
import { button } from '../../../ui/button.ts';
import { type Child, h } from '../../../ui/element.ts';
import { snapshotScroll } from '../../../ui/scroll-memory.ts';
import { folderName, isGlasses } from '../model/folders.ts';
import type { RoomController } from '../room/controller.ts';
import { pageHead } from '../room/parts.ts';

type Content = { tags: Child; beside?: Child; body: Child; actions: Child };

/** What an item's page and a power-up's have in common: the picture stays, and all the rest is drawn anew. */
export const itemFrame = (room: RoomController, item: ShopItem, picture: Element) => {
  const el = h('div', { class: 'lk-fill lk-item', 'data-page': 'item', 'data-item': item.id });
  const folder = isGlasses(item) ? textCatalogue.locker.subTabs.glasses : folderName(item.folder || 'items');
  const back = button(folder, { size: 'small', icon: 'back', onTap: () => room.back() });
  const name = h('h2', { class: 'grow' }, localItemName(item));
  return {
    el,
    draw({ tags, beside, body, actions }: Content) {
      const restore = snapshotScroll(el);
      el.replaceChildren(
        pageHead(back, name, h('div', { class: 'lk-item-tags' }, tags)),
        h(
          'div',
          { class: 'lk-item-body' },
          h('div', { class: 'lk-item-side' }, picture, beside),
          h('div', { class: 'lk-scroll lk-item-info' }, body),
        ),
        h('div', { class: 'lk-item-actions' }, actions),
      );
      restore();
    },
  };
};

export const actionNote = (text?: string | false | null) =>
  h('span', { class: 'lk-item-note small soft grow' }, text);
