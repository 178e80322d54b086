import './popovers.css';
import { clamp } from '../../base/numbers.ts';
import { type Child, h } from '../element.ts';
import { takeFocus } from '../focus.ts';
import { onTopScreen } from '../top-screen.ts';
import { type Insets, readViewportBounds } from '../typing/viewport.ts';

type Size = { width: number; height: number };
type Box = { top: number; bottom: number; left: number; right: number };
type Align = 'start' | 'end';
type PlaceOptions = { align?: Align; minWidth?: 'anchor' | number };

export type Placement = { side: 'above' | 'below'; top: number; left: number; maxHeight: number };

export type PopoverOptions = PlaceOptions & {
  anchor: HTMLElement;
  content: Child;
  /** Scrolling this closes the popover. */
  scroller?: Element | null;
  role?: string;
  ariaLabel?: string;
  cls?: string;
  onClose?: () => void;
};

export type Popover = { el: HTMLElement; place: () => void; close: () => void };

const gapPx = 6;
const leastWidthPx = 80;
const fadeMs = 140;

/** Below the anchor where the panel fits, above it where only that fits, else on the roomier side. */
export const computePopoverPlacement = (
  anchor: Box,
  panel: Size,
  viewport: Size,
  _align: Align,
  insets: Insets,
): Omit<Placement, 'left'> => {
  const above = anchor.top - gapPx - insets.top;
  const below = viewport.height - insets.bottom - anchor.bottom - gapPx;
  const side = panel.height <= below || below >= above ? 'below' : 'above';
  const maxHeight = Math.max(0, side === 'below' ? below : above);
  return { side, top: anchor.bottom + gapPx, maxHeight };
};

/** Puts a panel at its anchor, inside what can be seen of the page. */
export const placePopoverBox = (
  panel: HTMLElement,
  anchor: Pick<HTMLElement, 'getBoundingClientRect'>,
  { align = 'start', minWidth }: PlaceOptions = {},
): Placement => {
  const { width, height, offsetLeft, offsetTop, insets } = readViewportBounds();
  const usable = Math.max(leastWidthPx, width - insets.left - insets.right);
  const page = anchor.getBoundingClientRect();
  const at: Box = {
    top: page.top - offsetTop,
    bottom: page.bottom - offsetTop,
    left: page.left - offsetLeft,
    right: page.right - offsetLeft,
  };

  panel.style.maxWidth = `${Math.floor(usable)}px`;
  panel.style.maxHeight = '';
  const wanted = minWidth === 'anchor' ? page.width : (minWidth ?? 0);
  if (wanted > 0) panel.style.minWidth = `${Math.floor(Math.min(wanted, usable))}px`;

  const natural: Size = {
    width: Math.min(Math.max(panel.offsetWidth, panel.scrollWidth), usable),
    height: Math.max(panel.offsetHeight, panel.scrollHeight),
  };
  const { side, top, maxHeight } = computePopoverPlacement(at, natural, { width, height }, align, insets);
  panel.style.maxHeight = `${Math.floor(maxHeight)}px`;

  const placed: Size = {
    width: Math.min(panel.offsetWidth || natural.width, usable),
    height: Math.min(panel.offsetHeight || natural.height, maxHeight),
  };
  const left = clamp(
    align === 'end' ? at.right - placed.width : at.left,
    insets.left,
    width - placed.width - insets.right,
  );
  const y = clamp(
    side === 'above' ? at.top - placed.height - gapPx : top,
    insets.top,
    height - placed.height - insets.bottom,
  );
  panel.style.left = `${Math.round(offsetLeft + left)}px`;
  panel.style.top = `${Math.round(offsetTop + y)}px`;
  panel.dataset.side = side;
  return { side, top: y, left, maxHeight };
};

let open: Popover | null = null;
let followsScreens = false;

export const closePopover = (): void => open?.close();

/** A small panel at the control that opened it. Any press outside closes it and goes no further. */
export const openPopover = (options: PopoverOptions): Popover => {
  const { anchor, content, scroller, role = 'dialog', ariaLabel, cls, onClose } = options;
  closePopover();
  if (!followsScreens) {
    followsScreens = true;
    onTopScreen(closePopover);
  }

  const el = h(
    'div',
    { class: ['ui live-pop', cls].filter(Boolean).join(' '), role, 'aria-label': ariaLabel },
    content,
  );
  const catcher = h('div', { class: 'live-pop-catch' });
  document.body.append(catcher, el);

  const giveFocusBack = takeFocus(el, anchor);
  const listening = new AbortController();
  let row = anchor.getBoundingClientRect();
  const place = () => {
    // A list that is drawn anew replaces its rows: the panel then stays where the row was.
    if (anchor.isConnected) row = anchor.getBoundingClientRect();
    placePopoverBox(el, { getBoundingClientRect: () => row }, options);
  };
  const close = () => {
    if (listening.signal.aborted) return;
    if (open === popover) open = null;
    anchor.classList.remove('live-pop-anchor');
    listening.abort();
    catcher.remove();
    giveFocusBack();
    onClose?.();
    el.classList.add('out');
    setTimeout(() => el.remove(), fadeMs);
  };
  const popover: Popover = { el, place, close };
  open = popover;
  place();
  anchor.classList.add('live-pop-anchor');

  const { signal } = listening;
  catcher.addEventListener('pointerdown', event => {
    event.stopPropagation();
    event.preventDefault();
    close();
  });
  scroller?.addEventListener('scroll', close, { signal, passive: true });
  for (const kind of ['resize', 'orientationchange']) addEventListener(kind, place, { signal });
  for (const kind of ['resize', 'scroll'])
    globalThis.visualViewport?.addEventListener(kind, place, { signal });
  document.addEventListener(
    'keydown',
    event => {
      if (event.key !== 'Escape') return;
      event.preventDefault();
      event.stopPropagation();
      close();
    },
    { signal, capture: true },
  );
  return popover;
};

let stopWatching = () => {};

/** Tells when dialogs and sheets come and go. There is one watcher at a time. */
export const watchOverlays = (callback: () => void): void => {
  stopWatching();
  if (typeof MutationObserver === 'undefined' || !globalThis.document?.body) return;
  let layer: Element | null | undefined;
  const inLayer = new MutationObserver(callback);
  const look = () => {
    const current = document.querySelector('body > .ui-overlays');
    if (current === layer) return;
    layer = current;
    inLayer.disconnect();
    if (current) inLayer.observe(current, { childList: true });
    callback();
  };
  const inBody = new MutationObserver(look);
  inBody.observe(document.body, { childList: true });
  stopWatching = () => {
    inBody.disconnect();
    inLayer.disconnect();
  };
  look();
};
