/*
 * Covers the monthly pass from earning points to its close. Points are added directly or through
 * earnPassPoints, then the calls claim, buy and show, and the wallet, locker and inbox are
 * compared with what the track promised. Later tests move the clock over weeks and months to check
 * which tasks a player is given, what is mailed at the end and how a theme's second month treats
 * pieces already owned. The game starts afresh for each test at noon on 4 January 2027, and the
 * day jumps count from there.
 */
import { afterEach, beforeEach, expect, test } from 'vitest';
import { dayMs, month } from '../../../src/rules/calendar.ts';
import { levelStartXp } from '../../../src/rules/progress/levels.ts';
import { type PassSide, passPaidSummary } from '../../../src/rules/progress/pass.ts';
import { now } from '../../frame/clock.ts';
import { transaction } from '../../frame/database.ts';
import type { PlayerReport } from '../../play/mode.ts';
import { count } from '../../players/counts.ts';
import { pay } from '../../players/ledger.ts';
import { checkReward } from '../../rewards/grant.ts';
import { awardTrophy } from '../../rewards/trophies.ts';
import { startGame, type TestGame } from '../../testing/game.ts';
import type { TestPlayer } from '../../testing/player.ts';
import { addPassPoints, earnPassPoints } from './points.ts';
import { payableOf, trackOf } from './season.ts';

let game: TestGame;
beforeEach(async () => {
  game = await startGame({ at: Date.UTC(2027, 0, 4, 12) });
});
afterEach(() => game.close());

const cell = (tier: number, side: PassSide) => ({ body: { tier, side } });
/**
 * Calls the points code without playing a match, so no deeds are counted. The cast report holds
 * just the player and the result.
 */
const win = (player: string) =>
  transaction(() => earnPassPoints({ player, result: { result: 'win' } } as PlayerReport));

test('a tier pays once, and the paid side only to who has bought it', async () => {
  const anna = await game.player({ cash: 700 });
  // One point short of tier 2: 30 tiers take 2700 points, so a tier takes 90 and the second needs
  // 180.
  addPassPoints(anna.id, 179);
  expect(await anna.refused('POST /pass/claim', cell(2, 'free'))).toEqual({ error: 'notDone' });
  expect(await anna.refused('POST /pass/claim', cell(1, 'paid'))).toEqual({ error: 'forbidden' });
  await anna.call('POST /pass/claim', cell(1, 'free'));
  expect(await anna.refused('POST /pass/claim', cell(1, 'free'))).toEqual({ error: 'already' });

  const { wallet, pass } = await anna.call('POST /pass/buy');
  // The pass costs 600 of the 700 cash. Tier 1's free side is already collected, which leaves its
  // paid side as the one cell to claim.
  expect([wallet.cash, pass.claimable]).toEqual([100, 1]);
  expect(passPaidSummary(pass)).toEqual({ items: 5, gold: 1000, cash: 300, bags: 3, boxes: 3 });
  expect(await anna.refused('POST /pass/buy')).toEqual({ error: 'already' });
  await anna.call('POST /pass/claim', cell(1, 'paid'));
  expect((await anna.call('GET /locker')).copies.map(({ item }) => item)).toContain('hair-901');
  expect((await anna.me()).pass).toEqual({ tier: 1, tiers: 30, claimable: 0, theme: 'christmas-2027' });
});

test("matches give no more than the day's most, a task its points once, and a week counts from its opening", async () => {
  const anna = await game.player();
  const points = async () => (await anna.call('GET /pass')).points;
  for (let match = 0; match < 8; match++) win(anna.id);
  // Eight wins at 10 points would make 80, but the day's most is 60.
  expect(await points()).toBe(60);
  count(anna.id, 'fansWon', 150);
  count(anna.id, 'suddenWins', 2);
  win(anna.id);
  win(anna.id);
  // With the day's match points used up, the 50 more are those of one weekly task. The second win
  // adds nothing, so the task has paid once.
  expect(await points()).toBe(110);
  await game.skip(4 * dayMs);
  win(anna.id);
  // The second week is open by now. The win brings its 10 on a new day, and the counts made before
  // the opening fulfil none of the new week's tasks.
  expect(await points()).toBe(120);
});

test('of the three tasks of a week one may be for the cup or a boss, but never for what a level or the ladder has closed', async () => {
  const levels = [1, 4, 5, 5];
  const [newcomer, challenger, anna, slayer] = await Promise.all(levels.map(level => game.player({ level })));
  // The boss trophy sets slayer apart from anna, who has the same level, and keeps boss tasks out
  // of slayer's weeks.
  awardTrophy(slayer.id, { kind: 'boss', place: 1, at: now(), period: 'day' });
  // By 25 January all four weeks are open. Before its opening a week is shown with an empty task
  // list, and the lengths below would fail.
  await game.skip(21 * dayMs);
  const asked = async (player: TestPlayer) => {
    const { weeks } = await player.call('GET /pass');
    expect(weeks.map(({ tasks }) => tasks.length)).toEqual([3, 3, 3, 3]);
    return weeks
      .flatMap(({ tasks }) => tasks.map(({ metric }) => metric))
      .filter(one => /cup|boss/.test(one));
  };
  expect(await asked(newcomer)).toEqual([]);
  expect(await asked(challenger)).toEqual(['bossWins']);
  expect(await asked(anna)).toEqual(['cupPlays', 'bossWins', 'cupWins']);
  expect(await asked(slayer)).toEqual(['cupPlays', 'cupWins']);

  count(anna.id, 'plays:cup', 5);
  win(anna.id);
  // Five cup plays fulfil a weekly task for 50 points, and the win that triggers the check adds
  // 10.
  expect((await anna.call('GET /pass')).points).toBe(60);
});

