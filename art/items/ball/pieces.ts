// The pieces of balls, and the places where a charm can sit. All are made for the match ball's size.
import { ballRadius as radius } from '../../../src/sim/pitch.ts';
import { lighter } from '../../tools/colour.ts';
import { origin, place, positionAt, scaled, type Vec3 } from '../../tools/mesh.ts';
import { several } from '../../tools/several.ts';
import { spaced } from '../../tools/sheet.ts';
import { puffyDisc, puffyLeaf, puffyStar } from '../../tools/solids/flat.ts';
import { hoop, horn, loop, rod } from '../../tools/solids/long.ts';
import { circle } from '../../tools/solids/outlines.ts';
import { sphere } from '../../tools/solids/plain.ts';
import { blob, brick, lump, turnedFromTop } from '../../tools/solids/round.ts';
import { type Charm, charms, eye } from '../gear/charms.ts';
import { facing, shifted, sized, spun } from '../gear/limb.ts';
import { ringed } from '../head/trinkets.ts';
import { cloth, glass, gloss, lit, metal, paired, snow, soot, type Wear } from '../wear.ts';

/**
 * A direction of length 1. Turn 0 and up 0 face the front at +z, turn 90 points to +x, and up 90
 * to +y.
 */
const towards = (turnDeg: number, upDeg: number): Vec3 => {
  const [turn, up] = [turnDeg, upDeg].map(angle => (angle * Math.PI) / 180);
  return [Math.sin(turn) * Math.cos(up), Math.sin(up), Math.cos(turn) * Math.cos(up)];
};
/**
 * Seats a piece `far` from the ball's middle and turns its own +z outwards, so pieces are modelled
 * as if they stood on a wall facing +z.
 */
const along = (way: Vec3, far: number, ...wear: Wear[]) => facing(scaled(way, far), way, wear);
/**
 * The seat lies 0.002 under the surface, so that no gap shows where a flat back meets the round
 * ball.
 */
const on = (turnDeg: number, upDeg: number, ...wear: Wear[]) =>
  along(towards(turnDeg, upDeg), radius - 0.002, wear);
/** What grows along +y then points out of the ball. */
const outward = (wear: Wear) => spun([90, 0, 0], wear);
/** Lays a ring level. */
const level = outward;
/**
 * Uses the vertices of a unit sphere as directions spread over the ball. Positions hold three
 * numbers a vertex, hence the division; more splits give more directions.
 */
const corners = (splits: number) => {
  const ball = sphere(1, splits);
  return several(ball.positions.length / 3, k => positionAt(ball, k));
};
/** Leaves the underside free, where the ball lies on the grass. */
const allRound = (splits: number, far: number, wear: Wear, keep = (_: Vec3) => true) =>
  corners(splits)
    .filter(way => Math.abs(way[1]) < 0.86 && keep(way))
    .map(way => along(way, far, wear));
const band = (far: number, thick: number) => loop(circle(far, { corners: 20 }), thick);
/**
 * A four-sided spike along +y, drawn as pairs of radius and height from the top down. Its foot
 * lies 0.004 below zero to sink into the ball, and it needs a spin such as `outward` before
 * `along` can point it away from the surface.
 */
const thorn = (long: number, wide: number) =>
  turnedFromTop(
    [
      [0, long],
      [wide, -0.004],
    ],
    { sides: 4, creaseDeg: 180 },
  );

/**
 * Each piece takes one or two colours and is built around the ball's middle. Pieces seated with
 * `on`, and the shell, follow the ball's radius; the others hold fixed distances and have to be
 * changed by hand if that radius changes.
 */
