// Hoods with animals' faces, flowers and the like: they go round the whole head and leave the wearer's face open.
import { radians } from '../../../src/base/numbers.ts';
import { add, origin, place, scaled, unit, type Vec2, type Vec3 } from '../../tools/mesh.ts';
import { disc, line, oval, path, ring, times, twice } from '../../tools/pen/marks.ts';
import { strewn } from '../../tools/pen/strewn.ts';
import { several } from '../../tools/several.ts';
import { step } from '../../tools/sheet.ts';
import { cushion, puffyLeaf } from '../../tools/solids/flat.ts';
import { horn, plume, rod } from '../../tools/solids/long.ts';
import { blob } from '../../tools/solids/round.ts';
import {
  at,
  band,
  hood,
  hoodRim,
  type Opening,
  on,
  onPrint,
  raised,
  roundOpening,
  spread,
  strap,
  stripe,
  upon,
  wholeFace,
} from '../head/surfaces.ts';
import { beadEye, bow, ear, fleece, pompom } from '../head/trinkets.ts';
import {
  cloth,
  darker,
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
  steel,
  streaked,
  type Wear,
} from '../wear.ts';
import type { Design } from './design.ts';
import { browLine } from './hatter.ts';
import { draped, parted, tress } from './strands.ts';

/** Padded on top, where the animal's face is. */
const padding = (_: number, up: number) => 0.062 + 0.035 * step(10, 55, up);
/**
 * The shell grows from 0.062 thick low down to 0.097 on top. Whatever is set on it has to allow
 * for that: the eyes, at 0.086, sink in slightly.
 */
const plush = () => hood(padding, wholeFace);

/**
 * The bead is tipped before it is put on the head. At a height of 47 it would stare upward; 24
 * degrees forward leaves it looking only about 23 above the level. To change `turn` alone, pass
 * `undefined` for `white`, as the unicorn does.
 */
const eyes = (radius = 0.03, white?: string, turn = 30) =>
  paired(on([turn, 47, 0.086], moved({ turnDeg: [24, 0, 0] }, beadEye(radius, white))));

/**
 * The nose sits on the muzzle's surface: 0.4 of the way up an ellipsoid, the front is at about
 * 0.92 of its length. For the panda's 0.066 by 0.042 by 0.066 that puts it at a height of 0.232
 * and 0.291 forward. Other sizes keep the fit.
 */
const snout = (colour: string, nose: string, [wide, high, long]: Vec3): Wear => [
  cloth(colour, blob([0, 0.215, 0.235], [wide, high, long])),
  gloss(nose, blob([0, 0.215 + high * 0.4, 0.23 + long * 0.92], [0.034, 0.024, 0.024])),
];

/** Along the upper edge of the opening, or all round it. */
const teeth = (long: number, within: (up: number) => boolean, count = 18) =>
  gloss(
    snow,
    roundOpening(wholeFace, count, 0.03)
      .slice(1)
      .filter(([, up]) => within(up))
      .map(([turn, up]) =>
        rod(at(turn, up, 0.03), at(turn * (1 - long), (up + 14) * (1 - long) - 14, 0.026), 0.024, { tip: 0 }),
      ),
  );

/**
 * A row of flat plates along the middle line, from above the brow, over the top and down the back.
 */
const backPlates = (colour: string, count: number, high: number) =>
  several(count, (_, share) => {
    // Degrees along one arc that starts at the front, so 90 is the top of the head and 196 is low
    // on the back.
    const over = 66 + share * 130;
    // Heights end at 90, so past the top the arc is measured again from behind: 131 becomes a turn
    // of 180 at a height of 49, and 196 one at -16.
    const root = over < 90 ? at(0, over, 0.06) : at(180, 180 - over, 0.05);
    // Each plate points straight out from the middle of the head and is thin from side to side.
    // The last is 0.7 as high as the first, so 0.17 comes down to 0.119.
    return cloth(
      colour,
      horn([root, add(root, scaled(unit(root), high * (1 - share * 0.3)))], [0.08, 0.06, 0.005], {
        flat: 0.35,
        facing: [1, 0, 0],
      }),
    );
  });

