// Every item of the collection, found or not, behind a row of filters.

import { ownEntry } from '../../../base/own-entry.ts';
import { chunkedTileGrid } from '../../../panels/chunked-grid.ts';
import { urgencyAt } from '../../../panels/item-pictures.ts';
import { textCatalogue } from '../../../text/index.ts';
import { localItemName } from '../../../text/item-names.ts';
import { h } from '../../../ui/element.ts';
import { toast } from '../../../ui/notices/notices.ts';
import { select } from '../../../ui/widgets/select.ts';
import { tabs } from '../../../ui/widgets/tabs.ts';
import { tile } from '../../../ui/widgets/tile.ts';
import { emptyBox, pageHead } from '../frame/parts.ts';
import { headSearch } from '../frame/search.ts';
import { QUALITY_TIERS } from './contract.ts';
import { type CollectionEntry, copiesPerItem, filterCollection, isSkinEquipped } from './copies.ts';
import { conditionTag, framedPicture, serialText, tierFrame } from './copy-parts.ts';
import type { Desk, Drawn } from './desk.ts';
import { tryOnCopy } from './wearing.ts';

/**
 * Serves the tiles and the search alike, so a player searches for the words that are on the tile.
 */
const shownName = ({ item }: CollectionEntry) =>
  item.secret ? textCatalogue.collection.secretDrop : localItemName(item);

/**
 * A secret item stays hidden even if the player has copies: the tile shows a question mark, and a
 * tap gives a hint instead of opening its page.
 */
const secretTile = (entry: CollectionEntry) => {
  const words = textCatalogue.collection;
  const { tier, unique } = entry.item;
  const { el } = tile({
    art: tierFrame(tier, h('b', { class: 'cl-secret' }, '?')),
    name: shownName(entry),
    line: unique ? words.oneOfOne : words.tiers[tier],
    badges: unique ? ['star3'] : [],
    onTap: () => toast(words.secretDropHint),
  });
  // The empty `repaint` lets the list treat its tiles alike; a secret one has no worn or trying
  // state to update.
  return { el, repaint() {} };
};

/**
 * Without a copy the tile shows the item's own picture dimmed, and a tap only says that it must be
 * found first. With one, the active copy supplies the picture, grade and serial number.
 */
const collectionTile = (desk: Desk, entry: CollectionEntry, index: number) => {
  const { room } = desk;
  const words = textCatalogue.collection;
  const { item, active, count } = entry;
  const name = shownName(entry);
  const art = framedPicture(room, { art: active?.art ?? item.item, tier: item.tier }, urgencyAt(index));
  const skinPill = h('span', { class: 'cl-skin-pill' }, textCatalogue.cards.wearing.skinTag);
  if (active) art.append(conditionTag(active), skinPill);
  else art.classList.add('dim');
  const { el, set } = tile({
    art,
    name,
    line: active ? serialText(active) : words.notYet,
    count: count > 1 ? count : null,
    badges: item.unique || active?.of === 1 ? ['star3'] : [],
    onTap() {
      if (!active) return toast(words.findFirst(name));
      tryOnCopy(room, active);
      // `push` leaves the stage alone, so the copy just tried on is still there when the item's
      // page opens.
      desk.push({ kind: 'item', item: item.item });
    },
  });
  // Reads the worn skins and the stage anew each time, so wearing or trying something updates the
  // tile without rebuilding it. Being worn goes before being tried on when both are true.
  const repaint = () => {
    if (!active) return;
    const worn = active.worn || isSkinEquipped(active, desk.skins);
    skinPill.hidden = !worn;
    set({ state: worn ? 'wearing' : room.stage.trying === active.id ? 'trying' : null });
  };
  repaint();
  return { el, repaint };
};

/** Returns a function that draws the tab. The filters are kept for as long as the page is open. */
export const skinsTab = (desk: Desk) => {
  // Kept outside the drawing function, so coming back from an item's page finds the same filters.
  const filter = { query: '', kind: '', tier: '' };
  let mineOnly = false;

  return (): Drawn => {
    const { collection: words, locker } = textCatalogue;
    const list = h('div', { class: 'lk-fill' });
    let tiles: { repaint(): void }[] = [];
    let cancelGrid = () => {};

    // Called by the grid as it makes its tiles, so `tiles` holds those made so far. A later one
    // paints its own state when it is made.
    const render = (entry: CollectionEntry, index: number) => {
      const made = entry.item.secret ? secretTile(entry) : collectionTile(desk, entry, index);
      made.el.classList.add('cl-tile');
      tiles.push(made);
      return made;
    };
    const drawList = () => {
      // The old grid is stopped before the list is emptied; otherwise its remaining tiles could be
      // added to the new `tiles`.
      cancelGrid();
      tiles = [];
      const items = filterCollection(copiesPerItem(desk.record, mineOnly), filter, shownName);
      // A query of spaces doesn't count as a filter. Nor does the choice of own items, which has
      // its own note for an empty list.
      const filtered = filter.query.trim() || filter.kind || filter.tier;
      if (items.length === 0) {
        const unfilteredNote = mineOnly ? words.emptyMine : words.empty;
        return list.replaceChildren(emptyBox(filtered ? words.noMatch : unfilteredNote));
      }
      // A player with no copies still sees the whole collection, with the introduction above it.
      // Under a filter it is left out.
      const isNew = desk.record.copies.length === 0 && !filtered;
      const lead = isNew ? [h('p', { class: 'cl-note es-prose' }, words.empty)] : [];
      const { grid, cancel } = chunkedTileGrid({ items, render, lead, cols: 4 });
      cancelGrid = cancel;
      list.replaceChildren(grid);
    };
    // Choosing the same value again returns early, which spares a rebuild of the grid.
    const setFilter = (field: keyof typeof filter) => (value: string) => {
      if (value === filter[field]) return;
      filter[field] = value;
      drawList();
    };
    const chooser = (
      field: 'kind' | 'tier',
      all: string,
      values: readonly string[],
      names: Record<string, string>,
    ) => {
      // A value without a name in the catalogue is shown as it stands, so a new category can still
      // be chosen.
      const options = values.map(value => ({ value, label: ownEntry(names, value) ?? value }));
      return select([{ value: '', label: all }, ...options], setFilter(field), filter[field], {
        ariaLabel: all,
      }).el;
    };

    const chooseOwner = (index: number) => {
      mineOnly = index === 1;
      drawList();
    };
    const owner = tabs([locker.all, locker.mine], chooseOwner, Number(mineOnly)).el;
    owner.classList.add('lk-subtabs');
    // Taken from the full record and not from the filtered list, so choosing one kind doesn't
    // remove the others from the menu. The set keeps the order in which they first occur.
    const kinds = [...new Set(desk.record.items.map(({ category }) => category))];
    const head = pageHead(
      owner,
      chooser('kind', words.allKinds, kinds, words.kinds),
      chooser('tier', words.allTiers, QUALITY_TIERS, words.tiers),
    );
    // The search gets back the query kept from before the redraw, or an empty text if it was only
    // spaces.
    const search = headSearch({
      head,
      query: filter.query.trim() && filter.query,
      placeholder: words.search,
      onOpen() {},
      onQuery: setFilter('query'),
    });
    drawList();
    return {
      el: h('div', { class: 'lk-fill' }, head, list),
      repaint() {
        for (const one of tiles) one.repaint();
      },
      // Stops a grid that is still being filled, and clears up the search along with it.
      destroy() {
        cancelGrid();
        search.destroy();
      },
    };
  };
};
