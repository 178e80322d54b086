import './cards.css';
import { type Child, h, raw } from '../element.ts';
import { type IconName, icon } from '../icons.ts';
import { on } from '../taps.ts';

type CardSpec = { title?: string; icon?: IconName; cls?: string };

/** A titled box that groups rows of a settings-like page. */
export const card = ({ title, icon: name, cls }: CardSpec, ...content: Child[]) =>
  h(
    'section',
    { class: ['shell-card', cls].filter(Boolean).join(' ') },
    title && h('h3', { class: 'shell-card-head' }, name && raw(icon(name)), h('span', null, title)),
    content,
  );

type RowSpec = {
  icon: IconName | HTMLElement;
  label: Child;
  note?: Child;
  end?: Child;
  /** Makes the whole row a button with a chevron. */
  onTap?: () => void;
  chevron?: boolean;
  cls?: string;
};

export const cardRow = ({ icon: mark, label, note, end, onTap, chevron = true, cls }: RowSpec) => {
  const row = h(
    onTap ? 'button' : 'div',
    { class: ['shell-row', cls].filter(Boolean).join(' '), type: onTap && 'button' },
    h('span', { class: 'shell-row-mark' }, typeof mark === 'string' ? raw(icon(mark)) : mark),
    h(
      'span',
      { class: 'shell-row-words' },
      h('span', { class: 'shell-row-label' }, label),
      note && h('small', { class: 'soft' }, note),
    ),
    end,
    onTap && chevron && raw(icon('right')),
  );
  if (onTap) on(row, 'tap', onTap);
  return row;
};
