// A first visit with one thumb: a name, the Coach's lessons, and a real match against a robot.
import { chromium } from 'playwright-core';
import { expect, onTestFinished, test } from 'vitest';
import { chromiumArguments, findChromium } from '../tools/browser/chromium.ts';
import { openDuellist } from '../tools/browser/duellist.ts';
import { startOwnServer } from '../tools/browser/own-server.ts';

const screen = { width: 640, height: 320, prefs: { graphics: 'low', graphicsChosen: true } };
const matchMs = 400_000;

test('a new player is held by the Coach, learns from him, beats him, and plays for real', {
  timeout: 900_000,
}, async () => {
  const server = await startOwnServer([]);
  const browser = await chromium.launch({ executablePath: findChromium(), args: chromiumArguments });
  const player = await openDuellist(browser, server.port, screen, 'keen');
  onTestFinished(async () => {
    await player.close();
    await browser.close();
    await server.close();
  });
  const { page, tap, swipe, seeText } = player;
  const see = (selector: string, timeout?: number) => page.locator(selector).first().waitFor({ timeout });

  await tap(page.locator('.title.ready .ui-btn.main'));
  await page.getByRole('textbox', { name: 'Your name' }).fill('Alma');
  await seeText('name is free');
  await tap(page.getByRole('button', { name: 'Your country' }));
  await tap(page.getByRole('option').first());
  await tap('Start');

  await see('.tut-arrow svg');
  expect(await page.locator('.lb-play').isVisible()).toBe(false);
  await tap('Tap him to start');
  await tap(page.locator('[data-screen="coach"] .ui-btn.main'));
  // A match that was opened again after a reload teaches like any other.
  await see('.tut-lesson-layer.kick');
  await page.reload();

  for (let won = false; !won; ) {
    await see('.tut-lesson-layer.kick');
    await swipe([0, 0.5, 1].map(share => ({ x: 320 + 70 * share, y: 246 - 140 * share, atMs: 120 * share })));
    await see('.tut-lesson-layer.keep');
    const shot = player.next('shot');
    await tap('Got it');
    expect(await shot).toMatchObject({ kick: 2 });
    await see('.cr-banner', matchMs);
    won = (await page.locator('.cr-banner').innerText()) === 'You win';
    if (!won) await tap('Play again');
  }
  await seeText('the Coach’s prize');
  await tap(page.locator('.cr-leave'));
  await see('html:not(.tut-on)');

  // The way out of the lesson leads through the locker room.
  const atHome = async () => {
    const home = await page.locator('[data-screen="lobby"]').isVisible();
    if (!home) await page.keyboard.press('Escape');
    return home;
  };
  await page.waitForTimeout(2000);
  await expect.poll(atHome, { interval: 1000 }).toBe(true);
  const welcomed = player.next('welcome');
  const ended = player.next('matchEnd');
  await tap(page.locator('.lb-play'));
  await tap('Find a rival');
  expect(await welcomed).toMatchObject({
    mode: 'league',
    opponent: { id: null, robotId: expect.any(Number) },
  });
  await see('.fh');
  expect(await page.locator('.tut-lesson-layer').count()).toBe(0);
  await see('.cr-banner', matchMs);
  const { perPlayer, you, endReason } = await ended;
  expect({ endReason, ...perPlayer[you] }).toMatchObject({
    endReason: 'normal',
    counts: true,
    ticketsLeft: 9,
  });
  expect((await player.reports()).filter(({ kind }) => kind === 'desync')).toEqual([]);
  expect(player.errors.filter(error => !error.includes('Failed to load resource'))).toEqual([]);
});
