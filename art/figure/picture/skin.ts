/*
 * Multiplies the default skin by one row of tints, channel by channel in linear light, and returns
 * a CSS colour for the painters.
 */
import { skinTints } from '../../../src/items/body/skin-tints.ts';
import { toByte, toLinear } from '../../tools/colour.ts';
import type { Vec3 } from '../../tools/mesh.ts';

/** The locker's first swatch. */
const defaultSkin: Vec3 = [0xdc, 0x89, 0x70];

export const skinTone = (tone: number): string => {
  const parts = defaultSkin.map((byte, part) => toByte(toLinear[byte] * skinTints[tone][part]));
  return `rgb(${parts.join()})`;
};
