import { afterEach, beforeEach, expect, test } from 'vitest';
import { dayMs } from '../../../src/rules/calendar.ts';
import type { Wheel } from '../../../src/rules/wheels.ts';
import { now } from '../../frame/clock.ts';
import { playerOf } from '../../players/players.ts';
import { checkReward, grant } from '../../rewards/grant.ts';
import { startGame, type TestGame } from '../../testing/game.ts';
import type { TestPlayer } from '../../testing/player.ts';
import { placesOf, wheelCalendars } from './places.ts';

let game: TestGame;
beforeEach(async () => {
  game = await startGame({ at: Date.UTC(2027, 0, 4, 12) });
});
afterEach(() => game.close());

const viewOf = (player: TestPlayer, wheel: Wheel) => player.call('GET /chance/:wheel', { params: { wheel } });
const spin = (wheel: Wheel, pay: 'price' | 'bag' = 'price') => ({
  body: { wheel, pay, period: wheelCalendars[wheel].at(now()).label },
});

test('a wheel draws by the odds that it shows', { timeout: 60_000 }, async () => {
  const spins = 500;
  const anna = await game.player({ level: 3, coupons: 30 * spins });
  const { places } = await viewOf(anna, 'coupon');
  const won: string[] = [];
  while (won.length < spins) won.push((await anna.call('POST /chance/spin', spin('coupon'))).place);
  for (const { id, myChance } of places) {
    const spread = Math.sqrt(spins * myChance * (1 - myChance));
    expect(Math.abs(won.filter(one => one === id).length - spins * myChance), id).toBeLessThanOrEqual(
      3 * spread,
    );
  }
  expect((await viewOf(anna, 'coupon')).history.map(({ place }) => place)).toEqual(won.slice(-4).reverse());
  expect(await anna.refused('POST /chance/spin', spin('coupon'))).toMatchObject({ error: 'insufficient' });
});

test('level, period, the golden day and the box are all checked', async () => {
  const [young, anna] = [
    await game.player({ level: 2, chips: 1 }),
    await game.player({ level: 3, cash: 1100 }),
  ];
  expect(await young.refused('POST /chance/spin', spin('chip'))).toEqual({ error: 'level', level: 3 });
  const yesterdays = spin('golden');
  await anna.call('POST /chance/spin', yesterdays);
  expect(await anna.refused('POST /chance/spin', spin('golden'))).toMatchObject({ error: 'tooSoon' });
  await game.skip(dayMs);
  expect(await anna.refused('POST /chance/spin', yesterdays)).toEqual({ error: 'periodChanged' });

  expect(await anna.refused('POST /chance/spin', spin('lucky', 'bag'))).toEqual({ error: 'notFound' });
  grant(anna.id, { items: [{ item: 'luckybag' }] }, 'test');
  expect(await anna.refused('POST /chance/spin', spin('golden', 'bag'))).toMatchObject({
    error: 'badRequest',
  });
  expect((await anna.call('POST /chance/spin', spin('lucky', 'bag'))).view.lucky?.owned).toBe(0);
  expect((await anna.call('POST /chance/chips/buy', { body: { pack: 'chips-5' } })).wallet.chips).toBe(5);
});

test('all through a year every place can be paid, and the chances add up', async () => {
  const girl = playerOf((await game.player({ level: 3, body: 'girl' })).id);
  for (let days = 0; days < 365; days += 3) {
    for (const [wheel, calendar] of Object.entries(wheelCalendars)) {
      const places = placesOf(wheel as Wheel, calendar.at(now() + days * dayMs), girl);
      for (const { reward } of places) checkReward(reward);
      expect(places.reduce((sum, { myChance }) => sum + myChance, 0)).toBeCloseTo(1);
    }
  }
});
