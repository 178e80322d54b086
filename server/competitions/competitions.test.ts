/*
 * Plays the competitions from end to end on a test game whose clock can be moved: cup, leagues,
 * boards, bets, bosses, Legend Matches and the Champions Tournament. Each test starts a game at a
 * chosen moment, creates players, lets them play or call routes, and moves time on with `skip` or
 * `restart` to get past the end of a day or week. Some write rows straight into the database to
 * reach a state that would take many matches. Results are read from pages, mails and wallets.
 * `game` is shared and closed after each test, so a test has to set it before anything else.
 */
import { afterEach, expect, test, vi } from 'vitest';
import { dayMs, hourMs, week, weekMs } from '../../src/rules/calendar.ts';
import { cupWindow } from '../../src/rules/match/stadiums.ts';
import { now, setClock } from '../frame/clock.ts';
import { sql } from '../frame/database.ts';
import { recordOf } from '../play/records.ts';
import { count } from '../players/counts.ts';
import { balanceOf, pay, walletOf } from '../players/ledger.ts';
import { grant } from '../rewards/grant.ts';
import { trophiesOf } from '../rewards/trophies.ts';
import { startGame, type TestGame } from '../testing/game.ts';
import { endAgainstRobot, playMatch, playOn, resultFor, search, seatAll } from '../testing/matches.ts';
import type { TestPlayer } from '../testing/player.ts';
import { bosses } from './bosses.ts';
import { pointsAfter } from './cup-standings.ts';
import { groupOf, noteLeagueMatch, zoneAt } from './league-groups.ts';

/**
 * Nine in the morning, UTC. Tests add whole days to reach a weekday: plus 4 is Friday, when bets
 * on the champion are open, and plus 5 is Saturday, when the cup and the final are played.
 */
const monday = Date.UTC(2027, 0, 4, 9);
let game: TestGame;
afterEach(() => game.close());

/**
 * An inbox item has the kind of its mail as `title`, so counting by kind tells whether something
 * was paid, and how often.
 */
const mailsOf = async (player: TestPlayer, kind: string) =>
  (await player.call('GET /inbox')).items.filter(({ title }) => title === kind);

/** As the card of the player's last match has it. */
const rankOnTv = async (player: TestPlayer) => {
  const [card] = (await player.call('GET /tv', { query: { channel: 'mine' } })).replays;
  // `mySide` is the index of the player's own side on the card, and `rank` the place that was
  // noted for that side.
  return card[card.mySide!].rank;
};

test('on a new server no board is empty, and each says the same to whoever looks', async () => {
  // On a Saturday the cup is open and the finalists are known, so neither of those lists has an
  // excuse to be empty.
  game = await startGame({ at: monday + 5 * dayMs });
  // The player's own row is taken out of the league group, because it differs from one player to
  // the next. Everything else has to be equal.
  const looks = async (player: TestPlayer) => [
    (await player.call('GET /boards', { query: { type: 'top', period: 'week', friends: false } })).rows,
    (
      await player.call('GET /boards/:board', {
        params: { board: 'wincoin_season' },
        query: { scope: 'all' },
      })
    ).rows,
    (await player.call('GET /boards/hall_of_fame')).rows,
    (await player.call('GET /cup/board')).rows,
    (await player.call('GET /champions')).finalists,
    (await player.call('GET /bet/rank')).rows,
    (await player.call('GET /league')).group.rows.filter(({ me }) => !me),
    (await player.call('GET /news')).items,
  ];
  const seen = await looks(await game.player());
  expect(seen.map(({ length }) => length > 0)).not.toContain(false);
  const another = await game.player();
  // The clock hasn't been moved between the two looks. What residents have scored depends on the
  // time, so a skip here could change the lists.
  expect(await looks(another)).toEqual(seen);
  // The page lists events apart from cups and matches.
  const news = (await another.call('GET /news')).items;
  expect(news.filter(({ kind }) => kind === 'event').map(({ textKey }) => textKey)).toEqual(['news.cupOpen']);
  // The running season's race, and the podiums before it.
  const { pastSeasons, rows } = await another.call('GET /boards/hall_of_fame');
  // The first entry is the running season with 40 rows. The other three are finished seasons with
  // three places each.
  expect(pastSeasons.map(({ top }) => top.length)).toEqual([40, 3, 3, 3]);
  // Whoever the news call a winner has the cup on their card, and for a week beside their name.
  const story = (key: string) => news.find(({ textKey }) => textKey === key)!;
  // These stories are about residents, as no player has played yet. What the news say of them has
  // to agree with the hall of fame and with their profile.
  const winner = story('news.game.leagueWinner').player!;
  expect(rows.find(({ player }) => player.id === winner.id)?.heldCup).toBe('arena');
  const cardOf = (id: string | null) => another.call('GET /profile/:id', { params: { id: id! } });
  for (const [player, kind] of [
    [winner, 'arena'],
    [story('news.knockoutChampion').player!, 'knockout'],
    [pastSeasons[1].top[0].player, 'season'],
  ] as const) {
    const { trophies } = await cardOf(player.id);
    expect(trophies.list).toContainEqual(expect.objectContaining({ kind, place: 1 }));
  }
  const { player, params } = story('news.game.topArenaStreak');
  // The streak in the story is checked against the best one on the card, so the two can't be made
  // up independently.
  expect((await cardOf(player!.id)).streaks?.top.best).toBe(params.wins);
});

