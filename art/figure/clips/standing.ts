// How figures stand about: in the lobby, on the stage and between kicks.
import { Vector3 } from 'three';
import type { Vec3 } from '../../tools/mesh.ts';
import type { Move, MoveKey } from '../move.ts';
import { both, type Pose, standing } from '../pose.ts';
import { ballRadius, bootGap } from './ball-contact.ts';
import { withFaces } from './faces.ts';
import {
  arms,
  armsDown,
  armsHigh,
  at,
  body,
  fists,
  hipHands,
  only,
  type Part,
  pointing,
  rest,
  sorted,
} from './gestures.ts';

/** Slow breaths that lift chest and shoulders, each round its own bend of the back; the last bend serves the rest. */
const breaths = (length: number, count: number, ...bends: Vec3[]): MoveKey[] =>
  Array.from({ length: count }, (_, n) => {
    // At least one bend is required: with none the index becomes -1 and the destructuring throws.
    const [nod, twist, tilt] = bends[Math.min(n, bends.length - 1)];
    // Four breaths in 8 seconds start at 0, 2, 4 and 6. No key falls on the end itself, because
    // the loop leads back to the first.
    const t = (n * length) / count;
    // Breathing in takes 42 percent of a breath, 0.84 of 2 seconds, and the longer rest of it is
    // the way out.
    return [
      at(t, { chest: [nod, twist, tilt] }, both({ shrug: 3 })),
      at(t + (length / count) * 0.42, { chest: [nod - 3.5, twist, tilt - 1] }, both({ shrug: 9 })),
    ];
  }).flat();

/** The head turns quickly, dips on the way and stays. */
const glance = (from: number, to: number, away: Vec3, ahead: Vec3): MoveKey[] => [
  at(from, { head: ahead }),
  at(from + 0.16, { head: [away[0] + 5, (away[1] + ahead[1]) / 2, ahead[2]] }),
  at(from + 0.34, { head: away }),
  at(to, { head: [away[0], away[1] * 1.12, away[2]] }),
  at(to + 0.18, { head: [ahead[0] + 4, (away[1] + ahead[1]) / 2, ahead[2]] }),
  at(to + 0.38, { head: ahead }),
];

/**
 * The left arm hangs slightly forward here; idle passes through it on the way to the hip and back.
 */
const atRest: Part = { ...rest, armL: [0.14, -0.405, 0.05] };

/**
 * Three layers run at once: breaths move chest and shoulders, glances the head, and the keys below
 * hips, arms and the left foot. Their times interleave, so they have to be sorted. Each glance
 * needs 0.38 seconds after its end to return, so the first is over at 2.98, well before the next
 * at 4.9. The last key is at 6.9, and the remaining time eases back to the start.
 */
const idle: Move = {
  length: 8,
  loop: true,
  base: rest,
  keys: sorted(
    ...breaths(8, 4, [0, -4, 7], [1, -5, 9], [-1, 6, 11], [-1, 2, 9]),
    // Turned to the right, where the lobby's camera stands.
    ...glance(1.2, 2.6, [1, -28, -7], rest.head!),
    ...glance(4.9, 6.1, [-1, 24, -5], rest.head!),
    // All the weight is on the right leg; the other foot rests on its ball.
    at(
      0,
      {
        hips: [-0.052, 0.727, 0],
        hipsTurn: [1, 6, -7],
        armL: rest.armL,
        armR: rest.armR,
        footTurnL: [0, 26, 0],
      },
      both({ grip: 0.34 }),
    ),
    at(1.9, {
      hips: [-0.062, 0.724, 0.004],
      hipsTurn: [1, 2, -9],
      armL: [0.13, -0.41, 0.02],
      armR: [0.165, -0.41, 0.06],
      footTurnL: [16, 26, 0],
    }),
    // Shifts the weight, and puts a hand on the hip.
    at(3, { hips: [-0.03, 0.722, 0.008], hipsTurn: [2, 4, -4], footTurnL: [4, 26, 0] }, only('L', atRest)),
    at(
      3.5,
      { hips: [-0.06, 0.725, 0], hipsTurn: [0, 9, -9], armR: [0.16, -0.41, 0.05] },
      only('L', hipHands),
    ),
    at(4.7, { footTurnL: [18, 26, 0], hips: [-0.066, 0.723, -0.004], hipsTurn: [0, 11, -10] }),
    at(
      6.3,
      { hips: [-0.06, 0.725, 0], hipsTurn: [0, 8, -9], armR: [0.165, -0.41, 0.03] },
      only('L', hipHands),
    ),
    at(6.9, { footTurnL: [6, 26, 0], hips: [-0.044, 0.724, 0.004], hipsTurn: [1, 6, -6] }, only('L', atRest)),
  ),
};

