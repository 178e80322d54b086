// Clips for whoever lost a kick or the match. Back and shoulders show it, so that the face stays in view.
import { palmsTo } from '../hands.ts';
import type { Move } from '../move.ts';
import { both, type Pose } from '../pose.ts';
import {
  arms,
  armsDown,
  at,
  body,
  fists,
  handsOnHead,
  hipHands,
  kneeling,
  neutral,
  only,
  type Part,
  rest,
} from './gestures.ts';

/** Hips tucked under a round back, the head hanging to one side. */
const slumped = (aside: number, turn = 0, x = -0.02): Part => ({
  ...body(0.705, [-5, 0, 0], [27, turn * 0.3, aside * 0.4], [-4, turn, aside], x, -0.02),
  ...both({ shrug: -6 }),
});

/**
 * A deep breath in: the chest opens backwards and the shoulders rise to 18. The slump that follows
 * drops them to -6, and that contrast makes the sigh readable.
 */
const sighing: Part = { ...body(0.73, [0, 0, 0], [-10, 0, 0], [-6, 0, 0]), ...both({ shrug: 18 }) };

/** Arms that hang from a bent back, and so point a little forward from it. */
const limp: Part = { ...arms(0.13, -0.39, 0.2, -10), ...both({ grip: 0.2, fan: 0, wrist: [8, 0, 0] }) };

/** Open palms turned up. */
const pleading = (up: number): Part =>
  palmsTo(
    { ...arms(0.27, up, 0.22, -24), ...both({ grip: 0.15, fan: 1 }) },
    { fingers: [0.7, 0.3, 0.6], palm: [0, 1, 0] },
  );

/**
 * The head shakes through turns of 22, -22 and 16, and the chest follows with 0.3 of each, about
 * 6.6 degrees at the widest. It then sinks aside to -16 and stays there. The hands keep to the
 * hips from 0.92, and the last key repeats them.
 */
export const player_round_lose_00: Move = {
  length: 3.4,
  base: rest,
  keys: [
    at(0, neutral),
    at(0.28, sighing, pleading(-0.1)),
    at(0.62, sighing, pleading(-0.13)),
    at(0.92, slumped(-6), hipHands),
    at(1.25, slumped(-4, 22)),
    at(1.55, slumped(-8, -22)),
    at(1.85, slumped(-4, 16)),
    at(2.25, slumped(-14, -8)),
    at(3.4, slumped(-16, -10), hipHands),
  ],
};

/**
 * The chest leans with the head by 0.4 of its tilt: 13 degrees aside gives 5.2. The turns come
 * after the kneeling spread, so they replace any that it brings.
 */
const onKnees = (y: number, nod: number, head: Pose['head']): Part => ({
  ...kneeling(0, 0.12, y),
  hipsTurn: [-3, 0, 0],
  chest: [nod, 0, head[2] * 0.4],
  head,
});

/**
 * The key at 0.5 puts the feet back at their resting place, which leaves the drop to the knees
 * just the 0.28 seconds up to 0.78. Without it the feet would creep away while the hands are still
 * on the head. On the knees the body first rises to 0.41 to plead, then folds to 0.395 with the
 * chest at 26.
 */
export const player_round_lose_01: Move = {
  length: 3.4,
  base: rest,
  keys: [
    at(0, neutral, both({ loose: 0 })),
    at(0.28, body(0.73, [-3, 0, 0], [-12, 0, 0], [-6, 0, 0]), handsOnHead),
    at(
      0.5,
      body(0.71, [-3, 0, 0], [-8, 0, 0], [-4, 0, 0]),
      { footL: rest.footL, footR: rest.footR },
      both({ loose: 0 }),
    ),
    at(0.78, onKnees(0.385, 16, [0, 0, 0]), handsOnHead),
    at(1.05, onKnees(0.41, -12, [-10, 0, 0]), pleading(0.04), both({ shrug: 14 })),
    at(1.65, onKnees(0.41, -14, [-10, 0, -6]), pleading(0), both({ shrug: 16 })),
    at(2, onKnees(0.395, 26, [-4, 6, 13]), limp, both({ shrug: -6 })),
    at(2.7, onKnees(0.4, 21, [-2, 10, 14])),
    at(3.4, onKnees(0.395, 26, [-4, 8, 16]), limp),
  ],
};

