// What shooter and keeper do after a kick and at the end of a match. All of them read within 2.3 seconds.

import { curveAt } from '../../tools/curve.ts';
import { footKeys, type Stand } from '../gait.ts';
import type { Move, MoveKey } from '../move.ts';
import {
  arms,
  armsHigh,
  armsWide,
  at,
  body,
  fists,
  handsOnHead,
  hipHands,
  jump,
  openHands,
  type Part,
  rest,
  sorted,
} from './gestures.ts';

const wave = (from: number, to: number, side: 'L' | 'R', up = 0.36): MoveKey[] => {
  const keys: MoveKey[] = [];
  for (let t = from, out = true; t <= to; t += 0.2, out = !out) {
    const arm = [out ? 0.34 : 0.16, up, 0.08] as [number, number, number];
    const wrist = [0, out ? -20 : 20, 70] as [number, number, number];
    keys.push(side === 'L' ? at(t, { armL: arm, wristL: wrist }) : at(t, { armR: arm, wristR: wrist }));
  }
  return keys;
};

/** Walks a way given by its corners; tells hips and feet. */
export const walk = (
  way: [t: number, x: number, z: number][],
  stands: Stand[],
  { height = 0.715, lift = 0.1, bob = 0.018 } = {},
): MoveKey[] => {
  const keys = way.map(([t, ...value]) => ({ t, value }));
  const pathAt = (t: number) => curveAt(keys, t) as [number, number];
  const headingAt = (t: number) => {
    const [a, b] = [pathAt(t - 0.06), pathAt(t + 0.06)];
    return Math.hypot(b[0] - a[0], b[1] - a[1]) < 0.015
      ? 0
      : (Math.atan2(b[0] - a[0], b[1] - a[1]) * 180) / Math.PI;
  };
  const [start, end] = [way[0][0], way[way.length - 1][0]];
  const hips: MoveKey[] = [];
  for (let t = start; t <= end + 1e-6; t += 0.1) {
    const carrying = stands.filter(stand => stand.from <= t && stand.to >= t).length;
    const [x, z] = pathAt(t);
    hips.push(at(t, { hips: [x, height + (carrying === 1 ? bob : 0), z] }));
  }
  return [...hips, ...footKeys({ pathAt, headingAt, stands, lift, wide: 0.1 })];
};

const steps = (from: number, count: number, pace: number, first: 'L' | 'R' = 'L', till = 9): Stand[] => {
  const other = first === 'L' ? 'R' : 'L';
  const stands: Stand[] = [
    { side: first, from: 0, to: from },
    { side: other, from: 0, to: from + pace * 0.9 },
  ];
  for (let n = 0; n < count; n++) {
    const start = from + (n + 0.8) * pace;
    stands.push({
      side: n % 2 ? other : first,
      from: start,
      to: n >= count - 2 ? till : start + pace * 1.25,
    });
  }
  return stands;
};

const neutral: Part = { ...rest, hips: [0, 0.712, 0] };

const st_round_win_00: Move = {
  length: 3.4,
  base: rest,
  keys: [
    at(0, neutral),
    at(0.18, body(0.63, [14, 0, 0], [12, 0, 0], [6, 0, 0]), arms(0.16, -0.28, 0.24)),
    at(0.5, body(0.725, [-6, 0, 0], [-14, 0, 0], [-10, 0, 0]), handsOnHead),
    at(0.72, body(0.69, [-2, 0, 0], [-4, 0, 0], [0, 0, 0]), handsOnHead),
    at(1.0, { head: [2, 18, 0], chest: [0, 8, 0] }, body(0.7, [2, 4, 2], [0, 6, 3], [2, 18, 4])),
    at(1.3, body(0.68, [4, -4, -2], [2, -6, -3], [2, -20, -4])),
    at(1.6, body(0.7, [2, 4, 2], [0, 6, 3], [0, 16, 4]), handsOnHead),
    at(1.85, body(0.6, [12, 0, 0], [10, 0, 0], [4, 0, 0]), arms(0.2, -0.16, 0.26), fists),
    at(2.1, body(0.728, [-8, 0, 0], [-16, 0, 0], [-8, 0, 0]), arms(0.36, 0.26, 0.05), fists),
    at(2.4, body(0.7, [-4, 0, 0], [-8, 0, 0], [-4, 0, 0]), arms(0.33, 0.2, 0.1)),
    at(3.4, body(0.71, [0, 0, 0], [-2, 0, 0], [0, 0, 0]), arms(0.25, -0.3, 0.12)),
  ],
};

