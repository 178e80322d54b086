import type { MatchedSeat } from '../match/seats.ts';
import type { Reward } from '../money/rewards.ts';
import type { ShirtMark, Stats } from '../people/people.ts';
import type { ErrorReply } from '../refusals.ts';

export type BossFigure = {
  name: string;
  level: number;
  stats: Stats;
  outfit: string[];
  shirt?: ShirtMark;
  body?: { girl: boolean; skin: number };
};

/** The levels of the ladder's first and last boss. The others lie evenly between them. */
export const bossLevels = { first: 2, last: 60 };

/** A boss with their prize. `step` counts from 1. */
export type BossStep = { id: string; step: number; figure: BossFigure; prize: Reward };

/** The opponent whom a player has to beat next: first the Coach, then one boss after another. */
export type BossView = {
  coach: { name: string; level: number; prize: Reward };
  of: number;
  beaten: number;
  match: { fee: number; stadium: string };
} & ({ kind: 'boss'; boss: BossStep } | { kind: 'coach' | 'done' });

export type BossLadder = { steps: BossStep[] };

/** What the server adds to the result of a match against a boss. */
export type BossExtra = {
  won: boolean;
  step: number;
  next: number | 'done';
  paid: Reward;
  fans: number;
  slayer?: { armbands: number };
};

export type BossCalls = {
  'GET /boss': { answer: BossView };
  'GET /boss/ladder': { answer: BossLadder };
  'POST /boss/challenge': { answer: MatchedSeat };
};

export type BossLadderRow = {
  /** 0 stands for the Coach. */
  step: number;
  name: string;
  level: number;
  state: 'done' | 'now' | 'later';
  last: boolean;
  prize: Reward;
};

export const bossLadderSteps = (
  { kind, coach, beaten }: BossView,
  steps: readonly BossStep[],
): BossLadderRow[] => {
  const stateOf = (step: number) => {
    if (step <= beaten) return 'done';
    return kind !== 'coach' && step === beaten + 1 ? 'now' : 'later';
  };
  const bosses = steps
    .toSorted((a, b) => a.step - b.step)
    .map(({ step, figure: { name, level }, prize }, place): BossLadderRow => {
      return { step, name, level, state: stateOf(step), last: place === steps.length - 1, prize };
    });
  return [{ step: 0, ...coach, state: kind === 'coach' ? 'now' : 'done', last: false }, ...bosses];
};

const stripLength = 5;

/** The few rows around the next opponent, and the number of steps that follow them. */
export const ladderWindow = (rows: readonly BossLadderRow[], of: number) => {
  const start = Math.max(0, rows.findIndex(({ state }) => state === 'now') - 1);
  const shown = rows.slice(start, start + stripLength);
  return { shown, more: Math.max(0, of + 1 - start - shown.length) };
};

export const bossLadderStep = (ladder: BossLadder | null, step: number) =>
  ladder?.steps.find(one => one.step === step) ?? null;

export const bossChallengeError = (refusal: ErrorReply | null) => {
  if (refusal?.error === 'insufficient' && refusal.currency === 'gold') return 'gold';
  if (refusal?.error === 'tutorialCoach') return 'coach';
  return refusal?.error === 'ladderDone' ? 'done' : 'other';
};

/** The money in a boss's prize. A prize is either items or one kind of money. */
export const prizeMoney = (prize: Reward | null) => {
  if (!prize || prize.items?.length) return null;
  const money = (['gold', 'cash', 'chips', 'coupons', 'keys'] as const).find(kind => (prize[kind] ?? 0) > 0);
  return money ? { money, amount: prize[money]! } : null;
};

/** How many of its item a prize holds; null for a single one, which is shown without a number. */
export const prizeItemCount = (prize: Reward | null) => {
  const count = prize?.items?.[0]?.count ?? 1;
  return count > 1 ? count : null;
};

export const hasBossPrize = (prize: Reward | null) => Boolean(prize?.items?.length || prizeMoney(prize));
