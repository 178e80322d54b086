import type { CupRewardTable } from '../items/cup-rewards.ts';
import { defaultTierBands } from '../items/tiers.ts';
import type { KnockoutPlace, MatchedSeat } from '../match/seats.ts';
import { mostMissedShots } from '../match/shootout.ts';
import type { Wallet } from '../money/money.ts';
import type { KnockoutNotice } from '../people/hub.ts';

export const knockoutMinLevel = 20;

export const knockoutRules = {
  entryCash: 50,
  checkInSeconds: 60,
  searchSeconds: 900,
  blockExternalBeforeSeconds: 180,
  callSeconds: 30,
  afkConsecutiveMissedShots: mostMissedShots,
  kicksEach: 3,
  /** Only said on the page: matches always have their items. */
  itemsOn: true,
  bracketSize: 8,
  tiers: defaultTierBands,
};
export type KnockoutRules = typeof knockoutRules & { prizes?: CupRewardTable };

/** What a player's record says about the tournament that they are in. */
export type ActiveKnockout = {
  id: string;
  state: 'searching' | 'checkin' | 'playing' | 'break' | 'finished' | 'paid' | 'cancelled';
  round: number;
  totalRounds: number;
  /** `startsAt` is when the tournament is drawn, `nextAt` when the next round begins. */
  startsAt?: number;
  nextAt?: number;
  humans?: number;
  size?: number;
  myReady?: boolean;
  /** Unless it is `in`, the tournament goes on without the player. */
  myState?: 'in' | 'out' | 'walkover' | 'dropped' | null;
};

export type KnockoutMatch = {
  id: string;
  /** From 1. The winners of slots 2k and 2k + 1 meet in slot k of the next round. */
  round: number;
  slot: number;
  seatA: string | null;
  seatB: string | null;
  scoreA: number;
  scoreB: number;
  state: 'waiting' | 'calling' | 'playing' | 'done';
  winnerSeat: string | null;
  endReason?: 'bye' | 'afk' | 'walkover' | 'noShow' | 'tooLate' | 'quit' | 'bothGone';
  watchable: boolean;
  watchPlayer: string | null;
  callUntil: number;
};

export type KnockoutEntry = {
  seatId: string;
  player: string;
  name: string;
  nation: string | null;
  anonymous: boolean;
  ready: boolean;
};

type Tier = { tier: number; tierMin: number; tierMax: number | null };

export type KnockoutBracket = ActiveKnockout &
  Tier & {
    size: number;
    humanCount: number;
    startsAt: number;
    /** Until then a player can withdraw. */
    lockAt: number;
    entries: KnockoutEntry[];
    matches: KnockoutMatch[];
    mySeatId: string | null;
    myState: 'in' | 'out' | 'walkover' | 'dropped' | null;
    myReady: boolean;
    myPlace: number | null;
    myPrize?: { cash: number };
    championName?: string;
    rules: KnockoutRules;
  };

export type TierSummary = { state: string; humans: number; size: number; startsAt?: number };

export type KnockoutOverview = {
  open: boolean;
  locked: boolean;
  minLevel: number;
  cooldownUntil?: number;
  tierSummary?: TierSummary;
  recent: (Tier & {
    id: string;
    place: number | null;
    prizeCash: number;
    size: number;
    championName?: string;
  })[];
  active: KnockoutBracket | null;
  rules: KnockoutRules;
};

export type KnockoutSeat = MatchedSeat & { knockout: KnockoutPlace & { bracketId: string; matchId: string } };

export type KnockoutCall =
  | { kind: 'checkin'; bracketId: string; until: number }
  | (KnockoutPlace & {
      kind: 'match';
      bracketId: string;
      matchId: string;
      until: number;
      opponent: { name: string; level: number; nation: string | null };
      matched: KnockoutSeat;
    });

export type KnockoutCalls = {
  'GET /knockout': { answer: KnockoutOverview };
  'GET /knockout/:id': { answer: { bracket: KnockoutBracket } };
  'POST /knockout/join': { answer: { wallet?: Wallet; repeat?: boolean; bracket: KnockoutBracket } };
  'POST /knockout/leave': { answer: { wallet?: Wallet; repeat?: boolean; refundedCash: number } };
  'POST /knockout/ready': { body: { bracketId: string }; answer: { bracket: KnockoutBracket } };
  'POST /knockout/join-match': {
    body: { bracketId: string; matchId: string };
    answer: { matched: KnockoutSeat };
  };
};

export type KnockoutMessages = {
  knockoutState: { bracket: KnockoutBracket };
  knockoutCall: KnockoutCall;
  /** Another form of the same message. This game's own server sends it as a `notice`. */
  knockoutNotice: KnockoutNotice;
};
