// Houses and towers, in metres.
import { arch, block, board, disc, foil, pane, turned, wire } from '../../tools/coated/forms.ts';
import { all, type Coat, many } from '../../tools/coated/shape.ts';

export const lamplight = '#FFD98A';

/** With its gable to the front. */
export const gabled = (wide: number, high: number, deep: number, wall: Coat, roof: Coat, pitch = 0.55) => {
  const [half, ridge, thick] = [wide / 2, high + wide * pitch, wide * 0.09];
  const eave = high - half * 0.2 * pitch * 2;
  return all(
    board([-half, 0, half, 0, half, high, 0, ridge, -half, high], deep, wall),
    board(
      [
        -half * 1.2,
        eave,
        0,
        ridge,
        half * 1.2,
        eave,
        half * 1.2,
        eave + thick,
        0,
        ridge + thick * 1.2,
        -half * 1.2,
        eave + thick,
      ],
      deep + wide * 0.16,
      roof,
    ),
  );
};

/** Rows of windows for a wall that stands at z = 0. */
export const windows = (columns: number, rows: number, apart: number, glass = lamplight) =>
  many(rows, k =>
    arch(apart * 0.48, apart * 0.75, glass)
      .glow()
      .row(columns, apart)
      .at(0, k * apart * 1.2, 0.08),
  );

export const cottage = (wall: Coat, roof: Coat, glass = lamplight) =>
  all(
    gabled(6, 6, 6, wall, roof),
    block(0.9, 3, 0.9, '#8A5A48').at(1.6, 7, 0),
    pane(1.1, 1.4, glass).glow().row(2, 2.6).at(0, 4, 3.06),
    pane(1, 1.2, glass).glow().at(0, 6.6, 3.06),
  );

export const pennant = (colour: string) =>
  all(
    turned([0.025, 0, 0.02, 1.25], '#E4E8F0', { sides: 4 }),
    foil([0, 1.22, 0, 0.78, 0.3, 0.9, 0.72, 0.94, 0.34, 1.1], colour),
  );

/** Round, with a pointed cap and a flag. */
export const turret = (radius: number, high: number, wall: Coat, roof: Coat, flag = '#FFD45E') =>
  all(
    turned([1, 0, 0.94, high / radius - 0.7, 1.18, high / radius - 0.4, 1.18, high / radius], wall).size(
      radius,
    ),
    turned([0, 0, 1.42, 0, 0.7, 1, 0.25, 2.1, 0, 3], roof).size(radius).up(high),
    pennant(flag)
      .size(radius * 0.9)
      .up(high + radius * 2.8),
    many(2, k =>
      arch(radius * 0.45, radius * 0.85, lamplight)
        .glow()
        .at(0, high - radius * (1.9 + k * 1.7), radius * 1.01),
    ),
  );

export const clock = (radius: number, rim: string) =>
  all(
    disc(1.15, rim, { sides: 16 }),
    disc(1, '#FFF8E0', { sides: 16 }).glow().at(0, 0, 0.04),
    all(
      pane(0.08, 0.16, '#2A3140').up(0.76).spokes(12),
      pane(0.1, 0.72, '#2A3140'),
      pane(0.13, 0.5, '#2A3140').lean(-110),
    ).at(0, 0, 0.08),
  ).size(radius);

export const clockTower = (wide: number, high: number, wall: Coat, roof: Coat, trim: string) =>
  all(
    block(wide, high, wide, wall),
    block(wide * 1.14, 0.6, wide * 1.14, trim).up(high - wide),
    block(wide * 1.14, 0.6, wide * 1.14, trim).up(high),
    turned([0.86, 0, 0.4, 0.4, 0.12, 1, 0, 1.3], roof, { sides: 4 })
      .size(wide)
      .up(high + 0.6),
    clock(wide * 0.32, trim).at(0, high - wide * 0.46, wide / 2 + 0.08),
    windows(2, 2, wide * 0.42).at(0, high - wide * 2.05, wide / 2),
  );

/** A square roof that sweeps up at its corners; one unit to each side. */
export const sweptRoof = (tiles: Coat, trim: string) =>
  all(
    turned([0.8, 0, 1.42, 0.06, 1.42, 0.1, 0.95, 0.22, 0.5, 0.46, 0, 0.62], tiles, { sides: 4 }),
    wire([0.36, 0.47, 0.36, 0.68, 0.24, 0.68, 0.98, 0.12, 0.98, 1.12, 0.24, 1.12], 0.035, trim, {
      sides: 3,
    }).around(4),
  );

type Pagoda = { storeys: number; wide: number; high: number; shrink: number };

/** Each storey is `high` and stands under a swept roof. The next one is narrower by the share `shrink`. */
export const pagoda = ({ storeys, wide, high, shrink }: Pagoda, wall: Coat, tiles: Coat, trim: string) =>
  many(storeys, k => {
    const side = wide * (1 - k * shrink);
    return all(
      block(side, high, side, wall),
      pane(side * 0.13, high * 0.3, '#3A2A2E')
        .row(4, side * 0.22)
        .at(0, high * 0.48, side / 2 + 0.08),
      sweptRoof(tiles, trim)
        .size(side * 0.72, high * 1.15, side * 0.72)
        .up(high * 0.86),
    ).up(k * high);
  });

/** A lattice girder that stands upright. */
export const lattice = (wide: number, high: number, colour: string, taper = 1) => {
  const steps = Math.max(2, Math.round(high / wide));
  const half = (k: number) => (wide / 2) * (1 - ((1 - taper) * k) / steps);
  const zigzag = many(steps, k =>
    wire(
      [
        (k % 2 ? 1 : -1) * half(k),
        (k * high) / steps,
        half(k),
        (k % 2 ? -1 : 1) * half(k + 1),
        ((k + 1) * high) / steps,
        half(k + 1),
      ],
      wide * 0.05,
      colour,
      { sides: 3 },
    ),
  );
  return all(
    wire([half(0), 0, half(0), half(steps), high, half(steps)], wide * 0.08, colour, { sides: 4 }).around(4),
    zigzag,
    zigzag.turn(180),
  );
};
