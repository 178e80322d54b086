import { clamp } from '../base/numbers.ts';
import { attachGestures, type Point } from '../world/gestures.ts';

/** How far a rail can be pulled past its ends. */
const reach = 0.45;
const rubberBand = (overshoot: number) => (1 - 1 / ((overshoot * 0.55) / reach + 1)) * reach;

/** A glide goes at `factor` times the rail's speed, and faster by `perPlace` for each place that is left to go. */
export type GlideBoost = { factor: number; perPlace: number };

/** A position on one axis that is dragged, flung, springs back at its ends and glides to a target. */
export class ScrollRail {
  along = 0;
  glideTo: number | null = null;
  velocity = 0;
  dragging = false;
  min = 0;
  max = 0;
  private narrowed: readonly [low: number, high: number] | null = null;
  private jumped = false;
  /** Where the finger has taken the rail, as if it had no ends. */
  private raw = 0;
  private readonly speed: number;
  private readonly boost: GlideBoost;

  constructor(speed: number, boost: GlideBoost = { factor: 1, perPlace: 0 }) {
    this.speed = speed;
    this.boost = boost;
  }

  get lo() {
    return this.narrowed?.[0] ?? this.min;
  }
  get hi() {
    return this.narrowed?.[1] ?? this.max;
  }
  /** The nearest position between the ends. */
  private get inside() {
    return clamp(this.along, this.lo, this.hi);
  }

  get still() {
    if (this.jumped || this.dragging || this.glideTo !== null) return false;
    return this.velocity === 0 && this.along === this.inside;
  }

  limit(ends: readonly [number, number] | null) {
    this.narrowed = ends && [Math.min(...ends), Math.max(...ends)];
  }

  jumpTo(position: number) {
    const next = clamp(position, this.lo, this.hi);
    this.jumped ||= next !== this.along;
    this.along = next;
    this.glideTo = null;
    this.velocity = 0;
  }

  glide(target: number) {
    this.glideTo = target;
    this.velocity = 0;
  }

  dragStart() {
    this.dragging = true;
    this.velocity = 0;
    this.raw = this.along;
  }

  drag(delta: number) {
    if (!this.dragging) return;
    this.raw += delta;
    const held = clamp(this.raw, this.lo, this.hi);
    const overshoot = this.raw - held;
    this.along = held + Math.sign(overshoot) * rubberBand(Math.abs(overshoot));
  }

  dragEnd(velocity: number) {
    if (!this.dragging) return;
    this.dragging = false;
    this.velocity = this.along === this.inside && Number.isFinite(velocity) ? velocity : 0;
  }

  /** Moves the rail on. On the step that ends a glide, this returns where it has arrived; otherwise null. */
  step(dt: number): number | null {
    this.jumped = false;
    if (this.glideTo !== null) return this.glideOn(this.glideTo, dt);
    if (!this.dragging) this.coast(dt);
    return null;
  }

  private glideOn(target: number, dt: number) {
    const left = target - this.along;
    const stride = (this.speed * this.boost.factor + this.boost.perPlace * Math.abs(left)) * dt;
    if (Math.abs(left) > stride) {
      this.along += Math.sign(left) * stride;
      return null;
    }
    this.along = target;
    this.glideTo = null;
    return target;
  }

  private coast(dt: number) {
    this.along += this.velocity * dt;
    this.velocity *= Math.exp(-4 * dt);
    if (Math.abs(this.velocity) < 0.02) this.velocity = 0;

    const end = this.inside;
    const beyond = this.along - end;
    if (beyond === 0) return;
    const runsOn = this.velocity * beyond > 0 && Math.abs(beyond) <= reach;
    this.velocity = runsOn ? this.velocity * Math.exp(-18 * dt) : 0;
    if (runsOn) return;
    const left = beyond * Math.exp(-12 * dt);
    this.along = Math.abs(left) < 0.002 ? end : end + left;
  }
}

type RailGestures = {
  /** How far the rail moves for each pixel of the finger's way. */
  perPixel(): number;
  active(): boolean;
  tap(point: Point): void;
};

/**
 * Two fingers never land at once. If a second finger comes within this time, the drag was the beginning of a
 * pinch, and is undone.
 */
const pinchUndoesMs = 250;

export const attachRailGestures = (
  element: HTMLElement,
  rail: ScrollRail,
  { perPixel, active, tap }: RailGestures,
) => {
  let drag: { from: number; atMs: number } | null = null;
  return attachGestures(
    element,
    {
      tap,
      dragStart() {
        drag = { from: rail.along, atMs: performance.now() };
        rail.dragStart();
      },
      drag: dx => rail.drag(dx * perPixel()),
      dragEnd: vx => rail.dragEnd(vx * perPixel()),
      pinchStart() {
        if (drag && performance.now() - drag.atMs <= pinchUndoesMs && rail.glideTo === null) {
          rail.jumpTo(drag.from);
        }
        drag = null;
      },
    },
    { active, afterPinch: 'wait', resetOnBlur: true },
  );
};
