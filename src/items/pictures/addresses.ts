// Finds the address under which an <img> can load a picture.
import { clamp } from '../../base/numbers.ts';
import { deviceProfile } from '../../device/profile.ts';
import { assetUrl, contentEngine, ensurePacks, hasPack } from '../../net/content/assets.ts';
import { iconSource, type PictureSource } from './source.ts';

export type FetchOptions = {
  /** How long to wait for the picture's pack before trying without it. */
  packTimeoutMs?: number;
  /** Look the address up anew, even if one is known already. */
  fresh?: boolean;
  shouldContinue?(): boolean;
};

const usualPackWaitMs = 350;
const leastAddresses = 16;

/** Addresses that have shown their picture, the least recently used first. */
const addresses = new Map<string, { url: string; expiresAt: number }>();
const fetches = new Map<string, Promise<string | null>>();
const packWaits = new Map<string, Promise<unknown>>();
const listed = new WeakSet<object>();

const isBlob = (url: string) => url.startsWith('blob:');

export const knownAddress = (path: string): string | null => {
  const entry = addresses.get(path);
  addresses.delete(path);
  if (!entry || entry.expiresAt <= Date.now()) return null;
  addresses.set(path, entry);
  return entry.url;
};

/**
 * Remembers the address of a picture. One that lies in memory is forgotten well before the downloads free
 * it.
 */
export const rememberAddress = (path: string, url: string, askedAt: number) => {
  const { urlKeepMs, iconCacheLimit } = deviceProfile();
  const keepMs = isBlob(url) ? clamp(Math.floor(0.75 * urlKeepMs), 5000, 45_000) : Infinity;
  addresses.delete(path);
  addresses.set(path, { url, expiresAt: askedAt + keepMs });
  for (const oldest of addresses.keys()) {
    if (addresses.size <= Math.max(leastAddresses, iconCacheLimit)) break;
    addresses.delete(oldest);
  }
};

export const forgetAddress = (path: string, url: string) => {
  if (addresses.get(path)?.url === url) addresses.delete(path);
};

export const dropBlobIconUrls = (): number => {
  const blobs = [...addresses].filter(([, { url }]) => isBlob(url));
  for (const [path] of blobs) addresses.delete(path);
  return blobs.length;
};

/** Resolves once the list of packs has been read; null when there is nothing to wait for. */
export const packListAwaited = (): Promise<void> | null => {
  const downloads = contentEngine();
  if (!downloads || listed.has(downloads)) return null;
  return downloads.ready.then(() => void listed.add(downloads));
};

const shared = <Result>(running: Map<string, Promise<Result>>, key: string, start: () => Promise<Result>) => {
  const task: Promise<Result> =
    running.get(key) ?? start().finally(() => running.get(key) === task && running.delete(key));
  running.set(key, task);
  return task;
};

export const fetchIconUrl = async (
  source: PictureSource,
  options: FetchOptions = {},
): Promise<string | null> => {
  const { packTimeoutMs: timeoutMs = usualPackWaitMs, fresh = false, shouldContinue = () => true } = options;
  const picture = iconSource(source);
  if (!picture) return null;
  const { pack, path } = picture;
  const atHand = () => (fresh ? null : (knownAddress(path) ?? fetches.get(path)));

  if (!atHand() && pack && (!hasPack(pack) || packListAwaited())) {
    // Whether the pack comes or not, the downloads then decide if they have the file.
    const waitForPack = () => ensurePacks([pack], { priority: 'screen', timeoutMs }).catch(() => {});
    await shared(packWaits, `${pack}|${timeoutMs}`, waitForPack);
  }
  if (!shouldContinue()) return null;
  if (fresh) fetches.delete(path);
  return atHand() ?? shared(fetches, path, async () => (await assetUrl(path).catch(() => null)) || null);
};
