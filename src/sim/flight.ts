import type { BallState } from './ball-types.ts';
import { type Vec3, vec3 } from './pitch.ts';

export type Motion = { pos: Vec3; vel: Vec3 };

/** A head wind only acts on a ball that comes toward the goal faster than this, and never brakes it below. */
const windFloor = 2;

/** The wind along z that acts during a tick that starts at this velocity. */
export const windDuringTick = (ball: BallState): number =>
  ball.windZ > 0 && ball.vel.z >= -windFloor ? 0 : ball.windZ;

/** Free flight of an untouched ball: curve, gravity and wind, no drag. */
export const fly = (from: Vec3, vel: Vec3, ball: BallState, wind: number, dt: number): Motion => ({
  pos: vec3(
    from.x + vel.x * dt + 0.5 * ball.curveAccel * dt * dt,
    from.y + vel.y * dt - 0.5 * ball.gravity * dt * dt,
    from.z + vel.z * dt + 0.5 * wind * dt * dt,
  ),
  vel: vec3(vel.x + ball.curveAccel * dt, vel.y - ball.gravity * dt, windedZ(vel.z, wind, dt)),
});

const windedZ = (z: number, wind: number, dt: number): number => {
  if (wind === 0) return z;
  return wind > 0 ? Math.min(-windFloor, z + wind * dt) : z + wind * dt;
};
