// The whole picture of a body: skin, face and kit. It is painted flat, since the body carries its own shade.
import { placed, rect } from '../../tools/pen/marks.ts';
import { svg, webpOfSvg } from '../../tools/picture.ts';
import type { BodyKind } from '../body/forms.ts';
import { pictureSize } from '../body/layout.ts';
import { face } from './face.ts';
import { clothOf, type Kit } from './own-kits.ts';
import { skinTone } from './skin.ts';

/** Skin everywhere, the face, and what is worn over it. */
export const paintedBody = (worn: string, drawnFace: string, tone = 0) =>
  webpOfSvg(
    svg(
      { width: pictureSize, height: pictureSize },
      rect(skinTone(tone), 0, 0, 512, 1024),
      placed({ y: 512 }, drawnFace),
      worn,
    ),
    94,
  );

export const bodyPicture = (kind: BodyKind, kit: Kit, tone = 0) =>
  paintedBody(clothOf(kit), face(kind), tone);
