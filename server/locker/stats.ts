import { itemStats } from '../../src/rules/items/stats.ts';
import type { LockerStats } from '../../src/rules/locker.ts';
import type { Stats } from '../../src/rules/people.ts';
import { statCapOf, trainingCapOf } from '../../src/rules/stat-caps.ts';
import { statBreakdown, trainingStep } from '../../src/sim/player-stats.ts';
import { type Copy, statsOfCopy } from './copies.ts';

const evenly = (each: number) => itemStats(each, each, each);

const sumOf = (all: Stats[]) =>
  all.reduce(
    (sum, one) => itemStats(sum.attack + one.attack, sum.curve + one.curve, sum.defence + one.defence),
    evenly(0),
  );

export const statsOf = (
  level: number,
  worn: Pick<Copy, 'item' | 'tier'>[],
  trained = evenly(0),
): LockerStats => {
  const gear = sumOf(worn.map(statsOfCopy));
  return { base: evenly(0), trained, gear, total: sumOf([trained, gear]), cap: evenly(trainingCapOf(level)) };
};

/** No stat counts for more than the league allows. */
export const countedStats = (level: number, { trained, gear }: LockerStats): Stats => {
  const { attack, curve, defence } = statBreakdown(
    trained,
    gear,
    statCapOf(trainingStep({ level, trained })),
  );
  return itemStats(attack.effective, curve.effective, defence.effective);
};
