// Some things only throw a shadow and are never seen themselves. They are on the layer after that of the figure
// they belong to: the sun sees it, the camera doesn't.
import type { Camera, DirectionalLight } from 'three';

export const shadowOnlyLayer = 1;

/**
 * Lets the sun see what the camera sees and the shadows that belong to it, also when the camera's layers change.
 */
export const seeShadowOnlyLayers = (sun: DirectionalLight, camera: Camera) =>
  Object.defineProperty(sun.shadow.camera.layers, 'mask', {
    get: () => camera.layers.mask | (camera.layers.mask << shadowOnlyLayer),
  });
