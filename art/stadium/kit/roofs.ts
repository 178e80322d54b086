// Bays over the long stands, 14.5 m wide, with the pitch towards +z; and awnings over the walk at the far end.
import {
  arch,
  block,
  board,
  cloth,
  cone,
  disc,
  foil,
  lamp,
  pane,
  turned,
  wire,
} from '../../tools/coated/forms.ts';
import { all, type Coat, gores, halo, many, nth, type Shape } from '../../tools/coated/shape.ts';
import type { Overhang } from '../theme.ts';
import { pennant, sweptRoof } from './houses.ts';
import { bunting, lampString } from './ornaments.ts';

const bay = 14.5;

const posts = (high: number, colour: Coat, z = 0) =>
  turned([0.16, -3, 0.16, high], colour, { sides: 6 })
    .row(2, bay / 2)
    .at(0, 0, z);

/** A hem of round flaps along x. */
export const scallops = (long: number, count: number, colours: string[]) =>
  many(count, k =>
    foil([-0.5, 0, 0.5, 0, 0.5, -0.4, 0.3, -0.72, 0, -0.8, -0.3, -0.72, -0.5, -0.4], nth(colours, k))
      .size(long / count)
      .at(((k + 0.5) / count - 0.5) * long, 0),
  );

/** A slab whose outline is given from the side: z and y. */
const slab = (outline: number[], coat: Coat, wide = bay) => board(outline, wide, coat).turn(-90);

/** A light shell on posts with a hem of cloth. */
export const shellRoof = (top: string, hem: string[]) => () =>
  all(
    slab([-0.6, 2.2, 2, 3.3, 5, 3.7, 8, 3.4, 8, 3.6, 5, 3.95, 2, 3.55, -0.6, 2.45], top),
    posts(2.5, '#E9EEF6'),
    posts(3.7, '#E9EEF6', 5),
    scallops(bay, 14, hem).at(0, 3.6, 8.05),
  );

/** Two wooden gables under thick snow, with lamps along them. */
export const chalets = (wood: string, lamps: string[]) => () =>
  all(
    board([-3.5, 0, 3.5, 0, 3.5, 2, 0, 4.2, -3.5, 2], 0.3, wood),
    board([-3.62, 1.8, 0, 4.1, 3.62, 1.8, 3.62, 2.2, 0, 4.55, -3.62, 2.2], 6, wood).at(0, 0, 2.6),
    board(
      [-3.6, 2.2, 0, 4.5, 3.6, 2.2, 3.6, 2.75, 1.6, 4.3, 0, 5.1, -1.6, 4.3, -3.6, 2.75],
      6.3,
      '#F6FAFF',
    ).at(0, 0, 2.6),
    arch(1.1, 1.7, '#FFD98A').glow().row(3, 1.9).at(0, 0.6, 0.2),
    turned([0.14, -3, 0.14, 1.9], wood, { sides: 4 }).at(3.5, 0, 5.3),
    many(7, k => lamp(0.13, nth(lamps, k), { shine: 5 }).at(k - 3, 3.85 - Math.abs(k - 3) * 0.64, 5.7)),
  ).row(2, bay / 2);

/** Two peaked tents. */
export const tents =
  (...colours: string[]) =>
  () =>
    all(
      turned([0, 2.1, 3.5, 1.9, 3.6, 1.5, 3.6, 2.1, 1.6, 3.3, 0.5, 4.5, 0, 5.4], gores(12, ...colours), {
        sides: 12,
      }),
      turned([0.12, -3, 0.12, 2], '#F4F0E6', { sides: 5 }),
      pennant(colours[0]).up(5.2),
    )
      .at(0, 0.4, 2)
      .row(2, bay / 2);

export const thatch = (straw: Coat) => () =>
  all(
    turned([0, 2.6, 3.7, 1.9, 2.2, 3.2, 2.5, 3.1, 1, 4.3, 1.2, 4.2, 0, 5.4], straw, { sides: 9 }),
    turned([0.2, -3, 0.16, 2.6], '#8A6238', { sides: 5 }),
  )
    .at(0, 0, 2)
    .row(2, bay / 2);

