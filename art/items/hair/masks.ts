// Masks that cover the whole head and face.
import { lighter } from '../../tools/colour.ts';
import { add, origin, place } from '../../tools/mesh.ts';
import { disc, line, oval, path, placed, rect, times, twice } from '../../tools/pen/marks.ts';
import { spiral } from '../../tools/pen/signs.ts';
import { several } from '../../tools/several.ts';
import { bell, step } from '../../tools/sheet.ts';
import { cushion, puffyLeaf } from '../../tools/solids/flat.ts';
import { hoop, horn, plume, rod } from '../../tools/solids/long.ts';
import { circle } from '../../tools/solids/outlines.ts';
import { blob, brick, turnedFromTop } from '../../tools/solids/round.ts';
import { brim } from '../head/brim.ts';
import { at, hood, on, roundOpening, strap, upon } from '../head/surfaces.ts';
import { beadEye, ear, fleece } from '../head/trinkets.ts';
import {
  cloth,
  darker,
  enamelled,
  gloss,
  gold,
  lit,
  metal,
  moved,
  paired,
  printed,
  snow,
  soot,
  steel,
} from '../wear.ts';
import type { Design } from './design.ts';
import { donned, hatBand, tapered } from './hatter.ts';

/** Clear of nose and ears. */
const room = 0.06;
/**
 * A new hood on each call, at the even height `room`. Lenses, straps and feathers below count
 * their own heights from `room` too, so changing it moves them along with the hood.
 */
const wholeHead = () => hood(room);

/**
 * Ring and glass share one radius and are built round the origin, so the caller has to place the
 * pair with `on`.
 */
const lens = (rim: string, light: string, radius: number) => [
  metal(rim, hoop(radius, 0.016, { corners: 14 })),
  lit(light, blob(origin, [radius, radius, 0.022])),
];

/**
 * One antler, on the side of positive turn; the caller mirrors it with `paired`. Points are
 * measured from the root, so `size` scales it about that spot. Side branches start inside the
 * stem: moving the stem means moving their first points too, or they come loose.
 */
export const antler = (colour: string, size: number) =>
  moved(
    { at: at(70, 58, 0.01), scale: size },
    cloth(
      colour,
      horn([origin, [0.09, 0.12, 0], [0.2, 0.23, -0.02], [0.22, 0.4, -0.03]], [0.03, 0.026, 0.022, 0.012], { sides: 6, steps: 2 }),
      horn([[0.07, 0.1, 0], [0.03, 0.19, 0.03], [0.02, 0.28, 0.05]], [0.022, 0.011], { sides: 5, steps: 2 }),
      horn([[0.17, 0.19, -0.01], [0.28, 0.21, 0.01], [0.35, 0.29, 0.02]], [0.02, 0.011], { sides: 5, steps: 2 }),
      rod([0.2, 0.27, -0.02], [0.12, 0.37, 0], 0.017, { tip: 0.01 }),
    ),
  ); // biome-ignore format: a table

