// Two players of the built game, each with a connection of their own to one server.
import { createTestPlayer } from '../../server/testing/player.ts';
import { launchChromium } from './chromium.ts';
import { closeCallIn } from './close-call.ts';
import type { GameOptions } from './driver.ts';
import { type Duellist, openDuellist, type Style } from './duellist.ts';
import { enterLobby } from './lobby.ts';
import { startOwnServer } from './own-server.ts';

const names = ['Mira Stone', 'Otto Lark'];

/** Opens the title for both players. `screens` are their windows and settings. */
export const openDuel = async (
  screens: [GameOptions, GameOptions],
  styles: [Style, Style] = ['sure', 'wild'],
) => {
  const server = await startOwnServer(names);
  // Each page has a browser of its own. In one browser, the two would take turns at drawing.
  const browsers = await Promise.all(names.map(() => launchChromium()));
  const players = await Promise.all(
    server.secrets.map((secret, one) =>
      openDuellist(browsers[one], server.port, { ...screens[one], secret }, styles[one]),
    ),
  );
  const each = <Value>(step: (player: Duellist) => Promise<Value>) => Promise.all(players.map(step));
  const tap = (selector: string) => each(player => player.tap(player.page.locator(selector).first()));
  const see = (selector: string) => each(({ page }) => page.locator(selector).first().waitFor());
  const accounts = server.secrets.map(secret =>
    createTestPlayer('', secret, () => `http://127.0.0.1:${server.port}`),
  );

  return {
    server,
    players,
    accounts,
    each,
    tap,
    see,
    gold: () => Promise.all(accounts.map(async account => (await account.me()).wallet!.gold)),
    /** Makes the player's next shot one that has to be reviewed, unless the keeper dives. */
    aimCloseCall({ thumb }: Duellist) {
      thumb.aim = async (from, aspect) => closeCallIn((await server.matches())[0], from, aspect);
    },
    /** Takes both players from the title to the count-down. */
    async meet() {
      await each(enterLobby);
      await tap('.lb-play');
      await tap('.pv-mode.open');
      await tap('.live-dialog-actions .main');
      await see('[data-screen="pairing"], .fh');
    },
    /** Gives up whatever they play, and brings both back to the title. */
    async startOver() {
      const ends = '.cr-box, .live-reconnect.tooLate';
      const [first, second] = players;
      await each(player => player.rest());
      // A kick that is under way might end the match while the question is open. A keeper's page learns of it late, so
      // the page of the one who leaves is looked at last.
      for (const { page } of [second, first])
        await page.locator(`.fh:not(.flying, .over), ${ends}`).first().waitFor();
      if ((await first.page.locator(ends).count()) === 0) {
        await first.leaveMatch();
        await second.page.locator(ends).waitFor();
      }
      server.beginDay();
      await each(async player => {
        await player.page.evaluate(() => sessionStorage.clear());
        await player.page.reload();
        player.thumb.rests = false;
      });
    },
    async close() {
      await each(player => player.close());
      await Promise.all(browsers.map(browser => browser.close()));
      await server.close();
    },
  };
};

export type Duel = Awaited<ReturnType<typeof openDuel>>;
