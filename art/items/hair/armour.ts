// The helmets of warriors.
import { lighter } from '../../tools/colour.ts';
import { add, origin, place } from '../../tools/mesh.ts';
import { line, twice } from '../../tools/pen/marks.ts';
import { several } from '../../tools/several.ts';
import { hoop, horn, plume, rod } from '../../tools/solids/long.ts';
import { blob, brick, turnedFromTop } from '../../tools/solids/round.ts';
import { at, band, dome, domed, hood, on, patch, raised, roll, stripe } from '../head/surfaces.ts';
import { gem, wing } from '../head/trinkets.ts';
import {
  along,
  cloth,
  darker,
  enamelled,
  gloss,
  gold,
  hairy,
  lit,
  metal,
  moved,
  paired,
  soot,
  steel,
} from '../wear.ts';
import type { Design } from './design.ts';
import { browLine, cosine, donned, peak } from './hatter.ts';
import { chinStrap } from './helmets.ts';
import { longUnderHat, scalp } from './strands.ts';

/** From the forehead over the top, so many degrees round. */
const overTheTop = (fromDeg: number, toDeg: number, lift: number, count = 7) =>
  several(count, (_, share) => {
    // Degrees counted from straight ahead: 90 is the crown, and larger values go down the back.
    const over = fromDeg + (toDeg - fromDeg) * share;
    // Past the crown the point is measured up from the back instead, so 150 becomes 30 degrees up
    // at the rear. A value over 180 comes out below level there, as with the gladiator's 190.
    return over < 90 ? at(0, over, lift) : at(180, 180 - over, lift);
  });

/**
 * A ridge along the middle of the head. The radii need not match the seven points in number: the
 * viking ridge gives one and the gladiator's crest gives four. Facing sideways keeps the
 * flattening the same all along the curve.
 */
const comb = (fromDeg: number, toDeg: number, lift: number, radii: number[], flat: number) =>
  horn(overTheTop(fromDeg, toDeg, lift), radii, { flat, facing: [1, 0, 0], steps: 2 });

/**
 * Covers one cheek only, so callers wrap it in paired. Its lift of 0.06 keeps it just outside the
 * domes it is worn with, which lie between 0.05 and 0.056.
 */
const cheekPlate = () =>
  patch({
    top: 16,
    bottom: [
      [52, -50],
      [70, -46],
      [104, -24],
    ],
    turns: [52, 106],
    lift: 0.06,
    columns: 6,
    rows: 3,
  });

