// The shooter after a goal.
import { palmsTo } from '../hands.ts';
import type { Move } from '../move.ts';
import { both } from '../pose.ts';
import {
  arms,
  armsDown,
  at,
  body,
  fists,
  handsOnHead,
  hipHands,
  jump,
  kneeling,
  neutral,
  only,
  type Part,
  rest,
  sorted,
  wave,
} from './gestures.ts';
import { steps, walk } from './walk.ts';

/**
 * The arms are placed first, because palmsTo turns the hands of a given pose. Its two directions
 * stand nearly square to each other, so change them as a pair. Only the right side is kept, which
 * leaves the left arm free for the clip's own values.
 */
const salute: Part = only(
  'R',
  palmsTo(
    { ...arms(0.14, 0.28, 0.25, 30), ...both({ grip: 0, fan: 0 }) },
    { fingers: [-0.85, 0.5, 0.05], palm: [-0.3, -0.6, 0.6] },
  ),
);

/**
 * Each burst upwards is prepared by a dip: the hips go down to 0.63 before the hands fly to the
 * head, and from 0.6 to 0.728 in 0.2 seconds before the fists go up. In between the head shakes
 * from 18 to -20 to 16. The keys at 1.0 and 1.3 name no arms, as the hands are on the head both
 * before and after. The list is already in time order and needs no sorted.
 */
export const st_round_win_00: Move = {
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
    at(2.05, body(0.728, [-8, 0, 0], [-16, 0, 0], [-8, 0, 0]), arms(0.3, 0.41, 0.06, 0), fists),
    at(2.9, body(0.715, [-4, 0, 0], [-10, 0, 0], [-4, 0, 0]), arms(0.3, 0.38, 0.1, 0)),
    at(3.4, body(0.71, [0, 0, 0], [-2, 0, 0], [0, 0, 0]), armsDown),
  ],
};

/**
 * The left arm is raised at 0.45, just before the wave takes it over from 0.55 to 2.75. The keys
 * in that span move only the right arm, so that they don't disturb the wave. That arm swings back
 * and forth as the hips tilt between 4 and -4. The path holds still until 0.3, so he turns to the
 * crowd's side with the first step.
 */
export const st_round_win_01: Move = {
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
      armL: [0.16, -0.395, 0.08],
      armR: [0.16, -0.395, 0.06],
    }),
    at(0.45, { chest: [-4, 10, -4], head: [-4, 12, -4], armL: [0.26, 0.36, 0.06], gripL: 0, fanL: 1 }),
    ...wave(0.55, 2.75, 'L'),
    at(0.9, { hipsTurn: [0, 6, 4], armR: [0.16, -0.395, -0.08], chest: [-3, 14, -4] }),
    at(1.4, { hipsTurn: [0, 0, -4], armR: [0.18, -0.3, 0.14], head: [-6, -16, 4] }),
    at(1.9, { hipsTurn: [0, 6, 4], armR: [0.16, -0.395, -0.08], head: [-6, 14, -4] }),
    at(2.4, { hipsTurn: [0, 0, -4], armR: [0.18, -0.3, 0.12], chest: [-3, 0, 0] }),
    at(3.4, {
      hipsTurn: [0, 0, 0],
      chest: [0, 0, 0],
      head: [0, 0, 0],
      armR: [0.16, -0.395, 0.06],
      armL: [0.24, 0.2, 0.2],
    }),
  ),
};

/**
 * The keys are not written in time order, so sorted is needed here even without the walk. The
 * second key at 1.05 holds the index finger at 0 until then; it stretches by 1.22 and is back at
 * 2. Walk keys before 1.5 are dropped, as they would compete with the closed feet of the salute.
 * The hips turn to 62 because the path heads that way: 0.87 in x for 0.45 in z. The head turns
 * against them, so he keeps looking back as he leaves.
 */
export const st_round_win_02: Move = {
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
      armR: [0.24, 0.12, 0.18],
      elbowR: -25,
      wristR: [0, -10, 70],
      gripR: 1,
      indexR: 1,
    }),
    at(1.05, { indexR: 0 }),
    at(2, { gripR: 0.4, indexR: 0, elbowR: 0, wristR: [6, 0, 14] }),
    at(1.5, { armR: [0.22, 0.04, 0.2], hipsTurn: [0, 0, 0] }),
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
      armL: [0.16, -0.395, -0.06],
    }),
    at(2.5, {
      hipsTurn: [0, 62, 3],
      armR: [0.16, -0.395, -0.1],
      armL: [0.16, -0.395, 0.14],
      head: [0, -40, 0],
    }),
    at(3.0, {
      hipsTurn: [0, 62, -3],
      armR: [0.16, -0.395, 0.1],
      armL: [0.16, -0.395, -0.08],
      head: [0, 0, 0],
    }),
    at(3.4, { hipsTurn: [0, 62, 0], armR: [0.16, -0.395, 0.05], armL: [0.16, -0.395, 0.05] }),
  ),
};

/**
 * He leaps forward and slides on his knees. The slide slows down: 0.26 from 0.56 to 0.75, then
 * 0.38 up to 1.3, then 0.1 up to 1.6, where he rests at 1.3. Keep the later kneeling keys at that
 * place, or he would slide again during the cheer. The turns are written after the spread of
 * kneeling, so that they win over any it brings.
 */
