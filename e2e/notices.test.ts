import { afterAll, beforeAll, expect, test } from 'vitest';
import type { PlainFeature } from '../src/shell/feature-names.ts';
import { goBack } from '../tools/browser/company.ts';
import { type Arena, type Game, openArena } from '../tools/browser/driver.ts';
import { openFeature } from '../tools/browser/features.ts';
import { buildRoom, funAct } from '../tools/browser/fun.ts';
import { enterLobby } from '../tools/browser/lobby.ts';

let arena: Arena;

beforeAll(async () => {
  arena = await openArena();
});
afterAll(() => arena?.close());

const sizes = [
  [640, 320],
  [740, 360],
  [844, 390],
  [1024, 768],
  [1180, 820],
  [1366, 768],
];

/** Shows a toast that stays. Like `findNav`, it is a text, so that no build tool rewrites its `import`. */
const showToast = `(async () => {
  for (const { name } of performance.getEntriesByType('resource')) {
    if (!name.endsWith('.js') || !(await (await fetch(name)).text()).includes('ns-toast')) continue;
    const toast = Object.values(await import(name)).find(value => typeof value === 'function' && /ns-toast/.test(value));
    if (toast) return toast('Saved', 'good', 600_000);
  }
  throw new Error('No script of the page exports toast.');
})()`;

/** Runs in the page. Names each notice that lies on something to tap, to write in or to win. */
const listCovered = () => {
  const notices = [...document.querySelectorAll('.ns-slot > *')].filter(notice => notice.checkVisibility());
  const covered = new Set<string>();
  for (const notice of notices) {
    const { left, right, top, bottom } = notice.getBoundingClientRect();
    for (let x = left + 1; x < right; x += 4) {
      for (let y = top + 1; y < bottom; y += 4) {
        const below = document.elementsFromPoint(x, y).find(element => !element.closest('.ns-stack'));
        // The line of a lost connection lies on the player's name, which the game doesn't know meanwhile.
        const control = below?.closest('button:not(.kit-bar-me), input, a, .ch1-place');
        if (control) covered.add(`${notice.textContent} on ${control.textContent || control.className}`);
      }
    }
  }
  return { notices: notices.length, covered: [...covered] };
};

const searchForEverything = async (game: Game) => {
  const { page, tap } = game;
  await openFeature(game, 'knockout');
  await tap(page.locator('[data-screen=knockout] .tr-foot .main'));
  await tap(page.locator('.live-dialog .main'));
  await goBack(game);
  await buildRoom(game, { format: '1v1' });
  await funAct(game, 'submit');
  await funAct(game, 'minimize');
  await page.locator('.ns-slot > .kit-pill').nth(1).waitFor();
};

test('no notice lies on a button, whatever is below it and on whatever screen', async () => {
  const player = { name: 'Mira', level: 24, gold: 9000, cash: 900 };
  const game = await arena.open({ width: 844, height: 390, player });
  const { page } = game;
  /** `notices`: how many there are at least. */
  const look = async (place: string, notices: number) => {
    for (const [width, height] of sizes) {
      await page.setViewportSize({ width, height });
      const where = `${place} ${width}x${height}`;
      await page.waitForTimeout(500); // The notices find their place a moment after the screen has.
      expect((await page.evaluate(listCovered)).notices, where).toBeGreaterThanOrEqual(notices);
      // On a busy machine the page may not have drawn the screen yet.
      const covered = async () => (await page.evaluate(listCovered)).covered;
      await expect.poll(covered, { message: where, timeout: 10_000 }).toEqual([]);
    }
  };
  const lookAt = async (feature: PlainFeature, ready: string, notices: number) => {
    await openFeature(game, feature);
    await page.locator(`${ready} >> visible=true`).first().waitFor();
    await look(feature, notices);
    await goBack(game);
  };
  await enterLobby(game);
  await searchForEverything(game);
  await look('lobby', 2);
  await lookAt('ranks', '.bd-row', 2);
  await lookAt('bet', '.ui-rail', 2);
  // The pill of a fun room stands only where the chat does.
  await lookAt('cup', '.ui-rail', 1);
  await lookAt('champions', '.ui-rail', 1);
  await lookAt('wheel', '.ch1-place', 1);
  await openFeature(game, 'hudLayout');
  await page.getByText('Test tap').waitFor();
  await look('hudLayout', 0);
  await page.keyboard.press('Escape');
  // Where a toast can lie on a tab or on the lobby's television, it does so for two seconds. Elsewhere it must not.
  await page.evaluate(showToast);
  await lookAt('team', '.live-input-field', 3);
  await lookAt('locker', '.lk-shelf .kit-tile', 3);

  // Without the server the searches end sooner or later, but the line that says so stays long.
  await page.context().setOffline(true);
  await page.locator('.conn-banner').waitFor();
  await look('lobby', 2);
  await lookAt('settings', '.ui-back', 2);
  await lookAt('locker', '.ui-back', 2);
});
