// Short hair that stands on end.
import { hairlines } from '../../figure/body/hair.ts';
import { lighter } from '../../tools/colour.ts';
import { length, place, type Vec3 } from '../../tools/mesh.ts';
import { several } from '../../tools/several.ts';
import { puffyLeaf, puffyStar } from '../../tools/solids/flat.ts';
import { hoop, horn } from '../../tools/solids/long.ts';
import { turnedFromTop } from '../../tools/solids/round.ts';
import { at, on, raised, spread, upon } from '../head/surfaces.ts';
import { bolt } from '../head/trinkets.ts';
import {
  along,
  burning,
  cloth,
  darker,
  gloss,
  hairy,
  lit,
  metal,
  moved,
  paired,
  snow,
  streaked,
} from '../wear.ts';
import type { Design } from './design.ts';
import { onTop } from './short.ts';
import { fringe, nape, scalp, shaved, sleek, spike, spikes, strand } from './strands.ts';

/**
 * Builds haircuts whose locks stand off the head, as a table from a cut's name to a function that
 * turns colours into finished pieces. A cut lays a base first, a cap from `scalp`, stubble from
 * `shaved` or both, then plants locks over it. `tipped` colours a point by its distance from the
 * head's middle, so the meshes must already be in place. It counts from a radius of 0.27: with
 * `from` 0.01 and `to` 0.07, a point 0.31 out gets (0.31 - 0.27 - 0.01) / 0.06 = 0.5, the middle
 * of the blend.
 */
const { short, hat } = hairlines;

/** From the roots' colour to the tips', by the distance from the skin. */
const tipped =
  (from: number, to: number, ...colours: string[]) =>
  (point: Vec3) =>
    along(colours, (length(point) - 0.27 - from) / (to - from));

/** A row from the forehead over the top to the nape. */
const ridge = <Made>(count: number, make: (place: [number, number], share: number) => Made) =>
  several(count, (_, share) => {
    const over = 42 + share * 150;
    // Past 90 degrees the spot changes to the back of the head and counts down again: a share of
    // 0.2 gives 72 and [0, 72], a share of 0.5 gives 117 and [180, 63].
    return make(over < 90 ? [0, over] : [180, 180 - over], share);
  });