export const st_round_win_03: Move = {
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
    at(0.56, { ...kneeling(0, 0.56, 0.39), hipsTurn: [-10, 0, 0], chest: [-6, 0, 0] }, arms(0.4, 0.2, 0.0)),
    at(
      0.75,
      { ...kneeling(0, 0.82, 0.39), hipsTurn: [-12, 0, 0], chest: [-22, 0, 0], head: [-14, 0, 0] },
      arms(0.42, 0.24, -0.02, 0),
      fists,
    ),
    at(
      1.3,
      { ...kneeling(0, 1.2, 0.4), hipsTurn: [-14, 0, 0], chest: [-24, 0, 0], head: [-18, 0, 0] },
      arms(0.42, 0.25, -0.04, 0),
    ),
    at(
      1.6,
      { ...kneeling(0, 1.3, 0.4), hipsTurn: [-10, 0, 0], chest: [-16, 0, 0], head: [-10, 0, 0] },
      arms(0.4, 0.24, 0.0),
    ),
    at(
      1.82,
      { ...kneeling(0, 1.3, 0.37), hipsTurn: [4, 0, 0], chest: [8, 0, 0], head: [-8, 0, 0] },
      arms(0.16, -0.08, 0.24, -20),
      fists,
    ),
    at(
      2.05,
      { ...kneeling(0, 1.3), hipsTurn: [-14, 0, 0], chest: [-14, 0, 0], head: [-10, 0, 0] },
      arms(0.3, 0.41, 0.06, 0),
      fists,
    ),
    at(
      3.4,
      { ...kneeling(0, 1.3), hipsTurn: [-4, 0, 0], chest: [-4, 0, 0], head: [-4, 0, 0] },
      arms(0.3, 0.36, 0.12, 0),
    ),
  ),
};

/**
 * The right foot swings back to z -0.26 at 0.4, then kicks up to a height of 0.8 at 0.74 and is
 * down again at 0.98. Its looseR is 1 while it is in the air and 0 on the ground. The left foot
 * keeps its place and only turns. Afterwards the left hand goes to the hip through only, so the
 * right arm can pump by itself: 0.38, 0.26, 0.39.
 */
export const st_female_round_win_00: Move = {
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
      ...only('L', hipHands),
      gripR: 1,
    }),
    at(1.65, body(0.7, [-2, 0, -5], [-4, 0, 6], [-4, 0, 6]), { armR: [0.22, 0.26, 0.12] }),
    at(1.85, body(0.728, [-6, 0, -6], [-8, 0, 8], [-6, 0, 6]), { armR: [0.22, 0.39, 0.06] }),
    at(2.4, body(0.72, [-4, 0, -6], [-6, 0, 8], [-4, 10, 8]), { armR: [0.24, 0.36, 0.08] }),
    at(3.2, body(0.715, [0, 0, 0], [0, 0, 0], [0, 0, 0]), armsDown),
  ),
};

/**
 * A dance on the spot, with the feet set wider in the base, 0.17 to each side. The beats are 0.35
 * seconds apart, and the pose with the hands on the hips follows one such beat after the last.
 */
export const st_female_round_win_01: Move = {
  length: 3.2,
  base: { ...rest, footL: [0.17, 0, 0.02], footR: [-0.17, 0, 0] },
  keys: [
    at(0, neutral),
    ...[0.4, 0.75, 1.1, 1.45, 1.8, 2.15, 2.5].map((t, n) => {
      // Side 1 moves the hips 0.06 to the left, raises the left hand to 0.3 and tips the right
      // foot by 26, since the weight is on the left one; side -1 mirrors this. The chest tilts
      // against the hips, 14 to -8. Seven keys start and end on side 1.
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
          armL: side > 0 ? [0.22, 0.3, 0.2] : [0.2, -0.06, 0.24],
          armR: side > 0 ? [0.2, -0.06, 0.24] : [0.22, 0.3, 0.2],
          ...both({ elbow: -10, grip: 1, wrist: [0, 0, 40] }),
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

/**
 * The arms go up at 0.42, the moment of the take-off, and the jump's air time of 0.36 ends at
 * 0.78. Both waves start at 0.6, still in the air, and run to 2.6. The keys between turn only
 * hips, chest and head, first to 24 and then to -22, so the arms are left to the waves until
 * armsDown at 3.2.
 */
export const st_female_round_win_02: Move = {
  length: 3.2,
  base: rest,
  keys: sorted(
    at(0, neutral),
    ...jump({ from: 0.42, air: 0.36, high: 0.16 }),
    at(0.42, { chest: [-6, 0, 0], head: [-10, 0, 0], ...both({ grip: 0, fan: 1 }) }, arms(0.28, 0.34, 0.06)),
    ...wave(0.6, 2.6, 'L', 0.38),
    ...wave(0.6, 2.6, 'R', 0.38),
    at(1.2, { hipsTurn: [-2, 24, 3], chest: [-6, 12, -4], head: [-12, 14, -4] }),
    at(1.9, { hipsTurn: [-2, -22, -3], chest: [-6, -12, 4], head: [-12, -14, 4] }),
    at(2.6, { hipsTurn: [0, 0, 0], chest: [-4, 0, 0], head: [-6, 0, 0] }),
    at(3.2, armsDown, { hipsTurn: [0, 0, 0], chest: [0, 0, 0], head: [0, 0, 0] }),
  ),
};
