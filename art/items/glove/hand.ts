// The shapes of gloves: the figure's own hand, padded, with a cuff or as a mitten.
import type { Glove } from '../../figure/body/hand.ts';

export type Shape = Glove & {
  /** the pieces that every glove of this shape has */
  wear: string;
};

// biome-ignore format: a table
export const shapes = {
  bare: { puff: 0, wear: '' },
  thin: { puff: 0.003, cuff: { long: 0.04 }, wear: '' },
  long: { puff: 0.003, cuff: { long: 0.11, flare: 0.004 }, wear: '' },
  keeper: { puff: 0.009, cuff: { long: 0.07 }, wear: 'strap:2,3' },
  padded: { puff: 0.011, cuff: { long: 0.085, flare: 0.004 }, wear: 'strap:2,3 pads:2' },
  gauntlet: { puff: 0.007, cuff: { long: 0.11, flare: 0.028 }, wear: '' },
  puffy: { puff: 0.018, cuff: { long: 0.06 }, wear: '' },
  mitten: { puff: 0.011, mitten: true, cuff: { long: 0.07 }, wear: '' },
  mitt: { puff: 0.024, mitten: true, cuff: { long: 0.09, flare: 0.004 }, wear: '' },
} satisfies Record<string, Shape>;
