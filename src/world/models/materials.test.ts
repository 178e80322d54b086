/*
 * Tries the material steps on small groups of boxes, without a renderer. The tests compare
 * material types, counts and dispose events, and call the shader hooks by hand as the engine
 * would.
 */
import {
  BoxGeometry,
  Group,
  type Material,
  Mesh,
  MeshBasicMaterial,
  MeshPhysicalMaterial,
  MeshStandardMaterial,
  Texture,
} from 'three';
import { expect, it, vi } from 'vitest';
import { bakeLightmaps } from './lightmaps.ts';
import { normalizeMaterials, optimizeMaterialsForTier } from './material-tiers.ts';
import { addShaderPatch } from './shader-patches.ts';

const model = (...materials: Material[]) =>
  new Group().add(...materials.map(material => new Mesh(new BoxGeometry(), material)));
const kinds = (root: Group) => root.children.map(child => ((child as Mesh).material as Material).type);

const stadium = 'models/stadium/classic/stadium.glb';
const cheapest = { lambertStadium: true, stripPbrMaps: true };

it('replaces only physical materials that use nothing special', () => {
  const plain = new MeshPhysicalMaterial({ name: 'seat', color: 0xff0000 });
  const associations = new Map([[plain, { materials: 3 }]]);
  // `plain` sits on two meshes, yet the count below is 1, because each material is remade once and
  // both meshes get the same result. The clearcoat keeps the third one physical.
  const root = model(plain, plain, new MeshPhysicalMaterial({ clearcoat: 0.5 }));
  expect(normalizeMaterials(root, associations)).toBe(1);
  expect(kinds(root)).toEqual(['MeshStandardMaterial', 'MeshStandardMaterial', 'MeshPhysicalMaterial']);
  const [first, second] = root.children.map(child => (child as Mesh).material as MeshStandardMaterial);
  expect(first).toBe(second);
  expect([first.name, first.color.getHex(), associations.get(first as never)]).toEqual([
    'seat',
    0xff0000,
    { materials: 3 },
  ]);
});

it('makes stadiums cheap to draw, save what is lit by its own picture', () => {
  // The texture is needed for the second half: `bakeLightmaps` leaves a marked material alone
  // while it has no `aoMap`.
  const baked = new MeshStandardMaterial({ aoMap: new Texture() });
  baked.userData.lightmap = true;
  const root = model(new MeshStandardMaterial(), baked, new MeshBasicMaterial());
  optimizeMaterialsForTier(root, stadium, null, cheapest);
  expect(kinds(root)).toEqual(['MeshLambertMaterial', 'MeshStandardMaterial', 'MeshBasicMaterial']);
  bakeLightmaps(root);
  expect(kinds(root)[1]).toBe('MeshBasicMaterial');
});

it('frees the maps that a weak device goes without, but none that is still drawn', () => {
  const [fine, both] = [new Texture(), new Texture()];
  const freed = vi.fn();
  // A texture sends this event from its `dispose()`, which makes the freeing visible without a
  // GPU.
  for (const texture of [fine, both]) texture.addEventListener('dispose', ({ target }) => freed(target));
  const root = model(
    new MeshStandardMaterial({ normalMap: fine, roughnessMap: both }),
    new MeshStandardMaterial({ map: both }),
  );
  // The ball's path is not a tiered one, so the maps are stripped although `lambertStadium` is on.
  // Only the first material changes, hence 1. Its `roughnessMap` is emptied too, but `both`
  // survives as the other material's `map`.
  expect(optimizeMaterialsForTier(root, 'models/ball/ball.glb', null, cheapest)).toBe(1);
  expect(freed.mock.calls).toEqual([[fine]]);
});

it('runs the changes to a shader in the order of their names, each once', () => {
  const log: string[] = [];
  const patch = (name: string) => ({ key: () => name, patch: () => void log.push(name) });
  const material = new MeshBasicMaterial();
  // Has to be set before the first patch, which is when the material's own hook is taken over. Set
  // later, it would overwrite the combined one.
  material.onBeforeCompile = () => void log.push('own');
  material.customProgramCacheKey = () => 'own';
  addShaderPatch(material, 'rim', patch('old rim'));
  addShaderPatch(material, 'net', patch('net'));
  // The same name again replaces the earlier patch, so `old rim` never gets into the log. `net`
  // runs before `rim` although it was added after it.
  addShaderPatch(material, 'rim', patch('rim'));
  material.onBeforeCompile({} as never, {} as never);
  expect(log).toEqual(['own', 'net', 'rim']);
  expect(material.customProgramCacheKey()).toBe('own|net|rim');
});
