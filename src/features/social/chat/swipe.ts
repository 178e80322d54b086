/*
 * Tracks a single pointer from its press on the line to its release. Listeners on the window live
 * as long as the gesture's abort signal, so a new press, a scroll or the end drops them together.
 * The pull is shown through CSS variables and classes, and the reply runs on release.
 */
import { clamp } from '../../../base/numbers.ts';
import { replySwipePx } from '../../../panels/chat/words.ts';

const furthestPx = 68;
const scrollFromPx = 12;
const swipeFromPx = 10;
const flatness = 1.4;

/**
 * Calls `onReply` when the line is swiped to the left. The returned function says whether the current tap is only
 * the end of such a swipe.
 */
export const swipeToReply = (line: HTMLElement, onReply: () => void) => {
  let gesture: AbortController | undefined;
  let swiping = false;

  const begin = (down: PointerEvent) => {
    if (down.button > 0) return;
    gesture?.abort();
    gesture = new AbortController();
    swiping = false;
    let offset = 0;

    const show = (to: number) => {
      offset = to;
      line.style.setProperty('--pull', `${offset}px`);
      line.style.setProperty('--arrow', String(Math.min(1, -offset / replySwipePx)));
      line.classList.toggle('ready', offset <= -replySwipePx);
    };
    const move = ({ clientX, clientY }: PointerEvent) => {
      const [across, along] = [clientX - down.clientX, Math.abs(clientY - down.clientY)];
      // Mostly vertical movement past 12 px is a scroll, so following stops until the next press.
      if (!swiping && along > scrollFromPx && along >= Math.abs(across)) return gesture?.abort();
      // 20 px left and 10 px down starts a swipe (20 > 14), while 15 px down does not yet (20 <
      // 21).
      swiping ||= -across > swipeFromPx && -across > flatness * along;
      line.classList.toggle('ch-swiping', swiping);
      if (swiping) show(clamp(across, -furthestPx, 0));
    };
    const end = ({ type }: PointerEvent) => {
      gesture?.abort();
      if (type === 'pointerup' && offset <= -replySwipePx) onReply();
      line.classList.remove('ch-swiping');
      show(0);
      // The click comes right after `pointerup`, so `swiping` must stay true until it has been
      // handled.
      setTimeout(() => {
        swiping = false;
      });
    };

    const steps = [
      ['pointermove', move],
      ['pointerup', end],
      ['pointercancel', end],
    ] as const;
    for (const [kind, step] of steps) {
      const follow = (event: PointerEvent) => event.pointerId === down.pointerId && step(event);
      addEventListener(kind, follow, { signal: gesture.signal, capture: true });
    }
  };

  line.addEventListener('pointerdown', begin, { capture: true });
  return () => swiping;
};
