// The kick: run-up, strike and what follows, in the frame of a shooter who stands at his mark.
import { type Quaternion, Vector3 } from 'three';
import { surfaceOf } from '../../tools/blend-mesh.ts';
import { type CurveKey, curveAt } from '../../tools/curve.ts';
import type { Vec3 } from '../../tools/mesh.ts';
import { bootBounds, bootField } from '../body/boot.ts';
import { footKeys, type Stand } from '../gait.ts';
import { type Move, type MoveKey, poseOf } from '../move.ts';
import { type Pose, stanceOf } from '../pose.ts';
import { bones } from '../skeleton.ts';

export const ballRadius = 0.163;
/** Ball's centre, the way to the goal and the way he comes, as degrees to the figure's left. */
type Target = { ball: Vec3; goalDeg: number; approachDeg: number };
export const kickTarget: Target = { ball: [0.513, 0.163, 4.007], goalDeg: 28.09, approachDeg: 18 };
export const shortTarget: Target = { ball: [0.076, 0.163, 1.733], goalDeg: 32.75, approachDeg: 2 };

/** From a point: so much toward the goal, so much to the left of that way. */
const beside = ([x, , z]: Vec3, goalDeg: number, ahead: number, left: number): [number, number] => {
  const turn = (goalDeg * Math.PI) / 180;
  const [s, c] = [Math.sin(turn), Math.cos(turn)];
  return [x + s * ahead + c * left, z + c * ahead - s * left];
};

/** Points all over the left boot. */
const bootSkin = surfaceOf(bootField, bootBounds, 0.01).positions;

/** How far the right boot's surface is from a point. */
export const bootGap = (pose: Pose, point: Vec3) => {
  const foot = stanceOf(pose).get('Bip01_R_Foot')!;
  const bind = bones.find(({ name }) => name === 'Bip01_R_Foot')!;
  const turn: Quaternion = foot.turn.clone().multiply(bind.turn.clone().invert()).invert();
  const local = new Vector3(...point)
    .sub(foot.at)
    .applyQuaternion(turn)
    .add(new Vector3(...bind.at));
  let least = Infinity;
  for (let n = 0; n < bootSkin.length; n += 3) {
    least = Math.min(
      least,
      Math.hypot(bootSkin[n] + local.x, bootSkin[n + 1] - local.y, bootSkin[n + 2] - local.z),
    );
  }
  return least;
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

type Pass = { contact: number; target: Target; length: number };

/** The last step and the strike are the same for every run-up; what comes after it differs. */
const strikePart = ({ contact: c, target: { ball, goalDeg, approachDeg } }: Pass) => {
  const near = (ahead: number, left: number) => beside(ball, goalDeg, ahead, left);
  const ankle = (ahead: number, left: number, height: number): Vec3 => {
    const [x, z] = near(ahead, left);
    return [x, height - 0.105, z];
  };
  const [hipX, hipZ] = near(-0.4, 0.15);
  /** Places before the contact are told from where the hips come: so far back, so far to the left of their way. */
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
      chest: [-12, 30, 4],
      head: [20, 6, 0],
      armL: [0.42, 0.12, 0.04],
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
      chest: [18, -6, 4],
      head: [14, 0, 0],
      armL: [0.36, 0.04, -0.16],
      armR: [0.3, -0.22, 0.08],
    },
  ];
  return { path, keys, near, ankle, hanging };
};

type After = { path: Strike['path']; stands: Stand[]; keys: MoveKey[] };

