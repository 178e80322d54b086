// The collection in the locker room: four tabs, and above them the pages of an item's copies and of new prizes.
import './collection.css';
import { cacheFor, invalidateCaches } from '../../../net/cache.ts';
import type { CollectionRecord } from '../../../rules/items/collection.ts';
import { textCatalogue } from '../../../text/index.ts';
import { h } from '../../../ui/element.ts';
import { scrollMemory } from '../../../ui/layers/scroll-memory.ts';
import { closePopover } from '../../../ui/widgets/popovers.ts';
import { tabs } from '../../../ui/widgets/tabs.ts';
import { boxPicture } from '../box-show/pictures.ts';
import type { PageView, RoomController } from '../frame/controller.ts';
import { loadingBox, pageHead, retryBox } from '../frame/parts.ts';
import { casesTab } from './cases-tab.ts';
import { collectionCount } from './copies.ts';
import { oneOfOnePill } from './copy-parts.ts';
import { COLLECTION_TABS, type CollectionTab, type CollectionView, type Desk, type Drawn } from './desk.ts';
import { showHost } from './fly-in.ts';
import { skinsTab } from './skins-tab.ts';
import { tradeUpTab } from './trade-tab.ts';
import { itemCopiesView, marketTab, revealView } from './views.ts';

/**
 * The prefix matters: `reload` clears the cache by `shop:`, and this key has to fall under it.
 */
const cacheKey = 'shop:collection';
const keptMs = 50_000;

/**
 * The facts follow the tab: keys for the cases, the found count and series for the skins, and
 * nothing for the other two.
 */
const headFacts = (record: CollectionRecord, tab: CollectionTab) => {
  const words = textCatalogue.collection;
  const { keys, activeSeries } = record;
  if (tab === 'cases')
    return h('span', { class: 'lk-fact cl-keys' }, boxPicture('key'), h('b', null, keys), words.keys(keys));
  if (tab !== 'skins') return null;
  const { have, all } = collectionCount(record);
  return h(
    'div',
    { class: 'cl-head-facts' },
    h('span', { class: 'lk-fact' }, `${have} / ${all}`),
    activeSeries && h('span', { class: 'lk-fact' }, words.seriesTag(activeSeries)),
    oneOfOnePill(record),
  );
};

const tabsHeader = (desk: Desk, tab: CollectionTab) => {
  const labels = COLLECTION_TABS.map(one => textCatalogue.collection.tabs[one]);
  const strip = tabs(labels, index => desk.showTab(COLLECTION_TABS[index]), COLLECTION_TABS.indexOf(tab)).el;
  strip.classList.add('lk-subtabs', 'cl-tabs');
  return pageHead(strip, headFacts(desk.record, tab));
};

/**
 * Holds the page's state: `record` is the data, `stack` the way back with the open view last, and
 * `shown` what is on screen. Views change the stack through the desk and `draw` brings the screen
 * into line with it.
 */
export const collectionFolder = (room: RoomController): PageView => {
  const { api } = room.game;
  const el = h('div', { class: 'lk-fill cl-page', 'data-page': 'collection' });
  const scrolls = scrollMemory();
  // Each tab has one record that is kept, so that its list's scroll position is kept with it.
  const tabViews = COLLECTION_TABS.map((tab): CollectionView => ({ kind: 'tab', tab }));
  let record = cacheFor(api).peek<CollectionRecord>(cacheKey);
  let stack = [tabViews[0]];
  let shown: { view: CollectionView; drawn: Drawn } | null = null;
  let closed = false;
  const top = () => stack.at(-1)!;

  const load = async (force: boolean) => {
    record = await cacheFor(api).getOrLoad(cacheKey, () => api.call('GET /collection'), {
      ttlMs: keptMs,
      force,
    });
  };

  // True when the last copy of the opened item has gone, for example after a trade, so that its
  // page has nothing left to show.
  const isEmptied = (view: CollectionView) =>
    view.kind === 'item' && !record?.copies.some(({ item }) => item === view.item);

  const build = (view: CollectionView): Drawn => {
    if (view.kind === 'item') return itemCopiesView(desk, view.item);
    if (view.kind === 'reveal') return revealView(desk, cases, view);
    const body = tabBodies[view.tab]();
    return { ...body, el: h('div', { class: 'lk-fill' }, tabsHeader(desk, view.tab), body.el) };
  };

  const desk: Desk = {
    room,
    // A getter, so tabs that hold the desk see the new record after a reload. It may be read only
    // once a record has loaded, which holds while drawing.
    get record() {
      return record!;
    },
    get skins() {
      return record?.skins ?? room.locker?.skins;
    },
    host: () => showHost(el),
    draw() {
      if (closed) return;
      // The scroll position has to be noted before the old view is destroyed and its element
      // replaced.
      if (shown) scrolls.leave(shown.view, el);
      shown?.drawn.destroy?.();
      shown = null;
      // An item's page is pushed on top of a tab, so the stack still has a view after this.
      if (isEmptied(top())) stack.pop();
      const view = top();
      shown = { view, drawn: build(view) };
      el.replaceChildren(shown.drawn.el);
      // The check lets a late scroll be dropped when another view has opened meanwhile or the page
      // has closed.
      scrolls.back(view, el, () => top() === view && !closed);
    },
    async reload() {
      invalidateCaches(api, 'shop:');
      await load(true).catch(() => {}); // The page keeps its old record.
      await room.refresh();
    },
    // With a tab, prize 1 and prize 2 on the stack, prize 3 takes the place of prize 2, and going
    // back leads to prize 1.
    push(view) {
      // Keeps the way back short when many boxes are opened: only the first prize and the latest stay.
      if (view.kind === 'reveal' && stack.length > 2 && top().kind === 'reveal') stack.pop();
      stack.push(view);
      desk.draw();
    },
    back: () => goBack() || room.back(),
    // Starts a fresh stack, so going back from a tab never leads to views opened from another one.
    showTab(tab) {
      room.stage.tryOff();
      stack = [tabViews[COLLECTION_TABS.indexOf(tab)]];
      desk.draw();
    },
  };
  // On a first visit no record is there yet, so setting up a tab must not read `desk.record`; that
  // has to wait for its draw.
  const cases = casesTab(desk);
  const tabBodies: Record<CollectionTab, () => Drawn> = {
    skins: skinsTab(desk),
    cases: cases.draw,
    trade: tradeUpTab(desk),
    market: () => marketTab(desk),
  };

  // Goes one view back, or from another tab to the first. False means that the page has nowhere
  // left to go, and the room takes over. The test is by identity, which works because the tab
  // views are made once and reused.
  const goBack = () => {
    if (top() === tabViews[0]) return false;
    stack = stack.length > 1 ? stack.slice(0, -1) : [tabViews[0]];
    room.stage.tryOff();
    desk.draw();
    return true;
  };

  // The failure handler is the second argument of `then`, so it answers for the loading alone and
  // not for an error thrown in `draw`. A retry forces a new request.
  const start = (force: boolean) => {
    el.replaceChildren(loadingBox());
    load(force).then(desk.draw, () => el.replaceChildren(retryBox(() => start(true))));
  };

  // A record still in the cache is drawn at once, without the loading box.
  if (record) desk.draw();
  else start(false);
  return {
    el,
    back: goBack,
    repaint: () => shown?.drawn.repaint?.(),
    destroy() {
      // Set first, so that a load still under way finds the page closed and draws nothing.
      closed = true;
      closePopover();
      shown?.drawn.destroy?.();
    },
  };
};
