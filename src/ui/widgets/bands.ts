import './bands.css';
import { type Child, h } from '../element.ts';

export type BandOptions = { kind?: string; at?: string; sub?: Child };

const fadeMs = 200;

/** Big words across the screen: whose turn it is, what has just happened. */
export const band = (words: Child, { kind = 'plain', at = 'mid', sub }: BandOptions = {}): HTMLElement =>
  h(
    'div',
    { class: `kit-band ${kind} ${at}`, role: 'status' },
    h('div', { class: 'kit-band-words' }, h('b', null, words), sub && h('small', null, sub)),
  );

/** Shows a band for a while. The returned function closes it earlier. */
export const showBand = (
  host: Element,
  words: Child,
  { ms = 1600, ...options }: BandOptions & { ms?: number } = {},
): (() => void) => {
  const element = band(words, options);
  host.append(element);
  let closed = false;
  const close = () => {
    if (closed) return;
    closed = true;
    clearTimeout(timer);
    element.classList.add('out');
    setTimeout(() => element.remove(), fadeMs);
  };
  const timer = setTimeout(close, ms);
  return close;
};
