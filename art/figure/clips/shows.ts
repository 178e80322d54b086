// Celebrations that address the crowd.
import type { Vec3 } from '../../tools/mesh.ts';
import { palmsTo } from '../hands.ts';
import { both } from '../pose.ts';
import { beats, celebration, still, straightDown, winning } from './celebration-parts.ts';
import {
  arms,
  at,
  body,
  fists,
  handsAtMouth,
  hipHands,
  jump,
  only,
  openHands,
  type Part,
} from './gestures.ts';

/**
 * The crouch at 0.35 and the tremble after it stand in for the first two keys that jump returns,
 * which slice(2) drops. Take-off at 1.12 plus 0.72 in the air gives touchdown at 1.84, and the
 * keys written at those two times belong to it, so changing from or air means moving them too. The
 * hips turn 60 degrees near the top and are back at 0 on landing.
 */
export const rocket_jump = celebration(
  3.2,
  at(0.35, body(0.5, [30, 0, 0], [16, 0, 0], [-30, 0, 0]), straightDown, fists, { kneeL: 24, kneeR: 24 }),
  ...beats(0.45, 0.07, 8, side => ({ hips: [side * 0.012, 0.48, 0], chest: [16, 0, side * 3] })),
  ...jump({ from: 1.12, air: 0.72, high: 0.75, feet: 1.05 }).slice(2),
  at(1.12, { hipsTurn: [0, 0, 0], chest: [-4, 0, 0], head: [-20, 0, 0], kneeL: 4, kneeR: 4 }, straightDown),
  at(1.5, { hipsTurn: [0, 60, 0], chest: [-6, 0, 0] }, arms(0.08, 0.46, 0.02, 0)),
  at(1.84, { hipsTurn: [0, 0, 0], chest: [4, 0, 0], head: [-8, 0, 0] }, arms(0.36, 0.16, 0.1), openHands),
  at(2.2, { chest: [-4, 0, 0] }, arms(0.34, 0.24, 0.06)),
  at(2.6, { hipsTurn: still, chest: [0, 0, 0] }, arms(0.28, -0.2, 0.12)),
);

/**
 * Arm positions count outward from their own side, so armR at x -0.24 reaches across the body to
 * the bow hand. The draw then runs back to 0.02 and 0.06 while gripR stays at 0.9. The shot is the
 * short gap from 1.6 to 1.68, when the grip drops to 0 and the hand flies out to 0.34.
 */
export const archer = celebration(
  3.4,
  at(0.4, body(0.68, [2, -12, 0], [0, -6, 0], [0, 48, 0]), {
    armL: [0.4, 0.0, 0.1],
    armR: [0.0, 0.02, 0.3],
    elbowR: 40,
    gripL: 0.9,
    gripR: 0.9,
    footL: [0.2, 0, 0.14],
    footTurnL: [0, 0, 0],
  }),
  at(0.65, { armL: [0.45, 0.1, 0.1], armR: [-0.24, 0, 0.28], elbowL: 0 }),
  at(1.25, body(0.67, [0, -14, 0], [-4, -6, 8], [-4, 56, 4]), {
    armL: [0.45, 0.16, 0.08],
    armR: [0.02, 0.02, 0.27],
    elbowR: 56,
    wristR: [0, 0, 50],
    wristL: [0, 0, 70],
  }),
  at(1.6, { armR: [0.06, 0.02, 0.25] }),
  at(1.68, body(0.68, [0, -14, 0], [-2, -6, 6], [-8, 54, 0]), {
    armR: [0.34, 0.1, -0.02],
    gripR: 0,
    elbowR: 30,
  }),
  at(2.2, body(0.68, [0, -12, 0], [-2, -6, 6], [-14, 54, 0]), {
    armL: [0.45, 0.16, 0.08],
    armR: [0.34, 0.08, 0.0],
  }),
  at(2.5, body(0.62, [4, -20, 0], [8, 0, 0], [0, 16, 0]), arms(0.2, -0.14, 0.26), fists, {
    footL: [0.14, 0, 0.02],
  }),
  at(2.75, body(0.72, [-4, 0, 0], [-10, 0, 0], [-4, 0, 0]), arms(0.24, 0.1, 0.2), fists),
);

/**
 * Bends both hands back with the fingers spread.
 */
const palmsOut: Part = both({ wrist: [-65, 0, 0], grip: 0, fan: 1 });

/**
 * A closed fist with the index finger out. A side of 1 or -1 moves the hand between 0.15 and 0.05
 * outward and swings the wrist 26 degrees either way.
 */
