import { clamp } from '../../base/numbers.ts';

export type Pace = 'full' | 'half' | 'paused';

/** Half pace and calm scenes never draw more often than this. */
const CALM_FPS = 30;
/** A frame this much early still counts as on time: display frames arrive with a little jitter. */
const SLACK_MS = 2;
const LONGEST_STEP_S = 0.1;

/** How many display refreshes one drawn frame lasts, when the target fits the display evenly. */
const refreshesPerFrame = (hz: number | null, target: number): number | null => {
  if (!hz || hz <= 0 || target <= 0) return null;
  const ratio = hz / target;
  if (ratio <= 1.05) return 1;
  const whole = Math.round(ratio);
  return Math.abs(ratio - whole) <= 0.05 * whole ? whole : null;
};

/** Decides on each display frame whether to draw, and how much time to let pass. */
export class FramePacer {
  /** Nothing moves that a player would notice: set by the loop each frame. */
  calm = false;
  /** Called when there is something to draw after a sleep. */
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

  /** The frames per second aimed at. */
  get target() {
    if (this.currentPace === 'paused') return 0;
    if (this.currentPace === 'half') return Math.min(CALM_FPS, this.maxFps / 2);
    return this.calm ? Math.min(CALM_FPS, this.maxFps) : this.maxFps;
  }

  setRate(maxFps: number, hz: number | null) {
    this.maxFps = maxFps;
    this.hz = hz;
  }

  /** One frame is drawn soon, whatever the pace. */
  requestDraw() {
    const slept = this.asleep;
    this.forced = true;
    if (slept) this.onWake?.();
  }

  /** The time step in seconds for the frame at `timeMs`, or null to leave this one out. */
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

  /** When the frame drawn now is taken to have begun, or null when it is too early to draw. */
  private slotFor(timeMs: number, elapsed: number, { idle, wasIdle }: { idle: boolean; wasIdle: boolean }) {
    // Calm has just ended, most likely by a touch: answer it with this very frame.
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

  /** Calm scenes keep time by the clock where the display's rate doesn't divide into theirs. */
  private countsRefreshes(idle: boolean) {
    if (!this.hz) return false;
    const ratio = this.hz / this.target;
    const uneven = ratio > 1 && Math.abs(ratio - Math.round(ratio)) > 1e-6;
    return !(idle && (this.hz === 90 || uneven));
  }
}
