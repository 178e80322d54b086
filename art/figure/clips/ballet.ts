// The girls' own celebrations.
import type { Vec3 } from '../../tools/mesh.ts';
import { palmsTo } from '../hands.ts';
import type { MoveKey } from '../move.ts';
import { both } from '../pose.ts';
import { beats, celebration, celebrationTo, winning } from './celebration-parts.ts';
import {
  arms,
  armsDown,
  at,
  body,
  fists,
  handsAtMouth,
  hipHands,
  jump,
  only,
  type Part,
} from './gestures.ts';
import { walk } from './walk.ts';

/**
 * Both arms 0.37 above the shoulder with the elbow bent by 60. The twirl spreads it into its keys
 * at 0.62 and 2.2, so the frame of the arms is the same at both ends of the fast turning.
 */
const rounded: Part = {
  ...arms(0.24, 0.37, 0.14, 60),
  ...both({ wrist: [34, 0, 60], grip: 0.15 }),
};

/**
 * The right foot is drawn up 0.3 beside the standing leg. looseR 1 goes with a foot off the
 * ground, as in jump, so a key that puts this foot down again has to set looseR back to 0, as the
 * twirl does at 2.55.
 */
const passe: Part = { footR: [-0.02, 0.3, 0.08], looseR: 1, pointR: 62, kneeR: 62 };

/**
 * Three whole turns, 1080 degrees. The spin goes 0, 40, 420, 1060, 1080: about 560 degrees a
 * second up to 1.3, about 710 up to 2.2, then a slow last 20. The end part repeats 1080 because
 * the closing key of celebrationTo otherwise sets the spin to 0, and she would unwind. In the turn
 * the hips stand at x 0.1, nearly over the left foot at 0.12. If those two move apart, she turns
 * beside her standing leg.
 */
export const ballerina_twirl = celebrationTo(
  { spin: [0, 1080, 0] },
  3.8,
  at(0.4, body(0.62, [2, 20, 0], [0, 20, 0], [0, -10, 0]), {
    armL: [0.36, -0.08, 0.2],
    armR: [0.02, -0.14, 0.3],
    ...both({ knee: 30, grip: 0.15 }),
  }),
  at(0.62, body(0.765, [0, 0, 0], [-4, 0, 0], [-4, 0, 0], 0.1), rounded, passe, {
    footL: [0.12, 0, 0],
    footTurnL: [38, 10, 0],
    kneeL: 10,
    spin: [0, 40, 0],
  }),
  at(1.3, { spin: [0, 420, 0] }),
  at(2.2, body(0.765, [0, 0, 0], [-4, 0, 0], [-4, 0, 0], 0.1), rounded, passe, {
    footL: [0.12, 0, 0],
    footTurnL: [38, 10, 0],
    spin: [0, 1060, 0],
  }),
  at(2.55, body(0.66, [4, 0, 0], [-4, 0, -6], [0, 0, 4], 0), {
    footL: [0.14, 0, 0.02],
    footTurnL: [0, 30, 0],
    footR: [-0.18, 0, -0.12],
    footTurnR: [0, -40, 0],
    looseR: 0,
    kneeR: 10,
    spin: [0, 1080, 0],
    armL: [0.4, 0.18, 0.1],
    armR: [0.4, -0.1, 0.14],
  }),
  at(3.1, body(0.67, [4, 0, 0], [-4, 0, -6], [-4, 0, 4], 0)),
);

/** Fingers arched against each other, the thumbs meeting below. */
const heart: Part = palmsTo(
  { ...arms(-0.03, -0.15, 0.27, 0), ...both({ grip: 0.42, fan: 0 }) },
  { fingers: [-0.35, 1, 0.25], palm: [-1, -0.35, 0] },
);

/**
 * Hand to the lips at t, still there at t + 0.3, thrown open at t + 0.55. The arm values pass
 * through `only`, so the other arm is not named and the calling clip can place it with keys of its
 * own at the same times. Head and chest stand outside that call: their names end in neither L nor
 * R, and it would drop them.
 */
const blowing = (t: number, side: 'L' | 'R'): MoveKey[] => {
  // The sign mirrors the sideways turns of head and chest. For 'R' the throw has chest [-6, -10,
  // 0] and head [-6, -14, -8].
  const way = side === 'L' ? 1 : -1;
  const thrown = only(side, arms(0.3, 0, 0.28, -20), both({ wrist: [-20, 0, 130], grip: 0, fan: 1 }));
  return [
    at(t, only(side, handsAtMouth), { head: [0, 0, way * 4], chest: [2, 0, 0] }),
    at(t + 0.3, only(side, handsAtMouth), { head: [4, 0, way * 4] }),
    at(t + 0.55, thrown, { head: [-6, way * 14, way * 8], chest: [-6, way * 10, 0] }),
  ];
};

