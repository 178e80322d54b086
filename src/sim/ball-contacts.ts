import { clamp } from '../base/numbers.ts';
import type {
  BallState,
  ContactEvent,
  ContactHow,
  ContactKind,
  KeeperShape,
  KeeperShapesAt,
} from './ball-types.ts';
import { closestOnShape, forgivingBarDeflect, rotateToward, speedOf } from './contacts.ts';
import { ballRadius, type Vec3, vec3 } from './pitch.ts';
import { type KeeperShapeId, physicsTuning, type WoodworkPart } from './tuning.ts';

const { bounce, frame, keeper } = physicsTuning;

/** `holds`: the ball stays there, as the keeper's pose allows (`canHold`). */
type Box = { x0: number; x1: number; y0: number; y1: number; pts?: number[]; holds?: boolean };

/** A flat shape, part of the keeper or of the goal frame, whose plane the ball passes during this tick. */
type Crossing = {
  shape: Box;
  z: number;
  /** How far along the tick's path the ball reaches the plane, from 0 to 1. */
  fraction: number;
  rank: number;
  keeperId?: KeeperShapeId;
  part?: WoodworkPart;
};

/** Crossings no further apart than this (as a share of the tick) are tested in the order of their ranks. */
const sameMoment = 0.05;
const lastRank = keeper.checkOrder.length;

/**
 * Tests the ball's way in this tick, from `from` to where it is now, against the keeper and, in the simple model
 * of the woodwork, against the flat goal frame. A contact deflects the ball and ends its tick there. Returns
 * whether the keeper touched it.
 */
export const meetKeeperAndFrame = (
  ball: BallState,
  from: Vec3,
  t0: number,
  t1: number,
  keeperShapesAt: KeeperShapesAt,
  events: ContactEvent[],
): boolean => {
  const { bounds } = keeperShapesAt;
  const passesKeeper = !bounds || (from.z > bounds.nearest && ball.pos.z <= bounds.farthest);
  const crossings = passesKeeper
    ? keeperCrossings(ball, from.z, ball.pos.z, keeperShapesAt(t0), keeperShapesAt(t1))
    : [];

  for (const crossing of crossings) {
    if (bounds && isFarAside(crossing.shape, ball.pos, bounds.stride)) continue;
    const reachedAt = t0 + (t1 - t0) * crossing.fraction;
    const shape = keeperShapesAt(reachedAt, crossing.keeperId).find(({ id }) => id === crossing.keeperId);
    if (shape) moveCrossing(crossing, shape, from.z, ball.pos.z);
    const time = t0 + (t1 - t0) * crossing.fraction;
    if (touch(ball, from, crossing, time, events)) return true;
  }
  if (ball.woodwork3d) return false;

  for (const crossing of frameCrossings(ball, from.z, ball.pos.z)) {
    const time = t0 + (t1 - t0) * crossing.fraction;
    if (touch(ball, from, crossing, time, events) && ball.vel.z >= 0) return false;
  }
  return false;
};

/** Puts a crossing where the keeper's shape is by the time the ball gets there. */
const moveCrossing = (crossing: Crossing, shape: KeeperShape, fromZ: number, toZ: number): void => {
  crossing.shape = shape;
  crossing.z = shape.z;
  const path = fromZ - toZ;
  if (path > 1e-9) crossing.fraction = clamp((fromZ - shape.z) / path, 0, 1);
};

/** Whether ball and shape are too far apart, sideways or in height, to have met within the tick. */
const isFarAside = ({ x0, x1, y0, y1 }: Box, { x, y }: Vec3, stride: number): boolean => {
  const reach = stride + 2 * ballRadius;
  return x < x0 - reach || x > x1 + reach || y < y0 - reach || y > y1 + reach;
};

const keeperCrossings = (
  ball: BallState,
  fromZ: number,
  toZ: number,
  before: KeeperShape[],
  after: KeeperShape[],
): Crossing[] => {
  const crossings: Crossing[] = [];
  for (let i = 0; i < after.length; i++) {
    const shape = after[i];
    const ahead = toZ - shape.z;
    if (ahead > 0 || ball.brushed.includes(shape.id)) continue;
    const earlier = before[i]?.id === shape.id ? before[i] : before.find(({ id }) => id === shape.id);
    const behind = fromZ - (earlier ?? shape).z;
    if (!(behind > 0)) continue;
    const path = behind - ahead;
    const rank = keeper.checkOrder.indexOf(shape.id);
    crossings.push({
      shape,
      z: shape.z,
      fraction: path <= 1e-9 ? 0 : clamp(behind / path, 0, 1),
      rank: rank < 0 ? lastRank : rank,
      keeperId: shape.id,
    });
  }
  return inOrder(crossings);
};

