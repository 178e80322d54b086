import { oneLine, textCatalogue } from '../../../../text/index.ts';
import { button } from '../../../../ui/button.ts';
import { h } from '../../../../ui/element.ts';
import { openPopover, type Popover } from '../../../../ui/popovers.ts';
import { tabs } from '../../../../ui/tabs.ts';
import { ITEM_SORTS, OWNERSHIP_FILTERS } from '../../model/filters.ts';
import { chipRow } from '../chips.ts';
import { setLabel } from '../parts.ts';
import type { PageFilters } from './choice.ts';

/** Says what is filtered and sorted, and opens the choice of both. */
export const filterButton = (filters: PageFilters, shelf: Element, onChange: () => void) => {
  const words = textCatalogue.locker;
  let popover: Popover | null = null;

  const paint = () => {
    const { ownership, sort } = filters;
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
