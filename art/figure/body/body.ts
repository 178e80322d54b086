// All meshes of one body.
import type { Part, Picture, Surface } from '../../tools/gltf.ts';
import { type Mesh, mapUvs, merge } from '../../tools/mesh.ts';
import { boots } from './boot.ts';
import { shirt, shortsMesh, socks, trousersMesh } from './cloth.ts';
import type { BodyKind } from './forms.ts';
import { hair } from './hair.ts';
import { ownHair } from './hair-styles.ts';
import { hands } from './hand.ts';
import { head } from './head-mesh.ts';
import { inArea, skin } from './layout.ts';
import { armsAndNeck, knees } from './limbs.ts';

export type BodyMeshes = Record<'main' | 'head' | 'hair' | 'glove' | 'boot', Mesh>;
/** Hands without a picture of their own are bare, and take their skin from the body's. */
export type BodyPictures = { body: Picture; hair: Picture; boot: Picture; glove?: Picture };

const made = new Map<string, BodyMeshes>();

/** Worked out once and shared: don't change them. */
export const bodyMeshes = (kind: BodyKind, fine = true): BodyMeshes => {
  const key = `${kind} ${fine}`;
  const meshes = made.get(key) ?? {
    main: merge(
      shirt(kind, fine),
      armsAndNeck(fine),
      ...(kind === 'market' ? [trousersMesh()] : [shortsMesh(fine), knees(fine), socks(fine)]),
    ),
    head: head(fine),
    hair: hair(ownHair[kind], fine),
    glove: mapUvs(hands({}, fine), () => inArea(skin.plain, 0.5, 0.5)),
    boot: boots(kind === 'market' ? { studs: false } : {}, fine),
  };
  made.set(key, meshes);
  return meshes;
};

/** How rough each material is; items made of the same take the same. */
export const roughness = { cloth: 0.76, skin: 0.68, hair: 0.52, glove: 0.6, boot: 0.36 };

export const bodyParts = (meshes: BodyMeshes, pictures: BodyPictures): Part[] => {
  const skinned = (name: keyof BodyMeshes, surface: Surface): Part => ({
    name: `mesh_${name}`,
    mesh: meshes[name],
    surface,
    skinned: true,
  });
  const body: Surface = { name: 'body', picture: pictures.body, roughness: roughness.cloth };
  return [
    skinned('main', body),
    skinned('head', { name: 'face', picture: pictures.body, roughness: roughness.skin }),
    skinned('hair', { name: 'hair', picture: pictures.hair, roughness: roughness.hair }),
    skinned(
      'glove',
      pictures.glove ? { name: 'glove', picture: pictures.glove, roughness: roughness.glove } : body,
    ),
    skinned('boot', { name: 'boot', picture: pictures.boot, roughness: roughness.boot }),
  ];
};
