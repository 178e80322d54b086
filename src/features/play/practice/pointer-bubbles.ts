import './pointer-bubbles.css';
import type { AppContext } from '../../../shell/context.ts';
import { textCatalogue } from '../../../text/index.ts';
import { button, h } from '../../../ui/index.ts';
import type { PracticeMatch } from './stage.ts';

/** Tells a new player in three steps how to shoot; once closed, never again. */
export const createPointerBubbles = (
  { prefs, play, onFrame }: Pick<AppContext, 'prefs' | 'play' | 'onFrame'>,
  host: HTMLElement,
  onDone: () => void,
) => {
  if (prefs.pointersDone) return { open: false, dismiss() {} };

  const { steps, step: stepWords, skip, next, done } = textCatalogue.pointers;
  const element = h('div', { class: 'live-pointer', role: 'dialog' });
  const finger = h('i', { class: 'live-pointer-finger', 'aria-hidden': 'true' });
  const stopFrames = onFrame(() => {
    const { x, y } = (play as PracticeMatch).ballTouchZone;
    finger.style.left = `${x}px`;
    finger.style.top = `${y}px`;
  });
  let open = true;

  const close = () => {
    if (!open) return;
    open = false;
    stopFrames();
    finger.remove();
    element.remove();
    prefs.pointersDone = true;
    prefs.save();
  };
  const finish = () => {
    close();
    onDone();
  };
  const showStep = (place: number) => {
    const last = place === steps.length - 1;
    finger.dataset.step = String(place);
    element.replaceChildren(
      h(
        'div',
        { class: 'ui-bubble mine' },
        h('b', { class: 'live-pointer-step', dir: 'ltr' }, stepWords(place + 1, steps.length)),
        h('span', { class: 'es-prose' }, steps[place]),
      ),
      h(
        'div',
        { class: 'live-pointer-row' },
        button(skip, { kind: 'plain', size: 'small', onTap: finish }),
        button(last ? done : next, {
          kind: 'main',
          size: 'small',
          onTap: () => (last ? finish() : showStep(place + 1)),
        }),
      ),
    );
  };
  showStep(0);
  host.append(finger, element);

  return {
    get open() {
      return open;
    },
    /** For a player who has shot meanwhile, and so knows. */
    dismiss: close,
  };
};
