// Haircuts that end above the collar.
import { type Hairline, hairlines } from '../../figure/body/hair.ts';
import { lighter } from '../../tools/colour.ts';
import { bend, place, type Vec3 } from '../../tools/mesh.ts';
import { disc, faint, line, oval, placed, star, times, twice } from '../../tools/pen/marks.ts';
import { blurred } from '../../tools/pen/soft.ts';
import { strewn } from '../../tools/pen/strewn.ts';
import { several } from '../../tools/several.ts';
import { cushion } from '../../tools/solids/flat.ts';
import { hoop, horn, rod } from '../../tools/solids/long.ts';
import { heartOutline } from '../../tools/solids/outlines.ts';
import { blob, turnedFromTop } from '../../tools/solids/round.ts';
import { at, band, dome, domed, on, patch, raised, roll, upon } from '../head/surfaces.ts';
import { fleece, wing } from '../head/trinkets.ts';
import { dyed } from '../materials.ts';
import {
  along,
  cloth,
  darker,
  gloss,
  hairy,
  metal,
  moved,
  paired,
  printed,
  reshaped,
  sheer,
  snow,
  soot,
  streaked,
} from '../wear.ts';
import { type Design, rainbow } from './design.ts';
import {
  bothSides,
  combedBack,
  curls,
  fringe,
  nape,
  parted,
  scalp,
  shaved,
  sleek,
  spike,
  spikes,
  strand,
  tress,
} from './strands.ts';

/**
 * `peaked` below takes over `short` from its third point, so that point has to stay beyond turn 42
 * for the list to keep its order.
 */
const { short, swept, long, hat } = hairlines;
/**
 * Pairs of turn and height in degrees, from the face at 0 to the back at 180. The line lies high
 * all the way round, so the cuts here that use it leave the sides to a shaved layer beneath.
 */
export const onTop: Hairline = [[0, 37], [50, 37], [90, 36], [180, 22]]; // biome-ignore format: a table
const peaked: Hairline = [[0, 22], [21, 40], [42, 38], ...short.slice(2)]; // biome-ignore format: a table

const horseshoe = (lift: number) =>
  patch({
    top: [
      [60, 16],
      [100, 26],
      [180, 18],
    ],
    bottom: short,
    turns: [62, 298],
    lift,
    columns: 26,
    rows: 4,
  });

