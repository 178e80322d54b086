// Helmets, for work, sport and war.
import { rect, ring, star } from '../../pictures/flags/shapes.ts';
import { add, place, type Vec3 } from '../../tools/mesh.ts';
import { line, times, twice } from '../face/brushes.ts';
import {
  blob,
  board,
  brick,
  brim,
  hoop,
  horn,
  origin,
  plume,
  rod,
  symmetric,
  turned,
} from '../head/solids.ts';
import {
  at,
  band,
  cord,
  dome,
  domed,
  hood,
  hoodRim,
  type Opening,
  on,
  patch,
  raised,
  roll,
  roundOpening,
} from '../head/surfaces.ts';
import { gem, star as starShape, wing } from '../head/trinkets.ts';
import {
  along,
  clear,
  cloth,
  darker,
  enamelled,
  glass,
  gloss,
  gold,
  hairy,
  lighter,
  lit,
  metal,
  moved,
  paired,
  several,
  soot,
  steel,
} from '../head/wear.ts';
import type { Design } from './design.ts';
import { browLine, cosine, donned, hatBand, hatOn, peak, roundCrown, sine } from './hatter.ts';
import { longUnderHat, scalp, underHat } from './strands.ts';

const visor: Opening = [54, 26, 30];
const chinStrap = (colour: string) =>
  cloth(
    colour,
    cord(0.009, [-76, 16, 0.02], [-70, -32, 0.008], [0, -70, 0.008], [70, -32, 0.008], [76, 16, 0.02]),
  );

/** From the forehead over the top, so many degrees round. */
const overTheTop = (fromDeg: number, toDeg: number, lift: number, count = 7) =>
  several(count, (_, share) => {
    const over = fromDeg + (toDeg - fromDeg) * share;
    return over < 90 ? at(0, over, lift) : at(180, 180 - over, lift);
  });

const comb = (fromDeg: number, toDeg: number, lift: number, radii: number[], flat: number) =>
  horn(overTheTop(fromDeg, toDeg, lift), radii, { flat, facing: [1, 0, 0], steps: 2 });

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
const porthole = (radius: number) => [
  metal(gold, hoop(radius, 0.018)),
  gloss('#6fc8e0', blob(origin, [radius, radius, 0.02])),
];

