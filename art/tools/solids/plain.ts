// The plain solids that all others are made from: grid, lathe, tube, sphere, box, and an outline with depth.
import {
  add,
  cross,
  dot,
  emptyMesh,
  length,
  type Mesh,
  positionAt,
  scaled,
  smoothNormals,
  subtract,
  unit,
  type Vec2,
  type Vec3,
  vertexCount,
} from '../mesh.ts';

/** A grid of points with `columns` points a row; every cell becomes two triangles. u runs along a row, v down. */
export const grid = (points: Vec3[], columns: number, creaseDeg = 180): Mesh => {
  const rows = points.length / columns;
  const mesh = emptyMesh();
  for (const [index, point] of points.entries()) {
    mesh.positions.push(...point);
    mesh.uvs.push((index % columns) / (columns - 1), Math.floor(index / columns) / (rows - 1));
  }
  for (let row = 0; row + 1 < rows; row++) {
    for (let column = 0; column + 1 < columns; column++) {
      const a = row * columns + column;
      mesh.triangles.push(a, a + columns, a + 1, a + 1, a + columns, a + columns + 1);
    }
  }
  return smoothNormals(dropFlatTriangles(mesh), creaseDeg);
};

const dropFlatTriangles = (mesh: Mesh): Mesh => {
  const triangles: number[] = [];
  for (let t = 0; t < mesh.triangles.length; t += 3) {
    const [a, b, c] = mesh.triangles.slice(t, t + 3).map(v => positionAt(mesh, v));
    if (length(cross(subtract(b, a), subtract(c, a))) > 1e-10)
      triangles.push(...mesh.triangles.slice(t, t + 3));
  }
  return { ...mesh, triangles };
};

/** Turns a profile of [radius, height] points, from top to bottom, round the y axis. */
export const lathe = (profile: Vec2[], segments = 24, creaseDeg = 40): Mesh =>
  grid(
    profile.flatMap(([radius, y]) =>
      Array.from({ length: segments + 1 }, (_, s): Vec3 => {
        const angle = (s / segments) * Math.PI * 2;
        return [Math.sin(angle) * radius, y, Math.cos(angle) * radius];
      }),
    ),
    segments + 1,
    creaseDeg,
  );

/** A tube along a path; the radius may change along it, and `oval` squeezes it across its own up direction. */
export const tube = (
  path: Vec3[],
  radius: number | ((t: number) => number),
  { sides = 10, up = [0, 1, 0] as Vec3, oval = 1, closedEnds = true, creaseDeg = 60 } = {},
): Mesh => {
  const radiusAt = typeof radius === 'number' ? () => radius : radius;
  const rings: Vec3[] = [];
  // The side is carried along from ring to ring, so that the tube never twists where the path turns upright.
  let side: Vec3 | null = null;
  const ring = (centre: Vec3, along: Vec3, size: number) => {
    const kept: Vec3 = side ?? cross(Math.abs(dot(along, up)) > 0.99 ? [1, 0, 0] : up, along);
    side = unit(subtract(kept, scaled(along, dot(kept, along))));
    const top = cross(along, side);
    for (let s = 0; s <= sides; s++) {
      const angle = (s / sides) * Math.PI * 2;
      rings.push(
        add(centre, add(scaled(side!, -Math.cos(angle) * size), scaled(top, Math.sin(angle) * size * oval))),
      );
    }
  };
  path.forEach((point, index) => {
    const before = path[Math.max(0, index - 1)];
    const after = path[Math.min(path.length - 1, index + 1)];
    const along = unit(subtract(after, before));
    const t = index / (path.length - 1);
    if (closedEnds && index === 0) ring(point, along, 0);
    ring(point, along, radiusAt(t));
    if (closedEnds && index === path.length - 1) ring(point, along, 0);
  });
  return grid(rings, sides + 1, creaseDeg);
};