test('the news tell of the new picks each Monday, of the new pass on the first of a month, and of the fifth win in a row in Top Arena', async () => {
  // The first of February 2027 is a Monday, so new picks and a new pass fall on the same midnight.
  // The game starts an hour before it, when the latest picks are still those of 25 January.
  game = await startGame({ at: Date.UTC(2027, 1, 1) - hourMs });
  const [anna, ben] = [
    await game.player({ level: 40, gold: 2000 }),
    await game.player({ level: 40, gold: 2000 }),
  ];
  // Residents make news too, so stories about anyone but Anna are dropped. Stories without a
  // player are kept.
  const told = async (...kinds: string[]) =>
    (await anna.call('GET /news')).items
      .filter(({ kind, player }) => kinds.includes(kind) && (!player || player.id === anna.id))
      .map(({ textKey, at }) => `${textKey} ${new Date(at).toISOString().slice(0, 10)}`);
  expect(await told('update')).toEqual(['news.picks 2027-01-25']);
  await game.skip(hourMs);
  expect((await told('update')).sort()).toEqual(['news.passOpen 2027-02-01', 'news.picks 2027-02-01']);

  // With three wins in the table, the next match is the fourth in a row and still no news. The one
  // after it is the fifth.
  sql.run("INSERT INTO streaks VALUES (?, 'top', 3)", anna.id);
  await playMatch(game, [anna, ben], { stadium: 'top' });
  expect(await told('cup')).toEqual([]);
  await playMatch(game, [anna, ben], { stadium: 'top' });
  expect(await told('cup')).toEqual(['news.game.topArenaStreak 2027-02-01']);
});

test('the first among three friends wins gold', async () => {
  game = await startGame({ at: monday });
  const friends = [await game.player(), await game.player(), await game.player()];
  const [anna, bo, cleo] = friends;
  await game.skip(1000);
  // A friendship needs the wish of both sides, so each of the three gets a row towards each of the
  // others, six in all.
  for (const one of friends)
    for (const other of friends)
      if (one !== other) sql.run('INSERT INTO friend_wishes VALUES (?, ?, ?)', one.id, other.id, now());
  const goldFrom = async (player: TestPlayer) =>
    (await mailsOf(player, 'boards.friendsFirst')).map(({ attachments }) => attachments.gold);
  // The first player in the list wins. Anna ends with two wins, Cleo with one and Bo with none.
  await playMatch(game, [anna, bo]);
  await playMatch(game, [cleo, bo]);
  await playMatch(game, [anna, bo]);
  const board = { params: { board: 'wincoin_week' }, query: { scope: 'friends' } } as const;
  const { rows } = await bo.call('GET /boards/:board', board);
  expect(rows.map(({ player }) => player.id)).toEqual([anna.id, cleo.id]); // Bo has won nothing.
  // The prize comes when the week is over. Only the first among the friends gets it, so Cleo's
  // list is empty although she is on the board.
  await game.skip(weekMs);
  expect([await goldFrom(anna), await goldFrom(cleo)]).toEqual([[100], []]);
});

test('a second place on the Win Coin board brings the fame that the hall names for it, but no cup', async () => {
  game = await startGame({ at: monday });
  const two = [await game.player(), await game.player()];
  // The counter is set directly, to 90000 and 89999. That puts the two in first and second place
  // with a gap of one, and no matches have to be played.
  for (const [index, { id }] of two.entries()) count(id, 'openGold', 90_000 - index);
  await game.skip(weekMs);
  const { rows, weights } = await two[0].call('GET /boards/hall_of_fame');
  const fame = two.map(({ id }) => rows.find(({ player }) => player.id === id)?.points);
  // The fame has to match the weights that the page itself names for the first two places. The
  // second place gets its share of fame, but the trophy goes to the first alone.
  expect(fame).toEqual(weights.wincoin.slice(0, 2));
  expect(two.map(({ id }) => trophiesOf(id).length)).toEqual([1, 0]);
});

test('a rival has the same league and medals in the table, on their card and in their team', async () => {
  game = await startGame({ at: monday + 4 * dayMs });
  const anna = await game.player({ level: 26 });
  // Twelve rows of the group are compared in three places: the league table, the profile and the
  // team's member list. All have to show the same medals for the week.
  for (const { player, points } of (await anna.call('GET /league')).group.rows.slice(0, 12)) {
    const { league, team } = await anna.call('GET /profile/:id', { params: { id: player.id! } });
    expect(league).toMatchObject({ step: 4, medals: points });
    // Not everyone in the group is in a team, so the third comparison is left out for those who
    // aren't.
    if (!team) continue;
    const { members } = await anna.call('GET /team/:id', { params: { id: team.id } });
    expect(members.find(one => one.player.id === player.id)!.trophiesWeek).toBe(points);
  }
  const query = { type: 'top', period: 'week', friends: false } as const;
  // The best of the Top Arena board stand in league step 7, and the value on the board has to be
  // the medals on their card.
  for (const { player, value } of (await anna.call('GET /boards', { query })).rows.slice(0, 3)) {
    const { league } = await anna.call('GET /profile/:id', { params: { id: player.id! } });
    expect(league).toMatchObject({ step: 7, medals: value });
  }
});