/** Swings through, comes down on the kicking foot and watches the ball. `spring` lifts him off the standing foot. */
const followThrough = (pass: Pass, { height = 0.86, across = 0.14, spring = 0 } = {}): After => {
  const { contact: c, length, target } = pass;
  const { goalDeg } = target;
  const { near, ankle, hanging } = strikePart(pass);
  const landing = near(0.62, 0.02);
  const plant = near(-0.24, 0.29);
  return {
    path: [
      [c + 0.18, ...near(-0.1 + spring, 0.16)],
      [c + 0.46, ...near(0.36 + spring, 0.17)],
      [c + 0.85, ...near(0.54 + spring, 0.18)],
      [length, ...near(0.55 + spring, 0.18)],
    ],
    stands: [
      { side: 'L', from: c - 0.1, to: spring ? c + 0.12 : c + 0.36, at: plant, facing: goalDeg + 4 },
      ...(spring
        ? [
            {
              side: 'L' as const,
              from: c + 0.34,
              to: c + 0.56,
              at: near(0.1 + spring, 0.26),
              facing: goalDeg + 8,
            },
          ]
        : []),
      { side: 'L', from: c + 0.72, to: length, at: near(0.5 + spring, 0.34), facing: goalDeg + 16 },
    ],
    keys: [
      { t: c + 0.06, footR: ankle(0.1, 0.04, 0.3), ...hanging },
      { t: c + 0.12, footR: ankle(0.36, across * 0.6, 0.62), ...hanging },
      {
        t: c + 0.2,
        footR: ankle(0.46 + spring, across, height),
        looseR: 1,
        pointR: 40,
        hips: [0, 0.72 + spring, 0],
        hipsTurn: [-18, goalDeg + 26, 4],
        chest: [28, -28, 0],
        head: [-2, 6, 0],
        armL: [0.24, -0.18, -0.3],
        armR: [0.14, -0.06, 0.34],
      },
      {
        t: c + 0.32,
        footR: ankle(0.58 + spring, across * 0.7, height * 0.6),
        pointR: 10,
        hips: [0, 0.715, 0],
      },
      {
        t: c + 0.46,
        footR: [landing[0] + spring * 0.4, 0, landing[1] + spring * 0.9],
        footTurnR: [0, goalDeg - 8, 0],
        looseR: 0,
        hips: [0, 0.64, 0],
        hipsTurn: [12, goalDeg + 6, 0],
        chest: [10, -4, 0],
        head: [-16, 0, 0],
        armL: [0.3, -0.26, 0.12],
        armR: [0.28, -0.28, 0.02],
      },
      { t: c + 0.74, hips: [0, 0.695, 0], hipsTurn: [8, goalDeg, 0] },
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
        footR: [landing[0] + spring * 0.4, 0, landing[1] + spring * 0.9],
        footTurnR: [0, goalDeg - 8, 0],
        looseR: 0,
        hips: [0, 0.705, 0],
        hipsTurn: [5, goalDeg, 0],
        chest: [4, 0, 0],
        head: [-10, 0, 0],
        armL: [0.22, -0.34, 0.1],
        armR: [0.22, -0.34, 0.1],
      },
    ],
  };
};

/** The standing foot goes away under him and he sits down. */
const slipAndFall = (pass: Pass): After => {
  const { contact: c, length, target } = pass;
  const { goalDeg } = target;
  const { near, ankle } = strikePart(pass);
  const seat = near(-0.36, 0.16);
  const sat = { looseL: 1, looseR: 1, pointL: 24, pointR: 24 };
  const slide = (ahead: number, height: number): Vec3 => ankle(ahead, 0.26, height);
  const [hipX, hipZ] = seat;
  return {
    path: [
      [c + 0.2, ...near(-0.4, 0.16)],
      [c + 0.4, ...seat],
      [length, ...seat],
    ],
    stands: [{ side: 'L', from: c - 0.1, to: c + 0.02, at: near(-0.24, 0.29), facing: goalDeg + 4 }],
    keys: [
      { t: c + 0.04, looseL: 0 },
      {
        t: c + 0.12,
        footR: ankle(0.12, 0.0, 0.34),
        footL: slide(0.06, 0.16),
        ...sat,
        hips: [0, 0.55, 0],
        hipsTurn: [-34, goalDeg + 4, 6],
        chest: [10, 0, 0],
        head: [10, 0, 0],
        armL: [0.36, 0.26, 0.1],
        armR: [0.36, 0.24, 0.1],
      },
      {
        t: c + 0.26,
        footR: ankle(0.16, -0.02, 0.5),
        footL: slide(0.16, 0.36),
        hips: [0, 0.3, 0],
        hipsTurn: [-48, goalDeg, 4],
        chest: [20, 0, 0],
        head: [20, 0, 0],
        gripL: 0,
        gripR: 0,
      },
      {
        t: c + 0.4,
        footR: ankle(0.2, -0.02, 0.24),
        footL: slide(0.2, 0.2),
        hips: [0, 0.17, 0],
        hipsTurn: [-30, goalDeg, 0],
        chest: [14, 0, 0],
        head: [6, 0, 0],
        armL: [0.24, -0.3, -0.24],
        armR: [0.24, -0.3, -0.24],
      },
      { t: c + 0.52, footR: ankle(0.17, -0.02, 0.12), footL: slide(0.18, 0.12), hips: [0, 0.2, 0] },
      { t: c + 0.62, hips: [0, 0.17, 0], hipsTurn: [-22, goalDeg, 0], chest: [14, 0, 0], head: [-6, 0, 0] },
      // Can't believe it.
      {
        t: c + 1.05,
        hipsTurn: [-10, goalDeg, 0],
        chest: [18, 0, 0],
        head: [-10, 0, 0],
        armL: [0.115, 0.43, 0.07],
        armR: [0.115, 0.43, 0.07],
        elbowL: 70,
        elbowR: 70,
        wristL: [30, 0, 40],
        wristR: [30, 0, 40],
      },
      {
        t: length,
        footR: ankle(0.17, -0.02, 0.12),
        footL: slide(0.18, 0.12),
        ...sat,
        hips: [hipX, 0.17, hipZ],
        hipsTurn: [-8, goalDeg, 0],
        chest: [24, 0, 0],
        head: [6, 8, 0],
      },
    ],
  };
};

