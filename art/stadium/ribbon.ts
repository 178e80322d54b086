// Surfaces between lines: a stand is a few lines that run side by side.
import { cross, emptyMesh, type Mesh, subtract, unit, type Vec2, type Vec3 } from '../tools/mesh.ts';
import { colourUv, onStrip, type Paint, type StripName } from './atlas.ts';

export type Line = Vec3[];
/** A plain colour, or part of a strip from `from` (the first line) to `to` (the second), 0 at its top to 1. */
export type Coat = Paint | { strip: StripName; from: number; to: number; start?: number };

/** A flat band between two lines. It is seen from the side where the lines run to the right, the first one on top. */
export const ribbon = (first: Line, second: Line, coat: Coat): Mesh => {
  const mesh = emptyMesh();
  const last = first.length - 1;
  let metres = typeof coat === 'string' ? 0 : (coat.start ?? 0);
  first.forEach((point, k) => {
    const along = subtract(first[Math.min(last, k + 1)], first[Math.max(0, k - 1)]);
    const normal = unit(cross(subtract(second[k], point), along));
    if (k) metres += Math.hypot(...subtract(point, first[k - 1]));
    mesh.positions.push(...point, ...second[k]);
    mesh.normals.push(...normal, ...normal);
    if (typeof coat === 'string') mesh.uvs.push(...colourUv(coat), ...colourUv(coat));
    else mesh.uvs.push(...onStrip(coat.strip, metres, coat.from), ...onStrip(coat.strip, metres, coat.to));
    if (k < last) {
      const a = k * 2;
      mesh.triangles.push(a, a + 1, a + 2, a + 2, a + 1, a + 3);
    }
  });
  return mesh;
};

/** A flat face. It is seen from the side where its corners run against the clock. */
export const face = (corners: Vec3[], paint: Paint): Mesh => {
  const mesh = emptyMesh();
  const normal = unit(cross(subtract(corners[1], corners[0]), subtract(corners[2], corners[0])));
  const uv = colourUv(paint);
  for (const corner of corners) {
    mesh.positions.push(...corner);
    mesh.normals.push(...normal);
    mesh.uvs.push(...uv);
  }
  for (let k = 1; k + 1 < corners.length; k++) mesh.triangles.push(0, k, k + 1);
  return mesh;
};

/**
 * A line cut into pieces no longer than `piece`; the cuts are returned as [index, share], to cut other lines in the
 * same places.
 */
export const cutsOf = (line: Vec2[], piece: number): Vec2[] => {
  const cuts: Vec2[] = [];
  for (let k = 0; k + 1 < line.length; k++) {
    const parts = Math.max(
      1,
      Math.ceil(Math.hypot(line[k + 1][0] - line[k][0], line[k + 1][1] - line[k][1]) / piece),
    );
    for (let part = 0; part < parts; part++) cuts.push([k, part / parts]);
  }
  return [...cuts, [line.length - 2, 1]];
};
export const cut = (line: Vec2[], cuts: Vec2[]): Vec2[] =>
  cuts.map(
    ([k, share]): Vec2 => [
      line[k][0] + (line[k + 1][0] - line[k][0]) * share,
      line[k][1] + (line[k + 1][1] - line[k][1]) * share,
    ],
  );
