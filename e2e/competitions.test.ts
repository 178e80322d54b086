import { afterAll, afterEach, beforeAll, expect, test } from 'vitest';
import { now, setClock } from '../server/frame/clock.ts';
import { walletOf } from '../server/players/ledger.ts';
import { findByIdOrName } from '../server/players/players.ts';
import { minuteMs } from '../src/rules/calendar.ts';
import { type Arena, type Game, openArena } from '../tools/browser/driver.ts';
import { openFeature } from '../tools/browser/features.ts';
import { enterLobby } from '../tools/browser/lobby.ts';

let arena: Arena;
let game: Game;

beforeAll(async () => {
  arena = await openArena();
});
afterEach(async () => {
  expect(game.errors.filter(error => !error.startsWith('Failed to load resource'))).toEqual([]);
  await game.close();
});
afterAll(() => arena?.close());

const arrive = async (name: string) => {
  game = await arena.open({ width: 844, height: 390, player: { name, level: 24, gold: 2000, cash: 500 } });
  await enterLobby(game);
  return () => walletOf(findByIdOrName(name)!.id).cash;
};
const inMatch = () => game.page.locator('[data-screen="match"]').waitFor({ timeout: 90_000 });

test('a player finds himself in his group, bets once though an answer is lost, and challenges a boss', async () => {
  const cash = await arrive('Mira');
  const { page, tap, seeText } = game;
  await openFeature(game, 'league');
  await page.locator('.bd-list .me', { hasText: 'Mira' }).waitFor();
  expect(await page.locator('.bd-list .bd-row').count()).toBe(20);

  await openFeature(game, 'bet');
  const requestIds = new Set<string>();
  let losing = true;
  await page.route('**/bet/place', async route => {
    requestIds.add(route.request().postDataJSON().requestId);
    const response = await route.fetch();
    await (losing ? route.abort() : route.fulfill({ response }));
  });
  await tap(page.locator('.bt-page .ui-btn.main'));
  await expect.poll(cash, { timeout: 20_000 }).toBe(450);
  const again = page.locator('.bt-page .ui-btn.main:not([aria-busy])');
  await again.waitFor();
  losing = false;
  await tap(again);
  await seeText('Bet placed. Good luck!');
  expect([requestIds.size, cash()]).toEqual([1, 450]);

  await openFeature(game, 'boss');
  await page.locator('.bs-page', { hasText: 'Boss 1 of 42' }).waitFor();
  await tap(page.locator('.bs-page .tr-foot .main'));
  await inMatch();
});

test('a knockout calls a player who has gone back to the lobby, and takes him into his match', async () => {
  const cash = await arrive('Otto');
  const { page, tap, seeText } = game;
  await openFeature(game, 'knockout');
  await tap(page.locator('.ko-page .tr-foot .main'));
  await tap(page.locator('.live-dialog .main'));
  await tap('Keep Browsing');
  await page.locator('.ko-pill', { hasText: '(1/8)' }).waitFor();
  expect(cash()).toBe(450);

  setClock(now() + 14 * minuteMs);
  await tap("I'm Ready");
  await seeText('Check-In confirmed!');
  setClock(now() + minuteMs);
  await tap('Join Match Now');
  await inMatch();
});
