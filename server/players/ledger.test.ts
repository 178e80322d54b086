import { afterAll, beforeAll, expect, test } from 'vitest';
import { day, dayMs, week } from '../../src/rules/calendar.ts';
import type { Money } from '../../src/rules/money/money.ts';
import { now } from '../frame/clock.ts';
import { startGame, type TestGame } from '../testing/game.ts';
import { count, countBest, countOf, top } from './counts.ts';
import { balanceOf, charge, giveBack, hold, keep, openHolds, pay } from './ledger.ts';

let game: TestGame;
beforeAll(async () => {
  game = await startGame({ at: Date.UTC(2027, 0, 4, 12) });
});
afterAll(() => game.close());

test.each([
  [{ gold: -500 }, 'whole number'],
  [{ gold: 0.5 }, 'whole number'],
  [{ gold: Number.NaN }, 'whole number'],
  [{ gold: '5' }, 'whole number'],
  [{ gold: 5, gems: 5 }, 'no kind of money'],
  [{ gold: 5, keys: 5 }, '"currency":"keys","missing":5'],
])('a charge of %o takes and gives nothing', async (price, complaint) => {
  const { id } = await game.player({ online: false });
  expect(() => charge(id, price as Money, 'trial')).toThrow(complaint);
  expect(balanceOf(id, 'gold')).toBe(200);
});

test('a fee that is held is kept or given back once, also after a restart', async () => {
  const { id } = await game.player({ online: false });
  const kept = hold(id, { gold: 10 }, 'trial:1');
  expect([keep(kept), giveBack(kept)]).toEqual([true, false]);
  const cutOff = hold(id, { gold: 30 }, 'trial:2');
  expect([giveBack(kept), balanceOf(id, 'gold')]).toEqual([false, 160]);
  await game.restart();
  expect(openHolds('trial:')).toEqual([cutOff]);
  expect([giveBack(cutOff), giveBack(cutOff), keep(cutOff)]).toEqual([true, false, false]);
  expect(balanceOf(id, 'gold')).toBe(190);
});

test('each level on the way pays its gold', async () => {
  const { id } = await game.player({ online: false });
  expect(pay(id, { xp: 99 }, 'trial')).toBeNull();
  expect(pay(id, { xp: 201 }, 'trial')).toEqual({ from: 1, to: 3, gold: 50 });
  expect(balanceOf(id, 'gold')).toBe(250);
});

test('a deed counts for its day, its week and for ever, and who had a score first stands first', async () => {
  const [anna, bo] = [await game.player({ online: false }), await game.player({ online: false })];
  count(anna.id, 'goals', 3);
  count(bo.id, 'goals', 5);
  countBest(anna.id, 'wins:row', 4);
  await game.skip(dayMs);
  count(anna.id, 'goals', 2);
  count('r17', 'goals', 9);
  countBest(anna.id, 'wins:row', 2);
  expect([day.at(now()), week.at(now()), undefined].map(period => countOf(anna.id, 'goals', period))).toEqual(
    [2, 5, 5],
  );
  expect([countOf(anna.id, 'wins:row', day.at(now())), countOf(anna.id, 'wins:row')]).toEqual([2, 4]);
  expect(top('goals', week.at(now()), 40).map(({ player }) => player)).toEqual([bo.id, anna.id]);
});
