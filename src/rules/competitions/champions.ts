// The teams' Champions Tournament, which is held every week.

import type { Wallet } from '../money/money.ts';
import type { PrizePart } from '../money/rewards.ts';
import type { Team } from '../people/teams.ts';
import type { BoardPlayer } from './boards.ts';

/**
 * Without `as const` the fields widen to `number`, `number[]` and `boolean`, so the `rules` in a
 * `ChampionsView` may hold other values than these. With Monday as 1, `betDay` 5 is Friday, the
 * day before `finalDay` 6.
 */
export const championsRules = {
  pointsPerson: 3,
  pointsRobot: 2,
  finalists: 4,
  minBet: 50,
  maxBet: 500,
  betOdds: 3,
  /** Days of the week; 1 is Monday. */
  poolDays: [2, 4],
  betDay: 5,
  finalDay: 6,
  best: 5,
  /** Closes the bets on the page alone. */
  betsOn: true,
};

export type ChampionsPhase = 'signup' | 'pool' | 'bets' | 'final' | 'over';
export type ChampionsTeam = Pick<Team, 'id' | 'name' | 'club' | 'crest'>;

export type ChampionsRow = {
  rank: number;
  team: ChampionsTeam;
  members: number;
  pool: number;
  final: number;
  finalist: boolean;
  totalBet: number;
  myBet: number;
  me: boolean;
  odds?: number;
};

export type ChampionsView = {
  on: boolean;
  season: number;
  /** The week of the season, from 1. */
  week: number;
  day: number;
  phase: ChampionsPhase;
  phaseEndsAt: number;
  secondsLeft: number;
  rules: typeof championsRules;
  /** The prize of each member, by the team's place. */
  prizes: PrizePart[][];
  leaders: ChampionsRow[];
  finalists: ChampionsRow[];
  champion?: ChampionsTeam;
  lastChampion?: { team: ChampionsTeam; season: number; week: number };
  myTeam?: {
    team: ChampionsTeam;
    /**
     * Null is possible even when the player has a team, so check it apart from a missing `myTeam`.
     */
    rank: number | null;
    pool: number;
    final: number;
    finalist: boolean;
    inRoster: boolean;
    myPoints: number;
  };
  myBet?: { team: string; amount: number; pays: number };
  canBet: boolean;
};

/**
 * `as const` keeps the names as literals, so a union can be derived from the list, as `BoardKind`
 * is from `boardKinds`.
 */
export const championsBoards = ['round_team', 'round_member', 'season_team', 'season_member'] as const;

/**
 * Both `team` and `player` are optional and nothing ties either to a board, so a reader has to
 * check which one a row carries.
 */
export type ChampionsBoardRow = {
  rank: number;
  team?: ChampionsTeam;
  player?: BoardPlayer;
  members?: number;
  me: boolean;
  score: number;
};

export type ChampionsCalls = {
  'GET /champions': { answer: ChampionsView };
  'GET /champions/board/:board': { answer: { on: boolean; rows: ChampionsBoardRow[] } };
  'POST /champions/bet': {
    body: { team: string; amount: number };
    /**
     * Both fields are optional, so a caller must cope with an answer that brings no wallet.
     */
    answer: { wallet?: Wallet; repeat?: boolean };
  };
};
