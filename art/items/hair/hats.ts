// Hats with a brim or a point.
import { lighter } from '../../tools/colour.ts';
import { bend, place, type Vec3 } from '../../tools/mesh.ts';
import { line, rect, times } from '../../tools/pen/marks.ts';
import { puffyStar } from '../../tools/solids/flat.ts';
import { horn, loop, plume, rod } from '../../tools/solids/long.ts';
import { circle, symmetric } from '../../tools/solids/outlines.ts';
import { blob, brick, levelHoop, smoothFromTop, turnedFromTop } from '../../tools/solids/round.ts';
import { brim } from '../head/brim.ts';
import { band, raised } from '../head/surfaces.ts';
import { bow, flower, gem, ringed } from '../head/trinkets.ts';
import { cloth, darker, gloss, gold, lit, metal, moved, paired, printed, snow, soot } from '../wear.ts';
import type { Design } from './design.ts';
import { browLine, cosine, donned, hatBand, hatOn, roundCrown, sine, tapered } from './hatter.ts';
import { longUnderHat } from './strands.ts';

/** A crown with a dent along its top, pinched in front. */
const dented = (high: number) =>
  bend(smoothFromTop([[0, high], [0.15, high], [0.235, high * 0.75], [0.28, 0]]), ([x, y, z]) => [
    x * (1 - Math.max(0, z) * y * 4),
    y - 0.07 * Math.exp(-((x / 0.08) ** 2)) * (y / high) ** 3,
    z,
  ]); // biome-ignore format: a table

export const zigzag = (colour: string, width: number, y: number, swing: number) =>
  line(colour, width, `M-180 ${y}${`l7.5 ${swing}l7.5 ${-swing}`.repeat(24)}`);

/**
 * The lines lie 6 apart from y -80 to 43 * 6 - 80 = 178, each crossing the full width from -180 to
 * 180.
 */
const weave = (colour: string) => times(44, k => line(darker(colour, 0.16), 1.6, `M-180 ${k * 6 - 80}H180`));
const buckle = (where: Vec3) =>
  metal(gold, place(loop(circle(0.055, { corners: 4 }), 0.011), { at: where, turnDeg: [-6, 0, 45] }));

