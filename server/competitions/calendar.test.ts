// The calendar runs by itself: whatever falls due is settled once, however the server is stopped.
import { afterEach, expect, test } from 'vitest';
import { dayMs, hourMs, week, weekMs } from '../../src/rules/calendar.ts';
import type { Mail } from '../../src/rules/money/inbox.ts';
import { now } from '../frame/clock.ts';
import { sql } from '../frame/database.ts';
import { nextJob } from '../frame/jobs.ts';
import { count } from '../players/counts.ts';
import { setEarnedStep } from '../players/league-steps.ts';
import { trophiesOf } from '../rewards/trophies.ts';
import { startGame, type TestGame } from '../testing/game.ts';
import { playMatch } from '../testing/matches.ts';
import type { TestPlayer } from '../testing/player.ts';
import { groupOf, noteLeagueMatch } from './league-groups.ts';

/**
 * Months count from 0 here, so this is in January. All days in the tests are counted from this
 * midnight.
 */
const monday = Date.UTC(2027, 0, 4);
/**
 * Days after Monday, to compare with `days % 7`.
 */
const [tuesday, friday, saturday] = [1, 4, 5];
const stake = 1000;

/**
 * Set anew by gather in each test and closed after it, so no state passes from one test to the
 * next.
 */
let game: TestGame;
afterEach(() => game.close());

/** Anna wins all there is for the team; Bo loses; the late one joins Anna once the finalists are fixed. */
const gather = async () => {
  game = await startGame({ at: monday + 9 * hourMs });
  const newcomer = () => game.player({ level: 12, gold: 5000, cash: 50_000, online: false });
  const [anna, bo, late] = [await newcomer(), await newcomer(), await newcomer()];
  const gamblers = [await newcomer(), await newcomer(), await newcomer()];
  const { team } = await anna.call('POST /team/create', {
    body: {
      name: 'Early Birds',
      door: 'open',
      club: 'fox',
      crest: { shape: 'hex', colours: [0, 1] },
      minLevel: 1,
      minLeague: 1,
    },
  });
  // Bo starts at step 3 and earns no medals, so that the check at the end can see him go down to
  // 2.
  setEarnedStep(bo.id, 3);
  await game.skip(1000);
  // The mails are kept by id through the whole test, since the inbox itself does not hold them for
  // good.
  return { anna, bo, late, gamblers, team: team.id, mails: new Map<string, Mail & { to: TestPlayer }>() };
};

type Town = Awaited<ReturnType<typeof gather>>;

/**
 * One day's worth of everything that is settled later: league, arena and bets daily, and the
 * champions and the cup on their own days. It reads the week from the clock, so the clock must
 * already stand on the day given.
 */
