/*
 * Runs the screen of the teams' champions with its tabs, the betting panel, the clock and the
 * trophy. The cached store holds the server's view, `state` holds the player's choices, and each
 * change of either goes through `draw`, which corrects the choices before the page is built. A bet
 * or the end of the clock drops the cached answers and loads again.
 */
import './champions.css';
import { createCleanups } from '../../../base/cleanups.ts';
import { invalidateCaches } from '../../../net/cache.ts';
import { translateTeamName } from '../../../panels/team-emblem.ts';
import type { ChampionsTeam, ChampionsView } from '../../../rules/competitions/champions.ts';
import type { AppContext } from '../../../shell/context.ts';
import type { Screen } from '../../../shell/router.ts';
import { textCatalogue } from '../../../text/index.ts';
import { callWithRequestId, toast } from '../../../ui/index.ts';
import { tourClock } from '../frame/clock.ts';
import { cachedViewStore, competitionPage, type TourTab, tabRail, tourTabs } from '../frame/page.ts';
import { laterNote, tourNote } from '../frame/parts.ts';
import { requestIds } from '../frame/seat.ts';
import { trophyStage } from '../frame/stage.ts';
import { championsBoard } from './board.ts';
import { cupTab } from './cup-tab.ts';
import { clampBetAmount, mayBet, steppedBet } from './rules.ts';
import { bettingPanel, prizesTab, rulesTab } from './tabs.ts';

const { tour } = textCatalogue;
const words = tour.champs;

type State = {
  /** The open tab, or the bets in place of the first one. */
  view: TourTab | 'bet';
  /**
   * Kept as an id and looked up among the finalists at each draw, so a reloaded view can't leave
   * an old row picked.
   */
  pickedTeam: string | null;
  /** What the player would bet. */
  amount: number;
  shownBefore: boolean;
};

export const championsScreen = (game: AppContext): Screen => {
  const { api, session, router, nav } = game;
  const cleanups = createCleanups();
  const { store, timing } = cachedViewStore(game, 'champions:view', () => api.call('GET /champions'));
  const state: State = { view: 'cup', pickedTeam: null, amount: 100, shownBefore: false };
  // Wrapped in a function because `draw` is defined further down and can't be read yet.
  const board = championsBoard(game, () => draw());

  const open = (view: State['view'], slide: number) => {
    state.view = view;
    draw(slide);
    if (view === 'board') board.load();
  };
  const rail = tabRail<TourTab>(tourTabs, tour.rail, 'cup', open);
  // The bets aren't a tab of the rail, so Back returns from them to the cup before it leaves the
  // screen.
  const onBack = () => (state.view === 'bet' ? open('cup', -1) : router.back());
  const page = competitionPage(game, { label: tour.view(words.title), cls: 'ch-page', rail, onBack });
  const trophy = trophyStage(game, page.box, 'champions');
  // The cache has to be emptied first, or the loads could be answered with the old view. The board
  // is loaded only if it is open.
  const reload = () => {
    invalidateCaches(api, 'champions:');
    void store.load();
    if (state.view === 'board') board.load();
  };
  const clock = tourClock({ now: session.serverNow, onEnd: reload });

  const placeBet = async (team: ChampionsTeam, button: HTMLElement) => {
    const body = { team: team.id, amount: state.amount };
    // The same team and amount give the same key, while another choice gets its own, so a
    // different bet isn't taken for a repeat of this one.
    const key = `champions:${team.id}:${state.amount}`;
    const asked = await callWithRequestId(button, requestIds, key, requestId =>
      api.call('POST /champions/bet', { body: { ...body, requestId } }),
    );
    if (asked.ok) {
      const { wallet, repeat } = asked.value;
      if (wallet) session.patchMe({ wallet });
      // A repeated answer still brings the wallet up to date, but the bet isn't announced twice.
      if (!repeat) toast(words.betDone(translateTeamName(team.name)), 'good');
      // The player may have opened another tab while the call ran, and that one stays open.
      if (state.view === 'bet') state.view = 'cup';
    }
    // Runs after a failure too, since the server's view may have changed.
    reload();
  };

  const bets = (cup: ChampionsView) => {
    const { pickedTeam, amount } = state;
    const picked = cup.finalists.find(({ team }) => team.id === pickedTeam);
    return bettingPanel(cup, clock.el, {
      picked,
      amount,
      pick(team) {
        state.pickedTeam = team;
        draw();
      },
      step(way) {
        // From 100 a step up gives 150 and a step down from there gives 100 again. One more step
        // down gives 90, as steps are 10 below 100.
        state.amount = steppedBet(state.amount, way);
        draw();
      },
      place: button => picked && placeBet(picked.team, button),
    });
  };

  const content = () => {
    const cup = store.state.value;
    if (!cup) return tourNote(store.state, store.load);
    if (!cup.on) return laterNote();
    Object.assign(page.el.dataset, { phase: cup.phase, tab: state.view });
    clock.set(words.clock[cup.phase], cup.phaseEndsAt);
    const openBets = () => open('bet', 1);
    const views = {
      cup: () => cupTab(cup, clock.el, { openTab: rail.open, openBets, open: name => nav.open(name) }),
      bet: () => bets(cup),
      board: () => board.draw(cup),
      prizes: () => prizesTab(cup),
      rules: () => rulesTab(cup),
    };
    // The views are functions, so only the open one is built.
    return views[state.view]();
  };

  const draw = (slide = 0) => {
    if (cleanups.done) return;
    const { value, status } = store.state;
    if (value) {
      if (status !== 'loading') page.setPing(timing.ms);
      // Betting can close while the panel is open, and the player is then brought back to the cup.
      if (state.view === 'bet' && !mayBet(value)) state.view = 'cup';
      // Keeps the bet within the rules and the player's gold. With limits of 10 and 1000, an
      // amount of 300 becomes 255 if that is all the gold there is. With only 5 gold it is 10,
      // because the lower limit wins, and with no known wallet only the limits count.
      state.amount = clampBetAmount(state.amount, value.rules, session.me?.wallet?.gold);
    }
    const { view, pickedTeam, amount } = state;
    // The seconds left differ with each answer, so they are set to 0 here to keep them from
    // counting as a change. The clock runs from `phaseEndsAt` instead.
    const cup = value ? { ...value, secondsLeft: 0 } : store.state;
    page.showChanged([view, pickedTeam, amount, cup, view === 'board' && board.shown], content, slide);
  };

  return {
    id: 'champions',
    backdrop: 'clear',
    chat: false,
    mount(host) {
      cleanups.add(
        store.onChange(() => draw()),
        clock.destroy,
        trophy.close,
      );
      host.append(page.el);
      draw();
      return cleanups.run;
    },
    shown() {
      void store.load();
      // `toLobby` is false the first time this screen is shown and true each time after.
      trophy.show(null, { toLobby: state.shownBefore });
      state.shownBefore = true;
    },
  };
};
