import './loader.css';
import { bar, h } from '../../../ui/index.ts';

/** Between two reports the ball rolls on by this share of what is left, so that it never stands still. */
const CREEP = 0.35;

/** A bar along which a ball rolls. `set` takes the loaded share, from 0 to 1. */
export const rollingLoader = (words: string, share = 0) => {
  const progress = bar(share, { color: 'yellow', tall: true });
  const ball = h('i', { class: 'title-ball', 'aria-hidden': 'true' });
  const track = h('div', { class: 'title-track' }, progress.el, ball);
  const el = h(
    'div',
    { class: 'title-loader' },
    track,
    h('div', { class: 'title-loading' }, h('span', null, words), h('i'), h('i'), h('i')),
  );

  const roll = (to: number) => {
    progress.set(to);
    track.style.setProperty('--share', to.toFixed(3));
  };
  let creep: ReturnType<typeof setTimeout> | undefined;
  const set = (to: number) => {
    clearTimeout(creep);
    track.classList.remove('creeping');
    roll(to);
    if (to >= 1) return;
    creep = setTimeout(() => {
      track.classList.add('creeping');
      roll(to + (1 - to) * CREEP);
      progress.el.setAttribute('aria-valuenow', String(Math.round(to * 100)));
    }, 350);
  };
  set(share);
  return { el, set, stop: () => clearTimeout(creep) };
};
