import type { Object3D } from 'three';
import { createLatest } from '../../../base/latest.ts';
import type { BallView } from './ball.ts';

/** Where ball skins come from. The kick's scene itself knows nothing of item models. */
export type BallSkins = {
  /** The model, if it can be shown in this very frame. */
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
  private readonly wishes = createLatest();
  private view: BallView | null = null;
  private release: (() => void) | null = null;

  constructor(skins: BallSkins) {
    this.skins = skins;
  }

  attach(view: BallView) {
    this.view = view;
    this.wishes.drop();
    if (this.wanted) void this.load(this.wanted);
    else this.swap(null, null, null);
  }

  set(id: string | null) {
    const wanted = id === plainBallId ? null : id;
    if (wanted === this.wanted && (!this.view || this.view.modelId === wanted)) return;
    this.wanted = wanted;
    this.wishes.drop();
    const model = wanted ? this.skins.ready(wanted) : null;
    if (wanted && model) {
      this.swap(wanted, model, this.skins.hold(wanted));
      return;
    }
    this.swap(null, null, null);
    if (wanted) void this.load(wanted);
  }

  reset() {
    this.wanted = null;
    this.wishes.drop();
    this.swap(null, null, null);
  }

  /** Lets go of the old skin only after the new one is shown. */
  private swap(id: string | null, model: Object3D | null, release: (() => void) | null) {
    const before = this.release;
    this.release = release;
    this.view?.setModel(id, model);
    before?.();
  }

  private async load(id: string) {
    const wish = this.wishes.current();
    const stillWanted = () => wish.isLatest;
    const release = this.skins.hold(id);
    let shown = false;
    try {
      const model = await this.skins.fetch(id, stillWanted);
      if (model && stillWanted()) {
        this.swap(id, model, release);
        shown = true;
      }
    } catch {
      // The plain ball stays.
    } finally {
      if (!shown) release();
    }
  }
}
