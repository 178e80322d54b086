import { type Mesh, smoothNormals } from '../mesh.ts';

/** Corners that share a place share a vertex. */
export const welded = (mesh: Mesh, creaseDeg?: number) => {
  const first = new Map<string, number>();
  const triangles = mesh.triangles.map(vertex => {
    const key = mesh.positions
      .slice(vertex * 3, vertex * 3 + 3)
      .map(value => Math.round(value * 1e5))
      .join();
    if (!first.has(key)) first.set(key, vertex);
    return first.get(key)!;
  });
  return smoothNormals({ ...mesh, triangles }, creaseDeg);
};
