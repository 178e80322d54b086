/*
 * Turns pointer events on an element into taps, drags, pinches, mouse pans and wheel zooms.
 * attachGestures sorts the events: a pan is followed right there, while other presses go to a
 * GestureRecognizer, which takes only ids, places and times. The recognizer is a state machine
 * over the fingers that are down, and its phase decides what the next event means. Times must come
 * from one clock, since tap and fling compare them.
 */
import { capturePointer } from '../ui/capture-pointer.ts';

export type Point = { x: number; y: number };

export type GestureHandlers = {
  tap?(point: Point): void;
  dragStart?(point: Point): void;
  drag?(dx: number, dy: number, point: Point): void;
  /** Pixels per second at the release; 0 for a finger that had stopped. */
  dragEnd?(vx: number, vy: number): void;
  pinchStart?(centre: Point): void;
  /**
   * Scale, rotation in radians and shift are measured against the previous call, not against the
   * start of the pinch, so a handler multiplies or adds them up.
   */
  pinch?(scale: number, rotation: number, dx: number, dy: number, centre: Point): void;
  pinchEnd?(): void;
};

export type GestureOptions = {
  /** How far a finger may stray, in pixels, before its touch is a drag. */
  slop?: number;
  tapMs?: number;
  /** What the finger that stays after a pinch does. */
  afterPinch?: 'wait' | 'drag';
};

type Pinch = { first: number; second: number; distance: number; angle: number; centre: Point };

/** What the fingers are doing. In `wait` they do nothing until all of them are lifted. */
type Phase =
  | { is: 'idle' }
  | { is: 'wait' }
  | { is: 'press'; finger: number; start: Point; atMs: number }
  | { is: 'drag'; finger: number; movedAtMs: number; vx: number; vy: number }
  | ({ is: 'pinch' } & Pinch);

/** A finger that rested this long before it lifted doesn't fling. */
const flingWithinMs = 90;
/** Fingers closer than this tell nothing about a change of scale. */
const shortestPinch = 4;

/** Turns the movements of fingers into taps, drags and pinches. */
export class GestureRecognizer {
  private phase: Phase = { is: 'idle' };
  private readonly handlers: GestureHandlers;
  private readonly options: Required<GestureOptions>;
  private readonly pointers = new Map<number, Point>();

  constructor(
    handlers: GestureHandlers,
    { slop = 8, tapMs = 600, afterPinch = 'wait' }: GestureOptions = {},
  ) {
    this.handlers = handlers;
    this.options = { slop, tapMs, afterPinch };
  }

  get state() {
    return this.phase.is;
  }

  get fingers() {
    return this.pointers.size;
  }

  down(id: number, x: number, y: number, timeMs: number) {
    if (this.pointers.has(id)) return;
    this.pointers.set(id, { x, y });
    const { phase, handlers } = this;
    if (phase.is === 'idle') return this.startPress(id, timeMs);
    if (phase.is === 'wait') return;
    if (phase.is === 'pinch') {
      // The phase changes before the handler runs, so a handler that reads `state` sees the new
      // one.
      this.phase = { is: 'wait' };
      handlers.pinchEnd?.();
      return;
    }
    // Only a press or a drag gets here. A drag that becomes a pinch ends without a fling; a press
    // has told nothing yet, so there is nothing to end.
    if (phase.is === 'drag') handlers.dragEnd?.(0, 0);
    const pinch = this.measure(phase.finger, id);
    this.phase = { is: 'pinch', ...pinch };
    handlers.pinchStart?.(pinch.centre);
  }

