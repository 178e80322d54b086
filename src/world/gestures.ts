import { capturePointer } from '../ui/capture-pointer.ts';

export type Point = { x: number; y: number };

export type GestureHandlers = {
  tap?(point: Point): void;
  dragStart?(point: Point): void;
  drag?(dx: number, dy: number, point: Point): void;
  /** Pixels per second at the release; 0 for a finger that had stopped. */
  dragEnd?(vx: number, vy: number): void;
  pinchStart?(centre: Point): void;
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

export type GestureState = 'idle' | 'press' | 'drag' | 'pinch' | 'wait';

type Press = { id: number; start: Point; atMs: number };
type Pinch = { first: number; second: number; distance: number; angle: number; centre: Point };

/** A finger that rested this long before it lifted doesn't fling. */
const flingWithinMs = 90;
/** Fingers closer than this tell nothing about a change of scale. */
const shortestPinch = 4;

/** Turns the movements of fingers into taps, drags and pinches. */
export class GestureRecognizer {
  state: GestureState = 'idle';
  private readonly handlers: GestureHandlers;
  private readonly options: Required<GestureOptions>;
  private readonly pointers = new Map<number, Point>();
  private press: Press = { id: -1, start: { x: 0, y: 0 }, atMs: 0 };
  private pinch: Pinch = { first: -1, second: -1, distance: 0, angle: 0, centre: { x: 0, y: 0 } };
  private lastDragMs = 0;
  private vx = 0;
  private vy = 0;

  constructor(
    handlers: GestureHandlers,
    { slop = 8, tapMs = 600, afterPinch = 'wait' }: GestureOptions = {},
  ) {
    this.handlers = handlers;
    this.options = { slop, tapMs, afterPinch };
  }

  get fingers() {
    return this.pointers.size;
  }

  down(id: number, x: number, y: number, timeMs: number) {
    if (this.pointers.has(id)) return;
    this.pointers.set(id, { x, y });
    if (this.state === 'idle') {
      this.startPress(id, timeMs);
    } else if (this.state === 'press' || this.state === 'drag') {
      if (this.state === 'drag') this.handlers.dragEnd?.(0, 0);
      this.state = 'pinch';
      this.pinch = this.measure(this.press.id, id);
      this.handlers.pinchStart?.(this.pinch.centre);
    } else if (this.state === 'pinch') {
      this.state = 'wait';
      this.handlers.pinchEnd?.();
    }
  }

  move(id: number, x: number, y: number, timeMs: number) {
    const last = this.pointers.get(id);
    if (!last) return;
    const dx = x - last.x;
    const dy = y - last.y;
    last.x = x;
    last.y = y;
    if (this.state === 'pinch') this.movePinch(id);
    else if (id !== this.press.id) return;
    else if (this.state === 'press') this.leaveSlop(last, timeMs);
    else if (this.state === 'drag') this.moveDrag(dx, dy, last, timeMs);
  }

  up(id: number, timeMs: number) {
    this.lift(id, timeMs, false);
  }

  /** Ends whatever the finger did without an effect, because the system has taken it away. */
  cancel(id: number, timeMs: number) {
    this.lift(id, timeMs, true);
  }

  reset() {
    const { state } = this;
    this.pointers.clear();
    this.state = 'idle';
    if (state === 'drag') this.handlers.dragEnd?.(0, 0);
    if (state === 'pinch') this.handlers.pinchEnd?.();
  }

  private startPress(id: number, atMs: number) {
    this.press = { id, start: { ...this.pointers.get(id)! }, atMs };
    this.state = 'press';
  }

  private leaveSlop(point: Point, timeMs: number) {
    const { start } = this.press;
    if (Math.hypot(point.x - start.x, point.y - start.y) <= this.options.slop) return;
    this.state = 'drag';
    this.lastDragMs = timeMs;
    this.vx = this.vy = 0;
    this.handlers.dragStart?.({ ...point });
  }

  private moveDrag(dx: number, dy: number, point: Point, timeMs: number) {
    const seconds = Math.max(1, timeMs - this.lastDragMs) / 1000;
    this.lastDragMs = timeMs;
    this.vx = 0.7 * this.vx + 0.3 * (dx / seconds);
    this.vy = 0.7 * this.vy + 0.3 * (dy / seconds);
    this.handlers.drag?.(dx, dy, { ...point });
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

  private movePinch(id: number) {
    const before = this.pinch;
    if (id !== before.first && id !== before.second) return;
    const now = this.measure(before.first, before.second);
    this.pinch = now;
    const measurable = now.distance > shortestPinch && before.distance > shortestPinch;
    let turn = now.angle - before.angle;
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
    const { state, press, pinch } = this;
    if (state === 'press' && id === press.id) {
      this.state = 'idle';
      if (!cancelled && timeMs - press.atMs <= this.options.tapMs) this.handlers.tap?.(point);
    } else if (state === 'drag' && id === press.id) {
      this.state = 'idle';
      const flings = !cancelled && timeMs - this.lastDragMs <= flingWithinMs;
      this.handlers.dragEnd?.(flings ? this.vx : 0, flings ? this.vy : 0);
    } else if (state === 'pinch' && (id === pinch.first || id === pinch.second)) {
      this.leavePinch(id === pinch.first ? pinch.second : pinch.first, timeMs, cancelled);
    }
    if (this.pointers.size === 0) this.state = 'idle';
  }

  private leavePinch(remaining: number, timeMs: number, cancelled: boolean) {
    if (this.options.afterPinch === 'drag' && !cancelled) this.startPress(remaining, timeMs);
    else this.state = 'wait';
    this.handlers.pinchEnd?.();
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
  element.style.touchAction = 'none';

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

  const detach = () => {
    reset();
    stop.abort();
    element.style.touchAction = touchAction;
  };
  return Object.assign(detach, { held: () => gestures.fingers > 0 || pan !== null });
};
