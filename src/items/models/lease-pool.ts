import type { AnimationClip, Object3D } from 'three';
import { disposeScene } from '../../world/models/dispose.ts';

export type ItemModel = { scene: Object3D; animations: AnimationClip[] };

export type ModelLease = { model: Promise<ItemModel>; release(): void };

/** Frees a model as soon as it has loaded. */
export const freeModel = (model: Promise<ItemModel>) =>
  void model.then(({ scene }) => disposeScene(scene)).catch(() => {}); // A load that failed has nothing to free.

export const once = (action: () => void): (() => void) => {
  let done = false;
  return () => {
    if (done) return;
    done = true;
    action();
  };
};

/** Models that are shared while anybody shows them, and freed when the last one lets go. */
export class ModelLeasePool {
  private readonly entries = new Map<string, { model: Promise<ItemModel>; users: number }>();

  get size() {
    return this.entries.size;
  }

  acquire(key: string, load: () => Promise<ItemModel>): ModelLease {
    const entry = this.entries.get(key) ?? { model: load(), users: 0 };
    this.entries.set(key, entry);
    entry.users += 1;
    const release = once(() => {
      entry.users -= 1;
      if (entry.users > 0 || this.entries.get(key) !== entry) return;
      this.entries.delete(key);
      freeModel(entry.model);
    });
    return { model: entry.model, release };
  }

  /** Takes a model out of the pool for good. Its leases stay valid, but no longer free it. */
  promote(key: string): Promise<ItemModel> | null {
    const model = this.entries.get(key)?.model ?? null;
    this.entries.delete(key);
    return model;
  }
}
