import {
  AnimationClip,
  Bone,
  BoxGeometry,
  Group,
  MeshBasicMaterial,
  Skeleton,
  SkinnedMesh,
  VectorKeyframeTrack,
} from 'three';
import { expect, it } from 'vitest';
import { AnimatedFigure } from './figure.ts';

/** Two skinned meshes on one bone; a clip moves it as far in x as seconds have passed. */
const model = () => {
  const bone = Object.assign(new Bone(), { name: 'Bip01' });
  const scene = new Group().add(bone);
  for (const name of ['mesh_main', 'mesh_head']) {
    const mesh = Object.assign(new SkinnedMesh(new BoxGeometry(), new MeshBasicMaterial()), { name });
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
  const skeletons = one.root.children.flatMap(node => (node instanceof SkinnedMesh ? [node.skeleton] : []));
  expect(new Set(skeletons).size).toBe(1);
});
