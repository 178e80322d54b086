// What follows the strike: a swing through, or a fall.
import type { Vec3 } from '../../tools/mesh.ts';
import type { Stand } from '../gait.ts';
import type { MoveKey } from '../move.ts';
import { both } from '../pose.ts';
import { handsOnHead } from './gestures.ts';
import { type Pass, type Strike, strikePart } from './strike.ts';

/**
 * Builds what a shooter does after the ball is struck, either swinging through to a low crouch or
 * slipping down onto the seat. Both functions take the same pass, get their position helpers from
 * strikePart and return three tracks: where the body travels, when and where the left foot stands,
 * and the pose keys. The times in all three count from the contact and end at the pass's length,
 * so moving the contact moves everything but the end.
 */
export type After = { path: Strike['path']; stands: Stand[]; keys: MoveKey[] };

/**
 * Swings through, lands on the kicking foot and watches the ball. `spring` is how high the standing foot leaves the
 * ground.
 */
export const followThrough = (pass: Pass, { height = 0.86, across = 0.14, spring = 0 } = {}): After => {
  // The last fixed key lies at contact plus 1.22 and the closing one at length, so length must be
  // later than that for the keys to stay in order.
  const { contact: c, length, target } = pass;
  const { goalDeg } = target;
  // Here near gives a pair of ground coordinates, ankle a full position with the height as its
  // last argument. By default the right foot rises from 0.62 to 0.86 and sinks to 0.516, while its
  // sideways share goes from 0.084 to 0.14 and back to 0.098.
  const { near, ankle, hanging } = strikePart(pass);
  // Used by the key at contact plus 0.46 and again by the last one, with the same offset, so that
  // the landed foot stays put while the body sinks. A spring of 0.1 moves it by 0.04 in x and 0.09
  // in z.
  const landing = near(0.62, 0.02);
  // The fall below starts with the same spot, facing and start time for the left foot, so a change
  // here belongs there too.
  const plant = near(-0.24, 0.29);
  // The left foot has no position keys here; the stands place it. Without spring it stays planted
  // until contact plus 0.36. With spring it leaves at 0.12, lands again from 0.34 to 0.56, and
  // takes its last stand from 0.72 on.
  return {
    path: [
      [c + 0.18, ...near(-0.1 + spring, 0.16)],
      [c + 0.46, ...near(0.36 + spring, 0.17)],
      [c + 0.85, ...near(0.54 + spring, 0.18)],
      [length, ...near(0.55 + spring, 0.18)],
    ],
    stands: [
      { side: 'L', from: c - 0.1, to: spring ? c + 0.12 : c + 0.36, at: plant, facing: goalDeg + 4 },
      ...(spring
        ? [
            {
              side: 'L' as const,
              from: c + 0.34,
              to: c + 0.56,
              at: near(0.1 + spring, 0.26),
              facing: goalDeg + 8,
            },
          ]
        : []),
      { side: 'L', from: c + 0.72, to: length, at: near(0.5 + spring, 0.34), facing: goalDeg + 16 },
    ],
    keys: [
      { t: c + 0.06, footR: ankle(0.1, 0.04, 0.3), ...hanging },
      { t: c + 0.12, footR: ankle(0.36, across * 0.6, 0.62), ...hanging },
      {
        t: c + 0.2,
        footR: ankle(0.46 + spring, across, height),
        looseR: 1,
        pointR: 40,
        hips: [0, 0.72 + spring, 0],
        hipsTurn: [-18, goalDeg + 26, 4],
        chest: [34, -30, -8],
        head: [-2, 6, 0],
        armL: [0.24, -0.18, -0.3],
        armR: [0.14, -0.06, 0.34],
      },
      {
        t: c + 0.32,
        footR: ankle(0.58 + spring, across * 0.7, height * 0.6),
        pointR: 10,
        hips: [0, 0.715, 0],
      },
      {
        t: c + 0.46,
        footR: [landing[0] + spring * 0.4, 0, landing[1] + spring * 0.9],
        footTurnR: [0, goalDeg - 8, 0],
        looseR: 0,
        hips: [0, 0.64, 0],
        hipsTurn: [12, goalDeg + 6, 0],
        chest: [10, -4, 0],
        head: [-16, 0, 0],
        armL: [0.3, -0.26, 0.12],
        armR: [0.28, -0.28, 0.02],
      },
      { t: c + 0.7, hips: [0, 0.63, 0], hipsTurn: [16, goalDeg, 0] },
      // Watches the ball from low down, out of the camera's way, leaning to one side and then the other.
      {
        t: c + 0.92,
        hips: [0, 0.525, 0],
        hipsTurn: [25, goalDeg + 4, -5],
        chest: [12, 0, -10],
        head: [-34, 0, -6],
        ...both({ arm: [0.12, -0.18, 0.28], elbow: -10, grip: 1, fan: 0, wrist: [0, 0, 30] }),
      },
      {
        t: c + 1.22,
        hips: [0, 0.5, 0],
        hipsTurn: [28, goalDeg, 4],
        chest: [14, 0, 9],
        head: [-38, 0, 5],
        ...both({ arm: [0.11, -0.14, 0.3] }),
      },
      {
        t: length,
        footR: [landing[0] + spring * 0.4, 0, landing[1] + spring * 0.9],
        footTurnR: [0, goalDeg - 8, 0],
        looseR: 0,
        hips: [0, 0.505, 0],
        hipsTurn: [27, goalDeg, 0],
        chest: [13, 0, 0],
        head: [-36, 0, 0],
        ...both({ arm: [0.12, -0.18, 0.28], elbow: -10, grip: 1 }),
      },
    ],
  };
};

