import type { Look } from '../people.ts';
import type { ErrorReply } from '../refusals.ts';
import type { Side } from '../shootout.ts';

export { type Side, sideOfSeat as sideOfSlot, swapSide } from '../shootout.ts';

/** A place in a side: the first is all that one against one has. */
export type Slot = `${Side}:${0 | 1}`;

export const sides = ['home', 'away'] as const;

export type MatchMode =
  'normal' | 'league' | 'friendly' | 'cup' | 'clash' | 'knockout' | 'coach' | 'boss' | 'legend' | 'fun';

/** Screens know the Coach by exactly this name. */
export const coachName = 'Coach';

/** Somebody in a match, as everybody in it sees him. */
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

export type KnockoutPlace = { round: number; totalRounds: number };

/** A reserved place in a match room. */
export type MatchedSeat = {
  /** Handed back whole, once. */
  reservation: object;
  you: Side;
  me: SeatPlayer;
  opponent: SeatPlayer;
  stadium: string;
  mode: MatchMode;
  /** Gold, at stake 1. */
  prize: number;
  fee: number;
  /** A league or cup ticket pays in place of the fee. */
  ticket: boolean;
  knockout?: KnockoutPlace & { matchId: string; bracketId: string };
  /** The pairing that this seat ends. */
  pairing?: string;
};

export type QueueOptions = {
  stadium: string;
  mode: MatchMode;
  /** Width over height of the screen. */
  aspect: number;
  version: string;
  /** The player's screen can show a pairing. */
  pairing?: true;
  /** His choice between a league match and an open one. */
  league?: boolean;
};

/** The queue's first answer. */
export type Queued = {
  /** null = no robot will come. */
  robotAfterSeconds: number | null;
  stadium: string;
  mode: MatchMode;
  fee: number;
  ticket: boolean;
};

export const pairingTiming = {
  /** The camera's flight, before the count begins. */
  flightMs: 2000,
  countMs: 5000,
  /** Nobody withdraws in the count's last moments. */
  runLockMs: 2000,
};

export const pairingMoments = (now: number) => {
  const countFrom = now + pairingTiming.flightMs;
  const endsAt = countFrom + pairingTiming.countMs;
  return { countFrom, runUntil: endsAt - pairingTiming.runLockMs, endsAt };
};

/** Two who have been paired, as one of them sees it. Moments are server time. */
export type PairingView = {
  id: string;
  kind: 'play' | 'challenge';
  stadium: string;
  mode: MatchMode;
  counts: boolean;
  fee: number;
  prize: number;
  me: SeatPlayer;
  opponent: SeatPlayer;
  state: 'pairing' | 'started' | 'ran' | 'calledOff';
  countFrom: number;
  runUntil: number;
  endsAt: number;
  fight: { me: boolean; opponent: boolean };
  ranBy?: 'opponent' | 'me';
  reason?: ErrorReply;
};

/** What the queue room says; it hears nothing. */
export type QueueMessages = {
  queued: Queued;
  pairing: PairingView;
  matched: MatchedSeat;
  stopped: { error: ErrorReply };
};

/** What the hub says of a lobby challenge. */
export type ChallengeMessages = {
  pairing: PairingView;
  paired: MatchedSeat;
};

/** A robot with only a seed was made up by the page: a resident plays in its place. */
export type ChallengeTarget = { id: string } | { robotId: number } | { robotSeed: number };
