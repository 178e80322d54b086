// What a kit has on its back: tails, spines, feathers, flags, and things that float behind it.
import { armShares, torsoShares } from '../../../figure/body/weights.ts';
import { add, type Mesh, paint, place, type Vec3 } from '../../../tools/mesh.ts';
import { sheet, spaced, through } from '../../../tools/sheet.ts';
import { blade } from '../../../tools/solids/flat.ts';
import { spike, strand } from '../../../tools/solids/long.ts';
import { lathe } from '../../../tools/solids/plain.ts';
import { blob, levelHoop } from '../../../tools/solids/round.ts';
import { type Cut, chest, cut, hips, hung, many, moved, paired, plate, type Tailor } from './tailor.ts';

/**
 * Spreads the pieces evenly about the z axis, half of `spreadDeg` to each side of upright: 5 over
 * 84 degrees stand at -42, -21, 0, 21 and 42. Odd ones go 15 mm back, so that overlapping
 * neighbours don't lie in one plane.
 */
const fanned = (count: number, spreadDeg: number, make: (k: number) => Cut[]) =>
  many(count, (k, share) =>
    moved({ turnDeg: [0, 0, (share - 0.5) * spreadDeg], at: [0, 0, (k % 2) * -0.015] }, make(k)),
  );

const rump: Vec3 = [0, 0.72, -0.13];
const tail = (cuts: Cut[]) => hung(hips, moved({ at: rump }, cuts));
/** Curls to one side, so that it shows from the front too. */
const whip: Vec3[] = [
  [0, 0, 0],
  [0.05, -0.1, -0.15],
  [0.22, -0.12, -0.24],
  [0.36, 0, -0.24],
  [0.38, 0.14, -0.2],
];

/** Half the hood's width, from the snake's head down: widest beside the ears of the figure, and with a waist below. */
const hoodWidths = [0.11, 0.22, 0.35, 0.43, 0.455, 0.43, 0.36, 0.265, 0.18, 0.135, 0.13].map(wide => [wide]);
/**
 * `down` is 0 at the head and 1 at the foot, and becomes a position in the list: 0.4 asks for
 * entry 4, the widest at 0.455. Entries count as evenly spaced, however many there are.
 */
const hoodWidth = (down: number) => through(hoodWidths, down * (hoodWidths.length - 1))[0];

/** `aside` in metres. It leans back in the middle, to leave room for a ponytail, and goes in to the back at its foot. */
const hoodAt = (aside: number, down: number, lift = 0): Vec3 => [
  aside,
  2.06 - down * 0.96,
  -0.41 - 0.16 * Math.sin(down ** 0.8 * Math.PI) + aside * aside * 0.75 + down ** 5 * 0.21 + lift,
];

const hoodRibs = 10;

/** Ribs from one share of the width to another. Each swells, and lies in shade where the next one begins. */
const ribbed = (from: number, to: number, lift: number): Mesh => {
  const rows = spaced(0, 1, hoodRibs * 3);
  // Zero at every tenth of the way down and 1 halfway between: 0.05 is a crest, 0.1 a groove.
  // Without `Math.abs` the fractional power of a negative sine would be NaN. A power below 1 makes
  // the crests broad and the grooves narrow.
  const swell = (down: number) => Math.abs(Math.sin(down * hoodRibs * Math.PI)) ** 0.6;
  const columns = spaced(from, to, 4);
  const ribs = sheet({
    us: columns,
    vs: rows,
    at: (aside, down) => hoodAt(aside * hoodWidth(down), down, lift + swell(down) * 0.016),
    uv: (aside, down) => [aside, down],
  });
  return paint(ribs, (_, __, vertex) => {
    // The vertices come row after row, so dividing by the columns in a row gives the row, and its
    // swell gives the light: 0.35 in a groove, 1 on a crest. Another order of vertices would put
    // the shade in the wrong places.
    const light = 0.35 + 0.65 * swell(rows[Math.floor(vertex / columns.length)]);
    return [light, light, light];
  });
};

/**
 * The columns run from 1 to -1, against those of `ribbed`, so that this sheet faces backwards. It
 * lies 14 mm behind the grooves of the outer ribs.
 */
const hoodBack = () =>
  sheet({
    us: spaced(1, -1, 6),
    vs: spaced(0, 1, 10),
    at: (aside, down) => hoodAt(aside * hoodWidth(down), down, -0.014),
    uv: (aside, down) => [0.5 + aside * 0.5, down],
  });

