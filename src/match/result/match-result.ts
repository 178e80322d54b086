import type {
  MatchVerdict as PlainVerdict,
  PlayerMatchResult as SideResult,
} from '../../net/match/messages.ts';

type Places = { before: number | null; after: number | null };

export type Achievement = { id: string; step: number };

/** What one side takes from a match. All but the result may be missing, or follow a little later. */
export type PlayerMatchResult = SideResult & {
  fee?: number;
  feeBack?: number;
  gold?: number;
  xp?: number;
  trophies?: number;
  groupPlace?: Places;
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
  /** Steps count from 0. */
  achievements?: readonly Achievement[];
  progress?: { level: number; xp: number; levelStartXp: number; nextLevelXp: number };
};

export type MatchExtra = Partial<PlayerMatchResult> & { clashGold?: number; fans?: number };

export type KnockoutPlace = { round: number; totalRounds: number };

export type MatchVerdict = Omit<PlainVerdict, 'perPlayer'> & {
  perPlayer: Record<'home' | 'away', PlayerMatchResult>;
  knockout?: KnockoutPlace | null;
};

/** A finished match as the list of matches holds it. */
export type FinishedMatch = {
  result: PlayerMatchResult['result'];
  score: { me: number; them: number };
  fee?: number;
  feeBack?: number;
  rewards: { gold: number; xp: number; trophies?: number | null; cupPoints?: number | null };
};
