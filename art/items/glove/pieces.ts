// The pieces of a left glove, and the places where a charm can sit on it. The back of the hand looks up.
import { arm } from '../../figure/body/forms.ts';
import { fingers } from '../../figure/body/hand.ts';
import { add, mix, origin, place, scaled, subtract, unit, type Vec2, type Vec3 } from '../../tools/mesh.ts';
import { several } from '../../tools/several.ts';
import { sheet, spaced, straight } from '../../tools/sheet.ts';
import { board } from '../../tools/solids/flat.ts';
import { hoop, horn } from '../../tools/solids/long.ts';
import { blob, brick, lump } from '../../tools/solids/round.ts';
import { charms, eye } from '../gear/charms.ts';
import { shifted, sized, spun } from '../gear/limb.ts';
import { cloth, gloss, lit, metal, paired, type Wear } from '../wear.ts';
import type { Shape } from './hand.ts';

/**
 * The shape comes fourth because glovePieces spreads the colours before it. A piece that needs
 * fewer colours still has to keep their places.
 */
type Piece = (a: string, b: string, c: string, shape: Shape) => Wear;

/**
 * The height and depth of the line that the hand and cuff are built round. That line runs along x,
 * which grows toward the fingertips.
 */
const level = 1.225;
const middle = -0.005;

/**
 * The x where the cuff stops on the forearm. A cuff of 0.11 ends at 0.605; without a cuff the
 * result is 0.715, where cuffs start.
 */
const endOf = ({ cuff }: Shape) => 0.715 - (cuff?.long ?? 0);
/** How far the cuff stands off the arm. */
const liftAt = (shape: Shape, x: number) =>
  (shape.puff ?? 0) + 0.009 + ((shape.cuff?.flare ?? 0) * (0.715 - x)) / (0.715 - endOf(shape));

/**
 * A raised ring round the cuff between two x values. Each row is an x and a height over the cuff;
 * the first and last heights are negative, which sinks both edges into the cuff so that no gap
 * shows under them.
 */
const band = (shape: Shape, from: number, to: number, thick: number) => {
  const rows: Vec2[] = [[from, -0.03], [from, thick * 0.55], [(from + to) / 2, thick], [to, thick * 0.55], [to, -0.008]]; // biome-ignore format: a table
  return sheet({
    us: spaced(-180, 180, 12),
    vs: rows.map((_, row) => row),
    // The second parameter is a row number and not an x, because the first two rows share the same
    // x and could not be told apart by it.
    at: (turn, row) => {
      const [x, lift] = straight(rows, row);
      return arm.at(turn, x, liftAt(shape, x) + lift);
    },
    // A band carries no picture, so all its points share one texture coordinate.
    uv: () => [0, 0],
  });
};

/** Lays what faces +z on the back of the hand, its top toward the fingers. */
const lying = (at: Vec3, ...wear: Wear[]) => shifted(at, spun([-90, -90, 0], wear));
/**
 * The back of the hand slopes away to both sides, so a piece sits lower the farther it is from the
 * middle: at z 0.046 it drops by 0.0092. Padding lifts it by the full puff.
 */
const onBack = ({ puff = 0 }: Shape, x: number, z: number, ...wear: Wear[]) =>
  lying([x, level + 0.042 + puff - Math.abs(z) * 0.2, middle + z], wear);
/**
 * Sets copies evenly round the cuff. The height of the arm's surface at 45 degrees, times 1.41
 * (about the root of 2), gives its radius there. The copies are turned while the axis still lies
 * at the origin and moved to the hand afterwards; the other way round they would swing off the
 * arm.
 */
const roundCuff = (shape: Shape, count: number, x: number, wear: Wear) =>
  several(count, k =>
    shifted(
      [0, level, middle],
      spun(
        [(k * 360) / count, 0, 0],
        lying([x, arm.at(45, x)[1] * 1.41 - level * 1.41 + liftAt(shape, x) + 0.002, 0], wear),
      ),
    ),
  );
/** `share` 1 is a finger's tip. */
const onFingers = ({ puff = 0 }: Shape, share: number, make: (radius: number, k: number) => Wear) =>
  Object.values(fingers).map(({ from, to, radius }, k) => {
    // Only the x and z of this direction go into the turn below, so a piece follows the finger's
    // heading but not its slope up or down.
    const way = unit(subtract([...to], [...from]));
    // The tip is first pushed out by the padding, so that share 1 also reaches the end of a thick
    // glove's finger.
    const at = mix([...from], add([...to], scaled(way, puff)), share);
    return shifted(
      at,
      spun(
        [0, (-Math.atan2(way[2], way[0]) * 180) / Math.PI, 0],
        lying(origin, make(radius + puff * 0.7, k)),
      ),
    );
  });