// biome-ignore format: a table
export const spikedCuts = {
  spiky: ({ hair }) => hairy(hair, scalp(short, 0.05, 0.02), spikes(27, 0.15, 0.08, [0, 0.6, 0.1], raised(hat, 8))),
  // The ridge lies where x is 0, so scaling x makes the spikes thinner without moving them
  // sideways.
  mohawk: ({ hair }) => [
    shaved(darker(hair, 0.6), 0.3, '', 0.55),
    hairy(
      hair,
      ridge(9, (spot, share) => place(spike(spot, 0.2 - share * 0.06, 0.07, [0, 0.1, -0.45]), { scale: [0.9, 1, 1] })),
    ),
  ],
  // Sines of the index stand in for chance, so the mess is the same on every build: lock 0 leans
  // by [0, 0, 0.7], lock 1 by about [0.86, 0, -0.69].
  messy: ({ hair }) => hairy(
    hair, scalp(short, 0.04), nape(0.045, 0.09, -36), fringe({ end: 16, swept: -22, count: 4 }),
    spread(9, 34).map((spot, k) => spike(spot, 0.11, 0.06, [Math.sin(k * 2.1), 0, Math.cos(k * 3.3) * 0.7])),
  ),
  windswept: ({ hair }) => streaked(
    tipped(0.02, 0.26, darker(hair), hair, lighter(hair, 0.5)), scalp(), spikes(14, 0.2, 0.085, [0, 0.35, -0.75]),
    fringe({ count: 3, aside: 30, end: 13, swept: 16 }),
  ),
  bleached: ({ hair }) => [
    shaved('#2a2022', 0.45),
    streaked(
      tipped(0.01, 0.07, '#8a7448', hair), scalp(onTop, 0.04, 0.03), spikes(26, 0.085, 0.05, [0, 0, 0.9], raised(onTop, 4)),
    ),
  ],
  // The longest spike, 0.33, falls at a share of 0.4, just behind the top; a share of 1 gives 0.33
  // - 0.6 * 0.16 = 0.234.
  fan: ({ hair }) => [
    shaved('#2a2022', 0.2, '', 0.75),
    streaked(
      tipped(0.05, 0.34, darker(hair, 0.2), hair, lighter(hair, 0.6)),
      ridge(
        13,
        (spot, share) => place(
          spike(spot, 0.33 - Math.abs(share - 0.4) * 0.16, 0.085, [0, 0.06, -0.08]), { scale: [0.6, 1, 1] },
        ),
      ),
    ),
  ],
  // The remainder of `k` by 3 turns the tips by -9, 0 or 9 degrees, and the uneven radii make the
  // twists look knotted.
  twists: ({ hair }) => [
    shaved(hair, 0.55),
    hairy(hair, scalp(onTop, 0.02, 0.016, false)),
    streaked(
      tipped(0.04, 0.13, hair, '#a8662a'),
      sleek(
        spread(34, raised(onTop, 2)).map(
          ([turn, up], k) => horn([at(turn, up, 0), at(turn + (k % 3) * 5 - 5, up - 2, 0.08), at(turn + (k % 3) * 9 - 9, up - 9, 0.135)], [0.028, 0.02, 0.029, 0.02, 0.022], { sides: 5, steps: 2 })
        )
      ),
    ),
  ],
  boltFade: ({ hair, main }) => [
    shaved(hair, 0.1),
    hairy(hair, scalp(raised(onTop, 8), 0.05, 0.03), spikes(12, 0.09, 0.055, [0, 0.5, 0.4], raised(onTop, 14))),
    paired(on([80, 25, 0.014], moved({ turnDeg: [0, 0, -80], at: [-0.13, -0.02, -0.008] }, gloss(main, bolt(0.25))))),
  ],
  // Seven steps of 51 degrees nearly close a circle, and 0.9 radians is about the same step, so a
  // lock leans outwards along its own turn. Change the two together.
  tuft: ({ hair }) => [
    shaved('#2a2022', 0.2, '', 0.3),
    hairy(
      hair,
      several(
        7, k => spike([k * 51, 82], 0.2 + (k % 2) * 0.05, 0.045, [Math.sin(k * 0.9) * 0.55, 0, Math.cos(k * 0.9) * 0.55]),
      ),
    ),
    metal('#ffc533', place(hoop(0.055, 0.018), { turnDeg: [90, 0, 0], at: [0, 0.3, 0] })),
  ],
  frosted: ({ hair }) => streaked(
    tipped(0.045, 0.11, hair, '#fff2c4'), scalp(), spikes(36, 0.11, 0.042, [0, 0.5, 0.2], raised(hat, 8)),
  ),
  // Calls `spike` itself because `spikes` would vary the lengths from 0.85 to 1.15 times.
  liberty: ({ hair }) => [
    shaved('#2a2022', 0.2, '', 0.6),
    streaked(
      tipped(0.05, 0.34, darker(hair, 0.35), hair, '#f2ff7a'),
      spread(13, raised(hat, 14)).map(spot => spike(spot, 0.35, 0.055, [0, 0.05, 0.02])),
    ),
  ],
  blaze: ({ main, second, accent }) => [
    hairy(main, scalp()),
    burning(
      tipped(0.02, 0.3, main, '#d6200f', second, accent), spikes(20, 0.16, 0.1, [0, 1.1, -0.3], raised(hat, 6)),
      [-26, 0, 26].map(turn => spike([turn, 40], 0.13, 0.07, [0, 1.3, -0.2])),
    ),
  ],
  bedhead: ({ hair }) => [
    hairy(
      hair, scalp(short, 0.04), nape(0.04, 0.1, -30), fringe({ count: 4, end: 13, swept: 24 }),
      [
        [-70, 34], [-50, 56], [-110, 44], [-100, 20], [-120, 68], [20, 72],
      ].map(([turn, up]) => spike([turn, up], 0.17, 0.07, [-0.5, 0.6, 0])),
      strand(0.022, at(60, 70, 0), [0.12, 0.42, 0], [0.2, 0.45, 0], [0.23, 0.38, 0]),
    ),
    on([30, 46, 0.085], moved({ turnDeg: [0, 0, -40] }, cloth(snow, puffyLeaf(0.14)))),
  ],
  electric: ({ hair, main }) => [
    streaked(tipped(0, 0.16, '#ffc21f', hair, '#fffbd0'), scalp(), spikes(24, 0.22, 0.078, [0, 0.35, 0], raised(hat, 6))),
    [[-84, 20], [-70, 62], [70, 60], [84, 18]].map(([turn, up]) => upon([turn, up, 0.09], 1, lit(main, bolt(0.22)))),
  ],
  // Icicles grow toward the crown, from 0.17 at `up` 0 to 0.31 at 90, plus up to 0.06 by index.
  // They tilt only 0.6 of the way outwards: at `up` 40 that is 30 degrees, not 50. The profile
  // ends at -0.02 to sink the foot into the cap.
  icicles: ({ hair }) => [
    hairy(lighter(hair, 0.5), scalp()),
    gloss(
      tipped(0, 0.3, '#2a7fe0', hair, snow),
      spread(24, raised(hat, 8)).map(
        ([turn, up], k) => place(
          turnedFromTop([[0, 0.17 + (up / 90) * 0.14 + (k % 3) * 0.03], [0.05, 0.07], [0.04, -0.02]], { sides: 5, creaseDeg: 10 }),
          { at: at(turn, up, 0), turnDeg: [(90 - up) * 0.6, turn, 0] },
        )
      ),
    ),
    [[-36, 31], [30, 33]].map(([turn, up]) => on([turn, up, 0.05], lit(snow, puffyStar(0.04, { points: 6, inner: 0.4 })))),
  ],
} satisfies Record<string, Design>;
