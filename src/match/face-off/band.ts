import './band.css';
import { h } from '../../ui/element.ts';
import { flag } from '../../ui/widgets/flags.ts';

export const bandInMs = 220;
const bandOutMs = 400;
/** A wait shorter than this shows no words. */
const wordsAfterMs = 700;

/**
 * A band that sweeps over the whole page and hides a change of scene. A ball rolls along, between the rivals'
 * flags.
 */
export const layBand = (nations: readonly (string | null | undefined)[] = []) => {
  const words = h('span', { class: 'es-prose' });
  const [mine, theirs] = nations.map(flag);
  const el = h(
    'div',
    { class: 'ui pv-wipe', role: 'status' },
    h(
      'div',
      { class: 'pv-wipe-sign', 'aria-hidden': 'true' },
      mine,
      h('i', { class: 'pv-wipe-ball' }),
      theirs,
    ),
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
