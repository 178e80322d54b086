import type { BossExtra } from '../competitions/boss.ts';
import type { BadgeExtra, LegendExtra } from '../competitions/legend.ts';
import type { Score } from './messages.ts';
import type { KnockoutPlace, MatchMode, Side } from './seats.ts';

export type EndReason = 'normal' | 'quit' | 'tooLate' | 'noShow' | 'bothGone' | 'kicked' | 'admin' | 'afk';

/** A step that was reached. Steps count from 0. */
export type Achievement = { id: string; step: number };

export type MatchResult = 'win' | 'loss' | 'draw' | 'void';

/** What a match brings one side. Everything except the result may be missing, or arrive a little later. */
export type PlayerMatchResult = {
  result: MatchResult;
  quit?: boolean;
  counts?: boolean;
  fee?: number;
  feeBack?: number;
  /** The whole prize, not only the profit. */
  gold?: number;
  xp?: number;
  /** Medals. */
  trophies?: number;
  groupPlace?: { before: number | null; after: number | null };
  cupPoints?: number;
  clashStars?: number;
  streak?: { before: number; after: number; stadium?: string };
  toparena?: { change: number; score: number; streak: number; streakGold: number };
  levelUp?: { from: number; to: number; opened?: string | null; gold?: number; big?: boolean };
  /** `share` is the part of the prize that the player still gets, from 0 to 1. */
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
  /** The player's level and XP after the match. */
  progress?: { level: number; xp: number; levelStartXp: number; nextLevelXp: number };
};

/** What the server sends after the end. No field is sent twice. */
export type MatchExtra = Partial<PlayerMatchResult> & {
  clashGold?: number;
  fans?: number;
  boss?: BossExtra;
  legend?: LegendExtra;
  badge?: BadgeExtra;
};

/** The server's verdict on a match: the message that ends it. */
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

/** A rematch has twice the fee and the prize of a first match. Further rematches have the same. */
export const rematchStake = 2;

export type RematchState = {
  want: Record<Side, boolean>;
  /** Server time; 0 = there is no offer. How long one stands, server/play/rematch.ts says. */
  until: number;
  stake: number;
  /** What it costs the player who reads this, in gold. */
  fee: number;
  /** Whether it costs them a ticket in its place. */
  ticket: boolean;
  /** These two have met so often today that a win brings nothing but what the winner has put in. */
  onlyEntryBack?: true;
  /** Whether the player who asked for the rematch has lost. */
  revenge: boolean;
  ended?: 'started' | 'declined' | 'left' | 'noGold' | 'failed' | 'timeUp';
  by?: Side;
};

/** A finished match in a player's list. */
export type FinishedMatch = {
  id: string;
  at: number;
  stadium: string;
  /** null for a robot. */
  opponent: { id: string | null; name: string };
  result: MatchResult;
  score: { me: number; them: number };
  fee?: number;
  feeBack?: number;
  rewards: { gold: number; xp: number; trophies?: number | null; cupPoints?: number | null };
};