/** A ball of evenly spread triangles. */
export const sphere = (radius: number, splits = 2): Mesh => {
  const g = (1 + Math.sqrt(5)) / 2;
  const mesh = emptyMesh();
  mesh.positions = [
    [-1, g, 0], [1, g, 0], [-1, -g, 0], [1, -g, 0], [0, -1, g], [0, 1, g],
    [0, -1, -g], [0, 1, -g], [g, 0, -1], [g, 0, 1], [-g, 0, -1], [-g, 0, 1],
  ].flatMap(point => unit(point as Vec3)); // biome-ignore format: a table
  mesh.triangles = [
    0, 11, 5, 0, 5, 1, 0, 1, 7, 0, 7, 10, 0, 10, 11, 1, 5, 9, 5, 11, 4, 11, 10, 2, 10, 7, 6, 7, 1, 8,
    3, 9, 4, 3, 4, 2, 3, 2, 6, 3, 6, 8, 3, 8, 9, 4, 9, 5, 2, 4, 11, 6, 2, 10, 8, 6, 7, 9, 8, 1,
  ]; // biome-ignore format: a table
  for (let split = 0; split < splits; split++) {
    const middles = new Map<string, number>();
    const middle = (a: number, b: number) => {
      const key = a < b ? `${a},${b}` : `${b},${a}`;
      let vertex = middles.get(key);
      if (vertex === undefined) {
        vertex = vertexCount(mesh);
        middles.set(key, vertex);
        mesh.positions.push(...unit(add(positionAt(mesh, a), positionAt(mesh, b))));
      }
      return vertex;
    };
    const finer: number[] = [];
    for (let t = 0; t < mesh.triangles.length; t += 3) {
      const [a, b, c] = mesh.triangles.slice(t, t + 3);
      const [ab, bc, ca] = [middle(a, b), middle(b, c), middle(c, a)];
      finer.push(a, ab, ca, b, bc, ab, c, ca, bc, ab, bc, ca);
    }
    mesh.triangles = finer;
  }
  mesh.normals = [...mesh.positions];
  mesh.positions = mesh.positions.map(value => value * radius);
  mesh.uvs = new Array(vertexCount(mesh) * 2).fill(0);
  return mesh;
};

/** A box with its middle at the origin whose edges are cut by `bevel`. */
export const box = (width: number, height: number, depth: number, bevel = 0): Mesh => {
  const half: Vec3 = [width / 2, height / 2, depth / 2];
  const inner = half.map(value => value - bevel) as Vec3;
  const mesh = emptyMesh();
  const corner = (signs: Vec3, axis: number) => {
    const point = signs.map((sign, a) => sign * (a === axis ? half[a] : inner[a])) as Vec3;
    mesh.positions.push(...point);
    const [u, v] = [0, 1, 2].filter(a => a !== axis).map(a => signs[a] / 2 + 0.5);
    mesh.uvs.push(u, v);
    return vertexCount(mesh) - 1;
  };
  const face = (corners: number[]) => {
    const [a, b, c] = corners.map(v => positionAt(mesh, v));
    const outward = dot(cross(subtract(b, a), subtract(c, a)), add(a, add(b, c))) > 0;
    const order = outward ? corners : [...corners].reverse();
    for (let k = 1; k + 1 < order.length; k++) mesh.triangles.push(order[0], order[k], order[k + 1]);
  };
  const at = new Map<string, number>();
  const vertex = (signs: Vec3, axis: number) => {
    const key = `${signs},${axis}`;
    if (!at.has(key)) at.set(key, corner(signs, axis));
    return at.get(key)!;
  };
  const around = [[-1, -1], [1, -1], [1, 1], [-1, 1]]; // biome-ignore format: a table
  const withSigns = (axis: number, own: number, one: number, two: number): Vec3 => {
    const signs: Vec3 = [0, 0, 0];
    signs[axis] = own;
    signs[(axis + 1) % 3] = one;
    signs[(axis + 2) % 3] = two;
    return signs;
  };
  for (let axis = 0; axis < 3; axis++) {
    for (const own of [-1, 1]) face(around.map(([one, two]) => vertex(withSigns(axis, own, one, two), axis)));
    if (!bevel) continue;
    const next = (axis + 1) % 3;
    const last = (axis + 2) % 3;
    for (const [one, two] of around) {
      const ends = [-1, 1].map(own => withSigns(axis, own, one, two));
      face([vertex(ends[0], next), vertex(ends[1], next), vertex(ends[1], last), vertex(ends[0], last)]);
    }
  }
  if (bevel) {
    for (const x of [-1, 1]) {
      for (const y of [-1, 1]) for (const z of [-1, 1]) face([0, 1, 2].map(axis => vertex([x, y, z], axis)));
    }
  }
  return smoothNormals(mesh, 30);
};

