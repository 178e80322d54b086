import './knockout.css';
import { createCleanups } from '../../../base/cleanups.ts';
import { createLatest } from '../../../base/latest.ts';
import { hub } from '../../../net/hub.ts';
import type { KnockoutBracket } from '../../../rules/contests/knockout.ts';
import type { AppContext } from '../../../shell/context.ts';
import type { FeatureArgs } from '../../../shell/feature-names.ts';
import type { Screen } from '../../../shell/router.ts';
import { onKnockoutCall } from '../../../stores/knockout-calls.ts';
import { loadableStore } from '../../../stores/loadable.ts';
import { textCatalogue } from '../../../text/index.ts';
import { busy } from '../../../ui/index.ts';
import { contestPage, tabRail } from '../frame/page.ts';
import { tourNote } from '../frame/parts.ts';
import { trophyStage } from '../frame/stage.ts';
import { bracketView } from './bracket-view.ts';
import type { KnockoutDesk } from './calls.ts';
import { cancelSearch, enterSearch } from './entry.ts';
import { followBracket } from './follow-bracket.ts';
import { matchEntry } from './match-entry.ts';
import { isBracketPhase, isOutOfKnockout, isOver } from './rules.ts';
import { searchView } from './search-view.ts';
import { bracketOf, isInspecting, openTab, type Shown, type Tab, tabIcons, takeOwn } from './shown.ts';
import { historyView, overviewView, prizesView, type TickingView } from './views.ts';

const words = textCatalogue.knockout;

