// The patterns of football shirts. They run on over the back.
import { mixed } from '../../tools/colour.ts';
import { around, disc, line, path, placed, rect, ring, star, times, twice } from '../../tools/pen/marks.ts';
import { all, column, facets, fading, type Print, pick, row, scattered, tiles } from './panel.ts';

/**
 * The tip is at `y` and the arms rise by `deep` towards the sides; `thick` is measured straight
 * down, not across the arm.
 */
const vee = (colour: string, y: number, thick: number, deep = 55) =>
  path(colour, `M-110 ${y - deep}L0 ${y}L110 ${y - deep}v${thick}L0 ${y + thick}L-110 ${y - deep + thick}Z`);
/**
 * The bar is 400 long so that its ends stay outside the panel when tilted. `width` is across the
 * bar but `aside` is level: the twin sash's bars, 26 apart, are about 20.5 apart across, which
 * leaves a gap of 1.5 between widths of 19.
 */
const slant = (colour: string, width: number, aside = 0) =>
  placed({ x: aside, y: 100, turn: -38 }, rect(colour, -width / 2, -200, width, 400));
/**
 * Eight arcs of 30 span the panel's 240; each `t` mirrors the bend before it, so crests and
 * troughs take turns.
 */
const wave = (y: number) => `M-120 ${y}q15 -14 30 0${'t30 0'.repeat(7)}`;
const zigzag = (y: number) => `M-120 ${y}${'l15 -14l15 14'.repeat(8)}`;
/**
 * Every other tongue stands 22 lower. The bodies run 160 times `size` below `y`, past the hem, so
 * no lower edge shows.
 */
const flames = (colour: string, y: number, size: number) =>
  times(7, k =>
    placed(
      { x: (k - 3) * 34 * size, y: y + (k % 2) * 22, scale: size },
      path(
        colour,
        'M-22 160V20C-26 -4 -6 -10 -10 -34C4 -24 2 -14 6 -8C12 -26 2 -44 8 -62C30 -30 20 -4 24 20V160Z',
      ),
    ),
  );

/**
 * Later marks cover earlier ones, so a border is the wider shape in `b` drawn first: `band` puts
 * 34 of `a` on 48 of `b` and leaves 7 above and below. What a pattern leaves bare shows the
 * ground.
 */
