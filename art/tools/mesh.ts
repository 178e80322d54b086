// Triangle meshes as flat lists of numbers: joined, bent, and given normals, UVs and colours.
export type Vec3 = [number, number, number];
export type Vec2 = [number, number];

export const origin: Vec3 = [0, 0, 0];

/**
 * Every per-vertex list runs in step with `positions`, so vertex v owns three numbers there and
 * two in `uvs`. `triangles` holds three vertex indices a face, counter-clockwise seen from
 * outside.
 */
export type Mesh = {
  positions: number[];
  normals: number[];
  uvs: number[];
  triangles: number[];
  /** second UV set, for baked light */
  uvs2?: number[];
  /** linear RGB */
  colours?: number[];
  /** four joints and four weights a vertex */
  joints?: number[];
  weights?: number[];
};

/**
 * Each call makes fresh lists, which `merge` and `smoothNormals` then fill in place.
 */
export const emptyMesh = (): Mesh => ({ positions: [], normals: [], uvs: [], triangles: [] });

export const vertexCount = (mesh: Mesh) => mesh.positions.length / 3;
export const triangleCount = (mesh: Mesh) => mesh.triangles.length / 3;

export const add = (a: Vec3, b: Vec3): Vec3 => [a[0] + b[0], a[1] + b[1], a[2] + b[2]];
export const subtract = (a: Vec3, b: Vec3): Vec3 => [a[0] - b[0], a[1] - b[1], a[2] - b[2]];
export const scaled = (a: Vec3, by: number): Vec3 => [a[0] * by, a[1] * by, a[2] * by];
export const dot = (a: Vec3, b: Vec3) => a[0] * b[0] + a[1] * b[1] + a[2] * b[2];
export const cross = (a: Vec3, b: Vec3): Vec3 => [
  a[1] * b[2] - a[2] * b[1],
  a[2] * b[0] - a[0] * b[2],
  a[0] * b[1] - a[1] * b[0],
];
export const length = (a: Vec3) => Math.hypot(a[0], a[1], a[2]);
/**
 * A vector of no length comes back as zeros instead of NaN, so a triangle without area gets a zero
 * normal.
 */
export const unit = (a: Vec3): Vec3 => scaled(a, 1 / (length(a) || 1));
/**
 * Not clamped: t = 0 gives `a`, 1 gives `b`, and values beyond them run on along the line.
 */
export const mix = (a: Vec3, b: Vec3, t: number): Vec3 => add(scaled(a, 1 - t), scaled(b, t));

export const positionAt = (mesh: Mesh, vertex: number): Vec3 =>
  mesh.positions.slice(vertex * 3, vertex * 3 + 3) as Vec3;
export const normalAt = (mesh: Mesh, vertex: number): Vec3 =>
  mesh.normals.slice(vertex * 3, vertex * 3 + 3) as Vec3;

const optional = ['uvs2', 'colours', 'joints', 'weights'] as const;
const widthOf = { uvs2: 2, colours: 3, joints: 4, weights: 4 };
/**
 * Padding for vertices whose mesh lacks a list. Colours get 1, since white leaves the material's
 * colour unchanged when multiplied with it.
 */
const fillOf = { uvs2: 0, colours: 1, joints: 0, weights: 0 };

/** One mesh of many; lists that only some of them have are filled up for the others. */
export const merge = (...meshes: Mesh[]): Mesh => {
  const all = emptyMesh();
  for (const mesh of meshes) {
    // Must be read before the positions are appended, because both the padding and the index shift
    // count the vertices already there. After a mesh of 4 vertices, triangle 0, 1, 2 becomes 4, 5,
    // 6.
    const first = vertexCount(all);
    for (const key of optional) {
      if (!mesh[key] && !all[key]) continue;
      // The first mesh to bring this list pads it for all earlier vertices: 4 of them without
      // colours get 12 ones.
      const list = (all[key] ??= new Array(first * widthOf[key]).fill(fillOf[key]));
      append(list, mesh[key] ?? new Array(vertexCount(mesh) * widthOf[key]).fill(fillOf[key]));
    }
    append(all.positions, mesh.positions);
    append(all.normals, mesh.normals);
    append(all.uvs, mesh.uvs);
    for (const corner of mesh.triangles) all.triangles.push(corner + first);
  }
  return all;
};

