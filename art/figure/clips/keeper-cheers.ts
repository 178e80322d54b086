// The keeper after a save.
import type { Move, MoveKey } from '../move.ts';
import { both } from '../pose.ts';
import {
  arms,
  armsDown,
  armsHigh,
  at,
  body,
  fists,
  jump,
  kneeling,
  neutral,
  only,
  openHands,
  type Part,
  pointing,
  rest,
  sorted,
} from './gestures.ts';

/**
 * Starts low, with the hips at 0.6, and not at rest as the celebrations do, since he comes out of
 * a save. The keys are not passed through `sorted`, so they have to be written in order of time.
 * The feet go out to 0.22 at 0.5, and no later key moves them: he keeps the wide stance to the
 * end. The poses at 1.0 and 1.4 turn the same amount to either side.
 */
export const gk_round_win_00: Move = {
  length: 3.2,
  base: rest,
  keys: [
    at(0, neutral, { hips: [0, 0.6, 0] }),
    at(0.22, body(0.54, [26, 0, 0], [18, 0, 0], [-20, 0, 0], 0), arms(0.2, -0.2, 0.26), fists),
    at(
      0.5,
      body(0.735, [-8, 0, 0], [-22, 0, 0], [-14, 0, 0], 0),
      arms(0.42, 0.2, 0.1, 0),
      openHands,
      both({ wrist: [-10, 0, 90] }),
      {
        footTurnL: [16, 18, 0],
        footTurnR: [16, -18, 0],
        footL: [0.22, 0, 0],
        footR: [-0.22, 0, 0],
      },
    ),
    at(0.7, body(0.68, [-4, 0, 0], [-16, 0, 0], [-10, 0, 0], 0), arms(0.43, 0.17, 0.1, 0), {
      footTurnL: [0, 18, 0],
      footTurnR: [0, -18, 0],
    }),
    at(1.0, body(0.7, [-4, 14, 0], [-16, 8, 0], [-10, 10, 0], 0), arms(0.42, 0.22, 0.06, 0)),
    at(1.4, body(0.69, [-4, -14, 0], [-16, -8, 0], [-10, -10, 0], 0), arms(0.42, 0.2, 0.06, 0), openHands),
    at(1.75, body(0.61, [14, 0, 0], [12, 0, 0], [-10, 0, 0], 0), arms(0.24, -0.16, 0.26), fists),
    at(1.95, body(0.72, [-4, 0, 0], [-10, 0, 0], [-6, 0, 0], 0), arms(0.25, 0.16, 0.16, -20), fists),
    at(2.6, body(0.705, [0, 0, 0], [-4, 0, 0], [-2, 0, 0], 0), arms(0.25, 0.13, 0.17, -20)),
    at(3.2, body(0.705, [0, 0, 0], [0, 0, 0], [0, 0, 0], 0), armsDown),
  ],
};

/**
 * Fists up at t, pulled down 0.36 within 0.16 seconds, then half way up again. The trunk pose goes
 * into the first key alone. The caller bends the chest forward with a key of its own at t + 0.2,
 * just after the fists have come down.
 */
const pump = (t: number, pose: Part): MoveKey[] => [
  at(t, pose, arms(0.26, 0.24, 0.18, -10), fists),
  at(t + 0.16, arms(0.16, -0.12, 0.22, -20), fists),
  at(t + 0.36, arms(0.24, 0.1, 0.22, -15), fists),
];

/**
 * `sorted` is needed because the pumps overlap the keys for the chest: the first has keys at 0.55,
 * 0.71 and 0.91, with a chest key at 0.75 between them. Each kneeling pose has the same x and z, 0
 * and 0.2, so the feet do not slide over the turf. The hips alone change, from 0.39 to 0.41 as he
 * straightens up. He stays on his knees when the clip ends.
 */
export const gk_round_win_01: Move = {
  length: 3.2,
  base: rest,
  keys: sorted(
    at(0, neutral, { hips: [0, 0.66, 0], looseL: 0, looseR: 0 }),
    at(0.2, { hips: [0, 0.6, 0.04], hipsTurn: [16, 0, 0] }, arms(0.3, 0.1, 0.1)),
    at(0.5, { ...kneeling(0, 0.2, 0.39), hipsTurn: [4, 0, 0], chest: [6, 0, 0], head: [0, 0, 0] }),
    ...pump(0.55, { chest: [-12, 0, 0], head: [-10, 0, 0] }),
    at(0.75, { chest: [10, 0, 0], head: [4, 0, 0] }),
    ...pump(1.05, { chest: [-14, 0, 0], head: [-12, 0, 0] }),
    at(1.25, { chest: [12, 0, 0], head: [4, 0, 0] }),
    at(1.65, { ...kneeling(0, 0.2), hipsTurn: [-12, 0, 0], chest: [-24, 0, 0], head: [-16, 0, 0] }, armsHigh),
    at(
      2.4,
      { ...kneeling(0, 0.2), hipsTurn: [-10, 0, 0], chest: [-20, 0, 0], head: [-14, 0, 0] },
      arms(0.31, 0.39, 0.07, 0),
    ),
    at(
      3.2,
      { ...kneeling(0, 0.2), hipsTurn: [0, 0, 0], chest: [-4, 0, 0], head: [-4, 0, 0] },
      arms(0.2, -0.06, 0.22, -20),
    ),
  ),
};

