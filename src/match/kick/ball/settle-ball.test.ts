/*
 * Drops balls with different outcomes into `SettleBall` and checks where they go: kept by the net,
 * stopped by the boards, held by the crowd or rolling off an edge. Most tests follow the whole
 * path, because a ball could end well and still have passed through something.
 */
import { expect, it } from 'vitest';
import { ballRadius, type KickOutcome, type Vec3 } from '../../../sim/index.ts';
import { SettleBall } from './settle-ball.ts';
import { groundHeight } from './surroundings.ts';

const at = (x: number, y: number, z: number): Vec3 => ({ x, y, z });

const settle = (pos: Vec3, vel: Vec3, outcome: KickOutcome, seconds = 30) => {
  const ball = new SettleBall(pos, vel, 0, outcome, 1);
  const path: Vec3[] = [];
  for (let tick = 0; tick < seconds * 120 && !ball.atRest; tick++) {
    ball.step();
    // `step` moves the same `pos` object each time, so the path needs copies.
    path.push({ ...ball.pos });
  }
  return { ball, path };
};

it.each([
  ['hard under the bar', at(0, 2.6, -0.05), at(0, 2, -16)],
  ['into the side net', at(3.2, 1, -0.05), at(6, 1, -12)],
  ['along the ground', at(-2, ballRadius, -0.05), at(-1, 0, -9)],
  ['back toward the pitch', at(1, 0.5, -1), at(0, 0, 8)],
])('a goal stays in the net and comes to rest: %s', (_, pos, vel) => {
  const { ball, path } = settle(pos, vel, 'goal');
  expect(ball.atRest).toBe(true);
  for (const { x, y, z } of path) {
    expect(Math.abs(x)).toBeLessThan(3.54);
    expect(y).toBeGreaterThanOrEqual(ballRadius - 1e-9);
    expect(z <= 0 && z > -2.2).toBe(true);
  }
});

it('bounces off the boards behind the goal and stays on the pitch', () => {
  const { ball, path } = settle(at(6, ballRadius, -1), at(0, 0, -9), 'wide');
  expect(ball.atRest).toBe(true);
  expect(Math.min(...path.map(({ z }) => z))).toBeGreaterThan(-6.1);
});

it('lands in the crowd, which keeps it', () => {
  const { ball, path } = settle(at(0, 4, -6), at(0, 1, -9), 'over');
  // Finds the first step at which the underside of the ball has reached the surface beneath it.
  const landing = path.findIndex(({ y, z }) => y - ballRadius <= groundHeight(z) + 1e-9);
  expect(path[landing].z).toBeLessThan(-7.86);
  // After landing the ball may roll less than 0.6 m deeper into the stand.
  expect(path[landing].z - ball.pos.z).toBeLessThan(0.6);
});

it('rolls along the top of the boards and falls off their back', () => {
  const ball = new SettleBall(at(0, 1.09 + ballRadius, -6.1), at(0, 0, -1), 0, 'over', 1);
  const heights: number[] = [];
  for (let tick = 0; tick < 240; tick++) {
    ball.step();
    heights.push(ball.pos.y - ballRadius);
  }
  // After 21 steps at about 1 m/s the ball has rolled some 17 cm and is still on top.
  expect(heights[20]).toBeCloseTo(1.09, 6);
  expect(heights.at(-1)).toBeCloseTo(0, 6);
});

it('flies off quicker from a save, and reports no touch softer than a breath', () => {
  expect(new SettleBall(at(0, 1, 1), at(0, 0, 2), 0, 'saved', 1).vel.z).toBeCloseTo(2.6);
  // Air drag brings 0.3 m/s just under the limit for a reported touch, yet the side net must still
  // turn the ball round.
  const soft = new SettleBall(at(3.3665, 1, -1), at(0.3, 0, 0), 0, 'goal', 1);
  expect([soft.step(), soft.vel.x < 0]).toEqual([[], true]);
});
