/*
 * Wires the parts of the downloader together and returns them as one object. The pack library is
 * the state they share: what is listed, what is stored and who holds what. The supply passes
 * wanted files to the queue, which has the transfers fetch them unless the brakes hold them back;
 * the budget decides what may be stored. Progress and statistics are worked out anew from the
 * library on each call, so there is no second record to keep in step.
 */
import type { PackKind } from '../lists/pack-manifest.ts';
import { ObjectAddresses } from './addresses.ts';
import { Brakes } from './brakes.ts';
import { createBudget } from './budget.ts';
import type { ContentEnv } from './env.ts';
import { PackLibrary, type ProgressEvent } from './library.ts';
import { DownloadParts } from './parts.ts';
import { createQueue } from './queue.ts';
import { ContentError, contentSettings, type PauseMode, packKindOrder } from './settings.ts';
import { createStartUp } from './start-up.ts';
import { createSupply } from './supply.ts';
import { createTransfers } from './transfer.ts';

export type { EnsureOptions, PackAnswer } from './supply.ts';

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

/** Provides the files in packs: a signed list names them, missing ones are downloaded, and each is checked. */
export const createContentEngine = (env: ContentEnv) => {
  // A field present in `env.config` replaces the default even when its value is undefined.
  const settings = { ...contentSettings, ...env.config };
  const library = new PackLibrary(env, settings);
  const brakes = new Brakes(env, settings);
  const addresses = new ObjectAddresses(env, settings, library);
  // `queue` is declared further down, so it may be read only when this function is called. Passing
  // `queue.isWanted` itself would throw here, and so would a budget that asked while it was being
  // built.
  const budget = createBudget({ env, settings, library, addresses, isWanted: hash => queue.isWanted(hash) });
  const parts = new DownloadParts(env, budget);
  const transfers = createTransfers({ env, settings, library, budget, parts, brakes });
  const queue = createQueue({ env, settings, library, brakes, fetchFile: transfers.fetchFile });
  const startUp = createStartUp({ env, settings, library, budget, parts, queue });
  const supply = createSupply({ env, settings, library, budget, addresses, queue, startUp });

  // Set only now because the brakes are built before the queue and the transfers.
  brakes.onRelease = () => queue.pump();
  // Runs for a pause only. The start of a kick doesn't call it: `setKicking` just raises the flag
  // that `holdsBack` reads.
  brakes.onPause = () => {
    queue.dropBreath();
    transfers.interruptHeldBack();
  };

  return {
    ...startUp,
    ...supply,

    // An unknown pack gives undefined, which `needsDownload` in `assets.ts` takes as nothing to
    // download.
    packInfo(id: string) {
      const pack = library.packs.get(id);
      return pack && { kind: pack.kind, size: pack.size, inApp: library.isInApp(pack) };
    },

    progressOf(ids: readonly string[]): PackProgress {
      // `isUsable` is handed over as a bare function, so it must work without being called on the
      // library. The same holds for `isOnPhone` below.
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

    /** Keeps these packs on the device until the same holder names others. */
    protect(holder: string, ids: string[]) {
      // Replaces the holder's earlier list instead of adding to it; an empty list ends the hold.
      // Other holders keep theirs.
      if (ids.length) library.holders.set(holder, new Set(ids));
      else library.holders.delete(holder);
    },

    pathsOf: (id: string) => library.packs.get(id)?.files.map(({ path }) => path) ?? [],

    stats(): ContentStats {
      const listed = library.listed();
      // Follows the order of `packKindOrder` and leaves out kinds without a pack. `bytes` counts
      // the whole kind, downloaded or not.
      const kinds = packKindOrder.flatMap(kind => {
        const packs = listed.filter(pack => pack.kind === kind);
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

    /** Downloads every pack that fits without deleting another. */
    async downloadAll(): Promise<'done' | 'full' | 'failed'> {
      await startUp.ready;
      const downloads = library
        .listed()
        .flatMap(({ id, files }) => files.map(file => queue.enqueue(file, id, 'background', true)));
      // Waits for all files even if some fail, so one lost file doesn't cut the rest short.
      const failures = (await Promise.allSettled(downloads)).flatMap(result =>
        result.status === 'rejected' ? [result.reason] : [],
      );
      // A lack of room outranks other failures: one full disk and one network error together give
      // `full`.
      if (failures.some(failure => failure instanceof ContentError && failure.kind === 'full')) return 'full';
      return failures.length ? 'failed' : 'done';
    },

    /** Deletes every download that isn't in use. */
    async clear(): Promise<void> {
      await startUp.local;
      // The keys are a copy, so `evict` may delete entries during the loop. Protection is checked
      // right before each file, as a download can begin while an earlier deletion is awaited.
      for (const hash of Object.keys(library.meta.files))
        if (!budget.isProtected(hash)) await budget.evict(hash);
      for (const hash of parts.hashes()) if (!queue.isWanted(hash)) await parts.drop(hash);
      // `evict` changes the meta without saving it, so it is saved once at the end.
      library.saveNow();
    },

    setKicking: (on: boolean) => brakes.setKicking(on),
    kicking: () => brakes.kicking,
    setPaused: (mode: PauseMode) => brakes.setPaused(mode),
    paused: () => brakes.mode,
    queueSwap: (swap: () => void) => brakes.queueSwap(swap),
    // The files stay in storage, but addresses already handed out stop working.
    releaseUrls: () => addresses.dropAll(),
  };
};

export type ContentEngine = ReturnType<typeof createContentEngine>;
