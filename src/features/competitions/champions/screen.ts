import './champions.css';
import { createCleanups } from '../../../base/cleanups.ts';
import { cacheFor, invalidateCaches } from '../../../net/cache.ts';
import { translateTeamName } from '../../../panels/team-emblem.ts';
import type { ChampionsTeam, ChampionsView } from '../../../rules/contests/champions.ts';
import type { AppContext } from '../../../shell/context.ts';
import type { Screen } from '../../../shell/router.ts';
import { textCatalogue } from '../../../text/index.ts';
import { callWithRequestId, spacer, stateNote, tabs, toast } from '../../../ui/index.ts';
import { tourClock } from '../frame/clock.ts';
import {
  cachedViewStore,
  contestPage,
  keptMs,
  storesByBoard,
  type TourTab,
  tabRail,
  tourTabs,
} from '../frame/page.ts';
import { head, laterNote, tourNote } from '../frame/parts.ts';
import { requestIds } from '../frame/seat.ts';
import { trophyStage } from '../frame/stage.ts';
import { cupTab } from './cup-tab.ts';
import { clampBetAmount, mayBet, steppedBet } from './rules.ts';
import { bettingPanel, boardList, prizesTab, rulesTab } from './tabs.ts';

const { tour } = textCatalogue;
const words = tour.champs;

export const championsScreen = (game: AppContext): Screen => {
  const { api, session, router, nav } = game;
  const cleanups = createCleanups();
  const { store: view, timing } = cachedViewStore(game, 'champions:view', () => api.call('GET /champions'));
  const chosen = { period: 0, scope: 0 };
  const askBoard = (board: string) => {
    const ask = () => api.call('GET /champions/board/:board', { params: { board } });
    return cacheFor(api).getOrLoad(`champions:board:${board}`, ask, { ttlMs: keptMs });
  };
  const storeOf = storesByBoard(game, askBoard, () => draw());
  const currentBoard = () =>
    storeOf(`${['round', 'season'][chosen.period]}_${['team', 'member'][chosen.scope]}`);
  let tab: TourTab = 'cup';
  let betting = false;
  let pickedTeam: string | null = null;
  let amount = 100;
  let shownBefore = false;

  const setBetting = (on: boolean) => {
    betting = on;
    draw(on ? 1 : -1);
  };
  const rail = tabRail<TourTab>(tourTabs, tour.rail, tab, (next, slide) => {
    tab = next;
    betting = false;
    draw(slide);
    if (tab === 'board') void currentBoard().load();
  });
  const onBack = () => (betting ? setBetting(false) : router.back());
  const page = contestPage(game, { label: tour.view(words.title), cls: 'ch-page', rail, onBack });
  const trophy = trophyStage(game, page.box, 'champions');
  const reload = () => {
    invalidateCaches(api, 'champions:');
    void view.load();
  };
  const clock = tourClock({ now: session.serverNow, onEnd: reload });

  const placeBet = async (team: ChampionsTeam, button: HTMLElement) => {
    const body = { team: team.id, amount };
    const asked = await callWithRequestId(button, requestIds, `champions:${team.id}:${amount}`, requestId =>
      api.call('POST /champions/bet', { body: { ...body, requestId } }),
    );
    if (asked.ok) {
      const { wallet, repeat } = asked.value;
      if (wallet) session.patchMe({ wallet });
      if (!repeat) toast(words.betDone(translateTeamName(team.name)), 'good');
      betting = false;
    }
    reload();
  };

  const bets = (cup: ChampionsView) => {
    const picked = cup.finalists.find(({ team }) => team.id === pickedTeam);
    return bettingPanel(cup, clock.el, {
      picked,
      amount,
      pick(team) {
        pickedTeam = team;
        draw();
      },
      step(way) {
        amount = steppedBet(amount, way);
        draw();
      },
      place: button => picked && placeBet(picked.team, button),
    });
  };

  const boardTab = ({ myTeam }: ChampionsView) => {
    const { round, season, teams, members } = words.boardTabs;
    const switchOf = (name: keyof typeof chosen, labels: string[]) => {
      const choose = (index: number) => {
        chosen[name] = index;
        void currentBoard().load();
      };
      return tabs(labels, choose, chosen[name]).el;
    };
    const board = currentBoard();
    const { value } = board.state;
    const list = () => (value ? boardList(value) : tourNote(board.state, board.load));
    return [
      head(words.board, spacer(), switchOf('period', [round, season]), switchOf('scope', [teams, members])),
      chosen.scope === 1 && !myTeam ? stateNote('shield', words.noTeamBoard) : list(),
    ];
  };

  const content = () => {
    const cup = view.state.value;
    if (!cup) return tourNote(view.state, view.load);
    if (!cup.on) return laterNote();
    Object.assign(page.el.dataset, { phase: cup.phase, tab: betting ? 'bet' : tab });
    clock.set(words.clock[cup.phase], cup.phaseEndsAt);
    if (tab === 'board') return boardTab(cup);
    if (tab === 'prizes') return prizesTab(cup);
    if (tab === 'rules') return rulesTab(cup);
    if (betting) return bets(cup);
    return cupTab(cup, clock.el, {
      openTab: rail.open,
      openBets: () => setBetting(true),
      open: name => nav.open(name),
    });
  };

  const draw = (slide = 0) => {
    if (cleanups.done) return;
    const { value, status } = view.state;
    if (value) {
      if (status !== 'loading') page.setPing(timing.ms);
      betting &&= mayBet(value);
      amount = clampBetAmount(amount, value.rules, session.me?.wallet?.gold);
    }
    const cup = value ? { ...value, secondsLeft: 0 } : view.state;
    const { state } = currentBoard();
    const rows = tab === 'board' && (state.value ?? state);
    page.showChanged([tab, betting, pickedTeam, amount, chosen, cup, rows], content, slide);
  };

  return {
    id: 'champions',
    backdrop: 'clear',
    chat: false,
    mount(host) {
      cleanups.add(
        view.onChange(() => draw()),
        clock.destroy,
        trophy.close,
      );
      host.append(page.el);
      draw();
      return cleanups.run;
    },
    shown() {
      void view.load();
      trophy.show(null, { toLobby: shownBefore });
      shownBefore = true;
    },
  };
};
