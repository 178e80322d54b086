// The celebration library: motions of its own, and copies of the player's that the locker shows too.
import type { Vec3 } from '../../tools/mesh.ts';
import type { Move, MoveKey } from '../move.ts';
import {
  arms,
  armsWide,
  at,
  body,
  fists,
  hipHands,
  jump,
  openHands,
  type Part,
  rest,
  sorted,
} from './gestures.ts';
import { pairingMoves } from './pairing.ts';
import { kneeling, reactionMoves, walk } from './reactions.ts';
import { standingMoves } from './standing.ts';

const celebration = (length: number, ...keys: MoveKey[]): Move => ({
  length,
  base: rest,
  keys: sorted(
    at(0, rest),
    ...keys,
    at(length, rest, { looseL: 0, looseR: 0, spin: [0, 0, 0], shift: [0, 0, 0] }),
  ),
});

const still: Vec3 = [0, 0, 0];
/** Beats that go from one side to the other. */
const beats = (
  from: number,
  gap: number,
  count: number,
  pose: (side: 1 | -1, n: number) => Part,
): MoveKey[] => Array.from({ length: count }, (_, n) => at(from + n * gap, pose(n % 2 ? -1 : 1, n)));

const straightDown = arms(0.09, -0.46, 0.02, 0);

const rocket_jump = celebration(
  3.2,
  at(0.35, body(0.5, [30, 0, 0], [16, 0, 0], [-30, 0, 0]), straightDown, fists, { kneeL: 24, kneeR: 24 }),
  ...beats(0.45, 0.07, 8, side => ({ hips: [side * 0.012, 0.48, 0], chest: [16, 0, side * 3] })),
  ...jump({ from: 1.12, air: 0.72, high: 0.75, feet: 1.05 }).slice(2),
  at(1.12, { hipsTurn: [0, 0, 0], chest: [-4, 0, 0], head: [-20, 0, 0], kneeL: 4, kneeR: 4 }, straightDown),
  at(1.5, { hipsTurn: [0, 60, 0], chest: [-6, 0, 0] }, arms(0.08, 0.46, 0.02, 0)),
  at(1.84, { hipsTurn: [0, 0, 0], chest: [4, 0, 0], head: [-8, 0, 0] }, arms(0.36, 0.16, 0.1), openHands),
  at(2.2, { chest: [-4, 0, 0] }, arms(0.34, 0.24, 0.06)),
  at(2.6, { hipsTurn: still, chest: [0, 0, 0] }, arms(0.28, -0.2, 0.12)),
);

const circle = (t: number): [number, number, number] => {
  const angle = t * 2.5;
  return [0.3 + t, -0.04 + (1 - Math.cos(angle)) * 0.32, Math.sin(angle) * 0.32];
};
const airplane = celebration(
  3.6,
  ...walk(
    [0, 0.4, 0.8, 1.2, 1.6, 2.0, 2.513].map(circle),
    [
      { side: 'L', from: 0, to: 0.32 },
      { side: 'R', from: 0, to: 0.5 },
      ...[0.48, 0.7, 0.92, 1.14, 1.36, 1.58, 1.8, 2.02, 2.24, 2.46].map((from, n) => ({
        side: n % 2 ? ('R' as const) : ('L' as const),
        from,
        to: from + 0.18,
      })),
      { side: 'L', from: 2.72, to: 9, at: [0.14, 0.02], facing: 16 },
      { side: 'R', from: 2.9, to: 9, at: [-0.15, -0.03], facing: -10 },
    ],
    { height: 0.69, lift: 0.16 },
  ),
  at(0.3, { hipsTurn: [10, 0, 0] }, armsWide, openHands),
  ...[0.3, 0.7, 1.1, 1.5, 1.9, 2.3, 2.75].map((t, n) =>
    at(t, {
      hipsTurn: [14, Math.min(360, Math.max(0, (t - 0.3) * 143)), -14],
      chest: [4, 0, n % 2 ? -10 : -18],
      head: [-12, 10, 12],
      armL: [0.45, -0.04, 0.02],
      armR: [0.45, 0.16, 0.02],
    }),
  ),
  at(3.05, { hipsTurn: [0, 360, 0], chest: [0, 0, 0] }, armsWide),
  at(3.599, { hipsTurn: [2, 360, 2] }),
);

/** Joints that jerk from stop to stop. */
const stops = (times: number[], poses: Part[]): MoveKey[] =>
  times.flatMap((t, n) => [at(t, poses[n]), at(t + 0.19, poses[n])]);
