/*
 * Remembers in storage the last account that had a user name and compares it with each player
 * record that `onChange` reports. A record with a user name overwrites the entry. A record without
 * one and with another id means that the account was lost, so the entry is removed and `tell` gets
 * the old name.
 */
import type { MeRecord, Session } from '../../net/session.ts';

const LAST_ACCOUNT_KEY = 'penalty.lastAccount';

type LastAccount = { id: string; user: string };
type Store = Pick<Storage, 'getItem' | 'setItem' | 'removeItem'>;

type WatchParts = {
  onChange: Session['onChange'];
  hasSecret(): boolean;
  tell(user: string): void;
  store?: Store;
};

/** Notices when this phone has lost its registered account without the player's doing. */
export const watchLastAccount = ({ onChange, hasSecret, tell, store }: WatchParts) => {
  let previous: MeRecord | null = null;

  // Without storage there is nothing to remember, and nothing to tell.
  const guarded = <Value>(work: (store: Store) => Value): Value | null => {
    try {
      return work(store ?? localStorage);
    } catch {
      return null;
    }
  };
  const read = (): LastAccount | null => {
    const stored = guarded(place => JSON.parse(place.getItem(LAST_ACCOUNT_KEY) ?? 'null'));
    // Text that isn't JSON, or lacks one of the two strings, counts as no entry.
    return typeof stored?.id === 'string' && typeof stored.user === 'string' ? stored : null;
  };
  const forget = () => guarded(place => place.removeItem(LAST_ACCOUNT_KEY));

  return onChange(me => {
    const before = previous;
    previous = me;
    const user = me?.account?.username;
    if (me && user) {
      const account: LastAccount = { id: String(me.id), user };
      guarded(place => place.setItem(LAST_ACCOUNT_KEY, JSON.stringify(account)));
      return;
    }
    const last = read();
    if (!last) return;
    if (me) {
      if (last.id === String(me.id)) return;
      // Removed before telling, so that the next nameless record finds no entry and the player
      // hears of the loss once.
      forget();
      tell(last.user);
    } else if (before?.account?.username && !hasSecret() && last.id === String(before.id)) {
      forget(); // The player logged out himself.
    }
  });
};
