import { FrameRate, isNativeApp } from './native.ts';

/** The screen mode that the phone chose for the last request. */
export const lastScreenMode: { value: unknown } = { value: null };

let asked: 60 | 120 | null = null;

/** Asks the phone's screen for its fast mode while nothing holds the game's frame rate down. */
export const askScreenRate = (capReason: string) => {
  const fps = capReason === 'auto' ? 120 : 60;
  if (!isNativeApp() || fps === asked) return;
  asked = fps;
  FrameRate.set({ fps }).then(
    mode => {
      lastScreenMode.value = mode;
    },
    () => {}, // The screen keeps the mode it has.
  );
};
