// Where each part of the figure lies in the body picture of 1024 by 1024 pixels; rows count from the top.
import type { Vec2 } from '../../tools/mesh.ts';

export const pictureSize = 1024;
export const px = (x: number, y: number): Vec2 => [x / pictureSize, y / pictureSize];

export const cloth = {
  /** The shirt lies unfolded: its back upside down at the top, the shoulders in the middle, its front upright below. */
  middle: 768,
  shoulderRow: 470,
  backHemRow: 6,
  frontHemRow: 800,
  sleeve: { L: [516, 806, 232, 70], R: [752, 806, 232, 70] },
  collar: [990, 806, 30, 70],
  socks: [516, 886, 252, 134],
  shorts: [778, 886, 242, 134],
} as const;

/** Where the outer side of a leg lies across the area of the shorts. */
export const shortsSide = 0.355;

export const skin = {
  arm: [8, 8, 240, 240],
  leg: [264, 8, 240, 240],
  neck: [8, 264, 240, 110],
  plain: [264, 264, 240, 240],
} as const;

/** The middle of the painted mouth in the face picture, and of the two others, below everything that is on the head. */
export const mouthRow = 219;
export const openMouthRow = 419;
export const gaspColumn = 400;

export type Area = readonly [x: number, y: number, width: number, height: number];

/** In the same place a skin can give the colour of brows and lips: src/items/paint/face-features.ts reads it. */
export const inkSwatch: Area = [8, 472, 40, 32];

export const inArea = ([x, y, width, height]: Area, u: number, v: number): Vec2 =>
  px(x + u * width, y + v * height);
