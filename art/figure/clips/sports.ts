// Celebrations taken from sports.
import type { Vec3 } from '../../tools/mesh.ts';
import type { MoveKey } from '../move.ts';
import { both } from '../pose.ts';
import { beats, celebration, celebrationTo, still, winning } from './celebration-parts.ts';
import {
  arms,
  armsDown,
  armsWide,
  at,
  body,
  fists,
  kneeling,
  only,
  openHands,
  type Part,
} from './gestures.ts';

/**
 * One hop as two keys: in the air at t - 0.14 with both feet 0.08 up, then landed at t, open with
 * the arms overhead or closed with them at the sides.
 */
const jack = (t: number, open: boolean): MoveKey[] => {
  // The airborne key puts the feet at 0.205, halfway between these two widths, so it fits hops in
  // either direction. Change it along with them.
  const out = open ? 0.3 : 0.11;
  return [
    at(t - 0.14, armsWide, {
      hips: [0, 0.8, 0],
      footL: [0.205, 0.08, 0],
      footR: [-0.205, 0.08, 0],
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

/**
 * Even hops land open and odd ones closed. The eighth, n = 7, lands closed at 0.58 + 7 * 0.32 =
 * 2.82, which leads straight into the narrow stance at 3.1. An odd number of hops would end with
 * the legs apart.
 */
export const jumping_jacks = winning(
  3.6,
  at(0.25, body(0.64, [8, 0, 0], [4, 0, 0], [-4, 0, 0]), {
    footL: [0.14, 0, 0.02],
    footR: [-0.15, 0, -0.03],
  }),
  at(0.4, { hipsTurn: still, chest: [0, 0, 0], head: [-4, 0, 0], ...openHands }),
  ...[0, 1, 2, 3, 4, 5, 6, 7].flatMap(n => jack(0.58 + n * 0.32, n % 2 === 0)),
  at(3.1, { hips: [-0.02, 0.66, 0], footL: [0.11, 0, 0], footR: [-0.11, 0, 0] }),
);

/**
 * Fists up in front of the face, the left a little ahead of the right.
 */
const guard: Part = { armL: [0.02, 0.0, 0.27], armR: [0.05, -0.02, 0.22], elbowL: 10, elbowR: 10, ...fists };

/**
 * Only the punching arm leaves the guard, and the chest turns that shoulder forward: -22 for the
 * left, 24 for the right. A punch covers t - 0.1 to t + 0.12.
 */
const jab = (t: number, side: 'L' | 'R'): MoveKey[] => [
  at(t - 0.1, guard, { chest: [8, 0, 0] }),
  at(t, { [`arm${side}`]: [0.0, 0.05, 0.45], chest: [8, side === 'L' ? -22 : 24, 0] }),
  at(t + 0.12, guard, { chest: [8, 0, 0] }),
];

/**
 * The bounce keys set hips and feet, the jabs arms and chest, so the two can overlap in time
 * without fighting over a value. The lefts at 2.0 and 2.22 meet in one guard at 2.12; any closer
 * and the second guard would cut into the first punch. The sine sways the hips once in about 10.5
 * beats.
 */
export const boxer_bounce = celebration(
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

/**
 * Lifts one knee with the opposite arm forward, then sets the foot down at t + 0.15. The last key
 * holds it there; it names nothing but this foot, because the other knee is already up by then,
 * 0.24 after this one.
 */
const highKnee = (t: number, side: 'L' | 'R'): MoveKey[] => {
  const other = side === 'L' ? 'R' : 'L';
  // Feet use signed positions, left positive and right negative, unlike the arms, which count
  // outward on both sides.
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

/**
 * The last knee goes up at 0.35 + 7 * 0.24 = 2.03 and is done by 2.33, before both feet are set at
 * 2.5. The keys are not listed in order of time: the one at 0.3 comes after the knees.
 */
export const warm_up = celebration(
  3.8,
  ...[0, 1, 2, 3, 4, 5, 6, 7].flatMap(n => highKnee(0.35 + n * 0.24, n % 2 ? 'R' : 'L')),
  at(0.3, fists, { hipsTurn: [2, 0, 0] }),
  at(2.5, body(0.7, [0, 0, 0], [0, 0, 0], [0, 0, 0]), { footL: [0.13, 0, 0], footR: [-0.13, 0, 0] }),
  ...Array.from({ length: 9 }, (_, n) => {
    // Nine keys make eight steps of 45 degrees, from 0 to a full turn, so the ninth closes the
    // circle.
    const angle = (n / 4) * Math.PI;
    // The arms start overhead at n = 0, are in front at 2, down at 4 and behind at 6. The chest
    // leans back by up to 6 degrees as they pass in front.
    return at(2.5 + n * 0.12, arms(0.24, Math.cos(angle) * 0.38, Math.sin(angle) * 0.3, 0), {
      chest: [-Math.sin(angle) * 6, 0, 0],
    });
  }),
);

const roar: Part = { ...arms(0.25, 0.04, 0.2, -20), ...fists };

/**
 * The first argument is where the figure ends up, about 1.6 ahead, and the feet at 3.55 must match
 * it. The slide slows down: 0.8 in the 0.68 seconds up to 1.3, then only 0.15 in the next 0.4.
 * From 1.7 the knees stay at 1.6 for the roar, and the left foot is planted first on the way up.
 */
export const knee_slide_roar = celebrationTo(
  { hips: [-0.04, 0.725, 1.59], footL: [0.14, 0, 1.62], footR: [-0.15, 0, 1.56] },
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
  at(0.62, { ...kneeling(0, 0.65, 0.39), hipsTurn: [-12, 50, 0] }, armsWide),
  at(
    1.3,
    { ...kneeling(0, 1.45, 0.39), hipsTurn: [-18, 20, 0], chest: [-18, 0, 0], head: [-10, 0, 0] },
    armsWide,
  ),
  at(
    1.7,
    { ...kneeling(0, 1.6, 0.37), hipsTurn: [10, 0, 0], chest: [14, 0, 0], head: [-4, 0, 0] },
    arms(0.1, -0.2, 0.26),
    fists,
  ),
  at(1.95, { ...kneeling(0, 1.6), hipsTurn: [-6, 0, 0], chest: [-8, 0, 0], head: [-16, 0, 0] }, roar),
  ...beats(2.05, 0.08, 8, side => ({ head: [-16, side * 5, 0] as Vec3, chest: [-8, side * 3, 0] as Vec3 })),
  at(2.9, { ...kneeling(0, 1.6), hipsTurn: [0, 0, 0] }, roar),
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
    armsDown,
  ),
);

/**
 * Everything here is limited to one side, so a raised arm and a lowered one can share a key
 * without overwriting each other.
 */
const flexed = (side: 'L' | 'R', high = true): Part => ({
  [`arm${side}`]: high ? [0.27, 0.17, 0.04] : [0.02, -0.12, 0.24],
  [`elbow${side}`]: high ? -22 : 50,
  ...only(side, fists, both({ wrist: [35, 0, high ? 100 : 30] })),
});

/**
 * For the kiss the arm comes in from 0.27 to 0.22 and forward to 0.12 while the head turns 44
 * degrees towards it. The right flex at 2.1 mirrors the left by flipping the sign of each turn and
 * tilt and keeping the nods.
 */
export const muscle_flex = celebration(
  3.8,
  at(0.35, body(0.66, [10, 0, 0], [12, 0, 0], [0, 0, 0]), arms(0.12, -0.26, 0.24, 50), fists),
  at(0.7, body(0.715, [-2, 24, 0], [-6, 14, -8], [0, 10, -10]), flexed('L'), flexed('R', false)),
  at(1.0, { armL: [0.25, 0.13, 0.06], head: [4, 34, -12] }),
  at(1.2, { armL: [0.27, 0.18, 0.04] }),
  // Kisses it.
  at(1.45, { armL: [0.22, 0.17, 0.12], head: [10, 44, -16] }),
  at(1.7, { armL: [0.27, 0.17, 0.04], head: [0, 10, -4] }),
  at(2.1, body(0.715, [-2, -24, 0], [-6, -14, 8], [0, -10, 10]), flexed('R'), flexed('L', false)),
  at(2.4, { armR: [0.25, 0.13, 0.06] }),
  at(2.75, body(0.69, [6, 0, 0], [10, 0, 0], [-6, 0, 0]), { ...arms(0.14, -0.18, 0.26, 70), ...fists }),
  at(3.15, { chest: [12, 0, 0], head: [-8, 0, 0] }),
);
