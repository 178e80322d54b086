// The last step and the strike, and how a run-up with all its parts becomes a move.
import { type CurveKey, curveAt } from '../../tools/curve.ts';
import type { Vec3 } from '../../tools/mesh.ts';
import { footKeys, type Stand } from '../gait.ts';
import { type Move, type MoveKey, poseOf } from '../move.ts';
import { both, type Pose } from '../pose.ts';
import { beside, meetingBall, type Target } from './ball-contact.ts';

/**
 * Everything `strike` needs for one move, with all times on one clock. `keys` needs a key with
 * `footR` at exactly `contact`, because the correction against the ball replaces the foot just
 * there. Of the `hips` in `keys` the height alone counts: x and z come from `path`.
 */
export type Strike = {
  contact: number;
  length: number;
  target: Target;
  /** hips over the ground */
  path: [t: number, x: number, z: number][];
  stands: Stand[];
  keys: MoveKey[];
  lift?: number;
};

export const strike = ({ contact, length, target, path, stands, keys, lift }: Strike): Move => {
  const way: CurveKey[] = path.map(([t, ...value]) => ({ t, value }));
  const pathAt = (t: number) => curveAt(way, t) as [number, number];
  // Direction of the hips in degrees, from 0.05 s before to 0.05 s after `t`: 0 points along z,
  // and equal ways in x and z give 45. When the hips move less than 0.02 the angle would mean
  // little, so 8 is taken.
  const headingAt = (t: number) => {
    const [a, b] = [pathAt(t - 0.05), pathAt(t + 0.05)];
    const far = Math.hypot(b[0] - a[0], b[1] - a[1]);
    return far < 0.02 ? 8 : (Math.atan2(b[0] - a[0], b[1] - a[1]) * 180) / Math.PI;
  };
  const feet = footKeys({ pathAt, headingAt, stands, lift });
  const all = [...keys, ...feet].sort((a, b) => a.t - b.t);
  const hips = all.filter(key => key.hips).map(key => ({ t: key.t, value: [key.hips![1]] }));
  // The hips need keys at the times of both sources. Here the path gives x and z and the height is
  // read off its curve; in `heights` it is the other way round, with `toSpliced` putting the
  // height between x and z.
  const ways: MoveKey[] = path.map(([t, x, z]) => ({ t, hips: [x, curveAt(hips, t)[0], z] }));
  const heights: MoveKey[] = hips.map(({ t, value }) => ({
    t,
    hips: [...pathAt(t)].toSpliced(1, 0, value[0]) as Vec3,
  }));
  const move: Move = {
    length,
    moments: [contact],
    base: both({ elbow: 8, grip: 0.7 }),
    keys: [...all.map(({ hips: _, ...key }) => key), ...merged([...ways, ...heights])].sort(
      (a, b) => a.t - b.t,
    ),
  };
  // The ball can be met only from a whole move, so the move is built with the rough `footR` first
  // and the corrected one then goes into a copy of that key.
  const touch = meetingBall(poseOf(move), contact, target);
  const moved = move.keys.map(key => (key.t === contact && key.footR ? { ...key, footR: touch } : key));
  return { ...move, keys: moved };
};

/**
 * Drops a key that follows its neighbour by 0.012 s or less. Sorting keeps the order of equal
 * times, so the path's key, which is listed first, wins over the one from `heights`.
 */
const merged = (keys: MoveKey[]) => {
  const sorted = keys.sort((a, b) => a.t - b.t);
  return sorted.filter((key, index) => index === 0 || key.t - sorted[index - 1].t > 0.012);
};

export type Pass = { contact: number; target: Target; length: number };

/** The last step and the strike are the same for every run-up; what comes after it differs. */
export const strikePart = ({ contact: c, target: { ball, goalDeg, approachDeg } }: Pass) => {
  const near = (ahead: number, left: number) => beside(ball, goalDeg, ahead, left);
  const ankle = (ahead: number, left: number, height: number): Vec3 => {
    const [x, z] = near(ahead, left);
    return [x, height - 0.105, z];
  };
  const [hipX, hipZ] = near(-0.4, 0.15);
  /** Gives a place before the contact, from the way that the hips come: how far back on it, and how far to its left. */
  const coming = (back: number, left = 0) => beside([hipX, 0, hipZ], approachDeg, -back, left);
  const trailing = (back: number, left: number, height: number): Vec3 => {
    const [x, z] = coming(back, left);
    return [x, height - 0.105, z];
  };
  const path: Strike['path'] = [
    [c - 0.16, ...coming(0.42)],
    [c - 0.08, ...coming(0.18)],
    [c, hipX, hipZ],
  ];
  const hanging: Partial<Pose> = { looseR: 1, pointR: 48, kneeR: 6 };
  // The foot trails the hips from 1.04 down to 0.42, then swings past: at the contact it is 0.3
  // short of the ball, the hips 0.4. Values written after `...hanging` replace it, as `pointR` 22
  // does there.
  const keys: MoveKey[] = [
    // Last long step: hips open, left arm high, heel behind.
    { t: c - 0.26, footR: trailing(1.04, -0.13, 0.16), looseR: 0.4, pointR: 40 },
    { t: c - 0.2, footR: trailing(0.91, -0.17, 0.36), ...hanging },
    {
      t: c - 0.12,
      footR: trailing(0.66, -0.24, 0.56),
      ...hanging,
      hips: [0, 0.66, 0],
      hipsTurn: [-4, goalDeg - 40, 4],
      chest: [-18, 30, 8],
      head: [20, 6, 0],
      armL: [0.42, 0.17, 0.08],
      armR: [0.26, -0.26, -0.2],
    },
    {
      t: c - 0.06,
      footR: trailing(0.42, -0.23, 0.42),
      ...hanging,
      hips: [0, 0.665, 0],
      hipsTurn: [-8, goalDeg - 22, 6],
      chest: [-6, 18, 4],
    },
    {
      t: c,
      // The laces meet the ball.
      footR: ankle(-0.3, -0.02, 0.23),
      ...hanging,
      pointR: 22,
      hips: [0, 0.675, 0],
      hipsTurn: [-14, goalDeg + 6, 8],
      chest: [24, -8, -8],
      head: [14, 0, 0],
      armL: [0.36, 0.04, -0.16],
      armR: [0.3, -0.22, 0.08],
    },
  ];
  return { path, keys, near, ankle, hanging };
};