const playDay = async ({ anna, bo, late, gamblers, team }: Town, days: number) => {
  const period = week.at(now());
  const noteLeague = async (player: TestPlayer, medals: number) =>
    noteLeagueMatch(
      player.id,
      period,
      groupOf(player.id, (await player.me()).league!.step, period),
      medals,
      0,
    );
  for (const _ of [1, 2]) await noteLeague(anna, 30);
  // No medals, but this still enters Bo in a league group for the week.
  await noteLeague(bo, 0);
  count(anna.id, 'medals:top', 500);

  // All three matches on offer must still be without a result, or the bets below would be on
  // something known.
  const { matches, books } = await bo.call('GET /bet');
  expect(matches.map(({ result }) => result)).toEqual([null, null, null]);
  // The three gamblers take the three options of the same match, so exactly one of them wins
  // whatever the result.
  for (const [option, gambler] of gamblers.entries())
    await gambler.call('POST /bet/place', { body: { book: books[0].id, option, stake } });

  if (days % 7 === tuesday) {
    await playMatch(game, [anna, bo]);
    const members = await anna.call('GET /champions/board/:board', { params: { board: 'round_member' } });
    expect(members.rows[0]).toMatchObject({ player: { id: anna.id }, score: 3 });
  }
  if (days % 7 === friday) {
    // The late one joins on the first Friday only and stays in the team for the weeks after.
    if (days === friday) await late.call('POST /team/join', { body: { team } });
    // Holds on each Friday, also in the later weeks when the late one has long been a member.
    expect(await late.refused('POST /team/leave')).toMatchObject({ error: 'championsLocked' });
    await bo.call('POST /champions/bet', { body: { team, amount: 50 } });
    // Bo offers a book of his own, which has to bring him one bet.book mail each week.
    await bo.call('POST /bet/book', { body: { match: matches[0].id, odds: [2, 2, 2], pool: 500 } });
  }
  if (days % 7 === saturday) {
    for (const player of [anna, bo]) await player.call('POST /cup/join');
    await playMatch(game, [anna, bo], { stadium: 'cup', mode: 'cup' });
    if (days === saturday) await playMatch(game, [late, bo]);
    // Set by hand, so that Anna's place does not hang on how residents do in the cup.
    sql.run('UPDATE cup_entries SET points = 1000 WHERE who = ?', anna.id);
  }
  // One win stands for a hundred, so that no team of residents comes near.
  sql.run('UPDATE champions_points SET pool = 300 * sign(pool), final = 300 * sign(final)');
};

/** The server is off until then, and is stopped again and again amid the work that it finds. */
const stumbleTo = async (moment: number) => {
  // The difference may be negative, which sets the clock back.
  await game.restart(moment - now());
  // Each further restart leaves the clock where it is. The loop ends once no job is due, so work
  // that never got done would show as a test that runs out of time.
  while (nextJob()!.at <= now()) await game.restart();
};

/** Mail runs out, so it is read as time goes by. */
const readMail = async ({ anna, bo, late, gamblers, mails }: Town) => {
  // A mail read twice has the same id and lands in the same entry, so it counts once. Two mails
  // for the same prize have two ids, and would show up.
  for (const to of [anna, bo, late, ...gamblers])
    for (const mail of (await to.call('GET /inbox')).items) mails.set(mail.id, { ...mail, to });
};

/**
 * Counts equal names: a, b, a becomes two of a and one of b.
 */
const tally = (names: string[]) =>
  Object.fromEntries([...Map.groupBy(names, name => name)].map(([name, { length }]) => [name, length]));

