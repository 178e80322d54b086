import './band.css';
import { h } from '../../ui/element.ts';

export const bandInMs = 220;
const bandOutMs = 400;
/** A short wait shows no words. */
const wordsAfterMs = 700;

/** A band that sweeps over the whole page and hides a change of scene. */
export const layBand = () => {
  const words = h('span', { class: 'es-prose' });
  const el = h(
    'div',
    { class: 'ui pv-wipe', role: 'status' },
    h('div', { class: 'pv-wipe-words' }, h('i', { class: 'pv-spin', 'aria-hidden': 'true' }), words),
  );
  let slow: ReturnType<typeof setTimeout> | undefined;
  document.body.append(el);

  return {
    say(text: string) {
      words.textContent = text;
      slow ??= setTimeout(() => el.classList.add('slow'), wordsAfterMs);
    },
    lift() {
      clearTimeout(slow);
      el.classList.add('out');
      setTimeout(() => el.remove(), bandOutMs);
    },
  };
};

export type Band = ReturnType<typeof layBand>;
