import type { Look } from '../../rules/people.ts';
import type { ErrorReply } from '../../rules/refusals.ts';

export type Side = 'home' | 'away';

export type { Look };

/** Somebody in a match, as both players see him. */
export type SeatPlayer = {
  /** null = a robot. */
  id: string | null;
  robotId?: number;
  name: string;
  nation: string | null;
  level: number | null;
  /** Percent; null = a new player. */
  winRate: number | null;
  streak?: number;
  fans?: number;
  tags?: string[];
  /** Empty = the kit that everybody starts with. */
  outfit: string[];
  look?: Look;
};

/** The queue's first answer. */
export type Queued = {
  /** null = no robot will come. */
  robotAfterSeconds: number | null;
  stadium: string;
  mode: string;
  fee: number;
  ticket: boolean;
};

/** A reserved place in a match room. */
export type MatchedSeat = {
  /** Handed back whole, once. */
  reservation: object;
  you: Side;
  me: SeatPlayer;
  opponent: SeatPlayer;
  stadium: string;
  mode: string;
  prize: number;
  fee: number;
  ticket: boolean;
  knockout?: { matchId: string; bracketId: string; round: number; totalRounds: number };
  pairing?: string;
};

export type Stopped = { error: ErrorReply };

export type MatchConfig = {
  match: { kicksEach: number };
  shootSeconds: number;
  comebacksPerMatch: number;
  reconnectSeconds: number;
  noPause?: boolean;
  emojiCount: number;
  flags: Record<string, { on: boolean }>;
};

/** The first message of a match room. */
export type MatchWelcome = {
  matchId: string;
  you: Side;
  first: Side;
  me: SeatPlayer;
  opponent: SeatPlayer;
  stadium: string;
  mode: string;
  stake?: number;
  items: object[];
  config: MatchConfig;
  /** Content packs that the match needs. */
  packs?: string[];
};

export type Score = Record<Side, number>;
export type Marks = Record<Side, boolean[]>;

/** Where the match stands, for a player who comes back. */
export type MatchResume = {
  you: Side;
  matchId: string;
  phase: 'shoot' | 'dive' | 'show' | 'celebrate' | 'hold' | 'over';
  paused: boolean;
  shootMsLeft?: number;
  kick: number;
  round: number;
  suddenDeath: boolean;
  shooter: Side | null;
  score: Score;
  marks: Marks;
  runUp: object | null;
  shot: object | null;
  lastResult: object | null;
  comebacksLeft: number;
  opponentConnected: boolean;
};

/** What became of the other player's link. */
export type PeerNotice = { state: 'waiting' | 'away' | 'back' | 'gone'; seconds?: number };

export type EndReason = 'normal' | 'quit' | 'tooLate' | 'noShow' | 'bothGone' | 'kicked' | 'admin' | 'afk';

export type PlayerMatchResult = {
  result: 'win' | 'loss' | 'draw' | 'void';
  quit?: boolean;
  counts?: boolean;
};

/** The end of a match. */
export type MatchVerdict = {
  matchId: string;
  you: Side;
  mode: string;
  stadium: string;
  score: Score;
  counts: boolean;
  endReason: EndReason;
  flags?: 'voidBeforeKicks'[];
  perPlayer: Record<Side, PlayerMatchResult>;
};