const expectPaidOnce = async (town: Town, { weeks, days }: { weeks: number; days: number }) => {
  const { anna, bo, late, gamblers, team } = town;
  await readMail(town);
  // Leaves out mails that come from playing as such and not from the calendar, so the lists below
  // can be exact.
  const mailsTo = (player: TestPlayer) =>
    [...town.mails.values()].filter(
      ({ to, title }) => to === player && !/^(welcome|ach|teams|pass|tasks)/.test(title),
    );
  const kindsTo = (player: TestPlayer) => tally(mailsTo(player).map(({ title }) => title));
  // The expected tally when each of these kinds has come once a week.
  const each = (...kinds: string[]) => Object.fromEntries(kinds.map(kind => [kind, weeks]));

  // An exact comparison: a missing mail, a second one or one of an unexpected kind fails alike.
  // The season ends once in each of the tests, however many weeks they count.
  expect(kindsTo(anna)).toEqual({
    ...each('fanLeague.prize', 'boards.prize', 'cup.prize', 'cup.treat', 'champions.prize'),
    'league.seasonMail': 1,
  });
  expect(kindsTo(bo)).toEqual(each('cup.prize', 'cup.treat', 'champions.bet', 'bet.book'));
  // Joining after the finalists were fixed brings no share of the prize, not even with a match
  // played on the first Saturday.
  expect(kindsTo(late)).toEqual({});
  expect(mailsTo(anna).find(({ title }) => title === 'champions.prize')).toMatchObject({
    params: { team: 'Early Birds', place: 1 },
    attachments: { cash: 100, gold: 500, boxes: [{ colour: 'purple' }] },
  });
  const trophies = (owner: string) => tally(trophiesOf(owner).map(({ kind }) => kind));
  expect(trophies(anna.id)).toEqual({ ...each('league', 'arena', 'goalrush', 'champions'), season: 1 });
  // The team holds the champions trophy in its own right, besides Anna's.
  expect(trophies(team)).toEqual(each('champions'));
  expect([(await anna.me()).league!.step, (await bo.me()).league!.step]).toEqual([3, 2]);

  // Of three who back the three options one wins; who ends a week ahead leads the residents, and gets its prize.
  const tickets = sql.all<{ player: string; kickoff: number; win: number }>('SELECT * FROM bet_tickets');
  // Three tickets a day on the three options of one match make one winner a day.
  expect(tickets.filter(({ win }) => win > 0)).toHaveLength(days);
  for (const gambler of gamblers) {
    const his = tickets.filter(({ player }) => player === gambler.id);
    const paid = mailsTo(gambler).filter(({ title }) => title === 'bet.win');
    // The amounts paid by mail must be those on the winning tickets. Both lists are sorted the
    // same way, so the order of the mails does not matter.
    expect(paid.map(({ attachments }) => attachments.cash).sort()).toEqual(
      his.flatMap(({ win }) => win || []).sort(),
    );
    // Grouped by the week of the kick-off, as a bet may be placed before the day of its match. A
    // week counts if the winnings exceed the stakes: a single win of 2500 on three stakes of 1000
    // does not.
    const weeksAhead = [...Map.groupBy(his, ({ kickoff }) => week.at(kickoff).key).values()].filter(
      some => some.reduce((gain, { win }) => gain + win - stake, 0) > 0,
    );
    expect(kindsTo(gambler)['bet.prize'] ?? 0).toBe(weeksAhead.length);
  }
};

// Stops the server twice a day, at noon and at midnight, and each time again until nothing is due.
// Mail is collected at the end of each week, before it can run out.
test('five weeks, with the server stopped amid every change of phase', { timeout: 240_000 }, async () => {
  const town = await gather();
  for (let days = 0; days < 35; days++) {
    await playDay(town, days);
    await stumbleTo(monday + days * dayMs + 12 * hourMs);
    await stumbleTo(monday + (days + 1) * dayMs);
    if (days % 7 === 6) await readMail(town);
  }
  await expectPaidOnce(town, { weeks: 5, days: 35 });
});

// Six days are played, Monday to Saturday, and all that falls due after them is found at once,
// three weeks late. The weeks without play must pay nothing, so one week's prizes are expected.
test('the server is off for three weeks from the morning of the cup and the final', async () => {
  const town = await gather();
  for (let days = 0; days <= saturday; days++) {
    // The game starts at nine on the first day, which is past that day's midnight. The maximum
    // keeps the skip from going backwards.
    await game.skip(Math.max(0, monday + days * dayMs - now()));
    await playDay(town, days);
  }
  await stumbleTo(now() + 3 * weekMs);
  await expectPaidOnce(town, { weeks: 1, days: 6 });
});

test('the clock is four weeks ahead on the morning of the cup and the final, and is set right', async () => {
  const town = await gather();
  for (let days = 0; days <= saturday; days++) {
    await game.skip(Math.max(0, monday + days * dayMs - now()));
    await playDay(town, days);
  }
  const noon = now();
  // The first jump settles the week far too early. Then the clock goes back, and the same four
  // weeks pass a second time, in which nothing may be paid again.
  await stumbleTo(noon + 4 * weekMs);
  // Read while the clock is still ahead, so that what was sent there is on record before it is set
  // back.
  await readMail(town);
  await stumbleTo(noon);
  await stumbleTo(noon + 4 * weekMs);
  await expectPaidOnce(town, { weeks: 1, days: 6 });
});
