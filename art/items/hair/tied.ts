// Hair that is tied, plaited or put up.
import { hairlines } from '../../figure/body/hair.ts';
import type { Spot } from '../../figure/body/head.ts';
import { lighter } from '../../tools/colour.ts';
import { type Mesh, origin, place, type Vec3 } from '../../tools/mesh.ts';
import { several } from '../../tools/several.ts';
import { hoop, horn, rod } from '../../tools/solids/long.ts';
import { blob, smoothFromTop } from '../../tools/solids/round.ts';
import { at, on } from '../head/surfaces.ts';
import { bow, fleece, flower, tassel } from '../head/trinkets.ts';
import { gloss, gold, hairy, metal, moved, paired, snow, streaked } from '../wear.ts';
import type { Design } from './design.ts';
import { downward, sweptFringe } from './long.ts';
import {
  bothSides,
  coil,
  combedBack,
  draped,
  fringe,
  nape,
  parted,
  plait,
  scalp,
  sleek,
  tress,
} from './strands.ts';

/**
 * Builds haircuts gathered into tails, braids, buns or ringlets, as a table from a cut's name to a
 * function of the wearer's colours. A cut starts from a cap, usually `tied`, frames the face with
 * locks, then hangs the gathered hair and its ties in metres from the head's middle. `tail`,
 * `plait` and `coil` pass through `draped`, which hands points below y -0.2 gradually to the
 * spine, up to 0.85 at -0.46. A bobble on such hair needs `draped` too, or it would part from the
 * hair when the head turns. As `draped` goes by height, shapes must be in position before it.
 */
const { swept, long } = hairlines;

const tie = (colour: string, spot: Spot, radius = 0.05) => on(spot, gloss(colour, hoop(radius, 0.02)));
/**
 * Here `wide` is the largest radius, reached two fifths of the way along: 0.115 starts at 0.046,
 * swells to 0.115 and closes to a point at 0.
 */
const tail = (wide: number, ...points: Vec3[]) =>
  draped(sleek(horn(points, [wide * 0.4, wide * 0.85, wide, wide * 0.8, wide * 0.45, 0], { sides: 9 })));
const sideLocks = (end = -44) =>
  bothSides(
    tress({ wide: 0.044, thick: 0.026 }, [68, 46, 0.015], [70, 15, 0.04], [71, -16, 0.024], [66, end, 0.03]),
  );
/**
 * A function rather than a constant, so that each cut gets a mesh of its own.
 */
const tied = () => scalp(swept, 0.046, 0.024);
/**
 * The path for the side where x is positive; `mirror` gives the other.
 */
const highTail: Vec3[] = [[0.2, 0.17, -0.06], [0.35, 0.21, -0.08], [0.45, 0.06, -0.08], [0.44, -0.14, -0.07], [0.5, -0.3, -0.06]]; // biome-ignore format: a table
const mirror = (meshes: Mesh[]) => meshes.map(mesh => place(mesh, { scale: [-1, 1, 1] }));

