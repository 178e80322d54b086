/*
 * Plays whole knockouts in a test game whose clock the tests move by hand. Most of them follow one
 * path: enterKnockout brings players to the check-in, they say they are ready, one more minute
 * leads past the draw, and seatInCall with sitDown puts them into their match. From there playOn
 * or a walk-out decides the ties, and the saved bracket, the wallets and the inboxes are compared.
 * The running game is shared through one variable that each test fills and afterEach closes.
 */
import type { IncomingMessage } from 'node:http';
import { afterEach, expect, test, vi } from 'vitest';
import { day, dayMs, hourMs, minuteMs } from '../../../src/rules/calendar.ts';
import type { WatchMessages } from '../../../src/rules/match/watch.ts';
import { now } from '../../frame/clock.ts';
import { sql, transaction } from '../../frame/database.ts';
import type { Family } from '../../frame/family.ts';
import { addressOf } from '../../frame/limits.ts';
import { setMaintenance } from '../../frame/maintenance.ts';
import { refusalIn } from '../../frame/refusals.ts';
import { openMatch } from '../../play/open-match.ts';
import { startMatch } from '../../play/start.ts';
import { count } from '../../players/counts.ts';
import { openHolds, walletOf } from '../../players/ledger.ts';
import { online } from '../../players/online.ts';
import { playerOf } from '../../players/players.ts';
import { setSanction } from '../../players/sanctions.ts';
import { trophiesOf } from '../../rewards/trophies.ts';
import { startGame, type TestGame } from '../../testing/game.ts';
import { playOn, resultFor, type Seated, sitDown } from '../../testing/matches.ts';
import type { TestPlayer } from '../../testing/player.ts';
import { knockout } from './knockout.ts';

/**
 * Months count from 0, so this is Monday, 4 January 2027, at 09:00 UTC.
 */
const monday = Date.UTC(2027, 0, 4, 9);
let game: TestGame;
afterEach(async () => {
  // The game closes first, so that what it logs while closing still meets a mocked console.
  await game.close();
  vi.restoreAllMocks();
});

const prizesOf = async (player: TestPlayer) =>
  (await player.call('GET /inbox')).items.filter(({ title }) => title === 'knockout.prize');

/**
 * Leaves the players in the check-in, with a little less than a minute to go before the draw.
 */
const enterKnockout = async (many: number) => {
  const players: TestPlayer[] = [];
  // 50 cash is exactly one entry, so the wallet shows 0 while it is held or kept and 50 once it
  // has come back.
  for (let joined = 0; joined < many; joined++) players.push(await game.player({ level: 20, cash: 50 }));
  let bracketId = '';
  // Players of one level land in the same bracket, so the last id holds for all of them.
  for (const player of players) bracketId = (await player.call('POST /knockout/join')).bracket.id;
  await game.skip(14 * minuteMs + 1000);
  // Takes in the call to the check-in, so that the next one seatInCall hears is the call to a
  // match.
  for (const player of players) await player.heard('knockoutCall');
  const ready = (player: TestPlayer) => player.call('POST /knockout/ready', { body: { bracketId } });
  const bracketFor = async (player: TestPlayer) =>
    (await player.call('GET /knockout/:id', { params: { id: bracketId } })).bracket;
  return { players, ready, bracketFor };
};

const seatInCall = async (player: TestPlayer) => {
  const call = await player.heard('knockoutCall');
  // Also narrows the type: a call to the check-in has no seat to give.
  if (call.kind !== 'match') throw new Error('He was not called to a match.');
  return call.matched;
};

