/*
 * Mounts the boards page and keeps it in step with one shared `State`: the kind, the open page of
 * each kind and the scope. The rail and both sets of tabs change that state and then reach
 * `showBoard`, which listens to the chosen board's store and loads it. The store's changes come
 * back through `draw`, which redraws the head, the league strip and either the table or the custom
 * area. The end of the clock, the ticket timer and a return to the screen just load again.
 */
import './boards.css';
import { createCleanups } from '../../../base/cleanups.ts';
import { createRenewal } from '../../../base/renewal.ts';
import { whenChanged } from '../../../base/when-changed.ts';
import { itemIconBox } from '../../../items/pictures/box.ts';
import { leaguePictures } from '../../../panels/boards/pictures.ts';
import { boardPages, leagueName } from '../../../panels/boards/words.ts';
import { closePlayerMenu } from '../../../panels/player-menu.ts';
import { ensureItemCatalogue } from '../../../panels/rewards/names.ts';
import {
  type BoardKind,
  type BoardScope,
  hasFriendsScope,
  playerBrief,
} from '../../../rules/competitions/boards.ts';
import { leagueStadium } from '../../../rules/competitions/leagues.ts';
import type { Shell } from '../../../shell/context.ts';
import type { Screen } from '../../../shell/router.ts';
import { boardCountdownText } from '../../../text/durations.ts';
import { textCatalogue } from '../../../text/index.ts';
import { appendChildren, button, type Child, dialog, h, page, spacer, tabs } from '../../../ui/index.ts';
import { type TourClock, tourClock } from '../frame/clock.ts';
import { tabRail } from '../frame/page.ts';
import { div, helpButton, showPlayerMenu, sign, span } from '../frame/parts.ts';
import { boardNote, rankingTable } from '../frame/ranking-table.ts';
import { fillTable, noteOf } from './fill-table.ts';
import { heroLine } from './hero.ts';
import { leagueStrip, stadiumChip } from './league-strip.ts';
import { pastSeasonPodiums } from './past-seasons.ts';
import { leagueRoad } from './road.ts';
import { type BoardValue, boardStores } from './store.ts';

const words = textCatalogue.boards;
const railIcons = { league: 'shield', toparena: 'crown', wincoin: 'star', season: 'podium' } as const;
const scopes = ['all', 'friends'] as const;
const turnFrames = 36;

/**
 * Replaces what the host held and hides it if the new content adds no nodes, so callers can pass
 * `false` to take a part away.
 */
const fill = (host: HTMLElement, content: Child) => {
  host.replaceChildren();
  appendChildren(host, [content]);
  host.hidden = !host.hasChildNodes();
};

const turningCup = (league: string) => {
  const host = h('span', {
    class: 'bd-cup',
    role: 'img',
    'aria-label': leagueName(league),
    style: { '--frames': turnFrames },
  });
  return itemIconBox(leaguePictures(league).turn, { host });
};

/**
 * Null means there is no end to count down to: no value yet, a ladder or hall reply, or a coins
 * board that is not on. The head then hides the clock.
 */
const endOf = (value: BoardValue | null) => {
  if (value?.kind === 'league' || value?.kind === 'week') return value.reply.endsAt;
  return value?.kind === 'coins' && value.reply.on ? value.reply.endsAt : null;
};

const showHelp = () => {
  const { title, text, ok } = words.help;
  void dialog({ title, text, icon: 'shield', actions: [{ label: ok, value: true, kind: 'main' }] });
};

/**
 * One object for the life of the mounted page, changed in place by the tabs and the rail. `pages`
 * has an index per kind, so going back to a kind reopens the page left there.
 */
type State = {
  kind: BoardKind;
  /** Which board of each kind is open. */
  pages: Record<BoardKind, number>;
  scope: BoardScope;
  /** The league whose board has been seen here. */
  league?: string;
};

const boardOf = ({ kind, pages }: State) => boardPages(kind)[pages[kind]].board;

/** The page's title, and the line over the board that says how the player stands. */
const boardHead = (session: Shell['session'], clock: TourClock, scopeTabs: Element) => {
  const [mark, stadium, heroWords] = [span('bd-mark'), span('bd-where'), div('bd-hero-words')];
  const hero = div('bd-hero', heroWords, scopeTabs);
  const help = helpButton(textCatalogue.ui.help, showHelp);
  // The key is the league's id for league boards and otherwise the kind. A refresh that gives the
  // same key has no need of a new cup, whose turning would start over.
  const drawMark = whenChanged(
    ({ kind, id }: { kind: BoardKind; id: string }) => [kind === 'league' ? id : kind],
    ({ kind, id }) => fill(mark, kind === 'league' ? turningCup(id) : span('tr-mark', sign(railIcons[kind]))),
  );
  return {
    mark,
    stadium,
    help,
    hero,
    /** Returns the page's title. */
    draw(state: State, value: BoardValue | null) {
      const { kind, scope } = state;
      const board = boardOf(state);
      const league = value?.kind === 'league' ? value.reply.league : session.me?.league;
      const { id = 'league_1', name } = league ?? {};
      if (value?.kind === 'league') state.league = id;
      drawMark({ kind, id });
      fill(stadium, board === 'league_group' && stadiumChip(leagueStadium(league)));
      help.hidden = kind !== 'league';
      // `wincoin_season` counts down to the season's end and `wincoin_week` uses the general
      // words. `toparena_season` also matches, but its hall reply has no end here, so its clock is
      // hidden.
      clock.set(board.endsWith('_season') ? words.seasonEndsIn : words.endsIn, endOf(value));
      clock.el.hidden = endOf(value) === null;
      fill(heroWords, heroLine(session, board, scope, value?.kind === 'hall' ? value.reply : null));
      hero.hidden = kind === 'league';
      scopeTabs.toggleAttribute('hidden', !hasFriendsScope(board));
      if (kind !== 'league') return words.rail[kind];
      return board === 'league_ladder' ? words.ladder : leagueName(id, name);
    },
  };
};

