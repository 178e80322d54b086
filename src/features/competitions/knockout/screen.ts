import './knockout.css';
import { createCleanups } from '../../../base/cleanups.ts';
import { createLatest } from '../../../base/latest.ts';
import { createRenewal } from '../../../base/renewal.ts';
import { hub } from '../../../net/hub.ts';
import type { KnockoutBracket } from '../../../rules/competitions/knockout.ts';
import type { AppContext } from '../../../shell/context.ts';
import type { FeatureArgs } from '../../../shell/feature-names.ts';
import type { Screen } from '../../../shell/router.ts';
import { onKnockoutCall } from '../../../stores/knockout-calls.ts';
import { loadableStore } from '../../../stores/loadable.ts';
import { textCatalogue } from '../../../text/index.ts';
import { competitionPage, tabRail } from '../frame/page.ts';
import { trophyStage } from '../frame/stage.ts';
import type { KnockoutDesk } from './calls.ts';
import { forgetEntry } from './entry.ts';
import { fetchBracket, followBracket } from './follow-bracket.ts';
import { matchEntry } from './match-entry.ts';
import { type Knockout, panelOf } from './panel.ts';
import { isOver } from './rules.ts';
import {
  bracketOf,
  bracketToCheckIn,
  firstShown,
  isInspecting,
  openTab,
  type Tab,
  tabIcons,
  takeOwn,
  treeOf,
} from './shown.ts';
import type { TickingView } from './views.ts';

const words = textCatalogue.knockout;

export const knockoutScreen = (
  game: AppContext,
  desk: KnockoutDesk,
  options: NonNullable<FeatureArgs['knockout']>,
): Screen => {
  const { api, session, router } = game;
  const cleanups = createCleanups();
  const shown = firstShown(options);
  /** The hub tells of every change of a bracket, so it may be quicker than an answer. */
  const newest = createLatest();
  const overview = loadableStore(() => newest.ask(() => api.call('GET /knockout')), session);
  const nextRound = createRenewal(session.serverNow);
  const entry = matchEntry(game, desk);
  const news = followBracket();
  let panel: TickingView | null = null;
  let shownBefore = false;

  const open = (tab: Tab, slide: number) => {
    openTab(shown, tab);
    draw(slide);
  };
  const setOwn = (bracket: KnockoutBracket | null) => {
    forgetEntry();
    desk.syncBracket(bracket);
    takeOwn(shown, bracket);
  };
  const apply = (bracket: KnockoutBracket) => {
    if (shown.requested?.id === bracket.id) shown.requested.bracket = bracket;
    const isOwn = bracket.id === shown.own?.id || (bracket.myState === 'in' && !isOver(bracket.state));
    const endsNow = bracket.id === shown.own?.id && !isOver(shown.own.state) && isOver(bracket.state);
    if (isOwn) setOwn(bracket);
    if (endsNow) void overview.load(); // The history has it from now on.
    draw();
  };
  const takeUnlessOld = () => {
    const mine = newest.begin();
    return (bracket: KnockoutBracket) => {
      if (mine.isLatest) apply(bracket);
    };
  };
  const load = () => {
    void overview.load();
    const id = shown.requested?.id;
    // If this fails, the overview shows instead.
    if (id) newest.ask(() => fetchBracket(api, id)).then(apply, () => {});
  };
  const knockout: Knockout = { game, desk, shown, overview, entry, open, apply, takeUnlessOld, setOwn };

  const rail = tabRail<Tab>(tabIcons, words.tabs, shown.tab, open);
  const onBack = () => (shown.tab === 'bracket' && isInspecting(shown) ? open('history', 1) : router.back());
  const page = competitionPage(game, { label: words.stageLabel, cls: 'ko-page', rail, onBack });
  const trophy = trophyStage(game, page.box, 'knockout');

  const checkInByItself = async () => {
    const bracket = bracketToCheckIn(shown);
    if (!bracket) return;
    shown.checkedInId = bracket.id;
    const take = takeUnlessOld();
    const answer = await api
      .call('POST /knockout/ready', { body: { bracketId: bracket.id } })
      .catch(() => null);
    if (answer) take(answer.bracket);
    else shown.checkedInId = null; // The next drawing tries again.
  };

  const tick = () => {
    if (!shown.onTop) return;
    if (nextRound.isDue()) load(); // Nobody has told how it goes on.
    entry.follow(shown.tab === 'bracket' && !isInspecting(shown) ? bracketOf(shown) : null);
    panel?.tick?.(session.serverNow());
  };

  /** The cup stands beside every panel but the tree, which takes the whole page. */
  const drawTrophy = (hasRoom: boolean) => {
    if (!hasRoom) trophy.close();
    else if (!shown.hasTrophy && shown.onTop) trophy.show(null);
    shown.hasTrophy = hasRoom;
  };

  const draw = (slide = 0): void => {
    if (cleanups.done) return;
    const bracket = bracketOf(shown);
    const nothingToShow = !bracket && !shown.requested;
    if (nothingToShow && shown.tab === 'bracket' && overview.state.value) shown.tab = 'overview';
    rail.setDisabled('bracket', nothingToShow);
    rail.mark(shown.tab);
    const hasTree = treeOf(shown) !== null;
    page.el.classList.toggle('ko-full', hasTree);
    page.el.dataset.notices = hasTree ? 'page' : 'stage narrow';
    drawTrophy(!hasTree);
    const known = overview.state.value ?? overview.state;
    const shows = [shown.tab, bracket, isInspecting(shown), known, session.lastMe?.wallet?.cash];
    const build = () => {
      panel = panelOf(knockout);
      return panel.content;
    };
    page.showChanged(shows, build, slide);
    void checkInByItself();
    if (shown.onTop) news.follow(bracket?.id ?? null);
    nextRound.endsAt(bracket?.nextAt);
    tick();
  };

  const leaveTop = () => {
    shown.onTop = false;
    entry.follow(null);
    news.stop();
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
          if (state !== 'open' || !shown.onTop) return;
          news.follow(bracketOf(shown)?.id ?? null);
          load(); // A round may have begun while the line was lost.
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
      shown.onTop = true;
      if (shownBefore) game.show('lobby');
      shownBefore = true;
      shown.hasTrophy = false;
      load();
    },
    hidden: leaveTop,
  };
};
