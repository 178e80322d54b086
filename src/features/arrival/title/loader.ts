import './loader.css';
import { textCatalogue } from '../../../text/index.ts';
import { bar, button, h, reloadPage } from '../../../ui/index.ts';

/** A bar along which a ball rolls. `set` takes the loaded share, from 0 to 1. */
export const rollingLoader = (words: string, share = 0) => {
  const progress = bar(share, { color: 'yellow', tall: true });
  const ball = h('i', { class: 'title-ball', 'aria-hidden': 'true' });
  const track = h('div', { class: 'title-track' }, progress.el, ball);
  const el = h(
    'div',
    { class: 'title-loader' },
    track,
    h('div', { class: 'title-loading es-run' }, h('span', null, words), h('i'), h('i'), h('i')),
  );

  const set = (to: number) => {
    progress.set(to);
    track.style.setProperty('--share', to.toFixed(3));
  };
  set(share);
  return { el, set };
};

const showsGraphics = () => document.createElement('canvas').getContext('webgl2') !== null;

/** Stands in the loader's place when the game couldn't load. */
export const loadFailedPanel = () => {
  const { failed, noGraphics, retry } = textCatalogue.title;
  const canRetry = showsGraphics();
  return h(
    'div',
    { class: 'title-failed', role: 'alert' },
    h('p', null, canRetry ? failed : noGraphics),
    canRetry && button(retry, { icon: 'again', kind: 'main', onTap: reloadPage }),
  );
};
