// Match items in the built game: arranged, placed, and used against another player.
import { afterAll, beforeAll, expect, test } from 'vitest';
import { addStock, countInStock } from '../server/locker/stock.ts';
import { addDevice } from '../server/players/devices.ts';
import { createPlayer } from '../server/players/players.ts';
import { matchItemIds } from '../src/rules/items/match-items.ts';
import { type Arena, type Game, openArena } from '../tools/browser/driver.ts';
import { openFeature } from '../tools/browser/features.ts';
import { enterLobby } from '../tools/browser/lobby.ts';

let arena: Arena;
beforeAll(async () => {
  arena = await openArena();
});
afterAll(() => arena.close());

const openPlayer = async (name: string) => {
  const { id } = createPlayer({ name, money: { gold: 5000 } });
  for (const item of matchItemIds) addStock(id, item, 20);
  const game = await arena.open({ secret: addDevice(id, null).secret });
  await enterLobby(game);
  return { ...game, id, stock: countInStock(id, 'tomato') };
};

const tap = (game: Game, selector: string) => game.tap(game.page.locator(selector).first());
const see = ({ page }: Game, selector: string) => page.locator(selector).first().waitFor();

const drag = async (game: Game, selector: string, to: { x: number; y: number }) => {
  const button = game.page.locator(selector);
  // A button that was refused is still sliding back to its place.
  await button.evaluate(element => Promise.all(element.getAnimations().map(({ finished }) => finished)));
  const { x, y } = (await button.boundingBox())!;
  await game.swipe(
    [0, 0.5, 1].map(share => ({
      x: x + 20 + (to.x - x - 20) * share,
      y: y + 30 + (to.y - y - 30) * share,
      atMs: share * 200,
    })),
  );
};

test('a player arranges his buttons, and uses them in a match', async () => {
  const players = await Promise.all(['Mira Stone', 'Otto Lark'].map(openPlayer));
  const [mira] = players;
  await openFeature(mira, 'itemLoadout');
  await tap(mira, '.il-tray [data-item="rugbyball"]');
  await tap(mira, '.il-tray [data-item="mooncake"]');
  await tap(mira, '.il-customize');
  await see(mira, '.hle-slot[data-slot="7"][data-item="mooncake"]');
  await drag(mira, '.hle-slot[data-slot="7"]', { x: 320, y: 240 });
  // The warning hides by itself, but its words stay in the page.
  expect(await mira.page.locator('.hle-warn').textContent()).toBe('Cannot cover the ball swipe zone');
  await drag(mira, '.hle-slot[data-slot="7"]', { x: 500, y: 250 });
  await tap(mira, '.hle-dock .ui-btn.main');
  await see(mira, '.il-dock');
  const saved = await mira.page.evaluate(() => JSON.parse(localStorage.getItem('penalty.prefs')!));
  expect(Object.keys(saved.itemHudLayout)).toEqual(['shooter']);
  expect(saved.itemHudLayout.shooter.slots[7].x).toBeCloseTo(500 / 640, 1);
  await tap(mira, '.ui-back');

  await Promise.all(
    players.map(async player => {
      for (const button of ['.lb-play', '.pv-mode.open', '.live-dialog-actions .main'])
        await tap(player, button);
      await see(player, '.pv-kick-off');
      // On a busy machine the match may begin by itself before the button is pressed.
      void tap(player, '.pv-kick-off').catch(() => {});
      await see(player, '.fh-items.in [data-item="tomato"]');
      await tap(player, '.fh-items.in [data-item="tomato"]');
      await see(player, '.fh-item.armed:not(.busy)');
      await see(player, '.ifx-splat:not([hidden])');
      expect(countInStock(player.id, 'tomato')).toBe(player.stock - 1);
      expect(await player.page.locator('[data-item="tomato"] .fh-item-count').textContent()).toBe(
        String(player.stock - 1),
      );
    }),
  );
  await Promise.all(players.map((player, one) => player.picture(`looks/match-items-match-${one + 1}.png`)));
  // Of a kick-off that was pressed after the match had begun the server says that it is too late.
  const ofMatchItems = (error: string) => !/404|pair.answer/.test(error) || /itemfx|matchitems/.test(error);
  expect(players.flatMap(({ errors }) => errors).filter(ofMatchItems)).toEqual([]);
});
