// The keeper's clips. Their root is the middle of the goal line; the game moves it, and turns it about the depth axis.
// Dives are posed upright and laid on their side by a quarter turn, because that is how push-off and flight join.
// A dive's name has its direction in degrees (135 is up to the left, 90 up, 45 up to the right) and ends in `wb` with the
// ball or `nb` without it. The ball hits what these poses show, so run `node art/figure/keeper-clips.ts` after a change.
import type { Vec3 } from '../../tools/mesh.ts';
import { type Facing, handsAt, palmsTo } from '../hands.ts';
import { type Move, type MoveKey, mirroredMove } from '../move.ts';
import { both } from '../pose.ts';
import type { Part } from './gestures.ts';

/** Low and wide, shoulders down, the open palms toward the ball. */
const waiting = (hips: Vec3, nod: number, wristY: number): Part =>
  palmsTo(
    handsAt(
      {
        hips,
        hipsTurn: [26, 0, 0],
        chest: [nod, 0, 0],
        head: [-20 - nod, 0, 0],
        footL: [0.33, 0, 0.3],
        footR: [-0.33, 0, 0.3],
        footTurnL: [0, 22, 0],
        footTurnR: [0, -22, 0],
        ...both({ knee: 22, elbow: -42, grip: 0.1, fan: 1, loose: 0, shrug: -3 }),
        spin: [0, 0, 0],
      },
      [0.51, wristY, 0.62],
    ),
    { fingers: [0.62, -0.72, 0.22], palm: [-0.1, 0.2, 1] },
  );

/**
 * The pose that the standing clips start from, and that many others spread and then change.
 * Whatever is altered here moves the feet, knees and grip of those as well.
 */
const ready = waiting([0, 0.555, 0.4], 10, 0.8);
/**
 * The lower end of the sway: hips down by 0.033, hands by 0.025, chest 3 degrees further. The head
 * takes the nod back, so its sum with hips and chest stays 6 and he keeps his eyes on the ball.
 */
const sway = waiting([0, 0.522, 0.405], 13, 0.775);

/** Open palms toward the shooter, fingers up. */
const barring: Facing = { fingers: [-0.1, 1, 0.15], palm: [0, -0.15, 1] };

/** Stretched out in the air for a dive to the left, given as if standing upright. */
const stretched = (
  hips: Vec3,
  more: Part = {},
  left: Vec3 = [0.36, 0.93, 0.16],
  right: Vec3 = [-0.3, 0.96, 0.2],
): Part => {
  // Feet and hands are placed from the hips, so a new place for the hips carries the whole figure
  // along.
  const [x, y, z] = hips;
  // `more` comes last among the pose values, to win over the defaults, but before the hands are
  // placed, since their reach depends on the turned trunk. For `flight` the left hand lands at
  // [-0.06, 1.4, 0.68] and the left foot at a height of -0.13. That is no depth below the turf, as
  // the quarter turn makes this height a distance sideways.
  const placed = handsAt(
    {
      hips,
      hipsTurn: [10, -10, -10],
      chest: [-14, -6, 14],
      head: [-2, 10, 4],
      footL: [x + 0.14, y - 0.6, z - 0.2],
      footR: [x - 0.14, y - 0.42, z - 0.3],
      looseL: 1,
      looseR: 1,
      pointL: 55,
      pointR: 60,
      kneeL: 4,
      kneeR: 26,
      ...both({ elbow: -10, wrist: [-14, 0, 70], grip: 0.05, fan: 1 }),
      ...more,
    },
    [x + left[0], y + left[1], z + left[2]],
    [x + right[0], y + right[1], z + right[2]],
  );
  // The palms are turned last, on a pose whose hands are already in place.
  return palmsTo(placed, barring);
};

/**
 * Last pose of the push-off, the one pose of the flight and the first of the fall. The three clips
 * join because they share it.
 */