/**
 * The ninja and the mummy each use it for both the hood and the rim, which keeps the edge and its
 * hem together.
 */
const slit: Opening = [50, 22, 17];
/**
 * Centred on the skin itself, with no lift, so only the outer half shows. The caller gives the
 * colour.
 */
const overTheNose = () => blob(at(0, -24, 0), [0.085, 0.044, 0.05]);
/**
 * Odd strips rise by 64 and even ones fall by 46, so they cross like wound cloth. Strip 2 goes
 * from -142 to -96 and strip 3 from -78 to -142. Later strips are painted over earlier ones, each
 * with a line along its upper edge. They run from -190 to 190 so that the slanted ends fall
 * outside the print.
 */
const wrapping = (colour: string, gap: string) =>
  times(
    15,
    k =>
      path(
        k % 2 ? colour : darker(colour, 0.1),
        `M-190 ${k * 24 - 190 + (k % 2) * 40}l380 ${k % 2 ? -64 : 46}v30l-380 ${k % 2 ? 64 : -46}z`,
      ) + line(gap, 1.6, `M-190 ${k * 24 - 190 + (k % 2) * 40}l380 ${k % 2 ? -64 : 46}`),
  );

/** Each petal is set by itself, so that it stays round behind. */
const scarfFlower = ([turn, up]: Vec2, petal: string, leaves: string) => {
  // A degree of turn gets shorter toward the top of the head, so the sideways part is divided by
  // the cosine of the height; at 60 it doubles. Flowers must stay clear of 90, where that cosine
  // is nearly zero. `angle` is in radians, with 0 straight up.
  const beside = (angle: number, far: number): Vec2 => [
    turn + (Math.sin(angle) * far) / Math.cos(radians(up)),
    up + Math.cos(angle) * far,
  ];
  // Painted in this order: the leaf goes under the petals and the yellow middle over them. The
  // petals stand 60 degrees apart, 1.047 in radians, and 6.4 out with a radius of 4.3, so they
  // overlap and leave a hole of about 2.1, which the middle's 3.6 covers.
  return [
    onPrint(beside(2.2, 13), oval(leaves, 0, 0, 6, 3, { turn: 30 })),
    times(6, k => onPrint(beside(k * 1.047, 6.4), disc(petal, 0, 0, 4.3))),
    onPrint([turn, up], disc('#ffb81f', 0, 0, 3.6)),
  ].join('');
};

