// The face that each body has of its own, drawn in the 512 pixels of the face picture.
import { outwards } from '../../tools/pen/blends.ts';
import { oval, rect } from '../../tools/pen/marks.ts';
import { blurred } from '../../tools/pen/soft.ts';
import { svg } from '../../tools/picture.ts';
import type { BodyKind } from '../body/forms.ts';
import { type Eye, eyes } from './eyes.ts';
import { type Mouth, mouth, openedMouth } from './mouth.ts';
import { skinTone } from './skin.ts';

export const ownEyes: Record<BodyKind, Eye> = {
  boy: { iris: ['#3d1c0c', '#c47a2c'], brow: { colour: '#34180c' } },
  girl: {
    iris: ['#0e4a3a', '#5fd08a'],
    lashes: true,
    lid: 0.17,
    brow: { colour: '#4a220c', thick: 6, lift: 2 },
  },
  market: {
    iris: ['#2b3550', '#7392b8'],
    size: 0.9,
    lid: 0.3,
    squint: 0.2,
    brow: { colour: '#4a4548', thick: 15 },
  },
};

export const ownMouth: Record<BodyKind, Mouth> = {
  boy: {},
  girl: { wide: 31, smile: 12, skew: 3, lips: '#d4605c' },
  market: { wide: 26, smile: 12, skew: 0 },
};

/** Beside the erased areas, where the skin need not be plain. */
const blush =
  outwards('blush', { 0: ['#f5483f', 0.34], 1: ['#f5483f', 0] }) +
  oval('url(#blush)', 156, 210, 36, 24) +
  oval('url(#blush)', 356, 210, 36, 24);

/** `ink` colours brows and lips. */
export const face = (kind: BodyKind, ink?: string) => {
  const [eye, lips] = [ownEyes[kind], ink ?? ownMouth[kind].lips];
  return (
    blush +
    eyes(ink ? { ...eye, brow: { ...eye.brow, colour: ink } } : eye) +
    mouth({ ...ownMouth[kind], lips, ...(ink && { shine: '#fff' }) }) +
    openedMouth(lips)
  );
};

const patches = { eyes: [140, 68, 232, 114], mouth: [194, 192, 124, 58] };

/** The picture of an eyes or mouth item: the drawing on a patch of default skin that hides the body's own. */
export const featureOnSkin = (feature: keyof typeof patches, drawing: string) => {
  const [x, y, width, height] = patches[feature];
  return svg(
    { width: 512, height: 512 },
    blurred(1.2, rect(skinTone(0), x, y, width, height, { round: 12 })),
    drawing,
  );
};
