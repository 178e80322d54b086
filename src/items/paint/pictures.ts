import { assetUrl } from '../../net/content/assets.ts';
import { fetchFile } from '../../net/fetch-file.ts';
import { decodeImageCapped } from '../../world/models/paint-sources.ts';

/** A picture of the game to paint with, no larger than `edge`; null when it can't be had. */
export const loadPaintPicture = async (path: string, edge = Infinity): Promise<ImageBitmap | null> => {
  try {
    return await decodeImageCapped(await fetchFile(await assetUrl(path)), edge);
  } catch {
    return null; // The figure goes without it.
  }
};

/** Loads things once and keeps them. What could not be loaded is tried again the next time. */
export const loadedOnce = <Key, Thing>(load: (key: Key) => Promise<Thing | null>) => {
  const ready = new Map<Key, Thing>();
  const loads = new Map<Key, Promise<Thing | null>>();
  const start = async (key: Key) => {
    const thing = await load(key).catch(() => null);
    loads.delete(key);
    if (thing) ready.set(key, thing);
    return thing;
  };
  return {
    ready,
    async load(key: Key): Promise<Thing | null> {
      if (!ready.has(key) && !loads.has(key)) loads.set(key, start(key));
      return ready.get(key) ?? loads.get(key)!;
    },
  };
};
