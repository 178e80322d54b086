import type { Object3D } from 'three';
import type { BallView } from './ball.ts';

/** Where ball skins come from: the item models, which the stage doesn't know itself. */
export type BallSkins = {
  /** The model when it can be shown in this very frame. */
  ready(id: string): Object3D | null;
  /** Keeps a model in memory until the returned function is called. */
  hold(id: string): () => void;
  /** Resolves to null for an id that is no ball, or whose files can't be had now. */
  fetch(id: string, stillWanted: () => boolean): Promise<Object3D | null>;
};

const plainBallId = 'ball-001';

/** The ball that a shooter's items ask for; null for the plain one. */
export const pickMatchBallSkin = (itemIds: readonly string[], plainBallWanted: boolean): string | null => {
  const id = itemIds.findLast(item => item.startsWith('ball-'));
  return plainBallWanted || !id || id === plainBallId ? null : id;
};

/** Keeps the match ball dressed in the wanted skin; the plain ball is shown until the skin is there. */
export class MatchBallSwapper {
  private readonly skins: BallSkins;
  private wanted: string | null = null;
  /** Raised by every new wish: a load that finds it changed has been overtaken. */
  private stamp = 0;
  private view: BallView | null = null;
  private release: (() => void) | null = null;

  constructor(skins: BallSkins) {
    this.skins = skins;
  }

  attach(view: BallView) {
    this.view = view;
    this.stamp += 1;
    if (this.wanted) void this.load(this.wanted, this.stamp);
    else this.swap(null, null, null);
  }

  set(id: string | null) {
    const wanted = id === plainBallId ? null : id;
    if (wanted === this.wanted && (!this.view || this.view.modelId === wanted)) return;
    this.wanted = wanted;
    this.stamp += 1;
    const model = wanted ? this.skins.ready(wanted) : null;
    if (wanted && model) {
      this.swap(wanted, model, this.skins.hold(wanted));
      return;
    }
    this.swap(null, null, null);
    if (wanted) void this.load(wanted, this.stamp);
  }

  reset() {
    this.wanted = null;
    this.stamp += 1;
    this.swap(null, null, null);
  }

  /** The old skin is let go only when it is no longer shown. */
  private swap(id: string | null, model: Object3D | null, release: (() => void) | null) {
    const before = this.release;
    this.release = release;
    this.view?.setModel(id, model);
    before?.();
  }

  private async load(id: string, stamp: number) {
    const stillWanted = () => stamp === this.stamp;
    const release = this.skins.hold(id);
    let shown = false;
    try {
      const model = await this.skins.fetch(id, stillWanted);
      if (model && stillWanted()) {
        this.swap(id, model, release);
        shown = true;
      }
    } catch {
      // The plain ball goes on.
    } finally {
      if (!shown) release();
    }
  }
}
