/*
 * Takes players through gifts, tasks, training, the pass, the wheel and maintenance in a real
 * page, while the server runs in the same process. The tests can therefore set up and read the
 * server's state directly, for instance its wallets, counts, clock and chance. One arena serves
 * all of them, so each uses a player name of its own. `inLobby` puts the open page into the shared
 * `game`, which the helpers below act on and `afterEach` closes. Several tests drop or delay an
 * answer after the server has done its work, to see that nothing is paid twice.
 */
import { afterAll, afterEach, beforeAll, expect, test, vi } from 'vitest';
import { chance } from '../server/frame/chance.ts';
import { now, setClock } from '../server/frame/clock.ts';
import { setMaintenance } from '../server/frame/maintenance.ts';
import { trainedOf } from '../server/locker/trained.ts';
import { count, countOf } from '../server/players/counts.ts';
import { addDevice } from '../server/players/devices.ts';
import { walletOf } from '../server/players/ledger.ts';
import { tell } from '../server/players/online.ts';
import { createPlayer, findByIdOrName } from '../server/players/players.ts';
import { addPassPoints } from '../server/progress/pass/points.ts';
import { sitDown } from '../server/testing/matches.ts';
import { createTestPlayer } from '../server/testing/player.ts';
import { wait } from '../src/base/wait.ts';
import { month } from '../src/rules/calendar.ts';
import { loseMatch } from '../tools/browser/competitions.ts';
import {
  type Arena,
  type Game,
  type GameOptions,
  type KnownPlayer,
  openArena,
} from '../tools/browser/driver.ts';
import { openFeature } from '../tools/browser/features.ts';
import { enterLobby } from '../tools/browser/lobby.ts';

let arena: Arena;
let game: Game;

beforeAll(async () => {
  arena = await openArena();
});
// Maintenance is lifted first, because the next test uses the same server. The errors are read
// before the page closes but compared after it, so a failed comparison doesn't leave the page
// open. Failed requests are left out, as several tests cause them on purpose.
afterEach(async () => {
  setMaintenance(null);
  const errors = game.errors.filter(error => !error.startsWith('Failed to load resource'));
  await game.close();
  expect(errors).toEqual([]);
});
afterAll(() => arena?.close());

/**
 * Looks up the id by name once the lobby is there. Tests need it to reach the player's wallet and
 * counts on the server.
 */
const inLobby = async (player: KnownPlayer & { name: string }, options?: GameOptions) => {
  game = await arena.open({ width: 844, height: 390, moves: true, player, ...options });
  await enterLobby(game);
  return findByIdOrName(player.name)!.id;
};
const shown = (selector: string) => game.page.locator(`${selector} >> visible=true`);
const tap = (selector: string) => game.tap(shown(selector).first());
/**
 * Joins the texts of all visible matches with spaces and returns a polling expectation. It checks
 * nothing until a matcher is called on it and awaited.
 */
const textOf = (selector: string) =>
  expect.poll(async () => (await shown(selector).allTextContents()).join(' '));

test("a day's return: the gift comes by itself, tasks and mail are collected, and their badges go out", async () => {
  const id = await inLobby({ name: 'Mira', level: 5 }, { gift: true });
  await game.seeText('added to your money');
  expect(walletOf(id).gold).toBeGreaterThanOrEqual(30);
  // Raises five counts by 12 on the server, so that tasks and an achievement are fulfilled without
  // a match being played.
  for (const deed of ['plays', 'wins', 'goals', 'saves', 'items'] as const) count(id, deed, 12);
  await game.tap('Great');
  await game.seeText('Achievement unlocked');

  await tap('.lb-tasks');
  await textOf('.lb-tasks .lb-dot').toBe('!');
  await game.tap('Collect All (4)');
  await textOf('.pg-party .pg-card.cash').toContain('×15');
  await game.tap('OK');
  // Four tasks were collected, and `textOf` joins their labels with spaces, so the expected text
  // is the label four times with spaces between.
  await textOf('.pg-task-action').toBe(Array(4).fill('Claimed ✓').join(' '));
  await tap('.pg-tasks-foot .ui-btn');
  await textOf('.lb-tasks .lb-dot').toBe('');

  await textOf('.lb-tab .lb-dot').toBe('6');
  await game.tap('Mail');
  await game.tap('Collect all');
  await game.tap('OK');
  await game.page.keyboard.press('Escape');
  await shown('.lb-hud').waitFor();
  await textOf('.lb-tab .lb-dot').toBe('');
  // Read from the server's ledger, so the rewards have really been booked and weren't just shown.
  expect(walletOf(id)).toMatchObject({ cash: 55, coupons: 35, chips: 1 });
});

test('a task to use match items leads a player without any to where they are sold', async () => {
  await inLobby({ name: 'Nora' });
  // Lets the server answer, then makes every task in the answer lead to the shop. The first task
  // button will do, whichever tasks this player was given.
  await game.page.route('**/tasks?*', async route => {
    const response = await route.fetch();
    const view = await response.json();
    for (const task of view.tasks) task.go = 'shop';
    await route.fulfill({ response, json: view });
  });
  await tap('.lb-tasks');
  await tap('.pg-task-action .ui-btn');
  await game.seeText('Fireball');
});

