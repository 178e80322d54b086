import { numberOr } from '../base/loose-numbers.ts';
import { clamp, roundHalfUp } from '../base/numbers.ts';
import type { PlayerStats } from './stat-curves.ts';

const statLimit = 150;

/** How much a player's stats may count in a league. */
export type StatProfile = {
  /** The most that one stat may count; without it the gear budget and the total ceiling hold. */
  statCap?: number | null;
  totalCeiling: number;
  gearFloor: number;
  gearFullCap: number;
  gearOverflowScale: number;
  gearMax: number;
};

export type StatLine = { raw: number; effective: number; capped: boolean; cap: number };

export const clampStat = (value: number): number => clamp(roundHalfUp(value), 0, statLimit);

/** In the order in which pages list them. */
export const statKeys = ['attack', 'defence', 'curve'] as const satisfies (keyof PlayerStats)[];
export type StatKey = (typeof statKeys)[number];

/** A record with a value for each stat: `eachStat(stat => trained[stat] + gear[stat])`. */
export const eachStat = <Value>(value: (stat: StatKey) => Value): Record<StatKey, Value> => ({
  attack: value('attack'),
  curve: value('curve'),
  defence: value('defence'),
});

const sum = ({ attack, curve, defence }: PlayerStats): number => attack + curve + defence;

export const clampStats = (stats: PlayerStats): PlayerStats => eachStat(stat => clampStat(stats[stat]));

/** Shares out a whole number in proportion to the weights, evenly when there are none. */
export const splitByLargestRemainder = (weights: PlayerStats, total: number): PlayerStats => {
  const units = Math.max(0, roundHalfUp(total));
  const positive = eachStat(stat => Math.max(0, weights[stat]));
  const weight = sum(positive);
  const shares = eachStat(stat => (weight > 0 ? (positive[stat] * units) / weight : units / 3));
  const result = eachStat(stat => Math.floor(shares[stat]));
  const byRemainder = (['attack', 'curve', 'defence'] as const).toSorted(
    (a, b) => shares[b] - result[b] - (shares[a] - result[a]),
  );
  for (const stat of byRemainder.slice(0, units - sum(result))) result[stat] += 1;
  return result;
};

/** Each stat with and without the cap, for screens that show what a league cuts off. */
export const statBreakdown = (
  trained: PlayerStats,
  gear: PlayerStats,
  cap?: number | null,
): Record<keyof PlayerStats, StatLine> => {
  const limit = cap == null ? statLimit : clampStat(cap);
  return eachStat(stat => {
    const raw = roundHalfUp(Math.max(0, trained[stat]) + Math.max(0, gear[stat]));
    const effective = Math.min(limit, raw);
    return { raw, effective, capped: raw > effective, cap: limit };
  });
};

/** The stats that count in a league. */
export const effectiveStats = (
  trained: PlayerStats,
  gear: PlayerStats,
  profile: StatProfile,
): PlayerStats => {
  if (profile.statCap != null) {
    const lines = statBreakdown(trained, gear, profile.statCap);
    return eachStat(stat => lines[stat].effective);
  }
  const own = clampStats(trained);
  const room = profile.totalCeiling - sum(own);
  if (room < 0) return clampStats(splitByLargestRemainder(own, profile.totalCeiling));

  const worn = eachStat(stat => Math.max(0, gear[stat]));
  let counted = splitByLargestRemainder(worn, gearBudget(sum(worn), profile));
  if (sum(counted) > room) counted = splitByLargestRemainder(counted, room);
  return clampStats(eachStat(stat => own[stat] + counted[stat]));
};

/** Little gear is lifted to the floor, much gear counts less and less. */
const gearBudget = (worn: number, profile: StatProfile): number => {
  const { gearFloor, gearFullCap, gearOverflowScale, gearMax } = profile;
  if (worn < gearFloor) return gearFloor;
  if (worn <= gearFullCap) return worn;
  return Math.min(gearMax, gearFullCap + roundHalfUp((worn - gearFullCap) * gearOverflowScale));
};

const leagueBands = [
  { fromLevel: 40, lowest: 7, highest: 7 },
  { fromLevel: 26, lowest: 4, highest: 6 },
  { fromLevel: 11, lowest: 2, highest: 3 },
  { fromLevel: 1, lowest: 1, highest: 1 },
];

const strengthSteps = [
  { from: 49, step: 7 },
  { from: 46, step: 6 },
  { from: 43, step: 5 },
  { from: 39, step: 4 },
  { from: 32, step: 3 },
  { from: 22, step: 2 },
  { from: 0, step: 1 },
];

/** The league step, 1 to 7, that a player of this level and training belongs to. */
export const trainingStep = ({
  level,
  trained,
}: {
  level?: number | null;
  trained?: Partial<PlayerStats> | null;
}): number => {
  const counted = Math.max(1, Math.floor(numberOr(level, 1)));
  const band = leagueBands.find(({ fromLevel }) => counted >= fromLevel)!;
  return clamp(trained ? strengthStep(trained) : 1, band.lowest, band.highest);
};

const strengthStep = (trained: Partial<PlayerStats>): number => {
  const stats = eachStat(stat => Math.max(0, numberOr(trained[stat], 0)));
  const mean = sum(stats) / 3;
  const strength = Math.max(mean, Math.max(stats.attack, stats.curve, stats.defence) - 6);
  return strengthSteps.find(({ from }) => strength >= from)!.step;
};
