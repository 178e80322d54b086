/*
 * Holds the first purchase open with a promise that the test settles itself, to show that a second
 * tap is ignored and a later one runs.
 */
import { expect, it, vi } from 'vitest';
import { oneAtATime } from './actions.ts';

it('a second tap before the locker has come back buys nothing', async () => {
  const locker = Promise.withResolvers<void>();
  const buy = vi.fn(() => locker.promise);
  const tap = oneAtATime(buy);
  const button = {} as HTMLButtonElement;
  const first = tap(button);
  void tap(button);
  expect(buy).toHaveBeenCalledTimes(1);
  locker.resolve();
  await first;
  await tap(button);
  expect(buy).toHaveBeenCalledTimes(2);
});
