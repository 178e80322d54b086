import { capturePointer } from './capture-pointer.ts';

const captureAbovePx = 3;
const decayMs = 325;
const slowestPxPerMs = 0.02;

/** Lets a mouse drag and throw a list as a finger does. Fingers and pens have the browser's own scrolling. */
export const dragFling = (container: HTMLElement): void => {
  let pointer: number | null = null;
  let lastY = 0;
  let lastTime = 0;
  let velocity = 0;
  let frame = 0;

  const glide = (from: number) => {
    frame = requestAnimationFrame(time => {
      const dt = Math.max(0, time - from);
      velocity *= Math.exp(-dt / decayMs);
      if (Math.abs(velocity) < slowestPxPerMs) return;
      container.scrollTop += velocity * dt;
      glide(time);
    });
  };

  // Rows are often buttons, which don't pass their presses on. So the list has to hear of them first.
  const first = { capture: true };
  container.addEventListener(
    'pointerdown',
    event => {
      if (event.pointerType !== 'mouse' || event.button !== 0) return;
      cancelAnimationFrame(frame);
      pointer = event.pointerId;
      lastY = event.clientY;
      lastTime = event.timeStamp;
      velocity = 0;
    },
    first,
  );
  container.addEventListener('pointermove', event => {
    if (event.pointerId !== pointer) return;
    if (event.buttons === 0) {
      pointer = null; // The button was let go of beside the list, which didn't hear of it.
      return;
    }
    const dy = event.clientY - lastY;
    if (Math.abs(dy) > captureAbovePx && !container.hasPointerCapture(pointer)) {
      capturePointer(container, pointer);
    }
    container.scrollTop -= dy;
    const dt = Math.max(1, event.timeStamp - lastTime);
    velocity = 0.8 * (-dy / dt) + 0.2 * velocity;
    lastY = event.clientY;
    lastTime = event.timeStamp;
  });
  for (const kind of ['pointerup', 'pointercancel'] as const) {
    container.addEventListener(
      kind,
      event => {
        if (event.pointerId !== pointer) return;
        pointer = null;
        glide(event.timeStamp);
      },
      first,
    );
  }
};
