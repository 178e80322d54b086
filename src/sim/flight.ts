import type { BallState } from './ball-types.ts';
import { type Vec3, vec3 } from './pitch.ts';

export type Motion = { pos: Vec3; vel: Vec3 };

/** Head wind only slows a ball that flies toward the goal, and never to less than this speed (m/s). */
const windFloor = 2;

/** The wind along z that acts during a tick that starts at this velocity. */
export const windDuringTick = (ball: BallState): number =>
  ball.windZ > 0 && ball.vel.z >= -windFloor ? 0 : ball.windZ;

/** Where free flight carries an untouched ball: curve, gravity and wind, no drag. */
export const flownFrom = (from: Vec3, vel: Vec3, ball: BallState, wind: number, dt: number): Vec3 =>
  vec3(
    from.x + vel.x * dt + 0.5 * ball.curveAccel * dt * dt,
    from.y + vel.y * dt - 0.5 * ball.gravity * dt * dt,
    from.z + vel.z * dt + 0.5 * wind * dt * dt,
  );

/** What the same flight does to its velocity, which is written in place. */
export const accelerate = (vel: Vec3, ball: BallState, wind: number, dt: number): void => {
  vel.x += ball.curveAccel * dt;
  vel.y -= ball.gravity * dt;
  if (wind < 0) vel.z += wind * dt;
  else if (wind > 0) vel.z = Math.min(-windFloor, vel.z + wind * dt);
};