const cubit = (up: boolean): Part['armL'] => (up ? [0.2, 0.16, 0.2] : [0.2, -0.22, 0.2]);
const robot = celebration(
  3.8,
  ...stops(
    [0.3, 0.62, 0.94, 1.26, 1.58, 1.9, 2.22, 2.54, 2.86],
    [0, 1, 2, 3, 4, 5, 6, 7, 8].map(n => ({
      ...body(
        0.7 - (n % 3 === 1 ? 0.05 : 0),
        [0, n % 4 === 2 ? 25 : n % 4 === 3 ? -25 : 0, 0],
        [n % 5 === 4 ? 30 : 0, 0, 0],
        [0, n % 2 ? 35 : -35, 0],
      ),
      armL: cubit(n % 2 === 0),
      armR: cubit(n % 2 === 1),
      elbowL: 0,
      elbowR: 0,
      wristL: still,
      wristR: still,
      gripL: 0,
      gripR: 0,
    })),
  ),
);

const archer = celebration(
  3.4,
  at(0.4, body(0.68, [2, -60, 0], [0, -10, 0], [0, 66, 0]), {
    armL: [0.4, 0.0, 0.1],
    armR: [0.0, 0.02, 0.3],
    elbowR: 40,
    gripL: 0.9,
    gripR: 0.9,
    footL: [0.2, 0, 0.14],
    footTurnL: [0, 0, 0],
  }),
  at(0.65, { armL: [0.47, 0.05, 0.04], armR: [-0.12, 0.04, 0.36], elbowL: 0 }),
  at(1.25, body(0.67, [0, -70, 0], [-4, -8, -6], [-4, 76, 4]), {
    armL: [0.47, 0.08, 0.02],
    armR: [0.14, 0.06, 0.12],
    elbowR: 84,
  }),
  at(1.6, { armR: [0.16, 0.07, 0.1] }),
  at(1.68, body(0.68, [0, -68, 0], [-2, -8, -4], [-8, 74, 0]), {
    armR: [0.34, 0.1, -0.02],
    gripR: 0,
    elbowR: 30,
  }),
  at(2.2, body(0.68, [0, -66, 0], [-2, -8, -4], [-14, 74, 0]), { armR: [0.34, 0.08, 0.0] }),
  at(2.5, body(0.62, [4, -20, 0], [8, 0, 0], [0, 16, 0]), arms(0.2, -0.14, 0.26), fists, {
    footL: [0.14, 0, 0.02],
  }),
  at(2.75, body(0.72, [-4, 0, 0], [-10, 0, 0], [-4, 0, 0]), arms(0.24, 0.1, 0.2), fists),
);

const wing = (up: number): Part => ({
  armL: [0.16, up, 0.02],
  armR: [0.16, up, 0.02],
  elbowL: 96 + up * 80,
  elbowR: 96 + up * 80,
  wristL: [70, 0, 0],
  wristR: [70, 0, 0],
  gripL: 0.6,
  gripR: 0.6,
});
const chicken_dance = celebration(
  3.6,
  ...beats(0.35, 0.16, 16, (side, n) => ({
    ...wing(side > 0 ? -0.04 : -0.2),
    hips: [(n >> 2) % 2 ? 0.02 : -0.08, side > 0 ? 0.66 : 0.58, 0],
    hipsTurn: [10, (n >> 2) % 2 ? 14 : -14, 0],
    chest: [10, 0, 0],
    head: side > 0 ? [-16, 0, 0] : [14, 0, 0],
    kneeL: 30,
    kneeR: 30,
  })),
);

const glove_clap = celebration(
  3.2,
  ...beats(0.35, 0.2, 12, (side, n) => ({
    ...(side > 0 ? arms(0.3, 0.16, 0.26, 0) : arms(-0.1, 0.12, 0.4, 10)),
    ...body(
      side > 0 ? 0.69 : 0.72,
      [0, n % 4 < 2 ? 8 : -8, 0],
      [-8, 0, n % 4 < 2 ? 5 : -5],
      [-10, n % 4 < 2 ? 10 : -10, 0],
    ),
    wristL: [0, 0, 90],
    wristR: [0, 0, 90],
    gripL: 0,
    gripR: 0,
  })),
);

const palmsOut: Part = { wristL: [-65, 0, 0], wristR: [-65, 0, 0], gripL: 0, gripR: 0, fanL: 1, fanR: 1 };
const wagging = (side: number): Part => ({
  armR: [0.1 + side * 0.05, 0.08, 0.3],
  wristR: [0, side * 26, 85],
  gripR: 0.5,
  elbowR: 20,
});
const the_wall = celebration(
  3.6,
  at(0.3, body(0.7, [0, 0, 0], [0, 0, 0], [0, 0, 0]), { footL: [0.14, 0.12, 0.04], looseL: 0.4 }),
  at(0.5, body(0.62, [4, 0, 0], [-4, 0, 0], [0, 0, 0], 0.04), arms(0.4, 0.14, 0.16, 10), palmsOut, {
    footL: [0.34, 0, 0.02],
    looseL: 0,
    kneeL: 24,
  }),
  at(0.72, { footR: [-0.17, 0.12, 0], looseR: 0.4 }),
  at(0.9, body(0.6, [4, 0, 0], [-6, 0, 0], [2, 0, 0], 0), arms(0.42, 0.12, 0.12, 10), {
    footR: [-0.34, 0, 0],
    looseR: 0,
    kneeR: 24,
  }),
  at(1.5, body(0.59, [4, 0, 0], [-6, 0, 0], [2, 0, 0], 0), arms(0.43, 0.14, 0.1, 10)),
  ...beats(1.8, 0.17, 7, side => ({
    ...wagging(side),
    head: [2, side * 14, 0] as Vec3,
    ...{ armL: hipHands.armL, elbowL: 88, wristL: hipHands.wristL },
  })),
  at(3.05, { footL: [0.34, 0, 0.02], footR: [-0.34, 0, 0], hips: [0, 0.62, 0] }),
  at(3.25, { footL: [0.24, 0.07, 0.02], footR: [-0.34, 0, 0] }),
  at(3.38, { footL: [0.14, 0, 0.02] }),
  at(3.48, { footR: [-0.22, 0.05, 0] }),
);

