/*
 * Pins down how swipes become shots, which gestures make none, and which raw input `checkSwipe`
 * refuses. Most cases go through `solve`, whose neutral source removes the random error, so exact
 * figures can be expected. Tests of an option solve the same swipe with and without it and compare
 * the two.
 */
import { expect, test } from 'vitest';
import {
  checkSwipe,
  defaultStats,
  lowLaunchAngle,
  minSpeedLaunch,
  neutralRandom,
  type ShotOptions,
  type ShotParams,
  seededRandom,
  shotFromSwipe,
  shotSpeedCap,
  shotTremble,
} from './index.ts';

const unit = 1 / 320;

/** Points in swipe units from the ball. */
const swipe = (...points: [x: number, y: number, t: number][]) =>
  points.map(([x, y, t]) => ({ x: x * unit, y: y * unit - 0.25, t }));

const solve = (points: ReturnType<typeof swipe>, options: ShotOptions = {}, random = neutralRandom) =>
  shotFromSwipe(points, defaultStats, { aspect: 1.775 }, random, options);

const straight = swipe([0, 0, 0], [0, 100, 100]);
const curled = swipe([0, 0, 0], [0, 60, 60], [40, 90, 120]);
const chipped = swipe([0, 0, 0], [0, -30, 60], [0, 150, 200]);

// The curl's 23.9625° lowers the speed from 15.0202 to 14.6203. The fast finger's shot leaves at a
// flatter angle, 7.40688° against 8.8421°, because with `swipeSpeed` the aim reckons with the
// ball's real speed.
test.each<[string, ReturnType<typeof swipe>, ShotOptions, Partial<ShotParams>]>([
  [
    'straight',
    straight,
    {},
    {
      speed: 15.0202,
      elevationDeg: 8.8421,
      bendDeg: 0,
      curveAccel: 0,
      catchRadius: 0.146535,
      gravity: 4.905,
    },
  ],
  ['curled', curled, {}, { speed: 14.6203, elevationDeg: 8.8421, bendDeg: 23.9625, curveAccel: 1.57513 }],
  ['chipped', chipped, {}, { speed: 10.93735, elevationDeg: 47.08999, gravity: 8.829, catchRadius: 0.163 }],
  [
    'faster than full power',
    swipe([0, 0, 0], [0, 100, 50]),
    { swipeSpeed: true },
    { speed: 16.37202, elevationDeg: 7.40688, speedKmh: 59 },
  ],
])('a %s swipe', (_, points, options, expected) => {
  const shot = solve(points, options);
  for (const [key, value] of Object.entries(expected)) {
    expect(shot?.[key as keyof ShotParams], key).toBeCloseTo(value as number, 4);
  }
});

test('the record holds only what applies', () => {
  const shot = solve(straight);
  // Comparing the key list also catches an option that is present but undefined, which a
  // comparison of values could let through.
  expect(Object.keys(shot ?? {})).toEqual([
    'velocity',
    'curveAccel',
    'chip',
    'gravity',
    'catchRadius',
    'speed',
    'elevationDeg',
    'bendDeg',
  ]);
  expect(shot?.velocity.y).toBeCloseTo(2.30879, 5);
  expect(shot?.velocity.z).toBeCloseTo(-14.8417, 5);
  const blown = solve(straight, { windZ: 3, bouncePush: 2, crossbarForgiving: true, swipeSpeed: true });
  expect(blown).toMatchObject({ windZ: 3, bouncePush: 2, crossbarForgiving: true, overdrive: false });
});

test.each([
  ['one point', swipe([0, 0, 0])],
  ['a flat swipe', swipe([0, 0, 0], [100, 9.9, 100])],
  ['a swipe whose second point comes too late', swipe([0, 0, 0], [0, 100, 501])],
])('%s is no shot', (_, points) => {
  expect(solve(points)).toBeNull();
});

