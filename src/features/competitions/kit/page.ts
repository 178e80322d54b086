import { cacheFor } from '../../../net/cache.ts';
import { bottomBar } from '../../../panels/bottom-bar.ts';
import type { Shell } from '../../../shell/context.ts';
import { loadableStore } from '../../../stores/loadable.ts';
import { textCatalogue } from '../../../text/index.ts';
import {
  button,
  type Child,
  type IconName,
  rail,
  type Selection,
  snapshotScroll,
  spinner,
  stageBox,
  stagePage,
  stateNote,
  waitingNote,
} from '../../../ui/index.ts';
import { div } from './parts.ts';

type PageSpec = { label: string; cls: string; rail?: Pick<Selection, 'el'>; onBack(): void };

/** A competition's frame: its thing on the stage, a panel, and the player's bar under both. */
export const contestPage = ({ nav }: Pick<Shell, 'nav'>, { label, cls, ...frame }: PageSpec) => {
  const end = button(textCatalogue.lobbyHome.locker, {
    kind: 'buy',
    icon: 'shirt',
    onTap: () => nav.open('locker'),
  });
  const bar = bottomBar({ end, onPlus: () => nav.open('bank') });
  const page = stagePage({ ...frame, bar: bar.el });
  const box = stageBox(label);
  page.el.classList.add('tr-page', cls);
  page.stage.prepend(box);
  page.body.append(div('tr-centred', spinner())); // Until the first answer is drawn.
  let drawnKey = '';

  /** Without a slide, every list stays where it was scrolled to. */
  const show = (build: () => Child, slide = 0) => {
    const restore = slide === 0 && snapshotScroll(page.body);
    page.show(div('tr-body', build()), slide);
    if (restore) restore();
  };

  return {
    el: page.el,
    box,
    setPing: bar.setPing,
    show,
    /** The same, unless nothing of `shows` has changed: a redraw would take a button from under the finger. */
    showChanged(shows: unknown, build: () => Child, slide = 0) {
      const key = JSON.stringify(shows);
      if (slide === 0 && key === drawnKey) return;
      drawnKey = key;
      show(build, slide);
    },
    /** While nothing at all is known. */
    showFailed(retry: () => void) {
      const words = textCatalogue.progress;
      const onTap = () => {
        show(() => waitingNote(words.loading));
        retry();
      };
      drawnKey = '';
      show(() =>
        stateNote('signal', words.failed, button(words.retry, { size: 'small', icon: 'again', onTap })),
      );
    },
  };
};

/** A rail of named tabs. A tab further down slides in forward. */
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
    /** Shows it as chosen, and tells nobody. */
    mark(tab: Tab) {
      current = tabs.indexOf(tab);
      selection.set(current, true);
    },
    badge: (tab: Tab, count: number) => selection.badge(tabs.indexOf(tab), count),
    setDisabled: (tab: Tab, disabled: boolean) => selection.setDisabled(tabs.indexOf(tab), disabled),
  };
};

export const tourTabs = { cup: 'cup', board: 'podium', prizes: 'gift', rules: 'help' } as const;
export type TourTab = keyof typeof tourTabs;

export const keptMs = 45_000;

/** A cup's view, kept for a while; how long it took to come is the page's ping. */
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
