// The layer after each one that a camera sees holds what only the sun sees: things that are nothing but their shadow.
import type { Camera, DirectionalLight } from 'three';

export const shadowOnlyLayer = 1;

/** Lets the sun see what the camera does, and the shadows that belong to it, wherever the camera's layers are set. */
export const seeShadowOnlyLayers = (sun: DirectionalLight, camera: Camera) =>
  Object.defineProperty(sun.shadow.camera.layers, 'mask', {
    get: () => camera.layers.mask | (camera.layers.mask << shadowOnlyLayer),
  });
