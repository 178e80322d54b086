/*
 * Adds up and rescales three stats; rescaling hands the new total to `splitByLargestRemainder`,
 * except that stats with a sum of zero or less have no proportions to keep and become all zeros.
 */
import { splitByLargestRemainder } from '../../sim/player-stats.ts';
import type { PlayerStats } from '../../sim/stat-curves.ts';

export type ItemStats = PlayerStats;

export const itemStats = (attack: number, curve: number, defence: number): ItemStats => ({
  attack,
  curve,
  defence,
});

export const statTotal = ({ attack, curve, defence }: ItemStats): number => attack + curve + defence;

/** Changes the sum of some stats and keeps their proportions. */
export const rescaleStats = (stats: ItemStats, total: number): ItemStats =>
  statTotal(stats) > 0 ? splitByLargestRemainder(stats, total) : itemStats(0, 0, 0);
