// Caps and other close-fitting things of every day.
import { hairlines } from '../../figure/body/hair.ts';
import { lighter } from '../../tools/colour.ts';
import { bend, origin, place } from '../../tools/mesh.ts';
import { disc, line, path, rect, star, times } from '../../tools/pen/marks.ts';
import { strewn } from '../../tools/pen/strewn.ts';
import { cushion, puffyLeaf, puffyStar } from '../../tools/solids/flat.ts';
import { hoop, horn, plume, rod } from '../../tools/solids/long.ts';
import { circle } from '../../tools/solids/outlines.ts';
import { blob, brick, smoothFromTop, turnedFromTop } from '../../tools/solids/round.ts';
import { at, band, cord, dome, on, patch, raised, roll, upon } from '../head/surfaces.ts';
import { bow, ear, flower, gem, pompom, ringed, tassel } from '../head/trinkets.ts';
import {
  along,
  cloth,
  darker,
  gloss,
  gold,
  hairy,
  metal,
  moved,
  paired,
  printed,
  snow,
  soot,
  streaked,
} from '../wear.ts';
import type { Design } from './design.ts';
import {
  browLine,
  cosine,
  cuff,
  donned,
  flaps,
  hatBand,
  hatOn,
  peak,
  roundCrown,
  sine,
  tapered,
} from './hatter.ts';
import { draped, fall, fringe, longUnderHat, nape, plait, scalp, spikes, underHat } from './strands.ts';

/**
 * Upright stripes that fill the full turn from -180 to 180. Each is drawn half a unit too wide so
 * that no thin line shows between neighbours: eight panels stand 45 apart and are 45.5 wide.
 */
const panels = (count: number, colour: (index: number) => string) =>
  times(count, k => rect(colour(k), -180 + (k * 360) / count, -180, 360 / count + 0.5, 360));
/**
 * Tied behind, to one side. Both tails start at the centre of the knot, which hides their roots,
 * and then part: one ends at height 0.06 and the other at -0.2.
 */
const knot = (colour: string) =>
  cloth(
    colour,
    blob(at(-140, 2, 0.05), 0.045),
    [0.06, -0.07].map(y => plume([at(-140, 2, 0.05), [-0.3, y, -0.28], [-0.4, y * 2 - 0.06, -0.28]], 0.05)),
  );

