// Things that several icons show. Each is about 100 across, round its middle.
import {
  bar,
  curl,
  fineBall,
  fineHoop,
  fineLevelHoop,
  fineTurned,
  plate,
  puck,
  ridgedStar,
  tile,
  vase,
  whole,
  word,
} from '../tools/coated/fine-forms.ts';
import { block } from '../tools/coated/forms.ts';
import { all, type Coat, many, nth } from '../tools/coated/shape.ts';
import { bothFaces, coin, sparkle } from './signs.ts';

/**
 * The sleeve trim is stretched to a half-depth of 5 * 1.8 = 9, so that it shows around cloth that
 * is 8 deep on either side. An empty `number` adds no word, but '0' is a text like any other and
 * is shown.
 */
export const shirt = (cloth: Coat, trim: Coat, number = '') =>
  all(
    plate(whole([0, 34, 14, 44, 32, 40, 54, 16, 39, 1, 28, 11, 29, -44]), 16, cloth, { round: 5 }),
    bar(53, 15, 40, 2, 5, trim).size(1, 1, 1.8).paired(),
    fineHoop(15, 4.5, trim, { degrees: 180 }).lean(180).at(0, 44, 6),
    tile(58, 4, 18, trim, { round: 2 }).up(-43),
    ...(number ? [word(number, 50, trim).at(0, -9, 9)] : []),
  );

export const glove = (back: Coat = 'green', cuff: Coat = 'navy', pads: Coat = 'white') =>
  all(
    tile(46, 40, 24, back, { round: 14 }).up(-6),
    many(4, k => {
      // The fingers start at x = -18, -5.5, 7 and 19.5, and each has its own height. Multiplying x
      // by 1.35 at the tip spreads them like a fan.
      const [x, high] = [-18 + k * 12.5, [42, 49, 45, 34][k]];
      // A pad reaches 5 + 4.4 = 9.4 forwards and the finger only 7.8, so the pad shows on the
      // front alone.
      return all(
        bar(x, 4, x * 1.35, high, 7.8, back),
        bar(x * 1.2, high - 17, x * 1.33, high - 2, 4.4, pads).at(0, 0, 5),
      );
    }),
    bar(-18, -14, -42, 8, 8.5, back),
    tile(42, 16, 28, cuff).up(-37),
    ridgedStar(14, pads).at(0, -5, 12),
  );

/**
 * A lace is a bar of 12 tipped towards the viewer, and `bothFaces` adds the half behind. Together
 * they span 24 of the leather's 28. Their heights, 28, 20.5 and 13, follow the slope of the
 * instep.
 */
export const boot = (leather: Coat = 'orange', sole: Coat = 'navy', laces: Coat = 'white') =>
  all(
    plate(
      [
        -46, -16, -46, -16, -50, 8, -42, 32, -42, 32, -26, 20, -6, 36, -6, 36, 10, 12, 50, 4, 52, -16, 52,
        -16,
      ],
      28,
      leather,
      { round: 22 },
    ),
    tile(100, 4, 32, sole, { round: 2 }).at(2, -19),
    many(4, k => fineTurned([0, -11, 4, -11, 6, 0], laces).at([-37, -20, 20, 39][k], -22, 9)),
    many(3, k => bothFaces(bar(0, 0, 0, 12, 3, laces).tip(90)).at(1 + k * 9, 28 - k * 7.5)),
    many(2, k =>
      fineBall(8, laces)
        .size(1, 1, 0.3)
        .at(-24, 1, k ? 14 : -14),
    ),
  );

/**
 * A `tile` is placed by its middle and a `block` by its foot: the box spans -40 to 8, and its
 * ribbon starts at -43. The bow is turned by -25 first, which the turn of the whole gift undoes,
 * so it still faces the front.
 */
export const gift = (paper: Coat = 'red', ribbon: Coat = 'gold') =>
  all(
    tile(62, 48, 68, paper, { round: 4 }).up(-16),
    tile(70, 12, 76, paper, { round: 3 }).up(16),
    all(
      block(16, 52, 71, ribbon, { bevel: 1 }).up(-43),
      block(16, 21, 79, ribbon, { bevel: 1.5 }).up(6),
    ).around(4),
    all(
      fineHoop(12, 5.5, ribbon).size(1.35, 0.9, 1.7).lean(28).at(18, 40).paired(),
      fineBall(8, ribbon).up(32),
    ).turn(-25),
  )
    .turn(25)
    .tip(10);

/**
 * `glow` colours the strip that shows between body and lid, and the lock too unless the caller
 * passes another one.
 */
export type ChestCoats = { body: Coat; lid: Coat; metal: Coat; glow: Coat };

