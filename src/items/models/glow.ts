import { AdditiveBlending, type Mesh, type Object3D } from 'three';
import { materialsOf, meshesOf } from '../../world/models/parts.ts';

const afterAllSolids = 10;

export const glows = (mesh: Mesh) => materialsOf(mesh).some(({ userData }) => userData.glow);

/** Lets flames, halos and lights, which a model file marks with `glow`, add their light to what is behind them. */
export const applyGlowMaterials = (scene: Object3D) => {
  for (const mesh of meshesOf(scene).filter(glows)) {
    mesh.renderOrder = afterAllSolids;
    mesh.castShadow = false;
    for (const material of materialsOf(mesh).filter(({ userData }) => userData.glow)) {
      Object.assign(material, { transparent: true, blending: AdditiveBlending, depthWrite: false });
    }
  }
};