test('a knockout of eight runs to its prize; who never comes gets nothing', async () => {
  game = await startGame({ at: monday });
  const { players, ready, bracketFor } = await enterKnockout(8);
  const [anna] = players;
  for (const player of players) await ready(player);
  await game.skip(minuteMs);
  const seated = await sitDown(anna, await seatInCall(anna));
  // Long enough for the other seven to miss their call and for the remaining rounds and breaks to
  // pass.
  await game.skip(5 * minuteMs);
  expect((await resultFor(seated)).result).toBe('win');
  expect(await bracketFor(anna)).toMatchObject({ state: 'paid', myPlace: 1, myPrize: { cash: 120 } });
  // One letter among all eight: second and third prizes need a loser who played the match to its
  // end.
  expect((await Promise.all(players.map(prizesOf))).flat()).toHaveLength(1);
  expect(sql.all('SELECT 1 FROM brackets WHERE whole LIKE \'%"address"%\'')).toEqual([]);
});

test('who joins and leaves over and over is slowed, and leaves no brackets behind', async () => {
  game = await startGame({ at: monday });
  const anna = await game.player({ level: 20, cash: 50 });
  // The same 50 cash pays for all ten rounds, as leaving in time gives it back.
  for (let round = 0; round < 10; round++) {
    await anna.call('POST /knockout/join');
    await anna.call('POST /knockout/leave');
  }
  expect(await anna.refused('POST /knockout/join')).toMatchObject({ error: 'tooMany' });
  // saveBracket deletes a bracket that is over and has no humans left.
  expect(sql.all('SELECT 1 FROM brackets')).toEqual([]);
});

test('after the tenth knockout of a day there is no other until tomorrow', async () => {
  game = await startGame({ at: monday });
  const {
    players: [anna],
    ready,
  } = await enterKnockout(1);
  // Nine are added by hand, and the draw counts the tenth.
  count(anna.id, 'cupsPlayed:knockout', 9);
  await ready(anna);
  // The player doesn't come to the match, so the bracket is over well within this time and can't
  // be the reason for the refusal.
  await game.skip(6 * minuteMs);
  const { endsAt } = day.at(monday);
  expect(await anna.refused('POST /knockout/join')).toEqual({ error: 'tooSoon', until: endsAt });
  await game.skip(endsAt - now());
  // The day's limit is gone, and what stops the player now is money: the only 50 cash went on the
  // first entry.
  expect(await anna.refused('POST /knockout/join')).toMatchObject({ error: 'insufficient' });
});

// Two players may join from one outside address and a third is refused. The loopback address, here
// in three spellings, lets all three in.
test.each([
  ['192.0.2.7', 'knockoutIp'],
  ['127.0.0.1', undefined],
  ['::ffff:127.0.0.1', undefined],
  ['::1', undefined],
])('of three players from %s the last is answered %s', async (remoteAddress, error) => {
  game = await startGame({ at: monday });
  const address = addressOf({ socket: { remoteAddress }, headers: {} } as IncomingMessage, []);
  // The handler is called directly, because the address has to be chosen by the test.
  const answer = knockout.calls!['POST /knockout/join'] as (asked: object) => object;
  const join = async () => {
    const player = playerOf((await game.player({ level: 20, cash: 50 })).id);
    // A refusal is thrown inside the transaction; refusalIn turns it into a value to compare.
    return refusalIn(() => transaction(() => answer({ player, device: 'phone', address })))?.error;
  };
  // The joins run one after another, since each await ends before the next begins.
  expect([await join(), await join(), await join()]).toEqual([undefined, undefined, error]);
});

test('a player whose line was down at a call hears it when they are back; who misses the check-in is told', async () => {
  game = await startGame({ at: monday });
  const {
    players: [anna, late],
    ready,
  } = await enterKnockout(2);
  // Coming back online is what makes the server repeat a call that still waits for an answer.
  const returned = async () => {
    anna.goOffline();
    await anna.goOnline();
  };
  await returned();
  // enterKnockout has heard the first call already, so this one was sent on the return.
  expect(await anna.heard('knockoutCall')).toMatchObject({ kind: 'checkin' });
  await ready(anna);
  await game.skip(minuteMs);
  // The second player didn't say they were ready, and the draw dropped them.
  expect(await late.heard('notice')).toEqual({ kind: 'knockoutOut' });
  // This hears the first call to the match; the one after the return must be a repeat.
  await seatInCall(anna);
  await returned();
  const matched = await seatInCall(anna);
  await sitDown(anna, matched);
  await returned();
  // With the seat taken the match expects nobody, so there is nothing to call for.
  expect(anna.unheard().filter(([kind]) => kind === 'knockoutCall')).toEqual([]);
  const body = matched.knockout!;
  expect(await anna.refused('POST /knockout/join-match', { body })).toEqual({ error: 'inMatch' });
});

