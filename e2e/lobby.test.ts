import { afterAll, afterEach, beforeAll, expect, test } from 'vitest';
import { now, setClock } from '../server/frame/clock.ts';
import { lobbyFor } from '../server/hub/lobby.ts';
import { online } from '../server/players/online.ts';
import { findByIdOrName } from '../server/players/players.ts';
import { wait } from '../src/base/wait.ts';
import { minuteMs } from '../src/rules/calendar.ts';
import { idOf, newcomer } from '../tools/browser/company.ts';
import { type Arena, type Game, type GameOptions, hidePage, openArena } from '../tools/browser/driver.ts';
import { openFeature } from '../tools/browser/features.ts';
import { dragRow, enterLobby, platesOf, startAsNewcomer } from '../tools/browser/lobby.ts';

let arena: Arena;
const games: Game[] = [];

beforeAll(async () => {
  arena = await openArena();
});
afterEach(async () => {
  for (const game of games.splice(0)) {
    // A file or call that isn't there is a network error, and the game goes on without it.
    expect(game.errors.filter(error => !error.startsWith('Failed to load resource'))).toEqual([]);
    await game.close();
  }
});
afterAll(() => arena?.close());

const open = async (options: GameOptions) => {
  const game = await arena.open({ others: true, ...options });
  games.push(game);
  return game;
};
const inLobby = async (player: GameOptions['player'], options?: GameOptions) => {
  const game = await open({ player, ...options });
  await enterLobby(game);
  return game;
};
const plates = (game: Game) => expect.poll(async () => (await platesOf(game)).join(' | '));
/** The files that the page has been sent since it was opened, not counting what the browser had kept. */
const filesSent = ({ page }: Game) =>
  page.evaluate(() =>
    (performance.getEntriesByType('resource') as PerformanceResourceTiming[])
      .filter(({ name, transferSize }) => transferSize > 0 && /\.\w+(\?v=\w+)?$/.test(name))
      .map(({ name }) => name),
  );
const plate = ({ page }: Game, words: string) => page.locator('.lb-slot:visible', { hasText: words });

test('a first visit drops into a lobby that shows only the newcomer and the Coach', async () => {
  const game = await open({});
  await startAsNewcomer(game, 'Nova Vale');
  await plates(game).toMatch(/^You10 \| Coach's CornerTap him to start$/);
  const buttons = await game.page.locator('.lb-hud button:visible').all();
  expect(await Promise.all(buttons.map(button => button.getAttribute('aria-label')))).toEqual(['Settings']);
});

test('a player who is short of gold drags the row to an entrance, and a tap on its plate glides there', async () => {
  const game = await inLobby({ name: 'Mira', level: 3, gold: 5 });
  await plates(game).toMatch(/You.*PlayW010/);
  await game.page.locator('.lb-you .es-status-dot.busy').waitFor();
  await dragRow(game, 3);
  await plates(game).toContain('KnockoutLevel 20');
  const place = async () => (await plate(game, 'Knockout').boundingBox())?.x ?? 0;
  const before = await place();
  await game.tap(plate(game, 'Knockout'));
  await expect.poll(place).toBeLessThan(before - 50);
});

test('two players see each other come, change and go', async () => {
  const anna = await inLobby({ name: 'Anna', gold: 100 });
  await dragRow(anna, -2);
  const ben = await inLobby({ name: 'Ben', level: 7, gold: 100 });
  await dragRow(ben, -2);
  await plates(anna).toContain('Ben');
  await plates(ben).toContain('Anna');
  await anna.page.getByLabel('2 players here').waitFor();

  const search = online.search.bind(null, findByIdOrName('Ben')!.id);
  search({ stadium: 'park', mode: 'quick' });
  await plate(anna, 'Ben').getByLabel('Busy').waitFor();
  search(null);
  await plate(anna, 'Ben').getByLabel('Available').waitFor();

  // Ben leaves the game open behind another app, and comes back to it.
  await hidePage(ben.page, true);
  await plate(anna, 'Ben').getByLabel('Busy').waitFor();
  setClock(now() + 5 * minuteMs);
  await plates(anna).not.toContain('Ben');
  await hidePage(ben.page, false);
  await plates(anna).toContain('Ben');
  await plates(ben).toContain('Anna');

  await games.pop()!.close();
  await plates(anna).not.toContain('Ben');
});

test('the robot that is challenged from the row is the one who comes, and an impatient second tap goes nowhere', async () => {
  const game = await inLobby({ name: 'Mona', level: 30, gold: 100 });
  await game.page.route('**/scene-*.js', async route => {
    await wait(1500);
    await route.continue();
  });
  await dragRow(game, -2);
  const { name } = lobbyFor(idOf('Mona'), 'park').people[0];
  await game.tap(plate(game, name));
  await game.tap(game.page.locator('.pc-main [data-act="challenge"]'));
  await game.tap(plate(game, name)); // The lobby shows until the pairing's script has come.
  await game.page.locator('.pv-label', { hasText: name }).waitFor({ state: 'attached' });
  expect(await game.page.locator('.pc-main').count()).toBe(0);
});

test('at the title, in practice and behind another app nobody is called to a match', async () => {
  const game = await open({ player: { name: 'Cleo', gold: 100 } });
  const rival = newcomer(game, 'Dario', 'it');
  await rival.goOnline();
  const target = { id: idOf('Cleo') };
  const refusal = async () => {
    const card = { params: { who: target.id }, query: { stadium: 'park' } };
    return (await rival.call('GET /lobby/card/:who', card)).challenge.refusal?.error;
  };
  await expect.poll(refusal).toBe('busy');
  await enterLobby(game);
  await expect.poll(refusal).toBeUndefined();
  await openFeature(game, 'modes');
  const play = game.page.locator('.tp-card .ui-btn').first();
  await play.click({ trial: true }); // The cards are still sliding in.
  await game.tap(play);
  await expect.poll(refusal).toBe('busy');

  const sentBefore = await filesSent(game);
  await game.page.reload();
  await enterLobby(game);
  await expect.poll(refusal).toBeUndefined();
  const sentAgain = (await filesSent(game)).filter(file => sentBefore.includes(file));
  expect(sentAgain).toEqual([]); // Nor were they asked for: the browser may keep them.
  await hidePage(game.page, true);
  setClock(now() + 26_000);
  await expect.poll(refusal).toBe('busy');
  await hidePage(game.page, false);
  await expect.poll(refusal).toBeUndefined();
  await rival.call('POST /lobby/pair', { body: { target, stadium: 'park' } });
  await game.page.locator('.pv-label', { hasText: 'Dario' }).waitFor();
});