/**
 * Where the ball lies, and two points that give the slope of the sole on it.
 */
type BallSpot = { ball: Vec3; heel: Vec3; toe: Vec3 };
/**
 * The toe is 0.105 higher than the heel and 0.127 further ahead, which tips the sole up by about
 * 39 degrees.
 */
const restingBall: BallSpot = {
  ball: [-0.347, 0.163, 0.665],
  heel: [-0.34, 0.167, 0.414],
  toe: [-0.354, 0.272, 0.541],
};
/**
 * The ball is 0.016 nearer than in restingBall, and heel and toe are both 0.013 higher, so the
 * slope of the sole stays the same.
 */
const dareBall: BallSpot = {
  ball: [-0.347, 0.163, 0.649],
  heel: [-0.34, 0.18, 0.414],
  toe: [-0.354, 0.285, 0.541],
};

/** The right sole along the line from heel to toe, pressed onto the ball. */
const soleOnBall = (pose: Part, { ball, heel, toe }: BallSpot): Part => {
  // Must have length 1, since the arcsine below reads its y as the sine of the slope.
  const line = new Vector3(...toe).sub(new Vector3(...heel)).normalize();
  // Toes up is a negative pitch, hence the minus sign. The values for restingBall give about -39
  // degrees of pitch and -6 of turn.
  const turn: Vec3 = [(-Math.asin(line.y) * 180) / Math.PI, (Math.atan2(line.x, line.z) * 180) / Math.PI, 0];
  // At right angles to the sole line, pointing down and forward to the ball: roughly (0, -0.77,
  // 0.64) for restingBall.
  const toBall = new Vector3(0, -line.z, line.y).normalize();
  // The gap is measured on a complete pose, so standing fills in whatever the part leaves out.
  const full: Pose = { ...standing, ...pose, footTurnR: turn };
  const start = new Vector3(...heel).add(new Vector3(0, 0, 0.075));
  // The clone matters: addScaledVector changes its vector, and each trial would otherwise start
  // from the previous one.
  const placed = (push: number): Vec3 => start.clone().addScaledVector(toBall, push).toArray();
  // The search expects the foot to be clear of the ball at -0.12 and pressed too deep at 0.12.
  let [far, near] = [-0.12, 0.12];
  // Each round halves the range, so 18 of them narrow 0.24 down to about a millionth.
  for (let n = 0; n < 18; n++) {
    const middle = (far + near) / 2;
    // Aims for a gap 0.003 short of the radius, so that the sole sinks in slightly instead of
    // hovering. A wider gap means the foot can go further.
    if (bootGap({ ...full, footR: placed(middle) }, ball) > ballRadius - 0.003) far = middle;
    else near = middle;
  }
  // Returns the given part and not the filled-in pose, so that no value from standing slips into
  // the clip.
  return { ...pose, footR: placed(far), footTurnR: turn };
};

/**
 * The weight is shifted forward and over the right side. The right foot that comes with rest is
 * replaced by soleOnBall.
 */
const leaning: Part = {
  ...rest,
  hips: [-0.035, 0.71, 0.075],
  hipsTurn: [-2, 12, -3],
  chest: [-2, -10, 5],
  head: [3, -6, -4],
  footL: [0.11, 0, -0.02],
  footTurnL: [0, 22, 0],
  kneeR: 14,
};

