// The kick: run-up, strike and what follows, in the frame of a shooter who stands at his mark.
import { type Quaternion, Vector3 } from 'three';
import { type CurveKey, curveAt } from '../../tools/curve.ts';
import type { Vec3 } from '../../tools/mesh.ts';
import { bootField } from '../body/boot.ts';
import { footKeys, type Stand } from '../gait.ts';
import { type Move, type MoveKey, poseOf } from '../move.ts';
import { type Pose, stanceOf } from '../pose.ts';
import { bones } from '../skeleton.ts';

export const ballRadius = 0.163;
/** Ball's centre, and the way to the goal as degrees to the figure's left. */
type Target = { ball: Vec3; goalDeg: number };
export const kickTarget: Target = { ball: [0.513, 0.163, 4.007], goalDeg: 28.09 };
export const shortTarget: Target = { ball: [0.076, 0.163, 1.733], goalDeg: 32.75 };

/** From a point: so much toward the goal, so much to the left of that way. */
const beside = ([x, , z]: Vec3, goalDeg: number, ahead: number, left: number): [number, number] => {
  const turn = (goalDeg * Math.PI) / 180;
  const [s, c] = [Math.sin(turn), Math.cos(turn)];
  return [x + s * ahead + c * left, z + c * ahead - s * left];
};

/** How far the right boot's surface is from a point. */
export const bootGap = (pose: Pose, point: Vec3) => {
  const foot = stanceOf(pose).get('Bip01_R_Foot')!;
  const bind = bones.find(({ name }) => name === 'Bip01_R_Foot')!;
  const turn: Quaternion = foot.turn.clone().multiply(bind.turn.clone().invert()).invert();
  const local = new Vector3(...point)
    .sub(foot.at)
    .applyQuaternion(turn)
    .add(new Vector3(...bind.at));
  return bootField(-local.x, local.y, local.z);
};

/** Moves the kicking foot along the way to the goal until its boot just meets the ball. */
const meetingBall = (poseAt: (t: number) => Pose, t: number, { ball, goalDeg }: Target): Vec3 => {
  const pose = poseAt(t);
  let [low, high] = [-0.6, 0.1];
  const at = (ahead: number): Vec3 => {
    const [x, z] = beside(pose.footR, goalDeg, ahead, 0);
    return [x, pose.footR[1], z];
  };
  for (let n = 0; n < 20; n++) {
    const middle = (low + high) / 2;
    if (bootGap({ ...pose, footR: at(middle) }, ball) > ballRadius - 0.004) low = middle;
    else high = middle;
  }
  return at(low);
};

type Strike = {
  contact: number;
  length: number;
  target: Target;
  /** hips over the ground */
  path: [t: number, x: number, z: number][];
  stands: Stand[];
  keys: MoveKey[];
  lift?: number;
};

const strike = ({ contact, length, target, path, stands, keys, lift }: Strike): Move => {
  const way: CurveKey[] = path.map(([t, ...value]) => ({ t, value }));
  const pathAt = (t: number) => curveAt(way, t) as [number, number];
  const headingAt = (t: number) => {
    const [a, b] = [pathAt(t - 0.05), pathAt(t + 0.05)];
    const far = Math.hypot(b[0] - a[0], b[1] - a[1]);
    return far < 0.02 ? 8 : (Math.atan2(b[0] - a[0], b[1] - a[1]) * 180) / Math.PI;
  };
  const feet = footKeys({ pathAt, headingAt, stands, lift });
  const all = [...keys, ...feet].sort((a, b) => a.t - b.t);
  const hips = all.filter(key => key.hips).map(key => ({ t: key.t, value: [key.hips![1]] }));
  const ways: MoveKey[] = path.map(([t, x, z]) => ({ t, hips: [x, curveAt(hips, t)[0], z] }));
  const heights: MoveKey[] = hips.map(({ t, value }) => ({
    t,
    hips: [...pathAt(t)].toSpliced(1, 0, value[0]) as Vec3,
  }));
  const move: Move = {
    length,
    moments: [contact],
    keys: [...all.map(({ hips: _, ...key }) => key), ...merged([...ways, ...heights])].sort(
      (a, b) => a.t - b.t,
    ),
  };
  const touch = meetingBall(poseOf(move), contact, target);
  const moved = move.keys.map(key => (key.t === contact && key.footR ? { ...key, footR: touch } : key));
  return { ...move, keys: moved };
};

const merged = (keys: MoveKey[]) => {
  const sorted = keys.sort((a, b) => a.t - b.t);
  return sorted.filter((key, index) => index === 0 || key.t - sorted[index - 1].t > 0.012);
};

const runArms = (t: number, ahead: 'L' | 'R', size = 1): MoveKey => {
  const front: Vec3 = [0.1, -0.22, 0.22 * size];
  const back: Vec3 = [0.17, -0.26, -0.22 * size];
  return ahead === 'L'
    ? { t, armL: front, armR: back, chest: [6, -14 * size, 0] }
    : { t, armL: back, armR: front, chest: [6, 14 * size, 0] };
};

