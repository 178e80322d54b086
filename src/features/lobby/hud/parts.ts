import type { PlainFeature } from '../../../shell/feature-names.ts';
import { openGuarded } from '../../../shell/guarded.ts';
import { type Child, h, on } from '../../../ui/index.ts';

/** A button of the lobby that opens a feature. */
export const opener = (feature: PlainFeature, cls: string, ...children: Child[]) => {
  const element = h('button', { class: cls, type: 'button', 'data-target': feature }, children);
  on(element, 'tap', () => openGuarded(feature));
  return element;
};

export const label = (element: HTMLElement, words: string) => {
  element.setAttribute('aria-label', words);
  element.title = words;
};

/** The red dot on a button's corner: how much is waiting there, or one sign for any amount. */
export const badgeDot = (sign?: string) => {
  const el = h('span', { class: 'lb-dot', hidden: true });
  return {
    el,
    set(count: number) {
      el.hidden = !(count > 0);
      el.textContent = sign ?? (count > 99 ? '99+' : String(count));
    },
  };
};