export const chest = ({ body, lid, metal, glow }: ChestCoats, lock = ridgedStar(15, glow)) => {
  // The half-round profile is drawn facing the front, so the turn by 90 degrees lays its width
  // along x. The lift comes last and puts its foot at y = 6.
  const arch = (wide: number, coat: Coat) =>
    plate(whole([0, 30, 30, 28, 31, 0, 31, 0]), wide, coat, { round: 30 })
      .turn(90)
      .up(6);
  // The metal arches are 1.07 times as high and deep as the lid, so they top it at 38.5 against
  // 36. The lock plate is centred on y = 0 and covers the seam.
  return all(
    tile(84, 36, 62, body, { round: 4 }).up(-20),
    block(86, 6, 60, glow).up(-1),
    arch(90, lid),
    all(arch(11, metal).size(1, 1.07, 1.07), block(11, 40, 67, metal, { bevel: 2 }).up(-40))
      .at(33, 0)
      .paired(),
    block(95, 7, 68, metal, { bevel: 2 }).up(-43),
    block(95, 6, 70, metal, { bevel: 2 }).up(3),
    all(puck(22, 8, metal), puck(17.5, 10, body), lock.at(0, 0, 6)).at(0, 0, 37),
  )
    .turn(-8)
    .tip(6);
};

/**
 * The star's points reach 16, past the ring's opening of 11.5, so they are held by the ring.
 */
export const key = (metal: Coat = 'gold') =>
  all(
    fineHoop(19, 7.5, metal).up(30),
    ridgedStar(16, 'teal', { points: 4, inner: 0.7 }).up(30),
    bar(0, 8, 0, -50, 6.5, metal),
    fineLevelHoop(7, 3.5, metal),
    plate([0, -22, 22, -22, 22, -30, 13, -31, 13, -38, 22, -39, 22, -47, 0, -47], 9, metal, { round: 1 }),
  );

/**
 * The field is moved 7 to the left and ends at x = 20, which leaves a stub on the right behind the
 * dashes at x = 30. A `sign` of one's own is put at z = 6, just in front of the field's face at 5.
 */
export const ticket = (paper: Coat, field: Coat, sign = ridgedStar(19, 'yellow')) =>
  all(
    plate(whole([50, 30, 50, 10, 40, 8, 40, -8, 50, -10, 50, -30]), 8, paper, { round: 6 }),
    tile(54, 44, 10, field).at(-7, 0),
    many(5, k => bar(30, -24 + k * 10.6, 30, -19 + k * 10.6, 1.7, '#e6faff').at(0, 0, 4)),
    sign.at(-7, 0, 6),
  );

export const chip = () =>
  all(
    puck(48, 16, '#e11d6b'),
    tile(13, 8, 18, 'white', { round: 1 }).up(40).spokes(8),
    puck(29, 18, '#f43f85'),
    fineHoop(29, 2.4, 'yellow').at(0, 0, 9),
    sparkle(23).at(0, 0, 9),
  );

/**
 * A wedge is nearly 44 degrees wide and they stand 45 apart, so a thin line of the rim's colour
 * stays between them. The lamps are turned by 22.5 to sit at those lines. The pointer's tip, at
 * 34, overlaps the top wedge.
 */
export const wheel = (rim: Coat, ...fields: Coat[]) =>
  all(
    puck(46, 8, rim),
    many(8, k =>
      plate([0, 3, 16, 40, 0, 44, -16, 40], 2, nth(fields, k), { round: 0.5 })
        .at(0, 0, 4.5)
        .lean(k * 45),
    ),
    fineHoop(45, 6, rim).at(0, 0, 3),
    fineBall(3.4, '#ffffff').at(0, 45, 8).spokes(8).lean(22.5),
    fineBall(10, rim).at(0, 0, 4),
    plate([-9, 56, 9, 56, 0, 34], 8, 'red').at(0, 0, 11),
  );

/**
 * Each profile starts at the point where the one before it ends, such as (13, -18), so a shared
 * point has to be moved in both. The last one runs back inwards and makes the mouth hollow.
 */
export const horn = () =>
  all(
    fineTurned([0, -40, 11, -40, 13, -18], 'navy'),
    fineTurned([13, -18, 17, 4, 26, 24], 'white'),
    fineTurned([26, 24, 36, 40], 'red'),
    fineTurned([36, 40, 14, 22, 0, 20], 'crimson'),
    fineLevelHoop(36, 3.5, 'red').up(40),
    fineLevelHoop(13, 3, 'gold').up(-18),
    bar(8, -18, 38, -22, 7, 'red'),
  )
    .tip(22)
    .lean(-68);

