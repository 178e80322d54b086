// The kicks: run-up, strike and what follows, in the frame of a shooter who stands at the start of the run-up.
import type { Vec3 } from '../../tools/mesh.ts';
import type { Move, MoveKey } from '../move.ts';
import { both } from '../pose.ts';
import { type After, followThrough, slipAndFall } from './after-kick.ts';
import { kickTarget, shortTarget } from './ball-contact.ts';
import { withFaces } from './faces.ts';
import { type Pass, strike, strikePart } from './strike.ts';

/**
 * Both arms share one x sign because x counts outward from the body on either side, while z is
 * forward. The chest turns against the arm swing. The size scales only the swing and that turn:
 * with 0.5 the hands go 0.11 ahead and behind and the chest turns 7, but its forward lean stays 6.
 */
const runArms = (t: number, ahead: 'L' | 'R', size = 1): MoveKey => {
  const front: Vec3 = [0.1, -0.22, 0.22 * size];
  const back: Vec3 = [0.17, -0.26, -0.22 * size];
  return ahead === 'L'
    ? { t, armL: front, armR: back, chest: [6, -14 * size, 0] }
    : { t, armL: back, armR: front, chest: [6, 14 * size, 0] };
};

/**
 * The contact is the time of the strike in seconds, and the run-up is counted back from it. What
 * follows is a function, not a finished part, because it needs the pass that fullKick builds. The
 * stutter is a distance taken off the path, not a time.
 */
type RunUp = { contact: number; after: (pass: Pass) => After; stutter?: number };

/**
 * The earliest counted-back key is at c - 1.3, so contact must stay above 1.3 to keep the times
 * rising from 0; with 1.504 that key falls at 0.204. Each runArms key comes 0.03 or 0.04 after a
 * foot lands and puts the opposite arm ahead. The small gaps between the later stands are the
 * moments with both feet off the ground. A stutter of 0.2 holds two path points back to 0.62 and
 * 1.34 but the next only to 2.3, so the last stretch grows from 0.84 to 0.96; it also lifts the
 * hips by 0.04 twice.
 */
const fullKick = ({ contact, after, stutter = 0 }: RunUp): Move => {
  const c = contact;
  const pass: Pass = { contact, target: kickTarget, length: 3 };
  const end = strikePart(pass);
  const next = after(pass);
  return strike({
    ...pass,
    path: [
      [0, 0, 0],
      [c - 1.3, -0.01, -0.07],
      [c - 1.07, 0.03, 0.22],
      [c - 0.82, 0.1, 0.82 - stutter],
      [c - 0.6, 0.19, 1.54 - stutter],
      [c - 0.38, 0.3, 2.38 - stutter * 0.4],
      ...end.path,
      ...next.path,
    ],
    stands: [
      { side: 'L', from: 0, to: c - 1.22, at: [0.13, 0.02] },
      { side: 'R', from: 0, to: c - 1.0, at: [-0.13, -0.04] },
      { side: 'L', from: c - 1.02, to: c - 0.8 },
      { side: 'R', from: c - 0.76, to: c - 0.61 },
      { side: 'L', from: c - 0.55, to: c - 0.41 },
      { side: 'R', from: c - 0.39, to: c - 0.29 },
      ...next.stands,
    ],
    keys: [
      {
        t: 0,
        hips: [0, 0.715, 0],
        hipsTurn: [4, 7, 0],
        chest: [4, 0, 0],
        head: [4, 0, 0],
        ...both({ arm: [0.16, -0.395, 0.04], loose: 0 }),
      },
      // Leans back, then forward into the run.
      {
        t: c - 1.3,
        hips: [0, 0.665, 0],
        hipsTurn: [-4, 6, 0],
        chest: [-4, 0, 0],
        armL: [0.16, -0.395, 0.16],
        armR: [0.16, -0.395, -0.14],
      },
      { t: c - 1.04, hips: [0, 0.69, 0], hipsTurn: [16, 8, 0] },
      runArms(c - 0.98, 'R'),
      { t: c - 0.88, hips: [0, 0.665, 0] },
      { t: c - 0.77, hips: [0, 0.725 + stutter * 0.2, 0], hipsTurn: [14, 8, 0] },
      runArms(c - 0.72, 'L'),
      { t: c - 0.68, hips: [0, 0.665, 0] },
      { t: c - 0.58, hips: [0, 0.735 + stutter * 0.2, 0], hipsTurn: [12, 10, 0] },
      runArms(c - 0.52, 'R'),
      { t: c - 0.48, hips: [0, 0.665, 0] },
      { t: c - 0.4, hips: [0, 0.73, 0], hipsTurn: [8, 12, 0], looseR: 0 },
      { t: c - 0.36, armL: [0.2, -0.1, 0.22], armR: [0.2, -0.2, -0.1], chest: [2, -10, 0] },
      { t: c - 0.3, hips: [0, 0.675, 0] },
      { t: c - 0.2, hips: [0, 0.71, 0] },
      ...end.keys,
      ...next.keys,
    ],
  });
};

