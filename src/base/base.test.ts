import { afterEach, expect, test, vi } from 'vitest';
import { createCleanups } from './cleanups.ts';
import { createSignal } from './signal.ts';
import { stored } from './stored.ts';

afterEach(() => {
  vi.unstubAllGlobals();
});

const fail = () => {
  throw new Error('no');
};

test('a listener that throws or leaves while it is told stops nobody', () => {
  const logged = vi.spyOn(console, 'error').mockImplementation(() => {});
  const signal = createSignal<[number]>();
  const heard: number[] = [];
  const off = signal.on(() => {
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
  ['forbidden', { getItem: fail, setItem: fail }],
  ['garbled', { getItem: () => '{"half', setItem() {} }],
])('%s storage reads as nothing', (_, storage) => {
  vi.stubGlobal('localStorage', storage);
  stored('penalty.test').write({ goals: 1 });
  expect(stored('penalty.test').read()).toBeNull();
});
