import { h, raw } from '../element.ts';
import { type IconName, icon } from '../icons.ts';
import { on } from '../taps.ts';
import { onTopScreen } from '../top-screen.ts';
import { mountNotice, onNoticesLost } from './notice-stack.ts';

export { mountNotice, refreshNoticeSlots } from './notice-stack.ts';

export type ToastKind = 'info' | 'good' | 'warn' | 'bad';

type Toast = {
  text: string;
  kind: ToastKind;
  element: HTMLElement;
  unmount: () => void;
  stay?: ReturnType<typeof setTimeout>;
  fade?: ReturnType<typeof setTimeout>;
};

const fadeMs = 180;
const lowWindowPx = 460;
const kindIcons: Record<ToastKind, IconName> = { info: 'info', warn: 'info', good: 'check', bad: 'cross' };

const toasts: Toast[] = [];
/**
 * The screen on top. It is asked each time whether it is quiet, because a match is so only until its result shows.
 */
let top: { quiet?: boolean } | null = null;

const readingMs = (text: string) => Math.min(3200, 2000 + 30 * Math.max(0, text.length - 30));
const mostToasts = () => ((globalThis.innerHeight || 768) <= lowWindowPx ? 2 : 3);

const remove = (toast: Toast, { faded }: { faded: boolean }) => {
  const place = toasts.indexOf(toast);
  if (place < 0) return;
  toasts.splice(place, 1);
  clearTimeout(toast.stay);
  clearTimeout(toast.fade);
  if (!faded) return toast.unmount();
  toast.element.classList.add('out');
  setTimeout(toast.unmount, fadeMs);
};

const stayFor = (toast: Toast, ms: number) => {
  clearTimeout(toast.stay);
  clearTimeout(toast.fade);
  toast.element.classList.remove('out');
  toast.stay = setTimeout(() => {
    toast.element.classList.add('out');
    toast.fade = setTimeout(() => remove(toast, { faded: false }), fadeMs);
  }, ms);
};

const setKind = (toast: Toast, kind: ToastKind) => {
  if (toast.kind === kind) return;
  toast.element.classList.replace(toast.kind, kind);
  toast.element.querySelector('.ic')?.replaceWith(raw(icon(kindIcons[kind])));
  toast.kind = kind;
};

/**
 * Shows a short message at the top of the page: `toast(text, 'bad')`. The same words twice are one message that
 * stays longer.
 */
export const toast = (text: string, kind: ToastKind = 'info', ms = readingMs(text)): void => {
  if (top?.quiet) return;
  const same = toasts.find(entry => entry.text === text);
  if (same?.element.isConnected) {
    setKind(same, kind);
    stayFor(same, ms);
    return;
  }
  const element = h(
    'div',
    { class: `ui-toast live-toast kit-toast ns-toast ${kind}`, role: 'status' },
    raw(icon(kindIcons[kind])),
    h('span', { class: 'ns-toast-text es-prose' }, text),
  );
  while (toasts.length >= mostToasts()) remove(toasts[0]!, { faded: false });
  const made: Toast = { text, kind, element, unmount: mountNotice('toasts', element) };
  toasts.push(made);
  on(element, 'tap', () => remove(made, { faded: true }));
  stayFor(made, ms);
};

const removeToasts = () => {
  for (const entry of [...toasts]) remove(entry, { faded: false });
};

export const clearToasts = ({ shown = false }: { shown?: boolean } = {}): void => {
  if (shown) removeToasts();
};

onNoticesLost(removeToasts);

onTopScreen(screen => {
  top = screen;
  if (top?.quiet) removeToasts();
});
