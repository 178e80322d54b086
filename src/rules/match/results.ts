import type { BossExtra } from '../boss.ts';
import type { BadgeExtra, LegendExtra } from '../legend.ts';
import type { Score } from './messages.ts';
import type { KnockoutPlace, MatchMode, Side } from './seats.ts';

export type EndReason = 'normal' | 'quit' | 'tooLate' | 'noShow' | 'bothGone' | 'kicked' | 'admin' | 'afk';

/** Steps count from 0. */
export type Achievement = { id: string; step: number };

export type MatchResult = 'win' | 'loss' | 'draw' | 'void';

/** What one side takes from a match. All but the result may be missing, or follow a little later. */
export type PlayerMatchResult = {
  result: MatchResult;
  quit?: boolean;
  counts?: boolean;
  fee?: number;
  feeBack?: number;
  /** The whole prize. */
  gold?: number;
  xp?: number;
  trophies?: number;
  groupPlace?: { before: number | null; after: number | null };
  cupPoints?: number;
  clashStars?: number;
  streak?: { before: number; after: number; stadium?: string };
  toparena?: { change: number; score: number; streak: number; streakGold: number };
  levelUp?: { from: number; to: number; opened?: string | null; gold?: number; big?: boolean };
  /** `share` is the part of the prize that is left, 0 to 1. */
  rewardCut?: { reason: string; share: number };
  noTrophies?: string;
  ticketsLeft?: number;
  activity?: { today: number; next?: number | null };
  noCupPoints?: string;
  cupTicketsLeft?: number;
  cupPlace?: number | null;
  clashScore?: { us: number; them: number };
  headToHead?: { wins: number; losses: number; draws: number };
  tasksDone?: readonly unknown[];

  achievements?: readonly Achievement[];
  /** After the match. */
  progress?: { level: number; xp: number; levelStartXp: number; nextLevelXp: number };
};

/** What follows the end. A key that has been shown is never sent again. */
export type MatchExtra = Partial<PlayerMatchResult> & {
  clashGold?: number;
  fans?: number;
  boss?: BossExtra;
  legend?: LegendExtra;
  badge?: BadgeExtra;
};

/** The end of a match. */
export type MatchVerdict = {
  matchId: string;
  you: Side;
  mode: MatchMode;
  stadium: string;
  score: Score;
  counts: boolean;
  endReason: EndReason;
  flags?: 'voidBeforeKicks'[];
  knockout?: KnockoutPlace | null;
  funRoomId?: string;
  perPlayer: Record<Side, PlayerMatchResult>;
};

/** A rematch is played for twice the fee and prize, and so is the one after it. */
export const rematchStake = 2;

export type RematchState = {
  want: Record<Side, boolean>;
  /** Server time; 0 = no offer. */
  until: number;
  stake: number;
  /** The one who asked had lost. */
  revenge: boolean;
  ended?: 'started' | 'declined' | 'left' | 'noGold' | 'failed' | 'timeUp';
  by?: Side;
};

/** A finished match as a player's list holds it. */
export type FinishedMatch = {
  id: string;
  at: number;
  stadium: string;
  /** A robot has no id. */
  opponent: { id: string | null; name: string };
  result: MatchResult;
  score: { me: number; them: number };
  fee?: number;
  feeBack?: number;
  rewards: { gold: number; xp: number; trophies?: number | null; cupPoints?: number | null };
};
