/*
 * Checks the net's movement on three vertices and four frames, few enough to work out by hand,
 * then the net's size, looks and form. The depths helper starts each write from a fresh copy of
 * the rest positions, but the motion object keeps its hits, so the order of calls within a test
 * matters.
 */
import { expect, it } from 'vitest';
import { goalNetFit } from '../../world/stadium/repairs/net-refit.ts';
import { netLookFor } from './net-looks.ts';
import { type GoalClip, NetMotion, readGoalClip } from './net-motion.ts';
import { netLayout, netVertexCount, shapeNet } from './net-shape.ts';

/** Three vertices side by side, at x 0, 2 and -2. */
const rest = new Float32Array([0, 1, -2, 2, 1, -2, -2, 1, -2]);
/**
 * Lasts 3 / 10 = 0.3 seconds. The weight 0.57 is about the side fall-off at x 2.
 */
const clip: GoalClip = { fps: 10, back: [0, 0.4, 0.2, 0], up: [0, 0.1, 0, 0], weights: [1, 0.57, 0.57] };
const depths = (motion: NetMotion, now: number) => {
  const out = Float32Array.from(rest);
  const moved = motion.write(now, out);
  return { moved, z: [out[2], out[5], out[8]].map(value => Number(value.toFixed(2))) };
};

it('bulges where it is hit, comes to rest and then writes no more', () => {
  const motion = new NetMotion(clip, rest);
  expect(motion.hit({ x: 0 }, 14, true, 1)).toBe(true);
  // One frame in, back is 0.4: the middle goes to -2 - 0.4, the others to -2 - 0.57 * 0.4 =
  // -2.228.
  expect(depths(motion, 1.1)).toEqual({ moved: true, z: [-2.4, -2.23, -2.23] });
  // The first write after the end puts the rest positions back and still counts as new; the next
  // has nothing to do.
  expect([depths(motion, 1.4).z, depths(motion, 1.5).moved]).toEqual([[-2, -2, -2], false]);

  // Clamped to x 2.35, this hit gives the vertex at 2 a share of about 0.92, the middle 0.5 and
  // the far one 0.
  motion.hit({ x: 9 }, 14, true, 2);
  const [middle, near, far] = depths(motion, 2.1).z;
  expect(near).toBeLessThan(middle);
  expect(middle).toBeLessThan(far);
});

it('is pushed in from outside with half the strength, and ignores what it hardly feels', () => {
  const motion = new NetMotion(clip, rest);
  // 1 / 14 is about 0.07, below the weakest strength shown, 0.08.
  expect(motion.hit({ x: 0 }, 1, true, 1)).toBe(false);
  expect(motion.hit({ x: 0 }, 14, false, 1)).toBe(true);
  expect(depths(motion, 1.1).z[0]).toBe(-1.8);
  expect(motion.strengthAt(1.1)).toBeCloseTo(0.5);
  // The running push still has 0.5. A speed of 6 gives 0.43 and loses, 12 gives 0.86 and takes
  // over.
  expect(motion.hit({ x: 0 }, 6, true, 1.1)).toBe(false);
  expect(motion.hit({ x: 0 }, 12, true, 1.1)).toBe(true);
});

it.each([
  ['no clip', {}],
  ['too few weights', { ...clip, weights: [1, 1] }],
  ['lists of two lengths', { ...clip, up: [0, 1] }],
  ['a number that is none', { ...clip, back: [0, Number.NaN, 0, 0] }],
  ['no speed', { ...clip, fps: 0 }],
])('hangs still with %s', (_, goalClip) => {
  expect(readGoalClip({ goalClip }, 3)).toBeNull();
});

it('has the size that the far goal is brought to', () => {
  const { halfWidth, top, depth } = netLayout;
  expect(goalNetFit.nearNet).toEqual({ width: 2 * halfWidth, top, depth });
});

it('takes the form of each stadium’s net, closed at its edges', () => {
  expect(netLookFor(' Beach ')).toEqual({ profile: 'classic', tint: '#F0F4F8' });
  expect(netLookFor('constructor')).toEqual({ profile: 'classic', tint: '#FFFFFF' });
  for (const profile of ['box', 'classic', 'themed'] as const) {
    const positions = new Float32Array(netVertexCount * 3);
    expect(shapeNet(profile, positions)).toBe(true);
    // The sheet's ten rows of 13 fill vertices 0 to 129, so the left side starts at 130, with four
    // points per row. Sheet vertex 78 begins row 6, three rows down the back, and meets 130 + 3 *
    // 4 + 3 = 145.
    const at = (vertex: number) => [...positions.subarray(vertex * 3, vertex * 3 + 3)];
    // The sheet's left edge is the back edge of the left side: along the roof, then down the back.
    for (const [sheet, side] of [
      [0, 130],
      [13, 131],
      [26, 132],
      [39, 133],
      [78, 145],
      [117, 157],
    ]) {
      expect(Math.hypot(...at(sheet).map((value, axis) => value - at(side)[axis]))).toBeLessThan(1e-5);
    }
  }
  expect(shapeNet('box', new Float32Array(9))).toBe(false);
});
