/*
 * Simulates particles on the processor in fixed steps and writes them into the arrays that the
 * sprites are drawn from. In each step an emitter first bears new particles if it is due, then
 * ages and moves all its slots. Slots are reused, so nothing is allocated while it runs. Birth and
 * movement pass their values through vectors shared by the whole module, so these hold good only
 * until the next particle is handled.
 */
import { type Matrix3, Vector3 } from 'three';
import { clamp01 } from '../../base/numbers.ts';
import {
  affectorTypes,
  birthShapes,
  type EmitterDefinition,
  poolSize,
  sampleTrack,
  sampleVectorTrack,
} from './definitions.ts';
import { type SpriteArrays, spriteArrays } from './sprite-cloud.ts';

export const stepsPerSecond = 30;

const metres = 0.01;
const swirlShare = -0.15;
/**
 * Far enough back for the first emission to pass the test of the interval.
 */
const longAgo = -99;
const turn = Math.PI * 2;

const nowhere = new Vector3();
const place = new Vector3();
const velocity = new Vector3();
const axis = new Vector3();
const across = new Vector3();
const third = new Vector3();

/** Makes and moves the particles of one emitter, a step at a time. */
export class EmitterSim {
  readonly definition: EmitterDefinition;
  readonly sprites: SpriteArrays;
  alive = 0;
  /** Only one in so many particles is made: 1 makes them all, 4 a quarter. */
  thin = 1;
  private readonly velocities: Float32Array;
  /**
   * A slot is dead once its age has reached its life. Fresh arrays are all zero, so every slot
   * starts out free.
   */
  private readonly ages: Float32Array;
  private readonly lives: Float32Array;
  private readonly birthSizes: Float32Array;
  private step = 0;
  private emittedAt = longAgo;
  private cursor = 0;
  private births = 0;

  constructor(definition: EmitterDefinition) {
    const size = poolSize(definition);
    this.definition = definition;
    this.sprites = spriteArrays(size);
    this.velocities = new Float32Array(size * 3);
    this.ages = new Float32Array(size);
    this.lives = new Float32Array(size);
    this.birthSizes = new Float32Array(size);
  }

  /**
   * Zero lives free all the slots and zero colours hide them at once. With the step back at 0,
   * delay and lifetime run anew.
   */
  clear() {
    this.lives.fill(0);
    this.sprites.colours.fill(0);
    this.alive = 0;
    this.step = 0;
    this.emittedAt = longAgo;
  }

  /** Does one step. `origin` and `basis` say where in the world the effect is, and how it is turned and scaled. */
  frame(origin: Vector3, basis: Matrix3) {
    const { delay, lifetime, interval, count, local } = this.definition;
    const step = this.step++;
    // The last step counts too: delay 0 and lifetime 5 emit at 0 to 5. Interval 3 leaves three
    // empty steps between, so it emits at 0, 4, 8.
    if (step >= delay && (lifetime < 0 || step <= delay + lifetime) && step - this.emittedAt > interval) {
      this.emittedAt = step;
      for (let left = Math.floor(sampleTrack(count, step)); left > 0; left--) {
        // Births are counted across steps, skipped ones included, so thinning by 4 also works when
        // each step has only one: it makes numbers 0, 4, 8.
        if (this.births++ % this.thin === 0) this.bear(step, origin, basis);
      }
    }
    this.alive = 0;
    for (let slot = 0; slot < this.ages.length; slot++) {
      // Newborns are moved in the same step, at age 1. A life of 3 is moved at ages 1 and 2 and
      // hidden at 3.
      if (++this.ages[slot] < this.lives[slot]) this.move(slot, local ? nowhere : origin);
      else this.sprites.colours[slot * 4 + 3] = 0;
    }
  }

  /** The place of a dead particle, or the next one in turn when all are alive. */
  private freeSlot(): number {
    const { ages, lives, cursor } = this;
    // If the search finds no dead slot, the particle at the cursor is overwritten.
    let slot = cursor;
    for (let ahead = 0; ahead < ages.length; ahead++) {
      const candidate = (cursor + ahead) % ages.length;
      if (ages[candidate] < lives[candidate]) continue;
      slot = candidate;
      break;
    }
    this.cursor = (slot + 1) % ages.length;
    return slot;
  }

