/*
 * Checks that anchoring a clip removes a steady walk sideways but keeps the height and, softened,
 * a quick step. Both tests build a clip with a single position track and compare the result axis
 * by axis.
 */
import { AnimationClip, VectorKeyframeTrack } from 'three';
import { expect, it } from 'vitest';
import { anchoredCelebrationClip } from './anchored-clip.ts';

const anchored = (times: number[], places: number[][]) => {
  const clip = new AnimationClip('dance', times.at(-1), [
    new VectorKeyframeTrack('Bip01_Pelvis.position', times, places.flat()),
  ]);
  const { values } = anchoredCelebrationClip(clip).tracks[0];
  // The values lie in one row as x, y, z, x, y, z, so the index modulo 3 gives the axis.
  return [0, 1, 2].map(axis => Array.from(values).filter((_, index) => index % 3 === axis));
};

it.each([2, 0.2, 0.01])('a steady walk of %d s stays on its spot, and keeps its height', seconds => {
  const [x, y, z] = anchored(
    [0, seconds],
    [
      [1, 0.9, 0],
      [3, 1.1, 5],
    ],
  );
  expect(x.length).toBeGreaterThanOrEqual(2);
  expect(Math.max(...x.map(one => Math.abs(one - 1)), ...z.map(Math.abs))).toBeLessThan(1e-5);
  expect(y.at(-1)).toBeCloseTo(1.1);
});

it('keeps a quick step aside, but only a quarter of it beyond the soft radius', () => {
  // One of the 25 averaged samples is off to the side, so a twenty-fifth of its distance counts as walking.
  const out = 0.2 / (24 / 25);
  const [x] = anchored(
    [0, 29 / 30, 1, 31 / 30, 2],
    [0, 0, out, 0, 0].map(side => [side, 1, 0]),
  );
  // The averaging leaves 0.2 of the step. With a soft radius of 0.08, a quarter of the other 0.12
  // is kept: 0.08 + 0.03 = 0.11.
  expect(x[30]).toBeCloseTo(0.11, 4);
});
