// The parts of haircuts: locks, fringes, plaits and curls, made round the head's middle.
import { radians } from '../../../src/base/numbers.ts';
import { cap, type Hairline, hairlines, type Lock, lock } from '../../figure/body/hair.ts';
import type { Spot } from '../../figure/body/head.ts';
import { shaded } from '../../figure/body/shade.ts';
import { weighted } from '../../figure/body/weights.ts';
import { headMiddle } from '../../figure/skeleton.ts';
import {
  add,
  length,
  type Mesh,
  mapUvs,
  place,
  scaled,
  subtract,
  unit,
  type Vec2,
  type Vec3,
} from '../../tools/mesh.ts';
import { downwards } from '../../tools/pen/blends.ts';
import { several } from '../../tools/several.ts';
import { spaced, step, through } from '../../tools/sheet.ts';
import { horn } from '../../tools/solids/long.ts';
import { blob } from '../../tools/solids/round.ts';
import { at, patch, raised, spotOf, spread } from '../head/surfaces.ts';
import { fleece } from '../head/trinkets.ts';
import { darker, hairy, type Meshes, meshesOf, sheer, type Wear } from '../wear.ts';

const local = (mesh: Mesh) => place(mesh, { at: scaled(headMiddle, -1) });

export const scalp = (line: Hairline = hairlines.short, top = 0.034, edge = 0.017, fine = true) =>
  local(cap({ line, top, edge }, fine ? 'usual' : 'low'));

type Cut = number | Omit<Lock, 'over'>;

/** A lock through places on the head; a number is half its width. */
export const tress = (cut: Cut, ...over: Spot[]) =>
  local(lock({ over, ...(typeof cut === 'number' ? { wide: cut } : cut) }));

/** A lock through points in the air. */
export const strand = (cut: Cut, ...points: Vec3[]) => tress(cut, ...points.map(spotOf));

export const bothSides = (...meshes: Meshes[]) =>
  meshesOf(meshes).flatMap(mesh => [mesh, place(mesh, { scale: [-1, 1, 1] })]);

/** Hair that reaches the shoulders stays on them when the head turns. */
export const draped = (...meshes: Meshes[]) =>
  meshesOf(meshes).map(mesh =>
    weighted(mesh, ([, y]) => {
      const resting = step(-0.2, -0.46, y) * 0.85;
      return { Bip01_Head: 1 - resting, Bip01_Spine1: resting };
    }),
  );

/** Gives any shape the sheen of hair. */
export const sleek = (...meshes: Meshes[]) =>
  meshesOf(meshes).map(mesh =>
    mapUvs(
      shaded(mesh, 'hair', (_, [, up]) => 0.1 + step(0.2, -1, up) * 0.4),
      (_, [x, y, z]) => [
        0.75 + (x + z) * 0.07,
        Math.min(0.88, 0.03 + Math.acos(Math.min(1, Math.max(-1, y))) / 2.8),
      ],
    ),
  );

/** From the crown down the back of the head; `flick` lifts the ends. */
export const nape = (lift = 0.04, flick = 0.04, end = -46) =>
  bothSides(
    tress(
      { wide: 0.105, thick: 0.03, fullest: 0.52 },
      [120, 76, 0.01],
      [112, 48, lift],
      [116, 20, lift],
      [126, end + 18, flick],
    ),
    tress(
      { wide: 0.108, thick: 0.03, fullest: 0.52 },
      [160, 78, 0.01],
      [160, 42, lift],
      [160, 4, lift],
      [161, end, flick],
    ),
  );

/** From the hairline over the top to the back. */
export const combedBack = (lift = 0.045, end: Spot = [168, 8, 0.02]) => [
  strand(
    { wide: 0.085, thick: 0.034 },
    at(0, 33, 0),
    at(0, 58, lift + 0.015),
    at(180, 76, lift),
    at(180, 40, lift * 0.8),
    at(180, end[1], end[2]),
  ),
  bothSides(
    tress(
      { wide: 0.08, thick: 0.032 },
      [26, 31, 0],
      [46, 52, lift + 0.01],
      [112, 56, lift],
      [150, 32, lift * 0.8],
      end,
    ),
    tress(
      { wide: 0.07, thick: 0.028 },
      [54, 22, 0],
      [80, 32, lift * 0.85],
      [120, 24, lift * 0.8],
      [end[0] - 10, end[1] - 10, end[2]],
    ),
  ),
];

