export type Unsubscribe = () => void;

/**
 * Browsers have their own way to report an error, which the game's reports hear of too. A server has only its log.
 */
const report: (error: unknown) => void = globalThis.reportError ?? (error => console.error(error));

/**
 * Runs a listener. If it throws, the error is reported, and the code that called it and the other listeners go on.
 */
export const guarded = (call: () => unknown): void => {
  try {
    call();
  } catch (error) {
    report(error);
  }
};

/**
 * Makes a list of listeners: `const changed = createSignal<[number]>(); const stop = changed.on(draw);
 * changed.tell(3);`. Listeners may come and go while they are being told.
 */
export const createSignal = <Args extends unknown[] = []>() => {
  const listeners = new Set<(...args: Args) => unknown>();
  return {
    get size() {
      return listeners.size;
    },
    on(listener: (...args: Args) => unknown): Unsubscribe {
      listeners.add(listener);
      return () => void listeners.delete(listener);
    },
    tell(...args: Args) {
      for (const listener of [...listeners]) guarded(() => listener(...args));
    },
    clear: () => listeners.clear(),
  };
};

export type Signal<Args extends unknown[] = []> = ReturnType<typeof createSignal<Args>>;
