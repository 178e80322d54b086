// Takes a page through the locker room, for tests, pictures and benchmarks.
import { transaction } from '../../server/frame/database.ts';
import { findByIdOrName } from '../../server/players/players.ts';
import type { Game } from './driver.ts';
import { enterLobby } from './lobby.ts';

/** Changes what the server, which runs in this process, holds for a player. */
export const prepareOnServer = (name: string, work: (player: string) => void) =>
  transaction(() => work(findByIdOrName(name)!.id));

export const roomOf = ({ page, tap }: Game) => {
  const tile = (item: string) => page.locator(`.kit-tile[data-item="${item}"]`);
  const railTab = (tab: string) =>
    tap(
      page.locator('.lk-room .ui-rail > button').nth(['hot', 'gear', 'skins', 'items', 'looks'].indexOf(tab)),
    );
  return {
    tile,
    railTab,
    /** The last button of the buy bar. */
    action: page.locator('.kit-buybar.on .kit-buybar-actions > :last-child'),
    details: page.locator('.kit-buybar.on [data-act="details"]'),
    back: () => tap(page.locator('.lk-room > .kit-back')),
    async subTab(index: number) {
      const tab = page.locator('.lk-subtabs > .ui-tab').nth(index);
      await tab.scrollIntoViewIfNeeded();
      await tap(tab);
    },
    async folder(tab: 'gear' | 'looks', folder: string) {
      if (!(await page.locator(`[data-folder="${folder}"]`).isVisible())) {
        await railTab('items');
        await railTab(tab);
      }
      await tap(page.locator(`[data-folder="${folder}"]`));
    },
    async pick(item: string) {
      await tile(item).scrollIntoViewIfNeeded();
      await tap(tile(item));
    },
  };
};

/** Goes from the title to the locker room. */
export const enterLocker = async (game: Game) => {
  await enterLobby(game);
  await game.tap(game.page.locator('.lb-locker'));
  await game.page.locator('.lk-shelf .kit-tile').first().waitFor();
  return roomOf(game);
};