/**
 * The sole is solved once, in the base, and no key here sets the right foot, so it stays on the
 * ball. The bend given to breaths and the forward head given to glance repeat those of leaning;
 * change them together. The first glance looks down to the right, at the ball.
 */
const idle_with_ball: Move = {
  length: 6,
  loop: true,
  base: { ...soleOnBall(leaning, restingBall), ...only('R', hipHands) },
  keys: sorted(
    ...breaths(6, 3, [-2, -10, 5]),
    ...glance(1.1, 2, [17, -22, 2], [3, -6, -4]),
    ...glance(3.8, 4.8, [-2, 18, -1], [3, -6, -4]),
    at(0, { hips: leaning.hips, armL: [0.15, -0.41, 0.03] }),
    at(1.8, { hips: [-0.05, 0.703, 0.09], armL: [0.16, -0.41, -0.02] }),
    at(4.3, { hips: [-0.025, 0.712, 0.068], armL: [0.15, -0.405, 0.05] }),
  ),
};

const beckon: Part = { armR: [0.24, -0.12, 0.3], elbowR: -25, wristR: [0, 0, 130] };

/**
 * The chest is changed before the sole is solved, so the foot is fitted to this stance. At 0 the
 * right arm overrides hipHands and only the left hand is on the hip. The hand then curls twice, at
 * 0.75 and 1.25, by bending the wrist 60 degrees and closing the grip.
 */
const random_challenge: Move = {
  length: 4.4,
  loop: true,
  base: soleOnBall({ ...leaning, chest: [-4, -12, -4] }, dareBall),
  keys: [
    at(0, hipHands, {
      armR: [0.16, -0.395, 0.1],
      elbowR: 30,
      gripR: 0.4,
      chest: [-4, -12, -4],
      head: [0, 0, 0],
    }),
    at(0.5, beckon, { gripR: 0, chest: [-8, -8, -6], head: [-4, 0, 6] }),
    at(0.75, { wristR: [60, 0, 130], gripR: 0.75 }),
    at(1.0, { wristR: [0, 0, 130], gripR: 0 }),
    at(1.25, { wristR: [60, 0, 130], gripR: 0.75, head: [-8, 0, 8] }),
    at(1.5, beckon, { gripR: 0 }),
    at(2.1, hipHands, { chest: [-6, -12, -4], head: [-6, 4, -4] }),
    at(2.7, { head: [4, 4, -4], chest: [-4, -12, -4] }),
    at(3.1, { head: [-6, 4, -4] }),
    at(3.6, hipHands, { head: [0, 0, 0] }),
  ],
};

/** Fist and palm meet in front of the chest. */
const pound = (apart: number): Part => ({
  armL: [-0.04 + apart, -0.18, 0.27],
  armR: [-0.01 + apart, -0.17, 0.28],
  elbowL: 30,
  elbowR: 34,
  wristL: [20, 0, 60],
  wristR: [0, 0, 0],
  gripL: 0.1,
  gripR: 1,
});

/**
 * The gap in pound goes 0.12, 0.02, 0.14, 0.02, which makes two punches into the palm. The hands
 * then stay together at 0.03 while the weight moves from one side to the other. The wide stance is
 * set in the base alone, so the feet stay put.
 */
const boss_challenge: Move = {
  length: 4.8,
  manner: 'crisp',
  loop: true,
  base: {
    ...rest,
    footL: [0.21, 0, 0],
    footR: [-0.21, 0, 0],
    footTurnL: [0, 24, 0],
    footTurnR: [0, -24, 0],
    kneeL: 18,
    kneeR: 18,
  },
  keys: [
    at(0, body(0.69, [-2, 0, 0], [-8, 0, 0], [6, 0, 0], -0.03), pound(0.12)),
    at(0.22, body(0.688, [-2, 0, 0], [-6, 0, 0], [7, 0, 0], -0.03), pound(0.02)),
    at(0.5, body(0.692, [-2, 0, 0], [-9, 0, 0], [5, 0, 0], -0.03), pound(0.14)),
    at(0.72, body(0.688, [-2, 0, 0], [-6, 0, 0], [7, 0, 0], -0.03), pound(0.02)),
    at(1.5, body(0.695, [-3, 6, 3], [-10, 4, -5], [4, 8, 8], -0.01), pound(0.03)),
    at(2.2, body(0.695, [-3, -6, -3], [-10, -4, 5], [4, -8, -8], -0.05), pound(0.03)),
    at(2.8, body(0.7, [-4, 0, 0], [-12, 0, 0], [-2, 0, 0], -0.03), hipHands),
    at(3.4, body(0.69, [-2, 0, 0], [-14, 0, 0], [8, 0, 0], -0.03), hipHands),
    at(4.2, body(0.695, [-2, 0, 0], [-10, 0, 0], [4, 0, 0], -0.03), hipHands),
  ],
};

