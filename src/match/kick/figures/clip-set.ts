import { type AnimationAction, type AnimationClip, LoopOnce, LoopRepeat, Vector3 } from 'three';
import type { AnimatedFigure } from '../../../items/figure/figure.ts';
import type { PlayerModel } from '../../../items/figure/player-models.ts';

export type ClipOptions = {
  /** Seconds of cross-fade from what plays now. */
  fade?: number;
  loop?: boolean;
  /** Seconds into the clip. */
  from?: number;
  /** Begins again even when the clip is already playing. */
  restart?: boolean;
};

const endSlack = 0.0001;

/** The clips of a figure in a match: the model's own and those added later. */
export class ClipSet {
  readonly figure: AnimatedFigure;
  private readonly clips = new Map<string, AnimationClip>();
  private action: AnimationAction | null = null;
  /** The name of the clip that plays; empty when stopped. */
  playing = '';

  constructor(figure: AnimatedFigure, model: Pick<PlayerModel, 'animations'>) {
    this.figure = figure;
    this.add(model.animations);
  }

  /** A clip that the set already has stays as it is. */
  add(clips: readonly AnimationClip[]) {
    for (const clip of clips) if (!this.clips.has(clip.name)) this.clips.set(clip.name, clip);
  }

  has(name: string) {
    return this.clips.has(name);
  }

  get time() {
    return this.action?.time ?? 0;
  }
  get duration() {
    return this.action?.getClip().duration ?? 0;
  }
  get ended() {
    const { action } = this;
    return action !== null && action.loop === LoopOnce && action.time >= this.duration - endSlack;
  }

  /** Returns false when there is no such clip. The figure then goes on with what it does. */
  play(name: string, { fade = 0, loop = false, from = 0, restart = false }: ClipOptions = {}): boolean {
    const clip = this.clips.get(name);
    if (!clip) return false;
    if (name === this.playing && !restart) return true;

    const { mixer } = this.figure;
    const next = mixer.clipAction(clip);
    const before = this.action;
    const fading = before && before !== next ? Math.max(0, fade) : 0;
    if (fading === 0) mixer.stopAllAction();
    next.reset();
    next.setLoop(loop ? LoopRepeat : LoopOnce, loop ? Number.POSITIVE_INFINITY : 1);
    next.clampWhenFinished = !loop;
    next.timeScale = 1;
    next.play();
    if (from > 0) next.time = Math.min(from, clip.duration);
    if (before && fading > 0) before.crossFadeTo(next, fading, false);
    else mixer.update(0);
    this.action = next;
    this.playing = name;
    return true;
  }

  update(dt: number) {
    this.figure.mixer.update(dt);
  }

  /** Shows this moment of the clip at once. */
  setTime(seconds: number) {
    if (!this.action) return;
    this.action.time = seconds;
    this.figure.mixer.update(0);
  }

  /** Leaves the figure in its last pose. With its clips taken away it would stand there with its arms spread. */
  stop() {
    this.action = null;
    this.playing = '';
  }
}

/** The bone that stays over the same spot of the ground when a figure changes from the kick to its reaction. */
export const pelvisBone = 'Bip01_Pelvis';

const before = new Vector3();
const after = new Vector3();

/**
 * Runs `change`, which makes the figure play something else, and moves the figure so that the bone stays over the
 * same spot of the ground.
 */
export const playAnchored = (figure: AnimatedFigure, boneName: string, change: () => void) => {
  const bone = figure.bone(boneName);
  if (!bone) {
    change();
    return;
  }
  const { root, mixer } = figure;
  root.updateWorldMatrix(true, true);
  before.setFromMatrixPosition(bone.matrixWorld);
  change();
  mixer.update(0);
  root.updateWorldMatrix(true, true);
  after.setFromMatrixPosition(bone.matrixWorld);
  root.position.x += before.x - after.x;
  root.position.z += before.z - after.z;
};
