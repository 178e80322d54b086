import type { ShopItem, ShopList } from '../../../../rules/money/shop.ts';
import { textCatalogue } from '../../../../text/index.ts';
import { button } from '../../../../ui/widgets/button.ts';
import { showItemInBar } from '../../frame/buying/bar.ts';
import type { RoomController } from '../../frame/controller.ts';
import { emptyBox } from '../../frame/parts.ts';
import { peekFolder } from '../../frame/shelves.ts';
import { chosenEntries, emptyReason, noFilters, type PageFilters, serverFolderOf } from './choice.ts';
import { filterButton } from './filter-button.ts';
import { shelfLoader } from './loader.ts';
import { createShelf } from './shelf.ts';

type Hooks = { onRender?(list: ShopList): void; onCleared?(): void };

/** The tiles of one of the server's folders after the page's filters, with the button that sets the filters. */
export const itemList = (room: RoomController, filters: PageFilters, { onRender, onCleared }: Hooks = {}) => {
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
    const tried = items.find(({ id }) => id === room.stage.trying);
    // An open bar is left alone, as a purchase may be under way in it.
    if (tried && !shelf.bar.open) showItemInBar(room, shelf.bar, tried);
  };

  const loader = shelfLoader(shelf, { peek, load: () => room.folder(serverFolderOf(filters)), show: render });

  /** Call it after any change of the filters. */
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
      // The list was first drawn without a locker, so it must be sorted and counted again now.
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