test('weeks with the server off pay leagues, boards and the season once, and move the best up', async () => {
  game = await startGame({ at: monday });
  const [anna, idle] = [await game.player({ level: 12 }), await game.player({ level: 12 })];
  await game.skip(1000);
  const period = week.at(now());
  // Ten notes of 30 points each put Anna first in her group of league 2. The other player gets a
  // single note of 3, which is too little for a prize or for moving up.
  for (let match = 0; match < 10; match++)
    noteLeagueMatch(anna.id, period, groupOf(anna.id, 2, period), 30, 2);
  noteLeagueMatch(idle.id, period, groupOf(idle.id, 2, period), 3, 1);
  count(anna.id, 'medals:top', 5000);
  // Three weeks off cover the end of the week and of the season. The restart after 0 ms and the
  // one after half a week must add nothing, which is why each list of mails below has exactly one
  // entry.
  for (const offForMs of [3 * weekMs, 0, weekMs / 2]) {
    await game.restart(offForMs);
    await game.skip(1000);
  }
  expect(await mailsOf(anna, 'fanLeague.prize')).toMatchObject([
    { params: { league: 'league_2', place: 1, week: period.key }, attachments: { cash: 300 } },
  ]);
  expect(await mailsOf(anna, 'boards.prize')).toMatchObject([{ attachments: { cash: 200 } }]);
  // The season's prize is a mail of its own, on top of those for the league and the board.
  expect(await mailsOf(anna, 'league.seasonMail')).toMatchObject([{ attachments: { cash: 600 } }]);
  expect(await mailsOf(idle, 'fanLeague.prize')).toEqual([]);
  // Anna has moved up one step from 2 to 3 and no further, although several weeks have passed. The
  // idle player stays where they were.
  expect([(await anna.me()).league?.step, (await idle.me()).league?.step]).toEqual([3, 2]);
  // The edges of the zones in league 5: place 3 still moves up, 4 and 17 stay, and 18 is the first
  // to move down.
  expect([3, 4, 17, 18].map(place => zoneAt(5, place))).toEqual(['up', undefined, undefined, 'down']);
});

test('who outgrows their league in mid-week takes their medals into the new one, and each screen names it', async () => {
  game = await startGame({ at: monday });
  const anna = await game.player({ level: 10 });
  const period = week.at(now());
  // Anna gets 3 points in league 1 first. The experience then lifts her over its level limit while
  // the week is still running.
  noteLeagueMatch(anna.id, period, groupOf(anna.id, 1, period), 3, 1);
  grant(anna.id, { xp: 1000 }, 'trial');
  const { league, me } = await anna.call('GET /league');
  // The new league comes with its own stadium and stat cap, but the 3 points have moved along with
  // her.
  expect([league, me]).toMatchObject([{ id: 'league_2', stadium: 'pro', statCap: 52 }, { points: 3 }]);
  const { stadiums } = await anna.call('GET /ladder');
  // The ladder is a separate call, so it is checked to mark the same league as hers.
  expect(stadiums.flatMap(({ leagues }) => leagues).find(({ mine }) => mine)?.id).toBe('league_2');
});

test('the cup opens on Saturday, takes a ticket a match, and pays once whoever has played to an end', async () => {
  game = await startGame({ at: monday + 4 * dayMs });
  const [anna, bo] = [await game.player({ level: 5, gold: 50 }), await game.player({ level: 5, gold: 50 })];
  // It is still Friday here. The same call succeeds one day later.
  expect(await anna.refused('POST /cup/join')).toMatchObject({ error: 'notRunning' });
  await game.skip(dayMs);
  // Anna joins twice on purpose. The second call must not fail, nor give her a fresh start.
  for (const player of [anna, bo, anna]) await player.call('POST /cup/join');
  expect((await bo.call('GET /cup/board')).me).toMatchObject({ place: 0, points: 100 });
  // Everyone starts with 100 points. After this match Anna has 100 + 20 = 120 and Bo 100 - 10 =
  // 90, and Anna has 14 tickets left.
  const results = await playMatch(game, [anna, bo], { stadium: 'cup', mode: 'cup' });
  expect(results).toMatchObject([{ cupPoints: 20, cupTicketsLeft: 14, xp: 100 }, { cupPoints: -10 }]);
  // A defeat with only 5 points left ends at 0 and not below it.
  expect(pointsAfter(5, false, false)).toBe(0);

  const cy = await game.player({ level: 5, gold: 50 });
  await cy.call('POST /cup/join');
  const [seated] = await seatAll(game, [cy], { stadium: 'cup', mode: 'cup' });
  await playOn(game, [seated], [], 1);
  // Cy walks out in the middle of the match. This costs 5 points and counts as a loss, but he gets
  // no place, since he hasn't played a match to its end.
  seated.leave();
  // Leaving is only noticed some time after the call, so the page is asked again until it shows
  // the loss.
  await vi.waitFor(async () =>
    expect((await cy.call('GET /cup')).me).toMatchObject({ points: 95, losses: 1, place: null }),
  );

  await game.skip(dayMs);
  // The restart comes after the cup's end and gives the server a second chance to pay. Anna and Bo
  // still have two mails each, and Cy has none.
  await game.restart();
  await game.skip(1000);
  const mails = [anna, bo, cy].map(async player => [
    ...(await mailsOf(player, 'cup.prize')),
    ...(await mailsOf(player, 'cup.treat')),
  ]);
  expect((await Promise.all(mails)).map(({ length }) => length)).toEqual([2, 2, 0]);
});

test('a match that outlasts the cup says why it brings no points', async () => {
  game = await startGame({ at: monday + 5 * dayMs });
  const two = [await game.player({ level: 5, gold: 50 }), await game.player({ level: 5, gold: 50 })];
  for (const player of two) await player.call('POST /cup/join');
  const seats = await seatAll(game, two, { stadium: 'cup', mode: 'cup' });
  // The clock jumps to the cup's end while both are already seated, so the match starts inside the
  // cup and finishes outside it.
  setClock(cupWindow(now()).until);
  await playOn(game, seats, [seats[1]]);
  const results = await Promise.all(seats.map(resultFor));
  // Both sides get the reason in place of points, the winner as well as the loser.
  expect(results.map(({ noCupPoints, cupPoints }) => [noCupPoints, cupPoints])).toEqual([
    ['over', undefined],
    ['over', undefined],
  ]);
});

