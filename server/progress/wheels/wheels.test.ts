/*
 * Runs the wheel calls against a started game and checks the answers, balances and stock they
 * leave. Helpers build the request for a view and for a spin, and each case prepares its own
 * players. The period sent with a spin must match the one running on the server's clock, so
 * skipping time between building a body and sending it is how a stale page is played out. The last
 * case asks the place tables directly for many dates without spinning.
 */
import { afterEach, beforeEach, expect, test } from 'vitest';
import { dayMs } from '../../../src/rules/calendar.ts';
import { itemForBody } from '../../../src/rules/items/ids.ts';
import { itemInfo } from '../../../src/rules/items/item-info.ts';
import type { Wheel } from '../../../src/rules/money/wheels.ts';
import { now } from '../../frame/clock.ts';
import { playerOf } from '../../players/players.ts';
import { checkReward, grant } from '../../rewards/grant.ts';
import { mail } from '../../rewards/mail.ts';
import { startGame, type TestGame } from '../../testing/game.ts';
import type { TestPlayer } from '../../testing/player.ts';
import { placesOf, wheelCalendars } from './places.ts';

let game: TestGame;
beforeEach(async () => {
  game = await startGame({ at: Date.UTC(2027, 0, 4, 12) });
});
afterEach(() => game.close());

const viewOf = (player: TestPlayer, wheel: Wheel) => player.call('GET /chance/:wheel', { params: { wheel } });
/**
 * The label is worked out when this is called, so a body kept across game.skip still names the old
 * period.
 */
const spin = (wheel: Wheel, pay: 'price' | 'bag' = 'price') => ({
  body: { wheel, pay, period: wheelCalendars[wheel].at(now()).label },
});

test('a wheel draws by the odds that it shows', { timeout: 60_000 }, async () => {
  const spins = 500;
  // The purse is 30 coupons for each of 500 spins, 15,000 in all, so the closing spin of this case
  // finds too few.
  const anna = await game.player({ level: 3, coupons: 30 * spins });
  // Winning the look for good would change the odds on the way.
  for (const { kind, reward } of (await viewOf(anna, 'coupon')).places)
    if (kind === 'look') grant(anna.id, reward, 'test');
  const { places } = await viewOf(anna, 'coupon');
  const won: string[] = [];
  while (won.length < spins) won.push((await anna.call('POST /chance/spin', spin('coupon'))).place);
  for (const { id, myChance } of places) {
    // This is the standard deviation of a binomial count. With a chance of 0.1, 50 wins are
    // expected and the spread is about 6.7, so any count from 30 to 70 passes at three spreads.
    const spread = Math.sqrt(spins * myChance * (1 - myChance));
    expect(Math.abs(won.filter(one => one === id).length - spins * myChance), id).toBeLessThanOrEqual(
      3 * spread,
    );
  }
  // The history runs newest first and keeps four spins, hence the last four wins turned round.
  expect((await viewOf(anna, 'coupon')).history.map(({ place }) => place)).toEqual(won.slice(-4).reverse());
  expect(await anna.refused('POST /chance/spin', spin('coupon'))).toMatchObject({ error: 'insufficient' });
});

test('level, period, the golden day and the box are all checked', async () => {
  const [young, anna] = [
    await game.player({ level: 2, chips: 1 }),
    await game.player({ level: 3, cash: 1100 }),
  ];
  expect(await young.refused('POST /chance/spin', spin('chip'))).toEqual({ error: 'level', level: 3 });
  // Built once and sent twice: it is valid today, and after the skip its label belongs to a day
  // that is over.
  const yesterdays = spin('golden');
  await anna.call('POST /chance/spin', yesterdays);
  expect(await anna.refused('POST /chance/spin', spin('golden'))).toMatchObject({ error: 'tooSoon' });
  await game.skip(dayMs);
  expect(await anna.refused('POST /chance/spin', yesterdays)).toEqual({ error: 'periodChanged' });

  // Anna is old enough but holds no Lucky Box yet, so paying with one fails until the grant below.
  expect(await anna.refused('POST /chance/spin', spin('lucky', 'bag'))).toEqual({ error: 'notFound' });
  grant(anna.id, { items: [{ item: 'luckybag' }] }, 'test');
  expect(await anna.refused('POST /chance/spin', spin('golden', 'bag'))).toMatchObject({
    error: 'badRequest',
  });
  expect((await anna.call('POST /chance/spin', spin('lucky', 'bag'))).view.lucky?.owned).toBe(0);
  expect((await anna.call('POST /chance/chips/buy', { body: { pack: 'chips-5' } })).wallet.chips).toBe(5);
});