test('who is still in a match at the draw gets the entry back, and is told so', async () => {
  game = await startGame({ at: monday });
  const anna = await game.player({ level: 20, cash: 50, gold: 1000 });
  await anna.call('POST /knockout/join');
  // Still before the check-in, from which on other matches would be refused.
  await game.skip(11 * minuteMs);
  // Other rules for an otherwise open match, under which it is still going when the draw comes
  // five minutes later.
  const unhurried = { ...openMatch, rules: () => ({ lessons: true }) };
  const match = { mode: unhurried, stadium: 'park', home: [anna.id], away: ['r1'] };
  const seats = await startMatch(match, { [anna.id]: online.deviceOf(anna.id)! });
  await sitDown(anna, seats.get(anna.id)!);
  await game.skip(5 * minuteMs);
  expect(walletOf(anna.id).cash).toBe(50);
  expect((await anna.me()).knockout?.active).toBeUndefined();
  const { items } = await anna.call('GET /inbox');
  // The letter has no attachments because the money came back from the hold; attaching it would
  // pay it twice.
  expect(items).toContainEqual(
    expect.objectContaining({ title: 'knockout.missed', params: { cash: 50 }, attachments: {} }),
  );
});

test('a bracket shows the score of a match under way, and leads to its stand from the first kick on', async () => {
  game = await startGame({ at: monday });
  const { players, ready, bracketFor } = await enterKnockout(8);
  const onlooker = await game.player({ level: 20 });
  const watchable = async () => (await bracketFor(onlooker)).matches.filter(tie => tie.watchable);
  for (const player of players) await ready(player);
  await game.skip(minuteMs);
  // All eight seats are human here, so the first tie has two players who can be sat down.
  const [{ seatA, seatB }] = (await bracketFor(onlooker)).matches;
  const seats = [];
  for (const player of players.filter(({ id }) => id === seatA || id === seatB))
    seats.push(await sitDown(player, await seatInCall(player)));
  // Both sit in the match, but without a kick it isn't shown as being played.
  expect(await watchable()).toEqual([]);
  await playOn(game, seats, [seats[0]], 2);
  const [{ watchPlayer: player, scoreA, scoreB }] = await watchable();
  // The seats follow the order of joining, not that of the tie, so the side has to be looked up
  // before the score can be compared.
  const scorerIsHome = seats[0].welcome.you === 'home';
  expect([scoreA, scoreB]).toEqual(scorerIsHome ? [1, 0] : [0, 1]);
  const told = expect.objectContaining({ watchPlayer: player, scoreA, scoreB });
  const bracket = expect.objectContaining({ matches: expect.arrayContaining([told]) });
  // All humans in the bracket are told of the score, whether or not they play in this tie.
  await expect.poll(() => players[0].unheard()).toContainEqual(['knockoutState', { bracket }]);
  const stand = await onlooker.join<WatchMessages, object>('watch', { player });
  expect(await stand.heard('watchWelcome')).not.toHaveProperty('leagueName');
  await playOn(game, seats, [seats[0]]);
  expect(await stand.heard('watchOver')).toMatchObject({ winner: seats[0].welcome.you });
});

