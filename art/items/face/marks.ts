// Small things on the skin: spots, scars, stickers, a few strokes of paint.
import {
  disc,
  faint,
  line,
  outlined,
  oval,
  path,
  placed,
  rect,
  ring,
  star,
  times,
  twice,
} from '../../tools/pen/marks.ts';
import { crescent, daisy, heart, sparkle, spiral } from '../../tools/pen/signs.ts';
import { blurred } from '../../tools/pen/soft.ts';
import { strewn } from '../../tools/pen/strewn.ts';
import type { Palette } from '../row.ts';
import { black, white } from './brushes.ts';

/** Drawn with x = 0 on the nose; the palette is its costume's, where it has one. */
export type Paint = (palette: Palette) => string;

/**
 * Shared with the masks. It is placed for a drawing with x = 0 on the nose, so it can't go inside
 * something already moved.
 */
export const nose = (colour: string) => oval(colour, 0, 183, 17, 13);

/**
 * The seam is centred on x and y before it turns, with one stitch for each full 14 of its length.
 * A length of 78 gives five, at -30, -16, -2, 12 and 26 along the line; below 14 there would be
 * none.
 */
export const seam = (colour: string, x: number, y: number, long: number, turn: number) =>
  placed(
    { x, y, turn },
    line(
      colour,
      3.5,
      `M${-long / 2} 0H${long / 2}${times(Math.floor(long / 14), k => `M${k * 14 + 9 - long / 2} -8l2 16`)}`,
    ),
  );

/**
 * The number of drops grows with the radius: 44 gives 15. Each drop's vary sets its size, and
 * above 0.3 it also gets a streak back to the middle; otherwise the streak's path is empty and
 * paints nothing. With radius 44 and vary 0.5, the drop has a radius of about 6.8.
 */
export const splash = (colour: string, x: number, y: number, radius: number) =>
  disc(colour, x, y, radius * 0.6) +
  strewn(
    Math.round(radius / 3),
    [x, y, radius * 1.15, radius],
    (toX, toY, vary) =>
      line(colour, radius * 0.16, vary > 0.3 ? `M${x} ${y}L${toX} ${toY}` : '') +
      disc(colour, toX, toY, radius * (0.1 + vary * 0.11)),
  );

/**
 * Drawn round its own middle so that it turns in place. The holes are given for one end, and twice
 * mirrors them to the other.
 */
const plaster = (x: number, y: number, turn: number) =>
  placed(
    { x, y, turn },
    `<rect x="-38" y="-12" width="76" height="24" rx="11" fill="#ffe9c4" stroke="#b8864f" stroke-width="1.5"/>${rect('#fffaf0', -12, -9, 24, 18)}${twice(disc('#c99a62', 22, -4, 1.6), disc('#c99a62', 29, 3, 1.6))}`,
  );

/**
 * In a five-pointed star an inner ratio of about 0.81, the cosine of 36 degrees, makes the edges
 * straight, so the middle patch comes out as a pentagon. The five seams and edge patches are 72
 * degrees apart to match its corners.
 */
const football =
  disc(white, 0, 0, 27) +
  ring(black, 0, 0, 27, { width: 2.5 }) +
  star(black, 0, 0, 11, { inner: 0.81 }) +
  times(5, k =>
    placed({ turn: k * 72 }, line(black, 2, 'M0 0V-22') + path(black, 'M0 -18l10 -7q-10 -4 -20 0z')),
  );

