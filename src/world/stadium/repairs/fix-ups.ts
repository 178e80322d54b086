import { ClampToEdgeWrapping, type Material, type MeshBasicMaterial, type Object3D } from 'three';
import { steadyNetMaterial } from '../../models/net-material.ts';
import { meshesOf, meshMaterials } from '../../models/parts.ts';

const eachMaterial = (root: Object3D, change: (material: Material) => object | null) => {
  for (const material of meshMaterials(root)) {
    const changes = change(material);
    if (changes) Object.assign(material, changes, { needsUpdate: true });
  }
};

/** The sky is farther away than the fog reaches, and would disappear in it. */
export const turnSkyFogOff = (root: Object3D) =>
  eachMaterial(root, material =>
    /sky/i.test(material.name) && (material as MeshBasicMaterial).fog ? { fog: false } : null,
  );

/** Some opaque surfaces have a texture with holes by mistake, and would lose pixels at a distance. */
export const clearSkyAlphaTest = (root: Object3D) =>
  eachMaterial(root, ({ name, alphaTest, transparent }) =>
    (name === 'mat_skybox' || name === 'mat_main2') && alphaTest > 0 && !transparent
      ? { alphaTest: 0 }
      : null,
  );

/**
 * Draws the net see-through and in one pass. Its threads need no order, and two passes would cost time in every
 * frame.
 */
export const makeNetTransparent = (root: Object3D) =>
  eachMaterial(root, ({ name, transparent }) =>
    name === 'mat_net'
      ? { forceSinglePass: true, ...(!transparent && { transparent: true, alphaTest: 0, depthWrite: false }) }
      : null,
  );

/** For the far goal's net. The match goal's belongs to the match. */
export const tuneNetMaterial = (root: Object3D) => {
  for (const material of meshMaterials(root)) if (material.name === 'mat_net') steadyNetMaterial(material);
};

export const isCrowdMaterial = ({ name }: Pick<Material, 'name'>) => name.startsWith('mat_crowd');

/** Hides a stadium's painted fans, because the crowd draws them itself. */
export const hideCrowdMeshes = (root: Object3D) => {
  for (const mesh of meshesOf(root)) {
    if (Array.isArray(mesh.material) || !isCrowdMaterial(mesh.material)) continue;
    mesh.visible = false;
    // A picture that repeated upward too would show the fans' feet as dashes over their heads.
    const { map } = mesh.material as MeshBasicMaterial;
    if (map) map.wrapT = ClampToEdgeWrapping;
  }
};
