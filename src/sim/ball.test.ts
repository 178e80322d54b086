/*
 * Flies balls past hand-made keepers and checks what they touch, how the kick ends and when, down
 * to the tick of 1/120 s. Some tests run a whole kick with `simulateShot`; others put a ball just
 * before the goal and call `stepBall`, with gravity 0 and 15 m/s, so that a tick is a straight
 * 0.125 m. Both models of the woodwork are covered. The expected decimals depend on the tuning, so
 * a changed constant or order of steps shows up here.
 */
import { expect, test } from 'vitest';
import {
  type ContactEvent,
  cloneBallState,
  closestOnShape,
  defaultStats,
  type KeeperShape,
  type KeeperShapesAt,
  neutralRandom,
  newBallState,
  type ShotParams,
  shotFromSwipe,
  simTickSeconds,
  simulateShot,
  stepBall,
  timeToKeeperZone,
} from './index.ts';

/**
 * `more` is spread last and wins over the defaults; `speed` comes from x, y and z and isn't worked
 * out again if `more` brings another velocity.
 */
const shotOf = (x: number, y: number, z: number, more: Partial<ShotParams> = {}): ShotParams => ({
  velocity: { x, y, z },
  curveAccel: 0,
  chip: false,
  gravity: 4.905,
  catchRadius: 0.1465,
  speed: Math.hypot(x, y, z),
  elevationDeg: 0,
  bendDeg: 0,
  ...more,
});

/**
 * At this aspect a swipe unit is 1/320 of the screen height, so this is a swipe of 100 units
 * straight up in 100 ms. The ball stays at x 0, which the keeper rows below rely on.
 */
const straight = shotFromSwipe(
  [
    { x: 0, y: -0.25, t: 0 },
    { x: 0, y: -0.25 + 100 / 320, t: 100 },
  ],
  defaultStats,
  { aspect: 1.775 },
  neutralRandom,
)!;

/**
 * Ignores the time and sets no `bounds`, so the shape stands still and is looked at on any tick
 * near the goal.
 */
const standing =
  (x0: number, x1: number, holds = false): KeeperShapesAt =>
  () => [{ id: 'body', z: 0.6, x0, x1, y0: 0, y1: 2, holds }];

const noKeeper: KeeperShapesAt = () => [];

test('a shot at the empty goal bounces on the line, meets the net and ends two seconds later', () => {
  const { ball, events, path } = simulateShot(straight);
  expect(events[0]).toMatchObject({ kind: 'ground', speed: expect.closeTo(2.310087, 6) });
  expect(events[0].t).toBeCloseTo(0.941667, 6);
  expect(events[1]).toMatchObject({ kind: 'net', speed: expect.closeTo(14.841697, 6) });
  expect(events[1].t).toBeCloseTo(1.058333, 6);
  // The decision carries the end of its tick. An exact match works because `stepBall` also
  // multiplies a whole tick number by `simTickSeconds` instead of adding up times.
  expect(ball).toMatchObject({ outcome: 'goal', finished: true, decidedAt: 113 * simTickSeconds });
  expect(ball.goalAt?.y).toBeCloseTo(0.163587, 6);
  expect(path).toHaveLength(ball.tick + 1);
  expect(ball.tick * simTickSeconds).toBeCloseTo(0.941667 + 2, 1);
  expect(timeToKeeperZone(straight)).toBeCloseTo(0.741667, 6);
});

// The ball passes at x 0. A box across its path is hit in full; one that begins 0.1 m aside gives
// an edge hit, and at 0.13 m a graze, which lets the ball go on into the goal.
test.each([
  [standing(-0.5, 0.5, true), 'keeper-catch', 'full', 'saved', 0.908333],
  [standing(-0.5, 0.5), 'keeper-parry', 'full', 'saved', 0.908333],
  [standing(0.1, 1), 'keeper-parry', 'edge', 'saved', 0.908333],
  [standing(0.13, 1), 'keeper-graze', 'graze', 'goal', 0.958333],
] as const)('a keeper in the way: $1, $2', (keeper, kind, how, outcome, decidedAt) => {
  const { ball, events, path } = simulateShot(straight, keeper);
  expect(events[0]).toMatchObject({ kind, how, shape: 'body', at: { x: 0, z: 0.6 } });
  // Contacts are timed within the tick: this one lies between 0.9 and 0.908333, while the save is
  // dated to the tick's end.
  expect(events[0].t).toBeCloseTo(0.900975, 6);
  expect(events[0].at?.y).toBeCloseTo(0.252311, 6);
  expect(ball.outcome).toBe(outcome);
  expect(ball.decidedAt).toBeCloseTo(decidedAt, 6);
  if (kind === 'keeper-graze') expect(ball).toMatchObject({ brushed: ['body'], firstHit: null });
  if (kind === 'keeper-catch') {
    // The start position plus 109 ticks. The catch ends the path, and another step neither moves
    // the ball nor counts a tick.
    expect(path).toHaveLength(110);
    expect(ball).toMatchObject({ caught: true, vel: { x: 0, y: 0, z: 0 } });
    expect(stepBall(ball, keeper)).toEqual([]);
    expect(ball.tick).toBe(109);
  }
});

