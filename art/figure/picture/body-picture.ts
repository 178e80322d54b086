// The whole picture of a body: skin, face and kit.
import { svg, webpOfSvg } from '../../tools/picture.ts';
import { pictureSize } from '../body/layout.ts';
import type { BodyKind } from '../body/shape.ts';
import { face } from './face.ts';
import { clothOf, type Kit } from './kit.ts';

export const skinColour = '#f0b08c';

export const bodyPicture = (kind: BodyKind, kit: Kit): Promise<Uint8Array> =>
  webpOfSvg(
    svg(
      { width: pictureSize, height: pictureSize },
      `<rect width="512" height="1024" fill="${skinColour}"/>`,
      `<g transform="translate(0 512)">${face(kind)}</g>`,
      clothOf(kit),
    ),
    92,
  );
