export type Unsubscribe = () => void;

/** Runs a listener; one that throws is logged, and stops neither its teller nor the other listeners. */
export const guarded = (call: () => unknown): void => {
  try {
    call();
  } catch (error) {
    console.error(error);
  }
};

/** The game's one list of listeners. A listener may come or go while it is told. */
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