// biome-ignore format: a table
export const masks = {
  // `second` is the base here and `main` paints the hollows. The upper teeth are six strokes, 9.6
  // apart from -24 to 24; at 7.6 wide they leave gaps of 2 where `main` shows through. The height
  // function uses the absolute turn, which keeps both cheeks alike.
  skull: ({ main, second, accent }) => [
    enamelled(
      second,
      [
        twice(line('#b8b09a', 3, 'M6 -15Q26 -27 48 -20'), path(main, 'M7 -7L40 -17Q48 -2 39 11Q26 18 12 11Q6 4 7 -7z'), path(main, 'M80 -6Q62 22 42 24Q30 28 31 38L36 56Q58 54 80 30z'), path(main, 'M0 11Q9 21 7 27Q2 27 0 24z')),
        rect(main, -33, 32, 66, 21),
        times(6, k => line(second, 7.6, `M${k * 9.6 - 24} 31v7M${k * 9 - 22.5} 49v5`)),
        line(main, 2, 'M16 -70l-5 14l8 7l-5 12'),
      ],
      hood(
        (turn, up) => room + 0.025 * step(0, 40, up) +
        0.014 * bell(Math.abs(turn) - 42, 14) * bell(up + 20, 10) - 0.035 * bell(Math.abs(turn) - 56, 18) * bell(up + 42, 14)
      ),
    ),
    paired(on([24, 0, room], lit(accent, blob(origin, [0.026, 0.03, 0.01])))),
  ],
  // The ball's front reaches z 0.347, so the nose, starting at 0.33, is rooted inside it. Squaring
  // k curls the mouth: the middle bead lies at height -0.14, the outer two at -0.096 and slightly
  // further back, which keeps them on the ball's curve.
  snowman: ({ main, second, accent }) => [
    cloth(main, blob([0, 0.01, 0.012], [0.345, 0.335, 0.335])),
    paired(
      moved({ at: [0.11, 0.06, 0.32] }, beadEye(0.036)),
      cloth('#ffb8c8', blob([0.2, -0.05, 0.272], [0.048, 0.036, 0.012], { turnDeg: [8, 36, 0] })),
    ),
    gloss('#ff7a1a', rod([0, -0.02, 0.33], [0, -0.04, 0.56], 0.045, { tip: 0.004 })),
    gloss(accent, [-2, -1, 0, 1, 2].map(k => blob([k * 0.055, -0.14 + k * k * 0.011, 0.31 - k * k * 0.001], 0.019))),
    moved(
      { at: [-0.03, 0.27, 0], turnDeg: [-6, 0, 12] },
      cloth(accent, turnedFromTop(tapered(0.26, 0.19, 0.18), { sides: 16 }), brim({ from: 0.1, reach: 0.29, columns: 16 })),
      cloth(second, hatBand(0.01, 0.08, 0.19)),
    ),
  ],
  // Each side filter is stacked along its own z: the tube ends at 0.1, the ring sits there and the
  // dark pad lies at 0.104, so a longer tube means moving both. The front canister starts 0.02
  // under the hood's surface, which hides its flat base.
  gasMask: ({ main, second, accent }) => [
    printed(
      main,
      [
        path(second, 'M0 -30Q50 -34 54 4Q50 50 0 70Q-50 50 -54 4Q-50 -34 0 -30z'),
        disc(second, 0, -54, 14),
        times(3, k => placed({ y: -54, turn: k * 120 }, path(main, 'M0 0L-6 -11L6 -11z'))),
      ],
      wholeHead(),
    ),
    cloth(second, strap(room, [[40, 14], [110, 34], [180, 26]], 9, 32), strap(room, [[40, -26], [110, -22], [180, -14]], 9, 36)),
    paired(
      on([24, 0, room + 0.008], lens(steel, accent, 0.07)),
      on(
        [42, -36, room],
        gloss(darker(main, 0.2), rod(origin, [0, 0, 0.1], 0.068)),
        metal(steel, place(hoop(0.062, 0.014), { at: [0, 0, 0.1] })),
        cloth(soot, place(cushion(circle(0.055), 0.01), { at: [0, 0, 0.104] })),
      ),
    ),
    on(
      [0, -30, room - 0.02],
      gloss(second, rod(origin, [0, 0, 0.12], 0.095, { tip: 0.06 })),
      metal(steel, [-0.025, 0, 0.025].map(y => rod([-0.045, y, 0.122], [0.045, y, 0.122], 0.007))),
    ),
  ],
  // Depths are fitted to the box, whose front lies at 0.012 + 0.3 = 0.312. The mouth panel comes
  // out to 0.32 and the teeth, centred there, to 0.327; a box 0.04 deeper would swallow them.
  robot: ({ main, second, accent }) => [
    metal(main, brick([0, 0.02, 0.012], [0.66, 0.6, 0.6], { bevel: 0.05 })),
    gloss(second, brick([0, 0.06, 0.305], [0.52, 0.22, 0.04], { bevel: 0.015 }), brick([0, -0.16, 0.305], [0.32, 0.1, 0.03])),
    paired(
      lit('#3df0ff', blob([0.125, 0.06, 0.322], [0.058, 0.058, 0.016])),
      gloss(accent, rod([0.32, 0, 0], [0.39, 0, 0], 0.1, { tip: 0.08 })),
      metal(
        steel, rod([0.38, 0, 0], [0.45, 0, 0], 0.03), blob([0.25, -0.19, 0.312], 0.016), blob([0.25, 0.23, 0.312], 0.016),
      ),
    ),
    gloss(snow, [-2, -1, 0, 1, 2].map(k => brick([k * 0.058, -0.16, 0.32], [0.042, 0.07, 0.014]))),
    metal(second, rod([0, 0.3, 0], [0, 0.48, 0], 0.035, { tip: 0.008 })),
    lit(accent, blob([0, 0.5, 0], 0.046)),
  ],
  // Teeth are painted after the mouth and tongue so that they lie on top: six, 8 wide at steps of
  // 10, from -29 to 29. The horn's foot comes from `at`; its other two points are plain
  // coordinates and do not follow the head's surface.
  lionDance: ({ main, second, accent }) => [
    enamelled(
      main,
      [
        twice(spiral(accent, 56, 10, 13, { width: 2.4 }), spiral('#1fa86a', 30, -52, 12, { width: 2.4 }), spiral(accent, 86, -30, 16, { width: 2.4 }), spiral(accent, 110, 30, 18, { width: 2.4 })),
        path('#5a0f18', 'M-44 26Q0 36 44 26Q36 58 0 58Q-36 58 -44 26z'), oval('#f0506a', 0, 54, 18, 9),
        times(6, k => rect(snow, k * 10 - 29, 30, 8, 10)),
      ],
      hood(0.085),
    ),
    paired(
      on([27, 8, 0.09], metal(accent, hoop(0.075, 0.012, { corners: 12 })), beadEye(0.043, snow)),
      fleece(
        [[14, 27], [30, 31], [47, 23], [11, -24], [28, -23], [46, -24], [40, -48], [16, -61]], 0.085, 0.046,
        mesh => cloth(second, mesh), 6,
      ),
      upon([72, 42, 0.08], 0.9, ear(second, '#e5233f', 0.15, 0.08, 0.4)),
      cloth('#e5233f', blob(at(14, -8, 0.18), 0.036)),
    ),
    gloss('#1fa86a', blob(at(0, -10, 0.1), [0.058, 0.04, 0.045])),
    on([0, 42, 0.088], lens(accent, '#d8f4ff', 0.042)),
    metal(accent, horn([at(0, 70, 0.07), [0, 0.47, 0.1], [0, 0.54, 0.18]], [0.055, 0.035, 0.005])),
  ],
  // The ring is fitted by hand: at z 0.335 the beak has narrowed from 0.125 to about 0.102, just
  // inside the ring's 0.108. The hat's parts share one move, so they rise together by 0.05 over
  // the hood.
  plagueMask: ({ main, second, accent }) => [
    printed(main, oval('#e8dcc0', 0, 12, 50, 44), wholeHead()),
    gloss(
      '#e8dcc0',
      horn([[0, -0.1, 0.22], [0, -0.11, 0.42], [0, -0.19, 0.58], [0, -0.3, 0.66]], [0.125, 0.085, 0.045, 0.003], { sides: 10, facing: [1, 0, 0] }),
    ),
    cloth(second, place(hoop(0.108, 0.013), { at: [0, -0.1, 0.335] })),
    paired(on([26, 4, room + 0.008], lens(gold, accent, 0.056))),
    donned(
      moved(
        { at: [0, 0.05, 0] },
        cloth(main, turnedFromTop(tapered(0.26, 0.25, 0.31)), brim({ reach: 0.5 })),
        cloth(second, hatBand(0.01, 0.08, 0.316, 0.3)),
        metal(gold, brick([0, 0.048, 0.31], [0.07, 0.07, 0.016])),
      )
    ),
  ],
  // `k` counts after the slice, so the first feather kept is a lighter one and they alternate from
  // there. Tips are pushed out by their own angles: turn 50 adds 0.06 sideways, up -50 takes 0.06
  // off the height, and the ring fans away from the face.
  forestMask: ({ main, second, accent }) => [
    printed(
      main,
      [
        path(lighter(second, 0.2), 'M0 -56Q56 -52 56 0Q50 56 0 72Q-50 56 -56 0Q-56 -52 0 -56z'),
        twice(line(darker(second, 0.2), 1.4, 'M10 -54q-4 14 0 26M26 -50q4 12 0 22M46 -20q6 30 -8 56M24 24q4 16 -4 34'), path('#1f140c', 'M8 6Q16 -16 42 -12Q38 14 8 6z'), line(accent, 3, 'M26 20l14 -2M26 28l11 -2')),
        spiral(accent, 0, -32, 12, { width: 2.4 }), oval('#1f140c', 0, 42, 8, 10),
      ],
      wholeHead(),
    ),
    paired(
      on([25, 2, room], lit(accent, blob(origin, [0.028, 0.022, 0.01]))),
      moved(
        { at: [0.03, 0.04, 0] }, antler(second, 0.95),
        [[0.3, 0.64], [0.43, 0.53], [0.12, 0.52]].map(
          ([x, y]) => cloth(accent, place(puffyLeaf(0.1, 0.035), { at: [x, y, 0.06], turnDeg: [0, 0, -30] }))
        ),
      ),
    ),
    cloth(second, rod(at(0, 10, room - 0.01), at(0, -20, room), 0.014, { tip: 0.034 })),
    roundOpening([58, 54, 66], 18, room).slice(1).map(
      ([turn, up], k) => cloth(
        k % 2 ? main : lighter(main, 0.25),
        plume([at(turn, up, room - 0.01), add(at(turn, up, room + 0.1), [turn * 0.0012, up * 0.0012, -0.03])], 0.058),
      )
    ),
  ],
  // Snout, nostrils and nose ring share one frame that starts at 0.05, below the hood's 0.066, so
  // the join is hidden and they move together. The earring has plain coordinates and must be moved
  // by hand if the ear is.
  pigMask: ({ main, second, accent }) => [
    printed(main, [line('#7a2438', 2.4, 'M-24 42Q4 54 30 38'), twice(line(second, 4, 'M10 -14L38 -25'))], hood(0.066)),
    on(
      [0, -18, 0.05],
      cloth(
        darker(main, 0.1), horn([origin, [0, 0, 0.1]], [0.105, 0.1, 0.095], { flat: 0.75, facing: [0, 1, 0], sides: 12 }),
      ),
      paired(cloth('#7a2438', blob([0.036, 0, 0.1], [0.018, 0.03, 0.008]))),
      metal(gold, place(hoop(0.042, 0.01), { at: [0, -0.055, 0.108] })),
    ),
    paired(
      on([25, 6, 0.066], beadEye(0.026, snow)), upon([72, 42, 0.06], 1, ear(main, '#e5607f', 0.16, 0.085, 0.9)),
      gloss(snow, rod(at(26, -40, 0.055), at(32, -24, 0.1), 0.018, { tip: 0 })),
      metal(steel, place(hoop(0.03, 0.008), { at: [0.35, 0.26, 0.07] })),
    ),
    several(
      6,
      (_, share) => {
        // Angle over the head from front to back: 52 at share 0, 172 at share 1, passing the crown
        // at 90.
        const over = 52 + share * 120;
        // Heights stop at 90, so beyond the crown the angle is folded onto the back: 112 becomes
        // turn 180, up 68.
        const spot = (lift: number) => (over < 90 ? at(0, over, lift) : at(180, 180 - over, lift));
        // Both ends use the same angles and differ just in lift, so the spike stands straight out,
        // its foot buried under the hood.
        return gloss(accent, rod(spot(0.05), spot(0.28), 0.055, { tip: 0 }));
      },
    ),
  ],
} satisfies Record<string, Design>;
