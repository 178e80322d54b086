// A bubble that leads a new player, after the Coach's lesson, through buying and wearing their first jersey.
import './first-kit.css';
import { createCleanups } from '../../../base/cleanups.ts';
import { clamp } from '../../../base/numbers.ts';
import { stored } from '../../../base/stored.ts';
import { textCatalogue } from '../../../text/index.ts';
import { h, setText } from '../../../ui/element.ts';
import { blockTaps } from '../../../ui/taps.ts';

const lessonDone = stored('penalty.firstKitLesson');
const lookEveryMs = 250;
const praiseMs = 2600;
const gapPx = 12;
const edgePx = 8;
const leastTopPx = 4;

type Step = { target: Element | null; text: string; done?: true };

/** Works out the next step from what the room shows. */
const stepIn = (room: Element, kit: string): Step => {
  const words = textCatalogue.firstKit;
  const tile = room.querySelector<HTMLElement>(`.kit-tile[data-item="${kit}"]`);
  if (!tile) return { target: room.querySelector('[data-folder="jersey"]'), text: words.openJerseys };
  if (tile.dataset.state === 'wearing') return { target: tile, text: words.done, done: true };
  const isInBar = tile.matches('.picked');
  const button = isInBar && room.querySelector('.kit-buybar.on .kit-buybar-actions > :last-child');
  if (!button) return { target: tile, text: words.tap(tile.querySelector('.kit-tile-name')!.textContent) };
  return { target: button, text: button.querySelector('.kit-price, .ui-coin') ? words.buy : words.wear };
};

/** Whether any of it can be seen: the list may be scrolled, and the bar of another item may lie over the tile. */
const isInSight = (target: Element) => {
  const { left, top, width, height } = target.getBoundingClientRect();
  return [0.1, 0.5, 0.9].some(share =>
    target.contains(document.elementFromPoint(left + width / 2, top + height * share)),
  );
};

const placeBubble = (bubble: HTMLElement, target: Element) => {
  const { left, top, bottom, width } = target.getBoundingClientRect();
  const middle = left + width / 2;
  const x = clamp(middle - bubble.offsetWidth / 2, edgePx, innerWidth - bubble.offsetWidth - edgePx);
  const above = top - gapPx - bubble.offsetHeight;
  const below = bubble.classList.toggle('below', above < leastTopPx);
  bubble.style.left = `${x}px`;
  bubble.style.top = `${below ? bottom + gapPx : above}px`;
  bubble.style.setProperty('--fk-arrow-x', `${middle - x}px`);
};

/** Starts the lesson, unless the player has finished it before. Returns a function that ends it. */
export const startFirstKitLesson = (room: Element, body?: string) => {
  const cleanups = createCleanups();
  if (lessonDone.get() === '1') return cleanups.run;
  const kit = body === 'girl' ? 'kit-004' : 'kit-003';
  const bubble = h('div', { class: 'ui fk-bubble', role: 'status', 'aria-live': 'polite', hidden: true });
  let spot: Element | null = null;
  let praised = false;
  let said = '';

  const look = () => {
    if (!room.isConnected) return cleanups.run();
    const { target, text, done } = stepIn(room, kit);
    if (done && !praised) {
      praised = true;
      lessonDone.set('1');
      cleanups.after(praiseMs, cleanups.run);
    }
    // On a low screen the tile may lie further down, and one that is worn has moved to the top. This comes only once a
    // step, so that the player can look through the others.
    if (text !== said) target?.scrollIntoView({ block: 'nearest' });
    said = text;
    // The bubble also hides while another screen covers the room.
    const shown = (done || !praised) && target && isInSight(target) ? target : null;
    if (shown !== spot) spot?.classList.remove('fk-spot');
    spot = shown;
    bubble.hidden = !spot;
    if (!spot) return;
    spot.classList.add('fk-spot');
    setText(bubble, text);
    placeBubble(bubble, spot);
  };

  /**
   * Whoever taps the words doesn't mean what lies below them, which would lead away from the lesson. The bubble can't take
   * the tap itself: a swipe that begins there has to scroll the list.
   */
  const dropTap = ({ clientX, clientY }: MouseEvent) => {
    const { left, right, top, bottom } = bubble.getBoundingClientRect();
    if (clientX > left && clientX < right && clientY > top && clientY < bottom) blockTaps(1);
  };

  document.body.append(bubble);
  addEventListener('resize', look);
  // On a list that has just scrolled, a tap counts only with the browser's click.
  const tapEnds = ['pointerup', 'click'] as const;
  for (const kind of tapEnds) addEventListener(kind, dropTap, { capture: true });
  cleanups.every(lookEveryMs, look);
  cleanups.add(() => {
    removeEventListener('resize', look);
    for (const kind of tapEnds) removeEventListener(kind, dropTap, { capture: true });
    spot?.classList.remove('fk-spot');
    bubble.remove();
  });
  look();
  return cleanups.run;
};