// biome-ignore format: a table
export const marks = {
  // The smaller star lies on the larger, so main and accent must differ or the two merge. The
  // default palette has black for both.
  starMark: ([main, , accent]) =>
    star(main, -88, 196, 38, { inner: 0.5, turn: -12 }) +
    star(accent, -88, 196, 28, { inner: 0.48, turn: -12 }) +
    sparkle(accent, -120, 156, 13) +
    sparkle(accent, -54, 232, 9),
  // One vary drives both colour and size, so the darker freckles are also the larger ones: above
  // 0.5 the radius is over 3.4.
  freckles: () => twice(strewn(22, [70, 194, 52, 17], (x, y, vary) => disc(vary > 0.5 ? '#8a3a14' : '#a8521f', x, y, 2.4 + vary * 2))),
  eyeBlack: () => twice(path(black, 'M30 182L104 174L108 196L34 202z'), line('#6a6478', 1.5, 'M38 188L100 181')),
  // Inside this function the name means the drawing helper above, not this entry of the table. The
  // two strips cross at 74 degrees.
  plaster: () => plaster(-90, 202, 34) + plaster(-90, 202, -40),
  scar: () =>
    outlined('#f7b8a8', '#8f2424', 3, 'M-70 56Q-52 140 -86 232Q-66 140 -70 56z') +
    line('#8f2424', 3, 'M-78 76l20 -3M-84 190l22 5M-88 206l20 6'),
  // The shine strokes stay outside the blur to keep their edges sharp.
  rosy: () =>
    blurred(4, twice(oval('#ff3d5f', 90, 198, 31, 24))) +
    twice(line('#ffd6dc', 3, 'M78 204l6 -12M90 204l6 -12M102 204l5 -11')),
  // The strokes on forehead and chin are symmetrical about the nose already, so they stand outside
  // twice.
  warPaint: () =>
    twice(path('#d6141f', 'M26 180L150 164L146 184L28 194zM54 204L142 196L134 214L58 216z'), path(white, 'M62 224L128 224L116 238L62 234z')) +
    path('#d6141f', 'M-12 20H12L0 112zM-9 246H9V290H-9z'),
  whiskers: () => nose('#ff5f8f') + twice(line(black, 4, 'M54 190Q96 178 138 182M56 202Q98 198 138 208M56 213Q94 218 126 236')),
  mud: () =>
    splash('#54341a', -92, 204, 44) +
    splash('#6a4422', 84, 220, 33) +
    splash('#54341a', -20, 56, 28) +
    splash('#54341a', 118, 150, 18),
  stubble: () =>
    blurred(5, faint(0.5, path('#2f2f45', 'M-172 150Q-130 226 -56 200Q0 186 56 200Q130 226 172 150V330H-172z'))) +
    strewn(260, [0, 256, 140, 54], (x, y) => disc('#26222e', x, y, 1.3)),
  // The pale disc is 1.5 larger and lies underneath, which leaves a thin light rim.
  beautySpot: () => disc('#f7c4b0', -56, 204, 8.5) + disc('#2e140c', -56, 204, 7),
  // Painted from the widest and palest bruise to the smallest and darkest, since each one covers
  // part of the last.
  blackEye: () => blurred(4, oval('#9a9a3a', -57, 146, 55, 55), oval('#4a1f7a', -56, 146, 48, 48), oval('#26124a', -56, 160, 36, 27)),
  heartCheeks: () => twice(heart(white, 90, 202, 31, { turn: 14 }), heart('#ff1f5a', 90, 202, 26, { turn: 14 }), heart('#ff8fb8', 120, 166, 10, { turn: 24 })),
  // In an SVG mask white shows and black hides, so the red is left out round both eyes and along a
  // bar between y = 122 and 138, like the mark of sunglasses. The white rectangle starts at -256
  // because x = 0 is the middle of the picture.
  sunburn: () => `<mask id="shades"><rect x="-256" width="512" height="512" fill="#fff"/>${twice(oval('#000', 57, 142, 50, 42), rect('#000', 0, 122, 210, 16))}</mask><g mask="url(#shades)">${blurred(10, faint(0.62, oval('#f0261f', 0, 140, 170, 110)))}</g>`,
  // The whole shape is drawn in pale 10 wide and then in dark 6 wide, leaving 2 of pale on either
  // side. The ring takes 2 off both widths, so its rim stays the same.
  anchor: () => placed({ x: -92, y: 202, scale: 1.15, turn: 12 }, ([['#cfe4ff', 10], ['#14306b', 6]] as const).map(
      ([colour, width]) => line(colour, width, 'M0 -20V26M-12 -10H12M-23 8Q-18 26 0 26Q18 26 23 8M-26 14l3 -7l7 4M26 14l-3 -7l-7 4') +
      ring(colour, 0, -26, 6, { width: width - 2 })
    ).join('')),
  tribal: () =>
    twice(line('#161c30', 7, 'M52 214l16 -14l16 14l16 -14l16 14'), line('#161c30', 5, 'M60 232l8 -7l16 14l16 -14l8 7'), [68, 84, 100].map(x => disc('#161c30', x, 188, 4.5)).join('')) +
    path('#161c30', 'M0 62l13 22l-13 22l-13 -22z') + line('#161c30', 6, 'M-14 254l14 12l14 -12'),
  // The stripes start at -23, -8 and 7 and are 15 high, so they touch without a gap.
  fanStripes: () => twice(placed({ x: 92, y: 202, turn: -12 }, ['#1f9e4a', white, '#dc232d'].map((colour, k) => rect(colour, -34, k * 15 - 23, 68, 15)).join(''))),
  // The band runs out to x = 256, the edge of the picture, so it has no visible end at the side of
  // the face.
  bandit: () => twice(path('#1d1a26', 'M0 112Q50 88 112 104L256 118V150L116 160Q90 196 40 186Q14 180 0 162z'), line('#55506a', 2, 'M14 114Q54 96 108 110')),
  kiss: () => placed({ x: -90, y: 202, scale: 1.35, turn: -22 }, path('#d60f3a', 'M-28 0Q-14 -22 0 -12Q14 -22 28 0Q0 -6 -28 0zM-28 3Q0 8 28 3Q18 22 0 22Q-18 22 -28 3z') +
    line('#ff8fa8', 1.2, 'M-12 10l-1 7M-3 11v8M7 11l1 7M-10 -12l1 6M10 -12l-1 6')),
  stitches: () => seam('#3a1420', -92, 204, 78, -28) + seam('#3a1420', 92, 210, 62, 62) + seam('#3a1420', -36, 62, 90, -8),
  footballs: () => twice(placed({ x: 92, y: 203, scale: 1.05, turn: 12 }, football)),
  // Both halves start or end at x = 0, so the colours meet on the nose, and 330 takes them below
  // the chin at 272.
  halves: () => rect('#1f5fe0', -256, 0, 256, 330) + rect('#ffd91f', 0, 0, 256, 330),
  lucky: ([main, second]) =>
    twice(disc(main, 92, 202, 30), ring(second, 92, 202, 24, { width: 3.5 }), line(second, 4, 'M84 194h16v16h-16z')) +
    daisy(main, second, 0, 84, 17, { petals: 5 }),
  sunCream: () =>
    nose(white) +
    line(white, 17, 'M0 150V176M-112 194Q-60 186 -24 184M112 194Q60 186 24 184') +
    line('#cfeaff', 3, 'M-104 196Q-66 190 -40 189M104 196Q66 190 40 189'),
  // The pale copy is drawn first and 3 lower, so it shows as a lit fold beneath each dark line.
  wrinkles: () => ([['#ffc9b4', 3], ['#6a2a1c', 0]] as const).map(
    ([colour, down]) => placed({ y: down }, line(colour, 3, 'M-60 62Q0 50 60 62M-48 48Q0 38 48 48M-16 258q16 7 32 0') +
      twice(line(colour, 3, 'M98 138l22 -10M99 148h25M97 158l21 10M36 184Q64 194 90 176M28 194Q62 206 60 242M8 96l-2 20')))
  ).join(''),
  // Each arc is a half circle: its span of 66 - 13k is twice its radius of 33 - 6.5k. The lines
  // are 7 wide but only 6.5 apart, so no skin shows between the colours. The inner twice mirrors
  // the clouds about the middle of the bow, the outer one the bow about the nose.
  rainbows: () => twice(placed({ x: 90, y: 214, turn: -8 }, ['#f0353f', '#ffb81f', '#3fc94f', '#1f8ff0'].map(
        (colour, k) => line(colour, 7, `M${k * 6.5 - 33} 0a${33 - k * 6.5} ${33 - k * 6.5} 0 0 1 ${66 - k * 13} 0`)
      ).join('') +
      twice(oval(white, 24, 3, 15, 9)))),
  // Nine bands 42 apart and 24 wide leave skin between them. The colour repeats after three bands
  // and the first bend after two, so the same pair returns after six.
  camo: () => times(9, k => line(['#2f5a26', '#7a8f3a', '#4a321a'][k % 3], 24, `M-190 ${k * 42 + 10}q50 ${k % 2 ? -44 : 10} 110 -30t120 -24t150 -60`)),
  puppy: () =>
    oval('#5a3418', -58, 140, 54, 60, { turn: 14 }) +
    twice(oval(white, 27, 212, 38, 29), disc(black, 36, 200, 2.4), disc(black, 48, 206, 2.4), disc(black, 26, 204, 2.4)) +
    nose(black) +
    line(black, 3, 'M0 190V208') +
    disc('#5a3418', 104, 206, 13),
  paintSplash: () => splash('#1f7fff', -84, 190, 66) + splash('#ff8a0f', 80, 204, 52) + splash('#ffe11f', -16, 62, 30),
  lightning: () => outlined('#ffe11f', '#1d1a3a', 4, 'M-50 20H14L-26 112H8L-60 196H-34L-112 290L-88 212H-118L-76 132H-108z'),
  daisies: () =>
    line('#2f9a3a', 4, 'M-150 160Q-100 222 -40 190Q0 150 40 190Q100 222 150 160') +
    twice(oval('#3fb84f', 70, 210, 11, 5, { turn: 50 }), daisy(white, '#ffc21f', 46, 192, 16), daisy(white, '#ffc21f', 94, 200, 25), daisy(white, '#ffc21f', 132, 170, 19)),
  // Nine spokes 40 degrees apart. A thread ends at 0.643 and -0.766 of its distance, the sine and
  // cosine of 40 degrees, which is just where the next spoke lies; at 84 that is x = 54, y = -64.
  // The control point is nearer the middle, so the thread sags inwards. Another number of spokes
  // needs a new angle and new ratios.
  cobweb: () =>
    placed({ x: -55, y: 141 }, ([['#f0ecff', 5], [black, 2.6]] as const).map(
        ([colour, width]) => times(9, k => placed({ turn: k * 40 }, line(colour, width, `M0 -36V-96${[48, 66, 84].map(far => `M0 ${-far}Q${far * 0.29} ${-far * 0.8} ${far * 0.643} ${-far * 0.766}`).join('')}`)))
      ).join('')) +
    placed({ x: 96, y: 214 }, line(black, 2, 'M0 -50V0') +
      disc(black, 0, 4, 12) +
      disc(black, 0, -10, 7) +
      twice(line(black, 3, 'M6 -6l12 -10l6 6M8 0l16 -3l5 8M8 6l14 4l3 10M6 10l8 9v8')) +
      disc('#e5232d', 0, 5, 4)),
  // 66 squares are 22 columns of 3, filled column by column.
  chequers: () => times(66, k => {
      // For k = 4 this gives column 1 and row 1, an even sum and so white; k = 3 gives column 1
      // and row 0, which is black.
      const [column, row] = [Math.floor(k / 3), k % 3];
      // The sine shifts a whole column by up to 5, which makes the band wave. Squares are half a
      // pixel larger than their spacing, so no seams show between them.
      return rect((column + row) % 2 ? black : white, column * 20 - 220, 160 + row * 19 + Math.sin(column * 0.7) * 5, 20.5, 19.5);
    }),
  // Each middle is 55 from the nose and each diamond reaches 53 to the side, so the inner corners
  // stop 2 short of the nose line.
  harlequin: () => ([[-55, '#12a5b5'], [55, '#f5a81f']] as const).map(
    ([x, colour]) => placed({ x, y: 144 }, outlined(colour, white, 4, 'M0 -100L53 0L0 96L-53 0z') + disc('#ffd23d', 0, 100, 7))
  ).join(''),
  // 117 cells are 13 rows of 9, counted outwards from the nose over the left of the picture.
  pixels: () =>
    times(117, k => {
        // Column 0 is the one beside the nose.
        const [column, row] = [k % 9, Math.floor(k / 9)];
        // The remainder is at most 4, so gaps occur in columns 0 to 3 and the block is solid from
        // column 4 outwards. k = 1 gives 2, more than its column 1, and is left out; k = 4 gives 3
        // and is drawn. It looks scattered but comes out the same each time.
        return (k * 7) % 5 > column ? '' : rect(['#1fd6f0', '#2a2f7a', '#f03dc4', '#f2f5ff', '#6a4ff0'][(k * k + row * 3) % 5], -22 - column * 22, 24 + row * 22, 22.5, 22.5);
      }) +
    line(white, 3, 'M52 192h70v16h-70z') +
    rect('#3df07a', 55, 195, 38, 10),
  // The blurred band goes first, so that moon, star and sparkles stay sharp on top.
  moonAndStar: () =>
    blurred(3, path('#1a1f66', 'M-256 100Q0 60 256 100V196Q120 236 0 176Q-120 236 -256 196z')) +
    crescent('#e8eeff', -106, 176, 30, { turn: -30 }) +
    star('#ffe14a', 106, 182, 20, { inner: 0.45 }) +
    strewn(22, [0, 140, 170, 50], (x, y, vary) => sparkle(white, x, y, 3 + vary * 5)),
  // The nine dots follow an ellipse of 33 by 31 from 0.1 to about 3.5 radians, a little over half
  // a turn beneath the leaf shape. The six on the forehead follow a parabola that is highest
  // between the second and third and drops away towards the temple.
  henna: () =>
    twice(placed({ x: 96, y: 200 }, line('#5a1c0a', 3.2, 'M-26 0C-26 -26 14 -26 26 -46C44 -10 24 24 -4 22Q-26 20 -26 0z') +
        spiral('#5a1c0a', -2, 2, 15, { width: 2.6, turns: 2.2 }) +
        times(9, k => disc('#f5c890', Math.cos(k * 0.42 + 0.1) * 33, Math.sin(k * 0.42 + 0.1) * 31, 3.2))), spiral('#5a1c0a', 120, 118, 15, { width: 3 }), line('#5a1c0a', 3, 'M18 66Q60 44 104 76Q126 90 134 118'), times(6, k => disc('#5a1c0a', 28 + k * 15, 52 + (k - 1.5) ** 2 * 1.3, 3))) +
    daisy('#5a1c0a', '#f5c890', 0, 82, 20) +
    times(3, k => disc('#5a1c0a', 0, 112 + k * 12, 4 - k * 0.7)) +
    daisy('#5a1c0a', '#f5c890', 0, 264, 13),
} satisfies Record<string, Paint>;
