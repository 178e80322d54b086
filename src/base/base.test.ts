/*
 * Checks the helpers of this folder by what a caller sees of them: listeners, cleanups, stored
 * values, turns, time limits, redraws and renewals. Time and storage are replaced by fakes, so
 * that no test waits for a real clock or needs a browser's storage.
 */
import { afterEach, expect, test, vi } from 'vitest';
import { createCleanups } from './cleanups.ts';
import { createLatest } from './latest.ts';
import { createRenewal } from './renewal.ts';
import { createSignal } from './signal.ts';
import { stored } from './stored.ts';
import { wait, within } from './wait.ts';
import { whenChanged } from './when-changed.ts';

afterEach(() => {
  vi.unstubAllGlobals();
});

const fail = () => {
  throw new Error('no');
};

test('a listener that throws or leaves while it is told stops nobody', () => {
  // The fallback in `signal.ts` looks up `console.error` only when an error comes, so a spy set
  // after the import still hears it.
  const logged = vi.spyOn(console, 'error').mockImplementation(() => {});
  const signal = createSignal<[number]>();
  const heard: number[] = [];
  const off = signal.on(() => {
    // Leaving before the throw is why two calls of `tell` log just one error.
    off();
    fail();
  });
  signal.on(value => heard.push(value));
  signal.tell(1);
  signal.tell(2);
  expect([heard, logged.mock.calls.length]).toEqual([[1, 2], 1]);
});

test('cleanups run once, the last first, and a late one at once', () => {
  const cleanups = createCleanups();
  const undone: string[] = [];
  cleanups.add(
    () => undone.push('first'),
    () => undone.push('second'),
  );
  cleanups.run();
  cleanups.run();
  cleanups.add(() => undone.push('late'));
  expect(undone).toEqual(['second', 'first', 'late']);
});

test.each([
  ['forbidden', { getItem: fail, setItem: fail, removeItem: fail }],
  ['full', { getItem: () => '{"goals":0}', setItem: fail, removeItem() {} }],
])('what %s storage refuses lasts until the page closes', (_, storage) => {
  vi.stubGlobal('localStorage', storage);
  const value = stored('penalty.test');
  value.write({ goals: 1 });
  // A second handle finds the value because all handles from `stored` share one map of unwritten
  // texts.
  expect(stored('penalty.test').read()).toEqual({ goals: 1 });
  value.remove();
  // Forbidden storage now gives null, and the full one its old `{ goals: 0 }`.
  expect(value.read()).not.toEqual({ goals: 1 });
});

test('garbled storage reads as nothing', () => {
  vi.stubGlobal('localStorage', { getItem: () => '{"half' });
  expect(stored('penalty.test').read()).toBeNull();
});

test('only the newest turn counts, and a dropped one no longer', () => {
  const latest = createLatest();
  // The turns hold 1 and 2, and `current` holds 2 as well without outdating anything.
  const [first, second] = [latest.begin(), latest.begin()];
  const beside = latest.current();
  expect([first, second, beside].map(turn => turn.isLatest)).toEqual([false, true, true]);
  latest.drop();
  expect([second, beside].map(turn => turn.isLatest)).toEqual([false, false]);
});

test('what was told while an answer was on its way is asked for again', async () => {
  const latest = createLatest();
  const answers = ['old', 'new'];
  const asked = latest.ask(async () => answers.shift());
  // `ask` took its turn before its first await, so this drop outdates 'old' and `load` runs once
  // more.
  latest.drop();
  expect(await asked).toBe('new');
});

test('an answer that comes too late is undefined', async () => {
  vi.useFakeTimers();
  const answers = Promise.all(
    [5, 50].map(ms =>
      within(
        20,
        wait(ms).then(() => 'here'),
      ),
    ),
  );
  await vi.advanceTimersByTimeAsync(50);
  expect(await answers).toEqual(['here', undefined]);
  vi.useRealTimers();
});

test('a part is drawn at first, and again when something that it shows has changed', () => {
  const drawn: unknown[] = [];
  const draw = whenChanged(
    ({ price }: { price?: number; now: number }) => [price],
    ({ price }) => drawn.push(price),
  );
  // The index serves as `now`, which changes each time but isn't shown. The first undefined is
  // drawn since `[undefined]` is longer than the empty list at the start.
  for (const [now, price] of [undefined, undefined, 5, 5, undefined].entries()) draw({ now, price });
  expect(drawn).toEqual([undefined, 5, undefined]);
});

test('what follows an end is asked for until it has come, but not when the end was past before', () => {
  let now = 0;
  const renewal = createRenewal(() => now);
  const dueUntil = (end: number) => {
    const due: number[] = [];
    // `now` is shared, so each call goes on where the last one stopped.
    for (; now < end; now += 1000) if (renewal.isDue()) due.push(now);
    return due;
  };
  renewal.endsAt(5000);
  // 5000 + 1000 is the first time, and 10,000 later the next.
  expect(dueUntil(20_000)).toEqual([6000, 16_000]);
  // The same end again leaves the next time at 26,000.
  renewal.endsAt(5000); // An answer from before the end.
  expect(dueUntil(30_000)).toEqual([26_000]);
  renewal.endsAt(40_000);
  expect(dueUntil(45_000)).toEqual([41_000]);
  // It is 45,000 by now, so this end is past and also cancels the repeat due at 51,000.
  renewal.endsAt(42_000);
  expect(dueUntil(90_000)).toEqual([]);
});