test('a new level changes no task of a week that has begun, and pays the one that the same match fulfils', async () => {
  // This player lives through the start of the second week at level 4, while the other one in the
  // loop is created in the middle of it.
  const before = await game.player({ level: 4 });
  await game.skip(4 * dayMs);
  for (const player of [before, await game.player()]) {
    const weeks = async () =>
      (await player.call('GET /pass')).weeks.map(({ tasks }) => tasks.map(({ metric }) => metric));
    const [first, second] = await weeks();
    expect(second).toEqual(['goals', 'suddenWins', 'leagueWins']);
    count(player.id, 'wins:league', 10);
    // The new level comes before the points are worked out, as within one match. The week's
    // leagueWins task must still be there to be paid.
    pay(player.id, { xp: levelStartXp(5) }, 'match');
    win(player.id);
    // The match, the week's task and one of the day's.
    expect((await player.call('GET /pass')).points).toBe(10 + 50 + 15);
    expect((await weeks()).slice(0, 2)).toEqual([first, second]);
  }
  await game.skip(7 * dayMs);
  // The new level shows in the week that opens after it was reached.
  expect((await before.call('GET /pass')).weeks[2].tasks[0].metric).toBe('bossWins');
});

test('what was not collected comes by mail, once, also when the server was off for months', async () => {
  const [anna, ben] = [await game.player(), await game.player({ cash: 600 })];
  // All 30 tiers at 90 points, and 450 beyond them, which bring the two bonus letters.
  addPassPoints(anna.id, 2700 + 450);
  await anna.call('POST /pass/claim', cell(1, 'free'));
  await game.skip(27 * dayMs);
  // It is noon on 31 January, and the sale ends when the month's last day begins.
  expect(await ben.refused('POST /pass/buy')).toMatchObject({ error: 'closed' });
  const bonuses = (await anna.call('GET /inbox')).items.filter(({ title }) => title === 'pass.bonus');
  expect(bonuses).toHaveLength(2);

  // Moves on to 11 April, past two further month ends. The second restart below must not send the
  // letter again.
  await game.restart(70 * dayMs);
  await game.skip(1000);
  await game.restart();
  await game.skip(1000);
  const letters = (await anna.call('GET /inbox')).items.filter(({ title }) => title === 'pass.reward');
  expect(letters.map(({ params }) => params)).toEqual([{ season: 13, tier: 30 }]);
  const { reward } = await anna.call('POST /inbox/collect-all');
  // The sum takes in the two bonus letters as well as the season's letter.
  expect(reward).toEqual({ gold: 250, cash: 60, coupons: 60, boxes: [{ colour: 'purple', count: 2 }] });
  // Anna never claimed tier 30 herself: closing the season noted it for her, and that gives the
  // badge.
  expect(await anna.me()).toMatchObject({
    passBadges: ['christmas-2027'],
    pass: { tier: 0, theme: 'spring' },
  });
});

test("who buys a theme's next pass sees and gets something else for the pieces that they still have", async () => {
  // Enough for two passes at 600, whatever cash the rewards add.
  const anna = await game.player({ cash: 1200 });
  const buyAndCollect = async () => {
    await anna.call('POST /pass/buy');
    addPassPoints(anna.id, 2700);
    const { track } = await anna.call('GET /pass');
    for (const { tier, paid } of track) {
      const { got, pass } = await anna.call('POST /pass/claim', cell(tier, 'paid'));
      expect(got).toEqual(paid);
      // The piece just claimed now lies in the locker, but its row must go on showing the piece
      // and not switch to the substitute.
      expect(pass.track[tier - 1].paid).toEqual(paid);
    }
    return passPaidSummary({ track });
  };
  expect(await buyAndCollect()).toMatchObject({ items: 5, bags: 3 });
  const { copies } = await anna.call('GET /locker');
  const pieces = copies.filter(({ item }) => item.endsWith('-901'));
  expect(pieces).toHaveLength(5);
  for (const { permanent, expiresAt } of pieces)
    expect(permanent || expiresAt! >= Date.UTC(2027, 2)).toBe(true);

  await game.skip(30 * dayMs);
  // On 3 February the same set is on sale, so its five pieces have turned into other rewards,
  // among them six more bags.
  expect(passPaidSummary(await anna.call('GET /pass'))).toMatchObject({ items: 0, bags: 9 });
  expect(await buyAndCollect()).toMatchObject({ items: 0, bags: 9 });
  // 3 bags from January and 9 from February.
  expect((await anna.call('GET /locker')).bags).toContainEqual({ item: 'luckybag', count: 12 });
  await game.skip(30 * dayMs);
  // By 5 March another set is on sale, of which anna has nothing, so all five pieces are back.
  expect(passPaidSummary(await anna.call('GET /pass'))).toMatchObject({ items: 5, bags: 3 });
});

test("every month's track can be paid", () => {
  for (let index = 0; index < 12; index++) {
    const period = month.at(Date.UTC(2027, index));
    // Both sides of a row are joined into one reward, so a single check covers the whole tier.
    for (const { free, paid } of trackOf(period)) checkReward(payableOf([...free, ...paid], period));
  }
});
