import { clamp } from '../../base/numbers.ts';
import { penaltyDistance } from '../../sim/index.ts';
import { STANDABLE_TOP, type WalkBox, type WalkLimits } from './limits.ts';

export type Spot = { x: number; z: number };

/** The gap that is kept from whatever stops the walker. */
const WALK_EPSILON = 0.0001;
/** Longer moves are made in steps of this length, so that nobody gets through a thin box. */
const longestStep = 0.1;
const mostEscapes = 8;

const concerns = ({ xMin, xMax, zMin, zMax }: WalkBox, radius: number, { x, z }: Spot) =>
  x > xMin - radius && x < xMax + radius && z > zMin - radius && z < zMax + radius;

/** An eye above `over` passes over a box, and one below `under` passes under it. */
const clearance = ({ top, bottom }: WalkBox, radius: number) => ({
  over: top !== undefined && top < STANDABLE_TOP ? top + radius : Infinity,
  under: bottom === undefined ? -Infinity : bottom - radius,
});

const blockingBoxAt = ({ boxes, radius }: WalkLimits, spot: Spot, eye: number) =>
  boxes.find(box => {
    if (!concerns(box, radius, spot)) return false;
    const { over, under } = clearance(box, radius);
    return eye < over && eye > under;
  });

const inArea = ({ area }: WalkLimits, { x, z }: Spot): Spot => ({
  x: clamp(x, area.xMin, area.xMax),
  z: clamp(z, area.zMin, area.zMax),
});

/**
 * Moves a walker, who slides along what is in the way. `hitX` and `hitZ` are the directions in which they were
 * stopped, or 0.
 */
export const moveWithCollision = (
  limits: WalkLimits,
  walker: Spot & { y: number },
  dx: number,
  dz: number,
) => {
  const { area, radius } = limits;
  const spot = { x: walker.x, z: walker.z };
  const hit = { x: 0, z: 0 };

  const advance = (axis: 'x' | 'z', by: number) => {
    const [least, most] = [`${axis}Min`, `${axis}Max`] as const;
    const from = spot[axis];
    spot[axis] = clamp(from + by, area[least], area[most]);
    const box = blockingBoxAt(limits, spot, walker.y);
    if (box) {
      const [near, far] = [box[least] - radius, box[most] + radius];
      spot[axis] = clamp(from <= near ? near - WALK_EPSILON : far + WALK_EPSILON, area[least], area[most]);
    }
    if (spot[axis] !== from + by) hit[axis] = Math.sign(by);
  };

  const steps = Math.max(1, Math.ceil(Math.hypot(dx, dz) / longestStep));
  for (let step = 0; step < steps; step++) {
    advance('x', dx / steps);
    advance('z', dz / steps);
  }
  return { ...spot, hitX: hit.x, hitZ: hit.z };
};

/**
 * The eye's height after a rise or a fall. An eye that is out of bounds already is only kept from going further.
 */
export const clampEyeHeight = ({ boxes, radius, eye }: WalkLimits, spot: Spot, y: number, dy: number) => {
  let { min: low, max: high } = eye;
  for (const box of boxes.filter(one => concerns(one, radius, spot))) {
    const { over, under } = clearance(box, radius);
    if (y >= over) low = Math.max(low, over + WALK_EPSILON);
    else if (y <= under) high = Math.min(high, under - WALK_EPSILON);
  }
  return clamp(y + dy, Math.min(low, y), Math.max(high, y));
};

export const nearestFreeSpot = (limits: WalkLimits, wanted: Spot, eye = limits.eye.start): Spot => {
  const { area, radius } = limits;
  const isFree = (spot: Spot) => !blockingBoxAt(limits, spot, eye);
  const gap = radius + 2 * WALK_EPSILON;
  let spot = inArea(limits, wanted);
  for (let tries = 0; tries < mostEscapes; tries++) {
    const box = blockingBoxAt(limits, spot, eye);
    if (!box) return spot;
    const { x, z } = spot;
    const distance = (side: Spot) => Math.hypot(side.x - x, side.z - z);
    const sides = [
      { x: box.xMin - gap, z },
      { x: box.xMax + gap, z },
      { x, z: box.zMin - gap },
      { x, z: box.zMax + gap },
    ]
      .map(side => inArea(limits, side))
      .sort((a, b) => distance(a) - distance(b));
    spot = sides.find(isFree) ?? sides[0];
  }
  const middle = { x: (area.xMin + area.xMax) / 2, z: (area.zMin + area.zMax) / 2 };
  return [spot, { x: 0, z: penaltyDistance }].find(isFree) ?? middle;
};
