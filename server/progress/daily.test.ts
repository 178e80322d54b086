import { afterAll, beforeAll, expect, test } from 'vitest';
import { dayMs } from '../../src/rules/calendar.ts';
import { startGame, type TestGame } from '../testing/game.ts';

let game: TestGame;
beforeAll(async () => {
  game = await startGame({ at: Date.UTC(2027, 0, 28, 12) });
});
afterAll(() => game.close());

test('the gift grows from day to day, over the end of a month too, and a missed day starts the row again', async () => {
  const anna = await game.player();
  const claimAfter = async (days: number) => {
    await game.skip(days * dayMs);
    expect((await anna.me()).badges?.daily).toBe(true);
    const { row, month } = await anna.call('GET /daily');
    const shown = [...row, ...month!.cells].filter(({ state }) => state === 'today');
    const claim = await anna.call('POST /daily/claim');
    expect(shown.map(({ reward }) => reward)).toEqual([claim.reward, claim.reward]);
    return claim;
  };
  const claims = [];
  for (const days of [0, 1, 1, 1, 1, 1, 1, 2]) claims.push(await claimAfter(days));
  expect(claims.map(({ daily, reward }) => [daily.day, reward])).toEqual([
    [1, { gold: 30 }],
    [2, { gold: 40, cash: 5 }],
    [3, { gold: 140, coupons: 10, items: [{ item: 'luckybag' }] }],
    [4, { gold: 60, cash: 10 }],
    [5, { gold: 70, cash: 15, chips: 1 }],
    [1, { gold: 30 }],
    [2, { gold: 40, cash: 5 }],
    [1, { gold: 30 }],
  ]);
  const { daily, wallet } = claims.at(-1)!;
  expect(wallet).toEqual({ gold: 640, cash: 35, chips: 1, coupons: 10 });
  expect(daily).toMatchObject({
    claimedToday: true,
    nextAt: Date.UTC(2027, 1, 6),
    month: { label: '2027-02', day: 5, daysLeft: 23 },
  });
  expect(daily.month?.cells.slice(0, 6).map(({ state }) => state)).toEqual([
    'taken',
    'taken',
    'taken',
    'missed',
    'taken',
    'coming',
  ]);

  await game.restart();
  expect(await anna.refused('POST /daily/claim')).toEqual({ error: 'already' });
  expect((await anna.me()).badges?.daily).toBe(false);
});
