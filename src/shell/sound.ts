import { App, isPageHidden, type ListenerHandle } from '../device/native.ts';
import { ownAddress } from '../net/content/versions.ts';
import { howlerLibrary } from '../sound/howler.ts';
import { useAudioLibrary } from '../sound/library.ts';
import {
  initSound,
  playSound,
  setAudioSuspended,
  setBusVolume,
  soundStats,
  wakeAudio,
} from '../sound/sounds.ts';
import type { Shell } from './context.ts';
import { wireScreenMusic } from './screen-music.ts';
import { wireTapSounds } from './tap-sounds.ts';

/** Plays the game's sounds and music, so that screens needn't do it. Returns a function that ends this. */
export const wireSound = ({ prefs, router, nav }: Pick<Shell, 'prefs' | 'router' | 'nav'>) => {
  const stop = new AbortController();
  const { signal } = stop;

  useAudioLibrary(howlerLibrary(ownAddress));
  void initSound({ music: prefs.music, effects: prefs.effects });
  unlockOnInput(signal);
  wireTapSounds(signal);
  followSliders(prefs, signal);
  sleepInBackground(signal);
  wireScreenMusic({ router, nav }, signal);
  Object.assign(globalThis, { __penaltySound: { report: soundStats } });

  return () => stop.abort();
};

/** Starts the audio at the player's first touch, as browsers allow no sound before. */
const unlockOnInput = (signal: AbortSignal) => {
  const options = { capture: true, passive: true, signal };
  for (const input of ['pointerdown', 'pointerup', 'touchend', 'keydown', 'click']) {
    addEventListener(input, () => wakeAudio(), options);
  }
};

const followSliders = (prefs: Shell['prefs'], signal: AbortSignal) => {
  const onSlide = ({ target, type }: Event) => {
    if (!(target instanceof HTMLInputElement) || target.type !== 'range') return;
    // Waits, because the settings screen stores the new value during this event.
    setTimeout(() => {
      setBusVolume('music', prefs.music);
      setBusVolume('effects', prefs.effects);
      if (type === 'change') playSound('button');
    });
  };
  document.addEventListener('input', onSlide, { capture: true, signal });
  document.addEventListener('change', onSlide, { capture: true, signal });
};

const sleepInBackground = (signal: AbortSignal) => {
  const followPage = () => setAudioSuspended(isPageHidden());
  followPage(); // The player may have turned to another app while the game was loading.
  document.addEventListener(
    'visibilitychange',
    () => {
      followPage();
      if (!isPageHidden()) wakeAudio();
    },
    { signal },
  );

  const ignore = () => {}; // The page's visibility is still watched.
  const keepUntilAbort = (handle: ListenerHandle) => {
    const remove = () => void handle.remove().catch(ignore);
    if (signal.aborted) remove();
    else signal.addEventListener('abort', remove);
  };
  App.addListener('pause', () => setAudioSuspended(true)).then(keepUntilAbort, ignore);
  App.addListener('resume', followPage).then(keepUntilAbort, ignore);
};