const flight = stretched([-0.42, 0.47, 0.52]);
/**
 * The quarter turn takes (x, y) to (y, -x), so the hips of `flight` at (-0.42, 0.47) lie 0.47 to
 * the left and 0.42 up. It stands in the base because stretched poses name no spin. A pose that
 * spreads `ready` brings a spin of 0 and would stand up in such a clip.
 */
const onSide: Part = { spin: [0, 0, -90], turf: 0 };

/**
 * The parts are copied into a new object, later ones winning, so the shared poses stay as they
 * are.
 */
const key = (t: number, ...parts: Part[]): MoveKey => Object.assign({ t }, ...parts);

/**
 * Hips, chest and arms go toward the left while both feet keep their places from `ready`. The
 * hands are placed anew, because the arms of `ready` were reckoned for another trunk.
 */
const pushLeft: Part = handsAt(
  {
    ...ready,
    hips: [0.02, 0.5, 0.44],
    hipsTurn: [20, -6, -8],
    chest: [16, 0, -12],
    head: [-28, 14, 4],
  },
  [0.42, 0.62, 0.66],
  [-0.5, 0.72, 0.5],
);

/**
 * The flight pose is reached at 1/6 and repeated at 0.2, so the clip ends on exactly the pose with
 * which the next one begins.
 */
const takeoffLeft: Move = {
  length: 0.2,
  base: { turf: 0 },
  keys: [key(0, ready), key(0.05, pushLeft), key(1 / 6, flight), key(0.2, flight)],
};

/** Lying on the left side, `far` from the root and `high` above the turf, hands in front of the head. */
const lying = (far: number, high: number, more: Part = {}) =>
  stretched([-high, far, 0.5], more, [0.07, 0.9, 0.3], [-0.24, 0.92, 0.24]);
/**
 * Ends the fall and begins both the landing and the roll. Laid on the side, the hips are 0.5 out
 * and 0.4 up.
 */
const touchdown = stretched([-0.4, 0.5, 0.5], {}, [0.25, 0.95, 0.2]);
/**
 * Landing and roll both come to rest here, 1.14 out and 0.23 up, so whatever follows can start
 * from one pose.
 */
const slidOut = lying(1.14, 0.23, {
  hipsTurn: [6, -14, 4],
  chest: [4, -8, 8],
  head: [-10, 10, 18],
  kneeR: 20,
});

/**
 * The hips sink by just 0.02 between these poses. The fall itself is left to the root, which the
 * game moves.
 */
const fallLeft: Move = { length: 0.2, base: onSide, keys: [key(0, flight), key(0.2, touchdown)] };

/**
 * The hips drop from 0.4 to 0.22 in the first 0.1 seconds, which is the impact. In the remaining
 * 0.4 he slides on from 0.7 to 1.14.
 */
const landLeft: Move = {
  length: 0.5,
  base: onSide,
  keys: [
    key(0, touchdown),
    key(0.1, lying(0.7, 0.22, { chest: [0, -8, 4], head: [-4, 10, 22] })),
    key(0.5, slidOut),
  ],
};

/** The legs go on over the body before it comes to rest. */
const rollLeft: Move = {
  length: 0.8,
  base: onSide,
  keys: [
    key(0, touchdown),
    key(0.1, lying(0.72, 0.22, { chest: [6, -8, 4], head: [-4, 10, 22] })),
    key(0.32, {
      ...lying(1.0, 0.31, { hipsTurn: [22, -46, -10], chest: [20, -10, 4], head: [12, 0, 14] }),
      footL: [-0.8, 0.86, 0.52],
      footR: [-0.92, 1.0, 0.4],
    }),
    key(0.56, {
      ...lying(1.12, 0.24, { hipsTurn: [16, -34, 0], chest: [14, -8, 6], head: [4, 6, 18] }),
      footL: [-0.28, 0.6, 0.56],
      footR: [-0.44, 0.62, 0.4],
    }),
    key(0.8, slidOut),
  ],
};

