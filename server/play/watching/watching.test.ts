/*
 * Plays whole matches on a test server and checks what a watcher is told live, what comes back as
 * a replay, and who is turned away. Each test gets a new game from beforeEach, so nothing carries
 * over between tests. Players are seated with seatAll, playOn decides the kicks, and the watcher's
 * room is read one message at a time through heard. Restarts and clock skips then show what
 * outlives the running server. One test works on a rehearsal table instead, without rooms.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { dayMs, minuteMs } from '../../../src/rules/calendar.ts';
import { kicksIn, type WatchInputs, type WatchMessages } from '../../../src/rules/match/watch.ts';
import { now } from '../../frame/clock.ts';
import { sql } from '../../frame/database.ts';
import { block } from '../../players/blocks.ts';
import { count } from '../../players/counts.ts';
import { presenceOf } from '../../players/online.ts';
import { startGame, type TestGame } from '../../testing/game.ts';
import { playOn, seatAll } from '../../testing/matches.ts';
import type { TestPlayer } from '../../testing/player.ts';
import { keepRecording, recordingOf } from '../history.ts';
import type { MatchReport } from '../mode.ts';
import { contestant, goalSwipe, rehearse, setupOf } from '../shootout/rehearsal.ts';
import { watchOpeningOf } from '../shootout/views.ts';
import { makeResidentMatches } from './resident-matches.ts';
import { tv } from './tv.ts';

let game: TestGame;

beforeEach(async () => {
  game = await startGame({ at: Date.UTC(2027, 0, 4) });
});
afterEach(() => game.close());

const players = (count: number) =>
  Promise.all(Array.from({ length: count }, () => game.player({ gold: 500 })));
/**
 * The watcher names a player, not a match, so either contestant leads to the same stand.
 */
const watch = (watcher: TestPlayer, player: string) =>
  watcher.join<WatchMessages, WatchInputs>('watch', { player });
const replayOf = (player: TestPlayer, id: string) => player.call('GET /tv/replay/:id', { params: { id } });

test('who joins in the middle gets the score so far and the rest as it is decided, and the replay says the same', async () => {
  const [anna, ben, carl] = await players(3);
  const seats = await seatAll(game, [anna, ben]);
  // Two kicks are decided before carl comes, and only seats[0] scores. That is why the welcome
  // below names kick 3 and a score of 1.
  await playOn(game, seats, [seats[0]], 2);
  const stand = await watch(carl, ben.id);
  const welcome = await stand.heard('watchWelcome');
  expect(welcome).toMatchObject({ kick: 3, count: 1, score: { [seats[0].welcome.you]: 1 } });
  expect(await seats[0].heard('watchers')).toEqual({ count: 1 });
  // A contestant who drops and comes back has to be told the number of watchers again, although it
  // is still 1.
  for (const is of ['dropped', 'back'] as const) seats[0].live.put({ is, slot: seats[0].slot });
  expect(await seats[0].heard('watchers')).toEqual({ count: 1 });
  expect(presenceOf(carl.id)).toEqual({ state: 'busy', mode: 'watch' });

  await playOn(game, seats, [seats[0]]);
  const [third, over] = [await stand.heard('watchKick'), await stand.heard('watchOver')];
  expect(over).toMatchObject({ why: 'normal', winner: seats[0].welcome.you });
  // After the restart the replay can only come from what was stored, not from the match in memory.
  await game.restart();
  const replay = await replayOf(carl, welcome.matchId);
  // Index 2 is the third kick, the first one that carl saw live. The JSON round trip drops
  // undefined fields and turns -0 into 0, so the live message is compared in the form it has once
  // written as JSON.
  expect(kicksIn(replay.events)[2]).toEqual(JSON.parse(JSON.stringify(third)));
  expect(replay).toMatchObject({ over, views: 1, isPrivate: false });
});

test('of a ball in the air the stand knows nothing, whenever it was joined', () => {
  const table = rehearse(setupOf([contestant('home:0'), contestant('away:0')])).begin();
  // Read anew at each call: the kinds of events told so far, and what somebody joining at this
  // moment would be given.
  const known = () => ({ told: table.said.events.map(({ t }) => t), opening: watchOpeningOf(table.match) });
  const before = known();
  table.send('home:0', 'shotInput', goalSwipe);
  table.waitFor('shotSent');
  // The shot is already sent but not yet shown. Neither the events nor the opening may differ, or
  // a watcher could learn the result early.
  expect(known()).toEqual(before);
  table.waitFor('show');
  expect(known().told).toEqual(['round', 'kick', 'celebration']);
});