type Pass = { contact: number; target: Target; length: number; hop?: number };

/** The last step, the strike and what follows are the same for every run-up. */
const strikePart = ({ contact: c, target: { ball, goalDeg }, length, hop = 0 }: Pass) => {
  const near = (ahead: number, left: number) => beside(ball, goalDeg, ahead, left);
  const swing = (ahead: number, left: number, y: number): Vec3 => [
    near(ahead, left)[0],
    y,
    near(ahead, left)[1],
  ];
  const afterR = near(0.62, 0.02);
  const path: Strike['path'] = [
    [c - 0.14, ...near(-0.4, 0.16)],
    [c, ...near(-0.17, 0.15)],
    [c + 0.2, ...near(0.12, 0.17)],
    [c + 0.5, ...near(0.42, 0.18)],
    [c + 0.85, ...near(0.54, 0.18)],
    [length, ...near(0.55, 0.18)],
  ];
  const stands: Stand[] = [
    { side: 'L', from: c - 0.11, to: c + 0.36, at: near(-0.06, 0.29), facing: goalDeg + 4 },
    { side: 'L', from: c + 0.66, to: length, at: near(0.5, 0.34), facing: goalDeg + 16 },
  ];
  const keys: MoveKey[] = [
    { t: c - 0.26, hips: [0, 0.68 + hop, 0] },
    // Last long step: hips open, left arm high, heel behind.
    {
      t: c - 0.12,
      hips: [0, 0.655, 0],
      hipsTurn: [-12, goalDeg - 42, 6],
      chest: [-8, 26, 6],
      head: [14, 4, 0],
      armL: [0.38, 0.14, 0.06],
      armR: [0.26, -0.24, -0.24],
    },
    { t: c - 0.2, footR: swing(-1.0, -0.02, 0.05), footTurnR: [40, goalDeg - 20, 0] },
    { t: c - 0.11, footR: swing(-0.82, -0.14, 0.42), footTurnR: [88, goalDeg - 24, 0] },
    { t: c - 0.05, footR: swing(-0.6, -0.12, 0.3), footTurnR: [84, goalDeg - 14, 0] },
    {
      t: c,
      footR: swing(-0.3, -0.01, 0.035),
      footTurnR: [42, goalDeg + 2, -8],
      hips: [0, 0.655, 0],
      hipsTurn: [-14, goalDeg + 6, 8],
      chest: [18, -8, 4],
      head: [10, 0, 0],
      armL: [0.34, 0.02, -0.16],
      armR: [0.3, -0.2, 0.1],
    },
    { t: c + 0.07, footR: swing(0.2, 0.06, 0.3), footTurnR: [20, goalDeg + 12, -6] },
    {
      t: c + 0.16,
      footR: swing(0.44, 0.16, 0.62),
      footTurnR: [-20, goalDeg + 22, 0],
      hips: [0, 0.7, 0],
      hipsTurn: [-16, goalDeg + 26, 4],
      chest: [26, -26, 0],
      head: [-4, 4, 0],
      armL: [0.22, -0.2, -0.3],
      armR: [0.16, -0.1, 0.32],
    },
    { t: c + 0.28, footR: swing(0.56, 0.14, 0.44), footTurnR: [0, goalDeg + 18, 0], hips: [0, 0.715, 0] },
    {
      t: c + 0.44,
      footR: [afterR[0], 0, afterR[1]],
      footTurnR: [6, goalDeg - 6, 0],
      hips: [0, 0.65, 0],
      hipsTurn: [12, goalDeg + 6, 0],
      chest: [10, -4, 0],
      head: [-16, 0, 0],
      armL: [0.28, -0.3, 0.1],
      armR: [0.26, -0.3, 0.02],
    },
    { t: c + 0.52, footR: [afterR[0], 0, afterR[1]], footTurnR: [0, goalDeg - 6, 0] },
    { t: c + 0.7, hips: [0, 0.69, 0], hipsTurn: [8, goalDeg, 0] },
    // Watches where it goes.
    {
      t: c + 1.0,
      hips: [0, 0.7, 0],
      hipsTurn: [6, goalDeg, 0],
      chest: [6, 0, 0],
      head: [-12, 0, 0],
      armL: [0.23, -0.32, 0.14],
      armR: [0.23, -0.32, 0.14],
      gripL: 0.7,
      gripR: 0.7,
    },
    {
      t: length,
      hips: [0, 0.705, 0],
      hipsTurn: [5, goalDeg, 0],
      chest: [4, 0, 0],
      head: [-10, 0, 0],
      armL: [0.22, -0.34, 0.1],
      armR: [0.22, -0.34, 0.1],
    },
  ];
  return { path, stands, keys };
};

