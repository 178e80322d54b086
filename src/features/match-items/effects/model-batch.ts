/*
 * Draws a model as instanced meshes, one for each mesh it is made of, from a list of poses given
 * anew each time. The constructor only makes an empty group, and `prepare` fills it once the model
 * is there. From then on `show` rewrites the instance matrices, so a call made before that draws
 * nothing.
 */
import { DynamicDrawUsage, type Euler, InstancedMesh, Matrix4, type Object3D, type Vector3 } from 'three';
import { itemFxGroup } from '../../../items/effects/item-effect.ts';
import { meshesOf } from '../../../world/models/parts.ts';
import { type FxModelName, itemFxAssets } from './assets.ts';

export type Pose = { position: Vector3; rotation: Euler };

const matrix = new Matrix4();

/** Draws many copies of one rigid model, with one call for each of its meshes. */
export class ModelBatch {
  readonly group: Object3D;
  private readonly name: FxModelName;
  private readonly capacity: number;
  private parts: { copies: InstancedMesh; inModel: Matrix4 }[] = [];

  constructor(name: FxModelName, capacity: number) {
    this.group = itemFxGroup(name);
    this.name = name;
    this.capacity = capacity;
  }

  /** Takes up the model once it has been loaded. Until then nothing is shown. */
  prepare() {
    const model = itemFxAssets.models.get(this.name)?.scene;
    if (!model || this.parts.length > 0) return;
    // Each mesh's world matrix is kept below as its place in the model, so it has to be up to date
    // first.
    model.updateMatrixWorld(true);
    this.parts = meshesOf(model).map(({ geometry, material, matrixWorld }) => {
      const copies = new InstancedMesh(geometry, material, this.capacity);
      copies.instanceMatrix.setUsage(DynamicDrawUsage);
      copies.userData.itemFx = true;
      this.group.add(Object.assign(copies, { count: 0, frustumCulled: false }));
      return { copies, inModel: matrixWorld };
    });
    this.show([]);
  }

  show(poses: readonly Pose[]) {
    this.group.visible = poses.length > 0;
    for (const { copies, inModel } of this.parts) {
      // Poses beyond the capacity are dropped: with room for 4, a list of 6 draws the first 4.
      copies.count = Math.min(poses.length, this.capacity);
      for (let copy = 0; copy < copies.count; copy++) {
        const { position, rotation } = poses[copy];
        // Read from right to left: a vertex goes to its place in the model, is turned, then moved.
        // `setMatrixAt` copies the numbers out, so one scratch matrix does for all copies.
        copies.setMatrixAt(
          copy,
          matrix.makeRotationFromEuler(rotation).setPosition(position).multiply(inModel),
        );
      }
      copies.instanceMatrix.needsUpdate = true;
    }
  }
}
