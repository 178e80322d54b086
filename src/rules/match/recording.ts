import type { Celebration, FunSetup, KickItem, Marks, RoundResult, Score, Wind } from './messages.ts';
import type { SeatPlayer, Side, Slot } from './seats.ts';

export type WatchSeat = Pick<SeatPlayer, 'id' | 'robotId' | 'name' | 'nation' | 'level' | 'outfit' | 'look'>;

type KickSlots = { shooterSlot?: Slot; keeperSlot?: Slot };

/** The players and the state of the match at the moment when somebody begins to watch. */
export type WatchOpening = Wind &
  KickSlots & {
    matchId: string;
    stadium: string;
    stadiumModel?: string;
    seats: Record<Side, WatchSeat>;
    rosters?: Record<Side, (WatchSeat | null)[]>;
    first: Side;
    /** null between two kicks. */
    shooter: Side | null;
    kick: number;
    suddenDeath: boolean;
    kicksEach: number;
    score: Score;
    marks: Marks;
    fun?: Pick<FunSetup, 'variant'>;
  };

/** `score` is the score before this kick. */
export type WatchRound = Wind &
  KickSlots & { kick: number; round: number; shooter: Side; suddenDeath: boolean; score: Score };

export type WatchKick = KickSlots &
  Omit<RoundResult, 'woodwork' | 'timeUpSlip' | 'lazy'> & { items?: KickItem[] };

export type WatchCelebration = Celebration;

export type WatchPlayerEmoji = { id: number; side: Side; name?: string };

export type WatchPeer = { side: Side; state: 'away' | 'back' | 'gone'; seconds?: number; slot?: Slot };

/** `why` is 'normal' or 'void', or says how a player lost without playing to the end. */
export type WatchOver = { why: string; score: Score; winner: Side | null };

export type RecordedEvent =
  | { t: 'round'; msg: WatchRound }
  | { t: 'kick'; msg: WatchKick }
  | { t: 'celebration'; msg: WatchCelebration }
  | { t: 'playerEmoji'; msg: WatchPlayerEmoji };

/** What spectators are told during a match: everything that is recorded, and news that matters only then. */
export type MatchEvent = RecordedEvent | { t: 'peer'; msg: WatchPeer } | { t: 'over'; msg: WatchOver };

/** A whole match, which can be watched again. */
export type Recording = { welcome: WatchOpening; events: RecordedEvent[]; over: WatchOver };
