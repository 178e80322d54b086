import './pills.css';
import { h, raw } from '../element.ts';
import { type IconName, icon } from '../icons.ts';
import { on } from '../taps.ts';

export type PillOptions = { dot?: boolean; icon?: IconName; strong?: string | number; onTap?: () => void };

export const pill = (text: string, { dot, icon: name, strong, onTap }: PillOptions = {}): HTMLElement => {
  const element = h(
    onTap ? 'button' : 'div',
    {
      class: ['kit-pill', onTap && 'tap', strong !== undefined && 'es-run'].filter(Boolean).join(' '),
      type: onTap && 'button',
    },
    dot && h('i', { class: 'kit-pill-dot' }),
    name && raw(icon(name)),
    h('span', null, text),
    strong !== undefined && h('b', null, strong),
  );
  if (onTap) on(element, 'tap', onTap);
  return element;
};

/**
 * A word in a coloured label: `tag(words.free, 'gold')`. The kinds are `hot`, `official`, `gold`, `good` and `dim`.
 */
export const tag = (text: string, kind = 'hot'): HTMLElement =>
  h('span', { class: `ui-tag kit-tag ${kind}` }, text);

export type ChipOptions = {
  /** Markup in front: a money mark or an icon. */
  lead?: string;
  onPlus?: () => void;
  flat?: boolean;
};

export const chip = (text: string | number, { lead, onPlus, flat }: ChipOptions = {}): HTMLElement => {
  const plus = onPlus && h('button', { class: 'plus', type: 'button', 'aria-label': '+' }, '+');
  if (plus) on(plus, 'tap', onPlus);
  return h(
    'div',
    { class: ['ui-chip', plus && 'plus', flat && 'flat'].filter(Boolean).join(' ') },
    lead && raw(lead),
    h('span', { class: 'live-chip-text' }, text),
    plus,
  );
};

export const setChip = (element: Element, text: string | number): void => {
  const words = element.querySelector('.live-chip-text');
  if (words) words.textContent = String(text);
};
