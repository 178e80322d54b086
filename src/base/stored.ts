type Area = Pick<Storage, 'getItem' | 'setItem' | 'removeItem'>;

/**
 * Reads and writes one value in the browser's storage, which may be forbidden or full. A failed read gives null,
 * and a failed write does nothing.
 */
const storedIn = (area: () => Area) => (key: string) => {
  const attempt = <Result>(work: (storage: Area) => Result): Result | null => {
    try {
      return work(area());
    } catch {
      return null;
    }
  };
  return {
    get: (): string | null => attempt(storage => storage.getItem(key)),
    set: (text: string): void => void attempt(storage => storage.setItem(key, text)),
    remove: (): void => void attempt(storage => storage.removeItem(key)),
    /** The value, read as JSON. The caller has to check its form. */
    read: (): unknown => attempt(storage => JSON.parse(storage.getItem(key) ?? 'null')),
    write: (value: unknown): void => void attempt(storage => storage.setItem(key, JSON.stringify(value))),
  };
};

/** A value that stays on the device. */
export const stored = storedIn(() => localStorage);
/** A value that survives a reload, but not the end of the tab. */
export const storedForTab = storedIn(() => sessionStorage);

export type Stored = ReturnType<typeof stored>;
