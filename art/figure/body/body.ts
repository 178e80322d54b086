// All meshes of one body.
import type { Part, Picture, Surface } from '../../tools/gltf.ts';
import { type Mesh, merge, smoothNormals, type Vec3 } from '../../tools/mesh.ts';
import { boots } from './boot.ts';
import { shirt, shorts } from './cloth.ts';
import { gloves } from './glove.ts';
import { hair } from './hair.ts';
import { head } from './head.ts';
import { limbs } from './limbs.ts';
import type { BodyKind } from './shape.ts';

export type BodyMeshes = Record<'main' | 'head' | 'hair' | 'glove' | 'boot', Mesh>;
export type BodyPictures = { body: Picture; hair: Picture; glove: Picture; boot: Picture };

const makers: Record<keyof BodyMeshes, (kind: BodyKind, fine: boolean) => Mesh> = {
  main: (kind, fine) => smoothNormals(merge(shirt(kind, fine), shorts(fine), limbs(fine))),
  head: (_, fine) => head(fine),
  hair,
  glove: (_, fine) => gloves(fine),
  boot: (_, fine) => boots(fine),
};

export const bodyMeshes = <Name extends keyof BodyMeshes = keyof BodyMeshes>(
  kind: BodyKind,
  fine: boolean,
  names = Object.keys(makers) as Name[],
) => Object.fromEntries(names.map(name => [name, makers[name](kind, fine)])) as Pick<BodyMeshes, Name>;

/** A breath of light from within keeps shaded skin and cloth from turning grey. */
export const innerGlow: Vec3 = [0.03, 0.008, 0.018];

export const bodyParts = (meshes: BodyMeshes, pictures: BodyPictures): Part[] => {
  const surface = (name: string, picture: Picture, roughness: number): Surface => ({
    name,
    picture,
    roughness,
    glow: innerGlow,
  });
  const body = surface('body', pictures.body, 0.7);
  const part = (name: keyof BodyMeshes, own: Surface): Part => ({
    name: `mesh_${name}`,
    mesh: meshes[name],
    surface: own,
    skinned: true,
  });
  return [
    part('main', body),
    part('head', body),
    part('hair', surface('hair', pictures.hair, 0.68)),
    part('glove', surface('glove', pictures.glove, 0.6)),
    part('boot', surface('boot', pictures.boot, 0.45)),
  ];
};
