// Chunky boots with a sole that follows the foot.
import { type Bounds, surfaceOf, thinned } from '../../tools/blend-mesh.ts';
import { chartUvs } from '../../tools/charts.ts';
import { blend, cone, ellipsoid, type Field } from '../../tools/field.ts';
import { type Mesh, merge, place } from '../../tools/mesh.ts';
import { bootShares, weighted } from './weights.ts';

const outline: Field = blend(
  0.06,
  (x, _, z) => Math.hypot(x - 0.119, z + 0.048) - 0.062,
  (x, _, z) => Math.hypot(x - 0.126, z - 0.095) - 0.079,
  (x, _, z) => Math.hypot(x - 0.121, z - 0.16) - 0.064,
);

const sole: Field = (x, y, z) => {
  const round = 0.013;
  const aside = outline(x, y, z) + round;
  const up = Math.abs(y - 0.02) - 0.02 + round;
  return Math.hypot(Math.max(aside, 0), Math.max(up, 0)) + Math.min(Math.max(aside, up), 0) - round;
};

/** The left one. */
export const bootField: Field = (() => {
  const upper = blend(
    0.05,
    ellipsoid([0.123, 0.066, 0.125], [0.071, 0.055, 0.096]),
    ellipsoid([0.121, 0.086, 0.05], [0.064, 0.066, 0.09]),
    ellipsoid([0.119, 0.08, -0.036], [0.061, 0.075, 0.068]),
    cone([0.12, 0.1, -0.017], [0.12, 0.145, -0.016], 0.062, 0.066),
  );
  const collar: Field = (x, y, z) => Math.hypot(Math.hypot(x - 0.12, z + 0.016) - 0.063, y - 0.166) - 0.0165;
  const topped: Field = (x, y, z) => Math.max(upper(x, y, z), y - 0.166);
  return blend(0.009, blend(0.012, topped, collar), sole);
})();

export const bootBounds: Bounds = { from: [0.01, -0.03, -0.15], to: [0.24, 0.23, 0.26] };

/** Sides in the left half of the picture, laces and toe cap seen from above in the right one. */
const uvOf = (chart: number, [x, y, z]: [number, number, number]): [number, number] =>
  chart === 0
    ? [0.01 + ((z + 0.12) / 0.36) * 0.48, 0.985 - (y / 0.19) * 0.97]
    : [0.51 + ((x - 0.03) / 0.19) * 0.48, 0.985 - ((z + 0.12) / 0.36) * 0.97];

export const boots = (fine: boolean): Mesh => {
  const dense = surfaceOf(bootField, bootBounds, 0.0085);
  const charted = chartUvs(
    dense,
    ([, y, z], normal) => (normal[1] > 0.62 && y > 0.05 && z > 0.02 ? 1 : 0),
    uvOf,
  );
  const left = thinned(charted, fine ? 380 : 110, { keep: 0.35, keepUvs: 0.1 });
  return weighted(merge(left, place(left, { scale: [-1, 1, 1] })), bootShares);
};