const st_round_win_01: Move = {
  length: 3.4,
  base: rest,
  keys: sorted(
    ...walk(
      [
        [0, 0, 0],
        [0.3, 0, 0],
        [1.0, 0.05, 0.32],
        [2.2, 0.24, 0.98],
        [3.0, 0.3, 1.22],
        [3.4, 0.3, 1.23],
      ],
      steps(0.28, 6, 0.42, 'L'),
    ),
    at(0, {
      hipsTurn: [0, 0, 0],
      chest: [0, 0, 0],
      head: [0, 0, 0],
      armL: [0.22, -0.33, 0.08],
      armR: [0.2, -0.34, 0.06],
    }),
    at(0.45, { chest: [-4, 10, -4], head: [-4, 12, -4], armL: [0.26, 0.36, 0.06], gripL: 0, fanL: 1 }),
    ...wave(0.55, 2.75, 'L'),
    at(0.9, { hipsTurn: [0, 6, 4], armR: [0.2, -0.32, -0.08], chest: [-3, 14, -4] }),
    at(1.4, { hipsTurn: [0, 0, -4], armR: [0.18, -0.3, 0.14], head: [-6, -16, 4] }),
    at(1.9, { hipsTurn: [0, 6, 4], armR: [0.2, -0.32, -0.08], head: [-6, 14, -4] }),
    at(2.4, { hipsTurn: [0, 0, -4], armR: [0.18, -0.3, 0.12], chest: [-3, 0, 0] }),
    at(3.4, {
      hipsTurn: [0, 0, 0],
      chest: [0, 0, 0],
      head: [0, 0, 0],
      armR: [0.2, -0.34, 0.06],
      armL: [0.24, 0.2, 0.2],
    }),
  ),
};

const salute: Part = { armR: [0.1, 0.26, 0.25], elbowR: 80, wristR: [6, 10, 20], gripR: 0, fanR: 0 };

const st_round_win_02: Move = {
  length: 3.4,
  base: rest,
  keys: sorted(
    at(0, neutral),
    at(0.2, body(0.68, [6, 0, 0], [8, 0, 0], [6, 0, 0])),
    at(0.5, body(0.728, [-4, 0, 0], [-8, 0, 0], [2, 0, -4]), salute, {
      armL: [0.13, -0.4, 0.0],
      elbowL: 0,
      gripL: 0.1,
      footL: [0.09, 0, 0],
      footR: [-0.09, 0, 0],
      footTurnL: [0, 12, 0],
      footTurnR: [0, -12, 0],
    }),
    at(1.05, body(0.726, [-4, 0, 0], [-8, 0, 0], [3, 0, -5]), salute),
    at(1.22, body(0.718, [0, -6, 0], [0, -10, 0], [4, 8, -6]), {
      armR: [0.32, 0.3, 0.26],
      elbowR: 30,
      wristR: [-10, -10, 20],
      gripR: 0,
    }),
    at(1.5, { armR: [0.3, 0.12, 0.2], hipsTurn: [0, 0, 0] }),
    ...walk(
      [
        [1.5, 0, 0],
        [1.9, 0.08, 0.05],
        [2.6, 0.55, 0.3],
        [3.2, 0.95, 0.5],
        [3.4, 1.0, 0.52],
      ],
      steps(1.55, 4, 0.42, 'L'),
      { bob: 0.014 },
    ).filter(key => key.t >= 1.5),
    at(2.0, {
      hipsTurn: [0, 50, 0],
      chest: [-2, -10, 0],
      head: [0, -30, 0],
      armR: [0.22, -0.3, 0.12],
      armL: [0.2, -0.34, -0.06],
    }),
    at(2.5, { hipsTurn: [0, 62, 3], armR: [0.2, -0.32, -0.1], armL: [0.2, -0.32, 0.14], head: [0, -40, 0] }),
    at(3.0, { hipsTurn: [0, 62, -3], armR: [0.2, -0.32, 0.1], armL: [0.2, -0.32, -0.08], head: [0, 0, 0] }),
    at(3.4, { hipsTurn: [0, 62, 0], armR: [0.2, -0.34, 0.05], armL: [0.2, -0.34, 0.05] }),
  ),
};

