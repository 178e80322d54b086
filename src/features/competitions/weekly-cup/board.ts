// The weekly cup's board: the places of all players, or of those in the player's own team.
import { cupIconPic } from '../../../items/cups/pictures.ts';
import { boardPrizeTiles } from '../../../panels/boards/prize-tiles.ts';
import { openCard } from '../../../panels/player-card.ts';
import { type BoardPlayer, playerBrief } from '../../../rules/competitions/boards.ts';
import type { CupRow, CupView } from '../../../rules/competitions/cup.ts';
import type { AppContext } from '../../../shell/context.ts';
import { textCatalogue, translateName } from '../../../text/index.ts';
import { groupedNumber, signedText, spacer, tabs } from '../../../ui/index.ts';
import type { TourClock } from '../frame/clock.ts';
import { storesByBoard } from '../frame/page.ts';
import { head } from '../frame/parts.ts';
import type { BoardResult, RankingRow } from '../frame/ranking-rows.ts';
import { rankingTable } from '../frame/ranking-table.ts';
import { setCupClock } from './cup-tab.ts';
import { cupHasTeams } from './rules.ts';

/**
 * Place 1 gets the cup itself as an extra first tile. Places 2 and 3 are passed on to
 * `boardPrizeTiles`, and other places go in as null.
 */
const placeTiles = ({ place, prize }: CupRow, cupModel: number | null) => {
  const tiles = boardPrizeTiles(prize, place === 2 || place === 3 ? place : null);
  return place === 1
    ? [{ key: 'cup', pic: cupIconPic(cupModel), amount: null, alt: textCatalogue.tour.cup.theCup }, ...tiles]
    : tiles;
};

const cupBoardRows = (
  { rows, me }: { rows: CupRow[]; me: CupRow | null },
  cupModel: number | null,
  viewer: BoardPlayer | null,
): BoardResult => {
  // What a row has without a place. `rowOf` spreads this first and overrides it, so a row with
  // place 0 keeps the dash, rank 0 and the empty prize list.
  const unplaced = { rank: 0, rankText: '–', me: true, zone: null, held: null, prize: [] };
  const rowOf = (row: CupRow): RankingRow => ({
    ...unplaced,
    me: row.player.id === me?.player.id,
    player: row.player,
    score: groupedNumber(row.points),
    gd: signedText(row.goalDiff),
    note: row.place > 0 ? null : textCatalogue.tour.board.notPlayed,
    ...(row.place > 0 && { rank: row.place, rankText: String(row.place), prize: placeTiles(row, cupModel) }),
  });
  // Rows without a place or a player id are left out of the list, but the pinned row isn't
  // filtered: someone who joined and hasn't played still sees their own row, with a note. Someone
  // who hasn't joined gets a row made from `viewer`, or none if that is null.
  return {
    rows: rows.filter(({ place, player }) => place > 0 && player.id !== null).map(rowOf),
    pinned: me
      ? rowOf(me)
      : viewer && { ...unplaced, player: viewer, score: '–', note: textCatalogue.tour.board.notJoined },
  };
};

/** Loads the first two pages of a board. */
const readBoard = async (api: AppContext['api'], team?: string) => {
  const first = await api.call('GET /cup/board', { query: { team } });
  if (first.next === null) return first;
  const second = await api.call('GET /cup/board', { query: { team, before: first.next } });
  // Everything but the rows comes from the first page, including `me` and `next`.
  return { ...first, rows: [...first.rows, ...second.rows] };
};

export const cupBoard = (game: AppContext, clock: TourClock, onChange: () => void) => {
  const words = textCatalogue.tour.board;
  // Each team has its own store, and the empty string stands for the board of all players, for
  // which no team is sent.
  const storeOf = storesByBoard(game, (team: string) => readBoard(game.api, team || undefined), onChange);
  const table = rankingTable({ onRow: (seed, row) => openCard(row, { seed }) });
  /** Empty for all players. */
  let team = '';
  const load = () => void storeOf(team).load();

  return {
    load,
    close: table.destroy,
    /** All that the board shows, to tell whether it has to be drawn again. */
    get shown() {
      // Until there is a value the state itself is compared, so that a change from loading to
      // failed is noticed too.
      const { state } = storeOf(team);
      return [team, state.value ?? state];
    },
    draw(cup: CupView) {
      const { value, status } = storeOf(team).state;
      const emptyText = cup.state === 'announced' ? words.emptyAnnounced : words.empty;
      table.setColumns(words.score, true);
      // A value that is there is shown whatever the status says. Without one, a status of ready is
      // shown as loading, and the note gets `load` to try again.
      if (value)
        table.show(cupBoardRows(value, cup.cupModel, playerBrief(game.session.me)), {
          scoreTitle: words.score,
          showGd: true,
          emptyText,
        });
      else table.note(status === 'ready' ? 'loading' : status, load);
      const myTeam = cupHasTeams(cup) && cup.me?.team;
      // Tab 1 picks the player's team and tab 0 the empty string. Without a team there are no
      // tabs, and the board is that of all players unless a team was picked earlier.
      const choose = (index: number) => {
        team = (index === 1 && myTeam) || '';
        load();
      };
      const scopes = myTeam && tabs([words.all, words.myTeam], choose, team ? 1 : 0).el;
      return [
        head(words.title(translateName(cup.name)), spacer(), scopes, setCupClock(clock, cup)),
        table.el,
      ];
    },
  };
};
