import type { PerspectiveCamera } from 'three';
import { radians } from '../../base/numbers.ts';
import { penaltyDistance, simFovForAspect } from '../../sim/index.ts';

/** A fixed place of the camera. A pitch below zero looks down. */
export type CameraPreset = {
  position: readonly [x: number, y: number, z: number];
  yawDeg: number;
  pitchDeg: number;
  /** The horizontal angle of view, up to the widest aspect that still counts. */
  lensDeg: number;
  near: number;
  far: number;
};

/** Behind the shooter. */
export const shooterView: CameraPreset = {
  position: [0, 2.87, 29.68],
  yawDeg: 0,
  pitchDeg: -6,
  lensDeg: 25,
  near: 2,
  far: 110,
};

/** Behind the goal. */
export const keeperView: CameraPreset = {
  position: [0, 2.93, -6.47],
  yawDeg: 180,
  pitchDeg: -4.8,
  lensDeg: 67,
  near: 1,
  far: 243,
};

/** Along the lobby's row of figures. */
export const lineupView: CameraPreset = {
  position: [6.54, 1.15, 20.423],
  yawDeg: 73.3,
  pitchDeg: -2.6,
  lensDeg: 65.5,
  near: 1,
  far: 184,
};

export const lineupSpots = {
  first: [2.2107, 0.009, 20.423],
  step: [0, 0, 1.4975],
  /** Metres per second at which the row's focus glides. */
  focusSpeed: 5,
} as const;

/** The title's flight over the stadium, to and fro on an arc round the pivot. */
export const orbitShot = {
  height: 13.83,
  lensDeg: 65.5,
  yawFromDeg: 128,
  yawToDeg: 158,
  passSeconds: 39,
  pivot: [-2, 0, 30],
  radius: 24,
  pitchDeg: -24,
  near: 1,
  far: 320,
} as const;

export const cameraBlend = { seconds: 2 };

// --- Where the figures stand ----------------------------------------------------------------------------------

export type StandPose = { position: readonly [x: number, y: number, z: number]; yaw: number };

export const originPose: StandPose = { position: [0, 0, 0], yaw: 0 };

/** Turned to the penalty spot and then a little away from it, as players stand before a run-up. */
const besideSpot = (x: number, z: number, turnDeg: number): StandPose => ({
  position: [x, 0, z],
  yaw: Math.atan2(-x, penaltyDistance - z) - radians(turnDeg),
});

/** Where the kicker waits, by the side from which the kick is watched. */
export const standPoses = {
  shooter: besideSpot(-1.4337, 17.7483, 7.3),
  keeper: besideSpot(-0.8737, 15.4701, 2.5),
};

// --- From preset to picture -----------------------------------------------------------------------------------

/** Swipes are read by the same rule, so that a finger aims at what the player sees. */
export const fovForAspect = simFovForAspect;

/** Narrow screens see more of these two views: step by step from `narrowFrom` on, and the most at `narrowest`. */
const narrowFrom = 1.65;
const narrowest = 1.33;
const narrowChanges = new Map([
  [lineupView, { lens: 12, pitch: 5.8 }],
  [keeperView, { lens: 11, pitch: 0 }],
]);

export const aspectAdjust = (preset: CameraPreset, aspect: number) => {
  const { lensDeg, pitchDeg } = preset;
  const change = narrowChanges.get(preset);
  if (!change || !(aspect > 0 && aspect < narrowFrom)) return { lensDeg, pitchDeg };
  const share = Math.min(1, (narrowFrom - aspect) / (narrowFrom - narrowest));
  return { lensDeg: lensDeg + change.lens * share, pitchDeg: pitchDeg + change.pitch * share };
};

export const applyCameraPreset = (camera: PerspectiveCamera, preset: CameraPreset, aspect: number) => {
  const { lensDeg, pitchDeg } = aspectAdjust(preset, aspect);
  camera.position.set(...preset.position);
  camera.rotation.set(radians(pitchDeg), radians(preset.yawDeg), 0, 'YXZ');
  camera.fov = fovForAspect(lensDeg, aspect);
  camera.aspect = aspect;
  camera.near = preset.near;
  camera.far = preset.far;
  camera.updateProjectionMatrix();
};
