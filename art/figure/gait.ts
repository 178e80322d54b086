// Feet that walk and run along a path: still while they carry the weight, and in an arc between two steps.
import type { Vec3 } from '../tools/mesh.ts';
import type { MoveKey } from './move.ts';
import type { Side } from './skeleton.ts';
import { signOf } from './skeleton.ts';

export type Stand = {
  side: Side;
  /** seconds on the ground */
  from: number;
  to: number;
  /** where it stands; else below the hips at the middle of its time */
  at?: [x: number, z: number];
  /** degrees to its left; else along the way */
  facing?: number;
};

type Gait = {
  /** hips on the ground */
  pathAt: (t: number) => [x: number, z: number];
  /** degrees to the figure's left */
  headingAt: (t: number) => number;
  stands: Stand[];
  /** how high the feet come */
  lift?: number;
  /** feet apart, from the middle */
  wide?: number;
};

export const footKeys = ({ pathAt, headingAt, stands, lift = 0.16, wide = 0.1 }: Gait): MoveKey[] => {
  const keys: MoveKey[] = [];
  for (const side of ['L', 'R'] as const) {
    const own = stands.filter(stand => stand.side === side).sort((a, b) => a.from - b.from);
    const placed = own.map(stand => {
      const middle = (stand.from + stand.to) / 2;
      const facing = stand.facing ?? headingAt(middle) + signOf(side) * 6;
      const turn = (headingAt(middle) * Math.PI) / 180;
      const [x, z] = pathAt(middle);
      const aside = signOf(side) * wide;
      // Hips run ahead of the ankle by as much as the foot is long.
      const at = stand.at ?? [
        x + Math.cos(turn) * aside - Math.sin(turn) * 0.03,
        z - Math.sin(turn) * aside - Math.cos(turn) * 0.03,
      ];
      return { ...stand, at: [at[0], 0, at[1]] as Vec3, facing };
    });
    const put = (t: number, at: Vec3, turn: Vec3) =>
      keys.push(side === 'L' ? { t, footL: at, footTurnL: turn } : { t, footR: at, footTurnR: turn });
    placed.forEach((stand, index) => {
      const next = placed[index + 1];
      const settle = Math.min(0.06, (stand.to - stand.from) * 0.4);
      put(stand.from, stand.at, [index ? -8 : 0, stand.facing, 0]);
      put(stand.from + settle, stand.at, [0, stand.facing, 0]);
      if (!next) return;
      put(stand.to, stand.at, [24, stand.facing, 0]);
      const gap = next.from - stand.to;
      const between = (share: number, height: number): Vec3 => [
        stand.at[0] + (next.at[0] - stand.at[0]) * share,
        height,
        stand.at[2] + (next.at[2] - stand.at[2]) * share,
      ];
      const facing = (share: number) => stand.facing + (next.facing - stand.facing) * share;
      put(stand.to + gap * 0.32, between(0.2, lift), [58, facing(0.3), 0]);
      put(stand.to + gap * 0.68, between(0.72, lift * 0.75), [18, facing(0.7), 0]);
    });
  }
  return keys;
};
