const silentMs = 15_000;

/** Returns null when no byte came for so long that the request was cancelled. */
const request = async (address: string): Promise<Blob | null> => {
  const abort = new AbortController();
  let timer: ReturnType<typeof setTimeout> | undefined;
  const heard = () => {
    clearTimeout(timer);
    timer = setTimeout(() => abort.abort(), silentMs);
  };
  heard();
  try {
    const answer = await fetch(address, { signal: abort.signal });
    if (!answer.ok) throw new Error(`${address} was refused with ${answer.status}`);
    const reader = answer.body!.getReader();
    const parts: Uint8Array<ArrayBuffer>[] = [];
    for (let part = await reader.read(); !part.done; part = await reader.read()) {
      heard();
      parts.push(part.value);
    }
    return new Blob(parts);
  } catch (error) {
    if (abort.signal.aborted) return null;
    throw error;
  } finally {
    clearTimeout(timer);
  }
};

/** Loads a file of the game. A request that is silent for 15 s is cancelled and made once more. */
export const fetchFile = async (address: string): Promise<Blob> => {
  const file = (await request(address)) ?? (await request(address));
  if (!file) throw new Error(`${address} doesn't come: the server is silent`);
  return file;
};
