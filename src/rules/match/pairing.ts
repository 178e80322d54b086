// Two players are shown to each other before their match, and may still withdraw.
import type { ErrorReply } from '../refusals.ts';
import type { MatchMode, SeatPlayer } from './seats.ts';

export const pairingTiming = {
  /** The camera's flight, before the countdown begins. */
  flightMs: 2000,
  countMs: 5000,
  /** At the end of the countdown nobody can withdraw any more. */
  runLockMs: 2000,
};

export const pairingMoments = (now: number) => {
  const countFrom = now + pairingTiming.flightMs;
  const endsAt = countFrom + pairingTiming.countMs;
  return { countFrom, runUntil: endsAt - pairingTiming.runLockMs, endsAt };
};

/** Two players who were paired, as one of them sees it. All times are the server's. */
export type PairingView = {
  id: string;
  kind: 'play' | 'challenge';
  stadium: string;
  mode: MatchMode;
  counts: boolean;
  fee: number;
  prize: number;
  /** If the opponent leaves in the first half, the player only gets back what they have put in. */
  walkoverPaysNothing?: boolean;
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
