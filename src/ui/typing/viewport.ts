import { numberOr } from '../../base/loose-numbers.ts';

export type Insets = { top: number; right: number; bottom: number; left: number };

/** The part of the page that can be seen, and how far to stay from its edges. */
export type ViewportBox = {
  width: number;
  height: number;
  offsetLeft: number;
  offsetTop: number;
  insets: Insets;
};

const leastInsetPx = 8;
const insetGapPx = 4;

const firstAbove0 = (...values: (number | undefined)[]): number => values.find(value => value && value > 0)!;

/** The safe areas that the game's layers use. While the player types, they stay as they were before. */
const readInsets = (): Insets => {
  const probe = document.createElement('div');
  probe.className = 'ui';
  probe.style.cssText =
    'visibility:hidden;padding:var(--safe-t,0) var(--safe-r,0) var(--safe-b,0) var(--safe-l,0);inset:auto;width:0;height:0';
  document.body.append(probe);
  const { paddingTop, paddingRight, paddingBottom, paddingLeft } = getComputedStyle(probe);
  const inset = (padding: string) => Math.max(leastInsetPx, (Number.parseFloat(padding) || 0) + insetGapPx);
  const insets = {
    top: inset(paddingTop),
    right: inset(paddingRight),
    bottom: inset(paddingBottom),
    left: inset(paddingLeft),
  };
  probe.remove();
  return insets;
};

export const readViewportBounds = (): ViewportBox => {
  const view = globalThis.visualViewport;
  const root = document.documentElement;
  return {
    width: firstAbove0(view?.width, innerWidth, root.clientWidth, 960),
    height: firstAbove0(view?.height, innerHeight, root.clientHeight, 540),
    offsetLeft: numberOr(view?.offsetLeft, 0),
    offsetTop: numberOr(view?.offsetTop, 0),
    insets: readInsets(),
  };
};
