import '../widgets/button.css';
import './modals.css';
import { textCatalogue } from '../../text/index.ts';
import { type Child, discard, h, raw } from '../element.ts';
import { takeFocus } from '../focus.ts';
import { type IconName, icon } from '../icons.ts';
import { blockTapsUntilPause, clickShield, on, tapGuardEnabled } from '../taps.ts';
import { onBack } from './back.ts';

type ModalKind = 'dialog' | 'sheet' | 'chat';
type Modal = { kind: ModalKind; open: () => void; close: () => void; closed: boolean };

export type DialogAction<Value> = { label: string; value: Value; kind?: string; icon?: IconName };

export type DialogSpec<Value = unknown> = {
  title: Child;
  text?: Child;
  extra?: Child;
  /** An icon's name, or ready markup. */
  icon?: IconName | { html: string };
  actions: readonly DialogAction<Value>[];
  /** Takes the dialog away when there is nothing left to ask. */
  signal?: AbortSignal;
};

export type SheetHandle = { close: () => void; closed: Promise<void> };

export type SheetOptions = {
  title?: Child;
  side?: 'start' | 'end';
  cls?: string;
  /** Only the content: no heading, no close control. */
  bare?: boolean;
};

const fadeOutMs = 200;
const earlyScrimMs = 450;

const waiting: Modal[] = [];
let current: Modal | null = null;
let layer: HTMLElement | null = null;

const overlayLayer = (): HTMLElement => {
  if (!layer?.isConnected) {
    layer = h('div', { class: 'ui ui-overlays' });
    document.body.append(layer);
  }
  return layer;
};

const openNext = () => {
  while (!current && waiting.length > 0) {
    const next = waiting.shift()!;
    if (next.closed) continue;
    current = next;
    next.open();
  }
};

export const modalOpen = (): boolean => current !== null;
export const currentModalKind = (): ModalKind | null => current?.kind ?? null;

export const closeCurrentModal = (): boolean => {
  if (!current) return false;
  current.close();
  return true;
};

export const closeAllModals = (): void => {
  for (const modal of waiting.splice(0)) modal.close();
  current?.close();
};

/** Shows a panel above the page, which is darkened. `remove` takes it away again. */
const showPanel = (
  panel: HTMLElement,
  { centred, onDismiss }: { centred: boolean; onDismiss: (byBack: boolean) => void },
) => {
  const scrim = h('div', { class: 'live-scrim' });
  const wrapper = h('div', { class: centred ? 'live-modal center' : 'live-modal' }, scrim, panel);
  if (centred) wrapper.dataset.notices = 'dialog';
  else if (panel.matches('.start')) wrapper.dataset.notices = 'panel'; // Its tabs stand where a search's pill would.
  overlayLayer().append(wrapper);
  const giveFocusBack = takeFocus(panel);
  const releaseBack = onBack(() => onDismiss(true));
  return {
    scrim,
    remove(byBack: boolean) {
      if (!byBack) releaseBack();
      wrapper.classList.add('out');
      setTimeout(() => discard(wrapper), fadeOutMs);
      giveFocusBack();
    },
  };
};

type Choose<Value> = (value?: Value) => void;

/**
 * Shows a panel as soon as whatever is open now has closed. `choose` closes it, and `settle` is told once how it
 * ended.
 */
const showInTurn = <Value>(
  kind: ModalKind,
  makePanel: (choose: Choose<Value>) => HTMLElement,
  settle: Choose<Value>,
): Modal => {
  let shown: ReturnType<typeof showPanel> | null = null;
  const finish = (value?: Value, byBack = false) => {
    if (modal.closed) return;
    modal.closed = true;
    if (shown) {
      shown.remove(byBack);
      clickShield();
    }
    settle(value);
    if (current === modal) current = null;
    openNext();
  };
  const choose: Choose<Value> = value => finish(value);
  const modal: Modal = {
    kind,
    closed: false,
    close: () => finish(),
    open() {
      // It may have had to load, or come by itself: a finger that is still tapping would close it unread.
      blockTapsUntilPause();
      const openedAt = performance.now();
      shown = showPanel(makePanel(choose), {
        centred: kind === 'dialog',
        onDismiss: byBack => finish(undefined, byBack),
      });
      on(shown.scrim, 'tap', () => {
        // The tap that opened a sheet must not close it.
        const early = kind !== 'dialog' && performance.now() - openedAt <= earlyScrimMs;
        if (!early || !tapGuardEnabled()) choose();
      });
    },
  };
  waiting.push(modal);
  openNext();
  return modal;
};