const fullKick = ({ contact, hop = 0 }: { contact: number; hop?: number }): Move => {
  const c = contact;
  const pass: Pass = { contact, target: kickTarget, length: 3, hop };
  const end = strikePart(pass);
  return strike({
    ...pass,
    path: [
      [0, 0, 0],
      [c - 1.28, -0.01, -0.07],
      [c - 1.05, 0.04, 0.28],
      [c - 0.8, 0.13, 1.0],
      [c - 0.58, 0.24, 1.8],
      [c - 0.36, 0.38, 2.72],
      ...end.path,
    ],
    stands: [
      { side: 'L', from: 0, to: c - 1.22, at: [0.13, 0.02] },
      { side: 'R', from: 0, to: c - 0.98, at: [-0.13, -0.04] },
      { side: 'L', from: c - 1.0, to: c - 0.78 },
      { side: 'R', from: c - 0.74, to: c - 0.59 },
      { side: 'L', from: c - 0.53, to: c - 0.39 },
      { side: 'R', from: c - 0.33, to: c - 0.2 },
      ...end.stands,
    ],
    keys: [
      {
        t: 0,
        hips: [0, 0.715, 0],
        hipsTurn: [4, 7, 0],
        chest: [4, 0, 0],
        head: [4, 0, 0],
        armL: [0.2, -0.37, 0.04],
        armR: [0.2, -0.37, 0.04],
      },
      // Rocks back, then falls into the run.
      {
        t: c - 1.28,
        hips: [0, 0.665, 0],
        hipsTurn: [-4, 6, 0],
        chest: [-4, 0, 0],
        armL: [0.22, -0.33, 0.16],
        armR: [0.24, -0.33, -0.14],
      },
      { t: c - 1.02, hips: [0, 0.69, 0], hipsTurn: [16, 8, 0] },
      runArms(c - 0.96, 'R'),
      { t: c - 0.86, hips: [0, 0.665, 0] },
      { t: c - 0.75, hips: [0, 0.725, 0], hipsTurn: [14, 8, 0] },
      runArms(c - 0.7, 'L'),
      { t: c - 0.66, hips: [0, 0.665, 0] },
      { t: c - 0.56, hips: [0, 0.735, 0], hipsTurn: [12, 10, 0] },
      runArms(c - 0.5, 'R'),
      { t: c - 0.46, hips: [0, 0.665, 0] },
      { t: c - 0.35, hips: [0, 0.74 + hop, 0], hipsTurn: [8, 12, 0] },
      { t: c - 0.33, armL: [0.2, -0.1, 0.22], armR: [0.2, -0.2, -0.1], chest: [2, -10, 0] },
      ...end.keys,
    ],
  });
};

/** Two steps and the strike, seen by the keeper. */
const shortKick = (contact: number): Move => {
  const c = contact;
  const pass: Pass = { contact, target: shortTarget, length: 2 };
  const end = strikePart(pass);
  return strike({
    ...pass,
    path: [[0, 0, 0.02], [c - 0.3, 0.0, 0.42], ...end.path],
    stands: [
      { side: 'L', from: 0, to: 0.03, at: [0.13, 0.02] },
      { side: 'R', from: 0, to: c - 0.22, at: [-0.1, 0.3] },
      ...end.stands,
    ],
    keys: [
      {
        t: 0,
        hips: [0, 0.69, 0],
        hipsTurn: [14, 7, 0],
        chest: [4, 0, 0],
        head: [4, 0, 0],
        armL: [0.2, -0.3, -0.14],
        armR: [0.16, -0.28, 0.18],
      },
      { t: c - 0.32, armL: [0.22, -0.1, 0.18], armR: [0.2, -0.22, -0.1] },
      ...end.keys,
    ],
  });
};

export const kickMoves: Record<string, Move> = {
  st_ready: {
    length: 2,
    loop: true,
    base: { footL: [0.13, 0, 0.02], footR: [-0.13, 0, -0.04], hipsTurn: [4, 7, 0], head: [6, 0, 0] },
    keys: [
      { t: 0, hips: [0, 0.715, 0], chest: [4, 0, 0], armL: [0.2, -0.37, 0.04], armR: [0.2, -0.37, 0.04] },
      {
        t: 1,
        hips: [0.01, 0.705, 0],
        chest: [6, 0, 0],
        armL: [0.215, -0.36, 0.05],
        armR: [0.215, -0.36, 0.05],
      },
    ],
  },
  st_shoot_00: fullKick({ contact: 1.504 }),
  st_shoot_01: fullKick({ contact: 1.54, hop: 0.05 }),
  st_shoot_02: fullKick({ contact: 1.504 }),
  st_shoot_timeup_l: fullKick({ contact: 1.5 }),
  st_shoot_gkside: shortKick(0.421),
  st_shoot_gkside_timeup: shortKick(0.408),
};
