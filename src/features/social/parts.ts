// What the screens about other people have in common.
import './parts.css';
import type { Cleanups } from '../../base/cleanups.ts';
import { session, startSessionSoon } from '../../net/session.ts';
import { errorText, textCatalogue } from '../../text/index.ts';
import { busy, button, type Child, errorBodyOf, h, on, stateNote, waitingNote } from '../../ui/index.ts';

export const isOffline = () => session.state === 'offline' || !session.me;

export const loadingNote = () => waitingNote(textCatalogue.social.profile.loading);

export const retryButton = (load: () => unknown) =>
  button(textCatalogue.social.friends.retry, {
    icon: 'again',
    size: 'small',
    onTap: pressed => void busy(pressed, async () => load()),
  });

export const offlineNote = (text: string) =>
  stateNote(
    'signal',
    text,
    retryButton(() => startSessionSoon()),
  );

export const failureText = (failure: unknown) => errorText(errorBodyOf(failure) ?? { error: 'timeout' });

/** `usual` speaks for a bad line. A refusal has its own words, and is tried again only if it may pass. */
export const failureNote = (failure: unknown, usual: string, load: () => unknown, otherWay?: Child) => {
  const reply = errorBodyOf(failure);
  if (!reply || ['noNetwork', 'timeout', 'server'].includes(reply.error))
    return stateNote('signal', usual, retryButton(load));
  const passes = ['tooMany', 'maintenance'].includes(reply.error);
  return stateNote('info', errorText(reply), passes ? retryButton(load) : otherWay);
};

export const countBadge = (count: number) =>
  h('span', { class: 'ui-dotmark', hidden: count <= 0 }, count > 99 ? '99+' : count);

/** Like `replaceChildren`, but takes what `h` takes. */
export const fill = (element: Element, ...children: Child[]) =>
  element.replaceChildren(...h('div', null, children).childNodes);

/** Makes an element do something, and hands it back. */
export const tappable = <Target extends HTMLElement>(
  element: Target,
  onTap: (element: Target) => unknown,
) => {
  on(element, 'tap', () => onTap(element));
  return element;
};

/** For what changes by itself: a button that is replaced under a finger would lose its tap. */
export const onceLetGo = (element: HTMLElement, cleanups: Cleanups, redraw: () => void) => {
  const listening = new AbortController();
  const options = { capture: true, signal: listening.signal };
  let held = false;
  let due = false;
  const run = () => {
    due = held;
    if (!held) redraw();
  };
  const letGo = () => {
    held = false;
    if (due) cleanups.after(0, run); // The tap itself is told after this.
  };
  element.addEventListener('pointerdown', () => (held = true), options);
  addEventListener('pointerup', letGo, options);
  addEventListener('pointercancel', letGo, options);
  cleanups.add(() => listening.abort());
  return run;
};
