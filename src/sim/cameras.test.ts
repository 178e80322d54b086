/*
 * Checks the projections between pitch and screen for both cameras, and the dives that keeper
 * swipes turn into. The keeper's camera looks out from behind the goal, so left and right are
 * swapped on its screen. The swipes are given as screen points, with times in milliseconds, and
 * the dives come back in metres on the goal plane.
 */
import { expect, test } from 'vitest';
import {
  aimAngleScale,
  type GoalCamera,
  goalPointAtScreen,
  keeperStartBox,
  keeperSwipeToDive,
  penaltySpot,
  projectFromShooterCamera,
  projectGoalPoint,
  shooterCamera,
  simFovForAspect,
  swipeUnit,
} from './index.ts';

/**
 * With a yaw of 180 degrees the camera's right is the pitch's negative x.
 */
const behindGoal: GoalCamera = { position: [0, 2.93, -6.47], yawDeg: 180, pitchDeg: -4.8, lensDeg: 67 };

// At aspect 1 the vertical angle equals the lens's 25 degrees. Swipe units change from width to
// height at 480/320 = 1.5, hence the values on either side of it.
test('wide screens keep the view of aspect 1.775', () => {
  expect(simFovForAspect(25, 1)).toBeCloseTo(25, 10);
  for (const aspect of [1.775, 2, 2.17]) expect(simFovForAspect(25, aspect)).toBeCloseTo(14.2386, 4);
  expect(swipeUnit(1.5)).toBe(1 / 320);
  expect(swipeUnit(1.49)).toBe(1.49 / 480);
});

test('the shooter’s camera turns swipe angles into aiming angles', () => {
  const spot = projectFromShooterCamera(penaltySpot, shooterCamera.verticalFovDeg);
  expect(spot.x).toBeCloseTo(0, 10);
  expect(spot.y).toBeCloseTo(-0.264344, 6);
  expect(aimAngleScale()).toBeCloseTo(0.2446622, 7);
});

// Projecting a point and tracing it back must give the same point, which ties the two functions to
// the same axes and scale.
test('the keeper’s camera sees the goal plane mirrored, and back again', () => {
  const corner = projectGoalPoint({ s: 3.52, h: 2.913 }, behindGoal, 1.775);
  expect(corner.x).toBeCloseTo(-0.731904, 6);
  expect(corner.y).toBeCloseTo(0.109048, 6);
  const back = goalPointAtScreen(corner, behindGoal, 1.775);
  expect(back?.s).toBeCloseTo(3.52, 9);
  expect(back?.h).toBeCloseTo(2.913, 9);
  // Far enough below the screen the line of sight points backward.
  expect(goalPointAtScreen({ x: 0, y: -20 }, behindGoal, 1.775)).toBeNull();

  // The box is 0.46875 screen heights wide and high, which is 150 swipe units of 1/320, and its
  // lower edge lies at the keeper's feet.
  const box = keeperStartBox(behindGoal, 1.775);
  const expected = { x0: -0.234375, x1: 0.234375, y0: -0.476508, y1: -0.007758 };
  for (const edge of ['x0', 'x1', 'y0', 'y1'] as const) expect(box[edge]).toBeCloseTo(expected[edge], 6);
});

const swipe = (...points: [x: number, y: number, t: number][]) => points.map(([x, y, t]) => ({ x, y, t }));

// The swipe goes right on the screen, so the target's `s` is negative.
test('a keeper’s swipe is a dive across the goal plane', () => {
  const dive = keeperSwipeToDive(swipe([0, -0.3, 0], [0.3, -0.1, 900]), behindGoal, 1.775, 500);
  expect(dive).toMatchObject({ tap: false, scale: 1, start: 0.4 });
  expect(dive?.from.h).toBeCloseTo(0.901, 3);
  expect(dive?.target.s).toBeCloseTo(-1.462, 3);
  expect(dive?.target.h).toBeCloseTo(0.997, 3);
});

test.each([
  ['nothing', swipe()],
  ['a swipe that never passes the keeper', swipe([0.5, 0.3, 0], [0.6, 0.4, 50])],
])('%s is no dive', (_, points) => {
  expect(keeperSwipeToDive(points, behindGoal, 1.775, null)).toBeNull();
});

// The first stretch already cuts into the start box before (0, -0.3), yet the dive equals one
// begun at that point: recorded points count, not the line between them.
test('a swipe begins where it first meets the keeper; a tap dives to the tapped point', () => {
  const passing = swipe([0.9, 0.4, 0], [0, -0.3, 20], [0.3, -0.1, 90]);
  const direct = keeperSwipeToDive(passing.slice(1), behindGoal, 1.775, null);
  expect(keeperSwipeToDive(passing, behindGoal, 1.775, null)).toEqual(direct);

  // A move of 5.9 swipe units still counts as a tap.
  const tap = keeperSwipeToDive(swipe([0.1, -0.1, 0], [0.1 + 5.9 / 320, -0.1, 30]), behindGoal, 1.775, 100);
  expect(tap).toMatchObject({ tap: true, from: { s: 0, h: 0 }, start: 0 });
  expect(tap?.target.h).toBeCloseTo((tap?.to.h ?? 0) * (tap?.scale ?? 0), 10);
});

// The stretch grows from 1 at 2 m to 1.2 at 3.2 m, with 1.1 halfway, and then stays: 2.6 m becomes
// 2.86 m.
test.each([
  [2, 1],
  [2.6, 1.1],
  [3.2, 1.2],
  [4, 1.2],
])('a drag of %s m is stretched by %s', (metres, scale) => {
  // Projecting pitch points to the screen gives a drag of exactly the wanted length in metres.
  const at = (s: number) => ({ ...projectGoalPoint({ s, h: 0.8 }, behindGoal, 1.775), t: 0 });
  const dive = keeperSwipeToDive([at(0.2), at(0.2 - metres)], behindGoal, 1.775, null);
  expect(dive?.scale).toBeCloseTo(scale, 9);
  expect(dive?.target.s).toBeCloseTo(-metres * scale, 9);
});
