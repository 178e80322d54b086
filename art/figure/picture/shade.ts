// Soft light painted into the body picture: darker in folds and under hems, warmer where the turf's green would shine up.
import { sharedWork } from '../../maker/shared-work.ts';
import { type Baked, bake } from '../../tools/bake.ts';
import { opennessAt } from '../../tools/field.ts';
import type { Mesh, Vec3 } from '../../tools/mesh.ts';
import { eyeLine } from '../body/head.ts';
import { type BodyKind, foldAt, wholeBody } from '../body/shape.ts';
import { step } from '../body/weights.ts';

export const bodyShade = sharedWork(import.meta, 'shade', (kind: BodyKind, meshes: Mesh[]): Baked => {
  const around = wholeBody(kind);
  return bake(512, meshes, (point, normal, u): Vec3 => {
    const open = opennessAt(around, point, normal, 0.15);
    // Eyes and mouth lie on plain skin: they are replaced by other ones.
    const onFace =
      step(0.1, 0.16, point[2]) *
      (1 - step(0.16, 0.21, Math.abs(point[0]))) *
      step(1.42, 1.46, point[1]) *
      (1 - step(0.16, 0.2, Math.abs(point[1] - eyeLine + 0.06)));
    const shade = (1 - open) * (1 - onFace);
    if (u > 0.5) {
      const isShirt = point[1] > 0.66 && Math.abs(point[0]) < 0.24;
      const fold = isShirt ? foldAt(Math.atan2(point[0] / 0.2, point[2] / 0.155), point[1]) : 0;
      const light = 1 - Math.max(0, 0.35 - fold) * 0.13 * (isShirt ? 1 : 0);
      return [light - shade * 0.55, light - shade * 0.6, light - shade * 0.52];
    }
    const below = Math.max(0, 0.1 - normal[1]);
    return [1 - shade * 0.4 + below * 0.1, 1 - shade * 0.62 - below * 0.08, 1 - shade * 0.6 + below * 0.06];
  });
});
