import { createCleanups } from '../base/cleanups.ts';
import { isLoopOn, type LoopHandle, startLoop, stopEffectLoops } from '../sound/sounds.ts';
import type { Shell } from './context.ts';
import type { Screen } from './router.ts';

type Music = 'lobbyMusic' | 'shopMusic';

const silentScreens = new Set(['match', 'pairing', 'watch']);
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

/** Calls `then` when the splash has gone, or after a while. The returned function ends the wait. */
const afterSplash = (then: () => void) => {
  const end = () => {
    watch.disconnect();
    clearTimeout(timer);
  };
  const go = () => {
    end();
    then();
  };
  const watch = new MutationObserver(() => splashShows() || go());
  const timer = setTimeout(go, LONGEST_SPLASH_WAIT_MS);
  watch.observe(document.body, {
    subtree: true,
    childList: true,
    attributes: true,
    attributeFilter: ['class'],
  });
  return end;
};

/** Plays the music that belongs to the top screen. */
export const wireScreenMusic = ({ router, nav }: Pick<Shell, 'router' | 'nav'>, signal: AbortSignal) => {
  const cleanups = createCleanups();
  let playing: { music: Music; loop: LoopHandle } | null = null;
  /** The music begins with the title, not with the splash that covers it. */
  let isCovered = splashShows();

  const follow = () => {
    const wanted = isCovered && router.current === 'boot' ? null : musicForScreen(router.top);
    if (wanted === (playing?.music ?? null) && (wanted === null || isLoopOn(wanted))) return;
    if (playing) playing.loop.stop(fadeOutMs(playing.music, wanted));
    playing = wanted && { music: wanted, loop: startLoop(wanted, { fadeMs: FADE_IN_MS[wanted] }) };
  };

  if (isCovered)
    cleanups.add(
      afterSplash(() => {
        isCovered = false;
        follow();
      }),
    );
  cleanups.add(
    () => playing?.loop.stop(),
    router.onChange(follow),
    nav.onLobby(() => {
      stopEffectLoops(300); // The last match's stadium may still be heard.
      follow();
    }),
  );
  signal.addEventListener('abort', cleanups.run);
  follow();
};
