// The weekly cup: announced on Monday, played on Saturday, paid as it ends.
import type { BoardPlayer } from './boards.ts';
import type { Price, Wallet } from './money.ts';
import type { ErrorReply } from './refusals.ts';
import type { PrizePart } from './rewards.ts';

/**
 * Both `GET /cup` and the `cup` field of a join's answer have this shape, so a change here reaches
 * both calls. Optional fields can be absent altogether, while `cupModel` and `me` have to be sent
 * even when they hold null.
 */
export type CupView = {
  edition: '355';
  name: string;
  cupModel: number | null;
  state: 'announced' | 'running' | 'over' | 'paid';
  startsAt: number;
  endsAt: number;
  serverNow: number;
  stadium: { id: string; fee: number; prize: number; online: number };
  rules: {
    joinPrice: Price;
    start: number;
    win: number;
    loss: number;
    robotHalf: boolean;
    minLevel: number;
    tickets?: number;
    /** More than one makes it a team cup. */
    teams: { id: string; name: string; kit: string }[];
  };
  prizes: { from: number; to: number; parts: PrizePart[] }[];
  /** For everybody else who played. */
  playedGold: number;
  treat?: PrizePart[];
  bestTeamBonus?: PrizePart[];
  trophies: { places: number };
  /**
   * Check for null before reading a field. Even when there is an object, `place` can still be
   * null, so having points doesn't imply having a place.
   */
  me: {
    team?: string;
    points: number;
    wins: number;
    losses: number;
    place: number | null;
    teamPoints?: number;
    ticketsLeft?: number;
    ticketsTotal?: number;
    league?: string;
  } | null;
  myGroup?: { league: string };
  teams: { team: string; players: number }[];
  champion?: { player: { name: string } };
  myPrize?: PrizePart[];
  next: { name: string; startsAt: number };
  locked?: ErrorReply;
};

/**
 * The board uses this shape for its listed rows and for the player's own. `prize` is required, so
 * a row that wins nothing needs an empty list.
 */
export type CupRow = {
  place: number;
  player: BoardPlayer;
  points: number;
  goalDiff?: number;
  prize: PrizePart[];
};

export type CupCalls = {
  'GET /cup': { answer: CupView };
  'POST /cup/join': {
    body: { team?: string };
    answer: { cup: CupView; wallet?: Wallet; stadium: string; repeat: boolean };
  };
  'GET /cup/board': {
    /**
     * Both parts can be left out, so a bare request is valid too.
     */
    query: { team?: string; before?: string };
    answer: { rows: CupRow[]; me: CupRow | null; next: string | null };
  };
};