/**
 * The beats fall on 0.95, 1.25, 1.55 and 1.85, and each repeats the heart, so the hands keep it
 * while the trunk tips from side to side. At 2.2 the right hand goes to the mouth and the left to
 * the hip. These are two keys at one time, which works because they name different arms. The left
 * hand is named again at 3.2 so that it stays on the hip until the way back to rest begins.
 */
export const heart_and_kiss = celebration(
  3.8,
  at(0.3, body(0.68, [4, 0, 0], [4, 0, 0], [0, 0, 0])),
  at(0.65, body(0.72, [-2, 0, 3], [-6, 0, -4], [-4, 0, 6]), heart),
  ...beats(0.95, 0.3, 4, side => ({
    hipsTurn: [-2, 0, side * 4] as Vec3,
    chest: [-6, 0, -side * 7] as Vec3,
    head: [-4, 0, side * 8] as Vec3,
    ...heart,
  })),
  ...blowing(2.2, 'R'),
  at(2.2, only('L', hipHands)),
  at(3.2, only('L', hipHands), { armR: [0.3, -0.04, 0.26], chest: [-4, -10, 0] }),
);

/**
 * slice(1) leaves out the jump's standing key at 0.95, as the hips are at 0.71 since 0.5. Jump
 * moves hips and feet, so chest and arms get their own keys around it. The split pose at 1.56 lies
 * on the top of the leap, 1.25 + 0.62 / 2, and has to move along when `from` or `air` changes. At
 * 2.3 the left elbow and wrist already have their shape for the hip while the arm is still 0.24
 * out, so at 2.55 the hand arrives from outside.
 */
export const cheer_jump = celebration(
  3.4,
  at(0.3, body(0.66, [8, 0, 0], [4, 0, 0], [0, 0, 0]), arms(0.16, -0.1, 0.2, 40), fists),
  at(0.5, body(0.71, [0, 0, 0], [-4, 0, 0], [-4, 0, 0]), {
    armL: [0.34, 0.32, 0.04],
    armR: [0.34, -0.32, 0.04],
    elbowL: 0,
    elbowR: 0,
  }),
  at(0.8, { armL: [0.34, -0.32, 0.04], armR: [0.34, 0.32, 0.04] }),
  ...jump({ from: 1.25, air: 0.62, high: 0.5, feet: 0.9 }).slice(1),
  at(1.15, { chest: [8, 0, 0], head: [-8, 0, 0] }, arms(0.18, -0.3, -0.2)),
  at(
    1.56,
    {
      hips: [0, 1.23, 0],
      footL: [0.58, 0.82, 0.22],
      footR: [-0.16, 0.78, -0.34],
      chest: [4, 0, -6],
      head: [-6, 0, 0],
    },
    arms(0.34, 0.34, 0.04, 0),
  ),
  at(1.95, { chest: [6, 0, 0] }, arms(0.3, 0.1, 0.2)),
  at(2.3, body(0.72, [-2, 0, 4], [-8, 0, -6], [-4, 0, 6]), {
    armL: [0.24, -0.2, 0],
    elbowL: 66,
    wristL: hipHands.wristL,
    armR: [0.24, 0.4, 0.04],
    elbowR: 0,
  }),
  at(2.55, { armL: hipHands.armL }),
  at(2.85, { head: [-4, 0, -6] }),
);

/**
 * The hips shift to x 0.11, over the left foot at 0.12, before the right foot rises to 0.92 behind
 * her. The bend of 52 is largely taken back by chest and head (-16 and -26), which keeps the face
 * forward. From 1.5 to 2.4 small changes of hips, arms and foot keep the balance alive. hipsTurn
 * is repeated at 2.4 so that she does not begin to straighten at 1.0 on the way to the key at
 * 2.95.
 */
export const arabesque = celebration(
  3.8,
  at(0.45, body(0.7, [4, 0, 0], [0, 0, 0], [-6, 0, 0], 0.08), arms(0.3, -0.1, 0.16), {
    footR: [-0.12, 0, -0.1],
    footTurnR: [34, -10, 0],
    looseR: 0,
    gripL: 0.1,
    gripR: 0.1,
  }),
  at(1.0, body(0.715, [52, 0, 0], [-16, 0, 0], [-26, 0, 0], 0.11, 0.02), {
    armL: [0.3, 0.1, 0.34],
    armR: [0.44, 0.06, -0.1],
    footL: [0.12, 0, 0.02],
    footTurnL: [0, 8, 0],
    footR: [-0.1, 0.92, -0.5],
    looseR: 1,
    pointR: 62,
    kneeR: 10,
  }),
  at(1.5, { footR: [-0.1, 0.96, -0.5], hips: [0.112, 0.715, 0.02] }),
  at(1.9, { hips: [0.106, 0.715, 0.02], armL: [0.3, 0.16, 0.32], armR: [0.44, 0.02, -0.12] }),
  at(2.4, { footR: [-0.1, 0.96, -0.5], hips: [0.112, 0.715, 0.02], hipsTurn: [52, 0, 0] }),
  at(
    2.95,
    body(0.7, [4, 0, 0], [-4, 0, 0], [-4, 0, 0], 0.02),
    { footR: [-0.16, 0, -0.06], footTurnR: [10, -20, 0], looseR: 0 },
    arms(0.4, 0.1, 0.12),
  ),
);

