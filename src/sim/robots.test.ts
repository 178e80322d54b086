/*
 * Checks the robot keeper and the robot shooter, from single figures for skill and aim up to
 * shares over hundreds of kicks. The kicks come from fixed seeds, so the shares are the same on
 * each run and their bounds cannot fail by chance.
 */
import { expect, test } from 'vitest';
import {
  checkSwipe,
  defaultStats,
  neutralRandom,
  type RobotItem,
  robotAimPoint,
  robotKeeperDive,
  robotShooterSwipe,
  robotSkill,
  type ShotParams,
  seededRandom,
  shotFromSwipe,
  simulateShot,
} from './index.ts';

const shotOf = (x: number, y: number, z: number, more: Partial<ShotParams> = {}): ShotParams => ({
  velocity: { x, y, z },
  curveAccel: 0,
  chip: false,
  gravity: 4.905,
  catchRadius: 0.1465,
  speed: 20,
  elevationDeg: 0,
  bendDeg: 0,
  ...more,
});

// Level −3 counts as 0, and by level 70 the skills have stopped at their best: falling by 2 cm per
// level, the accuracy would otherwise be 10.
test.each([
  [-3, 900, 150, 300],
  [30, 420, 90, 150],
  [70, 100, 20, 50],
])('the keeper’s skill at level %s', (level, reflexMs, accuracyCm, timingMs) => {
  expect(robotSkill(level)).toEqual({ reflexMs, accuracyCm, timingMs });
});

test.each([
  [shotOf(1, 2, -20), 0.6736, 0.6736, 0.3974],
  [shotOf(0, 0.5, -15, { curveAccel: 2 }), 0.8981, 0.8066, 0.0528],
  // Against the wind it takes longer, with it less.
  [shotOf(0, 3, -15, { windZ: 4 }), 1.0432, 0, 0.6235],
  [shotOf(0, 3, -15, { windZ: -4 }), 0.8105, 0, 0.9834],
])('where shot %# passes the keeper', (shot, t, s, h) => {
  const aim = robotAimPoint(shot);
  expect(aim.t).toBeCloseTo(t, 4);
  expect(aim.s).toBeCloseTo(s, 4);
  expect(aim.h).toBeCloseTo(h, 4);
});

test('a keeper without errors is there with the ball', () => {
  const dive = robotKeeperDive(shotOf(1, 2, -20), 30, 50, neutralRandom);
  // The ball needs 0.6736 s and the dive 0.158 s, which leaves 0.515 s once cut to whole
  // milliseconds.
  expect(dive).toMatchObject({ kind: 'stepLeft', flightTime: 0.158, start: 0.515 });
  // At twice the speed the same sum gives about 0.18 s, so the reflex limit of 420 ms at level 30
  // decides.
  expect(robotKeeperDive(shotOf(1, 2, -40), 30, 50, neutralRandom).start).toBe(0.42);
});

const shots = (level: number, options?: RobotItem, count = 300) => {
  const random = seededRandom(level + 1);
  return Array.from({ length: count }, () => {
    const points = robotShooterSwipe(random, 1.775, level, defaultStats, 0, options);
    expect(checkSwipe({ points, aspect: 1.775 })).toEqual({ ok: true });
    return shotFromSwipe(points, defaultStats, { aspect: 1.775 }, neutralRandom, options?.mods);
  });
};

const shareOf = <T>(list: T[], test: (value: T) => boolean | undefined) =>
  list.filter(test).length / list.length;

test.each<[number, string | undefined, number, number]>([
  [1, undefined, 0, 0],
  [38, undefined, 0.05, 0.18],
  [57, 'fireball', 0, 0],
  [57, 'rugbyball', 0.64, 0.8],
])('robots of level %s with item %s chip now and then', (level, item, from, to) => {
  const share = shareOf(shots(level, { item }), shot => shot?.chip);
  expect(share).toBeGreaterThanOrEqual(from);
  expect(share).toBeLessThanOrEqual(to);
});

test('better robots curl more and hit the goal more often', () => {
  const goals = [1, 30, 57].map(level =>
    shareOf(shots(level), shot => shot !== null && simulateShot(shot).ball.outcome === 'goal'),
  );
  expect(goals[0]).toBeLessThan(goals[1]);
  expect(goals[1]).toBeLessThan(goals[2]);
  // A null shot would count as bent here, since undefined is not 0, so this also shows that each
  // swipe made a shot.
  expect(shareOf(shots(1), shot => shot?.bendDeg !== 0)).toBe(0);
  expect(shareOf(shots(57), shot => shot?.bendDeg !== 0)).toBeGreaterThan(0.3);
});

test('the same source gives the same robot', () => {
  const swipe = () => robotShooterSwipe(seededRandom(9), 1.5, 40, defaultStats);
  expect(swipe()).toEqual(swipe());
});
