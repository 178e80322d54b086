import { type DeviceHealth, readDeviceHealth } from '../../device/health.ts';
import type { GraphicsTier } from '../../device/tier.ts';
import type { Prefs } from '../prefs.ts';
import { RefreshMeter } from './display-rate.ts';
import type { FramePacer, Pace } from './pacer.ts';
import { HighRateWatch, ResolutionScaler } from './slowness.ts';

export type CapReason = 'auto' | 'low' | 'choice' | 'power' | 'slow' | 'thermal';
export type FrameCap = { cap: number; reason: CapReason };

export type CapFacts = {
  choice: Prefs['frameRate'];
  graphics: GraphicsTier;
  slow: boolean;
  weakGpu: boolean;
  hz: number | null;
  burst: boolean;
  powerSave: boolean;
  thermalStatus: number;
  thermalHeadroom: number;
};

/** The frame rate near `cap` that the display can show evenly, or `cap` itself when there is none. */
const snapToDisplay = (cap: number, hz: number | null) => {
  if (!hz || hz <= 1.05 * cap) return cap;
  for (let refreshes = 2; refreshes <= 8; refreshes++) {
    const rate = hz / refreshes;
    if (rate <= 1.05 * cap) return rate >= 0.9 * cap ? rate : cap;
  }
  return cap;
};

export const frameCapFor = (facts: CapFacts): FrameCap => {
  const { hz, thermalStatus, thermalHeadroom } = facts;
  if (thermalStatus >= 3 || thermalHeadroom >= 0.95) return { cap: snapToDisplay(30, hz), reason: 'thermal' };
  if (thermalStatus >= 2 || thermalHeadroom >= 0.85) return { cap: snapToDisplay(60, hz), reason: 'thermal' };

  const reason = reasonFor(facts);
  const rate = reason === 'auto' && facts.burst && hz !== null && hz >= 90 ? 120 : 60;
  return { cap: snapToDisplay(rate, hz), reason };
};

const reasonFor = ({ graphics, choice, powerSave, slow, weakGpu }: CapFacts): CapReason => {
  if (graphics === 'low') return 'low';
  if (choice === '60') return 'choice';
  if (powerSave) return 'power';
  return slow || weakGpu ? 'slow' : 'auto';
};

/** Only on displays faster than this is it checked whether the device can keep up. */
const HIGH_RATE_FPS = 63;

/**
 * Sets how many frames a second the game draws. That depends on the settings, the display, the device's heat and
 * its speed. If the game stays slow, the resolution is lowered as well.
 */
export class FrameRateGovernor {
  onChange: ((cap: number, reason: CapReason) => void) | null = null;
  onScaleChange: ((scale: number) => void) | null = null;

  readonly meter = new RefreshMeter();
  readonly watch = new HighRateWatch();
  readonly scaler = new ResolutionScaler();
  cap = 60;
  reason: CapReason = 'auto';

  private readonly pacer: FramePacer;
  private readonly weakGpu: boolean;
  private choice: Prefs['frameRate'] = 'auto';
  private graphics: GraphicsTier = 'high';
  private burstActive = false;
  private health: DeviceHealth = { powerSave: false, thermalStatus: 0, headroom: -1 };
  private lastPace: Pace;
  private lastCalm: boolean;

  constructor(pacer: FramePacer, weakGpu = false) {
    this.pacer = pacer;
    this.weakGpu = weakGpu;
    this.lastPace = pacer.pace;
    this.lastCalm = pacer.calm;
    this.update();
  }

  get burst() {
    return this.burstActive;
  }
  get powerSave() {
    return this.health.powerSave;
  }
  get thermalStatus() {
    return this.health.thermalStatus;
  }
  get thermalHeadroom() {
    return this.health.headroom;
  }
  get scale() {
    return this.scaler.scale;
  }
  get expected(): number | null {
    return this.meter.hz === null ? null : Math.min(this.cap, this.meter.hz);
  }

  /** Call it at the start of every frame of the display, whether the game draws in it or not. */
  frame(timeMs: number) {
    if (this.meter.sample(timeMs)) this.update();
    const { pace, calm } = this.pacer;
    if (pace === this.lastPace && calm === this.lastCalm) return;
    const calmChanged = calm !== this.lastCalm;
    this.lastPace = pace;
    this.lastCalm = calm;
    this.watch.restart(calmChanged);
    this.scaler.restart(calmChanged);
  }

  /** Call it after every drawn frame. `busyMs` is how long the game has worked on it. */
  drew(timeMs: number, busyMs: number) {
    if (this.pacer.pace !== 'full' || this.pacer.calm) return;
    const { expected } = this;
    if (this.burstActive && expected !== null && expected > HIGH_RATE_FPS) {
      if (this.watch.drew(timeMs, expected, busyMs)) {
        this.update();
        this.scaler.restart(true);
        return;
      }
    }
    if (this.scaler.drew(timeMs, expected ?? Math.min(this.cap, 60))) this.onScaleChange?.(this.scale);
  }

  /** Call it after a pause, so that the time in between doesn't count as a slow frame. */
  gap() {
    this.meter.forgetLast();
    this.watch.restart();
    this.scaler.restart();
  }

  /** While it is on, the game draws as often as the display allows. For moments such as a kick. */
  setBurst(on: boolean) {
    if (on === this.burstActive) return;
    this.burstActive = on;
    this.watch.restart(true);
    this.update();
  }

  setDeviceHealth(powerSave: unknown, thermalStatus: unknown, headroom: unknown = -1) {
    const health = readDeviceHealth({ powerSave, thermalStatus, headroom });
    const same =
      health.powerSave === this.health.powerSave &&
      health.thermalStatus === this.health.thermalStatus &&
      Math.abs(health.headroom - this.health.headroom) <= 0.0001;
    if (same) return;
    this.health = health;
    this.watch.restart(true);
    this.update();
  }

  configure(frameRate: Prefs['frameRate'], graphics: GraphicsTier) {
    if (frameRate !== this.choice || graphics !== this.graphics) {
      this.choice = frameRate;
      this.graphics = graphics;
      this.watch.reset();
      if (this.scaler.reset()) this.onScaleChange?.(this.scale);
    }
    this.update();
  }

  update() {
    const { cap, reason } = frameCapFor({
      choice: this.choice,
      graphics: this.graphics,
      slow: this.watch.latched,
      weakGpu: this.weakGpu,
      hz: this.meter.hz,
      burst: this.burstActive,
      powerSave: this.health.powerSave,
      thermalStatus: this.health.thermalStatus,
      thermalHeadroom: this.health.headroom,
    });
    this.watch.restart();
    if (cap !== this.cap || reason !== this.reason) {
      this.cap = cap;
      this.reason = reason;
      this.onChange?.(cap, reason);
    }
    this.pacer.setRate(cap, this.meter.hz);
  }
}