// biome-ignore format: a table
export const caps = {
  // The front panel spans 44 degrees to each side of the middle, and the star is centred on it.
  baseballCap: ({ hair, main, second }) => hatOn(
    hair,
    printed(main, [rect(second, -44, -180, 88, 360), star(main, 0, -15, 15, { inner: 0.45 })], roundCrown()),
    cloth(main, peak(0.22), blob([0, 0.24, 0], [0.028, 0.016, 0.028])),
  ),
  // The ribs are drawn after the stripe, so they cross it as knitting would. The cuff is 0.005
  // wider than the crown and so lies outside it.
  beanie: ({ hair, main, second }) => hatOn(
    hair,
    printed(
      main, [rect(second, -180, -36, 360, 7), times(45, k => line(darker(main, 0.18), 1.2, `M${k * 8 - 178} -70V10`))],
      roundCrown(0.3), cuff(0.085, 0.305),
    ),
    pompom(second, [0, 0.35, 0], 0.08),
  ),
  // The random value of each spot chooses its mark, a four-pointed star above 0.5 and a small dot
  // otherwise.
  bandana: ({ hair, main }) => [
    underHat(hair),
    printed(
      main,
      strewn(130, [0, -40, 240, 70], (x, y, vary) => (vary > 0.5 ? star(snow, x, y, 4.5, { points: 4 }) : disc(snow, x, y, 1.8))),
      dome(raised(browLine, -3), 0.034),
    ),
    knot(main),
  ],
  // Only the crown and its stalk are tipped, by 13 degrees. The band stays level on the head.
  beret: ({ hair, main }) => [
    longUnderHat(hair),
    donned(
      cloth(soot, hatBand(0, 0.035, 0.284)),
      moved(
        { turnDeg: [0, 0, 13], at: [-0.025, 0.04, 0] },
        cloth(
          main, smoothFromTop([[0, 0.215], [0.22, 0.19], [0.355, 0.1], [0.32, 0.035], [0.22, -0.03]]),
          rod([0, 0.2, 0], [0.01, 0.27, 0], 0.013),
        ),
      ),
    ),
  ],
  // The hair is complete here because no hat hides it. The band is a half circle over the head,
  // from ear to ear: a lean of 0 gives its top at height 0.35, and 90 gives a point 0.335 out to
  // the side.
  headphones: ({ hair, main }) => [
    hairy(hair, scalp(), fringe({ end: 22, swept: -12 }), nape(0.03)),
    gloss(
      soot,
      horn([-90, -60, -30, 0, 30, 60, 90].map(lean => [sine(lean) * 0.335, cosine(lean) * 0.36 - 0.01, 0]), [0.022], { steps: 2, sides: 6, flat: 1.8 }),
    ),
    paired(
      on(
        [90, -11, 0.03], cloth(soot, hoop(0.082, 0.034)),
        gloss(main, blob([0, 0, 0.035], [0.105, 0.105, 0.055])),
        gloss(snow, blob([0, 0, 0.08], [0.045, 0.045, 0.016])),
      )
    ),
  ],
  // The bend changes only the front half, where z is above 0, and leaves the rim at height 0 in
  // place. It pulls the crown down and forward over the peak: a point at height 0.1 and z 0.3
  // moves to height 0.067 and z 0.408.
  flatCap: ({ hair, main }) => hatOn(
    hair,
    printed(
      main,
      [
        times(36, k => line(darker(main, 0.3), 1, `M${k * 10 - 180} -60V10`)),
        times(7, k => line(lighter(main, 0.3), 1, `M-180 ${-k * 7}H180`)),
      ],
      bend(
        smoothFromTop([[0, 0.225], [0.2, 0.2], [0.3, 0.1], [0.282, 0]]),
        ([x, y, z]) => [x, y - Math.max(0, z) * y * 1.1, z + Math.max(0, z) * Math.min(y, 0.1) * 3.6],
      ),
    ),
    cloth(darker(main, 0.2), peak(0.12)),
  ),
  // The cord starts at the top of the fez and ends just beside the point where the tassel is hung,
  // so the two must be moved together.
  fez: ({ hair, main }) => [
    hairy(hair, scalp(), fringe({ end: 26, swept: 10, lift: 0.03 })),
    upon(
      [-60, 82, -0.08], 1,
      cloth(main, turnedFromTop(tapered(0.3, 0.145, 0.205))),
      cloth(soot, horn([[0, 0.3, 0], [-0.12, 0.312, 0.04], [-0.19, 0.24, 0.06]], [0.008], { sides: 4 })),
      tassel(gold, [-0.195, 0.25, 0.06], 0.14),
    ),
  ],
  // Each pair of k makes one column of the chequers, with the odd square 6 along and 7 up; thirty
  // columns of 12 close the circle. The bend lifts the front of the crown and turns about height
  // 0.065, so the edge on the band does not move: height 0.16 at z 0.35 becomes about 0.227.
  policeCap: ({ hair, main }) => hatOn(
    hair,
    printed(snow, times(60, k => rect(soot, (k >> 1) * 12 - 180 + (k % 2) * 6, -7 - (k % 2) * 7, 6, 7)), hatBand(0, 0.07)),
    cloth(
      main,
      bend(
        smoothFromTop([[0, 0.225], [0.22, 0.21], [0.35, 0.16], [0.275, 0.065]]),
        ([x, y, z]) => [x, y + Math.max(0, z) * (y - 0.065) * 2, z],
      ),
    ),
    gloss(soot, peak(0.15, 0.06)),
    metal(gold, place(puffyStar(0.06, { points: 7, inner: 0.65 }), { at: [0, 0.14, 0.325], turnDeg: [18, 0, 0] })),
  ),
  // Four colours go twice round the eight panels, so neighbours differ at the closing seam as
  // well. Each blade is pitched before it is set round the shaft, and so the two slant opposite
  // ways like a real propeller.
  propellerCap: ({ hair }) => hatOn(
    hair,
    printed(snow, panels(8, k => ['#f0353f', '#ffd21f', '#1f7fe8', '#35b84f'][k % 4]), roundCrown()),
    cloth('#35b84f', peak(0.12)),
    metal('#c3ccd9', rod([0, 0.22, 0], [0, 0.35, 0], 0.011)),
    gloss('#ffd21f', blob([0, 0.355, 0], 0.026)),
    ringed(2, k => gloss(k ? '#f0353f' : '#1f7fe8', blob([0.125, 0.345, 0], [0.125, 0.012, 0.05], { turnDeg: [38, 0, 0] }))),
  ),
  // The turn of 45 degrees puts a corner of the board in front. The cord runs from the button over
  // the board, and its second piece begins exactly where the first ends.
  graduateCap: ({ hair, main, accent }) => hatOn(
    hair,
    cloth(main, turnedFromTop(tapered(0.21, 0.24)), brick([0, 0.22, 0], [0.6, 0.026, 0.6], { turnDeg: [8, 45, 0] })),
    cloth(
      accent, blob([0, 0.24, 0], 0.022), rod([0, 0.245, 0], [-0.24, 0.21, 0.21], 0.008),
      rod([-0.24, 0.21, 0.21], [-0.245, 0.12, 0.21], 0.008),
    ),
    tassel(accent, [-0.245, 0.13, 0.21], 0.14),
  ),
  // The pads are a grid of fifteen columns and five rows. Tiles of 20 on a step of 24 let the
  // darker ground show as seams. Column 7 runs from -10 to 10, so the stripe in the second colour
  // lies in the middle of the front.
  scrumCap: ({ main, second }) => [
    printed(
      darker(main, 0.5),
      [
        times(75, k => rect(k % 15 === 7 ? second : main, (k % 15) * 24 - 178, Math.floor(k / 15) * 24 - 76, 20, 20, { round: 5 })),
        rect(main, -180, -92, 360, 12),
      ],
      patch(
        {
          bottom: flaps,
          // A smooth bulge over each ear, highest at 92 degrees round and 12 below level, where
          // the lift is 0.066. At 24 degrees to the side it is down to about 0.047. The ear rings
          // further down use the same lift of 0.066 to sit on its top.
          lift: (turn, up) => 0.036 + 0.03 * Math.exp(-(((Math.abs(turn) - 92) / 24) ** 2) - ((up + 12) / 26) ** 2),
          columns: 36, rows: 8,
        }
      ),
    ),
    cloth(second, roll(flaps, 0.03, 0.014)),
    paired(on([91, -12, 0.066], cloth(second, hoop(0.036, 0.012)), cloth(soot, cushion(circle(0.036), 0.004)))),
    cloth(soot, cord(0.011, [-76, -38, 0.02], [-50, -58, 0.01], [0, -70, 0.01], [50, -58, 0.01], [76, -38, 0.02])),
  ],
  // The ears take their outer colour from the hair, slightly darkened, so that they seem to grow
  // out of it.
  catEars: ({ hair, main }) => [
    hairy(
      hair, scalp(hairlines.long, 0.04, 0.03, false), fringe({ swept: 8 }),
      fall({ end: 0.2, blunt: 0, from: 76, flare: 0.02 }),
    ),
    paired(upon([74, 52, 0.05], 0.8, ear(darker(hair, 0.1), main, 0.19, 0.1, 1))),
  ],
  // The second peak is the first turned half round, for the back of the neck. Crown and peaks are
  // printed in one call, so the checks are the same on all three.
  deerstalker: ({ hair, main }) => hatOn(
    hair,
    printed(
      main,
      [
        times(15, k => line(darker(main, 0.4), 4, `M${k * 24 - 180} -60V180`)),
        times(14, k => line('#a8322a', 2, `M-180 ${k * 17 - 44}H180`)),
      ],
      roundCrown(0.26), peak(0.14, 0.07), place(peak(0.14, 0.07), { turnDeg: [0, 180, 0] }),
    ),
    paired(
      cloth(
        darker(main, 0.25),
        horn([[0.285, 0.01, 0], [0.245, 0.15, 0], [0.1, 0.255, 0]], [0.11, 0.1, 0.03], { flat: 0.16, facing: [1, 0.5, 0] }),
      )
    ),
    moved({ at: [0, 0.29, 0] }, bow('#3a2414', 0.07)),
  ),
  // The number of panels has to be even: with 22 the two colours also alternate where the last
  // panel meets the first.
  refereeCap: ({ hair, main, second, accent }) => hatOn(
    hair,
    printed(second, panels(22, k => (k % 2 ? main : second)), roundCrown()),
    cloth(main, peak(0.19)),
    gloss(accent, brick([-0.245, 0.12, 0.15], [0.09, 0.13, 0.008], { turnDeg: [-16, -56, 10] })),
    gloss('#e5232d', brick([-0.275, 0.125, 0.09], [0.09, 0.13, 0.008], { turnDeg: [-16, -62, 0] })),
  ),
  // The leather lies 0.06 off the head up to 10 degrees and then closes in by 0.0003 a degree, to
  // 0.045 at 60. The strap at 0.064 and the goggles at 0.07 are set to clear it.
  aviatorCap: ({ main, second, accent }) => [
    gloss(main, patch({ bottom: flaps, lift: (_, up) => (up < 10 ? 0.06 : 0.06 - (up - 10) * 0.0003) })),
    cloth(second, roll(flaps, 0.045, 0.028)),
    cloth(darker(main, 0.6), band(raised(browLine, 16), 8, 0.064)),
    paired(on([23, 46, 0.07], metal(gold, hoop(0.072, 0.02)), gloss(accent, blob(origin, [0.07, 0.07, 0.026])))),
  ],
  // Both ribbons leave the band at one point behind the head and spread as they fall, to x -0.36
  // and -0.24.
  sailorCap: ({ hair, main, second, accent }) => hatOn(
    hair,
    printed(second, line(gold, 2, 'M-30 -7H-9M9 -7H30') + star(gold, 0, -7, 6), hatBand(0, 0.07)),
    cloth(main, smoothFromTop([[0, 0.22], [0.22, 0.205], [0.345, 0.15], [0.275, 0.065]])), pompom(accent, [0, 0.25, 0], 0.055),
    cloth(
      second,
      [-0.3, -0.2].map(
        x => horn([[-0.12, 0.03, -0.26], [x * 0.8, -0.08, -0.33], [x * 1.2, -0.2, -0.33]], [0.028], { flat: 0.2, sides: 4 })
      ),
    ),
  ),
  // The lines stand at 30, 90 and 150 degrees on both sides, which leaves the front free for the
  // gem. The plait is added beside the hat, in the same fixed dark colour as the hair under it,
  // and the tuft hangs just below its last point.
  festivalCap: ({ main, second, accent }) => [
    hatOn(
      soot,
      printed(main, times(6, k => line(second, 3, `M${k * 60 - 150} -60V0`)), roundCrown(0.25)),
      cloth(accent, hatBand(0, 0.06, 0.292)),
      metal(second, blob([0, 0.28, 0], 0.045), place(hoop(0.29, 0.009, { corners: 20 }), { turnDeg: [90, 0, 0], at: [0, 0.062, 0] })),
      moved({ at: [0, 0.045, 0.295] }, gem('#2fc48a', 0.03)),
    ),
    hairy(soot, plait([[0, -0.12, -0.27], [-0.08, -0.3, -0.26], [-0.2, -0.5, -0.24]], 0.05, 7)),
    cloth(main, draped(blob([-0.215, -0.55, -0.24], 0.036))),
  ],
  // A flower pot worn as a hat, with a low dark crown inside as its soil. The grass stands in
  // three rings of 22, 14 and 7 blades. Inner blades are taller, about 0.44 against 0.4 outside,
  // and k % 3 varies them by up to 0.05 so that the tops are uneven. Multiplying far by 1.3 leans
  // them outward.
  nowruzCap: ({ hair, main, second, accent }) => hatOn(
    hair,
    printed(
      second, times(12, k => path(k % 2 ? main : accent, `M${k * 30 - 180} -4q-12 -8 0 -20q4 6 8 8q4 10 -8 12z`)),
      turnedFromTop(tapered(0.17, 0.262)),
    ),
    gloss(accent, hatBand(0.125, 0.165, 0.274, 0.27)),
    moved({ at: [-0.1, 0.14, 0.265], turnDeg: [0, -22, 0] }, bow(accent, 0.085)),
    cloth(darker(main), roundCrown(0.23, 0.25)),
    [[0.21, 22], [0.14, 14], [0.06, 7]].map(
      ([far, count]) => ringed(
        count,
        k => cloth(
          ([, y]) => along([main, '#c4f06a'], (y - 0.2) / 0.25),
          rod([0, 0.15, far], [0.01, 0.46 - far * 0.3 + (k % 3) * 0.025, far * 1.3], 0.02, { tip: 0 }),
        ),
      )
    ),
    moved({ at: [0.19, 0.12, 0.215], turnDeg: [0, 42, 0] }, flower('#b07af0', gold, 0.05)),
  ),
  // The visor has no crown, so the bleached spikes show above the band. Each repeat of the wave is
  // 24 wide, and fifteen of them make the full 360, so the line meets itself at the back.
  surfVisor: ({ main, second, accent }) => [
    streaked(
      ([, y]) => along(['#b8782c', '#ffe28a'], y / 0.34), scalp(hairlines.short, 0.012, 0.014),
      spikes(15, 0.14, 0.07, [0.25, 0, 0.35], raised(browLine, 24)),
    ),
    donned(
      printed(main, line(snow, 2.4, `M-180 -7${'q6 -7 12 0t12 0'.repeat(15)}`), hatBand(0, 0.08, 0.29, 0.272)),
      gloss(second, peak(0.22)),
      moved(
        { at: [-0.235, 0.075, 0.19], turnDeg: [-8, -50, 0] }, flower(accent, second, 0.09),
        cloth('#2fa84f', place(puffyLeaf(0.15), { turnDeg: [0, 0, 60], at: [0, 0, -0.012] })),
      ),
    ),
  ],
} satisfies Record<string, Design>;
