/*
 * Checks tasks, achievements and pass progress against a running test game, from the match or
 * count that moves them to the reward, badge or letter that follows. Players act through the same
 * calls as a client, while count, grant and sql set up states that would take many matches to
 * reach. Jumps of the clock and restarts show that a period's end pays what is left once, and that
 * the records outlive the process. The tests share the variable game, which is made anew before
 * each test and closed after it.
 */
import { afterEach, beforeEach, expect, test } from 'vitest';
import { dayMs, weekMs } from '../../src/rules/calendar.ts';
import { levelStartXp } from '../../src/rules/progress/levels.ts';
import type { TaskPeriod } from '../../src/rules/progress/tasks.ts';
import { textCatalogue } from '../../src/text/index.ts';
import { bosses } from '../competitions/bosses.ts';
import { sql } from '../frame/database.ts';
import { winRateOf } from '../play/standing.ts';
import { count } from '../players/counts.ts';
import { checkReward, grant } from '../rewards/grant.ts';
import { startGame, type TestGame } from '../testing/game.ts';
import { playMatch, playOn, resultFor, seatAll } from '../testing/matches.ts';
import type { TestPlayer } from '../testing/player.ts';
import { achievementList } from './achievement-list.ts';

let game: TestGame;
beforeEach(async () => {
  // Months count from 0, so this is noon on Monday, 4 January 2027. The expected amounts and the
  // day jumps below build on this start.
  game = await startGame({ at: Date.UTC(2027, 0, 4, 12) });
});
afterEach(() => game.close());

const tasksOf = (player: TestPlayer, period: TaskPeriod = 'day') =>
  player.call('GET /tasks', { query: { period } });
/**
 * Writes the counts directly, without a match. 80 of each deed is enough to finish the daily and
 * weekly tasks that the tests go on to collect.
 */
const doMuch = ({ id }: TestPlayer) => {
  for (const deed of ['plays', 'wins', 'goals', 'saves', 'items', 'cleanSheets'] as const)
    count(id, deed, 80);
};
const reachedBy = async (player: TestPlayer) =>
  (await player.call('GET /achievements')).items.filter(({ reachedAt }) => reachedAt).map(({ id }) => id);

test('a real match moves tasks, achievements and the pass', async () => {
  const [anna, ben] = [await game.player({ gold: 50 }), await game.player({ gold: 50 })];
  // Brings anna's daily tasks for plays, wins and goals to one short of their target, so that a
  // single won match completes them. A target of 3 wins, for example, is prepared with 2.
  for (const { textKey, target } of (await tasksOf(anna)).tasks) {
    const deed = ({ 'task.play': 'plays', 'task.win': 'wins', 'task.goals': 'goals' } as const)[
      textKey as string
    ];
    // Tasks with another text key find no deed in the lookup and stay as they are.
    if (deed) count(anna.id, deed, target - 1);
  }
  const [won, lost] = await playMatch(game, [anna, ben]);
  const done = (await tasksOf(anna)).tasks.filter(({ state }) => state === 'done').map(({ id }) => id);
  expect(done.length).toBeGreaterThan(0);
  expect(won.tasksDone).toEqual(expect.arrayContaining(done));
  // The loser's result may leave the list out altogether, which counts as none here.
  expect(lost.tasksDone?.length ?? 0).toBe(0);
  expect(await reachedBy(anna)).toEqual(['a1', 'a2', 'a12']);
  expect(await reachedBy(ben)).toEqual(['a1']);
  expect((await anna.call('GET /pass')).today.matchPoints).toBe(10);
  // A loss brings 4 points where the win brought 10. This is ben's whole total, so no pass task
  // has paid him anything.
  expect((await ben.call('GET /pass')).points).toBe(4);
});

test('a result tells of daily tasks, not of a weekly one', async () => {
  const playsOf = async (player: TestPlayer) =>
    (await tasksOf(player, 'week')).tasks.find(({ textKey }) => textKey === 'task.play');
  let anna = await game.player({ gold: 50 });
  // Which weekly tasks a player gets isn't fixed here, so new players are made until one has a
  // task for plays.
  while (!(await playsOf(anna))) anna = await game.player({ gold: 50 });
  count(anna.id, 'plays', (await playsOf(anna))!.target - 1);
  const [won] = await playMatch(game, [anna, await game.player({ gold: 50 })]);
  expect((await playsOf(anna))!.state).toBe('done');
  // The weekly task is done by this match, yet the result has no list at all, not an empty one.
  expect(won.tasksDone).toBeUndefined();
});