  move(id: number, x: number, y: number, timeMs: number) {
    const point = this.pointers.get(id);
    if (!point) return;
    const [dx, dy] = [x - point.x, y - point.y];
    point.x = x;
    point.y = y;
    const { phase } = this;
    if (phase.is === 'pinch') return this.movePinch(phase, id);
    if (phase.is === 'press' && id === phase.finger) {
      // Measured from where the finger went down, so slow creeping adds up to a drag too. Exactly
      // `slop` pixels is still a press, and the way to the threshold is not told as a drag.
      if (Math.hypot(x - phase.start.x, y - phase.start.y) <= this.options.slop) return;
      this.phase = { is: 'drag', finger: id, movedAtMs: timeMs, vx: 0, vy: 0 };
      this.handlers.dragStart?.({ x, y });
    } else if (phase.is === 'drag' && id === phase.finger) {
      // Two events may bear the same time; counting at least 1 ms avoids a division by zero.
      const seconds = Math.max(1, timeMs - phase.movedAtMs) / 1000;
      phase.movedAtMs = timeMs;
      // Each move counts for 0.3 and the past for 0.7, which evens out jitter: at a steady 1000
      // pixels a second the value goes 300, 510, 657.
      phase.vx = 0.7 * phase.vx + 0.3 * (dx / seconds);
      phase.vy = 0.7 * phase.vy + 0.3 * (dy / seconds);
      this.handlers.drag?.(dx, dy, { x, y });
    }
  }

  up(id: number, timeMs: number) {
    this.lift(id, timeMs, false);
  }

  /** Ends whatever the finger did without an effect, because the system has taken it away. */
  cancel(id: number, timeMs: number) {
    this.lift(id, timeMs, true);
  }

  /**
   * A running drag or pinch is ended for its handler, while a press passes without a tap.
   */
  reset() {
    const { is } = this.phase;
    this.pointers.clear();
    this.phase = { is: 'idle' };
    if (is === 'drag') this.handlers.dragEnd?.(0, 0);
    if (is === 'pinch') this.handlers.pinchEnd?.();
  }

  /**
   * The start is a copy because `move` changes the stored point; without it the finger would never
   * seem to leave its start.
   */
  private startPress(finger: number, atMs: number) {
    this.phase = { is: 'press', finger, start: { ...this.pointers.get(finger)! }, atMs };
  }

  private measure(first: number, second: number): Pinch {
    const a = this.pointers.get(first)!;
    const b = this.pointers.get(second)!;
    return {
      first,
      second,
      distance: Math.hypot(b.x - a.x, b.y - a.y),
      angle: Math.atan2(b.y - a.y, b.x - a.x),
      centre: { x: (a.x + b.x) / 2, y: (a.y + b.y) / 2 },
    };
  }

  private movePinch(before: Pinch, id: number) {
    if (id !== before.first && id !== before.second) return;
    const now = this.measure(before.first, before.second);
    this.phase = { is: 'pinch', ...now };
    // When the fingers were 3 pixels apart and are now 60, the scale told is 1, not 20. The new
    // distance is kept all the same, so a next step to 66 tells 1.1.
    const measurable = now.distance > shortestPinch && before.distance > shortestPinch;
    let turn = now.angle - before.angle;
    // The angle jumps at half a turn: from 3.1 to -3.1 the difference is -6.2, though the fingers
    // turned by only about 0.08.
    if (turn > Math.PI) turn -= 2 * Math.PI;
    else if (turn <= -Math.PI) turn += 2 * Math.PI;
    this.handlers.pinch?.(
      measurable ? now.distance / before.distance : 1,
      turn,
      now.centre.x - before.centre.x,
      now.centre.y - before.centre.y,
      now.centre,
    );
  }

  private lift(id: number, timeMs: number, cancelled: boolean) {
    const point = this.pointers.get(id);
    if (!point) return;
    this.pointers.delete(id);
    const { phase } = this;
    if (phase.is === 'press' && id === phase.finger) {
      this.phase = { is: 'idle' };
      // A tap is told where the finger was last, not where it went down.
      if (!cancelled && timeMs - phase.atMs <= this.options.tapMs) this.handlers.tap?.(point);
    } else if (phase.is === 'drag' && id === phase.finger) {
      this.phase = { is: 'idle' };
      const flings = !cancelled && timeMs - phase.movedAtMs <= flingWithinMs;
      this.handlers.dragEnd?.(flings ? phase.vx : 0, flings ? phase.vy : 0);
    } else if (phase.is === 'pinch' && (id === phase.first || id === phase.second)) {
      const remaining = id === phase.first ? phase.second : phase.first;
      // The finger that stays begins a new press where it is now, so it must cross the slop again,
      // and a quick lift counts as a tap.
      if (this.options.afterPinch === 'drag' && !cancelled) this.startPress(remaining, timeMs);
      else this.phase = { is: 'wait' };
      this.handlers.pinchEnd?.();
    }
    if (this.pointers.size === 0) this.phase = { is: 'idle' };
  }
}