export const pavilion = (tiles: Coat, pillars: string, trim: string) => () =>
  all(
    sweptRoof(tiles, trim).size(6, 4.6, 3.6).at(0, 2.7, 2),
    block(9.6, 0.6, 5, pillars).at(0, 2.2, 2),
    turned([0.2, -3, 0.2, 2.3], pillars, { sides: 6 }).row(4, 3).at(0, 0, 4.3),
    pane(2.6, 2.2, '#FFF0D0').glow(0.6).row(3, 3).at(0, 0, 0.1),
  );

/** A wall of open arches. */
export const arcade =
  (stone: Coat, trim: string, pointed = 0) =>
  () => {
    const half = bay / 8;
    const pier = board(
      [half, 0, half, 4, 0, 4, 0, 3.1 + pointed, 0.65, 2.95, 1.1, 2.5, 1.25, 1.9, 1.25, 0],
      0.7,
      stone,
    );
    return all(
      pier.paired().row(4, bay / 4),
      block(bay, 0.45, 1.1, trim).up(4),
      block(1.3, 0.25, 0.9, trim)
        .row(4, bay / 4)
        .at(half, 1.7),
    );
  };

export const battlements = (stone: Coat, tower: Shape) => () =>
  all(
    block(bay, 1.2, 0.8, stone),
    block(1.1, 0.9, 0.8, stone)
      .row(7, bay / 7)
      .up(1.2),
    tower,
  );

/** A big arena's steel wing with a band of light and floodlights under its edge. */
export const steelWing = (steel: Coat, band: string) => () =>
  all(
    slab([-0.4, 0, 0, 0, 0.4, 2.4, 8, 3.3, 8, 4, -0.4, 3], steel).glow(0.6),
    slab([0, 0, 0.5, 0, 0.9, 2, 7.6, 3.1, 7.6, 3.3, 0, 2.4], '#8A94B4', 0.2).row(4, bay / 4),
    wire([0, 0, -0.6, 0, 6, -1.6, 0, 4, 7], 0.12, '#DCE2EE', { sides: 4 }).row(2, bay / 2),
    pane(bay, 0.3, band).glow().at(0, 3.5, 8.06),
    pane(bay, 0.5, band).glow().at(0, 0.9, 0.36),
    all(disc(0.28, '#FFFBE6', { sides: 6 }).glow(), halo(1.4, '#FFF6D8'))
      .row(4, bay / 4)
      .at(0, 3, 8),
  );

/** A mast with a bellied sail. */
export const sail = (wide: number, high: number, coat: Coat) =>
  all(
    cloth(
      6,
      3,
      (u, v) => [
        (u - 0.5) * wide * (0.85 + 0.15 * v),
        high * (0.1 * Math.sin(u * Math.PI) * v - v),
        wide * 0.14 * Math.sin(v * 2.4) * (0.4 + Math.sin(u * Math.PI)),
      ],
      coat,
    ),
    wire([-wide / 2, 0, 0, wide / 2, 0, 0], wide * 0.018, '#5A3A22'),
  );

/** Poles with flags or lamps strung between them. */
export const strings =
  (colours: string[], lit = false) =>
  () =>
    all(
      cone({ foot: 0.12, top: 0.08, height: 3.6 }, '#E9E2D2', { sides: 5 }).at(bay / 4, 0),
      (lit ? lampString : bunting)(bay / 2, 8, colours).up(3.5),
    ).row(2, bay / 2);

/** A players' entrance behind the far goal, whose striped awning reaches over the walk; `bottom` is its lowest edge. */
export const awning = (x: number, bottom: number, colours: string[]): Overhang => {
  const stripes = many(6, k =>
    slab([-1.4, 0.6, 1.4, 0.6, -1.4, 1.9], nth(colours, k), 0.75).at((k - 2.5) * 0.75, 0),
  );
  const entrance = all(
    block(4.3, bottom + 1.8, 0.3, colours[0]),
    arch(3, 3.3, colours[1]).at(0, 0, 0.16),
    ...(bottom > 6 ? [arch(1, 2, '#FFD98A', { pointed: 0.3 }).glow().row(2, 1.7).at(0, 4.4, 0.18)] : []),
    arch(2.4, 3, '#2A2434').at(0, 0, 0.18),
  ).at(0, -bottom, -1.2);
  const shape = all(stripes, scallops(4.5, 6, colours).at(0, 0.6, 1.41), entrance)
    .turn(180)
    .at(x, bottom, 77.95);
  return { shape, boxes: [{ xMin: x - 2.25, xMax: x + 2.25, zMin: 76.5, zMax: 79.5, bottom }] };
};
