import { boardCountdownText } from '../../../text/durations.ts';
import { bold, sign, span } from './parts.ts';

/** The cups count whole seconds down, where the boards round up. */
export const tourClockText = (ms: number) => boardCountdownText(Math.floor(ms / 1000) * 1000);

/** The page's idea of the server's time may be a little ahead: asked too early, the server still tells of what ends. */
const aheadMs = 1000;

type ClockSpec = { now(): number; onEnd?(): void; words?(ms: number): string };

/** Counts down to a moment. One that is past when it is set never ends: reloading for it would loop. */
export const tourClock = ({ now, onEnd, words = tourClockText }: ClockSpec) => {
  const [label, time] = [span('tr-clock-label'), bold()];
  let target: number | null = null;
  let ended = true;

  const tick = () => {
    if (target === null) return;
    const left = target - now();
    time.textContent = words(left);
    if (left > -aheadMs || ended) return;
    ended = true;
    onEnd?.();
  };
  const timer = setInterval(tick, 1000);

  return {
    el: span('tr-clock', sign('clock'), label, time),
    set(text: string, at: number | null) {
      label.textContent = text;
      if (at !== target) ended = at === null || at <= now();
      target = at;
      tick();
    },
    destroy: () => clearInterval(timer),
  };
};

/** Words that name the time left: they are written anew every second for as long as they stand on the page. */
export const ticking = (words: () => string) => {
  const el = span('', words());
  const timer = setInterval(() => {
    if (el.isConnected) el.textContent = words();
    else clearInterval(timer);
  }, 1000);
  return el;
};

export type TourClock = ReturnType<typeof tourClock>;
