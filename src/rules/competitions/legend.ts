// The Legend Match: a famous final is played again, against one of its heroes.
import type { MatchedSeat } from '../match/seats.ts';
import type { Reward } from '../money/rewards.ts';
import type { ChancePlace } from '../money/wheels.ts';
import type { Stats } from '../people/people.ts';

export const legendRules = { price: 7, maxBadges: 14, level: 60, rematchCash: 10, rematchMs: 60_000 };

export type LegendTeam = {
  id: string;
  name: string;
  kit: string | null;
  owned: boolean;
  worn: boolean;
  legend: { level: number; stats: Stats };
};

export type LegendRematch = { team: string; cash: number; until: number };

export type LegendView = {
  final: { title: string; year: number; text: string; endsAt: number; teams: LegendTeam[] };
  mustWear: boolean;
  badges: number;
  price: number;
  maxBadges?: number;
  rematch: LegendRematch | null;
  match: { fee: number };
};

/** What the server adds to the result of a Legend Match. */
export type LegendExtra = {
  won: boolean;
  practice: boolean;
  /** `place` is the winning place in `places`. */
  wheel?: { places: ChancePlace[]; place: number; reward: Reward; copy?: string };
  /** How many laurels the player has won. */
  laurel?: number;
  rematch?: LegendRematch;
};

export type BadgeExtra = { before: number; after: number; max?: number; how: string; from?: string };

export type LegendCalls = {
  'GET /legend': { answer: LegendView };
  'POST /legend/play': { body: { team: string; practice?: true; rematch?: true }; answer: MatchedSeat };
};
