// Turns the server's boards into rows of a ranking table.

import { type BoardPrizeTile, boardPrizeTiles, prizeParts } from '../../../panels/boards/prize-tiles.ts';
import {
  type BoardId,
  type BoardPlayer,
  type BoardReply,
  type BoardScope,
  boardTopCount,
  type HallOfFameReply,
  type LeagueGroupReply,
  type PeriodBoardReply,
  type PeriodBoardRow,
  type PlacedRow,
  trophyPlace,
  type Zone,
  zoneOf,
} from '../../../rules/competitions/boards.ts';
import { textCatalogue } from '../../../text/index.ts';
import { groupedNumber, signedText } from '../../../ui/values/numbers.ts';

export type RankingRow = {
  /** 0 while the player has no place. */
  rank: number;
  rankText: string;
  me: boolean;
  zone: Zone | null;
  player: BoardPlayer;
  score: string;
  /** Only on boards that show the goal difference. */
  gd?: string;
  held: string | null;
  prize: BoardPrizeTile[];
  /** Shown in place of the prize. */
  note: string | null;
};

/** `pinned` is the viewer's own row, which stands under the table. */
export type BoardResult = { rows: RankingRow[]; pinned: RankingRow | null };

type Viewer = BoardPlayer | null;

const none = '–';

const rowOf = (
  rank: number,
  player: BoardPlayer,
  score: number | null,
  more: Partial<RankingRow>,
): RankingRow => ({
  rank,
  rankText: rank > 0 ? String(rank) : none,
  me: false,
  zone: null,
  player,
  score: score === null ? none : groupedNumber(score),
  held: null,
  prize: [],
  note: null,
  ...more,
});

const absentRow = (viewer: Viewer, more: Partial<RankingRow> = {}) =>
  viewer && rowOf(0, viewer, null, { me: true, note: textCatalogue.boards.noScore, ...more });

const isListed = ({ rank, player }: RankingRow) => rank > 0 && player.id !== null;

const notTopNote = (board: string, { rank, prize }: RankingRow) =>
  rank <= 0 && prize.length === 0 ? textCatalogue.boards.notTop(boardTopCount(board)) : null;

const placedRow = (row: PlacedRow, score: number, board: BoardId, scope: BoardScope) =>
  rowOf(row.place, row.player, score, {
    me: row.me,
    gd: signedText(row.goalDiff),
    held: row.heldCup ?? null,
    prize: boardPrizeTiles(row.prizeParts ?? prizeParts(row.prize), trophyPlace(board, scope, row.place)),
  });

export const leagueGroupRows = ({ group, me }: LeagueGroupReply, viewer: Viewer): BoardResult => {
  const all = (group?.rows ?? []).map(row => ({
    ...placedRow(row, row.points, 'league_group', 'all'),
    zone: row.zone ?? null,
  }));
  const outside = viewer && rowOf(me?.place ?? 0, viewer, me?.points ?? 0, { me: true, gd: '0' });
  return { rows: all.filter(isListed), pinned: all.find(row => row.me) ?? outside };
};

export const periodBoardRows = (
  { rows, me }: Pick<PeriodBoardReply, 'rows' | 'me'>,
  board: BoardId,
  scope: BoardScope,
  viewer: Viewer,
): BoardResult => {
  const build = (row: PeriodBoardRow) => placedRow(row, row.value, board, scope);
  const own = me && build(me);
  return {
    rows: rows.map(build).filter(isListed),
    pinned: own ? { ...own, note: notTopNote(board, own) } : absentRow(viewer, { gd: '0' }),
  };
};

export const boardRows = ({ board, scope, league, rows, me }: BoardReply, viewer: Viewer): BoardResult => {
  const total = rows.filter(({ rank, player }) => rank > 0 && player.id !== null).length;
  const all = rows.map(({ rank, player, score, heldCup, prize }, index) => {
    const row = rowOf(rank, player, score, {
      me: index === me,
      zone: zoneOf(league, rank, total),
      held: heldCup ?? null,
      prize: boardPrizeTiles(prize, trophyPlace(board, scope, rank)),
    });
    return { ...row, note: notTopNote(board, row) };
  });
  return { rows: all.filter(isListed), pinned: all.find(row => row.me) ?? absentRow(viewer) };
};

export const hallOfFameRows = (
  { rows, me }: Pick<HallOfFameReply, 'rows' | 'me'>,
  viewer: Viewer,
): BoardResult => {
  const listed = rows
    .map(({ rank, player, points, heldCup, golds, silvers, bronzes }, index) =>
      rowOf(rank, player, points, {
        // `me` counts the rows as the server sent them, so it is compared before any are left out below.
        me: index === me,
        held: heldCup ?? null,
        prize: boardPrizeTiles([], trophyPlace('hall_of_fame', 'all', rank)),
        note: `${golds} / ${silvers} / ${bronzes}`,
      }),
    )
    .filter(({ player }) => player.id !== null);
  return { rows: listed, pinned: listed.find(row => row.me) ?? absentRow(viewer) };
};

/** The board of the newest season, which is the running one. */
export const pastSeasonRows = (
  reply: Pick<HallOfFameReply, 'rows' | 'me' | 'pastSeasons'>,
  viewer: Viewer,
): BoardResult => {
  const [newest] = reply.pastSeasons;
  if (!newest) return hallOfFameRows(reply, viewer);
  const rows = newest.top.map(({ place, player, medals, gd }) =>
    rowOf(place, player, medals, {
      me: player.id === viewer?.id,
      gd: signedText(gd),
      prize: boardPrizeTiles([], trophyPlace('toparena_season', 'all', place)),
    }),
  );
  return { rows, pinned: rows.find(row => row.me) ?? absentRow(viewer, { gd: '0' }) };
};
