import './bars.css';
import { clamp01 } from '../../base/numbers.ts';
import { textCatalogue } from '../../text/index.ts';
import { type Child, h } from '../element.ts';

/** A progress bar, from 0 to 1: `const { el, set } = bar(0.4);`. */
export const bar = (value: number, { color, tall = false }: { color?: string; tall?: boolean } = {}) => {
  const fill = h('i');
  const el = h(
    'div',
    {
      class: ['ui-bar', color, tall && 'tall'].filter(Boolean).join(' '),
      role: 'progressbar',
      'aria-valuemin': 0,
      'aria-valuemax': 100,
    },
    fill,
  );
  const set = (next: number) => {
    const percent = clamp01(next) * 100;
    fill.style.width = `${percent}%`;
    el.setAttribute('aria-valuenow', String(Math.round(percent)));
  };
  set(value);
  return { el, set };
};

export const statTile = (label: string, value: string | number, sub?: Child): HTMLElement =>
  h(
    'div',
    { class: 'ui-stat live-stat-tile' },
    h('b', null, value),
    h('span', null, label),
    sub && h('span', { class: 'soft small' }, sub),
  );

export type StatRowOptions = {
  max?: number;
  /** Added by gear; shown as its own part of the bar. */
  bonus?: number;
  /** How much a change would add or take. */
  diff?: number;
};

export const statRow = (
  label: string,
  value: number,
  { max = 100, bonus = 0, diff = 0 }: StatRowOptions = {},
): HTMLElement => {
  const { stat } = textCatalogue.base;
  const width = (part: number) => ({ width: `${clamp01(part / max) * 100}%` });
  return h(
    'div',
    { class: 'row live-stat-row' },
    h('span', { class: 'live-stat-label live-ellipsis' }, label),
    h(
      'div',
      { class: 'ui-bar grow live-stat-bar' },
      h('i', { style: width(value) }),
      bonus !== 0 && h('i', { class: 'live-stat-bonus', style: width(bonus) }),
    ),
    h('b', { class: 'live-stat-value' }, value + bonus),
    bonus !== 0 && h('span', { class: 'green' }, stat.bonus(bonus)),
    diff !== 0 && h('span', { class: diff > 0 ? 'green' : 'magenta' }, stat.diff(diff)),
  );
};
