import type { Celebration, FunSetup, KickItem, Marks, RoundResult, Score, Wind } from './messages.ts';
import type { SeatPlayer, Side, Slot } from './seats.ts';

export type WatchSeat = Pick<SeatPlayer, 'id' | 'name' | 'nation' | 'level' | 'outfit' | 'look'>;

type KickSlots = { shooterSlot?: Slot; keeperSlot?: Slot };

/** Who plays and how it stands, at the moment that somebody begins to look on. */
export type WatchOpening = Wind &
  KickSlots & {
    matchId: string;
    stadium: string;
    stadiumModel?: string;
    seats: Record<Side, WatchSeat>;
    rosters?: Record<Side, (WatchSeat | null)[]>;
    first: Side;
    /** null between kicks. */
    shooter: Side | null;
    kick: number;
    suddenDeath: boolean;
    kicksEach: number;
    score: Score;
    marks: Marks;
    fun?: Pick<FunSetup, 'variant'>;
  };

/** `score` is that before the kick. */
export type WatchRound = Wind &
  KickSlots & { kick: number; round: number; shooter: Side; suddenDeath: boolean; score: Score };

export type WatchKick = KickSlots &
  Omit<RoundResult, 'woodwork' | 'timeUpSlip' | 'lazy'> & { items?: KickItem[] };

export type WatchCelebration = Celebration;

export type WatchPlayerEmoji = { id: number; side: Side; name?: string };

export type WatchPeer = { side: Side; state: 'away' | 'back' | 'gone'; seconds?: number; slot?: Slot };

/** `why`: 'normal', 'void', or how a player lost without playing on. */
export type WatchOver = { why: string; score: Score; winner: Side | null };

export type RecordedEvent =
  | { t: 'round'; msg: WatchRound }
  | { t: 'kick'; msg: WatchKick }
  | { t: 'celebration'; msg: WatchCelebration }
  | { t: 'playerEmoji'; msg: WatchPlayerEmoji };

/** What those who look on are told as it happens: all that is recorded, and what only matters then. */
export type LiveEvent = RecordedEvent | { t: 'peer'; msg: WatchPeer } | { t: 'over'; msg: WatchOver };

/** A whole match, to be watched again. */
export type Recording = { welcome: WatchOpening; events: RecordedEvent[]; over: WatchOver };