/**
 * Sitting on the ground with the legs out in front: the hips are at 0.175 and the round back
 * brings the arms forward over the knees.
 */
const sitting: Part = {
  hips: [0.0, 0.175, -0.08],
  hipsTurn: [-14, 0, 0],
  chest: [26, 0, 0],
  head: [0, 0, 6],
  footL: [0.17, 0, 0.33],
  footR: [-0.15, 0, 0.29],
  footTurnL: [0, 14, 0],
  footTurnR: [0, -10, 0],
  ...both({ knee: 14, arm: [0.02, -0.17, 0.33], elbow: 20, wrist: [34, 0, 0], grip: 0.25 }),
};

/**
 * One sigh, with the shoulders up to 14 at 0.9 and down to -2 at 1.4, then a long look to the
 * right. The head goes on from -30 to -33 during that look, so it doesn't freeze.
 */
const player_no_medal: Move = {
  length: 5.4,
  loop: true,
  base: sitting,
  keys: [
    at(0, { chest: [24, 0, 2], head: [0, 0, 8] }, both({ shrug: 0 })),
    at(0.9, { chest: [16, 0, 0], head: [-6, 0, 4] }, both({ shrug: 14 })),
    at(1.4, { chest: [28, 0, 2], head: [0, 0, 10] }, both({ shrug: -2 })),
    at(2.3, { chest: [26, 0, 2], head: [0, -2, 10] }),
    at(2.7, { chest: [25, -8, 4], head: [4, -30, 4] }),
    at(3.7, { chest: [26, -8, 4], head: [6, -33, 6] }),
    at(4.2, { chest: [26, 0, 0], head: [0, 4, 6] }),
  ],
};

/**
 * The right fist lands twice, at 2.5 and 2.95, when its forward distance falls to 0.2; between
 * them it swings out to 0.3. The left arm gets no key of its own there and stays on the hip until
 * 4.1.
 */
const player_streak: Move = {
  length: 4.8,
  loop: true,
  base: { ...rest, footL: [0.17, 0, 0.02], footR: [-0.17, 0, 0] },
  keys: [
    at(0, body(0.715, [-4, 0, 0], [-12, 0, 0], [2, 0, 0], -0.04), hipHands),
    at(0.8, body(0.722, [-5, 6, 2], [-15, 4, -3], [-4, 12, 4], -0.03), hipHands),
    at(1.7, body(0.712, [-4, -4, -2], [-12, -4, 3], [0, -14, -4], -0.05), hipHands),
    // Beats the chest.
    at(2.3, body(0.718, [-5, 0, 0], [-14, 0, 0], [-2, 0, 4], -0.04), {
      armR: [-0.02, -0.14, 0.27],
      elbowR: 24,
      wristR: [20, 0, 60],
    }),
    at(2.5, { armR: [-0.06, -0.13, 0.2] }),
    at(2.75, { armR: [-0.01, -0.14, 0.3] }),
    at(2.95, { armR: [-0.06, -0.13, 0.2], head: [-6, 0, 6] }),
    at(3.5, body(0.712, [-4, 0, 0], [-12, 0, 0], [4, 0, 0], -0.04), { armR: [-0.05, -0.14, 0.22] }),
    at(4.1, hipHands, { head: [-2, 0, 0] }),
  ],
};

