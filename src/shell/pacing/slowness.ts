const WINDOW_MS = 1000;
const GRACE_WINDOWS = 2;
const BAD_WINDOWS = 3;

/** Counts frames second by second. After three slow seconds in a row the device counts as slow. */
class FrameWindows {
  private readonly stallMs: number;
  private start: number | null = null;
  private lastDraw = 0;
  private drawn = 0;
  private stalled = false;
  private bad = 0;
  private grace = GRACE_WINDOWS;

  constructor(stallMs: number) {
    this.stallMs = stallMs;
  }

  /** Starts again after a change. The first seconds after it aren't counted. */
  restart(clearBad: boolean) {
    this.start = null;
    this.grace = GRACE_WINDOWS;
    if (clearBad) this.bad = 0;
  }

  /** Returns the time since the last frame, or null for the first frame of a second. */
  add(timeMs: number): number | null {
    if (this.start === null) {
      this.begin(timeMs);
      return null;
    }
    const gap = timeMs - this.lastDraw;
    this.lastDraw = timeMs;
    if (gap > this.stallMs) this.stalled = true;
    this.drawn += 1;
    return gap;
  }

  /** Ends a second that is over. Returns true if it was the third slow one in a row. */
  judge(timeMs: number, isBad: (fps: number) => boolean): boolean {
    const span = timeMs - (this.start ?? timeMs);
    if (span < WINDOW_MS) return false;
    const bad = isBad((this.drawn * 1000) / span);
    // A single long wait comes from loading, not from a slow device. Such a second is left out.
    if (this.grace > 0) this.grace -= 1;
    else if (!this.stalled) this.bad = bad ? this.bad + 1 : 0;
    this.begin(timeMs);
    if (this.bad < BAD_WINDOWS) return false;
    this.bad = 0;
    this.grace = GRACE_WINDOWS;
    return true;
  }

  private begin(timeMs: number) {
    this.start = timeMs;
    this.lastDraw = timeMs;
    this.drawn = 0;
    this.stalled = false;
  }
}

const scales = [1, 0.85, 0.72, 0.65];

/** Lowers the resolution step by step while the game is slow. */
export class ResolutionScaler {
  private readonly windows = new FrameWindows(500);
  private step = 0;

  get scale() {
    return scales[this.step]!;
  }

  /** Goes back to the full resolution. Returns true if it was lowered. */
  reset() {
    const lowered = this.step !== 0;
    this.step = 0;
    this.restart(true);
    return lowered;
  }

  restart(clearBad = false) {
    this.windows.restart(clearBad);
  }

  /** Returns true when the resolution has just been lowered. */
  drew(timeMs: number, expectedFps: number) {
    if (this.step === scales.length - 1) return false;
    this.windows.add(timeMs);
    if (!this.windows.judge(timeMs, fps => fps < Math.min(50, 0.84 * expectedFps))) return false;
    this.step += 1;
    return true;
  }
}

const fromSorted = (values: number[], share: number) =>
  values[Math.min(values.length - 1, Math.floor(share * values.length))] ?? 0;

/** Notices that a device can't keep up with a fast display. This holds until the settings change. */
export class HighRateWatch {
  latched = false;
  /** The median time that the game worked on a frame in the last second. */
  lastBusy = 0;

  private readonly windows = new FrameWindows(250);
  private readonly busy: number[] = [];
  private readonly gaps: number[] = [];

  reset() {
    this.latched = false;
    this.restart(true);
  }

  restart(clearBad = false) {
    this.windows.restart(clearBad);
    this.clear();
  }

  /** Returns true when this frame has shown that the device is too slow. */
  drew(timeMs: number, expectedFps: number, busyMs: number) {
    if (this.latched) return false;
    this.busy.push(busyMs);
    const gap = this.windows.add(timeMs);
    if (gap !== null) this.gaps.push(gap);

    this.latched = this.windows.judge(timeMs, fps => {
      const isBad = this.judge(fps, expectedFps);
      this.clear();
      return isBad;
    });
    return this.latched;
  }

  private judge(fps: number, expectedFps: number) {
    this.busy.sort((a, b) => a - b);
    this.gaps.sort((a, b) => a - b);
    this.lastBusy = fromSorted(this.busy, 0.5);
    const heavy = this.lastBusy > 0.6 * (1000 / expectedFps);
    const jerky = fps < 54 || fromSorted(this.gaps, 0.9) - fromSorted(this.gaps, 0.1) > 5;
    return fps < 0.85 * expectedFps && (heavy || jerky);
  }

  private clear() {
    this.busy.length = 0;
    this.gaps.length = 0;
  }
}
