// Helmets, for work and sport.
import { origin, place, type Vec3 } from '../../tools/mesh.ts';
import { line, rect, ring, star, times, twice } from '../../tools/pen/marks.ts';
import { several } from '../../tools/several.ts';
import { board, puffyStar } from '../../tools/solids/flat.ts';
import { hoop, horn, rod } from '../../tools/solids/long.ts';
import { symmetric } from '../../tools/solids/outlines.ts';
import { blob } from '../../tools/solids/round.ts';
import { brim } from '../head/brim.ts';
import {
  at,
  cord,
  dome,
  hood,
  hoodRim,
  type Opening,
  on,
  patch,
  roundOpening,
  stripe,
} from '../head/surfaces.ts';
import {
  clear,
  cloth,
  enamelled,
  glass,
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
import { browLine, cosine, donned, hatBand, hatOn, peak, roundCrown, sine } from './hatter.ts';
import { underHat } from './strands.ts';

/**
 * The racer's shell and its rim both take this, so the rim keeps to the edge of the hole. The
 * tinted pane has its own numbers and must be matched by hand: it goes out to 66 where this stops
 * at 54.
 */
const visor: Opening = [54, 26, 30];
/**
 * One cord, given as turn, height and lift, from one temple under the chin to the other. The
 * points mirror each other about turn 0, so a change on one side needs its twin.
 */
export const chinStrap = (colour: string) =>
  cloth(
    colour,
    cord(0.009, [-76, 16, 0.02], [-70, -32, 0.008], [0, -70, 0.008], [70, -32, 0.008], [76, 16, 0.02]),
  );
/**
 * Made flat about the origin and looking along z; `on` has to set it in place. The pane is as wide
 * as the hoop, which leaves no gap between them.
 */
const porthole = (radius: number) => [
  metal(gold, hoop(radius, 0.018)),
  gloss('#6fc8e0', blob(origin, [radius, radius, 0.02])),
];

// biome-ignore format: a table
export const helmets = {
  // The brim is 0.42 out in front, 0.345 at a turn of 60, and 0.32 from the sides backward.
  // Without the `Math.max`, squaring the cosine would give a second peak at the back. The lamp
  // stands at 0.295, just clear of the crown's 0.29.
  hardHat: ({ hair, main }) => hatOn(
    hair,
    gloss(
      main, roundCrown(0.27, 0.29), brim({ reach: turn => 0.32 + 0.1 * Math.max(0, cosine(turn)) ** 2 }),
      horn([[0, 0.06, 0.27], [0, 0.21, 0.18], [0, 0.265, 0], [0, 0.21, -0.18], [0, 0.06, -0.27]], [0.024], { flat: 2, facing: [1, 0, 0] }),
    ),
    moved({ at: [0, 0.11, 0.295] }, gloss(soot, hoop(0.048, 0.016)), lit('#fffbe0', blob(origin, [0.045, 0.045, 0.022]))),
  ),
  // The brim reaches 0.34 in front, 0.41 at the sides and 0.48 behind, and droops more toward the
  // back. The chin strap stays outside `hatOn`, since it is laid on the head itself and must not
  // tilt with the hat.
  fireHelmet: ({ hair, main }) => [
    hatOn(
      hair,
      gloss(
        main, roundCrown(0.28, 0.29),
        brim({ reach: turn => 0.41 - 0.07 * cosine(turn), rise: (turn, out) => 0.015 - out * (0.045 - 0.035 * cosine(turn)) }),
      ),
      cloth('#ffe11f', hatBand(0.025, 0.06, 0.296, 0.29)),
      metal(
        gold,
        horn([[0, 0.24, 0.2], [0, 0.3, 0], [0, 0.21, -0.2], [0, 0.05, -0.29]], [0.04, 0.035, 0.012], { flat: 0.5, facing: [1, 0, 0] }),
      ),
      moved(
        { at: [0, 0.03, 0.305], turnDeg: [-12, 0, 0] },
        metal(gold, board(symmetric([0, 0.27], [0.09, 0.21], [0.11, 0.1], [0.08, 0], [0, 0]), 0.02)),
        gloss(main, place(puffyStar(0.07, { points: 6, inner: 0.55 }), { at: [0, 0.125, 0.012] })),
      ),
    ),
    chinStrap(soot),
  ],
  // The lift swells from about 0.065 in front to 0.155 at the back, at a height of 16. Taking the
  // turn without its sign makes both sides of the seam at 180 agree. The slits all stop at -64 but
  // start lower toward the back, so they are longer there. Only the peak is donned, because the
  // dome is already shaped to the head.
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
  // Two squares share a column, `k >> 1`, and `k % 2` is the row. The colour goes by the sum of
  // the two: k = 2 gives 3 and the accent, k = 3 gives 4 and the second colour. The pane lies at
  // 0.072, under the shell's 0.085, so its margins are tucked in behind the opening.
  racerHelmet: ({ main, second, accent }) => [
    enamelled(
      main,
      [
        times(36, k => rect((k + (k >> 1)) % 2 ? accent : second, (k >> 1) * 8 - 72, 44 + (k % 2) * 8, 8, 8)),
        twice(star(second, 90, 0, 16)),
      ],
      hood(0.085, visor),
    ),
    gloss(second, stripe(0.085, [38, 222], 5, 10.5), stripe(0.085, [38, 222], 5, -10.5)), gloss(accent, stripe(0.085, [38, 222], 5.5)),
    gloss(accent, hoodRim(0.018, visor, 0.04)),
    clear('#3d9fff', patch({ top: 27, bottom: -28, turns: [-66, 66], lift: 0.072, columns: 12, rows: 4 })),
    paired(metal(steel, blob(at(68, 2, 0.078), 0.026))),
  ],
  // The glass starts at 0.08, a little below the band's upper edge at 0.09, so its open foot is
  // hidden. The folds, aerials and bulbs are made for one side and paired.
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
            horn(several(
                9,
                (bendAt, share): Vec3 => {
                  // Running from 5 to 175 keeps the sine above zero, as the root below would give
                  // NaN for a negative one. Every other bend swings the fold sideways: the first
                  // goes between 5 and 16, the next between 26 and 37, so neighbours never cross.
                  const [round, side] = [share * 170 + 5, 10 + k * 21 + (bendAt % 2 ? 6 : -5)];
                  // The added 0.012 holds the folds off the middle, which leaves a groove between
                  // the halves. At a round of 90 and a side of 5 the point is about [0.030, 0.309,
                  // 0].
                  return [
                    sine(side) * 0.21 * sine(round) ** 0.5 + 0.012, 0.1 + cosine(side) * sine(round) * 0.21,
                    cosine(round) * 0.21 * cosine(side * 0.6),
                  ];
                },
              ), [0.032], { sides: 5, steps: 2 }),
          ),
        ),
        metal(steel, rod([0.28, 0.05, 0], [0.42, 0.26, 0], 0.011)),
        lit(accent, blob([0.43, 0.28, 0], 0.04)),
      ),
      glass(main, place(roundCrown(0.33, 0.285), { at: [0, 0.08, 0] })),
      [-30, 0, 30].map(turn => lit(accent, blob([sine(turn) * 0.298, 0.04, cosine(turn) * 0.298], 0.016))),
    ),
  ],
  // The opening is written out for both the shell and the rim, and the two must stay equal. The
  // aerial and its red light are left out of the pairing, so they stand on one side only.
  astronautHelmet: ({ main, second, accent }) => [
    underHat('#55290f'),
    enamelled(main, twice(ring(accent, 92, 0, 24, { width: 4 })), hood(0.11, [60, 38, 54])), gloss(second, stripe(0.11, [50, 222], 9)),
    gloss(accent, hoodRim(0.024, [60, 38, 54], 0.066)), clear('#6fc0ff', blob([0, -0.02, 0.07], [0.31, 0.29, 0.285])),
    paired(
      on([92, -2, 0.105], gloss(second, blob(origin, [0.085, 0.085, 0.045]))),
      on([48, 44, 0.11], lit('#fffbe0', blob(origin, 0.028))),
    ),
    metal(steel, rod([-0.39, 0, -0.02], [-0.41, 0.36, -0.04], 0.008)),
    lit('#ff3d3d', blob([-0.41, 0.37, -0.04], 0.024)),
  ],
  // The rivets follow a wider ring than the opening, so they sit on the metal outside the rim. The
  // bars lie 0.024 out, in front of the pane's 0.02; the porthole at the back has none.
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
} satisfies Record<string, Design>;