test('who walks out has played no match, and lost one', async () => {
  const [anna, ben] = [await game.player({ gold: 50 }), await game.player({ gold: 50 })];
  const { items: teams } = await anna.call('GET /teams');
  const team = teams.find(({ locked }) => !locked)!.id;
  // Both join the same unlocked team before they take their seats in the league.
  for (const player of [anna, ben]) await player.call('POST /team/join', { body: { team } });
  const seats = await seatAll(game, [anna, ben], { mode: 'league' });
  await playOn(game, seats, [], 1);
  seats[0].leave();
  expect(await resultFor(seats[1])).toMatchObject({ result: 'win' });
  const plays = async (player: TestPlayer) =>
    (await player.call('GET /pass')).weeks[0].tasks.find(({ metric }) => metric === 'plays')!.progress;
  // Walking out leaves the count of plays at 0, since basicDeedsOf counts a play only without
  // quit. The opponent's play counts although the match was cut short.
  expect([await plays(anna), await plays(ben)]).toEqual([0, 1]);
  // The win rate does take the walkout as a loss: 0 for anna against 100 for ben.
  expect([winRateOf(anna.id), winRateOf(ben.id)]).toEqual([0, 100]);
  const counted = async (player: TestPlayer) => (await player.call('GET /league')).me.matches;
  expect([await counted(anna), await counted(ben)]).toEqual([0, 1]);
  expect(sql.all('SELECT player FROM chest_points')).toEqual([{ player: ben.id }]);
});

test('the next result tells the levels that tasks have brought', async () => {
  const anna = await game.player({ gold: 50, xp: 90 });
  const ben = await game.player({ gold: 50 });
  await playMatch(game, [ben, anna]);
  grant(anna.id, { xp: levelStartXp(4) }, 'tasks');
  // The levels came from a grant between two matches, so no result has told them yet. The span
  // starts at 2, where anna stood before the grant, and the result after this one must stay
  // silent.
  expect((await playMatch(game, [ben, anna]))[1].levelUp).toEqual({ from: 2, to: 4, gold: 70 });
  expect((await playMatch(game, [ben, anna]))[1].levelUp).toBeUndefined();
});

test('what is bought, used and won in the league counts for achievements and the pass', async () => {
  const [anna, ben] = [
    await game.player({ level: 10, gold: 5000, cash: 500 }),
    await game.player({ level: 10, gold: 50 }),
  ];
  const measured = async (id: string) =>
    (await anna.call('GET /achievements')).items.find(one => one.id === id)!.value;
  for (const item of ['tomato', 'bighand', 'fireball', 'bananaball'])
    await anna.call('POST /shop/buy', { body: { item, bunch: 10 } });
  // Gold spent is the 5000 of the start less what is left. It is compared before the match, whose
  // winnings would change the wallet without being spending.
  expect(await measured('a4')).toBe(5000 - (await anna.me()).wallet!.gold);

  const seats = await seatAll(game, [anna, ben], { mode: 'league' });
  await playOn(game, seats, [seats[0]], 0);
  // The keeper is the seat whose slot differs from that of the current shooter.
  const keeper = seats.find(({ live, slot }) => live.state.kick!.shooter !== slot)!;
  // Anna should be keeping goal when she uses the tomato. If she is the shooter now, one more kick
  // is played first to swap the roles.
  await playOn(game, seats, [seats[0]], keeper === seats[0] ? 0 : 1);
  seats[0].send('useItem', { item: 'tomato' });
  // Waits until the use has been announced, or the match could play on before the item has taken
  // part in the kick.
  await seats[0].heard('itemUsed');
  await playOn(game, seats, [seats[0]]);
  await resultFor(seats[0]);

  expect(await measured('a25')).toBe(1);
  const [{ tasks }] = (await anna.call('GET /pass')).weeks;
  const progress = Object.fromEntries(tasks.map(task => [task.metric, task.progress]));
  expect(progress).toMatchObject({ plays: 1, seasonMedals: 3 });
  expect(progress.seasonFans).toBeGreaterThan(0);
});

test("a task pays once, the badge follows, and yesterday's tap takes nothing of today", async () => {
  const anna = await game.player();
  // Two of today's tasks are remembered: the first is claimed today, the second is kept for a
  // claim that comes a day too late.
  const [{ id: task }, { id: late }] = (await tasksOf(anna)).tasks;
  const claim = (named: string, period: TaskPeriod = 'day') => ({ body: { period, task: named } });
  expect(await anna.refused('POST /tasks/claim', claim(task))).toEqual({ error: 'notDone' });
  doMuch(anna);
  // Counts what waits in the day and the week together. The next day it comes to 4, because the
  // week's share has been collected by then.
  expect((await anna.me()).badges?.tasks).toBe(8);
  expect((await anna.call('POST /tasks/claim', claim(task))).reward).toEqual({ gold: 20, cash: 3, xp: 30 });
  // The restart shows that the refusal rests on stored claims and not on memory.
  await game.restart();
  expect(await anna.refused('POST /tasks/claim', claim(task))).toEqual({ error: 'already' });
  expect((await anna.call('POST /tasks/claim', claim('all'))).reward).toEqual({
    gold: 40,
    cash: 12,
    xp: 60,
    coupons: 5,
  });
  expect((await anna.call('POST /tasks/claim', claim('all', 'week'))).reward).toMatchObject({ cash: 45 });
  // No match was played, so these points come from pass tasks that the counts alone have
  // fulfilled.
  expect((await anna.call('GET /pass')).points).toBe(30);
  expect((await anna.me()).badges?.tasks).toBe(0);

  await game.skip(dayMs);
  doMuch(anna);
  // Today's tasks are done as well, but yesterday's id finds none of them, so a late tap can't
  // collect a task the player didn't mean.
  expect(await anna.refused('POST /tasks/claim', claim(late))).toEqual({ error: 'notFound' });
  expect((await anna.me()).badges?.tasks).toBe(4);
});

