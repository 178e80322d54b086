import { createSignal } from '../base/signal.ts';
import type { GraphicsTier } from '../device/tier.ts';

export type Detail = {
  graphics: GraphicsTier;
  /** undefined where the browser doesn't say. */
  memoryGb: number | undefined;
  inMatch: boolean;
};

/** Told after each change of the settings, before the next frame, with how finely things are to be drawn. */
export const detailApplied = createSignal<[Detail]>();

/**
 * Told when the GPU has lost everything, or when the graphics setting has changed. Whoever keeps something on the
 * GPU makes it anew.
 */
export const graphicsLost = createSignal();
