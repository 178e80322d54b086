// How a kit is described in its row: three colours, and steps that use them.
import type { Palette } from '../row.ts';

export type KitLook = {
  colours: Palette;
  /**
   * Steps that paint the cloth, the later over the earlier: `stripes+ lapels:3,black shorts:2`. One `+` takes a print
   * on over sleeves and cut cloth, two over shorts and socks as well.
   */
  paint: string;
  /** Pieces in 3D: `sleeves:print belt:brown,gold`. */
  wear?: string;
  /** The body that the pieces are cut for; those for a boy fit both. */
  cut?: 'girl';
};
