/*
 * Runs the keeper's see-through effect on a small three.js scene without drawing it. The camera
 * stands at z -6 and looks past a box at the origin to a ball at z 10. The scene is built anew for
 * each test, but the `shared` material is not, so a test must leave its settings as they were.
 */
import { BoxGeometry, Group, Mesh, MeshBasicMaterial, type Object3D, PerspectiveCamera, Scene } from 'three';
import { beforeEach, expect, it } from 'vitest';
import { adoptSeeThrough, KeeperSeeThrough } from './see-through.ts';

const shared = new MeshBasicMaterial({ name: 'skin' });
let camera: PerspectiveCamera;
let ball: Object3D;
let body: Mesh<BoxGeometry, MeshBasicMaterial>;
let effect: KeeperSeeThrough;
let scene: Scene;

beforeEach(() => {
  camera = new PerspectiveCamera(50, 2, 1, 100);
  camera.position.set(0, 2, -6);
  camera.lookAt(0, 1, 10);
  ball = new Group();
  ball.position.z = 10;
  body = new Mesh(new BoxGeometry(), shared);
  const keeper = new Group().add(body);
  scene = new Scene().add(keeper, ball);
  effect = new KeeperSeeThrough(keeper);
});

const isSeeThrough = () => [body.material.transparent, body.renderOrder, scene.children.length];

it('fades in and out behind the goal, at once when the camera cuts, and leaves shared materials alone', () => {
  // Gives the effect a camera to compare with, so that the next update fades instead of counting
  // as a cut.
  effect.update(false, camera, ball, 0.016);
  effect.update(true, camera, ball, 0.075);
  // 0.075 s of a 0.15 s fade is one half.
  expect(effect.strength).toBeCloseTo(0.5);
  // Order 8 is that of solid parts, and the third child is the depth group.
  expect(isSeeThrough()).toEqual([true, 8, 3]);
  expect([shared.transparent, body.material === shared]).toEqual([false, false]);

  ball.visible = false;
  effect.update(true, camera, ball, 0.075);
  expect(isSeeThrough()).toEqual([false, 0, 2]);

  ball.visible = true;
  effect.close();
  effect.close();
  effect.update(true, camera, ball, 0.001);
  expect(effect.strength).toBe(1);
  // The ball is now behind the camera and can't be aimed at, so the strength drops to 0 without a
  // fade.
  ball.position.z = -20;
  effect.update(true, camera, ball, 0.001);
  expect([effect.strength, ...isSeeThrough()]).toEqual([0, false, 0, 2]);
});

it('takes over a material that is swapped in, with the old one’s own settings', () => {
  effect.update(true, camera, ball, 0.016);
  const old = body.material;
  const glove = old.clone();
  adoptSeeThrough(old, glove);
  body.material = glove;
  expect(glove.transparent).toBe(true);
  effect.update(true, camera, ball, 0.016);
  expect(body.material).toBe(glove);
  effect.close();
  expect([glove.transparent, glove.depthWrite]).toEqual([false, true]);
});

it('leaves the keeper as they are for a player who shoots', () => {
  camera.position.set(0, 2, 30);
  camera.lookAt(0, 1, 0);
  // A whole second would complete any fade, so a strength of 0 means that none began.
  effect.update(true, camera, ball, 1);
  expect([effect.strength, body.material === shared]).toEqual([0, true]);
});
