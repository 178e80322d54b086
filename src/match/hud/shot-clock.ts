/*
 * Runs a bar down to a fixed end time. `draw` sets that end and starts `paint`, which books its
 * own next frame until the time is up or `draw` cancels it.
 */
import './shot-clock.css';
import { h } from '../../ui/index.ts';
import type { HudClock } from './state.ts';

const lowMs = 2000;
/** Some thirty times a second is smooth enough for a bar this small. */
const paintGapMs = 32;

/** The time left for a kick, as a bar that runs out. */
export class ShotClock {
  readonly fill = h('i', { class: 'fh-timer-fill' });
  readonly el = h('div', { class: 'fh-timer', role: 'timer', hidden: true }, this.fill);
  private readonly onTimeUp: () => void;
  private frame = 0;
  private endsAt = 0;
  private totalMs = 1;
  private paintedAt = Number.NEGATIVE_INFINITY;
  private low: boolean | null = null;

  constructor(onTimeUp: () => void) {
    this.onTimeUp = onTimeUp;
  }

  draw(clock: HudClock | null) {
    // Dropping the booked frame keeps two loops from running at once. With null the clock thus
    // stops without calling `onTimeUp`.
    cancelAnimationFrame(this.frame);
    this.el.hidden = !clock;
    if (!clock) return;
    this.totalMs = Math.max(1, clock.totalMs);
    this.endsAt = clock.endsAt;
    this.paintedAt = Number.NEGATIVE_INFINITY;
    this.low = null;
    this.paint();
  }

  private readonly paint = () => {
    const now = performance.now();
    const left = Math.max(0, this.endsAt - now);
    // If the end has already passed, this happens inside `draw` itself, before it returns.
    if (left <= 0) {
      this.fillUp(0, true);
      this.onTimeUp();
      return;
    }
    const low = left <= lowMs;
    // Crossing into the low time is painted at once, whatever the gap. With 2000 of 8000 ms left,
    // the bar is low at `scaleX(0.2500)`.
    if (low !== this.low || now - this.paintedAt >= paintGapMs) {
      this.paintedAt = now;
      this.fillUp(Math.min(1, left / this.totalMs), low);
    }
    this.frame = requestAnimationFrame(this.paint);
  };

  private fillUp(share: number, low: boolean) {
    this.low = low;
    this.fill.style.transform = `scaleX(${share.toFixed(4)})`;
    this.el.classList.toggle('low', low);
  }
}
