/*
 * Checks the review from its timetable to its drawings. The director is driven by hand with chosen
 * steps, so no clock or renderer is needed. Camera pose and top view are tested as plain
 * functions, and the replayed track is compared with a simulated kick found by trying seeds. The
 * expected numbers follow from the default timing, so a change to that moves many of them.
 */
import { PerspectiveCamera } from 'three';
import { beforeEach, describe, expect, test } from 'vitest';
import {
  defaultStats,
  replayShot,
  robotKeeperDive,
  robotShooterSwipe,
  type ShotReplay,
  seededRandom,
  shotFromSwipe,
  type VarCheck,
} from '../../sim/index.ts';
import { type VarBeat, VarDirector } from './director.ts';
import { varCameraPose } from './line-camera.ts';
import { varReplayTrack } from './replay-track.ts';
import { varScanPicture } from './scan-picture.ts';

/**
 * Judged at exactly 1 s, which makes replay times easy to work out: the replay begins at 0.81 s.
 */
const check: VarCheck = {
  isGoal: true,
  clearanceCm: 3.2,
  tVar: 1,
  atVar: { x: 0, y: 0.163, z: -0.2 },
  bouncedOut: false,
};
/**
 * A field of view of 14 differs from both replay views, so its return at the end shows that the
 * live view is back.
 */
const camera = new PerspectiveCamera(14);
camera.position.set(0, 2.87, 29.68);

describe('a review', () => {
  let director: VarDirector;
  beforeEach(() => {
    director = new VarDirector();
    director.start(check, camera);
  });

  test('goes from the whistle over the replay, the scan and the verdict back to the live picture', () => {
    const beats: VarBeat[] = [];
    const cues: string[] = [];
    // A step of zero gives the opening frame, and with it the whistle cue.
    let frame = director.step(0);
    while (frame) {
      if (beats.at(-1) !== frame.beat) beats.push(frame.beat);
      cues.push(...frame.cues);
      if (!frame.active) break;
      frame = director.step(1 / 60);
    }
    expect(beats).toEqual([
      'whistle-freeze',
      'wipe-in',
      'slowmo-replay',
      'freeze-scan',
      'verdict-reveal',
      'wipe-out',
    ]);
    expect(cues).toEqual(['whistle', 'wipe-in', 'scan', 'verdict', 'return-live']);
    // The sum of the six default beats.
    expect(frame?.elapsed).toBeCloseTo(4.57);
    expect(director.isActive).toBe(false);
    expect(frame).toMatchObject({ sceneMode: 'live', ownsCamera: false, cameraFov: 14 });
  });

  // Each case is one step from the start. 0.76 and 0.78 lie on either side of 0.77, the middle of
  // the first wipe, where the scene changes; 4.3 is still in the first half of the last wipe.
  test.each([
    { at: 0.29, expected: { sceneMode: 'live', letterbox: 1, ownsCamera: true, canSkip: false } },
    { at: 0.76, expected: { sceneMode: 'live', wipePhase: 'in', showGroundCircle: false } },
    { at: 0.78, expected: { sceneMode: 'var-replay', wipePhase: 'in', cameraFov: 30 } },
    { at: 1.96, expected: { beat: 'freeze-scan', replaySimTime: 1, laserMode: 'scan' } },
    { at: 3, expected: { beat: 'verdict-reveal', scanProgress: 1, laserMode: 'verdict', canSkip: true } },
    { at: 4.3, expected: { beat: 'wipe-out', sceneMode: 'var-replay', cameraFov: 23.5, wipePhase: 'out' } },
  ])('shows the right picture after $at s', ({ at, expected }) => {
    expect(director.step(at)).toMatchObject(expected);
  });

  test('replays the last moments of the flight, and never what came before it', () => {
    expect(director.step(0.77)?.replaySimTime).toBeCloseTo(0.81);
    // Now at 1.365 s, halfway through the 1.19 s of replay, so half of the 0.19 s of flight has
    // passed.
    expect(director.step(0.595)?.replaySimTime).toBeCloseTo(0.905);
    director.start({ ...check, tVar: 0.1 }, camera);
    expect(director.step(0)?.replaySimTime).toBe(0.02);
  });

  test('can be skipped only once the verdict is out', () => {
    director.step(2);
    expect(director.skip()).toBe(false);
    // Brings the review to 3.5 s, inside the verdict beat, which runs from 2.96 to 4.21 s.
    director.step(1.5);
    expect(director.skip()).toBe(true);
    expect(director.step(0)).toMatchObject({ beat: 'wipe-out', sceneMode: 'var-replay', cues: [] });
    // 0.2 s into a wipe of 0.36 s is past its middle, so the live picture returns.
    expect(director.step(0.2)?.cues).toEqual(['return-live']);
    expect(director.skip()).toBe(false);
  });

  test('ends in one leap when the page was asleep', () => {
    const leap = { active: false, beat: 'wipe-out', sceneMode: 'live', cues: ['return-live'] };
    // Of all the cues only the return is given, since the leap passes over the other beats.
    expect(director.step(60)).toMatchObject(leap);
    director.stop();
    expect(director.step(1)).toBeNull();
  });
});

