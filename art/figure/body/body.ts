// All meshes of one body.

import type { Part, Picture } from '../../tools/gltf.ts';
import { type Mesh, merge, smoothNormals } from '../../tools/mesh.ts';
import { boots } from './boot.ts';
import { shirt, shorts } from './cloth.ts';
import { gloves } from './glove.ts';
import { hair } from './hair.ts';
import { head } from './head.ts';
import { limbs } from './limbs.ts';
import type { BodyKind } from './shape.ts';

export type Detail = 'full' | 'low';
export type BodyPictures = { body: Picture; hair: Picture; glove: Picture; boot: Picture };

export const bodyParts = (kind: BodyKind, detail: Detail, pictures: BodyPictures): Part[] => {
  const fine = detail === 'full';
  const main = smoothNormals(merge(shirt(kind, fine), shorts(fine), limbs(fine)));
  const skin = { name: 'body', picture: pictures.body, roughness: 0.72 };
  const part = (name: string, mesh: Mesh, surface: Part['surface']): Part => ({
    name,
    mesh,
    surface,
    skinned: true,
  });
  return [
    part('mesh_main', main, skin),
    part('mesh_head', head(fine), skin),
    part('mesh_hair', hair(kind, fine), { name: 'hair', picture: pictures.hair, roughness: 0.6 }),
    part('mesh_glove', gloves(fine), { name: 'glove', picture: pictures.glove, roughness: 0.62 }),
    part('mesh_boot', boots(fine), { name: 'boot', picture: pictures.boot, roughness: 0.5 }),
  ];
};