test('alone a player meets residents; not ready they lose the entry; a restart pays it back', async () => {
  game = await startGame({ at: monday });
  const {
    players: [anna, late],
    ready,
    bracketFor,
  } = await enterKnockout(2);
  await ready(anna);
  await game.skip(minuteMs);
  const matched = await seatInCall(anna);
  const seated = await sitDown(anna, matched);
  await playOn(game, [seated], [seated], 1);
  // One ready player and seven residents make eight; the player who was dropped isn't listed.
  expect((await bracketFor(anna)).entries).toHaveLength(8);
  expect((await bracketFor(late)).matches.filter(({ watchable }) => watchable)).toMatchObject([
    { watchPlayer: anna.id },
  ]);
  // Matches under way don't survive this, so the bracket is called off.
  await game.restart();
  expect((await bracketFor(anna)).state).toBe('cancelled');
  const { name, robotId } = matched.opponent;
  expect((await anna.call('GET /friends/recent')).items).toMatchObject([{ player: { name, robotId } }]);
  // The first entry was still held and comes back. The other was kept at the draw, when its player
  // wasn't ready.
  expect([walletOf(anna.id).cash, walletOf(late.id).cash]).toEqual([50, 0]);
});

test.each([
  ['a full disk', []],
  ['a listener that always fails', [{ name: 'broken', hears: { matchEnded: () => JSON.parse('broken') } }]],
])('a match that %s has cut off ends the bracket, and its entries come back', async (fault, families) => {
  const logged = vi.spyOn(console, 'error').mockImplementation(() => {});
  game = await startGame({ at: monday, families });
  const { players, ready, bracketFor } = await enterKnockout(1);
  await ready(players[0]);
  await game.skip(minuteMs);
  const seated = await sitDown(players[0], await seatInCall(players[0]));
  // The disk is full just while the match ends, so that its result can't be written.
  game.setDiskFull(fault === 'a full disk');
  await playOn(game, [seated], [seated]);
  game.setDiskFull(false);
  // Time for the next look at the round, which finds the tie 'calling' with nobody in a match.
  await game.skip(minuteMs);
  expect((await bracketFor(players[0])).state).toBe('cancelled');
  expect(walletOf(players[0].id).cash).toBe(50);
  logged.mockRestore();
});

test('other matches wait: until the draw, and then until the player is out of the bracket', async () => {
  game = await startGame({ at: monday });
  const { players, ready, bracketFor } = await enterKnockout(8);
  const [anna] = players;
  const refusal = () =>
    anna.refused('POST /lobby/pair', { body: { target: { robotId: 1 }, stadium: 'park' } });
  // Before the draw the refusal names the start as its end; once play has begun it has no time to
  // name.
  expect(await refusal()).toEqual({ error: 'knockoutLocked', until: (await bracketFor(anna)).startsAt });
  for (const player of players) await ready(player);
  await game.skip(minuteMs);
  await sitDown(anna, await seatInCall(anna));
  // The break lasts 25 seconds, so steps of one second can't miss it.
  while ((await bracketFor(anna)).state !== 'break') await game.skip(1000);
  expect(await refusal()).toEqual({ error: 'knockoutLocked' });
});

test('a bracket that could not take a result holds nobody: it is called off, and the entry comes back', async () => {
  vi.spyOn(console, 'error').mockImplementation(() => {});
  game = await startGame({ at: monday });
  const {
    players: [anna],
    ready,
    bracketFor,
  } = await enterKnockout(1);
  await ready(anna);
  await game.skip(minuteMs);
  const seated = await sitDown(anna, await seatInCall(anna));
  // Each save deletes the entry rows before writing them anew, so with this trigger taking the
  // result fails.
  sql.run(
    "CREATE TEMP TRIGGER broken BEFORE DELETE ON bracket_entries BEGIN SELECT raise(ABORT, 'broken'); END",
  );
  await playOn(game, [seated], [seated]);
  sql.run('DROP TRIGGER broken');
  await game.skip(2 * minuteMs);
  expect((await bracketFor(anna)).state).toBe('cancelled');
  expect(walletOf(anna.id).cash).toBe(50);
  // Would be refused if the player were still tied to the bracket or to the match.
  await anna.call('POST /boss/challenge');
});

