/*
 * Flies a thrown model along an arc between two heads, then plays its crack where it landed. A
 * throw's seconds tell its phase: below throwSeconds it flies, and after that it cracks until
 * crackSeconds more have passed. The landing callback runs once, at the change between the two,
 * unless clear takes the throw away first.
 */
import { AnimationClip, AnimationMixer, LoopOnce, type Object3D, Vector3 } from 'three';
import { itemFxGroup } from '../../../items/effects/item-effect.ts';
import { disposeItemFxModel, itemFxAssets, itemFxModel } from './assets.ts';
import { boneFollower, type Follow, headBone } from './pitch.ts';
import { matchItemTuning, throwArcPoint } from './tuning.ts';

type Thing = { object: Object3D; mixer: AnimationMixer; crack: AnimationClip | null };
type Throw = { thing: Thing | null; from: Follow; to: Follow; seconds: number; onLanding(): void };

const { throwSeconds, crackSeconds, throwUp } = matchItemTuning;
/**
 * Scratch vectors shared by all throws, so their values must be used before the next throw is
 * placed.
 */
const start = new Vector3();
const end = new Vector3();

const showSplash = (object: Object3D, shown: boolean) => {
  const sheet = object.getObjectByName('Plane001');
  if (sheet) sheet.visible = shown;
};

const thingToThrow = (name: 'tomato' | 'snowball'): Thing | null => {
  const object = itemFxModel(name);
  if (!object) return null;
  const clips = itemFxAssets.models.get(name)!.animations;
  const mixer = new AnimationMixer(object);
  const fly = AnimationClip.findByName(clips, 'fly');
  if (fly) mixer.clipAction(fly).play();
  showSplash(object, false);
  return { object, mixer, crack: AnimationClip.findByName(clips, 'crack') };
};

/**
 * Tomatoes and snowballs on their way from one head to the other. A throw whose model is missing lands all the
 * same.
 */
export class Throws {
  readonly group = itemFxGroup('throws');
  private readonly throws = new Set<Throw>();

  add(name: 'tomato' | 'snowball', thrower: Object3D, target: Object3D, onLanding: () => void) {
    const thing = thingToThrow(name);
    const [from, to] = [thrower, target].map(figure => boneFollower(figure, headBone, throwUp));
    if (thing) this.group.add(thing.object);
    // Turned so that its splash will spread across the way that it came.
    thing?.object.lookAt(from(start).sub(to(end)).setY(0));
    this.throws.add({ thing, from, to, seconds: 0, onLanding });
  }

  update(dt: number) {
    for (const one of this.throws) {
      const { thing, from, to } = one;
      const flew = one.seconds < throwSeconds;
      one.seconds += dt;
      thing?.mixer.update(dt);
      // Both ends are asked for anew in each frame of the flight. A frame that ends at 0.714 s
      // gives 1.02, which throwArcPoint cuts to 1, so the flight ends exactly at the target.
      if (thing && flew)
        throwArcPoint(from(start), to(end), one.seconds / throwSeconds, thing.object.position);
      if (flew && one.seconds >= throwSeconds) this.land(one);
      else if (one.seconds >= throwSeconds + crackSeconds) this.remove(one);
    }
  }

  clear() {
    for (const one of this.throws) this.remove(one);
  }

  private land(one: Throw) {
    const { thing } = one;
    // Drops the overshoot, so that the crack gets its full 0.4 s however long the frame was.
    one.seconds = throwSeconds;
    if (thing?.crack) {
      const action = thing.mixer.stopAllAction().clipAction(thing.crack);
      action.clampWhenFinished = true;
      action.setLoop(LoopOnce, 1).play();
      // Applies the crack's first pose before the splash is shown. Without this the pose would
      // come only with the next update.
      thing.mixer.update(0);
      showSplash(thing.object, true);
    } else {
      this.remove(one);
    }
    one.onLanding();
  }

  private remove(one: Throw) {
    this.throws.delete(one);
    if (one.thing) disposeItemFxModel(one.thing.object);
  }
}
