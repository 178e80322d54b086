// A keeper of sticks: joint positions for each of his clips, until the real animations are sampled instead.
import type { Joint, Joints, PoseAt } from './keeper-clips.ts';

type Place = [x: number, y: number, z: number];
/** What a stick pose tells; shoulders and hips follow from the spine. */
type Stick = Record<
  'pelvis' | 'neck' | 'crown' | 'wristL' | 'fingersL' | 'wristR' | 'fingersR' | 'soleL' | 'soleR',
  Place
>;
/**
 * Keys must rise in time and start at 0, since `stickAt` searches them in order.
 */
type Move = [time: number, pose: Stick][];

/**
 * Places are in the frame of `Joints`, with +x to his left, so the left hand and foot have
 * positive x here.
 */
const ready: Stick = {
  pelvis: [0, 0.6, 0.55],
  neck: [0, 1.16, 0.68],
  crown: [0, 1.61, 0.9],
  wristL: [0.54, 0.83, 0.56],
  fingersL: [0.66, 0.63, 0.62],
  wristR: [-0.54, 0.83, 0.56],
  fingersR: [-0.66, 0.63, 0.62],
  soleL: [0.36, 0, 0.3],
  soleR: [-0.36, 0, 0.3],
};

/** The other leg carries him a little. */
const readySway: Stick = {
  ...ready,
  pelvis: [0.015, 0.585, 0.55],
  neck: [0.02, 1.14, 0.69],
  crown: [0.02, 1.59, 0.91],
  wristL: [0.555, 0.82, 0.57],
  fingersL: [0.675, 0.62, 0.63],
  wristR: [-0.525, 0.82, 0.57],
  fingersR: [-0.645, 0.62, 0.63],
};

/** Stretched out from the root along +x, his left side below. */
const flight: Stick = {
  pelvis: [0.52, 0.4, 0.55],
  neck: [1.08, 0.42, 0.6],
  crown: [1.53, 0.43, 0.68],
  wristL: [1.33, 0.33, 0.76],
  fingersL: [1.63, 0.38, 0.8],
  wristR: [1.33, 0.59, 0.76],
  fingersR: [1.63, 0.54, 0.8],
  soleL: [-0.12, 0.27, 0.45],
  soleR: [-0.08, 0.52, 0.42],
};

/**
 * Ends the upward takeoff, fills the whole upward flight and starts its landing, so that these
 * clips join without a jump.
 */
const flightUp: Stick = {
  pelvis: [0, 0.62, 0.55],
  neck: [0, 1.18, 0.6],
  crown: [0, 1.63, 0.7],
  wristL: [0.22, 1.36, 0.84],
  fingersL: [0.12, 1.66, 0.88],
  wristR: [-0.22, 1.36, 0.84],
  fingersR: [-0.12, 1.66, 0.88],
  soleL: [0.16, 0, 0.45],
  soleR: [-0.16, 0, 0.45],
};

/**
 * Moves every joint but keeps its name, and leaves the given pose as it was. A change that swaps
 * the sides of the body must therefore swap the names too, as `mirrored` does.
 */
const changed = (pose: Stick, change: (place: Place) => Place): Stick =>
  Object.fromEntries(Object.entries(pose).map(([joint, place]) => [joint, change(place)])) as Stick;

/** A quarter turn about the root, from lying along +x to upright. */
const flightUpright = changed(flight, ([x, y, z]) => [-y, x, z]);
/**
 * The flight pose raised by 0.05, so the pelvis goes from 0.4 to 0.45. The fall ends here, and
 * both the landing and the roll begin here.
 */
const touchdown = changed(flight, ([x, y, z]) => [x, y + 0.05, z]);

/**
 * Last pose of the landing and of the roll, so both come to rest at the same place. The way along
 * the ground is in the pose itself: the pelvis goes from x 0.52 to 1.21.
 */
const slidOut: Stick = {
  pelvis: [1.21, 0.19, 0.5],
  neck: [1.77, 0.18, 0.55],
  crown: [2.21, 0.24, 0.62],
  wristL: [1.99, 0.1, 0.68],
  fingersL: [2.29, 0.12, 0.72],
  wristR: [1.95, 0.26, 0.68],
  fingersR: [2.23, 0.2, 0.72],
  soleL: [0.56, 0.1, 0.42],
  soleR: [0.58, 0.3, 0.4],
};

/**
 * Halfway through the roll the soles pass above the body, near y 1, while the pelvis is at 0.36.
 */
const rollingOver: Stick = {
  pelvis: [1.02, 0.36, 0.52],
  neck: [1.5, 0.26, 0.58],
  crown: [1.86, 0.3, 0.66],
  wristL: [1.74, 0.14, 0.7],
  fingersL: [2.03, 0.14, 0.74],
  wristR: [1.72, 0.34, 0.7],
  fingersR: [2.0, 0.28, 0.74],
  soleL: [0.72, 0.95, 0.44],
  soleR: [0.94, 1.02, 0.42],
};

