import type { Box } from './framing.ts';

/** A box or window smaller than this can't show anything. */
export const leastPixels = 2;

/**
 * Where an element lies in the window. Measuring makes the browser lay out the page, so it is done only after a
 * change.
 */
export class AnchorBox {
  /** As last measured; null when it never had a size. */
  last: Box | null = null;
  private readonly anchor: HTMLElement;
  private readonly observer: ResizeObserver;
  private readonly listening = new AbortController();
  private stale = true;

  constructor(anchor: HTMLElement) {
    this.anchor = anchor;
    const changed = () => {
      this.stale = true;
    };
    const { signal } = this.listening;
    this.observer = new ResizeObserver(changed);
    this.observer.observe(anchor);
    // A screen slides in without changing its size.
    anchor.closest('.live-screen')?.addEventListener('animationend', changed, { signal });
    addEventListener('resize', changed, { signal });
  }

  /** null while the element can't be seen. */
  read(): Box | null {
    if (!this.anchor.isConnected || this.anchor.closest('[hidden]')) {
      this.stale = true;
      return null;
    }
    if (this.stale) {
      const { x, y, width, height } = this.anchor.getBoundingClientRect();
      if (Math.min(width, height) < leastPixels) return null;
      this.last = { x, y, width, height };
      this.stale = false;
    }
    return this.last;
  }

  dispose() {
    this.observer.disconnect();
    this.listening.abort();
  }
}
