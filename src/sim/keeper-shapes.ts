import type { KeeperShape } from './ball-types.ts';
import { framesAt, keeperShapeClips } from './keeper-clips.ts';
import { keeperPoseAt } from './keeper-pose.ts';
import type { KeeperDive, KeeperPose } from './keeper-types.ts';
import { clamp } from './numbers.ts';
import { keeperShapeScale } from './stat-curves.ts';
import { type KeeperShapeId, physicsTuning } from './tuning.ts';

/** These grow in full with a keeper item; the rest of him grows by a quarter of it. */
const wholeItemScale: ReadonlySet<KeeperShapeId> = new Set(['leftHand', 'rightHand', 'leftArm', 'rightArm']);
/** From this item scale on only hands and arms grow. */
const handsOnlyFrom = 4;
const bodyShare = 0.25;
const bodyLimit = 1.45;

/** The keeper's eight collision shapes at a time after the kick, sized by his defence stat. */
export const keeperShapesAt = (
  dive: KeeperDive | null,
  t: number,
  defence: number,
  frame = physicsTuning.oldGameFrame,
): KeeperShape[] => {
  const pose = keeperPoseAt(dive, t, frame);
  const { frames } = keeperShapeClips.clips[pose.clip];
  const { from, to, blend } = framesAt(frames.length, pose.time);
  const scale = keeperShapeScale(defence);
  return keeperShapeClips.shapes.map((id, i) =>
    posedShape(id, frames[from][i], frames[to][i], blend, pose, scale),
  );
};

const posedShape = (
  id: KeeperShapeId,
  a: number[],
  b: number[],
  blend: number,
  { roll, feet, canHold }: KeeperPose,
  scale: number,
): KeeperShape => {
  const cos = Math.cos(roll);
  const sin = Math.sin(roll);
  const pts: number[] = [0, 0, 0, 0, 0, 0, 0, 0];
  for (let corner = 0; corner < 8; corner += 2) {
    const x = a[corner] + (b[corner] - a[corner]) * blend;
    const y = a[corner + 1] + (b[corner + 1] - a[corner + 1]) * blend;
    pts[corner] = x * cos - y * sin + feet.s;
    pts[corner + 1] = x * sin + y * cos + feet.h;
  }
  return {
    id,
    ...scaledAboutMean(pts, scale),
    z: a[8] + (b[8] - a[8]) * blend,
    holds: id === 'body' && canHold,
  };
};

const scaledAboutMean = (
  pts: readonly number[],
  scale: number,
): Required<Pick<KeeperShape, 'x0' | 'x1' | 'y0' | 'y1' | 'pts'>> => {
  const cs = (pts[0] + pts[2] + pts[4] + pts[6]) / 4;
  const ch = (pts[1] + pts[3] + pts[5] + pts[7]) / 4;
  const [ax, ay, bx, by, cx, cy, dx, dy] = pts;
  const scaled = [
    cs + (ax - cs) * scale,
    ch + (ay - ch) * scale,
    cs + (bx - cs) * scale,
    ch + (by - ch) * scale,
    cs + (cx - cs) * scale,
    ch + (cy - ch) * scale,
    cs + (dx - cs) * scale,
    ch + (dy - ch) * scale,
  ];
  return {
    x0: Math.min(scaled[0], scaled[2], scaled[4], scaled[6]),
    x1: Math.max(scaled[0], scaled[2], scaled[4], scaled[6]),
    y0: Math.min(scaled[1], scaled[3], scaled[5], scaled[7]),
    y1: Math.max(scaled[1], scaled[3], scaled[5], scaled[7]),
    pts: scaled,
  };
};

/** The shapes as the ball meets them, enlarged by the keeper's item when he has one. */
export const keeperShapesForScale = (
  dive: KeeperDive | null,
  t: number,
  defence: number,
  itemScale?: number | null,
): KeeperShape[] => {
  const shapes = keeperShapesAt(dive, t, defence);
  if (itemScale == null || itemScale === 1) return shapes;
  const hands = itemScale / keeperShapeScale(defence);
  const rest = itemScale >= handsOnlyFrom ? 1 : clamp(1 + (hands - 1) * bodyShare, 1, bodyLimit);
  return shapes.map(shape => {
    const factor = wholeItemScale.has(shape.id) ? hands : rest;
    return factor === 1 ? shape : { ...shape, ...scaledAboutMean(shape.pts ?? boxCorners(shape), factor) };
  });
};

const boxCorners = ({ x0, x1, y0, y1 }: KeeperShape): number[] => [x0, y0, x1, y0, x1, y1, x0, y1];
