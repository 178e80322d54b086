// Drawings for balls, in degrees from the middle of a panel. A seam is 45 away with six panels, 32 with twelve.
import { lighter } from '../../tools/colour.ts';
import {
  around,
  disc,
  edged,
  faint,
  line,
  oval,
  path,
  placed,
  rect,
  ring,
  star,
  times,
  twice,
} from '../../tools/pen/marks.ts';
import { flower, softHeart } from '../../tools/pen/signs.ts';
import {
  deeper,
  ink,
  type Print,
  pick,
  rainbow,
  softened,
  stirred as stirredOnShirt,
  tiles,
  white,
  word,
} from '../prints/panel.ts';

/** A filter is cut off at the edges of a shirt's panel, whose middle lies 100 lower than a ball's. */
const whole = (filter: (drawing: string) => string, drawing: string) =>
  placed({ y: -100 }, filter(placed({ y: 100 }, drawing)));
/**
 * The blur has to go through whole, since softened comes from the shirts' prints.
 */
const blurred = (radius: number, drawing: string) => whole(moved => softened(radius, moved), drawing);
const stirred = (strength: number, grain: number, drawing: string) =>
  whole(moved => stirredOnShirt(strength, grain, moved), drawing);

/**
 * In the map layout a drawing is 240 wide, from -120 to 120. A belt is 260, so it runs 10 past the
 * join on either side and leaves no gap there.
 */
const belt = (colour: string, y: number, high: number) => rect(colour, -130, y - high / 2, 260, high);
/**
 * Divides the 240 degrees of the map into equal strips. Each is 0.5 wider than its share, so the
 * next one overlaps it and no hairline shows between them.
 */
const slices = (count: number, colourOf: (k: number) => string) =>
  times(count, k => rect(colourOf(k), (k * 240) / count - 120, -120, 240 / count + 0.5, 240));
/**
 * Here x is the distance of one eye from the middle. The glint belongs to the doubled drawing, so
 * each eye has its own.
 */
const eyes = (x: number, y: number, size: number) =>
  twice(oval(ink, x, y, size, size * 1.2) + disc(white, x - size * 0.3, y - size * 0.45, size * 0.36));
/**
 * Round ends would add half the line's width to both ends of a dash. At the 9 used for stitches
 * that is 4.5 each, which would close the gaps of 3.4, so the ends are made butt.
 */
const dashed = (drawing: string) =>
  `<g stroke-dasharray="1.600 3.400">${drawing.replaceAll('linecap="round"', 'linecap="butt"')}</g>`;
/**
 * The corners lie 45 from the middle, right on the seams of a ball with six panels, so the beams
 * run on into the neighbouring panels.
 */
const beams = 'M-45 0L0 -45L45 0L0 45Z';
/**
 * One wave is 120 long, a rise of 46 and then an equal dip, because t mirrors the curve before it.
 * Two waves fit the map's 240 degrees, so the line is at the same height and slope on both sides
 * of the join. Another length must still divide 240.
 */
const winding = (colour: string, width: number) =>
  line(colour, width, `M-180 0${'q30 -92 60 0t60 0'.repeat(3)}`);

/**
 * A print is given its colours in order and, last, a source of chance. The prints that scatter
 * things take their random numbers from that argument alone. Where nothing is painted, the ball's
 * own ground shows through.
 */
