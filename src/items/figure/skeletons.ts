import { Bone, type Object3D, type Skeleton, SkinnedMesh } from 'three';

const isSame = (a: Skeleton, b: Skeleton) =>
  a.bones.length === b.bones.length &&
  a.bones.every((bone, place) => bone === b.bones[place]) &&
  a.boneInverses.every((inverse, place) => inverse.equals(b.boneInverses[place]));

/**
 * Lets the meshes of a clone share one skeleton, so that the bones are worked out once a frame and not once for
 * each mesh.
 */
export const shareSkeletons = (scene: Object3D): number => {
  const known: Skeleton[] = [];
  let replaced = 0;
  scene.traverse(node => {
    if (!(node instanceof SkinnedMesh)) return;
    const { skeleton } = node;
    const twin = known.find(other => other === skeleton || isSame(other, skeleton));
    if (!twin) {
      known.push(skeleton);
    } else if (twin !== skeleton) {
      node.skeleton = twin;
      skeleton.dispose();
      replaced += 1;
    }
  });
  return replaced;
};

const showIfCarrying = (node: Object3D | null) => {
  if (!(node instanceof Bone)) return;
  node.visible = node.children.some(child => child.visible || !(child instanceof Bone));
  showIfCarrying(node.parent);
};

/**
 * Hides the bones that carry nothing to draw, since the engine looks through every shown bone twice a frame.
 * Hidden bones still move.
 */
export const hideBareBones = (root: Object3D) =>
  root.traverse(node => {
    if (!(node instanceof Bone)) return;
    showIfCarrying(node);
    node.addEventListener('childadded', () => showIfCarrying(node));
    node.addEventListener('childremoved', () => showIfCarrying(node));
  });

export const disposeSkeletons = (root: Object3D) =>
  root.traverse(node => {
    if (node instanceof SkinnedMesh) node.skeleton.dispose();
  });
