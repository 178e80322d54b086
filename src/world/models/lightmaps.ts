import {
  type Material,
  MeshBasicMaterial,
  type MeshStandardMaterial,
  type Object3D,
  SRGBColorSpace,
} from 'three';
import type { Model } from './gltf.ts';
import { meshMaterials, replaceMaterials } from './parts.ts';

type LitMaterial = MeshStandardMaterial | MeshBasicMaterial;

const isLightmapped = (material: Material): material is LitMaterial =>
  material.userData.lightmap === true &&
  ((material as MeshBasicMaterial).isMeshBasicMaterial ||
    (material as MeshStandardMaterial).isMeshStandardMaterial);

/**
 * Fetches textures that hold baked light. They are stored as occlusion textures, which the loader leaves out of
 * unlit materials.
 */
export const assignLightmapAo = async ({
  scene,
  parser,
}: Pick<Model, 'scene' | 'parser'>): Promise<number> => {
  const assigned = [...meshMaterials(scene)].flatMap(material => {
    if (!material.userData.lightmap || (material as LitMaterial).aoMap) return [];
    const index = parser.associations.get(material)?.materials;
    const texture = index === undefined ? null : parser.json.materials[index].occlusionTexture;
    return texture ? [parser.assignTexture(material as never, 'aoMap', texture)] : [];
  });
  await Promise.all(assigned);
  return assigned.length;
};

/** Draws materials that have baked light with that light alone, which is cheap and looks the same everywhere. */
export const bakeLightmaps = (root: Object3D): number =>
  replaceMaterials(root, material => {
    if (!isLightmapped(material) || !material.aoMap) return null;
    const { name, map, transparent, alphaTest, side, depthWrite, aoMap } = material;
    aoMap.colorSpace = SRGBColorSpace;
    aoMap.channel = 1;
    return Object.assign(new MeshBasicMaterial(), {
      name,
      map,
      transparent,
      alphaTest,
      side,
      depthWrite,
      lightMap: aoMap,
      lightMapIntensity: Math.PI, // The engine divides baked light by it.
    });
  });
