import './boards.css';
import { createCleanups } from '../../../base/cleanups.ts';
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
} from '../../../rules/contests/boards.ts';
import { leagueStadium } from '../../../rules/contests/leagues.ts';
import type { Shell } from '../../../shell/context.ts';
import type { Screen } from '../../../shell/router.ts';
import { boardCountdownText } from '../../../text/durations.ts';
import { textCatalogue } from '../../../text/index.ts';
import { appendChildren, button, type Child, dialog, h, page, spacer, tabs } from '../../../ui/index.ts';
import { tourClock } from '../frame/clock.ts';
import { tabRail } from '../frame/page.ts';
import { div, helpButton, showPlayerMenu, sign, span } from '../frame/parts.ts';
import { boardNote, rankingTable } from '../frame/ranking-table.ts';
import { heroLine } from './hero.ts';
import { leagueStrip, stadiumChip } from './league-strip.ts';
import { pastSeasonPodiums } from './past-seasons.ts';
import { leagueRoad } from './road.ts';
import { type BoardValue, boardStores } from './store.ts';
import { fillTable, noteOf } from './table.ts';

const words = textCatalogue.boards;
const railIcons = { league: 'shield', toparena: 'crown', wincoin: 'star', season: 'podium' } as const;
const scopes = ['all', 'friends'] as const;
const turnFrames = 36;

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

const endOf = (value: BoardValue | null) => {
  if (value?.kind === 'league' || value?.kind === 'week') return value.reply.endsAt;
  return value?.kind === 'coins' && value.reply.on ? value.reply.endsAt : null;
};

const showHelp = () => {
  const { title, text, ok } = words.help;
  void dialog({ title, text, icon: 'shield', actions: [{ label: ok, value: true, kind: 'main' }] });
};

export const boardsScreen = (shell: Shell, firstKind: BoardKind): Screen => {
  const { router, session, nav } = shell;
  const storeOf = boardStores(shell);
  const pageOf = { league: 0, toparena: 0, wincoin: 0, season: 0 };
  let kind = firstKind;
  let scope: BoardScope = 'all';
  let shownBefore = false;

  const currentBoard = () => boardPages(kind)[pageOf[kind]].board;
  const currentStore = () => storeOf(currentBoard(), scope);

  const mount = (host: HTMLElement) => {
    const cleanups = createCleanups();
    const table = rankingTable({ onRow: showPlayerMenu });
    const clock = tourClock({
      now: session.serverNow,
      words: boardCountdownText,
      onEnd: () => currentStore().load(),
    });
    const strip = leagueStrip(shell, cleanups);
    const drawRoad = leagueRoad(shell, cleanups);
    const [mark, stadium, pageTabs] = [span('bd-mark'), span('bd-where'), div('bd-pages')];
    const [heroWords, custom] = [div('bd-hero-words'), div('bd-custom')];
    const help = helpButton(textCatalogue.ui.help, showHelp);
    let markOf = '';
    let myLeague: string | undefined;
    let stopListening = () => {};

    const chooseScope = (index: number) => {
      scope = scopes[index];
      showBoard();
    };
    const scopeTabs = tabs(
      scopes.map(name => words.scope[name]),
      chooseScope,
      scopes.indexOf(scope),
    );
    const hero = div('bd-hero', heroWords, scopeTabs.el);
    const rail = tabRail<BoardKind>(railIcons, words.rail, kind, next => {
      kind = next;
      showKind();
    });
    const watchTv = () => {
      const channels = { toparena: 'league_7', league: myLeague, wincoin: undefined, season: undefined };
      nav.open('tv', { channel: channels[kind] ?? 'featured' });
    };
    const tv = button(textCatalogue.tv.boardsBtn, { icon: 'tv', size: 'small bd-tv', onTap: watchTv });
    const frame = page({
      title: words.title,
      rail,
      head: [stadium, help, pageTabs, spacer(), tv, clock.el],
      onBack: () => router.back(),
    });
    frame.el.classList.add('bd-page');
    frame.el.querySelector('.ui-head')!.prepend(mark);
    frame.body.append(hero, strip.el, table.el, custom);

    const drawHead = (value: BoardValue | null) => {
      const league = value?.kind === 'league' ? value.reply.league : session.me?.league;
      const { id = 'league_1', name } = league ?? {};
      const board = currentBoard();
      const marked = kind === 'league' ? id : kind;
      if (marked !== markOf)
        fill(mark, kind === 'league' ? turningCup(id) : span('tr-mark', sign(railIcons[kind])));
      markOf = marked;
      if (value?.kind === 'league') myLeague = id;
      const leagueTitle = board === 'league_ladder' ? words.ladder : leagueName(id, name);
      frame.setTitle(kind === 'league' ? leagueTitle : words.rail[kind]);
      fill(stadium, board === 'league_group' && stadiumChip(leagueStadium(league)));
      help.hidden = kind !== 'league';
      clock.set(board.endsWith('_season') ? words.seasonEndsIn : words.endsIn, endOf(value));
      clock.el.hidden = endOf(value) === null;
      fill(heroWords, heroLine(session, board, scope, value?.kind === 'hall' ? value.reply : null));
      hero.hidden = kind === 'league';
      scopeTabs.el.hidden = !hasFriendsScope(board);
    };

    const draw = () => {
      const [board, store] = [currentBoard(), currentStore()];
      const { value } = store.state;
      drawHead(value);
      strip.draw(value?.kind === 'league' ? value.reply : null);
      table.el.hidden = board === 'league_ladder' || board === 'past_seasons';
      custom.hidden = !table.el.hidden;
      if (custom.hidden) return fillTable(table, store, { board, scope, viewer: playerBrief(session.me) });

      let content: HTMLElement = boardNote(noteOf(store.state));
      if (value?.kind === 'ladder') content = drawRoad(value.reply);
      if (value?.kind === 'hall') content = pastSeasonPodiums(value.reply, session.serverNow());
      if (content.parentNode !== custom) custom.replaceChildren(content);
    };

    const showBoard = () => {
      stopListening();
      stopListening = currentStore().onChange(draw);
      table.el.querySelector('.bd-list')!.scrollTop = 0;
      void currentStore().load(); // The store reports "loading" at once, which draws what is known.
    };

    const showKind = () => {
      const choosePage = (index: number) => {
        pageOf[kind] = index;
        showBoard();
      };
      frame.el.dataset.rail = kind;
      fill(
        pageTabs,
        tabs(
          boardPages(kind).map(({ label }) => label),
          choosePage,
          pageOf[kind],
        ).el,
      );
      showBoard();
    };

    void ensureItemCatalogue();
    host.append(frame.el);
    showKind();
    cleanups.add(() => stopListening(), closePlayerMenu, table.destroy, clock.destroy);
    return cleanups.run;
  };

  return {
    id: 'boards',
    backdrop: 'blur',
    mount,
    shown() {
      if (shownBefore) void currentStore().load();
      shownBefore = true;
    },
  };
};