// The camera stands 2.15 m from the ball: 2 − 2.15 = −0.15 and −1 + 2.15 = 1.15.
test.each([
  { x: 2, cameraX: -0.15 },
  { x: -1, cameraX: 1.15 },
])('a ball at $x m is filmed from the side with more room', ({ x, cameraX }) => {
  const { pos } = varCameraPose({ x, y: 0.163, z: 0 });
  expect(pos.x).toBeCloseTo(cameraX);
  expect(pos.z).toBeCloseTo(0);
  // With a yaw the camera must move toward positive z, the pitch, whichever side it stands on.
  expect(varCameraPose({ x, y: 0.163, z: 0 }, 30, 0.3).pos.z).toBeGreaterThan(0.5);
});

/** The first robot's kick that is close enough for a review. */
const reviewedKick = (): { replay: ShotReplay; check: VarCheck } => {
  for (let seed = 1; seed < 60_000; seed++) {
    const random = seededRandom(seed);
    const shot = shotFromSwipe(
      robotShooterSwipe(random, 2, 30, defaultStats),
      defaultStats,
      { aspect: 2 },
      random,
    );
    // Not every swipe makes a shot; such a seed is passed over.
    if (!shot) continue;
    const replay: ShotReplay = {
      shot,
      contactClip: 0,
      dive: robotKeeperDive(shot, 21, 73, random),
      keeperPresent: true,
      keeperDefence: 73,
      woodwork3d: true,
    };
    const { varCheck } = replayShot(replay);
    if (varCheck) return { replay, check: varCheck };
  }
  // Failing loudly keeps the test from passing without a kick to look at.
  throw new Error('No kick was close enough');
};

test('the replayed ball flies as it flew, and stops where it was judged', () => {
  const kick = reviewedKick();
  const track = varReplayTrack(kick.replay, kick.check);
  const { tVar, atVar } = kick.check;
  // Times before the kick are held at its start.
  expect(track.sample(-1)).toEqual(track.sample(0));
  expect(track.sample(tVar)).toEqual(atVar);
  expect(track.sample(tVar + 1)).toEqual(atVar);
  const step = 1 / 240;
  // Covers the same 0.19 s that the director replays; the last pair reaches past the judged moment
  // and so checks the join too.
  for (let t = tVar - 0.19; t < tVar; t += step) {
    const [a, b] = [track.sample(t), track.sample(t + step)];
    // 40 m/s is faster than any shot: a leap means that the replay isn't the kick.
    expect(Math.hypot(a.x - b.x, a.y - b.y, a.z - b.z)).toBeLessThan(40 * step);
  }
});

test('the top view shows the ball on its side of the line', () => {
  const ballX = (z: number) =>
    Number(
      /<circle cx="([\d.]+)"/.exec(varScanPicture({ ...check, atVar: { x: 0, y: 0, z } }, true, 0))?.[1],
    );
  // 110 − 0.2 × 150 = 80. The ball at −5 m is held at −0.52 m, which gives 32 and keeps it in the
  // drawing.
  expect(ballX(-0.2)).toBe(80);
  expect(ballX(0.2)).toBe(140);
  expect(ballX(-5)).toBe(32);
  expect(varScanPicture(check, false, 1)).not.toContain('#14dcff');
  expect(varScanPicture({ ...check, isGoal: false }, false, 1)).toContain('#ff3f70');
});
