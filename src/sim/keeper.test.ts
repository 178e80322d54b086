/*
 * Checks the keeper from plan to shapes: where a dive is aimed, which clips it runs through, how
 * the collision shapes grow and how a held ball travels. `plan` supplies dives with a standard
 * defence and start, and `timeline` and `boxOf` turn poses and shapes into plain values to
 * compare. Most tests pin fixed numbers; the last two run seeded random dives and kicks, so a
 * failure comes back with the same input.
 */
import { expect, test } from 'vitest';
import {
  defaultStats,
  heldBallPoseAt,
  type KeeperShape,
  keeperClipName,
  keeperInPlay,
  keeperPoseAt,
  keeperShapeClips,
  keeperShapesAt,
  keeperShapesForScale,
  planKeeperDive,
  robotKeeperDive,
  robotShooterSwipe,
  seededRandom,
  shotFromSwipe,
  simTickSeconds,
  simulateShot,
} from './index.ts';

const plan = (s: number, h: number, defence = 50, start = 0.3) => planKeeperDive({ s, h }, defence, start);

// After the kind come T, E, r, vs, vh and flightTime. r is the distance from E to T: in the second
// row hypot(1.5697, 0.3132) = 1.6006. The step keeps T at the target and has zeros for E, r and
// both speeds, while a far target is pulled in, here from (3.4, 2.8) to (3.3, 2.3).
test.each([
  [1.0, 0.5, 'stepLeft', 1.0, 0.5, 0, 0, 0, 0, 0, 0.258],
  [2.5, 1.0, 'full', 2.6857, 0.5358, 1.116, 0.2226, 1.6006, 3.2335, 3.2335, 0.3451],
  [0.3, 2.2, 'full', 0.3, 2.2, 0.0894, 0.6558, 1.5585, 0.3024, 4.4354, 0.2957],
  [-3.0, 0.3, 'full', -3.0498, 0.2, -1.4268, 0.0936, 1.6265, -3.3841, 3.3841, 0.4216],
  [3.4, 2.8, 'full', 3.3, 2.3, 1.9013, 1.3251, 1.705, 3.942, 5.4949, 0.4203],
])('the dive to (%s, %s)', (s, h, kind, Ts, Th, Es, Eh, r, vs, vh, flightTime) => {
  const dive = plan(s, h);
  expect(dive).toMatchObject({ kind, start: 0.3, target: { s, h } });
  const numbers = [dive.T.s, dive.T.h, dive.E.s, dive.E.h, dive.r, dive.vs, dive.vh, dive.flightTime];
  const expected = [Ts, Th, Es, Eh, r, vs, vh, flightTime];
  for (const [i, value] of expected.entries()) expect(numbers[i], `number ${i}`).toBeCloseTo(value, 4);
});

// Both speeds change by the same factor: vh / vs is about 1.394 at defence 0 and at 99, so the
// leap keeps its direction.
test('defence sets how fast the keeper leaps, not when they would be there', () => {
  expect(plan(3.4, 2.8, 0)).toMatchObject({ vs: expect.closeTo(3.206, 4), vh: expect.closeTo(4.469, 4) });
  expect(plan(3.4, 2.8, 99)).toMatchObject({ vs: expect.closeTo(4.5232, 4), vh: expect.closeTo(6.305, 4) });
  expect(plan(3.4, 2.8, 0).flightTime).toBe(plan(3.4, 2.8, 99).flightTime);
});

// The rows sit on the limits: 0.5 to either side still counts as central and 0.51 is a sideways
// step; a central target at 0.75 is a step up, at 0.74 a step down. Negative s is the keeper's
// right, because s runs to the shooter's right.
test.each([
  [-0.51, 0.2, 'stepRight'],
  [0.5, 0.75, 'stepUp'],
  [-0.5, 0.74, 'stepDown'],
  [0.2, 1.5, 'full'],
  [1.5, 0.1, 'full'],
])('a target at (%s, %s) is answered with %s', (s, h, kind) => {
  expect(plan(s, h).kind).toBe(kind);
});

/** The clips that the keeper goes through, each with the millisecond at which it begins. */
const timeline = (dive: ReturnType<typeof plan>) => {
  const clips: [string, number][] = [];
  for (let ms = 0; ms < 1500; ms++) {
    const { clip } = keeperPoseAt(dive, ms / 1000);
    // Only a change is recorded, so a clip that came back later would be listed again. The first
    // pass finds an empty list and always records.
    if (clips.at(-1)?.[0] !== clip) clips.push([clip, ms]);
  }
  return clips;
};

