/** A set of listeners. One that fails is skipped: content goes on arriving whatever a screen does with it. */
export const createListeners = <Event = void>() => {
  const listeners = new Set<(event: Event) => void>();
  return {
    get size() {
      return listeners.size;
    },
    add(listener: (event: Event) => void) {
      listeners.add(listener);
      return () => {
        listeners.delete(listener);
      };
    },
    tell(event: Event) {
      for (const listener of [...listeners]) {
        try {
          listener(event);
        } catch {}
      }
    },
  };
};