test('the Christmas Cup is played at Christmas, and a cup on the first of January begins the year', async () => {
  // The 20th of December 2027 is a Monday. The Saturday of that week is the 25th, and the next
  // Saturday is the first of January 2028, which is why the two names follow each other.
  game = await startGame({ at: Date.UTC(2027, 11, 20) });
  const { name, next } = await (await game.player()).call('GET /cup');
  expect([name, next.name]).toEqual(['Christmas Cup', 'New Year Kickoff']);
});

test('a cup that ends twice, because the clock was ahead, pays again only for a better place or one joined anew', async () => {
  game = await startGame({ at: monday + 5 * dayMs });
  const two: [TestPlayer, TestPlayer] = [
    await game.player({ level: 5, gold: 500 }),
    await game.player({ level: 5, gold: 500 }),
  ];
  // Joins, plays one match and then overwrites the points, so that the places are certain. Entries
  // that are already paid are left as they are, because they belong to an earlier end of the cup.
  const playCup = async (points: number[]) => {
    for (const player of two) await player.call('POST /cup/join');
    await playMatch(game, two, { stadium: 'cup', mode: 'cup' });
    for (const [index, { id }] of two.entries())
      sql.run('UPDATE cup_entries SET points = ? WHERE who = ? AND NOT paid', points[index], id);
  };
  // A negative time turns the clock back, as when a wrong clock is set right. The extra second
  // gives the jobs time to run.
  const clockMoves = async (ms: number) => {
    await game.restart(ms);
    await game.skip(1000);
  };
  // The places are sorted, since only the set of paid places matters here and not the order in the
  // inbox.
  const paid = () =>
    Promise.all(
      two.map(async player => [
        (await mailsOf(player, 'cup.prize')).map(({ params }) => params?.place).sort(),
        (await mailsOf(player, 'cup.treat')).length,
      ]),
    );

  // The cup ends with places 1 and 2, the clock goes back into the same cup, and it ends again
  // with the places swapped. The first player fell from 1 to 2 and gets nothing more. The second
  // rose from 2 to 1 and gets that prize as well. Neither gets a second treat.
  await playCup([2000, 1000]);
  await clockMoves(dayMs);
  await clockMoves(-dayMs);
  await playCup([2000, 3000]);
  await clockMoves(dayMs);
  expect(await paid()).toEqual([
    [[1], 1],
    [[1, 2], 1],
  ]);

  // Now the next Saturday. After this cup is paid, the clock goes back to Thursday, before the cup
  // opens, and then on to Saturday, so both join anew. The same places are paid once more, and
  // each player has three treats in all.
  await clockMoves(6 * dayMs);
  await playCup([2000, 1000]);
  await clockMoves(dayMs);
  await clockMoves(-3 * dayMs);
  await clockMoves(2 * dayMs);
  await playCup([2000, 1000]);
  await clockMoves(dayMs);
  expect(await paid()).toEqual([
    [[1, 1, 1], 3],
    [[1, 2, 2, 2], 3],
  ]);
});

test('points and places on a result are those that its page then shows, for winner and loser', async () => {
  game = await startGame({ at: monday + 5 * dayMs });
  const two = [await game.player({ level: 5, gold: 50 }), await game.player({ level: 5, gold: 50 })];
  for (const player of two) await player.call('POST /cup/join');
  // The second seat wins each time. Both leave their seats at the end, so that they are free for
  // the next match.
  const play = async (mode: 'cup' | 'league', stadium: string) => {
    const seats = await seatAll(game, two, { stadium, mode });
    await playOn(game, seats, [seats[1]]);
    const results = await Promise.all(seats.map(resultFor));
    for (const { leave } of seats) leave();
    return results;
  };
  for (const [index, { cupPoints, cupPlace }] of (await play('cup', 'cup')).entries()) {
    const { me } = await two[index].call('GET /cup');
    // `cupPoints` on a result is the change and not the total, so the 100 points from joining are
    // added before it is compared with the page.
    expect(me).toMatchObject({ points: 100 + cupPoints!, place: cupPlace });
  }
  expect(await rankOnTv(two[0])).toBeUndefined(); // Neither has played in the league this week.
  // The one who is ahead in the group loses, and is passed.
  const period = week.at(now());
  // The first player gets 1 point and the second 0, with a goal difference of 0 for both. The
  // later winner therefore starts behind.
  for (const [index, { id }] of two.entries())
    noteLeagueMatch(id, period, groupOf(id, 1, period), 1 - index, 0);
  const results = await play('league', 'park');
  for (const [index, { groupPlace, result }] of results.entries()) {
    const { me, group } = await two[index].call('GET /league');
    // The place is compared three ways: on the league page, on the result and on the card of the
    // replay.
    expect([me.place, await rankOnTv(two[index])]).toEqual([groupPlace!.after, groupPlace!.after]);
    // Both started at 0, so the sign of the goal difference comes from this match alone and tells
    // who won it.
    const { goalDiff } = group.rows.find(({ me }) => me)!;
    expect(goalDiff > 0 ? 'win' : 'loss').toBe(result);
  }
});