// All dives start at 0.3 s, hence 'ready' until 300. The leap to (0, 1.5) lands straight from the
// takeoff, without a rise, and a step is one clip to the end.
test.each([
  [
    2.5,
    1.0,
    [
      ['ready', 0],
      ['takeoffLeft', 300],
      ['riseLeft', 500],
      ['fallLeft', 617],
      ['rollLeft', 850],
    ],
  ],
  [
    0.3,
    2.2,
    [
      ['ready', 0],
      ['takeoffUp', 300],
      ['riseUp', 500],
      ['landUp', 1017],
    ],
  ],
  [
    0,
    1.5,
    [
      ['ready', 0],
      ['takeoffUp', 300],
      ['landUp', 500],
    ],
  ],
  [
    -1,
    0.5,
    [
      ['ready', 0],
      ['stepRight', 300],
    ],
  ],
])('the clips of a dive to (%s, %s)', (s, h, clips) => {
  expect(timeline(plan(s, h))).toEqual(clips);
});

// Long after the dive the clip time stays at 0.8 instead of running on. Before the kick the ready
// clip loops, so a negative time wraps round to near its end.
test('where a dive leaves the keeper', () => {
  const landed = keeperPoseAt(plan(2.5, 1), 3);
  expect(landed).toMatchObject({ clip: 'rollLeft', time: 0.8, roll: 0, canHold: false });
  expect(landed.feet).toEqual({ s: expect.closeTo(1.401, 3), h: 0 });
  expect(keeperPoseAt(plan(0.1, 1), 9)).toMatchObject({ clip: 'stepUp', time: 0.8, canHold: true });
  expect(keeperPoseAt(plan(1, 1, 50, 0), -0.1)).toMatchObject({ clip: 'ready', loop: true });
  expect(keeperPoseAt(null, -0.1).time).toBeCloseTo(0.5667, 10);
});

/**
 * The unary plus turns the text from `toFixed` back into a number. The order is left, right,
 * bottom, top.
 */
const boxOf = ({ x0, x1, y0, y1 }: KeeperShape) => [x0, x1, y0, y1].map(edge => +edge.toFixed(5));

test('the standing keeper’s shapes grow with their defence and with their item', () => {
  const [body, , leftHand] = keeperShapesAt(null, 0, 50);
  expect(boxOf(body)).toEqual([-0.29751, 0.29449, 0.51501, 1.24897]);
  expect(body).toMatchObject({ id: 'body', z: 0.629, holds: true });
  expect(boxOf(leftHand)).toEqual([0.41137, 0.76363, 0.53413, 0.93687]);
  expect(leftHand.holds).toBe(false);
  expect(boxOf(keeperShapesForScale(null, 0, 50, 2)[2])).toEqual([0.2525, 0.9225, 0.3525, 1.1185]);

  const width = (itemScale: number | undefined, defence: number, index: number) => {
    const { x0, x1 } = keeperShapesForScale(null, 0, defence, itemScale)[index];
    return x1 - x0;
  };
  // The last two columns are the growth of the left hand (index 2) and the body (index 0). Item 2
  // at defence 50 gives the hand 2 / 1.0515 = 1.902 and the body a quarter of that gain, 1 + 0.902
  // × 0.25 = 1.2255. Item 4 leaves the body alone, and an item below 1 shrinks the hand but never
  // the body.
  for (const [itemScale, defence, hands, others] of [
    [undefined, 99, 1, 1],
    [1, 99, 1, 1],
    [4, 99, 4 / 1.2, 1],
    [2, 50, 1.902, 1.2255],
    [0.5, 0, 0.5 / 0.9, 1],
  ] as const) {
    expect(width(itemScale, defence, 2) / width(1, defence, 2)).toBeCloseTo(hands, 4);
    expect(width(itemScale, defence, 0) / width(1, defence, 0)).toBeCloseTo(others, 4);
  }
});