/** On both knees: soles up behind. */
export const kneeling = (x: number, z: number, y = 0.4): Part => ({
  hips: [x, y, z],
  footL: [x + 0.15, 0.02, z - 0.36],
  footR: [x - 0.15, 0.02, z - 0.36],
  looseL: 1,
  looseR: 1,
  pointL: 62,
  pointR: 62,
  kneeL: 12,
  kneeR: 12,
});

const st_round_win_03: Move = {
  length: 3.4,
  base: rest,
  keys: sorted(
    at(0, neutral, { looseL: 0, looseR: 0 }),
    at(0.16, body(0.64, [14, 0, 0], [10, 0, 0], [-6, 0, 0], 0, 0.02), arms(0.2, -0.26, -0.2), {
      footL: [0.14, 0, 0.02],
      footR: [-0.15, 0, -0.03],
    }),
    at(
      0.36,
      {
        hips: [0, 0.72, 0.3],
        hipsTurn: [10, 0, 0],
        footL: [0.14, 0.1, 0.3],
        footR: [-0.15, 0.02, 0.02],
        looseL: 0.3,
        looseR: 0.5,
      },
      arms(0.3, 0.1, 0.1),
    ),
    at(0.56, { ...kneeling(0, 0.72, 0.36), hipsTurn: [-10, 0, 0], chest: [-6, 0, 0] }, arms(0.4, 0.2, 0.0)),
    at(
      0.75,
      { ...kneeling(0, 1.2, 0.33), hipsTurn: [-24, 0, 0], chest: [-22, 0, 0], head: [-14, 0, 0] },
      arms(0.44, 0.18, -0.04),
      fists,
    ),
    at(
      1.3,
      { ...kneeling(0, 1.95, 0.34), hipsTurn: [-26, 0, 0], chest: [-24, 0, 0], head: [-18, 0, 0] },
      arms(0.44, 0.16, -0.06),
    ),
    at(
      1.9,
      { ...kneeling(0, 2.15, 0.35), hipsTurn: [-16, 0, 0], chest: [-16, 0, 0], head: [-10, 0, 0] },
      arms(0.4, 0.24, 0.0),
    ),
    at(
      2.1,
      { ...kneeling(0, 2.16, 0.33), hipsTurn: [4, 0, 0], chest: [8, 0, 0], head: [-8, 0, 0] },
      arms(0.26, -0.02, 0.26),
      fists,
    ),
    at(
      2.35,
      { ...kneeling(0, 2.16, 0.37), hipsTurn: [-14, 0, 0], chest: [-14, 0, 0], head: [-10, 0, 0] },
      arms(0.36, 0.26, 0.06),
      fists,
    ),
    at(
      3.4,
      { ...kneeling(0, 2.16, 0.37), hipsTurn: [-4, 0, 0], chest: [-4, 0, 0], head: [-4, 0, 0] },
      arms(0.32, 0.1, 0.16),
    ),
  ),
};

const st_female_round_win_00: Move = {
  length: 3.2,
  base: rest,
  keys: sorted(
    at(0, neutral, { looseR: 0 }),
    at(0.3, body(0.66, [8, -8, 0], [8, 0, 0], [0, 0, 0]), arms(0.24, -0.2, -0.16), fists, {
      footL: [0.1, 0, 0.02],
      footR: [-0.15, 0, -0.12],
      footTurnR: [20, -10, 0],
    }),
    at(0.4, { footR: [-0.14, 0.1, -0.26], looseR: 1, pointR: 50 }),
    at(0.5, { footR: [-0.13, 0.1, 0.2], looseR: 1, pointR: 40 }),
    at(0.62, body(0.738, [-16, 10, 2], [14, -10, 0], [-4, 0, 0]), {
      armL: [0.36, 0.12, 0.22],
      armR: [0.34, 0.05, -0.24],
      footR: [-0.1, 0.78, 0.47],
      looseR: 1,
      pointR: 40,
      footTurnL: [14, 16, 0],
    }),
    at(0.74, { footR: [-0.1, 0.8, 0.46], hips: [0, 0.738, 0] }),
    at(
      0.98,
      body(0.66, [6, 0, 0], [6, 0, 0], [-6, 0, 0]),
      { footR: [-0.15, 0, 0.1], footTurnL: [0, 14, 0], footTurnR: [0, -14, 0], looseR: 0 },
      arms(0.3, -0.1, 0.14),
    ),
    at(1.2, body(0.7, [4, 0, 4], [0, 0, -6], [0, 0, 0]), {
      armR: [0.2, -0.14, 0.18],
      armL: [0.18, -0.16, 0.2],
    }),
    at(1.45, body(0.728, [-6, 0, -6], [-8, 0, 8], [-6, -4, 6]), {
      armR: [0.22, 0.38, 0.06],
      armL: [0.14, -0.14, 0.06],
      elbowL: 90,
      gripR: 1,
    }),
    at(1.65, body(0.7, [-2, 0, -5], [-4, 0, 6], [-4, 0, 6]), { armR: [0.22, 0.26, 0.12] }),
    at(1.85, body(0.728, [-6, 0, -6], [-8, 0, 8], [-6, 0, 6]), { armR: [0.22, 0.39, 0.06] }),
    at(2.4, body(0.72, [-4, 0, -6], [-6, 0, 8], [-4, 10, 8]), { armR: [0.24, 0.36, 0.08] }),
    at(3.2, body(0.715, [0, 0, 0], [0, 0, 0], [0, 0, 0]), arms(0.22, -0.33, 0.1), { elbowL: 30 }),
  ),
};

