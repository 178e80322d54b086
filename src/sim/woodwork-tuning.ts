import {
  ballRadius,
  crossbarCentreY,
  goalMouthHeight,
  netHalfWidth,
  pipeRadius,
  postCentreX,
  type Vec3,
  vec3,
} from './pitch.ts';
import type { WoodworkPart } from './tuning.ts';

/** How a ball moves once it has touched a round post or crossbar. */
export const woodworkTuning = {
  /**
   * Share of the speed toward a pipe with which the ball bounces back, and of the speed along it that it keeps.
   */
  pipeRestitution: 0.65,
  pipeTangentKeep: 0.84,
  postHitGravity: 10.6,
  turfRestitution: 0.58,
  /** The least that `turfRestitution` falls to at hard landings. */
  turfRestitutionMin: 0.38,
  /** How strongly the ball's spin changes its speed at a bounce. */
  turfSpinGrip: 0.34,
  /** Per second, exponential. */
  airDragAfterHit: 0.14,
  rollDecel: 0.82,
  rollDamp: 0.55,
  netBackZ: -2.02,
  netSideX: netHalfWidth,
  netTopY: goalMouthHeight,
  /** The advertising board behind the goal. */
  boardZ: -6.08,
  /** Distance from ball to line, up to which a call is reviewed: when the ball bounced back out, and otherwise. */
  varBounceOutMaxCm: 15,
  varLineMaxCm: 8,
};

/** From a pipe's centre line to the centre of a ball that touches it. */
export const pipeReach = ballRadius + pipeRadius;
export const pipeCooldownSeconds = 0.025;

/** Centre lines of posts and crossbar; all lie in the plane of the goal line. */
export const pipeSegments: readonly { id: WoodworkPart; from: Vec3; to: Vec3 }[] = [
  { id: 'post-left', from: vec3(-postCentreX), to: vec3(-postCentreX, crossbarCentreY) },
  { id: 'post-right', from: vec3(postCentreX), to: vec3(postCentreX, crossbarCentreY) },
  { id: 'crossbar', from: vec3(-postCentreX, crossbarCentreY), to: vec3(postCentreX, crossbarCentreY) },
];
