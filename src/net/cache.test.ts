import { expect, test, vi } from 'vitest';
import { TtlCache } from './cache.ts';

test('an answer is loaded once, shared, and served until its time is over', async () => {
  let now = 0;
  const cache = new TtlCache(() => now);
  const load = vi.fn(async () => `answer ${load.mock.calls.length}`);
  const both = await Promise.all([cache.getOrLoad('shop:hot', load), cache.getOrLoad('shop:hot', load)]);
  expect(both).toEqual(['answer 1', 'answer 1']);
  now = 49_999;
  expect(await cache.getOrLoad('shop:hot', load)).toBe('answer 1');
  expect(cache.peek('shop:hot', 1000)).toBeUndefined();
  now = 50_000;
  expect(cache.stale('shop:hot')).toBe('answer 1');
  expect(await cache.getOrLoad('shop:hot', load)).toBe('answer 2');
  expect(await cache.getOrLoad('shop:hot', load, { force: true })).toBe('answer 3');
  now -= 3_600_000; // The device's clock has been set back.
  expect(await cache.getOrLoad('shop:hot', load)).toBe('answer 4');
});

test('what was thrown away is not brought back by a load that began before', async () => {
  const cache = new TtlCache();
  let finish = (_: string) => {};
  const loading = cache.getOrLoad('shop:kit:1', () => new Promise<string>(resolve => (finish = resolve)));
  for (const key of ['shop:hot', 'shops', 'stadiums:list']) cache.set(key, key);
  cache.invalidate('shop:');
  finish('old');
  expect(await loading).toBe('old');
  expect(['shop:kit:1', 'shop:hot', 'shops', 'stadiums:list'].map(key => cache.peek(key))).toEqual([
    undefined,
    undefined,
    'shops',
    'stadiums:list',
  ]);
  await expect(cache.getOrLoad('x', () => Promise.reject(new Error('no')))).rejects.toThrow('no');
  expect(await cache.getOrLoad('x', async () => 1)).toBe(1);
});

test('another player finds nothing of the one before', () => {
  const cache = new TtlCache();
  let tell = (_: { id: string } | null) => {};
  cache.bindSession({
    me: { id: 'a' },
    onChange: listener => {
      tell = listener;
      return () => {};
    },
  });
  cache.set('key', 1);
  tell({ id: 'a' });
  expect(cache.peek('key')).toBe(1);
  tell(null);
  expect(cache.peek('key')).toBeUndefined();
});