const mountBoards = (shell: Shell, host: HTMLElement, state: State) => {
  const { router, session, nav } = shell;
  const cleanups = createCleanups();
  const storeOf = boardStores(shell);
  const currentStore = () => storeOf(boardOf(state), state.scope);
  // Looks up the store at the moment of the call, so the clock and the timer reload the board that
  // is open then, not the one open at mounting.
  const load = () => void currentStore().load();
  const table = rankingTable({ onRow: showPlayerMenu });
  const clock = tourClock({ now: session.serverNow, words: boardCountdownText, onEnd: load });
  const tickets = createRenewal(session.serverNow);
  const strip = leagueStrip(shell, cleanups);
  const drawRoad = leagueRoad(shell, cleanups);
  const [pageTabs, custom] = [div('bd-pages'), div('bd-custom')];
  // Does nothing at first, so that `showBoard` can call it before any store has been chosen.
  let stopListening = () => {};

  const scopeTabs = tabs(
    scopes.map(name => words.scope[name]),
    index => {
      state.scope = scopes[index];
      showBoard();
    },
    scopes.indexOf(state.scope),
  );
  const rail = tabRail<BoardKind>(railIcons, words.rail, state.kind, kind => {
    state.kind = kind;
    showKind();
  });
  const watchTv = () => {
    // The league channel is the one last loaded on this page. Before that, and for the kinds set
    // to undefined, the button opens "featured".
    const channels = { toparena: 'league_7', league: state.league, wincoin: undefined, season: undefined };
    nav.open('tv', { channel: channels[state.kind] ?? 'featured' });
  };
  const tv = button(textCatalogue.tv.boardsBtn, { icon: 'tv', size: 'small bd-tv', onTap: watchTv });
  const head = boardHead(session, clock, scopeTabs.el);
  const frame = page({
    title: words.title,
    rail,
    head: [head.stadium, head.help, pageTabs, spacer(), tv, clock.el],
    onBack: () => router.back(),
  });
  frame.el.classList.add('bd-page');
  frame.el.querySelector('.ui-head')!.prepend(head.mark);
  frame.body.append(head.hero, strip.el, table.el, custom);

  const draw = () => {
    const [board, store] = [boardOf(state), currentStore()];
    const { value } = store.state;
    frame.setTitle(head.draw(state, value));
    const league = value?.kind === 'league' ? value.reply : null;
    // Null on all other boards, which hides the strip; the ticket timer likewise gets no time.
    strip.draw(league);
    tickets.endsAt(league?.tickets.nextAt);
    // The table and the custom area take turns: one is hidden exactly when the other shows.
    table.el.hidden = board === 'league_ladder' || board === 'past_seasons';
    custom.hidden = !table.el.hidden;
    if (custom.hidden)
      return fillTable(table, store, { board, scope: state.scope, viewer: playerBrief(session.me) });

    // The note is the starting choice and gives way as soon as there is a value, so a board seen
    // before stays up during a reload.
    let content: HTMLElement = boardNote(noteOf(store.state), load);
    if (value?.kind === 'ladder') content = drawRoad(value.reply);
    if (value?.kind === 'hall') content = pastSeasonPodiums(value.reply, session.serverNow());
    // The road is the same element on each draw. Leaving it attached keeps its scroll position,
    // while new notes and podiums do replace the old content.
    if (content.parentNode !== custom) custom.replaceChildren(content);
  };

  const showBoard = () => {
    // Drops the previous store first; otherwise all the boards visited so far would go on calling
    // `draw`. Listening must start before `load`, whose first report makes the first drawing.
    stopListening();
    stopListening = currentStore().onChange(draw);
    table.el.querySelector('.bd-list')!.scrollTop = 0;
    load(); // The store reports "loading" at once, which draws what is known.
  };

  const showKind = () => {
    const { kind, pages } = state;
    const labels = boardPages(kind).map(({ label }) => label);
    const choose = (index: number) => {
      pages[kind] = index;
      showBoard();
    };
    frame.el.dataset.rail = kind;
    // The page tabs are built anew because kinds differ in their pages; the remembered index
    // selects the right one.
    fill(pageTabs, tabs(labels, choose, pages[kind]).el);
    showBoard();
  };

  void ensureItemCatalogue();
  host.append(frame.el);
  // Comes after the head, frame, table and strip are made, since the first drawing touches them
  // all.
  showKind();
  // The arrow function reads `stopListening` at closing time. Passing the variable itself would
  // register the function it holds now, and later boards would keep their listeners.
  cleanups.add(() => stopListening(), closePlayerMenu, table.destroy, clock.destroy);
  cleanups.every(1000, () => {
    if (tickets.isDue()) load();
  });
  return { load, close: cleanups.run };
};

export const boardsScreen = (shell: Shell, kind: BoardKind): Screen => {
  let boards: ReturnType<typeof mountBoards> | null = null;
  let shownBefore = false;
  return {
    id: 'boards',
    backdrop: 'blur',
    mount(host) {
      const pages = { league: 0, toparena: 0, wincoin: 0, season: 0 };
      boards = mountBoards(shell, host, { kind, pages, scope: 'all' });
      return boards.close;
    },
    shown() {
      // Mounting has already loaded the board, so the first showing doesn't ask again. Later ones
      // do, to refresh what may have aged.
      if (shownBefore) boards?.load();
      shownBefore = true;
    },
  };
};