const closeControl = (close: () => void): HTMLElement => {
  const control = h(
    'button',
    { class: 'ui-iconbtn live-x', type: 'button', 'aria-label': textCatalogue.ui.close },
    raw(icon('cross')),
  );
  on(control, 'tap', close);
  return control;
};

const textOf = (content: Child): string => {
  if (typeof content === 'string' || typeof content === 'number') return String(content);
  if (content instanceof Element) return content.textContent ?? '';
  return Array.isArray(content) ? content.map(textOf).join('') : '';
};

const openDialogs = new Map<string, Promise<unknown>>();

/**
 * Asks the player to choose: `await dialog({ title, actions: [{ label, value: true }] })` gives the value of the
 * button that was pressed, or undefined when the dialog was closed without a choice.
 */
export const dialog = <Value>(spec: DialogSpec<Value>): Promise<Value | undefined> => {
  const key = JSON.stringify([
    textOf(spec.title),
    textOf(spec.text),
    textOf(spec.extra),
    spec.actions.map(({ label }) => label),
  ]);
  const asked = openDialogs.get(key) as Promise<Value | undefined> | undefined;
  if (asked) return asked;

  const answer = new Promise<Value | undefined>(resolve => {
    const settle = (value?: Value) => {
      openDialogs.delete(key);
      resolve(value);
    };
    const modal = showInTurn<Value>('dialog', choose => dialogPanel(spec, choose), settle);
    spec.signal?.addEventListener('abort', modal.close);
  });
  openDialogs.set(key, answer);
  return answer;
};

const dialogPanel = <Value>(spec: DialogSpec<Value>, choose: Choose<Value>): HTMLElement => {
  const mark = typeof spec.icon === 'string' ? icon(spec.icon) : spec.icon?.html;
  const actions = spec.actions.map(action => {
    const button = h(
      'button',
      { class: `ui-btn ${action.kind ?? ''}`.trim(), type: 'button' },
      action.icon && raw(icon(action.icon)),
      h('span', null, action.label),
    );
    on(button, 'tap', () => choose(action.value));
    return button;
  });
  const panel = h(
    'div',
    {
      class: 'ui-panel ui-dialog live-dialog kit-dialog',
      role: 'alertdialog',
      'aria-modal': 'true',
      'aria-label': textOf(spec.title),
    },
    closeControl(() => choose()),
    h(
      'div',
      { class: 'live-dialog-title' },
      mark && h('span', { class: 'kit-dialog-mark' }, raw(mark)),
      h('span', null, spec.title),
    ),
    spec.text && h('div', { class: 'soft live-dialog-text' }, spec.text),
    spec.extra && h('div', { class: 'kit-dialog-extra' }, spec.extra),
    h('div', { class: 'live-dialog-actions' }, actions),
  );
  // The panel itself has the keyboard until the Tab key leads on, and Enter then has only one thing to mean.
  panel.addEventListener('keydown', ({ key, repeat, target }) => {
    if (key === 'Enter' && !repeat && target === panel && actions.length === 1) actions[0].click();
  });
  return panel;
};

/** Opens a panel at the side of the screen, as soon as whatever is open now has closed. */
export const sheet = (content: Child, options: SheetOptions = {}): SheetHandle => {
  const kind = options.side === 'start' ? 'chat' : 'sheet';
  let close = () => {};
  const closed = new Promise<void>(resolve => {
    ({ close } = showInTurn<void>(kind, choose => sheetPanel(content, options, choose), resolve));
  });
  return { close, closed };
};

const sheetPanel = (content: Child, { title, side, cls, bare }: SheetOptions, close: () => void) =>
  h(
    'div',
    {
      class: ['ui-panel live-sheet', side === 'start' && 'start', cls].filter(Boolean).join(' '),
      role: 'dialog',
      'aria-modal': 'true',
      'aria-label': title ? textOf(title) : null,
    },
    bare
      ? content
      : [
          h(
            'div',
            { class: 'ui-head' },
            h('div', { class: 'grow' }, title && h('h2', null, title)),
            closeControl(close),
          ),
          h('div', { class: 'live-sheet-body' }, content),
        ],
  );
