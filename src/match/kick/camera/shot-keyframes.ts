/** [frame, …values]; 30 frames a second. */
export type KeyRow = readonly [frame: number, ...values: number[]];

/**
 * One shot as three tracks on a common clock. Each track may have its own number of rows, because
 * `sample` in `camera-shots.ts` looks rows up by frame and fills in linearly between them. That
 * lookup takes the first row at or after the wanted frame, so rows must stand in rising order of
 * frame.
 */
export type ShotKeyframes = {
  /**
   * The shot's last frame, which also sets its length: 40 frames last 1.333 seconds. A shot that
   * does not loop is held here.
   */
  frames: number;
  /** x, y, z */
  pos: readonly KeyRow[];
  /** yaw, pitch and roll in degrees */
  rot: readonly KeyRow[];
  /** The horizontal angle of view, up to the widest aspect that still counts. */
  lens: readonly KeyRow[];
};

type Values = readonly number[];
type Ease = (share: number) => number;

/**
 * Each ease maps 0 to 0 and 1 to 1, so a move meets its end poses exactly. Halfway in time, this
 * one has covered a quarter of the way, `easeOut` three quarters, `easeInOut` half and `faster` an
 * eighth.
 */
const easeIn: Ease = share => share * share;
const easeOut: Ease = share => 1 - (1 - share) ** 2;
const easeInOut: Ease = share => share * share * (3 - 2 * share);
const faster: Ease = share => share ** 3;

const rounded = (value: number) => Math.round(value * 1000) / 1000;

/** A move from one frame to another, as this many rows: more of them make an eased move smoother. */
const move = (from: KeyRow, to: KeyRow, rows: number, ease: Ease): KeyRow[] =>
  Array.from({ length: rows }, (_, row): KeyRow => {
    // Values are paired by position, so both rows need the same number of them.
    const [first, ...start] = from;
    const [last, ...end] = to;
    // Dividing by `rows - 1` puts the first and last rows right on the two end frames, and needs
    // at least two rows. Frames are whole: 33 rows over 60 frames are 1.875 apart, so the second
    // row lands on frame 2.
    const frame = Math.round(first + ((last - first) * row) / (rows - 1));
    // Taken from the rounded frame, not from the row's index, so that the value fits the frame it
    // is stored under. In the lens track of `walkIn`, frame 2 gives (2 / 60)², about 0.0011, and
    // the angle goes from 65.47 to 65.441.
    const share = ease((frame - first) / (last - first));
    return [frame, ...start.map((value, i) => rounded(value + (end[i] - value) * share))];
  });

/** A steady move, or a camera that stands still. */
const even = (frames: number, from: Values, to: Values = from): KeyRow[] => [
  [0, ...from],
  [frames, ...to],
];

/**
 * Builds a turn on the spot from yaw alone, with the pitch and roll of `keeperIntro`. Object keys
 * come back as strings, but whole numbers among them in rising order, as the lookup needs. Frames
 * left out are filled in linearly: frame 10 of `keeperTurnLeft` lies between 186.61 and 188.45, at
 * 187.53.
 */
const turn = (yaws: Record<number, number>): KeyRow[] =>
  Object.entries(yaws).map(([frame, yaw]): KeyRow => [Number(frame), yaw, -4.85, 0]);

/**
 * `keeperIntro` ends here and both keeper turns start here, with the same yaw, pitch and lens, so
 * the view does not jump between them. Move one and the others must follow.
 */
const behindGoal = [0, 2.933, -6.478];