/** Two steps and the strike, seen by the keeper. */
const shortKick = (contact: number, after: (pass: Pass) => After): Move => {
  // Here contact must stay above 0.32, the largest amount taken off it. With 0.421 the arms swing
  // at 0.101 and the right foot leaves the ground at 0.121.
  const c = contact;
  const pass: Pass = { contact, target: shortTarget, length: 2 };
  const end = strikePart(pass);
  // Gets the same pass as strikePart, so that the strike and what follows agree on contact time,
  // target and clip length.
  const next = after(pass);
  // The clip begins in mid-stride: the left foot lifts at the fixed time 0.04, while the right one
  // stays until c - 0.3, where the path has its second point.
  return strike({
    ...pass,
    path: [[0, 0, 0.02], [c - 0.3, 0.0, 0.36], ...end.path, ...next.path],
    stands: [
      { side: 'L', from: 0, to: 0.04, at: [0.13, 0.02] },
      { side: 'R', from: 0, to: c - 0.3, at: [-0.12, 0.1] },
      ...next.stands,
    ],
    keys: [
      {
        t: 0,
        hips: [0, 0.69, 0],
        hipsTurn: [14, 7, 0],
        chest: [4, 0, 0],
        head: [4, 0, 0],
        armL: [0.2, -0.3, -0.14],
        armR: [0.16, -0.28, 0.18],
        looseL: 0,
        looseR: 0,
      },
      { t: c - 0.32, armL: [0.22, -0.1, 0.18], armR: [0.2, -0.22, -0.1] },
      { t: c - 0.26, hips: [0, 0.7, 0] },
      ...end.keys,
      ...next.keys,
    ],
  });
};

/**
 * The keys of this record become the clip names. In st_ready the feet stand in the base alone, and
 * the hips sway over them from 0.035 at 0.55 to -0.03 at 1.55. Changing a contact shifts the whole
 * run-up with it.
 */
export const kickMoves: Record<string, Move> = withFaces({
  st_ready: {
    length: 2,
    loop: true,
    base: { footL: [0.13, 0, 0.02], footR: [-0.13, 0, -0.04], hipsTurn: [4, 7, 0], head: [6, 0, 0] },
    // Shifts from foot to foot and shakes the hands.
    keys: [
      {
        t: 0,
        hips: [0, 0.718, 0],
        hipsTurn: [4, 7, 0],
        chest: [4, 0, 0],
        ...both({ arm: [0.16, -0.4, 0.04], grip: 0.4, shrug: 2 }),
      },
      {
        t: 0.55,
        hips: [0.035, 0.722, 0],
        hipsTurn: [3, 9, 3],
        chest: [-1, -2, -5],
        ...both({ arm: [0.18, -0.385, 0.03], grip: 0.1, shrug: 11 }),
      },
      {
        t: 1.05,
        hips: [0, 0.705, 0.005],
        hipsTurn: [5, 7, 0],
        chest: [7, 0, 0],
        ...both({ arm: [0.155, -0.405, 0.06], grip: 0.7, shrug: 0 }),
      },
      {
        t: 1.55,
        hips: [-0.03, 0.72, -0.005],
        hipsTurn: [4, 5, -3],
        chest: [4, 2, 4],
        armL: [0.17, -0.395, 0.08],
        armR: [0.16, -0.4, 0],
      },
    ],
  },
  st_shoot_00: fullKick({ contact: 1.504, after: pass => followThrough(pass) }),
  // Stops for a moment during the run-up and places the ball.
  st_shoot_01: fullKick({
    contact: 1.54,
    stutter: 0.2,
    // The leg ends lower and further across than in st_shoot_02: 0.66 and 0.24 against 1.0 and
    // 0.1.
    after: pass => followThrough(pass, { height: 0.66, across: 0.24 }),
  }),
  // The hardest kick: the shooter leaves the ground with it.
  st_shoot_02: fullKick({
    contact: 1.504,
    // The contact equals that of st_shoot_00, so the run-up is the same and only the part after
    // the strike differs.
    after: pass => followThrough(pass, { height: 1.0, across: 0.1, spring: 0.12 }),
  }),
  st_shoot_timeup_l: fullKick({ contact: 1.5, after: slipAndFall }),
  st_shoot_gkside: shortKick(0.421, pass => followThrough(pass)),
  st_shoot_gkside_timeup: shortKick(0.408, slipAndFall),
});