/**
 * Starts and ends at rest, so the clip joins others in that stance. The given keys have to lie
 * between 0 and length and be in order, as nothing sorts them here.
 */
const show = (length: number, ...keys: MoveKey[]): Move => ({
  length,
  base: rest,
  keys: [at(0, rest), ...keys, at(length, rest)],
});

/**
 * Wrist and elbow come after the spread, so these values hold whatever pointing brings.
 */
const pointAhead = (side: 'L' | 'R'): Part => ({
  [`arm${side}`]: [0.06, 0.04, 0.44],
  ...only(side, pointing),
  [`wrist${side}`]: [0, 0, 0],
  [`elbow${side}`]: 10,
});

/**
 * The arm first swings back to -0.16, which gives the pointing its force. The point is held from
 * 0.6 to 1.1 and turns into a shrug with open palms; the shoulders are let down at 2.4.
 */
const player_showup00 = show(
  3.0,
  at(0.3, body(0.7, [4, -10, 0], [6, -8, 0], [0, 10, 0]), { armR: [0.24, -0.2, -0.16] }),
  at(0.6, body(0.71, [4, 12, 3], [4, 14, -4], [2, -20, 6]), pointAhead('R'), { footR: [-0.15, 0, -0.03] }),
  at(1.1, body(0.708, [4, 12, 3], [4, 14, -4], [-4, -20, 8]), pointAhead('R'), only('L', armsDown)),
  at(
    1.45,
    body(0.715, [-4, 0, 0], [-10, 0, 0], [-4, 0, 8]),
    arms(0.3, -0.17, 0.2, -20),
    both({ grip: 0, fan: 1, wrist: [-20, 0, 120], shrug: 16 }),
  ),
  at(1.9, body(0.71, [-4, 0, 0], [-8, 0, 0], [0, 0, -10]), arms(0.31, -0.15, 0.2, -20)),
  at(2.4, { shrugL: 0, shrugR: 0, head: [-4, 0, 4] }),
);

/**
 * Loosens the shoulders one after the other, left then right, and dips to 0.66 before both fists
 * go up.
 */
const player_showup01 = show(
  3.0,
  at(0.35, body(0.7, [2, 0, 5], [4, 0, -10], [2, 0, -14]), { shrugL: 14, armL: [0.16, -0.395, 0.06] }),
  at(0.75, body(0.7, [2, 0, -5], [4, 0, 10], [2, 0, 14]), { shrugL: 0, shrugR: 14 }),
  at(1.1, body(0.66, [10, 0, 0], [10, 0, 0], [-6, 0, 0]), arms(0.1, -0.12, 0.3, 40), fists, { shrugR: 0 }),
  at(1.35, body(0.72, [-6, 0, 0], [-14, 0, 0], [-6, 0, 0]), armsHigh, both({ grip: 1 })),
  at(1.9, body(0.712, [-4, 8, 0], [-12, 6, 0], [-2, 10, 4]), arms(0.3, 0.38, 0.1, 0)),
  at(2.4, body(0.712, [0, 0, 0], [-4, 0, 0], [4, 0, 0]), armsDown),
);

const player_showup03 = show(
  3.0,
  at(
    0.4,
    body(0.7, [0, 18, -4], [-4, 14, 6], [-4, 10, 6]),
    { armL: [0.29, 0.22, 0.1], gripL: 0, fanL: 1, wristL: [0, -20, 70] },
    only('R', hipHands),
  ),
  at(0.65, { wristL: [0, 24, 70] }),
  at(0.95, only('R', hipHands), { armL: [0.3, 0.24, 0.08], wristL: [0, -20, 70] }),
  // Both arms together: a single right arm held out would look like a salute.
  at(
    1.3,
    body(0.71, [0, -8, 4], [-4, -4, -6], [-4, -8, -6]),
    arms(0.27, 0.27, 0.08, 0),
    both({ grip: 0, fan: 1, wrist: [0, 24, 70] }),
  ),
  at(1.55, both({ wrist: [0, -20, 70] })),
  at(1.85, arms(0.3, 0.26, 0.06, 0), both({ wrist: [0, 24, 70] })),
  at(2.3, body(0.69, [14, 0, 0], [12, 0, 0], [0, 0, 0]), arms(0.36, -0.18, 0.12, 20)),
);

