/*
 * Holds a ball inside the goal net and keeps one outside from passing through it. Both entry
 * points correct the position and velocity they are given in place, after a touch has been
 * reported with the values from before the bounce. Any net touch also ends the ball's curve and
 * wind. Behind the goal line z is negative, and the sloping roof and back are treated as one chain
 * of straight pieces.
 */
import { clamp } from '../base/numbers.ts';
import type { BallState, ContactEvent } from './ball-types.ts';
import type { Motion } from './flight.ts';
import { ballRadius, type Vec3, vec3 } from './pitch.ts';
import { woodworkTuning } from './woodwork-tuning.ts';

const { netBackZ, netSideX, netTopY, boardZ } = woodworkTuning;

/** Side view of the net, from the crossbar back and down to the ground. */
export const netProfile: readonly (readonly [z: number, y: number])[] = [
  [0, 2.832],
  [-1.4, 2.58],
  [-1.65, 2.18],
  [-1.85, 1.65],
  [-2.02, 0.8],
  [-2.14, 0],
];
/**
 * The profile's last point lies farthest back, at -2.14, so the list must stay ordered by falling
 * z.
 */
const netEndZ = netProfile[netProfile.length - 1][0];

/**
 * Interpolates along the piece that contains z. At z -0.7, halfway along the first piece, the
 * height is 2.832 - 0.126 = 2.706. Beyond the last point it is 0.
 */
export const netRoofHeight = (z: number): number => {
  if (z >= 0) return netTopY;
  for (let i = 1; i < netProfile.length; i++) {
    const [z0, y0] = netProfile[i - 1];
    const [z1, y1] = netProfile[i];
    if (z >= z1) return y0 + ((y1 - y0) * (z - z0)) / (z1 - z0);
  }
  return 0;
};

/** The nearest point of the net's profile, with the outward normal of its segment. */
export const nearestNetPoint = (
  z: number,
  y: number,
): { z: number; y: number; outZ: number; outY: number; d: number } => {
  const nearest = { z: netEndZ, y: 0, outZ: -1, outY: 0, d: Number.POSITIVE_INFINITY };
  for (let i = 1; i < netProfile.length; i++) {
    const [z0, y0] = netProfile[i - 1];
    const dz = netProfile[i][0] - z0;
    const dy = netProfile[i][1] - y0;
    const squared = dz * dz + dy * dy;
    // Limiting the share to 0..1 keeps the point on the segment, so beyond an end the corner
    // itself is nearest.
    const share = squared === 0 ? 0 : clamp(((z - z0) * dz + (y - y0) * dy) / squared, 0, 1);
    const pz = z0 + dz * share;
    const py = y0 + dy * share;
    const d = Math.sqrt((z - pz) * (z - pz) + (y - py) * (y - py));
    if (d < nearest.d) {
      const length = Math.sqrt(squared);
      nearest.z = pz;
      nearest.y = py;
      // The segment turned by a right angle. The first one runs by -1.4 in z and -0.252 in y,
      // which gives about (-0.18, 0.98): up and slightly backward.
      nearest.outZ = dy / length;
      nearest.outY = -dz / length;
      nearest.d = d;
    }
  }
  return nearest;
};

/**
 * Must run before the velocity is damped, because speed is the speed of impact. A touch at 0.5 or
 * less leaves no event but still stops curve and wind.
 */
const touchNet = (ball: BallState, speed: number, at: Vec3, t: number, events: ContactEvent[]): void => {
  if (speed > 0.5) events.push({ kind: 'net', t, speed, at });
  ball.curveAccel = 0;
  ball.windZ = 0;
};

