import { readdirSync, readlinkSync } from 'node:fs';

/** How often this process has a file open. Only Linux tells. */
export const timesOpen = (file: string) => {
  const isThatFile = (handle: string) => {
    try {
      return readlinkSync(`/proc/self/fd/${handle}`) === file;
    } catch {
      return false; // Closed since it was listed.
    }
  };
  return readdirSync('/proc/self/fd').filter(isThatFile).length;
};
