/*
 * Flies false balls and firecrackers from the foot to points in the goal, then lets them drop,
 * bounce and come to rest in the net. `launch` replaces the decoys of the kick before, and
 * `update` takes each one through its steps and hands the poses to the model batches. Targets and
 * flight times follow from the kick, while sparks and the pitch of the bang are random and may
 * differ between screens.
 */
import { Euler, Vector3 } from 'three';
import { itemFxGroup } from '../../../items/effects/item-effect.ts';
import { matchItems } from '../../../rules/items/match-items.ts';
import type { ShotParams } from '../../../sim/index.ts';
import { playSound } from '../../../sound/sounds.ts';
import { decoyPositions, decoySpeed, shotSeed } from './decoy-targets.ts';
import { ModelBatch, type Pose } from './model-batch.ts';
import { ParticleEmitter } from './particle-emitter.ts';
import { scatter } from './pitch.ts';
import type { DecoyName } from './recipes.ts';
import { matchItemTuning } from './tuning.ts';

type Decoy = Pose & {
  cracker: boolean;
  from: Vector3;
  to: Vector3;
  flightSeconds: number;
  seconds: number;
  velocity: Vector3;
  spin: Vector3;
  step: 'flying' | 'falling' | 'bouncing' | 'resting';
};

const net = { back: -1.65, side: 3.35, roof: 2.75, floor: 0.14 };
const gravity = 9.8;
const arc = 0.6;
const bangGapSeconds = 0.08;
const burstSparks = 11;
const grassSparks = 2;

const { random } = Math;
const place = new Vector3();

/** False balls and firecrackers that leave the foot with the ball, and end up in the net. */
export class Decoys {
  readonly group = itemFxGroup('decoys');
  private readonly fakeModels = new ModelBatch('fakeball', 1);
  private readonly crackerModels = new ModelBatch('fakeball-firecracker', matchItems.firecracker.perKick);
  private readonly crackle = new ParticleEmitter({
    picture: 'spark',
    size: matchItemTuning.spark.size * 0.45,
    capacity: 140,
    tint: 0xffe9a0,
    lift: -3,
  });
  readonly sprites = [this.crackle.sprites];
  private decoys: Decoy[] = [];
  private fakes: Decoy[] = [];
  private crackers: Decoy[] = [];
  private quietFor = 0;

  constructor() {
    this.group.add(this.fakeModels.group, this.crackerModels.group);
  }

  /** Takes the models that have been loaded by now. */
  prepare() {
    this.fakeModels.prepare();
    this.crackerModels.prepare();
  }

  launch(used: readonly DecoyName[], from: Vector3, shot: ShotParams | null, kick: number) {
    this.release();
    this.prepare();
    // However often `fakeball` is listed, it gives one false ball, while each firecracker counts.
    // The false ball comes first, so an index below `fakes` tells the kinds apart here and in the
    // slices below.
    const fakes = used.includes('fakeball') ? 1 : 0;
    const count = fakes + used.filter(name => name === 'firecracker').length;
    const fakeSpeed = decoySpeed(shot ? place.copy(shot.velocity).length() : undefined);
    this.decoys = decoyPositions(count, shotSeed(shot, kick)).map(({ x, y }, index) => {
      const cracker = index >= fakes;
      const to = new Vector3(x, y, 0);
      const speed = cracker ? matchItemTuning.decoy.speed : fakeSpeed;
      return {
        position: from.clone(),
        rotation: new Euler(),
        cracker,
        from: from.clone(),
        to,
        flightSeconds: Math.max(0.25, from.distanceTo(to) / speed),
        seconds: 0,
        velocity: new Vector3(),
        spin: new Vector3(11, 4 + 1.5 * (index % 3), index % 2 ? 3 : -3),
        step: 'flying',
      };
    });
    this.fakes = this.decoys.slice(0, fakes);
    this.crackers = this.decoys.slice(fakes);
  }

  update(dt: number) {
    this.quietFor -= dt;
    for (const decoy of this.decoys) {
      // `fly` may change the step to `falling`, and then `tumble` runs in the same frame. That is
      // why these are separate checks.
      if (decoy.step === 'flying') this.fly(decoy, dt);
      if (decoy.step === 'falling' || decoy.step === 'bouncing') this.tumble(decoy, dt);
      if (decoy.step === 'resting') continue;
      const { rotation } = decoy;
      const { x, y, z } = decoy.spin;
      rotation.set(rotation.x + x * dt, rotation.y + y * dt, rotation.z + z * dt);
    }
    if (this.decoys.length > 0) this.show();
    // Runs without decoys as well, so that sparks in the air can burn out.
    this.crackle.update(dt);
  }

  clear() {
    this.release();
    this.crackle.clear();
  }

  private show() {
    this.fakeModels.show(this.fakes);
    this.crackerModels.show(this.crackers);
  }

