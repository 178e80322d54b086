import type { Camera, Scene, WebGLRenderer } from 'three';
import { type AppLifecycle, appLifecycle, isPageHidden, type ListenerHandle } from '../device/native.ts';
import { deviceMemoryGb, isWeakDevice, isWeakGpu, storedGpuName } from '../device/tier.ts';
import { disposeBoxShowRenderer } from '../features/locker/box-show/shared.ts';
import { activeSkinKeys } from '../items/figure/outfit.ts';
import { clearShirtTextCache } from '../items/marks/shirt-text.ts';
import { releaseIdleModels } from '../items/models/cache.ts';
import { dropPowerupModels } from '../items/models/powerups.ts';
import { dropSkinTones } from '../items/paint/skin-tones.ts';
import { paintTexturePool } from '../items/paint/texture-pool.ts';
import { dropBlobIconUrls } from '../items/pictures/addresses.ts';
import { releaseContentUrls } from '../net/content/assets.ts';
import type { Prefs } from '../shell/prefs.ts';
import type { Router } from '../shell/router.ts';
import { releaseIdleDecoders } from '../world/models/decoders.ts';
import { dropPrewarmed } from '../world/models/gltf.ts';
import { warmUp } from '../world/models/warm-up.ts';

const heavyScreens = new Set(['shop', 'item', 'locker', 'collection', 'match']);
const PAIRING_WARM_UP_MS = 2400;
/** From this level on the system is about to end apps: even a running match lets go of what it can. */
const URGENT_TRIM_LEVEL = 15;

const dropIdlePaintings = () => paintTexturePool.dropIdle();
const dropUnusedTones = () => dropSkinTones(activeSkinKeys());

const dropUnusedLooks = () => {
  dropIdlePaintings();
  releaseIdleModels();
  dropUnusedTones();
};

const dropIdleItems = () => {
  dropUnusedLooks();
  dropPowerupModels();
  clearShirtTextCache();
  disposeBoxShowRenderer();
};

export type MemoryPolicyParts = {
  router: Router;
  prefs: Prefs;
  renderer: WebGLRenderer;
  scene: Scene;
  camera: Camera;
  loaded(): boolean;
};

/** Frees what a screen leaves behind, and makes room before a match. Runs on every change of screen. */
export const releaseOnScreenChanges = ({
  router,
  prefs,
  renderer,
  scene,
  camera,
  loaded,
}: MemoryPolicyParts) => {
  let previous: string | null = null;
  let warmUpTimer: ReturnType<typeof setTimeout> | undefined;

  const isWeak = () => isWeakDevice(prefs.graphics, deviceMemoryGb());
  const warmsUp = () => prefs.graphics === 'high' && !isWeakGpu(storedGpuName());

  const leaveForLobby = () => {
    if (isWeak()) paintTexturePool.keepIdle(0);
    dropIdleItems();
    releaseIdleDecoders();
    // The lobby mounts in this very turn and takes what it needs; the rest can go then.
    queueMicrotask(dropUnusedLooks);
  };

  const enterMatch = (screen: string) => {
    paintTexturePool.keepIdle(isWeak() ? 2 : 4);
    dropPrewarmed();
    dropIdleItems();
    dropBlobIconUrls();
    releaseContentUrls();
    if (screen !== 'pairing' || !warmsUp()) return;
    clearTimeout(warmUpTimer);
    warmUpTimer = setTimeout(() => {
      if (router.current === 'pairing' && warmsUp()) void warmUp(renderer, scene, camera, [scene]);
    }, PAIRING_WARM_UP_MS);
  };

  return router.onChange(top => {
    const screen = top?.id ?? null;
    const left = previous;
    previous = screen;
    if (screen !== 'pairing') clearTimeout(warmUpTimer);
    if (left !== null && heavyScreens.has(left) && screen === 'lobby') leaveForLobby();
    else if ((screen === 'pairing' || screen === 'match') && loaded()) enterMatch(screen);
  });
};

/** Everything that can be let go of when memory is short, in this order. */
export const memoryReleasers = [
  dropPrewarmed,
  releaseIdleDecoders,
  dropIdlePaintings,
  releaseIdleModels,
  dropPowerupModels,
  clearShirtTextCache,
  disposeBoxShowRenderer,
  dropUnusedTones,
  dropBlobIconUrls,
  releaseContentUrls,
];

export type MemoryWatchOptions = {
  releasers: (() => unknown)[];
  report?(released: number): void;
  matchActive?(): boolean;
  document?: Document;
  window?: EventTarget;
  /** null to go without. */
  lifecycle?: AppLifecycle | null;
};

const trimLevel = (event: Event): number => {
  const { detail, level } = event as Event & { detail?: { level?: unknown }; level?: unknown };
  const told = detail?.level ?? level;
  return typeof told === 'number' && Number.isFinite(told) ? told : 0;
};

/** Releases idle memory when the game goes out of sight or the phone runs short. */
export const watchMemoryPressure = ({
  releasers,
  report,
  matchActive = () => false,
  document: page = document,
  window: view = window,
  lifecycle = appLifecycle,
}: MemoryWatchOptions) => {
  const stop = new AbortController();
  const { signal } = stop;
  const handles: ListenerHandle[] = [];
  let releasedWhileHidden = false;

  const release = () => {
    let total = 0;
    for (const releaser of releasers) {
      try {
        const count = releaser();
        if (typeof count === 'number' && Number.isFinite(count) && count > 0) total += count;
      } catch {
        // The others still have something to give.
      }
    }
    report?.(total);
  };

  const onHide = () => {
    if (signal.aborted || releasedWhileHidden || matchActive()) return;
    releasedWhileHidden = true;
    release();
  };
  const onShow = () => {
    if (!isPageHidden(page)) releasedWhileHidden = false;
  };

  page.addEventListener('visibilitychange', () => (isPageHidden(page) ? onHide() : onShow()), { signal });
  view.addEventListener(
    'trimMemory',
    event => {
      if (trimLevel(event) >= URGENT_TRIM_LEVEL || !matchActive()) release();
    },
    { signal },
  );

  const keep = (handle: ListenerHandle) => {
    if (signal.aborted) handle.remove().catch(() => {});
    else handles.push(handle);
  };
  // Phones that can't tell still hide the page.
  lifecycle?.onPause(onHide).then(keep, () => {});
  lifecycle?.onResume(onShow).then(keep, () => {});

  return () => {
    stop.abort();
    for (const handle of handles.splice(0)) handle.remove().catch(() => {});
  };
};
