type Area = Pick<Storage, 'getItem' | 'setItem' | 'removeItem'>;

/** A browser may forbid its storage or have it full: a failed read gives null, a failed write is let go. */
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
    /** Whatever stands there as JSON; the caller checks its form. */
    read: (): unknown => attempt(storage => JSON.parse(storage.getItem(key) ?? 'null')),
    write: (value: unknown): void => void attempt(storage => storage.setItem(key, JSON.stringify(value))),
  };
};

/** A value that stays on the device. */
export const stored = storedIn(() => localStorage);
/** A value that outlasts a reload, but not the tab. */
export const storedForTab = storedIn(() => sessionStorage);

export type Stored = ReturnType<typeof stored>;
