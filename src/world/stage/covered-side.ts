import { AnchorBox } from './anchor-box.ts';
import type { Size } from './framing.ts';

/** The page is still sliding in until its place has been the same for this long. */
const settledSeconds = 0.5;

/**
 * Finds where the visible part of the canvas ends. On weak phones a stage page hides all that lies behind and round
 * its panel with a sheet, marked `data-opaque`, which reaches to the right edge of the window.
 */
export class CoveredSide {
  private sheet: HTMLElement | null = null;
  private box: AnchorBox | null = null;
  private last: AnchorBox['last'] = null;
  private still = 0;

  /** Looks for the sheet of the page that `anchor` belongs to. */
  open(anchor: HTMLElement) {
    this.close();
    this.sheet = anchor.closest('.live-screen')?.querySelector<HTMLElement>('[data-opaque]') ?? null;
    if (this.sheet) this.box = new AnchorBox(this.sheet);
  }

  /** The pixels from the left that can be seen; null when that is the whole width. */
  seenWidth(dt: number, { width, height }: Size): number | null {
    const box = this.sheet?.getClientRects().length ? this.box!.read() : null;
    this.still = box === this.last ? this.still + dt : 0;
    this.last = box;
    if (!box || this.still < settledSeconds) return null;
    const reachesEdges = box.y <= 0 && box.x + box.width >= width && box.y + box.height >= height;
    return reachesEdges && box.x > 0 ? Math.ceil(box.x) + 1 : null;
  }

  close() {
    this.box?.dispose();
    this.sheet = this.box = this.last = null;
  }
}
