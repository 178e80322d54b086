import { cacheFor } from '../../../net/cache.ts';
import { bottomBar } from '../../../panels/bottom-bar.ts';
import type { Shell } from '../../../shell/context.ts';
import { type LoadableStore, loadableStore } from '../../../stores/loadable.ts';
import { textCatalogue } from '../../../text/index.ts';
import {
  betweenPresses,
  button,
  type Child,
  type IconName,
  rail,
  retryNote,
  type Selection,
  snapshotScroll,
  spinner,
  stageBox,
  stagePage,
  waitingNote,
} from '../../../ui/index.ts';
import { div } from './parts.ts';

type PageSpec = { label: string; cls: string; rail?: Pick<Selection, 'el'>; onBack(): void };

/**
 * The page of every competition: a stage for its figure or cup, a panel, and the player's bar under both. Its
 * content is drawn with `page.show(() => content)`.
 */
export const competitionPage = ({ nav }: Pick<Shell, 'nav'>, { label, cls, ...frame }: PageSpec) => {
  const end = button(textCatalogue.lobbyHome.locker, {
    kind: 'buy',
    icon: 'shirt',
    onTap: () => nav.open('locker'),
  });
  const bar = bottomBar({ end, onPlus: () => nav.open('bank') });
  const page = stagePage({ ...frame, bar: bar.el });
  const box = stageBox(label);
  page.el.classList.add('tr-page', cls);
  page.el.dataset.notices = 'stage narrow';
  page.stage.prepend(box);
  page.body.append(div('tr-centred', spinner())); // Shows until the first answer is drawn.
  let drawnKey = '';

  /**
   * Draws the panel anew. `slide` is the direction in which it slides in. With 0 every list stays where it was
   * scrolled to.
   */
  const show = (build: () => Child, slide = 0) => {
    const restore = slide === 0 && snapshotScroll(page.body);
    page.show(div('tr-body', build()), slide);
    if (restore) restore();
  };

  const showOther = betweenPresses((key: string, build: () => Child, slide: number, wasOpen: boolean) => {
    const hasClosed = wasOpen && !page.el.isConnected;
    if (hasClosed || (slide === 0 && key === drawnKey)) return;
    drawnKey = key;
    show(build, slide);
  });

  return {
    el: page.el,
    box,
    setPing: bar.setPing,
    show,
    /** Like `show`, but only when `shows` has changed, and never while a finger is on one of its buttons. */
    showChanged(shows: unknown, build: () => Child, slide = 0) {
      showOther(JSON.stringify(shows), build, slide, page.el.isConnected);
    },
    /** Says that loading has failed, for when there is nothing older to show. */
    showFailed(retry: () => void) {
      const { failed, loading } = textCatalogue.progress;
      const tryAgain = () => {
        show(() => waitingNote(loading));
        retry();
      };
      drawnKey = '';
      show(() => retryNote(failed, tryAgain));
    },
  };
};

/** A rail of named tabs. `onTab` gets the chosen one, and a `slide` of 1 for a tab further down, else -1. */
export const tabRail = <Tab extends string>(
  icons: Record<Tab, IconName>,
  labels: Record<Tab, string>,
  first: Tab,
  onTab: (tab: Tab, slide: number) => void,
) => {
  const tabs = Object.keys(icons) as Tab[];
  let current = tabs.indexOf(first);
  const items = tabs.map(tab => ({ icon: icons[tab], label: labels[tab] }));
  const chosen = (index: number) => {
    const slide = index > current ? 1 : -1;
    current = index;
    onTab(tabs[index], slide);
  };
  const selection = rail(items, chosen, current);
  return {
    el: selection.el,
    open: (tab: Tab) => selection.set(tabs.indexOf(tab)),
    /** Shows the tab as chosen without calling `onTab`. */
    mark(tab: Tab) {
      current = tabs.indexOf(tab);
      selection.set(current, true);
    },
    badge: (tab: Tab, count: number) => selection.badge(tabs.indexOf(tab), count),
    setDisabled: (tab: Tab, disabled: boolean) => selection.setDisabled(tabs.indexOf(tab), disabled),
  };
};

/**
 * Returns a function that gives a board's store. Each board has its own, so that a board that can't load doesn't
 * show another one's rows.
 */
export const storesByBoard = <Board extends string, Value>(
  { session }: Pick<Shell, 'session'>,
  ask: (board: Board) => Promise<Value>,
  onChange: () => void,
) => {
  const stores = new Map<Board, LoadableStore<Value>>();
  return (board: Board) => {
    const known = stores.get(board);
    if (known) return known;
    const store = loadableStore(() => ask(board), session);
    store.onChange(onChange);
    stores.set(board, store);
    return store;
  };
};

export const tourTabs = { cup: 'cup', board: 'podium', prizes: 'gift', rules: 'help' } as const;
export type TourTab = keyof typeof tourTabs;

export const keptMs = 45_000;

/** Loads a cup's view and keeps it for a while. The page shows `timing`, how long the answer took, as its ping. */
export const cachedViewStore = <View>(
  { api, session }: Pick<Shell, 'api' | 'session'>,
  key: string,
  ask: () => Promise<View>,
) => {
  const cache = cacheFor(api);
  const timing: { ms: number | null } = { ms: null };
  const load = async () => {
    const askedAt = performance.now();
    try {
      const view = await cache.getOrLoad(key, ask, { ttlMs: keptMs });
      timing.ms = Math.max(1, Math.round(performance.now() - askedAt));
      return view;
    } catch (failure) {
      timing.ms = null;
      throw failure;
    }
  };
  return { store: loadableStore(load, session, cache.peek<View>(key, keptMs) ?? null), timing };
};