// The ball covers about 0.12 m a tick. Planes 0.002 m apart are then 0.016 of a tick apart, below
// `sameMoment`, so rank decides; 0.02 m is about 0.16 of a tick, so the nearer shape wins.
test('of shapes met at the same moment the legs come first, earlier ones before later ones', () => {
  const wall = (id: KeeperShape['id'], z: number): KeeperShape => ({ id, z, x0: -1, x1: 1, y0: 0, y1: 2 });
  const firstOf = (...shapes: KeeperShape[]) => simulateShot(straight, () => shapes).events[0].shape;
  expect(firstOf(wall('head', 0.6), wall('leftLeg', 0.598))).toBe('leftLeg');
  expect(firstOf(wall('leftLeg', 0.6), wall('head', 0.62))).toBe('head');
});

/** A ball in flight, put at this position. */
const placed = (at: [number, number, number], shot: ShotParams, woodwork3d = false) => {
  const ball = newBallState(shot, 1 / 60, woodwork3d);
  // Only the position changes: the ball's time still starts at 0, however near the goal it is put.
  [ball.pos.x, ball.pos.y, ball.pos.z] = at;
  return ball;
};

// From z 0.05 one tick ends at -0.075, past the line. The start is already behind the plane of the
// flat frame, so no post can interfere. The same distance left and right gives different results
// because the goal's limits aren't symmetrical.
test.each([
  [3.525, 1, 'wide'],
  [-3.525, 1, 'goal'],
  [0, 2.9, 'goal'],
  [0, 2.95, 'over'],
] as const)('a ball that crosses the line at x %s, y %s is %s', (x, y, outcome) => {
  const ball = placed([x, y, 0.05], shotOf(0, 0, -15, { gravity: 0 }));
  stepBall(ball, noKeeper);
  expect(ball.outcome).toBe(outcome);
});

// The tick runs from z 0.3 to 0.175 and meets the frame at 0.261, about 0.31 of the way. The ball
// then moves away from the goal, so the same tick also settles the outcome.
test.each([
  ['post', [3.5, 1, 0.3], 'post-right'],
  ['crossbar', [0, 2.9, 0.3], 'crossbar'],
] as const)('the flat frame turns the ball back: %s', (outcome, at, part) => {
  const ball = placed([...at], shotOf(0, 0, -15, { gravity: 0 }));
  expect(stepBall(ball, noKeeper)[0]).toMatchObject({ kind: outcome, part, how: 'full', at: { z: 0.261 } });
  expect(ball.vel.z).toBeCloseTo(15 * 0.45, 10);
  expect(ball.outcome).toBe(outcome);
});

// The ball keeps moving toward the goal after the touch, so `decide` waits for the line: the
// outcome is a goal although `firstHit` names the crossbar.
test('the forgiving crossbar turns the ball down into the goal, flat or round', () => {
  for (const woodwork3d of [false, true]) {
    const shot = shotOf(0, 0, -15, { gravity: 0, crossbarForgiving: true });
    const ball = placed([0, woodwork3d ? 2.8 : 2.86, 0.35], shot, woodwork3d);
    while (!ball.finished) stepBall(ball, noKeeper);
    expect(ball).toMatchObject({ outcome: 'goal', firstHit: 'crossbar' });
  }
});

test('wind, bounces and rolling', () => {
  // The wind slows the ball from 5 to exactly 2 m/s, without stopping it or turning it round.
  const blown = simulateShot(shotOf(0, 3, -5, { windZ: 30 }));
  expect(blown.ball.vel.z).toBe(-2);

  // After 40 ticks x is still 0, so the sideways way comes from the bounce and not from the kick.
  const pushed = simulateShot(shotOf(0, 1, -12, { bouncePush: 2 }));
  expect(pushed.path[40].x).toBe(0);
  expect(pushed.ball.goalAt?.x).toBeGreaterThan(0.5);

  // On the ground gravity adds too little speed in a tick to pass `softTouch`, so there are no
  // events. Nothing brakes the ball either, and the time limit ends the kick without an outcome.
  const rolling = simulateShot(shotOf(0.5, 0, -2));
  expect(rolling.events).toEqual([]);
  expect(rolling.ball).toMatchObject({ outcome: null, finished: true, vel: { x: 0.5, z: -2 } });
  expect(timeToKeeperZone(shotOf(0, 0, 3))).toBeNull();
});

