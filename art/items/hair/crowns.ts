// Crowns, wreaths and headdresses, most of them over a head of hair.
import { hairlines } from '../../figure/body/hair.ts';
import { lighter } from '../../tools/colour.ts';
import { place, type Vec3 } from '../../tools/mesh.ts';
import { rect, times } from '../../tools/pen/marks.ts';
import { several } from '../../tools/several.ts';
import { step } from '../../tools/sheet.ts';
import { cushion, puffyLeaf, puffyStar } from '../../tools/solids/flat.ts';
import { horn, plume, rod } from '../../tools/solids/long.ts';
import { circle } from '../../tools/solids/outlines.ts';
import { blob, turnedFromTop } from '../../tools/solids/round.ts';
import { at, band, dome, heightOf, on, patch, raised, roll, upon } from '../head/surfaces.ts';
import { ear, fanned, flower, gem, ringed, tassel } from '../head/trinkets.ts';
import {
  along,
  burning,
  cloth,
  gloss,
  gold,
  hairy,
  lit,
  metal,
  moved,
  paired,
  printed,
  snow,
  soot,
} from '../wear.ts';
import type { Design } from './design.ts';
import { browLine, cuff, hatOn, roundCrown } from './hatter.ts';
import { antler } from './masks.ts';
import { combedBack, curls, draped, fall, fringe, scalp, shortHair, spikes } from './strands.ts';

/** A pheasant's tail feather, ringed light and dark. */
const longFeather = (colour: string, rings: string) =>
  paired(cloth(([, y]) => (Math.floor(y * 15) % 2 ? colour : rings), horn([[0.05, 0.3, 0.08], [0.12, 0.55, 0.04], [0.3, 0.72, -0.04], [0.52, 0.62, -0.1], [0.6, 0.4, -0.1]], [0.012, 0.028, 0.026, 0.004], { sides: 4, steps: 4, flat: 0.4 }))); // biome-ignore format: a table