/**
 * Stays upright, so it may build on `ready` and its spin of 0. The feet are close to the height of
 * the root, at 0.02 and 0.1, because the leap is the root's movement. The loose feet have to be
 * set here, as `ready` has them planted.
 */
const flightUp: Part = palmsTo(
  handsAt(
    {
      ...ready,
      hips: [0, 0.64, 0.5],
      hipsTurn: [2, 0, 0],
      chest: [-6, 0, 0],
      head: [-16, 0, 0],
      footL: [0.14, 0.02, 0.42],
      footR: [-0.14, 0.1, 0.3],
      looseL: 1,
      looseR: 1,
      pointL: 48,
      pointR: 60,
      kneeL: 8,
      kneeR: 12,
      wristL: [-10, 0, 80],
      wristR: [-10, 0, 80],
    },
    [0.31, 1.55, 0.6],
  ),
  barring,
);

/**
 * Spreading `ready` puts the feet flat and wide again after the flight. The hips give way to 0.5,
 * below the 0.555 of the waiting pose, to take up the landing.
 */
const landed: Part = handsAt(
  { ...ready, hips: [0, 0.5, 0.42], hipsTurn: [30, 0, 0], chest: [18, 0, 0], head: [-34, 0, 0] },
  [0.42, 0.86, 0.74],
);
/**
 * Straightens from `landed`: hips up by 0.1, lean from 30 down to 14. The closing pose of the
 * upward dives, and the ground for `hugging`.
 */
const risen: Part = handsAt(
  { ...ready, hips: [0, 0.6, 0.42], hipsTurn: [14, 0, 0], chest: [8, 0, 0], head: [-18, 0, 0] },
  [0.34, 0.98, 0.76],
);

/**
 * A low dive without the quarter turn. He topples through the roll of the hips, which goes 0, -8,
 * -26, -56, -88, -90, while they travel from 0.02 to 1.46. So feet and hands are given in plain
 * places here, and a height is a height. The left foot steps out to 0.66 at 0.158 and stays near
 * there as the leg that pushes, until he slides on after 0.44. Spreading `onSide` into this clip
 * would turn him twice.
 */
const saveLeft: Move = {
  length: 0.8,
  keys: [
    key(0, ready),
    key(0.06, handsAt({ ...pushLeft, footL: [0.4, 0.05, 0.32] }, [0.62, 0.6, 0.68], [-0.4, 0.94, 0.66])),
    key(
      0.158,
      handsAt(
        {
          ...ready,
          hips: [0.3, 0.52, 0.46],
          hipsTurn: [16, 0, -26],
          chest: [10, 0, -22],
          head: [-22, 16, 0],
          footL: [0.66, 0, 0.32],
          footTurnL: [0, 50, 0],
          footTurnR: [20, -10, 0],
          gripL: 0,
          gripR: 0,
        },
        [0.96, 0.55, 0.7],
        [0.5, 1.12, 0.72],
      ),
    ),
    key(
      0.27,
      handsAt(
        {
          ...ready,
          hips: [0.72, 0.42, 0.48],
          hipsTurn: [8, 0, -56],
          chest: [2, 0, -22],
          head: [-16, 14, 6],
          footL: [0.62, 0.02, 0.36],
          footR: [0.02, 0.1, 0.3],
          looseL: 0.6,
          looseR: 1,
          pointR: 50,
        },
        [1.42, 0.42, 0.7],
        [1.12, 1.0, 0.74],
      ),
    ),
    key(
      0.44,
      handsAt(
        {
          ...ready,
          hips: [1.22, 0.22, 0.48],
          hipsTurn: [6, 0, -88],
          chest: [0, 0, -4],
          head: [-14, 12, 8],
          footL: [0.6, 0.02, 0.4],
          footR: [0.62, 0.2, 0.3],
          ...both({ loose: 1, point: 50 }),
          kneeL: 0,
          kneeR: 18,
        },
        [2.05, 0.2, 0.7],
        [1.9, 0.56, 0.76],
      ),
    ),
    key(
      0.8,
      handsAt(
        {
          ...ready,
          hips: [1.46, 0.21, 0.48],
          hipsTurn: [8, -10, -90],
          chest: [4, 0, 0],
          head: [-14, 12, 12],
          footL: [0.84, 0.0, 0.38],
          footR: [0.92, 0.16, 0.26],
          ...both({ loose: 1, point: 50 }),
          kneeL: 0,
          kneeR: 24,
        },
        [2.26, 0.16, 0.7],
        [2.16, 0.42, 0.78],
      ),
    ),
  ],
};

