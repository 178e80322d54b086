// The room's first page: this week's picks, and the kit of the season's pass.
import './kits.css';
import { within } from '../../../../base/wait.ts';
import { kitBanner } from '../../../../panels/pass/kit-banner.ts';
import type { ShopItem, ShopList } from '../../../../rules/money/shop.ts';
import { activePassView, peekActivePassView } from '../../../../stores/pass.ts';
import { textCatalogue } from '../../../../text/index.ts';
import { localItemName } from '../../../../text/item-names.ts';
import { h } from '../../../../ui/element.ts';
import { chipRow } from '../../frame/chips.ts';
import type { PageView, RoomController } from '../../frame/controller.ts';
import { openKitById } from '../../frame/open-kit.ts';
import { emptyBox } from '../../frame/parts.ts';
import { loadHot, peekHot } from '../../frame/shelves.ts';
import { isOwned, type Locker, runningCopyOf } from '../../model/copies.ts';
import { kitKey } from '../lists/kit-tile.ts';
import { shelfLoader } from '../lists/loader.ts';
import { createShelf } from '../lists/shelf.ts';

/** How long the page waits for the pass's banner. If it appeared later, the tiles below would jump. */
const passWaitMs = 1200;

const isNew = ({ tags }: ShopItem) => tags.includes('new');

/**
 * Each key here narrows the loaded list without another request. The row's fourth chip, 'sets',
 * has no test in this table, because tapping it leaves the page.
 */
const pills = {
  all: () => true,
  newest: isNew,
  offer: ({ id, sale }: ShopItem) => Boolean(sale) || id === 'luckybag',
};

/**
 * Serialises what is worn and the body, so that two moments can be compared by value even if the
 * locker object was replaced in between.
 */
const wornOf = (locker: Locker) => JSON.stringify([locker?.worn, locker?.body]);

export const hotTab = (room: RoomController): PageView => {
  const words = textCatalogue.locker;
  const { api, session, nav } = room.game;
  const theme = session.me?.pass?.theme;
  const shelf = createShelf(room);
  let chosen: keyof typeof pills = 'all';
  let last: ShopList | null = null;
  let loadedWith = wornOf(room.locker);

  const banner = kitBanner({
    theme,
    initial: peekActivePassView(api),
    pass: () => activePassView(api),
    owned: id => runningCopyOf(room.locker, id) !== undefined,
    tryKit: kit => room.stage.tryOn(kit.parts, localItemName(kit), kitKey(kit)),
    // The shelf's element stands for the asking page. If it has left the document by the time the
    // set arrives, openKitById opens nothing.
    openKit: kit => void openKitById(room, kit.id, shelf.el),
    openPass: () => nav.open('pass'),
  });

  // Keeps the list in `last`, so that a tap on a chip can filter it again without loading.
  const show = (list: ShopList, keepScroll = false) => {
    last = list;
    // Counts over the whole list, not the chosen chip's part, so the badge stays the same while
    // the player filters.
    room.setHotBadge(list.items.filter(item => isNew(item) && !isOwned(item, room.locker)).length);
    const all = chosen === 'all';
    const items = list.items.filter(pills[chosen]).map(item => ({ item }));
    const entries = [...items, ...(all ? (list.kits ?? []) : []).map(kit => ({ kit }))];
    const lead = all && banner ? [banner.el] : [];
    banner?.paint();
    // The banner counts as content: with no tiles at all it still fills the shelf, and the empty
    // note stays away.
    if (entries.length + lead.length > 0) shelf.show(entries, { lead, keepScroll });
    else shelf.say(emptyBox(all ? words.emptyFolder : words.noMatch));
  };

  const awaitsPass = () => Boolean(theme) && !peekActivePassView(api);
  const loader = shelfLoader(shelf, {
    // While the pass is awaited, a list already at hand is held back too. Otherwise the tiles
    // would show first and the banner would push them down.
    peek: () => (awaitsPass() ? undefined : peekHot(api)),
    async load(force) {
      // This is `false` when there is nothing to wait for, which Promise.all accepts as a finished
      // value. A failed pass request becomes null, so that failure doesn't reject the load of the
      // list.
      const pass =
        awaitsPass() &&
        within(
          passWaitMs,
          activePassView(api).catch(() => null),
        );
      return (await Promise.all([loadHot(api, force), pass]))[0];
    },
    show,
  });

  const choices = chipRow({
    keys: ['all', 'newest', 'offer', 'sets'],
    label: key => words.hotPills[key],
    onTap(key) {
      // Returns before `chosen` changes, so this page keeps its filter.
      if (key === 'sets') return room.open({ kind: 'folder', folder: 'sets' });
      chosen = key;
      choices.press(key);
      shelf.unpick();
      if (last) show(last);
    },
  });
  choices.press(chosen);
  const hero = h(
    'div',
    { class: 'lk-hero' },
    h('div', { class: 'lk-hero-words' }, h('b', null, words.hotHeroTitle), h('span', null, words.hotSub)),
    choices.el,
  );

  void loader.load();
  return {
    el: h('div', { class: 'lk-fill', 'data-page': 'hot' }, hero, shelf.el),
    repaint() {
      // The list is stale if the outfit or body changed since the last load, or if the stored list
      // is gone and no load is running to replace it.
      const stale = wornOf(room.locker) !== loadedWith || (!peekHot(api) && !loader.loading);
      // Noted before the load starts, so that further repaints during it don't take the same
      // change for a new one.
      loadedWith = wornOf(room.locker);
      shelf.repaint();
      banner?.paint();
      if (stale) void loader.load({ quiet: true, force: true });
    },
    destroy() {
      loader.stop();
      shelf.destroy();
    },
  };
};