test('a maintenance break at the draw calls it off, and the entry comes back', async () => {
  game = await startGame({ at: monday });
  const {
    players: [anna],
    ready,
  } = await enterKnockout(1);
  await ready(anna);
  // The break is announced but ten minutes off, and that is enough for advance to cancel rather
  // than draw.
  setMaintenance(now() + 10 * minuteMs);
  await game.skip(minuteMs);
  expect(await anna.heard('notice')).toMatchObject({ kind: 'knockoutCancelled' });
  expect(walletOf(anna.id).cash).toBe(50);
});

test('a player who is banned amid a bracket is out, and the others play on', async () => {
  game = await startGame({ at: monday });
  const {
    players: [anna, ben],
    ready,
    bracketFor,
  } = await enterKnockout(2);
  for (const player of [anna, ben]) await ready(player);
  // Comes after both are ready, so the draw seats the player and it is the check at the start of
  // the round that fails.
  setSanction(anna.id, 'banned', now() + dayMs);
  await game.skip(5 * minuteMs);
  const { state, matches } = await bracketFor(ben);
  // The other player doesn't turn up either; the residents still play it to its end.
  expect(state).toBe('paid');
  expect(matches).toContainEqual(expect.objectContaining({ round: 1, endReason: 'walkover' }));
});

test('a bracket that fails is paid back, and stops no other', async () => {
  const logged = vi.spyOn(console, 'error').mockImplementation(() => {});
  const broken: Family = {
    name: 'broken',
    hears: {
      // Fails inside the draw of one bracket, at the count for the first player. The list is
      // declared below, but is filled by the time this runs.
      counted: ({ player, what }) =>
        what === 'cupsPlayed' && player === players[0].id && JSON.parse('broken'),
    },
  };
  game = await startGame({ at: monday, families: [broken] });
  const ids: string[] = [];
  const players: TestPlayer[] = [];
  // Levels far enough apart for two tiers, and so for two brackets that are due together.
  for (const level of [20, 90]) {
    const player = await game.player({ level, cash: 50 });
    ids.push((await player.call('POST /knockout/join')).bracket.id);
    players.push(player);
  }
  await game.skip(14 * minuteMs + 1000);
  for (const [index, bracketId] of ids.entries())
    await players[index].call('POST /knockout/ready', { body: { bracketId } });
  await game.skip(minuteMs);
  // The first entry came back, while the second stays held because its bracket is being played.
  expect(players.map(({ id }) => walletOf(id).cash)).toEqual([50, 0]);
  expect((await players[1].call('GET /knockout')).active).toMatchObject({ id: ids[1], state: 'playing' });
  expect(logged).toHaveBeenCalledOnce();
});

test('a search that began while the clock was wrong is paid back when it is right again', async () => {
  game = await startGame({ at: monday });
  const anna = await game.player({ level: 20, cash: 50 });
  await anna.call('POST /knockout/join');
  // With the clock a day back, the start of the saved search lies more than a day ahead.
  await game.restart(-dayMs);
  expect(walletOf(anna.id).cash).toBe(50);
  expect((await anna.call('POST /knockout/join')).bracket.startsAt).toBeLessThan(now() + hourMs);
});

test('three missed check-ins in a day keep a player out for an hour', async () => {
  game = await startGame({ at: monday });
  // Offline, so no call is answered. The money covers three lost entries of 50 and a fourth at the
  // end.
  const anna = await game.player({ level: 20, cash: 200, online: false });
  for (const _ of [1, 2, 3]) {
    await anna.call('POST /knockout/join');
    // Past the draw, where the entry is dropped for not being ready.
    await game.skip(16 * minuteMs);
  }
  expect(await anna.refused('POST /knockout/join')).toMatchObject({ error: 'knockoutCooldown' });
  await game.skip(hourMs);
  await anna.call('POST /knockout/join');
  expect(walletOf(anna.id).cash).toBe(0);
});

