// The shop and the locker in one room: the player's figure, and beside it the tabs with a stack of pages.
import './room.css';
import { createCleanups } from '../../../base/cleanups.ts';
import { invalidateCaches } from '../../../net/cache.ts';
import { bottomBar } from '../../../panels/bottom-bar.ts';
import { pictureSource, resilientPicture } from '../../../panels/item-pictures.ts';
import { itemTwins } from '../../../rules/items/ids.ts';
import type { AppContext } from '../../../shell/context.ts';
import { openGuarded } from '../../../shell/guarded.ts';
import type { Screen } from '../../../shell/router.ts';
import { countIn, loadLocker, shopState } from '../../../stores/locker.ts';
import { activePassView, peekActivePassView } from '../../../stores/pass.ts';
import { textCatalogue } from '../../../text/index.ts';
import { scrollMemory } from '../../../ui/layers/scroll-memory.ts';
import { stagePage } from '../../../ui/layers/stage-page.ts';
import { rail } from '../../../ui/widgets/tabs.ts';
import { createTill } from '../frame/buying/till.ts';
import type { LockerPage, RoomController } from '../frame/controller.ts';
import { dropLists, loadFolder } from '../frame/shelves.ts';
import { pageSlot } from '../frame/slot.ts';
import { RoomStage } from '../frame/stage/stage.ts';
import { startFirstKitLesson } from '../item/first-kit.ts';
import type { Locker } from '../model/copies.ts';
import { RAIL_TABS } from '../model/folders.ts';
import { folderToSearch, openingPages, type RoomArgs, shirtToEdit } from './opening.ts';
import { buildPage } from './pages.ts';

const railPicture = (tab: string) => (tab === 'skins' ? 'ui/folder-collection.webp' : `ui/tab-${tab}.webp`);

/** What the shop's lists depend on: they are out of date when it differs. */
const listedFor = (locker: Locker) =>
  JSON.stringify([
    locker?.body,
    locker?.skin,
    locker?.worn,
    locker?.skins,
    locker?.copies.flatMap(({ id, expired }) => (expired ? id : [])),
  ]);

const openRoom = (game: AppContext, host: HTMLElement, args: RoomArgs) => {
  const { api, session, router } = game;
  const cleanups = createCleanups();
  const scrolls = scrollMemory();
  const slot = pageSlot();
  const ogIds = new Set<string>();
  let locker = shopState.locker;
  let pages = openingPages(args);
  let shownPage: LockerPage | null = null;
  const top = () => pages.at(-1)!;

  const tabs = rail(
    RAIL_TABS.map(tab => ({ label: textCatalogue.locker.rail[tab], art: railPicture(tab) })),
    index => {
      pages = [{ kind: 'tab', tab: RAIL_TABS[index] }];
      slot.destroy();
      stage.tryOff();
      showTop(0);
    },
  );
  const frame = stagePage({ rail: tabs, onBack: () => room.back() });
  const stage = new RoomStage({
    game,
    frame,
    top,
    locker: () => locker,
    repaintPage: slot.repaint,
    loadViewer: () => import('../viewer/screen.ts'),
  });

  const showTop = (direction: number) => {
    const page = top();
    if (page === shownPage) scrolls.leave(page, slot.el);
    shownPage = page;
    const [lowest] = pages;
    if (lowest.kind === 'tab') tabs.set(RAIL_TABS.indexOf(lowest.tab), true);
    slot.show(() => buildPage(room, page));
    frame.show(slot.el, direction);
    scrolls.back(page, slot.el, () => top() === page && !cleanups.done);
    stage.pageChanged();
  };

  const takeLocker = (next: Locker) => {
    if (cleanups.done) return;
    if (listedFor(next) !== listedFor(locker) && locker) dropLists(api);
    locker = next;
    stage.lockerChanged();
    slot.repaint();
  };

  const room: RoomController = {
    game,
    stage,
    till: createTill(game, frame.el, () => room),
    ogIds,
    get locker() {
      return locker;
    },
    async refresh(force = true) {
      if (force) {
        invalidateCaches(api, 'shop:locker', 'shop:collection');
        dropLists(api);
      }
      const before = locker;
      await loadLocker(api, { force }).catch(() => {}); // The old locker is kept.
      // A new locker arrives through the store, whose listener has shown it already.
      if (locker === before) takeLocker(locker);
    },
    open(page) {
      if (cleanups.done) return;
      scrolls.leave(top(), slot.el);
      pages.push(page);
      showTop(1);
    },
    back() {
      if (slot.back()) return;
      if (pages.length === 1) return router.back();
      const left = pages.pop()!;
      scrolls.forget(left);
      slot.destroy();
      if (left.kind === 'folder') stage.tryOff();
      showTop(-1);
    },
    async folder(id) {
      const list = await loadFolder(api, id);
      const parts = list.kits?.flatMap(kit => kit.parts.flatMap(({ items }) => items)) ?? [];
      if (id === 'og') for (const item of [...list.items.map(item => item.id), ...parts]) ogIds.add(item);
      return list;
    },
    showNewPrices() {
      const { kind } = top();
      // The text editor updates its prices by itself, and must keep what was typed.
      if (cleanups.done || kind === 'text') return;
      void room.refresh();
      // An item's page can't show new prices, as it holds the item as it was when the page opened.
      if (kind === 'item') room.back();
      else showTop(0);
    },
    setHotBadge: count => tabs.badge(RAIL_TABS.indexOf('hot'), count),
    pic: id => resilientPicture(pictureSource(id, locker?.body), '', { priority: true }),
    stock: id => countIn(locker?.items, id),
    tokenCount: id => countIn(locker?.bags, id),
  };

  const followArguments = async () => {
    await room.refresh(false);
    const folder = folderToSearch(args);
    // If the list can't be loaded, the folder's page stays open and offers to try again.
    const list = folder ? await room.folder(folder).catch(() => null) : null;
    // A jersey seen on somebody else may be cut for the other body: it opens in the player's own cut, which is listed.
    const item = list?.items.find(({ id }) => itemTwins(args.item!).includes(id));
    if (item) room.open({ kind: 'item', item });
    if (args.shirt) room.open({ kind: 'text', copy: shirtToEdit(locker) });
    if (args.lesson === 'firstKit' && !cleanups.done)
      cleanups.add(startFirstKitLesson(frame.el, locker?.body));
  };

  // Loads the pass for the banner of the Hot tab, which can do without it.
  if (session.me?.pass?.theme && !peekActivePassView(api)) activePassView(api).catch(() => {});
  frame.el.classList.add('lk-room');
  frame.el.append(bottomBar({ onPlus: () => openGuarded('bank') }).el);
  host.append(frame.el);
  stage.open();
  showTop(0);
  cleanups.add(
    () => stage.close(),
    slot.destroy,
    shopState.onLocker(next => next !== locker && takeLocker(next)),
  );
  void followArguments();

  return {
    close: cleanups.run,
    /** Called when the room is on top again: meanwhile the stage or the player's things may have changed. */
    resume() {
      stage.open();
      void room.refresh(false);
    },
  };
};

export const roomScreen = (game: AppContext, args: RoomArgs): Screen => {
  let room: ReturnType<typeof openRoom> | null = null;
  return {
    id: 'shop',
    backdrop: 'clear',
    chat: true,
    shown: () => room?.resume(),
    mount(host) {
      const opened = openRoom(game, host, args);
      room = opened;
      return () => {
        room = null;
        opened.close();
      };
    },
  };
};
