// Prints that repeat: skins, weaves, stones and scattered things.
import { lighter, mixed } from '../../tools/colour.ts';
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
  column,
  deeper,
  facets,
  fading,
  ink,
  leaf,
  type Print,
  pick,
  rainbow,
  row,
  scattered,
  softened,
  stirred,
  tiles,
  white,
} from './panel.ts';

/**
 * Makes the markup of patterned panels. An entry takes colours and, where it needs irregularity, a
 * chance source, and returns one string of SVG; marks are joined with +, so what stands later is
 * painted over what stands earlier. Regular patterns come from times and tiles, irregular ones
 * from scattered and facets. The small motifs are drawn round 0,0 so that these helpers can put
 * them anywhere. The order of the chance() calls is part of a pattern: an added or moved call
 * changes the draws after it.
 */
const gear = (fill: string, radius: number) =>
  around(10, rect(fill, -radius * 0.15, -radius, radius * 0.3, radius * 0.3)) +
  disc(fill, 0, 0, radius * 0.8) +
  ring(deeper(fill, 0.4), 0, 0, radius * 0.42, { width: radius * 0.16 });
/**
 * The closing path is a spiral of three arcs with radii 2, 4 and 6, which pass through 4,0 and
 * -4,0 and end at 7,-3. It comes last so that it lies over both flowers.
 */
const rose = (colour: string) =>
  edged(
    deeper(colour, 0.45),
    2,
    flower(colour, colour, 0, 0, 21, { petals: 6 }) +
      placed({ turn: 20 }, flower(lighter(colour, 0.12), colour, 0, 0, 14)),
  ) + line(deeper(colour, 0.45), 1.4, 'M0 0a2 2 0 0 1 4 0a4 4 0 0 1 -8 0a6 6 0 0 1 11 -3');
const flake = (colour: string) => around(6, line(colour, 2, 'M0 0V-12M-3.500 -10L0 -6.500L3.500 -10'));

