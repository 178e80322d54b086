// Paint over the whole face, or most of it. The game draws eyes and mouth over it, so it stays plain there.
import { downwards } from '../../tools/pen/blends.ts';
import {
  disc,
  faint,
  inside,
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
import { daisy, drop, flame, heart, rays, sparkle, spiral } from '../../tools/pen/signs.ts';
import { blurred } from '../../tools/pen/soft.ts';
import { strewn } from '../../tools/pen/strewn.ts';
import { letters } from '../../tools/picture.ts';
import { black, white } from './brushes.ts';
import { nose, type Paint, seam } from './marks.ts';

/**
 * Symmetrical about x = 0, from y = 14 at the forehead to 310 below the chin. It serves both as a
 * shape to fill and as the outline that cuts off what is drawn on it.
 */
const wholeFace =
  'M0 14C110 14 178 60 176 160C172 250 90 310 0 310C-90 310 -172 250 -176 160C-178 60 -110 14 0 14z';

/**
 * The fill gets a soft edge, and the drawings in over are cut off at the same outline, so they may
 * run past it, as the bands from -180 to 180 do. What a mask adds after base is not cut.
 */
const base = (fill: string, ...over: string[]) =>
  blurred(2, path(fill, wholeFace)) + inside('face', wholeFace, ...over);
/**
 * Gives the gradient that ground refers to. Its result has to be part of the same picture, or a
 * shape filled with ground has nothing to refer to.
 */
const shading = (...colours: string[]) => downwards('ground', ...colours);
const ground = 'url(#ground)';
const gilt = '#ffcb2e';

/**
 * Rows are laid from the chin upwards, so each row covers the tops of the one below it, like roof
 * tiles. Columns start at x = 0 and go one way, so callers mirror the result with twice. A size of
 * 21 gives 21 rows of 10 before keep drops any.
 */
const scales = (
  colourAt: (row: number, column: number) => string,
  edge: string,
  size: number,
  keep: (x: number, y: number) => boolean,
) =>
  times(Math.ceil(300 / (size * 0.7)), fromBelow =>
    times(Math.ceil(190 / size), column => {
      // Odd rows are shifted by half a scale. With size 21, row 1 and column 0 land at x = 10.5
      // and y = 295.3.
      const [x, y] = [(column + (fromBelow % 2) / 2) * size, 310 - fromBelow * size * 0.7];
      // The test is on one point inside the scale, so a scale at the border is drawn whole or not
      // at all. Each is 0.95 of its size deep with rows 0.7 apart, and the difference is the
      // overlap.
      return keep(x, y)
        ? outlined(
            colourAt(fromBelow, column),
            edge,
            1.8,
            `M${x - size / 2} ${y - size * 0.3}q0 ${size * 0.75} ${size / 2} ${size * 0.95}q${size / 2} ${-size * 0.2} ${size / 2} ${-size * 0.95}z`,
          )
        : '';
    }),
  );

/**
 * Grows upwards from x and y before the turn. The five pairs of barbs shrink towards the tip, from
 * 20 on each side at k = 0 to 8 at k = 4.
 */
const fern = (x: number, y: number, turn: number, size: number) =>
  placed(
    { x, y, scale: size, turn },
    line(
      white,
      2.6,
      `M0 0V-70${times(5, k => `M${-20 + k * 3} ${-24 - k * 11}L0 ${-8 - k * 12}L${20 - k * 3} ${-24 - k * 11}`)}`,
    ),
  );

/**
 * One path stroked several times, wide and then narrower, so the colours nest along the same
 * cracks. It already covers both sides of the face and is not mirrored.
 */
const cracks =
  'M-20 10l8 40l-14 30l18 36l-6 44M-12 50l44 8l30 -22M-176 130l52 24l20 40l38 14l-6 40l28 50M-104 194l-30 34M176 110l-58 26l-6 46l-34 20l10 40l-30 56M112 182l44 22M118 136l-12 -56l30 -30M-124 154l8 -60l-26 -26M-72 248l50 8l30 18l44 -14';
/**
 * Turns copies round the eye on the right of the picture; twice supplies the other eye. The
 * drawing has the eye's middle as its origin, with up as its direction at turn 0. The end angle is
 * not reached, so a full circle has no doubled copy: seven from -14 to 200 are about 30.6 degrees
 * apart and stop near 169.
 */
const aroundEye = (count: number, draw: (index: number) => string, from = 0, to = 360) =>
  times(count, k => placed({ x: 55, y: 141, turn: from + ((to - from) * k) / count }, draw(k)));
/**
 * One number sets both size and turn, so neighbours differ: 0.37 gives a scale of 1.085 and a turn
 * of about 133 degrees.
 */
const rosette = (x: number, y: number, vary: number) =>
  placed(
    { x, y, scale: 0.9 + vary * 0.5, turn: vary * 360 },
    disc('#c4701a', 0, 0, 8) + line(black, 4.5, 'M-8 -3A8 8 0 0 1 5 -7M9 0A8 8 0 0 1 -5 7'),
  );

// biome-ignore format: a table
export const masks = {
  // The mouth is two very thick strokes, 62 of white under 40 of colour, so about 11 of white is
  // left round it. There is no base, so bare skin shows between the shapes.
  clown: ([main, second, accent]) =>
    twice(oval(white, 56, 128, 48, 66), line(accent, 7, 'M12 110C14 44 98 44 102 110'), path(accent, 'M44 180L56 208L68 180z'), disc(main, 112, 196, 19)) +
    line(white, 62, 'M-52 214Q0 246 52 214') +
    line(second, 40, 'M-48 212Q0 240 48 212') +
    nose(second),
  opera: ([main, second, accent]) => base(
    '#fff8f2',
    twice(blurred(7, path(second, 'M14 120Q70 70 150 60Q150 190 92 222Q24 200 14 120z')), path(black, 'M16 156Q30 100 84 104L150 70Q120 150 78 176Q40 184 16 156z'), spiral(main, 104, 232, 18, { width: 5, turns: 1.8 })),
    drop(main, 0, 70, 27), drop(accent, 0, 74, 14), oval(second, 0, 222, 22, 17),
  ),
  // The forehead stripes begin at x = 0, so each joins its mirror image into one stripe across the
  // middle.
  tiger: () => base(
    '#ff8a14',
    twice(oval(white, 54, 130, 44, 56), oval(white, 30, 222, 50, 38), path(black, 'M180 130L104 156L180 156zM176 176L92 190L166 202zM156 222L86 216L136 244zM176 88L108 108L180 112zM0 34L64 40L0 50zM0 58L42 62L0 72zM0 82L18 88L0 96z'), disc(black, 38, 202, 2.2), disc(black, 52, 206, 2.2)),
    nose('#3a1a1a'),
  ),
  panda: () => base(
    white,
    twice(oval('#2a2833', 60, 146, 46, 58, { turn: -28 }), blurred(6, oval('#ffb0c4', 112, 214, 22, 14))), nose(black),
    line(black, 3, 'M0 190V210'),
  ),
  mime: () => base(
    '#f7f7fc',
    twice(path(black, 'M50 106L55 56L60 106z')), path(black, 'M50 176L55 204L60 176z'), drop(black, -66, 204, 17),
    heart('#d6142e', 0, 224, 17),
  ),
  // Only the right half's spots are listed. The remainder of k * 0.37 gives 0, 0.37, 0.74, 0.11
  // and so on, which looks irregular yet is the same at each drawing.
  leopard: () =>
    twice(blurred(7, path('#ffc445', 'M10 30Q120 10 190 100Q190 230 96 256Q60 210 98 170Q120 90 10 70z')), [
        [40, 50], [76, 54], [108, 74], [140, 90], [122, 118], [154, 140], [120, 162], [142, 190], [102, 198], [112, 230],
        [78, 222],
      ].map(([x, y], k) => rosette(x, y, (k * 0.37) % 1)).join('')) +
    nose('#3a1a1a'),
  butterfly: () =>
    shading('#ff7fe0', '#8a3df0', '#3d6ff5') +
    twice(outlined(ground, '#26104a', 6, 'M6 140C20 60 110 30 158 60C168 110 140 160 112 172C150 200 130 250 92 246C50 236 16 190 6 140z'), line('#26104a', 2.5, 'M92 120L150 68M96 140L150 114M76 176L104 238M88 170L128 210'), [[142, 76], [146, 102], [134, 134], [118, 222], [92, 228]].map(([x, y]) => disc(white, x, y, 5.5)).join(''), line('#26104a', 3, 'M2 100Q8 66 24 54')) +
    oval('#26104a', 0, 136, 8, 40),
  // The petals are centred 49 from the eye with a radius of 12, and the disc of 45 drawn after
  // them hides their inner parts. The nine teeth follow the smile: the middle one starts at y =
  // 213 and the outer ones at about 202, each 19 long, so the mouth line crosses them.
  sugarSkull: () => base(
    '#fffaf0',
    twice(aroundEye(13, k => disc(k % 2 ? '#ff8a0f' : '#ffc21f', 0, -49, 12)), disc('#14a8a0', 55, 141, 45), spiral('#e0237a', 116, 208, 17, { width: 3.5 }), daisy('#ff8a0f', '#c41f2a', 78, 246, 14)),
    daisy('#e0237a', '#ffc21f', 0, 66, 28), heart(black, 0, 180, 19, { turn: 180 }),
    line(black, 3, `M-84 204Q0 240 84 204${times(9, k => `M${k * 16 - 64} ${213 - (k - 4) ** 2 * 0.7}v19`)}`),
  ),
  // The metal covers the left of the picture and is not mirrored. For the glow, a wide red line is
  // blurred and the same path is drawn again thin and pale on top, so the two copies must be kept
  // alike.
  cyborg: () =>
    shading('#dfe6f0', '#7f8ea6') +
    outlined(ground, '#2a3345', 4, 'M10 10L-6 90L14 116L-22 180L-58 196L-50 250L-20 310L-190 290V30z') +
    line('#2a3345', 3, 'M-190 96H-100L-80 66H0M-190 210H-110L-92 238H-52') +
    disc('#2a3345', -55, 141, 47) +
    blurred(3, ring('#ff1f2e', -55, 141, 45, { width: 9 }), line('#ff1f2e', 9, 'M-100 141H-190M-76 182L-98 204H-150')) +
    ring('#ffc4c4', -55, 141, 45, { width: 2.5 }) +
    line('#ffc4c4', 2.5, 'M-100 141H-190M-76 182L-98 204H-150') +
    [[-22, 48], [-110, 76], [-128, 176], [-76, 222], [-70, 262]].map(([x, y]) => disc('#2a3345', x, y, 4)).join('') +
    line('#22d6f0', 3, 'M70 196h30l14 -16h24M80 210h44'),
  // A rectangle across the full width takes the place of base, so the green has no outline of its
  // own and reaches the sides of the picture.
  zombie: () =>
    rect('#86b85a', -256, 0, 512, 400) +
    path('#5f9aa0', 'M-256 170L-120 176L-62 216L-80 330H-256z') +
    blurred(5, twice(oval('#4a3a66', 55, 148, 45, 46))) +
    seam('#26301c', -104, 188, 110, 30) +
    seam('#26301c', 10, 62, 150, 8) +
    outlined('#8f2438', '#26301c', 2.5, 'M82 204l20 -12l24 6l-8 22l-26 6z') +
    line(white, 5, 'M94 204v10M105 201v11M115 203v8'),
  fox: () => base(
    '#fffaf5',
    twice(path('#e0232e', 'M14 162Q20 100 80 100L146 72Q116 140 84 176Q44 190 14 162zM160 166Q116 196 70 196Q116 210 160 184zM146 204Q110 222 74 216Q106 236 138 222z'), drop('#e0232e', 34, 62, 16, { turn: 40 })),
    flame('#e0232e', 0, 66, 20), disc(gilt, 0, 100, 6), nose(black),
  ),
  // As with the zombie, the colour fills the full width. The mouth patch comes after it, in a skin
  // tone, and so looks like an opening.
  wrestler: () =>
    rect('#1f4fd6', -256, 0, 512, 400) +
    twice(outlined('#dfe6f0', '#0f1f5a', 3, 'M8 150Q10 96 70 88L150 44L128 90L160 92L124 128L146 146Q100 200 48 190Q14 184 8 150z'), oval('#0f1f5a', 56, 142, 39, 38), line('#dfe6f0', 6, 'M86 226Q126 216 156 184')) +
    outlined('#f0a888', '#dfe6f0', 9, 'M-62 206Q0 192 62 206Q66 256 0 260Q-66 256 -62 206z') +
    star(gilt, 0, 62, 27, { inner: 0.45 }),
  // The border leaves eyes and mouth free. Scales start at x = 52 beside the mouth, for y from 196
  // to 210, swing out to 97 at y = 166 below the eye, and then come in slowly to about 83 at the
  // top. Below 210 they move out again, one for one. Colours run in diagonals, as row and column
  // are added.
  mermaid: () =>
    twice(scales(
        (row, column) => ['#4fe8d0', '#7fb8ff', '#d0a0ff', '#b8fff0'][(row + column) % 4], '#f5ffff', 21,
        (x, y) => y < 246 && y > 50 && x > 52 + Math.max(0, 196 - y) * 1.5 - Math.max(0, 166 - y) * 1.62 + Math.max(0, y - 210),
      ), sparkle(white, 96, 200, 13), disc(white, 22, 70, 5), disc(white, 40, 62, 4)) +
    disc(white, 0, 76, 8),
  // The yellow flames lie inside the red ones and must follow them. Both run down to 320, below
  // the chin, so no lower edge shows on the face.
  flames: () =>
    shading('#a80a0a', '#e8200f', '#ff7a0f') +
    twice(path(ground, 'M0 320V250Q20 262 26 240Q50 250 54 200Q70 216 76 196Q112 160 96 96Q120 116 122 70Q114 44 92 26Q190 50 190 200V320z'), path('#ffe66a', 'M0 320V276Q30 284 42 262Q70 264 80 226Q94 236 102 214Q130 190 128 140Q170 200 150 320z')) +
    flame('#e0180f', 0, 78, 30) +
    flame('#ffe66a', 0, 88, 15),
  // The ice is a frame that leaves the middle of the face bare, and its strong blur melts the edge
  // into the skin. Negative turns lean the ferns from the side of the face towards the nose.
  frost: () =>
    shading('#8fd0ff', '#4f9ff0', '#bfeaff') +
    blurred(9, twice(path(ground, 'M0 0H200V320H0V268Q70 250 62 200Q116 170 96 96Q60 60 0 84z'))) +
    twice(fern(150, 230, -62, 1.1), fern(166, 170, -44, 0.9), fern(150, 110, -52, 1), fern(100, 280, -34, 0.85)) +
    star(white, 0, 66, 22, { points: 6, inner: 0.3 }) +
    blurred(3, nose('#9fd8ff')),
  // 520 dots are 20 rows of 26, spaced 14 apart with odd rows shifted by 7; k = 27 lands at x =
  // -159, y = 38. The burst is placed once, without twice, as mirrored letters would read
  // backwards. The paint order puts the letters' outline behind their fill, so it doesn't eat into
  // them.
  comic: () =>
    base(
      '#ffe04a',
      times(520, k => disc('#f0453d', (k % 26) * 14 - 180 + (Math.floor(k / 26) % 2) * 7, Math.floor(k / 26) * 14 + 24, 3)),
    ) +
    twice(line(black, 5, 'M130 176Q120 226 70 252')) +
    line(black, 4, 'M10 130l8 44') +
    placed({ x: -84, y: 206, turn: -14 }, star(black, 0, 0, 60, { points: 11, inner: 0.7 }) +
      star('#1f8fff', 0, 0, 53, { points: 11, inner: 0.7 }) +
      letters(
        'POW', { x: 0, y: 11, size: 34, style: `fill="${white}" stroke="${black}" stroke-width="5" paint-order="stroke"` },
      )),
  // The 15 blocks are 24 apart and 16 wide, from -176 to 176, so the row is even on both sides.
  // They are 14 high on a band of 22, which leaves 4 above and below.
  pharaoh: () =>
    shading('#fff0a0', gilt, '#d98f0a') +
    base(
      ground, rect('#1c48b8', -180, 44, 360, 22),
      times(15, k => rect(k % 2 ? '#22c4c4' : '#d9322a', k * 24 - 176, 48, 16, 14)),
      twice(outlined('#1c48b8', '#fff6c8', 2, 'M12 150Q24 98 70 100Q96 104 108 128H170V144H106Q84 186 50 182Q24 178 12 150z'), line('#1c48b8', 6, 'M52 184V210M70 184Q94 226 120 206Q126 190 110 190'), sparkle(white, 122, 100, 13)),
      times(4, k => rect('#1c48b8', -16, 250 + k * 12, 32, 6)),
    ),
  // keep leaves a gap round the mouth: a scale at x = 26, y = 220 is dropped, while one at y = 180
  // or beyond x = 62 stays. One diagonal in five is orange, and the rest alternate between two
  // reds by row.
  dragon: () => base(
    '#8f0f14',
    twice(scales(
        (row, column) => ((row + column) % 5 ? (row % 2 ? '#e0281f' : '#c4181f') : '#ff7a1f'), gilt, 26,
        (x, y) => y < 190 || x > 62 || y > 262,
      ), outlined(gilt, '#7a3a00', 2.5, 'M10 150Q10 100 50 84L58 58L72 84L100 56L100 92L144 76L116 118L150 128L106 156Q80 194 44 184Q16 178 10 150z'), oval('#5a0a10', 55, 141, 39, 38)),
    line('#f5a84a', 40, 'M-36 220Q0 230 36 220'), drop('#2fe8a0', 0, 80, 15),
  ),
  // Few of the stars have a vary above 0.86 and become sparkles; the others are dots that grow
  // with it. The ring is a bare ellipse because it needs an outline without a fill.
  nebula: () => base(
    '#1f1456',
    blurred(14, oval('#e03dc4', -90, 196, 70, 34, { turn: 30 }), oval('#1fb8f0', 90, 110, 80, 44, { turn: 40 }), oval('#8a4ff5', 0, 140, 110, 44, { turn: -24 }), oval('#ff9a5a', 96, 220, 36, 20), oval('#6a5ff0', 0, 226, 60, 26)),
    strewn(110, [0, 160, 180, 150], (x, y, vary) => (vary > 0.86 ? sparkle(white, x, y, 11) : disc(white, x, y, 0.8 + vary * 1.5))),
    disc('#ffd98a', 104, 200, 12),
    placed({ x: 104, y: 200, turn: -24 }, `<ellipse rx="23" ry="6" fill="none" stroke="${white}" stroke-width="2.5"/>`),
  ),
  // The brown stroke of 12 under the gold of 9 leaves a rim of 1.5 on each side, and the thin pale
  // line on top is the shine.
  mendedGold: () =>
    shading('#ffffff', '#dfe8f5') +
    base(
      ground,
      twice(faint(0.8, daisy('#3f6fd0', white, 122, 214, 17, { petals: 5 }))), line('#a86a00', 12, cracks), line(gilt, 9, cracks),
      line('#fff6c8', 1.5, cracks), sparkle(white, -104, 194, 15), sparkle(white, 112, 182, 12),
    ),
  // The last colour is given twice, so the gradient stays flat between those two stops. The sun
  // goes before the sea, which starts at y = 204 and hides the sun's lower part. Five palm leaves
  // fan out from the top of the trunk, 48 degrees apart from -190 to 2.
  sunset: () =>
    shading('#4a2a9e', '#e0408f', '#ff7a3a', '#ffd25a', '#ffd25a') +
    base(
      ground, blurred(5, disc('#fff2a0', 0, 196, 52)), disc('#fffbd6', 0, 196, 40), rect('#2f6fc4', -180, 204, 360, 120),
      line('#ffd98a', 3.5, 'M-60 212h120M-44 246h88M-26 258h52M-130 226h36M96 232h36'),
      twice(line('#26123a', 6, 'M128 210Q134 170 118 136'), times(5, k => placed({ x: 118, y: 136, turn: k * 48 - 190 }, path('#26123a', 'M0 0Q18 -16 36 2Q18 -6 0 0z') + line('#26123a', 3, 'M0 0Q18 -12 34 1')))),
      line('#26123a', 2.5, 'M-26 66q8 -8 14 0q6 -8 14 0M14 82q6 -6 10 0q4 -6 10 0'),
    ),
  // The feathers begin 30 from the eye's middle and are drawn first, so the blue patch round the
  // eye covers their roots.
  peacock: () =>
    twice(aroundEye(
        7,
        () => outlined('#12a878', gilt, 2, 'M0 -30C-32 -70 -18 -104 0 -112C18 -104 32 -70 0 -30z') +
        oval(gilt, 0, -82, 13, 17) +
        oval('#19d6e8', 0, -81, 9.5, 12.5) +
        oval('#1a1f8f', 0, -79, 6, 7.5),
        -14, 200,
      ), outlined('#1c3fc4', gilt, 3.5, 'M0 130Q30 92 72 98Q104 108 106 144Q96 186 52 184Q20 180 0 160z')) +
    drop(gilt, 0, 108, 17) +
    drop('#e0239a', 0, 109, 10),
  // Two rings of 20 petals, 18 degrees apart. The darker ring is turned by 9, half a step, so it
  // fills the gaps of the lighter one drawn over it. The brown oval follows and hides the inner
  // ends.
  sunflower: () =>
    ([['#f59a0f', 9], ['#ffd91f', 0]] as const).map(
      ([colour, turn]) => times(20, k => placed({ y: 164, turn: k * 18 + turn }, outlined(colour, '#c46a00', 1.5, 'M0 -70C-28 -104 -14 -136 0 -156C14 -136 28 -104 0 -70z')))
    ).join('') +
    oval('#a8641f', 0, 166, 104, 88) +
    strewn(150, [0, 166, 100, 84], (x, y) => disc('#6a3a10', x, y, 2.2)) +
    oval('#e5232d', 116, 214, 11, 13, { turn: 30 }) +
    disc(black, 121, 203, 6) +
    disc(black, 112, 214, 2.5) +
    disc(black, 118, 220, 2.5),
  // Heat is built from the outside in: a blurred red stroke of 17, then orange at 6.5 and yellow
  // at 2.4 along the same cracks. The dark shards come first so that the glow falls over them.
  magma: () => base(
    '#3d333a',
    strewn(50, [0, 160, 180, 150], (x, y, vary) => star(vary > 0.5 ? '#4f444c' : '#2a2228', x, y, 20, { points: 3, inner: 0.7, turn: vary * 200 })),
    blurred(5, line('#ff2a0a', 17, cracks), twice(disc('#ff4a0f', 55, 138, 44)), oval('#ff5a14', 0, 220, 48, 17)),
    line('#ff8a14', 6.5, cracks), line('#fff07a', 2.4, cracks),
  ),
  // The 22 tufts at 16.36 degrees make almost exactly a full turn. They start 100 from the middle,
  // inside the face oval of 122 by 112, which is painted later and covers their roots. The
  // gradient fills that oval here, not the base.
  lion: () =>
    shading('#ffe27a', '#f5a81f') +
    base(
      '#9a4a0f',
      times(22, k => placed({ y: 166, turn: k * 16.36 }, outlined(k % 2 ? '#c9701a' : '#e8921f', '#6a2e08', 2, 'M-24 -100Q-22 -150 6 -178Q4 -140 24 -100z'))),
      oval(ground, 0, 166, 122, 112),
      twice(oval('#fff6dc', 30, 218, 44, 33), oval('#fff6dc', 55, 146, 41, 42), line('#6a2e08', 4, 'M22 150Q14 166 18 180'), line('#6a2e08', 2, 'M58 208l50 -8M58 218l48 4'), disc('#6a2e08', 36, 202, 2.2)),
      nose('#4a200c'), rays('#c9701a', 0, 78, { from: 8, to: 20, count: 8, width: 3 }), disc('#e5233f', 0, 78, 6),
    ),
} satisfies Record<string, Paint>;
