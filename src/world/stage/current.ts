// The game's one stage. This file pulls in nothing of the 3D engine, so any screen may ask.
import type { Camera, Scene, WebGLRenderer } from 'three';
import type { Stage } from './stage.ts';

let current: Stage | null = null;

/** null until the 3D world is loaded: a screen then goes without its subject. */
export const stage = (): Stage | null => current;

export const setStage = (next: Stage | null) => {
  current = next;
};

/** Draws the picture that the loop drew last, with the stage if it is open. */
export const renderOutsideLoop = (renderer: WebGLRenderer, scene: Scene, camera: Camera) => {
  current?.prepareExtraRender();
  renderer.render(scene, camera);
};
