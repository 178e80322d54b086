import { createSignal } from '../../base/signal.ts';
import type { ContentEngine, EnsureOptions, PackAnswer, PackProgress } from './downloads/engine.ts';
import type { ProgressEvent } from './downloads/library.ts';
import type { PauseMode } from './downloads/settings.ts';
import { ownAddress } from './versions.ts';

export type { EnsureOptions, PackAnswer, PackProgress } from './downloads/engine.ts';
export type { ProgressEvent } from './downloads/library.ts';

const progress = createSignal<[ProgressEvent]>();
const packReady = createSignal<[string]>();
const manifest = createSignal();
const pauses = createSignal<[PauseMode]>();

let downloads: ContentEngine | null = null;
let relays: (() => void)[] = [];

/** Changes the downloads behind the functions below. Their listeners stay subscribed. */
export const useContentEngine = (next: ContentEngine | null) => {
  for (const end of relays) end();
  downloads = next;
  relays = next
    ? [
        next.onProgress(event => progress.tell(event)),
        next.onPackReady(pack => packReady.tell(pack)),
        next.onManifest(() => manifest.tell()),
        next.onPauseChange(mode => pauses.tell(mode)),
      ]
    : [];
};

export const contentEngine = () => downloads;

// Without downloads, every file counts as delivered with the game.

/** The address of a file of the game: `await assetUrl('models/ball/ball.glb')`. */
export const assetUrl = async (path: string): Promise<string> => {
  const address = await downloads?.assetUrl(path);
  return address && address !== `./${path}` ? address : ownAddress(path);
};

/**
 * Downloads packs if they are missing: `await ensurePacks([pack], { timeoutMs: 1500 })`. Answers `ready`, or
 * `standIn` when it takes too long; the download then goes on.
 */
export const ensurePacks = async (packs: string[], options?: EnsureOptions): Promise<PackAnswer> =>
  downloads?.ensurePacks(packs, options) ?? 'ready';

export const hasPack = (pack: string) => downloads?.hasPack(pack) ?? true;

export const needsDownload = (pack: string) =>
  downloads?.packInfo(pack)?.inApp === false && !downloads.hasPack(pack);

export const packsProgress = (packs: readonly string[]): PackProgress =>
  downloads?.progressOf(packs) ?? { done: 0, size: 0, stadium: false, active: false };

export const protectPacks = (holder: string, packs: string[]) => downloads?.protect(holder, packs);
export const setKicking = (on: boolean) => downloads?.setKicking(on);
export const setDownloadsPaused = (mode: PauseMode) => downloads?.setPaused(mode);
export const downloadsPaused = (): PauseMode => downloads?.paused() ?? 'none';

/** Changes a model on the screen at a moment when the player isn't disturbed by it. */
export const queueSwap = (swap: () => void) => {
  if (downloads) downloads.queueSwap(swap);
  else swap();
};

/** Frees the memory of every file that is kept for loaders. Returns how many there were. */
export const releaseContentUrls = () => downloads?.releaseUrls() ?? 0;
export const contentStats = () => downloads?.stats() ?? null;
export const downloadAllContent = async () => downloads?.downloadAll() ?? 'done';
export const clearDownloads = async () => downloads?.clear();

export const onContentProgress = (listener: (event: ProgressEvent) => void) => progress.on(listener);
export const onPackReady = (listener: (pack: string) => void) => packReady.on(listener);
export const onManifest = (listener: () => void) => manifest.on(listener);
export const onDownloadsPaused = (listener: (mode: PauseMode) => void) => pauses.on(listener);
