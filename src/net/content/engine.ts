/*
 * Runs the content system: it loads what is stored, asks the server for a manifest, and answers
 * which packs and asset addresses can be used. `start` goes through `readLocal` and then
 * `askServer`; the milestones `local` and `ready` let the other methods wait for exactly the
 * knowledge they need. Lookups go to `library`, missing files to `queue`, whose jobs run
 * `transfers.fetchFile`, and bytes are read from `env.store`. If something can't be had,
 * `assetUrl` falls back to the address under `env.baseUrl` and `ensurePacks` to `standIn`.
 */
import { ObjectAddresses } from './addresses.ts';
import { Brakes } from './brakes.ts';
import { createBudget } from './budget.ts';
import type { ContentEnv } from './env.ts';
import { utf8Encode } from './integrity.ts';
import { PackLibrary, type ProgressEvent } from './library.ts';
import { type PackKind, type PackManifest, verifyPackManifest } from './pack-manifest.ts';
import { assetPackRules, packOfPath } from './pack-rules.ts';
import { DownloadParts } from './parts.ts';
import { createQueue } from './queue.ts';
import {
  ContentError,
  contentSettings,
  type DownloadPriority,
  type PauseMode,
  packKindOrder,
} from './settings.ts';
import { fileKey, manifestKey, parseContentMeta, readStoreKey } from './stores.ts';
import { createTransfers } from './transfer.ts';

export type EnsureOptions = {
  priority?: DownloadPriority;
  /** How long to wait before `standIn` is the answer; the download goes on. */
  timeoutMs?: number;
  /** false = only look whether the packs are there. */
  download?: boolean;
  noEvict?: boolean;
};

/** `standIn` = not here in time: show something else. */
export type PackAnswer = 'ready' | 'standIn';

/**
 * `done` and `size` are sums of bytes over the usable packs. `stadium` means that a stadium pack
 * among them isn't on the phone yet, and `active` that the queue still wants one of their files.
 */
export type PackProgress = { done: number; size: number; stadium: boolean; active: boolean };

export type ContentStats = {
  usedBytes: number;
  capBytes: number;
  packsOnPhone: number;
  packsAll: number;
  allBytes: number;
  manifest: boolean;
  lasting: boolean;
  kinds: { kind: PackKind; onPhone: number; all: number; bytes: number }[];
};

/**
 * A promise that is fulfilled from outside. The executor runs at once, so `reach` is already the
 * real resolver when this returns; reaching it a second time changes nothing.
 */
const createMilestone = () => {
  let reach = () => {};
  const reached = new Promise<void>(resolve => {
    reach = resolve;
  });
  return { reached, reach: () => reach() };
};

