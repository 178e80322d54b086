import './knockout.css';
import { createCleanups } from '../../../base/cleanups.ts';
import { hub } from '../../../net/hub.ts';
import type { KnockoutBracket } from '../../../rules/knockout.ts';
import type { AppContext } from '../../../shell/context.ts';
import type { FeatureArgs } from '../../../shell/feature-names.ts';
import type { Screen } from '../../../shell/router.ts';
import { onKnockoutCall } from '../../../stores/knockout-calls.ts';
import { loadableStore } from '../../../stores/loadable.ts';
import { textCatalogue } from '../../../text/index.ts';
import { busy } from '../../../ui/index.ts';
import { contestPage, tabRail } from '../kit/page.ts';
import { tourNote } from '../kit/parts.ts';
import { trophyStage } from '../kit/stage.ts';
import { bracketView } from './bracket-view.ts';
import type { KnockoutDesk } from './calls.ts';
import { cancelSearch, enterSearch } from './entry.ts';
import { matchEntry } from './match-entry.ts';
import { isBracketPhase, isOutOfKnockout, isOver } from './rules.ts';
import { searchView } from './search-view.ts';
import { historyView, type LiveView, overviewView, prizesView } from './views.ts';

const words = textCatalogue.knockout;
const tabIcons = { overview: 'cup', bracket: 'podium', prizes: 'gift', history: 'clock' } as const;
type Tab = keyof typeof tabIcons;

