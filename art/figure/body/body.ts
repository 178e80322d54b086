// All meshes of one body.
import type { Part, Picture, Surface } from '../../tools/gltf.ts';
import { type Mesh, merge, normalAt, smoothNormals, unit, type Vec3, vertexCount } from '../../tools/mesh.ts';
import { boots } from './boot.ts';
import { shirt, shorts } from './cloth.ts';
import { gloves } from './glove.ts';
import { hair } from './hair.ts';
import { head } from './head.ts';
import { limbs } from './limbs.ts';
import type { BodyKind } from './shape.ts';

export type BodyMeshes = Record<'main' | 'head' | 'hair' | 'glove' | 'boot', Mesh>;
export type BodyPictures = { body: Picture; hair: Picture; glove: Picture; boot: Picture };

/**
 * Lets what faces the ground be lit more like what faces the horizon: the turf's green light from below would make
 * chins and sleeves look ill.
 */
const litFromBelow = (mesh: Mesh, share: number): Mesh => {
  const normals: number[] = [];
  for (let v = 0; v < vertexCount(mesh); v++) {
    const [x, y, z] = normalAt(mesh, v);
    normals.push(...unit([x, y < 0 ? y * (1 - share) : y, z]));
  }
  return { ...mesh, normals };
};

const makers: Record<keyof BodyMeshes, (kind: BodyKind, fine: boolean) => Mesh> = {
  main: (kind, fine) => litFromBelow(smoothNormals(merge(shirt(kind, fine), shorts(fine), limbs(fine))), 0.4),
  head: (_, fine) => litFromBelow(head(fine), 0.7),
  hair: (kind, fine) => litFromBelow(hair(kind, fine), 0.4),
  glove: (_, fine) => litFromBelow(gloves(fine), 0.4),
  boot: (_, fine) => litFromBelow(boots(fine), 0.4),
};

export const bodyMeshes = <Name extends keyof BodyMeshes = keyof BodyMeshes>(
  kind: BodyKind,
  fine: boolean,
  names = Object.keys(makers) as Name[],
) => Object.fromEntries(names.map(name => [name, makers[name](kind, fine)])) as Pick<BodyMeshes, Name>;

/** A breath of light from within keeps shaded skin and cloth from turning grey. */
export const innerGlow: Vec3 = [0.03, 0.014, 0.016];

export const bodyParts = (meshes: BodyMeshes, pictures: BodyPictures): Part[] => {
  const surface = (name: string, picture: Picture, roughness: number): Surface => ({
    name,
    picture,
    roughness,
    glow: innerGlow,
  });
  const body = surface('body', pictures.body, 0.7);
  const face: Surface = { ...surface('face', pictures.body, 0.62), glow: [0.055, 0.026, 0.018] };
  const part = (name: keyof BodyMeshes, own: Surface): Part => ({
    name: `mesh_${name}`,
    mesh: meshes[name],
    surface: own,
    skinned: true,
  });
  return [
    part('main', body),
    part('head', face),
    part('hair', surface('hair', pictures.hair, 0.68)),
    part('glove', surface('glove', pictures.glove, 0.6)),
    part('boot', surface('boot', pictures.boot, 0.45)),
  ];
};
