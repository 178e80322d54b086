/*
 * Lets drink or mooncake particles rise from a figure's limbs at a steady rate. `start` picks the
 * emitter and binds the limbs, `update` turns the time passed into particles, and `clear` ends the
 * aura so that the next `start` can pick again.
 */
import { type Object3D, Vector3 } from 'three';
import { ParticleEmitter } from './particle-emitter.ts';
import { boneFollower, type Follow, handBones, headBone } from './pitch.ts';
import type { AuraName } from './recipes.ts';
import { matchItemTuning } from './tuning.ts';

const { count, size, period } = matchItemTuning.aura;
const gap = period / count;
const bones = [headBone, ...handBones, 'Bip01_Pelvis', 'Bip01_Spine1', 'Bip01_L_Foot', 'Bip01_R_Foot'];
const place = new Vector3();

/** Particles that rise from a figure that has had an energy drink or a mooncake, from one limb after the other. */
export class Aura {
  private readonly emitters = {
    drinks: new ParticleEmitter({ picture: 'drinks', size, capacity: count }),
    mooncake: new ParticleEmitter({ picture: 'mooncake', size, capacity: count }),
  };
  readonly sprites = Object.values(this.emitters).map(({ sprites }) => sprites);
  private emitter: ParticleEmitter | null = null;
  private limbs: Follow[] = [];
  private seconds = 0;
  private emitted = 0;

  /** Only the first aura of a kick is shown. */
  start(name: AuraName, figure: Object3D) {
    this.emitter ??= this.emitters[name];
    this.limbs = bones.map(bone => boneFollower(figure, bone));
  }

  update(dt: number) {
    const { emitter } = this;
    if (!emitter) return;
    this.seconds += dt;
    // Emits whatever is due by now, so a frame three gaps long emits three particles, on three
    // limbs in turn. The running number picks the angle too: 2.4 radians is close to the golden
    // angle, which spreads the offsets evenly round the limb.
    for (; this.emitted < Math.floor(this.seconds / gap); this.emitted++) {
      const angle = 2.4 * this.emitted;
      this.limbs[this.emitted % bones.length](place);
      place.x += 0.12 * Math.cos(angle);
      place.z += 0.12 * Math.sin(angle);
      emitter.emit(place, period * 0.8, 0, 0.35);
    }
    emitter.update(dt);
  }

  clear() {
    this.emitter?.clear();
    this.emitter = null;
    this.seconds = 0;
    this.emitted = 0;
  }
}