export const pieces: Record<string, Charm> = {
  beak: a => on(0, -6, gloss(a, rod(origin, [0, -0.008, 0.045], 0.026, { tip: 0 }))),
  bill: a =>
    on(
      0,
      -6,
      gloss(a, horn([origin, [0, -0.006, 0.07], [0, -0.02, 0.12]], [0.036, 0.026, 0.002], { steps: 2 })),
    ),
  feet: a => paired(gloss(a, blob([0.066, -0.146, 0.085], [0.04, 0.017, 0.055]))),
  flippers: a => paired(cloth(a, blob([0.164, -0.03, 0], [0.02, 0.075, 0.05], { turnDeg: [0, 0, 16] }))),
  // Three leaves fan out at -32, 0 and 32 degrees, the middle one a little longer.
  tuft: a =>
    shifted(
      [0, 0.152, 0.02],
      several(3, k => spun([0, 0, k * 32 - 32], cloth(a, puffyLeaf(k === 1 ? 0.056 : 0.048, 0.016)))),
    ),
  longEars: (a, b) => shifted([0, 0.135, 0], sized([1.9, 1.12, 2], charms.ears(a, b))),
  ears: (a, b) =>
    paired(
      shifted(
        [0.085, 0.118, 0.02],
        spun(
          [0, 0, -24],
          sized(
            [1.6, 1, 1.6],
            cloth(a, puffyLeaf(0.12, 0.03)),
            shifted([0, 0.02, 0.006], cloth(b, puffyLeaf(0.08, 0.017))),
          ),
        ),
      ),
    ),
  roundEars: a => paired(cloth(a, blob([0.115, 0.118, 0], [0.048, 0.046, 0.026]))),
  sideEars: a => paired(cloth(a, blob([0.14, 0.04, 0.1], [0.05, 0.02, 0.026], { turnDeg: [0, 0, -24] }))),
  snout: (a, b) =>
    on(
      0,
      -10,
      gloss(a, blob(origin, [0.048, 0.036, 0.024])),
      paired(shifted([0.016, 0, 0.021], cloth(b, puffyDisc(0.009, { corners: 6 })))),
    ),
  nose: a => on(0, -8, gloss(a, lump(0.018))),
  // The eye is shifted forward before it is spun, so it swings around the lump's middle and stays
  // seated in it.
  bulgingEyes: a =>
    paired(
      on(24, 32, gloss(a, blob(origin, 0.046)), spun([26, -20, 0], shifted([0, 0, 0.024], eye(0.02, snow)))),
    ),
  lips: a => on(0, -14, gloss(a, hoop(0.022, 0.016), rod(origin, [0, 0, 0.03], 0.02, { tip: 0.028 }))),
  tail: a =>
    shifted(
      [0, 0, -0.15],
      [-55, -125].map(turn => spun([turn, 0, 0], spun([0, 90, 0], gloss(a, puffyLeaf(0.11, 0.04))))),
    ),
  // The filter on z keeps the front free of wool, besides the underside that `allRound` leaves
  // out.
  wool: a => allRound(1, 0.132, cloth(a, lump(0.046, { sides: 6 })), ([, , z]) => z < 0.7),
  // Goes over the corners directly, so the underside is covered too. Height and side decide the
  // colour, and `k % 3` frays the border: straight ahead the sum is 0, 0.2 or 0.4, and only 0.4
  // passes the limit and takes `a`.
  floss: (a, b) =>
    corners(1).map((way, k) =>
      along(way, 0.118, cloth(way[1] + way[0] * 0.5 + (k % 3) * 0.2 > 0.2 ? a : b, lump(0.05, { sides: 5 }))),
    ),
  spines: a => allRound(1, 0.16, outward(gloss(a, thorn(0.03, 0.011))), ([, , z]) => z < 0.8),
  prickles: a => allRound(1, 0.152, outward(cloth(a, thorn(0.03, 0.005)))),
  // A spin of 70 instead of 90 leaves the quills leaning 20 degrees. The count `k` runs over the
  // directions left after the filter, and each third one takes the second colour.
  quills: (a, b) =>
    corners(2)
      .filter(([, y, z]) => z < 0.62 && y > -0.7)
      .map((way, k) => along(way, 0.152, spun([70, 0, 0], cloth(k % 3 ? a : b, thorn(0.046, 0.02))))),
  horns: (a, b) =>
    allRound(0, 0.155, [
      metal(a, rod(origin, [0, 0, 0.03], 0.019, { tip: 0.012 })),
      gloss(b, blob([0, 0, 0.032], 0.0155)),
    ]),
  // The foot's profile runs from its neck down to radius 0, which closes it underneath. The cloud
  // floats just above the end of the spout, so the two have to move together.
  lamp: (a, b) => [
    metal(
      a,
      turnedFromTop(
        [
          [0.04, -0.15],
          [0.024, -0.2],
          [0.09, -0.245],
          [0.09, -0.254],
          [0, -0.254],
        ],
        { sides: 12 },
      ),
      horn(
        [
          [0.12, -0.06, 0],
          [0.21, -0.02, 0],
          [0.26, 0.09, 0],
        ],
        [0.055, 0.028, 0.016],
      ),
      place(hoop(0.07, 0.013), { at: [-0.19, 0.02, 0] }),
    ),
    shifted([0.262, 0.12, 0], charms.cloud(b)),
  ],
  hanger: a =>
    metal(
      a,
      turnedFromTop(
        [
          [0, 0.19],
          [0.036, 0.19],
          [0.042, 0.15],
        ],
        { sides: 10 },
      ),
      place(hoop(0.022, 0.005), { at: [0, 0.203, 0] }),
    ),
  // The tassels start at -0.175, slightly above the lower cap's underside at -0.18, so their upper
  // ends are hidden in it.
  lantern: (a, b) => [
    metal(
      a,
      turnedFromTop(
        [
          [0, 0.19],
          [0.07, 0.19],
          [0.075, 0.14],
        ],
        { sides: 12 },
      ),
      turnedFromTop(
        [
          [0.075, -0.14],
          [0.07, -0.18],
          [0, -0.18],
        ],
        { sides: 12 },
      ),
    ),
    ringed(8, () => cloth(b, rod([0, -0.175, 0.05], [0, -0.256, 0.058], 0.008, { tip: 0.016 }))),
  ],
  stalk: a =>
    cloth(
      a,
      horn(
        [
          [0, 0.14, 0],
          [0.004, 0.17, 0],
          [0.026, 0.182, 0],
        ],
        [0.022, 0.012],
        { steps: 2, sides: 5 },
      ),
    ),
  leaf: a => shifted([0, 0.162, 0], spun([50, -40, 0], cloth(a, puffyLeaf(0.12, 0.04)))),
  // The leaf is laid almost flat first and lifted afterwards; the other way round, the spin would
  // swing it off the top of the ball.
  calyx: a => ringed(7, () => shifted([0, 0.15, 0], spun([88, 0, 0], cloth(a, puffyLeaf(0.135, 0.032))))),
  sepals: a => ringed(6, () => shifted([0, -0.186, 0.01], spun([72, 0, 0], cloth(a, puffyLeaf(0.2, 0.05))))),
  coronet: a =>
    ringed(6, () => shifted([0, 0.148, 0.024], spun([26, 0, 0], gloss(a, puffyLeaf(0.052, 0.019))))),
  // Rows run from the top down, each turned 20 degrees further. With nine petals 40 degrees apart,
  // that puts a petal over each gap of the row above. The seat lies 16 degrees below the row's own
  // angle because a petal grows upwards from its foot, and the colour changes above 0.04 of its
  // height.
  petals: (a, b) =>
    [62, 36, 8, -22, -50].map((up, row) =>
      ringed(row ? 9 : 5, () =>
        along(
          towards(row * 20, up - 16),
          0.132,
          spun(
            [4, 0, 0],
            cloth(([, y]) => (y > 0.04 ? b : a), puffyLeaf(0.1, 0.056)),
          ),
        ),
      ),
    ),
  // Everything here shares one frame in which +z points out of the ball: the cap comes first, the
  // cord starts inside it at 0.02 and droops, and the spark sits just past the cord's end.
  fuse: (a, b) =>
    along(
      towards(-50, 52),
      0.155,
      metal(a, rod(origin, [0, 0, 0.03], 0.034)),
      cloth(
        '#d9b982',
        horn(
          [
            [0, 0, 0.02],
            [0, -0.006, 0.06],
            [0, -0.04, 0.08],
          ],
          [0.008],
          { sides: 4 },
        ),
      ),
      shifted([0, -0.048, 0.084], spun([40, 30, 0], lit(b, puffyStar(0.036, { points: 7 })))),
    ),
  // The small ball lies on the ring, since the length of [-0.12, 0.16] is 0.2, the ring's own
  // radius. Both sit in one spin, so they tilt together.
  orbit: (a, b) => spun([68, 0, 22], metal(a, band(0.2, 0.007)), gloss(b, blob([-0.12, 0.16, 0], 0.028))),
  // Each profile ends where it began, which makes a closed, thin lens with an upper and a lower
  // side. A gap of 0.007 parts the inner ring, ending at 0.225, from the outer one, starting at
  // 0.232.
  rings: (a, b) =>
    spun(
      [14, 0, 16],
      [
        [0.19, 0.225],
        [0.232, 0.265],
      ].map(([from, to], k) =>
        gloss(
          k ? b : a,
          turnedFromTop(
            [
              [from, 0],
              [(from + to) / 2, 0.005],
              [to, 0],
              [(from + to) / 2, -0.005],
              [from, 0],
            ],
            { sides: 24 },
          ),
        ),
      ),
    ),
  // Each ring is 0.02 wider and 0.002 thinner than the one before: radii go from 0.178 to 0.238,
  // and thickness from 0.012 down to 0.006.
  swirl: (a, b) =>
    spun(
      [74, 0, -18],
      several(4, k => lit(k % 2 ? b : a, band(0.178 + k * 0.02, 0.012 - k * 0.002))),
    ),
  halo: a => lit(a, band(0.162, 0.007)),
  // A turn of 90 keeps z at 0, so each bead lies in the plane of its own ring before both are
  // tilted. The beads stand at 20, 130 and 240 degrees, so they don't line up.
  atom: (a, b) =>
    several(3, k =>
      spun(
        [0, 0, k * 60],
        spun(
          [0, 64, 0],
          lit(a, band(0.153, 0.008)),
          gloss(b, blob(scaled(towards(90, k * 110 + 20), 0.146), 0.021)),
        ),
      ),
    ),
  // A ring passes both sides of the ball, so three of them 60 degrees apart make six upright bars.
  cage: a => [
    several(3, k => spun([0, k * 60 + 20, 0], metal(a, band(0.153, 0.01)))),
    level(metal(a, band(0.153, 0.012))),
  ],
  // Level rings take their height from the sine and their radius from the cosine of `up`, which
  // keeps them on the same sphere of 0.158 as the upright ones. At 50 degrees that is a height of
  // 0.121 and a radius of 0.102.
  lattice: (a, b) => [
    several(4, k => spun([0, k * 45, 0], lit(a, band(0.158, 0.004)))),
    [-50, -20, 20, 50].map(up =>
      shifted([0, towards(0, up)[1] * 0.158, 0], level(lit(b, band(towards(0, up)[2] * 0.158, 0.004)))),
    ),
  ],
  cogs: (a, b) =>
    [
      [0, 0],
      [180, 0],
      [90, 20],
      [-70, 24],
      [-20, 70],
      [-40, -48],
    ].map(([turn, up], k) => along(towards(turn, up), 0.116, sized(1.55, charms.gear(k % 2 ? a : b, soot)))),
  teeth: a => several(12, k => spun([0, 0, k * 30], metal(a, brick([0, 0.145, 0], [0.04, 0.032, 0.09])))),
  shell: a => glass(a, sphere(radius, 2)),
  // The scene is built inside the ball. Snowflakes hang 0.125 from the middle, and the limit on y
  // keeps their middles above -0.025, clear of the snowy ground that starts at -0.05.
  cottage: (a, b) => [
    cloth(
      snow,
      turnedFromTop(
        [
          [0, -0.05],
          [0.146, -0.06],
          [0.11, -0.112],
        ],
        { sides: 12 },
      ),
    ),
    gloss(
      '#7a4a26',
      turnedFromTop(
        [
          [0.13, -0.1],
          [0.145, -0.162],
          [0, -0.162],
        ],
        { sides: 14 },
      ),
    ),
    cloth(a, brick([-0.04, -0.02, 0.02], [0.095, 0.07, 0.08])),
    cloth(
      snow,
      place(
        turnedFromTop(
          [
            [0, 0.07],
            [0.085, 0],
            [0, 0],
          ],
          { sides: 4, creaseDeg: 10 },
        ),
        { turnDeg: [0, 45, 0], at: [-0.04, 0.014, 0.02] },
      ),
    ),
    lit('#ffd95a', brick([-0.04, -0.016, 0.06], [0.03, 0.03, 0.004])),
    cloth(
      b,
      place(
        turnedFromTop(
          [
            [0, 0.16],
            [0.036, 0.08],
            [0.018, 0.08],
            [0.05, 0],
          ],
          { sides: 7 },
        ),
        { at: [0.07, -0.05, 0] },
      ),
    ),
    corners(0)
      .filter(([, y]) => y > -0.2)
      .map(way => cloth(snow, blob(scaled(way, 0.125), 0.007))),
  ],
  // Two flat stars cross at a right angle, so one of them shows its face when the other is seen
  // edge on.
  starInside: a => [0, 90].map(turn => spun([0, turn - 20, 0], lit(a, puffyStar(0.14)))),
  basket: (a, b) => [
    cloth(a, brick([0, -0.142, 0], [0.07, 0.042, 0.07], { bevel: 0.006 })),
    ringed(4, () => cloth(b, rod([0.03, -0.125, 0.03], [0.044, -0.06, 0.044], 0.003))),
  ],
  // One rod runs around the ball, and its points swap between 8 and 16 degrees up, which gives the
  // frill its waves.
  lettuce: a =>
    cloth(
      a,
      horn(
        spaced(0, 360, 24).map((turn, k) => scaled(towards(turn, k % 2 ? 16 : 8), 0.167)),
        [0.012],
        { steps: 1, sides: 4 },
      ),
    ),
  // A turn of 2.4 radians is close to the golden angle, so the crystals never line up in spokes.
  // The distance grows with the root of `k`, which spreads them evenly: 0 for the first, 0.052 for
  // `k` 4 and about 0.1 for the last.
  druse: (a, b) =>
    several(16, k =>
      shifted(
        [Math.sin(k * 2.4) * 0.026 * k ** 0.5, Math.cos(k * 2.4) * 0.026 * k ** 0.5, 0.07],
        spun([90 + Math.cos(k * 2.4) * 14, 0, 0], charms.crystal(k % 3 ? a : b)),
      ),
    ),
  // Each prong follows the ball from nearly underneath at -86 degrees up to -28, thickest halfway
  // and thin at its end.
  prongs: a =>
    ringed(6, () =>
      metal(
        a,
        horn(
          [-86, -58, -28].map(up => scaled(towards(0, up), 0.154)),
          [0.012, 0.02, 0.004],
          { sides: 5 },
        ),
      ),
    ),
  bezel: a => metal(a, place(band(0.142, 0.013), { at: [0, 0, 0.08] })),
  girdle: a => [level(metal(a, band(0.16, 0.013))), spun([0, 90, 0], metal(a, band(0.157, 0.011)))],
  // The streaks run backwards along -z, and the outer spin of -75 degrees swings them mostly to
  // the side. Odd ones reach 0.34 back and even ones 0.27, and the last radius of 0 brings each to
  // a point.
  trail: (a, b) =>
    several(8, k =>
      spun(
        [0, -75, 0],
        spun(
          [0, 0, k * 45],
          lit(
            k % 2 ? a : lighter(b),
            horn(
              [
                [0, 0.115, 0.02],
                [0, 0.125, -0.12],
                [0, 0.07, k % 2 ? -0.34 : -0.27],
              ],
              [0.036, 0.032, 0],
              { steps: 2, sides: 5 },
            ),
          ),
        ),
      ),
    ),
};

