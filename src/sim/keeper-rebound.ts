/*
 * Gives a ball that has met the woodwork one bounce off the keeper at a time. Cheap tests on
 * state, depth and speed come first, and the keeper's shapes are asked for only when those pass.
 * The shape that ranks first among those touched decides the bounce, which updates ball, state and
 * move and adds one event.
 */
import type { BallState, ContactEvent, KeeperShape, KeeperShapesAt, WoodworkState } from './ball-types.ts';
import { closestOnShape, speedOf } from './contacts.ts';
import type { Motion } from './flight.ts';
import { ballRadius, type Vec3, vec3 } from './pitch.ts';
import type { KeeperShapeId } from './tuning.ts';
import { woodworkTuning } from './woodwork-tuning.ts';

/** The shape that a ball off the woodwork meets first when it touches several. */
export const keeperReboundOrder: readonly KeeperShapeId[] = [
  'body',
  'head',
  'leftArm',
  'rightArm',
  'leftLeg',
  'rightLeg',
  'leftHand',
  'rightHand',
];

/**
 * Seconds that must pass between two bounces, so that one contact is not counted again on the
 * following ticks.
 */
const reboundPause = 0.14;

/**
 * After touching the woodwork a ball may bounce off the keeper's back into the goal, or off the front into the
 * field.
 */
export const reboundFromKeeper = (
  ball: BallState,
  state: WoodworkState,
  move: Motion,
  time: number,
  keeperShapesAt: KeeperShapesAt,
  events: ContactEvent[],
): void => {
  const { pos, vel } = move;
  if (state.goalCrossed || time - state.lastKeeperReboundT < reboundPause) return;
  if (!(pos.z > -0.25 && pos.z < 2.4) || farFromKeeper(pos.z, keeperShapesAt)) return;
  const speed = speedOf(vel);
  if (speed < 0.8) return;
  const met = firstMet(keeperShapesAt(time), pos);
  if (!met) return;

  const { shape, cx, thickness } = met;
  state.lastKeeperReboundT = time;
  state.keeperReboundAfterWoodwork = true;
  ball.curveAccel = 0;
  ball.windZ = 0;
  ball.gravity = woodworkTuning.postHitGravity;

  // The ball must be coming out of the goal and not yet be past the front half of the shape.
  const offTheirBack = vel.z > 0.35 && pos.z <= shape.z + thickness / 2;
  if (offTheirBack) {
    pos.z = shape.z - (ballRadius + thickness + 0.01);
    // A new vector replaces move.vel, while vel still holds the incoming values. Coming out at 5
    // with no vertical speed, the ball goes back in at 0.72 * 5 + 0.8 = 4.4 and rises at 1.35.
    move.vel = vec3(
      0.45 * vel.x,
      Math.max(0.8, 0.42 * vel.y + 1.35),
      -Math.max(3.6, 0.72 * Math.abs(vel.z) + 0.8),
    );
    // Reads the new velocity, so it has to follow the assignment above.
    state.omega = vec3(-move.vel.z / ballRadius, 0.6 * state.omega.y, move.vel.x / ballRadius);
  } else {
    // Only ever moves the ball toward the field, clear of the shape.
    pos.z = Math.max(pos.z, shape.z + ballRadius + thickness / 2);
    // A ball beside the shape is pushed farther to that side. For a centre inside the shape cx
    // equals pos.x, so the push is zero.
    move.vel = vec3(
      -0.52 * vel.x + 1.9 * (pos.x - cx),
      Math.max(2.3, 0.42 * Math.abs(vel.y) + 1.85),
      Math.max(3.6, 0.6 * Math.abs(vel.z) + 2.2),
    );
    state.omega = vec3(18, move.vel.x >= 0 ? 14 : -14, 0);
  }
  events.push({
    kind: 'keeper-parry',
    t: time,
    speed,
    shape: shape.id,
    at: { ...pos },
    how: offTheirBack ? 'full' : 'edge',
  });
};

/**
 * Skips the shape lookup when the ball is more than 0.33 outside the keeper's depth range. Without
 * bounds nothing is skipped.
 */
const farFromKeeper = (z: number, { bounds }: KeeperShapesAt): boolean =>
  bounds !== undefined && (z < bounds.nearest - 0.33 || z > bounds.farthest + 0.33);

type Met = { shape: KeeperShape; cx: number; thickness: number };

const firstMet = (shapes: KeeperShape[], pos: Vec3): Met | null => {
  let first: Met | null = null;
  let firstRank = Number.POSITIVE_INFINITY;
  for (const shape of shapes) {
    const thickness = shape.id === 'body' || shape.id === 'head' ? 0.16 : 0.11;
    if (Math.abs(pos.z - shape.z) > ballRadius + thickness) continue;
    const place = keeperReboundOrder.indexOf(shape.id);
    // An id that is not in the list ranks behind all listed ones.
    const rank = place < 0 ? keeperReboundOrder.length : place;
    // Checked before the geometry, since a shape that cannot win needs no distance. On equal rank
    // the earlier shape stays.
    if (rank >= firstRank) continue;
    const { cx, cy, inside } = closestOnShape(shape, pos.x, pos.y);
    if (!inside && Math.hypot(pos.x - cx, pos.y - cy) >= ballRadius + 0.05) continue;
    first = { shape, cx, thickness };
    firstRank = rank;
  }
  return first;
};
