import { FrontSide, type Material, type Mesh, MeshDepthMaterial } from 'three';
import { materialsOf } from '../../world/models/parts.ts';
import { applyRim, rimColourOf } from '../marks/rim.ts';
import { glows } from '../models/glow.ts';

/** With the engine's own, figures and stiff things would take turns at its program on every frame. */
const shadowMaterial = new MeshDepthMaterial();

/** The engine takes a shadow from a thing's far side. A sole's lies in the ground, and the shadow would miss the foot. */
const castFromNearSide = () => {
  shadowMaterial.side = FrontSide;
  shadowMaterial.map = null; // No figure's shadow is cut out.
};

/** For a mesh that moves with a figure's bones. */
export const prepareFigureMesh = (mesh: Mesh) => {
  mesh.castShadow = castsShadow(mesh);
  mesh.customDepthMaterial = shadowMaterial;
  mesh.onBeforeShadow = castFromNearSide;
  mesh.frustumCulled = false; // Its bounds are those of the pose that it was modelled in.
};

/** A cut-out would throw the shadow of its whole sheet. */
export const castsShadow = (mesh: Mesh) =>
  !mesh.userData.shadowElsewhere &&
  !glows(mesh) &&
  materialsOf(mesh).every(({ alphaTest }) => alphaTest === 0);

/** The one way to copy a material of a figure: the engine's own `clone` leaves behind what was done to its shader. */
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
