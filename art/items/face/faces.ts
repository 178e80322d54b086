/*
 * Turns a look into a face item: the named paint draws with the look's colours, the drawing is
 * centred on the nose and becomes the face layer, and near picks a closer studio view.
 */
import type { Palette } from '../row.ts';
import type { Sitting } from '../studio/sittings.ts';
import { aboutTheNose, black, paintedItem, white } from './brushes.ts';
import { marks, type Paint } from './marks.ts';
import { masks } from './masks.ts';

/** A small mark would be lost in a picture of the whole face. */
const closeUps = {
  cheek: { yaw: -30, closeUp: { at: [-0.135, 1.52, 0.18], across: 0.24 } },
  eye: { yaw: -16, closeUp: { at: [-0.1, 1.61, 0.2], across: 0.34 } },
  cheeks: { closeUp: { at: [0, 1.55, 0.2], across: 0.44 } },
} satisfies Record<string, Partial<Sitting>>;

/**
 * Masks are spread last, so a name in both lists would mean the mask.
 */
const paints = { ...marks, ...masks } satisfies Record<string, Paint>;

export type FaceLook = { paint: keyof typeof paints; colours?: Palette; near?: keyof typeof closeUps };

/**
 * Without near the sitting is undefined. The default colours repeat black, so a paint that sets
 * its first colour against its third needs colours of its own.
 */
export const faceItem = async ({ paint, near, colours = [black, white, black] }: FaceLook) => ({
  ...(await paintedItem('face', aboutTheNose(paints[paint](colours)))),
  sitting: near && closeUps[near],
});
