// Hair that hangs loose.
import { hairlines } from '../../figure/body/hair.ts';
import { lighter } from '../../tools/colour.ts';
import { add, origin, place, type Vec3 } from '../../tools/mesh.ts';
import { several } from '../../tools/several.ts';
import { board, puffyLeaf, puffyStar } from '../../tools/solids/flat.ts';
import { hoop, horn, rod } from '../../tools/solids/long.ts';
import { circle } from '../../tools/solids/outlines.ts';
import { blob } from '../../tools/solids/round.ts';
import { at, band, on, raised, roll, spread } from '../head/surfaces.ts';
import { bow, fanned, fleece, flower, gem } from '../head/trinkets.ts';
import {
  along,
  burning,
  cloth,
  darker,
  gloss,
  gold,
  hairy,
  lit,
  metal,
  moved,
  paired,
  snow,
  streaked,
} from '../wear.ts';
import { type Design, rainbow } from './design.ts';
import {
  coil,
  curls,
  draped,
  fall,
  fringe,
  parted,
  scalp,
  sleek,
  spike,
  spikes,
  strand,
  tress,
} from './strands.ts';

/**
 * `long` bounds the scalp under loose hair. `hat` is where bands and rolls go round, and `raised`
 * above it is where rows of spikes or curls start.
 */
const { long, hat } = hairlines;

/** From one colour at the crown to another at the ends. */
export const downward =
  (...colours: string[]) =>
  ([, y]: Vec3) =>
    along(colours, (0.3 - y) / 0.75);
/**
 * Made anew for each style that wants the usual base. Ringlets, dreadlocks and braids call `scalp`
 * themselves with other measures.
 */
const loose = () => scalp(long, 0.04, 0.03, false);
/**
 * The sign of `swept` picks the side: -26 here leans the opposite way from the 30 in `lob`.
 */
export const sweptFringe = () => fringe({ count: 3, aside: 40, end: 20, swept: -26, lift: 0.052 });

/** Thin ropes from all over the crown down to `end`, with the place where each ends. */
const ropes = (count: number, end: number) =>
  several(count, (index, share) => {
    // From 58 round the back to 302, which is -58, so the face stays free.
    const turn = 58 + share * 244;
    // Odd ropes lie in an outer layer and even ones in an inner layer, so neighbours don't run
    // into each other.
    const out = index % 2 ? 0.062 : 0.036;
    // Only the place across and forward is wanted here; the height of the tip is set below.
    const [x, , z] = at(turn, 0, out + 0.012);
    // Hangs nearly straight down, 4 per cent wider than above. Three lengths take turns: an `end`
    // of 0.3 gives -0.3, -0.265 and -0.23.
    const tip: Vec3 = [x * 1.04, -end + (index % 3) * 0.035, z * 1.04];
    // Roots are drawn from the sides toward the front: 58 starts at 21.4, while 180 stays where it
    // is. Outer ropes start near the top at 82 and pass over the inner ones, which start at 50.
    // The tip is handed back by itself so that beads can be put on it.
    return {
      tip,
      points: [
        at(turn - (180 - turn) * 0.3, index % 2 ? 82 : 50, 0.012),
        at(turn, index % 2 ? 46 : 28, out),
        at(turn, 2, out + 0.01),
        tip,
      ],
    };
  });

const snake = (skin: string, [turn, up]: [number, number], index: number) => {
  // Neighbours bend opposite ways, and the second bend below undoes the first to make an S.
  const sway = index % 2 ? 0.05 : -0.05;
  // Lifted straight up after leaving the scalp, so the snake rears even at the sides.
  const neck = add(at(turn, up, 0.17), [0, 0.07, 0]);
  // Set forward along z and not outward, so all the heads look to the front wherever they grow.
  const head = add(neck, [0, 0.025, 0.055]);
  // Eyes and tongue are placed from the head along the same z, and would be wrong on a head that
  // faced elsewhere. The tongue starts 0.05 forward, still inside the head's 0.056.
  return [
    gloss(
      skin,
      horn(
        [
          at(turn, up, 0),
          add(at(turn, up, 0.08), [sway, -0.03, -0.02]),
          add(at(turn, up, 0.15), [-sway, 0, -0.04]),
          neck,
          head,
        ],
        [0.038, 0.03, 0.027, 0.028, 0.03],
        { sides: 5, steps: 2 },
      ),
      blob(head, [0.042, 0.03, 0.056]),
    ),
    lit(
      '#ffe14a',
      [-1, 1].map(side => blob(add(head, [side * 0.026, 0.018, 0.024]), 0.012)),
    ),
    gloss('#e5333f', rod(add(head, [0, -0.006, 0.05]), add(head, [0, -0.025, 0.1]), 0.008, { tip: 0 })),
  ];
};

