// What boots and gloves share: the left one is made, and the right one is its mirror image.
import type { Form } from '../../figure/body/forms.ts';
import { weighted } from '../../figure/body/weights.ts';
import { type Mesh, merge, place, type Vec3 } from '../../tools/mesh.ts';
import { partsOf } from '../materials.ts';
import { moved, piecesOf, reshaped, type Wear } from '../wear.ts';

/** Nearer to the middle than this (metres), a point might get the weights of the other side's limb. */
const ownSide = 0.07;

/**
 * The left piece, or with `sign` -1 its mirror image, on the bones of its own limb. A wide boot reaches over the
 * figure's middle, and that part of it must not move with the other foot.
 */
export const onLimb = (left: Mesh, shares: Form['shares'], sign = 1): Mesh =>
  weighted(place(left, { scale: [sign, 1, 1] }), ([x, y, z]) =>
    shares([sign * Math.max(ownSide, sign * x), y, z]),
  );

export const bothLimbs = (left: Mesh, shares: Form['shares']): Mesh =>
  merge(onLimb(left, shares), onLimb(left, shares, -1));

export const onBothLimbs = (shares: Form['shares'], left: Wear) =>
  reshaped(mesh => bothLimbs(mesh, shares), left);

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
