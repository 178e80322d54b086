// Sculpted hair: thick locks that flow into each other.
import { surfaceOf, thinned } from '../../tools/blend-mesh.ts';
import { blend, carve, ellipsoid, type Field, grown } from '../../tools/field.ts';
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
  return (x, y, z) => {
    let best = Infinity;
    for (let n = 0; n < pieces; n++) {
      const [a, b] = [points[n], points[n + 1]];
      const [dx, dy, dz] = [b[0] - a[0], b[1] - a[1], b[2] - a[2]];
      const size = dx * dx + dy * dy + dz * dz;
      const t = Math.min(1, Math.max(0, ((x - a[0]) * dx + (y - a[1]) * dy + (z - a[2]) * dz) / size));
      const far = Math.hypot(x - a[0] - dx * t, y - a[1] - dy * t, z - a[2] - dz * t);
      best = Math.min(best, far - sizeAt((n + t) / pieces));
    }
    return best;
  };
};

const scalp: Field = (() => {
  const shell = grown(headField, 0.022);
  // The face, ears and neck stay free.
  const face = blend(
    0.03,
    ellipsoid([0, 1.6, 0.24], [0.235, 0.215, 0.26]),
    ellipsoid([0, 1.44, 0.0], [0.4, 0.15, 0.5]),
    ellipsoid([0.3, 1.56, 0.03], [0.09, 0.12, 0.085]),
    ellipsoid([-0.3, 1.56, 0.03], [0.09, 0.12, 0.085]),
  );
  return carve(0.02, shell, face);
})();

const boyLocks: Field[] = [
  // A swept quiff in front, from its right to its left.
  lock(
    [
      [-0.13, 1.87, 0.16],
      [-0.07, 2.04, 0.27],
      [0.11, 2.02, 0.25],
    ],
    0.062,
  ),
  lock(
    [
      [-0.05, 1.9, 0.14],
      [0.03, 2.08, 0.22],
      [0.2, 1.99, 0.19],
    ],
    0.06,
  ),
  lock(
    [
      [-0.19, 1.84, 0.13],
      [-0.19, 1.98, 0.22],
      [-0.03, 2.0, 0.285],
    ],
    0.052,
  ),
  lock(
    [
      [0.05, 1.91, 0.08],
      [0.13, 2.07, 0.13],
      [0.265, 1.93, 0.11],
    ],
    0.058,
  ),
  // Over the crown to the back.
  lock(
    [
      [-0.12, 1.92, 0.03],
      [-0.05, 2.06, 0.04],
      [0.12, 2.03, 0.0],
    ],
    0.062,
  ),
  lock(
    [
      [-0.06, 1.93, -0.08],
      [0.02, 2.04, -0.1],
      [0.17, 1.96, -0.13],
    ],
    0.06,
  ),
  lock(
    [
      [-0.17, 1.88, -0.06],
      [-0.16, 1.99, -0.12],
      [-0.05, 1.95, -0.24],
    ],
    0.056,
  ),
  lock(
    [
      [0.03, 1.9, -0.16],
      [0.06, 1.93, -0.29],
      [0.08, 1.75, -0.31],
    ],
    0.056,
  ),
  lock(
    [
      [-0.08, 1.84, -0.2],
      [-0.1, 1.82, -0.31],
      [-0.07, 1.65, -0.29],
    ],
    0.056,
  ),
  // Sides.
  lock(
    [
      [0.22, 1.82, 0.08],
      [0.29, 1.8, 0.06],
      [0.282, 1.68, 0.075],
    ],
    0.036,
  ),
  lock(
    [
      [-0.22, 1.82, 0.08],
      [-0.29, 1.8, 0.06],
      [-0.282, 1.68, 0.075],
    ],
    0.036,
  ),
  lock(
    [
      [0.2, 1.8, -0.1],
      [0.29, 1.76, -0.12],
      [0.24, 1.62, -0.15],
    ],
    0.05,
  ),
  lock(
    [
      [-0.2, 1.8, -0.1],
      [-0.29, 1.76, -0.12],
      [-0.24, 1.62, -0.15],
    ],
    0.05,
  ),
];

const girlLocks: Field[] = [
  lock(
    [
      [0.02, 1.93, 0.1],
      [0.1, 2.0, 0.27],
      [0.245, 1.8, 0.2],
    ],
    0.06,
    0.3,
  ),
  lock(
    [
      [0.0, 1.92, 0.13],
      [-0.06, 2.0, 0.28],
      [-0.23, 1.83, 0.2],
    ],
    0.058,
    0.3,
  ),
  lock(
    [
      [0.03, 1.95, 0.02],
      [0.2, 2.03, 0.06],
      [0.285, 1.75, 0.1],
    ],
    0.058,
  ),
  lock(
    [
      [-0.03, 1.95, 0.02],
      [-0.2, 2.03, 0.06],
      [-0.285, 1.75, 0.1],
    ],
    0.058,
  ),
  lock(
    [
      [0.2, 1.9, 0.0],
      [0.24, 1.95, -0.16],
      [0.05, 1.8, -0.28],
    ],
    0.06,
    0.7,
  ),
  lock(
    [
      [-0.2, 1.9, 0.0],
      [-0.24, 1.95, -0.16],
      [-0.05, 1.8, -0.28],
    ],
    0.06,
    0.7,
  ),
  lock(
    [
      [0.0, 1.96, 0.0],
      [0.0, 2.03, -0.16],
      [0.0, 1.82, -0.29],
    ],
    0.062,
    0.8,
  ),
  // The tail.
  lock(
    [
      [0.0, 1.79, -0.27],
      [0.02, 1.86, -0.46],
      [0.0, 1.56, -0.42],
    ],
    0.078,
    0.75,
  ),
  lock(
    [
      [0.01, 1.68, -0.42],
      [0.03, 1.5, -0.47],
      [-0.01, 1.36, -0.37],
    ],
    0.072,
    0.2,
  ),
];

export const hairField = (kind: BodyKind): Field =>
  blend(0.016, scalp, ...(kind === 'boy' ? boyLocks : girlLocks));

const girlShares = ([, y, z]: Vec3): Shares => {
  const tail = step(-0.27, -0.34, z);
  const tip = (1 - step(1.5, 1.68, y)) * tail;
  return { Bip01_Head: 1 - tail, Bone001: tail - tip, Bone002: tip };
};

export const hair = (kind: BodyKind, fine: boolean): Mesh => {
  const field = hairField(kind);
  const dense = surfaceOf(field, { from: [-0.4, 1.25, -0.58], to: [0.4, 2.14, 0.4] }, 0.0145);
  const mesh = thinned(dense, fine ? 1000 : 300, { keep: 0.5, keepUvs: 0 });
  const painted = mapUvs(mesh, ([x, y, z], normal) => [
    0.5 + Math.atan2(x, z) / (Math.PI * 2.02),
    Math.min(0.98, Math.max(0.02, 1 - (y - 1.5) / 0.6 - normal[1] * 0.05)),
  ]);
  return weighted(painted, kind === 'girl' ? girlShares : headShares);
};