/**
 * The inner arc is reversed so that the outline carries on round instead of crossing itself. It is
 * smaller and moved up: at a radius of 0.135 the moon is about 0.078 thick at the bottom and open
 * at the top.
 */
const crescent = (radius: number) =>
  board(
    [
      ...circle(radius, { corners: 16 }).slice(1, 14),
      ...circle(radius * 0.74)
        .slice(1, 10)
        .reverse()
        .map(([x, y]): [number, number] => [x, y + radius * 0.32]),
    ],
    0.024,
  );

// biome-ignore format: a table
export const longCuts = {
  // The negative flare draws the ends in toward the neck, where the other cuts let them swing out.
  bob: ({ hair }) => hairy(
    hair, loose(), fringe({ end: 19, blunt: 0.9, aside: 44 }),
    fall({ end: 0.25, from: 72, count: 9, flare: -0.05, blunt: 1, lift: 0.05 }),
  ),
  // The hair's own colour comes halfway, at a height of -0.075. At -0.22 the blend is only 0.69
  // along, so the palest shade is not reached there.
  surfer: ({ hair }) => streaked(
    downward(darker(hair, 0.25), hair, lighter(hair, 0.55)), loose(), parted(-22, -8, 0.06),
    fall({ end: 0.22, flare: 0.09, blunt: 0, wave: 0.014 }),
  ),
  // `ropes` gives the same places for the same count and end, so the second call finds the tips of
  // the first; keep both calls alike. The filter picks ropes 1, 5, 9 and so on, all in the outer
  // layer where a bead can be seen. The later `k` counts only those, so the two colours alternate.
  dreadlocks: ({ hair, main, second }) => [
    hairy(
      hair, scalp(long, 0.03, 0.02, false),
      draped(sleek(ropes(23, 0.3).map(({ points }) => horn(points, [0.03, 0.034, 0.03, 0.027], { sides: 6, steps: 2 })))),
      sleek(
        [-32, -10, 12, 34].map(
          turn => horn([at(turn * 0.3, 80, 0.02), at(turn, 54, 0.05), at(turn * 1.4, 30, 0.05)], [0.032, 0.027], { sides: 6, steps: 2 })
        )
      ),
    ),
    ropes(23, 0.3).filter((_, k) => k % 4 === 1).map(
      ({ tip }, k) => gloss(k % 2 ? main : second, draped(blob(add(tip, [0, 0.04, 0]), 0.036)))
    ),
  ],
  rocker: ({ hair }) => hairy(
    hair, loose(), spikes(9, 0.15, 0.07, [0, -0.1, 0], raised(hat, 28)), fringe({ count: 4, end: 11 }),
    fall({ end: 0.4, count: 7, flare: 0.12, blunt: 0, lift: 0.06 }),
  ),
  waves: ({ hair }) => hairy(hair, loose(), parted(24, -14, 0.06), fall({ end: 0.5, wave: 0.036, flare: 0.03, blunt: 0.3 })),
  straight: ({ hair }) => hairy(
    hair, loose(), fringe({ count: 6, end: 17, blunt: 1, aside: 44 }), fall({ end: 0.55, from: 74, blunt: 1 }),
  ),
  // The coils start at a height of 0.1, under the curls of the crown, which cover their upper
  // ends.
  ringlets: ({ hair }) => [
    hairy(
      hair, scalp(long, 0.05, 0.04, false),
      several(
        7,
        (_, share) => { const [x, , z] = at(74 + share * 212, 0, 0.045); return coil([x, 0.1, z], { long: 0.4, radius: 0.045, turns: 3.5, taper: 0.2 }); },
      ),
    ),
    fleece(spread(17, raised(hat, 10)), 0.035, 0.078, mesh => hairy(hair, sleek(mesh))),
  ],
  hippie: ({ hair, main, second }) => [
    hairy(hair, loose(), parted(0, -20, 0.036), fall({ end: 0.46, flare: 0.04, lift: 0.04, count: 7 })),
    cloth(main, roll(raised(hat, 2), 0.076, 0.02)),
    on([-44, 27, 0.095], flower(second, '#f0353f', 0.07, 6)),
  ],
  perm: ({ hair }) => curls(
    mesh => hairy(hair, mesh), 64, 0.055, 0.074, [[0, 30], [42, 26], [60, 6], [72, -28], [90, -44], [180, -58]],
  ),
  lob: ({ hair }) => streaked(
    downward(darker(hair, 0.15), hair, lighter(hair, 0.7)), loose(), fringe({ count: 4, end: 14, swept: 30 }),
    fall({ end: 0.33, flare: 0.13, blunt: 0.6, from: 76 }),
  ),
  // The beads hang at 0.07, 0.022 and -0.026 from the tip, so the lowest goes just past the end.
  // As with the dreadlocks, both calls to `ropes` must match.
  beadedBraids: ({ hair }) => [
    hairy(
      hair, scalp(long, 0.03, 0.02),
      draped(sleek(ropes(18, 0.24).map(({ points }) => horn(points, [0.024, 0.02], { sides: 5, steps: 2 })))),
    ),
    ropes(18, 0.24).map(
      ({ tip }, k) => [0, 1, 2].map(
        bead => gloss(
          bead === 1 ? snow : rainbow[k % 5],
          draped(place(blob(origin, 0.01), { scale: 3.1, at: add(tip, [0, 0.07 - bead * 0.048, 0]) })),
        )
      )
    ),
  ],
  // Steps of 1.26 radians are the same 72 degrees as the spikes' turns, so each leans outward its
  // own way. The bone is half a bone paired, and its shaft starts at the origin so that the halves
  // meet.
  caveman: ({ second, accent }) => [
    hairy(
      second, loose(), fringe({ count: 4, end: 12, swept: 8 }), fall({ end: 0.25, count: 7, flare: 0.14, blunt: 0 }),
      several(5, k => spike([k * 72, 84], 0.25, 0.05, [Math.sin(k * 1.26) * 0.4, 0, Math.cos(k * 1.26) * 0.4])),
    ),
    moved(
      { at: [0, 0.38, 0.03], turnDeg: [0, 0, 10] },
      paired(cloth(accent, rod(origin, [0.19, 0, 0], 0.028), blob([0.2, 0.026, 0], 0.04), blob([0.2, -0.026, 0], 0.04))),
    ),
  ],
  // Starting the long hair at 118 keeps it behind the ears; the other cuts begin at 72 to 86.
  mullet: ({ hair }) => hairy(
    hair, scalp(), fringe({ count: 6, end: 27, lift: 0.04 }), spikes(8, 0.08, 0.06, [0, 0, 0.4], raised(hat, 34)),
    fall({ end: 0.4, count: 6, from: 118, flare: 0.08, blunt: 0, wave: 0.016, lift: 0.03 }),
  ),
  wolfCut: ({ hair }) => streaked(
    downward(lighter(hair, 0.2), hair, darker(hair, 0.6)), loose(), fringe({ count: 5, end: 10, swept: 5 }),
    several(
      8, (_, share) => tress(0.08, [70 + share * 220, 74, 0.02], [70 + share * 220, 36, 0.08], [70 + share * 220, 8, 0.13]),
    ),
    fall({ end: 0.32, count: 7, from: 86, flare: 0.07, blunt: 0, lift: 0.03 }),
  ),
  ribbon: ({ hair, main }) => [
    hairy(hair, loose(), fringe({ count: 4 }), fall({ end: 0.46, flare: 0.05 })),
    moved({ at: [0, 0.37, -0.02], turnDeg: [-14, 0, 0] }, bow(main, 0.2)),
  ],
  // The pearls run from a turn of -20 to 50, sinking from 46 to 38, while the starfish sits beyond
  // them at -46.
  mermaid: ({ hair, main }) => [
    streaked(
      downward(hair, lighter(hair, 0.2), '#2a7fe0', '#8a5fe0'), loose(), parted(26, -16, 0.06),
      fall({ end: 0.58, wave: 0.04, flare: 0.07, count: 7, blunt: 0 }),
    ),
    on([-46, 36, 0.1], gloss(main, puffyStar(0.11, { inner: 0.42 }))),
    several(6, (_, share) => gloss(snow, blob(at(-20 + share * 70, 46 - share * 8, 0.095), 0.016))),
  ],
  // The fringe comes as one mesh for each lock, coloured by its index, so its count must not
  // exceed the number of rainbow colours.
  rainbowHair: () => [
    streaked(lighter(rainbow[6]), loose()),
    fringe({ count: 7, end: 18, blunt: 0.8 }).map((mesh, k) => streaked(rainbow[k], mesh)),
    streaked(downward(...rainbow), fall({ end: 0.42, count: 7, flare: 0.06, wave: 0.02 })),
  ],
  // Colour goes by distance from the middle of the head: deep red up to 0.29, pale yellow from
  // 0.56 outward. Tips that stand off are therefore the brightest, whichever way they point.
  livingFlame: () => burning(
    ([x, y, z]) => along(['#d61f0f', '#ff5a14', '#ffa81f', '#fff07a'], (Math.hypot(x, y, z) - 0.29) / 0.27), loose(),
    fringe({ count: 3, aside: 36, swept: 20 }), spikes(9, 0.2, 0.095, [0, 0.9, -0.4], raised(hat, 22)),
    draped(
      several(
        6,
        (_, share) => {
          const turn = 80 + share * 200;
          // The path goes down the head to -32, then outward and up again to -6, so the ends lick
          // upward.
          return strand(
            { wide: 0.11, thick: 0.05, fullest: 0.5 }, at(turn, 44, 0.01), at(turn, 0, 0.06), at(turn, -32, 0.11),
            at(turn, -30, 0.23), at(turn, -6, 0.28),
          );
        },
      )
    ),
  ),
  // Stars below the middle are set further out to clear the flaring hair: one at -30 has a lift of
  // 0.158, against 0.092 higher up. Three sizes take turns.
  starryNight: ({ hair }) => [
    streaked(
      downward(hair, '#2f2a9e', '#7a3fd6', '#f07ad6'), loose(), sweptFringe(),
      fall({ end: 0.56, wave: 0.036, flare: 0.12, count: 7, blunt: 0 }),
    ),
    [
      [-20, 42], [24, 50], [52, 28], [-58, 34], [-84, 8], [-80, -26], [-112, -10], [-110, 40], [84, -14], [130, 20],
      [180, 0], [-150, -30], [150, -34],
    ].map(([turn, up], k) => on([turn, up, up < 0 ? 0.098 - up * 0.002 : 0.092], lit('#fff2a0', puffyStar(0.034 + (k % 3) * 0.011, { points: 4, inner: 0.36 })))),
    moved({ at: [0, 0.41, 0.06], turnDeg: [0, 0, -24] }, lit('#fff2a0', crescent(0.135))),
  ],
  serpents: ({ hair }) => [
    hairy(darker(hair), loose()),
    [
      [-92, -8], [-84, 26], [-52, 50], [0, 66], [52, 50], [84, 26], [92, -8], [146, 30], [-146, 30],
    ].map(([turn, up], k) => snake(k % 2 ? hair : lighter(hair, 0.2), [turn, up], k)),
    metal(gold, band(hat, 11, 0.046)),
    on([0, 34, 0.05], gem('#e5233f', 0.032)),
  ],
  // The rays are 18 degrees apart and alternate long and short, with a long one at either end.
  // Each is made upright at 0.36 and then fanned round, so its foot lies inside the hoop's 0.38.
  sunGoddess: ({ hair }) => [
    hairy(hair, loose(), parted(0, -14), fall({ end: 0.5, count: 7, flare: 0.05, blunt: 0.2 })),
    moved(
      { at: [0, 0.08, -0.14] }, metal(gold, hoop(0.38, 0.018, { corners: 24 })),
      fanned(
        13, -108, 108,
        k => lit(k % 2 ? '#ff9a1f' : '#ffe14a', place(puffyLeaf(k % 2 ? 0.15 : 0.24, 0.045), { at: [0, 0.36, 0] })),
      ),
    ),
    on([0, 33, 0.045], gem('#ff5a1f', 0.03)),
  ],
} satisfies Record<string, Design>;
