// Hair that hangs, and hair that is tied or put up.
import { hairlines } from '../../figure/body/hair.ts';
import type { Spot } from '../../figure/body/head.ts';
import { add, type Mesh, place, type Vec3 } from '../../tools/mesh.ts';
import { blob, board, circle, hoop, horn, origin, rod, rounded } from '../head/solids.ts';
import { at, band, on, raised, roll, spread } from '../head/surfaces.ts';
import { bow, fanned, fleece, flower, gem, leaf, star, tassel } from '../head/trinkets.ts';
import {
  along,
  burning,
  cloth,
  darker,
  gloss,
  gold,
  hairy,
  lighter,
  lit,
  metal,
  moved,
  paired,
  several,
  snow,
  streaked,
} from '../head/wear.ts';
import type { Design } from './design.ts';
import { rainbow } from './short.ts';
import {
  bothSides,
  coil,
  combedBack,
  curls,
  draped,
  fall,
  fringe,
  nape,
  parted,
  plait,
  scalp,
  sleek,
  spike,
  spikes,
  strand,
  tress,
} from './strands.ts';

const { swept, long, hat } = hairlines;

/** From one colour at the crown to another at the ends. */
const downward =
  (...colours: string[]) =>
  ([, y]: Vec3) =>
    along(colours, (0.3 - y) / 0.75);

const tie = (colour: string, spot: Spot, radius = 0.05) => on(spot, gloss(colour, hoop(radius, 0.02)));
const tail = (wide: number, ...points: Vec3[]) =>
  draped(sleek(horn(points, [wide * 0.4, wide * 0.85, wide, wide * 0.8, wide * 0.45, 0], { sides: 9 })));
const sideLocks = (end = -44) =>
  bothSides(
    tress({ wide: 0.044, thick: 0.026 }, [68, 46, 0.015], [70, 15, 0.04], [71, -16, 0.024], [66, end, 0.03]),
  );
const tied = () => scalp(swept, 0.046, 0.024);
const loose = () => scalp(long, 0.04, 0.03, false);
const sweptFringe = () => fringe({ count: 3, aside: 40, end: 20, swept: -26, lift: 0.052 });
const highTail: Vec3[] = [[0.2, 0.17, -0.06], [0.35, 0.21, -0.08], [0.45, 0.06, -0.08], [0.44, -0.14, -0.07], [0.5, -0.3, -0.06]]; // biome-ignore format: a table
const mirror = (meshes: Mesh[]) => meshes.map(mesh => place(mesh, { scale: [-1, 1, 1] }));

/** Thin ropes from all over the crown down to `end`, with the place where each ends. */
const ropes = (count: number, end: number) =>
  several(count, (index, share) => {
    const turn = 58 + share * 244;
    const out = index % 2 ? 0.062 : 0.036;
    const [x, , z] = at(turn, 0, out + 0.012);
    const tip: Vec3 = [x * 1.04, -end + (index % 3) * 0.035, z * 1.04];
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
  const sway = index % 2 ? 0.05 : -0.05;
  const neck = add(at(turn, up, 0.17), [0, 0.07, 0]);
  const head = add(neck, [0, 0.025, 0.055]);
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
    gloss('#e5333f', rod(add(head, [0, -0.006, 0.05]), add(head, [0, -0.025, 0.1]), 0.008, 0)),
  ];
};

const crescent = (radius: number) =>
  board(
    [
      ...circle(radius, 16).slice(1, 14),
      ...circle(radius * 0.74, 12)
        .slice(1, 10)
        .reverse()
        .map(([x, y]): [number, number] => [x, y + radius * 0.32]),
    ],
    0.024,
  );

