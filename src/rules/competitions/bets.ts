// Bets on invented matches. All amounts are whole cash, and odds have one decimal.

import type { Wallet } from '../money/money.ts';
import type { PrizePart } from '../money/rewards.ts';
import type { BoardPlayer, BoardScope } from './boards.ts';

export const betLimits = {
  level: 8,
  minStake: 10,
  maxStake: 1000,
  minPool: 500,
  maxPool: 20_000,
  taxPct: 10,
  minOdds: 1.1,
  maxOdds: 10,
  startOdds: 2,
  booksPerMatch: 5,
  /** Hours in UTC. */
  kickoffHours: [12, 18, 21],
  /** The most cash in a day; null = no limit. Only said on the page: the server has none. */
  perDay: null as number | null,
};
export type BetLimits = typeof betLimits;

const tenthsGained = (odds: number) => Math.round(odds * 10) - 10;

/** What a winning bet pays, including the stake. */
export const betWinAmount = (stake: number, odds: number, taxPct = betLimits.taxPct) =>
  stake + Math.floor((stake * tenthsGained(odds) * (100 - taxPct)) / 1000);

/** The most that can be bet on one option in all, so that the bank can pay the winners. */
export const maxBetForOdds = (pool: number, odds: number) =>
  Math.floor((pool * 10) / Math.max(1, tenthsGained(odds)));

export type BetMatch = {
  id: string;
  home: string;
  away: string;
  comp: string | null;
  kickoff: number;
  state: 'open' | 'closed' | 'over' | 'cancelled';
  /** 0 = home wins, 1 = draw, 2 = away wins. The options of a bet have the same order. */
  result: number | null;
  held: boolean;
  secondsLeft: number;
  books: number;
  booksMax: number;
  yourBook: boolean;
};

export type BetBook = {
  id: string;
  match: string;
  house: boolean;
  host: BoardPlayer | null;
  pool: number;
  odds: number[];
  counts: number[];
  stakes: number[];
  /** How much can still be bet on each option; null = no limit. */
  canTake: (number | null)[];
  mine: { option: number; stake: number; wins: number } | null;
  yours: boolean;
};

export type BetView = {
  unlocked: boolean;
  real: boolean;
  now: number;
  dayLeft: number | null;
  limits: BetLimits;
  matches: BetMatch[];
  books: BetBook[];
};

type Fixture = Pick<BetMatch, 'home' | 'away' | 'state' | 'result' | 'kickoff'>;

export type MyBets = {
  open: number;
  tickets: {
    /** `win` is null until the match is over, and 0 for a lost bet. */
    ticket: { option: number; stake: number; wins: number; win: number | null; refunded: boolean };
    match: Fixture;
    book: Pick<BetBook, 'odds' | 'house' | 'host'>;
  }[];
  books: { book: { pool: number; back: number | null }; match: Fixture }[];
};

export type BetRanking = {
  rows: { rank: number; player: BoardPlayer; betsWon: number; winnings: number; prize: PrizePart[] }[];
  /** The player's place in `rows`. */
  me: number | null;
  secondsLeft: number;
};

export type BetCalls = {
  'GET /bet': { answer: BetView };
  'GET /bet/mine': { answer: MyBets };
  'GET /bet/rank': { query: { scope?: BoardScope }; answer: BetRanking };
  'POST /bet/place': { body: { book: string; option: number; stake: number }; answer: { wallet: Wallet } };
  'POST /bet/book': { body: { match: string; odds: number[]; pool: number }; answer: { wallet: Wallet } };
};
