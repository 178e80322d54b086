/*
 * Keeps a fixed number of particles in flat arrays and moves them by hand. `emit` writes into the
 * next slot in a circle, so a full emitter overwrites its oldest particle, and `update` saves up
 * time until a step is due. The step then ages, moves and fades what is alive. Positions, colours
 * and rotations are written straight into `sprites`, which whoever draws them reads, so nothing
 * here uploads them.
 */
import { Color } from 'three';
import { deviceParticleQuality, effectThinning } from '../../../items/effects/quality.ts';
import type { SpriteArrays } from '../../../items/effects/sprite-cloud.ts';
import type { Vec3 } from '../../../sim/index.ts';
import { type LightPicture, lightSprites } from './lights.ts';

export type ParticleKind = {
  picture: LightPicture;
  size: number;
  capacity: number;
  tint?: number;
  /** m/s² upwards. */
  lift?: number;
  /** The share of its speed that is left after a second. */
  drag?: number;
};

/**
 * Seconds that must add up before a step is taken. At 1/30 a 60 Hz screen moves the particles on
 * about every second frame.
 */
const leastStep = { high: 0, lite: 1 / 30, 'ultra-lite': 1 / 20 };
const longestStep = 0.1;
/** The share of its life in which a particle lights up. */
const dawn = 0.15;

/** Flames, sparks and auras: particles that light up, drift and die down. */
export class ParticleEmitter {
  readonly sprites: SpriteArrays;
  private live = 0;
  private readonly kind: ParticleKind;
  private readonly tint: Color;
  private readonly velocities: Float32Array;
  private readonly ages: Float32Array;
  private readonly lives: Float32Array;
  private next = 0;
  private asked = 0;
  private secondsOwed = 0;

  constructor(kind: ParticleKind) {
    const { picture, size, capacity, tint = 0xffffff } = kind;
    this.kind = kind;
    this.tint = new Color(tint);
    this.sprites = lightSprites(picture, capacity);
    this.sprites.sizes.fill(size);
    this.velocities = new Float32Array(capacity * 3);
    this.ages = new Float32Array(capacity);
    this.lives = new Float32Array(capacity);
    this.clear();
  }

  emit({ x, y, z }: Vec3, life: number, vx = 0, vy = 0, vz = 0) {
    // Only one request in so many is carried out: with a thinning of 3, the 1st, 4th and 7th after
    // a `clear`.
    if (this.asked++ % effectThinning() !== 0) return;
    const { positions, colours, rotations } = this.sprites;
    const slot = this.next;
    this.next = (slot + 1) % this.kind.capacity;
    positions[slot * 3] = x;
    positions[slot * 3 + 1] = y;
    positions[slot * 3 + 2] = z;
    this.velocities[slot * 3] = vx;
    this.velocities[slot * 3 + 1] = vy;
    this.velocities[slot * 3 + 2] = vz;
    this.ages[slot] = 0;
    // The floor keeps the division by the life in `step` from being one by zero.
    this.lives[slot] = Math.max(0.01, life);
    // Forty puffs that all lie the same way would look like copies of one.
    rotations[slot] = this.kind.tint === undefined ? 0 : Math.random() * Math.PI * 2;
    this.tint.toArray(colours, slot * 4);
    // Unseen until the first step gives it its brightness.
    colours[slot * 4 + 3] = 0;
    // This may count an overwritten particle twice. It only has to be above zero for `update` to
    // go on, and `step` counts afresh.
    this.live += 1;
  }

  update(dt: number) {
    if (this.live === 0) return;
    this.secondsOwed += Math.max(0, dt);
    const least = leastStep[deviceParticleQuality()];
    if (this.secondsOwed < least) return;
    // Time beyond the longest step is dropped, not caught up: 0.25 s owed moves the particles by
    // 0.1 s. At high quality the whole time is taken.
    this.step(least > 0 ? Math.min(longestStep, this.secondsOwed) : this.secondsOwed);
    this.secondsOwed = 0;
  }

  clear() {
    this.lives.fill(0);
    this.sprites.colours.fill(0);
    this.live = 0;
    this.asked = 0;
    this.secondsOwed = 0;
  }

  private step(dt: number) {
    const { velocities, ages, lives } = this;
    const { positions, colours } = this.sprites;
    const { lift = 0, drag = 1, capacity } = this.kind;
    // A power of the time, so the slowing doesn't depend on the step: with a drag of 0.25, half a
    // second leaves 0.5 of the speed, and two such steps 0.25.
    const kept = drag ** dt;
    this.live = 0;
    for (let slot = 0; slot < capacity; slot++) {
      ages[slot] += dt;
      // Cleared before the check of age, so that a particle that has just died vanishes too.
      colours[slot * 4 + 3] = 0;
      if (ages[slot] >= lives[slot]) continue;
      this.live += 1;
      velocities[slot * 3 + 1] += lift * dt;
      for (let axis = slot * 3; axis < slot * 3 + 3; axis++) {
        velocities[axis] *= kept;
        positions[axis] += velocities[axis] * dt;
      }
      const share = ages[slot] / lives[slot];
      // With a life of 2 s the brightness is 0.5 at 0.15 s, full at 0.3 s, and back to 0.5 at 1.15
      // s.
      colours[slot * 4 + 3] = share < dawn ? share / dawn : 1 - (share - dawn) / (1 - dawn);
    }
  }
}
