// Plays the first match in Firefox, where it is installed.
import { expect, onTestFinished, test } from 'vitest';
import { installedBrowser } from '../tools/browser/chromium.ts';
import { openGame } from '../tools/browser/driver.ts';
import { openFirefox } from '../tools/browser/firefox.ts';
import { startAsNewcomer } from '../tools/browser/lobby.ts';
import { startOwnServer } from '../tools/browser/own-server.ts';

const executablePath = installedBrowser('Firefox');
const [width, height] = [640, 320];

/** Runs in the page. Tells what there is to do for the player, or null for nothing. */
const nextMove = () => {
  if (document.querySelector('.cr-banner')) return 'over';
  if (document.querySelector('.tut-lesson-layer.keep')) return 'lesson';
  if (document.querySelector('.tut-lesson-layer.kick, .fh-timer:not([hidden])')) return 'shoot';
  return document.querySelector('.fh.keeping.flying:not(.reacting)') ? 'dive' : null;
};

test.runIf(executablePath)('a new player beats or loses to the Coach in Firefox', async () => {
  const server = await startOwnServer([]);
  const browser = await openFirefox(executablePath!);
  onTestFinished(async () => {
    await browser.close();
    await server.close();
  });
  const game = await openGame(browser, `http://localhost:${server.port}`, { width, height, touch: false });
  const { page, tap, swipe } = game;
  await startAsNewcomer(game, 'Nova Vale');
  await tap('Tap him to start');
  await tap(page.locator('[data-screen="coach"] .ui-btn.main'));

  const stroke = (aside: number, up: number) =>
    swipe(
      [0, 0.25, 0.5, 0.75, 1].map(share => ({
        x: width / 2 + aside * height * share,
        y: height * (0.77 - up * share),
        atMs: 120 * share,
      })),
    );
  const moves = {
    lesson: () => tap('Got it'),
    shoot: () => stroke(0.2, 0.42),
    dive: () => stroke(-0.3, 0.3),
  };
  for (;;) {
    const found = await page.waitForFunction(nextMove, null, { polling: 50 });
    const move = (await found.jsonValue())!;
    if (move === 'over') break;
    await moves[move]();
    await page.waitForTimeout(500);
  }
  expect(await page.locator('.cr-banner').innerText()).toMatch(/You (win|lose)/);
  expect(game.errors.filter(error => !error.includes('Failed to load resource'))).toEqual([]);
});
