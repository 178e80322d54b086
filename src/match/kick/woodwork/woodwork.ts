import type { Camera } from 'three';
import { clamp, smoothstep } from '../../../base/numbers.ts';
import type { ContactEvent, KeeperShapesAt } from '../../../sim/index.ts';
import { contactVolume, type ShotFlight } from '../ball/flight.ts';
import {
  predictWoodwork,
  type WoodworkForecast,
  woodworkMoments,
  woodworkRingSpot,
} from './woodwork-moments.ts';
import { WoodworkRings } from './woodwork-rings.ts';

export const woodworkSlowMoTiming = {
  /** How many seconds ahead a touch is foreseen. */
  leadSeconds: 0.08,
  inSeconds: 0.08,
  holdSeconds: 0.55,
  outSeconds: 0.3,
  /** The distance from the goal line at which looking ahead begins, in metres. */
  fromZ: 4,
};

/** Slows time for less than a second, once a kick. */
export class WoodworkSlowMo {
  private t = -1;
  private slow = 1;
  private readonly timing: typeof woodworkSlowMoTiming;

  constructor(timing = woodworkSlowMoTiming) {
    this.timing = timing;
  }

  get length() {
    const { inSeconds, holdSeconds, outSeconds } = this.timing;
    return inSeconds + holdSeconds + outSeconds;
  }
  get running() {
    return this.t >= 0 && this.t < this.length;
  }

  start(slow: number) {
    if (this.t >= 0) return;
    this.t = 0;
    this.slow = clamp(slow, 0.05, 1);
  }

  reset() {
    this.t = -1;
    this.slow = 1;
  }

  /** Ends the slow motion. It doesn't start again before the next reset. */
  end() {
    if (this.running) this.t = this.length;
  }

  speed(): number {
    if (!this.running) return 1;
    const { t, slow } = this;
    const { inSeconds, holdSeconds, outSeconds } = this.timing;
    if (t < inSeconds) return 1 - (1 - slow) * smoothstep(t / inSeconds);
    if (t < inSeconds + holdSeconds) return slow;
    return slow + (1 - slow) * smoothstep((t - inSeconds - holdSeconds) / outSeconds);
  }

  /** How much time passes in slow motion during a real step. */
  step(dt: number): number {
    if (!this.running) return dt;
    const speed = this.speed();
    this.t += dt;
    return dt * speed;
  }
}

const echo = { seconds: 0.24, rate: 0.72, volume: 0.45 };
const secondTouch = { size: 1.3, rate: 1.18 };

/** Foresees that the woodwork will settle a kick, slows time for it, and shows each touch with light and sound. */
export class WoodworkDirector {
  readonly fx = new WoodworkRings();
  readonly slowmo = new WoodworkSlowMo();
  private forecast: WoodworkForecast | null = null;
  private shown = 0;

  get moment() {
    return this.forecast?.moment ?? null;
  }
  get slow() {
    return this.slowmo.running;
  }

  reset() {
    this.forecast = null;
    this.shown = 0;
    this.slowmo.reset();
    this.fx.clear();
  }

  endSlowMo() {
    this.slowmo.end();
  }

  step(dt: number): number {
    return this.slowmo.step(dt);
  }

  /** To be called before each advance of the flight. */
  watch({ ball, settle }: Pick<ShotFlight, 'ball' | 'settle'>, keeperShapes: KeeperShapesAt) {
    const { leadSeconds, fromZ } = woodworkSlowMoTiming;
    if (this.forecast || settle || ball.outcome || ball.vel.z >= 0 || ball.pos.z > fromZ) return;
    this.forecast = predictWoodwork(ball, keeperShapes, leadSeconds);
    if (this.forecast) this.slowmo.start(woodworkMoments[this.forecast.moment].slow);
  }

  touched({ part, at, speed }: ContactEvent) {
    if (!this.forecast || !part || !at) return;
    const { colour, secondTouchMs } = woodworkMoments[this.forecast.moment];
    const spot = woodworkRingSpot(part, at);
    const sound = part === 'crossbar' ? 'bar' : 'post';
    const volume = contactVolume(speed);
    this.shown += 1;
    if (this.shown > 1) {
      const delay = secondTouchMs / 1000;
      this.fx.ring(spot, colour, delay, secondTouch.size);
      this.fx.dingLater(delay, sound, secondTouch.rate, volume);
      return;
    }
    this.fx.ring(spot, colour);
    if (this.forecast.touches.length === 1) {
      this.fx.dingLater(echo.seconds, sound, echo.rate, volume * echo.volume);
    }
  }

  update(dt: number, camera: Camera) {
    this.fx.update(dt, camera);
  }
}
