import type { BodyPictures } from './body/body.ts';
import type { BodyKind } from './body/forms.ts';
import { bootPicture, hairPicture, ownBootColours, ownHairColours } from './picture/parts.ts';

/** All pictures of a body that wears nothing but what is painted on it. */
export const ownPictures = async (kind: BodyKind, body: Promise<Uint8Array>): Promise<BodyPictures> => ({
  body: { name: 'body', bytes: await body },
  hair: await hairPicture(ownHairColours[kind]),
  boot: await bootPicture(ownBootColours[kind === 'market' ? 'market' : 'player']),
});