test('watchers of either player share a stand, and each has three faces in ten seconds', async () => {
  const [anna, ben, carl, dora] = await players(4);
  const seats = await seatAll(game, [anna, ben]);
  const [loud, quiet] = [await watch(carl, anna.id), await watch(dora, ben.id)];
  // Four faces are sent at once. The first three are acknowledged with 2, 1 and 0 left, and the
  // fourth gets watchSlow.
  for (const id of [0, 1, 2, 3]) loud.send('emoji', { id });
  for (const remaining of [2, 1, 0]) expect(await loud.heard('watchEmojiAck')).toMatchObject({ remaining });
  // The wait runs from the faces just sent, so nearly all of the ten seconds must be left.
  expect((await loud.heard('watchSlow')).againInMs).toBeGreaterThan(8000);
  expect(await quiet.heard('watchEmoji')).toMatchObject({ id: 0 });
  expect(await seats[1].heard('watcherFace')).toMatchObject({ id: 0 });
  loud.send('leave', {});
  // Leaving takes a moment on the server, and a player who is still busy may not join a stand.
  await expect.poll(() => presenceOf(carl.id).state).not.toBe('busy');
  const again = await watch(carl, anna.id);
  // The limit belongs to the player and not to the connection, so joining again doesn't bring new
  // faces.
  again.send('emoji', { id: 0 });
  await again.heard('watchSlow');
});

test('a match on TV names the places that its players had when it began', async () => {
  const [anna, ben, carl] = await players(3);
  count(anna.id, 'medals:top', 10_000);
  await seatAll(game, [anna, ben]);
  const ranks = async () => {
    // Other matches can be on the air too. The one without a kick is the one just begun.
    const { home, away } = (await carl.call('GET /tv')).live.find(({ kicks }) => kicks === 0)!;
    return [home.rank, away.rank];
  };
  // Either player may be home. Sorting puts undefined last, so the expected pair is the same both
  // ways.
  expect((await ranks()).toSorted()).toEqual([1, undefined]);
  const before = await ranks();
  // Ben now passes anna, which would change both places if they were looked up at each call.
  count(ben.id, 'medals:top', 20_000);
  expect(await ranks()).toEqual(before);
});

test('a stand has fifty places', { timeout: 60_000 }, async () => {
  // Two contestants, one latecomer and a crowd of exactly 50 make 53.
  const [anna, ben, late, ...crowd] = await players(53);
  await seatAll(game, [anna, ben]);
  await Promise.all(crowd.map(watcher => watch(watcher, anna.id)));
  await expect(watch(late, ben.id)).rejects.toThrow('watchFull');
  expect((await late.call('GET /tv')).live[0].watchers).toBe(50);
});

test('a match against a resident is watched and shown again like any other', async () => {
  const [anna, ben] = await players(2);
  // With a single player to seat, the other side is taken by a resident.
  const [seat] = await seatAll(game, [anna]);
  const stand = await watch(ben, anna.id);
  const { seats, matchId } = await stand.heard('watchWelcome');
  expect(Object.values(seats).map(({ name }) => name)).toContain(seat.seat.opponent.name);
  expect((await ben.call('GET /tv')).live.map(({ id }) => id)).toContain(matchId);
  await playOn(game, [seat], [seat]);
  expect(await stand.heard('watchOver')).toMatchObject({ why: 'normal' });
  expect(await replayOf(ben, matchId)).toMatchObject({ isPrivate: false });
});

/** A match between two, and a way to play alone as often as one likes. */
const playedBy = async (two: TestPlayer[]) => {
  const seats = await seatAll(game, two);
  await playOn(game, seats, [seats[0]]);
  const { matchId } = seats[0].welcome;
  const recording = recordingOf(matchId)!;
  const practise = ({ id: player }: TestPlayer, times: number) => {
    for (let time = 0; time < times; time++) {
      // The clock and the loop index keep the ids apart, as long as the clock moves between two
      // calls for the same player.
      const id = `${player}-${now()}-${time}`;
      const report = { id, mode: 'legend', ending: { winner: 'home' }, players: [{ player, side: 'home' }] };
      keepRecording(id, recording);
      // Reports the end of a match straight to TV, with one real player and the recording of the
      // match above, so hundreds of matches need no play.
      tv.hears!.matchEnded!({ ...report, recording } as MatchReport);
    }
  };
  return { matchId, practise };
};

test('of each player’s matches the last 200 are shown again, and no list offers one that is gone', async () => {
  const [anna, ben, carl] = await players(3);
  const { matchId, practise } = await playedBy([anna, ben]);
  const offered = async (player: TestPlayer, channel: string) =>
    (await player.call('GET /tv', { query: { channel } })).replays.some(({ id }) => id === matchId);

  // Moves the clock on so that the practice matches are later than the shared one.
  await game.skip(1);
  practise(anna, 250);
  practise(ben, 10);
  // Anna's 250 later matches have pushed it off her list, but it is only one of ben's 11, and that
  // keeps the recording.
  expect([await offered(ben, 'mine'), await offered(carl, 'featured')]).toEqual([true, true]);
  expect(await replayOf(ben, matchId)).toMatchObject({ mySide: expect.any(String) });
  // Ben now has 1 + 10 + 190 = 201 matches, so the shared one is the oldest and goes. What stays
  // is 200 for each of the two.
  practise(ben, 190);
  expect(await offered(carl, 'featured')).toBe(false);
  expect(sql.one('SELECT count(*) AS kept FROM recordings')).toEqual({ kept: 400 });
});