// biome-ignore format: a table
export const crowns = {
  // The count of 8 in the ring has to stay even, because the stones take their colour from k % 2,
  // and an odd count would put two alike side by side. Ball and star are sized to join: the ball
  // at 0.37 reaches up to 0.418, and the star round 0.45 comes down to about 0.39.
  royalCrown: ({ hair, main, second, accent }) => hatOn(
    hair,
    cloth(main, roundCrown(0.32, 0.26)),
    printed(second, times(12, k => rect(soot, k * 30 - 167, -9, 3, 7)), cuff(0.07, 0.315)),
    metal(
      accent, turnedFromTop([[0.26, 0.14], [0.292, 0.14], [0.28, 0.06]], { sides: 16 }), blob([0, 0.37, 0], 0.048),
      place(puffyStar(0.06, { points: 4, inner: 0.45 }), { at: [0, 0.45, 0] }),
    ),
    ringed(
      8,
      k => [
        metal(
          accent,
          place(cushion([[-0.105, 0], [0.105, 0], [0, 0.19]], 0.016), { at: [0, 0.125, 0.275], turnDeg: [12, 0, 0] }),
        ),
        gloss(snow, blob([0, 0.315, 0.316], 0.016)),
        gloss(k % 2 ? '#1f8fe8' : '#e5233f', place(cushion(circle(0.026, { corners: 4, high: 0.036 }), 0.02, { creaseDeg: 10 }), { at: [0, 0.135, 0.293] })),
      ],
    ),
  ),
  // Band and ice spikes are both measured from browLine, so the spikes follow the band where the
  // brow line rises or dips. The colour function wraps the spikes after they are placed, so it
  // reads height on the head: its share is 0 at y 0.1 and 1 at y 0.52.
  iceCrown: ({ main, second, accent }) => [
    hairy(
      second, scalp(hairlines.long, 0.03, 0.025, false), fall({ end: 0.36, count: 7, blunt: 0, flare: 0.04, lift: 0.036 }),
    ),
    metal(main, band(raised(browLine, 3), 11, 0.086)),
    several(
      11,
      (k, share) => {
        // Spikes shrink by 0.0016 for each degree away from the front, and even ones lose 0.1
        // more. The middle one (k 5, turn 0) is 0.42 high, while an even one at 130 degrees is
        // 0.42 - 0.208 - 0.1 = 0.112. That barely clears the profile's shoulder at 0.1, so a wider
        // sweep or a steeper loss would turn the tip inside out.
        const turn = share * 260 - 130;
        return gloss(
          ([, y]) => along([accent, main, second], (y - 0.1) / 0.42),
          place(
            turnedFromTop([[0, 0.42 - Math.abs(turn) * 0.0016 - (k % 2 ? 0 : 0.1)], [0.05, 0.1], [0.03, 0]], { sides: 4, creaseDeg: 10 }),
            { at: at(turn, heightOf(browLine, turn) + 10, 0.055), turnDeg: [9, turn, 0] },
          ),
        );
      },
    ),
    on([0, 38, 0.1], lit(second, puffyStar(0.075, { points: 6, inner: 0.36 })), gem(accent, 0.022, second)),
  ],
  // The stem runs from 14 to 346 degrees, which leaves 28 degrees open at the brow. Leaves are set
  // out for one side and mirrored by paired.
  laurelWreath: ({ hair, accent }) => [
    curls(mesh => hairy(hair, mesh), 34, 0.006, 0.066),
    metal(accent, roll(raised(browLine, 8), 0.065, 0.009, [14, 346])),
    paired(
      several(
        8,
        k => {
          // Leaves go from 22 degrees (k 0) to 155 (k 7), so the first sits 8 degrees past the
          // stem's open end. Changing the count or the 19 degree step moves the last leaf towards
          // 180, where it would run into its mirror image.
          const turn = 22 + k * 19;
          return on(
            [turn, heightOf(browLine, turn) + 8, 0.075],
            [48, 124].map(lean => metal(accent, place(puffyLeaf(0.115, 0.03), { turnDeg: [12, 0, lean] }))),
          );
        },
      )
    ),
  ],
  // The circlet is drawn as one half, from the back at 180 degrees round to the brow, where it
  // curls up and outwards. Its first point must stay at 180 so that the mirrored half meets it
  // there. longFeather already pairs itself, which is why it stands outside the paired call.
  monkeyCrown: ({ main, second, accent }) => [
    hairy(accent, scalp(hairlines.short, 0.03, 0.02), spikes(8, 0.09, 0.07, [0, 0, -0.3], raised(browLine, 24))),
    paired(
      hairy(
        accent, [4, -14, -30].map(up => horn([at(68, up, -0.01), at(76, up - 10, 0.08)], [0.04, 0.04, 0], { sides: 5 })),
      ),
      metal(
        main,
        horn([
            at(180, -2, 0.034), at(130, 6, 0.036), at(90, 18, 0.036), at(45, 28, 0.034), at(10, 29, 0.034), at(7, 40, 0.05),
            at(20, 43, 0.055), at(21, 36, 0.055),
          ], [0.018], { sides: 5, steps: 2 }),
      ),
    ),
    metal(main, place(turnedFromTop([[0, 0.14], [0.07, 0.12], [0.1, 0.06], [0.075, 0]], { sides: 8 }), { at: [0, 0.29, 0.04] })),
    cloth(second, blob([0, 0.42, 0.13], 0.045)), longFeather(second, main),
  ],
  // Each plume, with its ball and pearl, is built upright, then spread by fanned, and only then
  // tipped back as a whole by moved. With 9 plumes the first and last are both even, so the
  // alternating colours mirror about the middle one. The pearls skip the front, where the gem
  // sits.
  operaCrown: ({ main, second, accent }) => [
    hairy(soot, scalp(hairlines.long, 0.02, 0.02)),
    gloss(main, dome(browLine, 0.05)),
    metal(accent, roll(browLine, 0.05, 0.016)),
    moved(
      { at: [0, 0.06, 0.05], turnDeg: [-8, 0, 0] },
      fanned(
        9, -80, 80,
        k => [
          gloss(k % 2 ? lighter(main, 0.3) : main, place(puffyLeaf(0.24, 0.07), { at: [0, 0.21, 0] })),
          cloth(k % 2 ? accent : second, blob([0, 0.46, 0], 0.042)),
          gloss(snow, blob([0, 0.35, 0.026], 0.016)),
        ],
      ),
    ),
    [-50, -25, 25, 50].map(turn => gloss(snow, blob(at(turn, 36, 0.06), 0.024))),
    on([0, 42, 0.06], gem(second, 0.04, accent)),
    paired(metal(accent, rod([0.28, 0.08, 0.03], [0.42, 0.05, 0.03], 0.012)), tassel(second, [0.41, 0.05, 0.03], 0.3)),
  ],
  // Plume tips stand at 0.58 less 0.025 for each place from the middle and 0.07 more for odd ones:
  // 0.58 at k 4, 0.485 at k 3 and 0.48 at k 0. Colour runs by y / 0.5, so the tallest plume asks
  // along for a share of 1.16, beyond the end of its list.
  phoenixCrest: ({ main, second, accent }) => [
    hairy(main, scalp(), combedBack(0.03).slice(1)),
    metal(
      gold, band(raised(browLine, 2), 8, 0.05),
      horn([[0, 0.2, 0.2], [0, 0.3, 0.27], [0, 0.36, 0.26], [0, 0.36, 0.33], [0, 0.32, 0.39]], [0.055, 0.035, 0.042, 0.025, 0], { facing: [1, 0, 0], steps: 2 }),
    ),
    paired(lit('#2ad6ff', blob([0.034, 0.37, 0.29], 0.011))),
    moved(
      { at: [0, 0.14, 0.08], turnDeg: [-18, 0, 0] },
      fanned(
        9, -84, 84,
        (k, share) => burning(
          ([, y]) => along([main, main, second, accent], y / 0.5),
          plume([[0, 0.1, 0], [0, 0.34, 0.01], [(share - 0.5) * 0.14, 0.58 - Math.abs(k - 4) * 0.025 - (k % 2) * 0.07, -0.08]], 0.07),
        ),
      ),
    ),
  ],
  // The lappets are six short pieces end to end. Each starts where the one before stopped: piece 0
  // ends at y -0.215, which is -0.16 - 0.055, the start of piece 1. The per-piece step and the gap
  // between the two points must therefore change together in x, y and z, or the strip breaks up.
  pharaohHeaddress: ({ second, accent }) => [
    printed(
      accent, times(14, k => rect(second, -180, k * 12 - 84, 360, 6)),
      patch(
        {
          bottom: [[0, 27], [45, 24], [58, 10], [66, -40], [90, -52], [180, -52]],
          // The cloth flares beside the face. The bell curve peaks at 92 degrees on either side,
          // lifting by up to 0.04 + 0.17 = 0.21, drops to about 0.10 at 66 degrees, and is
          // practically gone at the front and back, leaving the plain 0.04. The step edges run
          // from high to low, so the flare belongs to the lower part.
          lift: (turn, up) => 0.04 + 0.17 * Math.exp(-(((Math.abs(turn) - 92) / 26) ** 2)) * step(75, -25, up), columns: 36,
          rows: 7,
        }
      ),
    ),
    paired(
      several(
        6,
        k => cloth(
          k % 2 ? second : accent,
          draped(
            horn([
                [0.23 - k * 0.014, -0.16 - k * 0.055, 0.1 + k * 0.018],
                [0.216 - k * 0.014, -0.215 - k * 0.055, 0.118 + k * 0.018],
              ], [0.066 - k * 0.002], { flat: 0.35, sides: 6 })
          ),
        ),
      )
    ),
    metal(
      accent, roll(browLine, 0.04, 0.018, [-62, 62]),
      horn([[0, 0.14, 0.26], [0, 0.22, 0.3], [0, 0.31, 0.28], [0, 0.34, 0.31], [0, 0.32, 0.36]], [0.018, 0.03, 0.048, 0.024, 0.016], { flat: 0.55, steps: 2 }),
    ),
    gloss('#e5233f', blob([0, 0.26, 0.315], 0.016)),
  ],
  // The flatMap slips an extra point at 78 degrees up in before the third, giving the strap five
  // points. Without it the path would go straight from one side at 56 degrees to the other,
  // cutting through the top of the head.
  reindeerAntlers: ({ hair, main, second, accent }) => [
    shortHair(hair),
    paired(
      antler(second, 1.15), upon([84, 26, 0.04], 1.1, ear(main, second, 0.16, 0.06, 0.6)),
      metal(gold, blob([0.41, 0.42, 0.05], 0.036)),
    ),
    cloth(
      accent,
      horn([
          at(-88, 10, 0.04), at(-70, 56, 0.06), at(70, 56, 0.06), at(88, 10, 0.04),
        ].flatMap((point, k): Vec3[] => (k === 2 ? [at(0, 78, 0.066), point] : [point])), [0.018], { sides: 5, steps: 2 }),
    ),
    gloss(accent, blob(at(0, -22, 0.028), 0.046)),
  ],
  // Ears, antlers and the three spots are mirrored, which makes six spots. The flower is worn on
  // one side only, so it stays outside paired, with its leaf set 0.012 behind it.
  fawnEars: ({ main, second, accent }) => [
    hairy(
      main, scalp(hairlines.long, 0.04, 0.03, false), fringe({ count: 4, swept: -10 }),
      fall({ end: 0.2, count: 6, from: 82, blunt: 0.6 }),
    ),
    paired(
      antler('#8a5630', 0.5), upon([82, 28, 0.06], 1.05, ear(main, second, 0.22, 0.075, 0.6)),
      [[24, 46], [44, 38], [40, 56]].map(
        ([turn, up]) => on([turn, up, 0.073], cloth(second, cushion(circle(0.018, { corners: 6 }), 0.008)))
      ),
    ),
    on(
      [-58, 44, 0.1], flower('#ff9fc0', gold, 0.06),
      cloth(accent, place(puffyLeaf(0.12), { turnDeg: [0, 0, 120], at: [0, 0, -0.012] })),
    ),
  ],
} satisfies Record<string, Design>;
