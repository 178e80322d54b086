/*
 * Pins down the shot rules with numbers worked out from the real keyframe table, so reframing a
 * shot can change what is expected here. Shots are first picked and sampled as plain data, then
 * played on a real three.js camera, without a renderer.
 */
import { PerspectiveCamera, Vector3 } from 'three';
import { expect, it } from 'vitest';
import { applyPose, CameraShotPlayer } from './camera-player.ts';
import {
  cameraShots,
  introSkip,
  keeperTurnShot,
  markOffset,
  pickReplayShot,
  shotFrame,
  shotPose,
} from './camera-shots.ts';
import { splitRects } from './split-screen.ts';

it('picks shots by role, side and chance', () => {
  // 40 frames at 30 a second last 1.3333 seconds, less the 0.87 shown; for the keeper 1 less 0.7.
  expect([introSkip('shooter'), introSkip('keeper')].map(s => s.toFixed(4))).toEqual(['0.4633', '0.3000']);
  expect([2, 2.01, -2.01].map(s => keeperTurnShot(s)?.name)).toEqual([
    undefined,
    'keeperTurnLeft',
    'keeperTurnRight',
  ]);
  const highest = () => 0.9999;
  expect(pickReplayShot(highest).name).toBe('replay2');
  // This chance draws replay2 each time, so the draws run out and the first other angle is taken.
  expect(pickReplayShot(highest, cameraShots.replay2).name).toBe('replay0');
});

it('samples a shot: loops, stretches, zooms and moves with its figure', () => {
  expect(shotFrame(cameraShots.faceOff, 2)).toBeCloseTo(10);
  // The time is held at frame 20, and the turn of 15 degrees is stretched by 1.4 to 21.
  expect(shotPose(cameraShots.keeperTurnLeft, 9).yawDeg).toBeCloseTo(201);
  expect(shotPose(cameraShots.replay1, 9).lensDeg).toBeCloseTo(54.43 * 0.85);
  const { matchWon } = cameraShots;
  const moved = shotPose(matchWon, 0, markOffset(matchWon, { x: 0, z: 0 }));
  expect(moved.position.map(value => value.toFixed(3))).toEqual(['5.484', '0.783', '-8.228']);
});

it('holds the last pose of a shot, and blends into one from where the camera was', () => {
  const camera = new PerspectiveCamera();
  const player = new CameraShotPlayer();
  player.play(cameraShots.shooterIntro);
  expect(player.update(camera, 0.5, 16 / 9)).toBe(true);
  expect(player.update(camera, 5, 16 / 9)).toBe(false);
  camera.position.set(0, 0, 0);
  player.update(camera, 0.1, 16 / 9);
  expect(camera.position.z).toBeCloseTo(29.677);

  camera.position.set(0, 10, 0);
  player.play(cameraShots.walkIn);
  // The first update after `play` only records where the camera is; time stays at 0.
  player.update(camera, 1, 16 / 9);
  expect(camera.position.y).toBe(10);
  player.update(camera, 1, 16 / 9);
  expect(camera.position.y).toBeCloseTo(5 + 1.024 / 2);
});

it('shows the ground down to the lower edge, also in a window taller than wide', () => {
  const camera = new PerspectiveCamera();
  for (const shot of [cameraShots.walkIn, cameraShots.matchWon, cameraShots.matchLost]) {
    for (const aspect of [16 / 9, 1.2, 0.5]) {
      applyPose(camera, shotPose(shot, shot.duration), aspect);
      camera.updateMatrixWorld();
      // The middle of the picture's lower edge, on the near plane.
      const lowestInPicture = new Vector3(0, -1, -1).unproject(camera);
      expect(lowestInPicture.y).toBeGreaterThan(0);
    }
  }
});

it('splits the screen in two halves that slide in', () => {
  expect(splitRects(1001, 600, 0.5)).toEqual({
    left: { x: 0, y: 300, w: 498, h: 300 },
    right: { x: 503, y: 0, w: 498, h: 300 },
    gap: { x: 498, y: 0, w: 5, h: 0 },
  });
});