// biome-ignore format: a table
export const hoods = {
  // Wool goes round the opening and then over the rest, where the filter keeps only tufts beyond a
  // turn of 86 or above 56, so none hangs over the face. The darker hood beneath shows in the
  // gaps.
  sheepHood: ({ main, second, accent }) => [
    cloth(darker(main, 0.1), hood(0.05, wholeFace)),
    fleece(
      [
        ...roundOpening([66, 42, 70], 14, 0).slice(1),
        ...spread(34, -40).filter(([turn, up]) => Math.abs(turn) > 86 || up > 56),
      ],
      0.04, 0.082, mesh => cloth(main, mesh),
    ),
    paired(
      upon([78, 18, 0.1], 1.5, ear(second, accent, 0.17, 0.06, 0.2)),
      gloss(
        '#d9a85a',
        horn([[0.17, 0.27, 0.1], [0.29, 0.33, 0.08], [0.37, 0.24, 0.1], [0.31, 0.18, 0.17]], [0.05, 0.042, 0.028, 0.008], { sides: 6, steps: 2 }),
      ),
    ),
  ],
  // Two rows of mane, the wider one darker, with fewer tufts and set lower. The filter leaves out
  // tufts below -56, under the chin. A tuft in the first row runs from a lift of 0.04, inside the
  // padding, to 0.26, and its tip sags down and back. Only the teeth above 24 are kept.
  lionHood: ({ main, second, accent }) => [
    printed(darker(second, 0.2), disc(main, 0, 0, 88), plush()),
    [[80, 76, 0.09, 14], [122, 120, 0.07, 10]].map(
      ([aside, above, lift, count], row) => roundOpening([aside, above, aside], count, 0).slice(1).filter(([, up]) => up > -56).map(
        ([turn, up]) => cloth(
          row ? darker(second, 0.2) : second,
          horn([at(turn, up, lift - 0.05), add(at(turn, up, lift + 0.17), [0, -0.02, -0.03])], [0.08, 0.105, 0.07, 0], { sides: 6, flat: 0.7 }),
        )
      )
    ),
    eyes(), snout(accent, '#5a2a1a', [0.09, 0.052, 0.08]), teeth(0.16, up => up > 24, 12),
    paired(upon([52, 48, 0.085], 0.7, ear(main, accent, 0.11, 0.066, 0))),
  ],
  // The quilting starts at a turn of 112, so it stays behind the fur edge. Cord and bobble go
  // through `draped` together, which keeps the bobble at the cord's end.
  parkaHood: ({ main, second, accent }) => [
    printed(
      main, times(2, k => ring(k ? accent : darker(main, 0.22), 0, 0, 78 + k * 20, { width: k ? 12 : 1.6 })), hood(0.085, wholeFace),
    ),
    cloth(darker(main, 0.2), [34, 6, -22].map(up => strap(0.08, up, 2.5, 112))),
    fleece(roundOpening([61, 37, 64], 22, 0).slice(1), 0.04, 0.064, mesh => cloth(second, mesh)),
    pompom(accent, [0, 0.4, -0.06], 0.07),
    paired(cloth(accent, draped(rod([0.08, -0.27, 0.17], [0.09, -0.42, 0.19], 0.008), blob([0.09, -0.44, 0.19], 0.032)))),
  ],
  // The spots look uneven but repeat every five: radii of 3, 5, 7, 4 and 6. The muzzle is built
  // here because it has two nostrils, where `snout` would put a single nose.
  dinoHood: ({ main, second, accent }) => [
    printed(
      main, spread(60, -60).map(([turn, up], k) => onPrint([turn, up], disc(darker(main, 0.2), 0, 0, 3 + ((k * 7) % 5)))),
      plush(),
    ),
    cloth(second, hoodRim(0.02)),
    cloth(main, blob([0, 0.215, 0.24], [0.17, 0.07, 0.139])),
    paired(
      cloth(darker(main, 0.5), blob([0.055, 0.255, 0.34], 0.016)),
      cloth(main, blob(at(44, 56, 0.085), 0.066)),
      moved({ at: add(at(44, 56, 0.085), [0, 0.012, 0.05]) }, beadEye(0.027, snow)),
    ),
    gloss(
      snow,
      [-60, -30, 0, 30, 60].map(
        turn => {
          // Dividing by 57 is near enough to radians. The teeth follow an oval just inside the
          // muzzle's, 0.14 by 0.11 against 0.17 by 0.139; a turn of 60 gives about 0.122 across
          // and 0.294 forward.
          const [x, z] = [Math.sin(turn / 57) * 0.14, 0.24 + Math.cos(turn / 57) * 0.11];
          // The root is buried in the muzzle, whose lowest point is at 0.145, and the tip comes
          // out below it at 0.125.
          return rod([x, 0.19, z], [x, 0.125, z], 0.022, { tip: 0 });
        }
      ),
    ),
    backPlates(accent, 5, 0.17),
  ],
  // The dark patches belong to the print and the eyes are solid pieces, so moving one means moving
  // the other. The three leaves are one shape, fanned out 55 degrees apart.
  pandaHood: ({ main, second, accent }) => [
    printed(main, twice(oval(second, 24, -49, 13, 10, { turn: 30 })), plush()),
    cloth(second, hoodRim(0.018)), eyes(0.015, snow, 33), snout(main, second, [0.066, 0.042, 0.066]),
    paired(cloth(second, blob(at(80, 48, 0.13), [0.095, 0.095, 0.055]))),
    moved(
      { at: at(-58, 30, 0.09) },
      [20, 75, 130].map(turn => cloth(accent, place(puffyLeaf(0.16, 0.03), { turnDeg: [0, -20, turn] }))),
    ),
  ],
  // The two ears are listed one by one instead of paired, because one stands up to 0.76 while the
  // other leans outward and stops at 0.6.
  rabbitHood: ({ main, second, accent }) => [
    cloth(main, plush()),
    cloth(second, hoodRim(0.028)), eyes(0.026), snout(second, '#ff5f8f', [0.066, 0.04, 0.066]),
    [[0.11, 0.2, 0.76, 0.02], [-0.11, -0.33, 0.6, 0.1]].map(
      ([x, tip, y, z]) => {
        // The middle point is moved out from the root by half as much again, and the last one
        // decides whether the ear stands or flops.
        const points: Vec3[] = [[x, 0.3, 0], [x * 1.5, 0.55, 0], [tip, y, z]];
        // The lining takes the same points, so it bends with its ear, and is brought 0.028 forward
        // so as not to be buried in it.
        return [
          cloth(main, horn(points, [0.045, 0.075, 0.085, 0.07, 0.02], { flat: 0.45, sides: 8 })),
          cloth(second, place(plume(points, 0.05), { at: [0, 0, 0.028] })),
        ];
      }
    ),
    moved(
      { at: at(-56, 36, 0.1), turnDeg: [0, -30, 30] },
      gloss(accent, rod([0, 0.04, 0], [0, -0.1, 0], 0.032, { tip: 0.004 })),
      cloth('#4fb548', plume([[0, 0.03, 0], [0, 0.12, 0]], 0.028)),
    ),
  ],
  // The stripes take `padding` as their lift, so they follow the hood as it thickens; a fixed
  // number would sink in on top. They start at a turn of 84 or more, clear of the face. Each
  // feeler's ball is centred just past the end of its stalk.
  beeHood: ({ main, second, accent }) => [
    printed(main, ring(second, 0, 0, 76, { width: 20 }), plush()),
    cloth(second, [[46, 84], [16, 88], [-14, 88], [-42, 92]].map(([up, from]) => strap(padding, up, 14, from))),
    cloth(second, hoodRim(0.02)),
    paired(
      cloth(second, horn([at(40, 60, 0.08), [0.14, 0.46, 0.13], [0.22, 0.54, 0.18]], [0.012], { sides: 5 })),
      gloss(main, blob([0.23, 0.55, 0.19], 0.048)),
      gloss(
        accent, plume([[0.2, 0.18, -0.2], [0.52, 0.38, -0.26]], 0.1, { flat: 0.12 }),
        plume([[0.22, 0.12, -0.2], [0.5, 0.1, -0.26]], 0.065, { flat: 0.12 }),
      ),
    ),
    gloss(second, rod([0, 0, -0.3], [0, -0.03, -0.46], 0.05, { tip: 0 })),
  ],
  // The icing zigzags by taking odd points from an inner ring and even ones from an outer ring. A
  // count of 36 gives 37 points, and as 0 and 36 are both even the line closes on the ring it
  // began on. Its lift shrinks from 0.078 to about 0.035 toward the chin.
  gingerbreadHood: ({ main, second, accent }) => [
    printed(main, strewn(160, [0, 0, 180, 180], (x, y) => disc(darker(main, 0.25), x, y, 1.1)), hood(0.08, wholeFace)),
    gloss(
      second, hoodRim(0.016),
      horn(several(37, k => roundOpening(k % 2 ? [74, 56, 76] : [82, 66, 82], 36, 0)[k]).map(
          ([turn, up]) => at(turn, up, 0.078 * (1 - 0.55 * step(-35, -80, up)))
        ), [0.015], { sides: 4, steps: 2 }),
    ),
    ([[-26, accent], [0, '#35b84f'], [26, '#ffd23d']] as const).map(
      ([turn, colour]) => gloss(colour, blob(at(turn, 42, 0.066), 0.036))
    ),
    moved({ at: [0, -0.3, 0.19] }, bow(accent, 0.085)),
  ],
  // The teeth go all the way round. Each tip is drawn 0.19 of the way toward the middle of the
  // mouth, at a height of -14, so a tooth rooted at a turn of 50 and a height of 26 ends near 40.5
  // and 18.4. The snout is flattened from above and the fin from the side.
  sharkHood: ({ main, second, accent }) => [
    printed(
      main,
      [
        path(second, 'M-78 10Q-70 -34 0 -40Q70 -34 78 10Q74 100 0 106Q-74 100 -78 10z'),
        twice(line(darker(main, 0.4), 2.4, 'M88 -14q5 14 0 28M97 -14q5 14 0 28M106 -14q5 14 0 28')),
      ],
      plush(),
    ),
    cloth(accent, hoodRim(0.02)), teeth(0.19, () => true, 20),
    cloth(
      main,
      horn([[0, 0.235, 0.1], [0, 0.27, 0.41]], [0.15, 0.125, 0.08, 0.02], { flat: 0.65, facing: [0, 1, 0], sides: 10 }),
      horn([[0, 0.3, -0.03], [0, 0.46, -0.08], [0, 0.57, -0.2]], [0.14, 0.08, 0.005], { flat: 0.3, facing: [1, 0, 0] }),
    ),
    paired(
      on([52, 37, 0.082], beadEye(0.03)),
      cloth(main, plume([[0.28, -0.1, -0.04], [0.42, -0.16, -0.06], [0.5, -0.26, -0.1]], 0.075)),
    ),
  ],
  // The crest narrows to nothing at both ends and is widest, at 17, about 0.37 of the way along.
  // `along` must stay within 0 and 1, or the power is taken of a negative sine and gives NaN. The
  // slit pupils sit 0.012 forward, or the glowing eyes would swallow them. The front fangs are the
  // longer ones.
  wolfHood: ({ main, second }) => [
    printed(
      main, twice(oval(second, 26, -47, 14, 8, { turn: -24 })), plush(),
    ),
    cloth(darker(main, 0.4), stripe(padding, [44, 226], along => 17 * Math.sin(Math.PI * along ** 0.7) ** 0.6)),
    paired(
      on(
        [32, 47, 0.086],
        moved(
          { turnDeg: [22, 0, 20] },
          lit('#ffc21f', blob(origin, [0.04, 0.022, 0.016])),
          gloss(soot, blob([0, 0, 0.012], [0.008, 0.016, 0.008])),
        ),
      ),
      upon([72, 54, 0.085], 0.5, ear(main, soot, 0.2, 0.085, 1)),
      [8, -14, -34].map(
        up => cloth(
          second,
          horn([at(62, up, 0.02), add(at(80, up - 8, 0.16), [0, -0.03, 0])], [0.06, 0.06, 0], { sides: 6, flat: 0.6 }),
        )
      ),
      gloss(
        snow, rod([0.05, 0.19, 0.33], [0.05, 0.115, 0.33], 0.018, { tip: 0 }),
        rod([0.075, 0.19, 0.27], [0.075, 0.14, 0.27], 0.016, { tip: 0 }),
      ),
    ),
    cloth(
      second, horn([[0, 0.225, 0.17], [0, 0.21, 0.4]], [0.11, 0.085, 0.06], { flat: 0.62, facing: [0, 1, 0], sides: 10 }),
    ),
    gloss(soot, blob([0, 0.23, 0.4], [0.042, 0.03, 0.03])),
  ],
  // The horn's ridges come from its radii, which swell and shrink by turns on the way to the tip.
  // Each lock of the mane starts behind one side of the head and ends on the other, 24 lower at
  // the root than the one before, so the five colours lie in rows down the back.
  unicornHood: ({ main }) => [
    cloth(main, plush()),
    cloth('#ffb8dc', hoodRim(0.022)), eyes(0.026, undefined, 38),
    cloth('#ffd0e6', blob([0, 0.21, 0.24], [0.09, 0.05, 0.085])),
    metal(
      gold, horn([at(0, 62, 0.07), [0, 0.66, 0.27]], [0.06, 0.04, 0.05, 0.03, 0.038, 0.02, 0.025, 0.009, 0], { sides: 8 }),
    ),
    paired(upon([76, 50, 0.085], 0.7, ear(main, '#ffb8dc', 0.15, 0.06, 0.8))),
    ['#ff8fc8', '#b88ff5', '#7fd0ff', '#8ff0c4', '#ffe68a'].map(
      (colour, k) => streaked(
        colour,
        tress(
          { wide: 0.085, thick: 0.06 }, [150, 84 - k * 24, 0.06], [-130 - k * 6, 72 - k * 24, 0.16 - k * 0.008],
          [-104 - k * 7, 42 - k * 19, 0.14],
        ),
      )
    ),
  ],
  // Knot and tails share one point, so they must be moved together. The tails spread as they go:
  // 0.16 apart halfway and 0.256 at the ends. The star's outline alternates long points of 0.07
  // with notches at 0.018, and it lies at 0.072, just over the band's 0.068.
  ninjaHood: ({ main, second, accent }) => [
    printed(main, [line(second, 2, 'M-70 20Q0 50 70 20M-70 36Q0 70 70 36M-60 58Q0 86 60 58')], hood(0.056, slit)),
    cloth(second, hoodRim(0.012, slit, 0.01)),
    cloth(main, overTheNose()),
    cloth(
      accent, band(raised(browLine, 3), 13, 0.068), blob(at(-150, 6, 0.08), 0.045),
      [0.1, -0.06].map(y => plume([at(-150, 6, 0.08), [-0.34, y, -0.32], [-0.52, y * 1.6 - 0.04, -0.3]], 0.045)),
    ),
    on(
      [0, 36, 0.072],
      metal(
        steel,
        cushion([
            [0, 0.07], [0.018, 0.018], [0.07, 0], [0.018, -0.018], [0, -0.07], [-0.018, -0.018], [-0.07, 0],
            [-0.018, 0.018],
          ], 0.016, { creaseDeg: 10 }),
      ),
    ),
  ],
  // Neighbouring strips differ in tilt, shade and lift, 0.058 against 0.064, so that where they
  // overlap one lies clearly on top. All start at a turn of 84 to leave the eyes open. The loose
  // ends are flat horns laid over them, and one hangs free at the side.
  mummyHood: ({ main, second, accent }) => [
    printed(main, wrapping(main, second), hood(0.056, slit)),
    [52, 33, 14, -5, -24, -42].map(
      (up, k) => moved(
        { turnDeg: [0, 0, k % 2 ? 7 : -5] },
        cloth(k % 2 ? main : darker(main, 0.1), strap(0.058 + (k % 2) * 0.006, up, 22, 84)),
      )
    ),
    cloth(darker(main, 0.1), hoodRim(0.014, slit, 0.01), overTheNose()),
    cloth(
      main,
      horn([at(-60, 36, 0.05), at(-10, 22, 0.04), at(30, 2, 0.03), at(70, -24, 0.055)], [0.04], { flat: 0.2, sides: 4 }),
      horn([at(-84, 30, 0.05), [-0.38, 0.08, 0], [-0.37, -0.06, 0.03], [-0.44, -0.2, 0]], [0.036], { flat: 0.2, sides: 4 }),
    ),
    on(
      [-8, 44, 0.06],
      paired(metal(gold, place(puffyLeaf(0.13, 0.035), { turnDeg: [0, 0, -72] }))),
      gloss(accent, blob(origin, [0.036, 0.048, 0.026])),
    ),
  ],
  // Hood and gold rim repeat the same opening and must change together. Only every other lock of
  // the parting is kept, so the hair shows as separate strands under the scarf's edge.
  dollScarf: ({ main, second, accent }) => [
    printed(
      main,
      [
        ring(second, 0, 8, 68, { width: 3 }),
        // The middle of the back, and the rest round it.
        times(7, k => scarfFlower(k ? [Math.sin(k * 1.047) * 25, Math.cos(k * 1.047) * 25] : [0, 0], second, accent)),
        spread(46, -50).filter(
          ([turn, up]) => (Math.abs(turn) > 84 || up > 58) && -Math.cos(radians(turn)) * Math.cos(radians(up)) < 0.69,
        ).map(spot => scarfFlower(spot, second, accent)),
      ].flat(),
      hood(0.064, [58, 40, 60], 37),
    ),
    hairy('#f0bf45', parted(0, 2, 0.022).filter((_, k) => k % 2 === 0)),
    metal(gold, hoodRim(0.012, [58, 40, 60], 0.024)),
    moved({ at: [0, -0.29, 0.18] }, bow(main, 0.11)),
  ],
} satisfies Record<string, Design>;
