const knownRates = [24, 30, 48, 50, 60, 72, 75, 90, 96, 100, 120, 144, 165, 240];
const SNAP_WITHIN = 0.04;

const SHORTEST_GAP_MS = 3;
const LONGEST_GAP_MS = 50;
const GAPS_WANTED = 32;
const MIDDLE = { from: 8, to: 24 };

/** The usual display rate that is within 4 % of a measured one, or else the measured rate itself, rounded. */
export const snapToKnownRate = (measured: number) => {
  const distance = (rate: number) => Math.abs(measured - rate);
  const nearest = knownRates.reduce((best, rate) => (distance(rate) < distance(best) ? rate : best));
  return distance(nearest) <= SNAP_WITHIN * nearest ? nearest : Math.round(measured);
};

/** Finds out the display's refresh rate from the time between frames. */
export class RefreshMeter {
  hz: number | null = null;

  private last: number | null = null;
  private gaps: number[] = [];
  private pending: number | null = null;

  /** Returns true when the rate has changed. */
  sample(timeMs: number): boolean {
    const gap = this.last === null ? 0 : timeMs - this.last;
    this.last = timeMs;
    if (gap < SHORTEST_GAP_MS || gap > LONGEST_GAP_MS) return false;
    this.gaps.push(gap);
    if (this.gaps.length < GAPS_WANTED) return false;

    const middle = this.gaps.sort((a, b) => a - b).slice(MIDDLE.from, MIDDLE.to);
    this.gaps = [];
    return this.take(snapToKnownRate((1000 * middle.length) / middle.reduce((sum, each) => sum + each, 0)));
  }

  forgetLast() {
    this.last = null;
  }

  /**
   * On a busy phone frames come late, which looks like a slower display. So the rate never falls, and a
   * higher one must be measured twice.
   */
  private take(rate: number) {
    const sure = this.hz === null || (rate > this.hz && rate === this.pending);
    this.pending = this.hz !== null && rate > this.hz && !sure ? rate : null;
    if (sure) this.hz = rate;
    return sure;
  }
}
