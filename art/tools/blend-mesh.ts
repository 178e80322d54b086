// Meshes of distance fields: cells on the surface joined into quads, then thinned out to a budget.
import { MeshoptSimplifier } from 'meshoptimizer';
import { type Field, ontoSurface, slopeOf } from './field.ts';
import { emptyMesh, type Mesh, positionAt, unit, type Vec3, vertexCount } from './mesh.ts';

/**
 * Turns a distance field into a triangle mesh and thins meshes to a budget. The field is sampled
 * on a grid; each cell that the surface passes gets one vertex, and each grid edge that changes
 * sign joins the vertices of its four cells into a quad. Normals come from the field's slope.
 * Thinning picks a smaller set of triangles from the existing vertices, after which the unused
 * ones are dropped and the rest renumbered.
 */
export type Bounds = { from: Vec3; to: Vec3 };

/** Covers the surface with cells of `cell` metres; every vertex lies on the field and has its normal. */
export const surfaceOf = (field: Field, { from, to }: Bounds, cell: number): Mesh => {
  // One more point than cells, rounded up so that the grid reaches `to` or passes it: a length of
  // 1 with cells of 0.3 gives 5 points, the last at 1.2.
  const count = from.map((low, axis) => Math.ceil((to[axis] - low) / cell) + 1);
  const [nx, ny, nz] = count;
  const values = new Float32Array(nx * ny * nz);
  for (let k = 0, n = 0; k < nz; k++) {
    for (let j = 0; j < ny; j++) {
      for (let i = 0; i < nx; i++, n++) {
        values[n] = field(from[0] + i * cell, from[1] + j * cell, from[2] + k * cell);
      }
    }
  }
  const mesh = emptyMesh();
  // Stays -1 for cells that the surface doesn't pass.
  const vertexOf = new Int32Array(values.length).fill(-1);
  const at = (i: number, j: number, k: number) => (k * ny + j) * nx + i;
  for (let k = 0; k + 1 < nz; k++) {
    for (let j = 0; j + 1 < ny; j++) {
      for (let i = 0; i + 1 < nx; i++) {
        const middle = crossing(values, i, j, k, at);
        if (!middle) continue;
        const point = middle.map((part, axis) => from[axis] + part * cell) as Vec3;
        // The count before the push is the index of the vertex about to be added, so this line has
        // to come first.
        vertexOf[at(i, j, k)] = vertexCount(mesh);
        mesh.positions.push(...ontoSurface(field, point, 2));
      }
    }
  }
  // Reversing the corners when the edge starts outside makes both cases face away from the
  // negative side.
  const quad = (a: number, b: number, c: number, d: number, inside: boolean) => {
    const [p, q, r, s] = inside ? [a, b, c, d] : [d, c, b, a];
    mesh.triangles.push(p, q, r, p, r, s);
  };
  // An edge needs cells on both sides, so the outermost layers make no quads. A surface that
  // reaches the edge of the bounds stays open there; leave at least a cell of room round it.
  for (let k = 1; k + 1 < nz; k++) {
    for (let j = 1; j + 1 < ny; j++) {
      for (let i = 1; i + 1 < nx; i++) {
        const own = values[at(i, j, k)] < 0;
        const v = (a: number, b: number, c: number) => vertexOf[at(i - a, j - b, k - c)];
        // The four cells share this edge and `crossing` tests signs in the same way, so all four
        // have a vertex and no -1 gets into a triangle.
        if (own !== values[at(i + 1, j, k)] < 0) quad(v(0, 1, 1), v(0, 0, 1), v(0, 0, 0), v(0, 1, 0), own);
        if (own !== values[at(i, j + 1, k)] < 0) quad(v(1, 0, 1), v(1, 0, 0), v(0, 0, 0), v(0, 0, 1), own);
        if (own !== values[at(i, j, k + 1)] < 0) quad(v(1, 1, 0), v(0, 1, 0), v(0, 0, 0), v(1, 0, 0), own);
      }
    }
  }
  return withFieldNormals(mesh, field);
};

