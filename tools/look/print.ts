/**
 * Runs in the page. Lists each kind of visible text that is smaller than `least` pixels, with its size and an example,
 * and each that is cut off: a part of it lies outside the window, or outside a box that clips it and can't be scrolled
 * there. A text that ends in an ellipsis isn't meant. It also lists boxes that scroll by a few pixels only, since each
 * has a scroll bar on a laptop.
 */
export const listPrint = (least: number) => {
  const found = new Map<string, string>();

  /** Such a text is hidden, and not cut off. */
  const isOutside = (text: DOMRect, edge: DOMRect) =>
    text.right <= edge.left || text.left >= edge.right || text.bottom <= edge.top || text.top >= edge.bottom;

  const isCut = (parent: Element, whole: DOMRect, { left, right, top, bottom, height }: DOMRect) => {
    /** Letters leave some of their line's height free. */
    const free = 0.1 * height;
    const reachesOut = (edge: Pick<DOMRect, 'left' | 'right' | 'top' | 'bottom'>) => ({
      x: left < edge.left - 2 || right > edge.right + 2,
      y: top + free < edge.top - 2 || bottom - free > edge.bottom + 2,
    });
    const canScroll = { x: false, y: false };
    let position = 'static';
    for (let box: Element | null = parent; box && box !== document.body; box = box.parentElement) {
      const style = getComputedStyle(box);
      if (position === 'fixed') break;
      const isPassed = position === 'absolute' && style.position === 'static' && style.transform === 'none';
      if (isPassed || style.display === 'inline') continue;
      position = style.position;
      const edge = box.getBoundingClientRect();
      const out = reachesOut(edge);
      for (const [axis, overflow] of [
        ['x', style.overflowX],
        ['y', style.overflowY],
      ] as const) {
        if (overflow === 'visible' || canScroll[axis]) continue;
        const isLonger =
          axis === 'x' ? box.scrollWidth > box.clientWidth + 1 : box.scrollHeight > box.clientHeight + 1;
        if (isLonger && overflow !== 'hidden' && overflow !== 'clip') canScroll[axis] = true;
        else if (out[axis]) {
          const isShortened =
            axis === 'x' ? style.textOverflow === 'ellipsis' : style.webkitLineClamp !== 'none';
          return !isShortened && !isOutside(whole, edge);
        }
      }
    }
    const out = reachesOut({ left: 0, top: 0, right: innerWidth, bottom: innerHeight });
    return (out.x && !canScroll.x) || (out.y && !canScroll.y);
  };

  const texts = document.createTreeWalker(document.body, NodeFilter.SHOW_TEXT);
  while (texts.nextNode()) {
    const words = texts.currentNode.textContent!.trim();
    const parent = texts.currentNode.parentElement!;
    if (!words || !parent.checkVisibility({ opacityProperty: true, visibilityProperty: true })) continue;
    const range = document.createRange();
    range.selectNodeContents(texts.currentNode);
    const whole = range.getBoundingClientRect();
    const { width, left, right, top, bottom } = whole;
    if (width < 2 || right < 0 || bottom < 0 || left > innerWidth || top > innerHeight) continue;
    const path = [parent.parentElement?.parentElement, parent.parentElement, parent]
      .map(one => one && (one.classList[0] ? `.${one.classList[0]}` : one.localName))
      .join(' ');
    const size = Number.parseFloat(getComputedStyle(parent).fontSize);
    if (size <= least - 0.05) found.set(path, `${size.toFixed(1)}px "${words.slice(0, 24)}"`);
    // What lies under another screen can't be seen at all.
    const atItsPlace = document.elementFromPoint((left + right) / 2, (top + bottom) / 2);
    if (!atItsPlace?.contains(parent) && !parent.contains(atItsPlace)) continue;
    if ([...range.getClientRects()].some(line => isCut(parent, whole, line)))
      found.set(`${path} `, `cut off "${words.slice(0, 24)}"`);
  }
  for (const box of document.querySelectorAll('.ui *')) {
    const { overflowX, overflowY } = getComputedStyle(box);
    const more = Math.max(
      /auto|scroll/.test(overflowX) ? box.scrollWidth - box.clientWidth : 0,
      /auto|scroll/.test(overflowY) ? box.scrollHeight - box.clientHeight : 0,
    );
    if (more > 0 && more < 8 && box.checkVisibility({ visibilityProperty: true }))
      found.set(`.${[...box.classList].join('.')}`, `scrolls by ${more}px`);
  }
  return [...found].map(([path, what]) => `  ${what}  ${path}`);
};