test('from the third win in a row on, a league match in the Top Arena pays more', async () => {
  game = await startGame({ at: monday });
  const [anna, ben] = [
    await game.player({ level: 40, gold: 1000 }),
    await game.player({ level: 40, gold: 1000 }),
  ];
  // Sets the wins in a row that Anna has before the match, so that long streaks needn't be played.
  const hasWon = (wins: number) =>
    sql.run("INSERT OR REPLACE INTO streaks (player, stadium, wins) VALUES (?, 'top', ?)", anna.id, wins);
  // With 1 win before, the match is the second in a row and brings no extra gold. With 2 it is the
  // third and brings 20, and with 7 the eighth and brings 100. The score grows by 3 each time,
  // whatever the streak.
  for (const [before, streakGold, score] of [
    [1, 0, 3],
    [2, 20, 6],
    [7, 100, 9],
  ]) {
    hasWon(before);
    const had = balanceOf(anna.id, 'gold');
    const [won, lost] = await playMatch(game, [anna, ben], { stadium: 'top', league: true });
    expect(won).toMatchObject({
      gold: 360,
      toparena: { change: 3, score, streak: before + 1, streakGold },
    });
    expect(lost.toparena).toBeUndefined();
    // The extra gold comes on top of the 360, so the second match of the three brings 380.
    expect(balanceOf(anna.id, 'gold')).toBe(had + 360 + streakGold);
  }
  const { me } = await anna.call('GET /boards', { query: { type: 'top', period: 'week', friends: false } });
  expect(me).toMatchObject({ value: 9, place: await rankOnTv(anna) });
  // An open match brings no medals, and leaves the board as it is.
  const [open] = await playMatch(game, [anna, ben], { stadium: 'top' });
  // The last streak was 8, so the open match makes it 9: it continues the streak even though it
  // brings no medals.
  expect(open).toMatchObject({ gold: 360, noTrophies: 'notLeague', streak: { after: 9 } });
  expect(open.toparena).toBeUndefined();
});

test('a book and its tickets are settled at the kick-off, and no cash is made', async () => {
  game = await startGame({ at: monday });
  // Created offline, as these players only place bets and never sit down to a match.
  const gambler = () => game.player({ level: 8, cash: 1000, online: false });
  const host = await gambler();
  const [{ id: match, result }] = (await host.call('GET /bet')).matches;
  expect(result).toBeNull();
  // The host puts up 500 cash as the bank, out of which the winning tickets are paid, and may not
  // bet on their own book.
  await host.call('POST /bet/book', { body: { match, odds: [3, 3, 3], pool: 500 } });
  const book = (await host.call('GET /bet')).books.find(({ yours }) => yours)!.id;
  expect(await host.refused('POST /bet/place', { body: { book, option: 0, stake: 10 } })).toMatchObject({
    error: 'self',
  });
  const three = [await gambler(), await gambler(), await gambler()];
  // At odds of 3 a stake of 251 could win 502 on top of itself, which is 2 more than the bank
  // holds.
  expect(await three[0].refused('POST /bet/place', { body: { book, option: 0, stake: 251 } })).toMatchObject({
    error: 'bankFull',
  });
  // One ticket of 100 for each of the three options, so exactly one of them wins whatever the
  // result.
  for (const [option, player] of three.entries())
    await player.call('POST /bet/place', { body: { book, option, stake: 100 } });
  // Three hours later the match is over, and bets on it are refused. The time passes while the
  // server is off, so the book is also settled after a restart.
  await game.restart(3 * hourMs);
  expect(await host.refused('POST /bet/place', { body: { book, option: 0, stake: 10 } })).toMatchObject({
    error: 'closed',
  });
  // The bank of 500 and the stakes of 300 make 800. The winner gets 280 and the host 500, together
  // 780, so less cash comes out than went in.
  expect((await Promise.all(three.map(player => mailsOf(player, 'bet.win')))).flat()).toMatchObject([
    { attachments: { cash: 280 } },
  ]);
  // Collects the finished matches that a player is still shown, together with the books on them.
  const seenBy = async (player: TestPlayer) => {
    const { matches, books } = await player.call('GET /bet');
    const over = matches.filter(({ state }) => state === 'over').map(({ id }) => id);
    return { over, books: books.filter(book => over.includes(book.match)).map(({ id }) => id) };
  };
  // Someone with a ticket still sees the finished match and its book on that day. The host, who
  // has no ticket, doesn't, and a day later neither does the bettor.
  expect(await seenBy(three[0])).toEqual({ over: [match], books: [book] });
  expect(await seenBy(host)).toEqual({ over: [], books: [] });
  await game.skip(dayMs);
  expect(await seenBy(three[0])).toEqual({ over: [], books: [] });
  expect(await mailsOf(host, 'bet.book')).toMatchObject([{ attachments: { cash: 500 } }]);
});

test("the bet ranking names the week's prizes from its first hour on", async () => {
  // Counted from the start of the week and not from Monday morning, so that only one hour has
  // passed and hardly anything has been decided.
  game = await startGame({ at: week.at(monday).startsAt + hourMs });
  const { rows } = await (await game.player()).call('GET /bet/rank');
  const cash = [100, 50, 25].map(amount => [{ kind: 'currency', currency: 'cash', amount }]);
  // Three places have a prize in cash. The fourth has an empty list, which is not the same as
  // having none at all.
  expect(rows.slice(0, 4).map(({ prize }) => prize)).toEqual([...cash, []]);
});

