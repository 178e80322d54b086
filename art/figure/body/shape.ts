// The soft shapes under the figure's surface, in the bind pose, and how the two bodies differ.
import { blend, bothSides, carve, cone, ellipsoid, type Field } from '../../tools/field.ts';

/**
 * Describes the body as fields, functions of a point that are negative inside a form, zero on its
 * surface and positive outside. Tables of oval rings become torso and shorts through the loft,
 * rounded limbs are blended on, and the head is built from ellipsoids. The body kind changes only
 * the torso rings; wholeBody then joins shirt, shorts, head and simple limbs into one field for
 * shading.
 */
export type BodyKind = 'boy' | 'girl' | 'market';

type Ring = readonly [y: number, halfWidth: number, halfDepth: number, ahead: number];

/** Height by height through oval rings. */
const loft =
  (rings: readonly Ring[], square = 2.35): Field =>
  (x, y, z) => {
    const [, a, b, c] = ringAt(rings, y);
    // An exponent of 2 would give a plain ellipse; 2.35 makes the section slightly boxier. The
    // result is 1 on the ring itself.
    const far = (Math.abs(x / a) ** square + Math.abs((z - c) / b) ** square) ** (1 / square);
    // Multiplying by the smaller half axis turns the ratio into rough metres. With half axes 0.212
    // and 0.172, a point 0.1 outside gives 0.1 along the depth but about 0.081 along the width.
    return (far - 1) * Math.min(a, b);
  };

const ringAt = (rings: readonly Ring[], y: number): Ring => {
  let index = 0;
  // Rings must be listed from low to high. Stopping at the last but one keeps the upper neighbour
  // within the table.
  while (index < rings.length - 2 && rings[index + 1][0] < y) index++;
  const [from, to] = [rings[index], rings[index + 1]];
  // Clamped, so beyond its first and last ring a loft runs on as a column of that ring and has no
  // closed end.
  const t = Math.min(1, Math.max(0, (y - from[0]) / (to[0] - from[0])));
  // Half smooth, half linear: the slope eases at each ring but never drops to zero, which would
  // show as steps. A quarter of the way up gives about 0.203.
  const s = t * t * (3 - 2 * t) * 0.5 + t * 0.5;
  return [y, ...[1, 2, 3].map(part => from[part] + (to[part] - from[part]) * s)] as unknown as Ring;
};

const torsos: Record<BodyKind, readonly Ring[]> = {
  boy: [
    [0.64, 0.212, 0.172, 0.004],
    [0.72, 0.207, 0.168, 0.006],
    [0.82, 0.196, 0.158, 0.006],
    [0.93, 0.195, 0.153, 0.002],
    [1.05, 0.208, 0.155, -0.004],
    [1.15, 0.21, 0.147, -0.01],
    [1.23, 0.185, 0.13, -0.012],
    [1.3, 0.13, 0.112, -0.012],
    [1.36, 0.095, 0.098, -0.012],
  ],
  girl: [
    [0.64, 0.212, 0.17, 0.004],
    [0.72, 0.2, 0.16, 0.004],
    [0.82, 0.176, 0.143, 0.004],
    [0.93, 0.172, 0.138, 0.004],
    [1.05, 0.185, 0.146, 0.004],
    [1.15, 0.188, 0.138, -0.004],
    [1.23, 0.168, 0.122, -0.012],
    [1.3, 0.122, 0.106, -0.012],
    [1.36, 0.092, 0.094, -0.012],
  ],
  // A man who likes his lunch.
  market: [
    [0.64, 0.222, 0.19, 0.016],
    [0.72, 0.226, 0.198, 0.022],
    [0.82, 0.225, 0.196, 0.026],
    [0.93, 0.217, 0.182, 0.018],
    [1.05, 0.212, 0.164, 0.002],
    [1.15, 0.206, 0.148, -0.008],
    [1.23, 0.182, 0.13, -0.012],
    [1.3, 0.13, 0.112, -0.012],
    [1.36, 0.095, 0.098, -0.012],
  ],
};

export const shirtField = (kind: BodyKind): Field =>
  blend(
    0.07,
    loft(torsos[kind]),
    bothSides(cone([0.14, 1.215, -0.006], [0.47, 1.222, -0.004], 0.097, 0.088)),
  );

export const shortsField = (): Field =>
  blend(
    0.05,
    loft([
      [0.5, 0.16, 0.12, 0],
      [0.58, 0.185, 0.145, 0],
      [0.66, 0.182, 0.143, 0.002],
      [0.72, 0.168, 0.132, 0.004],
      [0.8, 0.15, 0.12, 0.004],
    ]),
    bothSides(cone([0.1, 0.66, 0], [0.122, 0.48, 0.002], 0.105, 0.11)),
  );

/** How far the shirt's soft folds stand out at an angle round the body, from -1 to 1; they die out upward. */
export const foldAt = (angle: number, y: number) =>
  (0.6 * Math.cos(angle * 6 + 0.7) + 0.4 * Math.cos(angle * 9 + 2.1)) *
  Math.max(0, Math.min(1, (1.0 - y) / 0.3));

export const headField: Field = (() => {
  const skull = blend(
    0.09,
    ellipsoid([0, 1.705, -0.012], [0.272, 0.262, 0.262]),
    ellipsoid([0, 1.56, 0.022], [0.228, 0.162, 0.208]),
    ellipsoid([0, 1.465, 0.09], [0.085, 0.062, 0.085]),
  );
  const nose = ellipsoid([0, 1.568, 0.238], [0.038, 0.031, 0.036]);
  const ears = bothSides(ellipsoid([0.272, 1.6, -0.02], [0.036, 0.064, 0.046]));
  const hollow = bothSides(ellipsoid([0.314, 1.602, 0.004], [0.02, 0.04, 0.028]));
  // The hollows are carved last, since blending the ears in afterwards would fill them again.
  return carve(0.014, blend(0.022, blend(0.045, skull, nose), ears), hollow);
})();

/** Everything that can shade the skin and the cloth, in the bind pose. */
export const wholeBody = (kind: BodyKind): Field => {
  const parts = [
    shirtField(kind),
    shortsField(),
    headField,
    bothSides(cone([0.118, 0.56, 0], [0.12, 0.12, -0.01], 0.084, 0.06)),
    bothSides(cone([0.3, 1.224, -0.005], [0.7, 1.224, -0.005], 0.057, 0.05)),
    bothSides(cone([0.12, 0.322, 0], [0.12, 0.318, 0], 0.086)),
    bothSides(cone([0.12, 0.07, -0.03], [0.122, 0.06, 0.13], 0.07)),
    cone([0, 1.25, -0.014], [0, 1.45, -0.014], 0.09),
  ];
  // A plain minimum, without blending, capped at 1 far from the body.
  return (x, y, z) => parts.reduce((least, part) => Math.min(least, part(x, y, z)), 1);
};
