import { buyBar } from '../../../../panels/buy-bar.ts';
import { chunkedTileGrid } from '../../../../panels/chunked-grid.ts';
import type { ShopItem, ShopKit } from '../../../../rules/money/shop.ts';
import { h } from '../../../../ui/element.ts';
import { snapshotScroll } from '../../../../ui/layers/scroll-memory.ts';
import { showItemInBar } from '../../frame/buying/bar.ts';
import type { RoomController } from '../../frame/controller.ts';
import { copyOf, runningCopyOf } from '../../model/copies.ts';
import { itemTile, type PaintedTile } from './item-tile.ts';
import { kitKey, kitTile, showKitInBar } from './kit-tile.ts';

export type ShelfEntry =
  { item: ShopItem; og?: boolean } | { kit: ShopKit } | { head: string; count: string };

/** The part of a page that holds its tiles, with the buy bar, which slides up over them. */
export const createShelf = (room: RoomController) => {
  const bar = buyBar();
  const host = h('div', { class: 'lk-shelf-host' });
  let tiles: PaintedTile[] = [];
  let shown: readonly ShelfEntry[] | null = null;
  let cancelGrid = () => {};

  let running: string | null = null;

  /** Redraws an open bar when the player's copy of its item has run out, so that it offers a renewal. */
  const renewOffer = () => {
    const { pickedTile } = room.stage;
    const ranOut = running === pickedTile && copyOf(room.locker, running ?? '')?.expired;
    const item = shown
      ?.flatMap(entry => ('item' in entry ? entry.item : []))
      .find(({ id }) => id === running);
    if (ranOut && item && bar.open) showItemInBar(room, bar, item);
    running = pickedTile && runningCopyOf(room.locker, pickedTile) ? pickedTile : null;
  };

  /** Redraws an open bar for a set when the server's record of that set has changed. */
  const renewKitOffer = (entries: readonly ShelfEntry[]) => {
    const pickedIn = (list: readonly ShelfEntry[]) =>
      list
        .flatMap(entry => ('kit' in entry ? entry.kit : []))
        .find(kit => kitKey(kit) === room.stage.pickedTile);
    const [before, now] = [shown ?? [], entries].map(pickedIn);
    const isBuying = bar.el.querySelector('[aria-busy]');
    if (bar.open && !isBuying && now && JSON.stringify(now) !== JSON.stringify(before))
      showKitInBar(room, bar, now);
  };

  const repaint = () => {
    for (const tile of tiles) tile.repaint();
    renewOffer();
  };
  const stopBadges = room.stage.downloads.onChange(repaint);

  const clear = () => {
    cancelGrid();
    tiles = [];
    shown = null;
  };

  /** The tile that had the focus when the list was drawn anew. */
  let focused: HTMLElement | null = null;
  let byKeyboard = false;
  let stopRestoring = () => {};

  /** Gives the focus to the new tile of the same thing, unless the player has moved on. */
  const keepFocus = ({ el }: PaintedTile) => {
    if (focused?.dataset.item !== el.dataset.item || focused?.dataset.kit !== el.dataset.kit) return;
    focused = null;
    requestAnimationFrame(() => {
      if (document.activeElement !== document.body) return;
      // What was put on stands first now. The list follows it there for the keyboard, but doesn't jump under a finger.
      if (byKeyboard) stopRestoring();
      el.focus({ preventScroll: !byKeyboard });
    });
  };

  /** Counts the tiles from the first one down to the last one in sight. */
  const countToSight = () => {
    const { bottom } = host.getBoundingClientRect();
    return tiles.filter(({ el }) => el.getBoundingClientRect().top < bottom).length;
  };

  const render = (entry: ShelfEntry) => {
    if ('head' in entry)
      return h('div', { class: 'lk-grid-head' }, h('b', null, entry.head), h('span', null, entry.count));
    const index = tiles.length;
    const tile =
      'kit' in entry
        ? kitTile(room, bar, entry.kit, index)
        : itemTile(room, bar, entry.item, index, entry.og);
    tiles.push(tile);
    keepFocus(tile);
    return tile;
  };

  return {
    el: h('div', { class: 'lk-shelf' }, host, bar.el),
    bar,
    repaint,
    /** Shows a note in place of the tiles. */
    say(box: Element) {
      clear();
      host.replaceChildren(box);
    },
    show(entries: readonly ShelfEntry[], { lead = [] as Element[], keepScroll = false } = {}) {
      // An unchanged list isn't rebuilt: a long one would grow back in steps, and jump under the player's finger.
      if (keepScroll && JSON.stringify(entries) === JSON.stringify(shown)) return repaint();
      const restore = keepScroll && snapshotScroll(host);
      const atOnce = keepScroll ? countToSight() : 0;
      const { activeElement } = document;
      focused = keepScroll && host.contains(activeElement) ? (activeElement as HTMLElement) : null;
      byKeyboard = focused?.matches(':focus-visible') === true;
      renewKitOffer(entries);
      clear();
      shown = entries;
      const { grid, cancel } = chunkedTileGrid({ items: entries, render, lead, cols: 4, atOnce });
      cancelGrid = cancel;
      host.replaceChildren(grid);
      if (restore) stopRestoring = restore();
    },
    /** Call it before other tiles are shown: hides the buy bar and forgets the picked tile. */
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