export const patterns = {
  plain: a => all(a),
  stripes: a => times(5, k => column(a, (k - 2) * 44, 22)),
  pinstripes: a => times(13, k => column(a, (k - 6) * 16, 2.6)),
  twinStripe: (a, b) => column(a, -26, 17) + column(b, -8, 9),
  pillar: (a, b) => column(b, 0, 58) + column(a, 0, 44),
  tricolour: (a, b) => column(a, -72, 96) + column(b, 72, 96),
  halves: a => column(a, 60, 120),
  quarters: a => rect(a, 0, -20, 120, 128) + rect(a, -120, 108, 120, 120),
  // Only the right side is drawn; `twice` adds its mirror image.
  sides: (a, b) => twice(path(b, 'M120 20H62Q30 110 46 220H120Z') + path(a, 'M120 20H68Q36 110 52 220H120Z')),
  hoops: a => times(4, k => row(a, 34 + k * 46, 23)),
  breton: a => times(9, k => row(a, 46 + k * 18, 7)),
  band: (a, b) => row(b, 76, 48) + row(a, 83, 34),
  twinBand: (a, b) => row(a, 78, 17) + row(b, 100, 17),
  tribands: (a, b) => row(a, -20, 98) + row(b, 138, 90),
  foot: (a, b) => row(b, 112, 110) + row(a, 120, 110),
  yoke: (a, b) => vee(b, 0, 82, 22) + vee(a, -10, 84, 22),
  shoulders: (a, b) =>
    twice(path(b, 'M14 -20H120V92Q44 72 14 -20Z') + path(a, 'M20 -20H120V82Q50 64 20 -20Z')),
  vee: (a, b) => vee(b, 102, 36, 110) + vee(a, 102, 26, 110),
  chevron: (a, b) => vee(a, 96, 24, 44) + vee(b, 126, 8, 44),
  chevrons: (a, b) => times(6, k => vee(k % 2 ? b : a, 70 + k * 30, 6 + k * 2.4)),
  sash: (a, b) => slant(b, 46) + slant(a, 34),
  twinSash: (a, b) => slant(a, 19, -13) + slant(b, 19, 13),
  diagonals: (a, b) => times(9, k => slant(k % 2 ? b : a, 11, (k - 4) * 38)),
  split: (a, b) => slant(b, 200, 120) + slant(a, 200, 128),
  cross: (a, b) => column(b, 0, 32) + row(b, 74, 32) + column(a, 0, 22) + row(a, 79, 22),
  nordic: (a, b) => column(b, -24, 32) + row(b, 80, 32) + column(a, -24, 18) + row(a, 87, 18),
  saltire: a => twice(slant(a, 24)),
  wedge: (a, b) => row(b, 112, 110) + path(a, 'M-120 0H-76L6 112L-76 224H-120Z'),
  teeth: a => path(a, `M-120 -10H-34${'l20 11l-20 11'.repeat(11)}H-120Z`),
  // A square fills half of its cell, and the shift of half a cell in every other row makes the
  // chequerboard.
  checks: a => tiles(56, 28, () => rect(a, 0, 0, 28, 28)),
  diamonds: a => tiles(44, 60, () => path(a, 'M0 -30L22 0L0 30L-22 0Z'), 0),
  dots: a => tiles(34, 28, () => disc(a, 0, 0, 7)),
  // Rows count from the collar, and `Math.max` keeps the radius from going below 0. Row 4 has no
  // dots, row 5 has dots of 0.68, and from row 15, at about 7.5, neighbours 14 apart run together.
  halftone: a => tiles(14, 12, (_, down) => disc(a, 0, 0, Math.max(0, down - 4) * 0.68)),
  stars: (a, b, _, chance) =>
    scattered(chance, 38, () => star(chance() < 0.6 ? a : b, 0, 0, 11, { inner: 0.45 })),
  waves: (a, b) => times(5, k => line(k % 2 ? b : a, 11, wave(96 + k * 24))),
  zigzag: (a, b) => times(3, k => line(k % 2 ? b : a, 10, zigzag(94 + k * 19))),
  swoosh: (a, b) =>
    path(b, 'M-120 150Q20 170 120 40V220H-120Z') + path(a, 'M-120 124Q10 150 120 10V62Q20 184 -120 160Z'),
  // Each ray is about 12.6 degrees wide and they stand 30 apart, so the gaps are wider than the
  // rays.
  rays: a => placed({ y: 104 }, around(12, path(a, 'M0 0L-22 -200H22Z'))),
  rings: a => times(6, k => ring(a, 0, 112, 12 + k * 22, { width: 9 })),
  // Covers the whole panel, ground included: `c` down to 0.15 of the way, the mixture at 0.525 and
  // `a` from 0.9.
  fade: (a, b, c) => fading(c, mixed(c, b, 0.7), a),
  flames: (a, b) => flames(a, 132, 1) + flames(b, 176, 0.7),
  peaks: (a, b) =>
    path(a, 'M-120 170L-58 110L-36 134L0 84L38 136L60 112L120 170V220H-120Z') +
    path(b, 'M-120 200L-56 150L-28 178L4 138L40 182L62 160L120 204V220H-120Z'),
  // `c` is listed twice, so two triangles in five on average take it.
  shards: (a, b, c, chance) =>
    facets(chance, 44, d => path(pick([a, c, c, mixed(a, c, 0.5), mixed(b, c, 0.4)], chance), d)),
  claws: a =>
    times(3, k => placed({ x: k * 30 - 34, y: 122, turn: 26 }, path(a, 'M0 -72Q18 0 0 72Q-4 0 0 -72Z'))),
  tiger: a =>
    twice(
      times(7, k =>
        path(
          a,
          `M120 ${4 + k * 30}Q60 ${k * 30 + 6} ${8 + (k % 2) * 20} ${34 + k * 30}Q60 ${k * 30 + 24} 120 ${26 + k * 30}Z`,
        ),
      ),
    ),
  bricks: a => tiles(40, 20, () => line(a, 2.6, 'M-20 0H20M0 0V20')),
  disc: a => disc(a, 0, 108, 38),
  lozenge: (a, b) => path(a, 'M0 62L70 114L0 166L-70 114Z') + disc(b, 0, 114, 25),
  bigStar: a => placed({ y: 112 }, star(a, 0, 0, 46, { inner: 0.4 })),
  sun: a => placed({ y: 110 }, star(a, 0, 0, 44, { points: 16, inner: 0.62 })),
  // The second disc bites into the first, which works as a crescent only while `c` is the ground's
  // colour. It reaches x 33, past the first one's 30, and so opens the right side.
  crescent: (a, _, c) =>
    disc(a, -8, 110, 38) +
    disc(c, 3, 110, 30) +
    placed({ x: 22, y: 110, turn: -18 }, star(a, 0, 0, 15, { inner: 0.4 })),
} satisfies Record<string, Print>;