const st_female_round_win_01: Move = {
  length: 3.2,
  base: { ...rest, footL: [0.17, 0, 0.02], footR: [-0.17, 0, 0] },
  keys: [
    at(0, neutral),
    ...[0.4, 0.75, 1.1, 1.45, 1.8, 2.15, 2.5].map((t, n) => {
      const side = n % 2 ? -1 : 1;
      return at(
        t,
        body(
          0.7,
          [0, side * 10, side * -8],
          [-4, side * -6, side * 14],
          [-2, side * 8, side * -6],
          side * 0.06,
        ),
        {
          armL: side > 0 ? [0.16, 0.3, 0.2] : [0.3, 0.02, 0.22],
          armR: side > 0 ? [0.3, 0.02, 0.22] : [0.16, 0.3, 0.2],
          elbowL: 30,
          elbowR: 30,
          gripL: 0.9,
          gripR: 0.9,
          footTurnL: side > 0 ? [0, 12, 0] : [26, 20, 0],
          footTurnR: side > 0 ? [26, -20, 0] : [0, -12, 0],
        },
      );
    }),
    at(2.85, body(0.712, [0, 0, 4], [-2, 0, -8], [0, 10, 6]), hipHands, {
      footTurnL: [0, 14, 0],
      footTurnR: [0, -14, 0],
    }),
    at(3.2, body(0.712, [0, 0, 4], [-2, 0, -7], [0, 6, 4]), hipHands),
  ],
};

const st_female_round_win_02: Move = {
  length: 3.2,
  base: rest,
  keys: sorted(
    at(0, neutral),
    ...jump({ from: 0.42, air: 0.36, high: 0.16 }),
    at(
      0.42,
      { chest: [-6, 0, 0], head: [-10, 0, 0], gripL: 0, gripR: 0, fanL: 1, fanR: 1 },
      arms(0.28, 0.34, 0.06),
    ),
    ...wave(0.6, 2.6, 'L', 0.38),
    ...wave(0.6, 2.6, 'R', 0.38),
    at(1.2, { hipsTurn: [-2, 24, 3], chest: [-6, 12, -4], head: [-12, 14, -4] }),
    at(1.9, { hipsTurn: [-2, -22, -3], chest: [-6, -12, 4], head: [-12, -14, 4] }),
    at(2.6, { hipsTurn: [0, 0, 0], chest: [-4, 0, 0], head: [-6, 0, 0] }),
    at(3.2, arms(0.22, -0.33, 0.1), { hipsTurn: [0, 0, 0], chest: [0, 0, 0], head: [0, 0, 0] }),
  ),
};

