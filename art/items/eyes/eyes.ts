import { type Eye, eyes } from '../../figure/picture/eyes.ts';
import { featureOnSkin } from '../../figure/picture/face.ts';
import { placed } from '../../tools/pen/marks.ts';
import { paintedItem } from '../face/brushes.ts';
import { type Motif, motifs } from './motifs.ts';

type MotifName = keyof typeof motifs;

/** `other` is how the eye on the right of the picture differs. Some motifs are a whole eye and need no more. */
export type EyesLook = (Eye & { other?: Partial<Eye>; motif?: MotifName }) | { motif: MotifName };

const onEach = (draw: (side: number) => string) =>
  [-1, 1].map(side => placed({ x: 256 + side * 55, y: 141, scale: [side, 1] }, draw(side))).join('');

export const eyesItem = (look: EyesLook) => {
  const { pupil, under = '', over = '', instead = () => '' }: Motif = look.motif ? motifs[look.motif] : {};
  const pair = 'iris' in look ? eyes({ ...look, pupil }, { ...look, pupil, ...look.other }) : onEach(instead);
  return paintedItem('eyes', featureOnSkin('eyes', onEach(() => under) + pair + onEach(() => over)));
};