/** The standing foot slips and the shooter falls on their seat. */
export const slipAndFall = (pass: Pass): After => {
  const { contact: c, length, target } = pass;
  const { goalDeg } = target;
  const { near, ankle } = strikePart(pass);
  // The path reaches this point at contact plus 0.4 and repeats it at the end, so the body doesn't
  // slide on once it sits.
  const seat = near(-0.36, 0.16);
  const sat = both({ loose: 1, point: 24 });
  // Keeps the left foot at one sideways distance, so that it only shoots ahead and up, to a height
  // of 0.36, before it comes down to 0.12.
  const slide = (ahead: number, height: number): Vec3 => ankle(ahead, 0.26, height);
  const [hipX, hipZ] = seat;
  // The only stand ends at contact plus 0.02; from then on the keys carry the left foot. The hips
  // drop from 0.55 through 0.3 to 0.17, bounce to 0.2 and settle at 0.17 again. Here length must
  // lie beyond contact plus 1.05.
  return {
    path: [
      [c + 0.2, ...near(-0.4, 0.16)],
      [c + 0.4, ...seat],
      [length, ...seat],
    ],
    stands: [{ side: 'L', from: c - 0.1, to: c + 0.02, at: near(-0.24, 0.29), facing: goalDeg + 4 }],
    keys: [
      { t: c + 0.04, looseL: 0 },
      {
        t: c + 0.12,
        footR: ankle(0.12, 0.0, 0.34),
        footL: slide(0.06, 0.16),
        ...sat,
        hips: [0, 0.55, 0],
        hipsTurn: [-34, goalDeg + 4, 6],
        chest: [10, 0, 0],
        head: [10, 0, 0],
        armL: [0.36, 0.26, 0.1],
        armR: [0.36, 0.24, 0.1],
      },
      {
        t: c + 0.26,
        footR: ankle(0.16, -0.02, 0.5),
        footL: slide(0.16, 0.36),
        hips: [0, 0.3, 0],
        hipsTurn: [-48, goalDeg, 4],
        chest: [20, 0, 0],
        head: [20, 0, 0],
        gripL: 0,
        gripR: 0,
      },
      {
        t: c + 0.4,
        footR: ankle(0.2, -0.02, 0.24),
        footL: slide(0.2, 0.2),
        hips: [0, 0.17, 0],
        hipsTurn: [-30, goalDeg, 0],
        chest: [14, 0, 0],
        head: [6, 0, 0],
        armL: [0.24, -0.3, -0.24],
        armR: [0.24, -0.3, -0.24],
      },
      { t: c + 0.52, footR: ankle(0.17, -0.02, 0.12), footL: slide(0.18, 0.12), hips: [0, 0.2, 0] },
      {
        t: c + 0.62,
        hips: [0, 0.17, 0],
        hipsTurn: [-22, goalDeg, 0],
        chest: [14, 0, 0],
        head: [-6, 0, 0],
        ...both({ elbow: 8, wrist: [10, 0, 0], fan: 0 }),
      },
      // Hands to the head in disbelief.
      {
        t: c + 1.05,
        hipsTurn: [-10, goalDeg, 0],
        chest: [18, 0, 0],
        head: [-10, 0, 0],
        ...handsOnHead,
      },
      {
        t: length,
        footR: ankle(0.17, -0.02, 0.12),
        footL: slide(0.18, 0.12),
        ...sat,
        hips: [hipX, 0.17, hipZ],
        hipsTurn: [-8, goalDeg, 0],
        chest: [24, 0, 0],
        head: [6, 8, 0],
      },
    ],
  };
};
