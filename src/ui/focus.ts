import { isTextField } from './typing/text-fields.ts';

const focusStops = 'button:not(:disabled), input:not(:disabled), textarea, select, a[href], [tabindex="0"]';

/** Keeps the Tab key inside the panel, so that it doesn't reach what lies below. */
const keepFocusInside = (panel: HTMLElement) => {
  panel.addEventListener('keydown', event => {
    if (event.key !== 'Tab') return;
    const stops = [...panel.querySelectorAll<HTMLElement>(focusStops)].filter(
      stop => stop.getClientRects().length,
    );
    const [leaving, next] = event.shiftKey ? [stops[0], stops.at(-1)] : [stops.at(-1), stops[0]];
    if (document.activeElement !== leaving && document.activeElement !== panel) return;
    event.preventDefault();
    next?.focus();
  });
};

/**
 * Brings the keyboard to a panel that has just opened over the page, and keeps it there. The returned function gives
 * it back to the opener, which is what had it before.
 */
export const takeFocus = (panel: HTMLElement, opener = document.activeElement): (() => void) => {
  panel.tabIndex = -1;
  keepFocusInside(panel);
  panel.focus({ preventScroll: true });
  return () => {
    // Focusing a text field again would bring the keyboard up.
    if (!panel.contains(document.activeElement) || isTextField(opener)) return;
    (opener as HTMLElement | null)?.focus({ preventScroll: true });
  };
};