type Fringe = { count?: number; aside?: number; end?: number; swept?: number; blunt?: number; lift?: number };

export const fringe = ({
  count = 5,
  aside = 48,
  end = 20,
  swept = 0,
  blunt = 0,
  lift = 0.046,
}: Fringe = {}) =>
  several(count, (_, share) => {
    const turn = (share * 2 - 1) * aside;
    const low = end - (Math.abs(turn) / 48) ** 2 * 7;
    return tress(
      { wide: (aside / count) * 0.0072, thick: 0.028, fullest: 0.6, blunt },
      [turn * 0.8 - swept, 82, 0.015],
      [turn - swept * 0.5, 58, lift + 0.006],
      [turn, (58 + low) / 2, lift],
      [turn + swept * 0.6, low, 0.02],
    );
  });

/** Two sweeps from a parting at `turn` down past the temples. */
export const parted = (turn = 0, end = 0, lift = 0.05) =>
  [-1, 1].flatMap(side => [
    tress(
      { wide: 0.066, thick: 0.034, fullest: 0.5 },
      [turn - side * 3, 44, 0.005],
      [turn * 0.5 + side * 25, 40, lift],
      [side * 51, 22, lift * 0.9],
      [side * 63, end, 0.026],
    ),
    tress(
      { wide: 0.085, thick: 0.034, fullest: 0.5 },
      [turn - side * 6, 66, 0.01],
      [turn * 0.4 + side * 50, 56, lift + 0.008],
      [side * 72, 32, lift],
      [side * 80, end + 4, 0.036],
    ),
  ]);

type Fall = {
  end: number;
  count?: number;
  from?: number;
  flare?: number;
  wave?: number;
  blunt?: number;
  lift?: number;
};

/** Hangs all round behind the face, down to `end` metres under the head's middle. Over the shoulders it stops short. */
export const fall = ({ end, count = 8, from = 80, flare = 0, wave = 0, blunt = 0.5, lift = 0.045 }: Fall) =>
  draped(
    several(count, (index, share) => {
      const turn = from + (360 - from * 2) * share;
      const behind = step(95, 140, 180 - Math.abs(180 - turn));
      const low = Math.min(end, 0.33 + (end - 0.33) * behind);
      const hanging = (down: number, swing: number): Vec3 => {
        const far = 0.262 + lift + flare * down ** 2 + wave * swing;
        const round = radians(turn + wave * swing * (index % 2 ? 60 : -60));
        return [Math.sin(round) * far, -low * down, Math.cos(round) * far];
      };
      const ends = wave
        ? [hanging(0.25, 1), hanging(0.5, -0.3), hanging(0.75, 1.2), hanging(1, -0.2)]
        : [hanging(0.4, 0), hanging(1, 0)];
      return strand(
        { wide: (360 - from * 2) / count / 215, thick: 0.036, fullest: 0.6, blunt },
        at(turn, 80, 0.005),
        at(turn, 48, lift),
        at(turn, 14, lift),
        ...ends,
      );
    }),
  );

export const spike = ([turn, up]: Vec2 | Spot, long: number, wide: number, lean: Vec3 = [0, 0.4, -0.2]) => {
  const root = at(turn, up, -0.02);
  const out = scaled(unit(root), long);
  return strand(
    { wide, thick: wide * 0.72, fullest: 0.26 },
    root,
    add(root, add(scaled(out, 0.55), scaled(lean, long * 0.2))),
    add(root, add(out, scaled(lean, long))),
  );
};

export const spikes = (
  count: number,
  long: number,
  wide: number,
  lean?: Vec3,
  above = raised(hairlines.hat, 12),
) =>
  spread(count, above).map((place, index) =>
    spike(place, long * (0.85 + ((index * 3) % 4) * 0.1), wide, lean),
  );