test('bets placed while the clock was ahead are off once it is right', async () => {
  // The clock runs thirty days ahead, so the matches on offer lie in a future that won't be there
  // after the restart.
  game = await startGame({ at: monday + 30 * dayMs });
  const host = await game.player({ level: 8, cash: 1000, online: false });
  const { matches, books } = await host.call('GET /bet');
  await host.call('POST /bet/place', { body: { book: books[0].id, option: 0, stake: 100 } });
  await host.call('POST /bet/book', { body: { match: matches[0].id, odds: [3, 3, 3], pool: 500 } });
  // Turned back, the clock no longer reaches these matches. The stake of 100 and the bank of 500
  // both come back by mail, and the mails still name the two clubs.
  await game.restart(-30 * dayMs);
  const { home, away } = matches[0];
  expect([...(await mailsOf(host, 'bet.refund')), ...(await mailsOf(host, 'bet.pool'))]).toMatchObject([
    { params: { home, away }, attachments: { cash: 100 } },
    { params: { home, away }, attachments: { cash: 500 } },
  ]);
  // Nothing may be left open, or the same bets could be settled a second time.
  expect(await host.call('GET /bet/mine')).toEqual({ open: 0, tickets: [], books: [] });
});

test('one bet a week on the champion, paid when they are crowned', async () => {
  game = await startGame({ at: monday + 4 * dayMs });
  const four = [];
  // One player for each of the four finalists, so exactly one bet must win, whoever is crowned.
  for (const { team } of (await (await game.player()).call('GET /champions')).finalists) {
    const player = await game.player({ gold: 300, online: false });
    // The second bet is a repeat and costs nothing. Each wallet goes from 300 to 200 and not to
    // 100.
    for (const _ of [1, 2])
      await player.call('POST /champions/bet', { body: { team: team.id, amount: 100 } });
    four.push(player);
  }
  // On Saturday the final is running. The finalist still exists, so the refusal is about the time
  // and not about the team.
  await game.skip(dayMs);
  const late = await game.player({ gold: 300 });
  const { team } = (await late.call('GET /champions')).finalists[0];
  expect(await late.refused('POST /champions/bet', { body: { team: team.id, amount: 100 } })).toMatchObject({
    error: 'closed',
  });
  await game.skip(dayMs);
  // The winner has 200 as well, because the 300 are waiting in the mail.
  expect(four.map(({ id }) => walletOf(id).gold)).toEqual([200, 200, 200, 200]);
  expect((await Promise.all(four.map(player => mailsOf(player, 'champions.bet')))).flat()).toMatchObject([
    { attachments: { gold: 300 } },
  ]);
  const views = await Promise.all(four.map(player => player.call('GET /champions')));
  // The page agrees with the mails: three bets pay 0 and one pays 300.
  expect(views.map(({ myBet }) => myBet!.pays).sort()).toEqual([0, 0, 0, 300]);
});

test("the lobby counts down to the same moment as the Champions Tournament's own page, all week", async () => {
  game = await startGame({ at: monday });
  const anna = await game.player();
  // Goes through all seven days, since on Monday the lobby names another phase than the page, yet
  // has to count down to the same moment.
  for (let day = 0; day < 7; day++) {
    const { phaseEndsAt } = await anna.call('GET /champions');
    expect((await anna.me()).champions).toMatchObject({ phaseEndsAt });
    await game.skip(dayMs);
  }
});

test("once the final is over, the week's board has the finalists in the same order as the page", async () => {
  // On Sunday the final is over. Three weeks are looked at, because the pool and the final may by
  // chance give the same order in one of them.
  game = await startGame({ at: monday + 6 * dayMs });
  const anna = await game.player();
  for (let week = 0; week < 3; week++) {
    const { finalists } = await anna.call('GET /champions');
    const { rows } = await anna.call('GET /champions/board/:board', { params: { board: 'round_team' } });
    // The board puts the finalists first in the order of the final, even where a team outside it,
    // or one of their own, had more points in the pool.
    expect(rows.slice(0, 4).map(({ team }) => team)).toEqual(finalists.map(({ team }) => team));
    await game.skip(weekMs);
  }
});

test("the champions' cup is also on the cards of the team's residents", async () => {
  // The skip from Saturday to Sunday passes the end of the final, which is when the honours are
  // given.
  game = await startGame({ at: monday + 5 * dayMs });
  const anna = await game.player();
  await game.skip(dayMs);
  const { id, name } = (await anna.call('GET /champions')).champion!;
  // Anna is in no team, so these members are residents. Each of them has to have the cup with the
  // champion's name on it.
  for (const { player } of (await anna.call('GET /team/:id', { params: { id } })).members) {
    const { trophies } = await anna.call('GET /profile/:id', { params: { id: player.id } });
    expect(trophies.list).toContainEqual(
      expect.objectContaining({ kind: 'champions', place: 1, with: name }),
    );
  }
});

test('a new team and its members are on the boards of the Champions Tournament before they win', async () => {
  // Tuesday, a day of the pool. Points could be scored already, but neither of the two plays.
  game = await startGame({ at: monday + dayMs });
  const [anna, bo] = [await game.player({ level: 7, gold: 800 }), await game.player({ level: 7, gold: 30 })];
  const crest = { shape: 'hex' as const, colours: [0, 1] };
  const body = { name: 'Early Birds', door: 'open' as const, club: 'fox', crest, minLevel: 1, minLeague: 1 };
  const { team } = await anna.call('POST /team/create', { body });
  await bo.call('POST /team/join', { body: { team: team.id } });
  const rowsOf = async (board: string) =>
    (await bo.call('GET /champions/board/:board', { params: { board } })).rows;
  // Teams and members come in different fields of a row, so whichever is there gives the id. The
  // filter at 0 points leaves only the newcomers.
  const scores = async (board: string) =>
    (await rowsOf(board)).filter(({ score }) => score === 0).map(({ team, player }) => (team ?? player)!.id);
  expect([await scores('season_team'), await scores('round_member')]).toEqual([[team.id], [anna.id, bo.id]]);
  const { rank } = (await rowsOf('round_team')).find(({ me }) => me)!;
  // 24 teams stand before the new one. The board gets to 25 by adding the team at the end, and the
  // page by counting one past the table, so the two are compared.
  expect([rank, (await bo.call('GET /champions')).myTeam!.rank]).toEqual([25, 25]);
});

