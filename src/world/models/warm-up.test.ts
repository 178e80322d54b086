/*
 * Runs `primeOffscreen` with a hand-made renderer that has just the parts it touches. Its `render`
 * checks the scene in mid-draw and then throws, after which the test compares everything with the
 * state before.
 */
import {
  BoxGeometry,
  DirectionalLight,
  Mesh,
  MeshBasicMaterial,
  PerspectiveCamera,
  Scene,
  Vector4,
  type WebGLRenderer,
} from 'three';
import { expect, it } from 'vitest';
import { primeOffscreen } from './warm-up.ts';

const makeBuffer = () => {
  const buffer = { mask: true, locked: false };
  return {
    buffer,
    setLocked: (on: boolean) => void (buffer.locked = on),
    // A locked buffer ignores a new mask. So the mask must be set before locking, and restored
    // only after unlocking.
    setMask: (on: boolean) => void (buffer.locked || (buffer.mask = on)),
  };
};

it('leaves no trace of a first drawing out of sight, even when it fails', () => {
  const [color, depth] = [makeBuffer(), makeBuffer()];
  const box = () => new Mesh(new BoxGeometry(), new MeshBasicMaterial());
  // `hidden` is invisible from the start and must stay so: only what was hidden for the drawing
  // may be shown again.
  const [shown, hidden, next] = [box(), Object.assign(box(), { visible: false }), box()];
  const sun = new DirectionalLight();
  const scene = new Scene().add(shown, hidden, sun);
  const scissor = new Vector4(1, 2, 3, 4);
  let scissorTest = false;
  const renderer = {
    shadowMap: { autoUpdate: true },
    autoClear: true,
    state: { buffers: { color, depth } },
    getScissorTest: () => scissorTest,
    setScissorTest: (on: boolean) => void (scissorTest = on),
    getScissor: (target: Vector4) => target.copy(scissor),
    // Takes four numbers, as for the drawing, or a vector, as when the old area is put back.
    setScissor: (x: Vector4 | number, y = 0, z = 0, w = 0) =>
      void (typeof x === 'number' ? scissor.set(x, y, z, w) : scissor.copy(x)),
    render() {
      // Lights stay on, and `next` comes last because it was just added to the scene.
      expect(scene.children.filter(({ visible }) => visible)).toEqual([sun, next]);
      expect([next.frustumCulled, color.buffer.mask, depth.buffer.mask]).toEqual([false, false, false]);
      // Also proves that the checks above passed, since a failed one would throw another message
      // than the one expected below.
      throw new Error('lost context');
    },
  };
  const draw = () =>
    primeOffscreen(renderer as unknown as WebGLRenderer, scene, new PerspectiveCamera(), next);
  expect(draw).toThrow('lost context');
  expect(scene.children).toEqual([shown, hidden, sun]);
  expect([shown.visible, hidden.visible, next.frustumCulled]).toEqual([true, false, true]);
  expect([scissorTest, scissor.toArray(), renderer.autoClear, renderer.shadowMap.autoUpdate]).toEqual([
    false,
    [1, 2, 3, 4],
    true,
    true,
  ]);
  expect([color.buffer, depth.buffer]).toEqual([
    { mask: true, locked: false },
    { mask: true, locked: false },
  ]);
});
