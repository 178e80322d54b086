import type { ObjectAddresses } from './addresses.ts';
import type { ContentEnv } from './env.ts';
import type { PackLibrary } from './library.ts';
import { ContentError, type ContentSettings } from './settings.ts';
import { type Bytes, fileKey, isQuotaError } from './stores.ts';

type StoredFile = { hash: string; size: number; used: number };

/** Chooses the least recently used files to delete, so that `needBytes` more fit under the limit. */
export const pickEvictions = (
  files: StoredFile[],
  capBytes: number,
  needBytes: number,
  isProtected: (hash: string) => boolean,
) => {
  let total = files.reduce((sum, { size }) => sum + size, 0) + needBytes;
  const evict: string[] = [];
  const unprotected = total > capBytes ? files.filter(({ hash }) => !isProtected(hash)) : [];
  unprotected.sort((a, b) => a.used - b.used || (a.hash < b.hash ? -1 : 1));
  for (const { hash, size } of unprotected) {
    if (total <= capBytes) break;
    evict.push(hash);
    total -= size;
  }
  return { evict, fits: total <= capBytes };
};

/** More bytes than any device can hold. Asking for them deletes everything that may be deleted. */
const everything = (2 ** 53 - 1) / 2;

type BudgetParts = {
  env: ContentEnv;
  settings: ContentSettings;
  library: PackLibrary;
  addresses: ObjectAddresses;
  /** Whether the file is being downloaded or waits for it. */
  isWanted: (hash: string) => boolean;
};

/** What a download may delete to make room. */
export type Room = 'evictAndStore' | 'evictIfItFits' | 'neverEvict';

export const createBudget = ({ env, settings, library, addresses, isWanted }: BudgetParts) => {
  const capBytes = settings.cacheMb * 1024 * 1024;
  const isProtected = (hash: string) => isWanted(hash) || library.isInUse(hash);
  const storedFiles = (): StoredFile[] =>
    Object.entries(library.meta.files).map(([hash, { size, used }]) => ({ hash, size, used }));
  const usedBytes = () => storedFiles().reduce((sum, { size }) => sum + size, 0);

  const evict = async (hash: string) => {
    delete library.meta.files[hash];
    for (const { id } of library.packsOf.get(hash) ?? []) delete library.meta.done[id];
    addresses.dropHash(hash);
    await env.store.delete(fileKey(hash)).catch(() => {});
  };

  /** Makes room for a file. Returns false when it may not be stored. */
  const makeRoom = async (needBytes: number, room: Room, cap = capBytes): Promise<boolean> => {
    if (room === 'neverEvict') return usedBytes() + needBytes <= cap;
    const choice = pickEvictions(storedFiles(), cap, needBytes, isProtected);
    if (!choice.fits && room === 'evictIfItFits') return false;
    for (const hash of choice.evict) await evict(hash);
    if (choice.evict.length) library.saveNow();
    return true;
  };

  return {
    capBytes,
    usedBytes,
    isProtected,
    evict,
    makeRoom,
    /**
     * Stores bytes. If the device itself is full, everything that may be deleted goes first. With `neverEvict`
     * that is left out: downloading everything would delete what it has just fetched, and call that complete.
     */
    async write(key: string, bytes: Bytes, room: Room) {
      const put = () => env.store.put(key, bytes);
      try {
        try {
          await put();
        } catch (error) {
          if (!isQuotaError(error) || room === 'neverEvict') throw error;
          await makeRoom(everything, 'evictAndStore', 0);
          await put();
        }
      } catch (error) {
        throw isQuotaError(error) ? new ContentError('full', 'the disk is full') : error;
      }
    },
  };
};

export type Budget = ReturnType<typeof createBudget>;
