/*
 * Plays contests against a boss, a legend and league rivals from the lobby to their results. The
 * weekday is set before a player arrives, and matches are ended by helpers. Between contests, a
 * player is given on the server what the next one needs.
 */
import { expect, test } from 'vitest';
import { clubsAt } from '../server/competitions/legend-finals.ts';
import { now } from '../server/frame/clock.ts';
import { pay } from '../server/players/ledger.ts';
import { grant } from '../server/rewards/grant.ts';
import { skipToWeekday, takeBadge, walkOut, winMatch } from '../tools/browser/competitions.ts';
import { openFeature } from '../tools/browser/features.ts';
import { prepareOnServer } from '../tools/browser/locker.ts';
import { contestArena } from './contestant.ts';

const arrive = contestArena();

test('a boss whom the player left in mid-match falls, and a Legend Match ends at its wheel', async () => {
  skipToWeekday(2);
  const { game } = await arrive('Ines');
  const { page, tap } = game;
  await openFeature(game, 'boss');
  await page.locator('.bs-page', { hasText: 'Boss 1 of 42' }).waitFor();
  await tap(page.locator('.bs-page .tr-foot .main'));
  // Leaves the first boss match unfinished. The boss is then opened again and beaten in a second
  // match, which must finish him off.
  await walkOut(game, 'Ines');
  await page.locator('.lk-room .live-money', { hasText: '1,990' }).waitFor();
  await openFeature(game, 'boss');
  await tap(page.locator('.bs-page .tr-foot .main'));
  await winMatch(game, 'Ines');
  await takeBadge(game);
  await page.locator('.bs-win', { hasText: 'Bug Squasher' }).waitFor();
  await tap(page.locator('.bs-win .tr-foot .ui-btn').first());

  // Gives the badges and a club's shirt for the Legend Match directly. The club is looked up for
  // the present time, as the list depends on it.
  prepareOnServer('Ines', id => {
    pay(id, { legend_badges: 6 }, 'trial');
    grant(id, { items: [{ item: clubsAt(now())[0].shirts[0] }] }, 'trial');
  });
  await openFeature(game, 'legend');
  await tap(page.locator('.lg-page .tr-foot .main'));
  await winMatch(game, 'Ines');
  await takeBadge(game);
  // The selector asks for a stopped wheel, so the tap waits until the turning is over.
  await tap(page.locator('.lg-wheel.stopped .lg-actions > :last-child'));
  await page.locator('.lg-wheel').waitFor({ state: 'detached' });
});

test('a league match moves the board', async () => {
  skipToWeekday(3);
  const { game } = await arrive('Lena', 5);
  const { page, tap } = game;
  await tap(page.locator('.lb-play'));
  await tap('Find a rival');
  await winMatch(game, 'Lena');
  await takeBadge(game);
  await openFeature(game, 'league');
  await page.locator('.bd-list .me .bd-score', { hasText: '3' }).waitFor();
  expect(await page.locator('.bd-list .bd-row').count()).toBe(20);

  // The player's own row at the foot belongs to this board. It must go when the next board can't be loaded.
  const pinned = page.locator('.bd-pin .bd-row');
  // Makes sure that the row is there at first; without this, finding none later would prove
  // nothing.
  expect(await pinned.count()).toBe(1);
  await page.route('**/boards/wincoin_week*', route => route.abort());
  await tap(page.getByRole('tab', { name: 'Win Coin' }));
  // The note with its button shows that the loading has failed, so the count after it isn't taken
  // too early.
  await page.locator('.bd-list .ui-note .ui-btn').waitFor();
  expect(await pinned.count()).toBe(0);
});
