import type { AnimationAction, AnimationClip, AnimationMixer } from 'three';
import type { AnimatedFigure } from '../../../items/figure/figure.ts';
import { anchoredCelebrationClip } from './anchored-clip.ts';

type Figure = Pick<AnimatedFigure, 'mixer' | 'play' | 'playClip'>;

type LooperOptions = {
  /** The name of the clip that plays between two repeats. */
  rest(): string;
  /** Whether the figure is dressed and may begin. */
  ready(): boolean;
};

const seconds = { blendIn: 0.3, hold: 0.5, blendOut: 0.5, rest: 1.1 };

const loopers = new WeakMap<AnimationMixer, CelebrationLooper>();

/** Repeats a celebration on the spot, with pauses. A new one on the same figure replaces the old. */
export class CelebrationLooper {
  private readonly figure: Figure;
  private readonly clip: AnimationClip;
  private readonly options: LooperOptions;
  private action: AnimationAction | null = null;
  private timer: ReturnType<typeof setTimeout> | undefined;

  constructor(figure: Figure, clip: AnimationClip, options: LooperOptions) {
    this.figure = figure;
    this.clip = anchoredCelebrationClip(clip);
    this.options = options;
    const { mixer } = figure;
    loopers.get(mixer)?.release();
    loopers.set(mixer, this);
    mixer.stopAllAction();
    figure.play(options.rest(), true, 0);
    mixer.addEventListener('finished', this.onFinished);
    requestAnimationFrame(this.startWhenReady);
  }

  /** Stops the celebration. Does nothing if another one has replaced it on this figure. */
  stop() {
    if (!this.isCurrent) return;
    this.release();
    this.action?.stop();
    this.figure.play(this.options.rest(), true, 0)?.setEffectiveWeight(1);
  }

  private get isCurrent() {
    return loopers.get(this.figure.mixer) === this;
  }

  private release() {
    clearTimeout(this.timer);
    this.figure.mixer.removeEventListener('finished', this.onFinished);
    loopers.delete(this.figure.mixer);
  }

  private start() {
    this.action = this.figure.playClip(this.clip, false, seconds.blendIn);
  }

  private after(wait: number, step: () => void) {
    clearTimeout(this.timer);
    this.timer = setTimeout(step, wait * 1000);
  }

  private readonly startWhenReady = () => {
    if (!this.isCurrent) return;
    if (this.options.ready()) this.start();
    else requestAnimationFrame(this.startWhenReady);
  };

  private readonly onFinished = ({ action }: { action: AnimationAction }) => {
    if (action !== this.action) return;
    this.after(seconds.hold, () => {
      this.figure.play(this.options.rest(), true, seconds.blendOut);
      this.after(seconds.blendOut + seconds.rest, () => this.start());
    });
  };
}
