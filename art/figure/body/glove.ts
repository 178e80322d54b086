// Keeper gloves with the hands in them.
import { surfaceOf, thinned } from '../../tools/blend-mesh.ts';
import { blend, cone, type Field, roundBox } from '../../tools/field.ts';
import { type Mesh, mapUvs, merge, place } from '../../tools/mesh.ts';
import { gloveShares, weighted } from './weights.ts';

/** The left one; fingers point along +x, the palm looks down, the thumb to the front. */
export const gloveField: Field = blend(
  0.012,
  blend(
    0.03,
    roundBox([0.752, 1.222, 0], [0.066, 0.038, 0.075], 0.036),
    cone([0.7, 1.222, -0.004], [0.742, 1.222, 0], 0.052, 0.05),
  ),
  cone([0.79, 1.222, 0.05], [0.868, 1.217, 0.056], 0.031, 0.027),
  cone([0.795, 1.223, 0.0], [0.888, 1.219, 0.001], 0.032, 0.028),
  cone([0.79, 1.222, -0.05], [0.866, 1.217, -0.057], 0.031, 0.026),
  blend(
    0.02,
    cone([0.71, 1.212, 0.045], [0.745, 1.202, 0.096], 0.034, 0.032),
    cone([0.745, 1.202, 0.096], [0.79, 1.196, 0.122], 0.032, 0.027),
  ),
  roundBox([0.672, 1.224, -0.005], [0.036, 0.066, 0.066], 0.022),
);

export const gloves = (fine: boolean): Mesh => {
  const dense = surfaceOf(gloveField, { from: [0.61, 1.12, -0.12], to: [0.95, 1.32, 0.18] }, 0.0085);
  const left = mapUvs(thinned(dense, fine ? 460 : 130, { keep: 0.25, keepUvs: 0 }), ([x, , z], normal) => {
    const back = normal[1] > -0.1;
    return [(x - 0.62) / 0.64 + (back ? 0 : 0.5), 0.5 - z / 0.34];
  });
  return weighted(merge(left, place(left, { scale: [-1, 1, 1] })), gloveShares);
};
