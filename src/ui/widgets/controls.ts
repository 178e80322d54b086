import './controls.css';
import { h } from '../element.ts';
import { on } from '../taps.ts';

const sliderSteps = 1000;
/** How far an arrow key moves a slider: far enough to hear it on a volume. */
const keySteps = 100;
const keyWays: Record<string, number> = { ArrowLeft: -1, ArrowDown: -1, ArrowRight: 1, ArrowUp: 1 };

/** A slider from 0 to 1. */
export const slider = (value: number, onChange: (value: number) => void, label = '') => {
  const el = h('input', {
    class: 'live-slider',
    type: 'range',
    min: 0,
    max: sliderSteps,
    step: 1,
    'aria-label': label,
  });
  const draw = () => el.style.setProperty('--v', `${Number(el.value) / (sliderSteps / 100)}%`);
  const set = (next: number) => {
    el.value = String(Math.round(next * sliderSteps));
    draw();
  };
  set(value);
  el.addEventListener('pointerdown', event => event.stopPropagation());
  el.addEventListener('input', () => {
    draw();
    onChange(Number(el.value) / sliderSteps);
  });
  el.addEventListener('keydown', event => {
    const way = keyWays[event.key];
    if (!way) return;
    event.preventDefault();
    const before = el.value;
    el.value = String(Number(el.value) + way * keySteps);
    if (el.value === before) return;
    // The browser would say so of its own step, which this one replaces.
    for (const type of ['input', 'change']) el.dispatchEvent(new Event(type, { bubbles: true }));
  });
  return { el, set };
};

/** An on-off switch. */
export const toggle = (value: boolean, onChange: (value: boolean) => void, label = '') => {
  let state = value;
  const el = h('button', { class: 'ui-switch', type: 'button', role: 'switch', 'aria-label': label });
  const set = (next: boolean) => {
    state = next;
    el.classList.toggle('on', state);
    el.setAttribute('aria-checked', String(state));
  };
  set(value);
  on(el, 'tap', () => {
    set(!state);
    onChange(state);
  });
  return {
    el,
    get value() {
      return state;
    },
    set,
  };
};
