// npm run look -- pairing              from Play to the first kick, a rival who leaves, the flat screen, the Coach
// npm run look -- pairing ran coach    these of them
import { setTimeout } from 'node:timers/promises';
import { openMatch } from '../../../server/play/open-match.ts';
import { Pairing } from '../../../server/play/pairing.ts';
import { online, tell } from '../../../server/players/online.ts';
import { createPlayer } from '../../../server/players/players.ts';
import { installGoodGpu } from '../../browser/clock-and-gpu.ts';
import type { Game, GameOptions } from '../../browser/driver.ts';
import { enterLobby } from '../../browser/lobby.ts';
import type { Place } from '../studio.ts';

/** Waits until something shows and then for a given time, and takes the picture. */
type Snap = (name: string, selector: string, afterMs?: number) => Promise<void>;
/**
 * What a visit changes from the usual run: `player` is laid over the default player, `flat` has
 * the server's status say that pairing is off, and `walk` begins once the lobby has been entered.
 */
type Visit = { player?: GameOptions['player']; flat?: boolean; walk(game: Game, snap: Snap): Promise<void> };

/**
 * Goes from the lobby into the search. The picture of the modes comes before the tap on an open
 * one, and the main button of the dialog then confirms the choice.
 */
const findRival = async ({ page, tap }: Game, snap: Snap) => {
  await tap(page.locator('.lb-play'));
  await snap('mode', '.pv-modes', 500);
  await tap(page.locator('.pv-mode.open'));
  await tap(page.locator('.live-dialog-actions .main'));
};

const visits: Record<string, Visit> = {
  play: {
    async walk(game, snap) {
      await findRival(game, snap);
      await snap('search', '.pv-searching', 1200);
      // `.pv` names no phase, so for this picture and the next only the waiting times decide which
      // moment is caught. They add up: `count` comes at least 2.3 s after `search`.
      await snap('flight', '.pv', 300);
      await snap('count', '.pv', 2000);
      await snap('opening', '.pv[data-phase="vs"]', 600);
      await snap('versus', '.pv-vs.on', 800);
      await snap('curtain', '.pv-wipe', 120);
      await snap('kick', '.fh', 1500);
    },
  },
  ran: {
    async walk(_, snap) {
      // Takes the last of those online for the player of this page, so nobody else may come online
      // after the page does.
      const me = online.everybody().at(-1)!;
      const coward = createPlayer({ name: 'Otto Lark', nation: 'se' }).id;
      // The rival exists only as a stored player and has no page, so both parties are given the
      // device of the page's player.
      const party = (player: string) => ({
        player,
        device: online.deviceOf(me)!,
        show: (view: ReturnType<Pairing['viewFor']>) => tell(player, 'pairing', view),
        seat: () => {},
      });
      // Drives the server's pairing directly instead of tapping Play, because the rival has to
      // leave at a chosen moment.
      const pairing = new Pairing('challenge', {
        mode: openMatch,
        stadium: 'park',
        first: party(coward),
        second: party(me),
      });
      pairing.show();
      // Lets the pairing run for 4.5 s before the rival withdraws, so that the page has something
      // to break off.
      await setTimeout(4500);
      pairing.withdraw(coward);
      await snap('running', '.pv[data-phase="over"]', 500);
      await snap('ran', '.live-dialog', 400);
    },
  },
  flat: {
    flat: true,
    async walk({ page, tap }, snap) {
      await tap(page.locator('.lb-play'));
      await snap('flat-search', '.pv-flat', 1500);
      await snap('flat-versus', '.pv-flat-stats', 300);
    },
  },
  coach: {
    player: { body: 'girl', level: 1, coachLocked: true },
    async walk({ page, tap }, snap) {
      await snap('coach-lobby', '.tut-arrow svg', 2000);
      const arrow = (await page.locator('.tut-bubble').boundingBox())!;
      // Aims 20 pixels to the left of the bubble's left edge, at 55% of the window's height: y is
      // 198 in a window 360 high.
      await tap({ x: arrow.x - 20, y: page.viewportSize()!.height * 0.55 });
      await snap('coach-screen', '.coach-steps', 1500);
      await tap(page.locator('[data-screen="coach"] .ui-btn.main'));
      await snap('coach-count', '.pv', 3000);
      await snap('coach-versus', '.pv-vs.on', 800);
      await snap('coach-lesson', '.tut-lesson-layer.kick', 800);
    },
  },
};

const pairing: Place = async (studio, about) => {
  const names = ['Ines Faro', 'Nuno Valverde', 'Teo Marsh', 'Mira Vale'];
  for (const [name, { player, flat, walk }] of Object.entries(visits)) {
    // Without words every visit is made. A skipped one takes no name from the list.
    if (about.length > 0 && !about.includes(name)) continue;
    // The visit's own fields come last and win: the Coach's level 1 replaces the 8.
    const game = await studio.game({
      player: { name: names.pop(), nation: 'pt', level: 8, gold: 480, ...player },
    });
    const { page } = game;
    // An init script runs only when a page loads, so this and the route below must be in place
    // before the reload.
    await page.addInitScript(installGoodGpu);
    if (flat) {
      await page.route('**/status', async route => {
        const status = await (await route.fetch()).json();
        // Passes on the real status with just the pairing flag replaced, so the other flags stay
        // as the server has them.
        await route.fulfill({ json: { ...status, flags: { ...status.flags, pairing: { on: false } } } });
      });
    }
    await page.reload();
    await enterLobby(game);
    await walk(game, async (picture, selector, afterMs = 0) => {
      await page.locator(selector).first().waitFor();
      await page.waitForTimeout(afterMs);
      await studio.save(page, `pairing-${picture}`);
    }).finally(() => console.error([...new Set(game.errors)].join('\n')));
    await game.close();
  }
};
export default pairing;
