// Hats with a brim or a point.
import { rect, star } from '../../pictures/flags/shapes.ts';
import { bend, place, type Vec3 } from '../../tools/mesh.ts';
import { line, oval, strewn, times } from '../face/brushes.ts';
import {
  blob,
  board,
  brick,
  brim,
  circle,
  cushion,
  hoop,
  horn,
  loop,
  plume,
  rod,
  rounded,
  symmetric,
  turned,
} from '../head/solids.ts';
import { band, cord, raised } from '../head/surfaces.ts';
import { bow, flower, gem, leaf, pompom, ringed, star as starShape } from '../head/trinkets.ts';
import {
  cloth,
  darker,
  gloss,
  gold,
  lighter,
  lit,
  metal,
  moved,
  paired,
  printed,
  several,
  snow,
  soot,
} from '../head/wear.ts';
import type { Design } from './design.ts';
import { browLine, cosine, cuff, donned, hatBand, hatOn, peak, roundCrown, sine, tapered } from './hatter.ts';
import { longUnderHat, shortHair } from './strands.ts';

/** A crown with a dent along its top, pinched in front. */
const dented = (high: number) =>
  bend(rounded([[0, high], [0.15, high], [0.235, high * 0.75], [0.28, 0]]), ([x, y, z]) => [
    x * (1 - Math.max(0, z) * y * 4),
    y - 0.07 * Math.exp(-((x / 0.08) ** 2)) * (y / high) ** 3,
    z,
  ]); // biome-ignore format: a table

const zigzag = (colour: string, width: number, y: number, swing: number) =>
  line(colour, width, `M-180 ${y}${`l7.5 ${swing}l7.5 ${-swing}`.repeat(24)}`);

const weave = (colour: string) => times(44, k => line(darker(colour, 0.16), 1.6, `M-180 ${k * 6 - 80}H180`));

/** A soft cone whose tip hangs to the wearer's right. */
const floppy = (...tip: Vec3[]) => horn([[0, 0, 0], [0, 0.17, 0], ...tip], [0.285, 0.235, 0.13, 0.065, 0.02], { sides: 16 }); // biome-ignore format: a table

const bell = (where: Vec3) => metal(gold, blob(where, 0.046));
const buckle = (where: Vec3) =>
  metal(gold, place(loop(circle(0.055, 4), 0.011), { at: where, turnDeg: [-6, 0, 45] }));
const jester: Vec3[][] = [[[0.08, 0.1, 0], [0.26, 0.3, 0], [0.44, 0.3, 0.02], [0.52, 0.14, 0.04]], [[0, 0.1, 0], [0, 0.36, 0], [0, 0.52, 0.1], [0, 0.48, 0.25]]]; // biome-ignore format: a table
const mapleLeaf = symmetric(
  [0, 1],
  [0.16, 0.66],
  [0.48, 0.76],
  [0.38, 0.46],
  [0.56, 0.3],
  [0.14, 0.14],
  [0, 0],
);

