import { isNativeApp } from '../device/native.ts';

type Press = { x: number; y: number; atMs: number; alone: boolean };

const slop = 12;
const longestMs = 500;

const orientation = () =>
  (screen as unknown as { orientation?: { lock?(to: string): Promise<void> } }).orientation;

/**
 * Not on iPads, which leave full screen on any downward swipe, such as a low dive. They are recognised by being
 * unable to lock the orientation.
 */
const canFill = () =>
  typeof document.documentElement.requestFullscreen === 'function' &&
  typeof orientation()?.lock === 'function';

const goFullscreen = async () => {
  try {
    await document.documentElement.requestFullscreen({ navigationUI: 'hide' });
    await orientation()?.lock?.('landscape');
  } catch {
    // Browsers may refuse either one. The game then goes on in the window.
  }
};

/** In a phone's browser any short tap switches the game to full screen. Returns a function that ends this. */
export const installTapFullscreen = (): (() => void) => {
  if (isNativeApp() || !matchMedia('(pointer: coarse)').matches || !canFill()) return () => {};

  const presses = new Map<number, Press>();
  const stop = new AbortController();
  const options = { capture: true, signal: stop.signal };
  document.addEventListener(
    'pointerdown',
    ({ pointerId, pointerType, clientX: x, clientY: y, timeStamp: atMs }) => {
      if (pointerType === 'mouse') return;
      for (const press of presses.values()) press.alone = false;
      presses.set(pointerId, { x, y, atMs, alone: presses.size === 0 });
    },
    options,
  );
  document.addEventListener('pointercancel', ({ pointerId }) => presses.delete(pointerId), options);
  document.addEventListener(
    'pointerup',
    ({ pointerId, clientX, clientY, timeStamp }) => {
      const press = presses.get(pointerId);
      presses.delete(pointerId);
      if (!press?.alone) return;
      const isTap =
        Math.hypot(clientX - press.x, clientY - press.y) <= slop && timeStamp - press.atMs <= longestMs;
      if (isTap && !document.fullscreenElement && !isNativeApp()) void goFullscreen();
    },
    options,
  );
  return () => stop.abort();
};
