import { createSignal } from '../../base/signal.ts';
import type { ContentEngine, EnsureOptions, PackAnswer, PackProgress } from './engine/engine.ts';
import type { ProgressEvent } from './engine/library.ts';
import type { PauseMode } from './engine/settings.ts';
import { ownAddress } from './versions.ts';

export type { EnsureOptions, PackAnswer, PackProgress } from './engine/engine.ts';
export type { ProgressEvent } from './engine/library.ts';

const progress = createSignal<[ProgressEvent]>();
const packReady = createSignal<[string]>();
const manifest = createSignal();
const pauses = createSignal<[PauseMode]>();

let engine: ContentEngine | null = null;
let relays: (() => void)[] = [];

/** Changes the engine behind the functions below. Their listeners stay subscribed. */
export const useContentEngine = (next: ContentEngine | null) => {
  for (const end of relays) end();
  engine = next;
  relays = next
    ? [
        next.onProgress(event => progress.tell(event)),
        next.onPackReady(pack => packReady.tell(pack)),
        next.onManifest(() => manifest.tell()),
        next.onPauseChange(mode => pauses.tell(mode)),
      ]
    : [];
};

export const contentEngine = () => engine;

// Without an engine, every file counts as delivered with the game.

/** The address of a file of the game: `await assetUrl('models/ball/ball.glb')`. */
export const assetUrl = async (path: string): Promise<string> => {
  const address = await engine?.assetUrl(path);
  return address && address !== `./${path}` ? address : ownAddress(path);
};

/**
 * Downloads packs if they are missing: `await ensurePacks([pack], { timeoutMs: 1500 })`. Answers `ready`, or
 * `standIn` when it takes too long; the download then goes on.
 */
export const ensurePacks = async (packs: string[], options?: EnsureOptions): Promise<PackAnswer> =>
  engine?.ensurePacks(packs, options) ?? 'ready';

export const hasPack = (pack: string) => engine?.hasPack(pack) ?? true;

export const needsDownload = (pack: string) =>
  engine?.packInfo(pack)?.inApp === false && !engine.hasPack(pack);

export const packsProgress = (packs: readonly string[]): PackProgress =>
  engine?.progressOf(packs) ?? { done: 0, size: 0, stadium: false, active: false };

export const protectPacks = (holder: string, packs: string[]) => engine?.protect(holder, packs);
export const setKicking = (on: boolean) => engine?.setKicking(on);
export const setDownloadsPaused = (mode: PauseMode) => engine?.setPaused(mode);
export const downloadsPaused = (): PauseMode => engine?.paused() ?? 'none';

/** Changes a model on the screen at a moment when the player isn't disturbed by it. */
export const queueSwap = (swap: () => void) => {
  if (engine) engine.queueSwap(swap);
  else swap();
};

/** Frees the memory of every file that is kept for loaders. Returns how many there were. */
export const releaseContentUrls = () => engine?.releaseUrls() ?? 0;
export const contentStats = () => engine?.stats() ?? null;
export const downloadAllContent = async () => engine?.downloadAll() ?? 'done';
export const clearDownloads = async () => engine?.clear();

export const onContentProgress = (listener: (event: ProgressEvent) => void) => progress.on(listener);
export const onPackReady = (listener: (pack: string) => void) => packReady.on(listener);
export const onManifest = (listener: () => void) => manifest.on(listener);
export const onDownloadsPaused = (listener: (mode: PauseMode) => void) => pauses.on(listener);
