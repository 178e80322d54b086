import { AdditiveBlending, DoubleSide, MeshBasicMaterial, type MeshBasicMaterialParameters } from 'three';

/** For a sheet of light, seen from both sides. */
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