test('what was done and not collected comes by mail when its period ends, once', async () => {
  const [anna, ben] = [await game.player(), await game.player()];
  doMuch(anna);
  const [{ id: task }] = (await tasksOf(anna)).tasks;
  await anna.call('POST /tasks/claim', { body: { period: 'day', task } });
  // One play finishes none of ben's tasks, so he must get no letter at all.
  count(ben.id, 'plays');
  await game.restart(dayMs);
  await game.skip(7 * dayMs);
  const mailed = async (player: TestPlayer) =>
    (await player.call('GET /inbox')).items
      .filter(({ title }) => title.startsWith('tasks.'))
      .map(({ title, attachments }) => [title, attachments]);
  // The task collected by hand is missing from the day's letter, which equals what 'all' pays
  // after such a claim. Nine days have gone by, yet the idle ones bring no letters.
  expect(await mailed(anna)).toEqual([
    ['tasks.week', { cash: 45, items: [{ item: 'luckybag' }] }],
    ['tasks.day', { gold: 40, cash: 12, xp: 60, coupons: 5 }],
  ]);
  expect(await mailed(ben)).toEqual([]);
});

test.each([
  ['was off for ten weeks', [10 * weekMs]],
  ['had a clock that was three weeks ahead', [3 * weekMs, -3 * weekMs, weekMs]],
])('what was collected is not paid again after the server %s', async (_, jumps) => {
  const anna = await game.player();
  const collect = async () => {
    doMuch(anna);
    for (const period of ['day', 'week'] as const)
      await anna.call('POST /tasks/claim', { body: { period, task: 'all' } });
  };
  // The first records are due to go on the day after the last are made, and must not take those along.
  await game.skip(dayMs);
  await collect();
  await game.skip(62 * dayMs);
  await collect();
  // The second case runs three weeks ahead, three back and one forward, so it ends one week after
  // the second collection. A period closed under the wrong clock must not be closed and paid
  // again.
  for (const jump of jumps) {
    await game.restart(jump);
    // Five seconds of running give the jobs time to act after the start.
    await game.skip(5000);
  }
  expect((await anna.call('GET /inbox')).items.filter(({ title }) => title.startsWith('tasks.'))).toEqual([]);
});

test('each step of an achievement is mailed once, also when two are reached at a stroke', async () => {
  const anna = await game.player();
  const mailed = async () =>
    (await anna.call('GET /inbox')).items
      .filter(({ title }) => title === 'ach.reached')
      .map(({ params }) => params?.key);
  // 600 goals pass two steps of one achievement at once, hence its key twice in the letters, and
  // reach a20 as well. The goal after the restart must add nothing.
  count(anna.id, 'goals', 600);
  await game.restart();
  count(anna.id, 'goals');
  expect(await mailed()).toEqual(['ach.sharpShooter', 'ach.sharpShooter', 'ach355.a20']);
  // The letter has already delivered the reward, so a claim by hand is refused.
  expect(await anna.refused('POST /achievements/claim', { body: { id: 'a20' } })).toEqual({
    error: 'already',
  });

  // Runs for days 1 to 3, which makes four days with the first one.
  for (let days = 1; days < 4; days++) await game.restart(dayMs);
  expect(await reachedBy(anna)).toContain('a32');
});

test('whoever had done all their training before its last step was lowered gets that when they come back, once', async () => {
  const anna = await game.player();
  count(anna.id, 'trainings', 85);
  // Sets the stored record back to two steps, as if the last had been out of reach when the
  // trainings were counted.
  sql.run("UPDATE achievements SET steps = 2 WHERE id = 'hardWorker31'");
  const paid = async () =>
    (await anna.call('GET /inbox')).items.filter(({ params }) => params?.key === 'ach.hardWorker').length;
  const before = await paid();
  // The first restart sends the missing letter. The second must leave the number at before + 1.
  for (const _ of [1, 2]) {
    await game.restart();
    expect(await paid()).toBe(before + 1);
  }
});

test('every achievement can be paid, and its text names its target', () => {
  // Where both catalogues have the same key, the later spread wins.
  const texts: Record<string, { text: string }> = {
    ...textCatalogue.progress101.ach,
    ...textCatalogue.progress.ach,
  };
  expect(achievementList.find(({ id }) => id === 'a9')?.steps[0].target).toBe(bosses.length);
  for (const { textKey, steps } of achievementList) {
    for (const { reward } of steps) checkReward(reward);
    const { text } = texts[textKey];
    // Takes the first number in the text, so "1,000" becomes 1000 once the comma is gone. Texts
    // without a number, and those on the total score, are passed over.
    const figure = !text.startsWith('Total score') && /\d[\d,]*/.exec(text)?.[0];
    if (figure) expect(steps[0].target, text).toBe(Number(figure.replace(',', '')));
  }
});