export const prints = {
  tartan: (a, b) =>
    faint(
      0.55,
      times(5, k => column(a, (k - 2) * 48, 24)),
    ) +
    faint(
      0.55,
      times(5, k => row(a, k * 48, 24)),
    ) +
    faint(
      0.8,
      times(5, k => column(b, (k - 2) * 48 + 24, 2) + row(b, k * 48 + 35, 2)),
    ),
  argyle: (a, b) =>
    tiles(44, 64, k => path(k % 2 ? a : deeper(a), 'M0 -32L22 0L0 32L-22 0Z'), 0) +
    tiles(44, 64, () => line(b, 1.4, 'M-22 -32L22 32M22 -32L-22 32'), 0),
  camo: (a, b, c, chance) =>
    stirred(
      34,
      26,
      scattered(chance, 34, () => oval(pick([a, b, deeper(c, 0.5)], chance), 0, 0, 20, 12), 30),
    ),
  // A stripe is a wedge 20 high at x 120 whose tip lies at -8, past the middle, so that it
  // overlaps its mirror image there. For k = 0 it runs from -50 and -30 at the side to 4 at the
  // tip.
  zebra: a =>
    stirred(
      26,
      50,
      times(11, k =>
        twice(
          path(a, `M120 ${k * 22 - 50}L-8 ${k * 22 + 4}L120 ${k * 22 - 30}Z`) +
            line(a, 5, `M120 ${k * 22 - 40}L0 ${k * 22 + 2}`),
        ),
      ),
    ),
  leopard: (a, b, _, chance) =>
    scattered(
      chance,
      28,
      () => disc(b, 0, 0, 8) + line(a, 4.5, 'M-8 -3Q-5 -10 2 -8M8 -3Q10 4 4 8M-2 9Q-8 7 -9 3'),
    ),
  patches: (a, _, __, chance) =>
    stirred(
      26,
      34,
      scattered(chance, 66, () => oval(a, 0, 0, 25, 19)),
    ),
  spots: (a, b, _, chance) => scattered(chance, 34, () => oval(chance() < 0.5 ? a : b, 0, 0, 8, 7)),
  fur: (_, __, c, chance) =>
    scattered(
      chance,
      17,
      () => line(pick([deeper(c, 0.14), lighter(c, 0.2)], chance), 1.8, 'M-4 -4L-2 4L0 -2L3 5L5 -4'),
      14,
    ),
  curls: (a, _, __, chance) => scattered(chance, 22, () => line(a, 2, 'M-7 3A7 7 0 1 1 5 5A4 4 0 1 1 2 -2')),
  // Scales 19 high in rows 13 apart overlap by 6. The colour moves from c towards b by a fortieth
  // for each row and stops at half: row 10 gets 0.25, row 20 and later rows 0.5.
  scales: (a, b, c) =>
    tiles(20, 13, (_, down) =>
      edged(a, 3, path(mixed(c, b, Math.min(0.5, down / 40)), 'M-10 -8V0A10 11 0 0 0 10 0V-8Z')),
    ),
  feathers: (a, b, c) =>
    tiles(
      22,
      21,
      (_, down) =>
        edged(
          deeper(c, 0.3),
          1.6,
          path(down < 5 ? c : down < 8 ? a : b, 'M-11 -14V4Q-10 16 0 24Q10 16 11 4V-14Z'),
        ) + faint(0.4, line(white, 1, 'M0 0V18')),
    ),
  // Bands and stitches both step by 19. Changing one alone would make the stitches wander across
  // the bands.
  lamellar: (a, b) =>
    times(9, k => row(a, 42 + k * 19, 4)) + tiles(16, 19, () => rect(b, -1.5, 1, 3, 9, { round: 1 }), 0),
  quilt: (_, __, c) =>
    times(8, k => faint(0.7, row(lighter(c, 0.25), 12 + k * 26, 8)) + row(deeper(c), 30 + k * 26, 2.4)),
  bandages: (a, _, c, chance) =>
    times(22, k => {
      // The shade is drawn before the tilt, and swapping the two gives another pattern. Strips are
      // 15 high but 10 apart, so a strip covers the lower edge of the one above it.
      const strip = edged(a, 2.4, row(lighter(c, chance() * 0.35), 0, 15));
      return placed({ y: k * 10, turn: (chance() - 0.5) * 26 }, strip);
    }),
  longBones: a =>
    times(4, k =>
      placed(
        { x: k * 50 - 75 },
        line(a, 14, 'M0 72V146') + twice(oval(a, 7, 70, 9, 6) + oval(a, 7, 148, 9, 6)),
      ),
    ),
  // The lines move 200 to the right on their way up, hence the start at -300: the first one
  // reaches the top at -100, and a later start would leave the upper left bare.
  denim: (_, __, c) =>
    faint(
      0.3,
      times(70, k => line(lighter(c, 0.5), 0.8, `M${k * 6 - 300} 220l200 -240`)),
    ),
  snowflakes: (a, _, __, chance) => scattered(chance, 44, () => flake(a)),
  // The zigzag unit goes 16 to the right and comes back to its own height, so 15 of them span -120
  // to 120. The flakes at 107 are midway between the bands' outer edges, 66 and 148.
  knit: (a, b) =>
    row(b, 66, 6) +
    row(b, 142, 6) +
    times(5, k => placed({ x: (k - 2) * 46, y: 107, scale: 1.6 }, flake(a))) +
    [56, 160].map(y => line(a, 3.4, `M-120 ${y}${'l8 -7l8 7'.repeat(15)}`)).join('') +
    times(14, k => disc(a, k * 16 - 104, 182, 2.6)),
  flowers: (a, b, c, chance) =>
    scattered(chance, 40, () => leaf(mixed(c, '#0c6a3a', 0.7), 0, 0, 17)) +
    scattered(chance, 56, () => flower(a, b, 0, 0, 21)),
  sunflowers: (a, b, _, chance) =>
    scattered(chance, 54, () => flower(a, a, 0, 0, 24, { petals: 12 }) + disc(b, 0, 0, 9)),
  roses: (a, b, _, chance) =>
    scattered(chance, 26, () => leaf(b, 0, 0, 14)) + scattered(chance, 42, () => rose(a)),
  leaves: (a, b, c, chance) =>
    scattered(chance, 30, () => leaf(deeper(c), 0, 0, 24)) +
    scattered(chance, 34, () => leaf(pick([a, b, mixed(a, b, 0.5)], chance), 0, 0, 23)),
  hearts: (a, _, __, chance) => scattered(chance, 38, () => softHeart(a, 0, 0, 11), 25),
  clouds: (a, _, __, chance) =>
    scattered(
      chance,
      62,
      () => rect(a, -24, -2, 48, 15, { round: 7.5 }) + disc(a, -8, -3, 11) + disc(a, 7, -6, 13),
      0,
    ),
  bananas: (a, b, _, chance) =>
    scattered(
      chance,
      44,
      () =>
        edged(b, 2, path(a, 'M-20 -10Q-4 10 21 -6Q14 16 -6 13Q-20 8 -20 -10Z')) + line(b, 3.4, 'M-20 -9v-5'),
    ),
  sprinkles: (_, __, ___, chance) =>
    scattered(chance, 21, () => line(pick([...rainbow, white], chance), 3.4, 'M-4 0H4')),
  sparkles: (a, b, _, chance) =>
    scattered(
      chance,
      17,
      () => (chance() < 0.25 ? star(a, 0, 0, 6, { points: 4, inner: 0.25 }) : disc(b, 0, 0, 1.1)),
      0,
    ),
  coins: (a, _, c) =>
    tiles(46, 40, () => ring(a, 0, 0, 13, { width: 2 }) + disc(a, 0, 0, 10) + rect(c, -4, -4, 8, 8)),
  tile: (a, b, c) =>
    tiles(52, 26, (_, down) =>
      down % 2
        ? edged(white, 3, star(a, 0, 0, 25, { points: 8, inner: 0.72 })) +
          flower(b, c, 0, 0, 12, { petals: 8 })
        : edged(white, 2, star(b, 0, 0, 8, { points: 4, inner: 0.6 })),
    ),
  porcelain: (a, _, __, chance) =>
    scattered(
      chance,
      40,
      () =>
        line(a, 1.5, 'M-20 10Q-4 14 0 0T16 -8q4 8 -4 8') +
        placed({ x: -10, y: 4, turn: -30 }, leaf(a, 0, 0, 7)),
    ) +
    scattered(chance, 62, () =>
      edged(
        white,
        2,
        flower(a, a, 0, 0, 19, { petals: 8 }) + flower(lighter(a, 0.5), a, 0, 0, 11, { petals: 6 }),
      ),
    ) +
    row(a, 184, 4) +
    row(a, 192, 20),
  // With alternate rows half a cell over, 31.2 by 27 keeps all neighbours about equally far apart:
  // 15.6 across and 27 down is again 31.2. The hexagon is only 28 wide, which leaves room for its
  // outline.
  honeycomb: (a, b, c, chance) =>
    tiles(
      31.2,
      27,
      () =>
        edged(b, 5, path(mixed(c, a, chance()), 'M0 -16L14 -8V8L0 16L-14 8V-8Z')) +
        faint(0.5, line(white, 2, 'M-8 -5L-1 -9')),
    ),
  gears: (a, b, c, chance) =>
    scattered(chance, 34, () => gear(lighter(c, 0.12), 20)) +
    scattered(chance, 46, () => gear(pick([a, b], chance), 21)),
  mirrors: (a, b, _, chance) =>
    tiles(
      13,
      13,
      () =>
        rect(
          chance() < 0.2 ? b : mixed(a, pick(['#ffffff', '#3a4060'], chance), chance() * 0.7),
          -6,
          -6,
          12,
          12,
        ),
      0,
    ),
  gems: (a, b, c, chance) =>
    facets(chance, 30, d => edged(lighter(a), 1.2, path(mixed(c, pick([a, b], chance), chance()), d))) +
    scattered(chance, 64, () => star(white, 0, 0, 10, { points: 4, inner: 0.16 }), 0),
  glass: (a, _, __, chance) => facets(chance, 36, d => path(pick(rainbow, chance), d) + line(a, 3.6, d)),
  cracks: (a, _, __, chance) =>
    stirred(
      9,
      16,
      facets(chance, 50, d => (chance() < 0.55 ? line(deeper(a), 5, d) + line(lighter(a, 0.25), 2, d) : '')),
    ),
  marble: (a, b) =>
    stirred(
      60,
      60,
      times(
        6,
        k =>
          faint(0.35, line(b, 9, `M-120 ${k * 56 - 90}l240 130`)) +
          line(a, 1 + (k % 3), `M-120 ${k * 52 - 60}l240 110`),
      ),
    ),
  // Six coloured stripes are followed by four empty steps: k from 0 to 5 gives -20 to 20, and k =
  // 10 starts again at 60. The test also keeps the index into rainbow at 5 or below.
  oil: () =>
    stirred(
      90,
      80,
      softened(
        2,
        times(30, k => (k % 10 < 6 ? row(rainbow[k % 10], k * 8 - 20, 4) : '')),
      ),
    ),
  ripples: (a, b, c) =>
    fading(lighter(c), c, b) +
    stirred(
      26,
      30,
      faint(
        0.8,
        tiles(36, 31, () => line(a, 2.2, 'M-18 -10L0 -21L18 -10V10')),
      ),
    ),
  // Six colours on twelve arms give opposite arms, k and k + 6, the same colour. An arm is 120
  // wide at a distance of 190, about 35 degrees, so neighbours 30 degrees apart overlap at the
  // rim.
  tieDye: () =>
    stirred(
      22,
      9,
      placed(
        { y: 108 },
        times(12, k =>
          placed({ turn: k * 30 }, path(rainbow[k % 6], 'M0 0C50 -30 90 30 60 190L-60 190C60 80 46 -4 0 0Z')),
        ),
      ),
    ),
  nebula: (a, b, _, chance) =>
    softened(
      11,
      scattered(chance, 60, () => oval(pick([a, b, 'none'], chance), 0, 0, 30, 15)),
    ) +
    scattered(
      chance,
      16,
      () => (chance() < 0.12 ? star(white, 0, 0, 6, { points: 4, inner: 0.2 }) : disc(white, 0, 0, 0.9)),
      0,
    ),
  glitch: (a, b, _, chance) =>
    times(80, () =>
      rect(
        pick([a, b, white, ink], chance),
        chance() * 240 - 130,
        chance() * 200,
        12 + chance() * 70,
        2 + chance() * 9,
      ),
    ),
  // A cell draws its top or its left side, starting at the corner. The stroke is exactly one cell
  // long, so it reaches the next corner and the strokes join into walls.
  maze: (a, _, __, chance) => tiles(16, 16, () => line(a, 4.5, chance() < 0.5 ? 'M0 0H16' : 'M0 0V16'), 0),
  grid: a => tiles(20, 20, () => faint(0.6, line(a, 1, 'M0 20V0H20')), 0),
  ingots: (a, b, c) =>
    tiles(
      52,
      26,
      () =>
        rect(b, -26, -13, 52, 26) +
        path(a, 'M-25 12L-20 -12H20L25 12Z') +
        rect(c, -18, -8, 36, 16, { round: 2 }) +
        line(white, 1.6, 'M-14 -5H2'),
    ),
  fireworks: (_, __, ___, chance) =>
    scattered(chance, 60, () => {
      // Picked once, outside around, so that the 14 rays of a burst share one colour.
      const colour = lighter(pick(rainbow, chance), 0.25);
      return around(14, line(colour, 2, 'M0 -8V-21') + disc(white, 0, -26, 1.5));
    }),
  constellations: (a, b, _, chance) =>
    scattered(chance, 52, () => {
      // Only y is left to chance; x is -20, -7, 6 and 19. Joining the list gives pairs such as
      // "-20,4 -7,-9", and a path draws lines to the pairs that follow its first point. The stars
      // reuse the list and so sit on the line's corners.
      const points = [0, 1, 2, 3].map(k => [k * 13 - 20, chance() * 30 - 15]);
      return (
        line(b, 1, `M${points.join(' ')}`) +
        points.map(([x, y]) => placed({ x, y }, star(a, 0, 0, 5, { points: 4, inner: 0.35 }))).join('')
      );
    }) +
    ring(a, 0, 108, 56, { width: 1.4 }) +
    placed({ y: 108 }, around(36, line(a, 1.2, 'M0 -56v-5'))),
} satisfies Record<string, Print>;
