// The shop and the locker in one room: the player on the stage, and beside him a rail of tabs over a stack of pages.
import './room.css';
import { createCleanups } from '../../../base/cleanups.ts';
import { invalidateCaches } from '../../../net/cache.ts';
import { bottomBar } from '../../../panels/bottom-bar.ts';
import { pictureSource, resilientPicture } from '../../../panels/item-pictures.ts';
import type { AppContext } from '../../../shell/context.ts';
import { openGuarded } from '../../../shell/guarded.ts';
import type { Screen } from '../../../shell/router.ts';
import { countIn, loadLocker, shopState } from '../../../stores/locker.ts';
import { activePassView, peekActivePassView } from '../../../stores/pass.ts';
import { textCatalogue } from '../../../text/index.ts';
import { scrollMemory } from '../../../ui/scroll-memory.ts';
import { stagePage } from '../../../ui/stage-page.ts';
import { rail } from '../../../ui/tabs.ts';
import { startFirstKitLesson } from '../item/first-kit.ts';
import type { Locker } from '../model/copies.ts';
import { RAIL_TABS } from '../model/folders.ts';
import { actionButton, bunchButtons } from './buying/actions.ts';
import { lockWords } from './buying/locks.ts';
import { createTill } from './buying/till.ts';
import type { LockerPage, Room } from './controller.ts';
import { folderToSearch, openingPages, type RoomArgs, shirtToEdit } from './opening.ts';
import { buildPage } from './pages.ts';
import { dropLists, loadFolder } from './shelves.ts';
import { pageSlot } from './slot.ts';
import { RoomStage } from './stage/stage.ts';

const railPicture = (tab: string) => (tab === 'skins' ? 'ui/folder-collection.webp' : `ui/tab-${tab}.webp`);

const dressOf = (locker: Locker) => JSON.stringify([locker?.body, locker?.skin, locker?.worn, locker?.skins]);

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
  const stage = new RoomStage({ game, frame, top, locker: () => locker, repaintPage: slot.repaint });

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
    if (dressOf(next) !== dressOf(locker) && locker) dropLists(api);
    locker = next;
    stage.lockerChanged();
    slot.repaint();
  };

  const room: Room = {
    game,
    stage,
    ogIds,
    get locker() {
      return locker;
    },
    get trying() {
      return stage.trial?.key ?? null;
    },
    async refresh(force = true) {
      if (force) {
        invalidateCaches(api, 'shop:locker', 'shop:collection');
        dropLists(api);
      }
      const before = locker;
      await loadLocker(api, { force }).catch(() => {}); // The room goes on with the locker it has.
      // A new one has come through the store, and has been shown.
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
    rebuildFolder() {
      if (!cleanups.done && top().kind === 'folder') showTop(0);
    },
    showNewPrices() {
      const { kind } = top();
      // The text editor keeps its own time, and what was typed.
      if (cleanups.done || kind === 'text') return;
      void room.refresh();
      // An item's page holds the item as it was listed.
      if (kind === 'item') room.back();
      else showTop(0);
    },
    setHotBadge: count => tabs.badge(RAIL_TABS.indexOf('hot'), count),
    tryOn: (...trial) => stage.tryOn(...trial),
    tryBigHand: (...trial) => stage.tryBigHand(...trial),
    tryOff: () => stage.tryOff(),
    setShowSkins: show => stage.setShowSkins(show),
    setClip: stop => stage.setClip(stop),
    cheer: () => stage.cheer(),
    viewer: item => stage.openViewer(item),
    player: () => stage.figure,
    view: () => stage.view,
    pic: id => resilientPicture(pictureSource(id, locker?.body), '', { priority: true }),
    stock: id => countIn(locker?.items, id),
    tokenCount: id => countIn(locker?.bags, id),
    ...createTill(game, frame.el, () => room),
    bunches: (item, after) => bunchButtons(room, item, after),
    action: (item, after) => actionButton(room, item, after),
    lockWords: item => lockWords(room, item),
  };

  const followArguments = async () => {
    await room.refresh(false);
    const folder = folderToSearch(args);
    // Without its list the folder's page stays, and offers to try again.
    const list = folder ? await room.folder(folder).catch(() => null) : null;
    const item = list?.items.find(({ id }) => id === args.item);
    if (item) room.open({ kind: 'item', item });
    if (args.shirt) room.open({ kind: 'text', copy: shirtToEdit(locker) });
    if (args.lesson === 'firstKit' && !cleanups.done)
      cleanups.add(startFirstKitLesson(frame.el, locker?.body));
  };

  // The Hot tab's banner will want it, and does without it.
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
    /** Another screen may have had the stage meanwhile, or changed what he owns. */
    resume() {
      stage.open();
      if (shopState.locker !== locker) void room.refresh(false);
    },
  };
};

export const roomScreen = (game: AppContext): Screen<RoomArgs | undefined> => {
  let room: ReturnType<typeof openRoom> | null = null;
  return {
    id: 'shop',
    backdrop: 'clear',
    chat: true,
    shown: () => room?.resume(),
    mount(host, args = {}) {
      const opened = openRoom(game, host, args);
      room = opened;
      return () => {
        room = null;
        opened.close();
      };
    },
  };
};