const lazy_wave = celebration(
  3.8,
  at(0.5, body(0.69, [4, 0, 6], [14, 0, -14], [10, 0, -12]), straightDown, { gripL: 0.3, gripR: 0.3 }),
  at(1.0, { armR: [0.26, -0.02, 0.22], elbowR: 20, wristR: [30, 0, 60] }),
  ...beats(1.2, 0.34, 4, side => ({ wristR: [side * 26, 0, 70] as Vec3, head: [8, side * 3, -12] as Vec3 })),
  // A yawn.
  at(2.7, body(0.715, [-4, 0, 0], [-14, 0, 0], [-22, 0, 0]), {
    armR: [-0.04, 0.2, 0.27],
    elbowR: 30,
    wristR: [20, 0, 60],
    gripR: 0.2,
    armL: [0.3, 0.3, 0.0],
    gripL: 1,
  }),
  at(3.15, { head: [-24, 0, 4], armL: [0.32, 0.33, 0] }),
);

const stroke = (turn: number): Vec3 => {
  const angle = (turn * Math.PI) / 180;
  return [0.18, Math.sin(angle) * 0.4, Math.cos(angle) * 0.4 + 0.04];
};
const swimming = celebration(
  3.8,
  at(0.4, body(0.62, [50, 0, 0], [16, 0, 0], [-44, 0, 0], -0.02, -0.1), { kneeL: 14, kneeR: 14 }),
  ...Array.from({ length: 23 }, (_, n) => {
    const turn = n * 45;
    return at(0.4 + n * 0.125, {
      armL: stroke(-turn + 90),
      armR: stroke(-turn - 90),
      chest: [16, Math.sin((turn * Math.PI) / 180) * 18, 0],
      head: [-44, Math.sin((turn * Math.PI) / 180) * 26, 0],
      gripL: 0,
      gripR: 0,
      hips: [-0.02 + Math.cos((turn * Math.PI) / 180) * 0.02, 0.62, -0.1],
    });
  }),
  at(3.35, body(0.7, [8, 0, 0], [0, 0, 0], [0, 0, 0])),
);

const trophy = (height: number, forward: number): Part => ({
  ...arms(height > 0.3 ? 0.17 : 0.02, height, forward, 50),
  wristL: [0, 0, 70],
  wristR: [0, 0, 70],
  gripL: 0.3,
  gripR: 0.3,
});
const trophy_lift = celebration(
  3.6,
  at(0.45, body(0.5, [40, 0, 0], [26, 0, 0], [-6, 0, 0]), trophy(-0.36, 0.26), { kneeL: 24, kneeR: 24 }),
  at(0.8, body(0.66, [14, 0, 0], [6, 0, 0], [10, 0, 0]), trophy(-0.1, 0.3)),
  // A kiss for the cup, then up with it.
  at(1.05, body(0.69, [4, 0, 0], [4, 0, 0], [14, 0, 0]), trophy(0.1, 0.28)),
  at(1.25, body(0.66, [8, 0, 0], [4, 0, 0], [8, 0, 0]), trophy(-0.06, 0.3)),
  at(1.55, body(0.73, [-6, 0, 0], [-16, 0, 0], [-18, 0, 0]), trophy(0.45, 0.1), {
    footTurnL: [18, 16, 0],
    footTurnR: [18, -10, 0],
  }),
  at(1.8, body(0.7, [-2, 0, 0], [-10, 0, 0], [-14, 0, 0]), trophy(0.42, 0.12), {
    footTurnL: [0, 16, 0],
    footTurnR: [0, -10, 0],
  }),
  at(2.1, body(0.715, [-2, 16, 0], [-12, 12, 0], [-16, 8, 0]), trophy(0.45, 0.1)),
  at(2.6, body(0.715, [-2, -16, 0], [-12, -12, 0], [-16, -8, 0]), trophy(0.45, 0.1)),
  at(3.1, body(0.7, [2, 0, 0], [0, 0, 0], [0, 0, 0]), trophy(0.0, 0.3)),
);