test('the first spin of Daily Chips is free each day, for one of two phones, and all that names it agrees', async () => {
  const anna = await game.player({ level: 3, chips: 1 });
  // Reads the same offer from four calls and checks that they agree, then hands back a body ready
  // to spin with. It may be used on the first day only, since the expected nextAt is the fixed
  // midnight after the start.
  const told = async () => {
    const { price, period } = await viewOf(anna, 'chip');
    const listed = (await anna.call('GET /chance')).wheels.find(({ wheel }) => wheel === 'chip')!;
    const { freeReady, nextAt, periodEndsAt } = (await anna.call('GET /me')).wheel!;
    expect(listed.price).toEqual(price);
    expect((await anna.call('GET /wheel')).freeReady).toBe(freeReady);
    expect(price.amount).toBe(freeReady ? 0 : 1);
    // The lobby reads "Free" with the time until then, and not "Resets".
    expect([nextAt, nextAt < periodEndsAt]).toEqual([Date.UTC(2027, 0, 5), true]);
    return { freeReady, body: { wheel: 'chip', pay: 'price', period } as const };
  };
  const { freeReady, body } = await told();
  expect(freeReady).toBe(true);
  // Both phones send the label of the free spin. Once one has spun, that label no longer runs, so
  // the other is refused instead of paying a chip it was not shown.
  const phones = await Promise.allSettled([1, 2].map(() => anna.call('POST /chance/spin', { body })));
  expect(phones.map(({ status }) => status).sort()).toEqual(['fulfilled', 'rejected']);
  expect(await anna.refused('POST /chance/spin', { body })).toEqual({ error: 'periodChanged' });

  const later = await told();
  expect(later.freeReady).toBe(false);
  expect((await anna.call('POST /chance/spin', { body: later.body })).wallet.chips).toBe(0);
  await game.skip(dayMs);
  expect((await anna.call('GET /wheel')).freeReady).toBe(true);

  // This player has not spun either, but level 2 is below the opening level, so nothing is offered
  // as free.
  const young = await game.player({ level: 2 });
  expect((await young.call('GET /wheel')).freeReady).toBe(false);
});

test('nobody wins what they have for good: the wheel locks it, a box and a letter hold Lucky Boxes instead', async () => {
  const anna = await game.player({ level: 3, coupons: 30 * 40, cash: 60 });
  const lookOn = async (wheel: Wheel) =>
    (await viewOf(anna, wheel)).places.find(({ kind }) => kind === 'look')!;
  let boxed = await lookOn('lucky');
  // Goes on week by week until the look on the lucky wheel is one that is kept for good. The limit
  // of 50 makes the test fail rather than loop without end.
  for (let weeks = 0; itemInfo(boxed.reward.items![0].item)?.permanent !== true; weeks++) {
    expect(weeks).toBeLessThan(50);
    await game.skip(7 * dayMs);
    boxed = await lookOn('lucky');
  }
  const ringed = await lookOn('coupon');
  const looks = { items: [...boxed.reward.items!, ...ringed.reward.items!] };
  // The letter goes out while Anna owns neither look, and the grant follows, so by the time she
  // opens it both are already hers.
  mail(anna.id, 'welcome', {}, looks);
  grant(anna.id, looks, 'test');

  const { places } = await viewOf(anna, 'coupon');
  expect(places.find(({ id }) => id === ringed.id)).toMatchObject({
    locked: { reason: 'owned' },
    myChance: 0,
  });
  const inBox = (await viewOf(anna, 'lucky')).places.find(({ id }) => id === boxed.id);
  // Apart from its kind and reward the place must stay as it was, its chance included.
  expect(inBox).toEqual({ ...boxed, kind: 'pack', reward: { items: [{ item: 'luckybag', count: 1 }] } });

  const letter = (await anna.call('GET /inbox')).items[0];
  const { reward } = await anna.call('POST /inbox/collect', { body: { mail: letter.id } });
  expect(reward).toEqual(letter.attachments);
  // Anna had no Lucky Boxes before, so the stock must equal what the letter paid. An item without
  // a count stands for one.
  expect((await viewOf(anna, 'lucky')).lucky!.owned).toBe(
    reward.items!.reduce((sum, { count = 1 }) => sum + count, 0),
  );
});

test('all through a year every place can be paid and names what is won, and the chances add up', async () => {
  const girl = playerOf((await game.player({ level: 3, body: 'girl' })).id);
  // Steps of three days give 122 dates, close enough together to land in each week of the year.
  for (let days = 0; days < 365; days += 3) {
    for (const [wheel, calendar] of Object.entries(wheelCalendars)) {
      const places = placesOf(wheel as Wheel, calendar.at(now() + days * dayMs), girl);
      for (const { reward } of places) {
        checkReward(reward);
        // An item that comes back unchanged was already named in the form that fits this body.
        for (const { item } of reward.items ?? []) expect(itemForBody(item, 'girl')).toBe(item);
      }
      // With its default precision toBeCloseTo allows a difference below 0.005, which absorbs the
      // rounding of the sums.
      expect(places.reduce((sum, { myChance }) => sum + myChance, 0)).toBeCloseTo(1);
    }
  }
});
