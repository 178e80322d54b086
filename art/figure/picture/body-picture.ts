// The whole picture of a body: skin, face and kit under one soft light.
import { type Baked, shaded, toByte, toLinear } from '../../tools/bake.ts';
import type { Vec3 } from '../../tools/mesh.ts';
import { pixelsOfSvg, svg, webpOfPixels } from '../../tools/picture.ts';
import { pictureSize } from '../body/layout.ts';
import type { BodyKind } from '../body/shape.ts';
import { face } from './face.ts';
import { clothOf, type Kit } from './kit.ts';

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

const defaultSkin: Vec3 = [255, 190, 156];

export const skinTone = (tone: number): string => {
  const parts = defaultSkin.map((byte, part) => toByte(toLinear[byte] * toneTints[tone][part]));
  return `rgb(${parts.join()})`;
};

const size = { width: pictureSize, height: pictureSize };

/** Skin everywhere, what is worn over it, the face, and the soft light over all. */
const paintedPixels = async (worn: string, drawnFace: string, shade: Baked, tone = 0) => {
  const flat = await pixelsOfSvg(
    svg(
      size,
      `<rect width="512" height="1024" fill="${skinTone(tone)}"/>`,
      `<g transform="translate(0 512)">${drawnFace}</g>`,
      worn,
    ),
  );
  return shaded(flat, pictureSize, shade);
};

export const paintedBody = async (worn: string, drawnFace: string, shade: Baked, tone = 0) =>
  webpOfPixels(await paintedPixels(worn, drawnFace, shade, tone), size, 90);

export const bodyPicture = (kind: BodyKind, kit: Kit, shade: Baked, tone = 0) =>
  paintedBody(clothOf(kit), face(kind), shade, tone);

/** The half of the picture that a kit covers, for a kit that is put on. */
export const kitPicture = async (kind: BodyKind, kit: Kit, shade: Baked) => {
  const whole = await paintedPixels(clothOf(kit), face(kind), shade);
  const half = pictureSize / 2;
  const cloth = new Uint8Array(half * pictureSize * 4);
  for (let row = 0; row < pictureSize; row++) {
    const start = (row * pictureSize + half) * 4;
    cloth.set(whole.subarray(start, start + half * 4), row * half * 4);
  }
  return webpOfPixels(cloth, { width: half, height: pictureSize }, 90);
};
