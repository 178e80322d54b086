// Small pictures of hair, gloves and boots: another shape than the body picture, so that no kit is painted onto them.
import type { Picture } from '../../tools/gltf.ts';
import { downwards } from '../../tools/pen/blends.ts';
import { disc, faint, filtered, path, rect, times } from '../../tools/pen/marks.ts';
import { type Size, svg, webpOfSvg } from '../../tools/picture.ts';
import { bootPixel, bootSheet, bootSwatches } from '../body/boot.ts';
import type { BodyKind } from '../body/forms.ts';
import { handPixel, handSheet } from '../body/hand.ts';

const picture = async (name: string, size: Size, ...content: string[]): Promise<Picture> => ({
  name,
  bytes: await webpOfSvg(svg(size, ...content), 92),
});

/** `low` is the colour at the nape and of the ends that hang below it. */
export type HairColours = { main: string; low: string; shine: string; tie?: string };

export const ownHairColours: Record<BodyKind, HairColours> = {
  boy: { main: '#6a3012', low: '#4e200c', shine: '#b8682c' },
  girl: { main: '#d98f22', low: '#b2621a', shine: '#ffd877', tie: '#19c2b0' },
  market: { main: '#6f6a6e', low: '#4d484d', shine: '#b4b0b4' },
};

/** From the crown down; the cap lies in the left half, every lock in the right one. */
export const hairPicture = ({ main, low, shine, tie = low }: HairColours) => {
  const strand = (x: number, long: number) =>
    path(shine, `M${x} ${46 - long} Q${x + 3} 46 ${x} ${46 + long} Q${x - 3} 46 ${x} ${46 - long}z`);
  const onCap = times(21, k => strand(3 + k * 6.1, 13 + ((k * 7) % 5)));
  const onLock = times(5, k => strand(174 + k * 9, 17 - (k % 2) * 4));
  return picture(
    'hair',
    { width: 256, height: 128 },
    downwards('down', { 0.35: main, 0.9: low }),
    downwards('band', {
      0.04: [shine, 0.08],
      0.22: [shine, 0.3],
      0.35: [shine, 0.72],
      0.47: [shine, 0.28],
      0.62: [shine, 0],
    }),
    '<filter id="soft"><feGaussianBlur stdDeviation="1.3 3"/></filter>',
    rect('url(#down)', 0, 0, 256, 128),
    rect('url(#band)', 0, 0, 256, 128),
    faint(0.45, filtered('soft', onCap, onLock)),
    rect(tie, 0, 118, 128, 10),
  );
};

export type GloveColours = { back: string; palm: string; cuff: string; trim: string };

/** `more` is drawn over it, in the pixels of `handPixel`. */
export const glovePicture = ({ back, palm, cuff, trim }: GloveColours, more = '') => {
  const [wrist] = handPixel(0.724, 0);
  const band = (x: number) => rect(cuff, x, 0, wrist, 256) + rect(trim, x + wrist - 26, 0, 12, 256);
  return picture(
    'glove',
    handSheet,
    rect(back, 0, 0, 256, 256),
    rect(palm, 256, 0, 256, 256),
    band(0),
    band(256),
    more,
  );
};

export type BootColours = { upper: string; sole: string; trim: string; laces: string; studs: string };

export const ownBootColours: Record<'player' | 'market', BootColours> = {
  player: { upper: '#1f2740', sole: '#f4f6fb', trim: '#ffc928', laces: '#ffffff', studs: '#ffc928' },
  market: { upper: '#6b3a1c', sole: '#2c1a10', trim: '#6b3a1c', laces: '#2c1a10', studs: '#2c1a10' },
};

const onBoot = (...points: [z: number, y: number][]) =>
  points.map(([z, y]) => bootPixel(z, y).join(' ')).join(' ');

/** A cap on the heel that runs out along the sole, and a spot on the side. */
const bootTrim = (colour: string) => {
  const [x, y] = bootPixel(0, 0.088);
  const heel = onBoot([-0.13, 0.112], [-0.085, 0.108]);
  const alongSole = onBoot([-0.055, 0.1], [-0.06, 0.058], [0, 0.054]);
  const toe = onBoot([0.16, 0.036], [-0.13, 0.03]);
  return path(colour, `M${heel} C${alongSole} L${toe}z`) + disc(colour, x, y, 21);
};

/** `more` is drawn on the upper in place of the usual trim, in the pixels of `bootPixel`. */
export const bootPicture = (colours: BootColours, more = bootTrim(colours.trim)) =>
  picture(
    'boot',
    bootSheet,
    rect(colours.upper, 0, 0, 512, 256),
    more,
    path(
      colours.sole,
      `M${onBoot([-0.13, 0.036], [0.06, 0.038], [0.15, 0.041], [0.27, 0.046])} H512 V256 H0z`,
    ),
    ...(['laces', 'studs'] as const).map(name => {
      const [x, y, width, height] = bootSwatches[name];
      return rect(colours[name], x, y, width, height);
    }),
  );
