// All meshes of one body.
import type { Part, Picture, Surface } from '../../tools/gltf.ts';
import {
  type Mesh,
  merge,
  normalAt,
  positionAt,
  smoothNormals,
  unit,
  type Vec3,
  vertexCount,
} from '../../tools/mesh.ts';
import { boots } from './boot.ts';
import { shirt, shorts } from './cloth.ts';
import { gloves } from './glove.ts';
import { hair } from './hair.ts';
import { head } from './head.ts';
import { limbs } from './limbs.ts';
import type { BodyKind } from './shape.ts';
import { step } from './weights.ts';

type BodyMeshes = Record<'main' | 'head' | 'hair' | 'glove' | 'boot', Mesh>;
type BodyPictures = { body: Picture; hair: Picture; glove: Picture; boot: Picture };

/**
 * Bends the normals a little toward the sky, and what faces the ground toward the horizon. Most cameras see figures
 * from their shaded side, where this is the light they get; the turf's green from below would make chins look ill.
 */
const towardSky = (mesh: Mesh, below: number): Mesh => {
  const normals: number[] = [];
  for (let v = 0; v < vertexCount(mesh); v++) {
    const [x, y, z] = normalAt(mesh, v);
    const at = positionAt(mesh, v);
    // Arms mostly hang: their way up is toward the shoulder.
    const arm = at[1] > 1 ? step(0.22, 0.4, Math.abs(at[0])) : 0;
    const up: Vec3 = [-Math.sign(at[0]) * arm * 0.3, 0.34 - arm * 0.16, 0];
    normals.push(...unit([x + up[0], (y < 0 ? y * (1 - below) : y) + up[1], z]));
  }
  return { ...mesh, normals };
};

const makers: Record<keyof BodyMeshes, (kind: BodyKind, fine: boolean) => Mesh> = {
  main: (kind, fine) =>
    towardSky(smoothNormals(merge(shirt(kind, fine), shorts(fine), limbs(fine, kind === 'market'))), 0.4),
  head: (_, fine) => towardSky(head(fine), 0.7),
  hair: (kind, fine) => towardSky(hair(kind, fine), 0.4),
  glove: (_, fine) => towardSky(gloves(fine), 0.4),
  boot: (_, fine) => towardSky(boots(fine), 0.4),
};

export const bodyMeshes = <Name extends keyof BodyMeshes = keyof BodyMeshes>(
  kind: BodyKind,
  fine: boolean,
  names = Object.keys(makers) as Name[],
) => Object.fromEntries(names.map(name => [name, makers[name](kind, fine)])) as Pick<BodyMeshes, Name>;

/** A breath of light from within keeps shaded skin and cloth from turning grey. */
const innerGlow: Vec3 = [0.03, 0.014, 0.016];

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
