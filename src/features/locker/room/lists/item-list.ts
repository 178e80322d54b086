import type { ShopItem, ShopList } from '../../../../rules/shop.ts';
import { textCatalogue } from '../../../../text/index.ts';
import { button } from '../../../../ui/button.ts';
import { showItemInBar } from '../buying/bar.ts';
import type { Room } from '../controller.ts';
import { emptyBox } from '../parts.ts';
import { peekFolder } from '../shelves.ts';
import { chosenEntries, emptyReason, noFilters, type PageFilters, serverFolderOf } from './choice.ts';
import { filterButton } from './filter-button.ts';
import { shelfLoader } from './loader.ts';
import { createShelf } from './shelf.ts';

type Hooks = { onRender?(list: ShopList): void; onCleared?(): void };

/** One of the server's folders on a shelf, as the page's filters leave it, with the button that sets them. */
export const itemList = (room: Room, filters: PageFilters, { onRender, onCleared }: Hooks = {}) => {
  const shelf = createShelf(room);
  const peek = () => peekFolder(room.game.api, serverFolderOf(filters));
  let shown: { list: ShopList; folder: string } | null = null;

  const clearFilters = () => {
    Object.assign(filters, noFilters);
    filter.close();
    filter.paint();
    onCleared?.();
    refilter();
  };

  const nothing = () => {
    const words = textCatalogue.locker;
    const reason = emptyReason(filters);
    if (reason === 'empty') return emptyBox(words.emptyFolder);
    const [text, label] =
      reason === 'mine' ? [words.emptyMine, words.showAll] : [words.noMatch, words.clearFilters];
    return emptyBox(text, button(label, { onTap: clearFilters }));
  };

  const render = (list: ShopList, keepScroll = false) => {
    shown = { list, folder: serverFolderOf(filters) };
    onRender?.(list);
    const entries = chosenEntries(list, filters, room.locker);
    if (entries.length === 0) return shelf.say(nothing());
    shelf.show(entries, { keepScroll });
    const items = entries.flatMap((entry): ShopItem[] => ('item' in entry ? [entry.item] : []));
    const tried = items.find(({ id }) => id === room.trying);
    // A bar that is open may hold a purchase under way.
    if (tried && !shelf.bar.open) showItemInBar(room, shelf.bar, tried);
  };

  const loader = shelfLoader(shelf, { peek, load: () => room.folder(serverFolderOf(filters)), show: render });

  /** After any change of the filters. */
  const refilter = () => {
    shelf.unpick();
    if (shown?.folder === serverFolderOf(filters) && !loader.loading) render(shown.list);
    else void loader.load();
  };

  const filter = filterButton(filters, shelf.el, refilter);
  let lockerSeen = room.locker;

  return {
    el: shelf.el,
    filter,
    refilter,
    load: () => void loader.load(),
    repaint() {
      // Until the first locker came the list could be neither sorted nor counted by it.
      const firstLocker = !lockerSeen && room.locker;
      const changed = lockerSeen !== room.locker;
      lockerSeen = room.locker;
      shelf.repaint();
      const stale = !peek() || firstLocker;
      if (stale && (changed || !loader.loading)) void loader.load({ quiet: true });
    },
    destroy() {
      loader.stop();
      filter.close();
      shelf.destroy();
    },
  };
};