/** Mean of the places where a cell's edges pass the surface, in cells. */
const crossing = (
  values: Float32Array,
  i: number,
  j: number,
  k: number,
  at: (i: number, j: number, k: number) => number,
): Vec3 | null => {
  const sum: Vec3 = [0, 0, 0];
  let hits = 0;
  for (let axis = 0; axis < 3; axis++) {
    // The two bits of `corner` choose among the four edges that run along this axis, twelve in the
    // whole cell.
    for (let corner = 0; corner < 4; corner++) {
      const start: Vec3 = [0, 0, 0];
      start[(axis + 1) % 3] = corner & 1;
      start[(axis + 2) % 3] = corner >> 1;
      const end = [...start];
      end[axis] = 1;
      const a = values[at(i + start[0], j + start[1], k + start[2])];
      const b = values[at(i + end[0], j + end[1], k + end[2])];
      if (a < 0 === b < 0) continue;
      // Where a straight line between the two values passes zero: -1 and 3 give 0.25. The signs
      // differ, so the divisor is never zero.
      start[axis] = a / (a - b);
      for (let n = 0; n < 3; n++) sum[n] += start[n];
      hits++;
    }
  }
  return hits ? [i + sum[0] / hits, j + sum[1] / hits, k + sum[2] / hits] : null;
};

const withFieldNormals = (mesh: Mesh, field: Field): Mesh => {
  const normals: number[] = [];
  for (let v = 0; v < vertexCount(mesh); v++) normals.push(...unit(slopeOf(field, positionAt(mesh, v))));
  // Thinning reads two UV numbers for every vertex, so a mesh without any gets zeros.
  const uvs = mesh.uvs.length ? mesh.uvs : new Array(vertexCount(mesh) * 2).fill(0);
  return { ...mesh, normals, uvs };
};

// Importing modules wait here until the simplifier has loaded, which lets `thinned` stay
// synchronous.
await MeshoptSimplifier.ready;

/** Thins a mesh out to a number of triangles; `keep` says how much a bend of the surface counts. */
export const thinned = (
  mesh: Mesh,
  triangles: number,
  { keep = 0.4, keepUvs = 0.3, error = 0.2 } = {},
): Mesh => {
  const count = vertexCount(mesh);
  // Five numbers a vertex: the normal, then the UV, in the order of the weights passed below.
  const attributes = new Float32Array(count * 5);
  for (let v = 0; v < count; v++) {
    attributes.set(mesh.normals.slice(v * 3, v * 3 + 3), v * 5);
    attributes.set(mesh.uvs.slice(v * 2, v * 2 + 2), v * 5 + 3);
  }
  // The target counts indices, three to a triangle. The error limit can stop the thinning earlier,
  // so the result may hold more triangles than asked for.
  const [indices] = MeshoptSimplifier.simplifyWithAttributes(
    new Uint32Array(mesh.triangles),
    new Float32Array(mesh.positions),
    3,
    attributes,
    5,
    [keep, keep, keep, keepUvs, keepUvs],
    null,
    triangles * 3,
    error,
    ['Regularize'],
  );
  return usedOnly({ ...mesh, triangles: [...indices] });
};

/** Drops vertices that no triangle uses. */
const usedOnly = (mesh: Mesh): Mesh => {
  const made = new Map<number, number>();
  const result: Mesh = emptyMesh();
  if (mesh.joints) result.joints = [];
  if (mesh.weights) result.weights = [];
  if (mesh.colours) result.colours = [];
  for (const corner of mesh.triangles) {
    let vertex = made.get(corner);
    if (vertex === undefined) {
      vertex = made.size;
      made.set(corner, vertex);
      result.positions.push(...mesh.positions.slice(corner * 3, corner * 3 + 3));
      result.normals.push(...mesh.normals.slice(corner * 3, corner * 3 + 3));
      result.uvs.push(...mesh.uvs.slice(corner * 2, corner * 2 + 2));
      // When the optional list is missing, `?.` skips the arguments too, so the `!` inside is
      // never reached without data.
      result.colours?.push(...mesh.colours!.slice(corner * 3, corner * 3 + 3));
      result.joints?.push(...mesh.joints!.slice(corner * 4, corner * 4 + 4));
      result.weights?.push(...mesh.weights!.slice(corner * 4, corner * 4 + 4));
    }
    result.triangles.push(vertex);
  }
  return result;
};
