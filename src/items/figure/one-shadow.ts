/*
 * Merges the shadow-casting meshes of a figure into one skinned mesh that follows the same
 * skeleton and is drawn for shadows alone. Covering a set of meshes switches off their own
 * shadows, rebuilds the merged geometry and hands shadows back to meshes that dropped out. The
 * list of relieved meshes carries over from call to call, and disposal covers an empty set to undo
 * everything.
 */
import { BufferAttribute, BufferGeometry, MeshBasicMaterial, type Object3D, SkinnedMesh } from 'three';
import { shadowOnlyLayer } from '../../world/air/shadow-layers.ts';
import { castsShadow, disposeOwnMaterials, prepareFigureMesh } from '../body/materials.ts';
import { skeletonOf } from './binding.ts';

const neverSeen = new MeshBasicMaterial();

/** Some meshes as one geometry that has only what a shadow needs. */
const outlineOf = (meshes: readonly SkinnedMesh[]) => {
  const shapes = meshes.map(({ geometry }) => geometry);
  const count = shapes.reduce((sum, { attributes }) => sum + attributes.position.count, 0);
  const attributes = {
    position: new BufferAttribute(new Float32Array(3 * count), 3),
    skinIndex: new BufferAttribute(new Uint8Array(4 * count), 4),
    skinWeight: new BufferAttribute(new Float32Array(4 * count), 4),
  };
  const outline = new BufferGeometry();
  for (const [name, all] of Object.entries(attributes)) {
    let next = 0;
    for (const shape of shapes) {
      const own = shape.getAttribute(name);
      for (let vertex = 0; vertex < own.count; vertex++) {
        // Reading by component also copes with interleaved or normalized sources, whose raw arrays
        // can't be copied straight across.
        for (let part = 0; part < all.itemSize; part++) all.array[next++] = own.getComponent(vertex, part);
      }
    }
    outline.setAttribute(name, all);
  }
  const corners: number[] = [];
  let first = 0;
  for (const { index, attributes } of shapes) {
    // Corners count from the start of their own shape, so they shift by the vertices before it:
    // after a box of 24, corner 5 of the next becomes 29.
    for (const corner of index!.array) corners.push(first + corner);
    first += attributes.position.count;
  }
  return outline.setIndex(corners);
};

/** Throws the shadow of a figure and all it wears in one draw call, instead of one for each mesh. */
export class OneShadow {
  private readonly root: Object3D;
  private readonly mesh = new SkinnedMesh(new BufferGeometry(), neverSeen);
  private relieved: SkinnedMesh[] = [];

  constructor(root: Object3D) {
    this.root = root;
    this.mesh.name = 'one-shadow';
    this.mesh.layers.set(shadowOnlyLayer);
    // Passing a bind matrix matters: without one, binding would recalculate the inverses of the
    // shared skeleton from its present pose and distort the other meshes.
    this.mesh.bind(skeletonOf(root), this.mesh.bindMatrix);
    prepareFigureMesh(this.mesh);
  }

  /** Throws the shadow of these meshes from now on. A mesh with bones of its own keeps its own shadow. */
  cover(shown: readonly SkinnedMesh[]) {
    const { mesh } = this;
    // A mesh relieved earlier no longer counts as a caster, so it is let in by the list. The
    // merged mesh hangs under the root too, and callers must leave it out.
    const casters = shown.filter(
      other =>
        (this.relieved.includes(other) || castsShadow(other)) &&
        other.skeleton === mesh.skeleton &&
        other.bindMatrix.equals(mesh.bindMatrix) &&
        other.geometry.index,
    );
    const { relieved } = this;
    // Compares the meshes regardless of order and skips the rebuild when the set is the same.
    if (casters.length === relieved.length && casters.every(other => relieved.includes(other))) return;
    for (const other of new Set([...relieved, ...casters])) {
      // Set first, because the shadow check below reads it. A mesh given back stays dark while the
      // merged one isn't casting.
      other.userData.shadowElsewhere = casters.includes(other);
      other.castShadow = mesh.castShadow && castsShadow(other);
    }
    this.relieved = casters;
    mesh.geometry.dispose();
    mesh.geometry = outlineOf(casters);
    if (casters.length > 0) this.root.add(mesh);
    else mesh.removeFromParent();
  }

  dispose() {
    this.cover([]);
    disposeOwnMaterials(this.mesh);
  }
}