// biome-ignore format: a table
export const helmets = {
  hardHat: ({ hair, main }) => hatOn(
    hair,
    gloss(
      main, roundCrown(0.27, 0.29), brim({ reach: turn => 0.32 + 0.1 * Math.max(0, cosine(turn)) ** 2 }),
      horn(
        [[0, 0.06, 0.27], [0, 0.21, 0.18], [0, 0.265, 0], [0, 0.21, -0.18], [0, 0.06, -0.27]], [0.024],
        { flat: 2, facing: [1, 0, 0] },
      ),
    ),
    moved({ at: [0, 0.11, 0.295] }, gloss(soot, hoop(0.048, 0.016)), lit('#fffbe0', blob(origin, [0.045, 0.045, 0.022]))),
  ),
  fireHelmet: ({ hair, main }) => [
    hatOn(
      hair,
      gloss(
        main, roundCrown(0.28, 0.29),
        brim(
          { reach: turn => 0.41 - 0.07 * cosine(turn), rise: (turn, out) => 0.015 - out * (0.045 - 0.035 * cosine(turn)) }
        ),
      ),
      cloth('#ffe11f', hatBand(0.025, 0.06, 0.296, 0.29)),
      metal(
        gold,
        horn(
          [[0, 0.24, 0.2], [0, 0.3, 0], [0, 0.21, -0.2], [0, 0.05, -0.29]], [0.04, 0.035, 0.012],
          { flat: 0.5, facing: [1, 0, 0] },
        ),
      ),
      moved(
        { at: [0, 0.03, 0.305], turnDeg: [-12, 0, 0] },
        metal(gold, board(symmetric([0, 0.27], [0.09, 0.21], [0.11, 0.1], [0.08, 0], [0, 0]), 0.02)),
        gloss(main, place(starShape(0.07, 6, 0.55), { at: [0, 0.125, 0.012] })),
      ),
    ),
    chinStrap(soot),
  ],
  bikeHelmet: ({ hair, main, second }) => [
    underHat(hair),
    enamelled(
      main,
      [
        rect(second, -180, -100, 360, 26),
        times(10, k => line(soot, 9, `M${k * 36 - 162} ${-24 - cosine(k * 36 - 162) * 18}V-64`)),
        line(second, 6, 'M-180 6L-97 -11L-60 -24L0 -30L60 -24L97 -11L180 6'),
      ],
      dome(browLine, (turn, up) => 0.065 + 0.09 * Math.exp(-(((Math.abs(turn) - 180) / 40) ** 2) - ((up - 16) / 22) ** 2)),
    ),
    donned(gloss(soot, place(peak(0.1), { at: [0, 0.02, 0.02] }))), chinStrap(soot),
  ],
  knightHelmet: ({ main, second, accent }) => [
    metal(
      main, hood(0.062, [52, 24, 26]),
      patch(
        {
          top: [[0, -15], [60, -20], [90, -12]], bottom: [[0, -60], [90, -40]], turns: [-88, 88],
          lift: turn => 0.07 + 0.06 * Math.max(0, 1 - Math.abs(turn) / 50), columns: 12, rows: 3,
        }
      ),
    ),
    metal(
      lighter(main, 0.3),
      patch(
        {
          top: [[0, 56], [90, 14]], bottom: [[0, 24], [50, 20], [90, -4]], turns: [-92, 92],
          lift: turn => 0.078 + 0.06 * Math.max(0, 1 - Math.abs(turn) / 60), columns: 12,
        }
      ),
    ),
    gloss(
      soot,
      [-30, -18, -7, 7, 18, 30].map(
        turn => rod(
          at(turn, -24, 0.13 - Math.abs(turn) * 0.0012), at(turn * 1.1, -40, 0.13 - Math.abs(turn) * 0.0013), 0.008,
        )
      ),
    ),
    paired(metal(accent, blob(at(86, -2, 0.07), 0.042))),
    metal(accent, rod([0, 0.32, -0.02], [0, 0.41, -0.03], 0.04, 0.03)),
    cloth(
      second,
      [-0.07, 0, 0.07].map(
        x => plume([[0, 0.38, -0.02], [x, 0.56, -0.08], [x * 2, 0.54, -0.28], [x * 2.4, 0.3, -0.42]], 0.075, [1, 0, 0], 0.7)
      ),
    ),
  ],
  racerHelmet: ({ main, second, accent }) => [
    enamelled(
      main,
      [
        rect(second, -16, -180, 32, 150), rect(accent, -5, -180, 10, 150),
        times(36, k => rect((k + (k >> 1)) % 2 ? accent : second, (k >> 1) * 8 - 72, 44 + (k % 2) * 8, 8, 8)),
        twice(star(second, 90, 0, 16)),
      ],
      hood(0.085, visor),
    ),
    gloss(accent, hoodRim(0.018, visor, 0.04)),
    clear('#3d9fff', patch({ top: 27, bottom: -28, turns: [-66, 66], lift: 0.072, columns: 12, rows: 4 })),
    paired(metal(steel, blob(at(68, 2, 0.078), 0.026))),
  ],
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
        gloss(main, brick(origin, [0.11, 0.12, 0.02], 0, [20, -20, 0])),
        metal(accent, blob([0, 0, 0.014], 0.016)),
      ),
      metal(
        accent,
        horn(
          [[0, 0.2, 0.29], [0.14, 0.27, 0.29], [0.21, 0.42, 0.27], [0.19, 0.6, 0.24]], [0.03, 0.045, 0.035, 0.004],
          { flat: 0.25 },
        ),
      ),
    ),
    moved({ at: [0, 0.22, 0.3] }, gem(main, 0.036, accent)), chinStrap(main),
  ],
  frostHelmet: ({ main, second, accent }) => [
    hairy(second, scalp()),
    gloss(accent, dome(browLine, 0.05)),
    paired(
      gloss(main, cheekPlate()),
      gloss(
        ([, y]) => along([main, second], (y - 0.15) / 0.35),
        horn(
          [at(84, 34, 0.02), [0.42, 0.2, 0], [0.52, 0.38, 0.04], [0.44, 0.62, 0.08]], [0.085, 0.07, 0.045, 0],
          { sides: 5, steps: 2 },
        ),
      ),
    ),
    cloth(second, roll(browLine, 0.05, 0.036)),
    [-36, -18, 0, 18, 36].map(
      turn => gloss(
        main,
        place(
          turned([[0, 0.26 - Math.abs(turn) * 0.003], [0.04, 0.08], [0.03, 0]], 4, 10),
          { at: at(turn, 40, 0.04), turnDeg: [10, turn, 0] },
        ),
      )
    ),
    gloss(second, [-50, -38, 38, 50].map(turn => rod(at(turn, 20, 0.05), add(at(turn, 20, 0.05), [0, -0.1, 0]), 0.016, 0))),
    on([0, 32, 0.085], gem('#2ad6ff', 0.03, second)),
  ],
  brainHelmet: ({ main, second, accent }) => [
    hairy(
      '#e8e8f0',
      [20, 0, -20].flatMap(
        up => [-1, 1].map(
          side => horn([at(side * 104, up, -0.02), at(side * 104, up + 4, 0.16)], [0.06, 0.05, 0], { sides: 6 })
        )
      ),
      patch({ top: 30, bottom: -44, turns: [100, 260], lift: 0.024, columns: 12, rows: 4 }),
    ),
    donned(
      metal(second, hatBand(-0.01, 0.09, 0.298)),
      gloss('#e8708f', roundCrown(0.3, 0.22)),
      paired(
        several(
          4,
          k => gloss(
            '#ff9fb8',
            horn(
              several(
                9,
                (bendAt, share): Vec3 => {
                  const [round, side] = [share * 170 + 5, 10 + k * 21 + (bendAt % 2 ? 6 : -5)];
                  return [
                    sine(side) * 0.21 * sine(round) ** 0.5 + 0.012, 0.1 + cosine(side) * sine(round) * 0.21,
                    cosine(round) * 0.21 * cosine(side * 0.6),
                  ];
                },
              ),
              [0.032], { sides: 5, steps: 2 },
            ),
          ),
        ),
        metal(steel, rod([0.28, 0.05, 0], [0.42, 0.26, 0], 0.011)),
        lit(accent, blob([0.43, 0.28, 0], 0.04)),
      ),
      glass(main, place(roundCrown(0.33, 0.285), { at: [0, 0.08, 0] })),
      [-30, 0, 30].map(turn => lit(accent, blob([sine(turn) * 0.298, 0.04, cosine(turn) * 0.298], 0.016))),
    ),
  ],
  gladiatorHelmet: ({ main, second }) => [
    metal(
      main, dome([[0, 26], [60, 20], [100, 0], [125, -40], [180, -46]], 0.052), comb(46, 180, 0.07, [0.04], 0.8),
      rod(at(0, 30, 0.05), at(0, -6, 0.035), 0.024, 0.014),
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
  battleHelmet: ({ main, second, accent }) => [
    enamelled(
      main,
      [
        rect(second, -12, -180, 24, 150),
        twice(
          line(accent, 4, 'M22 -44l14 -8M22 -54l14 -8M22 -64l14 -8'),
          line(second, 1.6, 'M56 -24L70 -70L120 -90M60 40L110 60'),
        ),
      ],
      hood(0.07, [56, 24, 34]),
    ),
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
      on([22, -5, 0.052], lit(accent, blob(origin, [0.058, 0.02, 0.012], [0, 0, 16]))),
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
    metal(steel, rod([-0.35, 0, -0.03], [-0.38, 0.42, -0.1], 0.012, 0.006)),
  ],
  astronautHelmet: ({ main, second, accent }) => [
    underHat('#55290f'),
    enamelled(main, [rect(second, -9, -180, 18, 134), twice(ring(accent, 92, 0, 24, 4))], hood(0.11, [60, 38, 54])),
    gloss(accent, hoodRim(0.024, [60, 38, 54], 0.066)), clear('#6fc0ff', blob([0, -0.02, 0.07], [0.31, 0.29, 0.285])),
    paired(
      on([92, -2, 0.105], gloss(second, blob(origin, [0.085, 0.085, 0.045]))),
      on([48, 44, 0.11], lit('#fffbe0', blob(origin, 0.028))),
    ),
    metal(steel, rod([-0.39, 0, -0.02], [-0.41, 0.36, -0.04], 0.008)),
    lit('#ff3d3d', blob([-0.41, 0.37, -0.04], 0.024)),
  ],
  vikingHelmet: ({ main, second, accent }) => [
    longUnderHat('#d9731f'),
    metal(steel, dome(browLine, domed(0.045, 0.08))),
    metal(main, comb(28, 186, 0.062, [0.02], 1.8)),
    cloth(second, band(browLine, 12, 0.062)),
    [-75, -50, -25, 0, 25, 50, 75].map(turn => metal(gold, blob(at(turn, 33 - Math.abs(turn) * 0.13, 0.062), 0.015))),
    paired(
      gloss(
        accent,
        horn(
          [at(86, 36, 0.02), [0.39, 0.22, 0.02], [0.46, 0.36, 0.05], [0.41, 0.52, 0.08]], [0.075, 0.062, 0.04, 0],
          { sides: 9 },
        ),
      ),
      on([86, 33, 0.075], metal(gold, hoop(0.07, 0.016, 10))),
    ),
  ],
  diverHelmet: ({ main }) => [
    metal(main, hood(0.105, [46, 34, 48]), rod([0, 0.36, 0], [0, 0.44, 0], 0.05)),
    metal(gold, hoodRim(0.032, [46, 34, 48], 0.075), place(hoop(0.06, 0.013), { at: [0, 0.47, 0] })),
    clear('#2fd6c8', blob([0, -0.03, 0.12], [0.25, 0.235, 0.215])),
    roundOpening([58, 47, 58], 10, 0.095).filter(([, up]) => up > -40).slice(1).map(spot => metal(gold, blob(at(...spot), 0.016))),
    paired(
      on(
        [88, 0, 0.105], porthole(0.085),
        metal(gold, rod([-0.085, 0, 0.024], [0.085, 0, 0.024], 0.008), rod([0, -0.085, 0.024], [0, 0.085, 0.024], 0.008)),
      )
    ),
    on([180, 0, 0.105], porthole(0.085)),
  ],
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
    overTheTop(66, 150, 0.05, 4).map(root => metal(second, plume([root, add(root, [0, 0.11, -0.15])], 0.05, [1, 0, 0]))),
  ],
} satisfies Record<string, Design>;
