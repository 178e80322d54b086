import { playSound } from '../sound/sounds.ts';
import { mayOnlyStopList } from '../ui/taps.ts';

const tappable = [
  'button',
  ...['button', 'tab', 'menuitem', 'switch', 'radio', 'option', 'checkbox'].map(role => `[role="${role}"]`),
  'a[href]',
  'summary',
  'input[type="checkbox"]',
  'input[type="radio"]',
  '[aria-disabled="true"]',
].join();
const refusing = '[data-locked], [aria-disabled="true"], button:disabled';

const MOST_MOVE_PX = 10;
/** After a touch the browser also sends a click. For this long it makes no second sound. */
const CLICK_QUIET_MS = 700;

const targetOf = (element: EventTarget | null): Element | null => {
  const target = element instanceof Element ? element.closest(tappable) : null;
  return target?.closest('[data-sound="off"]') ? null : target;
};

const soundTap = (target: Element, event: Event) => {
  const id = target.closest(refusing) ? 'refuse' : 'button';
  queueMicrotask(() => {
    if (!event.defaultPrevented) playSound(id);
  });
};

/**
 * Plays a click for everything that can be tapped, and another sound where it is locked. The document doesn't hear of
 * taps that a `clickShield` has stopped at the window, so these make no sound.
 */
export const wireTapSounds = (signal: AbortSignal) => {
  const options = { capture: true, passive: true, signal };
  let pressed: { target: Element; id: number; x: number; y: number } | null = null;
  let heardAt = Number.NEGATIVE_INFINITY;

  const movedAway = ({ clientX, clientY }: PointerEvent) =>
    pressed !== null && Math.hypot(clientX - pressed.x, clientY - pressed.y) > MOST_MOVE_PX;

  document.addEventListener(
    'pointerdown',
    event => {
      if (mayOnlyStopList()) heardAt = Number.NEGATIVE_INFINITY; // The click makes the sound, if it comes.
      const target = event.button > 0 || mayOnlyStopList() ? null : targetOf(event.target);
      pressed = target && { target, id: event.pointerId, x: event.clientX, y: event.clientY };
    },
    options,
  );
  document.addEventListener(
    'pointermove',
    event => {
      if (event.pointerId === pressed?.id && movedAway(event)) pressed = null;
    },
    options,
  );
  document.addEventListener(
    'pointerup',
    event => {
      const press = pressed;
      pressed = null;
      if (press?.id !== event.pointerId) return;
      // A touch event always names the element where it began, so the one under the finger is looked up.
      if (targetOf(document.elementFromPoint(event.clientX, event.clientY)) !== press.target) return;
      heardAt = event.timeStamp;
      soundTap(press.target, event);
    },
    options,
  );
  document.addEventListener(
    'pointercancel',
    () => {
      pressed = null;
    },
    options,
  );
  document.addEventListener(
    'click',
    event => {
      const target = event.timeStamp - heardAt < CLICK_QUIET_MS ? null : targetOf(event.target);
      if (target) soundTap(target, event);
    },
    options,
  );
};
