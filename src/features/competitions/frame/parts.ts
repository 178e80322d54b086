// The small pieces that the screens of all competitions are made of.
import './frame.css';
import './tiles.css';
import { openCard } from '../../../panels/player-card.ts';
import { openPlayerMenu } from '../../../panels/player-menu.ts';
import type { BoardPlayer } from '../../../rules/competitions/boards.ts';
import type { LoadableState } from '../../../stores/loadable.ts';
import { errorText, textCatalogue } from '../../../text/index.ts';
import {
  type Child,
  fitName,
  h,
  type IconName,
  icon,
  on,
  raw,
  retryNote,
  stateNote,
  waitingNote,
} from '../../../ui/index.ts';

export type Tone = 'gold' | 'green' | 'cyan' | 'amber' | 'magenta' | 'dim';

export const classes = (...names: (string | false | null | undefined)[]) => names.filter(Boolean).join(' ');

// Short forms of `h`: `div('row', bold(name), span('soft', text))`.
export const div = (cls: string, ...children: Child[]) => h('div', { class: cls }, children);
export const span = (cls: string, ...children: Child[]) => h('span', { class: cls }, children);
export const bold = (...children: Child[]) => h('b', null, children);
export const small = (...children: Child[]) => h('small', { class: 'soft' }, children);
export const prose = (text: Child, cls?: string) => h('p', { class: classes('es-prose', cls) }, text);
export const sign = (name: IconName) => raw(icon(name));

export const tappable = (
  attributes: Record<string, unknown>,
  onTap: (element: HTMLButtonElement) => void,
  ...children: Child[]
) => {
  const element = h('button', { type: 'button', ...attributes }, children);
  on(element, 'tap', () => onTap(element));
  return element;
};

export const toneChip = (tone: Tone, ...children: Child[]) => span(`tr-chip ${tone}`, children);

export const helpButton = (label: string, onTap: () => void) =>
  tappable({ class: 'tr-help', 'aria-label': label }, onTap, '?');

export const fittedName = (name: string) => fitName(span('tr-name live-ellipsis', name), name);

export const rankBadge = (rank: number, text: Child = rank) =>
  span(classes('tr-rank', rank >= 1 && rank <= 3 && `r${rank}`), text);

export const capsLabel = (text: string) => span('tr-caps', text);

export const head = (title: Child, ...more: Child[]) => div('tr-head', h('h2', null, title), more);

/** @public A title over a line of text; `set` changes both. Today's screens draw their whole head anew instead. */
export const titlePlate = () => {
  const el = div('tr-plate col');
  return { el, set: (title: string, sub: string) => el.replaceChildren(bold(title), small(sub)) };
};

/**
 * A list that fills the height between a page's head and foot. It stays where it was scrolled to when the page is
 * drawn again: `scroller('', players.map(playerRow))`.
 */
export const scroller = (cls: string, ...children: Child[]) =>
  h('div', { class: `tr-scroll fades-below ${cls}`, 'data-keep-scroll': true }, children);

/** Numbers the rules. Those that don't apply are `false`, and leave no gap in the numbers. */
export const ruleRows = (rules: (string | false)[]) =>
  rules
    .filter(Boolean)
    .map((rule, index) => div('tr-rule es-prose', span('tr-num', index + 1), span('grow', rule)));

export const laterNote = () =>
  stateNote('clock', textCatalogue.tour.later, small(textCatalogue.tour.laterText));

/** Stands in place of what hasn't loaded, and says why. */
export const tourNote = ({ status, error }: LoadableState<unknown>, retry: () => void) => {
  const words = textCatalogue.tour;
  if (status === 'offline') return retryNote(words.offline, retry);
  if (status === 'failed') return retryNote(error ? errorText(error) : words.failed, retry);
  return waitingNote(words.loading);
};

export const showPlayerMenu = (player: BoardPlayer, anchor: HTMLElement) =>
  openPlayerMenu(player, anchor, {
    scroller: anchor.closest<HTMLElement>('[data-keep-scroll]'),
    onProfile: () => openCard(anchor, { seed: player }),
  });