// biome-ignore format: a table
export const hats = {
  // The brim starts 0.025 up and falls to 0.025 - 0.06 = -0.035 at its edge. The flower's -20
  // degree turn matches its place, x -0.09 against z 0.245, so it faces straight outwards.
  bucketHat: ({ hair, main, second }) => hatOn(
    hair,
    cloth(main, turnedFromTop(tapered(0.23, 0.235)), brim({ reach: 0.39, rise: (_, out) => 0.025 - out * 0.06 })),
    cloth(second, hatBand(0.02, 0.075, 0.284, 0.274)),
    moved({ at: [-0.09, 0.14, 0.245], turnDeg: [-10, -20, 0] }, flower(snow, second, 0.055)),
  ),
  // Squaring the sine lifts both sides of the brim alike, by 0.06 at the edge, and leaves front
  // and back level. The band narrows with the waisted crown and stays about 0.006 to 0.008 outside
  // it.
  topHat: ({ hair, main, second }) => hatOn(
    hair,
    gloss(
      main, turnedFromTop([[0, 0.46], [0.285, 0.46], [0.29, 0.44], [0.25, 0.2], [0.272, 0]]),
      brim({ reach: 0.39, rise: (turn, out) => out ** 2 * 0.06 * sine(turn) ** 2 }),
    ),
    cloth(second, hatBand(0.01, 0.11, 0.279, 0.266)),
  ),
  // The power of 2.5 keeps the brim nearly flat before it sweeps up: about 0.023 halfway out and
  // 0.13 at the edge. The bobbles at z 0.6 and y 0.1 belong to that edge, so they must follow any
  // change of reach or rise. Their even count keeps the two colours alternating.
  sombrero: ({ hair, main, second, accent }) => hatOn(
    hair,
    printed(
      main,
      [
        zigzag(second, 5, -16, 9), rect(accent, -180, -30, 360, 6), zigzag(second, 9, 140, 14),
        rect(accent, -180, 166, 360, 14),
      ],
      smoothFromTop([[0, 0.46], [0.1, 0.42], [0.2, 0.22], [0.28, 0]]), brim({ reach: 0.6, rise: (_, out) => out ** 2.5 * 0.13 }),
    ),
    ringed(14, k => cloth(k % 2 ? second : accent, blob([0, 0.1, 0.6], 0.026))),
  ),
  // donned takes only the hat's pieces, so the hair is added beside it. Five waves round the brim
  // take its edge between -0.038 and 0.018; a whole number of waves is needed for the ends to meet
  // at the back.
  strawHat: ({ hair, main, second }) => [
    longUnderHat(hair),
    donned(
      printed(
        main, weave(main), roundCrown(0.24),
        brim({ reach: 0.52, rise: (turn, out) => 0.01 + out ** 2 * (0.028 * sine(turn * 5) - 0.02) }),
      ),
      cloth(second, hatBand(0.015, 0.08, 0.287, 0.274)),
      moved({ at: [-0.2, 0.08, 0.23], turnDeg: [-8, -42, 0] }, bow(second, 0.09)),
    ),
  ],
  // The brim dips to -0.015 at the front edge and rises to 0.075 at the back. The dent takes 0.07
  // off the crown's top along x 0, so a height of 0.31 leaves 0.24 there.
  feltHat: ({ hair, main, second }) => hatOn(
    hair,
    cloth(main, dented(0.31), brim({ reach: 0.41, rise: (turn, out) => 0.01 + out ** 2 * (0.02 - 0.045 * cosine(turn)) })),
    cloth(soot, hatBand(0.015, 0.08, 0.286, 0.275)),
    cloth(second, plume([[-0.28, 0.04, 0.06], [-0.285, 0.16, 0.02], [-0.28, 0.26, -0.06]], 0.035, { facing: [1, 0, 0] })),
  ),
  // Six seams stand 60 apart from -150 to 150, which leaves the same 60 across the join at 180.
  // The brim reaches 0.43 in front and behind but 0.39 at the sides.
  safariHat: ({ hair, main }) => hatOn(
    hair,
    printed(
      main, times(6, k => line(darker(main, 0.2), 1.6, `M${k * 60 - 150} -70V180`)), roundCrown(0.29, 0.29),
      brim({ reach: turn => 0.39 + 0.04 * cosine(turn) ** 2, rise: (_, out) => 0.03 - out * 0.065 }),
    ),
    cloth(main, blob([0, 0.29, 0], [0.045, 0.025, 0.045])),
    cloth('#6a4420', hatBand(0.025, 0.06, 0.296, 0.29)),
    metal(gold, blob([0, 0.1, 0.275], [0.035, 0.035, 0.012])),
  ),
  cowboyHat: ({ hair, main, accent }) => hatOn(
    hair,
    cloth(
      main, dented(0.35),
      brim({
          reach: turn => 0.47 + 0.03 * sine(turn) ** 2,
          // At the edge the sides curl up to 0.01 + 0.19 - 0.02 = 0.18, while front and back dip
          // to -0.01.
          rise: (turn, out) => 0.01 + out ** 2 * (0.19 * sine(turn) ** 2 - 0.02),
        }),
    ),
    cloth(accent, hatBand(0.015, 0.07, 0.286, 0.278)),
    metal(gold, place(puffyStar(0.06), { at: [0, 0.11, 0.277], turnDeg: [-8, 0, 0] })),
  ),
  // Only one side of the brim is pinned up. Math.max cuts off the negative sines before squaring,
  // which would otherwise raise both sides. The edge reaches 0.28 at 90 degrees and stays at 0 on
  // the other side, where the plumes lie.
  musketeerHat: ({ hair, main, second, accent }) => [
    longUnderHat(hair),
    donned(
      cloth(
        main, turnedFromTop(tapered(0.24, 0.22)),
        brim({ reach: 0.5, rise: (turn, out) => 0.01 + out ** 2 * (Math.max(0, sine(turn)) ** 2 * 0.28 - 0.01) }),
      ),
      cloth(accent, hatBand(0.01, 0.07, 0.286, 0.272)), buckle([0, 0.06, 0.29]),
      cloth(
        second,
        plume([[-0.14, 0.06, 0.24], [-0.26, 0.28, 0.1], [-0.32, 0.38, -0.14], [-0.42, 0.22, -0.42]], 0.095, { facing: [1, 0.3, 0.6] }),
      ),
      cloth('#e5333f', plume([[-0.16, 0.05, 0.24], [-0.34, 0.15, 0.1], [-0.5, 0.14, -0.12]], 0.06, { facing: [0.4, 0.6, 1] })),
    ),
  ],
  pirateHat: ({ hair, main, second, accent }) => {
    // The first five points trace the hat's top edge, from the peak at 0.36 out to the corner at x
    // 0.5. The gold trim is mirrored from them, and the shift by 5 of 9 makes its path run from
    // corner to corner instead of starting at the peak.
    const half: [number, number][] = [
      [0, 0.36], [0.13, 0.335], [0.24, 0.23], [0.36, 0.15], [0.5, 0.11], [0.47, 0.03], [0.3, 0], [0, 0],
    ];
    // One upturned side of the brim, bowed out by z in the middle and by nothing at x 0.5 and
    // -0.5, so the front and back walls meet at the corners. At the middle the lift of 0.18 plus
    // the radius of 0.18 gives 0.36, the trim's peak. The trim repeats this bow formula, so both
    // must change together.
    const wall = (z: number) => bend(
      horn([-0.5, -0.36, -0.24, -0.12, 0, 0.12, 0.24, 0.36, 0.5].map((x): Vec3 => [x, 0, 0]), [0.04, 0.08, 0.125, 0.17, 0.18, 0.17, 0.125, 0.08, 0.04], { steps: 2, flat: 0.14, sides: 8 }),
      ([x, y, depth]) => [x, y + 0.06 + 0.12 * Math.exp(-((x / 0.34) ** 2)), depth + z * (1 - (x / 0.5) ** 2)],
    );
    // The skull stands at z 0.328 to clear the wall, whose surface comes to about 0.3 + 0.18 *
    // 0.14 = 0.325. One slanting bone and one eye are enough, as paired mirrors them into a cross
    // and a pair.
    return [
      longUnderHat(hair),
      cloth(main, band(raised(browLine, -4), 14, 0.046)),
      donned(
        cloth(second, roundCrown(0.26), wall(0.3), wall(-0.3)),
        metal(
          accent,
          horn(symmetric(...half.slice(0, 5)).map((_, k, all) => all[(k + 5) % 9]).map(
              ([x, y]): Vec3 => [x, y, 0.3 * (1 - (x / 0.5) ** 2)]
            ), [0.016], { sides: 5, steps: 2 }),
        ),
        moved(
          { at: [0, 0.19, 0.328] },
          cloth(snow, blob([0, 0.025, 0], [0.058, 0.055, 0.024]), brick([0, -0.035, 0], [0.055, 0.04, 0.03])),
          paired(
            cloth(snow, rod([-0.11, -0.085, -0.008], [0.11, 0.03, -0.012], 0.012)),
            cloth(soot, blob([0.023, 0.018, 0.018], 0.016)),
          ),
        ),
      ),
    ];
  },
  // Each star on the cone is given as bearing, height and distance from the axis. The distance
  // shrinks with height, 0.225 at 0.17 but 0.15 at 0.38, because the cone narrows; a wrong one
  // leaves the star floating or buried. The same bearing turns the star to face outwards.
  wizardHat: ({ hair, main, second, accent }) => [
    longUnderHat(hair),
    donned(
      cloth(
        main,
        horn([[0, 0, 0], [0, 0.24, -0.01], [-0.03, 0.48, -0.04], [-0.16, 0.62, -0.06], [-0.3, 0.56, -0.04]], [0.28, 0.195, 0.1, 0.05, 0.006], { sides: 14 }),
        brim({ reach: 0.52, rise: (turn, out) => 0.01 + out ** 2 * 0.035 * cosine(turn * 3) }),
      ),
      cloth(second, hatBand(0.01, 0.09, 0.288, 0.264)), buckle([0, 0.055, 0.285]),
      lit(
        accent, place(puffyStar(0.06), { at: [-0.33, 0.51, -0.04] }),
        [[-40, 0.19, 0.218], [18, 0.3, 0.165], [-44, 0.38, 0.15], [60, 0.17, 0.225]].map(
          ([turn, y, far]) => place(
            puffyStar(0.042), { at: [sine(turn) * far, y, cosine(turn) * far - 0.008], turnDeg: [-20, turn, 0] },
          )
        ),
      ),
    ),
  ],
  // The 24 pleats are 15 apart and stop at 165, since one at 180 would repeat the one at -180. The
  // six puffs have centres 0.2 apart and are 0.14 to each side, so they overlap into one soft
  // ring, and the middle blob fills the hole.
  chefHat: ({ hair, main, accent }) => hatOn(
    hair,
    printed(
      main, [times(24, k => line('#dcdce6', 1.6, `M${k * 15 - 180} -60V0`)), rect(accent, -180, -10, 360, 4)],
      turnedFromTop(tapered(0.26, 0.26, 0.278)),
    ),
    cloth(main, blob([0, 0.39, 0], [0.2, 0.15, 0.2])),
    ringed(6, () => cloth(main, blob([0, 0.33, 0.2], [0.14, 0.125, 0.135]))),
  ),
  // Each of the three tiers is two hoops tilted 11 degrees opposite ways so that they cross, with
  // radii 0.028 apart to keep them from coinciding. The middle tier is widest, 0.251 and 0.279,
  // and the top one 0.204 and 0.232. The gem's z of 0.345 suits the outermost cloth, 0.279 + 0.068
  // = 0.347. The dark crown beneath shows between the folds.
  turban: ({ main, second, accent }) => donned(
    cloth(darker(main, 0.2), place(roundCrown(0.36, 0.275), { at: [0, -0.03, 0] })),
    [0, 1, 2].map(
      k => [-1, 1].map(
        side => cloth(
          k === 1 && side > 0 ? second : lighter(main, k * 0.08),
          place(
            levelHoop(0.262 + (k % 2) * 0.025 - k * 0.022 + side * 0.014, 0.068),
            { at: [0, 0.035 + k * 0.105, 0], turnDeg: [0, 0, side * 11] },
          ),
        )
      )
    ),
    moved({ at: [0, 0.12, 0.345] }, gem('#f0285a', 0.048, accent)),
    cloth(snow, plume([[0, 0.16, 0.335], [0, 0.36, 0.33], [0, 0.52, 0.22]], 0.06)),
    metal(accent, turnedFromTop([[0, 0.5], [0.03, 0.42], [0.08, 0.36], [0.06, 0.3]], { sides: 8 })),
  ),
} satisfies Record<string, Design>;
