// Puts things on a figure for a while without its dresser, such as big hands or a pumpkin in place of the head.
import { Matrix4, Mesh, type Object3D, Skeleton, SkinnedMesh } from 'three';
import { meshesOf } from '../../world/models/parts.ts';
import { castsShadow } from '../body/materials.ts';
import { itemOfMesh, mainBodyMesh, skinnedMeshesOf } from '../body/meshes.ts';
import { itemFxShadows } from '../effects/quality.ts';
import { once } from '../models/lease-pool.ts';
import { holdPowerupModel } from '../models/powerups.ts';
import { missingBone } from './binding.ts';
import { dresserOf } from './dresser.ts';

/** Makes changes to the scene and remembers them, so that `undo` can take them all back. */
export class SceneChanges {
  private readonly hidden = new Set<Object3D>();
  private readonly added: Object3D[] = [];
  private readonly afterwards: (() => void)[] = [];

  hide(object: Object3D) {
    if (object.visible) this.hidden.add(object);
    object.visible = false;
  }

  add(parent: Object3D, object: Object3D) {
    parent.add(object);
    this.added.push(object);
  }

  later(action: () => void) {
    this.afterwards.push(action);
  }

  undo() {
    for (const object of this.hidden) object.visible = true;
    this.hidden.clear();
    for (const object of this.added.splice(0)) object.removeFromParent();
    for (const action of this.afterwards.splice(0)) action();
  }
}

/** Whether a mesh is a glove. Bare hands count as gloves. */
export const isGloveMesh = (mesh: Object3D): boolean =>
  !mesh.userData.itemFx &&
  (mesh.name.startsWith('mesh_glove') || itemOfMesh(mesh)?.startsWith('glove') === true);

export const gloveMeshes = (figure: Object3D): Mesh[] =>
  meshesOf(figure).filter(mesh => mesh.visible && isGloveMesh(mesh));

const asEffect = <Kind extends Mesh>(copy: Kind, of: Mesh): Kind => {
  copy.userData.itemFx = true;
  return Object.assign(copy, {
    name: `itemfx-${of.name}`,
    frustumCulled: false,
    castShadow: itemFxShadows() && castsShadow(of),
  });
};

/** Hangs the meshes of a model on the bones that they name. The model must be made for the figure's bind pose. */
export const attachBoneMeshes = (figure: Object3D, model: Object3D, changes: SceneChanges): Mesh[] => {
  const body = mainBodyMesh(figure);
  if (!body) return [];
  const { bones, boneInverses } = body.skeleton;
  model.updateMatrixWorld(true);
  return meshesOf(model).flatMap(mesh => {
    const boneName = mesh.userData.bone ?? mesh.parent?.userData.bone;
    const place = bones.findIndex(({ name }) => name === boneName);
    if (place < 0) return [];
    const copy = asEffect(new Mesh(mesh.geometry, mesh.material), mesh);
    copy.matrixAutoUpdate = false;
    copy.matrix.multiplyMatrices(boneInverses[place], body.bindMatrix).multiply(mesh.matrixWorld);
    copy.matrixWorldNeedsUpdate = true;
    copy.layers.mask = body.layers.mask;
    changes.add(bones[place], copy);
    return [copy];
  });
};

/** Lets the figure's bones move the skinned meshes of a model. */
export const attachSkinnedItem = (figure: Object3D, model: Object3D, changes: SceneChanges): Mesh[] => {
  const target = mainBodyMesh(figure)?.skeleton;
  if (!target) return [];
  return skinnedMeshesOf(model)
    .filter(mesh => !missingBone(mesh, target))
    .map(mesh => {
      const { bones, boneInverses } = mesh.skeleton;
      const skeleton = new Skeleton(
        bones.map(({ name }) => target.getBoneByName(name)!),
        boneInverses,
      );
      const copy = asEffect(new SkinnedMesh(mesh.geometry, mesh.material), mesh);
      copy.bind(skeleton, new Matrix4());
      changes.add(figure, copy);
      changes.later(() => skeleton.dispose());
      return copy;
    });
};

/** Shows big hands in place of the gloves, until the returned function is called. */
export const hideGlovesForBoneItems = (figure: Object3D, model: Object3D): (() => void) => {
  const changes = new SceneChanges();
  changes.later(holdPowerupModel(model));
  if (attachBoneMeshes(figure, model, changes).length > 0) {
    for (const glove of gloveMeshes(figure)) changes.hide(glove);
  }
  return once(() => {
    changes.undo();
    dresserOf(figure)?.syncVisibility();
  });
};