const gk_round_win_00: Move = {
  length: 3.2,
  base: rest,
  keys: [
    at(0, neutral, { hips: [0, 0.6, 0] }),
    at(0.22, body(0.54, [26, 0, 0], [18, 0, 0], [-20, 0, 0], 0), arms(0.2, -0.2, 0.26), fists),
    at(0.5, body(0.735, [-8, 0, 0], [-22, 0, 0], [-14, 0, 0], 0), armsWide, openHands, {
      footTurnL: [16, 18, 0],
      footTurnR: [16, -18, 0],
      footL: [0.22, 0, 0],
      footR: [-0.22, 0, 0],
    }),
    at(0.7, body(0.68, [-4, 0, 0], [-16, 0, 0], [-10, 0, 0], 0), armsWide, {
      footTurnL: [0, 18, 0],
      footTurnR: [0, -18, 0],
    }),
    at(1.0, body(0.7, [-4, 14, 0], [-16, 8, 0], [-10, 10, 0], 0), arms(0.45, 0.14, 0.02, 0)),
    at(1.4, body(0.69, [-4, -14, 0], [-16, -8, 0], [-10, -10, 0], 0), arms(0.45, 0.08, 0.02, 0)),
    at(1.75, body(0.61, [14, 0, 0], [12, 0, 0], [-10, 0, 0], 0), arms(0.24, -0.16, 0.26), fists),
    at(1.95, body(0.72, [-4, 0, 0], [-10, 0, 0], [-6, 0, 0], 0), arms(0.3, -0.02, 0.24), fists),
    at(2.6, body(0.705, [0, 0, 0], [-4, 0, 0], [-2, 0, 0], 0), arms(0.28, -0.1, 0.24)),
    at(3.2, body(0.705, [0, 0, 0], [0, 0, 0], [0, 0, 0], 0), arms(0.24, -0.3, 0.12)),
  ],
};

const pump = (t: number, pose: Part): MoveKey[] => [
  at(t, pose, arms(0.24, 0.18, 0.2), fists),
  at(t + 0.16, arms(0.2, -0.12, 0.22), fists),
  at(t + 0.36, arms(0.24, 0.14, 0.2), fists),
];

const gk_round_win_01: Move = {
  length: 3.2,
  base: rest,
  keys: sorted(
    at(0, neutral, { hips: [0, 0.66, 0], looseL: 0, looseR: 0 }),
    at(0.2, { hips: [0, 0.6, 0.04], hipsTurn: [16, 0, 0] }, arms(0.3, 0.1, 0.1)),
    at(0.5, { ...kneeling(0, 0.2, 0.38), hipsTurn: [4, 0, 0], chest: [6, 0, 0], head: [0, 0, 0] }),
    ...pump(0.55, { chest: [-12, 0, 0], head: [-10, 0, 0] }),
    at(0.75, { chest: [10, 0, 0], head: [4, 0, 0] }),
    ...pump(1.05, { chest: [-14, 0, 0], head: [-12, 0, 0] }),
    at(1.25, { chest: [12, 0, 0], head: [4, 0, 0] }),
    at(
      1.65,
      { ...kneeling(0, 0.2, 0.4), hipsTurn: [-12, 0, 0], chest: [-24, 0, 0], head: [-16, 0, 0] },
      arms(0.36, 0.3, 0.02),
      fists,
    ),
    at(
      2.4,
      { ...kneeling(0, 0.2, 0.4), hipsTurn: [-10, 0, 0], chest: [-20, 0, 0], head: [-14, 0, 0] },
      arms(0.38, 0.26, 0.02),
      fists,
    ),
    at(
      3.2,
      { ...kneeling(0, 0.2, 0.4), hipsTurn: [0, 0, 0], chest: [-4, 0, 0], head: [-4, 0, 0] },
      arms(0.28, -0.1, 0.2),
    ),
  ),
};

const pointing = (up: number): Part => ({
  armR: [0.14, up, 0.1],
  elbowR: 10,
  gripR: 0.8,
  wristR: [0, 0, 30],
});

const gk_round_win_02: Move = {
  length: 3.2,
  base: rest,
  keys: [
    at(0, neutral, { hips: [0, 0.64, 0] }),
    at(0.25, body(0.62, [12, 0, 0], [12, 0, 0], [8, 0, 0]), arms(0.14, -0.2, 0.26), fists),
    at(0.55, body(0.73, [-6, 0, -3], [-14, 0, 6], [-22, 0, 0]), pointing(0.45), {
      armL: [0.06, -0.12, 0.24],
      elbowL: 20,
      gripL: 0.2,
      wristL: [30, 0, 0],
    }),
    at(0.75, body(0.71, [-4, 0, -3], [-10, 0, 6], [-20, 0, 0]), pointing(0.42)),
    at(1.4, body(0.722, [-5, 0, -4], [-13, 4, 7], [-24, 0, 0]), pointing(0.45)),
    at(1.75, body(0.67, [8, 0, 0], [10, 0, 0], [10, 0, 0]), {
      armR: [0.02, 0.02, 0.26],
      elbowR: 30,
      armL: [0.12, -0.16, 0.24],
    }),
    at(2.05, body(0.725, [-6, 0, 0], [-14, 0, 0], [-18, 0, 0]), pointing(0.45), {
      armL: [0.14, 0.45, 0.1],
      elbowL: 10,
      gripL: 0.8,
    }),
    at(2.6, body(0.715, [-4, 0, 0], [-12, 0, 0], [-16, 0, 0])),
    at(3.2, body(0.71, [0, 0, 0], [0, 0, 0], [0, 0, 0]), arms(0.23, -0.32, 0.1)),
  ],
};