const bow = (side: 1 | -1): Part => ({
  ...body(0.66, [44, 0, 0], [30, 0, 0], [4, 0, 0], -0.02, -0.08),
  armL: side > 0 ? [0.02, -0.3, 0.14] : [0.36, -0.04, -0.24],
  armR: side > 0 ? [0.36, -0.04, -0.24] : [0.02, -0.3, 0.14],
  gripL: 0.1,
  gripR: 0.1,
});
const take_a_bow = celebration(
  3.6,
  at(0.35, body(0.725, [-4, 0, 0], [-10, 0, 0], [-8, 0, 0]), { armR: [0.34, 0.3, 0.14], gripR: 0 }),
  at(0.85, bow(1)),
  at(1.25, bow(1)),
  at(1.65, body(0.725, [-4, 0, 0], [-10, 0, 0], [-8, 0, 0]), {
    armL: [0.34, 0.3, 0.14],
    armR: [0.2, -0.32, 0.1],
  }),
  at(2.15, bow(-1)),
  at(2.55, bow(-1)),
  at(3.0, body(0.72, [-2, 0, 0], [-8, 0, 0], [-6, 0, 0]), arms(0.32, 0.0, 0.2), openHands),
);

const twist = celebration(
  3.4,
  ...beats(0.35, 0.22, 12, (side, n) => ({
    ...body(
      0.66 - Math.sin((n / 11) * Math.PI) * 0.12,
      [6, side * 34, 0],
      [6, -side * 50, 0],
      [-6, side * 16, 0],
      side * 0.03,
    ),
    armL: [0.2, -0.12, 0.12 + side * 0.14],
    armR: [0.2, -0.12, 0.12 - side * 0.14],
    elbowL: 40,
    elbowR: 40,
    ...fists,
    footTurnL: [14, 16 + side * 22, 0],
    footTurnR: [14, -10 + side * 22, 0],
  })),
);

const jack = (t: number, open: boolean): MoveKey[] => {
  const out = open ? 0.3 : 0.11;
  return [
    at(t - 0.14, {
      hips: [0, 0.8, 0],
      footL: [(0.41 - out + out) / 2, 0.08, 0],
      footR: [-(0.41 - out + out) / 2, 0.08, 0],
      looseL: 0.7,
      looseR: 0.7,
    }),
    at(
      t,
      { hips: [0, open ? 0.64 : 0.68, 0], footL: [out, 0, 0], footR: [-out, 0, 0], looseL: 0, looseR: 0 },
      open ? arms(0.14, 0.44, 0.02, 0) : arms(0.14, -0.44, 0.02, 0),
    ),
  ];
};
const jumping_jacks = celebration(
  3.6,
  at(0.25, body(0.64, [8, 0, 0], [4, 0, 0], [-4, 0, 0]), {
    footL: [0.14, 0, 0.02],
    footR: [-0.15, 0, -0.03],
  }),
  at(0.4, { hipsTurn: still, chest: [0, 0, 0], head: [-4, 0, 0], ...openHands }),
  ...[0, 1, 2, 3, 4, 5, 6, 7].flatMap(n => jack(0.58 + n * 0.32, n % 2 === 0)),
  at(3.1, { hips: [-0.02, 0.66, 0], footL: [0.11, 0, 0], footR: [-0.11, 0, 0] }),
);

const guard: Part = { armL: [0.02, 0.0, 0.27], armR: [0.05, -0.02, 0.22], elbowL: 10, elbowR: 10, ...fists };
const jab = (t: number, side: 'L' | 'R'): MoveKey[] => [
  at(t - 0.1, guard, { chest: [8, 0, 0] }),
  at(t, { [`arm${side}`]: [0.0, 0.05, 0.45], chest: [8, side === 'L' ? -22 : 24, 0] }),
  at(t + 0.12, guard, { chest: [8, 0, 0] }),
];
const boxer_bounce = celebration(
  3.6,
  at(0.25, guard, { head: [6, 0, 0] }),
  ...beats(0.3, 0.13, 21, (side, n) => ({
    hips: [Math.sin(n * 0.6) * 0.06, side > 0 ? 0.66 : 0.71, 0],
    hipsTurn: [6, -10, Math.sin(n * 0.6) * 6],
    footTurnL: [side > 0 ? 8 : 26, 10, 0],
    footTurnR: [side > 0 ? 8 : 26, -16, 0],
  })),
  ...jab(1.0, 'L'),
  ...jab(1.28, 'R'),
  ...jab(2.0, 'L'),
  ...jab(2.22, 'L'),
  ...jab(2.5, 'R'),
  at(3.0, arms(0.26, 0.36, 0.06), fists, { chest: [-10, 0, 0], head: [-8, 0, 0] }),
);

