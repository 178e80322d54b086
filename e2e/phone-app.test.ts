// The page in the web view of a phone's app: its files come with the app, and the server is elsewhere.
import { mkdtempSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { afterAll, afterEach, beforeAll, expect, test, vi } from 'vitest';
import { type Arena, type Game, type GameOptions, openArena } from '../tools/browser/driver.ts';
import { openFeature } from '../tools/browser/features.ts';
import { enterLobby, startAsNewcomer } from '../tools/browser/lobby.ts';
import { appOrigin, type Phone, startApp } from '../tools/browser/phone-app.ts';
import { buildPage } from '../tools/build.ts';

const folder = mkdtempSync(join(tmpdir(), 'penalty-app-'));
let arena: Arena;
let game: Game;

// The order matters: the arena must be open before its origin is known, and the origin must be in
// the environment before the build, which puts it into the page.
beforeAll(async () => {
  arena = await openArena();
  vi.stubEnv('VITE_GAME_SERVER', arena.origin);
  await buildPage({ into: folder });
});
// `game` is still unset when the first test fails before its page opens.
afterEach(() => game?.close());
afterAll(async () => {
  vi.unstubAllEnvs();
  await arena?.close();
  rmSync(folder, { recursive: true, force: true });
});

/**
 * Stores the page's game in the shared `game`, which `afterEach` closes. The options come last, so
 * a test can replace the size or add a player.
 */
const open = async (phone: Phone, options?: GameOptions) => {
  const prepare: GameOptions['prepare'] = page => startApp(page, phone, folder);
  game = await arena.open({ origin: appOrigin, prepare, width: 844, height: 390, ...options });
  return game.page;
};

test('a player whose phone has a broken key store is known at the next start, and moves there once it works', async () => {
  // The test keeps hold of this object and changes `keyStore` between starts, while `kept` stands
  // for what the phone remembers across them.
  const phone: Phone = { keyStore: 'never answers', kept: new Map() };
  const page = await open(phone);
  const inPage = () => page.evaluate(() => localStorage.getItem('penalty.session'));
  await startAsNewcomer(game, 'Tilda Rye');
  await expect.poll(inPage).toContain('secret');
  // With `fails` the player must still be recognised from the session in `localStorage`. With
  // `works` the session has to move, which the checks after the loop show: nothing is left in the
  // page, and the secret is in `kept`.
  for (const keyStore of ['fails', 'works'] as const) {
    phone.keyStore = keyStore;
    await page.reload();
    await enterLobby(game);
    // While the Coach's first match is ahead, the bar with the player's name is hidden.
    await page.locator('.kit-bar-name', { hasText: 'Tilda Rye' }).waitFor({ state: 'attached' });
  }
  expect(await inPage()).toBeNull();
  expect(JSON.parse(phone.kept.get('penalty.session')!).secret).toBeTruthy();
  expect(game.errors).toEqual([]);
});

test('the recovery code that is said to be copied is on the clipboard', async () => {
  const page = await open({ keyStore: 'works', kept: new Map() }, { player: { name: 'Anna' } });
  await enterLobby(game);
  await openFeature(game, 'accountForms', { tab: 'create' });
  const fields = page.locator('[data-screen="accountForms"] input');
  for (const [index, text] of ['anna', 'long enough', 'long enough'].entries())
    await fields.nth(index).fill(text);
  await game.tap('Create account');
  const groups = page.locator('.forms-code-card .forms-code b');
  await game.tap('Copy');
  await game.seeText('Copied.');
  const copied = await page.evaluate(() => navigator.clipboard.readText());
  // The card shows the code in separate groups, and the clipboard must hold them joined by
  // hyphens: `AB` and `CD` would be copied as `AB-CD`.
  expect(copied).toBe((await groups.allTextContents()).join('-'));
});
