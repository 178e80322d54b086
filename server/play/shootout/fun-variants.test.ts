/*
 * Plays a single kick under each fun variant and compares its shot, score or refusal with what the
 * rules promise. Every case goes through kickUnder, which seats two contestants at a rehearsed
 * table, sends the swipe for the home side and reads the recorded kick back. Ratios are taken
 * against the same swipe under plain rules, so they don't depend on the tuning of ordinary shots.
 */
import { expect, it } from 'vitest';
import type { FunSetup } from '../../../src/rules/match/messages.ts';
import { kicksIn } from '../../../src/rules/match/watch.ts';
import { swipeUnit } from '../../../src/sim/cameras.ts';
import type { ShotInput } from '../../../src/sim/shot-types.ts';
import { isRecorded } from '../live-match.ts';
import { contestant, goalSwipe, rehearse, setupOf, swipeAt } from './rehearsal.ts';

const plain: FunSetup = {
  format: '1v1',
  variant: 'classic',
  turbo: false,
  swipeSpeed: false,
  powerups: false,
  stadiumModel: 'day',
};

/**
 * Points are given in swipe units from a start at y = -0.25, 80 ms apart, so three points take 160
 * ms.
 */
const swipeThrough = (...points: [x: number, y: number][]): ShotInput => ({
  aspect: 2,
  points: points.map(([x, y], index) => ({ x: x * swipeUnit(2), y: y * swipeUnit(2) - 0.25, t: index * 80 })),
});
/**
 * The straight line to the end passes x = 4 or so at height 25; this swipe is at 20 there, which
 * makes the bend.
 */
const curled = swipeThrough([0, 0], [20, 25], [25, 150]);
const chipped = swipeThrough([0, 0], [0, -25], [30, 120]);

/** The first kick under these rules, as those get it who look on. */
const kickUnder = (rules: Partial<FunSetup>, swipe = goalSwipe) => {
  // A refused swipe leads to no show, so waiting for one would be in vain. The kick is then
  // undefined and spreads to nothing, leaving the refusal and the round.
  const table = rehearse(
    setupOf([contestant('home:0'), contestant('away:0')], { fun: { ...plain, ...rules } }),
  ).begin();
  table.send('home:0', 'shotInput', swipe);
  const [refused] = table.heard('home:0', 'refused');
  if (!refused) table.waitFor('show');
  const [kick] = kicksIn(table.said.events.filter(isRecorded));
  return { refused: refused?.reason, round: table.heard('away:0', 'roundStart')[0], ...kick };
};

const shotUnder = (...asked: Parameters<typeof kickUnder>) => kickUnder(...asked).replay.shot;

it('chips and curves are the only shots of their variants, and a curve bends half as much again', () => {
  expect(kickUnder({ variant: 'curve' }).refused).toBe('funCurveOnly');
  expect(kickUnder({ variant: 'chip' }, curled).refused).toBe('funChipOnly');
  expect(shotUnder({ variant: 'chip' }, chipped).chip).toBe(true);
  expect(shotUnder({ variant: 'curve' }, curled).curveAccel / shotUnder({}, curled).curveAccel).toBeCloseTo(
    1.5,
  );
});

it.each([
  ['in off the bar', 218, 2],
  ['under the bar', 190, 1],
  ['out off the bar', 228, 0],
])('crossbar: %s', (_, length, points) => {
  // The length of the swipe sets the height. Touching the bar doubles a goal but is worth nothing
  // when the ball stays out.
  expect(kickUnder({ variant: 'crossbar' }, swipeAt(72, length)).score.home).toBe(points);
});

it('the wind that is announced is the wind that the ball flies in', () => {
  const { round, replay } = kickUnder({ variant: 'windy' });
  expect(round.windLevel).toBeGreaterThan(0);
  expect(replay.shot).toMatchObject({ curveAccel: round.windAccel, windZ: round.windAccelZ });
});

it('a rugby ball bounces aside, and a giant keeper is one', () => {
  // The push is drawn to either side, so only its size can be checked.
  expect(Math.abs(shotUnder({ variant: 'rugby' }).bouncePush!)).toBeGreaterThan(0);
  expect(kickUnder({ variant: 'giantKeeper' }).replay.keeperScale).toBe(2.2);
});

it('turbo gives four seconds and a faster ball; with swipe speed the quicker thumb shoots harder', () => {
  // The same path in half the time: it must change nothing until swipeSpeed is on.
  const quick = { ...goalSwipe, points: goalSwipe.points.map(point => ({ ...point, t: point.t / 2 })) };
  expect(kickUnder({ turbo: true }).round.seconds).toBe(4);
  expect(shotUnder({ turbo: true }).speed / shotUnder({}).speed).toBeCloseTo(1.2);
  expect(shotUnder({}, quick).speed).toBe(shotUnder({}).speed);
  expect(shotUnder({ swipeSpeed: true }, quick).speedKmh).toBeGreaterThan(
    shotUnder({ swipeSpeed: true }).speedKmh!,
  );
});
