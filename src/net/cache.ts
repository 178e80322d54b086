const usualLifeMs = 50_000;

type Entry = { value: unknown; at: number; ttlMs: number };
type Load = { promise: Promise<unknown> };
type LoadOptions = { ttlMs?: number; force?: boolean };

/** Anything that reports a change of player. */
export type PlayerSource = {
  me: { id: unknown } | null;
  onChange(listener: (me: { id: unknown } | null) => void): () => void;
};

/**
 * Keeps answers for a short time: `cacheFor(api).getOrLoad('shop:hot', load)`. A key is a family, a colon and a
 * name; the family with its colon (`shop:`) stands for all its keys.
 */
export class TtlCache {
  private entries = new Map<string, Entry>();
  private loads = new Map<string, Load>();
  /** Goes up with each invalidation, so that a load which began earlier can't bring the old value back. */
  private generations = new Map<string, number>();
  private generation = 0;
  private clock: () => number;

  constructor(clock: () => number = Date.now) {
    this.clock = clock;
  }

  peek<Value>(key: string, ttlMs?: number): Value | undefined {
    const entry = this.entries.get(key);
    // Compares in both directions: after the clock was set back, old answers would otherwise stay fresh for hours.
    if (!entry || Math.abs(this.clock() - entry.at) >= (ttlMs ?? entry.ttlMs)) return undefined;
    return entry.value as Value;
  }

  /** Returns the value even if it is too old. */
  stale<Value>(key: string): Value | undefined {
    return this.entries.get(key)?.value as Value | undefined;
  }

  set(key: string, value: unknown, ttlMs = usualLifeMs) {
    this.entries.set(key, { value, at: this.clock(), ttlMs });
  }

  async getOrLoad<Value>(
    key: string,
    loader: () => Promise<Value>,
    options: LoadOptions = {},
  ): Promise<Value> {
    const { ttlMs = usualLifeMs, force = false } = options;
    if (!force) {
      const held = this.peek<Value>(key, ttlMs);
      if (held !== undefined) return held;
      const pending = this.loads.get(key);
      if (pending) return pending.promise as Promise<Value>;
    }
    const [generation, keyGeneration] = [this.generation, this.generations.get(key)];
    const load: Load = { promise: Promise.resolve() };
    const run = async () => {
      try {
        const value = await loader();
        if (generation === this.generation && keyGeneration === this.generations.get(key)) {
          this.set(key, value, ttlMs);
        }
        return value;
      } finally {
        if (this.loads.get(key) === load) this.loads.delete(key);
      }
    };
    this.loads.set(key, load);
    const promise = run();
    load.promise = promise;
    return promise;
  }

  invalidate(key: string) {
    const family = (one: string) => one.startsWith(key);
    const keys = key.endsWith(':') ? [...this.entries.keys(), ...this.loads.keys()].filter(family) : [key];
    for (const one of new Set(keys)) {
      this.entries.delete(one);
      this.loads.delete(one);
      this.generations.set(one, (this.generations.get(one) ?? 0) + 1);
    }
  }

  clear() {
    this.generation++;
    this.entries.clear();
    this.loads.clear();
    this.generations.clear();
  }

  /** Empties the cache whenever another player signs in, or nobody is signed in any more. */
  bindSession(session: PlayerSource) {
    let player = session.me?.id ?? null;
    return session.onChange(me => {
      const next = me?.id ?? null;
      if (next === player) return;
      player = next;
      this.clear();
    });
  }
}

const caches = new WeakMap<object, TtlCache>();
const ownerless = new TtlCache();
let currentOwner: object | null = null;

export const cacheFor = (owner?: object | null): TtlCache => {
  if (!owner) return ownerless;
  const known = caches.get(owner) ?? new TtlCache();
  caches.set(owner, known);
  return known;
};

export const bindCaches = (owner: object, session: PlayerSource) => {
  currentOwner = owner;
  return cacheFor(owner).bindSession(session);
};

/** Forgets these answers: `invalidateCaches(api, 'shop:')`. Without an owner, those of the running game. */
export const invalidateCaches = (owner: object | null | undefined, ...keys: string[]) => {
  const cache = cacheFor(owner ?? currentOwner);
  for (const key of keys) cache.invalidate(key);
};

/** @public Forgets every answer at once. A change of player does that by itself. */
export const clearAllCaches = () => {
  ownerless.clear();
  if (currentOwner) cacheFor(currentOwner).clear();
};
