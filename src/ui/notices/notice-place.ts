const panelGapPx = 8;
const leastWidthPx = 160;
const mostWidthPx = 540;
const settledMs = 350;

const panelEdge = (): number =>
  Math.max(
    0,
    ...[...document.querySelectorAll('.live-sheet.start')]
      .filter(panel => !panel.closest('.live-modal.out'))
      .map(panel => panel.getBoundingClientRect())
      .filter(box => box.width > 0)
      .map(box => box.right),
  );

/**
 * Writes on the stack of notices what they must stand clear of, which whatever lies on top says with
 * `data-notices`. Style sheets read it there: a selector that looked for it would make the browser search the
 * whole page after every change.
 */
const markWhatIsOnTop = (stack: HTMLElement) => {
  const owners = [...document.querySelectorAll<HTMLElement>('[data-notices]:not(.out)')];
  stack.dataset.over = owners.findLast(owner => !owner.closest('[hidden]'))?.dataset.notices ?? '';
};

/**
 * Keeps the notices clear of what is on top. When a panel has opened from the start edge, they stand in the free
 * space beside it.
 */
export const placeNotices = (stack: HTMLElement): { stop: () => void } => {
  let natural: { width: number; windowWidth: number } | null = null;
  let frame = 0;
  let settled: ReturnType<typeof setTimeout> | undefined;

  const clear = () => {
    for (const property of ['left', 'width', 'max-width']) stack.style.removeProperty(property);
  };

  const naturalWidth = (): number => {
    if (!stack.style.width) {
      natural = { width: stack.getBoundingClientRect().width, windowWidth: innerWidth };
      return natural.width;
    }
    if (natural?.windowWidth === innerWidth) return natural.width;
    const em = Number.parseFloat(getComputedStyle(stack).fontSize);
    return em ? Math.min(36 * em, Math.max(leastWidthPx, innerWidth - 1.2 * em)) : 360;
  };

  const place = () => {
    markWhatIsOnTop(stack);
    const edge = panelEdge();
    if (edge === 0) return clear();
    const free = innerWidth - edge - 2 * panelGapPx;
    if (innerWidth / 2 - naturalWidth() / 2 >= edge + panelGapPx || free < leastWidthPx) return clear();
    stack.style.left = `${edge + panelGapPx + free / 2}px`;
    stack.style.width = `${Math.min(mostWidthPx, free)}px`;
    stack.style.maxWidth = `${free}px`;
  };

  const placeSoon = () => {
    frame ||= requestAnimationFrame(() => {
      frame = 0;
      place();
    });
    clearTimeout(settled);
    settled = setTimeout(place, settledMs);
  };

  const watcher = new MutationObserver(placeSoon);
  watcher.observe(document.body, { childList: true, subtree: true, attributeFilter: ['data-notices'] });
  addEventListener('resize', placeSoon);
  place();

  return {
    stop() {
      watcher.disconnect();
      removeEventListener('resize', placeSoon);
      cancelAnimationFrame(frame);
      clearTimeout(settled);
      clear();
    },
  };
};
