import { titleMark } from '../../../panels/title-mark.ts';
import { textCatalogue } from '../../../text/index.ts';
import { brandMark, h } from '../../../ui/index.ts';
import { loadFailedPanel, rollingLoader } from './loader.ts';
import { snowfall, winterScene } from './scene.ts';

const SPLASH_MIN_MS = 3000;
const SPLASH_FADE_MS = 280;

/** The picture that covers the title for its first moments. `share` is how much has loaded, from 0 to 1. */
export const splashPicture = (share: number) => {
  const mountedAt = performance.now();
  const loader = rollingLoader(textCatalogue.title101.loading, share);
  const line = h('div', { class: 'title-splash-line' }, loader.el);
  const picture = brandMark('splash');
  picture.addEventListener('load', () => picture.classList.add('drawn'));
  const el = h('div', { class: 'live-splash' }, winterScene(), snowfall(), titleMark(), picture, line);
  let timer: ReturnType<typeof setTimeout> | undefined;

  const lift = () => {
    el.classList.add('out');
    timer = setTimeout(() => el.remove(), SPLASH_FADE_MS);
  };
  return {
    el,
    set: loader.set,
    /** Uncovers the title, but not before the picture has been seen for a while. */
    liftSoon() {
      loader.set(1);
      timer = setTimeout(lift, Math.max(0, SPLASH_MIN_MS - (performance.now() - mountedAt)));
    },
    fail: () => line.replaceChildren(loadFailedPanel()),
    stop: () => clearTimeout(timer),
  };
};
