import './buy-bar.css';
import { type Child, h } from '../ui/element.ts';
import { snapshotFocus } from '../ui/layers/focus-memory.ts';
import { pop } from '../ui/motion.ts';
import { type ArtSource, art } from '../ui/widgets/art.ts';

export type BuyBarSpec = { art?: ArtSource; name: string; line?: Child; actions?: readonly HTMLElement[] };

const mostActions = 4;
const mostLines = 2;
const slideMs = 180;

const lineBoxes = (element: Element): DOMRect[] => {
  const range = document.createRange();
  range.selectNodeContents(element);
  return [...range.getClientRects()];
};

const overflows = (name: Element, line: Element | null): boolean => {
  const boxes = lineBoxes(name);
  const width = Math.max(0, ...boxes.map(({ right }) => right)) - Math.min(...boxes.map(({ left }) => left));
  const lines = new Set(line ? lineBoxes(line).map(({ top }) => Math.round(top)) : []);
  return width > name.clientWidth + 1 || lines.size > mostLines;
};

/** Shows only the icon of a button. Its text stays for screen readers. */
export const iconOnlyButton = (button: HTMLElement): void => {
  if (!button.querySelector('.ic')) return;
  for (const node of [...button.childNodes]) {
    if (node.nodeType === Node.TEXT_NODE && node.textContent?.trim()) {
      const word = h('span', { class: 'kit-word' });
      node.replaceWith(word);
      word.append(node);
    }
  }
  const words = [...button.querySelectorAll(':scope > .kit-word, :scope > span:not([class]), .two > *')].map(
    part => part.textContent,
  );
  if (!button.hasAttribute('aria-label')) button.setAttribute('aria-label', words.join(' '));
  button.classList.add('kit-icon-only');
};

/**
 * With a keyboard, the bar comes right after the tile that opened it: on the page, hundreds of other tiles lie between
 * them.
 */
const joinToTile = (bar: HTMLElement) => {
  let list: HTMLElement | null = null;
  let opener: HTMLElement | null = null;
  /** Whether the keyboard has come from the tile, and so goes on from there. */
  let cameFromTile = false;

  /** null when it has left the list, as under a filter for what can be bought. */
  const tile = () => (opener?.isConnected ? opener : null);
  const nextStop = (backwards: boolean): Element | null | undefined => {
    const buttons = [...bar.querySelectorAll('button')];
    const { activeElement } = document;
    if (activeElement === tile() && !backwards) return buttons[0];
    if (!cameFromTile || activeElement !== buttons.at(backwards ? 0 : -1)) return null;
    return backwards ? tile() : tile()?.nextElementSibling;
  };
  const onKey = (event: KeyboardEvent) => {
    if (event.key !== 'Tab' || bar.hidden) return;
    const next = nextStop(event.shiftKey);
    cameFromTile = next ? bar.contains(next) : cameFromTile && bar.contains(document.activeElement);
    if (!(next instanceof HTMLButtonElement)) return;
    event.preventDefault();
    next.focus();
  };

  return {
    opened() {
      if (!list) {
        list = bar.parentElement;
        list?.addEventListener('keydown', onKey);
      }
      const { activeElement } = document;
      if (activeElement instanceof HTMLElement && activeElement.matches('.kit-tile')) opener = activeElement;
    },
    giveFocusBack() {
      // The list scrolls to the tile for the keyboard alone: it doesn't jump under a finger.
      const pressed = bar.querySelector(':focus');
      if (pressed) tile()?.focus({ preventScroll: !pressed.matches(':focus-visible') });
    },
  };
};

/** The bar that slides up under a list, with the picked item and the buttons for it. */
export const buyBar = () => {
  const el = h('div', { class: 'kit-buybar', hidden: true });
  const keyboard = joinToTile(el);
  let open = false;
  let hiding: ReturnType<typeof setTimeout> | undefined;

  const makeRoom = (name: HTMLElement, line: HTMLElement | null, actions: readonly HTMLElement[]) => {
    if (overflows(name, line)) {
      if (actions.length > 1) iconOnlyButton(actions[0]!);
      if (overflows(name, line)) el.classList.add('tight');
    }
    el.parentElement?.style.setProperty('--kit-buybar-h', `${el.offsetHeight}px`);
  };

  const fitWhenLaidOut = (name: HTMLElement, line: HTMLElement | null, actions: readonly HTMLElement[]) => {
    let fitted = false;
    const attempt = () => {
      if (fitted || el.offsetWidth === 0 || !el.contains(name)) return;
      fitted = true;
      makeRoom(name, line, actions);
    };
    attempt();
    if (fitted) return;
    requestAnimationFrame(attempt);
    setTimeout(attempt, 60);
  };

  return {
    el,
    get open() {
      return open;
    },
    show({ art: source, name: words, line: lineWords, actions = [] }: BuyBarSpec) {
      const shown = actions.slice(0, mostActions);
      const name = h('b', null, words);
      const line = lineWords ? h('small', null, lineWords) : null;
      const restoreFocus = snapshotFocus(el);
      el.classList.remove('tight');
      el.replaceChildren(
        art(source),
        h('div', { class: 'kit-buybar-text' }, name, line),
        h('div', { class: 'kit-buybar-actions' }, shown),
      );
      clearTimeout(hiding);
      el.hidden = false;
      if (!restoreFocus()) keyboard.opened();
      if (open) pop(el);
      else {
        // Reading the height applies the start position first; without that the bar would appear without sliding.
        void el.offsetHeight;
        el.classList.add('on');
      }
      open = true;
      fitWhenLaidOut(name, line, shown);
    },
    hide() {
      open = false;
      keyboard.giveFocusBack();
      el.classList.remove('on');
      clearTimeout(hiding);
      hiding = setTimeout(() => {
        el.hidden = true;
      }, slideMs);
    },
  };
};
