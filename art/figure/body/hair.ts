// Sculpted hair: thick locks that flow into each other.
import { surfaceOf, thinned } from '../../tools/blend-mesh.ts';
import { blend, bothSides, carve, ellipsoid, type Field } from '../../tools/field.ts';
import { type Mesh, mapUvs, type Vec3 } from '../../tools/mesh.ts';
import { type BodyKind, headField } from './shape.ts';
import { headShares, type Shares, step, weighted } from './weights.ts';

/** A lock along a bent line, thick in the middle and pointed at its end. */
const lock = (path: Vec3[], thick: number, tip = 0.35): Field => {
  const points: Vec3[] = [];
  const pieces = 6;
  for (let n = 0; n <= pieces; n++) {
    const t = n / pieces;
    const [a, b, c] = path;
    points.push(
      a.map((part, axis) => (1 - t) ** 2 * part + 2 * t * (1 - t) * b[axis] + t * t * c[axis]) as Vec3,
    );
  }
  const sizeAt = (t: number) =>
    thick * (t < 0.4 ? 0.75 + 0.25 * (t / 0.4) : 1 - (1 - tip) * ((t - 0.4) / 0.6) ** 1.5);
  const middle = points[pieces / 2];
  const size =
    Math.max(...points.map(point => Math.hypot(...point.map((part, axis) => part - middle[axis])))) + thick;
  return (x, y, z) => {
    const away = Math.hypot(x - middle[0], y - middle[1], z - middle[2]) - size;
    if (away > 0.03) return away;
    let best = Infinity;
    for (let n = 0; n < pieces; n++) {
      const [a, b] = [points[n], points[n + 1]];
      const [dx, dy, dz] = [b[0] - a[0], b[1] - a[1], b[2] - a[2]];
      const span = dx * dx + dy * dy + dz * dz;
      const t = Math.min(1, Math.max(0, ((x - a[0]) * dx + (y - a[1]) * dy + (z - a[2]) * dz) / span));
      const far = Math.hypot(x - a[0] - dx * t, y - a[1] - dy * t, z - a[2] - dz * t);
      best = Math.min(best, far - sizeAt((n + t) / pieces));
    }
    return best;
  };
};

const scalp: Field = (() => {
  // Thin at the nape, so that it ends in skin and not like a cap.
  const shell: Field = (x, y, z) =>
    headField(x, y, z) - 0.007 - 0.02 * step(1.53, 1.66, y + Math.max(0, z) * 0.3);
  // The face, ears, jaw and neck stay free.
  const face = blend(
    0.03,
    ellipsoid([0, 1.59, 0.26], [0.24, 0.24, 0.27]),
    ellipsoid([0, 1.4, 0.05], [0.42, 0.2, 0.31]),
    bothSides(ellipsoid([0.31, 1.57, -0.01], [0.09, 0.12, 0.068])),
    (_, y, z) => y - 1.545 - Math.max(0, z + 0.3) * 0.2,
  );
  return carve(0.02, shell, face);
})();

const sides = (path: Vec3[], thick: number, tip?: number): Field[] => [
  lock(path, thick, tip),
  lock(
    path.map(([x, y, z]) => [-x, y, z]),
    thick,
    tip,
  ),
];

const boyLocks: Field[] = [
  // A row that rises from the hairline and falls back to his left.
  lock([[-0.175, 1.805, 0.17], [-0.215, 1.96, 0.235], [-0.11, 2.045, 0.09]], 0.06, 0.35),
  lock([[-0.09, 1.82, 0.21], [-0.13, 2.0, 0.31], [0.02, 2.1, 0.13]], 0.068, 0.35),
  lock([[0.01, 1.825, 0.215], [-0.01, 2.02, 0.32], [0.14, 2.07, 0.13]], 0.068, 0.35),
  lock([[0.105, 1.815, 0.2], [0.1, 1.98, 0.3], [0.235, 1.99, 0.11]], 0.062, 0.35),
  lock([[0.185, 1.79, 0.15], [0.21, 1.91, 0.22], [0.295, 1.88, 0.06]], 0.052, 0.35),
  // Over the crown.
  lock([[-0.2, 1.84, 0.08], [-0.17, 2.06, 0.12], [0.04, 2.08, 0.1]], 0.078, 0.4),
  lock([[-0.04, 1.92, 0.08], [0.07, 2.1, 0.12], [0.25, 1.95, 0.08]], 0.08, 0.4),
  lock([[-0.16, 1.9, -0.03], [-0.05, 2.08, -0.07], [0.15, 1.99, -0.1]], 0.082, 0.4),
  lock([[-0.19, 1.84, -0.09], [-0.18, 1.99, -0.19], [0.0, 1.9, -0.285]], 0.078, 0.4),
  lock([[0.1, 1.92, -0.06], [0.24, 1.97, -0.12], [0.21, 1.76, -0.24]], 0.074, 0.4),
  // Layers down to the nape.
  lock([[0.12, 1.84, -0.19], [0.16, 1.78, -0.32], [0.11, 1.56, -0.255]], 0.066, 0.22),
  lock([[0.0, 1.84, -0.22], [0.0, 1.78, -0.345], [-0.01, 1.53, -0.265]], 0.07, 0.22),
  lock([[-0.12, 1.84, -0.19], [-0.16, 1.78, -0.32], [-0.12, 1.56, -0.255]], 0.066, 0.22),
  ...sides([[0.24, 1.8, 0.09], [0.292, 1.72, 0.1], [0.262, 1.575, 0.098]], 0.034, 0.25),
  ...sides([[0.23, 1.8, -0.07], [0.305, 1.73, -0.12], [0.225, 1.545, -0.14]], 0.055, 0.25),
]; // biome-ignore format: a table

