// A folder of the Gear or the Appearance tab.
import type { ShopList } from '../../../../rules/shop.ts';
import { spaced, textCatalogue } from '../../../../text/index.ts';
import { h } from '../../../../ui/element.ts';
import { tabs } from '../../../../ui/tabs.ts';
import { ARCHETYPE_GLYPHS, archetypes } from '../../model/filters.ts';
import { subTabName, subTabsOf } from '../../model/folders.ts';
import { type StyleCounts, styleCounts, stylesOf } from '../../model/styles.ts';
import { chipRow } from '../chips.ts';
import type { LockerPage, PageView, Room } from '../controller.ts';
import { otherPages } from '../other-pages.ts';
import { folderButton, pageHead, spacer } from '../parts.ts';
import { pageSlot } from '../slot.ts';
import { countLine, filtersOf, itemsOfSubTab, type PageFilters } from './choice.ts';
import { itemList } from './item-list.ts';
import { headSearch } from './search.ts';
import { tokenButtons, tokenStrip } from './tokens.ts';

type FolderPage = Extract<LockerPage, { kind: 'folder' }>;

/** A change of sub-tab ends what was tried on, and aims the camera anew. */
export const subTabRow = (
  room: Room,
  page: { subTab?: string },
  filters: PageFilters,
  onChange: () => void,
) => {
  const subTabs = subTabsOf(filters.folder);
  const choose = (index: number) => {
    room.tryOff();
    page.subTab = filters.subTab = subTabs[index];
    onChange();
    room.stage.pageChanged();
  };
  const { el } = tabs(subTabs.map(subTabName), choose, subTabs.indexOf(filters.subTab ?? ''));
  el.classList.add('lk-subtabs');
  return el;
};

const styleRow = (room: Room, filters: PageFilters, onChange: () => void) => {
  const { styles: names, styleCount } = textCatalogue.locker;
  const styles = ['all', ...stylesOf(filters.folder)] as const;
  const choose = (index: number) => {
    filters.style = styles[index];
    if (filters.style !== 'costume') filters.archetype = 'all';
    onChange();
  };
  const row = tabs(
    styles.map(style => names[style]),
    choose,
    styles.indexOf(filters.style),
  );
  row.el.classList.add('lk-subtabs');
  const showChosen = () =>
    row.el.querySelector('.on')?.scrollIntoView({ block: 'nearest', inline: 'nearest' });
  let counts: StyleCounts = {};
  let painted: string = 'all';
  return {
    el: row.el,
    paint(list: ShopList) {
      const items = itemsOfSubTab(list, filters);
      const isOg = filters.style === 'og';
      // The OG list is another folder of the server's, and says nothing of the other styles.
      counts = isOg ? { ...counts, og: items.length } : styleCounts(filters.folder, items, room.locker);
      row.set(styles.indexOf(filters.style), true);
      for (const [index, style] of styles.entries()) {
        const count = counts[style];
        const unknown = count === undefined || (style === 'og' && !isOg && count === 0);
        row.el.children[index].textContent = unknown ? names[style] : styleCount(names[style], count);
      }
      // The room can open on a style that lies beyond the row's end.
      if (painted !== filters.style) requestAnimationFrame(showChosen);
      painted = filters.style;
    },
  };
};

/** What only the jerseys have, each under one of their styles. */
const jerseyRows = (room: Room, filters: PageFilters, onChange: () => void) => {
  const strip = tokenStrip(room);
  const chips = chipRow({
    keys: archetypes,
    label: archetype => spaced(ARCHETYPE_GLYPHS[archetype], textCatalogue.locker.archetypes[archetype]),
    onTap(archetype) {
      filters.archetype = filters.archetype === archetype ? 'all' : archetype;
      onChange();
    },
  });
  const paint = () => {
    strip.el.hidden = filters.style !== 'upgraded';
    strip.repaint();
    chips.el.hidden = filters.style !== 'costume';
    chips.press(filters.archetype);
  };
  paint();
  return { rows: [strip.el, chips.el], paint };
};

export const folderPage = (room: Room, page: FolderPage): PageView => {
  const { folder } = page;
  const filters = filtersOf(page, folder);
  const count = h('span', { class: 'lk-count' });
  const list = itemList(room, filters, {
    onRender(loaded) {
      jersey?.paint();
      styles?.paint(loaded);
      count.textContent = countLine(loaded, filters, room.locker);
    },
    onCleared: () => search.reset(),
  });
  const styles = stylesOf(folder).length > 0 ? styleRow(room, filters, list.refilter) : null;
  const subTabs = subTabsOf(folder).length > 0 && subTabRow(room, page, filters, list.refilter);
  const jersey = folder === 'jersey' ? jerseyRows(room, filters, list.refilter) : null;
  const head = pageHead(
    folderButton(room, folder),
    count,
    jersey && tokenButtons(room, false),
    list.filter.el,
  );
  const search = headSearch({
    head,
    query: filters.query,
    onOpen: list.filter.close,
    onQuery(query) {
      filters.query = query;
      list.refilter();
    },
  });
  list.load();
  return {
    el: h('div', { class: 'lk-fill', 'data-page': folder }, head, styles?.el, subTabs, jersey?.rows, list.el),
    repaint() {
      jersey?.paint();
      list.repaint();
    },
    destroy() {
      search.destroy();
      list.destroy();
    },
  };
};

/** A folder whose sub-tabs are no lists of items, each a page of its own. */
export const mergedFolderPage = (room: Room, page: FolderPage): PageView => {
  const filters = filtersOf(page, page.folder);
  const body = pageSlot();
  const show = () => body.show(() => otherPages.looks(room, filters.subTab!));
  const head = pageHead(folderButton(room, page.folder), spacer(), subTabRow(room, page, filters, show));
  show();
  return { ...body, el: h('div', { class: 'lk-fill', 'data-page': page.folder }, head, body.el) };
};
