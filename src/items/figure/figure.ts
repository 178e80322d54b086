/*
 * Gives each figure its own copy of a shared model and an animation mixer that moves that copy.
 * The constructor readies the clone's meshes and bones before the mixer binds to it. Playing a
 * clip makes its action the current one, which the getters and the seeking read, while regular
 * updates advance the pose.
 */
import {
  type AnimationAction,
  type AnimationClip,
  AnimationMixer,
  LoopOnce,
  LoopRepeat,
  type Object3D,
} from 'three';
import { clone } from 'three/addons/utils/SkeletonUtils.js';
import { meshesOf } from '../../world/models/parts.ts';
import { prepareFigureMesh } from '../body/materials.ts';
import { fixSeamNormals } from '../body/seam-normals.ts';
import type { PlayerModel } from './player-models.ts';
import { hideBareBones, shareSkeletons } from './skeletons.ts';

const FADE_SECONDS = 0.12;

/** One player on the pitch or in the lobby: a clone of the shared model, moved by animation clips. */
export class AnimatedFigure {
  readonly root: Object3D;
  readonly mixer: AnimationMixer;
  readonly clips: Map<string, AnimationClip>;
  current: AnimationAction | null = null;
  currentName = '';

  /**
   * Clips are keyed by name, so of two with the same name the later one is kept.
   */
  constructor({ scene, animations }: PlayerModel) {
    this.root = clone(scene);
    fixSeamNormals(this.root);
    meshesOf(this.root).forEach(prepareFigureMesh);
    shareSkeletons(this.root);
    hideBareBones(this.root);
    this.mixer = new AnimationMixer(this.root);
    this.clips = new Map(animations.map(clip => [clip.name, clip]));
  }

  get playing() {
    return this.currentName;
  }
  /** Seconds into the clip. */
  get time() {
    return this.current?.time ?? 0;
  }
  get duration() {
    return this.current?.getClip().duration ?? 0;
  }

  /** Plays a clip by its name. Without such a clip it returns null, and the figure goes on with what it does. */
  play(name: string, loop: boolean, fade = FADE_SECONDS, speed = 1): AnimationAction | null {
    const clip = this.clips.get(name);
    return clip ? this.playClip(clip, loop, fade, speed) : null;
  }

  playClip(clip: AnimationClip, loop: boolean, fade = FADE_SECONDS, speed = 1): AnimationAction {
    const action = this.mixer.clipAction(clip);
    const { current } = this;
    // The mixer hands back the same action for a clip it has played before, perhaps finished or
    // half faded out. Resetting rewinds it and clears its pause and fade.
    action.reset();
    action.setLoop(loop ? LoopRepeat : LoopOnce, loop ? Infinity : 1);
    // Without this a clip that plays once would lose its hold on the bones at its end, instead of
    // keeping the last pose.
    action.clampWhenFinished = !loop;
    action.timeScale = speed;
    action.play();
    // Replaying the current clip just restarts it, as an action can't fade into itself.
    if (current && current !== action) {
      if (fade > 0) current.crossFadeTo(action, fade, false);
      else current.stop();
    }
    this.current = action;
    this.currentName = clip.name;
    return action;
  }

  update(dt: number) {
    this.mixer.update(dt);
  }

  setTime(seconds: number) {
    if (!this.current) return;
    this.current.time = seconds;
    // A step of zero applies the new time to the bones without advancing the clip or a running
    // fade.
    this.mixer.update(0);
  }

  bone(name: string): Object3D | undefined {
    return this.root.getObjectByName(name);
  }
}
