import type { Route } from 'playwright-core';
import { expect, test } from 'vitest';
import { now, setClock } from '../server/frame/clock.ts';
import { minuteMs } from '../src/rules/calendar.ts';
import { takeBadge, winMatch } from '../tools/browser/competitions.ts';
import { openFeature } from '../tools/browser/features.ts';
import { contestArena } from './contestant.ts';

const arrive = contestArena();

test('a knockout that is entered anew after a lost answer calls a player who is typing or practising, and three wins bring its prize', async () => {
  const { game, wallet } = await arrive('Otto');
  const { page, tap } = game;
  await openFeature(game, 'knockout');
  const enter = async () => {
    await tap(page.locator('.ko-page .tr-foot .main'));
    await tap(page.locator('.live-dialog .main'));
  };
  await page.route('**/knockout/join', route => route.fetch().then(() => route.abort()));
  await enter();
  await tap('Cancel Search');
  await page.unroute('**/knockout/join');
  await tap(page.locator('.live-dialog .main'));
  await enter();
  await tap('Keep Browsing');
  await page.locator('.ko-pill', { hasText: '(1/8)' }).waitFor();
  expect(wallet().cash).toBe(950);

  await openFeature(game, 'friends', { tab: 'add' });
  await tap(page.locator('[data-screen="friends"] input:visible'));
  await page.setViewportSize({ width: 844, height: 190 }); // As if a keyboard had come up.
  await page.locator('.kb-open').waitFor();
  setClock(now() + 14 * minuteMs);
  await page.locator('.kb-open').waitFor({ state: 'detached' });
  await page.setViewportSize({ width: 844, height: 390 });
  await tap("I'm Ready");
  await page.locator('.ko-call').waitFor({ state: 'detached' });
  await page.locator('.ko-pill', { hasText: 'Check-In' }).waitFor();
  await openFeature(game, 'modes');
  const practise = page.locator('.tp-card .main');
  await practise.click({ trial: true }); // The cards are still sliding in.
  await tap(practise);
  await page.locator('[data-screen="match"]').waitFor();
  setClock(now() + minuteMs);
  await tap('Join Match Now');
  // The call to the next round finds whoever stays on the result.
  await winMatch(game, 'Otto', '.ko-call .main');
  // Back at the bracket, the last round is called while the answer from before it is still on its way.
  const answered = Promise.withResolvers<void>();
  const answerLate = async (route: Route) => {
    const response = await route.fetch();
    answered.resolve();
    await page.locator('.ko-actionbar.urgent').waitFor();
    await route.fulfill({ response });
  };
  await page.route('**/knockout', answerLate, { times: 1 });
  await winMatch(game, 'Otto');
  await answered.promise;
  setClock(now() + minuteMs);
  // While the bracket is on the screen, the player joins the match without a tap.
  await winMatch(game, 'Otto');
  await takeBadge(game);
  await game.page.waitForTimeout(800);
  await tap(page.locator('.ko-actionbar.yellow:has-text("120") .main'));
  await page.locator('[data-screen="inbox"]').waitFor();
});
