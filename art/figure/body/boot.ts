// Chunky boots.
import { surfaceOf, thinned } from '../../tools/blend-mesh.ts';
import { blend, cone, ellipsoid, type Field, roundBox } from '../../tools/field.ts';
import { type Mesh, mapUvs, merge, place } from '../../tools/mesh.ts';
import { bootShares, weighted } from './weights.ts';

/** The left one. */
export const bootField: Field = (() => {
  const upper = blend(
    0.05,
    ellipsoid([0.122, 0.072, 0.105], [0.074, 0.058, 0.115]),
    ellipsoid([0.12, 0.078, -0.028], [0.066, 0.066, 0.074]),
    cone([0.12, 0.1, -0.02], [0.12, 0.165, -0.017], 0.068, 0.07),
  );
  const sole = roundBox([0.122, 0.018, 0.062], [0.078, 0.018, 0.157], 0.017);
  const flat: Field = (x, y, z) => Math.max(upper(x, y, z), 0.014 - y, y - 0.178);
  return blend(0.01, flat, sole);
})();

export const boots = (fine: boolean): Mesh => {
  const dense = surfaceOf(bootField, { from: [0.01, -0.03, -0.15], to: [0.24, 0.23, 0.26] }, 0.0095);
  const left = mapUvs(thinned(dense, fine ? 430 : 120, { keep: 0.3, keepUvs: 0 }), ([, y, z]) => [
    (z + 0.12) / 0.37,
    1 - y / 0.2,
  ]);
  return weighted(merge(left, place(left, { scale: [-1, 1, 1] })), bootShares);
};
