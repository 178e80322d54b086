/*
 * Feeds random, extreme and malformed values through the simulation's public functions and checks
 * that they answer within known bounds instead of throwing. The generators build on each other,
 * from single odd numbers up to nested structures and swipes. They share one seeded random stream
 * with the tests, so an extra draw anywhere changes the inputs that follow it.
 */
import { expect, test } from 'vitest';
import {
  checkSwipe,
  heldBallPoseAt,
  keeperShapesForScale,
  keeperSwipeToDive,
  planKeeperDive,
  replayShot,
  robotKeeperDive,
  robotShooterSwipe,
  type ShotParams,
  seededRandom,
  shotFromSwipe,
  timeToKeeperZone,
  trainingStep,
} from './index.ts';

/**
 * The fixed seed makes a failure repeatable, as long as the tests run in the same order and
 * number.
 */
const random = seededRandom(2024);
/**
 * Arguments are evaluated before one is picked. Callers that pass functions and call the result
 * therefore draw numbers only for the chosen branch.
 */
const oneOf = <T>(...values: T[]): T => values[Math.floor(random.next() * values.length)];

const oddNumber = (): number =>
  oneOf(
    () => random.range(-3, 3),
    () => random.range(-2000, 2000),
    () => oneOf(Number.NaN, Number.POSITIVE_INFINITY, Number.NEGATIVE_INFINITY, 0, -0, 1e308, -1e308, 5e-324),
  )();

/**
 * About seven in ten values lie in the plausible range, so that many inputs get past the first
 * checks and reach deeper code.
 */
const sensible = (from: number, to: number) => (random.next() < 0.7 ? random.range(from, to) : oddNumber());

/**
 * Only the array branch looks at depth, and gives 0 from depth 3 on. The object branches still
 * nest there, but a value then has on average 3/5 + 1/5 = 0.8 children, so the nesting dies out.
 */
const anything = (depth = 0): unknown =>
  oneOf<() => unknown>(
    oddNumber,
    () => oneOf<unknown>(null, undefined, true, '', '1', 'points', {}, []),
    () => (depth > 2 ? 0 : Array.from({ length: Math.floor(random.next() * 40) }, () => anything(depth + 1))),
    () => ({ x: anything(depth + 1), y: anything(depth + 1), t: anything(depth + 1) }),
    () => ({ aspect: sensible(1, 3), points: anything(depth + 1) }),
  )();

/**
 * Gives 0 to 11 points whose times are drawn independently, so they often run backwards.
 */
const points = () =>
  Array.from({ length: Math.floor(random.next() * 12) }, () => ({
    x: sensible(-1, 1),
    y: sensible(-0.6, 0.6),
    t: sensible(0, 500),
  }));

const stats = () => ({ attack: sensible(0, 150), curve: sensible(0, 150), defence: sensible(0, 150) });

const reasons = [
  'shape',
  'aspect',
  'tooFewPoints',
  'tooManyPoints',
  'offScreen',
  'time',
  'timeBackwards',
  'tooFast',
  'tooQuick',
  'tooSlow',
];

test('any submitted input is accepted or refused with a reason', () => {
  const answers = new Set<string>();
  for (let i = 0; i < 20_000; i++) {
    const check = checkSwipe(random.next() < 0.5 ? anything() : { aspect: sensible(1, 3), points: points() });
    answers.add(check.ok ? 'ok' : check.reason);
  }
  // At least six different answers must turn up, which shows that the inputs do not all fail on
  // the same check.
  expect(answers.size).toBeGreaterThan(5);
  // An answer outside the list fails the test, but a listed reason need not occur.
  expect(['ok', ...reasons]).toEqual(expect.arrayContaining([...answers]));
});

test('every swipe that is accepted makes a sound shot, or none', () => {
  let shots = 0;
  for (let i = 0; i < 5000; i++) {
    const aspect = random.range(1, 3);
    let t = 0;
    let [x, y] = [random.range(-0.2, 0.2), random.range(-0.5, 0)];
    // A random walk of 2 to 9 points whose time never decreases, since each step adds to the
    // previous point.
    const swipe = Array.from({ length: 2 + Math.floor(random.next() * 8) }, () => {
      t += random.range(0, 80);
      x += random.range(-0.15, 0.15);
      y += random.range(-0.1, 0.2);
      return { x, y, t };
    });
    if (!checkSwipe({ aspect, points: swipe }).ok) continue;
    const shot = shotFromSwipe(swipe, { attack: 50, curve: 50, defence: 50 }, { aspect }, random);
    if (!shot) continue;
    shots++;
    const { velocity, curveAccel, speed } = shot;
    const numbers = [velocity.x, velocity.y, velocity.z, curveAccel, speed];
    expect(numbers.every(Number.isFinite), JSON.stringify(swipe)).toBe(true);
  }
  // Refused swipes and missing shots are skipped above, so without this minimum the test could
  // pass having checked nothing.
  expect(shots).toBeGreaterThan(1000);
});

test('absurd numbers never throw and every flight ends', () => {
  for (let i = 0; i < 1500; i++) {
    const view = { aspect: sensible(1, 3) };
    const swipe = points();
    const options = {
      speed: oneOf(undefined, oddNumber()),
      curve: oneOf(undefined, oddNumber()),
      snow: true,
    };
    const solved = shotFromSwipe(swipe, stats(), view, random, options);
    // When the swipe gives no shot, one is made up here, so every round still runs the replay.
    const shot: ShotParams = solved ?? {
      velocity: { x: sensible(-5, 5), y: sensible(-5, 8), z: sensible(-25, 0) },
      curveAccel: sensible(-5, 5),
      chip: false,
      gravity: sensible(4, 9),
      catchRadius: sensible(0.1, 0.2),
      speed: 15,
      elevationDeg: 0,
      bendDeg: 0,
      windZ: sensible(-3, 3),
    };
    const dive =
      random.next() < 0.5
        ? planKeeperDive({ s: sensible(-4, 4), h: sensible(0, 4) }, sensible(0, 150), sensible(0, 1.5))
        : robotKeeperDive(shot, sensible(0, 60), sensible(0, 150), random);
    const replay = { shot, contactClip: 0, dive, keeperPresent: true, keeperDefence: sensible(0, 150) };
    const { outcome } = replayShot({
      ...replay,
      keeperScale: sensible(1, 4),
      woodwork3d: random.next() < 0.5,
    });
    expect(['goal', 'saved', 'post', 'crossbar', 'over', 'wide']).toContain(outcome);
    // The result is ignored, as with the other bare calls below: they only have to return without
    // throwing.
    timeToKeeperZone(shot);
    expect(keeperShapesForScale(dive, oddNumber(), 50, oddNumber())).toHaveLength(8);
    heldBallPoseAt(dive, oddNumber(), oddNumber());
    const camera = { position: [0, 2.93, -6.47] as const, yawDeg: 180, pitchDeg: -4.8, lensDeg: 67 };
    keeperSwipeToDive(swipe, camera, view.aspect, oddNumber());
    expect([1, 2, 3, 4, 5, 6, 7]).toContain(trainingStep({ level: oddNumber(), trained: stats() }));
  }
  for (let i = 0; i < 100; i++) {
    expect(robotShooterSwipe(random, sensible(1, 3), oddNumber(), stats(), oddNumber())).toHaveLength(3);
  }
});
