import { afterEach, expect, test, vi } from 'vitest';
import { wait } from '../../base/wait.ts';
import { throttledAsk } from './throttled-ask.ts';

afterEach(() => vi.useRealTimers());

test('a flood of wishes asks once at once and once after the gap, and not at all after the stop', async () => {
  vi.useFakeTimers();
  const began = Date.now();
  const askedAt: number[] = [];
  const ask = async () => {
    askedAt.push(Date.now() - began);
    await wait(200);
    throw new Error('no answer');
  };
  const { run, stop } = throttledAsk({ ask, can: () => true });
  for (const ms of [100, 200, 1300, 200]) {
    run();
    run();
    await vi.advanceTimersByTimeAsync(ms);
  }
  stop();
  await vi.runAllTimersAsync();
  expect(askedAt).toEqual([0, 1500]);
});
