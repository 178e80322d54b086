// The clips of the pairing screen: the opponent walks in, or runs away and into the goal post.
import type { Vec3 } from '../../tools/mesh.ts';
import type { Stand } from '../gait.ts';
import type { Move, MoveKey } from '../move.ts';
import { both } from '../pose.ts';
import { withFaces } from './faces.ts';
import { arms, armsDown, at, fists, hipHands, openHands, rest, sorted } from './gestures.ts';
import { walk } from './walk.ts';

/**
 * The walk, the swagger and the final pose overlap in time, so sorted has to bring their keys into
 * one order. From the stand at 0.28 on, each foot lands 0.04 before the other lifts. The last two
 * stands run to 9, far past the end at 2.4, so that the feet stay planted; they lie 0.15 to either
 * side of the path's last x, 0.47.
 */
const player_walkinto_fight: Move = {
  length: 2.4,
  base: { ...rest, ...fists },
  keys: sorted(
    ...walk(
      [
        [0, -0.04, 0],
        [0.5, 0.06, 0.52],
        [1.0, 0.17, 1.12],
        [1.5, 0.31, 1.78],
        [1.95, 0.44, 2.33],
        [2.4, 0.47, 2.48],
      ],
      [
        { side: 'R', from: 0, to: 0.22 },
        { side: 'L', from: 0, to: 0.02 },
        { side: 'L', from: 0.28, to: 0.62 },
        { side: 'R', from: 0.58, to: 0.94 },
        { side: 'L', from: 0.9, to: 1.26 },
        { side: 'R', from: 1.22, to: 1.6 },
        { side: 'L', from: 1.56, to: 9, at: [0.62, 2.42], facing: 20 },
        { side: 'R', from: 1.98, to: 9, at: [0.32, 2.4], facing: -8 },
      ],
      { height: 0.7 },
    ),
    ...[0.1, 0.45, 0.78, 1.1, 1.42, 1.75].map((t, n) => {
      // Flips with each key, so that hips and chest turn against each other around a steady 10.
      // Side 1 turns the hips to 16 and the chest to -12, with the left hand at z -0.13 and the
      // right at 0.21; side -1 swaps the hands.
      const side = n % 2 ? -1 : 1;
      return at(t, {
        hipsTurn: [2, 10 + side * 6, side * 4],
        chest: [-8, -side * 12, -side * 8],
        head: [4, side * 4, side * 4],
        armL: [0.19, -0.35, -side * 0.17 + 0.04],
        armR: [0.19, -0.35, side * 0.17 + 0.04],
        elbowL: 10,
        elbowR: 10,
      });
    }),
    at(2.15, { hipsTurn: [0, 4, 0], chest: [-12, 0, 0], head: [2, 0, 0] }, hipHands),
    at(2.4, { hipsTurn: [0, 4, 0], chest: [-10, 0, 0], head: [4, 0, 0] }, hipHands),
  ),
};

/**
 * Path, moment and fall all hang on this time. It must stay after the last path point before it,
 * at 0.7, and the fall's last offset, 0.62, must end before the fixed key at 2.1; now it ends at
 * 1.45.
 */
const crash = 0.83;
/**
 * The heading in degrees, where 0 looks along z. It matches the line from the start to atPost, so
 * moving the post means working it out again.
 */
const flight = -142;
/**
 * Sine and cosine need radians. With about -0.616 and -0.788, going ahead lowers both x and z:
 * near(atPost, 0.16, 0.3, 0.1) gives x -3.17 and z -3.62.
 */
const away = (flight * Math.PI) / 180;
/** Gives a place on the ground, from below the hips: how far ahead along the way, and how far to its left. */
const near = ([x, z]: [number, number], ahead: number, left: number, y: number): Vec3 => [
  x + Math.sin(away) * ahead + Math.cos(away) * left,
  y,
  z + Math.cos(away) * ahead - Math.sin(away) * left,
];
/**
 * Ground place of the hips, as x and z, when he hits the post. It ends the path and anchors the
 * hips and feet of the first keys after it.
 */
const atPost: [number, number] = [-2.84, -3.68];
/**
 * Lies about 0.24 behind atPost and 0.29 to the runner's right, so he falls back from the post.
 */
const lying: [number, number] = [-2.47, -3.67];

/**
 * The running steps land every 0.1 seconds and last 0.06, which leaves 0.04 in the air. The last
 * one ends at 0.76, before the crash. The return type keeps side from widening to a plain string.
 */
