// What the player owns and wears, as the server last told it.
import { createSignal } from '../base/signal.ts';
import type { Api } from '../net/api.ts';
import { cacheFor, invalidateCaches } from '../net/cache.ts';
import { type Hub, noticeOf } from '../net/hub.ts';
import type { Session } from '../net/session.ts';
import type { CountEntry, LockerRecord } from '../rules/locker.ts';

const lockerKey = 'shop:locker';
const keptMs = 45_000;

const stored = createSignal<[LockerRecord]>();
let locker: LockerRecord | null = null;
/** Raised whenever the locker is dropped: an answer that finds it changed may be another player's. */
let era = 0;
/** Loads are numbered, so that a slow answer from before a purchase can't undo a later one. */
let asked = 0;
let answered = 0;

export const shopState = {
  get locker() {
    return locker;
  },
  setLocker(next: LockerRecord) {
    locker = next;
    stored.tell(next);
  },
  /** Nothing happens while no locker is held. */
  patchLocker(fields: Partial<LockerRecord>) {
    if (locker) shopState.setLocker({ ...locker, ...fields });
  },
  dropLocker() {
    locker = null;
    era += 1;
  },
  onLocker: stored.on,
};

export const loadLocker = async (api: Api, { force = false } = {}): Promise<LockerRecord> => {
  const askedIn = era;
  const turn = ++asked;
  const ask = (): Promise<LockerRecord> => api.call('GET /locker');
  const answer = await cacheFor(api).getOrLoad(lockerKey, ask, { ttlMs: keptMs, force });
  if (askedIn !== era || turn < answered) return answer;
  answered = turn;
  shopState.setLocker(answer);
  return answer;
};

export const countIn = (list: readonly CountEntry[] | undefined, id: string) =>
  list?.find(({ item }) => item === id)?.count ?? 0;

/** Money or things have changed from outside, by a gift or a refund. */
export const watchWalletNotices = (hub: Pick<Hub, 'on'>, session: Pick<Session, 'state' | 'refreshMe'>) =>
  hub.on('notice', payload => {
    if (noticeOf(payload)?.kind !== 'wallet') return;
    if (session.state === 'ready') session.refreshMe().catch(() => {}); // The next screen asks again.
    shopState.dropLocker();
    invalidateCaches(null, 'shop:', 'pass:', 'stadiums:');
  });

/** How many of a match item the player has; undefined until the locker is loaded. */
export const bagItemCount = (id: string): number | undefined =>
  locker ? (locker.items.find(({ item }) => item === id)?.count ?? 0) : undefined;
