/*
 * Projects the four corners of the goal mouth, which lies at z 0, and returns the box round them
 * in pixels from the top left. The camera's projection matrix is used as it stands, so it must
 * already fit the screen.
 */
import { type Camera, Vector3 } from 'three';
import { physicsTuning } from '../../sim/index.ts';

const { right, top: goalTop } = physicsTuning.goal;
const corner = new Vector3();

/** The goal mouth's rectangle on a screen of this size; empty when it isn't wholly in front of the camera. */
export const goalBoxOnScreen = (camera: Camera, width: number, height: number, top = goalTop): DOMRect => {
  const none = new DOMRect();
  if (!(width > 0 && height > 0 && Number.isFinite(width) && Number.isFinite(height))) return none;
  camera.updateMatrixWorld();
  let [x0, x1, y0, y1] = [Infinity, -Infinity, Infinity, -Infinity];
  for (const x of [-right, right]) {
    for (const y of [0, top]) {
      corner.set(x, y, 0).project(camera);
      const onScreen = [corner.x, corner.y, corner.z].every(Number.isFinite) && Math.abs(corner.z) <= 1;
      if (!onScreen) return none;
      // Projected coordinates run from -1 to 1 with y upwards. On a screen of 800 by 600, (-0.5,
      // 0.5) becomes (200, 150).
      const screenX = ((corner.x + 1) / 2) * width;
      const screenY = ((1 - corner.y) / 2) * height;
      x0 = Math.min(x0, screenX);
      x1 = Math.max(x1, screenX);
      y0 = Math.min(y0, screenY);
      y1 = Math.max(y1, screenY);
    }
  }
  const size = { width: x1 - x0, height: y1 - y0 };
  // A box as wide or as high as the screen is refused too; one that only sticks out over an edge
  // is kept.
  const fits = size.width > 0 && size.height > 0 && size.width < width && size.height < height;
  const seen = x1 > 0 && x0 < width && y1 > 0 && y0 < height;
  return fits && seen ? new DOMRect(x0, y0, size.width, size.height) : none;
};
