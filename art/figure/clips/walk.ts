/*
 * Turns a way over the ground and a list of foot stands into the keys of a walk. `steps` lays out
 * the stands: two to start from, then one for each step, with the sides alternating. `walk` runs a
 * curve through the corners, takes hips keys from it and hands the same curve and stands to
 * `footKeys`, so hips and feet must use one clock.
 */
import { curveAt } from '../../tools/curve.ts';
import { footKeys, type Stand } from '../gait.ts';
import type { MoveKey } from '../move.ts';
import { at } from './gestures.ts';

/** Walks along a way that is given by its corners. Returns the keys of hips and feet. */
export const walk = (
  way: [t: number, x: number, z: number][],
  stands: Stand[],
  { height = 0.715, lift = 0.1, bob = 0.018 } = {},
): MoveKey[] => {
  const keys = way.map(([t, ...value]) => ({ t, value }));
  const pathAt = (t: number) => curveAt(keys, t) as [number, number];
  const headingAt = (t: number) => {
    const [a, b] = [pathAt(t - 0.06), pathAt(t + 0.06)];
    return Math.hypot(b[0] - a[0], b[1] - a[1]) < 0.015
      ? 0
      : (Math.atan2(b[0] - a[0], b[1] - a[1]) * 180) / Math.PI;
  };
  const [start, end] = [way[0][0], way[way.length - 1][0]];
  const hips: MoveKey[] = [];
  // The small extra keeps the last key when the sum of many 0.1 steps ends a hair past `end`.
  for (let t = start; t <= end + 1e-6; t += 0.1) {
    // With just one foot down the hips ride higher: 0.715 + 0.018 = 0.733.
    const carrying = stands.filter(stand => stand.from <= t && stand.to >= t).length;
    const [x, z] = pathAt(t);
    hips.push(at(t, { hips: [x, height + (carrying === 1 ? bob : 0), z] }));
  }
  return [...hips, ...footKeys({ pathAt, headingAt, stands, lift, wide: 0.1 })];
};

export const steps = (
  from: number,
  count: number,
  pace: number,
  first: 'L' | 'R' = 'L',
  till = 9,
): Stand[] => {
  const other = first === 'L' ? 'R' : 'L';
  const stands: Stand[] = [
    { side: first, from: 0, to: from },
    { side: other, from: 0, to: from + pace * 0.9 },
  ];
  for (let n = 0; n < count; n++) {
    // With `from` 0.5 and `pace` 0.5 the first step stands from 0.9 to 1.525 and the second lands
    // at 1.4, so both feet are down for 0.125 s. The last two steps stand until `till`.
    const start = from + (n + 0.8) * pace;
    stands.push({
      side: n % 2 ? other : first,
      from: start,
      to: n >= count - 2 ? till : start + pace * 1.25,
    });
  }
  return stands;
};
