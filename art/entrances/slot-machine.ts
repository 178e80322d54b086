// The slot machine: three reels that spin and stop, a lever, and a sign with lamps.
import { type Lacquer, lacquered, withShade } from '../tools/coated/lacquer.ts';
import type { Clip, Part, Picture, Quaternion, Surface } from '../tools/gltf.ts';
import { type Mesh, merge, place, type Vec2, type Vec3 } from '../tools/mesh.ts';
import { bluntLine, disc, line, lined, path, placed, rect, sharplyLined } from '../tools/pen/marks.ts';
import { svg, webpOfSvg } from '../tools/picture.ts';
import { slab } from '../tools/solids/flat.ts';
import { box, extrude, lathe, sphere, tube } from '../tools/solids/plain.ts';
import { boardStar, bulbs } from './shapes.ts';

/**
 * The reels reach forward to 0.11 + 0.2 = 0.31, past the dark panel at 0.235. Their fronts
 * therefore stand out of it, and the housing needs no hole.
 */
const [reelY, reelZ, reelRadius] = [1.13, 0.11, 0.2];
const width = 0.94;

/** Its outline from the side: foot, tray, slanted desk, window and top. */
const outline: Vec2[] = [
  [-0.34, 0],
  [0.36, 0],
  [0.36, 0.1],
  [0.31, 0.15],
  [0.31, 0.56],
  [0.43, 0.66],
  [0.43, 0.73],
  [0.27, 0.84],
  [0.22, 1.44],
  [0.29, 1.5],
  [0.29, 1.57],
  [0.22, 1.62],
  [-0.34, 1.62],
];

/**
 * The outline's x is depth, and extruding adds the width along z. A turn of -90 degrees about y
 * brings x to the front and the width across.
 */
const across = (shape: Mesh): Mesh => place(shape, { turnDeg: [0, -90, 0] });

const housing = (): Mesh => lacquered(across(extrude(outline, width, 0.035)), 'red');

/** A golden frame with two bars between the reels, and the dark behind them. */
const window = (): Mesh[] => {
  // The window leans back by 0.05 over a height of 0.6, hence the small tilt and the upper bar
  // lying further back than the lower one. The thin bars at 0.122 stand halfway between reels that
  // are 0.243 apart.
  const bars = [
    { size: [0.82, 0.06, 0.1], at: [0, reelY + 0.2, 0.27] },
    { size: [0.82, 0.06, 0.1], at: [0, reelY - 0.2, 0.3] },
    { size: [0.06, 0.44, 0.1], at: [-0.38, reelY, 0.285] },
    { size: [0.06, 0.44, 0.1], at: [0.38, reelY, 0.285] },
    { size: [0.022, 0.36, 0.06], at: [-0.122, reelY, 0.3] },
    { size: [0.022, 0.36, 0.06], at: [0.122, reelY, 0.3] },
  ].map(({ size, at }) =>
    lacquered(place(box(size[0], size[1], size[2], 0.014), { at: at as Vec3, turnDeg: [-4, 0, 0] }), 'gold'),
  );
  const dark = lacquered(
    place(box(0.76, 0.38, 0.03), { at: [0, reelY, 0.235], turnDeg: [-4, 0, 0] }),
    'black',
  );
  return [...bars, dark];
};

/** With the coins that were won. */
const tray = (): Mesh =>
  merge(
    lacquered(
      place(slab({ width: 0.56, height: 0.22, depth: 0.1, round: 0.07 }), { at: [0, 0.31, 0.32] }),
      'gold',
    ),
    lacquered(
      place(slab({ width: 0.46, height: 0.13, depth: 0.04, round: 0.05 }), { at: [0, 0.32, 0.365] }),
      'crimson',
    ),
    ...Array.from({ length: 9 }, (_, k) =>
      lacquered(
        place(
          lathe(
            [
              [0, 0.012],
              [0.045, 0.012],
              [0.05, 0],
              [0.045, -0.012],
              [0, -0.012],
            ],
            14,
          ),
          {
            at: [-0.17 + (k % 5) * 0.085 + (k > 4 ? 0.04 : 0), 0.275 + (k > 4 ? 0.035 : 0), 0.39],
            turnDeg: [62, 0, (k * 47) % 30],
          },
        ),
        'yellow',
      ),
    ),
  );

/**
 * The tilt of 34 degrees follows the desk, which falls by 0.11 over a depth of 0.16.
 */
const buttons = (): Mesh[] =>
  (['teal', 'yellow', 'green'] as Lacquer[]).map((colour, k) =>
    lacquered(
      place(
        lathe(
          [
            [0, 0.045],
            [0.05, 0.04],
            [0.065, 0.012],
            [0.065, -0.02],
          ],
          18,
        ),
        {
          at: [(k - 1) * 0.2, 0.79, 0.355],
          turnDeg: [34, 0, 0],
        },
      ),
      colour,
    ),
  );

