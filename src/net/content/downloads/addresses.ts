import type { PackFile } from '../lists/pack-manifest.ts';
import { type ContentEnv, limitsOf } from './env.ts';
import type { PackLibrary } from './library.ts';
import type { ContentSettings } from './settings.ts';
import type { Bytes } from './stores.ts';

type Address = { url: string; hash: string; expiresAt: number };

/**
 * Addresses under which loaders read downloaded files from memory. Each one keeps its file in memory, so their
 * number and their time are limited. The least recently used come first.
 */
export class ObjectAddresses {
  private held = new Map<string, Address>();
  private timer: ReturnType<typeof setTimeout> | undefined;
  private timerAt = Number.POSITIVE_INFINITY;
  private env: ContentEnv;
  private settings: ContentSettings;
  private library: PackLibrary;

  constructor(env: ContentEnv, settings: ContentSettings, library: PackLibrary) {
    this.env = env;
    this.settings = settings;
    this.library = library;
  }

  /** Returns the file's address if it still has one. An outdated address under the same path is dropped. */
  find(path: string, { hash }: PackFile): string | null {
    const held = this.held.get(path);
    if (!held) return null;
    const now = this.env.now();
    if (held.hash !== hash || !this.library.isComplete(hash) || held.expiresAt <= now) {
      this.drop(address => address === held);
      return null;
    }
    held.expiresAt = now + limitsOf(this.env, this.settings).urlKeepMs;
    this.held.delete(path);
    this.held.set(path, held);
    return held.url;
  }

  make(path: string, { hash }: PackFile, bytes: Bytes): string {
    const { maxObjectUrls, urlKeepMs } = limitsOf(this.env, this.settings);
    for (const oldest of [...this.held.values()].slice(0, Math.max(0, this.held.size - maxObjectUrls + 1))) {
      this.drop(address => address === oldest);
    }
    const url = this.env.objectUrl(bytes);
    this.held.set(path, { url, hash, expiresAt: this.env.now() + urlKeepMs });
    this.arm();
    return url;
  }

  dropHash(hash: string) {
    this.drop(address => address.hash === hash);
  }

  dropAll() {
    return this.drop(() => true);
  }

  private drop(wanted: (address: Address) => boolean) {
    let count = 0;
    for (const [path, address] of this.held) {
      if (!wanted(address)) continue;
      this.held.delete(path);
      this.env.revokeUrl(address.url);
      count++;
    }
    if (count > 0) this.arm();
    return count;
  }

  /** Sets a single timer, for the address that ends first. */
  private arm() {
    const next = Math.min(...[...this.held.values()].map(({ expiresAt }) => expiresAt));
    if (this.held.size > 0 && this.timerAt <= next) return;
    clearTimeout(this.timer);
    this.timerAt = next;
    if (this.held.size === 0) return;
    this.timer = setTimeout(
      () => {
        this.timerAt = Number.POSITIVE_INFINITY;
        const now = this.env.now();
        if (this.drop(({ expiresAt }) => expiresAt <= now) === 0) this.arm();
      },
      Math.max(0, next - this.env.now()),
    );
  }
}
