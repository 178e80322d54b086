import { appendFileSync, renameSync, statSync } from 'node:fs';
import { inDataFolder } from './database.ts';

const maxBytes = 10 * 1024 * 1024;

const sizeOf = (path: string) => statSync(path, { throwIfNoEntry: false })?.size ?? 0;

/** Writes an event as one line of JSON. A full log is renamed, which replaces the one that was full before. */
export const writeEvent = (source: string, event: object, log = 'events') => {
  const path = inDataFolder(`${log}.log`);
  if (sizeOf(path) > maxBytes) renameSync(path, inDataFolder(`${log}.old.log`));
  appendFileSync(path, `${JSON.stringify({ at: new Date().toISOString(), source, ...event })}\n`);
};
