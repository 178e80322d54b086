import { type Frustum, type Object3D, Vector3 } from 'three';
import { skinnedMeshesOf } from '../items/body/meshes.ts';

/** How far a figure on its slot reaches from the line between its knees and its head, arms included. */
const reach = 1;
const [knees, head] = [0.5, 2];

const point = new Vector3();

/**
 * A figure just outside the picture stays shown, because its shadow may fall into the picture. This spares drawing
 * its meshes all the same.
 */
export const skipWhileOutOfPicture = (root: Object3D) => {
  const intersectsFrustum = ({ planes }: Frustum) => {
    point.setFromMatrixPosition(root.matrixWorld);
    for (const plane of planes) {
      const { y } = plane.normal;
      if (plane.distanceToPoint(point) + y * (y > 0 ? head : knees) < -reach) return false;
    }
    return true;
  };
  for (const mesh of skinnedMeshesOf(root)) Object.assign(mesh, { frustumCulled: true, intersectsFrustum });
};
