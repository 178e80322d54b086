import type { ActiveKnockout } from '../competitions/knockout.ts';
import type { Wallet } from '../money/money.ts';
import type { Progress } from '../progress/levels.ts';

/**
 * The signed-in player as the server sees them. Only `id`, `name` and `level` are always there; where another
 * field is missing, its button is hidden. All times are the server's.
 */
export type MeRecord = {
  id: string;
  name: string;
  level: number;
  nation: string | null;
  /** Missing for a guest. */
  account?: { username: string };
  /** The next change of name is free. */
  nameFree?: boolean;
  nameChangeAt?: number;
  friendRequests?: number;
  wallet?: Wallet;
  progress?: Progress;

  homeStadium?: string;
  streaks?: Record<string, { now: number }>;
  toparena?: { stadium: string; streak: number };
  fans?: { now: number };
  trophies?: number;
  team?: { id: string; name: string } | null;
  passBadges?: string[];
  league?: {
    id: string;
    step: number;
    name: string;
    stadium: string;
    statCap?: number;
    minLeague?: number;
    highestLeague?: number;
    medals?: number;
    points?: number;
    ticketsLeft?: number;
    nextTicketsAt?: number;
  };
  training?: { freeToday: boolean; nextFreeAt: number; canTrain: boolean };
  tutorial?: { locked: boolean; reward: { gold: number } };

  badges?: { inbox: number; tasks: number; achievements: number; daily: boolean };
  pass?: { tier: number; tiers: number; claimable: number; theme: string | null };
  cup?: {
    name: string;
    cupModel: number | null;
    state: 'announced' | 'running' | 'over' | 'paid';
    startsAt: number;
    endsAt: number;
    joined: boolean;
    ticketsLeft: number;
  };
  knockout?: {
    active?: ActiveKnockout;
    tierSummary?: { state: string; humans: number; size: number };
  };
  champions?: { phase: 'pool' | 'bets' | 'final' | 'over'; phaseEndsAt: number };
  wheel?: { freeReady: boolean; nextAt: number; periodEndsAt: number };
  bet?: { openCount: number; endsAt: number };
  legend?: { rematchUntil: number; nextAt: number };
};