test('training: a go whose answer was lost is there at the next visit, stays when it cannot be paid again, and counts once it is kept', async () => {
  const id = await inLobby({ name: 'Tess', cash: 5 });
  await openFeature(game, 'training');
  // `route.fetch()` lets the request reach the server, which makes the go and takes its price.
  // Then the answer is thrown away, so the page believes there was no connection.
  await game.page.route('**/training/roll', route => route.fetch().then(() => route.abort()));
  await tap('.train-actions .main');
  await game.seeText('No connection');
  await game.page.unroute('**/training/roll');
  await game.page.keyboard.press('Escape');
  await openFeature(game, 'training');
  // Asking for another go opens a dialog about paying. Closing it must leave the first result in
  // place, so that it can still be kept.
  await game.tap('Again');
  await game.seeText('A training go');
  await tap('.live-dialog .live-x');
  await game.tap('Awesome, keep it');
  await game.seeText('Successful training!');
  // The highest value is enough, since it doesn't matter which skill the go has raised.
  expect(Math.max(...Object.values(trainedOf(id)))).toBeGreaterThan(0);
  await game.seeText('Next free in');
});

test('a tier of the pass is collected, and the paid side bought once though its answer is lost', async () => {
  setClock(month.at(now()).endsAt); // On a month's last day the pass isn't sold.
  const id = await inLobby({ name: 'Pia', cash: 600 });
  addPassPoints(id, 95);
  await tap('.ps-entry');
  await tap('.ps-cell.free.ready .ps-hit');
  await game.seeText('You got 50 gold');
  // The purchase is made on the server and takes all 600 cash, but the page is told that it
  // failed.
  await game.page.route('**/pass/buy', async route => (await route.fetch()) && route.abort());
  await tap('.ps-sum .buy');
  await game.tap('Buy for 600 cash');
  await shown('.ns-toast.bad').waitFor();
  await game.page.unrouteAll();
  // The wait starts before the notice is sent; otherwise a quick answer could pass unseen. Once it
  // has arrived, the page has a fresh record from the server.
  const record = game.page.waitForResponse(/\/me$/);
  tell(id, 'notice', { kind: 'wallet' });
  await record;
  // Buys a second time with nothing left to pay with. The server has to treat it as the purchase
  // it already made: the pass unlocks and the cash ends at 0.
  await tap('.ps-sum .buy');
  await game.tap('Buy for 600 cash');
  await game.seeText('Unlocked!');
  expect(walletOf(id).cash).toBe(0);
});

test('a mouse turns the tiers of the pass with its wheel, and drags them', async () => {
  await inLobby({ name: 'Mo' });
  await tap('.ps-entry');
  const tiers = shown('.ps-scroller');
  const { x, y, width, height } = (await tiers.boundingBox())!;
  const offset = () => tiers.evaluate(({ scrollLeft }) => scrollLeft);
  const { mouse } = game.page;
  await mouse.move(x + width / 2, y + height / 4);
  const before = await offset();
  await mouse.wheel(0, 300);
  // Turning the wheel down by 300 moves the tiers sideways by 300. Dragging 200 to the right then
  // pulls them back, which leaves 300 - 200 = 100 beyond the start.
  await expect.poll(offset).toBe(before + 300);
  await mouse.down();
  await mouse.move(x + width / 2 + 200, y + height / 4, { steps: 4 });
  await expect.poll(offset).toBe(before + 100);
  await mouse.up();
});

test('the free spin needs no chip: its light stops on the prize, and chips bought during the spin are not lost nor bought twice', async () => {
  await inLobby({ name: 'Wren', level: 3, cash: 200 });
  await openFeature(game, 'wheel');
  // The server has made the spin already, but its answer comes only after that of the purchase.
  const [spun, bought] = [Promise.withResolvers<void>(), Promise.withResolvers<void>()];
  // The answer is fetched at once but handed to the page only when `bought` resolves. It thus
  // describes a wallet from before the purchase.
  await game.page.route('**/chance/spin', async route => {
    const response = await route.fetch();
    spun.resolve();
    await bought.promise;
    await route.fulfill({ response });
  });
  await tap('.ch1-spin');
  await spun.promise;
  await game.tap('5 chips');
  const packs = (await shown('.ch1-packs button').nth(1).boundingBox())!;
  // Close together, also on a busy machine, as none waits for the page: after a pause, a tap would be meant.
  const finger = { x: packs.x + packs.width / 2, y: packs.y + packs.height / 2, atMs: 0 };
  // The taps are started every 40 ms for 900 ms without waiting for one another, which makes some
  // twenty of them on the same spot.
  const taps: Promise<void>[] = [];
  for (const until = Date.now() + 900; Date.now() < until; await wait(40)) taps.push(game.swipe([finger]));
  await Promise.all(taps);
  // All those taps must amount to one purchase of 5 chips. The spin's answer is released after
  // this, so that it arrives last.
  await textOf('.ch1-pill[data-money="chips"]').toBe('5');
  bought.resolve();
  await game.seeText('Congratulations!');
  // The late answer must not put the older number of chips back, and the free spin must not have
  // taken one.
  expect(await shown('.ch1-pill[data-money="chips"]').textContent()).toBe('5');
  expect(await shown('.ch1-place.lit').getAttribute('aria-label')).toContain(
    await shown('.ch1-won-name').textContent(),
  );
});

