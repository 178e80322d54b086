// The whole picture of a body: skin, face and kit under one soft light.
import { type Baked, shaded } from '../../tools/bake.ts';
import { pixelsOfSvg, svg, webpOfPixels } from '../../tools/picture.ts';
import { pictureSize } from '../body/layout.ts';
import type { BodyKind } from '../body/shape.ts';
import { face } from './face.ts';
import { clothOf, type Kit } from './kit.ts';

export const skinColour = '#ffb692';

const size = { width: pictureSize, height: pictureSize };

export const bodyPicture = async (kind: BodyKind, kit: Kit, shade: Baked): Promise<Uint8Array> => {
  const flat = await pixelsOfSvg(
    svg(
      size,
      `<rect width="512" height="1024" fill="${skinColour}"/>`,
      `<g transform="translate(0 512)">${face(kind)}</g>`,
      clothOf(kit),
    ),
  );
  return webpOfPixels(shaded(flat, pictureSize, shade), size, 92);
};
