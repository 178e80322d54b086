import { afterEach, expect, test, vi } from 'vitest';
import { createSignal } from '../../base/signal.ts';
import { dayMs } from '../../rules/calendar.ts';
import type { MeRecord } from '../../rules/people/me.ts';
import { followBadges, followFreeSpin } from './badges.ts';

afterEach(() => {
  vi.useRealTimers();
});

test('the badge of the wheels goes out with the free spin and comes back with the next, and an older answer is void', async () => {
  const changes = createSignal<[MeRecord | null]>();
  const asked: PromiseWithResolvers<{ freeReady: boolean }>[] = [];
  const recordWith = (freeReady: boolean) => ({ id: 'ann', wheel: { freeReady } }) as MeRecord;
  const session = { me: recordWith(true), flag: () => true, onChange: changes.on };
  // push returns the new length, so minus 1 gives the promise just added: the first call waits on
  // asked[0].
  const call = () => asked[asked.push(Promise.withResolvers()) - 1].promise;
  const nav = { setBadge: vi.fn(), onSession: (work: () => void) => work() };
  followFreeSpin({ nav, session, api: { call } } as unknown as Parameters<typeof followFreeSpin>[0]);
  changes.tell(recordWith(true));
  changes.tell(recordWith(false));
  // The session's start asked once with true. Telling true again changes nothing, and false asks
  // the second time.
  expect(asked).toHaveLength(2);
  asked[1].resolve({ freeReady: false });
  asked[0].resolve({ freeReady: true });
  await vi.waitFor(() => expect(nav.setBadge).toHaveBeenCalled());
  changes.tell(recordWith(true));
  asked[2].resolve({ freeReady: true });
  await vi.waitFor(() => expect(nav.setBadge).toHaveBeenLastCalledWith('wheel', 1));
  expect(nav.setBadge.mock.calls).toEqual([
    ['wheel', 0],
    ['wheel', 1],
  ]);
});

test('the record is loaded again after each midnight, also when a prize has come by mail just then', () => {
  const midnight = Date.UTC(2027, 1, 1);
  vi.useFakeTimers({ now: midnight - 60_000 });
  const changes = createSignal<[MeRecord | null]>();
  const me = { badges: {} } as MeRecord;
  // Tells the change as well, since it is the redraw that sets the timer for the next midnight.
  const refreshMe = vi.fn(async () => {
    changes.tell(me);
    return me;
  });
  const session = { me, serverNow: () => Date.now(), refreshMe, onChange: changes.on };
  const nav = { setBadge: vi.fn(), onSession: (work: () => void) => work() };
  followBadges({ nav, session } as unknown as Parameters<typeof followBadges>[0]);

  vi.advanceTimersByTime(60_500);
  changes.tell(me);
  vi.advanceTimersByTime(10_000);
  expect(refreshMe).toHaveBeenCalledTimes(1);
  vi.advanceTimersByTime(dayMs);
  expect(refreshMe).toHaveBeenCalledTimes(2);
});