const gk_round_win_03: Move = {
  length: 3.2,
  base: rest,
  keys: sorted(
    at(0, neutral, { hips: [0, 0.66, 0] }),
    ...jump({ from: 0.5, air: 0.4, high: 0.26 }).slice(1),
    at(0.38, { hipsTurn: [18, 0, 0], chest: [12, 0, 0], head: [-14, 0, 0] }, arms(0.26, -0.24, -0.2), fists),
    at(0.6, { hipsTurn: [-6, 0, 0], chest: [-16, 0, 0], head: [-12, 0, 0] }, armsHigh),
    at(1.0, { hipsTurn: [8, 0, 0], chest: [4, 0, 0], head: [-10, 0, 0] }, arms(0.3, 0.26, 0.14)),
    at(1.3, { hipsTurn: [-4, 0, 0], chest: [-14, 0, 0], head: [-10, 0, 0] }, armsHigh),
    at(1.6, { hipsTurn: [-2, 10, 4], chest: [-12, 6, -6], head: [-10, 6, 0] }, arms(0.3, 0.34, 0.06)),
    at(2.0, { hipsTurn: [-2, -10, -4], chest: [-12, -6, 6], head: [-10, -6, 0] }, armsHigh),
    at(2.5, { hipsTurn: [-2, 0, 0], chest: [-10, 0, 0], head: [-8, 0, 0] }, arms(0.28, 0.36, 0.06)),
    at(3.2, { hipsTurn: [0, 0, 0], chest: [0, 0, 0], head: [0, 0, 0] }, arms(0.25, -0.28, 0.14)),
  ),
};

const player_round_lose_00: Move = {
  length: 3.4,
  base: rest,
  keys: [
    at(0, neutral),
    at(0.35, body(0.72, [-4, 0, 0], [-8, 0, 0], [-12, 0, 0]), arms(0.26, -0.12, 0.22), openHands),
    at(0.8, body(0.69, [8, 0, 3], [16, 0, -4], [16, 0, 0]), hipHands),
    at(1.2, body(0.685, [8, 4, 3], [18, 4, -4], [18, 18, 4]), hipHands),
    at(1.55, body(0.685, [8, -4, 3], [18, -4, -4], [18, -18, -4]), hipHands),
    at(1.9, body(0.685, [8, 4, 3], [18, 0, -4], [18, 14, 4]), hipHands),
    at(2.4, body(0.68, [9, 0, 3], [20, 0, -4], [22, 0, 0]), hipHands),
    at(3.4, body(0.685, [8, 0, 3], [16, 0, -4], [18, 0, 0]), hipHands),
  ],
};

const facePalm: Part = {
  armL: [-0.02, 0.27, 0.3],
  armR: [-0.02, 0.27, 0.3],
  elbowL: 10,
  elbowR: 10,
  wristL: [20, 0, 80],
  wristR: [20, 0, 80],
  gripL: 0.15,
  gripR: 0.15,
};

const player_round_lose_01: Move = {
  length: 3.4,
  base: rest,
  keys: sorted(
    at(0, neutral, { looseL: 0, looseR: 0 }),
    at(0.3, body(0.72, [-4, 0, 0], [-10, 0, 0], [-8, 0, 0]), handsOnHead),
    at(0.75, body(0.6, [10, 0, 0], [8, 0, 0], [6, 0, 0], 0, 0.02), handsOnHead),
    at(
      1.1,
      { ...kneeling(0, 0.12, 0.33), hipsTurn: [10, 0, 0], chest: [14, 0, 0], head: [14, 0, 0] },
      handsOnHead,
    ),
    at(
      1.6,
      { ...kneeling(0, 0.12, 0.27), hipsTurn: [14, 0, 0], chest: [26, 0, 0], head: [20, 0, 0] },
      arms(0.12, -0.3, 0.26),
    ),
    at(
      2.2,
      { ...kneeling(0, 0.12, 0.26), hipsTurn: [14, 0, 0], chest: [30, 0, 0], head: [24, 6, 0] },
      arms(0.12, -0.32, 0.26),
    ),
    at(
      3.4,
      { ...kneeling(0, 0.12, 0.26), hipsTurn: [14, 0, 0], chest: [28, 0, 0], head: [22, -4, 0] },
      arms(0.12, -0.31, 0.26),
    ),
  ),
};

