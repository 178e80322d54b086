import type { ScreenPoint } from './pitch.ts';
import type { SwipePoint } from './shot-types.ts';
import { physicsTuning } from './tuning.ts';

/** What a submitted swipe, dive or stat may be; a room may set its own. */
export const swipeLimits = {
  maxPoints: 30,
  minPoints: 2,
  aspectMin: 1,
  aspectMax: 3,
  /** Largest |x| or |y| of a point. */
  maxCoord: 2,
  minSwipeMs: 16,
  maxSwipeMs: 2000,
  /** Screen heights per second between two points. */
  maxFingerSpeed: 25,
  maxDiveSide: physicsTuning.goal.right + 1,
  minDiveHeight: 0,
  maxDiveHeight: physicsTuning.goal.top + 1,
  minRelease: 0,
  maxRelease: 1.5,
  maxStat: 150,
};

export type SwipeLimits = typeof swipeLimits;

export type SwipeFault =
  | 'shape'
  | 'aspect'
  | 'tooFewPoints'
  | 'tooManyPoints'
  | 'offScreen'
  | 'time'
  | 'timeBackwards'
  | 'tooFast'
  | 'tooQuick'
  | 'tooSlow';

export type SwipeCheck = { ok: true } | { ok: false; reason: SwipeFault };

/** Finger readings jitter: this much movement is never too fast. */
const fingerSlack = 0.02;

const isRecord = (value: unknown): value is Record<string, unknown> =>
  typeof value === 'object' && value !== null && !Array.isArray(value);

const refuse = (reason: SwipeFault): SwipeCheck => ({ ok: false, reason });

/** Whether a submitted swipe is well formed. Takes anything that came over the wire. */
export const checkSwipe = (input: unknown, limits: SwipeLimits = swipeLimits): SwipeCheck => {
  if (!isRecord(input)) return refuse('shape');
  const { aspect, points } = input;
  if (!Number.isFinite(aspect)) return refuse('aspect');
  if ((aspect as number) < limits.aspectMin || (aspect as number) > limits.aspectMax) return refuse('aspect');
  if (!Array.isArray(points)) return refuse('shape');
  if (points.length < limits.minPoints) return refuse('tooFewPoints');
  if (points.length > limits.maxPoints) return refuse('tooManyPoints');

  for (const point of points as unknown[]) {
    if (!isRecord(point) || ![point.x, point.y, point.t].every(Number.isFinite)) return refuse('shape');
    const { x, y, t } = point as SwipePoint;
    if (Math.abs(x) > limits.maxCoord || Math.abs(y) > limits.maxCoord) return refuse('offScreen');
    if (t < 0) return refuse('time');
  }
  const swipe = points as SwipePoint[];
  for (let i = 1; i < swipe.length; i++) {
    const ms = swipe[i].t - swipe[i - 1].t;
    if (ms < 0) return refuse('timeBackwards');
    if (distance(swipe[i - 1], swipe[i]) > fingerSlack + (limits.maxFingerSpeed * ms) / 1000) {
      return refuse('tooFast');
    }
  }
  const duration = swipe[swipe.length - 1].t - swipe[0].t;
  if (duration < limits.minSwipeMs) return refuse('tooQuick');
  if (duration > limits.maxSwipeMs) return refuse('tooSlow');
  return { ok: true };
};

const distance = (a: ScreenPoint, b: ScreenPoint): number => Math.hypot(b.x - a.x, b.y - a.y);
