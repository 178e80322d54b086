import { clamp01 } from '../../base/numbers.ts';
import {
  physicsTuning,
  type ShotReplay,
  simTickSeconds,
  simulateShot,
  type VarCheck,
  type Vec3,
} from '../../sim/index.ts';
import { keeperOfReplay, shapesOf } from '../in-goal.ts';

const { oldGameFrame } = physicsTuning;
const ticksPerSecond = 1 / simTickSeconds;

/** The ball's way in a kick, up to the moment at which it was judged. */
export const varReplayTrack = (replay: ShotReplay, { tVar, atVar }: VarCheck) => {
  const { path } = simulateShot(replay.shot, shapesOf(keeperOfReplay(replay)), oldGameFrame, true);
  const last = path.length - 1;

  return {
    sample(t: number): Vec3 {
      if (path.length === 0 || t >= tVar - 0.0001) return { ...atVar };
      const place = Math.max(0, t) * ticksPerSecond;
      const from = path[Math.min(last, Math.floor(place))]!;
      const to = path[Math.min(last, Math.floor(place) + 1)]!;
      const spot = between(from, to, place - Math.floor(place));
      // The judged point lies between two points of the path, so the last tick leads there.
      const remaining = tVar - Math.max(0, t);
      return remaining < simTickSeconds ? between(spot, atVar, 1 - remaining * ticksPerSecond) : spot;
    },
  };
};

export type VarTrack = ReturnType<typeof varReplayTrack>;

const between = (a: Readonly<Vec3>, b: Readonly<Vec3>, share: number): Vec3 => {
  const part = clamp01(share);
  return { x: a.x + (b.x - a.x) * part, y: a.y + (b.y - a.y) * part, z: a.z + (b.z - a.z) * part };
};