/**
 * Hands at 1.55 and hips at 0.68, with the feet pitched by 18 at height 0. gk_save_up_nb uses it
 * at 0.158 and again at 0.38, which holds the reach for that time.
 */
const highCatch: Part = palmsTo(
  handsAt(
    {
      ...ready,
      hips: [0, 0.68, 0.42],
      hipsTurn: [4, 0, 0],
      chest: [-4, 0, 0],
      head: [-18, 0, 0],
      footL: [0.2, 0, 0.32],
      footR: [-0.2, 0, 0.32],
      footTurnL: [18, 14, 0],
      footTurnR: [18, -14, 0],
      wristL: [-10, 0, 80],
      wristR: [-10, 0, 80],
    },
    [0.3, 1.55, 0.5],
  ),
  barring,
);
/** Hands low in front of the turf, palms up, to scoop up the ball. */
const scooping: Facing = { fingers: [-0.35, -0.8, 0.3], palm: [-0.1, 0.25, 1] };

/**
 * The feet are 0.42 out and the hands 0.19, so the palms close the gap between the legs, well
 * ahead of them at z 0.86. The head lifts by 44 against a lean of 46 and 26.
 */
const lowBlock: Part = palmsTo(
  handsAt(
    {
      ...ready,
      hips: [0, 0.36, 0.36],
      hipsTurn: [46, 0, 0],
      chest: [26, 0, 0],
      head: [-44, 0, 0],
      footL: [0.42, 0, 0.3],
      footR: [-0.42, 0, 0.3],
      footTurnL: [20, 34, 0],
      footTurnR: [20, -34, 0],
      ...both({ knee: 40, wrist: [10, 0, 60] }),
    },
    [0.19, 0.3, 0.86],
  ),
  scooping,
);
/**
 * Built on `lowBlock`, feet and knees included, with the hands 0.08 lower and 0.06 further
 * forward. They must be placed again, since the trunk has sunk too. The clip holds this to its end
 * and does not stand him up.
 */
const smothered: Part = palmsTo(
  handsAt(
    { ...lowBlock, hips: [0, 0.33, 0.34], hipsTurn: [50, 0, 0], chest: [28, 0, 0], head: [-52, 0, 0] },
    [0.19, 0.22, 0.92],
  ),
  scooping,
);

/** Hands on both sides of a ball whose middle is at a place. */
const hold = (pose: Part, [x, y, z]: Vec3): Part =>
  palmsTo(
    handsAt(
      { ...pose, gripL: 0.25, gripR: 0.25 },
      [x + 0.19, y - 0.1, z - 0.13],
      [x - 0.19, y - 0.1, z - 0.13],
    ),
    { fingers: [-0.15, 0.75, 0.65], palm: [-1, 0.1, 0.2] },
  );

/**
 * The arms are those of `risen` and are not placed again. They are given from the shoulder, so the
 * hands come down with the bent trunk. With the ball, `hold` replaces them.
 */
const hugging: Part = {
  ...risen,
  hips: [0, 0.56, 0.36],
  hipsTurn: [20, 0, 0],
  chest: [18, 0, 0],
  head: [-20, 0, 0],
};

/**
 * Dives to the left alone are written out, and the right ones are mirrored from them, so both
 * sides change together. In the clips with the ball its place is given upright, like the poses:
 * [-0.49, 1.418, 0.808] is 0.49 above the turf and 1.418 to the left. Over the landing its height
 * goes 0.49, 0.28, 0.167.
 */
