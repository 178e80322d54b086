import type { Object3D } from 'three';
import { meshesOf } from '../../world/models/parts.ts';
import { castsShadow, ownMaterials } from '../body/materials.ts';

const shadowFrom = 0.5;

/** Makes a whole figure see-through, or solid again at 1. */
export const applyFade = (root: Object3D, opacity: number) => {
  const fading = opacity < 1;
  for (const mesh of meshesOf(root)) {
    if (mesh.userData.canvasOnly) continue;
    for (const material of ownMaterials(mesh)) {
      const { userData } = material;
      userData.unfaded ??= { solid: !material.transparent, opacity: material.opacity };
      if (userData.unfaded.solid && material.transparent !== fading) {
        // Drawn in two passes, a figure would show its own inside.
        Object.assign(material, { transparent: fading, forceSinglePass: fading, needsUpdate: true });
      }
      material.opacity = userData.unfaded.opacity * Math.min(1, opacity);
    }
    mesh.castShadow = opacity > shadowFrom && castsShadow(mesh);
  }
};