  private release() {
    this.decoys = this.fakes = this.crackers = [];
    // Hands over the empty lists here, because `update` doesn't call `show` while there are no
    // decoys.
    this.show();
    this.quietFor = 0;
  }

  private fly(decoy: Decoy, dt: number) {
    const { from, to, flightSeconds, cracker } = decoy;
    const { position } = decoy;
    decoy.seconds += dt;
    const share = Math.min(1, decoy.seconds / flightSeconds);
    // A straight line with a hump on top: 0.6 higher halfway, and nothing at either end, so the
    // decoy arrives exactly at its target.
    position.lerpVectors(from, to, share).y += arc * Math.sin(Math.PI * share);
    if (share < 1) {
      // About 40 sparks a second at a usual frame rate. From frames of 1/40 second upwards it is
      // one a frame.
      if (cracker && random() < 40 * dt)
        this.crackle.emit(position, 0.35, scatter(2), 2 * random(), scatter(2));
      return;
    }
    decoy.step = 'falling';
    // Carries on with a part of the speed at the end of the flight. There the hump falls at `arc *
    // Math.PI / flightSeconds`, hence that term in the height. Depth is always negative and at
    // least 3.2, so the decoy goes on into the net.
    decoy.velocity.set(
      (0.45 * (to.x - from.x)) / flightSeconds,
      (0.45 * (to.y - from.y - arc * Math.PI)) / flightSeconds,
      -Math.max(3.2, (0.5 * Math.abs(to.z - from.z)) / flightSeconds),
    );
    if (cracker) this.bang(position);
  }

  private bang(at: Vector3) {
    // Firecrackers that arrive within 0.08 seconds of each other share one sound, but each has its
    // own sparks.
    if (this.quietFor <= 0) {
      this.quietFor = bangGapSeconds;
      playSound('itemFirecracker', { rate: 0.92 + 0.16 * random() });
    }
    for (let spark = 0; spark < burstSparks; spark++) {
      const angle = (2 * Math.PI * spark) / burstSparks + 0.4 * random();
      const speed = 1.6 + 2.4 * random();
      const life = 0.35 + 0.25 * random();
      this.crackle.emit(
        at,
        life,
        speed * Math.cos(angle),
        1 + 2.8 * random(),
        0.85 * speed * Math.sin(angle),
      );
    }
  }

  private tumble(decoy: Decoy, dt: number) {
    const { velocity, spin } = decoy;
    const { position } = decoy;
    velocity.y -= gravity * dt;
    position.addScaledVector(velocity, dt);
    if (position.z < net.back) {
      position.z = net.back;
      // The absolute value makes the decoy leave the back of the net towards the pitch, whatever
      // its sign was.
      velocity.z = 0.22 * Math.abs(velocity.z);
      velocity.x *= 0.45;
      spin.multiplyScalar(0.5);
    }
    if (Math.abs(position.x) > net.side) {
      position.x = Math.sign(position.x) * net.side;
      velocity.x *= -0.35;
    }
    if (position.y > net.roof) {
      position.y = net.roof;
      // The roof takes away only upward speed, so a decoy that is falling already isn't slowed.
      velocity.y = Math.min(0, velocity.y);
    }
    if (position.y <= net.floor) this.meetGrass(decoy, dt);
  }

  private meetGrass(decoy: Decoy, dt: number) {
    const { velocity, spin } = decoy;
    const { position } = decoy;
    position.y = net.floor;
    place.copy(position).y += 0.05;
    // Only the first touch throws sparks, since the step is `bouncing` from then on. This must
    // come before the step changes.
    for (let left = decoy.cracker && decoy.step === 'falling' ? grassSparks : 0; left > 0; left--) {
      this.crackle.emit(place, 0.28 + 0.14 * random(), scatter(1.8), 0.8 + 1.1 * random(), scatter(1.8));
    }
    decoy.step = 'bouncing';
    // What one slow frame of falling adds to the speed doesn't count as a bounce. Otherwise the decoy would hop on
    // the spot for ever.
    if (Math.abs(velocity.y) > Math.max(0.45, 1.5 * gravity * dt)) {
      // Each bounce keeps 42% of the upward speed: a landing at 3 leaves at 1.26, the next at
      // about 0.53, and the one after that is too slow to bounce again.
      velocity.set(velocity.x * 0.65, Math.abs(velocity.y) * 0.42, velocity.z * 0.65);
      spin.multiplyScalar(0.6);
      return;
    }
    // Rolling friction that depends on time and not on the number of frames: after half a second
    // about 6% of the speed is left. Setting the height's speed to zero keeps gravity from
    // building up while the decoy lies on the grass.
    const kept = Math.exp(-5.5 * dt);
    spin.multiplyScalar(kept);
    if (velocity.setY(0).multiplyScalar(kept).length() < 0.08) decoy.step = 'resting';
  }
}
