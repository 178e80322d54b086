import { Matrix4, Quaternion, Vector3 } from 'three';
import { clamp } from '../../base/numbers.ts';
import type { Vec3 } from '../../sim/index.ts';

export type CameraPose = { pos: Vector3; quat: Quaternion; fov: number };

export const wideFov = 30;
const distance = 2.15;
const outermost = { x: 3.2, reach: 3.15 };
const up = new Vector3(0, 1, 0);

/**
 * A pose from which the camera looks along the goal line at a ball, from the side with more room. With a yaw it
 * swings out toward the pitch.
 */
export const varCameraPose = (
  point: Readonly<Vec3>,
  fovDeg = wideFov,
  yawRad = 0,
  distanceScale = 1,
): CameraPose => {
  const x = clamp(point.x, -2.5, 2.5);
  const target = new Vector3(x, clamp(point.y * 0.55 + 0.1, 0.16, 1.05), 0);
  const side = x <= 0.35 ? 1 : -1;
  const room = Math.abs(clamp(x + distance * side, -outermost.reach, outermost.reach) - x);
  const away = Math.min(distance, room) * distanceScale;
  const angle = (side === 1 ? 0 : Math.PI) + yawRad * side;
  const pos = new Vector3(
    clamp(x + Math.cos(angle) * away, -outermost.x, outermost.x),
    Math.max(0.38, target.y + 0.24 + Math.abs(yawRad) * 0.22),
    Math.sin(angle) * away,
  );
  const quat = new Quaternion().setFromRotationMatrix(new Matrix4().lookAt(pos, target, up));
  return { pos, quat, fov: fovDeg };
};
