import { deviceProfile } from '../../device/profile.ts';
import type { ItemModel } from './lease-pool.ts';

/**
 * The models that one figure has borrowed. They are kept a little longer, so that somebody who tries things on can
 * go back to one at once.
 */
export class PageCache {
  private readonly entries = new Map<string, { model: ItemModel; release(): void }>();
  private readonly inUse: (id: string) => boolean;

  constructor(inUse: (id: string) => boolean) {
    this.inUse = inUse;
  }

  get(id: string): ItemModel | null {
    const entry = this.entries.get(id);
    if (!entry) return null;
    this.entries.delete(id);
    this.entries.set(id, entry);
    return entry.model;
  }

  /** Keeps a borrowed model. Returns the one to wear, which is the first that was borrowed under this id. */
  remember(id: string, model: ItemModel, release: () => void): ItemModel {
    const known = this.get(id);
    if (known) release();
    else this.entries.set(id, { model, release });
    this.dropIdle(Math.max(1, deviceProfile().maxPageModelCache));
    return known ?? model;
  }

  dropIdle(keep = 0): number {
    const before = this.entries.size;
    for (const [id, { release }] of this.entries) {
      if (this.entries.size <= keep) break;
      if (this.inUse(id)) continue;
      this.entries.delete(id);
      release();
    }
    return before - this.entries.size;
  }

  clear() {
    for (const { release } of this.entries.values()) release();
    this.entries.clear();
  }
}