  private bear(step: number, origin: Vector3, basis: Matrix3) {
    const { local, life, lifeVar, upright, size } = this.definition;
    const slot = this.freeSlot();
    this.drawPlace(step);
    this.drawVelocity(step);
    // Particles that stay behind take on the effect's place and turn once, at birth. Local ones
    // keep coordinates relative to the effect.
    if (!local) {
      place.applyMatrix3(basis).add(origin);
      velocity.applyMatrix3(basis);
    }
    place.toArray(this.sprites.positions, slot * 3);
    velocity.toArray(this.velocities, slot * 3);
    this.ages[slot] = 0;
    // The variation only shortens, by half its percentage at most: life 30 with `lifeVar` 50 gives
    // 22.5 to 30.
    this.lives[slot] = Math.max(1, life * (1 - (Math.abs(lifeVar) / 100) * Math.random() * 0.5));
    this.sprites.rotations[slot] = upright ? 0 : Math.random() * turn;
    // The size at birth is kept, and `move` scales it by age.
    this.birthSizes[slot] = sampleTrack(size, step) * metres;
  }

  private drawPlace(step: number) {
    const { shape, radius, offset } = this.definition;
    // A sphere gives points on its surface, not inside. The root spreads those of a disc evenly
    // over its area; without it they would crowd in the middle.
    if (shape === birthShapes.sphere) place.randomDirection();
    else if (shape === birthShapes.disc || shape === 3)
      place.setFromCylindricalCoords(Math.sqrt(Math.random()), Math.random() * turn, 0);
    else place.set(0, 0, 0);
    axis.set(sampleTrack(offset[0], step), sampleTrack(offset[2], step), -sampleTrack(offset[1], step));
    place.multiplyScalar(sampleTrack(radius, step)).add(axis).multiplyScalar(metres);
  }

  private drawVelocity(step: number) {
    const { speed, speedVar, dirSpeed, dir, cone } = this.definition;
    velocity
      .randomDirection()
      .multiplyScalar(sampleTrack(speed, step) * (1 + (speedVar / 100) * Math.random()));
    sampleVectorTrack(dir, step, axis).normalize();
    // The helper vector must not be parallel to the direction, or the cross product would vanish.
    // So it is x, unless the direction itself lies near x.
    const lies = Math.abs(axis.x) >= 0.9;
    across.crossVectors(axis, third.set(lies ? 0 : 1, lies ? 1 : 0, 0)).normalize();
    third.crossVectors(axis, across);
    // Half the cone, in radians: a cone of 60 leans at most 30 degrees from the direction.
    const spread = (Math.random() * sampleTrack(cone, step) * Math.PI) / 360;
    const round = Math.random() * turn;
    axis
      .multiplyScalar(Math.cos(spread))
      .addScaledVector(across, Math.cos(round) * Math.sin(spread))
      .addScaledVector(third, Math.sin(round) * Math.sin(spread));
    velocity.addScaledVector(axis, sampleTrack(dirSpeed, step)).multiplyScalar(metres);
  }

  private move(slot: number, centre: Vector3) {
    const { affectors, spin, rgba, scale } = this.definition;
    const { positions, colours, sizes, rotations } = this.sprites;
    const age = this.ages[slot];
    this.alive += 1;
    place.fromArray(positions, slot * 3);
    velocity.fromArray(this.velocities, slot * 3);
    // Affectors work in their listed order, so a drag also slows what a push before it has added
    // in this step. Drag multiplies: 0.9 keeps nine tenths of the speed with each step.
    for (const { type, strength = 0, vector } of affectors) {
      const force = sampleTrack(strength, age);
      if (type === affectorTypes.drag) velocity.multiplyScalar(force);
      if (!vector) continue;
      sampleVectorTrack(vector, age, axis);
      if (type === affectorTypes.push) velocity.addScaledVector(axis, force * metres);
      // The push goes across both the axis and the line from the centre, and grows with the
      // distance. That distance is already in metres, so no conversion follows.
      if (type === affectorTypes.swirl)
        velocity.addScaledVector(axis.cross(across.subVectors(place, centre)), swirlShare * force);
    }
    velocity.toArray(this.velocities, slot * 3);
    place.addScaledVector(velocity, 1 / stepsPerSecond).toArray(positions, slot * 3);
    rotations[slot] += sampleTrack(spin, age);
    // Colours may go above 1; only the opacity is clamped.
    for (let channel = 0; channel < 3; channel++)
      colours[slot * 4 + channel] = sampleTrack(rgba[channel], age) / 255;
    colours[slot * 4 + 3] = clamp01(sampleTrack(rgba[3], age) / 255);
    sizes[slot] = this.birthSizes[slot] * sampleTrack(scale, age);
  }
}
