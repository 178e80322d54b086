import type { Material, MeshBasicMaterial } from 'three';

/** Keeps a goal's net from flickering against the frame that it hangs on, and keeps it sharp from afar. */
export const steadyNetMaterial = (material: Material) => {
  material.polygonOffset = true;
  material.polygonOffsetFactor = -1;
  material.polygonOffsetUnits = -1;
  material.needsUpdate = true;
  const { map } = material as MeshBasicMaterial;
  if (!map) return;
  map.anisotropy = Math.max(8, map.anisotropy);
  map.needsUpdate = true;
};
