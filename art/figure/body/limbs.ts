// Arms, legs, socks and neck: tubes of rings with more of them where a joint bends.
import { emptyMesh, type Mesh, merge, type Vec3 } from '../../tools/mesh.ts';
import { type Area, cloth, inArea, skin } from './layout.ts';
import { armShares, legShares, neckShares, type Shares, weighted } from './weights.ts';

/** Middle, half width across, half depth. */
type Ring = { at: Vec3; across: number; deep: number; v: number };

/** Rings stand at right angles to the limb: legs and neck run down, arms outward. */
const tubeOf = (rings: Ring[], columns: number, area: Area, along: 'x' | 'y', sign = 1): Mesh => {
  const mesh = emptyMesh();
  for (const { at, across, deep, v } of rings) {
    for (let c = 0; c <= columns; c++) {
      const angle = (c / columns) * Math.PI * 2;
      const [s, k] = [Math.sin(angle) * across, Math.cos(angle) * deep];
      // The seam runs down the back of a leg and below an arm.
      mesh.positions.push(
        ...(along === 'y' ? [at[0] - s * sign, at[1], at[2] - k] : [at[0], at[1] - k, at[2] + s]),
      );
      mesh.uvs.push(...inArea(area, c / columns, v));
    }
  }
  const wide = columns + 1;
  for (let r = 0; r + 1 < rings.length; r++) {
    for (let c = 0; c < columns; c++) {
      const [a, b] = [r * wide + c, r * wide + c + 1];
      const [d, e] = [a + wide, b + wide];
      if (sign > 0) mesh.triangles.push(a, d, b, b, d, e);
      else mesh.triangles.push(a, b, d, b, e, d);
    }
  }
  return mesh;
};

const bothLimbs = (make: (sign: number) => Mesh, shares: (point: Vec3) => Shares) =>
  merge(...[1, -1].map(sign => weighted(make(sign), shares)));

const arm = (fine: boolean) => (sign: number) => {
  const stations: [number, number][] = fine
    ? [
        [0.39, 0.056],
        [0.452, 0.057],
        [0.48, 0.057],
        [0.53, 0.058],
        [0.6, 0.054],
        [0.66, 0.049],
        [0.7, 0.046],
      ]
    : [
        [0.39, 0.057],
        [0.455, 0.057],
        [0.53, 0.058],
        [0.69, 0.047],
      ];
  return tubeOf(
    stations.map(([x, r]) => ({
      at: [sign * x, 1.224, -0.005],
      across: r * 1.04,
      deep: r,
      v: (x - 0.39) / 0.31,
    })),
    fine ? 10 : 6,
    skin.arm,
    'x',
    sign,
  );
};

const leg = (fine: boolean) => (sign: number) => {
  const stations: [number, number, number][] = fine
    ? [
        [0.58, 0.085, 0],
        [0.5, 0.083, 0.002],
        [0.445, 0.078, 0.005],
        [0.4, 0.075, 0.008],
        [0.36, 0.073, 0.005],
        [0.3, 0.07, 0],
      ]
    : [
        [0.58, 0.085, 0],
        [0.45, 0.079, 0.005],
        [0.39, 0.075, 0.006],
        [0.3, 0.07, 0],
      ];
  return tubeOf(
    stations.map(([y, r, z]) => ({
      at: [sign * 0.119, y, z],
      across: r,
      deep: r * 1.03,
      v: (0.58 - y) / 0.28,
    })),
    fine ? 10 : 6,
    skin.leg,
    'y',
    sign,
  );
};

/** Trousers cover the leg from the hips to the shoe. */
const trouserLeg = (sign: number) => {
  const stations: [number, number, number][] = [
    [0.58, 0.112, 0.002],
    [0.49, 0.114, 0.003],
    [0.41, 0.107, 0.006],
    [0.34, 0.102, 0.002],
    [0.24, 0.097, -0.006],
    [0.135, 0.096, -0.01],
    [0.13, 0.086, -0.012],
    [0.17, 0.05, -0.014],
  ];
  return tubeOf(
    stations.map(([y, r, z]) => ({
      at: [sign * 0.12, y, z],
      across: r,
      deep: r * 1.05,
      v: (0.58 - y) / 0.45,
    })),
    12,
    skin.leg,
    'y',
    sign,
  );
};

const sock = (fine: boolean) => (sign: number) => {
  const stations: [number, number, number][] = fine
    ? [
        [0.318, 0.068, 0],
        [0.345, 0.08, 0.002],
        [0.344, 0.087, 0.001],
        [0.302, 0.089, -0.002],
        [0.297, 0.082, -0.003],
        [0.25, 0.083, -0.008],
        [0.19, 0.069, -0.014],
        [0.13, 0.054, -0.018],
      ]
    : [
        [0.32, 0.068, 0],
        [0.345, 0.084, 0.001],
        [0.298, 0.087, -0.003],
        [0.21, 0.074, -0.01],
        [0.13, 0.054, -0.018],
      ];
  return tubeOf(
    stations.map(([y, r, z]) => ({
      at: [sign * 0.12, y, z],
      across: r,
      deep: r * 1.04,
      v: Math.min(1, Math.max(0, (0.35 - y) / 0.25)),
    })),
    fine ? 10 : 6,
    cloth.socks,
    'y',
    sign,
  );
};

const neck = (fine: boolean) => {
  const stations: [number, number][] = fine
    ? [
        [1.47, 0.088],
        [1.4, 0.089],
        [1.34, 0.092],
        [1.26, 0.096],
      ]
    : [
        [1.46, 0.089],
        [1.26, 0.09],
      ];
  return tubeOf(
    stations.map(([y, r]) => ({ at: [0, y, -0.014], across: r, deep: r, v: (1.47 - y) / 0.21 })),
    fine ? 10 : 6,
    skin.neck,
    'y',
  );
};

export const limbs = (fine: boolean, trousers = false): Mesh =>
  merge(
    bothLimbs(arm(fine), armShares),
    ...(trousers
      ? [bothLimbs(trouserLeg, legShares)]
      : [bothLimbs(leg(fine), legShares), bothLimbs(sock(fine), legShares)]),
    weighted(neck(fine), neckShares),
  );
