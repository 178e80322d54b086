/*
 * Checks that the title's camera lets go when another screen opens over it, and what it does once
 * that screen closes: a circling camera goes on, a drop has ended for good.
 */
import { Group, PerspectiveCamera, Scene } from 'three';
import { expect, test, vi } from 'vitest';
import { createSignal } from '../../base/signal.ts';
import type { AppContext } from '../../shell/context.ts';
import { attachMenuCamera, dropIntoStadium, menuCameraMode } from './menu-camera.ts';

vi.stubGlobal('innerWidth', 844);
vi.stubGlobal('innerHeight', 390);

test.each([
  ['match', 'circles', () => {}, 'loop'],
  ['match', 'drops', dropIntoStadium, 'off'],
  ['hudLayout', 'circles', () => {}, 'loop'],
])('%s has the camera to itself when it opens while the title camera %s', (screen, _, before, afterwards) => {
  const [screens, frames] = [createSignal(), createSignal<[dt: number]>()];
  const router = { root: { id: 'boot' }, current: 'boot', onChange: screens.on };
  const camera = new PerspectiveCamera();
  // Moves the camera, so a `resize` at the wrong moment shows in the position below.
  const row = { group: new Group(), resize: () => camera.position.set(0, 0, 0) };
  const game = { router, camera, scene: new Scene(), row, show() {}, onFrame: frames.on };
  const go = (screen: string) => {
    router.current = screen;
    screens.tell();
  };
  attachMenuCamera(game as unknown as AppContext);
  // Not awaited: the mode changes to a drop at once, but the promise waits for the landing.
  void before();

  camera.position.set(1, 2, 3);
  go(screen);
  frames.tell(0.1);
  expect(camera.position.toArray()).toEqual([1, 2, 3]);
  go('boot');
  expect(menuCameraMode()).toBe(afterwards);
});