const wagging = (side: number): Part => ({
  armR: [0.1 + side * 0.05, 0.08, 0.3],
  wristR: [0, side * 26, 85],
  gripR: 1,
  indexR: 1,
  elbowR: -10,
});

/**
 * The feet move one at a time: the left is planted at 0.34 before the right lifts at 0.72. The key
 * at 1.5 holds indexR at 0, so the finger comes out only for the wagging. The one at 3.05 repeats
 * both footholds, or the feet would begin to slide home during it.
 */
export const the_wall = celebration(
  3.6,
  at(0.3, body(0.7, [0, 0, 0], [0, 0, 0], [0, 0, 0]), { footL: [0.14, 0.12, 0.04], looseL: 0.4 }),
  at(0.5, body(0.62, [4, 0, 0], [-4, 0, 0], [0, 0, 0], 0.04), arms(0.4, 0.14, 0.16, 10), palmsOut, {
    footL: [0.34, 0, 0.02],
    looseL: 0,
    kneeL: 24,
  }),
  at(0.72, { footR: [-0.17, 0.12, 0], looseR: 0.4 }),
  at(0.9, body(0.6, [4, 0, 0], [-6, 0, 0], [2, 0, 0], 0), arms(0.42, 0.12, 0.12, 10), {
    footR: [-0.34, 0, 0],
    looseR: 0,
    kneeR: 24,
  }),
  at(1.5, body(0.59, [4, 0, 0], [-6, 0, 0], [2, 0, 0], 0), arms(0.43, 0.14, 0.1, 10), palmsOut, {
    indexR: 0,
  }),
  ...beats(1.8, 0.17, 7, side => ({
    ...wagging(side),
    head: [2, side * 14, 0] as Vec3,
    ...only('L', hipHands),
  })),
  at(3.05, { footL: [0.34, 0, 0.02], footR: [-0.34, 0, 0], hips: [0, 0.62, 0] }),
  at(3.25, { footL: [0.24, 0.07, 0.02], footR: [-0.34, 0, 0] }),
  at(3.38, { footL: [0.14, 0, 0.02] }),
  at(3.48, { footR: [-0.22, 0.05, 0] }),
);

/**
 * The key at 2.25 repeats the hanging left arm and the raised right one. Without it both would
 * drift towards the yawn from their last keys, at 0.5 and 1.0, while the wrist is still waving.
 */
export const lazy_wave = celebration(
  3.8,
  at(0.5, body(0.69, [4, 0, 6], [14, 0, -14], [10, 0, -12]), straightDown, { gripL: 0.3, gripR: 0.3 }),
  at(1.0, { armR: [0.26, -0.02, 0.22], elbowR: 20, wristR: [30, 0, 60] }),
  ...beats(1.2, 0.34, 4, side => ({ wristR: [side * 26, 0, 70] as Vec3, head: [8, side * 3, -12] as Vec3 })),
  at(2.25, only('L', straightDown), { armR: [0.26, -0.02, 0.22] }),
  // A yawn.
  at(2.7, body(0.715, [-4, 0, 0], [-14, 0, 0], [-22, 0, 0]), {
    ...only('R', handsAtMouth),
    armL: [0.3, 0.3, 0.0],
    gripL: 1,
  }),
  at(3.15, only('R', handsAtMouth), { head: [-24, 0, 4], armL: [0.32, 0.33, 0] }),
);

/**
 * Both hands face each other as if around a cup. Above a height of 0.3 they part to 0.19 each:
 * 0.45 gives the wide hold overhead, while 0.02 keeps them close together in front.
 */
const trophy = (height: number, forward: number): Part =>
  palmsTo(
    { ...arms(height > 0.3 ? 0.19 : 0.02, height, forward, 20), gripL: 0.3, gripR: 0.3 },
    { fingers: [0, 1, 0.3], palm: [-1, 0, 0] },
  );

/**
 * The cup dips from 0.02 to -0.06 before it shoots up to 0.45, which gives the lift its swing. The
 * heels rise 18 degrees at the top and are down again by 1.8, together with the hips.
 */