/**
 * One half of a claw. It bulges toward side, which is 1 or -1, and its tip curls back across the
 * middle. The root starts below zero so that it is buried in the hand.
 */
const jaw = (long: number, wide: number, side: number) =>
  horn(
    [
      [0, -0.02, 0],
      [side * 0.036, long * 0.4, 0],
      [side * 0.034, long * 0.78, 0],
      [-side * 0.012, long, 0],
    ],
    [wide * 0.8, wide, wide * 0.65, 0.004],
    { steps: 2, flat: 0.85 },
  );

/** These pieces and places bend with the fingers. */
export const fingerPieces = new Set(['tips', 'nails', 'rings', 'webs', 'pads', 'tentacles', 'balls']);

/**
 * glovePieces looks a name up here when it has no underscore, so a key must not contain one. A
 * piece built with onFingers also has to be listed in fingerPieces, or it will follow the arm
 * instead of the fingers.
 */
export const pieces: Record<string, Piece> = {
  strap: (a, b, _, shape) => [
    cloth(a, band(shape, 0.668, 0.706, 0.007)),
    gloss(b, brick([0.684, level + 0.046 + liftAt(shape, 0.684), middle], [0.024, 0.018, 0.046])),
  ],
  pads: (a, _, __, shape) =>
    onFingers(shape, 0.62, radius =>
      gloss(a, place(lump(0.016, { sides: 6 }), { scale: [1.05, 1.7, 0.7], at: [0, 0, radius - 0.002] })),
    ),
  // It reaches 0.004 past the cuff's end and 0.018 back over it, which covers the open edge. On a
  // cuff of 0.04 that is x 0.671 to 0.693.
  trim: (a, _, __, shape) => gloss(a, band(shape, endOf(shape) - 0.004, endOf(shape) + 0.018, 0.008)),
  roll: (a, _, __, shape) => cloth(a, band(shape, endOf(shape) - 0.012, endOf(shape) + 0.05, 0.022)),
  // Each bangle is 0.025 wide and the step is 0.032, which leaves 0.007 between them. The colours
  // go a, b, a.
  bangles: (a, b, _, shape) =>
    several(3, k => metal(k % 2 ? b : a, band(shape, 0.685 - k * 0.032, 0.71 - k * 0.032, 0.012))),
  halo: (a, _, __, shape) =>
    lit(
      a,
      place(hoop(0.075 + liftAt(shape, 0.66), 0.008, { corners: 14 }), {
        turnDeg: [0, 90, 0],
        at: [0.665, level, middle],
      }),
    ),
  // The quarter turn about x lets the finger pass through the hoop, and the stone sits on its
  // upper side.
  rings: (a, b, _, shape) =>
    onFingers(shape, 0.6, radius => [
      metal(a, place(hoop(radius + 0.002, 0.006, { corners: 8 }), { turnDeg: [90, 0, 0] })),
      gloss(b, blob([0, 0, radius + 0.008], 0.014)),
    ]),
  balls: (a, _, __, shape) => onFingers(shape, 0.9, radius => gloss(a, blob(origin, radius * 1.2))),
  // One flat outline covers the whole hand. Its three peaks, at 0.108, 0.118 and 0.102, have dips
  // to 0.095 between them.
  webs: a =>
    lying(
      [0.8, level - 0.004, middle],
      cloth(
        a,
        board(
          [
            [0.12, 0.005],
            [0.075, 0.05],
            [0.064, 0.108],
            [0.03, 0.095],
            [0, 0.118],
            [-0.03, 0.095],
            [-0.06, 0.102],
            [-0.05, 0],
            [0.04, -0.04],
          ],
          0.014,
        ),
      ),
    ),
  // The factor 1.6 - k changes sign after the second finger, so the tentacles bend apart instead
  // of all to one side.
  tentacles: (a, _, __, shape) =>
    onFingers(shape, 0.82, (radius, k) =>
      gloss(
        a,
        horn(
          [origin, [0, 0.05, 0], [(1.6 - k) * 0.02, 0.085, 0.01], [(1.6 - k) * 0.04, 0.075, 0.03]],
          [radius, radius * 0.65, 0.005],
          { steps: 2, sides: 6 },
        ),
      ),
    ),
  pincers: (a, b) =>
    lying(
      [0.8, level, middle],
      gloss(a, jaw(0.2, 0.066, -1)),
      shifted([0.075, -0.02, 0], gloss(b, jaw(0.18, 0.042, 1))),
    ),
  fist: a => gloss(a, blob([0.85, level + 0.006, middle - 0.005], [0.115, 0.088, 0.1])),
  flipper: a =>
    lying(
      [0.83, level, middle],
      gloss(
        a,
        horn([origin, [-0.01, 0.09, 0], [-0.07, 0.19, 0]], [0.082, 0.078, 0.05, 0], { flat: 0.55, sides: 8 }),
      ),
    ),
  puppet: (a, b, _, shape) =>
    onBack(
      shape,
      0.82,
      0,
      paired(shifted([0.03, 0, -0.002], eye(0.015, a))),
      shifted([0, 0.07, -0.008], charms.bead(b)),
    ),
  pointer: a =>
    lying(
      [0.87, level, 0.05],
      cloth(a, horn([origin, [0.006, 0.13, 0]], [0.04, 0.04, 0.04, 0.038, 0.02], { sides: 8 })),
    ),
  duck: (a, b, _, shape) =>
    onBack(
      shape,
      0.8,
      0,
      gloss(a, blob([0, 0, 0.014], 0.046)),
      gloss(b, blob([0, -0.016, 0.056], [0.028, 0.012, 0.024])),
      paired(shifted([0.019, 0.012, 0.053], eye(0.008))),
    ),
  // Thirteen steps of 60 degrees make a little over two turns, while the vine climbs 0.0975 from
  // the cuff's end. The lift is worked out anew at each point so that the vine follows a flared
  // cuff.
  vine: (a, _, __, shape) =>
    cloth(
      a,
      horn(
        several(14, k =>
          arm.at(k * 60, endOf(shape) + k * 0.0075, liftAt(shape, endOf(shape) + k * 0.0075) + 0.008),
        ),
        [0.008],
        { steps: 1, sides: 4 },
      ),
    ),
};

