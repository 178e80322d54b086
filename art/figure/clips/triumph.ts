// Clips for whoever won a match, passed a training or got a new item.
import type { Move } from '../move.ts';
import { arms, armsHigh, at, body, fists, jump, rest, sorted } from './gestures.ts';

/**
 * A crouch that sinks from 0.5 to 0.44, springs to 0.74 and settles. The feet keep their places
 * from the base; just their turns change. The last key has the hips height, the turns and the arms
 * of the first key of `game_win_01`, so change both together.
 */
export const game_win_00: Move = {
  length: 1.8,
  base: { ...rest, footL: [0.2, 0, 0], footR: [-0.2, 0, 0] },
  keys: [
    at(0, body(0.5, [22, 0, 0], [22, 0, 0], [-16, 0, 0], 0), arms(0.1, -0.14, 0.24, -10), fists, {
      kneeL: 26,
      kneeR: 26,
    }),
    at(0.45, body(0.44, [26, 0, 0], [28, 0, 0], [-20, 0, 0], 0), arms(0.1, -0.18, 0.2, -10)),
    at(0.75, body(0.74, [-6, 0, 0], [-16, 0, 0], [-10, 0, 0], 0), armsHigh, {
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

/**
 * The second half mirrors the first: the keys at 0.75 and 1.0 repeat those at 0.15 and 0.4 with
 * the sideways turns negated and the arms swapped. No key stands at 1.2, so the last 0.2 s are
 * left for the way back to the first key.
 */
export const game_win_01: Move = {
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
    at(0.15, body(0.655, [2, 4, 3], [-4, 4, -4], [-2, 4, 2], 0), {
      armL: [0.26, 0.2, 0.14],
      armR: [0.29, 0.36, 0.1],
    }),
    at(0.4, body(0.728, [-2, 4, 3], [-12, 4, -4], [-8, 8, 2], 0), armsHigh),
    at(0.75, body(0.655, [2, -4, -3], [-4, -4, 4], [-2, -4, -2], 0), {
      armL: [0.29, 0.36, 0.1],
      armR: [0.26, 0.2, 0.14],
    }),
    at(1.0, body(0.728, [-2, -4, -3], [-12, -4, 4], [-8, -8, -2], 0), armsHigh),
  ],
};

/**
 * Two jumps, the second one lower, with the upper body keyed apart from them; that is why the list
 * goes through `sorted`. `slice(1)` leaves out the first key of each jump, as the clip sets its
 * own start. The trunk bends forward at 0.34, 1.02 and 1.72 and back at 0.62 and 1.38.
 */
export const trainning_succeed: Move = {
  length: 2.2,
  base: rest,
  keys: sorted(
    at(0, rest),
    ...jump({ from: 0.46, air: 0.46, high: 0.34, feet: 0.9 }).slice(1),
    ...jump({ from: 1.22, air: 0.36, high: 0.18 }).slice(1),
    at(0.34, { hipsTurn: [18, 0, 0], chest: [14, 0, 0], head: [-12, 0, 0] }, arms(0.26, -0.2, -0.24), fists),
    at(0.62, { hipsTurn: [-6, 0, 0], chest: [-18, 0, 0], head: [-14, 0, 0] }, arms(0.32, 0.39, 0.04, 0)),
    at(1.02, { hipsTurn: [10, 0, 0], chest: [8, 0, 0], head: [-8, 0, 0] }, arms(0.2, -0.04, 0.24, -15)),
    at(1.38, { hipsTurn: [-4, 0, 0], chest: [-14, 0, 0], head: [-12, 0, 0] }, armsHigh),
    at(1.72, { hipsTurn: [4, 0, 0], chest: [2, 0, 0], head: [-4, 0, 0] }, arms(0.24, 0.12, 0.2, -15)),
    at(2.2, rest),
  ),
};

/**
 * The right fist goes up to 0.28, is pulled down to -0.14 while the hips drop from 0.7 to 0.63,
 * and then pumps twice more, smaller. It starts and ends in `rest`.
 */
export const buy_succeed: Move = {
  length: 1.8,
  base: rest,
  keys: [
    at(0, rest),
    at(0.28, body(0.7, [-4, -14, 0], [-6, -12, 0], [-6, 12, 0]), {
      armR: [0.24, 0.28, 0.2],
      gripR: 1,
      wristR: [0, 0, 0],
      elbowR: 20,
    }),
    at(0.5, body(0.63, [12, 8, 0], [14, 10, 0], [0, -10, 0]), {
      armR: [0.1, -0.14, 0.2],
      gripR: 1,
      wristR: [20, 0, 100],
      elbowR: -20,
      armL: [0.2, -0.26, 0.16],
      gripL: 1,
    }),
    at(0.68, body(0.645, [10, 6, 0], [12, 8, 0], [-2, -8, 0]), { armR: [0.11, -0.08, 0.23] }),
    at(0.95, body(0.64, [12, 8, 0], [14, 10, 0], [0, -10, 0]), { armR: [0.1, -0.13, 0.2] }),
    at(1.35, body(0.715, [0, 0, 0], [-4, 0, 0], [-4, 0, 0]), { armR: [0.2, -0.2, 0.2] }),
    at(1.8, rest),
  ],
};
