import { clamp } from '../../base/numbers.ts';

export type Pace = 'full' | 'half' | 'paused';

/** The most frames a second for calm scenes and at half pace. */
const CALM_FPS = 30;
/** Frames don't arrive at exactly equal intervals. One that is this much too early still counts as on time. */
const SLACK_MS = 2;
const LONGEST_STEP_S = 0.1;

/** How many refreshes of the display one drawn frame lasts. Returns null when they don't fit evenly. */
const refreshesPerFrame = (hz: number | null, target: number): number | null => {
  if (!hz || hz <= 0 || target <= 0) return null;
  const ratio = hz / target;
  if (ratio <= 1.05) return 1;
  const whole = Math.round(ratio);
  return Math.abs(ratio - whole) <= 0.05 * whole ? whole : null;
};

/** Decides for each frame of the display whether the game draws, and how much time has passed for it. */
export class FramePacer {
  /** True when nothing moves that a player would notice. The loop sets it in each frame. */
  calm = false;
  /** Called when a frame is wanted while nothing was being drawn. */
  onWake: (() => void) | null = null;

  private currentPace: Pace = 'full';
  private maxFps: number;
  private hz: number | null = null;
  private lastSlot = 0;
  private lastDraw: number | null = null;
  private wasIdle = false;
  private forced = false;

  constructor(maxFps = 60) {
    this.maxFps = maxFps;
  }

  get pace(): Pace {
    return this.currentPace;
  }

  set pace(pace: Pace) {
    const slept = this.asleep;
    this.currentPace = pace;
    if (slept && pace !== 'paused') this.onWake?.();
  }

  get asleep() {
    return this.currentPace === 'paused' && !this.forced;
  }

  /** The number of frames a second that it aims for. */
  get target() {
    if (this.currentPace === 'paused') return 0;
    if (this.currentPace === 'half') return Math.min(CALM_FPS, this.maxFps / 2);
    return this.calm ? Math.min(CALM_FPS, this.maxFps) : this.maxFps;
  }

  setRate(maxFps: number, hz: number | null) {
    this.maxFps = maxFps;
    this.hz = hz;
  }

  /** Makes sure that a frame is drawn soon, even during a pause. */
  requestDraw() {
    const slept = this.asleep;
    this.forced = true;
    if (slept) this.onWake?.();
  }

  /** The seconds that have passed for the frame at `timeMs`, or null when it isn't drawn. */
  tick(timeMs: number): number | null {
    if (this.currentPace === 'paused') {
      this.lastDraw = null;
      if (!this.forced) return null;
      this.forced = false;
      return 0;
    }

    const idle = this.currentPace === 'full' && this.calm;
    const wasIdle = this.wasIdle;
    this.wasIdle = idle;

    if (this.lastDraw === null) return this.draw(timeMs, timeMs, 0);
    if (idle !== wasIdle) this.lastSlot = this.lastDraw;

    const elapsed = timeMs - this.lastSlot;
    const sinceDraw = timeMs - this.lastDraw;
    const slot = this.slotFor(timeMs, elapsed, { idle, wasIdle });
    return slot === null ? null : this.draw(timeMs, slot, sinceDraw);
  }

  private draw(timeMs: number, slot: number, stepMs: number) {
    this.lastSlot = slot;
    this.lastDraw = timeMs;
    this.forced = false;
    return clamp(stepMs / 1000, 0, LONGEST_STEP_S);
  }

  /** The time from which the next frame is counted, or null when it is too early to draw. */
  private slotFor(timeMs: number, elapsed: number, { idle, wasIdle }: { idle: boolean; wasIdle: boolean }) {
    // The scene was calm until now. Most likely the player has touched the screen, so this very frame is drawn.
    if (wasIdle && this.currentPace === 'full' && !idle) return timeMs;

    const refreshes = this.countsRefreshes(idle) ? refreshesPerFrame(this.hz, this.target) : null;
    if (refreshes !== null && this.hz) {
      const tooEarly = elapsed < (refreshes - 0.5) * (1000 / this.hz);
      return tooEarly && !this.forced ? null : timeMs;
    }

    const interval = 1000 / this.target;
    if (elapsed < interval - SLACK_MS && !this.forced) return null;
    if (elapsed > 3 * interval) return timeMs;
    const over = elapsed % interval;
    return timeMs - (over > interval - SLACK_MS ? over - interval : over);
  }

  /** Whether to count the display's refreshes. Calm scenes go by the clock if their rate doesn't fit them. */
  private countsRefreshes(idle: boolean) {
    if (!this.hz) return false;
    const ratio = this.hz / this.target;
    const uneven = ratio > 1 && Math.abs(ratio - Math.round(ratio)) > 1e-6;
    return !(idle && (this.hz === 90 || uneven));
  }
}
