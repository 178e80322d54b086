import { utf8Encode } from '../lists/integrity.ts';
import type { PackManifest } from '../lists/pack-manifest.ts';
import type { createBudget } from './budget.ts';
import type { ContentEnv } from './env.ts';
import type { PackLibrary } from './library.ts';
import type { DownloadParts } from './parts.ts';
import type { createQueue } from './queue.ts';
import type { ContentSettings } from './settings.ts';
import { fileKey, manifestKey, parseContentMeta, readStoreKey } from './stores.ts';

type Parts = {
  env: ContentEnv;
  settings: ContentSettings;
  library: PackLibrary;
  budget: ReturnType<typeof createBudget>;
  parts: DownloadParts;
  queue: ReturnType<typeof createQueue>;
};

const createMilestone = () => {
  let reach = () => {};
  const reached = new Promise<void>(resolve => {
    reach = resolve;
  });
  return { reached, reach: () => reach() };
};

/** Returns null unless one of the game's keys has signed the list. */
const checked = async (manifest: unknown, { keys }: ContentEnv): Promise<PackManifest | null> => {
  const { verifyPackManifest } = await import('../lists/signed.ts');
  const result = await verifyPackManifest(manifest, keys);
  return result.ok ? result.manifest : null;
};

/** The server's list of packs. Returns null when it can't be had. */
const fetchManifest = async (env: ContentEnv, { manifestTimeoutMs }: ContentSettings, token?: string) => {
  if (Object.keys(env.keys).length === 0) return null;
  const abort = new AbortController();
  const timer = setTimeout(() => abort.abort(), manifestTimeoutMs);
  try {
    const answer = await env.fetch(`${env.serverUrl()}/content/manifest`, {
      ...(token && { headers: { Authorization: `Bearer ${token}` } }),
      signal: abort.signal,
    });
    return answer.ok ? await checked(await answer.json(), env) : null;
  } catch {
    return null;
  } finally {
    clearTimeout(timer);
  }
};

/** Finds out which files are on the device, and then which ones the server offers. */
export const createStartUp = ({ env, settings, library, budget, parts, queue }: Parts) => {
  const local = createMilestone();
  const ready = createMilestone();
  /** Stored files that the record of files doesn't list. */
  const orphans = new Set<string>();
  let started = false;

  const adoptOrphans = async (deleteOthers: boolean) => {
    for (const hash of [...orphans]) {
      const file = library.packsOf.get(hash)?.[0].files.find(one => one.hash === hash);
      if (file) library.meta.files[hash] = { size: file.size, used: 0 };
      else if (deleteOthers) await env.store.delete(fileKey(hash)).catch(() => {});
      else continue;
      orphans.delete(hash);
    }
    if (library.manifest) library.recountDone();
  };

  const readStored = async () => {
    library.meta = parseContentMeta(env.loadMeta());
    const stored = new Set<string>();
    for (const key of await env.store.keys().catch(() => [])) {
      const entry = readStoreKey(key);
      if (entry?.offset !== undefined) parts.found(entry.hash, entry.offset);
      else if (entry) stored.add(entry.hash);
    }
    for (const hash of Object.keys(library.meta.files))
      if (!stored.has(hash)) delete library.meta.files[hash];
    for (const hash of stored) if (!library.isComplete(hash)) orphans.add(hash);
    const text = await env.store.get(manifestKey);
    const manifest = text && (await checked(JSON.parse(new TextDecoder().decode(text)), env));
    if (manifest) library.install(manifest);
  };

  const accept = async (manifest: PackManifest | null): Promise<boolean> => {
    const { version, createdAt } = library.manifest ?? {};
    if (!manifest || (manifest.version === version && manifest.createdAt === createdAt)) return false;
    library.install(manifest);
    await env.store.put(manifestKey, utf8Encode(JSON.stringify(manifest))).catch(() => {});
    library.saveNow();
    return true;
  };

  /** Deletes files that no pack lists any more. */
  const deleteUnlisted = async () => {
    const isListed = (hash: string) => library.packsOf.has(hash);
    for (const hash of Object.keys(library.meta.files)) if (!isListed(hash)) await budget.evict(hash);
    for (const hash of parts.hashes()) if (!isListed(hash)) await parts.drop(hash);
    library.recountDone();
  };

  const resumeDownloads = () => {
    for (const hash of parts.hashes()) {
      const pack = library.packsOf.get(hash)?.[0];
      const file = pack?.files.find(one => one.hash === hash);
      if (pack && file) queue.enqueue(file, pack.id, 'background').catch(() => {});
    }
  };

  const readLocal = async () => {
    // A stored manifest that can't be read is ignored.
    await readStored().catch(() => {});
    await adoptOrphans(false);
  };

  const askServer = async () => {
    await accept(await fetchManifest(env, settings));
    if (library.manifest) await deleteUnlisted();
    await adoptOrphans(true);
    library.saveNow();
  };

  /** Runs both steps. A failed one counts as done, so that nobody waits for ever; the game has its own files. */
  const run = async () => {
    for (const [step, { reach }] of [
      [readLocal, local],
      [askServer, ready],
    ] as const) {
      await step().catch(error => console.warn('content: the start was not complete', error));
      reach();
    }
    resumeDownloads();
  };

  return {
    /** Settles when it is known what the device has. */
    local: local.reached,
    /** Settles when it is known what the server offers, even if that is nothing. */
    ready: ready.reached,

    start(): Promise<void> {
      if (!started) void run();
      started = true;
      return ready.reached;
    },

    /** Loads the manifest for the signed-in player. Returns true when it is a new one. */
    async refresh(token: string): Promise<boolean> {
      await ready.reached;
      return accept(await fetchManifest(env, settings, token));
    },
  };
};

export type StartUp = ReturnType<typeof createStartUp>;
