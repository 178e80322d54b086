// Celebrations that are dances, or that act something out.
import type { Vec3 } from '../../tools/mesh.ts';
import { palmsTo } from '../hands.ts';
import type { MoveKey } from '../move.ts';
import { both } from '../pose.ts';
import { beats, celebration, celebrationTo, crisp, still, winning } from './celebration-parts.ts';
import { arms, armsWide, at, body, fists, openHands, type Part } from './gestures.ts';
import { walk } from './walk.ts';

/**
 * A point of the walking path: time, x, z. The clock is shifted by 0.3, so he sets off after the
 * arms have spread.
 */
const circle = (t: number): [number, number, number] => {
  // At 2.5 radians a second the circle closes after 2π / 2.5 = 2.513 seconds, which is why the
  // airplane's list of times ends there.
  const angle = t * 2.5;
  // 1 - cos begins at 0, so the path starts and ends at x -0.04, where the rest pose has its hips.
  // The middle is at x 0.28 and the radius is 0.32: half way round, x is 0.6 and z is 0.
  return [0.3 + t, -0.04 + (1 - Math.cos(angle)) * 0.32, Math.sin(angle) * 0.32];
};

/**
 * The body turns by 143 degrees a second, which is the circle's 2.5 radians, so he keeps facing
 * along the path. The steps last 0.18 but begin 0.22 apart, which leaves 0.04 between them, as in
 * a run. The end has a yaw of 360 because the rest pose's 5 would turn him all the way back.
 */
export const airplane = celebrationTo(
  { hipsTurn: [2, 360, 2] },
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
);

/** Joints that jerk from stop to stop. */
const stops = (times: number[], poses: Part[]): MoveKey[] =>
  times.flatMap((t, n) => [at(t, poses[n]), at(t + 0.19, poses[n])]);
/**
 * The hand 0.16 above the shoulder or 0.22 below it. The robot asks for opposite values left and
 * right, and swaps them at each stop.
 */
const cubit = (up: boolean): Part['armL'] => (up ? [0.2, 0.16, 0.2] : [0.2, -0.22, 0.2]);

/**
 * Stops come every 0.32 and `stops` holds each for 0.19, so 0.13 remains for the jerk. The
 * remainders by 3, 4 and 5 keep dip, turn and bow out of step with each other: n = 4 gives hips at
 * 0.65, no turn, a bow of 30, head at -35 and the left arm up. Times and poses are paired by
 * index, so both lists need the same length.
 */
export const robot = crisp(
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
      ...both({ elbow: 0, wrist: still, grip: 0 }),
    })),
  ),
);

/**
 * The flap is mostly in the elbow. From -0.04 to -0.2 it goes from 51.6 to 10, while the hand
 * sinks by just 0.032.
 */
const wing = (up: number): Part => ({
  ...arms(0.12, -0.1 + up * 0.2, 0.17, 62 + up * 260),
  ...both({ wrist: [70, 0, 0], grip: 0.6 }),
});

/**
 * Each beat flips wings, hips and head. n >> 2 counts groups of four beats, so he changes side and
 * turn after every fourth one.
 */
export const chicken_dance = celebration(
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

/**
 * Even beats hold the palms apart, odd ones bring them past the shoulders' inner side to meet. n %
 * 4 < 2 covers one such pair, so the sway changes once per clap and not on every beat.
 */
export const glove_clap = crisp(
  3.2,
  ...beats(0.35, 0.2, 12, (side, n) => ({
    ...palmsTo(side > 0 ? arms(0.14, 0.02, 0.33, 0) : arms(-0.125, 0.0, 0.37, 10), {
      fingers: [0, 1, 0.4],
      palm: [-1, 0, 0],
    }),
    ...body(
      side > 0 ? 0.69 : 0.72,
      [0, n % 4 < 2 ? 8 : -8, 0],
      [-8, 0, n % 4 < 2 ? 5 : -5],
      [-10, n % 4 < 2 ? 10 : -10, 0],
    ),
    gripL: 0,
    gripR: 0,
  })),
);

/**
 * A hand on a circle of radius 0.4 beside the shoulder: 0 is ahead, [0.18, 0, 0.44], and 90 is up,
 * [0.18, 0.4, 0.04].
 */
const stroke = (turn: number): Vec3 => {
  const angle = (turn * Math.PI) / 180;
  return [0.18, Math.sin(angle) * 0.4, Math.cos(angle) * 0.4 + 0.04];
};

/**
 * Keys every 0.125 seconds make one stroke a second. The last, n = 22, falls on 3.15, before he
 * rises at 3.35.
 */
export const swimming = celebration(
  3.8,
  at(0.4, body(0.62, [50, 0, 0], [16, 0, 0], [-44, 0, 0], -0.02, -0.1), { kneeL: 14, kneeR: 14 }),
  ...Array.from({ length: 23 }, (_, n) => {
    // Eight keys to a circle. Wider steps would cut its corners, as the hands pass from key to
    // key.
    const turn = n * 45;
    // The turn is negated so that the hands go from above to ahead and then down. The arms are 180
    // degrees apart, and chest and head roll with the same sine.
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

/**
 * The turns cancel out: 34 for the hips, -50 for the chest and 16 for the head, so the face stays
 * to the front. The sine lowers the hips from 0.66 to about 0.54 in the middle and back. Its 11 is
 * the number of beats less one and has to change with the 12.
 */
export const twist = winning(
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