const frameCrossings = (ball: BallState, fromZ: number, toZ: number): Crossing[] => {
  if (!(fromZ > frame.z && frame.z >= toZ)) return [];
  const fraction = (fromZ - frame.z) / (fromZ - toZ);
  return frame.rects
    .filter(({ id }) => !(ball.brushed as string[]).includes(id))
    .map(rect => ({ shape: rect, z: frame.z, fraction, rank: lastRank, part: rect.id }));
};

const inOrder = (crossings: Crossing[]): Crossing[] =>
  crossings.length < 2
    ? crossings
    : crossings.sort((a, b) =>
        Math.abs(a.fraction - b.fraction) > sameMoment ? a.fraction - b.fraction : a.rank - b.rank,
      );

/** Tests one crossing; on a contact the ball ends the tick there, deflected. */
const touch = (
  ball: BallState,
  from: Vec3,
  crossing: Crossing,
  time: number,
  events: ContactEvent[],
): boolean => {
  const x = from.x + (ball.pos.x - from.x) * crossing.fraction;
  const y = from.y + (ball.pos.y - from.y) * crossing.fraction;
  const { cx, cy, inside } = closestOnShape(crossing.shape, x, y);
  const away = inside ? 0 : Math.hypot(x - cx, y - cy);
  if (!(away < ball.catchRadius)) return false;

  const speed = speedOf(ball.vel);
  const { vel, kind, how } = deflect(ball, ball.vel, crossing, x, y, cx, cy, away);
  const caught = kind === 'keeper-catch';
  ball.pos = vec3(x, y, crossing.z);
  ball.vel = caught ? vec3() : vel;
  ball.curveAccel = 0;
  ball.windZ = 0;
  ball.caught = caught;
  if (kind === 'keeper-graze') ball.brushed = [...ball.brushed, crossing.keeperId!];
  else ball.firstHit ??= kind;
  events.push({
    kind,
    t: time,
    speed,
    ...(crossing.keeperId ? { shape: crossing.keeperId } : {}),
    at: { ...ball.pos },
    how,
    ...(crossing.part ? { part: crossing.part } : {}),
  });
  return true;
};

type Deflection = { vel: Vec3; kind: ContactKind; how: ContactHow };

const deflect = (
  ball: BallState,
  v: Vec3,
  { shape, z, part }: Crossing,
  x: number,
  y: number,
  cx: number,
  cy: number,
  away: number,
): Deflection => {
  const woodwork = part && (part === 'crossbar' ? 'crossbar' : 'post');
  const forgiving = ball.crossbarForgiving && part === 'crossbar' && y <= (shape.y0 + shape.y1) / 2;

  if (away === 0) {
    if (forgiving) {
      return { vel: forgivingBarDeflect(v, 0, -1, 0.62, 0.72, y, z), kind: 'crossbar', how: 'edge' };
    }
    const vel = vec3(v.x * bounce.block, v.y * bounce.block, Math.abs(v.z) * bounce.block);
    return { vel, kind: woodwork ?? (shape.holds ? 'keeper-catch' : 'keeper-parry'), how: 'full' };
  }

  const nx = (x - cx) / away;
  const ny = (y - cy) / away;
  const share = (away * away) / (ball.catchRadius * ball.catchRadius);
  if (share <= bounce.edgeSplit) {
    if (forgiving && ny < 0) {
      const fraction = Math.min(0.62, 0.36 + (0.5 - share) * 0.52);
      return { vel: forgivingBarDeflect(v, nx, ny, fraction, 0.78, y, z), kind: 'crossbar', how: 'edge' };
    }
    return { vel: reflectOffEdge(v, nx, ny, share), kind: woodwork ?? 'keeper-parry', how: 'edge' };
  }
  const vel = rotateToward(v, vec3(nx, ny, 0), 1 - share, bounce.graze);
  return { vel, kind: woodwork ?? 'keeper-graze', how: 'graze' };
};

/**
 * Deflects a ball that hits just beside a shape as if the edge were round: the further beside it, the more
 * sideways.
 */
const reflectOffEdge = (v: Vec3, nx: number, ny: number, share: number): Vec3 => {
  const tilt = ((share / 2) * Math.PI) / 2;
  const x = nx * Math.sin(tilt);
  const y = ny * Math.sin(tilt);
  const z = Math.cos(tilt);
  const into = 2 * (v.x * x + v.y * y + v.z * z);
  return vec3(
    (v.x - into * x) * bounce.block,
    (v.y - into * y) * bounce.block,
    (v.z - into * z) * bounce.block,
  );
};
