import { afterEach, beforeEach, describe, expect, it } from 'vitest';
import { dayMs, hourMs } from '../../src/rules/calendar.ts';
import { levelStartXp } from '../../src/rules/progress/levels.ts';
import { now } from '../frame/clock.ts';
import { balanceOf, pay } from '../players/ledger.ts';
import { startGame, type TestGame } from '../testing/game.ts';
import { playMatch, playOn, resultFor, type Seated, search, seatAll, sitDown } from '../testing/matches.ts';
import type { TestPlayer } from '../testing/player.ts';

const sunday = Date.UTC(2026, 10, 8, 9);
const stadium = 'pro';

let game: TestGame;
/** Has reached the Pro stadium today. */
let nina: TestPlayer;
/** Has played there for long. */
let otto: TestPlayer;
beforeEach(async () => {
  game = await startGame({ at: sunday });
  nina = await game.player({ level: 10, gold: 0 });
  pay(nina.id, { xp: levelStartXp(11) - levelStartXp(10) }, 'trial');
  pay(nina.id, { gold: 1000 - balanceOf(nina.id, 'gold') }, 'trial');
  otto = await game.player({ level: 11, gold: 1000 });
});
afterEach(() => game.close());

const wallets = () => [nina, otto].map(({ id }) => balanceOf(id, 'gold'));
const entry = async (player: TestPlayer) =>
  (await player.call('GET /stadiums')).stadiums.find(({ id }) => id === stadium);

it.each<[string, (seats: Seated[]) => Promise<unknown>, wallets: number[], fees: object[]]>([
  ['a win', seats => playOn(game, seats, [seats[0]]), [1039, 970], [{ fee: 15, gold: 54 }, { fee: 30 }]],
  ['a loss', seats => playOn(game, seats, [seats[1]]), [985, 1024], [{ fee: 15 }, { fee: 30, gold: 54 }]],
  [
    'a draw',
    seats => {
      seats[0].live.state.shootout.config.maxKicks = 10; // A match of forty takes long.
      return playOn(game, seats, []);
    },
    [1000, 1000],
    [
      { fee: 15, feeBack: 15 },
      { fee: 30, feeBack: 30 },
    ],
  ],
  [
    'a match that is called off',
    async seats => {
      await playOn(game, seats, [seats[0]], 3);
      expect(wallets()).toEqual([985, 970]);
      seats[0].live.put({ is: 'calledOff', reason: 'admin' });
    },
    [1000, 1000],
    [
      { fee: 15, feeBack: 15 },
      { fee: 30, feeBack: 30 },
    ],
  ],
  [
    'leaving in the first kick',
    async seats => {
      await playOn(game, seats, [], 0);
      expect(wallets()).toEqual([985, 970]);
      seats[1].leave();
    },
    [1000, 1000],
    [{ result: 'void', fee: 15, feeBack: 15 }],
  ],
])('whoever is new in a stadium has paid half after %s', async (_, play, after, results) => {
  const seats = await seatAll(game, [nina, otto], { stadium });
  expect(seats.map(({ seat, welcome }) => [seat, welcome.prize])).toMatchObject([
    [{ fee: 15, prize: 54 }, 54],
    [{ fee: 30, prize: 54 }, 54],
  ]);
  await play(seats);
  for (const [index, result] of results.entries())
    expect(await resultFor(seats[index])).toMatchObject(result);
  expect(wallets()).toEqual(after);
});

it('a rematch costs each player twice what their first match did', async () => {
  const first = await seatAll(game, [nina, otto], { stadium });
  await playOn(game, first, [first[0]]);
  for (const seat of first) seat.send('rematch', {});
  const offers = await Promise.all(first.map(({ heard }) => heard('rematchState')));
  expect(offers).toMatchObject([
    { stake: 2, fee: 30 },
    { stake: 2, fee: 60 },
  ]);
  const again = await Promise.all(
    first.map(async ({ heard }, index) => sitDown([nina, otto][index], await heard('matched'))),
  );
  const before = wallets();
  await playOn(game, again, [again[0]]);
  expect(await resultFor(again[0])).toMatchObject({ fee: 30, gold: 108 });
  expect(wallets()).toEqual([before[0] - 30 + 108, before[1] - 60]);
});

describe('the half fee that a player was shown is the one that they pay, although Monday begins', () => {
  const toMonday = (leadMs = 0) => game.skip(sunday + 15 * hourMs - leadMs - now());

  it('during a search', async () => {
    await toMonday(3000);
    const queue = await search(nina, { stadium, pairing: true });
    expect(await queue.heard('queued')).toMatchObject({ fee: 15 });
    await game.skip(6000);
    const { id: pairing, fee } = await queue.heard('pairing');
    await nina.call('POST /lobby/pair/answer', { body: { pairing, fight: true } });
    expect([fee, (await queue.heard('matched')).fee]).toEqual([15, 15]);
  });

  it('during the offer of a rematch', async () => {
    await toMonday(40_000); // The match takes 28 seconds, and the offer stands for 20.
    const first = await seatAll(game, [nina, otto], { stadium });
    await playOn(game, first, [first[0]]);
    expect(await first[0].heard('rematchState')).toMatchObject({ stake: 2, fee: 30 });
    await toMonday();
    for (const seat of first) seat.send('rematch', {});
    expect(await first[0].heard('matched')).toMatchObject({ fee: 30 });
  });
});

it('a league ticket takes the place of the half fee, too', async () => {
  const [won] = await playMatch(game, [nina, otto], { stadium, league: true });
  expect(won).toMatchObject({ gold: 54, ticketsLeft: expect.any(Number) });
  expect(won.fee).toBeUndefined();
  expect(wallets()).toEqual([1054, 1000]);
});

it('every place that names the fee names the half one, until Monday', async () => {
  const challenge = async (from: TestPlayer, who: TestPlayer) => {
    const asking = { params: { who: who.id }, query: { stadium } };
    return (await from.call('GET /lobby/card/:who', asking)).challenge;
  };
  expect(await entry(nina)).toMatchObject({ fee: 30, feeNow: 15, halfFee: true, prize: 54 });
  expect(await entry(otto)).toMatchObject({ fee: 30, feeNow: 30, halfFee: false });
  expect([await challenge(nina, otto), await challenge(otto, nina)]).toMatchObject([
    { fee: 15 },
    { fee: 30 },
  ]);
  await game.restart();
  expect(await entry(nina)).toMatchObject({ feeNow: 15 });
  await game.skip(dayMs);
  expect(await entry(nina)).toMatchObject({ feeNow: 30, halfFee: false });
  expect(await challenge(nina, otto)).toMatchObject({ fee: 30 });
});
