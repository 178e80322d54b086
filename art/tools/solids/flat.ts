// Solids made from an outline. They face +z, and their middle lies at z = 0.
import { emptyMesh, type Mesh, place, smoothNormals, type Vec2 } from '../mesh.ts';
import { againstTheClock, circle, type StarForm, starOutline, symmetric } from './outlines.ts';
import { extrude, lathe } from './plain.ts';

/**
 * Swells from its edge to its middle, on both sides. All of the outline must be in sight of the middle. With a small
 * `creaseDeg` it is cut like a gem.
 */
export const cushion = (outline: Vec2[], depth: number, { creaseDeg = 180 } = {}): Mesh => {
  const edge = againstTheClock(outline);
  const count = edge.length;
  const middle = [0, 1].map(axis => edge.reduce((sum, point) => sum + point[axis], 0) / count);
  return smoothNormals(
    {
      ...emptyMesh(),
      positions: [...edge.flatMap(point => [...point, 0]), ...middle, depth, ...middle, -depth],
      triangles: edge.flatMap((_, k) => [k, (k + 1) % count, count, (k + 1) % count, k, count + 1]),
    },
    Math.min(creaseDeg, 80),
  );
};

export const puffyStar = (radius: number, form?: StarForm) =>
  cushion(starOutline(radius, form), radius * 0.3);

export const puffyDisc = (radius: number, { z = 0, corners = 10 } = {}) =>
  place(cushion(circle(radius, { corners }), radius * 0.3), { at: [0, 0, z] });

/** Stands on the origin and points up. */
export const puffyLeaf = (long: number, wide = long * 0.3) =>
  cushion(symmetric([0, long], [wide * 0.85, long * 0.62], [wide, long * 0.3], [0, 0]), wide * 0.35);

/** Cut out of a board. */
export const board = (outline: Vec2[], depth: number, { bevel = 0 } = {}) =>
  extrude(againstTheClock(outline), depth, bevel);

type Slab = { width: number; height: number; depth: number; round: number; bevel?: number };

/** A board with round corners. */
export const slab = ({ width, height, depth, round, bevel = 0.02 }: Slab): Mesh => {
  const outline: Vec2[] = [];
  for (const [x, y, from] of [
    [1, 1, 0],
    [-1, 1, 90],
    [-1, -1, 180],
    [1, -1, 270],
  ]) {
    for (let k = 0; k <= 5; k++) {
      const angle = ((from + k * 18) * Math.PI) / 180;
      outline.push([
        x * (width / 2 - round) + Math.cos(angle) * round,
        y * (height / 2 - round) + Math.sin(angle) * round,
      ]);
    }
  }
  return extrude(outline, depth, bevel);
};

/** A feather, leaf or petal from the origin upward, thickest along its rib. */
export const blade = (long: number, wide: number): Mesh =>
  place(
    lathe(
      [
        [0, 1],
        [0.75, 0.86],
        [1, 0.6],
        [0.25, 0],
      ],
      4,
      180,
    ),
    { scale: [wide / 2, long, wide / 7] },
  );
