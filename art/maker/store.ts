// `.cache/made/`: whatever was made, under the key of what went into it. Many processes and checkouts may share it,
// since an entry appears whole or not at all and never changes.
import { randomUUID } from 'node:crypto';
import { mkdirSync, readFileSync, renameSync, writeFileSync } from 'node:fs';
import { dirname, join } from 'node:path';
import { project } from './keys.ts';

export const storeFolder = process.env.ART_STORE ?? join(project, '.cache', 'made');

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
  const draft = `${path}.${randomUUID()}.draft`;
  writeFileSync(draft, content);
  renameSync(draft, path);
};
