import { clamp } from '../base/numbers.ts';
import type { KeeperBounds, KeeperShape, KeeperShapesAt } from './ball-types.ts';
import { framesAt, keeperShapeClips } from './keeper-clips.ts';
import { keeperPoseAt } from './keeper-pose.ts';
import type { KeeperDive } from './keeper-types.ts';
import { keeperShapeScale } from './stat-curves.ts';
import { type KeeperShapeId, physicsTuning } from './tuning.ts';

/** A keeper item enlarges these in full, and the rest of the body by a quarter as much. */
const wholeItemScale: ReadonlySet<KeeperShapeId> = new Set(['leftHand', 'rightHand', 'leftArm', 'rightArm']);
/** From this item scale on only hands and arms grow. */
const handsOnlyFrom = 4;
const bodyShare = 0.25;
const bodyLimit = 1.45;

/** The keeper's eight collision shapes at a time after the kick, sized by the defence stat. */
export const keeperShapesAt = (
  dive: KeeperDive | null,
  t: number,
  defence: number,
  frameSeconds = physicsTuning.oldGameFrame,
): KeeperShape[] => posedShapes(dive, t, defence, frameSeconds);

/** The corners of the shape that is being worked out. Reused, because a flight needs thousands of shapes. */
const moved = [0, 0, 0, 0, 0, 0, 0, 0];

const posedShapes = (
  dive: KeeperDive | null,
  t: number,
  defence: number,
  frameSeconds: number,
  only?: KeeperShapeId,
): KeeperShape[] => {
  const { clip, time, roll, feet, canHold } = keeperPoseAt(dive, t, frameSeconds);
  const { frames } = keeperShapeClips.clips[clip];
  const { from, to, blend } = framesAt(frames.length, time);
  const scale = keeperShapeScale(defence);
  const cos = Math.cos(roll);
  const sin = Math.sin(roll);
  const shapes: KeeperShape[] = [];
  for (let i = 0; i < keeperShapeClips.shapes.length; i++) {
    const id = keeperShapeClips.shapes[i];
    if (only !== undefined && id !== only) continue;
    const a = frames[from][i];
    const b = frames[to][i];
    for (let corner = 0; corner < 8; corner += 2) {
      const x = a[corner] + (b[corner] - a[corner]) * blend;
      const y = a[corner + 1] + (b[corner + 1] - a[corner + 1]) * blend;
      moved[corner] = x * cos - y * sin + feet.s;
      moved[corner + 1] = x * sin + y * cos + feet.h;
    }
    shapes.push(scaledShape(id, a[8] + (b[8] - a[8]) * blend, id === 'body' && canHold, moved, scale));
  }
  return shapes;
};

/** Scales a shape about the mean of its corners. */
const scaledShape = (
  id: KeeperShapeId,
  z: number,
  holds: boolean | undefined,
  corners: readonly number[],
  scale: number,
): KeeperShape => {
  const s = (corners[0] + corners[2] + corners[4] + corners[6]) / 4;
  const h = (corners[1] + corners[3] + corners[5] + corners[7]) / 4;
  const pts = [0, 0, 0, 0, 0, 0, 0, 0];
  let x0 = Number.POSITIVE_INFINITY;
  let x1 = Number.NEGATIVE_INFINITY;
  let y0 = Number.POSITIVE_INFINITY;
  let y1 = Number.NEGATIVE_INFINITY;
  for (let corner = 0; corner < 8; corner += 2) {
    const x = s + (corners[corner] - s) * scale;
    const y = h + (corners[corner + 1] - h) * scale;
    pts[corner] = x;
    pts[corner + 1] = y;
    if (x < x0) x0 = x;
    if (x > x1) x1 = x;
    if (y < y0) y0 = y;
    if (y > y1) y1 = y;
  }
  return { id, x0, x1, y0, y1, z, pts, holds };
};

/** The shapes as the ball meets them, enlarged if the keeper uses an item that does so. */
export const keeperShapesForScale = (
  dive: KeeperDive | null,
  t: number,
  defence: number,
  itemScale?: number | null,
): KeeperShape[] => enlarged(keeperShapesAt(dive, t, defence), defence, itemScale);

const enlarged = (shapes: KeeperShape[], defence: number, itemScale?: number | null): KeeperShape[] => {
  if (itemScale == null || itemScale === 1) return shapes;
  const hands = itemScale / keeperShapeScale(defence);
  const rest = itemScale >= handsOnlyFrom ? 1 : clamp(1 + (hands - 1) * bodyShare, 1, bodyLimit);
  return shapes.map(shape => {
    const factor = wholeItemScale.has(shape.id) ? hands : rest;
    return factor === 1
      ? shape
      : scaledShape(shape.id, shape.z, shape.holds, shape.pts ?? boxCorners(shape), factor);
  });
};

const boxCorners = ({ x0, x1, y0, y1 }: KeeperShape): number[] => [x0, y0, x1, y0, x1, y1, x0, y1];

const bounds: KeeperBounds = {
  nearest: Number.POSITIVE_INFINITY,
  farthest: Number.NEGATIVE_INFINITY,
  // More than any real movement: even with the largest item, the keeper's hands move only two thirds of this in a
  // tick.
  stride: 1,
};
for (const { frames } of Object.values(keeperShapeClips.clips)) {
  for (const shape of frames.flat()) {
    bounds.nearest = Math.min(bounds.nearest, shape[8]);
    bounds.farthest = Math.max(bounds.farthest, shape[8]);
  }
}

/**
 * The keeper's shapes for a ball in flight. Each tick begins when the last one ended, so the shapes of that moment
 * are kept and not worked out again.
 */
export const keeperInPlay = (
  dive: KeeperDive | null,
  defence: number,
  itemScale?: number | null,
): KeeperShapesAt => {
  let lastTime = Number.NaN;
  let lastShapes: KeeperShape[] = [];
  const shapesAt = (t: number, only?: KeeperShapeId) => {
    if (only !== undefined) {
      return enlarged(posedShapes(dive, t, defence, physicsTuning.oldGameFrame, only), defence, itemScale);
    }
    if (t !== lastTime) {
      lastShapes = keeperShapesForScale(dive, t, defence, itemScale);
      lastTime = t;
    }
    return lastShapes;
  };
  return Object.assign(shapesAt, { bounds });
};
