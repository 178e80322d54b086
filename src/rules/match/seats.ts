import type { Look } from '../people/people.ts';
import type { ErrorReply } from '../refusals.ts';
import type { PairingView } from './pairing.ts';
import type { Side } from './shootout.ts';

export { type Side, sideOfSeat as sideOfSlot, swapSide } from './shootout.ts';

/** A place in a side. In one against one, each side has only the first. */
export type Slot = `${Side}:${0 | 1}`;

export const sides = ['home', 'away'] as const;

export type MatchMode =
  'normal' | 'league' | 'friendly' | 'cup' | 'clash' | 'knockout' | 'coach' | 'boss' | 'legend' | 'fun';

/** The game's screens recognise the Coach by this name. */
export const coachName = 'Coach';

/** A player in a match, as everybody in it sees them. */
export type SeatPlayer = {
  /** null = a robot. */
  id: string | null;
  robotId?: number;
  name: string;
  nation: string | null;
  level: number | null;
  /** In percent; null = a new player. */
  winRate: number | null;
  streak?: number;
  fans?: number;
  tags?: string[];
  /** Empty = the kit that everybody starts with. */
  outfit: string[];
  look?: Look;
};

export type KnockoutPlace = { round: number; totalRounds: number };

/** A reserved place in a match room. */
export type MatchedSeat = {
  /** The page sends it back unchanged, and only once. */
  reservation: object;
  you: Side;
  me: SeatPlayer;
  opponent: SeatPlayer;
  stadium: string;
  mode: MatchMode;
  /** In gold, for stake 1. */
  prize: number;
  fee: number;
  /** The match is paid with a league or cup ticket instead of the fee. */
  ticket: boolean;
  knockout?: KnockoutPlace & { matchId: string; bracketId: string };
  /** The pairing from which this seat comes. */
  pairing?: string;
};

export type QueueOptions = {
  stadium: string;
  mode: MatchMode;
  /** The screen's width divided by its height. */
  aspect: number;
  version: string;
  /** Whether the player's screen can show a pairing. */
  pairing?: true;
  /** Whether the player has chosen a league match rather than an open one. */
  league?: boolean;
};

/** The first answer of the queue. */
export type Queued = {
  /** null = the search never ends with a robot. */
  robotAfterSeconds: number | null;
  stadium: string;
  mode: MatchMode;
  fee: number;
  ticket: boolean;
};

/** Every message that the queue room sends. It receives none. */
export type QueueMessages = {
  queued: Queued;
  pairing: PairingView;
  matched: MatchedSeat;
  stopped: { error: ErrorReply };
};

/** The hub's messages about a challenge in the lobby. */
export type ChallengeMessages = {
  pairing: PairingView;
  paired: MatchedSeat;
};

/** Whom to challenge. A robot with only a seed was invented by the page, so a resident plays in its place. */
export type ChallengeTarget = { id: string } | { robotId: number } | { robotSeed: number };
