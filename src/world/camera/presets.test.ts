/*
 * Checks how a camera preset turns into lens, pitch and direction for a given aspect, and which
 * way the waiting kicker faces. The views go through the real three.js camera, so the order of
 * rotations and the sign of each angle are tested too.
 */
import { PerspectiveCamera, Vector3 } from 'three';
import { describe, expect, it } from 'vitest';
import {
  applyCameraPreset,
  aspectAdjust,
  type CameraPreset,
  fovForAspect,
  keeperView,
  lineupView,
  shooterView,
  standPoses,
} from './presets.ts';

describe('camera presets', () => {
  it('keeps the height of the picture on wide screens and opens up on narrow ones', () => {
    expect(fovForAspect(25, 2.2)).toBe(fovForAspect(25, 1.775));
    expect(fovForAspect(25, 1.5)).toBeGreaterThan(fovForAspect(25, 1.775));
  });

  // At aspect 1.49 the share is (1.65 - 1.49) / (1.65 - 1.33) = 0.5, so the lens gains 6 of its 12
  // degrees and the pitch 2.9 of 5.8. The copied preset stays unchanged because the changes are
  // looked up by object identity.
  it.each<[string, CameraPreset, number, number, number]>([
    ['lobby, wide enough', lineupView, 1.65, 65.5, -2.6],
    ['lobby, half way', lineupView, 1.49, 71.5, 0.3],
    ['lobby, as narrow as counts', lineupView, 1.2, 77.5, 3.2],
    ['keeper, narrow', keeperView, 1.33, 78, -4.8],
    ['shooter, narrow', shooterView, 1.2, 25, -6],
    ['a place derived from the lobby', { ...lineupView }, 1.2, 65.5, -2.6],
  ])('%s', (_, preset, aspect, lensDeg, pitchDeg) => {
    const adjusted = aspectAdjust(preset, aspect);
    expect(adjusted.lensDeg).toBeCloseTo(lensDeg, 6);
    expect(adjusted.pitchDeg).toBeCloseTo(pitchDeg, 6);
  });

  it('looks down the pitch from behind the goal, and at the goal from behind the shooter', () => {
    const camera = new PerspectiveCamera();
    const looks = (preset: CameraPreset) => {
      applyCameraPreset(camera, preset, 2);
      return camera.getWorldDirection(new Vector3());
    };
    // An unturned camera looks along negative z, so a yaw of 180 gives positive z. The pitch of
    // -4.8 degrees leaves cos 4.8° = 0.9965.
    expect(looks(keeperView).z).toBeGreaterThan(0.99);
    expect(looks(shooterView).z).toBeLessThan(-0.99);
    expect(looks(shooterView).y).toBeLessThan(0);
  });

  it('turns the waiting kicker to the ball', () => {
    // The angle to the spot is 159.21 degrees, less the 7.3 turned away.
    expect((standPoses.shooter.yaw * 180) / Math.PI).toBeCloseTo(151.91, 1);
    expect((standPoses.keeper.yaw * 180) / Math.PI).toBeCloseTo(147.25, 1);
  });
});
