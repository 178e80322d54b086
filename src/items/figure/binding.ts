// Moves a skinned mesh from the bones of its own file onto those of a figure.
import { Matrix4, type Object3D, Skeleton, type SkinnedMesh } from 'three';
import { itemOfMesh, skinnedMeshesOf } from '../body/meshes.ts';

const tolerance = 1e-4;
const identity = new Matrix4();

export const skeletonOf = (player: Object3D): Skeleton => {
  const body = skinnedMeshesOf(player).find(mesh => !itemOfMesh(mesh));
  if (!body) throw new Error('wear: the player has no skeleton');
  return body.skeleton;
};

/** The name of a bone that moves the mesh and that the figure lacks. */
export const missingBone = ({ skeleton }: SkinnedMesh, target: Skeleton): string | undefined =>
  skeleton.bones.find(({ name }) => !target.getBoneByName(name))?.name;

const isNear = (a: Matrix4, b: Matrix4) =>
  b.elements.every(
    (value, place) => Math.abs(a.elements[place] - value) <= tolerance * Math.max(1, Math.abs(value)),
  );

/**
 * Whether the mesh can use the figure's own skeleton. If so, its geometry is renumbered once to the order of those
 * bones.
 */
const fitTo = ({ geometry, skeleton }: SkinnedMesh, target: Skeleton): boolean => {
  const names = target.bones.map(({ name }) => name);
  const order = names.join('|');
  if (geometry.userData.skinOrder) return geometry.userData.skinOrder === order;
  const indices = geometry.getAttribute('skinIndex');
  const places = skeleton.bones.map(({ name }) => names.indexOf(name));
  if (
    !indices ||
    !places.every((place, own) => isNear(skeleton.boneInverses[own], target.boneInverses[place]))
  ) {
    return false;
  }
  if (places.some((place, own) => place !== own)) {
    for (let vertex = 0; vertex < indices.count; vertex++) {
      for (let slot = 0; slot < 4; slot++) {
        indices.setComponent(vertex, slot, places[indices.getComponent(vertex, slot)] ?? 0);
      }
    }
    indices.needsUpdate = true;
  }
  geometry.userData.skinOrder = order;
  return true;
};

/**
 * Puts a mesh on a figure, whose bones move it from then on; the figure must have all bones that the mesh names.
 * Returns a skeleton if the mesh needed one of its own, which the caller disposes. `apart` always makes one.
 */
export const bindToPlayer = (mesh: SkinnedMesh, player: Object3D, apart = false): Skeleton | null => {
  const target = skeletonOf(player);
  const former = mesh.skeleton;
  const fits = fitTo(mesh, target);
  const like = fits ? target : former;
  const made =
    fits && !apart
      ? null
      : new Skeleton(
          like.bones.map(({ name }) => target.getBoneByName(name)!),
          like.boneInverses.map(inverse => inverse.clone()),
        );
  mesh.bind(made ?? target, identity);
  former.dispose();
  player.add(mesh);
  return made;
};
