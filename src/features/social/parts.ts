// Small pieces that the screens about other people share.
import './parts.css';
import { session, startSessionSoon } from '../../net/session.ts';
import { errorText, textCatalogue } from '../../text/index.ts';
import {
  type Child,
  errorBodyOf,
  h,
  on,
  retryButton,
  retryNote,
  stateNote,
  waitingNote,
} from '../../ui/index.ts';

export const isOffline = () => session.state === 'offline' || !session.me;

export const loadingNote = () => waitingNote(textCatalogue.social.profile.loading);

export const offlineNote = (text: string) => retryNote(text, () => startSessionSoon());

export const failureText = (failure: unknown) => errorText(errorBodyOf(failure) ?? { error: 'timeout' });

/**
 * Stands in place of what couldn't be loaded. After a bad connection it says `usual`. A refusal has its own words,
 * and a button to try again only if that may help.
 */
export const failureNote = (failure: unknown, usual: string, load: () => unknown, otherWay?: Child) => {
  const reply = errorBodyOf(failure);
  if (!reply || ['noNetwork', 'timeout', 'server'].includes(reply.error)) return retryNote(usual, load);
  const passes = ['tooMany', 'maintenance'].includes(reply.error);
  return stateNote('info', errorText(reply), passes ? retryButton(load) : otherWay);
};

export const countBadge = (count: number) =>
  h('span', { class: 'ui-dotmark', hidden: count <= 0 }, count > 99 ? '99+' : count);

/** Replaces an element's children, and takes what `h` takes: `fill(list, title, players.map(playerRow))`. */
export const fill = (element: Element, ...children: Child[]) =>
  element.replaceChildren(...h('div', null, children).childNodes);

/** Calls `onTap` when the element is tapped, and returns the element: `tappable(h('div'), openCard)`. */
export const tappable = <Target extends HTMLElement>(
  element: Target,
  onTap: (element: Target) => unknown,
) => {
  on(element, 'tap', () => onTap(element));
  return element;
};
