/*
 * Keeps yaw, tilt, zoom and pan, and moves them in two ways. Drags and `panBy` act at once, while
 * turns, resets and zooms set goals that `step` eases towards in each frame. Between `grab` and
 * `release` the spin and the yaw, tilt and pan goals wait, but zoom goes on. Each `grab` therefore
 * needs a `release`.
 */
import { clamp, degrees, radians, roundHalfUp } from '../../base/numbers.ts';
import type { StageSide } from './view.ts';

/** Angles in radians. */
export type OrbitLimits = {
  zoomMin?: number;
  zoomMax: number;
  tiltMin: number;
  tiltMax: number;
  panMin?: number;
  panMax?: number;
};

type Place = { yaw: number; tilt: number; zoom: number; pan: number };

const fullTurn = 2 * Math.PI;
const perPixel = { yaw: 0.012, tilt: 0.006 };
/**
 * Radians per second, and the decay per second: the fastest fling rests after ln(9 / 0.05) / 3.2,
 * about 1.6 seconds.
 */
const spinning = { fastest: 9, decay: 3.2, slowest: 0.05 };
const gliding = { rate: 9, within: 0.002 };
const zooming = { rate: 12, within: 0.001 };
const sides: Record<StageSide, number> = { front: 0, side: Math.PI / 2, back: Math.PI };
const sideNames = Object.keys(sides) as StageSide[];
/**
 * The tiny extra keeps exactly 70° and 110° inside `side` despite rounding.
 */
const sideWithin = radians(20) + 1e-9;
const glidingParts = ['yaw', 'tilt', 'pan'] as const;

/** The same angle as a value from −π to π. */
export const wrapAngle = (angle: number) => angle + fullTurn * Math.floor((Math.PI - angle) / fullTurn);

/** One step towards a goal, which is reached exactly in the end. */
export const easeTo = (value: number, goal: number, dt: number, { rate, within }: typeof gliding) => {
  // The exponential makes the pace independent of the frame rate: two half steps come as far as
  // one whole step.
  const next = value + (goal - value) * (1 - Math.exp(-rate * dt));
  // Without this jump the value would only creep nearer, and the checks for equality with the goal
  // would fail.
  return Math.abs(goal - next) < within ? goal : next;
};

/** Turns the movements of fingers and wheel into the subject's turn and the camera's tilt, zoom and pan. */
export class StageOrbit {
  yaw: number;
  tilt: number;
  /** At 1 the subject just fits. */
  zoom: number;
  /** A share of the subject's height. */
  pan: number;
  zoomTarget: number;
  readonly zoomMin: number;
  readonly zoomMax: number;
  private readonly tiltLimits: [number, number];
  private readonly panLimits: [number, number];
  private readonly start: Place;
  private readonly goals: Record<'yaw' | 'tilt' | 'pan', number | null> = {
    yaw: null,
    tilt: null,
    pan: null,
  };
  private spin = 0;
  private held = false;

  constructor(
    { zoomMin = 1, zoomMax, tiltMin, tiltMax, panMin = 0, panMax = 0 }: OrbitLimits,
    { yaw = 0, tilt = 0, zoom = 1, pan = 0 }: Partial<Place> = {},
  ) {
    this.zoomMin = Math.max(0.5, zoomMin);
    this.zoomMax = Math.max(this.zoomMin, zoomMax);
    this.tiltLimits = [tiltMin, tiltMax];
    this.panLimits = [panMin, Math.max(panMin, panMax)];
    this.yaw = yaw;
    this.tilt = clamp(tilt, ...this.tiltLimits);
    this.zoom = this.zoomTarget = clamp(zoom, this.zoomMin, this.zoomMax);
    this.pan = clamp(pan, ...this.panLimits);
    this.start = { yaw, tilt: this.tilt, zoom: this.zoom, pan: this.pan };
  }

