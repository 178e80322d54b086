import { isLoopOn, type LoopHandle, startLoop, stopEffectLoops } from '../sound/sounds.ts';
import type { Shell } from './context.ts';
import type { Screen } from './router.ts';

type Music = 'lobbyMusic' | 'shopMusic';

const silentScreens = new Set(['match', 'solo', 'pairing', 'watch']);
const shopScreens = new Set(['shop', 'locker', 'item', 'arrangeItems', 'hudLayout']);

const FADE_IN_MS: Record<Music, number> = { lobbyMusic: 800, shopMusic: 300 };
const LONGEST_SPLASH_WAIT_MS = 5000;

export const musicForScreen = (screen: Pick<Screen, 'id' | 'quiet'> | null): Music | null => {
  if (!screen || screen.quiet || silentScreens.has(screen.id)) return null;
  return shopScreens.has(screen.id) ? 'shopMusic' : 'lobbyMusic';
};

const fadeOutMs = (stopping: Music, next: Music | null) => {
  if (next === null) return 500;
  return stopping === 'lobbyMusic' ? 2000 : 1000;
};

const splashShows = () => document.querySelector('.live-splash:not(.out)') !== null;

/** Plays the music that belongs to the top screen. */
export const wireScreenMusic = ({ router, nav }: Pick<Shell, 'router' | 'nav'>, signal: AbortSignal) => {
  let playing: { music: Music; loop: LoopHandle } | null = null;
  let splashWatch: MutationObserver | null = null;
  let splashTimer: ReturnType<typeof setTimeout> | undefined;
  let waitedForSplash = false;

  const endSplashWatch = () => {
    splashWatch?.disconnect();
    splashWatch = null;
    clearTimeout(splashTimer);
  };

  /** Waits until the splash has gone, so that the music begins with the title. It doesn't wait for long. */
  const watchSplash = () => {
    if (splashWatch) return;
    splashWatch = new MutationObserver(() => {
      if (splashShows()) return;
      endSplashWatch();
      follow();
    });
    splashWatch.observe(document.body, {
      subtree: true,
      childList: true,
      attributes: true,
      attributeFilter: ['class'],
    });
    splashTimer = setTimeout(() => {
      waitedForSplash = true;
      endSplashWatch();
      follow();
    }, LONGEST_SPLASH_WAIT_MS);
  };

  const wantedMusic = () => {
    const top = router.top;
    const music = musicForScreen(top);
    if (music !== 'lobbyMusic' || top?.id !== 'boot' || waitedForSplash || !splashShows()) return music;
    watchSplash();
    return null;
  };

  const follow = () => {
    const wanted = wantedMusic();
    if (wanted === (playing?.music ?? null) && (wanted === null || isLoopOn(wanted))) return;
    if (playing) playing.loop.stop(fadeOutMs(playing.music, wanted));
    playing = wanted && { music: wanted, loop: startLoop(wanted, { fadeMs: FADE_IN_MS[wanted] }) };
  };

  const unsubscribe = [
    router.onChange(follow),
    nav.onLobby(() => {
      stopEffectLoops(300); // The last match's stadium may still be heard.
      follow();
    }),
  ];
  signal.addEventListener('abort', () => {
    for (const off of unsubscribe) off();
    endSplashWatch();
    playing?.loop.stop();
  });
  follow();
};
