// Beards and moustaches. They leave the mouth free, however wide it opens.
import type { Hairline } from '../../figure/body/hair.ts';
import { place } from '../../tools/mesh.ts';
import { several } from '../../tools/several.ts';
import { bell, step } from '../../tools/sheet.ts';
import { puffyStar } from '../../tools/solids/flat.ts';
import { hoop, horn } from '../../tools/solids/long.ts';
import { blob } from '../../tools/solids/round.ts';
import { bothSides, draped, plait, sleek, strand, tress } from '../hair/strands.ts';
import { at, on, patch } from '../head/surfaces.ts';
import { fleece, gem } from '../head/trinkets.ts';
import { glass, gloss, hairy, headParts, lit, metal, paired, snow, steel, type Wear } from '../wear.ts';

/**
 * Pairs of turn and up in degrees, from the middle of the face to the ear. At each turn this line
 * must stay above `jawLine`: at 40 it is near -34 against -76.
 */
const cheekLine: Hairline = [[0, -49], [16, -48], [27, -41], [38, -35], [56, -28], [67, -12], [74, -4], [82, -6]]; // biome-ignore format: a table
const jawLine: Hairline = [[0, -82], [40, -76], [66, -58], [82, -30]]; // biome-ignore format: a table

/** From ear to ear; `chin` is how much fuller it is there. */
const jaw = (lift: number, chin = 0) =>
  sleek(
    patch({
      top: cheekLine,
      bottom: jawLine,
      turns: [-82, 82],
      columns: 24,
      rows: 5,
      // Cheeks get 0.45 of the lift and everything below -50 the whole of it, so the beard thins
      // towards its upper edge. The chin's extra peaks straight ahead at -62.
      lift: (turn, up) =>
        lift * (0.45 + 0.55 * step(-10, -50, up)) + chin * bell(turn, 42) * bell(up + 62, 13),
    }),
  );

/**
 * Each half starts at a turn of -2, past the middle, so that the two overlap under the nose
 * without a gap. `reach` has to stay above about 13, or the third point falls behind the second,
 * at 9.
 */
const moustache = (wide: number, reach = 27, end = -34) =>
  bothSides(
    tress(
      { wide, thick: wide * 0.7, fullest: 0.4 },
      [-2, -29, 0.008],
      [9, -30, 0.014],
      [reach * 0.7, -31, 0.012],
      [reach, end, 0.014],
    ),
  );

/** Locks that hang from the jaw, the middle ones `long` metres under the head's middle. */
const hanging = (count: number, aside: number, long: number, wide: number, blunt = 0) =>
  draped(
    several(count, (_, share) => {
      // Runs from -1 at one edge to 1 at the other, so its square is 0 in the middle and treats
      // both sides alike.
      const side = share * 2 - 1;
      const [x, y, z] = at(side * aside, -56 + side ** 2 * 10, 0.035);
      // Outer locks end higher: with a `long` of 0.42 the middle reaches -0.42 and the edges about
      // -0.31. This holds only while `long` is above 0.26.
      const end = -long + side ** 2 * (long - 0.26) * 0.7;
      // The root starts 0.004 under the skin, so no gap shows there. Further down, the lock is
      // kept at least 0.19 forward and drawn in towards the middle.
      return strand(
        { wide, thick: wide * 0.62, blunt },
        at(side * aside, -47 + side ** 2 * 14, -0.004),
        [x, y, z + 0.01],
        [x * 0.9, (y + end) / 2, Math.max(z, 0.17) + 0.02],
        [x * 0.6, end, 0.21],
      );
    }),
  );

