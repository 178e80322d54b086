/*
 * Runs the banner queue with stubbed storage, a clock fixed at minute 100 and a show that settles
 * only when the test calls finish, so the test decides when each banner goes.
 */
import { afterEach, expect, test, vi } from 'vitest';
import { minuteMs } from '../../../rules/calendar.ts';
import type { AchievementStep } from '../../../rules/progress/achievements.ts';
import { createAchievementBanners } from './banners.ts';

afterEach(() => vi.unstubAllGlobals());

test('banners come one at a time, the oldest first, once, and none is lost while a check runs', async () => {
  const kept = new Map<string, string>();
  vi.stubGlobal('localStorage', {
    getItem: (key: string) => kept.get(key) ?? null,
    setItem: kept.set.bind(kept),
  });
  const track = (id: string, minutesAgo: number, ...states: AchievementStep['state'][]) => ({
    id,
    textKey: '',
    value: 1,
    steps: states.map(state => ({ state, target: 1 })),
    reachedAt: (100 - minutesAgo) * minuteMs,
  });
  // Has no reachedAt, so it adds to the total but never gets a banner.
  const unreached = { ...track('never', 0, 'open'), reachedAt: undefined };
  let items = [
    track('new', 1, 'claimed', 'open'),
    track('old', 11, 'claimed'),
    track('recent', 9),
    unreached,
  ];
  const shown: string[] = [];
  const counts = new Set<string>();
  let finish = () => {};
  const { check } = createAchievementBanners({
    call: async () => ({ byMail: true, items }),
    player: () => 'anna',
    now: () => 100 * minuteMs,
    show: ({ id }, reached, total) =>
      new Promise<void>(resolve => {
        counts.add(`${reached} of ${total}`);
        shown.push(id);
        finish = resolve;
      }),
  });

  const first = check();
  // The first check has already taken the old list, so only the check that follows it can find
  // this one.
  items = [...items, track('meanwhile', 0)];
  expect([await check(), await first]).toEqual([0, 2]);
  for (const expected of [['recent'], ['recent', 'new'], ['recent', 'new', 'meanwhile']]) {
    await expect.poll(() => shown).toEqual(expected);
    finish();
  }
  expect(await check()).toBe(0);
  // The reached count includes 'old', which is too old for a banner. The first two banners share 3
  // of 4, and the late one makes it 4 of 5.
  expect([...counts]).toEqual(['3 of 4', '4 of 5']);
});
