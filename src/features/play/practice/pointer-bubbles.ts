import './pointer-bubbles.css';
import type { AppContext } from '../../../shell/context.ts';
import { textCatalogue } from '../../../text/index.ts';
import { button, h } from '../../../ui/index.ts';

/** Shows a new player in three steps how to shoot. Once closed, it never comes back. */
export const createPointerBubbles = ({ prefs }: Pick<AppContext, 'prefs'>, host: HTMLElement) => {
  if (prefs.pointersDone) return { open: false, dismiss() {} };

  const { steps, step: stepWords, skip, next, done } = textCatalogue.pointers;
  const element = h('div', { class: 'live-pointer', role: 'dialog' });
  let open = true;

  const close = () => {
    if (!open) return;
    open = false;
    element.remove();
    prefs.pointersDone = true;
    prefs.save();
  };
  const showStep = (place: number) => {
    const last = place === steps.length - 1;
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
        button(skip, { kind: 'plain', size: 'small', onTap: close }),
        button(last ? done : next, {
          kind: 'main',
          size: 'small',
          onTap: () => (last ? close() : showStep(place + 1)),
        }),
      ),
    );
  };
  showStep(0);
  host.append(element);

  return {
    get open() {
      return open;
    },
    /** For a player who has taken a shot meanwhile, and so knows how. */
    dismiss: close,
  };
};