/**
 * One strand down the right edge and up the left, over the rims of the sheets. The second side is
 * reversed, or the strand would jump from the foot back up to the head.
 */
const hoodEdge = () => {
  const side = (sign: number) => spaced(0, 1, 12).map(down => hoodAt(sign * hoodWidth(down), down));
  return strand([...side(-1), ...side(1).reverse()], 0.028, { steps: 25, sides: 6 });
};

/** Its neck is at the origin, and it looks ahead. */
const snakeHead = (a: string, b: string, c: string): Cut[] => [
  cut(blob([0, 0.03, 0], [0.16, 0.1, 0.14], { sides: 12 }), a, 'gloss'),
  cut(blob([0, 0, 0.12], [0.115, 0.07, 0.11], { sides: 10 }), a, 'gloss'),
  cut(blob([0, -0.035, 0.09], [0.12, 0.05, 0.125], { sides: 10 }), b),
  ...many(2, k => {
    const side = k ? 1 : -1;
    return [
      cut(blob([side * 0.1, 0.085, 0.085], [0.045, 0.05, 0.045], { sides: 8 }), c, 'gloss'),
      cut(blob([side * 0.108, 0.088, 0.118], [0.014, 0.036, 0.016], { sides: 6 }), '#101418', 'gloss'),
      cut(spike([side * 0.05, -0.02, 0.2], [side * 0.05, -0.1, 0.205], 0.016), '#ffffff', 'gloss'),
    ];
  }),
];

/**
 * `cutsOf` looks pieces up by these keys, so it throws for a kit that still names a renamed one.
 * The keys share a table with garments, trimmings and wings, where the later of two equal keys
 * wins silently. The trunk is the fourth argument, so colours that a piece doesn't use still take
 * up their places.
 */