export type ViewHandlers = GestureHandlers & {
  /** A drag with the right or middle mouse button, or with the left one and Shift. */
  pan?(dx: number, dy: number, point: Point): void;
  /** The factor is above 1 when the wheel turns away from the user. */
  wheel?(factor: number, point: Point): void;
};

export type ViewOptions = GestureOptions & {
  /** Asked when a gesture begins. If it says no, the gesture is ignored. */
  active?(): boolean;
  resetOnBlur?: boolean;
};

export type Detach = {
  (): void;
  /** Whether a finger or button is down now. */
  held(): boolean;
};

/** Lets a view on the page be dragged, pinched, panned and zoomed until the returned function is called. */
export const attachGestures = (
  element: HTMLElement,
  handlers: ViewHandlers,
  { active = () => true, resetOnBlur = false, ...options }: ViewOptions = {},
): Detach => {
  const gestures = new GestureRecognizer(handlers, options);
  const stop = new AbortController();
  const { signal } = stop;
  const touchAction = element.style.touchAction;
  let pan: { id: number; x: number; y: number } | null = null;
  // Keeps the browser from scrolling or zooming by touch, which would cancel the pointers.
  element.style.touchAction = 'none';

  // Without a `pan` handler, Shift with the left button is an ordinary drag and the other buttons
  // do nothing.
  const isPan = ({ pointerType, button, shiftKey }: PointerEvent) =>
    handlers.pan !== undefined &&
    pointerType === 'mouse' &&
    (button === 1 || button === 2 || (button === 0 && shiftKey));

  element.addEventListener(
    'pointerdown',
    event => {
      const { pointerId: id, pointerType, button, clientX: x, clientY: y, timeStamp } = event;
      if (isPan(event)) {
        if (!active()) return;
        capturePointer(element, id);
        pan = { id, x, y };
      } else if (pointerType !== 'mouse' || button === 0) {
        // Asked for the first finger only, so that one can still join a gesture that is already
        // running.
        if (gestures.fingers === 0 && !active()) return;
        capturePointer(element, id);
        gestures.down(id, x, y, timeStamp);
      }
    },
    { signal },
  );
  element.addEventListener(
    'pointermove',
    ({ pointerId, clientX: x, clientY: y, timeStamp }) => {
      if (pan?.id !== pointerId) {
        gestures.move(pointerId, x, y, timeStamp);
        return;
      }
      const { x: fromX, y: fromY } = pan;
      pan.x = x;
      pan.y = y;
      handlers.pan?.(x - fromX, y - fromY, { x, y });
    },
    { signal },
  );
  const lift = (end: 'up' | 'cancel') => (event: PointerEvent) => {
    if (pan?.id === event.pointerId) pan = null;
    else gestures[end](event.pointerId, event.timeStamp);
  };
  element.addEventListener('pointerup', lift('up'), { signal });
  element.addEventListener('pointercancel', lift('cancel'), { signal });

  if (handlers.wheel) {
    const onWheel = (event: WheelEvent) => {
      if (!active()) return;
      event.preventDefault();
      // A deltaY of 100 gives about 0.887 and -100 about 1.127; their product is 1, so turning
      // back restores the size.
      handlers.wheel?.(Math.exp(-0.0012 * event.deltaY), { x: event.clientX, y: event.clientY });
    };
    element.addEventListener('wheel', onWheel, { passive: false, signal });
  }
  if (handlers.pan) element.addEventListener('contextmenu', event => event.preventDefault(), { signal });

  const reset = () => {
    pan = null;
    gestures.reset();
  };
  if (resetOnBlur) {
    addEventListener('blur', reset, { signal });
    document.addEventListener('visibilitychange', reset, { signal });
  }

  // Resets first so that a running gesture still gets its end, then removes the listeners through
  // their shared signal.
  const detach = () => {
    reset();
    stop.abort();
    element.style.touchAction = touchAction;
  };
  return Object.assign(detach, { held: () => gestures.fingers > 0 || pan !== null });
};
