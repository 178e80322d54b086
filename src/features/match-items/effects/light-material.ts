import { AdditiveBlending, DoubleSide, MeshBasicMaterial, type MeshBasicMaterialParameters } from 'three';

/** A material for a surface of light that is seen from both sides. */
export const lightMaterial = (parameters: MeshBasicMaterialParameters) =>
  new MeshBasicMaterial({
    transparent: true,
    blending: AdditiveBlending,
    depthWrite: false,
    side: DoubleSide,
    forceSinglePass: true,
    fog: false,
    ...parameters,
  });
