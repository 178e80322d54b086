import './loader.css';
import { bar, h } from '../../../ui/index.ts';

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

  const set = (to: number) => {
    progress.set(to);
    track.style.setProperty('--share', to.toFixed(3));
  };
  set(share);
  return { el, set };
};
