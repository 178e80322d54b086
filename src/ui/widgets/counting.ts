import './counting.css';
import { session } from '../../net/session.ts';
import { textCatalogue } from '../../text/index.ts';
import { h, setText } from '../element.ts';
import { motionOn } from '../motion.ts';

export type CountOptions = {
  format?: (value: number) => string;
  ms?: number;
  now?: () => number;
  frame?: (step: () => void) => unknown;
};

const graceMs = 120;

/** Counts an element's number from one value to another. The returned function jumps to the end. */
export const countTo = (
  element: Element,
  from: number,
  to: number,
  {
    format = String,
    ms = 600,
    now = () => performance.now(),
    frame = step => requestAnimationFrame(step),
  }: CountOptions = {},
): (() => void) => {
  const write = (value: number) => {
    element.textContent = format(value);
  };
  if (from === to || !motionOn()) {
    write(to);
    return () => {};
  }
  let done = false;
  const finish = () => {
    if (done) return;
    done = true;
    clearTimeout(safety);
    write(to);
  };
  // A hidden page draws no frames; the end value must still be there when it comes back.
  const safety = setTimeout(finish, ms + graceMs);
  const start = now();
  const step = () => {
    if (done) return;
    const share = Math.min(1, (now() - start) / ms);
    if (share === 1) {
      finish();
      return;
    }
    write(Math.round(from + (to - from) * (1 - (1 - share) ** 3)));
    frame(step);
  };
  step();
  return finish;
};

/** A remaining time: 0:42, 3:05:00, 2 d 4 h. */
export const clockWords = (ms: number): string => {
  const { clock } = textCatalogue.base;
  const left = Math.max(0, Math.ceil(ms / 1000));
  const days = Math.floor(left / 86_400);
  const hours = Math.floor(left / 3600);
  const minutes = Math.floor((left % 3600) / 60);
  const seconds = left % 60;
  if (days >= 2) return clock.days(days, hours % 24);
  return hours >= 1 ? clock.long(hours, minutes, seconds) : clock.short(minutes, seconds);
};

export type CountdownOptions = { now?: () => number; prefix?: string; onEnd?: () => void };

/** The time left until a moment on the server's clock. */
export const countdown = (end: number, { now = session.serverNow, prefix, onEnd }: CountdownOptions = {}) => {
  const time = h('span', { class: 'live-countdown-time' });
  const el = h('span', { class: 'cyan live-countdown' }, prefix && `${prefix} `, time);
  let ticking: ReturnType<typeof setInterval> | undefined;
  const destroy = () => clearInterval(ticking);
  const draw = () => {
    const left = end - now();
    setText(time, clockWords(left));
    if (left > 0) return true;
    destroy();
    onEnd?.();
    return false;
  };
  if (draw()) ticking = setInterval(draw, 1000);
  return { el, destroy };
};
