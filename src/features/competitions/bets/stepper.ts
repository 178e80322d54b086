import { capturePointer } from '../../../ui/capture-pointer.ts';
import { tappable } from '../frame/parts.ts';

const firstRepeatMs = 350;
const fastestRepeatMs = 30;
const speedUp = 0.8;
/** Ends the steps in case the browser never reports that the finger was lifted. */
const longestHoldMs = 8000;

/** A tap makes one step; held down, it steps ever faster. */
export const stepperButton = (label: string, step: () => void, onHold: (held: boolean) => void) => {
  let timer: ReturnType<typeof setTimeout> | undefined;
  let repeated = false;

  const tapped = () => {
    if (!repeated) step();
    repeated = false;
  };
  const button = tappable({ class: 'tr-stepper', 'aria-label': label, 'data-tap-free': true }, tapped, label);

  const stop = () => {
    clearTimeout(timer);
    onHold(false);
  };
  const repeatAfter = (delayMs: number, until: number) => {
    timer = setTimeout(() => {
      if (!button.isConnected || Date.now() > until) return stop();
      repeated = true;
      step();
      repeatAfter(Math.max(fastestRepeatMs, delayMs * speedUp), until);
    }, delayMs);
  };

  button.addEventListener('pointerdown', ({ pointerId }) => {
    capturePointer(button, pointerId); // A finger that slides off the button still holds it.
    clearTimeout(timer);
    repeated = false;
    onHold(true);
    repeatAfter(firstRepeatMs, Date.now() + longestHoldMs);
  });
  for (const kind of ['pointerup', 'pointercancel', 'pointerleave', 'lostpointercapture'])
    button.addEventListener(kind, stop);
  button.addEventListener('contextmenu', event => event.preventDefault());
  return button;
};
