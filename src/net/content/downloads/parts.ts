import type { Budget, Room } from './budget.ts';
import type { ContentEnv } from './env.ts';
import { type Bytes, partKey } from './stores.ts';

/**
 * The pieces of unfinished downloads by their offset. The length of a piece from an earlier visit
 * isn't known until it is read.
 */
export class DownloadParts {
  private known = new Map<string, Map<number, number | null>>();
  private env: ContentEnv;
  private budget: Budget;

  constructor(env: ContentEnv, budget: Budget) {
    this.env = env;
    this.budget = budget;
  }

  hashes = () => [...this.known.keys()];
  has = (hash: string) => this.known.has(hash);

  found(hash: string, offset: number) {
    this.record(hash, offset, null);
  }

  private record(hash: string, offset: number, length: number | null) {
    const parts = this.known.get(hash) ?? new Map<number, number | null>();
    this.known.set(hash, parts.set(offset, length));
  }

  async write(hash: string, offset: number, bytes: Bytes, room: Room) {
    await this.budget.write(partKey(hash, offset), bytes, room);
    this.record(hash, offset, bytes.length);
  }

  async drop(hash: string) {
    const offsets = [...(this.known.get(hash)?.keys() ?? [])];
    this.known.delete(hash);
    await Promise.all(offsets.map(offset => this.env.store.delete(partKey(hash, offset)).catch(() => {})));
  }

  private ordered = (hash: string) => [...(this.known.get(hash) ?? [])].sort(([a], [b]) => a - b);

  /** How many bytes from the file's beginning have arrived. If the pieces leave a gap, all of them are deleted. */
  async length(hash: string, size: number): Promise<number> {
    let end = 0;
    for (const [offset, known] of this.ordered(hash)) {
      const length = known ?? (await this.env.store.get(partKey(hash, offset)))?.length;
      if (offset !== end || length === undefined) {
        await this.drop(hash);
        return 0;
      }
      this.record(hash, offset, length);
      end += length;
    }
    if (end <= size) return end;
    await this.drop(hash);
    return 0;
  }

  /** Joins the pieces to the whole file. Returns null when one is missing. */
  async join(hash: string, size: number): Promise<Bytes | null> {
    const whole = new Uint8Array(size);
    let end = 0;
    for (const [offset] of this.ordered(hash)) {
      const bytes = await this.env.store.get(partKey(hash, offset));
      if (!bytes || offset !== end || end + bytes.length > size) return null;
      whole.set(bytes, offset);
      end += bytes.length;
    }
    return end === size ? whole : whole.subarray(0, end);
  }
}
