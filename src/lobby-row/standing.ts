import { clipWithBall, FeetBall, isIdleClip } from '../items/figure/feet-ball.ts';
import { AnimatedFigure } from '../items/figure/figure.ts';
import type { PlayerModel } from '../items/figure/player-models.ts';
import { type LobbyRowItem, putOnSlot, type RowKind } from './item.ts';

/** How far the idle clips of neighbours are apart, so that they don't breathe in time with each other. */
const phaseSeconds = 0.37;
const poseFadeSeconds = 0.25;

type Spot = { index: number; kind: RowKind; id?: string; clip: string };

/** A figure of the row in its pose, with the ball that it may have at its feet. */
export class StandingFigure implements LobbyRowItem {
  readonly index: number;
  readonly kind: RowKind;
  readonly id: string;
  readonly figure: AnimatedFigure;
  readonly ball: FeetBall;
  /** How many screens have borrowed the figure. They animate it meanwhile. */
  borrows = 0;
  /** The clip of its pose without a ball. */
  protected base: string;

  constructor(model: PlayerModel, { index, kind, id = kind, clip }: Spot) {
    this.index = index;
    this.kind = kind;
    this.id = id;
    this.base = clip;
    this.figure = new AnimatedFigure(model);
    this.ball = new FeetBall(this.root, {
      own: kind === 'person',
      priority: kind === 'person' ? 'background' : 'screen',
      onChange: () => this.stand(),
    });
    putOnSlot(this.root, index);
    this.figure.play(clip, true, 0);
    this.figure.setTime((Math.abs(index) * phaseSeconds) % (this.figure.duration || 1));
    this.ball.place(clip);
  }

  get root() {
    return this.figure.root;
  }

  /** Takes up its pose, unless a screen has borrowed the figure and has it do something else. */
  stand() {
    const { figure, ball } = this;
    if (this.borrows > 0 && !isIdleClip(figure.playing)) return;
    const clip = clipWithBall(this.base, ball.underFoot);
    ball.place(clip);
    if (clip !== figure.playing) figure.play(clip, true, poseFadeSeconds);
  }

  update(dt: number) {
    this.figure.update(dt);
    this.ball.update(dt);
  }
}
