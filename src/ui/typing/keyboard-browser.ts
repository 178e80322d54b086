import './keyboard-browser.css';
import { isTextField, pressedByMouse, pressedRecently, type TextField, usable } from './text-fields.ts';

const openBelowShare = 0.8;
const settleMs = 50;

/** Watches for the keyboard in a browser, where it shows only by making the visible part of the page smaller. */
export const startBrowserKeyboard = () => {
  const root = document.documentElement;
  const baselines = { landscape: 0, portrait: 0 };
  let watched: TextField | null = null;
  let marked: Element[] = [];

  const orientation = () => (innerWidth >= innerHeight ? 'landscape' : 'portrait');
  const visibleHeight = () => globalThis.visualViewport?.height ?? innerHeight;
  const focusedField = () => (isTextField(document.activeElement) ? document.activeElement : null);

  /**
   * Tells the style sheets which part of the page can be seen, because most keyboards lie over the page without
   * making it smaller.
   */
  const tellWhatIsSeen = () => {
    root.style.setProperty('--kb-top', `${globalThis.visualViewport?.offsetTop ?? 0}px`);
    root.style.setProperty('--kb-height', `${visibleHeight()}px`);
  };

  const clearMarks = () => {
    for (const element of marked) element.classList.remove('kb-path', 'kb-keep');
    marked = [];
    root.classList.remove('kb-open');
  };

  const keepOnly = (field: TextField) => {
    const kept = field.closest('.live-input-wrap') ?? field;
    if (kept.classList.contains('kb-keep') && root.classList.contains('kb-open')) return;
    clearMarks();
    kept.classList.add('kb-keep');
    marked.push(kept);
    for (let parent = kept.parentElement; parent && parent !== document.body; parent = parent.parentElement) {
      parent.classList.add('kb-path');
      marked.push(parent);
    }
    root.classList.add('kb-open');
  };

  const look = () => {
    const height = visibleHeight();
    const side = orientation();
    const field = focusedField();
    if (!field || height > baselines[side]) baselines[side] = height;
    const covered =
      field !== null &&
      field === watched &&
      usable(field) &&
      height < openBelowShare * baselines[side] &&
      !field.closest('[data-kb-free]');
    if (!covered) {
      clearMarks();
      return;
    }
    tellWhatIsSeen();
    keepOnly(field);
  };
  const lookSoon = () => setTimeout(look, settleMs);

  baselines[orientation()] = visibleHeight();
  for (const change of ['resize', 'scroll']) globalThis.visualViewport?.addEventListener(change, look);
  addEventListener('resize', look);
  document.addEventListener('focusin', ({ target }) => {
    if (!isTextField(target)) return;
    // With a mouse, the page gets smaller only because the player zooms in or changes the window.
    if (pressedRecently(target) && !pressedByMouse()) {
      watched = target;
      lookSoon();
    } else {
      watched = null;
      clearMarks();
    }
  });
  document.addEventListener('focusout', () =>
    setTimeout(() => {
      if (document.activeElement !== watched) watched = null;
      look();
    }, settleMs),
  );

  return {
    dismiss() {
      watched = null;
      clearMarks();
    },
  };
};