test('a caught ball stays in the keeper’s hands', () => {
  expect(heldBallPoseAt(null, 1, 1)).toMatchObject({
    clip: 'gk_save_middle_wb',
    ball: { x: 0.041, y: 0.866, z: 0.616 },
  });
  expect(heldBallPoseAt(null, 1, 5)).toMatchObject({ time: 0.3, ball: { x: -0.002, y: 0.687, z: 0.578 } });

  const dive = plan(2.5, 1);
  let last = heldBallPoseAt(dive, 0.55, 0.55).ball;
  for (let ms = 550; ms < 1600; ms += 5) {
    const { ball } = heldBallPoseAt(dive, 0.55, ms / 1000);
    // The first pass compares the ball with itself. After that, 0.08 m in 5 ms allows 16 m/s, so a
    // jump where one clip hands over to the next shows up. Depth is not compared.
    expect(Math.hypot(ball.x - last.x, ball.y - last.y), `${ms} ms`).toBeLessThan(0.08);
    last = ball;
  }
  expect(heldBallPoseAt(dive, 0.55, 2).clip).toBe('gk_landing_135_wb');
  expect(last.y).toBeLessThan(0.2);
});

test('the clip table holds every clip whole', () => {
  const { fps, shapes, clips, gather } = keeperShapeClips;
  expect(Object.keys(clips)).toHaveLength(18);
  expect(Object.keys(gather)).toHaveLength(7);
  expect(keeperClipName('ready')).toBe('gk_ready');
  for (const [id, { duration, frames }] of Object.entries(clips)) {
    // A clip has a frame at both its start and its end, hence one more than its length in frames.
    expect(frames, id).toHaveLength(Math.round(duration * fps) + 1);
    for (const frame of frames) {
      expect(
        frame.map(({ length }) => length),
        id,
      ).toEqual(shapes.map(() => 9));
      expect(frame.flat().every(Number.isFinite), id).toBe(true);
    }
  }
  // The ready clip loops, so its two ends must match or the keeper would twitch at the seam.
  expect(clips.ready.frames.at(-1)).toEqual(clips.ready.frames[0]);
  for (const { duration, frames } of Object.values(gather)) {
    expect(frames).toHaveLength(Math.round(duration * fps) + 1);
  }
});

// The targets reach beyond the goal mouth and the defence goes up to 150, to cover the fastest
// leaps. `stride` is held against each coordinate by itself, not against the length of the move.
test('the keeper never jumps: no corner of theirs moves farther in a tick than a flying ball reckons with', () => {
  const random = seededRandom(3);
  for (let i = 0; i < 400; i++) {
    const target = { s: random.range(-4.52, 4.52), h: random.range(0, 3.913) };
    const itemScale = [1, 2, 3, 4][i % 4];
    const defence = random.range(0, 150);
    const keeper = keeperInPlay(planKeeperDive(target, defence, 0), defence, itemScale);
    const { stride, nearest, farthest } = keeper.bounds!;
    let before = keeper(0);
    for (let tick = 1; tick < 200; tick++) {
      // A new time builds new shapes, so `before` still holds those of the last tick.
      const now = keeper(tick * simTickSeconds);
      for (const [k, { id, pts, z }] of now.entries()) {
        expect(z >= nearest && z <= farthest, id).toBe(true);
        const moved = pts!.map((value, at) => Math.abs(value - before[k].pts![at]));
        if (Math.max(...moved) > stride)
          expect.fail(`${id} at tick ${tick} toward ${JSON.stringify(target)}`);
      }
      before = now;
    }
  }
});

test('a ball that asks for the keeper only near them flies as one that always asks', () => {
  const random = seededRandom(99);
  for (let kick = 0; kick < 400; kick++) {
    const level = kick % 60;
    const points = robotShooterSwipe(random, 1.775, level, defaultStats);
    const shot = shotFromSwipe(points, defaultStats, { aspect: 1.775 }, random)!;
    const dive = kick % 7 === 0 ? null : robotKeeperDive(shot, level, 50, random);
    const itemScale = [1, 1, 2, 3, 4][kick % 5];
    // A plain function without `bounds` that returns all eight shapes at any time, which makes it
    // the yardstick for the version that is asked more sparingly.
    const always = (t: number) => keeperShapesForScale(dive, t, 50, itemScale);
    const woodwork3d = kick % 3 > 0;
    expect(simulateShot(shot, keeperInPlay(dive, 50, itemScale), undefined, woodwork3d)).toEqual(
      simulateShot(shot, always, undefined, woodwork3d),
    );
  }
});