const girlLocks: Field[] = [
  // A fringe parted over her left eye.
  lock([[0.08, 1.87, 0.18], [-0.03, 1.95, 0.325], [-0.2, 1.755, 0.235]], 0.066, 0.25),
  lock([[0.06, 1.92, 0.1], [-0.1, 2.03, 0.22], [-0.285, 1.76, 0.13]], 0.066, 0.25),
  lock([[0.09, 1.87, 0.18], [0.17, 1.92, 0.29], [0.26, 1.7, 0.18]], 0.058, 0.25),
  lock([[0.08, 1.92, 0.08], [0.22, 2.0, 0.13], [0.3, 1.7, 0.08]], 0.058, 0.3),
  // Combed back to the tail.
  ...sides([[0.12, 1.94, 0.05], [0.25, 2.0, -0.12], [0.05, 1.82, -0.29]], 0.07, 0.7),
  ...sides([[0.265, 1.78, 0.03], [0.31, 1.76, -0.14], [0.05, 1.77, -0.29]], 0.06, 0.75),
  ...sides([[0.235, 1.6, -0.09], [0.26, 1.62, -0.2], [0.04, 1.74, -0.29]], 0.04, 1.0),
  ...sides([[0.09, 1.55, -0.2], [0.1, 1.6, -0.3], [0.02, 1.72, -0.29]], 0.04, 1.0),
  lock([[0.02, 1.96, 0.03], [0.02, 2.06, -0.17], [0.0, 1.82, -0.29]], 0.072, 0.8),
  ...sides([[0.25, 1.76, 0.09], [0.29, 1.68, 0.1], [0.262, 1.57, 0.1]], 0.026, 0.25),
  // The tail.
  lock([[0.0, 1.79, -0.27], [0.02, 1.92, -0.48], [0.0, 1.58, -0.46]], 0.085, 0.85),
  lock([[0.01, 1.7, -0.46], [0.03, 1.46, -0.53], [-0.01, 1.3, -0.37]], 0.082, 0.15),
]; // biome-ignore format: a table

const marketLocks: Field[] = [
  // Combed flat from the parting on his left.
  lock([[0.13, 1.86, 0.19], [0.02, 1.99, 0.25], [-0.2, 1.88, 0.18]], 0.05, 0.5),
  lock([[0.15, 1.9, 0.1], [0.0, 2.03, 0.14], [-0.24, 1.87, 0.08]], 0.055, 0.5),
  lock([[0.15, 1.91, 0.0], [0.0, 2.04, 0.0], [-0.25, 1.86, -0.05]], 0.058, 0.5),
  lock([[0.14, 1.9, -0.1], [0.0, 2.0, -0.15], [-0.2, 1.82, -0.18]], 0.058, 0.5),
  lock([[0.16, 1.87, 0.14], [0.24, 1.87, 0.13], [0.28, 1.74, 0.08]], 0.04, 0.5),
  lock([[0.17, 1.88, 0.0], [0.27, 1.86, -0.02], [0.28, 1.7, -0.08]], 0.045, 0.5),
  ...sides([[0.24, 1.8, 0.09], [0.292, 1.72, 0.1], [0.265, 1.575, 0.1]], 0.034, 0.25),
  // The moustache.
  ...sides([[0.004, 1.538, 0.248], [0.05, 1.54, 0.262], [0.1, 1.515, 0.222]], 0.021, 0.3),
]; // biome-ignore format: a table

const locksOf: Record<BodyKind, Field[]> = { boy: boyLocks, girl: girlLocks, market: marketLocks };

const hairField = (kind: BodyKind): Field => blend(0.012, scalp, ...locksOf[kind]);

const girlShares = ([, y, z]: Vec3): Shares => {
  const tail = step(-0.27, -0.34, z);
  const tip = (1 - step(1.5, 1.68, y)) * tail;
  return { Bip01_Head: 1 - tail, Bone001: tail - tip, Bone002: tip };
};

export const hair = (kind: BodyKind, fine: boolean): Mesh => {
  const field = hairField(kind);
  const dense = surfaceOf(field, { from: [-0.4, 1.25, -0.58], to: [0.4, 2.14, 0.4] }, 0.0125);
  const mesh = thinned(dense, fine ? 1130 : 300, { keep: 0.3, keepUvs: 0 });
  const painted = mapUvs(mesh, ([x, y, z], normal) => [
    0.5 + Math.atan2(x, z) / (Math.PI * 2.02),
    Math.min(0.98, Math.max(0.02, 1 - (y - 1.5) / 0.6 - normal[1] * 0.05)),
  ]);
  return weighted(painted, kind === 'girl' ? girlShares : headShares);
};