/**
 * Pushes one value at a time, since spreading a very long list into a single `push` can exceed the
 * limit on call arguments.
 */
const append = (list: number[], more: number[]) => {
  for (const value of more) list.push(value);
};

/** Moves every vertex and makes the normals anew from the moved triangles' smooth surface. */
export const bend = (mesh: Mesh, move: (point: Vec3, vertex: number) => Vec3): Mesh => {
  const positions: number[] = [];
  for (let v = 0; v < vertexCount(mesh); v++) positions.push(...move(positionAt(mesh, v), v));
  // The old normals are not used. Vertices may be renumbered here, so indices into the input mesh
  // don't hold for the result.
  return smoothNormals({ ...mesh, positions });
};

export type Placement = { at?: Vec3; turnDeg?: Vec3; scale?: Vec3 | number };

/** Scales, then turns about x, y and z in this order, then moves. */
export const place = (mesh: Mesh, { at = [0, 0, 0], turnDeg = [0, 0, 0], scale = 1 }: Placement): Mesh => {
  const size: Vec3 = typeof scale === 'number' ? [scale, scale, scale] : scale;
  const turn = (p: Vec3): Vec3 => {
    let [x, y, z] = p;
    const [a, b, c] = turnDeg.map(deg => (deg * Math.PI) / 180);
    // Both new values come from the old pair, as the right side is worked out before anything is
    // assigned. A quarter turn about x takes y to z.
    [y, z] = [y * Math.cos(a) - z * Math.sin(a), y * Math.sin(a) + z * Math.cos(a)];
    [x, z] = [x * Math.cos(b) + z * Math.sin(b), z * Math.cos(b) - x * Math.sin(b)];
    [x, y] = [x * Math.cos(c) - y * Math.sin(c), x * Math.sin(c) + y * Math.cos(c)];
    return [x, y, z];
  };
  const positions: number[] = [];
  const normals: number[] = [];
  for (let v = 0; v < vertexCount(mesh); v++) {
    const p = positionAt(mesh, v);
    const n = normalAt(mesh, v);
    positions.push(...add(turn([p[0] * size[0], p[1] * size[1], p[2] * size[2]]), at));
    // Normals are divided by the scale so that they stay upright on a stretched surface: with
    // scale 2, 1, 1, a normal along (1, 1, 0) becomes (0.5, 1, 0) before `unit`. No scale may
    // therefore be zero.
    normals.push(...unit(turn([n[0] / size[0], n[1] / size[1], n[2] / size[2]])));
  }
  // An odd number of negative scales turns the triangles inside out, so their winding is swapped
  // back. Two negative ones cancel out.
  const mirrored = size[0] * size[1] * size[2] < 0;
  return { ...mesh, positions, normals, triangles: mirrored ? flipped(mesh.triangles) : mesh.triangles };
};

const flipped = (triangles: number[]) => {
  // Works on a copy, because `place` must leave its input mesh as it was.
  const turned = [...triangles];
  for (let t = 0; t < turned.length; t += 3) [turned[t + 1], turned[t + 2]] = [turned[t + 2], turned[t + 1]];
  return turned;
};

/**
 * Normals from the triangles round each point, weighted by their angle there. Edges sharper than `creaseDeg` stay
 * sharp: their vertices are split. Vertices at the same place count as one, so UV seams don't show.
 */