type RunUp = { contact: number; after: (pass: Pass) => After; stutter?: number };

const fullKick = ({ contact, after, stutter = 0 }: RunUp): Move => {
  const c = contact;
  const pass: Pass = { contact, target: kickTarget, length: 3 };
  const end = strikePart(pass);
  const next = after(pass);
  return strike({
    ...pass,
    path: [
      [0, 0, 0],
      [c - 1.3, -0.01, -0.07],
      [c - 1.07, 0.03, 0.22],
      [c - 0.82, 0.1, 0.82 - stutter],
      [c - 0.6, 0.19, 1.54 - stutter],
      [c - 0.38, 0.3, 2.38 - stutter * 0.4],
      ...end.path,
      ...next.path,
    ],
    stands: [
      { side: 'L', from: 0, to: c - 1.22, at: [0.13, 0.02] },
      { side: 'R', from: 0, to: c - 1.0, at: [-0.13, -0.04] },
      { side: 'L', from: c - 1.02, to: c - 0.8 },
      { side: 'R', from: c - 0.76, to: c - 0.61 },
      { side: 'L', from: c - 0.55, to: c - 0.41 },
      { side: 'R', from: c - 0.39, to: c - 0.29 },
      ...next.stands,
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
        looseL: 0,
        looseR: 0,
      },
      // Rocks back, then falls into the run.
      {
        t: c - 1.3,
        hips: [0, 0.665, 0],
        hipsTurn: [-4, 6, 0],
        chest: [-4, 0, 0],
        armL: [0.22, -0.33, 0.16],
        armR: [0.24, -0.33, -0.14],
      },
      { t: c - 1.04, hips: [0, 0.69, 0], hipsTurn: [16, 8, 0] },
      runArms(c - 0.98, 'R'),
      { t: c - 0.88, hips: [0, 0.665, 0] },
      { t: c - 0.77, hips: [0, 0.725 + stutter * 0.2, 0], hipsTurn: [14, 8, 0] },
      runArms(c - 0.72, 'L'),
      { t: c - 0.68, hips: [0, 0.665, 0] },
      { t: c - 0.58, hips: [0, 0.735 + stutter * 0.2, 0], hipsTurn: [12, 10, 0] },
      runArms(c - 0.52, 'R'),
      { t: c - 0.48, hips: [0, 0.665, 0] },
      { t: c - 0.4, hips: [0, 0.73, 0], hipsTurn: [8, 12, 0], looseR: 0 },
      { t: c - 0.36, armL: [0.2, -0.1, 0.22], armR: [0.2, -0.2, -0.1], chest: [2, -10, 0] },
      { t: c - 0.3, hips: [0, 0.675, 0] },
      { t: c - 0.2, hips: [0, 0.71, 0] },
      ...end.keys,
      ...next.keys,
    ],
  });
};

/** Two steps and the strike, seen by the keeper. */
const shortKick = (contact: number, after: (pass: Pass) => After): Move => {
  const c = contact;
  const pass: Pass = { contact, target: shortTarget, length: 2 };
  const end = strikePart(pass);
  const next = after(pass);
  return strike({
    ...pass,
    path: [[0, 0, 0.02], [c - 0.3, 0.0, 0.36], ...end.path, ...next.path],
    stands: [
      { side: 'L', from: 0, to: 0.04, at: [0.13, 0.02] },
      { side: 'R', from: 0, to: c - 0.3, at: [-0.12, 0.1] },
      ...next.stands,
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
        looseL: 0,
        looseR: 0,
      },
      { t: c - 0.32, armL: [0.22, -0.1, 0.18], armR: [0.2, -0.22, -0.1] },
      { t: c - 0.26, hips: [0, 0.7, 0] },
      ...end.keys,
      ...next.keys,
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
  st_shoot_00: fullKick({ contact: 1.504, after: pass => followThrough(pass) }),
  // Holds back for a moment on the way, and places it.
  st_shoot_01: fullKick({
    contact: 1.54,
    stutter: 0.2,
    after: pass => followThrough(pass, { height: 0.66, across: 0.24 }),
  }),
  // Everything he has: it carries him off the ground.
  st_shoot_02: fullKick({
    contact: 1.504,
    after: pass => followThrough(pass, { height: 1.0, across: 0.1, spring: 0.12 }),
  }),
  st_shoot_timeup_l: fullKick({ contact: 1.5, after: slipAndFall }),
  st_shoot_gkside: shortKick(0.421, pass => followThrough(pass)),
  st_shoot_gkside_timeup: shortKick(0.408, slipAndFall),
};
