/*
 * Edits the ownership and the sorting in a filter object that it shares with its caller. A choice
 * is written into that object and painted on the button before `onChange` runs, so the callback
 * already reads the new values. The menu is built anew at each opening from the current filters.
 * While it is open, `popover` is set, which keeps the button lit and makes the next tap close it.
 * Code that changes the filters elsewhere has to call `paint` itself.
 */
import { oneLine, textCatalogue } from '../../../../text/index.ts';
import { h } from '../../../../ui/element.ts';
import { button } from '../../../../ui/widgets/button.ts';
import { openPopover, type Popover } from '../../../../ui/widgets/popovers.ts';
import { tabs } from '../../../../ui/widgets/tabs.ts';
import { chipRow } from '../../frame/chips.ts';
import { setLabel } from '../../frame/parts.ts';
import { ITEM_SORTS, OWNERSHIP_FILTERS } from '../../model/filters.ts';
import type { PageFilters } from './choice.ts';

/** A button that names the current filter and sorting, and opens a menu for both. */
export const filterButton = (filters: PageFilters, shelf: Element, onChange: () => void) => {
  const words = textCatalogue.locker;
  let popover: Popover | null = null;

  const paint = () => {
    const { ownership, sort } = filters;
    // Values at their default turn into `false` and are dropped. With 'mine' and the default
    // sorting only one name remains, and with both at their default the button falls back to its
    // general label.
    const chosen = [
      ownership !== 'all' && words.filters[ownership],
      sort !== 'default' && words.sort[sort],
    ].filter(Boolean);
    setLabel(el, oneLine(chosen) || words.filterBtn);
    el.classList.toggle('on', chosen.length > 0 || popover !== null);
  };
  const choose = (change: Partial<PageFilters>) => {
    Object.assign(filters, change);
    paint();
    onChange();
  };

  const open = () => {
    const ownership = tabs(
      OWNERSHIP_FILTERS.map(filter => words.filters[filter]),
      index => choose({ ownership: OWNERSHIP_FILTERS[index] }),
      OWNERSHIP_FILTERS.indexOf(filters.ownership),
    );
    const sorts = chipRow({
      keys: ITEM_SORTS,
      label: sort => words.sort[sort],
      onTap(sort) {
        sorts.press(sort);
        choose({ sort });
      },
    });
    sorts.press(filters.sort);
    const caption = (text: string) => h('span', { class: 'caps' }, text);
    popover = openPopover({
      anchor: el,
      align: 'end',
      cls: 'lk-filter-pop',
      ariaLabel: words.filterBtn,
      scroller: shelf.querySelector('.kit-grid'),
      content: [caption(words.filterHead), ownership.el, caption(words.sortHead), sorts.el],
      // Cleared here and not in `close`, so the button also goes back to normal when the popover
      // is closed by other means than this button.
      onClose() {
        popover = null;
        paint();
      },
    });
    paint();
  };

  const close = () => popover?.close();
  const el = button('', { size: 'small', icon: 'swap', onTap: () => (popover ? close() : open()) });
  el.classList.add('lk-filter-btn');
  paint();
  return { el, paint, close };
};
