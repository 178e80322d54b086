import { wait } from '../base/wait.ts';

const silentMs = 15_000;
/** After this time no third or later try is begun. The second is always made, as a large file may break off late. */
const triesForMs = 30_000;
const firstPauseMs = 1000;

/** Returns null when the line broke, or when no byte came for so long that the request was cancelled. */
const request = async (address: string): Promise<Blob | null> => {
  const abort = new AbortController();
  let timer: ReturnType<typeof setTimeout> | undefined;
  const heard = () => {
    clearTimeout(timer);
    timer = setTimeout(() => abort.abort(), silentMs);
  };
  heard();
  let status: number;
  try {
    const answer = await fetch(address, { signal: abort.signal });
    status = answer.status;
    if (answer.ok) {
      const reader = answer.body!.getReader();
      const parts: Uint8Array<ArrayBuffer>[] = [];
      for (let part = await reader.read(); !part.done; part = await reader.read()) {
        heard();
        parts.push(part.value);
      }
      return new Blob(parts);
    }
  } catch {
    return null;
  } finally {
    clearTimeout(timer);
  }
  throw new Error(`${address} was refused with ${status}`);
};

/**
 * Loads a file of the game. A phone that changes from one network to another breaks off all its requests, so a broken
 * one is made again, and so is one that is silent for 15 s.
 */
export const fetchFile = async (address: string): Promise<Blob> => {
  const began = Date.now();
  for (let pauseMs = firstPauseMs; ; pauseMs *= 3) {
    const file = await request(address);
    if (file) return file;
    if (pauseMs > firstPauseMs && Date.now() - began + pauseMs > triesForMs)
      throw new Error(`${address} doesn't come`);
    await wait(pauseMs);
  }
};