/**
 * First of three poses that carry him to the left: the pelvis is at x 0.28 here, then at 0.62 and
 * at last at 1.57.
 */
const shortReach: Stick = {
  pelvis: [0.28, 0.58, 0.55],
  neck: [0.5, 1.09, 0.66],
  crown: [0.66, 1.5, 0.8],
  wristL: [0.84, 0.64, 0.66],
  fingersL: [0.98, 0.38, 0.7],
  wristR: [0.78, 1.0, 0.68],
  fingersR: [1.04, 1.14, 0.72],
  soleL: [0.62, 0, 0.32],
  soleR: [-0.24, 0.04, 0.32],
};

const longReach: Stick = {
  pelvis: [0.62, 0.52, 0.54],
  neck: [1.0, 0.91, 0.62],
  crown: [1.3, 1.24, 0.72],
  wristL: [1.24, 0.54, 0.68],
  fingersL: [1.48, 0.34, 0.72],
  wristR: [1.24, 0.92, 0.7],
  fingersR: [1.5, 1.06, 0.74],
  soleL: [0.6, 0.04, 0.36],
  soleR: [0.02, 0.14, 0.36],
};

const lyingAside: Stick = {
  pelvis: [1.57, 0.28, 0.5],
  neck: [2.12, 0.3, 0.55],
  crown: [2.56, 0.34, 0.62],
  wristL: [2.34, 0.12, 0.68],
  fingersL: [2.6, 0.12, 0.72],
  wristR: [2.3, 0.42, 0.68],
  fingersR: [2.58, 0.32, 0.72],
  soleL: [0.92, 0.12, 0.42],
  soleR: [0.94, 0.36, 0.4],
};

const highCatch: Stick = {
  pelvis: [0, 0.68, 0.52],
  neck: [0, 1.24, 0.58],
  crown: [0, 1.69, 0.7],
  wristL: [0.24, 1.28, 0.8],
  fingersL: [0.12, 1.55, 0.86],
  wristR: [-0.24, 1.28, 0.8],
  fingersR: [-0.12, 1.55, 0.86],
  soleL: [0.2, 0, 0.36],
  soleR: [-0.2, 0, 0.36],
};

/**
 * The upward save, the upward landing and the standing gather all end in this pose.
 */
const holding: Stick = {
  pelvis: [0, 0.62, 0.52],
  neck: [0, 1.17, 0.62],
  crown: [0, 1.62, 0.78],
  wristL: [0.23, 0.98, 0.84],
  fingersL: [0.11, 1.2, 0.9],
  wristR: [-0.23, 0.98, 0.84],
  fingersR: [-0.11, 1.2, 0.9],
  soleL: [0.24, 0, 0.36],
  soleR: [-0.24, 0, 0.36],
};

const lowBlock: Stick = {
  pelvis: [0, 0.42, 0.5],
  neck: [0, 0.9, 0.72],
  crown: [0, 1.3, 0.92],
  wristL: [0.22, 0.44, 0.78],
  fingersL: [0.1, 0.16, 0.82],
  wristR: [-0.22, 0.44, 0.78],
  fingersR: [-0.1, 0.16, 0.82],
  soleL: [0.5, 0, 0.36],
  soleR: [-0.5, 0, 0.36],
};

/**
 * Only the trunk and head sink further; hands and feet stay where the block put them.
 */
const smothered: Stick = {
  ...lowBlock,
  pelvis: [0, 0.36, 0.5],
  neck: [0, 0.74, 0.78],
  crown: [0, 1.08, 0.98],
};

const mirrored = (move: Move): Move =>
  move.map(([time, pose]) => {
    // Flipping x alone would leave the left wrist on his right side. The wrist of `flight` at x
    // 1.33 goes to −1.33 and is then handed over as `wristR`. Any new joint with a side needs the
    // same swap below.
    const flipped = changed(pose, ([x, y, z]) => [-x, y, z]);
    return [
      time,
      {
        ...flipped,
        wristL: flipped.wristR,
        fingersL: flipped.fingersR,
        soleL: flipped.soleR,
        wristR: flipped.wristL,
        fingersR: flipped.fingersL,
        soleR: flipped.soleL,
      },
    ];
  });

const saveLeft: Move = [
  [0, ready],
  [0.158, shortReach],
  [0.258, longReach],
  [0.5, lyingAside],
];
const takeoffLeft: Move = [
  [0, ready],
  [1 / 6, flightUpright],
];
const fallLeft: Move = [
  [0, flight],
  [0.2, touchdown],
];
const landLeft: Move = [
  [0, touchdown],
  [0.4, slidOut],
];
const rollLeft: Move = [
  [0, touchdown],
  [0.3, rollingOver],
  [0.7, slidOut],
];
/**
 * On impact all heights shrink to 86 percent, the crown from 1.62 to about 1.39, while soles at
 * height 0 stay on the ground. Then he straightens up.
 */