  /** The side that is seen, if any. Left and right are both `side`. */
  get side(): StageSide | null {
    const turn = Math.abs(wrapAngle(this.yaw));
    return sideNames.find(side => Math.abs(turn - sides[side]) <= sideWithin) ?? null;
  }

  get degrees() {
    // -45 becomes 315. Adding 360 comes first because `%` keeps a minus sign.
    return (roundHalfUp(degrees(wrapAngle(this.yaw))) + 360) % 360;
  }

  get moving() {
    const { yaw, tilt, pan } = this.goals;
    // `??` passes over null alone, so a goal of 0 still counts as movement.
    return (
      this.spin !== 0 ||
      (yaw ?? tilt ?? pan) !== null ||
      Math.abs(this.zoom - this.zoomTarget) > zooming.within
    );
  }

  grab() {
    this.held = true;
    this.spin = 0;
    // A pan goal is kept, and glides on after the release.
    this.goals.yaw = this.goals.tilt = null;
  }

  drag(dx: number, dy: number) {
    // Leaves the goals alone, so call `grab` first or a running glide pulls against the finger.
    this.yaw += dx * perPixel.yaw;
    this.tilt = clamp(this.tilt + dy * perPixel.tilt, ...this.tiltLimits);
  }

  release(pixelsPerSecond: number) {
    this.held = false;
    this.spin = clamp(pixelsPerSecond * perPixel.yaw, -spinning.fastest, spinning.fastest);
  }

  panBy(share: number) {
    this.goals.pan = null;
    this.pan = clamp(this.pan + share, ...this.panLimits);
  }

  setPan(pan: number) {
    this.goals.pan = clamp(pan, ...this.panLimits);
  }

  setTilt(tilt: number) {
    this.goals.tilt = clamp(tilt, ...this.tiltLimits);
  }

  setZoom(zoom: number) {
    this.zoomTarget = clamp(zoom, this.zoomMin, this.zoomMax);
  }

  zoomBy(factor: number) {
    // Multiplies the target, not the present zoom, so that quick wheel steps add up in full.
    this.setZoom(this.zoomTarget * factor);
  }

  /** Turns the shorter way round. */
  turnTo(to: number | StageSide) {
    // `coast` doesn't use up the spin while a yaw goal is set, so what was left would start again
    // on arrival.
    this.spin = 0;
    // The goal may lie beyond ±π: from 170° to -170° it is 190°.
    this.goals.yaw = this.yaw + wrapAngle((typeof to === 'number' ? to : sides[to]) - this.yaw);
  }

  reset() {
    this.turnTo(this.start.yaw);
    this.setTilt(this.start.tilt);
    this.setZoom(this.start.zoom);
    this.setPan(this.start.pan);
  }

  /** Moves everything on by a frame. Returns whether anything changed. */
  step(dt: number): boolean {
    const { yaw, tilt, zoom, pan } = this;
    if (!this.held) this.coast(dt);
    // Wrapping during a glide would leave the goal a full turn away, and the subject would spin
    // round to it.
    if (this.goals.yaw === null && Math.abs(this.yaw) > fullTurn) this.yaw = wrapAngle(this.yaw);
    this.zoom = easeTo(zoom, this.zoomTarget, dt, zooming);
    return yaw !== this.yaw || tilt !== this.tilt || zoom !== this.zoom || pan !== this.pan;
  }

  private coast(dt: number) {
    if (this.goals.yaw === null) {
      // Moves before the spin decays, so a spin of 9 covers 0.9 in a step of 0.1 seconds.
      this.yaw += this.spin * dt;
      this.spin *= Math.exp(-spinning.decay * dt);
      if (Math.abs(this.spin) < spinning.slowest) this.spin = 0;
    }
    for (const part of glidingParts) {
      const goal = this.goals[part];
      if (goal === null) continue;
      this[part] = easeTo(this[part], goal, dt, gliding);
      // Cleared on arrival, or `moving` would stay true.
      if (this[part] === goal) this.goals[part] = null;
    }
  }
}