const calling = (curled: boolean): Part => ({
  ...arms(0.12, -0.02, curled ? 0.28 : 0.36, 12),
  wristL: [curled ? 70 : 0, 0, 85],
  wristR: [curled ? 70 : 0, 0, 85],
  gripL: curled ? 0.7 : 0,
  gripR: curled ? 0.7 : 0,
});
const come_here = celebration(
  3.4,
  at(0.3, body(0.68, [8, 0, 0], [6, 0, 0], [-6, 0, 0])),
  ...beats(0.45, 0.2, 8, side => ({ ...calling(side < 0), head: [side > 0 ? -2 : -12, 0, 6] as Vec3 })),
  // Right here, on this spot.
  at(2.2, body(0.64, [14, 0, 0], [12, 0, 0], [6, 0, 0]), {
    ...arms(0.08, -0.36, 0.24, 20),
    gripL: 0.8,
    gripR: 0.8,
    wristL: still,
    wristR: still,
  }),
  at(2.4, arms(0.08, -0.28, 0.28, 20)),
  at(2.6, arms(0.08, -0.37, 0.24, 20)),
  at(2.95, body(0.71, [-4, 0, 0], [-10, 0, 0], [-4, 0, 0]), arms(0.3, -0.06, 0.2), openHands),
);

const highKnee = (t: number, side: 'L' | 'R'): MoveKey[] => {
  const other = side === 'L' ? 'R' : 'L';
  const x = side === 'L' ? 0.13 : -0.13;
  return [
    at(t, {
      hips: [0, 0.735, 0],
      [`foot${side}`]: [x, 0.34, 0.16],
      [`loose${side}`]: 1,
      [`point${side}`]: 10,
      [`arm${other}`]: [0.14, -0.1, 0.26],
      [`arm${side}`]: [0.2, -0.26, -0.16],
      chest: [2, side === 'L' ? -12 : 12, 0],
    }),
    at(t + 0.15, { hips: [0, 0.69, 0], [`foot${side}`]: [x, 0, 0], [`loose${side}`]: 0 }),
    at(t + 0.3, { [`foot${side}`]: [x, 0, 0], [`loose${side}`]: 0 }),
  ];
};
const warm_up = celebration(
  3.8,
  ...[0, 1, 2, 3, 4, 5, 6, 7].flatMap(n => highKnee(0.35 + n * 0.24, n % 2 ? 'R' : 'L')),
  at(0.3, fists, { hipsTurn: [2, 0, 0] }),
  at(2.5, body(0.7, [0, 0, 0], [0, 0, 0], [0, 0, 0]), { footL: [0.13, 0, 0], footR: [-0.13, 0, 0] }),
  ...Array.from({ length: 9 }, (_, n) => {
    const angle = (n / 4) * Math.PI;
    return at(2.5 + n * 0.12, arms(0.24, Math.cos(angle) * 0.38, Math.sin(angle) * 0.3, 0), {
      chest: [-Math.sin(angle) * 6, 0, 0],
    });
  }),
);

const roar: Part = { ...arms(0.3, 0.02, 0.24, 40), ...fists };
const knee_slide_roar = celebration(
  4,
  at(0.2, body(0.64, [14, 0, 0], [8, 0, 0], [-6, 0, 0]), arms(0.2, -0.26, -0.22), fists, {
    footL: [0.14, 0, 0.02],
    footR: [-0.15, 0, -0.03],
  }),
  at(
    0.42,
    {
      hips: [0, 0.7, 0.28],
      hipsTurn: [8, 30, 0],
      looseL: 0.4,
      looseR: 0.6,
      footL: [0.1, 0.12, 0.26],
      footR: [-0.15, 0.04, 0],
    },
    arms(0.34, 0.1, 0.1),
  ),
  at(0.62, { ...kneeling(0, 0.65, 0.36), hipsTurn: [-12, 50, 0] }, armsWide),
  at(
    1.3,
    { ...kneeling(0, 1.45, 0.34), hipsTurn: [-18, 20, 0], chest: [-18, 0, 0], head: [-10, 0, 0] },
    armsWide,
  ),
  at(
    1.7,
    { ...kneeling(0, 1.6, 0.33), hipsTurn: [10, 0, 0], chest: [14, 0, 0], head: [-4, 0, 0] },
    arms(0.1, -0.2, 0.26),
    fists,
  ),
  at(1.95, { ...kneeling(0, 1.6, 0.38), hipsTurn: [-6, 0, 0], chest: [-8, 0, 0], head: [-16, 0, 0] }, roar),
  ...beats(2.05, 0.08, 8, side => ({ head: [-16, side * 5, 0] as Vec3, chest: [-8, side * 3, 0] as Vec3 })),
  at(2.9, { ...kneeling(0, 1.6, 0.38), hipsTurn: [0, 0, 0] }, roar),
  at(3.2, {
    hips: [0, 0.46, 1.55],
    footL: [0.14, 0, 1.62],
    looseL: 0,
    footR: [-0.15, 0.02, 1.3],
    looseR: 0.8,
    hipsTurn: [16, 0, 0],
    chest: [10, 0, 0],
    head: [-6, 0, 0],
  }),
  at(
    3.55,
    {
      hips: [-0.02, 0.7, 1.58],
      footL: [0.14, 0, 1.62],
      footR: [-0.15, 0, 1.56],
      looseR: 0,
      hipsTurn: [2, 0, 0],
    },
    arms(0.24, -0.28, 0.12),
  ),
  at(3.99, { hips: [-0.04, 0.718, 1.59], footL: [0.14, 0, 1.62], footR: [-0.15, 0, 1.56] }),
);
knee_slide_roar.keys = knee_slide_roar.keys.map(key =>
  key.t === 4 ? { ...key, hips: [-0.04, 0.718, 1.59], footL: [0.14, 0, 1.62], footR: [-0.15, 0, 1.56] } : key,
);