export const flag = (cloth: Coat = 'red') =>
  all(
    bar(-36, -48, -36, 42, 4.5, 'silver'),
    fineBall(8, 'gold').at(-36, 47),
    plate(
      [
        -32, 36, -32, 36, -8, 48, 20, 28, 48, 38, 48, 38, 48, -10, 48, -10, 20, -20, -8, 0, -32, -12, -32,
        -12,
      ],
      8,
      cloth,
      { round: 30 },
    ),
    ridgedStar(16, 'white').at(6, 14, 5),
  );

/**
 * The ferrule has a radius of 12 against the shaft's 11, which hides the joint.
 */
export const pencil = () =>
  all(
    fineTurned([4, -42, 11, -24], 'cream'),
    fineTurned([0, -52, 4, -42], 'navy'),
    fineTurned([11, -24, 11, 28], 'orange'),
    fineTurned([0, 28, 12, 28, 12, 36, 0, 36], 'silver'),
    bar(0, 34, 0, 42, 10.5, 'pink'),
  ).lean(-42);

/**
 * The dabs go round the middle in steps of 68 degrees from -58, so four end at 146. A fifth would
 * hang over the notch in the board, and a sixth would land 20 degrees from the first and run into
 * it.
 */
export const palette = (board: Coat, paints: Coat[]) =>
  all(
    plate([-56, 0, -40, 44, 20, 52, 58, 22, 50, -10, 14, -8, 22, -44, -30, -50], 10, board, { round: 60 }),
    many(paints.length, k =>
      fineBall(13, paints[k])
        .size(1, 1, 0.6)
        .at(0, 29, 6)
        .lean(-58 + k * 68),
    ),
  );

/**
 * The sideways shift comes from a sine (0, 2.7, -4, ...), so a stack looks uneven yet is the same
 * each time. The origin is the middle of the lowest coin, not its underside.
 */
export const coinStack = (count: number) =>
  many(count, k =>
    coin()
      .tip(-90)
      .at(Math.sin(k * 2.4) * 4, k * 17),
  );

export const coinPile = () =>
  all(
    coinStack(5).at(26, -36, -30).tip(14),
    coinStack(3).at(-52, -34, -20).tip(14),
    coin().lean(10).at(-4, -16, 46),
  ).size(0.6);

/**
 * The lining falls from the rim at 47 to 38 in the middle, so the open neck looks hollow and dark.
 */
export const purse = (cloth: Coat = 'wood') =>
  all(
    vase([0, -46, 32, -42, 44, -18, 32, 12, 14, 26, 22, 42, 27, 47], cloth),
    fineTurned([27, 47, 0, 38], 'darkWood'),
    fineLevelHoop(15, 4.5, 'red').up(26),
    coin().size(0.5).at(0, -14, 44),
  );

/**
 * `turn(90)` makes the discs face along the bar. Blue ends at x = 30.5 and red starts at 31.5.
 */
export const dumbbell = () =>
  all(
    bar(-48, 0, 48, 0, 5.5, 'silver'),
    all(puck(28, 13, 'blue').turn(90).at(24, 0), puck(20, 11, 'red').turn(90).at(37, 0)).paired(),
  )
    .turn(-10)
    .lean(28);

export const calendar = (text: string) =>
  all(
    tile(78, 76, 12, 'white', { round: 10 }),
    tile(78, 18, 15, 'red', { round: 8 }).up(30),
    bar(22, 34, 22, 48, 5, 'silver').at(0, 0, 6).paired(),
    word(text, 62, 'navy').at(0, -11, 7),
  );

/**
 * The net hangs 4 behind the frame, and the goal has no bar along the ground.
 */
export const goal = (frame: Coat = 'white') =>
  all(
    all(bar(46, -34, 46, 34, 5, frame), bar(0, 34, 46, 34, 5, frame)).paired(),
    all(
      bar(0, -34, 0, 32, 1.2, 'silver').row(7, 13),
      many(5, k => bar(-45, -29 + k * 13, 45, -29 + k * 13, 1.2, 'silver')),
    ).at(0, 0, -4),
  );

/**
 * The face curves back from z = 28.8 at its middle to about 23 at the corners of the mouth, so
 * eyes, teeth and mouth sit at 24 to 25 to show without floating. A change to the head's size
 * needs new depths for them.
 */
export const hornedHead = (skin: Coat = 'red', horns: Coat = 'cream') =>
  all(
    fineBall(36, skin).size(1.05, 1, 0.8).up(-8),
    all(
      curl([24, 10, 11, 44, 22, 9, 47, 40, 5, 38, 54, 0.5], horns),
      plate([5, -6, 26, 6, 23, -10, 12, -12], 8, '#fff36b').at(0, 0, 25),
      plate([6, -24, 16, -22, 12, -34], 5, 'white', { round: 1 }).at(0, 0, 25),
    ).paired(),
    bar(-17, -22, 17, -22, 3, 'black').at(0, 0, 24),
  );
