import type { Screen } from '../shell/router.ts';

const screenListeners = new Set<(screen: Screen | null) => void>();
const pageListeners = new Set<() => void>();

const subscribe = <Listener>(set: Set<Listener>, listener: Listener): (() => void) => {
  set.add(listener);
  return () => void set.delete(listener);
};

// One overlay that fails to follow must not keep the player from reaching the next screen.
const tell = <Args extends unknown[]>(set: Set<(...args: Args) => void>, ...args: Args): void => {
  for (const listener of [...set]) {
    try {
      listener(...args);
    } catch {}
  }
};

/** Called with the new top screen each time the shown one changes, before its `shown`. */
export const onTopScreen = (listener: (screen: Screen | null) => void) =>
  subscribe(screenListeners, listener);

/** Called when a navigation to another screen starts. */
export const onPageOpen = (listener: () => void) => subscribe(pageListeners, listener);

export const tellTopScreen = (screen: Screen | null): void => tell(screenListeners, screen);
export const tellPageOpen = (): void => tell(pageListeners);
