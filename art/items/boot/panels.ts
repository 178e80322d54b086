// What is sewn or painted on a boot, seen from its side: the ground at y 0, the heel at x -100, the toe at 105, the
// sole's edge at y -20 and a low shoe's opening at -75.
import { dashed, disc, line, oval, path, placed, rect, ring, star, times } from '../../tools/pen/marks.ts';
import { glowing, row } from '../prints/panel.ts';

/**
 * Gives SVG marks in the colours a and b. The top is the opening's height as a negative y; top,
 * bands and stitch are the panels that use it.
 */
type Panel = (a: string, b: string, top: number) => string;

/**
 * Marks joined later are painted over earlier ones, so the order within a panel decides which
 * colour shows.
 */
export const panels: Record<string, Panel> = {
  toeCap: a => path(a, 'M130 0H52Q44 -50 62 -110H130Z'),
  heelCap: a => path(a, 'M-130 0H-34Q-44 -52 -78 -62H-130Z'),
  saddle: a => path(a, 'M-28 0L-6 -110H30L22 0Z'),
  welt: a => row(a, -31, 40),
  lower: a => row(a, -62, 80),
  upper: a => row(a, -240, 165),
  // The a row is 5 shorter than the b row beneath it, which leaves b as a thin edge. With top -162
  // the heights are 95 and 100.
  top: (a, b, top) => row(b, -240, 262 + top) + row(a, -240, 257 + top),
  // Each b stripe is 6 high and starts 6 into an 18-high a stripe, so it runs along the middle.
  bands: (a, b, top) => [24, 58].map(down => row(a, top + down, 18) + row(b, top + down + 6, 6)).join(''),
  // Each step of k moves the star 27 towards the toe, makes it 4 smaller and swaps the colour.
  darts: (a, b) =>
    times(3, k =>
      placed({ x: k * 27 - 50, y: -45 }, star(k % 2 ? b : a, 0, 0, 23 - k * 4, { points: 4, inner: 0.36 })),
    ),
  streak: (a, b) => path(a, 'M-120 -66L84 -30L-120 -42Z') + path(b, 'M-120 -38L60 -26L-120 -25Z'),
  arc: (a, b) => line(a, 11, 'M-78 -20Q-20 -92 52 -20') + line(b, 5, 'M-52 -20Q-18 -62 26 -20'),
  x: (a, b) =>
    placed(
      { x: -16, y: -47, turn: 45 },
      star(b, 0, 0, 36, { points: 4, inner: 0.3 }) + star(a, 0, 0, 27, { points: 4, inner: 0.26 }),
    ),
  // The same stroke twice: 16 wide in b, then 9 in a, leaving a rim of 3.5 on either side.
  v: (a, b) => line(b, 16, 'M-50 -72L-14 -30L22 -72') + line(a, 9, 'M-50 -72L-14 -30L22 -72'),
  spot: (a, b) =>
    disc(a, -24, -47, 19) + placed({ x: -24, y: -47 }, star(b, 0, 0, 15, { points: 8, inner: 0.6 })),
  // Each line crosses the whole disc, so four of them at 45 degree steps make eight spokes.
  slice: (a, b) =>
    disc(b, -14, -40, 33) +
    disc(a, -14, -40, 28) +
    times(4, k => placed({ x: -14, y: -40, turn: k * 45 }, line(b, 3, 'M-28 0H28'))),
  // Ten teeth of 26 run from x -120 to 140, past the toe. The b teeth are lower, so a shows above
  // them.
  jag: (a, b) =>
    path(a, `M-120 0V-34${'l13 -24l13 24'.repeat(10)}V0Z`) +
    path(b, `M-120 0V-20${'l13 -17l13 17'.repeat(10)}V0Z`),
  // Each wave moves 40 along and comes back to its starting height, so six reach from -120 to 120.
  surf: (a, b) => path(a, `M-120 0V-36${'q14 -34 40 -22q-18 6 0 22'.repeat(6)}V0Z`) + row(b, -29, 30),
  fire: (a, b) =>
    [a, b]
      .map((colour, k) =>
        placed(
          { x: k * 46, y: -k * 8, scale: 1 - k * 0.15 },
          path(
            colour,
            'M130 0V-110H40Q20 -96 -10 -100Q20 -84 24 -74Q-10 -62 -52 -72Q-20 -50 6 -50Q-30 -34 -84 -42Q-40 -20 0 -22V0Z',
          ),
        ),
      )
      .join(''),
  flash: a => path(a, 'M-92 -66L-14 -58L-24 -46L66 -34L-44 -26L-32 -40Z'),
  light: a => glowing(a, 6, 'M-120 -58H-50L-20 -36H120'),
  stitch: (a, _, top) =>
    dashed('4 5', line(a, 2, `M-120 -30H120M50 -30Q44 -60 60 -110M-120 ${top + 12}H120`)),
  scroll: a =>
    line(
      a,
      4,
      'M-45 -84c-30 -20 -24 -56 -6 -48c10 6 0 20 -8 14M-45 -84c30 -20 24 -56 6 -48M-60 -42q30 -26 60 0t50 -6c0 -14 -20 -12 -16 0',
    ),
  // The t command mirrors the curve before it, so each repeat is one hump and one dip, 32 long.
  icing: a => line(a, 6, `M-120 -38${'q8 -14 16 0t16 0'.repeat(8)}M-120 -96${'q8 -14 16 0t16 0'.repeat(8)}`),
  toeBones: a =>
    times(3, k => line(a, 8, `M-2 ${-36 - k * 20}H38M52 ${-34 - k * 17}H70M83 ${-32 - k * 14}h10`)) +
    line(a, 17, 'M-44 -130V-66') +
    oval(a, -56, -40, 24, 13),
  opening: a => path(a, 'M-70 -120Q-60 -52 0 -50Q54 -52 50 -120Z'),
  thongs: a =>
    line(a, 10, 'M-30 -20L20 -100M30 -20L56 -90M-120 -66H0M-60 -20V-66') +
    times(4, k => line(a, 9, `M-120 ${-92 - k * 24}H120`)),
  ribbons: a => line(a, 6, 'M-100 -70L20 -104M-100 -104L20 -70'),
  scores: a => times(4, k => line(a, 7, `M${k * 27 - 2} -44l12 -70`)),
  // Each tooth goes 14 along and 3 up, which keeps the row close to the jaw's slanting edge.
  jaws: (a, b) => path(a, 'M0 -32L130 -56V-22Z') + path(b, `M14 -36${'l7 9l7 -12'.repeat(8)}Z`),
  windows: (a, b) =>
    rect(a, -62, -70, 34, 24, { round: 5 }) + rect(a, -22, -70, 36, 24, { round: 5 }) + row(b, -38, 6),
  porthole: (a, b) => disc(b, -24, -50, 17) + ring(a, -24, -50, 18, { width: 6 }),
};
