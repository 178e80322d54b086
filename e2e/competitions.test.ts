/*
 * Takes a player through bets, a book, a team and a cup on the weekdays when each is open, in a
 * real page. The server's clock is moved before the player arrives, and moved again within a test
 * to reach the next day. What the page shows is checked together with the wallet on the server,
 * which tells whether a lost answer or a hasty second tap has cost anything twice.
 */
import { expect, test } from 'vitest';
import { teamsOf } from '../server/competitions/cup-standings.ts';
import { now, setClock } from '../server/frame/clock.ts';
import { week, weekMs } from '../src/rules/calendar.ts';
import { goBack } from '../tools/browser/company.ts';
import { skipToWeekday, takeBadge, winMatch } from '../tools/browser/competitions.ts';
import { openFeature } from '../tools/browser/features.ts';
import { enterLobby } from '../tools/browser/lobby.ts';
import { contestArena } from './contestant.ts';

const arrive = contestArena();

test('on a Friday he bets once though an answer is lost, opens a book, backs a finalist and finds a team', async () => {
  skipToWeekday(5);
  const { game, wallet } = await arrive('Mira');
  const { page, tap, seeText } = game;
  await openFeature(game, 'bet');
  // A set, so a repeated tap that sends the same id leaves its size at 1.
  const requestIds = new Set<string>();
  let losing = true;
  await page.route('**/bet/place', async route => {
    requestIds.add(route.request().postDataJSON().requestId);
    const response = await route.fetch();
    await (losing ? route.abort() : route.fulfill({ response }));
  });
  const place = page.locator('.bt-page .ui-btn.main');
  await page.setViewportSize({ width: 640, height: 360 });
  // Tests a point 2 px above the button's bottom edge. If something covers it, or it lies outside
  // the small screen, the element found there isn't part of the button.
  const lowerEdgeShows = () =>
    place.evaluate(button => {
      const { x, width, bottom } = button.getBoundingClientRect();
      return button.contains(document.elementFromPoint(x + width / 2, bottom - 2));
    });
  await expect.poll(lowerEdgeShows).toBe(true);
  await tap(place);
  await expect.poll(() => wallet().cash).toBe(950);
  await page.setViewportSize({ width: 844, height: 390 });
  const again = page.locator('.bt-page .ui-btn.main:not([aria-busy])');
  await again.waitFor();
  losing = false;
  await tap(again);
  await seeText(/Your bet: .*, 50 cash/);
  // Cash fell from 1000 to 950 with the first tap, whose answer was lost. The second sent the same
  // id and was answered without another charge.
  expect([requestIds.size, wallet().cash]).toEqual([1, 950]);

  await tap(page.locator('.bt-page .ui-rail > :nth-child(2)'));
  const shown = Promise.withResolvers<void>();
  // Holds back requests whose address ends in /bet, which /bet/place doesn't. The page thus goes
  // on showing the old state after the book has been paid for.
  await page.route(/\/bet$/, route => shown.promise.then(() => route.continue()));
  const create = page.locator('.bt-page .ui-btn.main', { hasText: 'Create bet' });
  await tap(create);
  await expect.poll(() => wallet().cash).toBe(450);
  // A second tap while the page is still waiting. With 450 cash left, another book at 500 would be
  // too dear, so a page that took this for a new purchase would show the line about missing money.
  await tap(create);
  expect(await page.locator('.kit-not-enough-line').count()).toBe(0);
  shown.resolve();
  await page.locator('.bt-card', { hasText: 'your book is open' }).waitFor();
  expect(wallet().cash).toBe(450);

  await openFeature(game, 'champions');
  await tap('Bet on the champion');
  await tap(page.locator('.ch-page [role="radio"]').first());
  await tap(page.locator('.ch-page[data-tab="bet"] .tr-foot .main'));
  await seeText(/Your bet: 100 on .* pays 300/);
  expect(wallet().gold).toBe(1900);

  await tap('Find a team');
  await tap(page.locator('.tm1-team .ui-btn.good').first());
  await page.locator('.tm1-member.me').waitFor();
  await goBack(game);
  await page.locator('.ch-page .tr-two > .col .tm1-emblem').waitFor();
});

test('on a Saturday he joins a derby for a club, a win gives him a place, and on Monday he plays on', async () => {
  skipToWeekday(6);
  // Whole weeks keep the day a Saturday. The loop ends at the first week whose cup has teams to
  // choose from.
  while (teamsOf(week.at(now())).length === 0) setClock(now() + weekMs);
  const { game, wallet } = await arrive('Nora');
  const { page, tap, seeText } = game;
  await openFeature(game, 'cup');
  await tap(page.locator('.cup-page .tr-foot .main'));
  await tap(page.locator('.cup-page [role="radio"]').first());
  // The button is matched once a choice is marked, so the tap can't come before the club is
  // picked.
  await tap(page.locator('.cup-page[data-tab="team"]:has(.tr-choice.on) .tr-foot .main'));
  await page.locator('.lb-hud').waitFor();
  expect(wallet().gold).toBe(1950);
  void openFeature(game, 'play').catch(() => {}); // It may wait until its question is answered.
  await tap('Find a rival');
  // The wait starts before the match does, because the row with the points may be gone by the time
  // winMatch returns.
  const points = page.locator('.cr-rewards .cr-row', { hasText: 'Cup points' }).waitFor();
  await Promise.all([points, winMatch(game, 'Nora')]);
  await takeBadge(game);
  await openFeature(game, 'cup');
  await page.locator('.cup-page .tr-figure', { hasText: '110' }).waitFor();

  // The clock moves on the server, and the reload makes the page fetch the new day's state.
  skipToWeekday(1);
  await page.reload();
  await enterLobby(game);
  await seeText(/The cup is not running/);
  await tap(page.locator('.lb-play'));
  await seeText('Find a rival in Pro?');
});