const player_round_lose_02: Move = {
  length: 3.4,
  base: rest,
  keys: [
    at(0, neutral, { looseR: 0 }),
    at(0.35, body(0.7, [6, 0, 0], [10, 0, 0], [0, 0, 0]), facePalm),
    at(0.9, body(0.69, [6, 0, 0], [14, 0, 0], [8, 8, 0]), facePalm),
    at(1.2, body(0.7, [-2, 0, 0], [-4, 0, 0], [-14, 0, 0]), arms(0.3, -0.1, 0.2), openHands, {
      footR: [-0.15, 0, -0.03],
      footTurnR: [0, -10, 0],
    }),
    // Kicks the turf.
    at(
      1.45,
      body(0.69, [4, 0, 0], [6, 0, 0], [12, 0, 0]),
      { footR: [-0.15, 0.12, -0.28], looseR: 1, pointR: 30 },
      arms(0.28, -0.26, -0.1),
      fists,
    ),
    at(
      1.62,
      body(0.69, [-8, 0, 0], [10, 0, 0], [10, 0, 0]),
      { footR: [-0.14, 0.1, 0.34], looseR: 1, pointR: 10 },
      arms(0.26, -0.28, 0.14),
    ),
    at(
      1.95,
      body(0.69, [6, 10, 0], [12, 0, 0], [16, 0, 0]),
      { footR: [-0.15, 0, 0], footTurnR: [0, -14, 0], looseR: 0 },
      arms(0.18, -0.38, 0.06),
    ),
    at(2.5, body(0.685, [8, 12, 0], [18, 0, 0], [20, 0, 0]), arms(0.15, -0.4, 0.08)),
    at(3.4, body(0.685, [8, 12, 0], [18, 0, 0], [20, 0, 0]), arms(0.15, -0.4, 0.08)),
  ],
};

const game_win_00: Move = {
  length: 1.8,
  base: { ...rest, footL: [0.2, 0, 0], footR: [-0.2, 0, 0] },
  keys: [
    at(0, body(0.46, [34, 0, 0], [30, 0, 0], [10, 0, 0], 0), arms(0.14, -0.3, 0.26), fists, {
      kneeL: 26,
      kneeR: 26,
    }),
    at(0.45, body(0.42, [40, 0, 0], [34, 0, 0], [14, 0, 0], 0), arms(0.12, -0.28, 0.28)),
    at(0.75, body(0.74, [-6, 0, 0], [-16, 0, 0], [-10, 0, 0], 0), arms(0.3, 0.3, 0.08), fists, {
      footTurnL: [22, 16, 0],
      footTurnR: [22, -16, 0],
      kneeL: 12,
      kneeR: 12,
    }),
    at(0.95, body(0.66, [0, 0, 0], [-6, 0, 0], [-4, 0, 0], 0), armsHigh, {
      footTurnL: [0, 16, 0],
      footTurnR: [0, -16, 0],
    }),
    at(1.3, body(0.715, [-2, 0, 0], [-10, 0, 0], [-6, 0, 0], 0), armsHigh),
    at(1.8, body(0.7, [0, 0, 0], [-8, 0, 0], [-4, 0, 0], 0), armsHigh),
  ],
};

const game_win_01: Move = {
  length: 1.2,
  loop: true,
  base: {
    ...rest,
    ...fists,
    footL: [0.2, 0, 0],
    footR: [-0.2, 0, 0],
    footTurnL: [0, 16, 0],
    footTurnR: [0, -16, 0],
  },
  keys: [
    at(0, body(0.7, [0, 0, 0], [-8, 0, 0], [-4, 0, 0], 0), armsHigh),
    at(0.15, body(0.655, [2, 4, 3], [-4, 4, -4], [-2, 4, 2], 0), arms(0.26, 0.3, 0.1)),
    at(0.4, body(0.728, [-2, 4, 3], [-12, 4, -4], [-8, 8, 2], 0), armsHigh),
    at(0.75, body(0.655, [2, -4, -3], [-4, -4, 4], [-2, -4, -2], 0), arms(0.26, 0.3, 0.1)),
    at(1.0, body(0.728, [-2, -4, -3], [-12, -4, 4], [-8, -8, -2], 0), armsHigh),
  ],
};