test("a finalist's prize also goes to a member who has only lost, but not to one who never played or came late", async () => {
  game = await startGame({ at: monday + dayMs });
  const newcomer = () => game.player({ level: 12, gold: 1000, online: false });
  const [anna, bo, idle, late] = [await newcomer(), await newcomer(), await newcomer(), await newcomer()];
  const crest = { shape: 'hex' as const, colours: [0, 1] };
  const body = { name: 'Early Birds', door: 'open' as const, club: 'fox', crest, minLevel: 1, minLeague: 1 };
  const { team } = await anna.call('POST /team/create', { body });
  for (const player of [bo, idle]) await player.call('POST /team/join', { body: { team: team.id } });
  // Anna wins and Bo loses, which gives him a row with 0 points. The third member never plays and
  // has no row.
  await playMatch(game, [anna, bo]);
  // One win stands for a thousand, so that no team of residents comes near.
  sql.run('UPDATE champions_points SET pool = 1000 * pool');
  // Four days after Tuesday is Saturday. The last player joins only now, after the pool has ended.
  await game.skip(4 * dayMs);
  await late.call('POST /team/join', { body: { team: team.id } });
  // The newcomer wins, but it doesn't count for the team: its points of the final stay at 0,
  // although it is a finalist.
  await playMatch(game, [late, bo]);
  expect((await late.call('GET /champions')).myTeam).toMatchObject({ finalist: true, final: 0, myPoints: 0 });
  await game.skip(dayMs);
  const prizes = await Promise.all([anna, bo, idle, late].map(player => mailsOf(player, 'champions.prize')));
  // Anna and Bo have played and joined in time. The third member fails for want of a match, the
  // fourth because of the day of joining.
  expect(prizes.map(({ length }) => length)).toEqual([1, 1, 0, 0]);
});

test('a second tap on a boss gives the same seat, and a Legend Match that is cut off gives the badges back', async () => {
  game = await startGame({ at: monday });
  const [anna, bo] = [await game.player({ gold: 100 }), await game.player({ gold: 100 })];
  const seat = await anna.call('POST /boss/challenge');
  // The whole answer has to be equal, so the second tap neither opens another match nor takes the
  // fee again.
  expect(await anna.call('POST /boss/challenge')).toEqual(seat);

  const [{ id: team, kit }] = (await bo.call('GET /legend')).final.teams;
  // The kit of the club is needed to play as it. Without it the match is refused before any badges
  // are spent.
  expect(await bo.refused('POST /legend/play', { body: { team } })).toMatchObject({ error: 'notOwned' });
  grant(bo.id, { items: [{ item: kit! }] }, 'trial');
  pay(bo.id, { legend_badges: 8 }, 'trial');
  await bo.call('POST /legend/play', { body: { team } });
  // 8 badges less the price of 7 leave 1. The restart cuts the match off, and the 7 come back.
  // Anna's gold is whole again too.
  expect(balanceOf(bo.id, 'legend_badges')).toBe(1);
  await game.restart();
  expect([balanceOf(bo.id, 'legend_badges'), walletOf(anna.id).gold]).toEqual([8, 100]);
});

test('a Legend Match that was lost just before midnight can be avenged once, on the next day', async () => {
  game = await startGame({ at: monday });
  const bo = await game.player({ gold: 100, cash: 20 });
  const [{ id: team, kit }] = (await bo.call('GET /legend')).final.teams;
  grant(bo.id, { items: [{ item: kit! }] }, 'trial');
  pay(bo.id, { legend_badges: 7 }, 'trial');
  const play = (options: { rematch?: true }) => bo.call('POST /legend/play', { body: { team, ...options } });
  // There is nothing to avenge yet, so asking for a rematch has to fail.
  await expect(play({ rematch: true })).rejects.toMatchObject({ code: 'notFound' });
  // Moves to 30 seconds before midnight, so that the defeat falls on one day and the rematch on
  // the next.
  await game.skip(week.at(now()).startsAt + dayMs - now() - 30_000);
  expect((await endAgainstRobot(game, bo, await play({}), false)).legend).toMatchObject({
    rematch: { team },
  });
  await game.skip(30_000);
  const clubs = async () => (await bo.call('GET /legend')).final.teams.map(({ id }) => id);
  expect(await clubs()).toContain(team); // So that the screen can offer it.
  await play({ rematch: true });
  await game.restart(); // The match is off, and both the cash and the offer are back.
  // The second try is played to its end and lost. Its result has no `rematch`, as a rematch can't
  // be avenged in turn.
  expect((await endAgainstRobot(game, bo, await play({ rematch: true }), false)).legend).toEqual({
    won: false,
    practice: false,
  });
  await expect(play({ rematch: true })).rejects.toMatchObject({ code: 'notFound' });
  expect(await clubs()).not.toContain(team);
  // 20 cash less 10 for one rematch. The one that was cut off has cost nothing.
  expect(walletOf(bo.id).cash).toBe(10);
});