export const backs = {
  fins: a =>
    paired(armShares, [
      cut(
        place(plate([0, 0, 0.2, 0, 0.19, 0.1, 0.22, 0.2, 0.08, 0.12], 0.02), {
          at: [0.42, 1.225, -0.04],
          turnDeg: [-60, 0, 0],
        }),
        a,
        'gloss',
      ),
    ]),
  backFin: a =>
    hung(torsoShares, [
      cut(
        place(plate([0, -0.16, 0, 0.14, 0.14, 0.16, 0.3, 0.22, 0.2, 0], 0.03), {
          at: [0, 0.765, -0.13],
          turnDeg: [0, 90, 0],
          scale: 0.56,
        }),
        a,
        'gloss',
      ),
    ]),
  // A turn of 180 is the middle of the back. The bases lie 30 mm under the surface, so that no gap
  // shows, and the tips 100 mm outside it. The bases go from 1.24 down to 0.8.
  spines: (a, _, __, trunk) =>
    hung(
      torsoShares,
      many(5, k =>
        cut(
          spike(trunk.at(180, 1.24 - k * 0.11, -0.03), trunk.at(180, 1.27 - k * 0.11, 0.1), 0.04, {
            sides: 4,
          }),
          a,
          'gloss',
        ),
      ),
    ),
  /** In two rows, with the number between them. */
  spineRows: (a, _, __, trunk) =>
    paired(
      torsoShares,
      many(5, k =>
        cut(
          spike(trunk.at(126, 1.2 - k * 0.105, -0.03), trunk.at(136, 1.24 - k * 0.105, 0.1), 0.04, {
            sides: 4,
          }),
          a,
          'gloss',
        ),
      ),
    ),
  tail: (a, b) =>
    tail([cut(strand(whip, 0.024), a), cut(blob(whip[4], [0.05, 0.07, 0.05], { sides: 8 }), b)]),
  // Straight lengths between neighbouring points of `whip`, which has to keep at least five. The
  // ball at each far end is thicker than the strand, 0.037 to 0.032, and so covers the kink where
  // two lengths meet.
  ringedTail: (a, b) =>
    tail(
      many(4, k => [
        cut(strand([whip[k], whip[k + 1]], 0.032, { steps: 1 }), a),
        cut(blob(whip[k + 1], 0.037, { sides: 6 }), b),
      ]),
    ),
  bobTail: a => tail([cut(blob([0, 0, -0.07], 0.08, { sides: 8 }), a)]),
  // `angle` is in radians: 11 make about one and three quarter turns, while the coil goes 0.154 m
  // back. At 0 the height is 0.035 - 0.03, so it starts close to the root.
  curlyTail: a =>
    tail([
      cut(
        strand(
          spaced(0, 11, 12).map(
            (angle): Vec3 => [Math.sin(angle) * 0.035, Math.cos(angle) * 0.035 - 0.03, -angle * 0.014],
          ),
          0.013,
          { steps: 16, sides: 4 },
        ),
        a,
      ),
    ]),
  sting: a => tail([cut(spike([0, 0.02, 0], [0, -0.06, -0.22], 0.07, { sides: 8 }), a, 'gloss')]),
  thickTail: (a, b) => {
    const path: Vec3[] = [
      [0, 0.03, 0.04],
      [0.02, -0.1, -0.16],
      [0.14, -0.24, -0.32],
      [0.34, -0.26, -0.4],
      [0.5, -0.18, -0.38],
    ];
    // The strand thins from 0.123 at the root to 0.008 at the tip. The spikes start on its path,
    // inside the strand, and get shorter along it: they rise by 0.17, 0.135 and 0.1.
    return tail([
      cut(
        strand(path, t => 0.115 * (1 - t) + 0.008, { sides: 8 }),
        a,
      ),
      ...many(3, k =>
        cut(
          spike(path[k + 1], add(path[k + 1], [0, 0.17 - k * 0.035, -0.07 + k * 0.03]), 0.05, { sides: 4 }),
          b,
          'gloss',
        ),
      ),
    ]);
  },
  // Both lathes have the ring of 0.07 at 0.58 and the same number of sides, so that the tip in `b`
  // meets the tail without a step; change them together. The outermost tails stand 110 degrees
  // from upright, a little below level before the tilt.
  foxTails: (a, b) =>
    tail(
      moved(
        { turnDeg: [-20, 0, 0] },
        fanned(9, 220, () => [
          cut(
            lathe(
              [
                [0.07, 0.58],
                [0.1, 0.44],
                [0.07, 0.24],
                [0.02, 0],
              ],
              6,
              180,
            ),
            a,
          ),
          cut(
            lathe(
              [
                [0, 0.76],
                [0.07, 0.58],
              ],
              6,
              180,
            ),
            b,
          ),
        ]),
      ),
    ),
  plumes: (a, b) =>
    tail(
      moved(
        { turnDeg: [-152, 0, 0] },
        fanned(5, 84, k => [cut(blade(k % 2 ? 0.44 : 0.56, 0.13), k % 2 ? b : a)]),
      ),
    ),
  // The two spots sit at nearly the same height on the feather. The inner one is narrower but
  // deeper, 0.046 to 0.036, so that it comes out through the metal one.
  peacockFan: (a, b, c) =>
    tail(
      moved(
        { turnDeg: [-14, 0, 0], at: [0, 0.08, -0.06] },
        fanned(11, 200, () => [
          cut(blade(0.8, 0.22), a),
          cut(blob([0, 0.62, 0], [0.062, 0.08, 0.036], { sides: 7 }), b, 'metal'),
          cut(blob([0, 0.61, 0], [0.036, 0.046, 0.046], { sides: 6 }), c, 'gloss'),
        ]),
      ),
    ),
  // A level hoop turned upright, with a bar from its lowest point forward to the back. The rays
  // start on the hoop and go from -150 to 150 degrees, which leaves 60 free at the bottom, where
  // the bar is.
  sunWheel: (a, b) =>
    hung(
      chest,
      moved({ at: [0, 1.42, -0.36] }, [
        cut(place(levelHoop(0.42, 0.024, { sides: 24, round: 4 }), { turnDeg: [90, 0, 0] }), a, 'metal'),
        cut(
          strand(
            [
              [0, -0.42, 0],
              [0, -0.34, 0.24],
            ],
            0.03,
            { steps: 1 },
          ),
          a,
          'metal',
        ),
        ...fanned(17, 300, k => [
          cut(spike([0, 0.42, 0], [0, k % 2 ? 0.56 : 0.68, 0], 0.05, { sides: 4 }), k % 2 ? b : a, 'glow'),
        ]),
      ]),
    ),
  flags: (a, b) =>
    paired(
      chest,
      many(2, k =>
        moved({ at: [0.13, 1.12, -0.17], turnDeg: [-16, 0, -26 - k * 28] }, [
          cut(
            strand(
              [
                [0, 0, 0],
                [0, 0.72, 0],
              ],
              0.008,
              { steps: 1, sides: 4 },
            ),
            '#ffc933',
            'metal',
          ),
          cut(plate([0, 0.7, 0.24, 0.5, 0, 0.4], 0.008), k ? b : a),
        ]),
      ),
    ),
  /** A flat scarf over both shoulders, whose ends flutter behind the arms, clear of the number. */
  ribbon: a =>
    paired(
      chest,
      moved({ scale: [1, 1, 0.3] }, [
        cut(
          strand(
            [
              [0, 1.26, -0.5],
              [0.1, 1.25, -0.54],
              [0.19, 1.17, -0.56],
              [0.23, 1.02, -0.66],
              [0.21, 0.86, -0.8],
              [0.27, 0.7, -0.84],
              [0.25, 0.54, -1],
            ],
            t => 0.05 - t * 0.022,
            { steps: 18, sides: 6 },
          ),
          a,
        ),
      ]),
    ),
  tentacles: (a, b) =>
    paired(
      chest,
      many(3, k => {
        const path: Vec3[] = [
          [0, 0, 0.06],
          [0.2, 0, -0.08],
          [0.4, 0.1, -0.08],
          [0.46, 0.3, -0.04],
          [0.58, 0.38, 0],
          [0.62, 0.28, 0],
        ];
        // The three on a side differ in turn and size: 24, -16 and -56 degrees at 1, 0.9 and 0.8.
        // The balls sit on the front of the strand, so they move in towards its path, from 0.046
        // to 0.024, as it gets thinner.
        return moved({ at: [0.05, 1.05, -0.17], turnDeg: [0, 0, 24 - k * 40], scale: 1 - k * 0.1 }, [
          cut(
            strand(path, t => 0.066 * (1 - t) + 0.008, { steps: 11 }),
            a,
            'gloss',
          ),
          ...many(3, n =>
            cut(blob(add(path[n + 1], [0, 0, 0.046 - n * 0.011]), 0.024 - n * 0.003, { sides: 5 }), b),
          ),
        ]);
      }),
    ),
  // The profile starts 0.26 m from the pivot, so the shards float clear of the body. They lean out
  // from -34 to -130 degrees, the last ones below level.
  shards: (a, b) =>
    paired(
      chest,
      many(5, (k, share) =>
        moved({ at: [0.06, 1.14, -0.24], turnDeg: [-10, 0, -34 - share * 96] }, [
          cut(
            lathe(
              [
                [0, k % 2 ? 0.6 : 0.76],
                [0.055, 0.46],
                [0, 0.26],
              ],
              4,
              10,
            ),
            k % 2 ? b : a,
            'glow',
          ),
        ]),
      ),
    ),
  // The balls use the hoop's radius of 0.56, which keeps them on the ring. `k` also picks from the
  // list of colours, so another ball needs another entry there.
  orbit: (a, b) =>
    hung(
      chest,
      moved({ at: [0, 1.2, -0.36], turnDeg: [80, 0, 18] }, [
        cut(levelHoop(0.56, 0.008, { sides: 28, round: 3 }), a, 'glow'),
        ...many(4, k =>
          cut(
            blob(
              [Math.sin(k * 1.25 + 1.2) * 0.56, 0, Math.cos(k * 1.25 + 1.2) * 0.56],
              0.05 + (k % 3) * 0.018,
              { sides: 8 },
            ),
            [a, b, '#ff7a5a', '#7dffd0'][k],
            'glow',
          ),
        ),
      ]),
    ),
  /** A cobra that has reared up behind the figure and looks over its head. */
  cobraHood: (a, b, c) =>
    hung(chest, [
      cut(ribbed(-0.46, 0.46, 0.014), b),
      cut(ribbed(-1, -0.44, 0), a),
      cut(ribbed(0.44, 1, 0), a),
      cut(hoodBack(), 'print'),
      cut(hoodEdge(), a, 'gloss'),
      ...moved({ at: [0, 2.08, -0.3], turnDeg: [10, 0, 0] }, snakeHead(a, b, c)),
    ]),
} satisfies Record<string, Tailor>;
