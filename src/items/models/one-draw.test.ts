/*
 * Builds one skinned box for each finish, has them joined in place, and then reads the result from
 * the scene, the vertices and a clone of the material.
 */
import { Bone, BoxGeometry, Group, MeshStandardMaterial, Skeleton, SkinnedMesh, Texture } from 'three';
import { expect, it } from 'vitest';
import { materialsOf, meshesOf } from '../../world/models/parts.ts';
import { joinSolidMeshes } from './one-draw.ts';

it('joins cloth, paint and metal with the finish of each, and leaves glass, lights and other pictures apart', () => {
  // One skeleton for all of them, because meshes on different bones are never joined.
  const skeleton = new Skeleton([new Bone()]);
  const map = new Texture();
  const stuffs = {
    cloth: { roughness: 0.8 },
    paint: { roughness: 0.4, map },
    metal: { roughness: 0.2, metalness: 0.6 },
    print: { map: new Texture() },
    glass: { transparent: true },
    lamp: { emissive: 0xff0000 },
  };
  const scene = new Group();
  for (const [name, stuff] of Object.entries(stuffs)) {
    const mesh = new SkinnedMesh(new BoxGeometry(), new MeshStandardMaterial(stuff));
    scene.add(Object.assign(mesh, { name, skeleton }));
  }

  joinSolidMeshes(meshesOf(scene));

  // A joined mesh keeps the name and place of its first part, so paint and metal are gone and
  // cloth stands for all three. The print stays because its picture isn't the first one found.
  expect(meshesOf(scene).map(({ name }) => name)).toEqual(['cloth', 'print', 'glass', 'lamp']);
  const [joined] = meshesOf(scene);
  const { finish } = joined.geometry.attributes;
  // A box has 24 vertices, so these are the first vertices of cloth, paint and metal. The values
  // survive being stored as bytes: 0.8 becomes 204, and 204 / 255 is 0.8 again.
  expect([0, 24, 48].map(vertex => [finish.getX(vertex), finish.getY(vertex), finish.getZ(vertex)])).toEqual([
    [0.8, 0, 0],
    [0.4, 0, 1],
    [0.2, 0.6, 0],
  ]);
  const copy = materialsOf(joined)[0].clone();
  expect(copy).toHaveProperty('map', map);
  expect(copy.customProgramCacheKey()).toBe('joined');
});
