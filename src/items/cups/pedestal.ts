import {
  Box3,
  Group,
  type Material,
  Matrix4,
  type Mesh,
  MeshBasicMaterial,
  MeshStandardMaterial,
  type Object3D,
  Vector3,
} from 'three';
import { meshesOf } from '../../world/models/parts.ts';
import type { CupModelId } from './models.ts';

const placedName = 'week-cup';
const usualHeight = 0.84;
const leastHeight = 0.3;
const mostWidth = 0.95;

const litCopies = new WeakMap<Material, Material>();

const lit = (material: Material): Material => {
  if (!(material instanceof MeshBasicMaterial)) return material;
  let copy = litCopies.get(material);
  if (!copy) {
    const { map, color, transparent, opacity, alphaTest, side } = material;
    const name = `${material.name || 'cup'}-lit`;
    const looks = { name, map, color, transparent, opacity, alphaTest, side };
    copy = new MeshStandardMaterial({ ...looks, roughness: 0.38, metalness: 0.15 });
    litCopies.set(material, copy);
  }
  return copy;
};

/** What these meshes take up, as seen from the entrance. */
const boundsIn = (entrance: Object3D, meshes: Mesh[]) => {
  const toEntrance = entrance.matrixWorld.clone().invert();
  const bounds = new Box3();
  for (const { geometry, matrixWorld } of meshes) {
    geometry.computeBoundingBox();
    const matrix = new Matrix4().multiplyMatrices(toEntrance, matrixWorld);
    bounds.union(geometry.boundingBox!.clone().applyMatrix4(matrix));
  }
  return bounds;
};

/** A copy of the cup, this high unless it would be too wide, with the middle of its base at the origin. */
const fitted = (scene: Object3D, height: number) => {
  const cup = scene.clone();
  for (const mesh of meshesOf(cup)) {
    mesh.castShadow = true;
    mesh.frustumCulled = false;
    mesh.material = Array.isArray(mesh.material) ? mesh.material.map(lit) : lit(mesh.material);
  }
  const bounds = new Box3().setFromObject(cup);
  const size = bounds.getSize(new Vector3());
  const scale = Math.min(height / Math.max(0.01, size.y), mostWidth / Math.max(0.01, size.x, size.z));
  cup.scale.multiplyScalar(scale);
  cup.position.sub(bounds.getCenter(new Vector3()).setY(bounds.min.y)).multiplyScalar(scale);
  return cup;
};

export const weekCupModelOf = (entrance: Object3D): CupModelId | null =>
  entrance.children.find(({ name }) => name === placedName)?.userData.model ?? null;

/**
 * Stands a cup in place of the entrance's own, until the returned function is called. Finds that cup and its pedestal
 * by the names that their meshes get in `art/entrances/`.
 */
export const placeCupOnPedestal = (entrance: Object3D, scene: Object3D, model: CupModelId) => {
  entrance.updateWorldMatrix(true, true);
  const named = (pattern: RegExp) =>
    meshesOf(entrance).filter(mesh => mesh.visible && pattern.test(mesh.name));
  const ownCup = named(/^(world)?cup/i);
  const pedestal = boundsIn(entrance, named(/^box/i));
  const ownHeight = boundsIn(entrance, ownCup).getSize(new Vector3()).y;

  const placed = new Group();
  placed.name = placedName;
  placed.userData.model = model;
  placed.add(fitted(scene, ownCup.length > 0 ? Math.max(leastHeight, ownHeight) : usualHeight));
  if (!pedestal.isEmpty()) pedestal.getCenter(placed.position).setY(pedestal.max.y);
  entrance.add(placed);
  for (const mesh of ownCup) mesh.visible = false;

  return () => {
    if (!placed.parent) return;
    placed.removeFromParent();
    for (const mesh of ownCup) mesh.visible = true;
  };
};
