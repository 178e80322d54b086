import { type PerspectiveCamera, Vector3 } from 'three';
import { penaltySpot, physicsTuning } from '../../../sim/index.ts';

/** A circle of the window, in CSS pixels. */
export type TouchZone = { x: number; y: number; radius: number };

/** The radius as a share of the window's smaller side. */
export const touchShare = physicsTuning.swipe.touchRadius / physicsTuning.swipe.unitsPerHeight;

const spot = new Vector3();

/** Where a shot may begin: round the ball as this camera sees it on its spot. */
export const ballOnScreen = (camera: PerspectiveCamera): TouchZone => {
  camera.updateMatrixWorld();
  spot.set(penaltySpot.x, penaltySpot.y, penaltySpot.z).project(camera);
  return {
    x: ((spot.x + 1) / 2) * innerWidth,
    y: ((1 - spot.y) / 2) * innerHeight,
    radius: touchShare * Math.min(innerWidth, innerHeight),
  };
};

/** The smallest circle that holds both. */
export const circleUnion = (a: TouchZone, b: TouchZone): TouchZone => {
  const distance = Math.hypot(b.x - a.x, b.y - a.y);
  if (distance + b.radius <= a.radius) return a;
  if (distance + a.radius <= b.radius) return b;
  const radius = (distance + a.radius + b.radius) / 2;
  const share = (radius - a.radius) / distance;
  return { x: a.x + (b.x - a.x) * share, y: a.y + (b.y - a.y) * share, radius };
};
