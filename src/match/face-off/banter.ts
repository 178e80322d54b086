import type { AnimatedFigure } from '../../items/figure/figure.ts';
import { banterBlendSeconds, pickBanterClip } from './choreography.ts';

/** Lets a figure show off, one pose after another. A plain one, such as the Coach, just stands. */
export class Banter {
  private readonly figure: AnimatedFigure;
  private readonly random: () => number;
  private readonly manner: { plain?: boolean; girl?: boolean };

  constructor(figure: AnimatedFigure, random: () => number, manner: { plain?: boolean; girl?: boolean }) {
    this.figure = figure;
    this.random = random;
    this.manner = manner;
  }

  next(blendSeconds = banterBlendSeconds, unlike: string | null = this.figure.playing) {
    const { plain, girl } = this.manner;
    if (plain) this.figure.play('idle', true, blendSeconds);
    else this.figure.play(pickBanterClip(unlike, this.random(), girl), false, blendSeconds);
  }

  update() {
    const { time, duration } = this.figure;
    if (!this.manner.plain && time >= duration - banterBlendSeconds) this.next();
  }
}