// biome-ignore format: a table
export const armour = {
  // The face is closed by two plates over the hood, a lower one and a visor, both pushed out along
  // the middle. The dark bars lie on the lower plate.
  knightHelmet: ({ main, second, accent }) => [
    metal(
      main, hood(0.062, [52, 24, 26]),
      patch(
        {
          top: [[0, -15], [60, -20], [90, -12]], bottom: [[0, -60], [90, -40]], turns: [-88, 88],
          // Makes a ridge down the front: the lift is 0.13 in the middle, 0.1 at 25 degrees and a
          // plain 0.07 from 50 on. The bars below lose 0.0012 a degree at their upper ends, which
          // is this same slope, so they stay on the plate; change both together.
          lift: turn => 0.07 + 0.06 * Math.max(0, 1 - Math.abs(turn) / 50), columns: 12, rows: 3,
        }
      ),
    ),
    metal(
      lighter(main, 0.3),
      patch(
        {
          top: [[0, 56], [90, 14]], bottom: [[0, 24], [50, 20], [90, -4]], turns: [-92, 92],
          // The visor has the same kind of ridge but starts from 0.078 and runs out at 60 degrees,
          // so it stays outside the lower plate where they overlap.
          lift: turn => 0.078 + 0.06 * Math.max(0, 1 - Math.abs(turn) / 60), columns: 12,
        }
      ),
    ),
    gloss(
      soot,
      [-30, -18, -7, 7, 18, 30].map(
        turn => rod(at(turn, -24, 0.13 - Math.abs(turn) * 0.0012), at(turn * 1.1, -40, 0.13 - Math.abs(turn) * 0.0013), 0.008)
      ),
    ),
    paired(metal(accent, blob(at(86, -2, 0.07), 0.042))),
    metal(accent, rod([0, 0.32, -0.02], [0, 0.41, -0.03], 0.04, { tip: 0.03 })),
    cloth(
      second,
      [-0.07, 0, 0.07].map(
        x => plume([[0, 0.38, -0.02], [x, 0.56, -0.08], [x * 2, 0.54, -0.28], [x * 2.4, 0.3, -0.42]], 0.075, { facing: [1, 0, 0], flat: 0.7 })
      ),
    ),
  ],
  // The neck guard is three rings, open over the face from -58 to 58 degrees. Each is 20 degrees
  // tall but only 18 lower than the last, so they overlap by 2. The lift grows on the way down,
  // from 0.06 at 20 up to about 0.16 at -36, where the accent roll finishes the edge.
  samuraiHelmet: ({ main, second, accent }) => [
    gloss(second, dome(browLine, 0.055)),
    several(
      3,
      k => gloss(
        k % 2 ? darker(main, 0.25) : main,
        patch(
          {
            top: 20 - k * 18, bottom: -k * 18, turns: [58, 302], lift: (_, up) => 0.06 + (20 - up) * 0.0018, columns: 16,
            rows: 1,
          }
        ),
      ),
    ),
    metal(accent, roll(-36, 0.155, 0.01, [70, 290])), donned(gloss(second, peak(0.12, 0.05))),
    paired(
      on(
        [58, 20, 0.09],
        gloss(main, brick(origin, [0.11, 0.12, 0.02], { turnDeg: [20, -20, 0] })),
        metal(accent, blob([0, 0, 0.014], 0.016)),
      ),
      metal(
        accent,
        horn([[0, 0.2, 0.29], [0.14, 0.27, 0.29], [0.21, 0.42, 0.27], [0.19, 0.6, 0.24]], [0.03, 0.045, 0.035, 0.004], { flat: 0.25 }),
      ),
    ),
    moved({ at: [0, 0.22, 0.3] }, gem(main, 0.036, accent)), chinStrap(main),
  ],
  // The horns change from main to second between the heights 0.15 and 0.5. The ice points of the
  // crown shrink to the sides, from 0.26 in the middle to 0.152 at 36 degrees. The icicles hang
  // only from 38 degrees outward, which leaves the middle of the face clear.
  frostHelmet: ({ main, second, accent }) => [
    hairy(second, scalp()),
    gloss(accent, dome(browLine, 0.05)),
    paired(
      gloss(main, cheekPlate()),
      gloss(
        ([, y]) => along([main, second], (y - 0.15) / 0.35),
        horn([at(84, 34, 0.02), [0.42, 0.2, 0], [0.52, 0.38, 0.04], [0.44, 0.62, 0.08]], [0.085, 0.07, 0.045, 0], { sides: 5, steps: 2 }),
      ),
    ),
    cloth(second, roll(browLine, 0.05, 0.036)),
    [-36, -18, 0, 18, 36].map(
      turn => gloss(
        main,
        place(
          turnedFromTop([[0, 0.26 - Math.abs(turn) * 0.003], [0.04, 0.08], [0.03, 0]], { sides: 4, creaseDeg: 10 }),
          { at: at(turn, 40, 0.04), turnDeg: [10, turn, 0] },
        ),
      )
    ),
    gloss(second, [-50, -38, 38, 50].map(turn => rod(at(turn, 20, 0.05), add(at(turn, 20, 0.05), [0, -0.1, 0]), 0.016, { tip: 0 }))),
    on([0, 32, 0.085], gem('#2ad6ff', 0.03, second)),
  ],
  // The dome's edge is given as pairs of turn and height, so it rides high at 26 over the face and
  // falls to -46 at the nape. The cloth crest uses the same curve as the metal ridge but lies
  // farther out and runs a little farther down at both ends.
  gladiatorHelmet: ({ main, second }) => [
    metal(
      main, dome([[0, 26], [60, 20], [100, 0], [125, -40], [180, -46]], 0.052), comb(46, 180, 0.07, [0.04], 0.8),
      rod(at(0, 30, 0.05), at(0, -6, 0.035), 0.024, { tip: 0.014 }),
    ),
    paired(metal(main, cheekPlate()), metal(gold, blob(at(82, 8, 0.066), 0.034))),
    metal(
      gold,
      patch(
        {
          top: [[0, 50], [30, 36], [80, 22]], bottom: raised(browLine, -3), turns: [-80, 80], lift: 0.07, columns: 12,
          rows: 1,
        }
      ),
    ),
    cloth(second, comb(44, 190, 0.18, [0.085, 0.115, 0.11, 0.08], 0.42)),
  ],
  // The face is built in layers. A dark patch at lift 0.05 fills the opening, and the glowing eyes
  // sit at 0.052, just in front of it. The mask and the brow plate both overlap the patch's edges,
  // so no gap opens round it. The mask stands out 0.12 in the middle, and the lit vents at 0.118
  // therefore show through its surface by their own thickness.
  battleHelmet: ({ main, second, accent }) => [
    enamelled(
      main,
      [
        twice(line(accent, 4, 'M22 -44l14 -8M22 -54l14 -8M22 -64l14 -8'), line(second, 1.6, 'M56 -24L70 -70')),
      ],
      hood(0.07, [56, 24, 34]),
    ),
    gloss(second, stripe(0.07, [36, 220], 10)),
    metal(
      second,
      patch(
        {
          top: [[0, -20], [70, -26]], bottom: -62, turns: [-66, 66], lift: turn => 0.07 + 0.05 * cosine(turn * 1.3),
          columns: 8,
        }
      ),
    ),
    gloss(soot, patch({ top: 14, bottom: -30, turns: [-70, 70], lift: 0.05, columns: 12, rows: 3 })),
    paired(
      on([22, -5, 0.052], lit(accent, blob(origin, [0.058, 0.02, 0.012], { turnDeg: [0, 0, 16] }))),
      metal(steel, horn([at(70, 44, 0.05), at(84, 50, 0.15), at(110, 56, 0.23)], [0.045, 0.03, 0])),
    ),
    lit(accent, [-12, 0, 12].map(turn => rod(at(turn, -28, 0.118), at(turn, -44, 0.118), 0.008))),
    metal(second, patch({ top: 30, bottom: [[0, 8], [70, 16]], turns: [-72, 72], lift: 0.085, columns: 10, rows: 1 })),
    paired(
      on(
        [90, -8, 0.07],
        metal(second, blob(origin, [0.09, 0.09, 0.04])),
        lit(accent, place(hoop(0.045, 0.009), { at: [0, 0, 0.035] })),
      )
    ),
    metal(steel, rod([-0.35, 0, -0.03], [-0.38, 0.42, -0.1], 0.012, { tip: 0.006 })),
  ],
  // The hair colour is fixed here and not taken from the look. The horns are rooted at lift 0.02,
  // under the steel dome, and a gold ring covers the place where they come out. The studs drop
  // toward the sides, from 33 degrees in front to about 23 at 75, to stay on the band.
  vikingHelmet: ({ main, second, accent }) => [
    longUnderHat('#d9731f'),
    metal(steel, dome(browLine, domed(0.045, 0.08))),
    metal(main, comb(28, 186, 0.062, [0.02], 1.8)),
    cloth(second, band(browLine, 12, 0.062)),
    [-75, -50, -25, 0, 25, 50, 75].map(turn => metal(gold, blob(at(turn, 33 - Math.abs(turn) * 0.13, 0.062), 0.015))),
    paired(
      gloss(
        accent,
        horn([at(86, 36, 0.02), [0.39, 0.22, 0.02], [0.46, 0.36, 0.05], [0.41, 0.52, 0.08]], [0.075, 0.062, 0.04, 0], { sides: 9 }),
      ),
      on([86, 33, 0.075], metal(gold, hoop(0.07, 0.016, { corners: 10 }))),
    ),
  ],
  // The wing takes the material as an argument, so it comes out in metal like the dome. The four
  // plumes start at lift 0.05, just under the dome's 0.056, which hides their roots; each then
  // rises 0.11 and sweeps 0.15 backward.
  falconHelmet: ({ main, second, accent }) => [
    metal(main, dome([[0, 26], [60, 20], [100, 0], [125, -40], [180, -46]], 0.056)),
    paired(
      metal(second, cheekPlate()),
      on(
        [34, 40, 0.058],
        moved(
          { turnDeg: [14, 0, 24] },
          metal(second, blob([0, 0.014, 0], [0.058, 0.028, 0.02])),
          lit('#ffb81f', blob([0, -0.004, 0.008], [0.034, 0.02, 0.016])),
        ),
      ),
      moved({ at: at(84, 14, 0.075), turnDeg: [0, -34, 0] }, wing(lighter(main, 0.4), 0.46, metal)),
    ),
    metal(
      accent,
      horn([[0, 0.235, 0.17], [0, 0.225, 0.32], [0, 0.12, 0.39]], [0.08, 0.055, 0], { sides: 8, facing: [1, 0, 0] }),
    ),
    overTheTop(66, 150, 0.05, 4).map(root => metal(second, plume([root, add(root, [0, 0.11, -0.15])], 0.05, { facing: [1, 0, 0] }))),
  ],
} satisfies Record<string, Design>;