// The flat frame lets this shot by at x 3.3; the round post turns it inward, to about 3.09.
test('a post on the way in', () => {
  const shot = shotOf(3.5428, 2.2, -15);
  const flat = simulateShot(shot).ball;
  expect(flat.outcome).toBe('goal');
  expect(flat.goalAt?.x).toBeCloseTo(3.3, 6);

  const { ball, events } = simulateShot(shot, noKeeper, 1 / 60, true);
  const touch = events.find(({ part }) => part);
  expect(touch).toMatchObject({ kind: 'post', part: 'post-right', how: 'edge' });
  expect(touch?.t).toBeCloseTo(0.927083, 6);
  expect(touch?.at?.x).toBeCloseTo(3.4358, 4);
  expect(touch?.at?.z).toBeCloseTo(0.0246, 4);
  expect(ball).toMatchObject({ outcome: 'goal', firstHit: 'post' });
  // That is 114.25 ticks, three whole ticks after the touch at 111.25: from the contact on, time
  // no longer falls on the usual grid.
  expect(ball.decidedAt).toBeCloseTo(0.952083, 6);
  expect(ball.goalAt?.x).toBeCloseTo(3.086805, 6);
  expect(ball.goalAt?.y).toBeCloseTo(0.234912, 6);
});

test('off the crossbar, down behind the line and out again: a close call', () => {
  const { ball } = simulateShot(shotOf(0.3, 5.249376, -18), noKeeper, 1 / 60, true);
  expect(ball.outcome).toBe('crossbar');
  expect(ball.varCheck).toMatchObject({ isGoal: false, bouncedOut: true, clearanceCm: -12.9 });
  expect(ball.varCheck?.tVar).toBeCloseTo(0.95, 9);
  expect(ball.varCheck?.atVar.z).toBeCloseTo(-0.0337, 4);
});

test.each([
  ['off the post, the keeper’s back and in', [3.44, 1, 0.35], 'goal', 'ownGoal'],
  ['off the crossbar and the keeper’s back over it', [0, 2.95, 0.35], 'over', 'keeperPinballOut'],
] as const)('%s', (_, at, outcome, mark) => {
  // The wall stands farther out than the ball starts, so the ball can meet it only after the
  // woodwork has thrown it back. That makes the parry the second contact.
  const inFront: KeeperShapesAt = () => [{ id: 'body', z: 0.9, x0: -4, x1: 4, y0: 0, y1: 3.5 }];
  const ball = placed([...at], shotOf(0, 0, -15, { gravity: 0 }), true);
  const kinds: string[] = [];
  while (!ball.finished) kinds.push(...stepBall(ball, inFront).map(({ kind }) => kind));
  expect(kinds[1]).toBe('keeper-parry');
  expect(ball).toMatchObject({ outcome, [mark]: true });
  expect(ball.varCheck).toBeUndefined();
});

// The limit of 25 ms is three ticks and holds for a pipe's own last bounce, so it doesn't keep the
// second pipe from ringing at the same time.
test('a corner rings post and crossbar at once, and none again within 25 ms', () => {
  const ball = placed([3.3, 2.7, 0.3], shotOf(0, 0, -15, { gravity: 0 }), true);
  const touches: ContactEvent[] = [];
  while (!ball.finished) touches.push(...stepBall(ball, noKeeper).filter(({ part }) => part));
  expect(touches.slice(0, 2).map(({ part }) => part)).toEqual(['crossbar', 'post-right']);
  expect(touches[0].t).toBe(touches[1].t);
  for (const { part, t } of touches.slice(2)) expect(t - touches[0].t, part).toBeGreaterThanOrEqual(0.025);
});

// Copying after the first woodwork hit means that the nested `woodworkState` is in use, so a copy
// that shared it would change the original. `structuredClone` gives a record that doesn't depend
// on the function under test.
test('looking ahead with a copy leaves the ball as it is', () => {
  const ball = newBallState(shotOf(3.5428, 2.2, -15), 1 / 60, true);
  while (!ball.woodworkState?.hitWoodwork) stepBall(ball, noKeeper);
  const before = structuredClone(ball);
  const copy = cloneBallState(ball);
  while (!copy.finished) stepBall(copy, noKeeper);
  expect(ball).toEqual(before);
  while (!ball.finished) stepBall(ball, noKeeper);
  expect(ball).toEqual(copy);
  expect(cloneBallState(copy)).toEqual(copy);
});

// The point (1, 1) is a corner of the box but outside the diamond, so `pts` must win over the box;
// its nearest point is the middle of the slanted edge.
test.each([
  [0.2, 0.3, true, 0.2, 0.3],
  [1, 1, false, 0.5, 0.5],
  [-3, 0, false, -1, 0],
])('the nearest point of a diamond to (%s, %s)', (x, y, inside, cx, cy) => {
  const diamond = { x0: -1, x1: 1, y0: -1, y1: 1, pts: [1, 0, 0, 1, -1, 0, 0, -1] };
  expect(closestOnShape(diamond, x, y)).toEqual({ inside, cx, cy });
});
