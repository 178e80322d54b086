/*
 * Checks the order of the banners and that none comes twice, using a fixed clock and banners that
 * stay until finish is called.
 */
import { afterEach, expect, test, vi } from 'vitest';
import { minuteMs } from '../../../rules/calendar.ts';
import { createAchievementBanners } from './banners.ts';

afterEach(() => vi.unstubAllGlobals());

test('banners come one at a time, the oldest first, once, and none is lost while a check runs', async () => {
  const kept = new Map<string, string>();
  vi.stubGlobal('localStorage', {
    getItem: (key: string) => kept.get(key) ?? null,
    setItem: kept.set.bind(kept),
  });
  const track = (id: string, minutesAgo: number) => ({
    id,
    textKey: '',
    value: 1,
    steps: [],
    reachedAt: (100 - minutesAgo) * minuteMs,
  });
  // Reached at minutes 99, 89 and 91. The look-back starts at minute 90, so 'old' is left out.
  let items = [track('new', 1), track('old', 11), track('recent', 9)];
  const shown: string[] = [];
  let finish = () => {};
  const { check } = createAchievementBanners({
    call: async () => ({ byMail: true, items }),
    player: () => 'anna',
    now: () => 100 * minuteMs,
    show: ({ id }) =>
      new Promise<void>(resolve => {
        shown.push(id);
        finish = resolve;
      }),
  });

  const first = check();
  items = [...items, track('meanwhile', 0)];
  // The second check returns 0 because the first is still running, but it makes the first one
  // check again.
  expect([await check(), await first]).toEqual([0, 2]);
  for (const expected of [['recent'], ['recent', 'new'], ['recent', 'new', 'meanwhile']]) {
    await vi.waitFor(() => expect(shown).toEqual(expected));
    finish();
  }
  // The stored mark is now minute 100, when 'meanwhile' was reached, and nothing is newer.
  expect(await check()).toBe(0);
});
