import { clamp } from '../base/numbers.ts';
import { type GoalCamera, goalPointAtScreen, keeperStartBox, swipeUnit } from './cameras.ts';
import type { GoalPoint } from './pitch.ts';
import type { SwipePoint } from './shot-types.ts';
import { physicsTuning } from './tuning.ts';

const { slideMin, slideMax, slideScale, tapMax } = physicsTuning.keeper;

export type KeeperSwipe = {
  target: GoalPoint;
  /** Seconds after the kick. */
  start: number;
  /** The finger barely moved: the dive goes to the tapped point. */
  tap: boolean;
  from: GoalPoint;
  to: GoalPoint;
  scale: number;
};

/** Long drags reach a little farther than the finger went. */
const slideFactor = (metres: number): number =>
  clamp(1 + ((slideScale - 1) * (metres - slideMin)) / (slideMax - slideMin), 1, slideScale);

/** A swipe from behind the goal as a dive, or null when it doesn't begin at the keeper. */
export const keeperSwipeToDive = (
  points: readonly SwipePoint[],
  camera: GoalCamera,
  aspect: number,
  kickTimeMs: number | null,
): KeeperSwipe | null => {
  const box = keeperStartBox(camera, aspect);
  const first = points.find(({ x, y }) => x >= box.x0 && x <= box.x1 && y >= box.y0 && y <= box.y1);
  const last = points[points.length - 1];
  if (!first) return null;

  const tap = Math.hypot(last.x - first.x, last.y - first.y) < tapMax * swipeUnit(aspect);
  const to = goalPointAtScreen(last, camera, aspect);
  const from = tap ? { s: 0, h: 0 } : goalPointAtScreen(first, camera, aspect);
  if (!to || !from) return null;
  const ds = to.s - from.s;
  const dh = to.h - from.h;
  const scale = slideFactor(Math.hypot(ds, dh));
  return {
    target: { s: ds * scale, h: dh * scale },
    start: kickTimeMs === null ? 0 : Math.max(0, (last.t - kickTimeMs) / 1000),
    tap,
    from,
    to,
    scale,
  };
};
