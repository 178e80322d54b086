import type { PictureTexture } from './picture-texture.ts';

/** Shares things by key among their users. A few that nobody uses are kept, in case they are wanted again soon. */
export class SharedPool<Thing extends { dispose(): void }> {
  private readonly entries = new Map<string, { thing: Thing; users: number }>();
  /** What nobody uses now, the longest unused first. */
  private readonly idle = new Set<string>();
  private keep = 1;

  get size() {
    return this.entries.size;
  }

  stats() {
    return { total: this.entries.size, idle: this.idle.size };
  }

  take(key: string, make: () => Thing): Thing {
    const entry = this.entries.get(key) ?? { thing: make(), users: 0 };
    this.entries.set(key, entry);
    this.idle.delete(key);
    entry.users += 1;
    return entry.thing;
  }

  give(key: string, keepIdle = true) {
    const entry = this.entries.get(key);
    if (!entry?.users || --entry.users > 0) return;
    if (keepIdle) this.idle.add(key);
    else this.drop(key);
    this.trimTo(this.keep);
  }

  keepIdle(count: number) {
    this.keep = count;
    this.trimTo(count);
  }

  dropIdle(): number {
    return this.trimTo(0);
  }

  private trimTo(count: number): number {
    const oldest = [...this.idle].slice(0, Math.max(0, this.idle.size - count));
    for (const key of oldest) this.drop(key);
    return oldest.length;
  }

  private drop(key: string) {
    this.entries.get(key)?.thing.dispose();
    this.entries.delete(key);
    this.idle.delete(key);
  }
}

/** Figures that look the same share one painted texture. */
export const paintTexturePool = new SharedPool<PictureTexture>();
