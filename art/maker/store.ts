// `.cache/made/`: whatever was made, under the key of what went into it. Many processes and checkouts may share it,
// since an entry appears whole or not at all and never changes.
import { randomUUID } from 'node:crypto';
import {
  copyFileSync,
  existsSync,
  globSync,
  lstatSync,
  mkdirSync,
  readFileSync,
  renameSync,
  rmSync,
  statSync,
  utimesSync,
  writeFileSync,
} from 'node:fs';
import { basename, dirname, join } from 'node:path';
import { project } from './keys.ts';

export const storeFolder = process.env.ART_STORE ?? join(project, '.cache', 'made');

export const folderOfThing = (store: string, key: string) => join(store, 'things', key);

export const draftOf = (path: string) => `${path}.${randomUUID()}.draft`;

export const readIfThere = (path: string): Buffer | null => {
  try {
    return readFileSync(path);
  } catch (error) {
    if ((error as NodeJS.ErrnoException).code === 'ENOENT') return null;
    throw error;
  }
};

export const writeWhole = (path: string, content: Uint8Array | string) => {
  mkdirSync(dirname(path), { recursive: true });
  const draft = draftOf(path);
  writeFileSync(draft, content);
  renameSync(draft, path);
};

/** The copy keeps the time of its original: by that it is known again, and browsers keep what they have. */
export const copyWhole = (from: string, to: string) => {
  const original = statSync(from);
  const copy = statSync(to, { throwIfNoEntry: false });
  if (copy?.size === original.size && Math.abs(copy.mtimeMs - original.mtimeMs) < 0.01) return;
  mkdirSync(dirname(to), { recursive: true });
  const draft = draftOf(to);
  copyFileSync(from, draft);
  utimesSync(draft, original.atimeMs / 1000, original.mtimeMs / 1000);
  renameSync(draft, to);
};

const longestWaitMs = 60_000;

const isAtWork = (claimFile: string) => {
  const id = Number(readIfThere(claimFile)?.toString());
  if (!id || id === process.pid) return false;
  try {
    return process.kill(id, 0);
  } catch {
    return false; // It was stopped half-way.
  }
};

/**
 * Blocks while another process works on this entry, then says that this one does; returns what takes that back. It only
 * saves work: two who do make the same entry do no harm.
 */
export const claim = (entry: string) => {
  const claimFile = `${entry}.claim`;
  const pause = new Int32Array(new SharedArrayBuffer(4));
  const giveUpAt = Date.now() + longestWaitMs;
  while (!existsSync(entry) && isAtWork(claimFile) && Date.now() < giveUpAt) Atomics.wait(pause, 0, 0, 40);
  writeWhole(claimFile, String(process.pid));
  return () => rmSync(claimFile, { force: true });
};

const keepUnusedMs = 7 * 24 * 3_600_000;

/** Removes old entries, but only from a checkout's own store: nobody here knows what others need of a shared one. */
export const pruneStore = (store: string, inUse: Set<string>) => {
  if (store !== join(project, '.cache', 'made') || lstatSync(store).isSymbolicLink()) return;
  for (const entry of globSync('*/*', { cwd: store })) {
    const path = join(store, entry);
    const madeAt = statSync(path, { throwIfNoEntry: false })?.mtimeMs ?? Date.now();
    if (!inUse.has(basename(entry)) && Date.now() - madeAt > keepUnusedMs)
      rmSync(path, { recursive: true, force: true });
  }
};
