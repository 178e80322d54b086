import './ring.css';
import { h } from '../element.ts';

/** A round countdown that empties; times are on the clock that is handed in. */
export const ring = (onEnd?: () => void, now: () => number = () => performance.now()) => {
  const seconds = h('span');
  const el = h('div', { class: 'ui-ring', role: 'timer' }, seconds);
  let frame = 0;
  let end = 0;
  let total = 1;

  const draw = () => {
    const left = Math.max(0, end - now());
    el.style.setProperty('--p', String((left / total) * 100));
    seconds.textContent = String(Math.ceil(left / 1000));
    if (left > 0) frame = requestAnimationFrame(draw);
    else onEnd?.();
  };
  const stop = () => cancelAnimationFrame(frame);

  return {
    el,
    start(endTime: number, totalMs: number) {
      stop();
      end = endTime;
      total = Math.max(1, totalMs);
      draw();
    },
    stop,
  };
};
