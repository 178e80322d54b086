// Two mouths that are modelled: one wide open, one round. They lie hidden under the painted mouth, until a bone of the
// face moves one of them out in front of it.
import { radians } from '../../../src/base/numbers.ts';
import { type Mesh, merge, type Vec2, type Vec3 } from '../../tools/mesh.ts';
import { sheet, spaced, straight } from '../../tools/sheet.ts';
import { shutAway } from '../face-bones.ts';
import { headAt, outOfHead, spotOfPixel } from './head.ts';
import { gaspColumn, mouthRow, openMouthRow, px } from './layout.ts';

/**
 * In the pixels of the face picture, round the painted mouth's middle; degrees from its left corner over the upper lip.
 */
export const openOutline = (degrees: number): Vec2 => {
  const [across, up] = [Math.cos(radians(degrees)), Math.sin(radians(degrees))];
  return [across * 41, up > 0 ? -3 - 12 * across ** 2 - 5 * up ** 0.5 : -15 + 48 * (-up) ** 0.8];
};

/** From the middle outward: how far it is to the lips, and metres off the skin. */
const rows: Record<'fine' | 'coarse', Vec2[]> = {
  fine: [[0, 0.0085], [0.6, 0.0075], [1, 0.005], [1.02, -0.006]],
  coarse: [[0, 0.011], [1.05, 0.003]],
}; // biome-ignore format: a table

const pointsOf = ({ positions }: Mesh) =>
  Array.from(
    { length: positions.length / 3 },
    (_, vertex) => positions.slice(vertex * 3, vertex * 3 + 3) as Vec3,
  );

/** `placed` gives pixels round the painted mouth's middle, and metres off the skin. */
const inSkin = (
  mouth: 'open' | 'gasp',
  us: number[],
  rows: number,
  placed: (degrees: number, row: number) => Vec3,
  pixelOf: (x: number, y: number) => Vec2,
): Mesh => {
  const out = sheet({
    us,
    vs: spaced(0, rows - 1, rows - 1),
    at: (degrees, row) => {
      const [x, y, lift] = placed(degrees, row);
      return headAt(...spotOfPixel(256 + x, mouthRow + y), lift);
    },
    uv: (degrees, row) => {
      const [x, y] = placed(degrees, row);
      const [column, pixelRow] = pixelOf(x, y);
      return px(column, 512 + pixelRow);
    },
  });
  return {
    ...out,
    normals: pointsOf(out).flatMap(outOfHead),
    positions: pointsOf(out).flatMap(point => shutAway(mouth, point)),
  };
};

export const openMouth = (fine: boolean): Mesh => {
  const section = rows[fine ? 'fine' : 'coarse'];
  return inSkin(
    'open',
    fine ? spaced(0, 360, 20) : [0, 40, 90, 140, 180, 205, 235, 270, 305, 335, 360],
    section.length,
    (degrees, row) => {
      const [far, lift] = straight(section, row);
      const [x, y] = openOutline(degrees);
      return [x * far, 8 + (y - 8) * far, lift];
    },
    (x, y) => [256 + x, openMouthRow + y],
  );
};

/** The round mouth, with a ring of skin that hides the corners of the painted one. */
export const gaspingMouth = (fine: boolean): Mesh => {
  const us = spaced(0, 360, fine ? 16 : 8);
  const placed =
    (section: Vec3[]) =>
    (degrees: number, row: number): Vec3 => {
      const [wide, high, lift] = straight(section, row);
      return [Math.cos(radians(degrees)) * wide, 7 - Math.sin(radians(degrees)) * high, lift];
    };
  const hole: Vec3[] = [[0, 0, 0.006], [19, 23, 0.007]]; // biome-ignore format: a table
  const lips: Vec3[] = [[19, 23, 0.007], [30, 29, 0.006], [48, 34, -0.004]]; // biome-ignore format: a table
  const skin: Vec3[] = fine ? lips : [lips[0], [52, 34, 0.003]];
  return merge(
    inSkin('gasp', us, 2, placed(hole), (x, y) => [gaspColumn + x, openMouthRow + y]),
    // The skin's paint comes from the plain strip under the mouth.
    inSkin('gasp', us, skin.length, placed(skin), x => [256 + x, mouthRow + 35]),
  );
};
