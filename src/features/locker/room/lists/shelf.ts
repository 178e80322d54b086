import { buyBar } from '../../../../panels/buy-bar.ts';
import { chunkedTileGrid } from '../../../../panels/chunked-grid.ts';
import type { ShopItem, ShopKit } from '../../../../rules/shop.ts';
import { h } from '../../../../ui/element.ts';
import { snapshotScroll } from '../../../../ui/scroll-memory.ts';
import type { Room } from '../controller.ts';
import { kitTile } from '../kits/kit-tile.ts';
import { itemTile, type PaintedTile } from './item-tile.ts';

export type ShelfEntry =
  { item: ShopItem; og?: boolean } | { kit: ShopKit } | { head: string; count: string };

/** The part of a page that holds its tiles, with the buy bar that slides up over them. */
export const createShelf = (room: Room) => {
  const bar = buyBar();
  const host = h('div', { class: 'lk-shelf-host' });
  let tiles: PaintedTile[] = [];
  let shown: readonly ShelfEntry[] | null = null;
  let cancelGrid = () => {};

  const repaint = () => {
    for (const tile of tiles) tile.repaint();
  };
  const stopBadges = room.stage.downloads.onChange(repaint);

  const clear = () => {
    cancelGrid();
    tiles = [];
    shown = null;
  };

  const render = (entry: ShelfEntry) => {
    if ('head' in entry)
      return h('div', { class: 'lk-grid-head' }, h('b', null, entry.head), h('span', null, entry.count));
    const index = tiles.length;
    tiles.push(
      'kit' in entry
        ? kitTile(room, bar, entry.kit, index)
        : itemTile(room, bar, entry.item, index, entry.og),
    );
    return tiles[index];
  };

  return {
    el: h('div', { class: 'lk-shelf' }, host, bar.el),
    bar,
    repaint,
    /** In place of the tiles. */
    say(box: Element) {
      clear();
      host.replaceChildren(box);
    },
    show(entries: readonly ShelfEntry[], { lead = [] as Element[], keepScroll = false } = {}) {
      // A long list grows back to its place in steps, under the player's thumb: not for a list that only grew old.
      if (keepScroll && JSON.stringify(entries) === JSON.stringify(shown)) return repaint();
      const restore = keepScroll && snapshotScroll(host);
      clear();
      shown = entries;
      const { grid, cancel } = chunkedTileGrid({ items: entries, render, lead, cols: 4 });
      cancelGrid = cancel;
      host.replaceChildren(grid);
      if (restore) restore();
    },
    /** Another choice of tiles is about to be shown. */
    unpick() {
      room.stage.pickedTile = null;
      bar.hide();
    },
    destroy() {
      clear();
      stopBadges();
    },
  };
};

export type Shelf = ReturnType<typeof createShelf>;
