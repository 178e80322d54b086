// Small things to set on boots, gloves, balls, ears and chests. Each faces +z and is about 8 cm across; those that
// grow (a flame, a leaf, a spike) stand on the origin along +y.
import { lighter } from '../../tools/colour.ts';
import { origin, place, positionAt, scaled, type Vec2 } from '../../tools/mesh.ts';
import { several } from '../../tools/several.ts';
import { board, cushion, puffyDisc, puffyLeaf, puffyStar } from '../../tools/solids/flat.ts';
import { hoop, horn, rod } from '../../tools/solids/long.ts';
import { circle, heartOutline, starOutline, symmetric } from '../../tools/solids/outlines.ts';
import { sphere } from '../../tools/solids/plain.ts';
import { blob, brick, lump, turnedFromTop } from '../../tools/solids/round.ts';
import { bolt, bow, fanned, flower, gem } from '../head/trinkets.ts';
import { cloth, darker, gloss, gold, lit, metal, paired, snow, soot, type Wear } from '../wear.ts';
import { facing, shifted, sized, spun } from './limb.ts';

/**
 * A charm may take fewer than three colours and ignore the rest, so callers can pass all three
 * without knowing which it uses.
 */
export type Charm = (a: string, b: string, c: string) => Wear;

/**
 * Without `white` this is a bare dark pupil at the origin. With it, the pupil moves forward to
 * show on the ball: for a radius of 0.013 the ball measures 0.0208, and the pupil sits at z 0.0169
 * with a half depth of 0.0085, so its front comes to about 0.025.
 */
export const eye = (radius: number, white?: string): Wear => [
  white ? gloss(white, lump(radius * 1.6, { sides: 9 })) : [],
  shifted(
    [0, 0, white ? radius * 1.3 : 0],
    gloss(soot, place(lump(radius, { sides: 8 }), { scale: [1, 1.1, 0.65] })),
    shifted(
      [-radius * 0.25, radius * 0.4, radius * 0.6],
      gloss(snow, puffyDisc(radius * 0.32, { corners: 5 })),
    ),
  ),
];

/**
 * Runs from the leaning tip down one side and up the other. The foot lies at y -0.004, a little
 * under the origin, so that no gap shows where the flame stands on something.
 */
const tongueOfFire: Vec2[] = [[0.008, 0.095], [0.013, 0.055], [0.027, 0.025], [0.016, -0.004], [-0.016, -0.004], [-0.026, 0.024], [-0.013, 0.058]]; // biome-ignore format: a table

