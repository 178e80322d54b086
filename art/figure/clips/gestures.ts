// What many clips share: stances, jumps, and places for the hands.
import type { Vec3 } from '../../tools/mesh.ts';
import { palmsTo } from '../hands.ts';
import type { MoveKey } from '../move.ts';
import { both, type Pose } from '../pose.ts';

export type Part = Partial<Pose>;

export const at = (t: number, ...parts: Part[]): MoveKey => Object.assign({ t }, ...parts);

/** The rest pose that lobby figures start from and come back to. */
export const rest: Part = {
  hips: [-0.04, 0.729, 0],
  hipsTurn: [1, 5, -4],
  chest: [0, -4, 6],
  head: [1, 0, -5],
  armL: [0.125, -0.415, 0.035],
  armR: [0.165, -0.41, 0.02],
  ...both({ elbow: -8, wrist: [6, 0, 14], grip: 0.34, index: 0, shrug: 4, fan: 0 }),
  footL: [0.16, 0, 0.045],
  footR: [-0.115, 0, -0.02],
  footTurnL: [0, 22, 0],
  footTurnR: [0, -10, 0],
};

export const fists: Part = both({ grip: 1, fan: 0, index: 0, wrist: [0, 0, 30] });

export const openHands: Part = both({ grip: 0.05, fan: 1 });

/** Both arms alike: outward, up, forward from the shoulder. */
export const arms = (out: number, up: number, forward: number, elbow = 20): Part =>
  both({ arm: [out, up, forward], elbow });

export const armsHigh = { ...arms(0.28, 0.42, 0.08, 0), ...both({ wrist: [0, 0, 50] }) };

/** Hanging, the palms to the thighs. */
export const armsDown: Part = { ...arms(0.15, -0.412, 0.035, -8), ...both({ wrist: [6, 0, 14] }) };

/** The values of one side, from a pose that has both. */
export const only = (side: 'L' | 'R', ...parts: Part[]): Part =>
  Object.fromEntries(Object.entries(Object.assign({}, ...parts)).filter(([name]) => name.endsWith(side)));

export const pointing: Part = both({ grip: 1, index: 1 });

export const armsWide = arms(0.45, 0.1, 0.06, 0);

export const body = (y: number, hipsTurn: Vec3, chest: Vec3, head: Vec3, x = -0.02, z = 0): Part => ({
  hips: [x, y, z],
  hipsTurn,
  chest,
  head,
});

/** Hands laid on the sides of the head. */
export const handsOnHead: Part = palmsTo(
  { ...arms(0.16, 0.33, 0.09, 10), ...both({ grip: 0.18, fan: 0.7 }) },
  { fingers: [-0.5, 1, -0.1], palm: [-1, -0.5, -0.1] },
);

/** Fingers laid on the lips. */
export const handsAtMouth: Part = palmsTo(
  { ...arms(-0.08, 0.06, 0.31, -10), ...both({ grip: 0.12, fan: 0 }) },
  { fingers: [-0.4, 1, -0.1], palm: [0, 0, -1] },
);

/** Laid on the hips from outside, the fingers ahead: on a shirt, never in it. */
export const hipHands: Part = palmsTo(both({ arm: [0.133, -0.25, -0.035], elbow: 66, grip: 0.3, fan: 0 }), {
  fingers: [-0.3, -0.5, 0.8],
  palm: [-1, 0, -0.2],
});

type Jump = { from: number; air: number; high: number; left?: Vec3; right?: Vec3; feet?: number };

/** Squat, leap and landing of the hips and feet; arms and back are given separately. */
export const jump = ({
  from,
  air,
  high,
  left = [0.14, 0, 0.02],
  right = [-0.14, 0, -0.02],
  feet = 0.7,
}: Jump): MoveKey[] => {
  const [x, z] = [(left[0] + right[0]) / 2, (left[2] + right[2]) / 2];
  const up = (foot: Vec3, share: number): Vec3 => [foot[0], high * share + 0.02, foot[2] - 0.05];
  const soles: Part = { footL: left, footR: right, looseL: 0, looseR: 0 };
  const hips = (y: number): Part => ({ hips: [x, y, z] });
  return [
    at(from - 0.3, soles, hips(0.71)),
    at(from - 0.1, soles, hips(0.54)),
    at(from, soles, hips(0.735), { footTurnL: [30, 10, 0], footTurnR: [30, -10, 0] }),
    at(from + air * 0.25, hips(0.735 + high * 0.75), {
      footL: up(left, 0.72),
      footR: up(right, 0.62),
      looseL: 1,
      looseR: 1,
    }),
    at(from + air * 0.5, hips(0.735 + high), { footL: up(left, feet + 0.25), footR: up(right, feet + 0.45) }),
    at(from + air * 0.75, hips(0.735 + high * 0.75), {
      footL: up(left, 0.72),
      footR: up(right, 0.74),
      looseL: 1,
      looseR: 1,
    }),
    at(from + air, soles, hips(0.72), { footTurnL: [12, 10, 0], footTurnR: [12, -10, 0] }),
    at(from + air + 0.1, soles, hips(0.56), { footTurnL: [0, 10, 0], footTurnR: [0, -10, 0] }),
    at(from + air + 0.32, soles, hips(0.715)),
  ];
};

export const sorted = (...keys: MoveKey[]) => keys.sort((a, b) => a.t - b.t);

export const wave = (from: number, to: number, side: 'L' | 'R', up = 0.36): MoveKey[] => {
  const keys: MoveKey[] = [];
  for (let t = from, out = true; t <= to; t += 0.2, out = !out) {
    const arm = [out ? 0.36 : 0.22, out ? up - 0.05 : up + 0.02, 0.12] as [number, number, number];
    const wrist = [0, out ? -20 : 20, 60] as [number, number, number];
    keys.push(side === 'L' ? at(t, { armL: arm, wristL: wrist }) : at(t, { armR: arm, wristR: wrist }));
  }
  return keys;
};

export const neutral: Part = { ...rest, hips: [0, 0.72, 0] };

/** On both knees: soles up behind. */
export const kneeling = (x: number, z: number, y = 0.41): Part => ({
  hips: [x, y, z],
  footL: [x + 0.15, 0.02, z - 0.36],
  footR: [x - 0.15, 0.02, z - 0.36],
  ...both({ loose: 1, point: 62, knee: 12 }),
});
