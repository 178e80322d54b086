import { FrontSide, type Material, type Mesh, MeshDepthMaterial } from 'three';
import { materialsOf } from '../../world/models/parts.ts';
import { glows } from '../models/glow.ts';
import { applyRim, rimColourOf } from './rim.ts';

/**
 * All meshes of figures share this shadow material. The engine's own also serves meshes without bones, and would
 * change its shader back and forth in every frame.
 */
const shadowMaterial = new MeshDepthMaterial();

/**
 * By default the engine takes shadows from the faces turned away from the sun. Those of a sole lie in the ground,
 * so the shadow would not begin at the foot.
 */
const castFromNearSide = () => {
  shadowMaterial.side = FrontSide;
  shadowMaterial.map = null; // Cut-outs throw no shadow, so none needs its picture.
};

/** Sets up shadow and culling for a mesh that moves with a figure's bones. */
export const prepareFigureMesh = (mesh: Mesh) => {
  mesh.castShadow = castsShadow(mesh);
  mesh.customDepthMaterial = shadowMaterial;
  mesh.onBeforeShadow = castFromNearSide;
  mesh.frustumCulled = false; // Its bounds are those of the pose that it was modelled in.
};

/** Whether a mesh throws a shadow. A cut-out doesn't: it would throw that of its whole sheet. */
export const castsShadow = (mesh: Mesh) =>
  !mesh.userData.shadowElsewhere &&
  !glows(mesh) &&
  materialsOf(mesh).every(({ alphaTest }) => alphaTest === 0);

/** Copies a figure's material with its edge glow, which the engine's own `clone` would leave out. */
export const copyMaterial = <Kind extends Material>(material: Kind): Kind => {
  const copy = material.clone();
  applyRim(copy, rimColourOf(material));
  return copy;
};

export const hasOwnMaterials = ({ userData }: Mesh): boolean =>
  Boolean(userData.ownMaterial || userData.paintMaterial);

/** The materials of a mesh, free to be changed: from the first call on they are shared with no other. */
export const ownMaterials = (mesh: Mesh): Material[] => {
  if (!hasOwnMaterials(mesh)) {
    mesh.material = Array.isArray(mesh.material)
      ? mesh.material.map(copyMaterial)
      : copyMaterial(mesh.material);
    mesh.userData.ownMaterial = true;
  }
  return materialsOf(mesh);
};

export const disposeOwnMaterials = (mesh: Mesh) => {
  if (hasOwnMaterials(mesh)) for (const material of materialsOf(mesh)) material.dispose();
};
