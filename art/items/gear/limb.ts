// What boots and gloves share: the left one is made, and the right one is its mirror image.
import { type Form, pair } from '../../figure/body/forms.ts';
import type { Vec3 } from '../../tools/mesh.ts';
import { moved, piecesOf, reshaped, type Wear } from '../head/wear.ts';
import { partsOf } from '../stuffs.ts';

export const onBothLimbs = (shares: Form['shares'], left: Wear) => reshaped(mesh => pair(mesh, shares), left);

export const partsOfWear = (name: string, ...wear: Wear[]) => partsOf(name, piecesOf(wear));

/** Sets what faces +z at a point, so that it faces along `out`. */
export const facing = (at: Vec3, [x, y, z]: Vec3, ...wear: Wear[]) =>
  moved(
    {
      at,
      turnDeg: [(-Math.atan2(y, Math.hypot(x, z)) * 180) / Math.PI, (Math.atan2(x, z) * 180) / Math.PI, 0],
    },
    wear,
  );

export const sized = (scale: number | Vec3, ...wear: Wear[]) => moved({ scale }, wear);
export const shifted = (at: Vec3, ...wear: Wear[]) => moved({ at }, wear);
export const spun = (turnDeg: Vec3, ...wear: Wear[]) => moved({ turnDeg }, wear);
