import type { Camera, Scene, WebGLRenderer } from 'three';
import { isNumber, numberOr } from '../base/loose-numbers.ts';
import { type AppLifecycle, appLifecycle, isPageHidden, type ListenerHandle } from '../device/native.ts';
import { deviceMemoryGb, isWeakDevice, isWeakGpu, storedGpuName } from '../device/tier.ts';
import { releaseContentUrls } from '../net/content/assets.ts';
import type { Prefs } from '../shell/prefs.ts';
import type { Router } from '../shell/router.ts';
import { releaseIdleDecoders } from '../world/models/decoders.ts';
import { dropPrewarmed } from '../world/models/gltf.ts';
import { warmUp } from '../world/models/warm-up.ts';
import { onRelease, releaseFor } from './release.ts';

const heavyScreens = new Set(['shop', 'item', 'locker', 'collection', 'match']);
const PAIRING_WARM_UP_MS = 2400;
/** From this level on the phone is about to end apps. Memory is then freed even during a match. */
const URGENT_TRIM_LEVEL = 15;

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

  onRelease('prewarmedModels', dropPrewarmed);
  onRelease('decoders', releaseIdleDecoders);
  onRelease('downloads', releaseContentUrls);

  const leaveForLobby = () => {
    releaseFor('lobby', isWeak());
    // The lobby's screen opens in this very turn and takes what it needs. After that the rest can go.
    queueMicrotask(() => releaseFor('lobbyStands', isWeak()));
  };

  const enterMatch = (screen: string) => {
    releaseFor('match', isWeak());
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

export type MemoryWatchOptions = {
  releasers: (() => unknown)[];
  report?(released: number): void;
  matchActive?(): boolean;
  document?: Document;
  window?: EventTarget;
  /** Tells when the phone app is paused. With null, only the page's own events count. */
  lifecycle?: AppLifecycle | null;
};

const trimLevel = (event: Event): number => {
  const { detail, level } = event as Event & { detail?: { level?: unknown }; level?: unknown };
  return numberOr(detail?.level ?? level, 0);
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
        if (isNumber(count) && count > 0) total += count;
      } catch {
        // The others can still free something.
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
  // Where the phone app can't tell that it is paused, the page still tells that it is hidden.
  lifecycle?.onPause(onHide).then(keep, () => {});
  lifecycle?.onResume(onShow).then(keep, () => {});

  return () => {
    stop.abort();
    for (const handle of handles.splice(0)) handle.remove().catch(() => {});
  };
};
