/*
 * Builds the page of one item once and lets the caller redraw its contents through `draw`. The
 * outer element, back button, name and picture stay the same elements across draws, while the
 * tags, body, actions and what stands beside the picture come from the caller each time. As `draw`
 * replaces the children of the outer element, scroll and focus are noted before that and restored
 * after it.
 */
import './item.css';
import type { ShopItem } from '../../../rules/money/shop.ts';
import { textCatalogue } from '../../../text/index.ts';
import { localItemName } from '../../../text/item-names.ts';
import { type Child, h } from '../../../ui/element.ts';
import { snapshotFocus } from '../../../ui/layers/focus-memory.ts';
import { snapshotScroll } from '../../../ui/layers/scroll-memory.ts';
import { button } from '../../../ui/widgets/button.ts';
import type { RoomController } from '../frame/controller.ts';
import { pageHead } from '../frame/parts.ts';
import { folderName, isGlasses } from '../model/folders.ts';

type Content = { tags: Child; beside?: Child; body: Child; actions: Child };

/**
 * The frame that an item's page shares with a power-up's. The picture is kept, and everything
 * else is redrawn after a change.
 */
export const itemFrame = (room: RoomController, item: ShopItem, picture: Element) => {
  const el = h('div', { class: 'lk-fill lk-item', 'data-page': 'item', 'data-item': item.id });
  // Glasses get their own label whatever their folder is; a missing or empty folder reads as
  // `items`.
  const folder = isGlasses(item) ? textCatalogue.locker.subTabs.glasses : folderName(item.folder || 'items');
  const back = button(folder, { size: 'small', icon: 'back', onTap: () => room.back() });
  const name = h('h2', { class: 'grow' }, localItemName(item));
  return {
    el,
    draw({ tags, beside, body, actions }: Content) {
      const restoreScroll = snapshotScroll(el);
      const restoreFocus = snapshotFocus(el, '.lk-item-actions button');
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
      restoreScroll();
      restoreFocus();
    },
  };
};

/**
 * Takes false and null as well, so a caller can pass `condition && text`; the span is returned in
 * either case.
 */
export const actionNote = (text?: string | false | null) =>
  h('span', { class: 'lk-item-note small soft grow' }, text);
