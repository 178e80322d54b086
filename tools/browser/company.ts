// Other people for a browser's player to meet: they come through the game's own clients, without a page.
import { addDevice } from '../../server/players/devices.ts';
import { createPlayer, findByIdOrName } from '../../server/players/players.ts';
import { createTestPlayer } from '../../server/testing/player.ts';
import { levelStartXp } from '../../src/rules/levels.ts';
import type { Game } from './driver.ts';

export const idOf = (name: string) => findByIdOrName(name)!.id;

/** Another phone of this player, on the server of this game. */
export const phoneOf = ({ page }: Game, name: string) =>
  createTestPlayer(idOf(name), addDevice(idOf(name), null).secret, () => new URL(page.url()).origin);

export const newcomer = (game: Game, name: string, nation: string, level = 12) => {
  createPlayer({ name, nation, money: { xp: levelStartXp(level), gold: 2000 } });
  return phoneOf(game, name);
};

export const openFromLobby = ({ page, tap }: Game, feature: string) =>
  tap(page.locator(`.lb-hud [data-target="${feature}"]`).first());

export const tapTab = ({ page, tap }: Game, index: number) =>
  tap(page.locator('.ui-rail:visible').last().getByRole('tab', { includeHidden: true }).nth(index));

export const goBack = ({ page, tap }: Game) => tap(page.locator('.ui-back:visible'));

export const say = async ({ page }: Game, text: string) => {
  await page.locator('.ch-write input').fill(text);
  await page.keyboard.press('Enter');
};
