import { boardCountdownText } from '../../../text/durations.ts';
import { bold, sign, span } from './parts.ts';

/** The time left in words, rounded down to a whole second. The boards round up. */
export const tourClockText = (ms: number) => boardCountdownText(Math.floor(ms / 1000) * 1000);

/**
 * `onEnd` is called this long after the end, because the page's clock may be a little ahead of the server's. Asked
 * too early, the server would still answer as before the end.
 */
const aheadMs = 1000;
/** How soon `onEnd` is called again while no later moment is set, as when the line was lost at the end. */
const againAfterMs = 10_000;

type ClockSpec = { now(): number; onEnd?(): void; words?(ms: number): string };

/**
 * Counts down to a moment, and then calls `onEnd`. It doesn't for a moment that is past when it is set: `onEnd`
 * reloads, and if that gave the same moment, the page would reload for ever.
 */
export const tourClock = ({ now, onEnd, words = tourClockText }: ClockSpec) => {
  const [label, time] = [span('tr-clock-label'), bold()];
  let target: number | null = null;
  /** When `onEnd` is due. */
  let endAt = Infinity;
  let timer: ReturnType<typeof setInterval> | undefined;

  const tick = () => {
    if (target === null) return;
    time.textContent = words(target - now());
    if (now() < endAt) return;
    endAt = now() + againAfterMs;
    onEnd?.();
  };

  return {
    el: span('tr-clock', sign('clock'), label, time),
    set(text: string, at: number | null) {
      label.textContent = text;
      if (at !== target) endAt = at === null || at <= now() ? Infinity : at + aheadMs;
      target = at;
      timer ??= setInterval(tick, 1000);
      tick();
    },
    destroy: () => clearInterval(timer),
  };
};

/** A text that names the time left. It is written anew every second while it is on the page. */
export const ticking = (words: () => string) => {
  const el = span('', words());
  const timer = setInterval(() => {
    if (el.isConnected) el.textContent = words();
    else clearInterval(timer);
  }, 1000);
  return el;
};

export type TourClock = ReturnType<typeof tourClock>;