/**
 * Each place takes a finished charm and returns it seated, resized to suit the spot, so charms
 * needn't know where they go. Except for `corona` and `out`, charms sit with their faces outwards.
 */
export const places: Record<string, (charm: Wear) => Wear> = {
  front: charm => on(0, 0, sized(1.5, charm)),
  brow: charm => on(-24, 46, sized(1.3, charm)),
  sides: charm => paired(shifted([0.15, 0, -0.01], spun([0, 20, -58], sized(1.1, charm)))),
  belt: charm => ringed(6, () => on(0, 0, shifted([0, 0, 0.01], sized(0.8, charm)))),
  round: charm => allRound(0, radius - 0.002, sized(0.7, charm)),
  // Meant for charms that grow along +y: `outward` stands them up from the ball, and the deeper
  // seat of 0.025 buries their feet.
  out: charm => allRound(0, radius - 0.025, outward(sized(0.62, charm))),
  // Eleven charms go from -135 to 135 degrees, which leaves the lowest 90 degrees free. The one at
  // the very top, `k` 5, is smaller.
  corona: charm =>
    spun(
      [0, -24, 0],
      several(11, k =>
        spun([0, 0, k * 27 - 135], shifted([0, 0.145, 0], sized(k === 5 ? 0.5 : 0.85, charm))),
      ),
    ),
};