test('a spin whose answer was lost shows its prize at the next tap, and is paid once, also when the wheel was closed', async () => {
  const id = await inLobby({ name: 'Ida', level: 3, coupons: 60 });
  await openFeature(game, 'wheel', { tab: 'coupon' });
  await game.page.route('**/chance/spin', route => route.fetch().then(() => route.abort()));
  await tap('.ch1-spin');
  await game.seeText('No connection');
  await game.page.unroute('**/chance/spin');
  await game.page.keyboard.press('Escape');
  await openFeature(game, 'wheel', { tab: 'coupon' });
  await tap('.ch1-spin');
  await game.seeText('Congratulations!');
  // Two taps on the spin button, but one spin on the server: the second tap got the result of the
  // first.
  expect(countOf(id, 'spins')).toBe(1);
});

test('who is called to a match while the wheel turns sees their prize once they have left the result', async () => {
  const id = await inLobby({ name: 'Lina', level: 3, coupons: 30, gold: 100 });
  const rival = createPlayer({ name: 'Kai', money: { gold: 100 } }).id;
  // Kai has no page. This player signs in with a device secret and talks to the server directly,
  // and must be online before the two can be paired.
  const kai = createTestPlayer(rival, addDevice(rival, null).secret, () => arena.origin);
  await kai.goOnline();
  await openFeature(game, 'wheel', { tab: 'coupon' });
  await tap('.ch1-spin');
  await shown('.ch1-place.lit').waitFor();
  // Kai challenges Lina and accepts for the fight, while her wheel has stopped but its prize isn't
  // shown yet.
  const called = await kai.call('POST /lobby/pair', { body: { target: { id }, stadium: 'park' } });
  await kai.call('POST /lobby/pair/answer', { body: { pairing: called.id, fight: true } });
  await sitDown(kai, await kai.heard('paired'));
  await shown('.fh').waitFor();
  // The prize must not cover the match. It is expected only after the lost match has been left,
  // and the locker room after that.
  expect(await game.page.locator('.ch1-won').count()).toBe(0);
  await loseMatch(game, 'Lina');
  await shown('.ch1-won').waitFor();
  await shown('.lk-room').waitFor();
});

test('who goes to the wheel for an armband finds it on its page when they are back', async () => {
  await inLobby({ name: 'Cato', level: 5, cash: 500 });
  await openFeature(game, 'locker', { item: 'armband' });
  await game.tap('To the Wheel');
  const armbandsLot = 0.46;
  // Works because the server draws in this same process. Every draw gives 0.46 until the spy is
  // restored, so it is set just before the spin and removed once the prize is shown.
  const drawn = vi.spyOn(chance, 'next').mockReturnValue(armbandsLot);
  await tap('.ch1-spin');
  await game.tap(shown('.ui-btn.buy').last());
  await game.seeText('Congratulations!');
  drawn.mockRestore();
  await game.tap('Collect');
  await game.page.keyboard.press('Escape');
  await textOf('.lk-armband .lk-number-tag').toBe('×1');
  expect(await shown('.lk-armband-none').count()).toBe(0);
});

test('maintenance begins and ends', async () => {
  await inLobby({ name: 'Max' });
  await openFeature(game, 'inbox');
  await shown('.pg-mail').first().waitFor();
  // Sets the end to ten minutes from now. The page counts down to it, so the text below is matched
  // with any number of minutes.
  setMaintenance(now() + 10 * 60_000);
  // Sent straight to the button, since the refusal of another call may cover it first.
  await game.page.locator('button', { hasText: 'Refresh' }).dispatchEvent('click');
  // Keeps this very element and not a selector, which would also match its successor. The wait
  // below can then tell that the screen has been replaced by a new one.
  const first = await shown('.pg-update').elementHandle();
  // A screen that is still loading now must not cover the one about maintenance.
  await openFeature(game, 'training');
  await game.page.waitForFunction(screen => !screen?.isConnected, first);
  await game.seeText(/We will be back in about \d+ min\./);
  // The first try is made while maintenance is still on and must be refused. The second comes
  // after it has ended and must remove the screen.
  await game.tap('Try again');
  await game.seeText('Still being updated.');
  setMaintenance(null);
  await game.tap('Try again');
  await game.seeText('The game is back!');
  expect(await shown('.pg-update').count()).toBe(0);
});
