// What the player owns and wears, as the server last told it.
import { createSignal } from '../base/signal.ts';
import type { Api } from '../net/api.ts';
import { cacheFor } from '../net/cache.ts';
import type { LockerRecord } from '../rules/locker.ts';

const lockerKey = 'shop:locker';
const keptMs = 45_000;

const stored = createSignal<[LockerRecord]>();
let locker: LockerRecord | null = null;
/** Raised whenever the locker is dropped: an answer that finds it changed may be another player's. */
let era = 0;

export const shopState = {
  get locker() {
    return locker;
  },
  setLocker(next: LockerRecord) {
    locker = next;
    stored.tell(next);
  },
  dropLocker() {
    locker = null;
    era += 1;
  },
  onLocker: stored.on,
};

export const loadLocker = async (api: Api, { force = false } = {}): Promise<LockerRecord> => {
  const askedIn = era;
  const ask = (): Promise<LockerRecord> => api.call('GET /locker');
  const answer = await cacheFor(api).getOrLoad(lockerKey, ask, { ttlMs: keptMs, force });
  if (askedIn === era) shopState.setLocker(answer);
  return answer;
};
