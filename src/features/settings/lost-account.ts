import { stored } from '../../base/stored.ts';
import type { Session } from '../../net/session.ts';
import type { MeRecord } from '../../rules/people/me.ts';

const lastAccount = stored('penalty.lastAccount');

type LastAccount = { id: string; user: string };

type WatchParts = {
  onChange: Session['onChange'];
  hasSecret(): boolean;
  /** The guests on this phone, whom the player can choose in place of the account. */
  savedGuests(): readonly { id: string }[];
  tell(user: string): void;
};

/** Notices when this phone has lost its registered account without the player's doing. */
export const watchLostAccount = ({ onChange, hasSecret, savedGuests, tell }: WatchParts) => {
  let previous: MeRecord | null = null;
  let guests = savedGuests();

  const read = () => {
    const last = lastAccount.read() as LastAccount | null;
    return typeof last?.id === 'string' && typeof last.user === 'string' ? last : null;
  };

  return onChange(me => {
    const before = previous;
    previous = me;
    const earlierGuests = guests;
    guests = savedGuests();
    // The list may not know the id of a guest, but whoever is chosen leaves it.
    const isChosen = earlierGuests.some(({ id }) => !guests.some(guest => guest.id === id));
    const user = me?.account?.username;
    if (me && user) {
      const account: LastAccount = { id: String(me.id), user };
      lastAccount.write(account);
      return;
    }
    const last = read();
    if (!last) return;
    if (me) {
      if (last.id === String(me.id)) return;
      lastAccount.remove();
      if (!isChosen) tell(last.user);
    } else if (before?.account?.username && !hasSecret() && last.id === String(before.id)) {
      lastAccount.remove(); // The player has logged out.
    }
  });
};