const flightSteps: Stand[] = [
  { side: 'L', from: 0, to: 0.16, at: [0.14, 0.02] },
  { side: 'R', from: 0, to: 0.24, at: [-0.15, -0.03] },
  ...[0.3, 0.4, 0.5, 0.6, 0.7].map(
    (from, n): Stand => ({ side: n % 2 ? 'R' : 'L', from, to: from + 0.06, facing: flight }),
  ),
];

/**
 * The filter drops the walk's keys from 0.82 on, because from the crash the hips and feet are
 * placed by hand. The hips then sink from 0.7 to 0.17 while their tilt goes from -2 to -90, which
 * lays him on his back.
 */
const player_run_away: Move = {
  length: 2.1,
  moments: [crash],
  base: { ...rest, ...openHands },
  keys: sorted(
    ...walk(
      [
        [0, -0.04, 0],
        [0.14, -0.02, 0.03],
        [0.3, -0.42, -0.55],
        [0.5, -1.3, -1.7],
        [0.7, -2.25, -2.92],
        [crash, ...atPost],
      ],
      flightSteps,
      { height: 0.69, lift: 0.2, bob: -0.02 },
    ).filter(key => key.t < crash - 0.01),
    // Is startled, throws up the hands and turns round.
    at(0, { hipsTurn: [0, 0, 0], head: [0, 0, 0] }, armsDown),
    at(0.12, { hipsTurn: [-10, 0, 0], chest: [-10, 0, 0], head: [-6, 0, 0] }, arms(0.3, 0.2, 0.16)),
    at(0.3, { hipsTurn: [12, flight + 20, 0], chest: [6, 0, 0] }, arms(0.3, 0.3, 0.0)),
    ...[0.36, 0.46, 0.56, 0.66].map((t, n): MoveKey => {
      // The four keys fall on the moments when a running foot lifts. The head swings 24 to either
      // side, while both raised hands go between 0.38 and 0.46 together.
      const side = n % 2 ? -1 : 1;
      return at(
        t,
        { hipsTurn: [14, flight, side * 6], chest: [4, side * 8, 0], head: [-8, side * 24, 0] },
        arms(0.2, 0.42 - 0.04 * side, 0.02 * side),
      );
    }),
    // Runs into the post.
    at(
      crash,
      {
        hips: [atPost[0], 0.7, atPost[1]],
        hipsTurn: [-2, flight, 0],
        chest: [-4, 0, 0],
        head: [-10, 0, 0],
        footL: near(atPost, 0.16, 0.3, 0.1),
        footR: near(atPost, 0.18, -0.28, 0.04),
        ...both({ loose: 1, point: 10 }),
      },
      arms(0.34, 0.16, 0.26),
    ),
    at(
      crash + 0.1,
      { hips: [atPost[0] + 0.02, 0.67, atPost[1] + 0.02], hipsTurn: [-6, flight, 0], head: [14, 0, 10] },
      arms(0.34, 0.1, 0.3),
    ),
    at(
      crash + 0.28,
      {
        hips: [atPost[0] + 0.14, 0.52, atPost[1] + 0.03],
        hipsTurn: [-44, flight, 4],
        chest: [10, 0, 0],
        footL: near(atPost, 0.24, 0.2, 0.02),
        footR: near(atPost, 0.24, -0.2, 0.02),
      },
      arms(0.36, 0.2, 0.2),
    ),
    at(
      crash + 0.46,
      {
        hips: [lying[0] - 0.04, 0.2, lying[1]],
        hipsTurn: [-84, flight, 0],
        chest: [6, 0, 0],
        head: [16, 0, 0],
        footL: near(lying, 0.5, 0.2, 0.32),
        footR: near(lying, 0.52, -0.18, 0.26),
        pointL: 30,
        pointR: 30,
      },
      arms(0.42, 0.1, 0.1),
    ),
    at(
      crash + 0.62,
      {
        hips: [lying[0], 0.17, lying[1]],
        hipsTurn: [-90, flight, 0],
        head: [10, 0, -8],
        footL: near(lying, 0.52, 0.22, 0.0),
        footR: near(lying, 0.53, -0.2, 0.0),
      },
      arms(0.45, 0.04, -0.02),
    ),
    at(
      2.1,
      {
        hips: [lying[0], 0.17, lying[1]],
        hipsTurn: [-90, flight, 0],
        chest: [2, 0, 0],
        head: [8, 0, 14],
        footL: near(lying, 0.52, 0.24, 0.0),
        footR: near(lying, 0.53, -0.22, 0.0),
      },
      arms(0.45, 0.02, -0.04),
    ),
  ),
};

export const pairingMoves: Record<string, Move> = withFaces({ player_walkinto_fight, player_run_away });