/** Back, sides and roof hold a ball that is in the goal. */
export const stayInsideNet = (
  ball: BallState,
  { pos, vel }: Motion,
  t: number,
  events: ContactEvent[],
): void => {
  if (pos.z < netBackZ + ballRadius) {
    // The position is copied because pos is moved right afterwards, and the event must keep the
    // place of contact.
    touchNet(ball, Math.abs(vel.z), { ...pos }, t, events);
    pos.z = netBackZ + ballRadius;
    vel.x *= 0.55;
    vel.y *= 0.6;
    vel.z = 0.14 * Math.abs(vel.z);
  }
  const side = pos.x < -netSideX + ballRadius ? -1 : pos.x > netSideX - ballRadius ? 1 : 0;
  if (side !== 0) {
    touchNet(ball, Math.abs(vel.x), { ...pos }, t, events);
    pos.x = side * (netSideX - ballRadius);
    vel.x = -side * 0.2 * Math.abs(vel.x);
    vel.y *= 0.72;
    vel.z *= 0.65;
  }
  // Comes after the back has been handled, so the roof height is read at the corrected z.
  const limit = Math.min(netTopY, netRoofHeight(pos.z)) - ballRadius;
  // The strip within 0.1 of the goal line is left out, so the roof does not push down a ball just
  // passing under the bar.
  if (pos.y > limit && pos.z < -0.1) {
    touchNet(ball, Math.abs(vel.y), { ...pos }, t, events);
    pos.y = limit;
    vel.x *= 0.75;
    vel.y = -0.18 * Math.abs(vel.y);
    vel.z *= 0.65;
  }
};

/** Roof, back and sides turn away a ball that comes from outside, and so does the board behind the goal. */
export const stayOutsideNet = (
  ball: BallState,
  move: Motion,
  previous: Vec3,
  t: number,
  events: ContactEvent[],
): void => {
  const { pos } = move;
  // Beside the net the sides count; within its width the roof and back do.
  if (pos.z < 0 && pos.z > netEndZ - ballRadius) {
    if (Math.abs(pos.x) <= netSideX) meetNetFromAbove(ball, move, t, events);
    else meetNetFromAside(ball, move, previous, t, events);
  }
  meetBoard(move, previous);
};

const meetNetFromAside = (
  ball: BallState,
  { pos, vel }: Motion,
  previous: Vec3,
  t: number,
  events: ContactEvent[],
): void => {
  const touches = Math.abs(pos.x) < netSideX + ballRadius && pos.y < netRoofHeight(pos.z) + ballRadius;
  // The ball must have been outside the side net a moment ago, give or take 0.15. Without this a
  // ball already in the goal would be thrown out through the side.
  if (!touches || !(Math.abs(previous.x) >= netSideX + ballRadius - 0.15)) return;
  const side = Math.sign(previous.x) || Math.sign(pos.x) || 1;
  touchNet(ball, Math.abs(vel.x), { ...pos }, t, events);
  pos.x = side * (netSideX + ballRadius);
  vel.x = side * 0.2 * Math.abs(vel.x);
  vel.y *= 0.72;
  vel.z *= 0.65;
};

const meetBoard = ({ pos, vel }: Motion, previous: Vec3): void => {
  const board = boardZ + ballRadius;
  // Only a ball that comes from the front and is below 1.15 bounces. One that was already behind
  // the board is not pulled back.
  if (!(pos.z < board && previous.z >= board - 0.15 && pos.y < 1.15)) return;
  pos.z = board;
  vel.x *= 0.6;
  vel.y *= 0.6;
  vel.z = 0.35 * Math.abs(vel.z);
};

const meetNetFromAbove = (ball: BallState, { pos, vel }: Motion, t: number, events: ContactEvent[]): void => {
  const net = nearestNetPoint(pos.z, pos.y);
  // A fast ball can end a tick deeper than its radius below the net, where the distance test alone
  // would miss it.
  const under = pos.z > netEndZ && pos.y < netRoofHeight(pos.z);
  if (!under && !(net.d < ballRadius)) return;
  const at = vec3(pos.x, pos.y, pos.z);
  pos.y = net.y + net.outY * ballRadius;
  pos.z = net.z + net.outZ * ballRadius;
  const into = vel.z * net.outZ + vel.y * net.outY;
  // A ball already moving away is only placed on the surface and keeps its velocity.
  if (into >= 0) return;
  touchNet(ball, -into, at, t, events);
  vel.x *= 0.7;
  // Motion along the net keeps 70 percent and motion into it comes back at 18 percent. On a level
  // piece, falling at 5 gives into -5 and a bounce of 0.9 upward.
  vel.y = 0.7 * (vel.y - into * net.outY) - 0.18 * into * net.outY;
  vel.z = 0.7 * (vel.z - into * net.outZ) - 0.18 * into * net.outZ;
};
