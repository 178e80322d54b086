// The ranking boards, and what the server answers for each.
import { clamp01 } from '../../base/numbers.ts';
import { dayMs, weekMs } from '../calendar.ts';
import type { MatchMode } from '../match/seats.ts';
import type { PrizePart, Reward } from '../money/rewards.ts';
import type { MeRecord } from '../people/me.ts';
import { leagueOf } from './leagues.ts';

export const boardKinds = ['league', 'toparena', 'wincoin', 'season'] as const;
export type BoardKind = (typeof boardKinds)[number];

export const isBoardKind = (value: unknown): value is BoardKind => boardKinds.some(kind => kind === value);

export type BoardScope = 'all' | 'friends';

// biome-ignore format: a table
const boards = {
  league_group:    { friends: false, trophies: 3, top: 20 },
  league_ladder:   { friends: false, trophies: 0, top: 40 },
  toparena_week:   { friends: true,  trophies: 3, top: 40 },
  toparena_season: { friends: false, trophies: 3, top: 40 },
  wincoin_week:    { friends: true,  trophies: 1, top: 30 },
  wincoin_season:  { friends: true,  trophies: 0, top: 30 },
  hall_of_fame:    { friends: false, trophies: 3, top: 50 },
  past_seasons:    { friends: false, trophies: 0, top: 40 },
};

export type BoardId = keyof typeof boards;

const termsOf = (board: string) =>
  Object.hasOwn(boards, board) ? boards[board as BoardId] : { friends: false, trophies: 0, top: 40 };

export const hasFriendsScope = (board: string) => termsOf(board).friends;

export const boardTopCount = (board: string) => termsOf(board).top;

/** The place if it wins a trophy, else null. There are no trophies among friends. */
export const trophyPlace = (board: string, scope: BoardScope, place: number) =>
  scope === 'all' && place >= 1 && place <= termsOf(board).trophies ? place : null;

const winCoinModes: MatchMode[] = ['normal', 'boss', 'legend'];

/** Whether the gold won in such a match counts on the Win Coin boards. The result card says so beside it. */
export const countsForWinCoin = (mode: MatchMode) => winCoinModes.includes(mode);

export type BoardPlayer = { id: string | null; name: string; nation: string | null; level: number };

export const playerBrief = (player: BoardPlayer | null | undefined): BoardPlayer | null =>
  player ? { id: player.id, name: player.name, nation: player.nation, level: player.level } : null;

export type Zone = 'up' | 'down';

export type PlacedRow = {
  /** 0 while the player has no place. */
  place: number;
  me: boolean;
  player: BoardPlayer;
  goalDiff: number;
  heldCup?: string;
  prizeParts?: PrizePart[];
  prize?: Reward;
};

export type LeagueGroupReply = {
  me?: { place?: number; points?: number };
  group?: { rows: (PlacedRow & { points: number; zone?: Zone })[] };
};

export type PeriodBoardRow = PlacedRow & { value: number };
export type PeriodBoardReply = { endsAt: number; me: PeriodBoardRow | null; rows: PeriodBoardRow[] };

export type BoardReply = {
  on: boolean;
  board: string;
  scope: BoardScope;
  league?: { level: number; up: number; down: number };
  rows: { rank: number; player: BoardPlayer; score: number; heldCup?: string; prize: PrizePart[] }[];
  /** The player's place in `rows`. */
  me: number | null;
  endsAt: number;
};

type Medals = { golds: number; silvers: number; bronzes: number };

export type HallOfFameReply = {
  on: boolean;
  rows: ({ rank: number; player: BoardPlayer; points: number; heldCup?: string } & Medals)[];
  /** The player's place in `rows`. */
  me: number | null;
  weights: Record<'toparena' | 'league' | 'goalrush' | 'wincoin', [number, number, number]>;
  /** Newest first, the running one included. */
  pastSeasons: {
    season: number;
    weeks: string[];
    top: { place: number; player: BoardPlayer; medals: number; gd: number }[];
  }[];
};

/** Whether a place moves up or down a level. Nobody moves up from the highest or down from the lowest. */
export const zoneOf = (league: BoardReply['league'], place: number, total: number): Zone | null => {
  if (!league || place < 1) return null;
  if (league.level < 3 && place <= league.up) return 'up';
  return league.level > 0 && total > league.up && place > total - league.down ? 'down' : null;
};

export const arenaAccess = (
  me: Pick<MeRecord, 'level'> | null | undefined,
  config?: { minLevel?: number },
) => {
  const level = config?.minLevel ?? leagueOf({ step: 7 }).minLevel;
  const myLevel = me?.level ?? 0;
  return { open: myLevel >= level, level, myLevel, share: clamp01(myLevel / Math.max(1, level)) };
};

/** When a period such as `week:2026-W01` or `day:2026-01-05` begins. */
export const periodStart = (key: unknown): { kind: 'week' | 'day'; at: number } | null => {
  if (typeof key !== 'string') return null;
  const date = /^day:(\d{4})-(\d\d)-(\d\d)$/.exec(key)?.map(Number);
  if (date) return { kind: 'day', at: Date.UTC(date[1], date[2] - 1, date[3]) };
  const week = /^week:(\d{4})-W(\d\d?)$/.exec(key)?.map(Number);
  if (!week) return null;
  // The 4th of January always lies in the first week.
  const fourth = new Date(Date.UTC(week[1], 0, 4));
  const firstMonday = fourth.getTime() - ((fourth.getUTCDay() + 6) % 7) * dayMs;
  return { kind: 'week', at: firstMonday + (week[2] - 1) * weekMs };
};

/** What a place in the league needs for its prize. The server counts matches; opponents are only shown. */
export const leaguePrizeTerms = { prizeMinMatches: 10, prizeMinOpponents: 0 };

export type LeagueView = {
  league: { id: string; name: string; step: number; stadium: string; statCap: number };
  endsAt: number;
  tickets: { left: number; max: number; nextAt?: number };
  me: { place: number; points: number; matches: number; opponents: number; prizeReady: boolean };
  /** The sum of the player's skills, and how much of it counts under the league's cap. */
  strength: { mine: number; counted: number };
  group: NonNullable<LeagueGroupReply['group']>;
};

export type Ladder = {
  stadiums: {
    id: string;
    minLevel: number;
    maxLevel: number | null;
    leagues: {
      id: string;
      name: string;
      step: number;
      mine: boolean;
      open: boolean;
      players: number;
      opensAt: number;
      ticketsPerDay: number;
      statCap: number;
    }[];
  }[];
};

export type BoardCalls = {
  'GET /league': { answer: LeagueView };
  'GET /ladder': { answer: Ladder };
  /** The Top Arena's board of the week. */
  'GET /boards': { query: { type: 'top'; period: 'week'; friends: boolean }; answer: PeriodBoardReply };
  'GET /boards/hall_of_fame': { answer: HallOfFameReply };
  /** `board` is `wincoin_week` or `wincoin_season`. */
  'GET /boards/:board': { query: { scope: BoardScope }; answer: BoardReply };
};