const leftMoves: Record<string, Move> = {
  gk_takeoff_135_nb: takeoffLeft,
  gk_flyup_135_nb: { length: 0.1667, base: onSide, keys: [key(0, flight)] },
  gk_flydown_135_nb: fallLeft,
  gk_landing_135_nb: landLeft,
  gk_roll_135_nb: rollLeft,
  gk_save_middle_l_nb: saveLeft,
  gk_flyup_135_wb: {
    length: 0.1667,
    base: onSide,
    keys: [key(0, hold(flight, [-0.425, 1.383, 0.808])), key(0.1667, hold(flight, [-0.444, 1.421, 0.808]))],
  },
  gk_landing_135_wb: {
    length: 0.5,
    base: onSide,
    keys: [
      key(0, hold(touchdown, [-0.49, 1.418, 0.808])),
      key(0.12, hold(lying(0.78, 0.23), [-0.28, 1.62, 0.77])),
      key(0.5, hold(slidOut, [-0.167, 2.107, 0.717])),
    ],
  },
};

/**
 * gk_roll_135_nb becomes gk_roll_45_nb. A new left clip needs one of the two patterns in its name.
 * Without it the name stays the same, and the mirrored clip, spread later, takes the place of the
 * left one.
 */
const rightName = (name: string) => name.replace('_135_', '_45_').replace('middle_l', 'middle_r');

/**
 * gk_ready has no closing key at 0.6667: it loops, and goes from `sway` back to the first pose.
 * The upward clips join as the sideways ones do, the push-off ending and the landing without the
 * ball beginning with `flightUp`.
 */
const told: Record<string, Move> = {
  gk_ready: { length: 0.6667, loop: true, keys: [key(0, ready), key(0.3333, sway)] },
  ...leftMoves,
  ...Object.fromEntries(
    Object.entries(leftMoves).map(([name, move]) => [rightName(name), mirroredMove(move)]),
  ),
  gk_save_up_nb: {
    length: 0.8,
    keys: [key(0, ready), key(0.158, highCatch), key(0.38, highCatch), key(0.8, hugging)],
  },
  gk_save_down_nb: {
    length: 0.8,
    keys: [key(0, ready), key(0.158, lowBlock), key(0.45, smothered), key(0.8, smothered)],
  },
  gk_takeoff_90_nb: {
    length: 0.2,
    keys: [
      key(0, ready),
      key(0.05, { ...ready, hips: [0, 0.47, 0.42] }),
      key(1 / 6, flightUp),
      key(0.2, flightUp),
    ],
  },
  gk_fly_90_nb: { length: 0.1667, keys: [key(0, flightUp)] },
  gk_landing_90_nb: {
    length: 0.5667,
    keys: [key(0, flightUp), key(0.14, landed), key(0.5667, risen)],
  },
  gk_save_middle_wb: {
    length: 0.3,
    keys: [key(0, hold(ready, [0.041, 0.866, 0.716])), key(0.3, hold(hugging, [-0.002, 0.687, 0.678]))],
  },
  gk_fly_90_wb: { length: 0.1667, keys: [key(0, hold(flightUp, [0.008, 1.31, 0.908]))] },
  gk_landing_90_wb: {
    length: 0.5667,
    keys: [
      key(0, hold(flightUp, [-0.038, 1.3, 0.904])),
      key(0.14, hold(landed, [0, 1.0, 0.91])),
      key(0.5667, hold(risen, [0.008, 1.089, 0.928])),
    ],
  },
};

/**
 * Each clip gets the same set face, and a value in its own base would win over it. A clip without
 * a base is fine, as spreading undefined adds nothing. `manner` comes after the clip's own fields,
 * so 'exact' holds for every one.
 */
export const keeperMoves: Record<string, Move> = Object.fromEntries(
  Object.entries(told).map(([name, move]) => [
    name,
    { ...move, base: { smile: -0.4, brows: -0.9, ...move.base }, manner: 'exact' },
  ]),
);
