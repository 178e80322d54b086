// The market man's clips: he looks at his watch and straightens his clothes.
import type { Move } from '../move.ts';
import { both } from '../pose.ts';
import { withFaces } from './faces.ts';
import { arms, at, body, type Part } from './gestures.ts';

/**
 * Serves as base, first key and last key of both clips, so they start and end in the same pose and
 * can follow one another without a jump. The feet stand apart and turn outwards, 20 on the left
 * and -16 on the right.
 */
const waiting: Part = {
  ...body(0.714, [0, 0, 2], [-4, 0, -3], [2, 0, 0], -0.03),
  // His hands rest on his belly.
  ...arms(0.04, -0.3, 0.24, 34),
  ...both({ wrist: [34, 0, 30], grip: 0.25 }),
  footL: [0.15, 0, 0.02],
  footR: [-0.14, 0, -0.02],
  footTurnL: [0, 20, 0],
  footTurnR: [0, -16, 0],
};

/**
 * He looks to his left, then to his right, before the left hand comes up; its negative x carries
 * it past the middle of the body. At 3.7 arm and wrist go back to the values in waiting, but the
 * elbow repeats the 34 by hand, so change both together.
 */
const lobby_market_watch: Move = {
  length: 5,
  base: waiting,
  keys: [
    at(0, waiting),
    at(0.7, body(0.71, [0, 14, 2], [-4, 10, -3], [0, 34, 2], -0.03)),
    at(1.5, body(0.716, [0, -10, -2], [-4, -10, 3], [-2, -38, -2], -0.05)),
    // Looks at his watch again.
    at(2.2, body(0.712, [2, 0, 2], [4, 0, -3], [16, 12, 0], -0.03), {
      armL: [-0.02, -0.08, 0.26],
      elbowL: 44,
      wristL: [10, 0, -40],
      gripL: 0.8,
    }),
    at(2.7, { head: [20, 14, 4], armL: [-0.03, -0.05, 0.26] }),
    at(3.2, { head: [14, 12, 0], hips: [-0.03, 0.7, 0] }),
    at(3.7, body(0.716, [-2, 0, 2], [-8, 0, -3], [-8, 0, 8], -0.03), {
      armL: waiting.armL!,
      elbowL: 34,
      wristL: waiting.wristL,
    }),
    at(4.3, { head: [-4, -8, -4] }),
    at(5, waiting),
  ],
};

/**
 * Since x counts outward for either arm, opposite signs move both hands the same way. Side 1 gives
 * the left hand x -0.035 and y -0.08, the right one -0.005 and -0.12; side 0 puts them level.
 */
const atTie = (side: number): Part => ({
  armL: [-0.02 - side * 0.015, -0.1 + side * 0.02, 0.26],
  armR: [-0.02 + side * 0.015, -0.1 - side * 0.02, 0.26],
  ...both({ elbow: 10, wrist: [40, 0, 50], grip: 0.8 }),
});

/**
 * The hands swap height every 0.3 seconds from 1.0 to 1.6, and the head tilts along. Then they
 * grip at -0.26 and drop to -0.36 within a quarter of a second, which is the tug at the jacket.
 */
const lobby_market_tie: Move = {
  length: 5,
  base: waiting,
  keys: [
    at(0, waiting),
    at(0.7, body(0.712, [0, 0, 0], [-2, 0, 0], [-6, 0, 0], -0.03), atTie(0)),
    at(1.0, atTie(1), { head: [-10, 0, 6] }),
    at(1.3, atTie(-1), { head: [-10, 0, -6] }),
    at(1.6, atTie(1), { head: [-12, 0, 4] }),
    // Pulls the jacket straight and nods.
    at(2.2, body(0.7, [4, 0, 0], [6, 0, 0], [16, 0, 0], -0.03), {
      ...arms(0.04, -0.26, 0.24, 50),
      ...both({ grip: 0.9, wrist: [10, 0, 0] }),
    }),
    at(2.45, arms(0.06, -0.36, 0.2, 40)),
    at(3.0, body(0.722, [-4, 0, 0], [-12, 0, 0], [-2, 0, 6], -0.03), arms(0.12, -0.32, 0.16, 50)),
    at(3.7, body(0.718, [-4, 0, 0], [-10, 0, 0], [0, 12, -6], -0.03)),
    at(5, waiting),
  ],
};

export const marketMoves: Record<string, Move> = withFaces({
  lobby_market_watch,
  lobby_market_tie,
});