const flexed = (side: 'L' | 'R', high = true): Part => ({
  [`arm${side}`]: high ? [0.21, 0.2, 0] : [0.02, -0.12, 0.24],
  [`elbow${side}`]: high ? -22 : 50,
  ...fists,
});
const muscle_flex = celebration(
  3.8,
  at(0.35, body(0.66, [10, 0, 0], [12, 0, 0], [0, 0, 0]), arms(0.12, -0.26, 0.24, 50), fists),
  at(0.7, body(0.715, [-2, 24, 0], [-6, 14, -8], [0, 10, -10]), flexed('L'), flexed('R', false)),
  at(1.0, { armL: [0.19, 0.17, 0.02], head: [4, 34, -12] }),
  at(1.2, { armL: [0.21, 0.21, 0] }),
  // A kiss for it.
  at(1.45, { armL: [0.12, 0.2, 0.1], head: [10, 44, -16] }),
  at(1.7, { armL: [0.21, 0.2, 0], head: [0, 10, -4] }),
  at(2.1, body(0.715, [-2, -24, 0], [-6, -14, 8], [0, -10, 10]), flexed('R'), flexed('L', false)),
  at(2.4, { armR: [0.19, 0.17, 0.02] }),
  at(2.75, body(0.69, [6, 0, 0], [10, 0, 0], [-6, 0, 0]), { ...arms(0.14, -0.18, 0.26, 70), ...fists }),
  at(3.15, { chest: [12, 0, 0], head: [-8, 0, 0] }),
);

const rounded: Part = {
  ...arms(0.24, 0.37, 0.14, 60),
  wristL: [34, 0, 60],
  wristR: [34, 0, 60],
  gripL: 0.15,
  gripR: 0.15,
};
const passe: Part = { footR: [-0.02, 0.3, 0.08], looseR: 1, pointR: 62, kneeR: 62 };
const ballerina_twirl: Move = {
  ...celebration(
    3.8,
    at(0.4, body(0.62, [2, 20, 0], [0, 20, 0], [0, -10, 0]), {
      armL: [0.36, -0.08, 0.2],
      armR: [0.02, -0.14, 0.3],
      kneeL: 30,
      kneeR: 30,
      gripL: 0.15,
      gripR: 0.15,
    }),
    at(0.62, body(0.765, [0, 0, 0], [-4, 0, 0], [-4, 0, 0], 0.1), rounded, passe, {
      footL: [0.12, 0, 0],
      footTurnL: [38, 10, 0],
      kneeL: 10,
      spin: [0, 40, 0],
    }),
    at(1.3, { spin: [0, 420, 0] }),
    at(2.2, body(0.765, [0, 0, 0], [-4, 0, 0], [-4, 0, 0], 0.1), rounded, passe, {
      footL: [0.12, 0, 0],
      footTurnL: [38, 10, 0],
      spin: [0, 1060, 0],
    }),
    at(2.55, body(0.66, [4, 0, 0], [-4, 0, -6], [0, 0, 4], 0), {
      footL: [0.14, 0, 0.02],
      footTurnL: [0, 30, 0],
      footR: [-0.18, 0, -0.12],
      footTurnR: [0, -40, 0],
      looseR: 0,
      kneeR: 10,
      spin: [0, 1080, 0],
      armL: [0.4, 0.18, 0.1],
      armR: [0.4, -0.1, 0.14],
    }),
    at(3.1, body(0.67, [4, 0, 0], [-4, 0, -6], [-4, 0, 4], 0)),
  ),
};
ballerina_twirl.keys = ballerina_twirl.keys.map(key =>
  key.t === 3.8 ? { ...key, spin: [0, 1080, 0] } : key,
);

