import { expect, it, vi } from 'vitest';
import { createApiClient } from '../net/api.ts';
import { dayMs, minuteMs } from '../rules/calendar.ts';
import type { LockerCopy, LockerRecord } from '../rules/items/locker.ts';
import { loadLocker, shopState, watchWornEnds } from './locker.ts';

/** A server that answers each request only when the test tells it to. */
const slowServer = () => {
  const answers: ((skin: number) => void)[] = [];
  const transport = () =>
    new Promise<Response>(resolve => answers.push(skin => resolve(Response.json({ skin }))));
  const api = createApiClient({ baseUrl: () => '', version: '1', transport });
  api.useAuth({ token: async () => 'token', refresh: async () => {}, playerChanges: 0 });
  const ask = async () => {
    const asked = answers.length;
    const loaded = loadLocker(api, { force: true });
    await expect.poll(() => answers.length).toBe(asked + 1);
    return (skin: number) => {
      answers[asked](skin);
      return loaded;
    };
  };
  return ask;
};

it('keeps the later locker when an earlier answer comes last', async () => {
  const ask = slowServer();
  const [beforeBuying, afterBuying] = [await ask(), await ask()];
  await afterBuying(2);
  await beforeBuying(1);
  expect(shopState.locker?.skin).toBe(2);
});

it('asks for the locker anew when the first thing that is worn runs out, be it weeks away', async () => {
  vi.useFakeTimers({ now: 0 });
  const endsAt = [60 * dayMs, 40 * dayMs, 20 * dayMs];
  const lockerNow = () => ({
    copies: endsAt.map(
      (expiresAt, place) => ({ worn: place < 2, expired: expiresAt <= Date.now(), expiresAt }) as LockerCopy,
    ),
  });
  const asked: number[] = [];
  const call = async () => {
    asked.push(Math.floor(Date.now() / dayMs));
    return lockerNow();
  };
  let aheadMs = 0;
  watchWornEnds({ call } as never, { serverNow: () => Date.now() + aheadMs });
  shopState.setLocker(lockerNow() as LockerRecord);
  await vi.advanceTimersByTimeAsync(90 * dayMs);
  expect(asked.splice(0)).toEqual([40, 60]);

  // The device's clock is set two days ahead. Until the end has really come, the server is asked once a minute.
  aheadMs = 2 * dayMs;
  endsAt[0] = 91 * dayMs;
  shopState.setLocker(lockerNow() as LockerRecord);
  await vi.advanceTimersByTimeAsync(10 * minuteMs);
  vi.useRealTimers();
  expect(asked).toHaveLength(10);
});

it('takes no locker that was asked for before the player changed', async () => {
  const answer = await slowServer()();
  shopState.dropLocker();
  await answer(1);
  shopState.patchLocker({ skin: 3 });
  expect(shopState.locker).toBeNull();
});
