import { expect, test } from 'vitest';
import { clampEyeHeight, nearestFreeSpot } from './collision.ts';
import { walkLimitsFor } from './limits.ts';
import { type Eye, WalkPose } from './pose.ts';

const classic = walkLimitsFor('a stadium of next year');
const walker = (eye: Partial<Eye> = {}) =>
  new WalkPose(classic, { x: 0, y: 1.7, z: 10, yaw: 0, pitch: 0, ...eye });
const walk = (pose: WalkPose, x: number, y: number, seconds: number) => {
  pose.stick = { x, y };
  for (let step = 0; step < seconds * 4; step++) pose.update(0.25);
  return pose;
};

test.each([
  ['at the goal', 1.7, [0, 1], { z: 0.65 }, 'top'],
  ['over the goal, at the end of the area', 3.5, [0, 1], { z: -4.65 }, 'top'],
  ['to the left', 1.7, [-1, 0], { x: -14.15 }, 'left'],
])('a walker is stopped %s, and that side glows for a moment', (_, y, [right, ahead], at, edge) => {
  const pose = walk(walker({ y }), right, ahead, 3);
  const { x = 0, z = 10 } = at as Partial<Eye>;
  expect([pose.pose.x, pose.pose.z, pose.edge]).toEqual([expect.closeTo(x, 3), expect.closeTo(z, 3), edge]);
  expect(walk(pose, 0, 0, 1).edge).toBeNull();
});

test('two keys walk no faster than one', () => {
  const { x, z } = walk(walker({ y: 1, z: 30 }), 1, 1, 1).pose;
  expect(Math.hypot(x, z - 30)).toBeCloseTo(9);
});

test('flying back climbs and keeps the same spot of grass in view; reset undoes it', () => {
  const pose = walker({ pitch: -0.2 });
  const looksAt = () => pose.pose.z - pose.pose.y / Math.tan(-pose.pose.pitch);
  const before = { eye: { ...pose.pose }, spot: looksAt() };
  for (const nonsense of [0, -1, NaN, Infinity]) pose.fly(nonsense);
  pose.fly(0.5);
  expect([pose.pose.z, pose.pose.y, looksAt()]).toEqual(
    [16.93, 7.245, before.spot].map(n => expect.closeTo(n, 2)),
  );
  pose.reset();
  expect(pose.pose).toEqual(before.eye);
});

test.each([
  ['stays above a low box', { top: 2 }, 3, -5, 2.4],
  ['stays below a roof', { bottom: 4 }, 2, 5, 3.6],
  ['finds no floor on a high box', { top: 3.65 }, 5, -9, 1],
  ['sinks no further when it is too low already', { bottom: 9 }, 0.5, -1, 0.5],
])('the eye %s', (_, height, y, dy, expected) => {
  const limits = { ...classic, boxes: [{ xMin: -1, xMax: 1, zMin: -1, zMax: 1, ...height }] };
  expect(clampEyeHeight(limits, { x: 0, z: 0 }, y, dy)).toBeCloseTo(expected, 3);
});

test('who starts inside the goal is put just before it', () => {
  expect(nearestFreeSpot(classic, { x: 1, z: -0.2 })).toEqual({ x: 1, z: expect.closeTo(0.65, 3) });
});
