import './motion.css';
import { textCatalogue } from '../text/index.ts';
import { h } from './element.ts';

const deltaMs = 900;

/** Whether things may move on the screen. They don't when the player's system asks for less motion. */
export const motionOn = (): boolean =>
  typeof globalThis.matchMedia === 'function' && !matchMedia('(prefers-reduced-motion: reduce)').matches;

/** Plays an animation class from its start, also when it is still playing. */
export const play = (element: Element, cls: string): void => {
  if (!element.classList.contains(cls)) {
    element.classList.add(cls);
    return;
  }
  element.classList.remove(cls);
  requestAnimationFrame(() => {
    if (element.isConnected) element.classList.add(cls);
  });
};

/**
 * Changes what an element holds. The new content comes in from the right (1) or the left (-1), or is simply there
 * (0).
 */
export const swap = (element: Element, node: Node, direction = 1): void => {
  element.classList.remove('kit-swap-fwd', 'kit-swap-back');
  element.replaceChildren(node);
  if (direction !== 0 && motionOn()) play(element, direction > 0 ? 'kit-swap-fwd' : 'kit-swap-back');
};

export const pop = (element: Element): void => {
  if (motionOn()) play(element, 'kit-pop');
};

/** Lets a number such as +300 or −50 rise over the thing that has changed. */
export const flyDelta = (element: Element, delta: number): HTMLElement | null => {
  if (delta === 0 || !motionOn()) return null;
  element.querySelector(':scope > .kit-delta')?.remove();
  const { gain, loss } = textCatalogue.kit;
  const label = h(
    'span',
    { class: delta > 0 ? 'kit-delta up' : 'kit-delta down', 'aria-hidden': 'true' },
    delta > 0 ? gain(delta) : loss(-delta),
  );
  if (getComputedStyle(element).position === 'static') (element as HTMLElement).style.position = 'relative';
  element.append(label);
  setTimeout(() => label.remove(), deltaMs);
  return label;
};