test('whoever has 200 matches from a clock that was ahead can play on, and those go after a week', async () => {
  const [anna, ben] = await players(2);
  const { practise } = await playedBy([anna, ben]);
  practise(anna, 200);
  // The clock goes back 30 days, so anna's 200 recordings now lie in the future and would count as
  // newer than anything she plays.
  await game.restart(-30 * dayMs);
  await game.skip(1);
  const { matchId } = await playedBy([anna, ben]);
  const { replays } = await anna.call('GET /tv', { query: { channel: 'mine' } });
  expect(replays[0].id).toBe(matchId);
  expect(replays.filter(({ at }) => at! > now())).toEqual([]);
  // The clock is still about 22 days short of the dates on the early recordings, yet they have to
  // be gone as well.
  await game.skip(8 * dayMs);
  expect(sql.one('SELECT count(*) AS kept FROM recordings')).toEqual({ kept: 0 });
});

test('not everybody may watch, and a match against the Coach is its player’s alone', async () => {
  const [anna, ben, carl, emil] = await players(4);
  const dora = await game.player({ coachLocked: true });
  await seatAll(game, [anna, ben]);
  const [alone] = await seatAll(game, [dora], { mode: 'coach' });
  block(ben.id, emil.id);
  // Each row is watcher, player and refusal. Emil is refused at anna's match because her opponent
  // ben has blocked him.
  const refused = [
    [carl, emil, 'watchNotPlaying'],
    [carl, dora, 'watchNotWatchable'],
    [anna, ben, 'watchSelf'],
    [dora, anna, 'watchBusy'],
    [emil, anna, 'watchBlocked'],
  ] as const;
  for (const [watcher, player, why] of refused) await expect(watch(watcher, player.id)).rejects.toThrow(why);
  const onAir = async (watcher: TestPlayer) => (await watcher.call('GET /tv')).liveTotal;
  // Compared as a difference, since other matches may be on the air for both of them.
  expect((await onAir(carl)) - (await onAir(emil))).toBe(1);

  await playOn(game, [alone], [alone]);
  const { matchId } = alone.welcome;
  expect(await replayOf(dora, matchId)).toMatchObject({ isPrivate: true, mySide: alone.welcome.you });
  await expect(replayOf(carl, matchId)).rejects.toThrow('replayNotFound');
  expect((await carl.call('GET /tv')).replays.map(({ id }) => id)).not.toContain(matchId);
});

test('whoever blocks a player, or is blocked by one, sees no more of their match', async () => {
  const [anna, ben, carl, dora, emil] = await players(5);
  await seatAll(game, [anna, ben]);
  const stands = await Promise.all([carl, dora, emil].map(watcher => watch(watcher, anna.id)));
  const closed = stands.map(({ room }) => {
    const left = vi.fn();
    room.onLeave(left);
    return left;
  });
  await ben.call('POST /friends/block', { body: { player: carl.id } });
  await dora.call('POST /friends/block', { body: { player: anna.id } });
  // The block works in both directions: ben blocks carl, and dora blocks anna. Emil's room must
  // stay open.
  await expect.poll(() => closed.map(({ mock }) => mock.calls.length)).toEqual([1, 1, 0]);
  const modes = () => [carl, dora, emil].map(({ id }) => presenceOf(id).mode);
  await expect.poll(modes).toEqual([undefined, undefined, 'watch']);
});

test('while TV’s own matches are being made, the server answers others', async () => {
  const [ben] = await players(1);
  let made = false;
  const making = makeResidentMatches().then(() => (made = true));
  await ben.me();
  // Fails if making the matches holds the event loop until it is done, because ben's call would
  // then be answered too late.
  expect(made).toBe(false);
  await making;
});

test('a new server has a match on the air and twelve behind it, and gives none away before its end', async () => {
  const [anna] = await players(1);
  const { live, replays } = await anna.call('GET /tv');
  expect([live.length, replays.length]).toEqual([1, 12]);
  await expect(replayOf(anna, live[0].id)).rejects.toThrow('replayNotFound');
  const stand = await watch(anna, live[0].watchPlayer!);
  // Nine minutes are enough for the match on the air to reach its end.
  await game.skip(9 * minuteMs);
  const over = await stand.heard('watchOver');
  await game.restart();
  expect((await replayOf(anna, live[0].id)).over).toEqual(over);
});