// biome-ignore format: a table
export const hats = {
  bucketHat: ({ hair, main, second }) => hatOn(
    hair,
    cloth(main, turned(tapered(0.23, 0.235)), brim({ reach: 0.39, rise: (_, out) => 0.025 - out * 0.06 })),
    cloth(second, hatBand(0.02, 0.075, 0.284, 0.274)),
    moved({ at: [-0.09, 0.14, 0.245], turnDeg: [-10, -20, 0] }, flower(snow, second, 0.055)),
  ),
  topHat: ({ hair, main, second }) => hatOn(
    hair,
    gloss(
      main, turned([[0, 0.46], [0.285, 0.46], [0.29, 0.44], [0.25, 0.2], [0.272, 0]]),
      brim({ reach: 0.39, rise: (turn, out) => out ** 2 * 0.06 * sine(turn) ** 2 }),
    ),
    cloth(second, hatBand(0.01, 0.11, 0.279, 0.266)),
  ),
  sombrero: ({ hair, main, second, accent }) => hatOn(
    hair,
    printed(
      main,
      [
        zigzag(second, 5, -16, 9), rect(accent, -180, -30, 360, 6), zigzag(second, 9, 140, 14),
        rect(accent, -180, 166, 360, 14),
      ],
      rounded([[0, 0.46], [0.1, 0.42], [0.2, 0.22], [0.28, 0]]), brim({ reach: 0.6, rise: (_, out) => out ** 2.5 * 0.13 }),
    ),
    ringed(14, k => cloth(k % 2 ? second : accent, blob([0, 0.1, 0.6], 0.026))),
  ),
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
  feltHat: ({ hair, main, second }) => hatOn(
    hair,
    cloth(main, dented(0.31), brim({ reach: 0.41, rise: (turn, out) => 0.01 + out ** 2 * (0.02 - 0.045 * cosine(turn)) })),
    cloth(soot, hatBand(0.015, 0.08, 0.286, 0.275)),
    cloth(second, plume([[-0.28, 0.04, 0.06], [-0.285, 0.16, 0.02], [-0.28, 0.26, -0.06]], 0.035, [1, 0, 0])),
  ),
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
      brim(
        {
          reach: turn => 0.47 + 0.03 * sine(turn) ** 2,
          rise: (turn, out) => 0.01 + out ** 2 * (0.19 * sine(turn) ** 2 - 0.02),
        }
      ),
    ),
    cloth(accent, hatBand(0.015, 0.07, 0.286, 0.278)),
    metal(gold, place(starShape(0.06), { at: [0, 0.11, 0.277], turnDeg: [-8, 0, 0] })),
  ),
  musketeerHat: ({ hair, main, second, accent }) => [
    longUnderHat(hair),
    donned(
      cloth(
        main, turned(tapered(0.24, 0.22)),
        brim({ reach: 0.5, rise: (turn, out) => 0.01 + out ** 2 * (Math.max(0, sine(turn)) ** 2 * 0.28 - 0.01) }),
      ),
      cloth(accent, hatBand(0.01, 0.07, 0.286, 0.272)), buckle([0, 0.06, 0.29]),
      cloth(
        second,
        plume([[-0.14, 0.06, 0.24], [-0.26, 0.28, 0.1], [-0.32, 0.38, -0.14], [-0.42, 0.22, -0.42]], 0.095, [1, 0.3, 0.6]),
      ),
      cloth('#e5333f', plume([[-0.16, 0.05, 0.24], [-0.34, 0.15, 0.1], [-0.5, 0.14, -0.12]], 0.06, [0.4, 0.6, 1])),
    ),
  ],
  pirateHat: ({ hair, main, second, accent }) => {
    const half: [number, number][] = [
      [0, 0.36], [0.13, 0.335], [0.24, 0.23], [0.36, 0.15], [0.5, 0.11], [0.47, 0.03], [0.3, 0], [0, 0],
    ];
    const wall = (z: number) => bend(
      horn(
        [-0.5, -0.36, -0.24, -0.12, 0, 0.12, 0.24, 0.36, 0.5].map((x): Vec3 => [x, 0, 0]),
        [0.04, 0.08, 0.125, 0.17, 0.18, 0.17, 0.125, 0.08, 0.04], { steps: 2, flat: 0.14, sides: 8 },
      ),
      ([x, y, depth]) => [x, y + 0.06 + 0.12 * Math.exp(-((x / 0.34) ** 2)), depth + z * (1 - (x / 0.5) ** 2)],
    );
    return [
      longUnderHat(hair),
      cloth(main, band(raised(browLine, -4), 14, 0.03)),
      donned(
        cloth(second, roundCrown(0.26), wall(0.3), wall(-0.3)),
        metal(
          accent,
          horn(
            symmetric(...half.slice(0, 5)).map((_, k, all) => all[(k + 5) % 9]).map(
              ([x, y]): Vec3 => [x, y, 0.3 * (1 - (x / 0.5) ** 2)]
            ),
            [0.016], { sides: 5, steps: 2 },
          ),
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
  wizardHat: ({ hair, main, second, accent }) => [
    longUnderHat(hair),
    donned(
      cloth(
        main,
        horn(
          [[0, 0, 0], [0, 0.24, -0.01], [-0.03, 0.48, -0.04], [-0.16, 0.62, -0.06], [-0.3, 0.56, -0.04]],
          [0.28, 0.195, 0.1, 0.05, 0.006], { sides: 14 },
        ),
        brim({ reach: 0.52, rise: (turn, out) => 0.01 + out ** 2 * 0.035 * cosine(turn * 3) }),
      ),
      cloth(second, hatBand(0.01, 0.09, 0.288, 0.264)), buckle([0, 0.055, 0.285]),
      lit(
        accent, place(starShape(0.06), { at: [-0.33, 0.51, -0.04] }),
        [[-40, 0.19, 0.218], [18, 0.3, 0.165], [-44, 0.38, 0.15], [60, 0.17, 0.225]].map(
          ([turn, y, far]) => place(
            starShape(0.042), { at: [sine(turn) * far, y, cosine(turn) * far - 0.008], turnDeg: [-20, turn, 0] },
          )
        ),
      ),
    ),
  ],
  santaHat: ({ main, second }) => hatOn(
    '#e8e8f0',
    cloth(main, floppy([-0.08, 0.35, -0.02], [-0.28, 0.36, -0.04], [-0.4, 0.18, -0.02])),
    cloth(second, cuff(0.1, 0.33)), pompom(second, [-0.41, 0.12, -0.02], 0.08),
  ),
  elfHat: ({ main, second, accent }) => [
    hatOn(
      '#d9731f',
      cloth(
        main,
        horn(
          [[0, 0, 0], [0, 0.2, -0.01], [0, 0.42, -0.06], [-0.08, 0.57, -0.08], [-0.2, 0.55, -0.04]],
          [0.28, 0.215, 0.1, 0.04, 0.012], { sides: 14 },
        ),
      ),
      bell([-0.23, 0.52, -0.03]),
      cloth(second, hatBand(0, 0.045, 0.292)),
      ringed(
        10,
        () => [
          cloth(second, place(cushion([[-0.092, 0], [0.092, 0], [0, 0.12]], 0.014), { at: [0, 0.035, 0.28] })),
          gloss(accent, blob([0, 0.16, 0.28], 0.016)),
        ],
      ),
    ),
    paired(cloth('#f0a888', plume([[0.25, -0.08, 0], [0.35, -0.04, -0.02], [0.47, 0.05, -0.07]], 0.07, [0.5, 0, 1], 0.5))),
  ],
  northPoleHat: ({ hair, main, second, accent }) => [
    hatOn(
      hair,
      printed(
        main, [times(8, k => star(second, k * 45 - 180, -34, 11, { points: 6, inner: 0.4 })), zigzag(accent, 3, -50, 4)],
        roundCrown(0.32, 0.29),
      ),
      cloth(second, cuff(0.1, 0.325)), pompom(accent, [0, 0.36, 0], 0.07),
      moved(
        { at: [-0.14, 0.08, 0.3], turnDeg: [0, -26, 0] },
        [70, -60].map(turn => gloss(accent, place(leaf(0.12, 0.04), { turnDeg: [0, 0, turn] }))),
        gloss('#f0232e', blob([0.016, 0, 0.014], 0.022), blob([-0.02, 0.006, 0.014], 0.022)),
      ),
    ),
    paired(
      cloth(second, blob([0.285, -0.06, -0.01], [0.06, 0.138, 0.11])),
      cloth(main, rod([0.29, -0.18, 0], [0.27, -0.27, 0.1], 0.008), blob([0.27, -0.28, 0.11], 0.03)),
    ),
  ],
  harvestHat: ({ hair, main, second, accent }) => hatOn(
    hair,
    cloth(
      second, rounded([[0, 0.33], [0.13, 0.3], [0.23, 0.17], [0.28, 0]]),
      brim({ reach: 0.46, rise: (turn, out) => 0.01 + out ** 2 * 0.025 * cosine(turn * 4) }),
    ),
    cloth(main, hatBand(0.01, 0.08, 0.288, 0.27)),
    ([[-70, main, 40], [-44, '#c42a1f', 14], [-16, accent, -24]] as const).map(
      ([turn, colour, lean]) => cloth(
        colour,
        place(
          place(cushion(mapleLeaf, 0.05), { scale: 0.23, at: [0, 0.04, 0.3 - turn * 0.0002], turnDeg: [0, 0, lean] }),
          { turnDeg: [0, turn, 0] },
        ),
      )
    ),
    several(
      3,
      k => cloth(
        accent, rod([0.2, 0.04, 0.19], [0.24 + k * 0.05, 0.24, 0.17], 0.006),
        plume([[0.24 + k * 0.05, 0.22, 0.17], [0.26 + k * 0.08, 0.38 - k * 0.02, 0.16]], 0.022, [0, 0, 1], 1),
      ),
    ),
    gloss('#d6232e', blob([0.08, 0.065, 0.32], 0.055)),
  ),
  chefHat: ({ hair, main, accent }) => hatOn(
    hair,
    printed(
      main, [times(24, k => line('#dcdce6', 1.6, `M${k * 15 - 180} -60V0`)), rect(accent, -180, -10, 360, 4)],
      turned(tapered(0.26, 0.26, 0.278)),
    ),
    cloth(main, blob([0, 0.39, 0], [0.2, 0.15, 0.2])),
    ringed(6, () => cloth(main, blob([0, 0.33, 0.2], [0.14, 0.125, 0.135]))),
  ),
  partyHat: ({ hair, main, second, accent }) => [
    shortHair(hair),
    moved(
      { turnDeg: [-6, 0, 16] },
      moved(
        { at: [0, 0.255, 0] },
        printed(
          main,
          [
            times(8, k => line(second, 11, `M-180 ${k * 30 - 160}l360 60`)),
            strewn(60, [0, -40, 200, 60], (x, y) => oval(snow, x, y, 4, 2)),
          ],
          turned([[0, 0.42], [0.045, 0.315], [0.09, 0.21], [0.135, 0.105], [0.18, 0]]),
        ),
        pompom(accent, [0, 0.43, 0], 0.06),
        cloth(accent, place(hoop(0.18, 0.028), { turnDeg: [90, 0, 0], at: [0, 0.012, 0] })),
      ),
    ),
  ],
  nutcrackerHat: ({ main, second, accent }) => [
    hatOn(
      '#ececf2',
      cloth(second, turned([[0, 0.42], [0.3, 0.42], [0.272, 0]])),
      cloth(main, hatBand(0.36, 0.425, 0.303, 0.308), hatBand(0, 0.05, 0.282)),
      gloss(soot, peak(0.12, 0.05)),
      metal(
        accent, place(starShape(0.085, 8, 0.6), { at: [0, 0.25, 0.295] }),
        horn(
          [-80, -45, 0, 45, 80].map((turn): Vec3 => [sine(turn) * 0.295, 0.33 - cosine(turn) * 0.23, cosine(turn) * 0.29]),
          [0.013], { sides: 4 },
        ),
      ),
      cloth(snow, plume([[0, 0.38, 0.27], [0, 0.52, 0.29], [0, 0.66, 0.25]], 0.055, [0, 0, 1], 1)),
    ),
    metal(accent, cord(0.01, [-80, 10, 0.02], [-68, -34, 0.008], [0, -68, 0.008], [68, -34, 0.008], [80, 10, 0.02])),
  ],
  jesterHat: ({ hair, main, second, accent }) => hatOn(
    hair,
    cloth(accent, roundCrown(0.22), cuff(0.06, 0.3)),
    cloth(main, horn(jester[0], [0.15, 0.11, 0.055, 0.012], { sides: 10 })),
    cloth(second, place(horn(jester[0], [0.15, 0.11, 0.055, 0.012], { sides: 10 }), { scale: [-1, 1, 1] })),
    cloth(accent, horn(jester[1], [0.15, 0.1, 0.05, 0.012], { sides: 10, facing: [1, 0, 0] })),
    paired(bell([0.525, 0.1, 0.04])), bell([0, 0.46, 0.28]),
  ),
  fanHat: ({ hair, main, second, accent }) => hatOn(
    hair,
    printed(
      second, [times(3, k => rect(main, -180, -20 - k * 40, 360, 20)), rect(accent, -180, 80, 360, 100)],
      rounded([[0, 0.52], [0.27, 0.51], [0.31, 0.42], [0.255, 0.2], [0.275, 0]]),
      brim({ reach: 0.41, rise: (turn, out) => out ** 2 * 0.04 * cosine(turn * 3) }),
    ),
    moved(
      { at: [0, 0.25, 0.275] },
      cloth(accent, cushion(circle(0.11, 14), 0.02)),
      gloss(snow, place(starShape(0.085), { at: [0, 0, 0.016] })),
    ),
    paired(
      cloth(soot, rod([0.27, 0.05, 0.05], [0.44, 0.5, 0.05], 0.008)),
      cloth(accent, board([[0.44, 0.5], [0.39, 0.36], [0.58, 0.38]], 0.012)),
    ),
  ),
  wealthHat: ({ main, second, accent }) => hatOn(
    soot,
    cloth(second, roundCrown(0.25), place(roundCrown(0.38, 0.21), { at: [0, 0, -0.07] })),
    metal(main, hatBand(0, 0.07, 0.293)),
    moved({ at: [0, 0.045, 0.297] }, gem(accent, 0.03)),
    moved(
      { at: [0, 0.21, 0.21] },
      metal(
        main, horn([[-0.13, 0.07, 0], [-0.06, 0, 0], [0.06, 0, 0], [0.13, 0.07, 0]], [0.008, 0.056, 0.056, 0.008]),
        blob([0, 0.05, 0], 0.05),
      ),
    ),
    paired(
      metal(
        main, rod([0.15, 0.16, -0.12], [0.42, 0.2, -0.1], 0.013), place(hoop(0.085, 0.016, 12), { at: [0.49, 0.21, -0.1] }),
        brick([0.49, 0.21, -0.1], [0.055, 0.055, 0.05]),
      ),
      cloth(second, place(cushion(circle(0.085), 0.014), { at: [0.49, 0.21, -0.1] }), blob([0.17, 0.33, 0.1], 0.04)),
      metal(main, rod([0.14, 0.18, 0.1], [0.17, 0.32, 0.1], 0.006)),
    ),
  ),
  turban: ({ main, second, accent }) => donned(
    cloth(darker(main, 0.2), place(roundCrown(0.36, 0.275), { at: [0, -0.03, 0] })),
    [0, 1, 2].map(
      k => [-1, 1].map(
        side => cloth(
          k === 1 && side > 0 ? second : lighter(main, k * 0.08),
          place(
            place(hoop(0.265 + (k % 2) * 0.025 - k * 0.022, 0.068, 16), { turnDeg: [90, 0, 0] }),
            { at: [0, 0.035 + k * 0.105, 0], turnDeg: [0, 0, side * 11] },
          ),
        )
      )
    ),
    moved({ at: [0, 0.12, 0.345] }, gem('#f0285a', 0.048, accent)),
    cloth(snow, plume([[0, 0.16, 0.335], [0, 0.36, 0.33], [0, 0.52, 0.22]], 0.06)),
    metal(accent, turned([[0, 0.5], [0.03, 0.42], [0.08, 0.36], [0.06, 0.3]], 8)),
  ),
} satisfies Record<string, Design>;