export const charms = {
  star: a => gloss(a, puffyStar(0.046)),
  sparkle: a => lit(a, puffyStar(0.05, { points: 4, inner: 0.3 })),
  heart: a => gloss(a, cushion(heartOutline(0.042), 0.02)),
  gem: (a, b) => gem(a, 0.024, b),
  flower: (a, b) => flower(a, b, 0.046),
  daisy: (a, b) => flower(a, b, 0.046, 8),
  bow: a => bow(a, 0.042),
  puff: a => cloth(a, blob([0, 0, 0.004], 0.032, { sides: 6 })),
  pompom: a => cloth(a, blob([0, 0, 0.018], 0.033)),
  bead: a => gloss(a, lump(0.016, { sides: 6 })),
  stud: a => metal(a, rod(origin, [0, 0, 0.04], 0.015, { tip: 0 })),
  bolt: a => lit(a, place(bolt(0.11), { at: [0, -0.045, 0.006] })),
  lamp: (a, b) => [metal(b, hoop(0.024, 0.007, { corners: 8 })), lit(a, lump(0.021, { sides: 6 }))],
  buckle: a =>
    metal(
      a,
      brick([0, 0, 0.003], [0.008, 0.03, 0.01]),
      place(hoop(0.032, 0.007, { corners: 4 }), { turnDeg: [0, 0, 45] }),
    ),
  // Of every four corners two stay on the rim and two are drawn in to 0.72 of it, about 0.030. The
  // 24 corners thus give six teeth; another number of corners should stay a multiple of four, or
  // the last tooth comes out uneven.
  gear: (a, b) => [
    metal(
      a,
      board(
        circle(0.042, { corners: 24 }).map(([x, y], k) => (k % 4 < 2 ? [x, y] : [x * 0.72, y * 0.72])),
        0.014,
      ),
    ),
    metal(b, lump(0.015, { sides: 5 })),
  ],
  // The hand is about 0.026 long, which keeps it inside the hoop of 0.033, and it lies at z 0.012
  // to stay in front of the white face.
  dial: (a, b) => [
    metal(a, hoop(0.033, 0.008)),
    gloss(snow, puffyDisc(0.032)),
    gloss(b, rod([0, 0, 0.012], [0.016, 0.02, 0.012], 0.005, { tip: 0.001 })),
  ],
  coin: (a, b) => [
    metal(a, puffyDisc(0.038), hoop(0.036, 0.005)),
    cloth(b, brick([0, 0, 0.008], [0.02, 0.02, 0.01])),
  ],
  ingot: a =>
    metal(
      a,
      horn(
        [
          [-0.048, 0.022, 0.01],
          [0, -0.008, 0.012],
          [0.048, 0.022, 0.01],
        ],
        [0.004, 0.026, 0.004],
      ),
      blob([0, 0.018, 0.014], 0.0165),
    ),
  // The ball's front is at z 0.036, so the dark slit, centred at 0.033, just breaks through its
  // surface.
  bell: a => [
    metal(a, blob([0, 0, 0.012], 0.024)),
    cloth(soot, brick([0, -0.008, 0.033], [0.004, 0.02, 0.004])),
  ],
  // The front plate is smaller and 0.005 further forward, which leaves the back one showing as a
  // rim in the second colour.
  shield: (a, b) => [
    metal(b, cushion(symmetric([0, 0.046], [0.038, 0.036], [0.034, -0.016], [0, -0.05]), 0.008)),
    gloss(
      a,
      place(cushion(symmetric([0, 0.035], [0.029, 0.027], [0.025, -0.012], [0, -0.038]), 0.012), {
        at: [0, 0, 0.005],
      }),
    ),
  ],
  crown: (a, b) => [
    metal(a, board(symmetric([0, 0.04], [0.017, 0.004], [0.042, 0.03], [0.032, -0.024], [0, -0.024]), 0.016)),
    gloss(b, place(lump(0.01, { sides: 5 }), { at: [0, -0.008, 0.008] })),
  ],
  card: a => gloss(a, brick([0, 0, 0.004], [0.056, 0.08, 0.008], { turnDeg: [0, 0, -14] })),
  // The horn already spans both arms of the U, so it stays outside `paired`; the tips are made for
  // one arm and mirrored. They start at y 0.024, just under the arm's end at 0.025, so the two
  // overlap.
  magnet: (a, b) => [
    gloss(
      a,
      horn(
        [
          [-0.028, 0.025, 0],
          [-0.026, -0.015, 0],
          [0, -0.034, 0],
          [0.026, -0.015, 0],
          [0.028, 0.025, 0],
        ],
        [0.014],
        { steps: 2, sides: 5 },
      ),
    ),
    paired(metal(b, brick([0.028, 0.034, 0], [0.028, 0.02, 0.028]))),
  ],
  anchor: a =>
    metal(
      a,
      rod([0, 0.042, 0], [0, -0.035, 0], 0.007),
      rod([-0.02, 0.024, 0], [0.02, 0.024, 0], 0.006),
      horn(
        [
          [-0.038, -0.004, 0],
          [0, -0.036, 0],
          [0.038, -0.004, 0],
        ],
        [0.003, 0.009, 0.003],
        { sides: 4 },
      ),
    ),
  skull: (a, b) => [
    gloss(
      a,
      blob([0, 0.008, 0.004], [0.036, 0.033, 0.024]),
      brick([0, -0.026, 0.008], [0.036, 0.026, 0.026]),
    ),
    paired(shifted([0.014, 0.002, 0.025], gloss(b, puffyDisc(0.011, { corners: 6 })))),
  ],
  bone: a =>
    cloth(
      a,
      rod([0, -0.032, 0.008], [0, 0.032, 0.008], 0.01),
      [-1, 1].flatMap(x => [-1, 1].map(y => blob([x * 0.01, y * 0.036, 0.008], 0.014))),
    ),
  // Each bar runs through the middle and out both ways, so three of them, at 0, 60 and 120
  // degrees, make six arms.
  snowflake: a =>
    fanned(3, 0, 120, () =>
      gloss(
        a,
        cushion(
          symmetric([0, 0.05], [0.013, 0.034], [0.003, 0.018], [0.003, -0.018], [0.013, -0.034], [0, -0.05]),
          0.008,
        ),
      ),
    ),
  sun: (a, b) => [lit(b, puffyStar(0.058, { points: 10, inner: 0.55 })), lit(a, lump(0.027, { sides: 8 }))],
  moon: a =>
    metal(
      a,
      horn(
        [
          [0.022, 0.04, 0],
          [-0.022, 0.024, 0],
          [-0.026, -0.02, 0],
          [0.026, -0.036, 0],
        ],
        [0, 0.013, 0.013, 0],
        { sides: 5 },
      ),
    ),
  // `side` is 0 for the middle lump, which therefore takes the second choice both times: larger,
  // and higher than its neighbours.
  cloud: a =>
    [-1, 0, 1].map(side =>
      shifted([side * 0.028, side ? -0.006 : 0.008, 0], cloth(a, lump(side ? 0.022 : 0.03, { sides: 6 }))),
    ),
  holly: (a, b) => [
    paired(spun([0, 0, -65], gloss(a, puffyLeaf(0.06)))),
    paired(gloss(b, blob([0.01, 0, 0.012], 0.013))),
  ],
  // Layers rise towards the viewer, at z 0.006, 0.015 and 0.024, so that the inner petals cover
  // the feet of the outer ones. The outer five stop at 288 degrees, since a petal at 360 would
  // fall on the first. The inner three start at 30 to sit out of step with them.
  rose: (a, b) => [
    paired(spun([0, 0, -115], cloth(b, puffyLeaf(0.06)))),
    fanned(5, 0, 288, () =>
      cloth(
        darker(a, 0.12),
        place(puffyDisc(0.021, { z: 0.006, corners: 7 }), { at: [0, 0.021, 0], turnDeg: [14, 0, 0] }),
      ),
    ),
    fanned(3, 30, 270, () =>
      cloth(
        lighter(a, 0.06),
        place(puffyDisc(0.016, { z: 0.015, corners: 7 }), { at: [0, 0.011, 0], turnDeg: [20, 0, 0] }),
      ),
    ),
    cloth(darker(a, 0.3), puffyDisc(0.009, { z: 0.024, corners: 6 })),
  ],
  // One side's wings are drawn from the body outwards and mirrored. The turn of -24 degrees about
  // y brings their tips forward: a point at x 0.054 ends about 0.022 nearer the viewer.
  butterfly: (a, b) => [
    gloss(soot, rod([0, -0.022, 0.006], [0, 0.024, 0.006], 0.005)),
    paired(
      spun(
        [0, -24, 0],
        gloss(
          a,
          cushion(
            [
              [0, 0],
              [0.02, 0.044],
              [0.052, 0.052],
              [0.054, 0.018],
              [0.03, -0.002],
            ],
            0.006,
          ),
        ),
        gloss(
          b,
          cushion(
            [
              [0, 0],
              [0.036, -0.004],
              [0.042, -0.032],
              [0.018, -0.04],
            ],
            0.006,
          ),
        ),
      ),
    ),
  ],
  scarab: (a, b) => [
    gloss(a, blob([0, -0.004, 0.008], [0.024, 0.032, 0.018]), blob([0, 0.032, 0.008], 0.014)),
    paired(fanned(3, -50, -110, () => metal(b, puffyLeaf(0.072, 0.015)))),
  ],
  // The charm's colour goes to the eyeball; the pupil stays dark and its glint white.
  eyes: a => paired(shifted([0.024, 0, 0], eye(0.013, a))),
  ears: (a, b) =>
    paired(
      shifted(
        [0.03, 0, 0],
        spun(
          [0, 0, -16],
          cloth(a, puffyLeaf(0.11, 0.026)),
          shifted([0, 0.014, 0.006], cloth(b, puffyLeaf(0.08, 0.015))),
        ),
      ),
    ),
  rock: a =>
    cloth(
      a,
      place(cushion(starOutline(0.036, { points: 3, inner: 0.85 }), 0.03, { creaseDeg: 10 }), {
        turnDeg: [12, 10, 20],
      }),
    ),
  drop: a => gloss(a, blob([0, -0.01, 0.004], [0.016, 0.032, 0.016], { sides: 8 })),
  ring: a => lit(a, hoop(0.04, 0.007)),
  // Spots go on the four sides met by turning about y; top and bottom stay bare. A turn of 0 or
  // 180 leaves no remainder and gets three spots, one of 90 or -90 gets two. They sit at z 0.025,
  // half the cube's width, and must move with it if its size changes.
  dice: (a, b) =>
    spun(
      [20, 30, 10],
      gloss(a, brick(origin, [0.05, 0.05, 0.05], { bevel: 0.005 })),
      [0, -90, 180, 90].map(turn =>
        spun(
          [0, turn, 0],
          (turn % 180 ? [-1, 1] : [-1, 0, 1]).map(k =>
            shifted([k * 0.013, k * 0.013, 0.025], gloss(b, puffyDisc(0.006, { corners: 6 }))),
          ),
        ),
      ),
    ),
  // The twelve corners of a sphere of radius 1 serve twice: as the way a patch faces and, scaled
  // to 0.0325, as its place. That is 1.5 mm under the ball's radius of 0.034, so the flat patches
  // hug the curve.
  football: (a, b) => {
    const corners = sphere(1, 0);
    const patches = several(12, k => positionAt(corners, k)).map(way =>
      facing(scaled(way, 0.0325), way, gloss(b, puffyDisc(0.0125, { corners: 5 }))),
    );
    return [gloss(a, blob(origin, 0.034)), patches];
  },
  // The profile begins on the axis at y 0.03 and climbs to the lip at 0.04, which makes a shallow
  // hollow in the top. It ends on the axis again, and that closes the foot.
  cup: a => [
    metal(
      a,
      turnedFromTop(
        [
          [0, 0.03],
          [0.03, 0.04],
          [0.026, 0.008],
          [0.006, -0.012],
          [0.006, -0.028],
          [0.022, -0.04],
          [0, -0.04],
        ],
        { sides: 8 },
      ),
    ),
    paired(metal(a, place(hoop(0.014, 0.004, { corners: 7 }), { at: [0.034, 0.02, 0] }))),
  ],
  planet: (a, b) => [
    gloss(a, blob(origin, 0.03)),
    spun([70, 0, 20], metal(b, hoop(0.05, 0.006, { corners: 12 }))),
  ],
  leaf: a => cloth(a, puffyLeaf(0.075, 0.026)),
  // A colour can be a function of the point: here whatever lies above y 0.05 takes the second
  // colour, so that limit has to follow the leaf's length.
  petal: (a, b) => cloth(([, y]) => (y > 0.05 ? b : a), puffyLeaf(0.085, 0.036)),
  feather: (a, b) => cloth(([, y]) => (y > 0.07 ? b : a), puffyLeaf(0.1, 0.022)),
  ray: a => lit(a, puffyLeaf(0.1, 0.016)),
  // The inner tongue is the same outline made smaller but half as thick again, 0.018 against
  // 0.012. Without that it would be buried in the outer one, and its colour would not show.
  flame: (a, b) => [
    lit(a, cushion(tongueOfFire, 0.012)),
    sized([0.55, 0.6, 1.5], lit(b, cushion(tongueOfFire, 0.012))),
  ],
  spike: a => gloss(a, rod(origin, [0, 0.06, 0], 0.016, { tip: 0 })),
  claw: a =>
    gloss(
      a,
      horn(
        [
          [0, -0.008, 0],
          [0, 0.03, 0.002],
          [0, 0.058, -0.016],
        ],
        [0.018, 0.013, 0],
        { steps: 1, sides: 5 },
      ),
    ),
  // The profile stops short of the axis, at a radius of 0.012 and y -0.005, so its foot belongs
  // inside whatever it stands on.
  crystal: a =>
    gloss(
      a,
      turnedFromTop(
        [
          [0, 0.09],
          [0.02, 0.06],
          [0.012, -0.005],
        ],
        { sides: 4, creaseDeg: 10 },
      ),
    ),
  fin: a =>
    gloss(
      a,
      cushion(
        [
          [-0.04, 0],
          [-0.012, 0.05],
          [0.036, 0.08],
          [0.026, 0.035],
          [0.036, 0],
        ],
        0.012,
      ),
    ),
  // Feathers turn from 12 to -62 degrees, roughly 25 apart. Each lies 3 mm in front of the one
  // before, because overlapping leaves in a single plane would flicker.
  wing: (a, b) =>
    fanned(4, 12, -62, (k, share) =>
      shifted([0, 0, k * 0.003], cloth(k % 2 ? b : a, puffyLeaf(0.13 - share * 0.05, 0.022))),
    ),
  batWing: a =>
    cloth(
      a,
      board(
        [
          [0, -0.015],
          [-0.014, 0.06],
          [0.02, 0.125],
          [0.034, 0.078],
          [0.074, 0.075],
          [0.056, 0.04],
          [0.08, 0.012],
          [0.04, 0.006],
        ],
        0.006,
      ),
    ),
  // The branch starts at x 0.004, y 0.035, which is on the line of the main beam; if the beam's
  // slant changes, this point must follow.
  antler: a =>
    cloth(
      a,
      rod(origin, [0.01, 0.09, 0], 0.009, { tip: 0.005 }),
      rod([0.004, 0.035, 0], [0.04, 0.07, 0], 0.007, { tip: 0.004 }),
    ),
  // The mouth begins 5 mm below the pipe's end, so the two overlap without a gap.
  pipe: (a, b) => [
    metal(a, rod(origin, [0, 0.06, 0], 0.012)),
    metal(b, rod([0, 0.055, 0], [0, 0.075, 0], 0.014, { tip: 0.018 })),
  ],
  // Hangs down along -y, unlike the charms that grow. The knot is gold whatever the row's colour.
  tassel: a => [
    metal(gold, blob(origin, 0.013)),
    cloth(a, rod(origin, [0, -0.075, 0.004], 0.009, { tip: 0.019 })),
  ],
} satisfies Record<string, Charm>;
