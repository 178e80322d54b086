// What a visit is: for most places a screen that opens, and for some what a player does there.
import { grant } from '../../server/rewards/grant.ts';
import { wait } from '../../src/base/wait.ts';
import type { Game } from '../browser/driver.ts';
import { mainScreens, openFeature } from '../browser/features.ts';
import { prepareOnServer, roomOf } from '../browser/locker.ts';

const lookRoundMs = 1200;

const screens = new Set(
  Object.values(mainScreens)
    .flat()
    .filter(name => name !== null),
);

/** Each visit begins in the lobby. */
export const visits: Record<string, (game: Game) => Promise<unknown>> = {
  lobby: () => wait(lookRoundMs),
  ...Object.fromEntries(
    [...screens].map(name => [
      name,
      async (game: Game) => {
        await openFeature(game, name);
        await wait(lookRoundMs);
      },
    ]),
  ),
  async 'try-on'(game) {
    const { page, tap } = game;
    await openFeature(game, 'locker', { folder: 'jersey' });
    for (const index of [1, 2, 3]) {
      await tap(page.locator('.lk-shelf .kit-tile[data-item]').nth(index));
      await page.locator('.lk-stage-box:not(.lk-loading)').waitFor();
    }
  },
  async 'box-show'(game) {
    const { page, tap } = game;
    await openFeature(game, 'locker');
    const room = roomOf(game);
    await room.railTab('skins');
    await room.subTab(1);
    await tap(page.locator('.cl-inspector > .ui-btn').first());
    await page.locator('.cl-reveal').waitFor();
  },
  async 'lucky-box'(game) {
    const { page, tap } = game;
    await openFeature(game, 'locker');
    const room = roomOf(game);
    await room.railTab('items');
    await room.subTab(1);
    await tap(page.locator('.lk-boost-lucky > .ui-btn'));
    await page.locator('.lb1-prize').first().waitFor();
    await tap(page.locator('.lb1-foot .ui-btn'));
    await page.locator('.ch1-won').waitFor();
  },
  async card(game) {
    await openFeature(game, 'playerCard', { seed: { id: null, robotId: 17, name: '' } });
    await wait(lookRoundMs);
  },
};

/** Gives the player what so many visits use up. */
export const equip = (name: string, count: number) =>
  prepareOnServer(name, player => {
    grant(player, { keys: count, boxes: [{ colour: 'red', count }] }, 'trial');
    grant(player, { items: [{ item: 'luckybag', count }] }, 'trial');
  });

/** Closes whatever is open, until only the lobby is left. */
export const goHome = async ({ page }: Game) => {
  for (let presses = 0; ; presses++) {
    const { screen, layered } = await page.evaluate(() => ({
      screen: document.querySelector<HTMLElement>('.live-screen:not([hidden])')?.dataset.screen,
      layered: history.state?.uiGuard === true,
    }));
    if (screen === 'lobby' && !layered) return;
    if (presses > 60) throw new Error(`No way home from ${screen}`);
    await page.keyboard.press('Escape');
    await wait(350);
  }
};