/**
 * The palm is worked out for both arms and then cut down to the right one, so that a key can pose
 * the left arm freely. The fingers point inward and the palm faces back to the brow.
 */
const handOnBrow = only(
  'R',
  palmsTo(
    { ...arms(0.07, 0.3, 0.27, 10), ...both({ grip: 0.15, fan: 0.6 }) },
    { fingers: [-0.8, 0.6, 0.1], palm: [-0.35, -0.2, -1] },
  ),
);

/**
 * The key at 1.2 sets the right foot down again, so the kick starts from the ground. The foot goes
 * back to -0.3 and is through at 0.38 only 0.16 seconds later, while the weight stays over the
 * left leg. Arms and chest swing against the leg, and the foot is planted again at 1.95.
 */
export const player_round_lose_02: Move = {
  length: 3.4,
  base: rest,
  keys: [
    at(0, neutral, { looseR: 0 }),
    at(0.3, body(0.725, [-2, 0, 0], [-10, 0, 0], [-6, 0, 4]), handOnBrow, only('L', armsDown)),
    at(0.6, body(0.71, [-4, 0, 0], [16, 0, 0], [0, 12, 8])),
    at(0.95, body(0.71, [-4, 0, 0], [18, 0, 0], [0, -10, 8]), handOnBrow),
    at(1.2, body(0.72, [0, 0, 0], [-6, 0, 0], [-4, 0, 0], 0.04), arms(0.24, -0.12, 0.2, -20), fists, {
      footR: rest.footR,
      footTurnR: rest.footTurnR,
      looseR: 0,
    }),
    // Kicks the turf.
    at(1.42, body(0.7, [10, -10, 0], [-4, 12, 0], [10, 0, 0], 0.06), {
      footR: [-0.15, 0.16, -0.3],
      looseR: 1,
      pointR: 30,
      armL: [0.2, -0.3, -0.18],
      armR: [0.2, -0.26, 0.2],
    }),
    at(1.58, body(0.7, [-12, 12, 0], [24, -14, 0], [2, 0, 0], 0.06), {
      footR: [-0.14, 0.16, 0.38],
      looseR: 1,
      pointR: 10,
      armL: [0.2, -0.26, 0.24],
      armR: [0.22, -0.3, -0.16],
    }),
    at(1.95, slumped(8, 10), limp, { footR: [-0.13, 0, 0], footTurnR: [0, -14, 0], looseR: 0 }),
    at(2.5, slumped(14, 18)),
    at(3.4, slumped(15, 20), limp),
  ],
};

/**
 * The hips entries follow sighing and limp because they have to win over the positions from body.
 * At 1.05 they sink to 0.68, below the 0.705 of slumped, so the body drops and then recovers a
 * little. Passing 0 as the last argument of slumped keeps the hips in the middle instead of at
 * -0.02.
 */
export const game_lose_00: Move = {
  length: 3,
  base: rest,
  keys: [
    at(0, neutral),
    at(0.5, sighing, { hips: [0, 0.73, 0] }, pleading(-0.22)),
    at(0.7, sighing, { hips: [0, 0.73, 0] }, pleading(-0.22)),
    at(1.05, slumped(4, 0, 0), limp, { hips: [0, 0.68, -0.02] }),
    at(1.55, slumped(8, 16, 0)),
    at(2.05, slumped(2, -14, 0)),
    at(2.5, slumped(14, 8, 0)),
    at(3, slumped(16, 10, 0), limp),
  ],
};
