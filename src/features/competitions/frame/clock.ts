import { createRenewal } from '../../../base/renewal.ts';
import { boardCountdownText } from '../../../text/durations.ts';
import { setText } from '../../../ui/index.ts';
import { bold, sign, span } from './parts.ts';

/** The time left in words, rounded down to a whole second. The boards round up. */
export const tourClockText = (ms: number) => boardCountdownText(Math.floor(ms / 1000) * 1000);

type ClockSpec = { now(): number; onEnd?(): void; words?(ms: number): string };

/** Counts down to a moment, and then calls `onEnd`, which asks for what follows, until a later one is set. */
export const tourClock = ({ now, onEnd, words = tourClockText }: ClockSpec) => {
  const [label, time] = [span('tr-clock-label'), bold()];
  let target: number | null = null;
  const renewal = createRenewal(now);
  let timer: ReturnType<typeof setInterval> | undefined;

  const tick = () => {
    if (target === null) return;
    setText(time, words(target - now()));
    if (renewal.isDue()) onEnd?.();
  };

  return {
    el: span('tr-clock', sign('clock'), label, time),
    set(text: string, at: number | null) {
      setText(label, text);
      target = at;
      renewal.endsAt(at ?? undefined);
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
    if (el.isConnected) setText(el, words());
    else clearInterval(timer);
  }, 1000);
  return el;
};

export type TourClock = ReturnType<typeof tourClock>;
