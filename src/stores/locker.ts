// What the player owns and wears, as the server last sent it.
import { createLatest } from '../base/latest.ts';
import { createSignal } from '../base/signal.ts';
import type { Api } from '../net/api.ts';
import { cacheFor, invalidateCaches } from '../net/cache.ts';
import { type Hub, noticeOf } from '../net/hub.ts';
import type { Session } from '../net/session.ts';
import { minuteMs } from '../rules/calendar.ts';
import type { CountEntry, LockerRecord } from '../rules/items/locker.ts';

const lockerKey = 'shop:locker';
const keptMs = 45_000;

const stored = createSignal<[LockerRecord]>();
let locker: LockerRecord | null = null;
/** Dropping the locker makes answers that are under way invalid, as the next one may belong to another player. */
const lockers = createLatest();
/** Requests are numbered, so that a slow answer from before a purchase can't replace a newer one. */
let asked = 0;
let answered = 0;

/** Holds the player's locker (what they own and wear, not what the shop sells), and tells every change to it. */
export const shopState = {
  get locker() {
    return locker;
  },
  setLocker(next: LockerRecord) {
    locker = next;
    stored.tell(next);
  },
  /** Changes some fields. Does nothing while no locker is loaded. */
  patchLocker(fields: Partial<LockerRecord>) {
    if (locker) shopState.setLocker({ ...locker, ...fields });
  },
  dropLocker() {
    locker = null;
    lockers.drop();
  },
  onLocker: stored.on,
};

export const loadLocker = async (api: Api, { force = false } = {}): Promise<LockerRecord> => {
  const mine = lockers.current();
  const number = ++asked;
  const ask = (): Promise<LockerRecord> => api.call('GET /locker');
  const answer = await cacheFor(api).getOrLoad(lockerKey, ask, { ttlMs: keptMs, force });
  if (!mine.isLatest || number < answered) return answer;
  answered = number;
  shopState.setLocker(answer);
  return answer;
};

export const countIn = (list: readonly CountEntry[] | undefined, id: string) =>
  list?.find(({ item }) => item === id)?.count ?? 0;

/** Loads the wallet and the locker anew after a gift or a refund. */
export const watchWalletNotices = (hub: Pick<Hub, 'on'>, session: Pick<Session, 'state' | 'refreshMe'>) =>
  hub.on('notice', payload => {
    if (noticeOf(payload)?.kind !== 'wallet') return;
    if (session.state === 'ready') session.refreshMe().catch(() => {}); // The next screen asks again.
    shopState.dropLocker();
    invalidateCaches(null, 'shop:', 'pass:', 'stadiums:');
  });

/** The extra time is for a server whose clock is a little behind what the page believes. */
const endsSettleMs = 1000;
/** How soon to ask again when that failed, or when the server still calls good what has ended by the device's clock. */
const endsRecheckMs = minuteMs;

/**
 * Loads the locker again when something in it runs out: figure and stats go on without it, and an open locker room no
 * longer offers to wear it.
 */
export const watchEnds = (api: Api, session: Pick<Session, 'serverNow' | 'state'>) => {
  let soonest = Infinity;
  let timer: ReturnType<typeof setTimeout> | undefined;
  /** Waits a minute at a time: a browser's timers can't run for weeks, and stand still while the phone sleeps. */
  const wait = () => {
    clearTimeout(timer);
    if (soonest === Infinity) return;
    const left = soonest + endsSettleMs - session.serverNow();
    timer = setTimeout(left > minuteMs ? wait : ask, left > 0 ? Math.min(left, minuteMs) : endsRecheckMs);
  };
  const ask = () => {
    // Without a player the request would make a new guest.
    if (session.state === 'ready') loadLocker(api, { force: true }).catch(wait);
    else wait();
  };
  stored.on(({ copies }) => {
    soonest = Math.min(...copies.map(({ expired, expiresAt }) => (expired ? null : expiresAt) ?? Infinity));
    wait();
  });
};

/**
 * How many of a match item the player has; undefined until the locker is loaded. The bag is all their match items
 * together, and not the `bags` of the locker, which hold no match items.
 */
export const bagItemCount = (id: string): number | undefined =>
  locker ? (locker.items.find(({ item }) => item === id)?.count ?? 0) : undefined;
