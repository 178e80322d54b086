import { capturePointer } from './capture-pointer.ts';

const captureAbovePx = 3;
const decayMs = 325;
const slowestPxPerMs = 0.02;

const draggable = new WeakSet<Element>();

/**
 * Lets a mouse drag and throw a list as a finger does, a row of things also sideways. Fingers and pens have the
 * browser's own scrolling.
 */
export const dragFling = (container: HTMLElement, sideways = false): void => {
  if (draggable.has(container)) return;
  draggable.add(container);
  const offset = sideways ? 'scrollLeft' : 'scrollTop';
  const place = sideways ? 'clientX' : 'clientY';
  let pointer: number | null = null;
  let last = 0;
  let lastTime = 0;
  let velocity = 0;
  let frame = 0;

  const glide = (from: number) => {
    frame = requestAnimationFrame(time => {
      const dt = Math.max(0, time - from);
      velocity *= Math.exp(-dt / decayMs);
      if (Math.abs(velocity) < slowestPxPerMs) return;
      container[offset] += velocity * dt;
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
      last = event[place];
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
    const moved = event[place] - last;
    if (Math.abs(moved) > captureAbovePx && !container.hasPointerCapture(pointer)) {
      capturePointer(container, pointer);
    }
    container[offset] -= moved;
    const dt = Math.max(1, event.timeStamp - lastTime);
    velocity = 0.8 * (-moved / dt) + 0.2 * velocity;
    last = event[place];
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
