import './button.css';
import { textCatalogue } from '../../text/index.ts';
import { h, raw } from '../element.ts';
import { type IconName, icon } from '../icons.ts';
import { toast } from '../notices/notices.ts';
import { on } from '../taps.ts';
import { type ArtSource, art } from './art.ts';
import { lockOf, setLocked } from './locks.ts';
import { type Price, priceTag } from './prices.ts';

export type ButtonSpec = {
  /** A second, smaller line. */
  sub?: string;
  /** `main` marks the leading button of a screen; `waits` keeps its own icon while it is locked. */
  kind?: string;
  size?: string;
  art?: ArtSource;
  icon?: IconName;
  price?: Price;
  /** An icon behind the label. */
  end?: IconName;
  /** Why the button can't be used yet. */
  locked?: string | null;
  onLocked?: () => void;
  onTap?: (button: HTMLButtonElement) => void;
};

/**
 * Makes a button: `button('Play', { kind: 'main', onTap: start })`. While `locked` holds a reason, a tap only
 * tells the player that reason.
 */
export const button = (label: string, spec: ButtonSpec = {}): HTMLButtonElement => {
  const words = spec.sub
    ? h('span', { class: 'two' }, h('b', null, label), h('small', null, spec.sub))
    : h('span', null, label);
  const element = h(
    'button',
    { class: ['ui-btn', spec.kind, spec.size].filter(Boolean).join(' '), type: 'button' },
    spec.art ? art(spec.art) : spec.icon && raw(icon(spec.icon)),
    words,
    spec.price && priceTag(spec.price, { box: true }),
    spec.end && raw(icon(spec.end)),
  );
  setLocked(element, spec.locked, spec.onLocked);
  on(element, 'tap', () => {
    const lock = lockOf(element);
    if (!lock) spec.onTap?.(element);
    else if (lock.onLocked) lock.onLocked();
    else toast(lock.reason, 'info');
  });
  return element;
};

/** A button that shows only its icon. Screen readers read the label out. */
export const iconButton = (name: IconName, label: string, onTap?: () => void): HTMLButtonElement => {
  const element = h('button', { class: 'ui-iconbtn', type: 'button', 'aria-label': label }, raw(icon(name)));
  on(element, 'tap', () => onTap?.());
  return element;
};

export const backTab = (onTap?: () => void, label = ''): HTMLButtonElement => {
  const element = h(
    'button',
    { class: 'ui-back', type: 'button', 'aria-label': label || textCatalogue.ui.back },
    raw(icon('back')),
    label && h('span', null, label),
  );
  on(element, 'tap', () => onTap?.());
  return element;
};
