// The page of a folder in the Gear or the Appearance tab.
import type { ShopList } from '../../../../rules/money/shop.ts';
import { spaced, textCatalogue } from '../../../../text/index.ts';
import { h, spacer } from '../../../../ui/element.ts';
import { tabs } from '../../../../ui/widgets/tabs.ts';
import { chipRow } from '../../frame/chips.ts';
import type { LockerPage, PageView, RoomController } from '../../frame/controller.ts';
import { folderButton, pageHead } from '../../frame/parts.ts';
import { headSearch } from '../../frame/search.ts';
import { pageSlot } from '../../frame/slot.ts';
import { ARCHETYPE_GLYPHS, archetypes } from '../../model/filters.ts';
import { subTabName, subTabsOf } from '../../model/folders.ts';
import { type StyleCounts, styleCounts, stylesOf } from '../../model/styles.ts';
import { otherPages } from '../other-pages.ts';
import { countLine, filtersOf, itemsOfSubTab, type PageFilters } from './choice.ts';
import { itemList } from './item-list.ts';
import { tokenButtons, tokenStrip } from './tokens.ts';

type FolderPage = Extract<LockerPage, { kind: 'folder' }>;

/** The row of sub-tabs. Changing the sub-tab takes off what was tried on and aims the camera anew. */
export const subTabRow = (
  room: RoomController,
  page: { subTab?: string },
  filters: PageFilters,
  onChange: () => void,
) => {
  const subTabs = subTabsOf(filters.folder);
  const choose = (index: number) => {
    room.stage.tryOff();
    // Written to both places: the filters drive the list, while the page's record remembers which
    // sub-tab is open.
    page.subTab = filters.subTab = subTabs[index];
    onChange();
    room.stage.pageChanged();
  };
  const { el } = tabs(subTabs.map(subTabName), choose, subTabs.indexOf(filters.subTab ?? ''));
  el.classList.add('lk-subtabs');
  return el;
};

const styleRow = (room: RoomController, filters: PageFilters, onChange: () => void) => {
  const { styles: names, styleCount } = textCatalogue.locker;
  // Its order is also the order of the tabs, so one index serves for the style, the tab and the
  // element in the row. 'all' is at index 0.
  const styles = ['all', ...stylesOf(filters.folder)] as const;
  const choose = (index: number) => {
    filters.style = styles[index];
    // The archetype chips are visible only under 'costume'. An archetype left set would go on
    // hiding items under another style, with no control in sight to clear it.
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
  // Kept between paints, so the other styles don't lose their numbers while the OG list is open.
  let counts: StyleCounts = {};
  // Starts at 'all', the first tab, so a page that opens on it doesn't scroll, while one that
  // opens on another style does.
  let painted: string = 'all';
  return {
    el: row.el,
    paint(list: ShopList) {
      const items = itemsOfSubTab(list, filters);
      const isOg = filters.style === 'og';
      // The OG style has a list of its own on the server, which says nothing about the counts of the other styles.
      counts = isOg ? { ...counts, og: items.length } : styleCounts(filters.folder, items, room.locker);
      row.set(styles.indexOf(filters.style), true);
      for (const [index, style] of styles.entries()) {
        const count = counts[style];
        // Under another style, an OG count of 0 may only mean that the loaded list holds no such
        // items. The tab then shows its bare name instead of a misleading 0.
        const unknown = count === undefined || (style === 'og' && !isOg && count === 0);
        row.el.children[index].textContent = unknown ? names[style] : styleCount(names[style], count);
      }
      // Scrolls to the chosen style, as the room can open on one beyond the row's end.
      if (painted !== filters.style) requestAnimationFrame(showChosen);
      painted = filters.style;
    },
  };
};

/** The controls that only the jerseys' folder has. Each belongs to one of its styles. */
const jerseyRows = (room: RoomController, filters: PageFilters, onChange: () => void) => {
  const strip = tokenStrip(room);
  const chips = chipRow({
    keys: archetypes,
    label: archetype => spaced(ARCHETYPE_GLYPHS[archetype], textCatalogue.locker.archetypes[archetype]),
    onTap(archetype) {
      // Tapping the chosen archetype again takes the filter off.
      filters.archetype = filters.archetype === archetype ? 'all' : archetype;
      onChange();
    },
  });
  // Shows the token strip only under 'upgraded' and the chips only under 'costume', and presses
  // the chip that matches the filters, which may have been changed elsewhere.
  const paint = () => {
    strip.el.hidden = filters.style !== 'upgraded';
    strip.repaint();
    chips.el.hidden = filters.style !== 'costume';
    chips.press(filters.archetype);
  };
  paint();
  return { rows: [strip.el, chips.el], paint };
};

export const folderPage = (room: RoomController, page: FolderPage): PageView => {
  const { folder } = page;
  const filters = filtersOf(page, folder);
  const count = h('span');
  // These callbacks use `jersey`, `styles` and `search`, which are declared further down. They
  // must not run before those lines have, or reading the constants would throw. That is why the
  // list is loaded only near the end.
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
    h('span', { class: 'lk-count' }, count),
    jersey && tokenButtons(room, false),
    list.filter.el,
  );
  const search = headSearch({
    head,
    query: filters.query,
    onOpen: list.filter.close,
    onQuery(query) {
      // Has to be set before refiltering, as the list reads the query from the shared filters.
      filters.query = query;
      list.refilter();
    },
  });
  // The first render may follow from this call, so everything that `onRender` touches must exist
  // by now.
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

/** A folder whose sub-tabs are separate pages instead of lists of items. */
export const mergedFolderPage = (room: RoomController, page: FolderPage): PageView => {
  const filters = filtersOf(page, page.folder);
  const body = pageSlot();
  // Relies on the folder having at least one sub-tab: filtersOf then falls back to the first one,
  // so the name is there even if the page's record gives none.
  const show = () => body.show(() => otherPages.smallFolder(room, filters.subTab!));
  const head = pageHead(folderButton(room, page.folder), spacer(), subTabRow(room, page, filters, show));
  show();
  // The slot's own members are handed on as the page's. `el` comes after the spread so that the
  // full page, with its head, replaces the slot's bare element.
  return { ...body, el: h('div', { class: 'lk-fill', 'data-page': page.folder }, head, body.el) };
};