test('a swipe that turns at an exact right angle is as long as its first leg', () => {
  // The legs are (30, 90) and (−108, 36); their dot product is −3240 + 3240 = 0, so the angle is
  // exactly right and falls on the border between two cases.
  const shot = solve(swipe([0, 0, 0], [30, 90, 60], [-78, 126, 120]));
  expect(shot?.elevationDeg).toBeCloseTo(8.8421, 4);
});

test('a loop back to the ball shoots where it turned, and costs speed for its bend', () => {
  // The end lies on the ball itself, so a direction can only come from the first leg, which points
  // straight up and gives no sideways speed.
  const there = solve(swipe([0, 0, 0], [0, 95, 100], [0, 0, 200]));
  expect(there?.speed).toBeCloseTo(shotSpeedCap(50) * 0.9, 9);
  expect(there?.velocity.x).toBeCloseTo(0, 9);
});

// For the fixed speed, 20 × 1.2 makes 24 and the maximum then cuts it to 23. Doubled gravity
// leaves the elevation alone, since it acts on the flight and not on the aim.
test.each<[string, ShotOptions, (plain: ShotParams, changed: ShotParams) => void]>([
  ['a fixed speed', { speed: 20, speedMult: 1.2, speedMax: 23 }, (_, shot) => expect(shot.speed).toBe(23)],
  [
    'gravity',
    { gravityMult: 2 },
    (plain, shot) => expect([shot.gravity, shot.elevationDeg]).toEqual([9.81, plain.elevationDeg]),
  ],
  ['no curve', { curve: 'none' }, (_, shot) => expect(shot.curveAccel).toBe(0)],
  ['the limit of a multiplied curve', { curveMult: 100 }, (_, shot) => expect(shot.curveAccel).toBe(22)],
  [
    'side wind',
    { windAccel: -1 },
    (plain, shot) => expect(shot.curveAccel).toBeCloseTo(plain.curveAccel - 1, 10),
  ],
  [
    'tiredness',
    { tired: true },
    (plain, shot) => {
      expect(shot.speed).toBeCloseTo(plain.speed * 0.86, 10);
      // The curve grows with the square of the speed, so the slower ball loses more than the
      // factor 0.15 alone: 0.15 × 0.86² is about 0.111.
      expect(shot.curveAccel).toBeCloseTo(plain.curveAccel * 0.15 * 0.86 ** 2, 10);
    },
  ],
])('%s', (_, options, check) => {
  const plain = solve(curled);
  const changed = solve(curled, options);
  if (!plain || !changed) throw new Error('no shot');
  check(plain, changed);
});

test('a side boost widens a curled shot, up to the cap', () => {
  const aimedRight = swipe([0, 0, 0], [30, 60, 60], [90, 80, 120]);
  const plain = solve(aimedRight, { curve: 1 });
  // The numeric `curve` is needed, as without it the side boost has no effect. The check of the
  // vector's length below makes sure that `speed` still matches the velocity after widening and
  // capping.
  const boosted = solve(aimedRight, { curve: 1, sideBoost: 1, speedMax: 15 });
  if (!plain || !boosted) throw new Error('no shot');
  expect(boosted.velocity.x).toBeGreaterThan(plain.velocity.x * 1.1);
  expect(Math.hypot(boosted.velocity.x, boosted.velocity.y, boosted.velocity.z)).toBeCloseTo(
    boosted.speed,
    9,
  );
  expect(boosted.speed).toBeLessThanOrEqual(15);
});

test('chips draw once, driven shots twice', () => {
  for (const [points, draws] of [
    [chipped, 1],
    [straight, 2],
  ] as const) {
    // Two sources with one seed stay in step only if both have been asked equally often, so equal
    // next numbers prove the count of draws. A changed count would shift the numbers of whatever
    // shares the source.
    const used = seededRandom(5);
    const counted = seededRandom(5);
    solve([...points], {}, used);
    for (let draw = 0; draw < draws; draw++) counted.next();
    expect(used.next()).toBe(counted.next());
  }
});