/**
 * `only` keeps the right side, which leaves the left arm to the calling key. The parts merge in
 * order, so the wrist given last counts. `up` is the height above the shoulder: 0.45 at full
 * stretch, 0.42 where the arm settles a little.
 */
const skyward = (up: number): Part =>
  only('R', arms(0.22, up, 0.12, 0), pointing, both({ wrist: [0, 0, 60] }));

/**
 * The right arm points up three times in a row at slightly different heights, so the long hold
 * does not freeze. Both arms sink at 1.75 to take a swing, and at 2.05 the left joins in with the
 * values of armsHigh. These keys are not sorted either, and a new one has to go in at its time.
 */
export const gk_round_win_02: Move = {
  length: 3.2,
  base: rest,
  keys: [
    at(0, neutral, { hips: [0, 0.64, 0] }),
    at(0.25, body(0.62, [12, 0, 0], [12, 0, 0], [8, 0, 0]), arms(0.14, -0.2, 0.26), fists),
    at(0.55, body(0.73, [-6, 0, -3], [-14, 0, 6], [-22, 0, 0]), skyward(0.45), {
      armL: [0.06, -0.12, 0.24],
      elbowL: 20,
      gripL: 0.2,
      wristL: [30, 0, 0],
    }),
    at(0.75, body(0.71, [-4, 0, -3], [-10, 0, 6], [-20, 0, 0]), skyward(0.42)),
    at(1.4, body(0.722, [-5, 0, -4], [-13, 4, 7], [-24, 0, 0]), skyward(0.45)),
    at(1.75, body(0.67, [8, 0, 0], [10, 0, 0], [10, 0, 0]), {
      armR: [0.02, 0.02, 0.26],
      elbowR: 30,
      armL: [0.12, -0.16, 0.24],
    }),
    at(2.05, body(0.725, [-6, 0, 0], [-14, 0, 0], [-18, 0, 0]), skyward(0.45), {
      ...only('L', armsHigh, pointing),
    }),
    at(2.7, body(0.715, [-4, 0, 0], [-12, 0, 0], [-16, 0, 0]), arms(0.27, 0.43, 0.1, 0)),
    at(3.2, body(0.71, [0, 0, 0], [0, 0, 0], [0, 0, 0]), armsDown),
  ],
};

/**
 * slice(1) drops the jump's standing key at 0.2. He starts crouched at 0.66, and that key would
 * lift him to 0.71 just before the squat. The leap leaves the ground at 0.5, has the hips at 0.995
 * at 0.7 and lands at 0.9. The arms are back at 0.38 for the swing and high from 0.6. They give
 * way at 1.0, when the hips are lowest after landing. Jump's keys and these interleave, hence
 * `sorted`.
 */
export const gk_round_win_03: Move = {
  length: 3.2,
  base: rest,
  keys: sorted(
    at(0, neutral, { hips: [0, 0.66, 0] }),
    ...jump({ from: 0.5, air: 0.4, high: 0.26 }).slice(1),
    at(0.38, { hipsTurn: [18, 0, 0], chest: [12, 0, 0], head: [-14, 0, 0] }, arms(0.26, -0.24, -0.2), fists),
    at(0.6, { hipsTurn: [-6, 0, 0], chest: [-16, 0, 0], head: [-12, 0, 0] }, armsHigh),
    at(1.0, { hipsTurn: [8, 0, 0], chest: [4, 0, 0], head: [-10, 0, 0] }, arms(0.26, 0.2, 0.16, -10)),
    at(1.3, { hipsTurn: [-4, 0, 0], chest: [-14, 0, 0], head: [-10, 0, 0] }, armsHigh),
    at(1.6, { hipsTurn: [-2, 10, 4], chest: [-12, 6, -6], head: [-10, 6, 0] }, arms(0.31, 0.36, 0.1, 0)),
    at(2.0, { hipsTurn: [-2, -10, -4], chest: [-12, -6, 6], head: [-10, -6, 0] }, armsHigh),
    at(2.75, { hipsTurn: [-2, 0, 0], chest: [-10, 0, 0], head: [-8, 0, 0] }, arms(0.29, 0.41, 0.08, 0)),
    at(3.2, { hipsTurn: [0, 0, 0], chest: [0, 0, 0], head: [0, 0, 0] }, armsDown),
  ),
};