// biome-ignore format: a table
export const shortCuts = {
  // Tress points are turn, height and lift. The locks start on the negative side and end on the
  // positive, rising as they go, the first from 0.04 to 0.135, so the hair lies across the head in
  // layers.
  neat: ({ hair }) => hairy(hair, scalp(short, 0.074, 0.02), fringe({ end: 25, swept: 14, lift: 0.062 }), nape(),
    tress({ wide: 0.085, thick: 0.04, fullest: 0.4 }, [-80, 62, 0.04], [-50, 76, 0.085], [40, 76, 0.095], [70, 64, 0.135]),
    tress({ wide: 0.085, thick: 0.04, fullest: 0.4 }, [-140, 66, 0.04], [-140, 82, 0.09], [100, 82, 0.105], [88, 68, 0.165]),
    tress({ wide: 0.07, thick: 0.036, fullest: 0.4 }, [-58, 54, 0.04], [-38, 62, 0.078], [10, 64, 0.088], [36, 58, 0.115])),
  buzz: ({ hair }) => shaved(hair, 0.25, '', 0.88),
  // `strand` takes points in space, hence the calls to `at`. `k % 3` is 0 for the first and last
  // of the four, so the inner two stand 0.025 higher and the front is rounded. Roots at -0.01 are
  // sunk out of sight.
  quiff: ({ hair }) => hairy(hair, scalp(short, 0.04), nape(0.034, 0.03), combedBack(0.04).slice(1),
    [-30, -10, 12, 32].map((turn, k) => strand({ wide: 0.066, thick: 0.046 }, at(turn, 33, -0.01), at(turn, 44, 0.07), at(turn + 6, 56, 0.125 + (k % 3 ? 0.025 : 0)), at(turn + 26, 72, k % 3 ? 0.17 : 0.13)))),
  // The parting lies near turn -45: the first lock leaves it at -44 for the positive side, the
  // third at -46 for the other. Moving it means moving both starts.
  sideParting: ({ hair }) => hairy(hair, scalp(short, 0.03), nape(0.026, 0.02),
    tress({ wide: 0.072, thick: 0.044 }, [-44, 40, 0], [-18, 46, 0.06], [22, 42, 0.056], [56, 28, 0.034], [72, 16, 0.024]),
    tress({ wide: 0.1, thick: 0.04 }, [-70, 50, 0.005], [-30, 70, 0.054], [54, 64, 0.05], [86, 40, 0.034], [98, 20, 0.024]),
    tress({ wide: 0.06, thick: 0.03 }, [-46, 38, -0.01], [-72, 30, 0.028], [-102, 20, 0.03], [-130, 6, 0.022])),
  crop: ({ hair }) => [
    shaved(darker(hair, 0.25), 0.3),
    hairy(hair, scalp(onTop, 0.036, 0.026), fringe({ count: 7, aside: 46, end: 26, blunt: 1, lift: 0.036 })),
  ],
  curly: ({ hair }) => curls(mesh => hairy(hair, mesh), 58, 0.02, 0.062),
  // The bend squares the round block: a point at x 0.17, z 0.17 grows to 0.18 each way, while one
  // on an axis keeps its width. Below height 0.2 the edge rises in front and drops behind, by z
  // times 0.14, and the top stays level.
  flatTop: ({ hair }) => [
    shaved(hair, 0.7),
    printed(
      hair,
      strewn(1500, [0, -60, 260, 60], (x, y, vary) => disc(vary > 0.5 ? lighter(hair, 0.2) : darker(hair, 0.5), x, y, 1.5)),
      bend(
        turnedFromTop([[0, 0.36], [0.2, 0.36], [0.24, 0.335], [0.235, 0.24], [0.228, 0.15], [0.2, 0.12]], { sides: 24 }),
        ([x, y, z]) => [
          x * (1 + Math.abs(z) * 0.35), y + (y < 0.2 ? z * 0.14 - 0.015 : 0), z * (1 + Math.abs(x) * 0.35) - 0.012,
        ],
      ),
    ),
  ],
  afro: ({ hair }) => [
    hairy(hair, scalp(short, 0.014, 0.016)), curls(mesh => hairy(hair, mesh), 58, 0.11, 0.092, raised(swept, 6)),
  ],
  // Twelve locks at 30 degree steps; `Math.PI / 6` is that same step in radians, so change both
  // together. Tips end at 20 in front, 4 at the sides and -12 behind, following the scalp's
  // sloping edge.
  bowl: ({ hair }) => [
    shaved(hair, 0.4),
    hairy(
      hair, scalp([[0, 20], [60, 14], [97, 4], [180, -14]], 0.06, 0.056),
      several(
        12,
        (k) => tress(
          { wide: 0.08, thick: 0.014, fullest: 0.72, blunt: 1 }, [k * 30, 86, 0.05], [k * 30, 54, 0.06],
          [k * 30, 32, 0.058], [k * 30, 4 + Math.cos((k * Math.PI) / 6) * 16, 0.046],
        ),
      ),
    ),
  ],
  cornrows: ({ hair }) => [shaved(hair, 0.1, '', 0.4), hairy(hair, sleek(several(7, (k, share) => {
    // Sideways angle of the row in radians, not degrees, from -1.05 to 1.05 with the middle row at
    // 0.
    const aside = (share * 2 - 1) * 1.05;
    const points = several(23, (_, way): Vec3 => {
      // Angle from the front over the top: pi / 2 is the crown and pi straight back. The middle
      // row runs from 0.72 to 4.02, well down the nape; an outermost one stops at about 3.34.
      const over = 0.72 - Math.abs(aside) * 0.1 + way * (3.3 - Math.abs(aside) * 0.55);
      // Rows draw together towards the nape. The cube delays it: halfway the angle has lost 5
      // percent, at the end 40.
      const narrow = aside * (1 - way ** 3 * 0.4);
      // Front and back use different depths, 0.256 and 0.27. The switch at 1.57 causes no step,
      // since the cosine is almost zero there.
      return [
        Math.sin(narrow) * 0.272, Math.sin(over) * Math.cos(narrow) * 0.29,
        Math.cos(over) * Math.cos(narrow) * (over < 1.57 ? 0.256 : 0.27),
      ];
    });
    // Thick and thin alternate along the plait, and adding `k` shifts neighbours by one so that
    // bulges do not lie side by side. The 23 widths match the 23 points.
    return horn(points, several(23, bead => ((bead + k) % 2 ? 0.036 : 0.025)), { steps: 1, sides: 6 });
  })))],
  // Adds no hair, just blurred highlights on a shell 0.006 off the skin, which keeps the two
  // surfaces from coinciding.
  bald: () => sheer('none', blurred(3, faint(0.55, oval(snow, -34, -50, 20, 7), disc(snow, -4, -50, 4))), dome(30, 0.006)),
  // Strand points here are plain x, y, z. The middle roll peaks at 0.41 and the outer two at 0.37,
  // and `x * 0.6` gathers them behind.
  pompadour: ({ hair }) => hairy(
    hair, scalp(), nape(0.02, 0.02), combedBack(0.03).slice(1),
    [-0.1, 0, 0.1].map(
      x => strand(
        { wide: 0.1, thick: 0.085, fullest: 0.42 }, [x, 0.14, 0.17], [x * 1.1, 0.27, 0.31],
        [x * 1.1, 0.41 - Math.abs(x) * 0.4, 0.22], [x, 0.37, 0], [x * 0.6, 0.24, -0.19],
      )
    ),
  ),
  // Roots step back from turn 40 to 142 while tips go from -52 to -124, so the locks cross the
  // crown side by side. `k % 3` varies their height there: 62, 69, 76, 62.
  undercut: ({ hair }) => [
    shaved(darker(hair, 0.6), 0.45),
    hairy(
      hair, scalp(raised(onTop, 6), 0.03, 0.02),
      several(
        4,
        k => tress(
          { wide: 0.08, thick: 0.042 }, [40 + k * 34, 42, 0], [30 + k * 40, 62 + (k % 3) * 7, 0.066],
          [-36 - k * 30, 54, 0.075], [-52 - k * 24, 22, 0.06],
        ),
      ),
    ),
  ],
  // Colour depends on height alone: -0.05 gives the dark shade, 0.15 the hair's own and 0.35
  // white.
  silver: ({ hair }) => streaked(
    ([, y]) => along([darker(hair, 0.5), hair, snow], (y + 0.05) / 0.4), scalp(), combedBack(0.066, [166, -4, 0.05]),
    nape(0.025, 0.04),
  ),
  topknot: ({ hair, main }) => [
    shaved(hair, 0.7),
    hairy(
      hair, scalp(onTop, 0.03, 0.024), sleek(blob([0, 0.385, -0.08], [0.098, 0.085, 0.098])),
      [-50, 0, 50].map(
        turn => tress({ wide: 0.07, thick: 0.024 }, [turn, 36, 0], [turn * 1.2, 62, 0.032], [turn * 3 + 1, 84, 0.03])
      ),
    ),
    upon([180, 76, 0.04], 1, gloss(main, place(hoop(0.058, 0.02), { turnDeg: [90, 0, 0] }))),
  ],
  pixie: ({ hair }) => hairy(
    hair, scalp(short, 0.036), nape(0.034, 0.02),
    tress({ wide: 0.1, thick: 0.036, fullest: 0.5 }, [70, 60, 0.01], [16, 50, 0.052], [-26, 31, 0.04], [-54, 8, 0.024]),
    tress(0.075, [40, 80, 0.02], [-46, 58, 0.05], [-72, 30, 0.04], [-84, 8, 0.04]),
    tress(0.055, [30, 62, 0.02], [48, 40, 0.04], [56, 14, 0.02]),
    bothSides(tress(0.03, [72, 24, 0.01], [73, -6, 0.02], [60, -26, 0.01])),
  ),
  curtains: ({ hair }) => hairy(
    hair, scalp(short, 0.04), nape(0.04, 0.03, -30), parted(0, 4, 0.07),
    bothSides(tress(0.045, [0, 42, 0], [13, 40, 0.07], [30, 24, 0.05], [44, 6, 0.02])),
  ),
  slick: ({ hair }) => gloss(hair, scalp(short, 0.022, 0.012), combedBack(0.018, [172, -34, 0.016]), nape(0.008, 0.02)),
  // The last lock takes `main` and lies higher than the fringe beneath it, 0.07 against 0.058, or
  // the streak would be covered.
  emo: ({ hair, main }) => [
    hairy(
      hair, scalp(long, 0.045, 0.03), nape(0.05, 0.09),
      bothSides(tress(0.07, [84, 60, 0.02], [84, 16, 0.056], [76, -42, 0.04])),
      tress({ wide: 0.105, thick: 0.03, fullest: 0.5 }, [-60, 66, 0.02], [-4, 46, 0.058], [28, 12, 0.04], [42, -28, 0.022]),
      tress(0.06, [-20, 70, 0.02], [-48, 42, 0.05], [-60, 6, 0.025]),
    ),
    hairy(main, tress({ wide: 0.045, thick: 0.022 }, [-50, 54, 0.04], [-18, 38, 0.07], [6, 14, 0.05], [22, -14, 0.03])),
  ],
  // Sixteen locks at 22.5 degree steps, the same step as `Math.PI / 8`. The cosine tilts the ring:
  // roots lie at 53 in front and 19 behind, leaving the crown bare.
  tonsure: ({ hair }) => hairy(
    hair, sleek(patch({ top: raised(hat, 26), bottom: raised(hat, -2), lift: 0.026, rows: 3 })),
    several(
      16,
      k => tress(
        { wide: 0.05, thick: 0.022, blunt: 1, fullest: 0.5 }, [k * 22.5, 36 + Math.cos((k * Math.PI) / 8) * 17, 0.005],
        [k * 22.5, 21 + Math.cos((k * Math.PI) / 8) * 17, 0.034], [k * 22.5, 4 + Math.cos((k * Math.PI) / 8) * 17, 0.02],
      ),
    ),
  ),
  imp: ({ hair, main }) => [
    hairy(hair, scalp(peaked), combedBack(0.03).slice(1), nape(0.02, 0.05)),
    paired(gloss(main, horn([at(38, 46, 0), at(48, 46, 0.12), at(44, 58, 0.22)], [0.058, 0.04, 0], { sides: 8 }))),
  ],
  // `horseshoe` spans turns 62 to 298, round the back through 180, so brow and crown stay bare
  // apart from three thin strands combed across.
  grandpa: ({ hair }) => [
    hairy(
      hair, sleek(horseshoe(0.016)),
      [0, 1, 2].map(
        k => tress(
          { wide: 0.008, thick: 0.005 }, [-70 - k * 12, 30, 0], [-20 - k * 40, 66 + k * 6, 0.02], [60 + k * 20, 50, 0.03],
        )
      ),
    ),
    paired(
      fleece(
        [[76, 13], [94, 18], [112, 10], [128, -6], [146, 4], [166, -6], [150, -24]], 0.02, 0.056, mesh => cloth(hair, mesh),
      )
    ),
  ],
  // 126 spots make 7 rows of 18, odd rows shifted by half a step. The remainders give a scatter
  // that is the same on each build: spot 19 lands at x -145, y -50 with scale 1.
  leopard: ({ hair }) => printed(
    hair,
    times(126, k => placed({ x: (k % 18) * 20 - 175 + (Math.floor(k / 18) % 2) * 10, y: Math.floor(k / 18) * 19 - 72 + ((k * 7) % 5), scale: 0.85 + (k % 3) * 0.15, turn: k * 77 }, disc('#b8641c', 0, 0, 5) + line('#26140a', 3, 'M-5 -2A5 5 0 0 1 3 -4M5 0A5 5 0 0 1 -3 4'))),
    patch({ bottom: short, lift: domed(0.014, 0.03), columns: 48, rows: 8 }),
  ),
  // Curls are made in white, then recoloured by angle round a point at height -0.16: straight
  // above it is the middle of the rainbow, 1.5 radians to either side its ends.
  rainbowAfro: () => reshaped(
    mesh => dyed(mesh, ([x, y]) => along(rainbow, 0.5 + Math.atan2(x, y + 0.16) / 3)),
    curls(mesh => streaked(snow, mesh), 62, 0.1, 0.09),
  ),
  // The sheet narrows towards the crown, so patches are widened by 1 / cos: about 1.53 at y -52.
  // The cosine reaches zero at 95, so y has to stay well inside that. An inner ratio of 0.81,
  // close to cos 36 degrees, fills the star out to a pentagon.
  football: () => [
    printed(
      snow,
      [
        twice(...[[0, -52, 17], [62, -34, 17], [122, -10, 16], [180, -40, 17], [180, 24, 15], [112, -62, 13]].map(
            ([x, y, size]) => placed({ x, y, scale: [1 / Math.cos((y * Math.PI) / 190), 1] }, star(soot, 0, 0, size, { inner: 0.81 }), times(5, k => placed({ turn: k * 72 }, line(soot, 1.4, `M0 0V${-size * 1.75}`))))
          )),
      ],
      patch({ bottom: short, lift: domed(0.02, 0.05), columns: 48, rows: 8 }),
    ),
  ],
  vampire: ({ main, accent }) => [
    hairy(
      main, scalp(peaked, 0.04), combedBack(0.045, [150, 22, 0.13]).slice(1), nape(0.03, 0.07),
      bothSides(spike([62, 44], 0.15, 0.07, [0, 0.7, -0.7])), tress(0.05, [0, 20, 0], [0, 48, 0.036], [0, 84, 0.04]),
    ),
    hairy(accent, bothSides(tress(0.028, [52, 26, 0.02], [78, 34, 0.066], [120, 32, 0.07]))),
  ],
  // The second fleece sits at 0.13 over the first at 0.05 for fuller sides. The hat's accent band
  // is 0.004 to 0.005 wider than its wall, so it shows instead of merging.
  clownWig: ({ main, second, accent }) => [
    paired(
      fleece(
        [[78, 24], [96, 34], [100, 10], [120, 22], [124, -6], [146, 10], [168, 16], [150, -18], [172, -14]], 0.05, 0.09,
        mesh => cloth(second, mesh),
      ),
      fleece([[92, 24], [112, 14]], 0.13, 0.085, mesh => cloth(second, mesh)),
    ),
    upon(
      [-24, 76, -0.015], 1,
      cloth(main, turnedFromTop([[0, 0.15], [0.07, 0.13], [0.09, 0.07], [0.09, 0.025], [0.15, 0.025], [0.14, 0], [0, 0]], { sides: 14 })),
      cloth(accent, turnedFromTop([[0.094, 0.065], [0.095, 0.025]], { sides: 14 })),
    ),
    on([0, -22, 0.03], gloss(second, blob([0, 0, 0], 0.048))),
  ],
  // Turning the wing by -84 undoes the turn of its place at 84, so it faces front; keep the two in
  // step.
  cupid: ({ main, second, accent }) => [
    curls(mesh => hairy(accent, mesh), 40, 0.024, 0.072),
    paired(on([84, 20, 0.08], moved({ turnDeg: [0, -84, 0] }, wing(main, 0.24)))),
    gloss(second, place(cushion(heartOutline(0.075), 0.035), { at: [0, 0.47, 0.04] })),
    metal(accent, rod([0, 0.3, 0.04], [0, 0.43, 0.04], 0.007)),
  ],
  // The thin arm and its ball stand outside `paired`, so they appear on one side, from beside the
  // cup at -88 round to -26.
  host: ({ hair, main, accent }) => [
    hairy(
      hair, scalp(), nape(0.03, 0.02),
      tress({ wide: 0.09, thick: 0.066 }, [46, 34, 0], [18, 46, 0.08], [-26, 48, 0.1], [-62, 44, 0.13]),
      tress({ wide: 0.1, thick: 0.05 }, [80, 44, 0], [40, 72, 0.07], [-80, 66, 0.07], [-106, 46, 0.1]),
    ),
    paired(gloss(main, place(blob([0, 0, 0], [0.03, 0.058, 0.055]), { at: at(91, -12, 0.045) }))),
    metal(accent, horn([at(-88, -18, 0.06), at(-58, -32, 0.05), at(-28, -36, 0.05)], [0.009], { sides: 4 })),
    cloth(main, blob(at(-26, -36, 0.05), 0.028)),
  ],
  samba: ({ hair, main, second }) => [
    curls(mesh => hairy(hair, mesh), 40, 0.05, 0.062, raised(hat, 14)),
    hairy(hair, scalp(short, 0.012, 0.016)),
    printed(main, line(second, 5, 'M-180 3L-97 -15L-60 -28L0 -34L60 -28L97 -15L180 3'), band(hat, 15, 0.04)),
  ],
  choppy: ({ hair }) => [
    shaved(darker(hair, 0.5), 0.55),
    hairy(
      hair, scalp(onTop, 0.036, 0.026), fringe({ count: 6, aside: 42, end: 23, swept: 10, lift: 0.04 }),
      spikes(15, 0.08, 0.06, [0.3, 0.1, 1.2], raised(onTop, 12)),
    ),
  ],
  // The star is stretched by 1.3 against the narrowing towards the crown; the formula in
  // `football` gives about 1.28 at this height.
  starFade: ({ hair }) => shaved(
    hair, 0.05,
    twice(placed({ x: 54, y: -41, scale: [1.3, 1] }, star('#000', 0, 0, 15, { inner: 0.45 })), line('#000', 2.4, 'M78 -34Q130 -30 176 -4M76 -24Q130 -18 172 10')),
  ),
  // Four path points and five widths: the roll swells to 0.105 halfway and ends at z 0.42, ahead
  // of the brow. The small strand drops to 0.11 and hooks up again to 0.15.
  rockabilly: ({ hair }) => gloss(
    hair, scalp(), combedBack(0.036, [176, -20, 0.04]), nape(0.014, 0.03),
    bothSides(tress({ wide: 0.036, blunt: 1, fullest: 0.7 }, [72, 12, 0], [71, -16, 0.012], [62, -38, 0.008])),
    horn([[0, 0.27, -0.05], [0, 0.31, 0.14], [0, 0.3, 0.33], [0, 0.24, 0.42]], [0.05, 0.1, 0.105, 0.09, 0.045], { sides: 10, flat: 1.35, facing: [1, 0, 0] }),
    strand(0.016, [0, 0.24, 0.3], [0.02, 0.15, 0.28], [0.06, 0.11, 0.26], [0.07, 0.15, 0.26]),
  ),
  // The stripe's 5 lies 8 above the band's -3, half of its 16, so shift the two together. Spikes
  // start at 28, clear of both.
  sweatband: ({ hair, main, second }) => [
    hairy(hair, scalp(short, 0.03, 0.014), spikes(13, 0.11, 0.07, [0, 0, 0.3], raised(hat, 28))),
    cloth(main, band(raised(hat, -3), 16, 0.036)),
    cloth(second, roll(raised(hat, 5), 0.034, 0.011)),
  ],
} satisfies Record<string, Design>;
