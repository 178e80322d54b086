import { eachStat, type StatKey, statBreakdown, statKeys } from '../../sim/player-stats.ts';
import { capOfStep, type LeagueRef, parseLeagueStep, uncapped } from '../competitions/leagues.ts';
import type { LockerStats } from '../items/locker.ts';
import type { Price, Wallet } from '../money/money.ts';
import type { Stats } from '../people/people.ts';

/** The value at which a skill's bar is full. */
export const TRAINING_STAT_MAX = uncapped;

/** How far a skill can be trained at a player's level. */
export const trainingCapOf = (level: number) => Math.min(50, 10 + level);

/** The price after the first training of a day, which is free: server/progress/training.ts knows which that is. */
export const trainingPrice: Price = { currency: 'cash', amount: 10 };

export type TrainingView = {
  stats: LockerStats;
  /** A training that has been paid. The player still has to keep or refuse its result. */
  offer?: { id: string; deltas: Stats } | null;
  price: Price;
  capped: Record<StatKey, boolean>;
  freeToday?: boolean;
  nextFreeAt?: number;
  nextCap?: { cap: number; level: number };
};

export const canTrain = ({ capped }: Pick<TrainingView, 'capped'>) => statKeys.some(skill => !capped[skill]);

/**
 * Each skill without gear, before and after the offered training. `keep`, `gain` and `loss` are parts of its bar.
 */
export const trainingRows = ({ stats: { base, trained, cap }, offer, capped }: TrainingView) =>
  statKeys.map(key => {
    const from = Math.round(base[key] + trained[key]);
    const delta = Math.round(offer?.deltas[key] ?? 0);
    const to = from + delta;
    const scale = Math.max(1, base[key] + cap[key], from, to);
    const [keep, gain, loss] = [Math.min(from, to), delta, -delta].map(part => Math.max(0, part) / scale);
    return { key, from, to, delta, keep, gain, loss, capped: capped[key] };
  });

export type TrainingRow = ReturnType<typeof trainingRows>[number];

export const sumOfDeltas = (rows: TrainingRow[]) => rows.reduce((sum, { delta }) => sum + delta, 0);

/** How much of each skill, with gear, counts in the player's league: now, and if they keep the training. */
export const trainingLeaguePreview = (view: TrainingView, league: LeagueRef) => {
  const step = league?.step ?? parseLeagueStep(league?.id) ?? 1;
  const cap = capOfStep(step, league?.statCap);
  const own = trainingRows(view);
  const [before, after] = (['from', 'to'] as const).map(moment =>
    statBreakdown(
      eachStat(skill => own[statKeys.indexOf(skill)][moment]),
      view.stats.gear,
      cap,
    ),
  );
  const rows = statKeys.map(key => ({
    key,
    now: before[key].effective,
    next: after[key].effective,
    diff: after[key].effective - before[key].effective,
    rawNow: before[key].raw,
    rawNext: after[key].raw,
    cappedNow: before[key].capped,
    cappedNext: after[key].capped,
  }));
  return { step, cap, rows };
};

export type LeaguePreview = ReturnType<typeof trainingLeaguePreview>;

export type TrainingCalls = {
  'GET /training': { answer: TrainingView };
  'POST /training/roll': { answer: { training: TrainingView; wallet: Wallet } };
  'POST /training/accept': { body: { offer: string; keep: boolean }; answer: { training: TrainingView } };
};
