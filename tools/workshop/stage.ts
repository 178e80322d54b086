// The display stage in a stadium, stepped by hand: `views.NAME(...)` opens one and lets it settle.

import type { BufferGeometry, Mesh, MeshStandardMaterial, Object3D } from 'three';
import { makeRenderer, makeScene } from '../../src/engine/scene.ts';
import { loadPlayerModel } from '../../src/items/figure/player-models.ts';
import { clearShirtTextCache } from '../../src/items/marks/shirt-text.ts';
import type { PictureTexture } from '../../src/items/paint/picture-texture.ts';
import { borrowedSubject, figureSize } from '../../src/items/subjects/borrowed.ts';
import { cupSubject } from '../../src/items/subjects/cup.ts';
import { figureSubject } from '../../src/items/subjects/figure.ts';
import { itemSubject } from '../../src/items/subjects/item.ts';
import { loadGoalNet } from '../../src/match/kick/goal-net.ts';
import { defaultLookItems } from '../../src/rules/items/basics.ts';
import { applyShadowCameraPreset } from '../../src/world/air/sun-shadows.ts';
import { loadPitchBundle } from '../../src/world/stadium/stadium.ts';
import { stageLooks } from '../../src/world/stage/looks.ts';
import type { StageView } from '../../src/world/stage/view.ts';
import { wireStage } from '../../src/world/stage/wire.ts';

const renderer = makeRenderer(document.createElement('canvas'), 'high');
document.body.prepend(renderer.domElement);
renderer.setSize(innerWidth, innerHeight);
renderer.shadowMap.enabled = true;
const { scene, sun, camera } = makeScene();
applyShadowCameraPreset(sun, 'lobby');
Object.assign(camera, { fov: 34, aspect: innerWidth / innerHeight, far: 400 }).updateProjectionMatrix();
camera.position.set(11, 1.9, 18.4);
camera.lookAt(3.4, 1.1, 18.93);

const [pitch, playerModel] = await Promise.all([loadPitchBundle(loadGoalNet), loadPlayerModel()]);
scene.add(pitch.stadium, pitch.net);

const callbacks = new Set<(dt: number) => void>();
const onFrame = (callback: (dt: number) => void) => {
  callbacks.add(callback);
  return () => void callbacks.delete(callback);
};
const prefs = { graphics: 'high' as 'high' | 'low' };
const stage = wireStage({ renderer, scene, camera, onFrame, prefs });
const anchor = document.getElementById('anchor')!;

const step = (dt: number) => {
  for (const callback of callbacks) callback(dt);
  renderer.render(scene, camera);
};

const open = (view: Omit<StageView, 'anchor'>, seconds = 2) => {
  stage.view?.close(true);
  const handle = stage.open({ anchor, ...view });
  step(seconds);
  return handle;
};

const dressed = async (outfit: readonly string[], more: Parameters<typeof figureSubject>[1] = {}) => {
  const subject = figureSubject(playerModel, { outfit, ...more });
  await subject.wear(outfit);
  return subject;
};

const views = {
  plain: async () => open({ actors: [await dressed([])], set: 'room', yaw: -18 }),
  async worn(...outfit: string[]) {
    const floor = { ...stageLooks.room.floor, ring: [0x25d7ff, 0xffe01f] as const };
    const actors = [await dressed(outfit.length > 0 ? outfit : ['look:n=10&t=captain&x=STAR&c=2&g=1&s=3'])];
    open({ actors, set: 'room', look: { floor }, yaw: outfit.length > 0 ? -18 : 165 });
  },
  async head() {
    open({ actors: [await dressed([...defaultLookItems, 'look:s=5'])], set: 'room', zoomMax: 3 }).setFocus(
      0.89,
      2.8,
    );
    step(2);
  },
  async item(id = 'glove-009') {
    const subject = (await itemSubject(id)) ?? (await dressed([id]));
    open({ actors: [subject], set: 'room', yaw: -32, margin: 0.18, tilt: { start: 16, min: -10, max: 60 } });
  },
  async trophy(id = 'cup-00', yaw = '-20') {
    open({
      actors: [await cupSubject(id)],
      set: 'room',
      yaw: Number(yaw),
      tilt: { start: 12, min: 0, max: 40 },
    });
  },
  async cup(id = 'cup') {
    const cup = await cupSubject(id, { height: 1.3, at: { x: 0.8 } });
    open({ actors: [await dressed(defaultLookItems, { at: { x: -0.6 } }), cup], turns: cup, yaw: -20 });
  },
  fading: async () => open({ actors: [await dressed([])], set: 'room' }, 0.22),
  async borrowed() {
    const { object } = await dressed(defaultLookItems);
    object.position.set(3.4, 0.009, 20);
    object.rotation.y = 1.2;
    scene.add(object);
    open({
      actors: [borrowedSubject(object, figureSize)],
      facing: 'actor',
      onClosed: () => scene.remove(object),
    });
  },
  async low() {
    prefs.graphics = 'low';
    open({ actors: [await dressed([])] });
    prefs.graphics = 'high';
  },
};

/** What the tests and the benchmark use. */
const rig = {
  renderer,
  scene,
  camera,
  stage,
  playerModel,
  anchor,
  step,
  dressed,
  clearShirtTextCache,
  bodyPictureOf: (root: Object3D) =>
    (root.getObjectByName('mesh_main') as Mesh<BufferGeometry, MeshStandardMaterial>).material
      .map as PictureTexture,
};

declare global {
  var stageRig: typeof rig;
}

Object.assign(window, { views, stageRig: rig, done: true });