/**
 * Hands low and 0.24 out, closed to 0.7 as if around cloth. It covers both arms. The second half
 * of the curtsy takes just the left one through `only`.
 */
const skirt: Part = { ...arms(0.24, -0.34, 0.04, 30), gripL: 0.7, gripR: 0.7 };

/**
 * Made with `winning`, so it closes in the cheering pose and not at rest. For the curtsy the hips
 * sink from 0.715 to 0.55 while the right foot goes behind the left, to x 0.1 and z -0.2. The
 * kisses start at 1.8 and 2.6. The left hand is put on the skirt at 2.3, between them, and the
 * right arm is lowered at 2.6, just as the left begins its own.
 */
export const curtsy_and_kisses = winning(
  4,
  at(0.35, skirt, body(0.715, [0, 0, 0], [-2, 0, 0], [0, 0, 0], 0.04)),
  at(0.85, body(0.55, [12, 0, 0], [10, 0, 0], [18, 0, 0], 0.03), skirt, {
    footL: [0.13, 0, 0.08],
    footR: [0.1, 0, -0.2],
    footTurnR: [44, -30, 0],
    kneeL: 20,
    kneeR: 30,
  }),
  at(1.15, { hips: [0.03, 0.55, 0] }),
  at(1.55, body(0.715, [0, 0, 0], [-4, 0, 0], [-4, 0, 0]), {
    footL: [0.14, 0, 0.02],
    footR: [-0.15, 0, -0.03],
    footTurnR: [0, -10, 0],
    kneeL: 10,
    kneeR: 10,
  }),
  ...blowing(1.8, 'R'),
  at(2.3, only('L', skirt)),
  ...blowing(2.6, 'L'),
  at(2.6, { armR: [0.16, -0.395, 0.1], elbowR: 0, wristR: [6, 0, 14] }),
  at(3.5, armsDown),
);

/**
 * She stays where the walk ends, 1.13 ahead. The end part therefore repeats the last point of the
 * path and the last places of both feet. Change one and the other must follow, or she slides
 * during the final blend. Path points are time, x and z. The last two steps run to 9, past the
 * length of 4, so the feet stay planted while she poses. In the beats the chest turns by 14
 * against the hips' 10, and the poses at 1.8 and 2.7 mirror each other in hips and chest.
 */
export const catwalk = celebrationTo(
  { hips: [-0.02, 0.715, 1.13], footL: [0.12, 0, 1.14], footR: [-0.18, 0, 1.12], footTurnR: [0, -16, 0] },
  4,
  ...walk(
    [
      [0, -0.04, 0],
      [0.25, -0.04, 0],
      [0.7, 0, 0.36],
      [1.2, 0, 0.86],
      [1.6, -0.02, 1.12],
      [4, -0.02, 1.13],
    ],
    [
      { side: 'L', from: 0, to: 0.22 },
      { side: 'R', from: 0, to: 0.46 },
      { side: 'L', from: 0.48, to: 0.86, at: [0.02, 0.46] },
      { side: 'R', from: 0.84, to: 1.2, at: [-0.04, 0.86] },
      { side: 'L', from: 1.2, to: 9, at: [0.12, 1.14], facing: 16 },
      { side: 'R', from: 1.56, to: 9, at: [-0.18, 1.12], facing: -16 },
    ],
  ),
  ...beats(0.3, 0.36, 4, side => ({
    hipsTurn: [-2, side * 10, side * -9] as Vec3,
    chest: [-6, side * -14, side * 12] as Vec3,
    head: [2, side * 4, 0] as Vec3,
    armL: [0.2, -0.34, side * 0.14] as Vec3,
    armR: [0.2, -0.34, -side * 0.14] as Vec3,
    elbowL: 20,
    elbowR: 20,
  })),
  at(1.8, { hipsTurn: [-2, 8, -10], chest: [-6, -10, 14], head: [-2, 4, -6] }, hipHands),
  at(2.3, { head: [-4, 26, -6] }),
  at(2.7, { hipsTurn: [-2, -8, 10], chest: [-6, 10, -14], head: [-2, -20, 6] }, hipHands),
  at(3.3, { head: [4, 0, 0], hipsTurn: [0, 0, 0], chest: [-4, 0, 0] }, hipHands),
);
