import { within } from '../../../base/wait.ts';
import { assetPackRules, packOfPath } from '../lists/pack-rules.ts';
import type { ObjectAddresses } from './addresses.ts';
import type { createBudget } from './budget.ts';
import type { ContentEnv } from './env.ts';
import type { PackLibrary } from './library.ts';
import type { createQueue } from './queue.ts';
import type { ContentSettings, DownloadPriority } from './settings.ts';
import type { StartUp } from './start-up.ts';
import { fileKey } from './stores.ts';

export type EnsureOptions = {
  priority?: DownloadPriority;
  /** How long to wait before the answer is `standIn`. The download goes on after that. */
  timeoutMs?: number;
  /** false = only check whether the packs are there. */
  download?: boolean;
  noEvict?: boolean;
};

/** `standIn` means that the packs aren't there yet, so something else has to be shown. */
export type PackAnswer = 'ready' | 'standIn';

type Parts = {
  env: ContentEnv;
  settings: ContentSettings;
  library: PackLibrary;
  budget: ReturnType<typeof createBudget>;
  addresses: ObjectAddresses;
  queue: ReturnType<typeof createQueue>;
  startUp: StartUp;
};

/** Provides files and whole packs. Missing ones are downloaded first. */
export const createSupply = ({ env, settings, library, budget, addresses, queue, startUp }: Parts) => {
  const hasPack = (id: string) => {
    const pack = library.packs.get(id);
    if (!pack || library.isInApp(pack)) return true;
    return library.isUsable(pack) && (library.meta.done[id] === pack.version || library.isOnPhone(pack));
  };

  const bringPacks = async (ids: string[], options: EnsureOptions): Promise<PackAnswer> => {
    const { priority = 'screen', download = true, noEvict = false } = options;
    await (download ? startUp.ready : startUp.local);
    if (!library.manifest) return 'ready';
    const packs = library.downloadable(ids);
    const usable = packs.filter(library.isUsable);
    const missing = usable.flatMap(({ id, files }) => {
      for (const { hash } of files) library.touch(hash);
      return files.filter(({ hash }) => !library.isComplete(hash)).map(file => ({ id, file }));
    });
    if (missing.length > 0 && !download) return 'standIn';
    await Promise.all(missing.map(({ id, file }) => queue.enqueue(file, id, priority, noEvict)));
    return usable.length < packs.length ? 'standIn' : 'ready';
  };

  const isStadium = (id: string) => (library.packs.get(id)?.kind ?? id.split('.')[0]) === 'stadium';

  /** A file's address in memory. The file is read and checked again each time a new address is made. */
  const addressOf = async (path: string): Promise<string | null> => {
    const listed = library.files.get(path);
    if (!listed) return null;
    const { file } = listed;
    const held = addresses.find(path, file);
    if (held) return held;
    const bytes = await env.store.get(fileKey(file.hash)).catch(() => undefined);
    if (bytes?.length !== file.size || (await env.digest(bytes)) !== file.hash) {
      await budget.evict(file.hash);
      library.saveLater();
      return null;
    }
    library.touch(file.hash);
    return addresses.find(path, file) ?? addresses.make(path, file, bytes);
  };

  /** Downloads a file. Returns false when it can't be had. */
  const bringFile = async (...[file, pack, priority]: Parameters<typeof queue.enqueue>) => {
    library.wait(pack, 1);
    try {
      await queue.enqueue(file, pack, priority);
      return true;
    } catch {
      return false;
    } finally {
      library.wait(pack, -1);
    }
  };

  const assetUrl = async (path: string): Promise<string> => {
    const ownUrl = env.baseUrl + path;
    await startUp.local;
    const rule = packOfPath(path);
    if (rule && assetPackRules.inApp.includes(rule.pack)) return ownUrl;
    if (!rule && !library.files.has(path)) return ownUrl;
    if (!library.files.has(path)) await startUp.ready;
    const listed = library.files.get(path);
    if (!listed || library.isInApp(listed.pack) || !library.isUsable(listed.pack)) return ownUrl;
    const { file, pack } = listed;
    const priority = library.holders.get('match')?.has(pack.id) ? 'match' : 'screen';
    // A stored file that turns out to be damaged is downloaded once more.
    for (let attempt = 0; attempt < 2; attempt++) {
      if (!library.isComplete(file.hash) && !(await bringFile(file, pack.id, priority))) return ownUrl;
      const url = await addressOf(path);
      if (url) return url;
    }
    return ownUrl;
  };

  const ensurePacks = async (ids: string[], options: EnsureOptions = {}): Promise<PackAnswer> => {
    const { stadium, other } = settings.standInAfterMs;
    const waitMs = options.timeoutMs ?? (ids.some(isStadium) ? stadium : other);
    const work = bringPacks(ids, options).catch((): PackAnswer => 'standIn');
    if (!Number.isFinite(waitMs)) return work;
    return (await within(Math.max(0, waitMs), work)) ?? 'standIn';
  };

  return { assetUrl, hasPack, ensurePacks };
};
