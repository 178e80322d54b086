/*
 * Makes a row or a column of tabs, both run by the same selection logic. `tabs` and `rail` build
 * the buttons and their container and pass them to `selection`, which keeps the selected index and
 * the set of disabled ones and writes both to the buttons as classes and attributes. A tap and a
 * caller go through the same `set`, so the same checks hold for both. Pictures in a rail load on
 * their own, apart from the selection.
 */
import './tabs.css';
import { h, raw } from '../element.ts';
import { type IconName, icon } from '../icons.ts';
import { on } from '../taps.ts';

export type Selection = {
  el: HTMLElement;
  /** -1 while nothing can be selected. */
  readonly value: number;
  /**
   * Does nothing for an index that has no button, is disabled or is already selected. With
   * `silent` the buttons change but `onSelect` isn't called.
   */
  set: (index: number, silent?: boolean) => void;
  /**
   * Replaces the badge that was there. A count of 0 just removes it, and 100 or more is shown as
   * 99+.
   */
  badge: (index: number, count: number) => void;
  /**
   * Leaves the selection alone: a tab that is disabled while selected stays selected.
   */
  setDisabled: (index: number, disabled: boolean) => void;
  isDisabled: (index: number) => boolean;
};

export type RailItem = { label: string; art?: string; icon?: IconName; disabled?: boolean };

type SelectionParts = {
  el: HTMLElement;
  buttons: HTMLButtonElement[];
  onSelect?: (index: number) => void;
  initial: number;
  disabledAtFirst?: number[];
  /**
   * Whether a disabled button also gets a lock drawn on it. `rail` asks for this and `tabs`
   * doesn't.
   */
  showLocks?: boolean;
};

const selection = ({
  el,
  buttons,
  onSelect,
  initial,
  disabledAtFirst = [],
  showLocks,
}: SelectionParts): Selection => {
  const disabled = new Set<number>();
  let value = -1;

  const set = (index: number, silent = false) => {
    if (!buttons[index] || disabled.has(index) || index === value) return;
    value = index;
    buttons.forEach((button, place) => {
      button.classList.toggle('on', place === index);
      button.setAttribute('aria-selected', String(place === index));
    });
    if (!silent) onSelect?.(index);
  };

  const setDisabled = (index: number, off: boolean) => {
    const button = buttons[index];
    if (!button) return;
    if (off) disabled.add(index);
    else disabled.delete(index);
    button.disabled = off;
    button.setAttribute('aria-disabled', String(off));
    button.classList.toggle('es-rail-disabled', off);
    if (!showLocks) return;
    // The old lock goes first in either case, so disabling a button twice doesn't leave two locks
    // on it.
    button.querySelector('.ui-rail-lock')?.remove();
    if (off) button.append(h('i', { class: 'ui-rail-lock', 'aria-hidden': 'true' }, raw(icon('lock'))));
  };

  buttons.forEach((button, index) => {
    on(button, 'tap', () => set(index));
  });
  // This has to come before the first selection, which passes over disabled buttons. With
  // `initial` 0 and buttons 0 and 1 disabled, button 2 is selected. If all are disabled,
  // `findIndex` gives -1, `set` refuses it and `value` stays -1. The selection is silent, as the
  // caller doesn't have the result yet.
  for (const index of disabledAtFirst) setDisabled(index, true);
  set(
    buttons[initial] && !disabled.has(initial) ? initial : buttons.findIndex((_, i) => !disabled.has(i)),
    true,
  );

  return {
    el,
    // A getter, since a plain property would keep the index from the time when the object was
    // made.
    get value() {
      return value;
    },
    set,
    setDisabled,
    isDisabled: index => disabled.has(index),
    badge(index, count) {
      const button = buttons[index];
      button?.querySelector('.live-badge')?.remove();
      if (count > 0)
        button?.append(h('span', { class: 'ui-dotmark live-badge' }, count > 99 ? '99+' : count));
    },
  };
};

/** A row of tabs over the thing that they change. */
export const tabs = (
  labels: readonly string[],
  onSelect?: (index: number) => void,
  initial = 0,
): Selection => {
  const buttons = labels.map(label =>
    h('button', { class: 'ui-tab', type: 'button', role: 'tab', 'aria-selected': 'false' }, label),
  );
  const el = h('div', { class: 'ui-tabs', role: 'tablist' }, buttons);
  return selection({ el, buttons, onSelect, initial });
};

const firstAgainAfterMs = 4000;

/**
 * One that can't be had is asked for again, as a server that starts anew is soon back. Each wait is twice as long as the
 * last, since the picture may not exist at all.
 */
const railArt = (src: string) => {
  const image = h('img', { class: 'ui-rail-art', src, alt: '', draggable: 'false' });
  const show = (there: boolean) => image.classList.toggle('missing', !there);
  let againAfterMs = firstAgainAfterMs;
  image.addEventListener('load', () => show(true));
  image.addEventListener('error', () => {
    show(false);
    // The waits are 4, 8, 16 seconds and so on. Once the image is off the page its source isn't
    // set again, so no further error comes and the chain ends.
    setTimeout(() => {
      if (image.isConnected) image.src = src;
    }, againAfterMs);
    againAfterMs *= 2;
  });
  return image;
};

/** A column of tabs with pictures, at the side of a panel. */
export const rail = (
  items: readonly RailItem[],
  onSelect?: (index: number) => void,
  initial = 0,
): Selection => {
  const buttons = items.map(({ label, art, icon: name }) =>
    h(
      'button',
      { type: 'button', role: 'tab', 'aria-selected': 'false' },
      art ? railArt(art) : name && raw(icon(name)),
      h('span', null, label),
    ),
  );
  const el = h('div', { class: 'ui-rail', role: 'tablist', 'aria-orientation': 'vertical' }, buttons);
  // Turns the flags into indexes: if only the second of three items is disabled, this is [1].
  const disabledAtFirst = items.flatMap(({ disabled }, index) => (disabled ? [index] : []));
  return selection({ el, buttons, onSelect, initial, disabledAtFirst, showLocks: true });
};