/**
 * The part of a name before the underscore picks the place and the part after it the charm:
 * knuckles_bead makes one bead, and the place then sets three of it. A charm is expected to face
 * +z.
 */
export const places: Record<string, (charm: Wear, shape: Shape) => Wear> = {
  back: (charm, shape) => onBack(shape, 0.782, 0, shifted([0, 0, 0.004], charm)),
  big: (charm, shape) => onBack(shape, 0.785, 0, shifted([0, 0, 0.006], sized(1.4, charm))),
  wrist: (charm, shape) => lying([0.675, level + 0.05 + liftAt(shape, 0.675), middle], sized(0.85, charm)),
  knuckles: (charm, shape) =>
    [-0.046, 0, 0.046].map(z => onBack(shape, 0.815, z, shifted([0, 0, -0.005], sized(0.75, charm)))),
  // The outer two stand 0.016 nearer the fingers and are turned 24 degrees in opposite directions,
  // which fans the crest.
  crest: (charm, shape) =>
    [-0.04, 0, 0.04].map(z => onBack(shape, 0.77 + Math.abs(z) * 0.4, z, spun([35, 0, -z * 600], charm))),
  round: (charm, shape) => roundCuff(shape, 7, endOf(shape) + 0.026, sized(0.85, charm)),
  rim: (charm, shape) => roundCuff(shape, 8, endOf(shape) + 0.045, spun([140, 0, 0], sized(0.9, charm))),
  // This ring stays at x 0.68 whatever the cuff's length, while round and rim are measured from
  // the cuff's end.
  ruff: (charm, shape) => roundCuff(shape, 8, 0.68, spun([38, 0, 0], sized(0.9, charm))),
  sides: (charm, shape) =>
    lying(
      [0.69, level + 0.012, middle],
      paired(shifted([0.045 + liftAt(shape, 0.69), 0, 0], spun([0, 0, -62], charm))),
    ),
  tips: (charm, shape) => onFingers(shape, 0.92, () => charm),
  // Stopping 0.003 short of the padded radius sinks the charm a little, so it does not float above
  // the finger.
  nails: (charm, shape) =>
    onFingers(shape, 0.72, radius => shifted([0, 0, radius - 0.003], sized(0.55, charm))),
};
