type Area = Pick<Storage, 'getItem' | 'setItem' | 'removeItem'>;

/**
 * Reads and writes one value in the browser's storage. A value that can't be written, as the storage is forbidden or
 * full, lasts until the page closes. A failed read gives null.
 */
const storedIn = (area: () => Area) => {
  const unwritten = new Map<string, string>();
  return (key: string) => {
    const get = (): string | null => {
      try {
        return unwritten.get(key) ?? area().getItem(key);
      } catch {
        return null;
      }
    };
    const set = (text: string): void => {
      try {
        area().setItem(key, text);
        unwritten.delete(key);
      } catch {
        unwritten.set(key, text);
      }
    };
    return {
      get,
      set,
      remove: (): void => {
        unwritten.delete(key);
        try {
          area().removeItem(key);
        } catch {} // Where nothing can be removed, nothing is read either.
      },
      /** The value, read as JSON. The caller has to check its form. */
      read: (): unknown => {
        try {
          return JSON.parse(get() ?? 'null');
        } catch {
          return null;
        }
      },
      write: (value: unknown): void => set(JSON.stringify(value)),
    };
  };
};

/** A value that stays on the device. */
export const stored = storedIn(() => localStorage);
/** A value that survives a reload, but not the end of the tab. */
export const storedForTab = storedIn(() => sessionStorage);

export type Stored = ReturnType<typeof stored>;