const heart: Part = {
  ...arms(-0.06, -0.02, 0.3, 64),
  wristL: [40, 0, 10],
  wristR: [40, 0, 10],
  gripL: 0.4,
  gripR: 0.4,
};
const blowing = (t: number, side: 'L' | 'R'): MoveKey[] => {
  const way = side === 'L' ? 1 : -1;
  return [
    at(t, {
      [`arm${side}`]: [-0.1, 0.17, 0.27],
      [`elbow${side}`]: 30,
      [`wrist${side}`]: [10, 0, 60],
      [`grip${side}`]: 0.2,
      head: [-4, way * 10, way * 6],
    }),
    at(t + 0.3, { [`arm${side}`]: [-0.1, 0.18, 0.27] }),
    at(t + 0.55, {
      [`arm${side}`]: [0.28, 0.14, 0.34],
      [`wrist${side}`]: [-20, 0, 85],
      [`grip${side}`]: 0,
      head: [-8, way * 22, way * 8],
      chest: [-4, way * 14, 0],
    }),
  ];
};
const heart_and_kiss = celebration(
  3.8,
  at(0.3, body(0.68, [4, 0, 0], [4, 0, 0], [0, 0, 0])),
  at(0.65, body(0.72, [-2, 0, 3], [-6, 0, -4], [-4, 0, 6]), heart),
  ...beats(0.95, 0.3, 4, side => ({
    hipsTurn: [-2, 0, side * 4] as Vec3,
    chest: [-6, 0, -side * 7] as Vec3,
    head: [-4, 0, side * 8] as Vec3,
    ...heart,
  })),
  ...blowing(2.2, 'R'),
  at(3.2, { armR: [0.3, 0.1, 0.32], chest: [-4, -10, 0] }),
);

const cheer_jump = celebration(
  3.4,
  at(0.3, body(0.66, [8, 0, 0], [4, 0, 0], [0, 0, 0]), arms(0.16, -0.1, 0.2, 40), fists),
  at(0.5, body(0.71, [0, 0, 0], [-4, 0, 0], [-4, 0, 0]), {
    armL: [0.34, 0.32, 0.04],
    armR: [0.34, -0.32, 0.04],
    elbowL: 0,
    elbowR: 0,
  }),
  at(0.8, { armL: [0.34, -0.32, 0.04], armR: [0.34, 0.32, 0.04] }),
  ...jump({ from: 1.25, air: 0.62, high: 0.5, feet: 0.9 }).slice(1),
  at(1.15, { chest: [8, 0, 0], head: [-8, 0, 0] }, arms(0.18, -0.3, -0.2)),
  at(
    1.56,
    {
      hips: [0, 1.23, 0],
      footL: [0.58, 0.82, 0.22],
      footR: [-0.16, 0.78, -0.34],
      chest: [4, 0, -6],
      head: [-6, 0, 0],
    },
    arms(0.34, 0.34, 0.04, 0),
  ),
  at(1.95, { chest: [6, 0, 0] }, arms(0.3, 0.1, 0.2)),
  at(2.3, body(0.72, [-2, 0, 4], [-8, 0, -6], [-4, 0, 6]), {
    armL: hipHands.armL,
    elbowL: 88,
    wristL: hipHands.wristL,
    armR: [0.24, 0.4, 0.04],
    elbowR: 0,
  }),
  at(2.85, { head: [-4, 0, -6] }),
);

const arabesque = celebration(
  3.8,
  at(0.45, body(0.7, [4, 0, 0], [0, 0, 0], [-6, 0, 0], 0.08), arms(0.3, -0.1, 0.16), {
    footR: [-0.12, 0, -0.1],
    footTurnR: [34, -10, 0],
    looseR: 0,
    gripL: 0.1,
    gripR: 0.1,
  }),
  at(1.0, body(0.715, [52, 0, 0], [-16, 0, 0], [-26, 0, 0], 0.11, 0.02), {
    armL: [0.3, 0.1, 0.34],
    armR: [0.44, 0.06, -0.1],
    footL: [0.12, 0, 0.02],
    footTurnL: [0, 8, 0],
    footR: [-0.1, 0.92, -0.5],
    looseR: 1,
    pointR: 62,
    kneeR: 10,
  }),
  at(1.5, { footR: [-0.1, 0.96, -0.5], hips: [0.112, 0.715, 0.02] }),
  at(1.9, { hips: [0.106, 0.715, 0.02], armL: [0.3, 0.16, 0.32], armR: [0.44, 0.02, -0.12] }),
  at(2.4, { footR: [-0.1, 0.96, -0.5], hips: [0.112, 0.715, 0.02], hipsTurn: [52, 0, 0] }),
  at(
    2.95,
    body(0.7, [4, 0, 0], [-4, 0, 0], [-4, 0, 0], 0.02),
    { footR: [-0.16, 0, -0.06], footTurnR: [10, -20, 0], looseR: 0 },
    arms(0.4, 0.1, 0.12),
  ),
);

