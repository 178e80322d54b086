/*
 * Places the sun and the box of its shadow camera for the lobby or the match, from a table of
 * presets.
 */
import type { DirectionalLight } from 'three';

type ShadowPreset = {
  at: readonly [x: number, y: number, z: number];
  target: readonly [x: number, y: number, z: number];
  box: { left: number; right: number; top: number; bottom: number };
  near: number;
  far: number;
};

/** The shadow map covers no more than what is played on, to stay sharp. */
const shadowPresets = {
  lobby: {
    at: [12, 14, 14],
    target: [2.2, 0, 22],
    box: { left: -18, right: 18, top: 14, bottom: -14 },
    near: 1,
    far: 80,
  },
  match: {
    at: [9.8, 14, 0.5],
    target: [0, 0, 8.5],
    box: { left: -10, right: 10.5, top: 14.5, bottom: -7.5 },
    near: 5,
    far: 38,
  },
} satisfies Record<string, ShadowPreset>;

export const applyShadowCameraPreset = (sun: DirectionalLight, place: keyof typeof shadowPresets) => {
  const { at, target, box, near, far } = shadowPresets[place];
  sun.position.set(...at);
  sun.target.position.set(...target);
  // The light takes its direction from the target's world matrix, which the renderer doesn't
  // refresh for a target outside the scene.
  sun.target.updateMatrixWorld();
  Object.assign(sun.shadow.camera, box, { near, far });
  // The new box and depths have no effect until this is worked out again.
  sun.shadow.camera.updateProjectionMatrix();
};