/** A flat outline (counter-clockwise, seen from +z, without holes) pulled to a depth, with bevelled rims. */
export const extrude = (outline: Vec2[], depth: number, bevel = 0): Mesh => {
  const count = outline.length;
  const inward = outline.map((point, index): Vec2 => {
    const before = outline[(index + count - 1) % count];
    const after = outline[(index + 1) % count];
    const one = unit([point[0] - before[0], point[1] - before[1], 0]);
    const two = unit([after[0] - point[0], after[1] - point[1], 0]);
    const across: Vec3 = unit([-(one[1] + two[1]), one[0] + two[0], 0]);
    const stretch = bevel / Math.max(0.35, dot(across, [-one[1], one[0], 0]));
    return [point[0] + across[0] * stretch, point[1] + across[1] * stretch];
  });
  const mesh = emptyMesh();
  const ring = (points: Vec2[], z: number) => {
    const first = vertexCount(mesh);
    for (const [x, y] of points) {
      mesh.positions.push(x, y, z);
      mesh.uvs.push(x, y);
    }
    return first;
  };
  const rings = bevel
    ? [
        ring(inward, depth / 2),
        ring(outline, depth / 2 - bevel),
        ring(outline, bevel - depth / 2),
        ring(inward, -depth / 2),
      ]
    : [ring(outline, depth / 2), ring(outline, -depth / 2)];
  for (let r = 0; r + 1 < rings.length; r++) {
    for (let k = 0; k < count; k++) {
      const next = (k + 1) % count;
      const [a, b, c, d] = [rings[r] + k, rings[r + 1] + k, rings[r + 1] + next, rings[r] + next];
      mesh.triangles.push(a, b, c, a, c, d);
    }
  }
  const lid = trianglesOf(bevel ? inward : outline);
  const back = rings[rings.length - 1];
  for (let t = 0; t < lid.length; t += 3) {
    mesh.triangles.push(lid[t], lid[t + 1], lid[t + 2], back + lid[t], back + lid[t + 2], back + lid[t + 1]);
  }
  return smoothNormals(mesh, 35);
};

/** Cuts a simple counter-clockwise outline into triangles, ear by ear. */
const trianglesOf = (outline: Vec2[]): number[] => {
  const turn = (a: Vec2, b: Vec2, c: Vec2) => (b[0] - a[0]) * (c[1] - a[1]) - (b[1] - a[1]) * (c[0] - a[0]);
  const left = outline.map((_, index) => index);
  const triangles: number[] = [];
  let tries = 0;
  while (left.length > 3 && tries < left.length) {
    const [a, b, c] = [left[left.length - 1], left[0], left[1]];
    const [p, q, r] = [outline[a], outline[b], outline[c]];
    const holds = (i: number) =>
      turn(p, q, outline[i]) >= 0 && turn(q, r, outline[i]) >= 0 && turn(r, p, outline[i]) >= 0;
    const isEar = turn(p, q, r) > 0 && !left.some(i => i !== a && i !== b && i !== c && holds(i));
    if (isEar) {
      triangles.push(a, b, c);
      left.shift();
      tries = 0;
    } else {
      left.push(left.shift()!);
      tries++;
    }
  }
  return [...triangles, ...left.slice(0, 3)];
};
