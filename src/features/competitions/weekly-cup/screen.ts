/*
 * Draws the weekly cup's screen from one cached server view. A change in the store, the open tab,
 * the picked team or the item names leads to draw, which hands page.showChanged a key and content,
 * the function that builds the open tab. Actions taken in the tabs run through actionsFor and end
 * in the cup itself or in a new load. The trophy on the stage lives beside the page, so the state
 * remembers which one it last got. mount subscribes and returns the cleanup, and shown loads the
 * view each time.
 */
import { createCleanups } from '../../../base/cleanups.ts';
import { invalidateCaches } from '../../../net/cache.ts';
import { ensureItemCatalogue, onItemNames, prefetchItemNames } from '../../../panels/rewards/names.ts';
import type { CupView } from '../../../rules/competitions/cup.ts';
import type { AppContext } from '../../../shell/context.ts';
import type { Screen } from '../../../shell/router.ts';
import { textCatalogue } from '../../../text/index.ts';
import { tourClock } from '../frame/clock.ts';
import { cachedViewStore, competitionPage, type TourTab, tabRail, tourTabs } from '../frame/page.ts';
import { laterNote, tourNote } from '../frame/parts.ts';
import { trophyStage } from '../frame/stage.ts';
import { cupBoard } from './board.ts';
import { type CupActions, cupTab, teamPick } from './cup-tab.ts';
import { goIntoCup, joinCup, showLevelLock } from './entry.ts';
import { onCupNotice } from './notices.ts';
import { cupHasTeams, prizeItemIds } from './rules.ts';
import { prizesTab, rulesTab } from './tabs.ts';

const { tour } = textCatalogue;
/** Item names that arrive within this time are drawn together. */
const namesGatherMs = 60;

type State = {
  /** The open tab, or the choice of a team in place of the first one. */
  view: TourTab | 'team';
  /**
   * Kept when the team view closes; join sends it only while the cup has teams.
   */
  pickedTeam: string | null;
  /** How often names of items have come that the prizes need. */
  namesArrived: number;
  /**
   * True while a timer is running, so that further names wait for the draw that is already due.
   */
  namesDue: boolean;
  /** The cup on the stage; undefined until it has shown one. */
  stagedModel?: number | null;
  shownBefore: boolean;
};

export const goalRushScreen = (game: AppContext): Screen => {
  const { api, session, router, nav } = game;
  const cleanups = createCleanups();
  const { store, timing } = cachedViewStore(game, 'cup:view', () => api.call('GET /cup'));
  const state: State = {
    view: 'cup',
    pickedTeam: null,
    namesArrived: 0,
    namesDue: false,
    shownBefore: false,
  };

  const open = (view: State['view'], slide: number) => {
    state.view = view;
    draw(slide);
    if (view === 'board') board.load();
  };
  // Runs when the clock ends and on a cup notice. The store keeps its view under 'cup:view', which
  // this prefix covers, so the caches go before the load.
  const refresh = () => {
    invalidateCaches(api, 'cup:');
    void store.load();
    if (state.view === 'board') board.load();
  };

  const rail = tabRail<TourTab>(tourTabs, tour.rail, 'cup', open);
  // The team choice stands in for the first tab, so going back from it stays on this screen and
  // slides by -1, against the 1 of openTeams.
  const onBack = () => (state.view === 'team' ? open('cup', -1) : router.back());
  const page = competitionPage(game, { label: tour.view(tour.rail.cup), cls: 'cup-page', rail, onBack });
  const trophy = trophyStage(game, page.box, 'cup');
  const clock = tourClock({ now: session.serverNow, onEnd: refresh });
  // The arrow puts off reading draw, a const that is set further down; passing draw itself here
  // would throw.
  const board = cupBoard(game, clock, () => draw());

  const actionsFor = (cup: CupView): CupActions => ({
    now: session.serverNow,
    openTab: rail.open,
    openTeams: () => open('team', 1),
    openMail: () => nav.open('inbox'),
    showLevelLock: level => showLevelLock(game, cup, level),
    async goIn() {
      if (!(await goIntoCup(game, cup))) void store.load();
    },
    async join(button) {
      const team = (cupHasTeams(cup) && state.pickedTeam) || undefined;
      const joined = await joinCup(game, cup, team, button);
      if (joined && state.view === 'team') state.view = 'cup';
      // A failed join and a failed entry both end in a new load, since the view on screen may no
      // longer hold.
      if (!joined || !(await goIntoCup(game, joined.cup, joined.stadium))) void store.load();
    },
  });

  const pick = (team: string) => {
    state.pickedTeam = team;
    draw();
  };

  const content = () => {
    const cup = store.state.value;
    if (!cup) return tourNote(store.state, store.load);
    if (cup.edition !== '355') return laterNote();
    // stagedModel starts as undefined, so the first view gets its trophy even when cupModel is
    // null.
    if (state.stagedModel !== cup.cupModel) trophy.show(cup.cupModel);
    state.stagedModel = cup.cupModel;
    prefetchItemNames(api, prizeItemIds(cup));
    Object.assign(page.el.dataset, { tab: state.view, state: cup.state });
    // These are functions so that only the open tab is built.
    const views = {
      cup: () => cupTab(cup, clock, actionsFor(cup)),
      team: () => teamPick(cup, state.pickedTeam, pick, actionsFor(cup).join),
      board: () => board.draw(cup),
      prizes: () => prizesTab(cup),
      rules: () => rulesTab(cup),
    };
    return views[state.view]();
  };

  const draw = (slide = 0) => {
    if (cleanups.done) return;
    const { value, status } = store.state;
    if (value && status !== 'loading') page.setPing(timing.ms);
    const { view, pickedTeam, namesArrived } = state;
    // serverNow is evened out in the key, or two views that differ in nothing else would count as
    // a change. Without a view, the store's state is the key, so that its note can change.
    const cup = value ? { ...value, serverNow: 0 } : store.state;
    page.showChanged([view, pickedTeam, namesArrived, cup, view === 'board' && board.shown], content, slide);
  };

  const drawNamesSoon = () => {
    // Names that come at 0, 20 and 50 ms give one draw at about 60 ms, with namesArrived up by 1.
    // That count is in the key because the view itself hasn't changed.
    if (state.namesDue) return;
    state.namesDue = true;
    cleanups.after(namesGatherMs, () => {
      state.namesDue = false;
      state.namesArrived += 1;
      draw();
    });
  };

  return {
    id: 'cup',
    backdrop: 'clear',
    chat: false,
    mount(host) {
      cleanups.add(
        store.onChange(() => draw()),
        onItemNames(drawNamesSoon),
        onCupNotice(refresh),
      );
      cleanups.add(clock.destroy, board.close, trophy.close);
      void ensureItemCatalogue().then(drawNamesSoon);
      host.append(page.el);
      draw();
      return cleanups.run;
    },
    shown() {
      const { shownBefore, stagedModel } = state;
      void store.load();
      if (!store.state.value) trophy.show(null, { toLobby: shownBefore }); // Shows the entrance's own cup for now.
      // On a return the last trophy is shown again here, since content skips one that hasn't
      // changed. The test is against undefined because null counts as a model that was shown.
      if (shownBefore) {
        board.load();
        if (stagedModel !== undefined) trophy.show(stagedModel, { toLobby: true });
      }
      state.shownBefore = true;
    },
  };
};