/** An arch with stars, and lamps along its edge. */
const sign = (): Mesh => {
  // Half an ellipse, listed counter-clockwise from right to left. Closing the outline gives the
  // straight base.
  const arch: Vec2[] = Array.from({ length: 17 }, (_, k) => {
    const angle = (k / 16) * Math.PI;
    return [Math.cos(angle) * 0.45, Math.sin(angle) * 0.35];
  });
  // The half step keeps lamps off the two ends of the arch and puts the seventh exactly at the
  // top. At 0.385 they run between the purple board's edge, about 0.333, and the golden one at
  // 0.45. With an odd number, both outermost lamps are white.
  const lamps = bulbs(
    Array.from({ length: 13 }, (_, k): Vec3 => {
      const angle = ((k + 0.5) / 13) * Math.PI;
      return [Math.cos(angle) * 0.385, 1.625 + Math.sin(angle) * 0.288, 0.14];
    }),
    0.026,
    k => (k % 2 ? 'yellow' : 'white'),
  );
  return merge(
    lacquered(place(extrude(arch, 0.26, 0.03), { at: [0, 1.6, 0] }), 'gold'),
    lacquered(
      place(
        extrude(
          arch.map(([x, y]): Vec2 => [x * 0.74, y * 0.72 + 0.012]),
          0.06,
          0.012,
        ),
        { at: [0, 1.61, 0.13] },
      ),
      'purple',
    ),
    lacquered(
      place(boardStar(0.12, { inner: 0.055 / 0.12, depth: 0.05 }), { at: [0, 1.735, 0.175] }),
      'yellow',
    ),
    lacquered(
      place(boardStar(0.055, { inner: 0.026 / 0.055, depth: 0.04 }), {
        at: [-0.19, 1.69, 0.17],
        turnDeg: [0, 0, 14],
      }),
      'white',
    ),
    lacquered(
      place(boardStar(0.055, { inner: 0.026 / 0.055, depth: 0.04 }), {
        at: [0.19, 1.69, 0.17],
        turnDeg: [0, 0, -14],
      }),
      'white',
    ),
    lamps,
  );
};

/**
 * Each band is 0.03 wider than the housing, so it stands out by 0.015 on either side.
 */
const trims = (): Mesh[] =>
  [0.12, 1.585].map(y =>
    lacquered(place(box(width + 0.03, 0.035, 0.7, 0.012), { at: [0, y, -0.005] }), 'gold'),
  );

/** The lever turns in it. */
const socket = (): Mesh =>
  lacquered(
    place(
      lathe(
        [
          [0, 0.05],
          [0.08, 0.05],
          [0.095, 0.03],
          [0.095, -0.03],
        ],
        20,
      ),
      { turnDeg: [0, 0, -90], at: [0.49, 0.98, 0] },
    ),
    'gold',
  );

const cabinet = (): Mesh => merge(housing(), ...window(), tray(), ...buttons(), sign(), ...trims(), socket());

/**
 * Each is drawn upright in a square of 128 with its middle near 64, 64. The order is the order
 * round the reel, and the length sets both the strip's width and the shift in `reel`.
 */
const symbols = [
  // a football
  lined('#24346B', 6, disc('#fff', 64, 64, 44)) +
    path('#24346B', 'M64 44l19 14-7 22H52l-7-22z') +
    bluntLine('#24346B', 6, 'M64 44V22M83 58l20-8M76 80l13 18M52 80l-13 18M45 58l-20-8'),
  // a star
  lined('#C57A10', 6, path('#FFC531', 'M64 16l15 31 34 5-25 24 6 34-30-16-30 16 6-34-25-24 34-5z')),
  // a heart
  sharplyLined(
    '#A3152B',
    6,
    path('#F2405C', 'M64 106C10 70 20 26 46 26q13 0 18 14q5-14 18-14c26 0 36 44-18 80z'),
  ),
  // a cup
  sharplyLined('#C57A10', 6, path('#FFC531', 'M40 24h48v26q0 26-24 26T40 50z')) +
    line('#C57A10', 8, 'M40 32H24q0 26 20 28M88 32h16q0 26-20 28M64 76v18M46 100h36'),
  // a four-leaf clover
  sharplyLined(
    '#13703F',
    5,
    path(
      '#25AE60',
      'M64 62q-34 4-32-20q14-14 32 20q-4-34 20-32q14 14-20 32q34-4 32 20q-14 14-32-20q4 34-20 32q-14-14 20-32',
    ),
  ) + bluntLine('#13703F', 7, 'M66 64q4 26 18 40'),
  // a bolt of lightning
  lined('#4B2397', 6, path('#7C45DB', 'M74 14L32 72h26l-8 42 44-60H68z')),
];

const reelPicture = async (): Promise<Picture> => {
  const size = { width: 128 * symbols.length, height: 128 };
  // The strip runs round the reel, so its x becomes the reel's up and down. Each symbol is
  // therefore drawn lying on its side; the turn of 90 degrees would carry it out to the left, and
  // x: 128 brings it back into its cell.
  const cells = symbols.map((symbol, k) =>
    placed(
      { x: k * 128 },
      rect('#FFF9EC', 0, 0, 128, 128),
      rect('#E3CFA2', 0, 0, 5, 128),
      placed({ x: 128, turn: 90 }, symbol),
    ),
  );
  return { name: 'reel', bytes: await webpOfSvg(svg(size, ...cells), 92) };
};

