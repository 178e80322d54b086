import { dragFling } from './fling.ts';

type Scroller = { list: HTMLElement; sideways: boolean };

/** The nearest list around an element that has more to show than fits, if a finger could scroll it from there. */
const scrollerAround = (from: EventTarget | null): Scroller | null => {
  for (let list = from as HTMLElement | null; list instanceof HTMLElement; list = list.parentElement) {
    const { overflowX, overflowY, touchAction } = getComputedStyle(list);
    if (touchAction === 'none' || list.matches('input, textarea')) return null;
    if (/auto|scroll/.test(overflowY) && list.scrollHeight > list.clientHeight + 1)
      return { list, sideways: false };
    if (/auto|scroll/.test(overflowX) && list.scrollWidth > list.clientWidth + 1)
      return { list, sideways: true };
  }
  return null;
};

/** Lets a mouse drag every list as a finger does, and its wheel also turn those that lie sideways. */
export const wireMouseScrolling = () => {
  document.addEventListener(
    'pointerdown',
    ({ pointerType, target }) => {
      if (pointerType !== 'mouse') return;
      const scroller = scrollerAround(target);
      if (scroller) dragFling(scroller.list, scroller.sideways); // It hears this very press, too.
    },
    { capture: true },
  );
  document.addEventListener(
    'wheel',
    event => {
      if (event.deltaX !== 0 || event.shiftKey || event.ctrlKey || event.defaultPrevented) return;
      const scroller = scrollerAround(event.target);
      if (!scroller?.sideways) return;
      const { list } = scroller;
      const before = list.scrollLeft;
      const linePx = event.deltaMode === WheelEvent.DOM_DELTA_LINE ? 40 : 1;
      list.scrollLeft += event.deltaY * linePx;
      // At its end, what lies around it scrolls on.
      if (list.scrollLeft !== before) event.preventDefault();
    },
    { passive: false },
  );
};