/** Makes pack files available: knows them by the signed manifest, fetches what is missing and hands out what is right. */
export const createContentEngine = (env: ContentEnv) => {
  const settings = { ...contentSettings, ...env.config };
  const library = new PackLibrary(env, settings);
  const brakes = new Brakes(env, settings);
  const addresses = new ObjectAddresses(env, settings, library);
  // `queue` is declared further down. That works because the arrow function looks it up when
  // called, so `createBudget` must not call `isWanted` while it is being set up.
  const budget = createBudget({ env, settings, library, addresses, isWanted: hash => queue.isWanted(hash) });
  const parts = new DownloadParts(env, budget);
  const transfers = createTransfers({ env, settings, library, budget, parts, brakes });
  const queue = createQueue({ env, settings, library, brakes, fetchFile: transfers.fetchFile });
  const local = createMilestone();
  const ready = createMilestone();
  /** Stored files that the bookkeeping has lost. */
  const orphans = new Set<string>();
  let started = false;

  brakes.onRelease = () => queue.pump();
  brakes.onPause = () => {
    queue.dropBreath();
    transfers.interruptHeldBack();
  };

  // A file that a pack lists goes back into the bookkeeping with the size from the manifest and 0
  // as its last use. The others stay orphans in the first round, since a newer manifest may still
  // list them, and are deleted when `deleteOthers` is set.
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
      // A key with an offset is a piece of an unfinished download. The test is against undefined
      // because the first piece has offset 0.
      if (entry?.offset !== undefined) parts.found(entry.hash, entry.offset);
      else if (entry) stored.add(entry.hash);
    }
    // Store and bookkeeping can disagree, for instance when the app ended between two writes.
    // Entries without a file are removed here, and files without an entry become orphans below.
    for (const hash of Object.keys(library.meta.files))
      if (!stored.has(hash)) delete library.meta.files[hash];
    for (const hash of stored) if (!library.isComplete(hash)) orphans.add(hash);
    const text = await env.store.get(manifestKey);
    // The stored manifest has to pass the same signature check as one from the server before it is
    // installed.
    const checked = text ? verifyPackManifest(JSON.parse(new TextDecoder().decode(text)), env.keys) : null;
    if (checked?.ok) library.install(checked.manifest);
  };

  const fetchManifest = async (token?: string): Promise<PackManifest | null> => {
    // Without keys no signature could be checked, so the server isn't even asked.
    if (Object.keys(env.keys).length === 0) return null;
    const abort = new AbortController();
    // The timer is cleared only in `finally`, so the limit covers reading the body as well as
    // waiting for the headers.
    const timer = setTimeout(() => abort.abort(), settings.manifestTimeoutMs);
    try {
      const answer = await env.fetch(`${env.serverUrl()}/content/manifest`, {
        ...(token && { headers: { Authorization: `Bearer ${token}` } }),
        signal: abort.signal,
      });
      const checked = answer.ok ? verifyPackManifest(await answer.json(), env.keys) : null;
      return checked?.ok ? checked.manifest : null;
    } catch {
      return null;
    } finally {
      clearTimeout(timer);
    }
  };

  const accept = async (manifest: PackManifest | null): Promise<boolean> => {
    const { version, createdAt } = library.manifest ?? {};
    // Both fields have to match for a manifest to count as known. The same version with another
    // `createdAt` is installed as new.
    if (!manifest || (manifest.version === version && manifest.createdAt === createdAt)) return false;
    library.install(manifest);
    // A failed write is ignored: the manifest is already installed and serves until the app
    // closes, only the stored copy is not renewed.
    await env.store.put(manifestKey, utf8Encode(JSON.stringify(manifest))).catch(() => {});
    library.saveNow();
    return true;
  };

  /** What no pack lists any more only takes up room. */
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
      // Nobody waits for these downloads, so their failures are swallowed; without the catch they
      // would be unhandled rejections.
      if (pack && file) queue.enqueue(file, pack.id, 'background').catch(() => {});
    }
  };

  const readLocal = async () => {
    // A stored manifest that can't be read is as good as none.
    await readStored().catch(() => {});
    await adoptOrphans(false);
  };

  const askServer = async () => {
    await accept(await fetchManifest());
    // Without a manifest no file is listed, and this step would delete every stored file. That is
    // why it is skipped when the server can't be reached and nothing was stored.
    if (library.manifest) await deleteUnlisted();
    await adoptOrphans(true);
    library.saveNow();
  };

  /** Whatever goes wrong, nobody may wait for ever: the game then uses its own files. */
  const run = async () => {
    // The order matters: `local` is reached before the network is touched, so whoever needs only
    // the phone's own state doesn't wait for the server. A failing step still reaches its
    // milestone.
    for (const [step, { reach }] of [
      [readLocal, local],
      [askServer, ready],
    ] as const) {
      await step().catch(error => console.warn('content: the start was not complete', error));
      reach();
    }
    resumeDownloads();
  };

  // A pack that the manifest doesn't list counts as there, since nothing could be downloaded for
  // it. Otherwise it must be usable, and either noted as done in its present version or complete
  // on the phone.
  const hasPack = (id: string) => {
    const pack = library.packs.get(id);
    if (!pack || library.isInApp(pack)) return true;
    return library.isUsable(pack) && (library.meta.done[id] === pack.version || library.isOnPhone(pack));
  };

  const bringPacks = async (ids: string[], options: EnsureOptions): Promise<PackAnswer> => {
    const { priority = 'screen', download = true, noEvict = false } = options;
    // A mere look needs only the stored state, while a download should go by the server's latest
    // manifest.
    await (download ? ready : local).reached;
    if (!library.manifest) return 'ready';
    const packs = library.downloadable(ids);
    const usable = packs.filter(library.isUsable);
    const missing = usable.flatMap(({ id, files }) => {
      for (const { hash } of files) library.touch(hash);
      return files.filter(({ hash }) => !library.isComplete(hash)).map(file => ({ id, file }));
    });
    if (missing.length > 0 && !download) return 'standIn';
    // The first failure rejects the whole wait, which `ensurePacks` turns into `standIn`. The
    // other files stay in the queue.
    await Promise.all(missing.map(({ id, file }) => queue.enqueue(file, id, priority, noEvict)));
    // Packs that aren't usable were left out above, so the answer is `standIn` even when all the
    // others have arrived.
    return usable.length < packs.length ? 'standIn' : 'ready';
  };

  // An id the manifest doesn't know is judged by the part before its first dot: `stadium.north`
  // counts as a stadium, `north.stadium` doesn't.
  const isStadium = (id: string) => (library.packs.get(id)?.kind ?? id.split('.')[0]) === 'stadium';

  /** The verified file behind an address, read anew each time one is made. */
  const addressOf = async (path: string): Promise<string | null> => {
    const listed = library.files.get(path);
    if (!listed) return null;
    const { file } = listed;
    const held = addresses.find(path, file);
    if (held) return held;
    const bytes = await env.store.get(fileKey(file.hash)).catch(() => undefined);
    // The length is compared first, which spares hashing a file that is missing or cut short. A
    // wrong file is evicted, so that the next attempt in `assetUrl` can fetch it again.
    if (bytes?.length !== file.size || (await env.digest(bytes)) !== file.hash) {
      await budget.evict(file.hash);
      library.saveLater();
      return null;
    }
    library.touch(file.hash);
    // Another call for the same path may have made an address during the reading and hashing.
    // Looking again avoids a second one.
    return addresses.find(path, file) ?? addresses.make(path, file, bytes);
  };

  const assetUrl = async (path: string): Promise<string> => {
    const ownUrl = env.baseUrl + path;
    await local.reached;
    const rule = packOfPath(path);
    if (rule && assetPackRules.inApp.includes(rule.pack)) return ownUrl;
    if (!rule && !library.files.has(path)) return ownUrl;
    // A path known from the stored manifest doesn't wait for the server; only an unknown one does.
    if (!library.files.has(path)) await ready.reached;
    const listed = library.files.get(path);
    if (!listed || library.isInApp(listed.pack) || !library.isUsable(listed.pack)) return ownUrl;
    const { file, pack } = listed;
    const priority = library.holders.get('match')?.has(pack.id) ? 'match' : 'screen';
    // The second round is for a stored file that turns out to be damaged: the first finds and
    // evicts it, the second downloads it and tries again.
    for (let attempt = 0; attempt < 2; attempt++) {
      if (!library.isComplete(file.hash)) {
        library.wait(pack.id, 1);
        try {
          await queue.enqueue(file, pack.id, priority);
        } catch {
          return ownUrl;
        } finally {
          // `finally` runs on the early return too, so each +1 is matched by a -1.
          library.wait(pack.id, -1);
        }
      }
      const url = await addressOf(path);
      if (url) return url;
    }
    return ownUrl;
  };

  return {
    /** What the phone holds is known. */
    local: local.reached,
    /** What the server offers is known, or that it offers nothing. */
    ready: ready.reached,

    start(): Promise<void> {
      // Later calls start nothing and get the same promise. `run` goes on past it with the
      // unfinished downloads.
      if (!started) void run();
      started = true;
      return ready.reached;
    },

    /** Asks for the manifest as this player sees it; true when it is a new one. */
    async refresh(token: string): Promise<boolean> {
      // Waiting for the first manifest keeps its installation from running into this one and
      // replacing it afterwards.
      await ready.reached;
      return accept(await fetchManifest(token));
    },

    assetUrl,
    hasPack,

    async ensurePacks(ids: string[], options: EnsureOptions = {}): Promise<PackAnswer> {
      const { stadium, other } = settings.standInAfterMs;
      const waitMs = options.timeoutMs ?? (ids.some(isStadium) ? stadium : other);
      const work = bringPacks(ids, options).catch((): PackAnswer => 'standIn');
      // An infinite wait must not reach `setTimeout`, which would treat it as no delay at all and
      // answer `standIn` almost at once.
      if (!Number.isFinite(waitMs)) return work;
      let timer: ReturnType<typeof setTimeout> | undefined;
      const late = new Promise<PackAnswer>(resolve => {
        timer = setTimeout(() => resolve('standIn'), Math.max(0, waitMs));
      });
      // Losing the race doesn't stop `work`, so the files still arrive for the next request. Its
      // errors were already turned into an answer above.
      return Promise.race([work, late]).finally(() => clearTimeout(timer));
    },

    packInfo(id: string) {
      const pack = library.packs.get(id);
      return pack && { kind: pack.kind, size: pack.size, inApp: library.isInApp(pack) };
    },

    progressOf(ids: readonly string[]): PackProgress {
      const packs = library.downloadable(ids).filter(library.isUsable);
      return {
        done: packs.reduce((sum, pack) => sum + library.doneBytes(pack), 0),
        size: packs.reduce((sum, { size }) => sum + size, 0),
        stadium: packs.some(pack => pack.kind === 'stadium' && !library.isOnPhone(pack)),
        active: packs.some(({ files }) => files.some(({ hash }) => queue.isWanted(hash))),
      };
    },

    onProgress: (listener: (event: ProgressEvent) => void) => library.progress.on(listener),
    onPackReady: (listener: (pack: string) => void) => library.packReady.on(listener),
    onManifest: (listener: () => void) => library.manifestChange.on(listener),
    onPauseChange: (listener: (mode: PauseMode) => void) => brakes.pauseChange.on(listener),

    /** Keeps these packs on the phone for as long as the holder wants them. */
    protect(holder: string, ids: string[]) {
      if (ids.length) library.holders.set(holder, new Set(ids));
      else library.holders.delete(holder);
    },

    pathsOf: (id: string) => library.packs.get(id)?.files.map(({ path }) => path) ?? [],

    stats(): ContentStats {
      const listed = library.listed();
      const kinds = packKindOrder.flatMap(kind => {
        const packs = listed.filter(pack => pack.kind === kind);
        // Kinds without a listed pack are left out, and the others keep the order of
        // `packKindOrder`.
        if (packs.length === 0) return [];
        const bytes = packs.reduce((sum, { size }) => sum + size, 0);
        return [{ kind, onPhone: packs.filter(library.isOnPhone).length, all: packs.length, bytes }];
      });
      return {
        usedBytes: budget.usedBytes(),
        capBytes: budget.capBytes,
        packsOnPhone: listed.filter(library.isOnPhone).length,
        packsAll: listed.length,
        allBytes: listed.reduce((sum, { size }) => sum + size, 0),
        manifest: library.manifest !== null,
        lasting: env.store.lasting,
        kinds,
      };
    },

    /** Everything there is, as far as it fits without throwing anything out. */
    async downloadAll(): Promise<'done' | 'full' | 'failed'> {
      await ready.reached;
      const downloads = library
        .listed()
        .flatMap(({ id, files }) => files.map(file => queue.enqueue(file, id, 'background', true)));
      // Every download is waited for, whether others fail or not. A single `full` among the
      // failures decides the answer, and an empty list of packs gives `done`.
      const failures = (await Promise.allSettled(downloads)).flatMap(result =>
        result.status === 'rejected' ? [result.reason] : [],
      );
      if (failures.some(failure => failure instanceof ContentError && failure.kind === 'full')) return 'full';
      return failures.length ? 'failed' : 'done';
    },

    /** Deletes every download that nobody needs right now. */
    async clear(): Promise<void> {
      await local.reached;
      // `Object.keys` makes a copy of the hashes, so evicting entries during the loop can't
      // disturb it.
      for (const hash of Object.keys(library.meta.files))
        if (!budget.isProtected(hash)) await budget.evict(hash);
      for (const hash of parts.hashes()) if (!queue.isWanted(hash)) await parts.drop(hash);
      library.saveNow();
    },

    setKicking: (on: boolean) => brakes.setKicking(on),
    kicking: () => brakes.kicking,
    setPaused: (mode: PauseMode) => brakes.setPaused(mode),
    paused: () => brakes.mode,
    queueSwap: (swap: () => void) => brakes.queueSwap(swap),
    releaseUrls: () => addresses.dropAll(),
  };
};

export type ContentEngine = ReturnType<typeof createContentEngine>;
