/*
 * Puts an effect into the scene for the variants 'crossbar' and 'topCorners', and nothing for
 * others. At most one effect exists at a time, and its owner must call update for it to move and
 * hide to remove it.
 */
import type { FunVariant } from '../../rules/items/fun-variants.ts';
import type { AppContext } from '../../shell/context.ts';
import { CrossbarFx } from '../kick/bonus-crossbar.ts';
import { TopCornersHighlight } from '../kick/corners-highlight.ts';

type Game = Pick<AppContext, 'scene' | 'session'>;

/** Marks the part of the goal that counts for more in a fun match. */
export class BonusHighlight {
  private readonly game: Game;
  private crossbar: CrossbarFx | null = null;
  private corners: TopCornersHighlight | null = null;

  constructor(game: Game) {
    this.game = game;
  }

  show(variant: FunVariant | undefined) {
    const { scene, session } = this.game;
    // Must come first, or an effect already shown would lose its last reference here without being
    // disposed of.
    this.hide();
    if (variant === 'crossbar') this.crossbar = new CrossbarFx(scene);
    if (variant === 'topCorners')
      this.corners = new TopCornersHighlight(scene, session.status?.config.fun?.variantParams);
  }

  flashCrossbar() {
    this.crossbar?.flash();
  }

  update(dt: number) {
    this.crossbar?.update(dt);
    this.corners?.update(dt);
  }

  hide() {
    this.crossbar?.dispose();
    this.corners?.dispose();
    this.crossbar = this.corners = null;
  }
}