// biome-ignore format: a table
export const longCuts = {
  bob: ({ hair }) => hairy(
    hair, loose(), fringe({ end: 19, blunt: 0.9, aside: 44 }),
    fall({ end: 0.25, from: 72, count: 9, flare: -0.05, blunt: 1, lift: 0.05 }),
  ),
  ponytail: ({ hair, main }) => [
    hairy(
      hair, tied(), sweptFringe(), sideLocks(-30),
      tress(
        { wide: 0.115, thick: 0.1, fullest: 0.5, swings: true }, [-176, 14, -0.03], [-170, 18, 0.1], [-156, 4, 0.19],
        [-142, -20, 0.2], [-132, -40, 0.27],
      ),
    ),
    tie(main, [-173, 17, 0.056], 0.06),
  ],
  surfer: ({ hair }) => streaked(
    downward(darker(hair, 0.25), hair, lighter(hair, 0.55)), loose(), parted(-22, -8, 0.06),
    fall({ end: 0.22, flare: 0.09, blunt: 0, wave: 0.014 }),
  ),
  dreadlocks: ({ hair, main, second }) => [
    hairy(
      hair, scalp(long, 0.03, 0.02, false),
      draped(sleek(ropes(23, 0.3).map(({ points }) => horn(points, [0.03, 0.034, 0.03, 0.027], { sides: 6, steps: 2 })))),
      sleek(
        [-32, -10, 12, 34].map(
          turn => horn(
            [at(turn * 0.3, 80, 0.02), at(turn, 54, 0.05), at(turn * 1.4, 30, 0.05)], [0.032, 0.027],
            { sides: 6, steps: 2 },
          )
        )
      ),
    ),
    ropes(23, 0.3).filter((_, k) => k % 4 === 1).map(
      ({ tip }, k) => gloss(k % 2 ? main : second, draped(blob(add(tip, [0, 0.04, 0]), 0.036)))
    ),
  ],
  pigtails: ({ hair, main }) => [
    hairy(hair, tied(), fringe({ end: 21 })),
    paired(
      hairy(hair, tail(0.085, [0.2, 0.04, -0.13], [0.34, 0.05, -0.16], [0.43, -0.08, -0.15], [0.42, -0.27, -0.12])),
      tie(main, [116, 9, 0.055]),
    ),
  ],
  longBraid: ({ hair, main }) => [
    hairy(
      hair, tied(), parted(0, -6, 0.04),
      plait([[0, -0.1, -0.28], [-0.1, -0.26, -0.28], [-0.2, -0.44, -0.25], [-0.26, -0.6, -0.24]], 0.075, 9),
    ),
    gloss(main, draped(blob([-0.27, -0.66, -0.24], 0.036))),
    hairy(hair, tail(0.045, [-0.27, -0.66, -0.24], [-0.28, -0.72, -0.24], [-0.31, -0.8, -0.24])),
  ],
  spaceBuns: ({ hair, main }) => [
    hairy(hair, tied(), parted(0, 4, 0.04).slice(0, 1), parted(0, 4, 0.04).slice(2, 3), sideLocks()),
    paired(
      on([88, 48, 0.11], hairy(hair, sleek(blob(origin, 0.115), place(hoop(0.07, 0.036), { at: [0, 0, 0.06] })))),
      tie(main, [88, 48, 0.05], 0.088),
    ),
  ],
  rocker: ({ hair }) => hairy(
    hair, loose(), spikes(9, 0.15, 0.07, [0, -0.1, 0], raised(hat, 28)), fringe({ count: 4, end: 11 }),
    fall({ end: 0.4, count: 7, flare: 0.12, blunt: 0, lift: 0.06 }),
  ),
  waves: ({ hair }) => hairy(hair, loose(), parted(24, -14, 0.06), fall({ end: 0.5, wave: 0.036, flare: 0.03, blunt: 0.3 })),
  twinBraids: ({ hair, main }) => [
    hairy(hair, scalp(long, 0.04, 0.03), parted(0, -16)),
    paired(
      hairy(hair, plait([[0.27, -0.1, 0], [0.27, -0.22, 0.09], [0.22, -0.35, 0.17], [0.19, -0.47, 0.2]], 0.066, 7)),
      gloss(main, draped(blob([0.185, -0.53, 0.205], 0.034))),
      hairy(hair, tail(0.04, [0.185, -0.52, 0.205], [0.18, -0.64, 0.215])),
    ),
  ],
  straight: ({ hair }) => hairy(
    hair, loose(), fringe({ count: 6, end: 17, blunt: 1, aside: 44 }), fall({ end: 0.55, from: 74, blunt: 1 }),
  ),
  ringlets: ({ hair }) => [
    hairy(
      hair, scalp(long, 0.05, 0.04, false),
      several(
        7,
        (_, share) => { const [x, , z] = at(74 + share * 212, 0, 0.045); return coil([x, 0.1, z], 0.4, 0.045, 3.5, 0.2); },
      ),
    ),
    fleece(spread(17, raised(hat, 10)), 0.035, 0.078, mesh => hairy(hair, sleek(mesh))),
  ],
  samurai: ({ hair, main }) => [
    hairy(
      hair, tied(), combedBack(0.036, [176, 44, 0.03]), sideLocks(-34), sleek(rod(at(180, 64, 0), at(180, 64, 0.14), 0.04)),
      [-0.07, 0, 0.07].map(
        x => tail(0.055, at(180, 64, 0.12), [x, 0.47, -0.24], [x * 2, 0.38, -0.38], [x * 2.4, 0.16, -0.42])
      ),
    ),
    tie(main, [180, 64, 0.075], 0.042), tie(snow, [180, 64, 0.11], 0.04),
  ],
  hippie: ({ hair, main, second }) => [
    hairy(hair, loose(), parted(0, -20, 0.036), fall({ end: 0.46, flare: 0.04, lift: 0.04, count: 7 })),
    cloth(main, roll(raised(hat, 2), 0.076, 0.02)),
    on([-44, 27, 0.095], flower(second, '#f0353f', 0.07, 6)),
  ],
  perm: ({ hair }) => curls(
    mesh => hairy(hair, mesh), 64, 0.055, 0.074, [[0, 30], [42, 26], [60, 6], [72, -28], [90, -44], [180, -58]],
  ),
  beehive: ({ hair, main }) => [
    hairy(
      hair, tied(), sweptFringe(), bothSides(tress(0.05, [74, 30, 0.01], [76, -8, 0.03], [70, -28, 0.05], [78, -30, 0.12])),
      sleek(
        place(
          rounded([[0, 0.5], [0.13, 0.46], [0.21, 0.34], [0.245, 0.18], [0.22, 0]], 16),
          { at: [0, 0.14, -0.04], turnDeg: [-12, 0, 0] },
        )
      ),
    ),
    gloss(main, place(hoop(0.245, 0.022), { at: [0, 0.29, -0.07], turnDeg: [72, 0, 0] })),
    moved({ at: [-0.1, 0.35, 0.17], turnDeg: [-14, -24, 10] }, bow(main, 0.075)),
  ],
  lob: ({ hair }) => streaked(
    downward(darker(hair, 0.15), hair, lighter(hair, 0.7)), loose(), fringe({ count: 4, end: 14, swept: 30 }),
    fall({ end: 0.33, flare: 0.13, blunt: 0.6, from: 76 }),
  ),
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
  mullet: ({ hair }) => hairy(
    hair, scalp(), fringe({ count: 6, end: 27, lift: 0.04 }), spikes(8, 0.08, 0.06, [0, 0, 0.4], raised(hat, 34)),
    fall({ end: 0.4, count: 6, from: 118, flare: 0.08, blunt: 0, wave: 0.016, lift: 0.03 }),
  ),
  highPonytail: ({ hair, main }) => [
    hairy(
      hair, tied(), combedBack(0.04, [176, 50, 0.03]),
      tail(
        0.115, at(180, 62, 0), [-0.03, 0.45, -0.2], [-0.14, 0.44, -0.36], [-0.22, 0.2, -0.42], [-0.26, -0.04, -0.36],
        [-0.36, -0.2, -0.36],
      ),
    ),
    tie(main, [180, 64, 0.08], 0.066),
  ],
  sideBraid: ({ hair, main }) => [
    hairy(
      hair, scalp(long, 0.045, 0.03), fringe({ count: 4, end: 16, swept: -34 }), nape(),
      plait([[-0.27, -0.04, -0.04], [-0.29, -0.2, 0.07], [-0.22, -0.35, 0.18], [-0.17, -0.5, 0.215]], 0.09, 7),
      tail(0.05, [-0.165, -0.56, 0.22], [-0.15, -0.7, 0.23]),
    ),
    gloss(main, draped(blob([-0.165, -0.575, 0.22], 0.04))),
  ],
  wolfCut: ({ hair }) => streaked(
    downward(lighter(hair, 0.2), hair, darker(hair, 0.6)), loose(), fringe({ count: 5, end: 10, swept: 5 }),
    several(
      8, (_, share) => tress(0.08, [70 + share * 220, 74, 0.02], [70 + share * 220, 36, 0.08], [70 + share * 220, 8, 0.13]),
    ),
    fall({ end: 0.32, count: 7, from: 86, flare: 0.07, blunt: 0, lift: 0.03 }),
  ),
  bubbles: ({ hair, main }) => [
    hairy(hair, tied(), parted(0, 2, 0.04)),
    paired(
      several(
        4,
        k => [
          hairy(hair, draped(sleek(blob([0.34 + Math.sqrt(k) * 0.05, 0.13 - k * 0.135, -0.08], 0.082 - k * 0.007)))),
          gloss(main, draped(blob([0.36 + Math.sqrt(k) * 0.043, 0.06 - k * 0.135, -0.08], [0.046, 0.018, 0.046]))),
        ],
      )
    ),
  ],
  ribbon: ({ hair, main }) => [
    hairy(hair, loose(), fringe({ count: 4 }), fall({ end: 0.46, flare: 0.05 })),
    moved({ at: [0, 0.37, -0.02], turnDeg: [-14, 0, 0] }, bow(main, 0.2)),
  ],
  candyTails: ({ hair, main, second }) => [
    hairy(hair, tied(), parted(0, 0, 0.045)), streaked(downward(hair, main, main), tail(0.115, ...highTail)),
    streaked(downward(hair, second, second), mirror(tail(0.115, ...highTail))), tie(second, [104, 37, 0.066], 0.06),
    tie(main, [-104, 37, 0.066], 0.06),
  ],
  flowerBraid: ({ hair }) => [
    hairy(
      hair, scalp(long, 0.04, 0.03, false), sweptFringe(),
      plait([[-0.28, -0.04, -0.02], [-0.29, -0.2, 0.08], [-0.22, -0.35, 0.18], [-0.18, -0.5, 0.215]], 0.08, 6),
    ),
    fleece(
      several(11, (_, share): [number, number] => [-110 + share * 220, 46 - Math.abs(share - 0.5) * 50]), 0.05, 0.056,
      mesh => hairy(hair, sleek(mesh)),
    ),
    [[-78, 26], [-40, 40], [4, 47], [48, 38], [-74, -22]].map(
      ([turn, up]) => on([turn, up, 0.112], flower(snow, '#ffb81f', 0.058, 6))
    ),
  ],
  mermaid: ({ hair, main }) => [
    streaked(
      downward(hair, lighter(hair, 0.2), '#2a7fe0', '#8a5fe0'), loose(), parted(26, -16, 0.06),
      fall({ end: 0.58, wave: 0.04, flare: 0.07, count: 7, blunt: 0 }),
    ),
    on([-46, 36, 0.1], gloss(main, star(0.11, 5, 0.42))),
    several(6, (_, share) => gloss(snow, blob(at(-20 + share * 70, 46 - share * 8, 0.095), 0.016))),
  ],
  rainbowHair: () => [
    streaked(lighter(rainbow[6]), loose()),
    fringe({ count: 7, end: 18, blunt: 0.8 }).map((mesh, k) => streaked(rainbow[k], mesh)),
    streaked(downward(...rainbow), fall({ end: 0.42, count: 7, flare: 0.06, wave: 0.02 })),
  ],
  drills: ({ hair, main }) => [
    hairy(hair, tied(), fringe({ blunt: 0.7 })),
    paired(
      hairy(hair, coil([0.38, 0.17, -0.06], 0.5, 0.075, 4.5, 0.8)),
      moved({ at: [0.29, 0.23, 0.02], turnDeg: [-10, 30, -34] }, bow(main, 0.075)),
    ),
  ],
  blossom: ({ hair, main }) => [
    hairy(hair, tied(), parted(0, -6, 0.055), sleek(blob([0, 0.35, -0.1], [0.17, 0.12, 0.13]))),
    paired(metal(gold, rod([-0.1, 0.3, -0.06], [0.33, 0.47, -0.06], 0.009))),
    [[-52, 40, 0.075], [-74, 24, 0.06], [-28, 56, 0.06], [56, 42, 0.05], [-78, 46, 0.055]].map(
      ([turn, up, size], k) => on([turn, up, 0.1], flower(k % 2 ? lighter(main, 0.6) : main, '#ffe14a', size))
    ),
    several(3, k => gloss(main, blob([-0.33, 0.43 - k * 0.04, -0.06], 0.016))),
    tassel('#e5333f', [-0.33, 0.33, -0.06], 0.14),
  ],
  livingFlame: () => burning(
    ([x, y, z]) => along(['#d61f0f', '#ff5a14', '#ffa81f', '#fff07a'], (Math.hypot(x, y, z) - 0.29) / 0.27), loose(),
    fringe({ count: 3, aside: 36, swept: 20 }), spikes(9, 0.2, 0.095, [0, 0.9, -0.4], raised(hat, 22)),
    draped(
      several(
        6,
        (_, share) => {
          const turn = 80 + share * 200;
          return strand(
            { wide: 0.11, thick: 0.05, fullest: 0.5 }, at(turn, 44, 0.01), at(turn, 0, 0.06), at(turn, -32, 0.11),
            at(turn, -30, 0.23), at(turn, -6, 0.28),
          );
        },
      )
    ),
  ),
  starryNight: ({ hair }) => [
    streaked(
      downward(hair, '#2f2a9e', '#7a3fd6', '#f07ad6'), loose(), sweptFringe(),
      fall({ end: 0.56, wave: 0.036, flare: 0.12, count: 7, blunt: 0 }),
    ),
    [
      [-20, 42], [24, 50], [52, 28], [-58, 34], [-84, 8], [-80, -26], [-112, -10], [-110, 40], [84, -14], [130, 20],
      [180, 0], [-150, -30], [150, -34],
    ].map(([turn, up], k) => on([turn, up, up < 0 ? 0.098 - up * 0.002 : 0.092], lit('#fff2a0', star(0.034 + (k % 3) * 0.011, 4, 0.36)))),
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
  sunGoddess: ({ hair }) => [
    hairy(hair, loose(), parted(0, -14), fall({ end: 0.5, count: 7, flare: 0.05, blunt: 0.2 })),
    moved(
      { at: [0, 0.08, -0.14] }, metal(gold, hoop(0.38, 0.018, 24)),
      fanned(
        13, -108, 108,
        k => lit(k % 2 ? '#ff9a1f' : '#ffe14a', place(leaf(k % 2 ? 0.15 : 0.24, 0.045), { at: [0, 0.36, 0] })),
      ),
    ),
    on([0, 33, 0.045], gem('#ff5a1f', 0.03)),
  ],
} satisfies Record<string, Design>;