const game_lose_00: Move = {
  length: 3,
  base: rest,
  keys: [
    at(0, neutral, { hips: [0, 0.712, 0] }),
    at(0.5, body(0.718, [-2, 0, 0], [-6, 0, 0], [-10, 0, 0], 0), arms(0.22, -0.3, 0.12)),
    at(1.1, body(0.67, [10, 0, 0], [24, 0, 0], [20, 0, 0], 0), arms(0.12, -0.42, 0.1), {
      gripL: 0.2,
      gripR: 0.2,
    }),
    at(1.7, body(0.66, [10, 0, 2], [28, 6, -2], [26, 10, 0], 0), arms(0.1, -0.42, 0.12)),
    at(2.3, body(0.66, [10, 0, -2], [28, -6, 2], [26, -10, 0], 0), arms(0.1, -0.42, 0.12)),
    at(3, body(0.655, [11, 0, 0], [30, 0, 0], [28, 0, 0], 0), arms(0.1, -0.42, 0.13)),
  ],
};

const trainning_succeed: Move = {
  length: 2.2,
  base: rest,
  keys: sorted(
    at(0, rest),
    ...jump({ from: 0.46, air: 0.46, high: 0.34, feet: 0.9 }).slice(1),
    ...jump({ from: 1.22, air: 0.36, high: 0.18 }).slice(1),
    at(0.34, { hipsTurn: [18, 0, 0], chest: [14, 0, 0], head: [-12, 0, 0] }, arms(0.26, -0.2, -0.24), fists),
    at(0.62, { hipsTurn: [-6, 0, 0], chest: [-18, 0, 0], head: [-14, 0, 0] }, arms(0.32, 0.32, 0.02)),
    at(1.02, { hipsTurn: [10, 0, 0], chest: [8, 0, 0], head: [-8, 0, 0] }, arms(0.26, -0.04, 0.24)),
    at(1.38, { hipsTurn: [-4, 0, 0], chest: [-14, 0, 0], head: [-12, 0, 0] }, armsHigh),
    at(1.72, { hipsTurn: [4, 0, 0], chest: [2, 0, 0], head: [-4, 0, 0] }, arms(0.26, 0.05, 0.22)),
    at(2.2, rest),
  ),
};

const buy_succeed: Move = {
  length: 1.8,
  base: rest,
  keys: [
    at(0, rest),
    at(0.28, body(0.7, [-4, -14, 0], [-6, -12, 0], [-6, 12, 0]), {
      armR: [0.18, 0.26, 0.2],
      gripR: 1,
      wristR: [0, 0, 0],
      elbowR: 20,
    }),
    at(0.5, body(0.63, [12, 8, 0], [14, 10, 0], [0, -10, 0]), {
      armR: [0.12, -0.2, 0.2],
      gripR: 1,
      elbowR: 10,
      armL: [0.2, -0.26, 0.16],
      gripL: 1,
    }),
    at(0.68, body(0.645, [10, 6, 0], [12, 8, 0], [-2, -8, 0]), { armR: [0.14, -0.15, 0.22] }),
    at(0.95, body(0.64, [12, 8, 0], [14, 10, 0], [0, -10, 0]), { armR: [0.12, -0.19, 0.2] }),
    at(1.35, body(0.715, [0, 0, 0], [-4, 0, 0], [-4, 0, 0]), { armR: [0.2, -0.2, 0.2] }),
    at(1.8, rest),
  ],
};

export const reactionMoves: Record<string, Move> = {
  st_round_win_00,
  st_round_win_01,
  st_round_win_02,
  st_round_win_03,
  st_female_round_win_00,
  st_female_round_win_01,
  st_female_round_win_02,
  gk_round_win_00,
  gk_round_win_01,
  gk_round_win_02,
  gk_round_win_03,
  player_round_lose_00,
  player_round_lose_01,
  player_round_lose_02,
  game_win_00,
  game_win_01,
  game_lose_00,
  trainning_succeed,
  buy_succeed,
};
