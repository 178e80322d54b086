/*
 * Fills the ranking table from the reply that the open board's store holds, or puts a note in its
 * place. The board screen calls `fillTable` whenever it draws a board that uses the table. The
 * reply's kind picks the row maker and the theme, and the first match ends the run; what falls
 * through becomes a note, which is handed the store's `load`.
 */
import { scoreColumnTitle } from '../../../panels/boards/words.ts';
import type { BoardId, BoardPlayer, BoardScope } from '../../../rules/competitions/boards.ts';
import type { LoadableState, LoadableStore } from '../../../stores/loadable.ts';
import { textCatalogue } from '../../../text/index.ts';
import {
  boardRows,
  hallOfFameRows,
  leagueGroupRows,
  pastSeasonRows,
  periodBoardRows,
} from '../frame/ranking-rows.ts';
import type { RankingTable, TableNote } from '../frame/ranking-table.ts';
import type { BoardValue } from './store.ts';

const withGoalDifference: BoardId[] = ['league_group', 'toparena_week', 'toparena_season'];

export const noteOf = ({ status }: LoadableState<unknown>): TableNote =>
  status === 'ready' ? 'loading' : status;

type Shown = { board: BoardId; scope: BoardScope; viewer: BoardPlayer | null };

export const fillTable = (
  table: RankingTable,
  store: LoadableStore<BoardValue>,
  { board, scope, viewer }: Shown,
) => {
  const { value, error } = store.state;
  const look = { scoreTitle: scoreColumnTitle(board), showGd: withGoalDifference.includes(board) };
  const emptyText = scope === 'friends' ? textCatalogue.boards.emptyFriends : undefined;

  if (value?.kind === 'league')
    return table.show(leagueGroupRows(value.reply, viewer), { ...look, theme: 'league' });
  if (value?.kind === 'week')
    return table.show(periodBoardRows(value.reply, board, scope, viewer), {
      ...look,
      theme: 'toparena',
      emptyText,
    });
  if (value?.kind === 'coins' && value.reply.on)
    return table.show(boardRows(value.reply, viewer), { ...look, theme: 'wincoin', emptyText });
  if (value?.kind === 'hall' && value.reply.on) {
    // Two boards share the hall reply, so the board id has to pick the rows. The other board is
    // `toparena_season`, since the screen draws `past_seasons` as podiums without this table.
    return board === 'hall_of_fame'
      ? table.show(hallOfFameRows(value.reply, viewer), { ...look, theme: 'season' })
      : table.show(pastSeasonRows(value.reply, viewer), { ...look, theme: 'toparena' });
  }
  // A value that gets this far has no rows here, for example a coins reply with `on` false. Values
  // are tested before errors, so rows the store still holds stay up after a failed refresh.
  const notMadeYet = value !== null || error?.error === 'badRequest' || error?.error === 'notFound';
  table.setColumns(look.scoreTitle, look.showGd);
  table.note(notMadeYet ? 'off' : noteOf(store.state), store.load);
};
