import { stored } from '../base/stored.ts';
import {
  mergeSessionRecord,
  readSessionRecord,
  restoreSessionRecord,
  type SessionRecord,
} from './session-record.ts';
import { carefulStore, type TextStore } from './vault.ts';

export const sessionKey = 'penalty.session';

/** The page's own storage; a browser that forbids it forgets its player when the page closes. */
export type PageStorage = { get(): string | null; set(text: string): void; remove(): void };

export const pageStorage: PageStorage = stored(sessionKey);

/**
 * Keeps what the phone knows of its player: in its key store, where it has one, else in the page's storage, and on
 * phones that clear that storage in a copy as well.
 */
export const createSessionStore = (storage: PageStorage, keyStore: TextStore | null) => {
  const vault = keyStore && carefulStore(keyStore);
  /** What this page knows to stand in the page's storage: anything else is another tab's. */
  let seen = storage.get();
  let record = readSessionRecord(seen);
  let copy: TextStore | null = null;
  let merged: Promise<void> = Promise.resolve();
  let written: Promise<unknown> = Promise.resolve();

  const writeLater = (store: TextStore, text: string, then?: () => void) => {
    written = Promise.all([written, merged])
      .then(() => store.set(text))
      .then(then)
      .catch(() => {});
  };

  const save = () => {
    const text = JSON.stringify(record);
    if (vault) writeLater(vault, text, storage.remove);
    else {
      storage.set(text);
      seen = storage.get();
    }
    if (copy) writeLater(copy, text);
  };

  const merge = (store: TextStore, join: typeof mergeSessionRecord) => {
    const before = merged;
    merged = (async () => {
      await before;
      const text = await store.get().catch(() => null);
      record = join(record, text);
    })();
    return merged.then(save);
  };

  /** A page without a player takes the one whom another tab has begun: two new guests would overwrite each other. */
  const lookAround = () => {
    if (vault || record.secret !== null) return;
    const text = storage.get();
    if (text && text !== seen) record = readSessionRecord(text);
    seen = text;
  };

  if (vault) void merge(vault, restoreSessionRecord);
  else save();

  return {
    get record(): Readonly<SessionRecord> {
      return record;
    },
    update(part: Partial<SessionRecord>) {
      record = { ...record, ...part };
      save();
    },
    /** Forgets a secret that the server doesn't know; in its place comes what another tab has been given since. */
    dropSecret() {
      record = { ...record, secret: null };
      lookAround();
      save();
    },
    /** Every store has been read: before that, a cleared page doesn't know its player yet. */
    async complete() {
      await merged;
      lookAround();
    },
    async useCopy(store: TextStore) {
      copy = carefulStore(store);
      await merge(copy, mergeSessionRecord);
    },
    async flush() {
      await written;
    },
  };
};
