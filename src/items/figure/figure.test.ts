/*
 * Tests an animated figure and its merged shadow on a small hand-made model, without loading any
 * file. The model's clips are linear, so the bone's x position doubles as a clock: a test advances
 * the figure and reads the time back from the pose. The shadow test tells meshes apart by their
 * index counts, since a box has 36 corners and two merged boxes have 72.
 */
import {
  AnimationClip,
  Bone,
  BoxGeometry,
  BufferAttribute,
  Group,
  MeshBasicMaterial,
  Skeleton,
  SkinnedMesh,
  VectorKeyframeTrack,
} from 'three';
import { expect, it } from 'vitest';
import { skinnedMeshesOf } from '../body/meshes.ts';
import { applyFade } from './fade.ts';
import { AnimatedFigure } from './figure.ts';
import { OneShadow } from './one-shadow.ts';

/** Two skinned meshes on one bone; a clip moves it as far in x as seconds have passed. */
const model = () => {
  const bone = Object.assign(new Bone(), { name: 'Bip01' });
  const scene = new Group().add(bone);
  for (const name of ['mesh_main', 'mesh_head']) {
    const mesh = Object.assign(new SkinnedMesh(new BoxGeometry(), new MeshBasicMaterial()), { name });
    const fourEach = () => new BufferAttribute(new Float32Array(4 * 24), 4);
    // A box has 24 vertices, so both attributes hold four values for each. They stay zero, because
    // the tests read bones and counts, not skinned positions.
    mesh.geometry.setAttribute('skinIndex', fourEach()).setAttribute('skinWeight', fourEach());
    mesh.bind(new Skeleton([bone]));
    scene.add(mesh);
  }
  const clip = (name: string) =>
    new AnimationClip(name, 2, [new VectorKeyframeTrack('Bip01.position', [0, 2], [0, 0, 0, 2, 0, 0])]);
  return { scene, animations: [clip('run'), clip('fall')] };
};

const standsAt = (figure: AnimatedFigure) => figure.bone('Bip01')!.position.x;

it('plays its clips, and holds the last pose of one that ends', () => {
  const figure = new AnimatedFigure(model());
  figure.play('run', true);
  figure.update(0.5);
  expect(standsAt(figure)).toBeCloseTo(0.5);
  expect(figure.play('swim', true)).toBeNull();
  expect([figure.playing, figure.time, figure.duration]).toEqual(['run', 0.5, 2]);
  // A fade of 0 stops "run" outright, so the next pose comes from "fall" alone. Five seconds
  // overshoot the two-second clip, and x stays at 2.
  figure.play('fall', false, 0);
  figure.update(5);
  expect([figure.playing, standsAt(figure)]).toEqual(['fall', 2]);
  figure.setTime(0.25);
  expect(standsAt(figure)).toBeCloseTo(0.25);
});

it('moves by itself, with one skeleton for all its meshes', () => {
  const shared = model();
  const [one, other] = [new AnimatedFigure(shared), new AnimatedFigure(shared)];
  one.play('run', true);
  one.update(1);
  expect([standsAt(one), standsAt(other)]).toEqual([1, 0]);
  // Cloning gives each mesh a skeleton of its own, so a set of one shows that the constructor
  // merged them.
  const skeletons = one.root.children.flatMap(node => (node instanceof SkinnedMesh ? [node.skeleton] : []));
  expect(new Set(skeletons).size).toBe(1);
});

it('shows a bone only while something hangs on it', () => {
  const bone = new AnimatedFigure(model()).bone('Bip01')!;
  const band = new Group();
  expect([bone.visible, bone.add(band).visible, bone.remove(band).visible]).toEqual([false, true, false]);
});

it('throws one shadow for all its meshes, also after a fade, and gives each its own back', () => {
  const { root } = new AnimatedFigure(model());
  // Listed before the merged mesh joins the root, which would otherwise be covered by itself.
  const meshes = skinnedMeshesOf(root);
  const casting = () =>
    skinnedMeshesOf(root).flatMap(({ castShadow, geometry }) => (castShadow ? geometry.index!.count : []));
  const shadow = new OneShadow(root);
  shadow.cover(meshes);
  applyFade(root, 0.4);
  expect(casting()).toEqual([]);
  applyFade(root, 1);
  expect(casting()).toEqual([72]);
  // Both boxes cast again, and the merged mesh has left the root.
  shadow.dispose();
  expect(casting()).toEqual([36, 36]);
});