const reel = (): Mesh => {
  // The lathe turns round the upright, so the band is tipped to make its axis run across the
  // machine. Its width of 0.21 leaves a gap between reels 0.243 apart.
  const drum = place(
    lathe(
      [
        [reelRadius, 0.105],
        [reelRadius, -0.105],
      ],
      30,
    ),
    { turnDeg: [0, 0, -90] },
  );
  // When the reel rests, the second symbol is the one in the window.
  const front = 1.5 / symbols.length;
  // uvs holds pairs, and only the even entries, which run round the reel, are moved. With six
  // symbols the shift is 0.25, the middle of the second cell. A value of 1 becomes 1.25, so the
  // picture has to repeat.
  return { ...drum, uvs: drum.uvs.map((value, k) => (k % 2 ? value : value + front)) };
};

/**
 * A whole turn gives (0, 0, 0, -1) and not 1 at the end. That is the same pose, and the test
 * allows for the sign.
 */
const aboutX = (deg: number): Quaternion => {
  const half = (deg * Math.PI) / 360;
  return [Math.sin(half), 0, 0, Math.cos(half)];
};

const seconds = 5;
const spin = (): Clip => {
  const times = Array.from({ length: seconds * 20 + 1 }, (_, k) => k / 20);
  // The reels stop at 2, 2.55 and 3.1 seconds after 4, 6 and 8 turns. At its fastest the third
  // turns about 124 degrees between two keys. That must stay below 180, or blending the keys would
  // take the short way round, backwards.
  const reels = [0, 1, 2].map(k => {
    // Each reel runs whole turns and comes to rest a little after the one before it.
    const [from, to, turns] = [0.55, 2 + k * 0.55, 4 + k * 2];
    return {
      node: `reel_${k + 1}`,
      path: 'rotation' as const,
      times,
      values: times.flatMap(time => {
        // Held at 0 before the start and at 1 after the stop, so the test for exactly 1 below
        // holds from the stop onwards.
        const t = Math.min(1, Math.max(0, (time - from) / (to - from)));
        // Starts at full speed and slows to a halt: halfway through the time, 78 percent of the
        // way is done.
        const run = 1 - (1 - t) ** 2.2;
        // A fading wobble once the reel has stopped. It begins with the sine of 0, so there is no
        // jump, and by the clip's end it is far below a thousandth of a degree, which leaves the
        // reel on whole turns.
        const settle = t === 1 ? 9 * Math.exp(-7 * (time - to)) * Math.sin((time - to) * 16) : 0;
        return aboutX(run * turns * 360 + settle);
      }),
    };
  });
  const lever = times.flatMap(time => {
    // Rises to 1 by 0.45 seconds, holds until 0.5 and is back at 0 after one second. The reels
    // start at 0.55, just as the lever is let go.
    const down = Math.min(1, time / 0.45) - Math.min(1, Math.max(0, (time - 0.5) / 0.5));
    // The polynomial softens both ends of the pull. Halfway, at 0.5, it is 0.5 as well, which
    // makes 31 degrees.
    return aboutX(62 * down * down * (3 - 2 * down));
  });
  // The node names here must equal the part names given in slotMachine.
  return { name: 'spin', tracks: [...reels, { node: 'lever', path: 'rotation', times, values: lever }] };
};

export const slotMachine = async (paint: Surface): Promise<{ parts: Part[]; clips: Clip[] }> => {
  // The reels carry a picture of their own, and drawing it is what makes this function
  // asynchronous.
  const reels: Surface = { name: 'mat_reel', picture: await reelPicture(), roughness: 0.5 };
  // Modelled round its pivot at the origin, because the clip turns the node about that point. The
  // part's `at` then puts the pivot at the socket's height, 0.98.
  const lever = merge(
    lacquered(
      tube(
        [
          [0, 0, 0],
          [0.07, 0.02, 0],
          [0.09, 0.1, 0],
          [0.09, 0.42, 0],
        ],
        0.023,
        { sides: 10 },
      ),
      'silver',
    ),
    lacquered(place(sphere(0.075, 2), { at: [0.09, 0.46, 0] }), 'yellow'),
  );
  const main = cabinet();
  return {
    parts: [
      { name: 'slot_cabinet', mesh: withShade(main), surface: paint },
      ...[0, 1, 2].map(
        (k): Part => ({
          name: `reel_${k + 1}`,
          mesh: reel(),
          surface: reels,
          at: [(k - 1) * 0.243, reelY, reelZ],
        }),
      ),
      { name: 'lever', mesh: lever, surface: paint, at: [0.5, 0.98, 0] },
    ],
    clips: [spin()],
  };
};