export const knockoutScreen = (
  game: AppContext,
  desk: KnockoutDesk,
  options: NonNullable<FeatureArgs['knockout']>,
): Screen => {
  const { api, session, router, nav } = game;
  const cleanups = createCleanups();
  const overview = loadableStore(() => api.call('GET /knockout'), session);
  const entry = matchEntry(game, desk);
  let tab: Tab = options.tab ?? (options.bracketId ? 'bracket' : 'overview');
  /** The player's own, as the overview or the hub last told it. */
  let active: KnockoutBracket | null = null;
  /** One that was asked for by its id. */
  let requested: { id: string; bracket?: KnockoutBracket } | null = options.bracketId
    ? { id: options.bracketId }
    : null;
  let dismissedId: string | null = null;
  let checkedInId: string | null = null;
  /** The bracket that the hub was last asked to tell of; undefined when it wasn't asked. */
  let watchedId: string | null | undefined;
  let live: LiveView | null = null;
  let onTop = false;
  let shownBefore = false;
  let trophyShows = false;

  const ownBracket = () => (active?.id === dismissedId && isOver(active.state) ? null : active);
  const current = () => requested?.bracket ?? ownBracket();
  /** A call's "Open Bracket" asks for his own by id: that one he plays, and doesn't merely look at. */
  const inspecting = () => requested !== null && requested.id !== active?.id;

  const openTab = (next: Tab, slide: number) => {
    tab = next;
    if (tab !== 'bracket') requested = null;
    draw(slide);
  };
  const rail = tabRail<Tab>(tabIcons, words.tabs, tab, openTab);
  const onBack = () => (tab === 'bracket' && inspecting() ? openTab('history', 1) : router.back());
  const page = contestPage(game, { label: words.stageLabel, cls: 'ko-page', rail, onBack });
  const trophy = trophyStage(game, page.box, 'knockout');

  const watch = () => {
    const id = current()?.id ?? null;
    if (!onTop || (id === watchedId && hub.state === 'open')) return;
    watchedId = id;
    hub.send('watch', { topic: 'knockout', id: id ?? undefined });
  };
  const stopWatching = () => {
    onTop = false;
    watchedId = undefined;
    entry.follow(null);
    hub.send('watch', { topic: null });
  };

  const checkInByItself = async () => {
    const bracket = current();
    if (
      !onTop ||
      bracket?.state !== 'checkin' ||
      !bracket.mySeatId ||
      bracket.myReady ||
      bracket.id === checkedInId
    )
      return;
    checkedInId = bracket.id;
    const answer = await api
      .call('POST /knockout/ready', { body: { bracketId: bracket.id } })
      .catch(() => null);
    if (answer) apply(answer.bracket);
    else checkedInId = null; // The next drawing tries again.
  };

  const setActive = (bracket: KnockoutBracket | null) => {
    active = bracket;
    desk.syncBracket(bracket);
    if (tab === 'overview' && ownBracket() && active?.id !== dismissedId) tab = 'bracket';
  };

  const apply = (bracket: KnockoutBracket) => {
    if (requested?.id === bracket.id) requested.bracket = bracket;
    if (bracket.id === active?.id || (bracket.myState === 'in' && !isOver(bracket.state))) setActive(bracket);
    draw();
  };

  const fetchBracket = async (id: string) =>
    (await api.call('GET /knockout/:id', { params: { id } })).bracket;

  const inspect = async (id: string, button: HTMLElement) => {
    const asked = await busy(button, () => fetchBracket(id));
    if (!asked.ok) return;
    requested = { id, bracket: asked.value };
    openTab('bracket', 1);
  };

  const backFromWatching = () => {
    router.back();
    if (router.current !== 'knockout') nav.open('knockout');
  };

  const drawnBracket = (bracket: KnockoutBracket) => {
    const backToOverview = () => {
      // Whoever has lost may look for the next one while this one still goes on.
      const isDone = isOver(bracket.state) || isOutOfKnockout(bracket.myState);
      if (isDone && bracket.id === active?.id) dismissedId = bracket.id;
      openTab('overview', -1);
    };
    return bracketView(bracket, {
      inspecting: inspecting(),
      hasJoined: match => entry.hasJoined(bracket.id, match),
      autoJoinSeconds: entry.secondsLeft,
      joinMatch: (match, button) => entry.join(bracket.id, match, button),
      watch: (player, btn) =>
        nav.open('watchPlayer', {
          ...player,
          btn,
          exit: { label: words.bracket.watchBack, go: backFromWatching },
        }),
      claimMail: () => nav.open('inbox'),
      backToOverview,
      newKnockout() {
        backToOverview();
        void overview.load();
      },
    });
  };

  const search = (bracket: KnockoutBracket) =>
    searchView(bracket, {
      leave: () => router.back(),
      async checkIn(button) {
        const ready = await desk.checkIn(bracket.id, button);
        if (ready) apply(ready);
      },
      async cancel(button) {
        if (await cancelSearch(game, bracket.rules, button)) {
          setActive(null);
          openTab('overview', -1);
        }
        void overview.load();
      },
    });

  const panelView = (bracket: KnockoutBracket | null): LiveView => {
    const { value } = overview.state;
    if (!value) return { content: tourNote(overview.state, overview.load) };
    if (tab === 'prizes') return prizesView(value);
    if (tab === 'history') return historyView(value, inspect);
    if (bracket && !isBracketPhase(bracket.state)) return search(bracket);
    return overviewView(value, session.me, session.serverNow(), {
      openPrizes: () => rail.open('prizes'),
      reload: overview.load,
      async enter(button) {
        const joined = await enterSearch(game, value.rules, button);
        if (!joined) return overview.load();
        dismissedId = null;
        checkedInId = null;
        apply(joined.bracket);
      },
    });
  };

  const tick = () => {
    if (!onTop) return;
    entry.follow(tab === 'bracket' && !inspecting() ? current() : null);
    live?.tick?.(session.serverNow());
  };

  const draw = (slide = 0): void => {
    if (cleanups.done) return;
    const bracket = current();
    const nothingToShow = !bracket && !requested;
    if (nothingToShow && tab === 'bracket' && overview.state.value) tab = 'overview';
    rail.setDisabled('bracket', nothingToShow);
    rail.mark(tab);

    const full = tab === 'bracket' && bracket !== null && isBracketPhase(bracket.state);
    page.el.classList.toggle('ko-full', full);
    if (full) trophy.close();
    else if (!trophyShows && onTop) trophy.show(null);
    trophyShows = !full;

    const build = () => {
      live = full ? drawnBracket(bracket) : panelView(bracket);
      return live.content;
    };
    const known = overview.state.value ?? overview.state;
    page.showChanged([tab, bracket, inspecting(), known, session.me?.wallet?.cash], build, slide);
    void checkInByItself();
    watch();
    tick();
  };

  return {
    id: 'knockout',
    backdrop: 'clear',
    chat: false,
    mount(host) {
      cleanups.add(
        overview.onChange(({ status, value }) => {
          if (status === 'ready' && value) setActive(value.active);
          draw();
        }),
        hub.on('knockoutState', ({ bracket }) => apply(bracket)),
        hub.onState(state => {
          watchedId = undefined;
          if (state === 'open') watch();
        }),
        onKnockoutCall(({ bracketId }) => {
          if (bracketId !== active?.id) return;
          requested = null;
          openTab('bracket', 0);
        }),
        stopWatching,
        trophy.close,
      );
      cleanups.every(1000, tick);
      host.append(page.el);
      return cleanups.run;
    },
    shown() {
      onTop = true;
      if (shownBefore) game.show('lobby');
      shownBefore = true;
      trophyShows = false;
      void overview.load();
      if (requested) fetchBracket(requested.id).then(apply, () => {}); // The overview shows instead.
    },
    hidden: stopWatching,
  };
};
