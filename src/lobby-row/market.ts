import { AnimatedFigure } from '../items/figure/figure.ts';
import type { PlayerModel } from '../items/figure/player-models.ts';
import { type LobbyRowItem, putOnSlot } from './item.ts';

const habits = ['lobby_market_watch', 'lobby_market_tie'];

/** The dealer at the end of the row, who keeps looking at a watch and straightening a tie. */
export class MarketFigure implements LobbyRowItem {
  readonly kind = 'market';
  readonly id = 'market';
  readonly index: number;
  private readonly figure: AnimatedFigure;
  private readonly clips;
  private readonly fadeSeconds: number;
  private turn = 0;

  constructor(model: PlayerModel, index: number) {
    this.index = index;
    this.figure = new AnimatedFigure(model);
    this.clips = habits.flatMap(name => this.figure.clips.get(name) ?? []).filter(clip => clip.duration > 0);
    this.fadeSeconds = Math.min(0.35, ...this.clips.map(({ duration }) => duration / 4));
    putOnSlot(this.root, index);
    if (this.clips.length > 0) this.figure.playClip(this.clips[0], this.clips.length === 1, 0);
    this.figure.update(0);
  }

  get root() {
    return this.figure.root;
  }

  update(dt: number) {
    const { figure, clips, fadeSeconds } = this;
    figure.update(dt);
    const intoFade = figure.time - (figure.duration - fadeSeconds);
    if (clips.length < 2 || intoFade < 0) return;
    this.turn = (this.turn + 1) % clips.length;
    figure.playClip(clips[this.turn], false, fadeSeconds).time = Math.min(intoFade, fadeSeconds);
  }
}
