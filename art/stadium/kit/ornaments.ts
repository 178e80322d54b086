// Small things that stand in rows on the walls of the stands, about one metre high.
import { ball, block, cone, foil, lamp, turned, wire } from '../../tools/coated/forms.ts';
import { all, type Coat, halo, many, nth } from '../../tools/coated/shape.ts';

export const flame = (foot = '#FF6A1E', tip = '#FFE66B') =>
  all(
    turned([0, 0, 0.3, 0.16, 0.3, 0.4, 0.1, 0.72, 0, 1], [foot, tip], { sides: 6 }).glow(),
    turned([0.14, 0.2, 0, 0.62], [foot, tip], { sides: 4 }).glow().lean(-18).at(0.14, 0).paired(),
    halo(1.3, foot).at(0, 0.4, 0.2),
  );

export const torch = (bowl: Coat, foot?: string, tip?: string) =>
  all(
    turned([0.14, 0, 0.05, 0.1, 0.05, 0.45, 0.24, 0.62, 0.24, 0.68, 0, 0.66], bowl, { sides: 6 }),
    flame(foot, tip).size(0.55).up(0.62),
  );

export const streetLamp = (iron: string, glass = '#FFD98A') =>
  all(
    turned([0.08, 0, 0.03, 0.12, 0.03, 0.72], iron, { sides: 5 }),
    turned([0.09, 0.7, 0.16, 0.98], glass, { sides: 4 }).glow(),
    turned([0, 0.98, 0.22, 0.98, 0, 1.14], iron, { sides: 4 }),
    halo(0.55, glass).at(0, 0.85, 0.12),
  );

export const paperLantern = (paper: string) =>
  all(
    turned([0.025, 0, 0.025, 1.12], '#3A2A2E', { sides: 4 }),
    ball(0.22, [paper, '#FFD9A0'], { sides: 7 }).size(1, 1.15, 1).glow(0.85).up(0.82),
    cone({ foot: 0.11, top: 0.09, height: 0.07 }, '#3A2A2E', { sides: 6 }).up(1.05),
    halo(0.5, paper).at(0, 0.82, 0.15),
  );

/** A long cloth that hangs from a cross bar. */
export const banner = (colour: string, sign: string) =>
  all(
    turned([0.025, 0, 0.02, 1.35], sign, { sides: 4 }),
    block(0.5, 0.04, 0.04, sign).up(1.24),
    foil([-0.21, 1.24, 0.21, 1.24, 0.21, 0.35, 0, 0.5, -0.21, 0.35], colour).at(0, 0, 0.04),
    foil([0, 1.06, 0.12, 0.88, 0, 0.7, -0.12, 0.88], sign).at(0, 0, 0.055),
  );

/** How far a string hangs down at a share of its length. */
const sag = (share: number, long: number) => -long * 0.36 * share * (1 - share);

/** Lamps on a string along x, round its middle. */
export const lampString = (long: number, count: number, colours: string[]) =>
  many(count, k =>
    lamp(0.13, nth(colours, k), { shine: 4.5 }).at(
      ((k + 0.5) / count - 0.5) * long,
      sag((k + 0.5) / count, long),
    ),
  );

/** Little flags on a string along x, round its middle. */
export const bunting = (long: number, count: number, colours: string[]) =>
  all(
    wire(
      [0, 0.25, 0.5, 0.75, 1].flatMap(share => [(share - 0.5) * long, sag(share, long), 0]),
      long * 0.003,
      '#F4F0E6',
      { sides: 3 },
    ),
    many(count, k =>
      foil([-0.42, 0, 0.42, 0, 0, -1], nth(colours, k))
        .size(long / count)
        .at(((k + 0.5) / count - 0.5) * long, sag((k + 0.5) / count, long)),
    ),
  );
