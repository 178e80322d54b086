// Takes a page through a fun room, for tests and pictures.
import type { Game } from './driver.ts';
import { openFeature } from './features.ts';

export const funAct = ({ page, tap }: Game, act: string) =>
  tap(page.locator(`[data-fun-act=${act}]:enabled >> visible=true`).last());

/** Fills the form for a room. Each choice is a field and its value. */
export const chooseRules = async ({ page, tap }: Game, choices: Record<string, string | number>) => {
  for (const [field, value] of Object.entries(choices)) {
    await tap(page.locator(`[data-fun-field=${field}] button`));
    const option = page.locator(`.live-pop:not(.out) [data-val="${value}"]`);
    await option.scrollIntoViewIfNeeded();
    await tap(option);
  }
};

/** Opens the form from the lobby and fills it. */
export const buildRoom = async (game: Game, choices: Record<string, string | number>) => {
  await openFeature(game, 'chat', { tab: 'public' });
  await funAct(game, 'create');
  await chooseRules(game, choices);
};

/** Presses a button of the newest room's card. */
export const fromChat = async (game: Game, act: 'join' | 'watch') => {
  await openFeature(game, 'chat', { tab: 'public' });
  await funAct(game, act);
};
