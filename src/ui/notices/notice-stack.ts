import './notices.css';
import { createSignal } from '../../base/signal.ts';
import { h } from '../element.ts';
import { on } from '../taps.ts';
import { placeNotices } from './notice-place.ts';

export type NoticeSlot = (typeof noticeSlots)[number];

/** From top to bottom, the most important first. */
const noticeSlots = ['conn', 'urgent', 'pills', 'ach', 'toasts'] as const;

let stack: HTMLElement | null = null;
const slots = {} as Record<NoticeSlot, HTMLElement>;
let watcher: MutationObserver | null = null;
let placement: { stop: () => void } | null = null;
let refreshing = false;

const lost = createSignal();

/** Called when the stack has been taken off the page, together with all that it showed. */
export const onNoticesLost = lost.on;

const makeStack = () => {
  watcher?.disconnect();
  placement?.stop();
  placement = null;
  lost.tell();

  for (const name of noticeSlots) {
    slots[name] = h('div', { class: 'ns-slot', 'data-slot': name, hidden: true });
  }
  stack = h('div', { class: 'ui ns-stack', 'data-notify-stack': true }, Object.values(slots));
  document.body.append(stack);

  watcher = new MutationObserver(changes => {
    if (changes.some(({ type, target }) => type === 'childList' || !isSlot(target))) refreshNoticeSlots();
  });
  watcher.observe(stack, { childList: true, subtree: true, attributes: true, attributeFilter: ['hidden'] });
};

const isSlot = (node: Node) => node.parentNode === stack;

const slotElement = (slot: NoticeSlot): HTMLElement => {
  if (!stack?.isConnected) makeStack();
  return slots[slot];
};

/**
 * Shows the slots that have something to show, and hides the others. Call it after showing or hiding a notice
 * yourself.
 */
export const refreshNoticeSlots = (only?: NoticeSlot): void => {
  if (refreshing || !stack) return;
  refreshing = true;
  for (const name of only ? [only] : noticeSlots) {
    slots[name].hidden = ![...slots[name].children].some(child => !(child as HTMLElement).hidden);
  }
  const showing = noticeSlots.some(name => !slots[name].hidden);
  if (showing) placement ??= placeNotices(stack);
  else {
    placement?.stop();
    placement = null;
  }
  refreshing = false;
};

const closeOnTap = (element: HTMLElement) => {
  const close = () => {
    element.classList.remove('in');
    element.classList.add('out');
    element.remove();
    refreshNoticeSlots('ach');
  };
  on(element, 'tap', close);
  element.addEventListener('click', event => {
    if (event.detail >= 1) close();
  });
};

/** Puts a notice into its slot at the top of the page; returns what takes it away. */
export const mountNotice = (slot: NoticeSlot, element: HTMLElement): (() => void) => {
  slotElement(slot).append(element);
  if (slot === 'ach') closeOnTap(element);
  refreshNoticeSlots(slot);
  let mounted = true;
  return () => {
    if (!mounted) return;
    mounted = false;
    element.remove();
    refreshNoticeSlots(slot);
  };
};