export const trophy_lift = winning(
  3.6,
  at(0.45, body(0.5, [40, 0, 0], [26, 0, 0], [-6, 0, 0]), trophy(-0.24, 0.4), { kneeL: 40, kneeR: 40 }),
  at(0.8, body(0.66, [14, 0, 0], [6, 0, 0], [10, 0, 0]), trophy(-0.1, 0.3)),
  // Kisses the cup, then lifts it.
  at(1.05, body(0.69, [4, 0, 0], [4, 0, 0], [14, 0, 0]), trophy(0.02, 0.33)),
  at(1.25, body(0.66, [8, 0, 0], [4, 0, 0], [8, 0, 0]), trophy(-0.06, 0.3)),
  at(1.55, body(0.73, [-6, 0, 0], [-16, 0, 0], [-18, 0, 0]), trophy(0.45, 0.1), {
    footTurnL: [18, 16, 0],
    footTurnR: [18, -10, 0],
  }),
  at(1.8, body(0.7, [-2, 0, 0], [-10, 0, 0], [-14, 0, 0]), trophy(0.42, 0.12), {
    footTurnL: [0, 16, 0],
    footTurnR: [0, -10, 0],
  }),
  at(2.1, body(0.715, [-2, 16, 0], [-12, 12, 0], [-16, 8, 0]), trophy(0.45, 0.1)),
  at(2.6, body(0.715, [-2, -16, 0], [-12, -12, 0], [-16, -8, 0]), trophy(0.45, 0.1)),
  at(3.1, body(0.7, [2, 0, 0], [0, 0, 0], [0, 0, 0]), trophy(0.0, 0.3)),
);

/**
 * One hand folds across the belly and the other sweeps out behind; side 1 sweeps the right arm, -1
 * the left. The hips go back by 0.08 to balance the bend.
 */
const bow = (side: 1 | -1): Part => ({
  ...body(0.66, [44, 0, 0], [30, 0, 0], [4, 0, 0], -0.02, -0.08),
  armL: side > 0 ? [0.02, -0.24, 0.24] : [0.36, -0.04, -0.24],
  armR: side > 0 ? [0.36, -0.04, -0.24] : [0.02, -0.24, 0.24],
  gripL: 0.1,
  gripR: 0.1,
});

/**
 * Each bow is keyed twice, 0.4 seconds apart, so that it is held. The arm raised before a bow is
 * the one that bow sweeps back: the right at 0.35, the left at 1.65.
 */
export const take_a_bow = winning(
  3.6,
  at(0.35, body(0.725, [-4, 0, 0], [-10, 0, 0], [-8, 0, 0]), { armR: [0.34, 0.3, 0.14], gripR: 0 }),
  at(0.85, bow(1)),
  at(1.25, bow(1)),
  at(1.65, body(0.725, [-4, 0, 0], [-10, 0, 0], [-8, 0, 0]), {
    armL: [0.34, 0.3, 0.14],
    armR: [0.16, -0.395, 0.1],
  }),
  at(2.15, bow(-1)),
  at(2.55, bow(-1)),
  at(3.0, body(0.72, [-2, 0, 0], [-8, 0, 0], [-6, 0, 0]), arms(0.32, 0.0, 0.2), openHands),
);

/**
 * Curling bends the wrists by 60 degrees, closes the grip to 0.7 and draws the hands in from 0.33
 * to 0.26.
 */
const calling = (curled: boolean): Part => ({
  ...arms(0.16, -0.12, curled ? 0.26 : 0.33, -20),
  wristL: [curled ? 60 : 0, 0, 130],
  wristR: [curled ? 60 : 0, 0, 130],
  gripL: curled ? 0.7 : 0,
  gripR: curled ? 0.7 : 0,
});

/**
 * The head tips back to -12 on the beats that curl the hands, so both beckon together. The
 * pointing hands then go from -0.36 up to -0.28 and down to -0.37, one more stab at the ground.
 */
export const come_here = celebration(
  3.4,
  at(0.3, body(0.68, [8, 0, 0], [6, 0, 0], [-6, 0, 0])),
  ...beats(0.45, 0.2, 8, side => ({ ...calling(side < 0), head: [side > 0 ? -2 : -12, 0, 6] as Vec3 })),
  // Points at the ground.
  at(2.2, body(0.64, [14, 0, 0], [12, 0, 0], [6, 0, 0]), {
    ...arms(0.08, -0.36, 0.24, 20),
    ...both({ grip: 1, index: 1, wrist: still }),
  }),
  at(2.4, arms(0.08, -0.28, 0.28, 20)),
  at(2.6, arms(0.08, -0.37, 0.24, 20)),
  at(2.95, body(0.71, [-4, 0, 0], [-10, 0, 0], [-4, 0, 0]), arms(0.3, -0.06, 0.2), openHands),
);
