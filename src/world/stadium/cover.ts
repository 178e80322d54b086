/*
 * Lays a loading screen with a spinner, a label and a bar over the page, and hands back the means
 * to move the bar and take the screen away. The bar's value comes from `stadiumLoadBar`, which
 * calls `draw` with each new share.
 */
import './cover.css';
import { textCatalogue } from '../../text/index.ts';
import { h } from '../../ui/element.ts';
import { stadiumLoadBar } from './load-bar.ts';

const fadeMs = 240;

/** Covers the page while a stadium is loaded or a match prepared. Nobody needs `host` and `setLabel` so far. */
export const showStadiumCover = ({
  label = textCatalogue.title.loading,
  host = document.body,
  pack,
}: {
  label?: string;
  host?: HTMLElement;
  pack?: string;
} = {}) => {
  const words = h('span', { class: 'pv-cover-word es-prose' }, label);
  const fill = h('i', { class: 'sd-cover-fill' });
  const el = h(
    'div',
    { class: 'ui pv-cover sd-cover', role: 'status', 'aria-live': 'polite' },
    h(
      'div',
      { class: 'pv-cover-words' },
      h('div', { class: 'sd-cover-row' }, h('i', { class: 'pv-cover-spin', 'aria-hidden': 'true' }), words),
      h('div', { class: 'sd-cover-track', 'aria-hidden': 'true' }, fill),
    ),
  );
  const draw = (share: number) => {
    fill.style.width = `${Math.round(share * 100)}%`;
  };
  // Calls `draw` at once with 0.08, so `fill` has to exist by now. A half-finished download gives
  // 0.1 + 0.78 × 0.5 = 0.49, drawn as 49%, unless the bar is further already.
  const progress = stadiumLoadBar({ from: 0.08, pack, packShare: 0.78, draw });
  host.append(el);

  return {
    el,
    setProgress: progress.set,
    setLabel(text: string) {
      words.textContent = text;
    },
    async close() {
      // The class doubles as the mark of a closed cover, so a second call does nothing.
      if (el.classList.contains('out')) return;
      // The bar must be filled before it is stopped, because a stopped bar ignores new values.
      progress.set(1);
      progress.stop();
      el.classList.add('out');
      setTimeout(() => el.remove(), fadeMs);
    },
  };
};