/**
 * Four nods 0.3 seconds apart, each a little smaller than the one before in its direction: 16 and
 * 14 down, -8 and -6 up.
 */
const player_showup04 = show(
  2.6,
  at(0.4, body(0.712, [-2, 0, 4], [-6, 0, -8], [0, 10, 8]), hipHands),
  at(0.8, { head: [16, 8, 4], chest: [-2, 0, -8] }),
  at(1.1, { head: [-8, 8, 4] }),
  at(1.4, { head: [14, 6, 4] }),
  at(1.7, { head: [-6, 0, 6], chest: [-6, 0, -8] }),
  at(2.1, hipHands),
);

/**
 * The wrists are set after the fists, so that this bend wins.
 */
const bicep: Part = {
  ...both({ arm: [0.27, 0.17, 0.04], elbow: -30 }),
  ...fists,
  ...both({ wrist: [35, 0, 100] }),
};

/**
 * The arms sink to 0.13 between two flexes, which makes the muscles seem to pump. The poses at 1.3
 * and 1.8 mirror each other.
 */
const player_showup_challenge00 = show(
  3.0,
  at(0.35, body(0.66, [10, 0, 0], [14, 0, 0], [0, 0, 0]), arms(0.14, -0.28, 0.24, 40), fists),
  at(0.7, body(0.72, [-4, 0, 0], [-14, 0, 0], [-4, 0, 0]), bicep),
  at(0.95, body(0.69, [0, 0, 0], [-8, 0, 0], [4, 0, 0]), {
    armL: [0.25, 0.13, 0.06],
    armR: [0.25, 0.13, 0.06],
  }),
  at(1.3, body(0.715, [-4, 14, 3], [-12, 10, -4], [0, 20, 4]), bicep),
  at(1.8, body(0.715, [-4, -14, -3], [-12, -10, 4], [0, -20, -4]), bicep),
  at(2.3, body(0.7, [2, 0, 0], [0, 0, 0], [4, 0, 0]), arms(0.2, -0.22, 0.2, 50), fists),
);

/**
 * Stretches before the contest: 26 degrees to each side with the arms overhead, then twists of 34.
 * In the twists the head turns 20 the other way, so the face stays more to the front.
 */
const player_showup_challenge01 = show(
  3.6,
  at(0.5, body(0.725, [-4, 0, 0], [-14, 0, 0], [-16, 0, 0]), arms(0.12, 0.45, 0.06, 10), {
    wristL: [-30, 0, 60],
    wristR: [-30, 0, 60],
  }),
  at(1.0, body(0.715, [-2, 0, -6], [-6, 0, -26], [-6, 0, -8]), arms(0.12, 0.45, 0.06, 10)),
  at(1.5, body(0.715, [-2, 0, 6], [-6, 0, 26], [-6, 0, 8]), arms(0.12, 0.45, 0.06, 10)),
  at(2.0, body(0.7, [6, 0, 0], [6, 0, 0], [0, 0, 0]), arms(0.42, -0.02, 0.1, 10), {
    wristL: [0, 0, 0],
    wristR: [0, 0, 0],
  }),
  at(2.4, body(0.7, [2, 0, 0], [4, 34, 0], [0, -20, 0]), arms(0.12, -0.04, 0.3, 40), fists),
  at(2.8, body(0.7, [2, 0, 0], [4, -34, 0], [0, 20, 0]), arms(0.12, -0.04, 0.3, 40)),
);

/**
 * The constant names become the keys, so renaming a constant renames its clip. Lookups accept any
 * string, and the compiler won't notice a misspelled name.
 */
export const standingMoves: Record<string, Move> = withFaces({
  idle,
  idle_with_ball,
  random_challenge,
  boss_challenge,
  player_no_medal,
  player_streak,
  player_showup00,
  player_showup01,
  player_showup03,
  player_showup04,
  player_showup_challenge00,
  player_showup_challenge01,
});
