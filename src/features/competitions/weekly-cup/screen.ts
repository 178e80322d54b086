import { createCleanups } from '../../../base/cleanups.ts';
import { invalidateCaches } from '../../../net/cache.ts';
import { openCard } from '../../../panels/player-card.ts';
import { ensureItemCatalogue, onItemNames, prefetchItemNames } from '../../../panels/rewards/names.ts';
import { playerBrief } from '../../../rules/contests/boards.ts';
import type { CupView } from '../../../rules/contests/cup.ts';
import type { AppContext } from '../../../shell/context.ts';
import type { Screen } from '../../../shell/router.ts';
import { textCatalogue, translateName } from '../../../text/index.ts';
import { spacer, tabs } from '../../../ui/index.ts';
import { tourClock } from '../frame/clock.ts';
import {
  cachedViewStore,
  contestPage,
  storesByBoard,
  type TourTab,
  tabRail,
  tourTabs,
} from '../frame/page.ts';
import { head, laterNote, tourNote } from '../frame/parts.ts';
import { rankingTable } from '../frame/ranking-table.ts';
import { trophyStage } from '../frame/stage.ts';
import { type CupActions, cupTab, setCupClock, teamPick } from './cup-tab.ts';
import { goIntoCup, joinCup, showLevelLock } from './entry.ts';
import { onCupNotice } from './notices.ts';
import { cupHasTeams, prizeItemIds } from './rules.ts';
import { cupBoardRows, prizesTab, rulesTab } from './tabs.ts';

const { tour } = textCatalogue;
/** Item names that arrive within this time are drawn together. */
const namesGatherMs = 60;

/** Loads the first two pages of a board. */
const readBoard = async (api: AppContext['api'], team?: string) => {
  const first = await api.call('GET /cup/board', { query: { team } });
  if (first.next === null) return first;
  const second = await api.call('GET /cup/board', { query: { team, before: first.next } });
  return { ...first, rows: [...first.rows, ...second.rows] };
};

export const goalRushScreen = (game: AppContext): Screen => {
  const { api, session, router, nav } = game;
  const cleanups = createCleanups();
  const { store: view, timing } = cachedViewStore(game, 'cup:view', () => api.call('GET /cup'));
  const storeOf = storesByBoard(
    game,
    (team: string) => readBoard(api, team || undefined),
    () => draw(),
  );
  const currentBoard = () => storeOf(teamFilter ?? '');
  let tab: TourTab = 'cup';
  let pickingTeam = false;
  let pickedTeam: string | null = null;
  let teamFilter: string | undefined;
  let namesArrived = 0;
  let namesDue = false;
  let shownBefore = false;
  /** The cup on the stage; undefined until it has shown one. */
  let stagedModel: number | null | undefined;

  const refresh = () => {
    invalidateCaches(api, 'cup:');
    void view.load();
    if (tab === 'board') void currentBoard().load();
  };
  const setPicking = (picking: boolean) => {
    pickingTeam = picking;
    draw(picking ? 1 : -1);
  };

  const rail = tabRail<TourTab>(tourTabs, tour.rail, tab, (next, slide) => {
    tab = next;
    pickingTeam = false;
    draw(slide);
    if (tab === 'board') void currentBoard().load();
  });
  const onBack = () => (pickingTeam ? setPicking(false) : router.back());
  const page = contestPage(game, { label: tour.view(tour.rail.cup), cls: 'cup-page', rail, onBack });
  const trophy = trophyStage(game, page.box, 'cup');
  const clock = tourClock({ now: session.serverNow, onEnd: refresh });
  const table = rankingTable({ onRow: (seed, row) => openCard(row, { seed }) });

  const actionsFor = (cup: CupView): CupActions => ({
    now: session.serverNow,
    openTab: rail.open,
    openTeams: () => setPicking(true),
    openMail: () => nav.open('inbox'),
    showLevelLock: level => showLevelLock(game, cup, level),
    async goIn() {
      if (!(await goIntoCup(game, cup))) void view.load();
    },
    async join(button) {
      const joined = await joinCup(game, cup, (cupHasTeams(cup) && pickedTeam) || undefined, button);
      if (joined) pickingTeam = false;
      if (!joined || !(await goIntoCup(game, joined.cup, joined.stadium))) void view.load();
    },
  });

  const boardTab = (cup: CupView) => {
    const words = tour.board;
    const myTeam = cupHasTeams(cup) && cup.me?.team;
    const filter = (index: number) => {
      teamFilter = (index === 1 && myTeam) || undefined;
      void currentBoard().load();
    };
    const board = currentBoard();
    const { value, status } = board.state;
    const emptyText = cup.state === 'announced' ? words.emptyAnnounced : words.empty;
    table.setColumns(words.score, true);
    if (value)
      table.show(cupBoardRows(value, cup.cupModel, playerBrief(session.me)), {
        scoreTitle: words.score,
        showGd: true,
        emptyText,
      });
    else table.note(status === 'ready' ? 'loading' : status, board.load);
    const scopes = myTeam && tabs([words.all, words.myTeam], filter, teamFilter ? 1 : 0).el;
    return [head(words.title(translateName(cup.name)), spacer(), scopes, setCupClock(clock, cup)), table.el];
  };

  const pick = (team: string) => {
    pickedTeam = team;
    draw();
  };

  const content = () => {
    const cup = view.state.value;
    if (!cup) return tourNote(view.state, view.load);
    if (cup.edition !== '355') return laterNote();
    if (stagedModel !== cup.cupModel) trophy.show(cup.cupModel);
    stagedModel = cup.cupModel;
    prefetchItemNames(api, prizeItemIds(cup));
    Object.assign(page.el.dataset, { tab: pickingTeam ? 'team' : tab, state: cup.state });
    if (tab === 'board') return boardTab(cup);
    if (tab === 'prizes') return prizesTab(cup);
    if (tab === 'rules') return rulesTab(cup);
    const actions = actionsFor(cup);
    return pickingTeam ? teamPick(cup, pickedTeam, pick, actions.join) : cupTab(cup, clock, actions);
  };

  const draw = (slide = 0) => {
    if (cleanups.done) return;
    const { value } = view.state;
    if (value && view.state.status !== 'loading') page.setPing(timing.ms);
    const { state } = currentBoard();
    const rows = tab === 'board' && (state.value ?? state);
    const cup = value ? { ...value, serverNow: 0 } : view.state;
    page.showChanged([tab, pickingTeam, pickedTeam, teamFilter, namesArrived, cup, rows], content, slide);
  };

  const drawNamesSoon = () => {
    if (namesDue) return;
    namesDue = true;
    cleanups.after(namesGatherMs, () => {
      namesDue = false;
      namesArrived += 1;
      draw();
    });
  };

  return {
    id: 'cup',
    backdrop: 'clear',
    chat: false,
    mount(host) {
      cleanups.add(
        view.onChange(() => draw()),
        onItemNames(drawNamesSoon),
        onCupNotice(refresh),
      );
      cleanups.add(clock.destroy, table.destroy, trophy.close);
      void ensureItemCatalogue().then(drawNamesSoon);
      host.append(page.el);
      draw();
      return cleanups.run;
    },
    shown() {
      void view.load();
      if (!view.state.value) trophy.show(null, { toLobby: shownBefore }); // Shows the entrance's own cup for now.
      if (shownBefore) {
        void currentBoard().load();
        if (stagedModel !== undefined) trophy.show(stagedModel, { toLobby: true });
      }
      shownBefore = true;
    },
  };
};
