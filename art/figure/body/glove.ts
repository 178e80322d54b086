// Keeper gloves with the hands in them.
import { surfaceOf, thinned } from '../../tools/blend-mesh.ts';
import { chartUvs } from '../../tools/charts.ts';
import { blend, cone, ellipsoid, type Field } from '../../tools/field.ts';
import { type Mesh, merge, place, type Vec3 } from '../../tools/mesh.ts';
import { gloveShares, weighted } from './weights.ts';

const finger = (z: number, aside: number, length: number): Field =>
  cone([0.79, 1.224, z], [0.79 + length, 1.219, z + aside], 0.0325, 0.029);

/** The left one; fingers point along +x, the palm looks down, the thumb to the front. */
const gloveField: Field = blend(
  0.012,
  blend(
    0.035,
    ellipsoid([0.757, 1.224, 0], [0.074, 0.046, 0.083]),
    cone([0.69, 1.224, -0.004], [0.735, 1.224, 0], 0.053, 0.052),
  ),
  finger(0.056, 0.008, 0.08),
  finger(0.0, 0.0, 0.1),
  finger(-0.056, -0.008, 0.078),
  blend(
    0.025,
    cone([0.712, 1.21, 0.045], [0.748, 1.2, 0.1], 0.036, 0.034),
    cone([0.748, 1.2, 0.1], [0.792, 1.194, 0.124], 0.034, 0.029),
  ),
  // A cuff that flares over the wrist.
  (x, y, z) => {
    const flare = 0.06 + (0.7 - x) * 0.1;
    const aside = Math.hypot(y - 1.224, z + 0.004) - flare + 0.012;
    const along = Math.abs(x - 0.667) - 0.035 + 0.012;
    return Math.hypot(Math.max(aside, 0), Math.max(along, 0)) + Math.min(Math.max(aside, along), 0) - 0.012;
  },
);

/** Back of the hand in the left half of the picture, palm in the right one. */
const uvOf = (chart: number, [x, , z]: Vec3): [number, number] => [
  chart / 2 + 0.01 + ((x - 0.62) / 0.31) * 0.48,
  0.98 - ((z + 0.11) / 0.28) * 0.96,
];

export const gloves = (fine: boolean): Mesh => {
  const dense = surfaceOf(gloveField, { from: [0.6, 1.12, -0.13], to: [0.95, 1.32, 0.19] }, 0.0075);
  const charted = chartUvs(dense, ([x], normal) => (normal[1] < -0.25 && x > 0.7 ? 1 : 0), uvOf);
  const left = thinned(charted, fine ? 440 : 120, { keep: 0.3, keepUvs: 0.1 });
  return weighted(merge(left, place(left, { scale: [-1, 1, 1] })), gloveShares);
};
