// Where decoys fly. This follows from the shot alone, so that both players and every replay see the same.
import { clamp } from '../../../base/numbers.ts';
import type { ShotParams } from '../../../sim/index.ts';
import { matchItemTuning } from './tuning.ts';

const tries = 6;
const leastApart = 0.6;

export const shotSeed = (shot: Pick<ShotParams, 'velocity' | 'curveAccel'> | null, salt: number): number => {
  const values = shot ? [shot.velocity.x, shot.velocity.y, shot.velocity.z, shot.curveAccel] : [];
  const start = 2166136261 ^ Math.imul(salt + 1, 2654435761);
  return values.reduce((hash, value) => Math.imul(hash ^ Math.round(value * 1000), 16777619), start) >>> 0;
};

/** Points in the goal's mouth, as far apart as a few tries can manage. */
export const decoyPositions = (count: number, seed: number): { x: number; y: number }[] => {
  const { halfWidth, low, high } = matchItemTuning.decoy.goal;
  let state = seed >>> 0 || 1;
  const draw = () => {
    state = (Math.imul(state, 1664525) + 1013904223) >>> 0;
    return state / 2 ** 32;
  };
  const points: { x: number; y: number }[] = [];
  for (let tried = 1; points.length < count; tried++) {
    const x = (draw() * 2 - 1) * halfWidth;
    const y = low + draw() * (high - low);
    if (tried < tries && points.some(other => Math.hypot(other.x - x, other.y - y) < leastApart)) continue;
    points.push({ x, y });
    tried = 0;
  }
  return points;
};

/** Nearly as fast as the real ball. Otherwise nobody would take it for one. */
export const decoySpeed = (shotSpeed = 0): number =>
  Number.isFinite(shotSpeed) && shotSpeed > 0 ? clamp(0.96 * shotSpeed, 12, 22) : 15;
