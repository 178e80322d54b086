// Solids that run along a line: rods, horns, hoops, feathers.
import type { Mesh, Vec2, Vec3 } from '../mesh.ts';
import { spaced, through } from '../sheet.ts';
import { circle } from './outlines.ts';
import { tube } from './plain.ts';
import { welded } from './welded.ts';

type Horn = { steps?: number; sides?: number; flat?: number; facing?: Vec3 };

/** A smooth tube through points, whose radius runs through `radii`; `flat` squeezes it along `facing`. */
export const horn = (
  points: Vec3[],
  radii: number[],
  {
    steps = points.length > 2 ? 3 : Math.max(1, radii.length - 1),
    sides = 7,
    flat = 1,
    facing = [0, 0, 1],
  }: Horn = {},
) =>
  welded(
    tube(
      spaced(0, points.length - 1, (points.length - 1) * steps).map(place => through(points, place)),
      share =>
        radii.length > 1
          ? Math.max(
              0,
              through(
                radii.map(radius => [radius]),
                share * (radii.length - 1),
              )[0],
            )
          : radii[0],
      {
        sides,
        oval: flat,
        up: facing,
        closedEnds: Math.hypot(...points[0].map((value, k) => value - points.at(-1)![k])) > 1e-4,
        creaseDeg: 180,
      },
    ),
  );

/** `tip` is its radius at the far end, where it differs. */
export const rod = (from: Vec3, to: Vec3, radius: number, { tip = radius } = {}) =>
  horn([from, to], [radius, tip], { sides: radius > 0.02 ? 8 : 5 });

/** Runs to a point, and is open at its foot. */
export const spike = (from: Vec3, to: Vec3, radius: number, { sides = 5 } = {}): Mesh =>
  tube([from, to], t => radius * (1 - t), { sides, closedEnds: false, creaseDeg: 80 });

/** A cord or a limb through a few points, with edges at its ends. */
export const strand = (
  points: Vec3[],
  radius: number | ((t: number) => number),
  { steps = 8, sides = 6 } = {},
): Mesh =>
  tube(
    spaced(0, points.length - 1, steps).map(along => through(points, along)),
    radius,
    { sides, creaseDeg: 85 },
  );

/** A feather, a leaf or a long ear. */
export const plume = (
  points: Vec3[],
  wide: number,
  { facing = [0, 0, 1], flat = 0.3 }: Pick<Horn, 'facing' | 'flat'> = {},
) =>
  horn(points, [wide * 0.3, wide * 0.85, wide, wide * 0.8, 0], {
    sides: 6,
    flat,
    facing,
    steps: points.length > 3 ? 2 : points.length > 2 ? 3 : 4,
  });

/** A wire that follows an outline. */
export const loop = (outline: Vec2[], thick: number) =>
  horn(
    [...outline, outline[0]].map(([x, y]): Vec3 => [x, y, 0]),
    [thick],
    { steps: 1, sides: thick > 0.015 ? 6 : 4 },
  );

/** A ring that faces +z. */
export const hoop = (radius: number, thick: number, { corners = radius > 0.06 ? 18 : 10 } = {}) =>
  loop(circle(radius, { corners }), thick);
