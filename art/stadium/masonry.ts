// Bricks, planks and the like for walls and boards: only their light and shadow, to be drawn over any colour. Each
// repeats after 128 pixels.
import { disc, faint, path, placed, times } from '../tools/pen/marks.ts';

/**
 * `fill="none"` matters because SVG fills an open path with black by default. `grooves` calls this
 * twice: dark at 0.2 opacity, then white at 0.16, shifted by 2 and 3.
 */
const lines = (d: string, width = 3, colour = '#000', opacity = 0.2) =>
  `<path d="${d}" fill="none" stroke="${colour}" stroke-width="${width}" opacity="${opacity}"/>`;
/** A groove with light on its lower lip. */
const grooves = (d: string, width = 3) => lines(d, width) + placed({ x: 2, y: 3 }, lines(d, 2, '#fff', 0.16));
const shaded = (d: string, colour: string, opacity: number) => faint(opacity, path(colour, d));

/**
 * Grooves keep clear of the tile's edge so that copies meet without doubling: planks lie at 2, 34,
 * 66 and 98, and the next tile's first would be at 130. In `bricks`, odd rows start at x 34
 * instead of 2. Row 3 begins at y 3 * 26 + 2 = 80, which is where the second shaded brick lies;
 * move both together.
 */
const masonries = {
  panels: grooves('M2 0V128'),
  planks:
    grooves('M0 2H128M0 34H128M0 66H128M0 98H128M30 2V34M94 66V98') + shaded('M0 34h128v32H0z', '#000', 0.07),
  stakes:
    grooves('M2 0V128M34 0V128M66 0V128M98 0V128', 5) +
    lines('M4 40h28M36 84h28M68 24h28M100 66h28') +
    lines('M16 0V128M48 0V128M80 0V128M112 0V128', 8, '#fff', 0.1),
  blocks:
    grooves('M0 2H128M0 50H128M0 98H128M2 2V50M66 50V98M2 98V128', 4) +
    shaded('M66 50h62v48H66zM0 2h40v48H0z', '#000', 0.05),
  bricks:
    grooves(times(5, k => `M0 ${k * 26 + 2}H128M${k % 2 ? 34 : 2} ${k * 26 + 2}v26m64 0v-26`)) +
    shaded('M2 2h64v26H2zM34 80h64v26H34z', '#000', 0.08),
  boulders: grooves(
    'M0 30L26 8L70 16L84 48L128 30M84 48L70 84L22 76L0 30M70 84L100 110L128 96M0 96L22 76M70 16L78 0',
    5,
  ),
  rivets:
    grooves('M2 0V128M0 2H128') +
    times(8, k => faint(0.28, disc('#000', k < 4 ? 14 : 118, 16 + (k % 4) * 26, 4))),
  sheets:
    times(
      8,
      k => lines(`M${k * 16 + 3} 0V128`, 5, '#000', 0.14) + lines(`M${k * 16 + 10} 0V128`, 3, '#fff', 0.14),
    ) + shaded('M0 128V70q20 30 34 6t30 22v30z', '#7A3410', 0.25),
  wafer: grooves(
    times(8, k => `M${k * 32 - 128} 0l128 128M${k * 32 + 32} 0l-128 128`),
    5,
  ),
  stripes: shaded('M0 0h32l32 128H32zM64 0h32l32 128H96z', '#fff', 0.3),
  tiles: times(4, k =>
    shaded(
      `M${(k % 2) * 64 + 32} ${(k >> 1) * 64 + 4}l8 12l12-4l-4 12l12 8l-12 8l4 12l-12-4l-8 12l-8-12l-12 4l4-12l-12-8l12-8l-4-12l12 4z`,
      '#fff',
      0.26,
    ),
  ),
  circuits:
    lines('M0 30H40L60 50H108L128 30M0 84H24L40 68M70 84H128M70 84L56 98', 3, '#7FFFF0', 0.35) +
    grooves('M2 0V128'),
};
/**
 * Taken from the keys, so a new entry above becomes a valid kind by itself.
 */
export type Masonry = keyof typeof masonries;

/**
 * Copies run along x alone, at 0, 128, 256 and so on. The quotient isn't rounded, so a width
 * should be a multiple of 128.
 */
export const masonry = (kind: Masonry, width: number) =>
  times(width / 128, k => placed({ x: k * 128 }, masonries[kind]));