// biome-ignore format: a table
const beards = {
  // The plait, its ring and the loose tail follow one another downwards at -0.45, -0.495 and -0.49
  // to -0.58, so a longer plait means moving all three.
  viking: hair => [
    hairy(hair, jaw(0.034, 0.03), moustache(0.026, 34, -46)),
    paired(
      hairy(hair, plait([[0.07, -0.27, 0.19], [0.075, -0.36, 0.2], [0.075, -0.45, 0.205]], 0.052, 5)),
      metal(steel, draped(place(hoop(0.026, 0.013), { turnDeg: [90, 0, 0], at: [0.075, -0.495, 0.205] }))),
      hairy(hair, draped(sleek(horn([[0.075, -0.49, 0.205], [0.075, -0.58, 0.21]], [0.02, 0.032, 0])))),
    ),
  ],
  goatee: hair => hairy(hair, hanging(3, 12, 0.34, 0.036), moustache(0.013, 22, -33)),
  full: hair => hairy(hair, jaw(0.04, 0.04), moustache(0.025, 31, -40)),
  // The turn climbs to 39 and then comes back to 29 while the height rises and dips again, which
  // rolls the tip into a curl.
  handlebar: hair => hairy(
    hair,
    sleek(
      bothSides(
        horn([
            at(0, -29, 0.01), at(14, -32, 0.018), at(30, -30, 0.024), at(39, -21, 0.03), at(33, -15, 0.03),
            at(29, -20, 0.03),
          ], [0.012, 0.027, 0.017, 0.011, 0.007, 0.003])
      )
    ),
  ),
  // Three small tufts stand off the main lock, each starting 8 degrees nearer the middle and 9
  // lower than the one before.
  sideburns: hair => hairy(
    hair,
    bothSides(
      tress(
        { wide: 0.066, thick: 0.03, fullest: 0.7, blunt: 1 }, [74, 8, 0], [70, -16, 0.012], [58, -33, 0.014],
        [38, -42, 0.008],
      ),
      [0, 1, 2].map(
        k => tress(0.03, [66 - k * 8, -18 - k * 9, 0.01], [70 - k * 7, -28 - k * 8, 0.03], [74 - k * 7, -33 - k * 8, 0.06])
      ),
    ),
  ),
  moustache: hair => hairy(hair, moustache(0.025, 31, -31)),
  pencil: hair => hairy(
    hair,
    bothSides(
      tress(
        { wide: 0.008, thick: 0.005, fullest: 0.25 }, [2, -29.5, 0.004], [14, -31, 0.005], [26, -30, 0.005],
        [34, -25, 0.008],
      )
    ),
  ),
  short: hair => hairy(hair, jaw(0.013, 0.006), moustache(0.014, 29, -39)),
  // The path goes out to a turn of 29 before it drops, so it passes beside the mouth.
  horseshoe: hair => hairy(
    hair,
    bothSides(
      tress(
        { wide: 0.026, thick: 0.018, blunt: 1, fullest: 0.5 }, [-4, -29, 0.008], [16, -30, 0.012], [29, -38, 0.01],
        [33, -52, 0.008], [38, -66, 0.008],
      )
    ),
  ),
  lumberjack: hair => hairy(hair, jaw(0.045, 0.02), hanging(7, 58, 0.42, 0.066, 1), moustache(0.03, 36, -36)),
  // With a length of 0.66 the middle lock reaches -0.66 and the outer ones only -0.38, which gives
  // the beard its point.
  sage: hair => hairy(
    hair, jaw(0.02), hanging(5, 36, 0.66, 0.058),
    draped(bothSides(strand(0.022, at(0, -29, 0.01), at(20, -32, 0.022), [0.15, -0.25, 0.22], [0.15, -0.42, 0.23]))),
  ),
  soulPatch: hair => hairy(
    hair, tress({ wide: 0.05, thick: 0.03, fullest: 0.35 }, [0, -44, 0], [0, -56, 0.016], [0, -68, 0.03], [0, -72, 0.06]),
    bothSides(
      tress({ wide: 0.04, thick: 0.024, fullest: 0.35 }, [8, -44, 0], [12, -54, 0.01], [8, -66, 0.022], [5, -70, 0.042]),
      tress({ wide: 0.028, thick: 0.018, fullest: 0.35 }, [17, -45, 0], [22, -53, 0.006], [19, -63, 0.014]),
    ),
  ),
  // The colour given as `hair` goes to metal here, for the beard and moustache alike.
  golden: hair => [
    metal(
      hair, jaw(0.03, 0.02), hanging(5, 44, 0.46, 0.06),
      bothSides(
        horn([at(0, -29, 0.01), at(16, -32, 0.022), at(34, -31, 0.04), at(44, -20, 0.05)], [0.014, 0.028, 0.018, 0])
      ),
    ),
    on([0, -55, 0.092], gem('#e5233f', 0.022)),
    [[-44, -42], [36, -48]].map(([turn, up]) => on([turn, up, 0.085], lit('#fffbe0', puffyStar(0.036, { points: 4, inner: 0.3 })))),
  ],
  // A glossy layer covers the jaw first, so gaps between the bubbles show foam instead of skin.
  bubbles: hair => [
    gloss(hair, jaw(0.02)),
    paired(
      fleece(
        [[72, -14], [64, -30], [50, -38], [36, -46], [20, -56], [66, -48], [44, -60]], 0.022, 0.046,
        mesh => gloss(hair, mesh), 9,
      ),
      gloss(snow, blob(at(12, -30, 0.014), 0.024), blob(at(24, -31, 0.012), 0.019)),
    ),
    gloss(
      snow, blob([0, -0.27, 0.18], 0.06), blob([0.05, -0.33, 0.19], 0.045), blob([-0.04, -0.35, 0.19], 0.052),
      blob([0.01, -0.41, 0.2], 0.032),
    ),
    glass('#8fd8ff', blob(at(-52, -32, 0.085), 0.04), blob(at(40, -44, 0.085), 0.034), blob([-0.09, -0.3, 0.22], 0.036)),
  ],
} satisfies Record<string, (hair: string) => Wear>;

/**
 * `satisfies` keeps the exact keys of `beards`, so a beard added there can be named as a `cut` at
 * once, and a wrong name fails the type check.
 */
export type BeardLook = { cut: keyof typeof beards; hair: string };

/**
 * Builds only the chosen beard, in the given colour, and waits for its parts.
 */
export const beardItem = async ({ cut, hair }: BeardLook) => ({
  parts: await headParts('beard', beards[cut](hair)),
});
