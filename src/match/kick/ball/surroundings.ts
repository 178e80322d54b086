import { clamp01 } from '../../../base/numbers.ts';
import { physicsTuning } from '../../../sim/index.ts';

const { top } = physicsTuning.goal;

/**
 * The net seen from the side, from the crossbar to the ground, as a ball meets it once its kick has an outcome. What
 * decides the outcome has a net of its own, in `sim/goal-net.ts`.
 */
export const settleNetProfile: readonly (readonly [z: number, y: number])[] = [
  [0, top],
  [-1.4, 2.6],
  [-1.6, 2.23],
  [-1.8, 1.78],
  [-2, 0.88],
  [-2.16, 0],
];
export const netEndZ = -2.16;
/** The side nets stand at plus and minus this. */
export const netSideX = 3.53;

export const adBoards = { front: -6.08, back: -6.4, height: 1.09 };
/** Rises by `slope` a metre behind `risesFrom`. */
export const crowdStand = { front: -7.86, height: 1.1, risesFrom: -9, slope: 0.51 };

export const netRoofHeight = (z: number): number => {
  if (z > 0) return top;
  for (let i = 1; i < settleNetProfile.length; i++) {
    const [z0, y0] = settleNetProfile[i - 1];
    const [z1, y1] = settleNetProfile[i];
    if (z >= z1) return y0 + ((y1 - y0) * (z - z0)) / (z1 - z0);
  }
  return 0;
};

/** The surface under a ball outside the goal. */
export const groundHeight = (z: number): number => {
  if (z > adBoards.front) return 0;
  if (z >= adBoards.back) return adBoards.height;
  if (z > crowdStand.front) return 0;
  return crowdStand.height + Math.max(0, (crowdStand.risesFrom - z) * crowdStand.slope);
};

/** A point of the net with the direction that leads from it into the goal. */
export type NetPoint = { z: number; y: number; normalZ: number; normalY: number; distance: number };

export const nearestNetPoint = (z: number, y: number): NetPoint => {
  const nearest = { z: 0, y: 0, normalZ: 0, normalY: 0, distance: Number.POSITIVE_INFINITY };
  for (let i = 1; i < settleNetProfile.length; i++) {
    const [z0, y0] = settleNetProfile[i - 1];
    const dz = settleNetProfile[i][0] - z0;
    const dy = settleNetProfile[i][1] - y0;
    const length = Math.hypot(dz, dy);
    const share = ((z - z0) * dz + (y - y0) * dy) / (length * length);
    const along = clamp01(share);
    const distance = Math.hypot(z - z0 - dz * along, y - y0 - dy * along);
    if (distance >= nearest.distance) continue;
    nearest.z = z0 + dz * along;
    nearest.y = y0 + dy * along;
    nearest.normalZ = -dy / length;
    nearest.normalY = dz / length;
    nearest.distance = distance;
  }
  return nearest;
};
