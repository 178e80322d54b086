// The face that each body has of its own, drawn in the 512 pixels of the face picture.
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
const blush = `
  <radialGradient id="blush"><stop offset="0" stop-color="#f5483f" stop-opacity=".34"/><stop offset="1" stop-color="#f5483f" stop-opacity="0"/></radialGradient>
  <ellipse cx="156" cy="210" rx="36" ry="24" fill="url(#blush)"/><ellipse cx="356" cy="210" rx="36" ry="24" fill="url(#blush)"/>`;

/** `ink` colours brows and lips. */
export const face = (kind: BodyKind, ink?: string) => {
  const [eye, lips] = [ownEyes[kind], ink ?? ownMouth[kind].lips];
  return (
    blush +
    eyes(ink ? { ...eye, brow: { ...eye.brow, colour: ink } } : eye) +
    mouth({ ...ownMouth[kind], lips }) +
    openedMouth(lips)
  );
};

const patches = { eyes: [140, 68, 232, 114], mouth: [194, 192, 124, 58] };

/** The picture of an eyes or mouth item: the drawing on a patch of default skin that hides the body's own. */
export const featureOnSkin = (feature: keyof typeof patches, drawing: string) => {
  const [x, y, width, height] = patches[feature];
  return svg(
    { width: 512, height: 512 },
    '<filter id="feather"><feGaussianBlur stdDeviation="1.200"/></filter>',
    `<rect x="${x}" y="${y}" width="${width}" height="${height}" rx="12" fill="${skinTone(0)}" filter="url(#feather)"/>`,
    drawing,
  );
};
