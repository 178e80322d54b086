// A hat is made level on y = 0, where the head is 0.27 in radius; the head's top is 0.21 above that.
import { radians } from '../../../src/base/numbers.ts';
import { type Hairline, hairlines } from '../../figure/body/hair.ts';
import type { Vec2 } from '../../tools/mesh.ts';
import { smoothFromTop, turnedFromTop } from '../../tools/solids/round.ts';
import { brim } from '../head/brim.ts';
import { moved, type Wear } from '../wear.ts';
import { underHat } from './strands.ts';

/** Puts it on, pushed a little back. */
export const donned = (...wear: Wear[]) =>
  moved({ turnDeg: [-13, 0, 0] }, moved({ at: [0, 0.085, 0] }, wear));

export const hatOn = (hair: string, ...wear: Wear[]): Wear => [underHat(hair), donned(wear)];

export const roundCrown = (high = 0.24, radius = 0.282) =>
  smoothFromTop([[0, high], [radius * 0.52, high * 0.89], [radius * 0.88, high * 0.52], [radius, 0]]); // biome-ignore format: a table

export const hatBand = (from: number, to: number, radius = 0.288, above = radius) =>
  turnedFromTop([[above - 0.02, to], [above, to], [radius, from], [radius - 0.03, from]]); // biome-ignore format: a table

/** A thick soft edge: fur, a turned-up cuff. */
export const cuff = (high = 0.09, radius = 0.315) =>
  turnedFromTop([[0.25, high], [radius - 0.018, high], [radius, high * 0.7], [radius, high * 0.2], [radius - 0.018, -0.015], [0.24, -0.015]], { creaseDeg: 180 }); // biome-ignore format: a table

export const sine = (turnDeg: number) => Math.sin(radians(turnDeg));
export const cosine = (turnDeg: number) => Math.cos(radians(turnDeg));

/** The shade over the eyes. */
export const peak = (reach = 0.2, droop = 0.03) =>
  brim({
    turns: [-72, 72],
    columns: 10,
    reach: turn => 0.275 + reach * Math.max(0, cosine(turn * 1.25)) ** 0.6,
    rise: (turn, out) =>
      0.008 - out * (droop * cosine(turn) + 0.04 * Math.abs(sine(turn * 2.5)) * Math.abs(sine(turn))),
  });

/** Over the ears and down to the nape. */
export const flaps: Hairline = [[0, 27], [45, 24], [58, 10], [68, -34], [92, -44], [120, -38], [180, -44]]; // biome-ignore format: a table
export const browLine = hairlines.hat;

export const tapered = (high: number, top: number, foot = 0.282): Vec2[] => [[0, high], [top - 0.02, high], [top, high - 0.02], [foot, 0]]; // biome-ignore format: a table