// biome-ignore format: a table
export const tiedCuts = {
  ponytail: ({ hair, main }) => [
    hairy(
      hair, tied(), sweptFringe(), sideLocks(-30),
      tress(
        { wide: 0.115, thick: 0.1, fullest: 0.5, swings: true }, [-176, 14, -0.03], [-170, 18, 0.1], [-156, 4, 0.19],
        [-142, -20, 0.2], [-132, -40, 0.27],
      ),
    ),
    tie(main, [-173, 17, 0.056], 0.06),
  ],
  pigtails: ({ hair, main }) => [
    hairy(hair, tied(), fringe({ end: 21 })),
    paired(
      hairy(hair, tail(0.085, [0.2, 0.04, -0.13], [0.34, 0.05, -0.16], [0.43, -0.08, -0.15], [0.42, -0.27, -0.12])),
      tie(main, [116, 9, 0.055]),
    ),
  ],
  // The bobble sits at the very point where the loose end starts, and so hides the joint between
  // plait and tail. Move both together.
  longBraid: ({ hair, main }) => [
    hairy(
      hair, tied(), parted(0, -6, 0.04),
      plait([[0, -0.1, -0.28], [-0.1, -0.26, -0.28], [-0.2, -0.44, -0.25], [-0.26, -0.6, -0.24]], 0.075, 9),
    ),
    gloss(main, draped(blob([-0.27, -0.66, -0.24], 0.036))),
    hairy(hair, tail(0.045, [-0.27, -0.66, -0.24], [-0.28, -0.72, -0.24], [-0.31, -0.8, -0.24])),
  ],
  // `parted` returns four locks, two for each side with the one nearer the face first. The slices
  // keep numbers 0 and 2 and drop the higher, wider ones, so this depends on the order in
  // `parted`.
  spaceBuns: ({ hair, main }) => [
    hairy(hair, tied(), parted(0, 4, 0.04).slice(0, 1), parted(0, 4, 0.04).slice(2, 3), sideLocks()),
    paired(
      on([88, 48, 0.11], hairy(hair, sleek(blob(origin, 0.115), place(hoop(0.07, 0.036), { at: [0, 0, 0.06] })))),
      tie(main, [88, 48, 0.05], 0.088),
    ),
  ],
  twinBraids: ({ hair, main }) => [
    hairy(hair, scalp(long, 0.04, 0.03), parted(0, -16)),
    paired(
      hairy(hair, plait([[0.27, -0.1, 0], [0.27, -0.22, 0.09], [0.22, -0.35, 0.17], [0.19, -0.47, 0.2]], 0.066, 7)),
      gloss(main, draped(blob([0.185, -0.53, 0.205], 0.034))),
      hairy(hair, tail(0.04, [0.185, -0.52, 0.205], [0.18, -0.64, 0.215])),
    ),
  ],
  // The three tails start at a lift of 0.12, inside the rod that ends at 0.14, so their roots
  // don't show. They share that root and fan out through `x`, ending at -0.168, 0 and 0.168.
  samurai: ({ hair, main }) => [
    hairy(
      hair, tied(), combedBack(0.036, [176, 44, 0.03]), sideLocks(-34), sleek(rod(at(180, 64, 0), at(180, 64, 0.14), 0.04)),
      [-0.07, 0, 0.07].map(
        x => tail(0.055, at(180, 64, 0.12), [x, 0.47, -0.24], [x * 2, 0.38, -0.38], [x * 2.4, 0.16, -0.42])
      ),
    ),
    tie(main, [180, 64, 0.075], 0.042), tie(snow, [180, 64, 0.11], 0.04),
  ],
  // The band's radius equals the widest part of the dome, 0.245, and its middle follows the dome's
  // backward tilt. Changing the profile or the tilt means moving the band as well.
  beehive: ({ hair, main }) => [
    hairy(
      hair, tied(), sweptFringe(), bothSides(tress(0.05, [74, 30, 0.01], [76, -8, 0.03], [70, -28, 0.05], [78, -30, 0.12])),
      sleek(
        place(
          smoothFromTop([[0, 0.5], [0.13, 0.46], [0.21, 0.34], [0.245, 0.18], [0.22, 0]], { sides: 16 }),
          { at: [0, 0.14, -0.04], turnDeg: [-12, 0, 0] },
        )
      ),
    ),
    gloss(main, place(hoop(0.245, 0.022), { at: [0, 0.29, -0.07], turnDeg: [72, 0, 0] })),
    moved({ at: [-0.1, 0.35, 0.17], turnDeg: [-14, -24, 10] }, bow(main, 0.075)),
  ],
  highPonytail: ({ hair, main }) => [
    hairy(
      hair, tied(), combedBack(0.04, [176, 50, 0.03]),
      tail(
        0.115, at(180, 62, 0), [-0.03, 0.45, -0.2], [-0.14, 0.44, -0.36], [-0.22, 0.2, -0.42], [-0.26, -0.04, -0.36],
        [-0.36, -0.2, -0.36],
      ),
    ),
    tie(main, [180, 64, 0.08], 0.066),
  ],
  // A negative `swept` carries the fringe toward negative x, the side where the braid hangs.
  sideBraid: ({ hair, main }) => [
    hairy(
      hair, scalp(long, 0.045, 0.03), fringe({ count: 4, end: 16, swept: -34 }), nape(),
      plait([[-0.27, -0.04, -0.04], [-0.29, -0.2, 0.07], [-0.22, -0.35, 0.18], [-0.17, -0.5, 0.215]], 0.09, 7),
      tail(0.05, [-0.165, -0.56, 0.22], [-0.15, -0.7, 0.23]),
    ),
    gloss(main, draped(blob([-0.165, -0.575, 0.22], 0.04))),
  ],
  // Bubbles are 0.135 apart and a flat band sits 0.07 under each, about halfway to the next:
  // heights 0.13, 0.06, -0.005, -0.075 and so on. The square root moves the string outwards
  // quickly at first, then lets it hang.
  bubbles: ({ hair, main }) => [
    hairy(hair, tied(), parted(0, 2, 0.04)),
    paired(
      several(
        4,
        k => [
          hairy(hair, draped(sleek(blob([0.34 + Math.sqrt(k) * 0.05, 0.13 - k * 0.135, -0.08], 0.082 - k * 0.007)))),
          gloss(main, draped(blob([0.36 + Math.sqrt(k) * 0.043, 0.06 - k * 0.135, -0.08], [0.046, 0.018, 0.046]))),
        ],
      )
    ),
  ],
  // The tails differ in colour, so one is mirrored by hand instead of through `paired`. The ties
  // are crossed over: the tail that fades to `main` wears `second`, and the other way round.
  candyTails: ({ hair, main, second }) => [
    hairy(hair, tied(), parted(0, 0, 0.045)), streaked(downward(hair, main, main), tail(0.115, ...highTail)),
    streaked(downward(hair, second, second), mirror(tail(0.115, ...highTail))), tie(second, [104, 37, 0.066], 0.06),
    tie(main, [-104, 37, 0.066], 0.06),
  ],
  // The curls arch over the head, 46 degrees up in the middle and lower toward the ears. Flowers
  // are lifted by 0.112 to clear them, as a curl reaches about 0.05 + 0.056 = 0.106.
  flowerBraid: ({ hair }) => [
    hairy(
      hair, scalp(long, 0.04, 0.03, false), sweptFringe(),
      plait([[-0.28, -0.04, -0.02], [-0.29, -0.2, 0.08], [-0.22, -0.35, 0.18], [-0.18, -0.5, 0.215]], 0.08, 6),
    ),
    fleece(
      several(11, (_, share): [number, number] => [-110 + share * 220, 46 - Math.abs(share - 0.5) * 50]), 0.05, 0.056,
      mesh => hairy(hair, sleek(mesh)),
    ),
    [[-78, 26], [-40, 40], [4, 47], [48, 38], [-74, -22]].map(
      ([turn, up]) => on([turn, up, 0.112], flower(snow, '#ffb81f', 0.058, 6))
    ),
  ],
  // The taper of 0.8 narrows the winding from 0.075 to 0.075 * 0.2 = 0.015 at the tip, which ends
  // at y 0.17 - 0.5 = -0.33.
  drills: ({ hair, main }) => [
    hairy(hair, tied(), fringe({ blunt: 0.7 })),
    paired(
      hairy(hair, coil([0.38, 0.17, -0.06], { long: 0.5, radius: 0.075, turns: 4.5, taper: 0.8 })),
      moved({ at: [0.29, 0.23, 0.02], turnDeg: [-10, 30, -34] }, bow(main, 0.075)),
    ),
  ],
  // Pairing the rod makes two crossed pins, one with its tip at x -0.33 and y 0.47. The beads at
  // 0.43, 0.39 and 0.35 and the tassel at 0.33 hang below that tip, so they must follow if the rod
  // moves.
  blossom: ({ hair, main }) => [
    hairy(hair, tied(), parted(0, -6, 0.055), sleek(blob([0, 0.35, -0.1], [0.17, 0.12, 0.13]))),
    paired(metal(gold, rod([-0.1, 0.3, -0.06], [0.33, 0.47, -0.06], 0.009))),
    [[-52, 40, 0.075], [-74, 24, 0.06], [-28, 56, 0.06], [56, 42, 0.05], [-78, 46, 0.055]].map(
      ([turn, up, size], k) => on([turn, up, 0.1], flower(k % 2 ? lighter(main, 0.6) : main, '#ffe14a', size))
    ),
    several(3, k => gloss(main, blob([-0.33, 0.43 - k * 0.04, -0.06], 0.016))),
    tassel('#e5333f', [-0.33, 0.33, -0.06], 0.14),
  ],
} satisfies Record<string, Design>;
