// The lobby's other stadiums: going into one, and walking through it.
import type { Route } from 'playwright-core';
import { expect, test } from 'vitest';
import { madeFile } from '../art/make.ts';
import { lookOfRoom } from '../src/rules/match/stadium-looks.ts';
import { contestArena } from './contestant.ts';

/** Runs in the page. Tells what the Play plate says at the moment when the panel names the Pro stadium. */
const playPlateInPro = () =>
  new Promise(done => {
    const panel = document.querySelector('.lb-stadium')!;
    // The plate is read in the same callback that notices the panel's change, so a plate updated
    // later is caught with its old text. Once the promise is resolved, further calls have no
    // effect.
    const look = () =>
      panel.textContent!.includes('Pro') && done(document.querySelector('.lb-play')!.textContent);
    new MutationObserver(look).observe(panel, { childList: true, subtree: true });
  });

const enter = contestArena({ width: 640, height: 320, moves: false });

test.each(['late', 'never'])('a player gets into a stadium whose file comes %s', async when => {
  const { game } = await enter(`Comes ${when}`, 11);
  const { page } = game;
  const weeksLook = Promise.withResolvers<Route>();
  const { model } = lookOfRoom('pro', Date.now());
  const shown = () => page.locator('canvas[data-stadium]').getAttribute('data-stadium');
  // The route itself is handed to the promise and left unanswered, which holds the file back until
  // the test fulfills or aborts it.
  await page.route(`**/stadium/${model}/stadium.glb*`, weeksLook.resolve);
  await game.tap(page.locator('.lb-stadium'));
  await game.tap(page.locator('.sd-card[data-stadium="champion"]'));
  await game.tap('Got it');
  // Started before the tap and awaited afterwards, so that the observer is already watching when
  // the panel changes.
  const plate = page.evaluate(playPlateInPro);
  await game.tap(page.locator('.sd-card[data-stadium="pro"] .ui-btn'));
  await game.seeText('Going into');
  await page.locator('.lb-stadium:visible', { hasText: 'Pro30' }).waitFor();
  expect(await plate).toBe('PlayW030');
  // The panel already names Pro, but its file is still held back, so the canvas keeps the earlier
  // stadium.
  expect(await shown()).toBe('christmas');

  const route = await weeksLook.promise;
  if (when === 'never') await route.abort();
  else await route.fulfill({ path: await madeFile('models/stadium/classic/stadium.glb') });
  // A late file still brings in the week's look, while a failed one leaves the player in the
  // classic stadium.
  await expect.poll(shown).toBe(when === 'late' ? model : 'classic');
  await page.locator('.lb-slot:visible', { hasText: 'PlayW030' }).waitFor();
});

test('the walk is stopped at the edge of the pitch, lets go of keys with the focus, and gives the lobby back', async () => {
  const { game } = await enter('Walker', 1);
  const { page } = game;
  const playPlate = () => page.locator('.lb-slot:visible', { hasText: 'PlayW010' }).boundingBox();
  const before = await playPlate(); // With the fee on it, which makes it wider.
  await game.tap(page.locator('.lb-stadium'));
  await game.tap('Look around');
  const dot = () => page.locator('.wk-dot').getAttribute('style');
  const start = await dot();

  await page.keyboard.down('KeyW');
  await page.locator('.wk-glow.on').waitFor({ state: 'attached' });
  await game.seeText('You can’t go further here');
  // The key is never released, so the loss of focus alone has to end the walk. If it still counted
  // as held, the dot would move away again after the reset.
  await page.evaluate(() => dispatchEvent(new Event('blur')));
  await page.locator('.wk-edge').waitFor({ state: 'hidden' });
  await game.tap('Reset view');
  await expect.poll(dot).toBe(start);

  // The middle of the 640 by 320 page; the wheel acts on whatever lies under the pointer.
  await page.mouse.move(320, 160);
  await page.mouse.wheel(0, 400);
  await expect.poll(dot).not.toBe(start);
  await game.tap(page.locator('.wk-back'));
  await expect.poll(playPlate).toEqual(before);
});
