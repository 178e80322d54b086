// Solids that wear a coat of colour, few triangles each: what stadiums, icons and cups are put together from. Their
// sizes come first, then the coat, then what else they can have, in a record:
//   cone({ foot: 2, top: 0, height: 3 }, '#3fa845', { sides: 6 }).at(0, 1)
// They stand on y = 0 unless it says otherwise. Points and outlines are flat lists of numbers: x, y, x, y …
import { ShapeUtils, Vector2 } from 'three';
import { type Mesh, smoothNormals, type Vec2, type Vec3 } from '../mesh.ts';
import { spaced, through } from '../sheet.ts';
import type { StarForm } from '../solids/outlines.ts';
import { box, extrude, grid, lathe, sphere, tube } from '../solids/plain.ts';
import { all, type Coat, coated, halo, many, nth } from './shape.ts';

const known = new Map<string, Mesh>();
const once = (key: string, make: () => Mesh) => {
  if (!known.has(key)) known.set(key, make());
  return known.get(key)!;
};

const inGroups = <Group>(numbers: number[], size: number) =>
  Array.from({ length: numbers.length / size }, (_, k) => numbers.slice(k * size, (k + 1) * size) as Group);

export const block = (width: number, height: number, depth: number, coat: Coat, { bevel = 0 } = {}) =>
  (bevel
    ? coated(box(width, height, depth, bevel), coat)
    : coated(
        once('block', () => box(1, 1, 1)),
        coat,
      ).size(width, height, depth)
  ).up(height / 2);

type Sides = { sides?: number };

/**
 * Comes off a lathe: radius and height in turn, from the foot up. With few sides it has edges, and a flat side in
 * front.
 */
export const turned = (profile: number[], coat: Coat, { sides = 10 }: Sides = {}) =>
  coated(
    once(`turned ${sides} ${profile}`, () =>
      lathe(inGroups<Vec2>(profile, 2).reverse(), sides, sides < 6 ? 20 : 62),
    ),
    coat,
  ).turn(sides === 4 ? 45 : 0);

type Cone = { foot: number; top: number; height: number };

/** `foot` and `top` are radii. */
export const cone = ({ foot, top, height }: Cone, coat: Coat, sides?: Sides) =>
  turned([foot, 0, top, height, 0, height], coat, sides);

export const drum = (radius: number, height: number, coat: Coat, sides?: Sides) =>
  turned([0, 0, 1, 0, 1, 1, 0, 1], coat, sides).size(radius, height, radius);

const arcProfile = (from: number, steps: number) =>
  spaced(from, Math.PI / 2, steps).flatMap(angle => [Math.cos(angle), Math.sin(angle)]);

/** Its middle lies at the origin. */
export const ball = (radius: number, coat: Coat, { sides = 10 }: Sides = {}) =>
  turned(arcProfile(-Math.PI / 2, Math.ceil(sides * 0.6)), coat, { sides }).size(radius);

export const dome = (radius: number, height: number, coat: Coat, { sides = 12 }: Sides = {}) =>
  turned(arcProfile(0, Math.ceil(sides / 3)), coat, { sides }).size(radius, height, radius);

/** A boulder with flat faces; each seed gives another. */
export const rock = (radius: number, coat: Coat, { seed = 0, splits = 0 } = {}) =>
  coated(
    once(`rock ${seed} ${splits}`, () => {
      const round = sphere(1, splits);
      const swell = (k: number) => 1 + 0.16 * Math.sin(Math.floor(k / 3) * 12.9 + seed * 7.3);
      return smoothNormals({ ...round, positions: round.positions.map((value, k) => value * swell(k)) }, 5);
    }),
    coat,
  ).size(radius);

/** Straight from point to point, each of x, y and z; open at its ends. */
export const wire = (points: number[], radius: number, coat: Coat, { sides = 5 }: Sides = {}) =>
  coated(tube(inGroups<Vec3>(points, 3), radius, { sides, closedEnds: false, creaseDeg: 100 }), coat);

/** Runs smoothly through points, each of x, y, z and radius: a neck, a branch, a handle. */
export const limb = (points: number[], coat: Coat, { sides = 8, steps = 3 } = {}) => {
  const rows = inGroups<[number, number, number, number]>(points, 4);
  const last = rows.length - 1;
  const path = spaced(0, last, last * steps).map(place => through(rows, place).slice(0, 3) as Vec3);
  return coated(
    tube(path, share => through(rows, share * last)[3], { sides, creaseDeg: 80 }),
    coat,
  );
};

type Hoop = { degrees?: number; steps?: number; sides?: number };

/**
 * Faces +z. With fewer `degrees` it begins at +x and goes over the top; it has `steps` along it and `sides` round it.
 */
export const hoop = (
  radius: number,
  thick: number,
  coat: Coat,
  { degrees = 360, steps = 16, sides = 5 }: Hoop = {},
) => {
  const points = spaced(0, (degrees * Math.PI) / 180, steps).flatMap(along =>
    spaced(0, Math.PI * 2, sides).map((round): Vec3 => {
      const out = radius + thick * Math.cos(round);
      return [Math.cos(along) * out, Math.sin(along) * out, thick * Math.sin(round)];
    }),
  );
  return coated(grid(points, sides + 1, 100), coat);
};

