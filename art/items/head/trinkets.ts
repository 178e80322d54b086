// Ornaments that many things on the head share. They face +z, or stand along +y, round the origin.
import { origin, place, type Vec3 } from '../../tools/mesh.ts';
import { several } from '../../tools/several.ts';
import { board, cushion, puffyLeaf } from '../../tools/solids/flat.ts';
import { horn } from '../../tools/solids/long.ts';
import { circle } from '../../tools/solids/outlines.ts';
import { blob, lump } from '../../tools/solids/round.ts';
import { cloth, darker, gloss, gold, metal, moved, paired, snow, soot, type Wear } from '../wear.ts';
import { on, spread } from './surfaces.ts';

/**
 * Each piece is turned about the z axis through the origin, so it swings like a hand on a clock
 * and keeps its own depth. A caller can therefore layer overlapping pieces by giving each a
 * slightly larger z, as `wing` does. From -14 to -80, a share of 0.5 gives -47 degrees.
 */
export const fanned = (
  count: number,
  fromDeg: number,
  toDeg: number,
  make: (index: number, share: number) => Wear,
) =>
  several(count, (index, share) =>
    moved({ turnDeg: [0, 0, fromDeg + (toDeg - fromDeg) * share] }, make(index, share)),
  );

/** Evenly round the y axis, the first in front. */
export const ringed = (count: number, make: (index: number) => Wear) =>
  several(count, index => moved({ turnDeg: [0, (index * 360) / count, 0] }, make(index)));

/**
 * Both measures of the setting exceed the stone's by 0.35 of the radius, so an even rim shows: at
 * radius 0.02 the setting is 0.027 by 0.032 and the stone 0.02 by 0.025.
 */
export const gem = (colour: string, radius: number, setting = gold): Wear => [
  metal(setting, cushion(circle(radius * 1.35, { corners: 8, high: radius * 1.6 }), radius * 0.3)),
  gloss(
    colour,
    place(cushion(circle(radius, { corners: 6, high: radius * 1.25 }), radius * 0.8, { creaseDeg: 10 }), {
      at: [0, 0, radius * 0.12],
    }),
  ),
];

/**
 * The outline has three points to a petal.
 */
export const flower = (petal: string, middle: string, radius: number, petals = 5): Wear => {
  // Points 0, 3, 6 and so on are drawn in to 0.45 of the radius and become the notches; the two
  // between them keep the full radius and make a petal's blunt end.
  const outline = circle(radius, { corners: petals * 3 }).map(([x, y], k): [number, number] =>
    k % 3 ? [x, y] : [x * 0.45, y * 0.45],
  );
  return [
    cloth(petal, cushion(outline, radius * 0.14)),
    cloth(middle, place(lump(radius * 0.3, { sides: 6 }), { at: [0, 0, radius * 0.08] })),
  ];
};

/**
 * The shapes are drawn for a size of 0.1 and scaled as a whole, thickness included, so 0.05 halves
 * everything. The knot stays outside `paired` because it sits on the middle; the loop and the tail
 * are written for one side only.
 */
export const bow = (colour: string, size: number): Wear =>
  moved(
    { scale: size / 0.1 },
    gloss(darker(colour, 0.15), blob(origin, 0.026)),
    paired(
      gloss(
        colour,
        horn([origin, [0.115, 0.018, 0]], [0.012, 0.034, 0.054, 0.06, 0.034], { flat: 0.5, sides: 8 }),
        horn([origin, [0.05, -0.09, 0]], [0.012, 0.028], { flat: 0.4, sides: 4 }),
      ),
    ),
  );

/** An animal's eye with its glint; with `white` the pupil sits in one. */
export const beadEye = (radius: number, white?: string): Wear => [
  white ? gloss(white, blob([0, 0, -radius * 0.3], [radius * 1.6, radius * 1.75, radius])) : [],
  gloss(soot, blob([0, 0, white ? radius * 0.35 : 0], [radius * 0.85, radius, radius * 0.55])),
  gloss(
    snow,
    blob([-radius * 0.25, radius * 0.35, radius * (white ? 0.8 : 0.45)], Math.min(0.016, radius * 0.28)),
  ),
];

/** Stands along +y; `point` 0 is round and 1 sharp. */
export const ear = (outside: string, inside: string, high: number, wide: number, point = 0.5): Wear => {
  // Width shrinks with `size` in full but height only by three quarters of it, so the inside at
  // 0.62 is still 0.715 as high. The foot starts a little below the origin, so the ear sinks into
  // what it stands on.
  const shape = (size: number, z: number) =>
    horn(
      [
        [0, -0.03 * size, z],
        [0, high * (0.25 + size * 0.75), z],
      ],
      [0.8, 1, 1 - 0.3 * point, 0.85 - 0.45 * point, 0.5 - 0.36 * point].map(share => share * wide * size),
      { flat: 0.45, sides: 8 },
    );
  // The inside has to come forward or the outside would swallow it: its front reaches 0.22 + 0.62
  // * 0.45, about 0.50 of `wide`, against 0.45 for the outside.
  return [cloth(outside, shape(1, 0)), cloth(inside, shape(0.62, wide * 0.22))];
};

/**
 * The tufts reach 0.58 + 0.52 = 1.1 times the radius, past the core at 0.85, which fills the gaps
 * between them. A bottom of -90 lets `spread` cover the whole ball, so exactly nine places come
 * back.
 */
export const pompom = (colour: string, at: Vec3, radius: number): Wear =>
  moved(
    { at },
    cloth(colour, blob(origin, radius * 0.85)),
    spread(9, -90).map(([turn, up]) =>
      moved(
        { turnDeg: [-up, turn, 0] },
        cloth(colour, place(lump(radius * 0.52, { sides: 5 }), { at: [0, 0, radius * 0.58] })),
      ),
    ),
  );

/**
 * Only the length follows `long`; the radii are fixed in metres, so a longer tassel is not a
 * thicker one.
 */
export const tassel = (colour: string, [x, y, z]: Vec3, long: number): Wear =>
  cloth(
    colour,
    horn(
      [
        [x, y, z],
        [x, y - long, z],
      ],
      [0.012, 0.02, 0.014, 0.025, 0.03],
      { sides: 6 },
    ),
  );

/**
 * Drawn one unit high with its tip at y 0, so `high` is the finished height and scales the
 * thickness too: 0.2 gives 0.024. It returns a bare mesh, and the caller picks the material.
 */
export const bolt = (high: number) =>
  place(
    board(
      [
        [-0.1, 1],
        [0.3, 1],
        [0.1, 0.6],
        [0.34, 0.6],
        [-0.16, 0],
        [-0.02, 0.44],
        [-0.26, 0.44],
      ],
      0.12,
    ),
    { scale: high },
  );

/** Of feathers, for the left side: it sweeps up and back from the origin. */
export const wing = (colour: string, long: number, material = cloth): Wear =>
  moved(
    { turnDeg: [0, 62, 0] },
    fanned(4, -14, -80, (index, share) =>
      material(
        colour,
        place(puffyLeaf(long * (1 - share * 0.42), long * 0.17), { at: [0, 0, index * 0.004] }),
      ),
    ),
  );

/** Curls or wool over some places of the head. */
export const fleece = (
  places: (readonly [number, number, ...unknown[]])[],
  lift: number,
  radius: number,
  dress: (mesh: ReturnType<typeof lump>, index: number) => Wear,
  sides = 7,
): Wear =>
  places.map(([turn, up], index) =>
    on([turn, up, lift], dress(lump(radius * (0.9 + ((index * 7) % 5) * 0.05), { sides }), index)),
  );
