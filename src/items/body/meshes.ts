// Tells the meshes of a figure apart: those of the body by their names, those of items by `userData.item`.
import { type Mesh, type Object3D, SkinnedMesh } from 'three';
import { meshesOf } from '../../world/models/parts.ts';

/** The id of the item that a mesh belongs to. */
export const itemOfMesh = ({ userData }: Object3D): string | undefined => userData.item;

export const isBodyPart = (mesh: Object3D, part: 'main' | 'head' | 'hair' | 'glove' | 'boot') =>
  !itemOfMesh(mesh) && mesh.name.startsWith(`mesh_${part}`);

export const isMainMesh = (mesh: Object3D) => isBodyPart(mesh, 'main');

export const isGirlMesh = ({ userData }: Object3D): boolean => userData.girlBody === true;

/** Whether a mesh belongs to the boy's body and makes way for the girl's. Hands and feet are the same for both. */
export const isBoyMesh = (mesh: Object3D) =>
  !isGirlMesh(mesh) && (isMainMesh(mesh) || isBodyPart(mesh, 'head') || isBodyPart(mesh, 'hair'));

export const skinnedMeshesOf = (root: Object3D): SkinnedMesh[] =>
  meshesOf(root).filter(mesh => mesh instanceof SkinnedMesh);

export const mainBodyMesh = (root: Object3D): SkinnedMesh | undefined =>
  skinnedMeshesOf(root).find(isMainMesh);

export const hasGirlBody = (root: Object3D) => root.children.some(isGirlMesh);

/** The meshes of the body that the figure has now, boy or girl. */
export const bodyMeshesOf = (root: Object3D): Mesh[] => {
  const girl = hasGirlBody(root);
  return skinnedMeshesOf(root).filter(mesh => !itemOfMesh(mesh) && !(girl && isBoyMesh(mesh)));
};
