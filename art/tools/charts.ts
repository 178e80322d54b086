// UVs by charts: every triangle belongs to one, and a vertex between two charts is doubled.
import { emptyMesh, type Mesh, normalAt, positionAt, type Vec2, type Vec3 } from './mesh.ts';

/**
 * Gives a mesh new UVs chart by chart. The mean place and normal of a triangle choose its chart,
 * so its three corners always agree; then each corner gets its UV from its own place and normal.
 */
export const chartUvs = (
  mesh: Mesh,
  chartOf: (centre: Vec3, normal: Vec3) => number,
  uvOf: (chart: number, point: Vec3, normal: Vec3) => Vec2,
): Mesh => {
  const result = emptyMesh();
  const made = new Map<string, number>();
  for (let t = 0; t < mesh.triangles.length; t += 3) {
    const corners = mesh.triangles.slice(t, t + 3);
    const mean = (of: (mesh: Mesh, v: number) => Vec3) =>
      [0, 1, 2].map(axis => corners.reduce((sum, v) => sum + of(mesh, v)[axis], 0) / 3) as Vec3;
    const chart = chartOf(mean(positionAt), mean(normalAt));
    for (const v of corners) {
      // Corners are shared within a chart only: a vertex used by charts 0 and 1 is stored twice,
      // with the same place and normal.
      const key = `${v}:${chart}`;
      let vertex = made.get(key);
      if (vertex === undefined) {
        vertex = made.size;
        made.set(key, vertex);
        const [point, normal] = [positionAt(mesh, v), normalAt(mesh, v)];
        result.positions.push(...point);
        result.normals.push(...normal);
        result.uvs.push(...uvOf(chart, point, normal));
      }
      result.triangles.push(vertex);
    }
  }
  return result;
};
