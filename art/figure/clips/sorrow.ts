// Whoever lost the kick, and whoever lost the match.
import { palmsTo } from '../hands.ts';
import type { Move } from '../move.ts';
import { both } from '../pose.ts';
import {
  arms,
  at,
  body,
  fists,
  handsOnHead,
  hipHands,
  kneeling,
  neutral,
  openHands,
  type Part,
  rest,
  sorted,
} from './gestures.ts';

export const player_round_lose_00: Move = {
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

const facePalm: Part = palmsTo(both({ arm: [-0.02, 0.27, 0.3], elbow: 10, grip: 0.15 }), {
  fingers: [-0.3, 1, 0],
  palm: [0, 0, -1],
});

export const player_round_lose_01: Move = {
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

export const player_round_lose_02: Move = {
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

export const game_lose_00: Move = {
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
