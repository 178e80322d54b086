import { clamp, degrees } from '../base/numbers.ts';
import type { SwipePoint } from './shot-types.ts';
import { physicsTuning } from './tuning.ts';

/** What a swipe says, before any stat: its legs, their angles (degrees, 90 = straight up) and its length in swipe units. */
export type Stroke = {
  chip: boolean;
  pivot: SwipePoint;
  bend: SwipePoint;
  end: SwipePoint;
  firstLegDeg: number;
  /** Positive when the swipe ends up to the right of its first leg. */
  bendDeg: number;
  turnedBack: boolean;
  length: number;
};

const tuning = physicsTuning.swipe;

/** Degrees. Rounding mustn't decide whether an exact right angle is one, or on which side a swipe turns straight back. */
const angleSlack = 1e-9;

/** Null when the gesture is no shot. `unit` is the screen height of one swipe unit. */
export const readStroke = (points: readonly SwipePoint[], unit: number): Stroke | null => {
  if (points.length < 2) return null;
  const kept = points.filter(point => point.t - points[0].t <= tuning.maxTimeMs);
  if (kept.length < 2 || !rises(kept, unit)) return null;

  const end = kept[kept.length - 1];
  const chip = startsDownward(kept, unit);
  const pivotAt = chip ? lowestBeforeEnd(kept) : 0;
  const pivot = kept[pivotAt];
  const bend = bendPoint(kept, pivotAt, unit);

  const firstLegDeg = angle(pivot, bend);
  const secondLegDeg = bend === end ? firstLegDeg : angle(bend, end);
  const turnDeg = Math.abs(wrap(firstLegDeg - secondLegDeg));
  const turnedBack = bend !== end && turnDeg >= tuning.secondLegTurnDeg - angleSlack;
  const { maxDeg } = physicsTuning.curve;
  return {
    chip,
    pivot,
    bend,
    end,
    firstLegDeg,
    bendDeg: bend === end ? 0 : clamp(wrap(firstLegDeg - angle(pivot, end)), -maxDeg, maxDeg),
    turnedBack,
    length: distance(pivot, turnedBack ? bend : end) / unit,
  };
};

const rises = (points: readonly SwipePoint[], unit: number): boolean => {
  let lowest = points[0].y;
  for (const { y } of points) {
    if ((y - lowest) / unit >= tuning.minUp) return true;
    if (y < lowest) lowest = y;
  }
  return false;
};

/** A first leg within 45° of straight down makes a chip. */
const startsDownward = (points: readonly SwipePoint[], unit: number): boolean => {
  const start = points[0];
  const leg = points.find(point => distance(start, point) / unit >= tuning.firstLegMin);
  return leg !== undefined && start.y - leg.y > Math.abs(leg.x - start.x);
};

const lowestBeforeEnd = (points: readonly SwipePoint[]): number => {
  let lowest = 0;
  for (let i = 1; i < points.length - 1; i++) if (points[i].y < points[lowest].y) lowest = i;
  return lowest;
};

/** Where the swipe turns: its point farthest from the chord, or its end when it hardly turns. */
const bendPoint = (points: readonly SwipePoint[], pivotAt: number, unit: number): SwipePoint => {
  const pivot = points[pivotAt];
  const end = points[points.length - 1];
  let bend = end;
  let farthest = -1;
  for (let i = pivotAt + 1; i < points.length - 1; i++) {
    const away = distanceToChord(points[i], pivot, end);
    if (away > farthest) {
      farthest = away;
      bend = points[i];
    }
  }
  const turn = Math.abs(angle(pivot, bend) - angle(pivot, end));
  const counts = turn >= physicsTuning.curve.minDeg && distance(pivot, bend) / unit >= tuning.firstLegMin;
  return counts ? bend : end;
};

const distanceToChord = (point: SwipePoint, from: SwipePoint, to: SwipePoint): number => {
  const chord = distance(from, to);
  // A swipe that ends where it began has no chord: then the farthest point is its turn.
  if (chord === 0) return distance(from, point);
  const cross = (to.x - from.x) * (point.y - from.y) - (to.y - from.y) * (point.x - from.x);
  return Math.abs(cross) / chord;
};

const distance = (a: SwipePoint, b: SwipePoint): number => Math.hypot(b.x - a.x, b.y - a.y);

const angle = (from: SwipePoint, to: SwipePoint): number => degrees(Math.atan2(to.y - from.y, to.x - from.x));

/** Into [−180, 180). */
const wrap = (deg: number): number => {
  if (deg >= 180 - angleSlack) return deg - 360;
  return deg < -180 - angleSlack ? deg + 360 : deg;
};