const skirt: Part = { ...arms(0.24, -0.34, 0.04, 30), gripL: 0.7, gripR: 0.7 };
const curtsy_and_kisses = celebration(
  4,
  at(0.35, skirt, body(0.715, [0, 0, 0], [-2, 0, 0], [0, 0, 0], 0.04)),
  at(0.85, body(0.55, [12, 0, 0], [10, 0, 0], [18, 0, 0], 0.03), skirt, {
    footL: [0.13, 0, 0.08],
    footR: [0.1, 0, -0.2],
    footTurnR: [44, -30, 0],
    kneeL: 20,
    kneeR: 30,
  }),
  at(1.15, { hips: [0.03, 0.55, 0] }),
  at(1.55, body(0.715, [0, 0, 0], [-4, 0, 0], [-4, 0, 0]), {
    footL: [0.14, 0, 0.02],
    footR: [-0.15, 0, -0.03],
    footTurnR: [0, -10, 0],
    kneeL: 10,
    kneeR: 10,
  }),
  ...blowing(1.8, 'R'),
  ...blowing(2.6, 'L'),
  at(2.6, { armR: [0.22, -0.32, 0.1], elbowR: 32 }),
  at(3.5, arms(0.24, -0.28, 0.12, 32)),
);

const catwalk = celebration(
  4,
  ...walk(
    [
      [0, -0.04, 0],
      [0.25, -0.04, 0],
      [0.7, 0, 0.36],
      [1.2, 0, 0.86],
      [1.6, -0.02, 1.12],
      [4, -0.02, 1.13],
    ],
    [
      { side: 'L', from: 0, to: 0.22 },
      { side: 'R', from: 0, to: 0.46 },
      { side: 'L', from: 0.48, to: 0.86, at: [0.02, 0.46] },
      { side: 'R', from: 0.84, to: 1.2, at: [-0.04, 0.86] },
      { side: 'L', from: 1.2, to: 9, at: [0.12, 1.14], facing: 16 },
      { side: 'R', from: 1.56, to: 9, at: [-0.18, 1.12], facing: -16 },
    ],
  ),
  ...beats(0.3, 0.36, 4, side => ({
    hipsTurn: [-2, side * 10, side * -9] as Vec3,
    chest: [-6, side * -14, side * 12] as Vec3,
    head: [2, side * 4, 0] as Vec3,
    armL: [0.2, -0.34, side * 0.14] as Vec3,
    armR: [0.2, -0.34, -side * 0.14] as Vec3,
    elbowL: 20,
    elbowR: 20,
  })),
  at(1.8, { hipsTurn: [-2, 8, -10], chest: [-6, -10, 14], head: [-2, 4, -6] }, hipHands),
  at(2.3, { head: [-4, 26, -6] }),
  at(2.7, { hipsTurn: [-2, -8, 10], chest: [-6, 10, -14], head: [-2, -20, 6] }, hipHands),
  at(3.3, { head: [4, 0, 0], hipsTurn: [0, 0, 0], chest: [-4, 0, 0] }, hipHands),
);
catwalk.keys = catwalk.keys.map(key =>
  key.t === 4
    ? {
        t: 4,
        hipsTurn: rest.hipsTurn,
        chest: rest.chest,
        head: rest.head,
        armL: rest.armL,
        armR: rest.armR,
        elbowL: 32,
        elbowR: 32,
      }
    : key,
);

const own = {
  rocket_jump, airplane, robot, archer, chicken_dance, glove_clap, the_wall, lazy_wave, swimming, trophy_lift,
  take_a_bow, twist, jumping_jacks, boxer_bounce, come_here, warm_up, knee_slide_roar, muscle_flex,
  ballerina_twirl, heart_and_kiss, cheer_jump, arabesque, curtsy_and_kisses, catwalk,
}; // biome-ignore format: a list

/** Celebration and the player's clip that it shows. */
const copies: Record<string, string> = {
  hands_on_head: 'st_round_win_00',
  wave_and_stroll: 'st_round_win_01',
  salute_and_go: 'st_round_win_02',
  knee_slide: 'st_round_win_03',
  high_kick: 'st_female_round_win_00',
  cool_sway: 'st_female_round_win_01',
  hello_up_there: 'st_female_round_win_02',
  up_arms_wide: 'gk_round_win_00',
  on_my_knees: 'gk_round_win_01',
  point_up: 'gk_round_win_02',
  up_arms_high: 'gk_round_win_03',
  jump_for_joy: 'trainning_succeed',
  fist_pump: 'buy_succeed',
  crouch_and_rise: 'game_win_00',
  arms_high: 'game_win_01',
  walk_out_1: 'player_showup00',
  walk_out_2: 'player_showup01',
  crowd_pleaser: 'player_showup03',
  nod: 'player_showup04',
  flex: 'player_showup_challenge00',
  stretch: 'player_showup_challenge01',
  sad_1: 'player_round_lose_00',
  sad_2: 'player_round_lose_01',
  sad_3: 'player_round_lose_02',
};

const known: Record<string, Move> = { ...standingMoves, ...reactionMoves, ...pairingMoves };

export const celebrationMoves: Record<string, Move> = {
  ...own,
  ...Object.fromEntries(Object.entries(copies).map(([name, clip]) => [name, known[clip]])),
};