export const knockoutScreen = (
  game: AppContext,
  desk: KnockoutDesk,
  options: NonNullable<FeatureArgs['knockout']>,
): Screen => {
  const { api, session, router, nav } = game;
  const cleanups = createCleanups();
  const overview = loadableStore(() => api.call('GET /knockout'), session);
  const entry = matchEntry(game, desk);
  const shown: Shown = {
    tab: options.tab ?? (options.bracketId ? 'bracket' : 'overview'),
    own: null,
    requested: options.bracketId ? { id: options.bracketId } : null,
    dismissedId: null,
  };
  const newest = createLatest();
  let checkedInId: string | null = null;
  let live: TickingView | null = null;
  let onTop = false;
  let shownBefore = false;
  let trophyShows = false;

  const open = (tab: Tab, slide: number) => {
    openTab(shown, tab);
    draw(slide);
  };
  const rail = tabRail<Tab>(tabIcons, words.tabs, shown.tab, open);
  const onBack = () => (shown.tab === 'bracket' && isInspecting(shown) ? open('history', 1) : router.back());
  const page = contestPage(game, { label: words.stageLabel, cls: 'ko-page', rail, onBack });
  const trophy = trophyStage(game, page.box, 'knockout');
  const news = followBracket();

  const leaveTop = () => {
    onTop = false;
    entry.follow(null);
    news.stop();
  };

  const checkInByItself = async () => {
    const bracket = bracketOf(shown);
    if (
      !onTop ||
      bracket?.state !== 'checkin' ||
      !bracket.mySeatId ||
      bracket.myReady ||
      bracket.id === checkedInId
    )
      return;
    checkedInId = bracket.id;
    const take = takeUnlessOld();
    const answer = await api
      .call('POST /knockout/ready', { body: { bracketId: bracket.id } })
      .catch(() => null);
    if (answer) take(answer.bracket);
    else checkedInId = null; // The next drawing tries again.
  };

  const setOwn = (bracket: KnockoutBracket | null) => {
    desk.syncBracket(bracket);
    takeOwn(shown, bracket);
  };

  const apply = (bracket: KnockoutBracket) => {
    if (shown.requested?.id === bracket.id) shown.requested.bracket = bracket;
    const isOwn = bracket.id === shown.own?.id || (bracket.myState === 'in' && !isOver(bracket.state));
    if (isOwn) setOwn(bracket);
    draw();
  };

  /**
   * To be called before the server is asked: returns what takes the bracket of its answer. The hub tells of every
   * change, and what it has told meanwhile is newer. All players check in at the same moment, so this happens.
   */
  const takeUnlessOld = () => {
    const mine = newest.begin();
    return (bracket: KnockoutBracket) => {
      if (mine.isLatest) apply(bracket);
    };
  };

  const fetchBracket = async (id: string) =>
    (await api.call('GET /knockout/:id', { params: { id } })).bracket;

  const inspect = async (id: string, button: HTMLElement) => {
    const asked = await busy(button, () => fetchBracket(id));
    if (!asked.ok) return;
    shown.requested = { id, bracket: asked.value };
    open('bracket', 1);
  };

  const backFromWatching = () => {
    router.back();
    if (router.current !== 'knockout') nav.open('knockout');
  };

  const drawnBracket = (bracket: KnockoutBracket) => {
    const backToOverview = () => {
      // A player who has lost may look for the next knockout while this one still goes on.
      const isDone = isOver(bracket.state) || isOutOfKnockout(bracket.myState);
      if (isDone && bracket.id === shown.own?.id) shown.dismissedId = bracket.id;
      open('overview', -1);
    };
    return bracketView(bracket, {
      inspecting: isInspecting(shown),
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
        const take = takeUnlessOld();
        const ready = await desk.checkIn(bracket.id, button);
        if (ready) take(ready);
      },
      async cancel(button) {
        if (await cancelSearch(game, bracket.rules, button)) {
          setOwn(null);
          open('overview', -1);
        }
        void overview.load();
      },
    });

  const panelView = (bracket: KnockoutBracket | null): TickingView => {
    const { value } = overview.state;
    if (!value) return { content: tourNote(overview.state, overview.load) };
    if (shown.tab === 'prizes') return prizesView(value);
    if (shown.tab === 'history') return historyView(value, inspect);
    if (bracket && !isBracketPhase(bracket.state)) return search(bracket);
    return overviewView(value, session.me, session.serverNow(), {
      openPrizes: () => rail.open('prizes'),
      reload: overview.load,
      async enter(button) {
        const joined = await enterSearch(game, value.rules, button);
        if (!joined) return overview.load();
        shown.dismissedId = null;
        checkedInId = null;
        apply(joined.bracket);
      },
    });
  };

  const tick = () => {
    if (!onTop) return;
    entry.follow(shown.tab === 'bracket' && !isInspecting(shown) ? bracketOf(shown) : null);
    live?.tick?.(session.serverNow());
  };

  const draw = (slide = 0): void => {
    if (cleanups.done) return;
    const bracket = bracketOf(shown);
    const nothingToShow = !bracket && !shown.requested;
    if (nothingToShow && shown.tab === 'bracket' && overview.state.value) shown.tab = 'overview';
    rail.setDisabled('bracket', nothingToShow);
    rail.mark(shown.tab);

    const full = shown.tab === 'bracket' && bracket !== null && isBracketPhase(bracket.state);
    page.el.classList.toggle('ko-full', full);
    if (full) trophy.close();
    else if (!trophyShows && onTop) trophy.show(null);
    trophyShows = !full;

    const build = () => {
      live = full ? drawnBracket(bracket) : panelView(bracket);
      return live.content;
    };
    const known = overview.state.value ?? overview.state;
    page.showChanged(
      [shown.tab, bracket, isInspecting(shown), known, session.me?.wallet?.cash],
      build,
      slide,
    );
    void checkInByItself();
    if (onTop) news.follow(bracket?.id ?? null);
    tick();
  };

  return {
    id: 'knockout',
    backdrop: 'clear',
    chat: false,
    mount(host) {
      cleanups.add(
        overview.onChange(({ status, value }) => {
          if (status === 'ready' && value) setOwn(value.active);
          draw();
        }),
        hub.on('knockoutState', ({ bracket }) => {
          newest.drop();
          apply(bracket);
        }),
        hub.onState(state => {
          if (state === 'open' && onTop) news.follow(bracketOf(shown)?.id ?? null);
        }),
        onKnockoutCall(({ bracketId }) => {
          if (bracketId !== shown.own?.id) return;
          shown.requested = null;
          open('bracket', 0);
        }),
        leaveTop,
        news.close,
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
      // If this fails, the overview shows instead.
      if (shown.requested) fetchBracket(shown.requested.id).then(apply, () => {});
    },
    hidden: leaveTop,
  };
};