export const motifs: Record<string, Print> = {
  dot: (a, b) => disc(b, 0, 0, 21) + disc(a, 0, 0, 16),
  circlet: a => ring(a, 0, 0, 27.2, { width: 2.4 }),
  // Each wedge is about 60.5 degrees wide, 70 to either side at a height of 120, so the six
  // overlap slightly and leave no cracks.
  wedges: () =>
    ['#f0353f', white, '#1f8ff0', '#ffd21f', white, '#2fc45a']
      .map((colour, k) => placed({ turn: k * 60 }, path(colour, 'M0 0L-70 -120H70Z')))
      .join(''),
  pip: a => disc(a, 0, 0, 13),
  target: (a, b) => ring(a, 0, 0, 33, { width: 7 }) + ring(b, 0, 0, 22, { width: 4 }) + disc(a, 0, 0, 11),
  star: (a, b) => edged(b, 2.5, star(a, 0, 0, 31, { inner: 0.5 })),
  smallStar: a => star(a, 0, 0, 17, { inner: 0.45 }),
  burst: (a, b) =>
    star(a, 0, 0, 46, { points: 8, inner: 0.42 }) + star(b, 0, 0, 24, { points: 8, inner: 0.42 }),
  bloom: (a, b) => flower(a, b, 0, 0, 25),
  triangle: (a, b) =>
    star(b, 0, 0, 40, { points: 3, inner: 0.5 }) + star(a, 0, 0, 27, { points: 3, inner: 0.5 }),
  propeller: (a, b) => around(3, edged(b, 5, path(a, 'M0 4C-34 -12 -22 -54 0 -54C22 -54 16 -22 0 4Z'))),
  swirl: (a, b) =>
    around(4, path(a, 'M0 0Q34 -8 26 -52Q14 -18 0 0Z') + path(b, 'M0 -12Q16 -26 12 -48Q6 -28 0 -12Z')),
  hook: (a, b) =>
    around(3, path(a, 'M-8 6Q46 4 34 -56Q22 -14 -8 -10Z') + path(b, 'M14 12Q56 0 50 -36Q40 0 14 12Z')),
  dart: (a, b) =>
    around(2, path(a, 'M-34 -6L0 -40L34 -6L0 -20Z')) + star(b, 0, 0, 10, { points: 4, inner: 0.45 }),
  cross: (a, b) => placed({ turn: 45 }, edged(b, 3, star(a, 0, 0, 46, { points: 4, inner: 0.22 }))),
  crest: (a, b) =>
    around(
      3,
      path(a, 'M-6 0C-10 -44 36 -56 44 -26C26 -40 10 -24 22 -10C30 0 10 14 -6 0Z') +
        line(b, 3, 'M0 -14C2 -38 28 -46 38 -34'),
    ),
  spiral: (a, b) =>
    around(4, path(a, 'M0 0C30 -20 70 0 64 76L92 40C84 -24 30 -34 0 0Z')) +
    placed({ turn: 45 }, around(4, line(b, 4, 'M0 0C30 -26 78 -10 80 56'))),
  // One beat moves 60 to the right, 18 + 6 + 9 + 6 + 21, and its ups and downs cancel out. Four
  // beats therefore fill 240 and meet at the join on the same level.
  pulse: (a, b) => belt(b, 0, 56) + line(a, 4.5, `M-120 0${'h18l6 -20l9 40l6 -20h21'.repeat(4)}`),
  // The same beams are drawn twice, first wide and blurred as the glow, then thin and lighter on
  // top as the core.
  laser: (a, b) =>
    blurred(3, line(a, 6, beams)) +
    line(lighter(a, 0.5), 2.5, beams) +
    line(b, 1.5, 'M-60 -60L60 60M-60 60L60 -60'),
  slats: a => line(a, 1.4, 'M-15 -60V60M15 -60V60'),
  // With seams 45 away the panel falls into three strips of 30: the left one keeps the ground, the
  // middle one takes the first colour, the right one the second, which runs on past the seam to
  // 65.
  volley: (a, b) => rect(a, -15, -60, 30, 120) + rect(b, 15, -60, 50, 120),
  slices: (a, b) => slices(12, k => (k % 2 ? a : b)),
  // Each zigzag step goes down 15, so twelve of them reach from -90 to 90, pole to pole. The ten
  // stripes stand 24 apart, which makes 240 and keeps the spacing even across the join.
  rind: a => times(10, k => line(a, 9, `M${k * 24 - 108} -90${'l3 8l-3 7'.repeat(12)}`)),
  // The first line at -120 and the last at 120 fall on the same join, so together they look like
  // one.
  meridians: a => times(13, k => line(a, 1.2, `M${k * 20 - 120} -90V90`)),
  parallels: a => times(9, k => belt(a, k * 20 - 80, 1.6)),
  equator: (a, b) => belt(b, 0, 26) + belt(a, 0, 18),
  tropics: a => belt(a, -42, 10) + belt(a, 42, 10),
  // Each belt covers from 70 to 120 degrees, which goes past the pole at 90, so the caps close
  // completely.
  caps: a => belt(a, -95, 50) + belt(a, 95, 50),
  // The middles of the belts are 14 apart and none is higher than 9, so some ground stays between
  // them before the blur.
  gas: (a, b, _, chance) =>
    blurred(
      1.5,
      times(12, k => belt(k % 2 ? a : b, k * 14 - 78, 3 + chance() * 6)),
    ),
  chequer: a => times(4, k => times(4, n => ((k + n) % 2 ? rect(a, k * 30 - 60, n * 30 - 60, 30, 30) : ''))),
  tread: (a, b) =>
    times(20, k => line(a, 4, `M${k * 12 - 120} -36l7 18l-7 18l7 18l-7 18`)) +
    belt(b, -52, 7) +
    belt(b, 52, 7),
  tennis: a => winding(a, 6),
  stitches: a => dashed(winding(a, 9)) + winding(deeper(a), 1),
  cricket: a =>
    [-10, -5, 5, 10].map(x => dashed(line(a, 2, `M${x} -100V100`))).join('') + line(a, 1, 'M0 -100V100'),
  grooves: a => line(a, 3.5, 'M0 -100V100M-100 0H100') + twice(line(a, 3.5, 'M66 -64Q10 0 66 64')),
  // The tiles also come from the shirts' prints, so the -100 takes back the lower middle of a
  // shirt's panel. The second disc is smaller and lies slightly down to the right, which leaves
  // the rim widest at the upper left.
  dimples: (a, b) => tiles(11, 9.5, () => disc(a, 0, -100, 4.2) + disc(b, 0.6, -99, 3)),
  lacing: (a, b) => line(b, 4, 'M0 -34V34') + times(6, k => line(a, 4, `M-10 ${k * 11 - 28}h20`)),
  // The edges of the two rings overlap near -2, so they share a stroke and read as one figure.
  eight: (a, b) =>
    disc(a, 0, 0, 32) + ring(b, 0, -10, 8, { width: 5.5 }) + ring(b, 0, 8, 10.5, { width: 5.5 }),
  fingerHoles: a => disc(a, -22, -26, 9) + disc(a, 4, -30, 9) + disc(a, -6, 12, 11),
  bats: (a, b) =>
    twice(
      placed({ y: 14, turn: 38 }, rect('#c98f4f', -4, -16, 8, 44, { round: 3 }) + oval(a, 0, -34, 18, 20)),
    ) + disc(b, 0, -46, 6),
  craters: (a, b, _, chance) =>
    times(7, k => {
      // The first crater is the big one near the middle, with a size of 15. The other six are
      // between 3 and 10.
      const size = k ? 3 + chance() * 7 : 15;
      // Painted from the back: a rim, the darker bowl, then a smaller disc moved down to the
      // right, so that a dark crescent remains at the upper left.
      const bowl =
        disc(b, 0.8, 1.2, size + 1.4) +
        disc(deeper(a, 0.2), 0, 0, size) +
        disc(a, size * 0.15, size * 0.2, size * 0.8);
      // The outer six stand on a circle of 31, one radian apart. Six radians are nearly a full
      // round, so they surround the first without meeting again.
      return placed(
        { x: k ? Math.sin(k) * 31 : chance() * 10, y: k ? Math.cos(k) * 31 : chance() * 10 },
        bowl,
      );
    }),
  blobs: (a, b, _, chance) =>
    times(5, k => {
      // Five columns stand 48 apart from -96 to 96, which spreads them evenly over the map's 240
      // degrees.
      const [x, y, size] = [k * 48 - 96, chance() * 70 - 35, 9 + chance() * 7];
      // The same shape is used for rim and filling: -3 makes it larger and 6 smaller, so the large
      // oval gets a rim of 9. The small drop lies 46 away towards the other half of the ball: with
      // y at 20 it sits at -26.
      const wax = (colour: string, less: number) =>
        oval(colour, x, y, size - less, size * 1.5 - less) +
        oval(colour, x + 20, y > 0 ? y - 46 : y + 46, 8 - less / 2, 11 - less / 2);
      return blurred(3, wax(a, -3)) + blurred(2, wax(b, 6));
    }) + belt(a, 80, 36),
  // The two arcs of radius 31 form the curved border between -62 and 62, and the dots lie at their
  // centres, -31 and 31. The outer arc of 92 goes just past the 90 degrees of the ball's edge.
  yinYang: (a, b) =>
    path(a, 'M0 -92A92 92 0 0 1 0 92V62A31 31 0 0 1 0 0A31 31 0 0 0 0 -62Z') +
    disc(a, 0, -31, 10) +
    disc(b, 0, 31, 10),
  noughts: (a, b) =>
    line(a, 2.5, 'M-14 -42V42M14 -42V42M-42 -14H42M-42 14H42') +
    times(3, k => placed({ x: k * 28 - 28, y: k * 28 - 28 }, line(b, 4, 'M-7 -7L7 7M7 -7L-7 7'))) +
    ring(a, 28, -28, 8, { width: 4 }) +
    ring(a, -28, 0, 8, { width: 4 }),
  // Six loops of 7 carry the pen 42 to the right, and the last stroke goes 36 back as an
  // underline. Moving it 22 to the left roughly centres the name before it is tilted by up to 20
  // degrees.
  autographs: (a, b, _, chance) =>
    times(3, k => {
      const loops = times(6, () => `c8 ${-6 - chance() * 16} -4 ${-8 - chance() * 8} 7 0`);
      const name = line(k % 2 ? a : b, 1.5, `M0 4${loops}h-36`);
      return placed({ x: -22, y: k * 18 - 16, turn: chance() * 40 - 20 }, name);
    }),
  seal: (a, b) =>
    star(a, 0, 0, 38, { points: 18, inner: 0.86 }) +
    ring(b, 0, 0, 27, { width: 1.5 }) +
    word('1', { colour: b, edge: a, y: 14, size: 46 }),
  yarn: (a, b) => times(15, k => line(a, 2, `M-60 ${k * 8 - 56}H60`) + line(b, 1.5, `M-60 ${k * 8 - 53}H60`)),
  threads: (a, _, c) =>
    placed(
      { turn: 34 },
      rect(c, -22, -120, 44, 240) + times(7, k => line(a, 2, `M${k * 7.3 - 22} -120V120`)),
    ),
  // The edge is drawn inside the stirring, so the coast and its border are bent together and stay
  // in line.
  lands: (a, b) =>
    stirred(
      14,
      12,
      edged(
        b,
        3,
        path(
          a,
          'M-96 -58l44 -10l10 18l-14 14l-8 16l8 14l18 8l-4 22l-12 34l-8 -8l-4 -36l-6 -18l-18 -22ZM-24 -44l14 -18l50 -8l60 8l-14 22l-8 26l-14 8l-6 -16l-8 18l-8 -22l-14 6l-6 24l-10 30l-10 -8l-4 -30l-18 -8l2 -18l22 -4ZM72 22l20 -6l10 18l-8 10-22 -6Z',
        ),
      ),
    ),
  radar: (a, b) =>
    faint(0.55, path(a, 'M0 0L20 -90A90 90 0 0 1 84 -36Z')) +
    times(4, k => ring(a, 0, 0, 20 + k * 20, { width: 1.6 })) +
    line(a, 1.4, 'M0 -90V90M-90 0H90') +
    disc(b, -32, 20, 5) +
    disc(b, 26, -34, 5),
  // The order matters: the diagonal star lies under the upright one, and the needle comes last to
  // cover its upper point.
  compass: (a, b, c) =>
    disc(c, 0, 0, 60) +
    around(24, line(a, 1.6, 'M0 -56V-49')) +
    placed({ turn: 45 }, star(a, 0, 0, 32, { points: 4, inner: 0.3 })) +
    star(a, 0, 0, 48, { points: 4, inner: 0.2 }) +
    path(b, 'M0 -50L10 0H-10Z'),
  iris: (a, b) =>
    around(9, line(b, 1.2, 'M0 -92q8 10 0 20t4 24m-4 -24l-9 12')) +
    disc(deeper(a, 0.5), 0, 0, 38) +
    disc(a, 0, 0, 34) +
    around(20, line(lighter(a), 1.6, 'M0 -31V-20')) +
    disc(ink, 0, 0, 17) +
    disc(white, -10, -12, 7),
  horus: (a, b) =>
    edged(a, 10, path(b, 'M-48 -4Q-6 -36 42 -4Q-4 20 -48 -4Z')) +
    disc(a, -4, -7, 13) +
    line(a, 6, 'M-50 -26Q-6 -52 56 -22M42 -4H62M-16 12V46M-6 12Q24 52 46 36q6 -14 -8 -12'),
  // Only one half of the skull is drawn, and twice supplies the other. The jaw and the teeth span
  // the middle, so they are added once, with the teeth last to lie on the jaw.
  skull: (a, b) =>
    twice(
      path(
        a,
        'M7 -14L40 -24Q48 -6 39 6Q26 14 12 6Q6 0 7 -14ZM0 6Q9 17 7 23Q2 23 0 20ZM76 0Q58 20 42 20Q30 24 30 34L34 52Q58 46 76 24Z',
      ) + disc(b, 24, -5, 6),
    ) +
    rect(a, -32, 28, 64, 21) +
    times(6, k => line('#f6f1e2', 7.6, `M${k * 9.6 - 24} 27v7M${k * 9 - 22.5} 45v5`)),
  sugar: (a, b) =>
    twice(
      placed({ x: 24, y: -4 }, flower(a, ink, 0, 0, 25, { petals: 9 })) +
        disc(ink, 24, -4, 11) +
        placed({ x: 52, y: 28 }, flower(b, a, 0, 0, 11)),
    ) + placed({ y: -44 }, flower(b, a, 0, 0, 16, { petals: 6 })),
  carved: (a, b) =>
    edged(
      b,
      3,
      twice(path(a, 'M10 -6L26 -34L42 -6Z')) +
        path(
          a,
          'M0 -2L8 12H-8ZM-48 14l20 10l8 -4l6 10h28l6 -10l8 4l20 -10Q34 52 10 50l-4 -8h-12l-4 8Q-34 52 -48 14Z',
        ),
    ),
  // A key in an object makes no variable, so the eyes called here is the helper above and not this
  // entry itself.
  eyes: a => eyes(24, -10, 7.5) + faint(0.7, twice(oval(a, 42, 10, 10, 7))),
  smile: a => line(a, 3, 'M-13 14q6.500 10 13 0q6.500 10 13 0'),
  grin: a => line(a, 3.5, 'M-44 2Q0 36 44 2'),
  muzzle: a => oval(a, 0, 6, 44, 42),
  bib: a => oval(a, 0, 36, 56, 54) + twice(oval(a, 22, -12, 26, 28)),
  owl: (a, b) =>
    oval(a, 0, 62, 44, 38) + twice(disc(a, 26, -12, 28) + disc(b, 25, -12, 18)) + eyes(24, -12, 10),
  panda: a =>
    twice(
      placed({ x: 26, y: -6, turn: -24 }, oval(a, 0, 0, 15, 20)) +
        disc(white, 24, -9, 6) +
        disc(a, 23, -9, 3.4),
    ) + oval(a, 0, 13, 8, 5.5),
  ladybird: a =>
    line(a, 3, 'M0 -120V120') +
    oval(a, 0, 14, 34, 30) +
    twice(disc(a, 30, -48, 14) + disc(a, 62, -6, 13) + disc(a, 56, -84, 15)),
  hearts: (a, b) => edged(b, 4, softHeart(a, 0, 0, 30)),
  icing: (a, b) => edged(a, 14, star(a, 0, 0, 70, { points: 11, inner: 0.88 })) + disc(b, 0, 0, 16),
  hole: a => disc(a, 0, 0, 12),
  // The zigzag drops 17 and comes back every 40, six times over 240, and its closing line is the
  // straight top edge. It is painted last, so its points hang over the belt that starts at 5.
  burger: (a, b) =>
    belt(a, 17, 24) + belt('#e5333a', -6, 10) + path(b, `M-120 0${'l20 17l20 -17'.repeat(6)}Z`),
  sesame: (a, _, __, chance) =>
    times(34, () => {
      // The seed is first moved 8 to 62 away from the middle and given a slant of its own.
      const seed = placed({ y: 8 + chance() * 54, turn: chance() * 90 }, oval(a, 0, 0, 1.8, 3.6));
      // Turning the finished group then swings the seed round the middle, so the seeds fall on all
      // sides but none is centred within 8 of it.
      return placed({ turn: chance() * 360 }, seed);
    }),
  cavity: (a, b) => edged(b, 10, star(a, 0, 0, 54, { points: 9, inner: 0.86 })),
  scratches: (a, b, _, chance) =>
    times(26, () =>
      placed(
        { x: chance() * 90 - 45, y: chance() * 90 - 45 },
        line(pick([a, b], chance), 1.3, 'M0 0q3 8 0 18'),
      ),
    ),
  // The six triangles form a hexagon whose sides lie 62 from the middle, well past a seam at 45.
  // It needs the first six colours of the rainbow.
  prism: () => times(6, k => placed({ turn: k * 60 }, path(rainbow[k], 'M0 0L-36 -62H36Z'))),
  vortex: (a, b) =>
    blurred(
      2,
      around(
        3,
        path(a, 'M0 -8C40 -30 74 10 50 76C54 22 30 -4 0 8Z') + line(b, 2.5, 'M0 0C34 -16 58 14 54 52'),
      ),
    ) + blurred(4, disc(b, 0, 0, 11)),
  // The small stars and dots sit at 33.5, midway between the rings of 38 and 29, and the dots are
  // turned by 30 degrees to fall between the stars. The large star has no fill, so only its edge
  // is seen.
  runes: (a, b) =>
    ring(a, 0, 0, 38, { width: 2 }) +
    ring(a, 0, 0, 29, { width: 1 }) +
    around(
      6,
      placed({ y: -33.5 }, star(b, 0, 0, 4, { points: 4, inner: 0.35 })) +
        placed({ turn: 30 }, disc(b, 0, -33.5, 1.6)),
    ) +
    edged(a, 2, star('none', 0, 0, 28, { inner: 0.38 })),
};
