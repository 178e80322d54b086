/*
 * Draws a mouth item as one picture that holds both the shut mouth and the opened one.
 */
import { featureOnSkin } from '../../figure/picture/face.ts';
import { type Mouth, mouth, openedMouth } from '../../figure/picture/mouth.ts';
import { placed } from '../../tools/pen/marks.ts';
import { paintedItem } from '../face/brushes.ts';
import { motifs } from './motifs.ts';
import { opened } from './opened.ts';

/** A plain mouth, a motif, or the one over the other. */
export type MouthLook = { plain?: Mouth; motif?: keyof typeof motifs };

export const mouthItem = ({ plain, motif }: MouthLook) => {
  // Motifs are drawn about 0,0 and moved to the mouth's place here; coming second, they cover the
  // plain mouth.
  const shut = (plain ? mouth(plain) : '') + (motif ? placed({ x: 256, y: 219 }, motifs[motif]) : '');
  // A motif's own lip colour wins over the plain mouth's. Without a motif, or without an entry for
  // it, `inside` stays undefined.
  const { lips = plain?.lips, inside } = (motif && opened[motif]) ?? {};
  return paintedItem('mouth', featureOnSkin('mouth', shut + openedMouth(lips, inside)));
};