/** Lies level, as round a barrel. */
export const levelHoop = (radius: number, thick: number, coat: Coat, { steps = 12, sides = 4 } = {}) =>
  hoop(radius, thick, coat, { steps, sides }).tip(90);

const againstTheClock = (outline: number[]) => {
  const corners = inGroups<Vec2>(outline, 2);
  return ShapeUtils.isClockWise(corners.map(corner => new Vector2(...corner))) ? corners.reverse() : corners;
};

/** Cut out of a board. */
export const board = (outline: number[], depth: number, coat: Coat, { bevel = 0 } = {}) =>
  coated(extrude(againstTheClock(outline), depth, bevel), coat);

/** An outline that is seen from the front only: a window, a painted mark. */
export const patch = (outline: number[], coat: Coat) =>
  coated(
    once(`patch ${outline}`, () => {
      const corners = againstTheClock(outline);
      return {
        positions: corners.flatMap(([x, y]) => [x, y, 0]),
        normals: corners.flatMap(() => [0, 0, 1]),
        uvs: [],
        triangles: ShapeUtils.triangulateShape(
          corners.map(corner => new Vector2(...corner)),
          [],
        ).flat(),
      };
    }),
    coat,
  );

/** Thin, and seen from both sides: a flag, a leaf. */
export const foil = (outline: number[], coat: Coat) =>
  all(patch(outline, coat), patch(outline, coat).size(1, 1, -1));

/** Cloth, seen from both sides. `at` gives its surface for shares from 0 to 1 across and down. */
export const cloth = (across: number, down: number, at: (u: number, v: number) => Vec3, coat: Coat) => {
  const side = (us: number[]) =>
    coated(
      grid(
        spaced(0, 1, down).flatMap(v => us.map(u => at(u, v))),
        across + 1,
      ),
      coat,
    );
  return all(side(spaced(0, 1, across)), side(spaced(1, 0, across)));
};

/** A star's outline, with the clock from the top. */
export const starPoints = (radius: number, { points = 5, inner = 0.45 }: StarForm = {}) =>
  Array.from({ length: points * 2 }, (_, k) => {
    const out = k % 2 ? radius * inner : radius;
    return [Math.sin((k * Math.PI) / points) * out, Math.cos((k * Math.PI) / points) * out];
  }).flat();

export const boardStar = (radius: number, coat: Coat) =>
  board(starPoints(radius), radius * 0.3, coat, { bevel: radius * 0.08 });

export const disc = (radius: number, coat: Coat, { sides = 12 }: Sides = {}) =>
  patch(starPoints(1, { points: sides / 2, inner: 1 }), coat).size(radius);

export const pane = (width: number, height: number, coat: Coat) =>
  patch([-0.5, 0, 0.5, 0, 0.5, 1, -0.5, 1], coat).size(width, height, 1);

/** A door's or a window's outline, round at the top; `pointed` pulls it up to a point. */
export const archOutline = (width: number, height: number, { pointed = 0 } = {}) => [
  -width / 2,
  0,
  width / 2,
  0,
  ...spaced(0, Math.PI, 6).flatMap((angle, k) => [
    (Math.cos(angle) * width) / 2,
    height - (width / 2) * (1 - Math.sin(angle)) + (k === 3 ? pointed * width : 0),
  ]),
];

export const arch = (width: number, height: number, coat: Coat, pointed?: { pointed: number }) =>
  patch(archOutline(width, height, pointed), coat);

/** A round tower or a pole in bands of colour. */
export const banded = (
  { foot, top, height, count }: Cone & { count: number },
  colours: string[],
  sides?: Sides,
) =>
  many(count, k => {
    const radius = (band: number) => foot + ((top - foot) * band) / count;
    return turned([radius(k), 0, radius(k + 1), height / count], nth(colours, k), sides).up(
      (k * height) / count,
    );
  });

/** `shine` is how many times larger than the lamp its light is seen. */
export const lamp = (radius: number, colour: string, { shine = 4 } = {}) =>
  all(ball(radius, colour, { sides: 5 }).glow(), halo(radius * shine, colour));

/** Two bright eyes that look ahead. */
export const eyes = (radius: number, apart: number) =>
  all(
    ball(radius, '#FFFFFF', { sides: 8 }).size(1, 1.15, 0.6).glow(0.6),
    ball(radius * 0.58, '#1D1A2B', { sides: 8 })
      .size(1, 1.15, 0.6)
      .at(-radius * 0.1, 0, radius * 0.36),
    disc(radius * 0.18, '#FFFFFF', { sides: 6 })
      .glow()
      .at(0, radius * 0.25, radius * 0.74),
  )
    .at(apart / 2, 0)
    .paired();

export const smile = (radius: number, colour = '#3A1F2B') =>
  hoop(radius, radius * 0.13, colour, { degrees: 120, steps: 5, sides: 3 }).lean(210);