export const smoothNormals = (mesh: Mesh, creaseDeg = 180): Mesh => {
  const faces = triangleCount(mesh);
  const faceNormals: Vec3[] = [];
  const corners = new Map<string, number[]>();
  // Places are compared on a grid of 0.00001, so tiny rounding differences don't part vertices
  // that belong together.
  const keyAt = (v: number) =>
    `${Math.round(mesh.positions[v * 3] * 1e5)},${Math.round(mesh.positions[v * 3 + 1] * 1e5)},${Math.round(mesh.positions[v * 3 + 2] * 1e5)}`;
  const keys = Array.from({ length: vertexCount(mesh) }, (_, v) => keyAt(v));
  const angles: number[] = [];
  for (let f = 0; f < faces; f++) {
    const points = [0, 1, 2].map(c => positionAt(mesh, mesh.triangles[f * 3 + c]));
    faceNormals.push(unit(cross(subtract(points[1], points[0]), subtract(points[2], points[0]))));
    for (let c = 0; c < 3; c++) {
      const one = unit(subtract(points[(c + 1) % 3], points[c]));
      const two = unit(subtract(points[(c + 2) % 3], points[c]));
      // Rounding can push the dot product just past 1, where `acos` would give NaN. Angles are
      // stored in the order of `mesh.triangles`, so a corner's index finds its own.
      angles.push(Math.acos(Math.min(1, Math.max(-1, dot(one, two)))));
      const key = keys[mesh.triangles[f * 3 + c]];
      const list = corners.get(key);
      if (list) list.push(f * 3 + c);
      else corners.set(key, [f * 3 + c]);
    }
  }
  // The small slack lets faces at exactly the crease angle count as smooth. At 180 the limit lies
  // below -1, so all faces pass.
  const limit = Math.cos((creaseDeg * Math.PI) / 180) - 1e-9;
  const cornerNormal = (corner: number): Vec3 => {
    const own = faceNormals[Math.floor(corner / 3)];
    let sum: Vec3 = [0, 0, 0];
    for (const other of corners.get(keys[mesh.triangles[corner]])!) {
      const normal = faceNormals[Math.floor(other / 3)];
      // Weighting by angle makes the result independent of how a flat face is cut: two triangles
      // with 45 degrees each count as much as one with 90.
      if (dot(own, normal) >= limit) sum = add(sum, scaled(normal, angles[other]));
    }
    // Normals that cancel out, as on the two sides of a thin sheet, leave no direction, so the
    // face's own is kept.
    return length(sum) > 1e-9 ? unit(sum) : own;
  };

  const result: Mesh = { ...emptyMesh() };
  for (const key of optional) if (mesh[key]) result[key] = [];
  const made = new Map<string, number>();
  for (let corner = 0; corner < mesh.triangles.length; corner++) {
    const v = mesh.triangles[corner];
    const normal = cornerNormal(corner);
    // Corners share a new vertex only if they had the same old one and nearly the same normal, to
    // about 1/500. Seam vertices thus stay apart with their own UVs, and vertices that no triangle
    // uses drop out.
    const key = `${v}:${normal.map(value => Math.round(value * 500)).join()}`;
    let vertex = made.get(key);
    if (vertex === undefined) {
      vertex = vertexCount(result);
      made.set(key, vertex);
      result.positions.push(...positionAt(mesh, v));
      result.normals.push(...normal);
      result.uvs.push(mesh.uvs[v * 2] ?? 0, mesh.uvs[v * 2 + 1] ?? 0);
      for (const name of optional) {
        const width = widthOf[name];
        if (mesh[name]) result[name]!.push(...mesh[name].slice(v * width, v * width + width));
      }
    }
    result.triangles.push(vertex);
  }
  return result;
};

/** Gives every vertex new UVs from its place and normal. */
export const mapUvs = (mesh: Mesh, uvOf: (point: Vec3, normal: Vec3, vertex: number) => Vec2): Mesh => {
  const uvs: number[] = [];
  for (let v = 0; v < vertexCount(mesh); v++) uvs.push(...uvOf(positionAt(mesh, v), normalAt(mesh, v), v));
  // The other lists are shared with the input mesh, not copied.
  return { ...mesh, uvs };
};

/** Colours every vertex, in linear RGB. */
export const paint = (mesh: Mesh, colourOf: (point: Vec3, normal: Vec3, vertex: number) => Vec3): Mesh => {
  const colours: number[] = [];
  for (let v = 0; v < vertexCount(mesh); v++) {
    colours.push(...colourOf(positionAt(mesh, v), normalAt(mesh, v), v));
  }
  return { ...mesh, colours };
};
