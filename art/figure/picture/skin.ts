import { toByte, toLinear } from '../../tools/colour.ts';
import type { Vec3 } from '../../tools/mesh.ts';

/** Factors on the default skin in linear light, one a tone; bare hands are tinted with the same ones. */
export const toneTints: Vec3[] = [
  [1, 1, 1],
  [1.01, 0.985, 0.72],
  [1.01, 0.9, 0.56],
  [0.3, 0.1, 0.07],
  [0.34, 0.64, 0.66],
  [0.52, 0.74, 0.96],
  [0.73, 1.12, 1.51],
  [0.47, 1.01, 1.43],
  [0.73, 0.98, 1],
];

/** The locker's first swatch. */
const defaultSkin: Vec3 = [0xdc, 0x89, 0x70];

export const skinTone = (tone: number): string => {
  const parts = defaultSkin.map((byte, part) => toByte(toLinear[byte] * toneTints[tone][part]));
  return `rgb(${parts.join()})`;
};
