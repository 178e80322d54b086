export type Bytes = Uint8Array<ArrayBuffer>;

/** Stores bytes under names. */
export type ContentStore = {
  get(key: string): Promise<Bytes | undefined>;
  /** Fails when there is no room left. */
  put(key: string, bytes: Bytes): Promise<void>;
  delete(key: string): Promise<void>;
  keys(): Promise<string[]>;
  /** Whether the stored files are still there after the page was closed. */
  readonly lasting: boolean;
};

/** What is known about the stored files without reading them. */
export type ContentMeta = {
  files: Record<string, { size: number; used: number }>;
  /** The complete packs, each with its version. */
  done: Record<string, number>;
};

export const emptyMeta = (): ContentMeta => ({ files: {}, done: {} });

export const manifestKey = 'manifest';
export const fileKey = (hash: string) => `files/${hash}`;
export const partKey = (hash: string, offset: number) => `part/${hash}/${offset}`;

export const readStoreKey = (key: string): { hash: string; offset?: number } | null => {
  const [, folder, hash, offset] = /^(files|part)\/([0-9a-f]{64})(?:\/(\d+))?$/.exec(key) ?? [];
  if (folder === 'files' && offset === undefined) return { hash };
  return folder === 'part' && offset !== undefined ? { hash, offset: Number(offset) } : null;
};

export const isQuotaError = (error: unknown) =>
  ['QuotaExceededError', 'NS_ERROR_DOM_QUOTA_REACHED'].includes((error as Error | null)?.name ?? '');

export const memoryContentStore = ({ quotaBytes = Number.POSITIVE_INFINITY } = {}) => {
  const held = new Map<string, Bytes>();
  const usedBytes = () => [...held.values()].reduce((sum, bytes) => sum + bytes.length, 0);
  return {
    lasting: false,
    usedBytes,
    get: async (key: string) => held.get(key),
    async put(key: string, bytes: Bytes) {
      if (usedBytes() - (held.get(key)?.length ?? 0) + bytes.length > quotaBytes) {
        throw Object.assign(new Error('The disk is full'), { name: 'QuotaExceededError' });
      }
      held.set(key, bytes.slice());
    },
    async delete(key: string) {
      held.delete(key);
    },
    keys: async () => [...held.keys()],
  } satisfies ContentStore & { usedBytes(): number };
};

/** Browsers store only under addresses of the web, and the page of an iPhone's app comes from `capacitor://localhost`. */
const webOrigin = () => (location.protocol.startsWith('http') ? location.origin : 'https://localhost');

export const cacheContentStore = (name: string, origin = webOrigin()): ContentStore => {
  const prefix = `${origin}/__content/`;
  let opening: Promise<Cache> | null = null;
  const cache = () => {
    opening ??= caches.open(name);
    return opening;
  };
  return {
    lasting: true,
    async get(key) {
      const answer = await (await cache()).match(prefix + key);
      return answer && new Uint8Array(await answer.arrayBuffer());
    },
    async put(key, bytes) {
      const headers = { 'content-type': 'application/octet-stream', 'content-length': String(bytes.length) };
      await (await cache()).put(prefix + key, new Response(bytes, { headers }));
    },
    async delete(key) {
      await (await cache()).delete(prefix + key);
    },
    async keys() {
      const requests = await (await cache()).keys();
      return requests.flatMap(({ url }) => (url.startsWith(prefix) ? [url.slice(prefix.length)] : []));
    },
  };
};

/**
 * Tests a store by writing to it once, as some browsers offer a cache and then refuse to write. If it is merely
 * full, it is used all the same.
 */
export const probedContentStore = (
  store: ContentStore,
  fallback: ContentStore = memoryContentStore(),
): ContentStore => {
  let chosen = store;
  const probe = async () => {
    try {
      await store.put('probe', Uint8Array.of(1));
      await store.delete('probe');
    } catch (error) {
      if (isQuotaError(error)) return;
      console.warn('content: Cache Storage refuses writes; downloads last only this session', error);
      chosen = fallback;
    }
  };
  const probed = probe();
  return {
    get lasting() {
      return chosen === store && store.lasting;
    },
    get: key => probed.then(() => chosen.get(key)),
    put: (key, bytes) => probed.then(() => chosen.put(key, bytes)),
    delete: key => probed.then(() => chosen.delete(key)),
    keys: () => probed.then(() => chosen.keys()),
  };
};

/** Some browsers throw an error at the mere question when storage is forbidden. */
const hasCacheStorage = () => {
  try {
    return globalThis.isSecureContext && typeof caches !== 'undefined';
  } catch {
    return false;
  }
};

export const chooseContentStore = (name: string): ContentStore =>
  hasCacheStorage() ? probedContentStore(cacheContentStore(name)) : memoryContentStore();

const entriesOf = (value: unknown) =>
  Object.entries(typeof value === 'object' && value !== null ? value : {});

/** Reads the stored record and leaves out whatever is invalid. The store itself shows which files exist. */
export const parseContentMeta = (value: unknown): ContentMeta => {
  const { files, done } = (typeof value === 'object' && value !== null ? value : {}) as Record<
    string,
    unknown
  >;
  const meta = emptyMeta();
  for (const [hash, entry] of entriesOf(files)) {
    const { size, used } = (entry ?? {}) as Record<string, unknown>;
    if (!/^[0-9a-f]{64}$/.test(hash) || typeof size !== 'number' || !(size >= 0)) continue;
    meta.files[hash] = { size, used: typeof used === 'number' ? used : 0 };
  }
  for (const [pack, version] of entriesOf(done)) if (typeof version === 'number') meta.done[pack] = version;
  return meta;
};