/** A cap of curls; `dress` gives each its colour. */
export const curls = (
  dress: (mesh: Mesh, index: number) => Wear,
  count: number,
  lift: number,
  radius: number,
  line: Hairline = hairlines.swept,
): Wear => [
  // The scalp is so coarse that the skin would show through it if it lay closer.
  dress(scalp(line, Math.max(0.03, lift + 0.012), Math.max(0.02, lift * 0.9), false), 0),
  fleece(spread(count, raised(line, 7)), lift, radius, (mesh, index) =>
    dress(
      mapUvs(mesh, ([x, y]) => [0.75 + x, 0.42 - (y / radius) * 0.25]),
      index,
    ),
  ),
];

/** Lumps leaning left and right in turn along a path. */
export const plait = (points: Vec3[], radius: number, count: number, lean = 28) =>
  draped(
    sleek(
      several(count, (index, share) => {
        const middle = through(points, share * (points.length - 1));
        const size = radius * (1 - share * 0.3);
        const side = index % 2 ? 1 : -1;
        const long = length(subtract(points[0], points.at(-1)!)) / count;
        return place(blob([0, 0, 0], 0.05), {
          at: add(middle, [(side * size * lean) / 110, 0, 0]),
          scale: scaled([size * 0.85, Math.max(size, long * 1.05), size * 0.85], 20),
          turnDeg: [0, 0, -side * lean],
        });
      }),
    ),
  );

type Coil = { long: number; radius: number; turns: number; taper: number };

/** A ringlet that winds down from a point. */
export const coil = ([x, y, z]: Vec3, { long, radius, turns, taper }: Coil) =>
  draped(
    sleek(
      horn(
        spaced(0, 1, Math.round(turns * 6)).map((share): Vec3 => {
          const [far, angle] = [radius * (1 - taper * share), share * turns * Math.PI * 2];
          return [x + Math.sin(angle) * far, y - share * long, z + Math.cos(angle) * far];
        }),
        [radius * 0.9, radius * 1.05, radius * (1.05 - taper * 0.5), radius * (0.7 - taper * 0.6)],
        { steps: 1, sides: 6 },
      ),
    ),
  );

/** Very short hair that fades out toward the ears as far as `fade` says; `razor` is a pattern shaved into it. */
export const shaved = (hair: string, fade = 0.6, razor = '', strength = 0.95): Wear =>
  sheer(
    'none',
    [
      downwards(
        'fade',
        '#fff',
        '#fff',
        `rgb(${Array(3).fill(Math.round(255 * (1 - fade)))})`,
        `rgb(${Array(3).fill(Math.round(200 * (1 - fade)))})`,
      ),
      `<mask id="clipped"><rect x="-180" y="-91" width="360" height="160" fill="url(#fade)"/>${razor}</mask>`,
      `<rect x="-180" y="-92" width="360" height="180" fill="${hair}" opacity="${strength}" mask="url(#clipped)"/>`,
    ],
    patch({ bottom: hairlines.short, lift: 0.009, columns: 48, rows: 7 }),
  );

/** What shows under a hat: sideburns, a few ends on the forehead and at the nape. */
export const underHat = (hair: string): Wear =>
  hairy(
    hair,
    scalp(hairlines.short, 0.006, 0.014),
    bothSides(
      tress({ wide: 0.05, thick: 0.016 }, [26, 44, 0], [42, 29, 0.014], [56, 13, 0.014]),
      tress({ wide: 0.06, thick: 0.022 }, [122, 10, 0], [124, -14, 0.02], [130, -36, 0.036]),
      tress({ wide: 0.07, thick: 0.022 }, [160, 0, 0], [160, -26, 0.02], [162, -50, 0.036]),
    ),
  );

/** The same, down to the chin. */
export const longUnderHat = (hair: string): Wear => [
  hairy(darker(hair, 0.1), scalp(hairlines.long, 0.008, 0.018)),
  hairy(
    hair,
    several(8, (_, share) =>
      tress(
        { wide: 0.085, thick: 0.03, fullest: 0.55 },
        [70 + share * 220, 20, -0.03],
        [72 + share * 216, -11, 0.052],
        [72 + share * 216, -34, 0.06],
        [72 + share * 216, -46, 0.13],
      ),
    ),
  ),
];

/** A whole haircut, for what covers little of it. */
export const shortHair = (hair: string) =>
  hairy(hair, scalp(), fringe({ count: 4, end: 22, swept: 12 }), nape(0.03));
