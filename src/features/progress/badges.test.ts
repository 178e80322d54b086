import { afterEach, expect, test, vi } from 'vitest';
import { createSignal } from '../../base/signal.ts';
import { dayMs } from '../../rules/calendar.ts';
import type { MeRecord } from '../../rules/people/me.ts';
import { followBadges } from './badges.ts';

afterEach(() => {
  vi.useRealTimers();
});

test('the record is loaded again after each midnight, also when a prize has come by mail just then', () => {
  const midnight = Date.UTC(2027, 1, 1);
  vi.useFakeTimers({ now: midnight - 60_000 });
  const changes = createSignal<[MeRecord | null]>();
  const me = { badges: {} } as MeRecord;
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