const walkOut = async ({ leave, live }: Seated) => {
  leave();
  // Leaving takes effect a little later, so the test waits until the match has ended for that
  // reason.
  await expect.poll(() => live.state.ending?.reason).toBe('quit');
};

test('of eight who play, whoever leaves a match is out without a prize, and the others get theirs once', async () => {
  game = await startGame({ at: monday });
  const { players, ready, bracketFor } = await enterKnockout(8);
  for (const player of players) await ready(player);
  const leavers: TestPlayer[] = [];
  let stillIn = players;
  for (const round of [1, 2, 3]) {
    // The next time is the start before the first round and the end of the break before the
    // others.
    await game.skip((await bracketFor(stillIn[0])).nextAt! - now());
    const seats = await Promise.all(
      stillIn.map(async player => ({ player, ...(await sitDown(player, await seatInCall(player))) })),
    );
    // Two players of one tie share the same live match, which makes it the key to pair them.
    const ties = [...Map.groupBy(seats, ({ live }) => live).values()];
    const scorers = ties.map(([first]) => first);
    await playOn(game, seats, scorers, 2);
    if (round < 3) {
      // The player is in the lead.
      await walkOut(scorers[0]);
      leavers.push(scorers[0].player);
      // The opponent wins by the walk-out and has to be the one who goes on to the next round.
      scorers[0] = ties[0][1];
    }
    await playOn(game, seats, scorers);
    stillIn = scorers.map(({ player }) => player);
  }
  // Anything paid or given back a second time on starting again would show in the sums below.
  await game.restart();

  const outcomeOf = async (player: TestPlayer) => {
    const { myState, myPlace } = await bracketFor(player);
    const cash = (await prizesOf(player)).map(({ attachments }) => attachments.cash);
    return [myPlace, myState, cash, trophiesOf(player.id).length];
  };
  expect(await Promise.all(leavers.map(outcomeOf))).toEqual(Array(2).fill([null, 'walkover', [], 0]));
  const stayers = players.filter(player => !leavers.includes(player));
  // Of the four who lose in round one and the two in round two, one each walked out. That leaves
  // three fifth places and one third, besides the two finalists.
  expect((await Promise.all(stayers.map(outcomeOf))).sort()).toEqual([
    [1, 'in', [120], 1],
    [2, 'out', [50], 1],
    [3, 'out', [15], 1],
    ...Array(3).fill([5, 'out', [], 0]),
  ]);
  // The prizes still lie in the inboxes, so the wallets are empty, and no entry is left on hold.
  expect([players.map(({ id }) => walletOf(id).cash), openHolds('knockout')]).toEqual([Array(8).fill(0), []]);
});

test('when the only player leaves, they may follow how the residents play it out, and are free to play on', async () => {
  game = await startGame({ at: monday });
  const {
    players: [anna],
    ready,
    bracketFor,
  } = await enterKnockout(1);
  await ready(anna);
  await game.skip(minuteMs);
  const seated = await sitDown(anna, await seatInCall(anna));
  await playOn(game, [seated], [seated], 1);
  await walkOut(seated);
  // The entry is spent once the draw has been made.
  expect(await anna.call('POST /knockout/leave')).toMatchObject({ refundedCash: 0 });
  const followed = async () => (await anna.me()).knockout?.active?.id;
  expect(await followed()).toBeDefined();
  await anna.call('POST /boss/challenge');
  // Residents' rounds take no time, so two breaks of 25 seconds are all that stands before the
  // prizes.
  await game.skip(2 * minuteMs);
  expect(await followed()).toBeUndefined();
  const { state, championName, matches } = await bracketFor(anna);
  expect([state, typeof championName]).toEqual(['paid', 'string']);
  // The tie that was quit is the one with a reason; the residents' own ties count as played out.
  expect(matches.filter(({ endReason }) => endReason)).toMatchObject([{ round: 1, endReason: 'quit' }]);
  expect([await prizesOf(anna), walletOf(anna.id).cash, openHolds('knockout')]).toEqual([[], 0, []]);
});