const landUp: Move = [
  [0, flightUp],
  [0.2, changed(holding, ([x, y, z]) => [x, y * 0.86, z])],
  [0.5, holding],
];

/**
 * Keys are the clip names that `keeper-clips.ts` asks for. The type accepts any string, so a
 * missing name shows only when `stickAt` fails on it. A move with a single key is a still pose.
 */
const moves: Record<string, Move> = {
  gk_ready: [
    [0, ready],
    [1 / 3, readySway],
    [2 / 3, ready],
  ],
  gk_save_middle_l_nb: saveLeft,
  gk_save_middle_r_nb: mirrored(saveLeft),
  gk_save_up_nb: [
    [0, ready],
    [0.158, highCatch],
    [0.4, highCatch],
    [0.8, holding],
  ],
  gk_save_down_nb: [
    [0, ready],
    [0.158, lowBlock],
    [0.5, smothered],
  ],
  gk_takeoff_135_nb: takeoffLeft,
  gk_takeoff_45_nb: mirrored(takeoffLeft),
  gk_takeoff_90_nb: [
    [0, ready],
    [1 / 6, flightUp],
  ],
  gk_flyup_135_nb: [[0, flight]],
  gk_flyup_45_nb: mirrored([[0, flight]]),
  gk_fly_90_nb: [[0, flightUp]],
  gk_flydown_135_nb: fallLeft,
  gk_flydown_45_nb: mirrored(fallLeft),
  gk_landing_135_nb: landLeft,
  gk_landing_45_nb: mirrored(landLeft),
  gk_landing_90_nb: landUp,
  gk_roll_135_nb: rollLeft,
  gk_roll_45_nb: mirrored(rollLeft),
  gk_save_middle_wb: [
    [0, ready],
    [0.3, holding],
  ],
  gk_flyup_135_wb: [[0, flight]],
  gk_flyup_45_wb: mirrored([[0, flight]]),
  gk_fly_90_wb: [[0, flightUp]],
  gk_landing_135_wb: landLeft,
  gk_landing_45_wb: mirrored(landLeft),
  gk_landing_90_wb: landUp,
};

/**
 * A straight line for each coordinate, so a limb that turns between two poses can get shorter on
 * the way.
 */
const blend = (from: Place, to: Place, share: number): Place => [
  from[0] + (to[0] - from[0]) * share,
  from[1] + (to[1] - from[1]) * share,
  from[2] + (to[2] - from[2]) * share,
];

const stickAt = (move: Move, time: number): Stick => {
  const next = move.findIndex(([at]) => at > time);
  // −1 means that the time is at or after the last key, and `at(-1)` gives that last pose; 0 means
  // before the first key. So a clip that outlasts its keys holds its final pose.
  if (next < 1) return move.at(next)![1];
  const [t0, from] = move[next - 1];
  const [t1, to] = move[next];
  // Never a division by zero, as t0 ≤ time < t1. In `saveLeft` at 0.2 s the share is (0.2 − 0.158)
  // / 0.1 = 0.42, which puts the pelvis at x 0.28 + 0.34 × 0.42 ≈ 0.42.
  const share = (time - t0) / (t1 - t0);
  return Object.fromEntries(
    Object.entries(from).map(([joint, place]) => [joint, blend(place, to[joint as keyof Stick], share)]),
  ) as Stick;
};

/** Shoulders stand `half` to each side of the spine, hips likewise, a little toward each other along it. */
const besideSpine = ({ pelvis, neck }: Stick, along: number, half: number): [left: Place, right: Place] => {
  const [x, y, z] = blend(pelvis, neck, along);
  // Measured in x and y only, so both sides get the same depth. Pelvis and neck must differ in x
  // or y, or the division below gives no number.
  const length = Math.hypot(neck[0] - pelvis[0], neck[1] - pelvis[1]);
  // The spine turned a quarter clockwise in x and y points to his left. Upright it gives +x; lying
  // along +x it gives straight down, which puts the left side below as in `flight`.
  const sideX = ((neck[1] - pelvis[1]) / length) * half;
  const sideY = (-(neck[0] - pelvis[0]) / length) * half;
  return [
    [x + sideX, y + sideY, z],
    [x - sideX, y - sideY, z],
  ];
};

export const stickPose: PoseAt = (clipName, timeSeconds) => {
  const stick = stickAt(moves[clipName], timeSeconds);
  const [shoulderL, shoulderR] = besideSpine(stick, 0.92, 0.26);
  const [hipL, hipR] = besideSpine(stick, 0.04, 0.15);
  // `satisfies` checks that the four added joints complete the set. For `ready` the left shoulder
  // comes out at about [0.26, 1.115, 0.67].
  return { ...stick, shoulderL, shoulderR, hipL, hipR } satisfies Record<Joint, Place> as Joints;
};
