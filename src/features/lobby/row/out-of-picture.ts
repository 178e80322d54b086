import { type Frustum, type Object3D, Vector3 } from 'three';
import { skinnedMeshesOf } from '../../../items/figure/body-meshes.ts';

/** Arms and all, a figure that stands on its slot keeps this near to the line from its knees to its head. */
const reach = 1;
const [knees, head] = [0.5, 2];

const point = new Vector3();

/** A figure just outside the picture stays shown for the shadow that it throws into it. Its meshes needn't be drawn. */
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
