// The names of boards, of their pages and of leagues.

import { ownEntry } from '../../base/own-entry.ts';
import {
  type BoardId,
  type BoardKind,
  type BoardScope,
  boardTopCount,
  hasFriendsScope,
  periodStart,
} from '../../rules/competitions/boards.ts';
import { LEAGUES } from '../../rules/competitions/leagues.ts';
import { currentLanguage, dotted, textCatalogue, translateName } from '../../text/index.ts';

export type BoardPage = { id: string; board: BoardId; label: string };

const pageBoards: Record<BoardKind, Record<string, BoardId>> = {
  league: { group: 'league_group', ladder: 'league_ladder' },
  toparena: { week: 'toparena_week', season: 'toparena_season' },
  wincoin: { week: 'wincoin_week', season: 'wincoin_season' },
  season: { hof: 'hall_of_fame', past: 'past_seasons' },
};

/** The pages of a kind of board. It opens on the first one. */
export const boardPages = (kind: BoardKind): BoardPage[] => {
  const labels: Record<string, string> = textCatalogue.boards.pages[kind];
  return Object.entries(pageBoards[kind]).map(([id, board]) => ({ id, board, label: labels[id] }));
};

export const scoreColumnTitle = (board: BoardId) => {
  const { cols } = textCatalogue.boards;
  if (board === 'hall_of_fame') return cols.points;
  return board === 'wincoin_week' || board === 'wincoin_season' ? cols.winCoin : cols.medals;
};

export const boardLine = (board: BoardId, scope: BoardScope) => {
  const { line } = textCatalogue.boards;
  if (scope === 'friends' && hasFriendsScope(board)) return line.friends;
  return {
    league_group: '',
    league_ladder: line.ladder,
    toparena_week: line.toparenaWeek(boardTopCount(board)),
    toparena_season: line.toparenaSeason,
    wincoin_week: line.wincoinWeek(boardTopCount(board)),
    wincoin_season: line.wincoinSeason,
    hall_of_fame: line.hallOfFame,
    past_seasons: line.pastSeasons,
  }[board];
};

/** The first day of a period such as `week:2026-W01` or `day:2026-01-05`, in words. */
export const periodDate = (period: unknown) => {
  const start = periodStart(period);
  if (!start) return null;
  const form = { weekday: 'short', day: 'numeric', month: 'short', timeZone: 'UTC' } as const;
  return {
    kind: start.kind,
    date: new Date(start.at).toLocaleDateString(
      currentLanguage() === 'fa' ? 'fa-u-ca-gregory-nu-latn' : 'en-GB',
      form,
    ),
  };
};

export const leagueName = (id?: string | null, serverName?: string | null) => {
  const { boards, kit } = textCatalogue;
  const known = ownEntry(boards.leagues, id);
  if (known) return known;
  const [, step] = /^league_(\d+)$/.exec(id ?? '') ?? [];
  const [, namedTier] = /^league\s+\d+\s*·\s*(.+)$/i.exec(serverName?.trim() ?? '') ?? [];
  if (!step) return serverName ? translateName(serverName) : boards.rail.league;
  if (serverName && !namedTier && currentLanguage() !== 'fa') return serverName;
  const tier = namedTier ?? LEAGUES[Number(step) - 1]?.stadium;
  const number = kit.league(Number(step));
  return tier ? dotted(number, translateName(tier)) : number;
};
