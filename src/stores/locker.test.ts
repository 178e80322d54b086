/*
 * Checks that late or reordered answers don't overwrite the locker, and that it is loaded again
 * when something in it expires. The tests share one shopState, so each starts with what the one
 * before left there. Two of them decide by hand when a request is answered, while the expiry test
 * runs on fake timers and counts the calls by day.
 */
import { expect, it, vi } from 'vitest';
import { createApiClient } from '../net/api.ts';
import type { SessionState } from '../net/session.ts';
import { dayMs, minuteMs } from '../rules/calendar.ts';
import type { LockerCopy, LockerRecord } from '../rules/items/locker.ts';
import { loadLocker, shopState, watchEnds } from './locker.ts';

/** A server that answers each request only when the test tells it to. */
const slowServer = () => {
  const answers: ((skin: number) => void)[] = [];
  const transport = () =>
    new Promise<Response>(resolve => answers.push(skin => resolve(Response.json({ skin }))));
  const api = createApiClient({ baseUrl: () => '', version: '1', transport });
  api.useAuth({ token: async () => 'token', refresh: async () => {}, playerChanges: 0 });
  // Resolves once the request has reached the transport, not when it is answered. The length noted
  // beforehand is this request's index in answers, so calls must be awaited one after another. The
  // function returned sends the answer and gives back the load's promise.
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
  // The awaits run in turn, so beforeBuying is request 0 and afterBuying request 1. They are then
  // answered in reverse.
  const [beforeBuying, afterBuying] = [await ask(), await ask()];
  await afterBuying(2);
  await beforeBuying(1);
  expect(shopState.locker?.skin).toBe(2);
});

it('asks for the locker anew when something in it runs out, be it weeks away, until the server agrees', async () => {
  vi.useFakeTimers({ now: 0 });
  // The nearer end comes second, so taking the first copy's end would miss day 40.
  const endsAt = [60 * dayMs, 40 * dayMs];
  const lockerNow = () => ({
    copies: endsAt.map(expiresAt => ({ expired: expiresAt <= Date.now(), expiresAt }) as LockerCopy),
  });
  const asked: number[] = [];
  let reached = true;
  const call = async () => {
    asked.push(Math.floor(Date.now() / dayMs));
    if (!reached) throw new Error('no network');
    return lockerNow();
  };
  let aheadMs = 0;
  const session = { serverNow: () => Date.now() + aheadMs, state: 'ready' as SessionState };
  watchEnds({ call } as never, session);
  shopState.setLocker(lockerNow() as LockerRecord);
  // Timer delays can't exceed 2^31-1 ms, about 24.8 days, so neither end can be reached with a
  // single timeout.
  await vi.advanceTimersByTimeAsync(30 * dayMs);
  vi.setSystemTime(41 * dayMs); // The phone has slept, and the timers with it.
  await vi.advanceTimersByTimeAsync(2 * minuteMs);
  expect(asked.splice(0)).toEqual([41]);
  // Goes from day 41 to day 90, past the end on day 60. One request is enough, as the reply then
  // marks that copy as expired.
  await vi.advanceTimersByTimeAsync(49 * dayMs);
  expect(asked.splice(0)).toEqual([60]);

  // The device's clock is set two days ahead. Until the end has really come, the server is asked once a minute,
  // also while it can't be reached. Without a player it is asked nothing.
  aheadMs = 2 * dayMs;
  // It is day 90 now, so serverNow() says 92 and the end on day 91 seems past, yet lockerNow()
  // still reports the copy as not expired.
  endsAt[0] = 91 * dayMs;
  shopState.setLocker(lockerNow() as LockerRecord);
  await vi.advanceTimersByTimeAsync(5 * minuteMs);
  reached = false;
  await vi.advanceTimersByTimeAsync(5 * minuteMs);
  expect(asked.splice(0)).toHaveLength(10);
  session.state = 'offline';
  await vi.advanceTimersByTimeAsync(5 * minuteMs);
  vi.useRealTimers();
  expect(asked).toEqual([]);
});

it('takes no locker that was asked for before the player changed', async () => {
  const answer = await slowServer()();
  // The request is already out when the locker is dropped, so its answer must be ignored.
  shopState.dropLocker();
  await answer(1);
  // Had the late answer been taken, this would leave a locker with skin 3. With none held, a patch
  // mustn't create one.
  shopState.patchLocker({ skin: 3 });
  expect(shopState.locker).toBeNull();
});
