/*
 * These tests step a ScrollRail by hand, without an element or a clock, and read where it comes to
 * rest after pulls, flings and a glide.
 */
import { expect, test } from 'vitest';
import { ScrollRail } from './rail.ts';

const railTo = (max: number) => Object.assign(new ScrollRail(3.339, { factor: 1.5, perPlace: 1.1 }), { max });
const run = (rail: ScrollRail, frames = 300) => Array.from({ length: frames }, () => rail.step(1 / 60));

test('pulled past its end it gives like rubber, and springs back however it is let go', () => {
  const rail = railTo(5);
  rail.dragStart();
  rail.drag(7);
  // The raw pull overshoots by 2, and the rubber band turns that into 0.45 * (1 - 1 / 3.444) =
  // 0.32.
  expect(rail.along).toBeCloseTo(5.32, 2);
  rail.dragEnd(40);
  run(rail);
  expect([rail.along, rail.still]).toEqual([5, true]);
});

test.each([
  [4, 1],
  [400, 5],
  [-400, 0],
  [NaN, 0],
])('flung at %d slots a second it comes to rest at %d', (speed, rest) => {
  const rail = railTo(5);
  rail.dragStart();
  rail.dragEnd(speed);
  run(rail);
  expect([rail.along, rail.still]).toEqual([expect.closeTo(rest, 1), true]);
});

test('a glide hurries while it is far off, and says once that it has arrived', () => {
  const rail = railTo(5);
  rail.glide(5);
  rail.step(0.1);
  // The stride is (3.339 * 1.5 + 1.1 * 5) * 0.1.
  expect(rail.along).toBeCloseTo(1.0508, 3);
  expect(run(rail).filter(arrival => arrival !== null)).toEqual([5]);
});
