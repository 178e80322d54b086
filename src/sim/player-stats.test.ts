/*
 * Pins how stats are rounded, shared out, capped and combined with gear, and which league step
 * they lead to, mostly in tables of worked cases.
 */
import { expect, test } from 'vitest';
import {
  clampStat,
  effectiveStats,
  type PlayerStats,
  splitByLargestRemainder,
  statBreakdown,
  trainingStep,
} from './index.ts';

const stats = (attack: number, curve: number, defence: number): PlayerStats => ({ attack, curve, defence });
const profile = { gearFloor: 12, gearFullCap: 24, gearOverflowScale: 0.45, gearMax: 48, totalCeiling: 175 };

test('stats are whole and at most 150', () => {
  expect([150.5, -3, 2.5, Number.NaN].map(clampStat)).toEqual([150, 0, 3, 0]);
});

// 10, 20, 30 over 7 gives 1.17, 2.33 and 3.5; the unit left after rounding down goes to the
// largest remainder. Equal remainders favour attack, and negative weights count as 0.
test.each([
  [stats(10, 20, 30), 7, stats(1, 2, 4)],
  [stats(0, 0, 0), 7, stats(3, 2, 2)],
  [stats(5, -9, 5), 4, stats(2, 0, 2)],
  [stats(1, 1, 1), -2, stats(0, 0, 0)],
])('%o share out %s', (weights, total, expected) => {
  expect(splitByLargestRemainder(weights, total)).toEqual(expected);
});

test.each([
  [150, 150],
  [undefined, 150],
  [40, 40],
  [0, 0],
])('under cap %s a stat of 160 counts as %s', (cap, effective) => {
  const { attack } = statBreakdown(stats(120, 0, 0), stats(40, 0, 0), cap);
  expect(attack).toEqual({ raw: 160, effective, capped: true, cap: effective });
});

// Gear of 44 counts 24 + 20 × 0.45 = 33. Training of 190 is scaled to 175 and its gear ignored. In
// the last row only 5 points of room remain, split 3 and 2.
test.each([
  ['a stat cap', { statCap: 40 }, stats(30, 30, 30), stats(15, 15, 15), stats(40, 40, 40)],
  ['little gear lifted to the floor', {}, stats(20, 20, 20), stats(5, 0, 0), stats(32, 20, 20)],
  ['no gear, the floor spread evenly', {}, stats(20, 20, 20), stats(0, 0, 0), stats(24, 24, 24)],
  ['much gear counting less', {}, stats(20, 20, 20), stats(44, 0, 0), stats(53, 20, 20)],
  ['training above the ceiling', {}, stats(100, 50, 40), stats(9, 9, 9), stats(92, 46, 37)],
  ['gear that fills the room left', {}, stats(60, 60, 50), stats(10, 10, 0), stats(63, 62, 50)],
])('%s', (_, rules, trained, gear, expected) => {
  expect(effectiveStats(trained, gear, { ...profile, ...rules })).toEqual(expected);
});

// The level sets the band and strength picks within it: a curve of 52 alone counts 52 − 6 = 46,
// step 6.
test.each([
  [30, stats(45, 40, 41), 4],
  [30, stats(50, 50, 50), 6],
  [15, stats(30, 30, 30), 2],
  [45, undefined, 7],
  [8, stats(99, 99, 99), 1],
  [Number.NaN, undefined, 1],
  [27, { attack: Number.NaN, curve: 52 }, 6],
])('level %s with %o belongs to league step %s', (level, trained, step) => {
  expect(trainingStep({ level, trained })).toBe(step);
});