// Snow and tiredness do not add up, the largest amplitude counts: in the last row 0.3 wins over
// 0.24 for snow and the given 0.01. An extra tremble is added on top, as in 0.2 + 0.1.
test.each<[ShotOptions, number]>([
  [{}, 0.07],
  [{ tremble: 0 }, 0],
  [{ tremble: 0.2, extraTremble: 0.1 }, 0.3],
  [{ snow: true }, 0.24],
  [{ tired: true, snow: true, tremble: 0.01 }, 0.3],
])('tremble at 15 m/s with %o', (options, amplitude) => {
  expect(shotTremble(15, options)).toBeCloseTo(amplitude, 10);
});

test('launches reach their point', () => {
  const heightAt = (v: number, theta: number, x: number, g: number) => {
    const t = x / (v * Math.cos(theta));
    return v * Math.sin(theta) * t - (g * t * t) / 2;
  };
  expect(heightAt(15, lowLaunchAngle(15, 14, 2, 4.905), 14, 4.905)).toBeCloseTo(2, 9);
  const { v, theta } = minSpeedLaunch(11, 1.5, 8.829);
  expect(heightAt(v, theta, 11, 8.829)).toBeCloseTo(1.5, 9);
  // At 3 m/s the ball cannot get 14 m far, as its greatest range is 9 / 4.905, or about 1.8 m. The
  // launch then falls back to a fixed formula instead of giving NaN.
  expect(lowLaunchAngle(3, 14, 2, 4.905)).toBeCloseTo(Math.atan(9 / (4.905 * 14)), 12);
});

const wellFormed = { aspect: 1.775, points: swipe([0, 0, 0], [0, 50, 50], [0, 100, 100]) };
const withPoints = (points: unknown) => ({ ...wellFormed, points });
const p = (x: unknown, y: unknown, t: unknown) => ({ x, y, t });

// Some inputs break several rules, which fixes the order of the checks: 31 points that all have
// time 0 are refused for their number, and a time of −1 after 50 as a bad time, not as one running
// backwards.
test.each<[unknown, string]>([
  [null, 'shape'],
  [[], 'shape'],
  ['swipe', 'shape'],
  [{ ...wellFormed, aspect: 0.9 }, 'aspect'],
  [{ ...wellFormed, aspect: '2' }, 'aspect'],
  [{ ...wellFormed, aspect: Number.NaN }, 'aspect'],
  [withPoints({ length: 3 }), 'shape'],
  [withPoints([]), 'tooFewPoints'],
  [withPoints(Array(31).fill(p(0, 0, 0))), 'tooManyPoints'],
  [withPoints([p(0, 0, 0), null]), 'shape'],
  [withPoints([p(0, 0, 0), p(0, Number.POSITIVE_INFINITY, 20)]), 'shape'],
  [withPoints([p(2.0001, 0, 0), p(2, 0, 20)]), 'offScreen'],
  [withPoints([p(0, 0, 50), p(0, 0.1, -1)]), 'time'],
  [withPoints([p(0, 0, 50), p(0, 0.1, 20)]), 'timeBackwards'],
  [withPoints([p(0, 0, 0), p(0, 0.03, 0), p(0, 0.1, 90)]), 'tooFast'],
  [withPoints([p(0, 0, 0), p(0, 0.1, 15)]), 'tooQuick'],
  [withPoints([p(0, 0, 0), p(0, 0.1, 2001)]), 'tooSlow'],
])('%o is refused: %s', (input, reason) => {
  expect(checkSwipe(input)).toEqual({ ok: false, reason });
});

test('well-formed swipes pass, up to the limits', () => {
  expect(checkSwipe(wellFormed)).toEqual({ ok: true });
  // Both points lie at the same place, yet the input passes: `checkSwipe` judges only form and
  // limits, and whether the gesture is a shot is decided later.
  expect(checkSwipe(withPoints([p(-2, 2, 0), p(-2, 2, 2000)]))).toEqual({ ok: true });
});