test('practice for the Legend Match stays out of the record', async () => {
  game = await startGame({ at: monday });
  const bo = await game.player();
  const [{ id: team }] = (await bo.call('GET /legend')).final.teams;
  // Bo has neither the kit nor any badges, and practice needs neither of them.
  const seat = await bo.call('POST /legend/play', { body: { team, practice: true } });
  expect((await endAgainstRobot(game, bo, seat, false)).legend).toMatchObject({ practice: true });
  expect(recordOf(bo.id)).toMatchObject({ losses: 0, recent: [] });
});

test('gold won from a boss or in a Legend Match is on the Win Coin board', async () => {
  game = await startGame({ at: monday });
  const bo = await game.player({ gold: 100 });
  const [{ id: team, kit }] = (await bo.call('GET /legend')).final.teams;
  // The kit and 7 badges are just enough for one Legend Match. The boss is paid for with gold.
  grant(bo.id, { items: [{ item: kit! }], legend_badges: 7 }, 'trial');
  await endAgainstRobot(game, bo, await bo.call('POST /boss/challenge'), true);
  await endAgainstRobot(game, bo, await bo.call('POST /legend/play', { body: { team } }), true);
  const board = { params: { board: 'wincoin_week' }, query: { scope: 'all' } } as const;
  const { rows, me } = await bo.call('GET /boards/:board', board);
  // `me` is an index into the rows. Each of the two wins counts for 18, so the score is 36.
  expect(rows[me!].score).toBe(2 * 18);
});

test('the last boss alone makes a Boss Slayer', async () => {
  game = await startGame({ at: monday });
  const anna = await game.player({ gold: 100 });
  // Leaves two bosses to beat. The first of them must bring no title, or the title would be tied
  // to any late step.
  sql.run('INSERT INTO bosses_beaten VALUES (?, ?)', anna.id, bosses.length - 2);
  const beatNext = async () =>
    (await endAgainstRobot(game, anna, await anna.call('POST /boss/challenge'), true)).boss;
  expect(await beatNext()).toEqual(expect.not.objectContaining({ slayer: expect.anything() }));
  expect(await beatNext()).toMatchObject({ step: 42, next: 'done', slayer: { armbands: 1 } });
  // With the ladder done there is no next boss, and the two wins have left exactly one trophy.
  expect(await anna.refused('POST /boss/challenge')).toMatchObject({ error: 'ladderDone' });
  expect(trophiesOf(anna.id).map(({ kind }) => kind)).toEqual(['boss']);
});

test('before a match in the weekly cup a player may withdraw for as long as the pairing says', async () => {
  game = await startGame({ at: monday + 5 * dayMs });
  const bo = await game.player({ level: 5, gold: 50 });
  await bo.call('POST /cup/join');
  const queue = await search(bo, { stadium: 'cup', pairing: true });
  // Six seconds of waiting bring the pairing, which names the time until which one may withdraw.
  await game.skip(6000);
  const { id: pairing, runUntil } = await queue.heard('pairing');
  // Half a second before that moment the answer is still accepted, and it says who has withdrawn.
  await game.skip(runUntil - now() - 500);
  const body = { pairing, fight: false };
  expect(await bo.call('POST /lobby/pair/answer', { body })).toMatchObject({ state: 'ran', ranBy: 'me' });
});

test('in a derby each plays for a club, and only the best club gets the bonus', async () => {
  game = await startGame({ at: Date.UTC(2027, 1, 27, 9) });
  const [anna, bo] = [await game.player({ level: 5, gold: 50 }), await game.player({ level: 5, gold: 50 })];
  const [red, blue] = (await anna.call('GET /cup')).rules.teams.map(({ id }) => id);
  // A derby needs a club, so joining without one is refused as a bad request.
  expect(await anna.refused('POST /cup/join')).toMatchObject({ error: 'badRequest' });
  // Anna asks for the second club after she has joined the first. She stays with her first choice,
  // as the list below shows.
  for (const [player, team] of [
    [anna, red],
    [bo, blue],
    [anna, blue],
  ] as const)
    await player.call('POST /cup/join', { body: { team } });
  await playMatch(game, [anna, bo], { stadium: 'cup', mode: 'cup' });
  const listed = (await anna.call('GET /cup/board', { query: { team: red } })).rows.map(row => row.player.id);
  expect([listed.includes(anna.id), listed.includes(bo.id)]).toEqual([true, false]);
  await game.skip(dayMs);
  const outcome = async (player: TestPlayer) => ({
    points: (await player.call('GET /cup')).me!.teamPoints!,
    bonuses: (await mailsOf(player, 'cup.teamBonus')).length,
  });
  // Either club may win, depending on the residents. Sorting by the club's points puts the better
  // one first, so the test holds in both cases.
  const both = [await outcome(anna), await outcome(bo)].sort((a, b) => b.points - a.points);
  expect(both).toMatchObject([{ bonuses: 1 }, { bonuses: 0 }]);
});

test('the Top Arena greets whoever reaches its level, once', async () => {
  game = await startGame({ at: monday });
  const anna = await game.player({ level: 39 });
  // Granted twice, so that the second time Anna is already past the level. Only the step across it
  // may send the mail.
  for (const _ of [1, 2]) grant(anna.id, { xp: 4000 }, 'trial');
  expect(await mailsOf(anna, 'toparena.open')).toMatchObject([{ attachments: { gold: 200 } }]);
});