/** Every camera move of a match, framed by hand on the pitch. */
export const shotKeyframes = {
  walkIn: {
    frames: 60,
    pos: even(60, [6.537, 1.148, 12.647], [4.192, 0.9, 8.145]),
    rot: even(60, [73.29, -2.59, 0], [26.01, 1.12, 0]),
    lens: move([0, 65.47], [60, 39.6], 33, easeIn),
  },
  opening0: {
    frames: 80,
    pos: even(80, [20.046, 11.315, -1.805]),
    rot: even(80, [112.44, 1.12, 0], [144.32, 1.12, 0]),
    lens: even(80, [65.47]),
  },
  opening1: {
    frames: 80,
    pos: even(80, [-17.158, 2.933, 0.792]),
    rot: move([0, -109.09, 8.64, 0], [80, -136.4, 7.69, 1.55], 25, easeIn),
    lens: even(80, [61.93]),
  },
  opening2: {
    frames: 80,
    pos: even(80, [10.62, 10.659, -6.141], [10.62, 2.007, -6.141]),
    rot: even(80, [150.33, 2.85, -1.54]),
    lens: even(80, [61.93]),
  },
  faceOff: {
    frames: 50,
    pos: even(50, [3.682, 0.878, 10.583]),
    rot: even(50, [132.1, 1.12, 0]),
    lens: even(50, [39.6]),
  },
  shooterIntro: {
    frames: 40,
    pos: move([0, 0, 3.551, 36.159], [40, 0, 2.87, 29.677], 41, easeOut),
    rot: even(40, [0, -6, 0]),
    lens: even(40, [25]),
  },
  keeperIntro: {
    frames: 30,
    pos: move([0, 0, 2.203, -2.936], [30, ...behindGoal], 31, easeOut),
    rot: even(30, [180, -4.85, 0]),
    lens: even(30, [67]),
  },
  afterKick: {
    frames: 63,
    pos: [
      [0, 0, 2.87, 29.677],
      [45, 0, 2.661, 26.415],
      [63, 0, 3.925, 21.713],
    ],
    rot: [
      [0, 0, -6, 0],
      [45, 0, -6, 0],
      [63, 0, -7.41, 0],
    ],
    lens: even(63, [25]),
  },
  replay0: {
    frames: 63,
    pos: [
      ...move([0, -19.664, 1.987, 13.698], [44, -19.664, 1.987, 12.006], 26, easeOut),
      ...move([44, -19.664, 1.987, 12.006], [63, -19.139, 1.987, 14.815], 20, easeInOut).slice(1),
    ],
    rot: [[0, -99.36, -2.23, 0], ...move([44, -99.36, -2.23, 0], [63, -54.64, -2.23, 0], 18, easeInOut)],
    lens: even(63, [26.67]),
  },
  replay1: {
    frames: 63,
    pos: even(63, [8.95, 1.987, -4.437]),
    rot: [[0, 158.35, -2.23, 0], ...move([44, 158.35, -2.23, 0], [63, 125.19, -2.23, 0], 20, faster)],
    lens: even(63, [54.43]),
  },
  replay2: {
    frames: 63,
    pos: even(63, [10.977, 2.079, 18.423]),
    rot: [[0, 62.35, 0.41, -0.36], ...move([44, 62.35, 0.41, -0.36], [63, 38.82, 0.41, 1.46], 18, easeInOut)],
    lens: even(63, [54.43]),
  },
  keeperTurnLeft: {
    frames: 20,
    pos: even(20, behindGoal),
    rot: turn({
      0: 180,
      1: 181.28,
      2: 182.39,
      3: 183.35,
      4: 184.19,
      5: 184.91,
      6: 185.55,
      7: 186.11,
      8: 186.61,
      12: 188.45,
      13: 188.95,
      14: 189.51,
      15: 190.14,
      16: 190.86,
      17: 191.68,
      18: 192.64,
      19: 193.74,
      20: 195,
    }),
    lens: even(20, [67]),
  },
  keeperTurnRight: {
    frames: 20,
    pos: even(20, behindGoal),
    rot: turn({
      0: 180,
      1: 179.89,
      2: 179.58,
      3: 179.09,
      4: 178.44,
      5: 177.66,
      6: 176.76,
      7: 175.77,
      8: 174.72,
      11: 171.38,
      12: 170.28,
      13: 169.23,
      14: 168.24,
      15: 167.34,
      16: 166.56,
      17: 165.91,
      18: 165.42,
      19: 165.11,
      20: 165,
    }),
    lens: even(20, [67]),
  },
  shooterReaction: {
    frames: 70,
    pos: even(70, [3.42, 1.006, 6.711], [4.606, 1.006, 6.264]),
    rot: move([0, 151.5, 0.07, 0], [70, 146.65, 3.99, 0], 13, easeOut),
    lens: even(70, [39.6]),
  },
  keeperReaction: {
    frames: 70,
    pos: move([0, 2.596, 1.286, 9.836], [70, 3.779, 1.286, 9.935], 22, easeInOut),
    rot: even(70, [20.83, 0, 0], [26.84, 0, 0]),
    lens: even(70, [39.6]),
  },
  matchWon: {
    frames: 16,
    pos: even(16, [-0.875, 0.783, 12.356], [-4.187, 0.98, 17.18]),
    rot: even(16, [145.53, 1.92, 0]),
    lens: even(16, [54.43]),
  },
  matchLost: {
    frames: 34,
    pos: even(34, [-10.538, 0.478, 27.316]),
    rot: even(34, [-41.8, 10.94, -0.53]),
    lens: even(34, [54.43]),
  },
} satisfies Record<string, ShotKeyframes>;

/**
 * The names stay exact because the table uses `satisfies`; a `Record<string, …>` annotation would
 * widen them to any string. A new shot also needs an entry in `options` in `camera-shots.ts`, or
 * type checking fails.
 */
export type ShotName = keyof typeof shotKeyframes;
