/** The lists that a screen scrolls; their places are kept while another screen covers them. */
export const scrollLists = '.kit-grid, .lk-scroll, .live-list, .bd-list, [data-list], [data-keep-scroll]';

type Offset = { top: number; left: number };
export type ScrollSnapshot = { box: Offset; lists: Offset[] };
type Target = Element | (() => Element | null | undefined);

const restoreForMs = 4000;
const retryMs = 50;
const playerActions = ['pointerdown', 'touchstart', 'wheel', 'keydown'];

const offsetOf = (element: Element): Offset => ({
  top: element.scrollTop || 0,
  left: element.scrollLeft || 0,
});
const isZero = ({ top, left }: Offset) => top === 0 && left === 0;

export const readScroll = (element: Element, selector = scrollLists): ScrollSnapshot => ({
  box: offsetOf(element),
  lists: [...element.querySelectorAll(selector)].map(offsetOf),
});

const applyOffset = (element: Element | undefined, wanted: Offset): boolean => {
  if (isZero(wanted)) return true;
  if (!element) return false;
  for (const side of ['top', 'left'] as const) {
    const property = side === 'top' ? 'scrollTop' : 'scrollLeft';
    if (wanted[side] !== 0 && Math.abs(element[property] - wanted[side]) > 1)
      element[property] = wanted[side];
  }
  const now = offsetOf(element);
  return (['top', 'left'] as const).every(
    side => wanted[side] === 0 || Math.abs(now[side] - wanted[side]) <= 1,
  );
};

/**
 * Scrolls lists back to where they were. Tries again while their rows and pictures arrive, until the player does
 * something.
 */
export const restoreScroll = (
  target: Target,
  snapshot: ScrollSnapshot,
  { sel = scrollLists, still }: { sel?: string; still?: () => boolean } = {},
): (() => void) => {
  if ([snapshot.box, ...snapshot.lists].every(isZero)) return () => {};
  const deadline = Date.now() + restoreForMs;
  let element: Element | null | undefined;
  let retry: ReturnType<typeof setTimeout> | undefined;
  let stopped = false;

  const stop = () => {
    stopped = true;
    clearTimeout(retry);
    element?.removeEventListener('load', attempt, true);
    for (const kind of playerActions) document.removeEventListener(kind, stop, true);
  };
  const attempt = () => {
    if (stopped) return;
    clearTimeout(retry);
    if (still?.() === false) return stop();
    const current = typeof target === 'function' ? target() : target;
    if (current !== element) {
      element?.removeEventListener('load', attempt, true);
      element = current;
      element?.addEventListener('load', attempt, true);
    }
    const lists = element ? [...element.querySelectorAll(sel)] : [];
    const placed = [
      applyOffset(element ?? undefined, snapshot.box),
      ...snapshot.lists.map((offset, index) => applyOffset(lists[index], offset)),
    ];
    if (placed.every(Boolean) || Date.now() >= deadline) return stop();
    retry = setTimeout(attempt, retryMs);
  };

  for (const kind of playerActions) document.addEventListener(kind, stop, { capture: true, passive: true });
  attempt();
  return stop;
};

export const snapshotScroll = (element: Element, options: { sel?: string; still?: () => boolean } = {}) => {
  const snapshot = readScroll(element, options.sel);
  return () => restoreScroll(element, snapshot, options);
};

/** Remembers how far the lists were scrolled, for several things that are shown in one place after each other. */
export const scrollMemory = (selector = scrollLists) => {
  const kept = new WeakMap<object, ScrollSnapshot>();
  let stop = () => {};
  return {
    leave(key: object, element?: Element | null) {
      stop();
      if (element) kept.set(key, readScroll(element, selector));
    },
    back(key: object, element: Target, still?: () => boolean) {
      stop();
      const snapshot = kept.get(key);
      if (snapshot) stop = restoreScroll(element, snapshot, { sel: selector, still });
    },
    forget: (key: object) => void kept.delete(key),
  };
};
