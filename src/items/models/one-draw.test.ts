import { Bone, BoxGeometry, Group, MeshStandardMaterial, Skeleton, SkinnedMesh } from 'three';
import { expect, it } from 'vitest';
import { meshesOf } from '../../world/models/parts.ts';
import { joinDyedMeshes } from './one-draw.ts';

it('joins cloth and metal with the finish of each, and leaves glass and lights apart', () => {
  const skeleton = new Skeleton([new Bone()]);
  const stuffs = {
    cloth: { roughness: 0.75 },
    metal: { roughness: 0.25, metalness: 0.5 },
    glass: { transparent: true },
    lamp: { emissive: 0xff0000 },
  };
  const scene = new Group();
  for (const [name, stuff] of Object.entries(stuffs)) {
    const mesh = new SkinnedMesh(new BoxGeometry(), new MeshStandardMaterial(stuff));
    scene.add(Object.assign(mesh, { name, skeleton }));
  }

  joinDyedMeshes(scene);

  expect(meshesOf(scene).map(({ name }) => name)).toEqual(['cloth', 'glass', 'lamp']);
  const { uv } = meshesOf(scene)[0].geometry.attributes;
  const finishAt = (vertex: number) => [uv.getX(vertex), uv.getY(vertex)].map(place => place * 2 - 0.5);
  expect([0, uv.count - 1].map(finishAt)).toEqual([
    [0.75, 0],
    [0.25, 0.5],
  ]);
});
