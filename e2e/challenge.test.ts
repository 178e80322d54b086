// Two real pages, from a challenge in the lobby to a rematch.
import { expect, onTestFinished, test } from 'vitest';
import { openDuel } from '../tools/browser/duel.ts';
import { enterLobby } from '../tools/browser/lobby.ts';

const screen = { width: 480, height: 240, prefs: { graphics: 'low', graphicsChosen: true } };

test('one runs from a challenge, takes the next, and both want a rematch', { timeout: 600_000 }, async () => {
  const duel = await openDuel([screen, screen]);
  onTestFinished(duel.close);
  const [mira, otto] = duel.players;
  const target = { id: (await duel.accounts[1].me()).id };
  const challenge = () => duel.accounts[0].call('POST /lobby/pair', { body: { target, stadium: 'park' } });
  await duel.each(enterLobby);

  await expect.poll(challenge, { timeout: 20_000 }).toMatchObject({ state: 'pairing' });
  await otto.tap(otto.page.locator('.pv-withdraw'));
  await otto.seeText('You withdrew. Nothing was paid.');
  await duel.see('.lb-play');
  expect(await duel.gold()).toEqual([5000, 5000]);

  const { id: pairing } = await challenge();
  await duel.accounts[0].call('POST /lobby/pair/answer', { body: { pairing, fight: true } });
  await Promise.all([mira.seeText('Waiting for Otto Lark…'), otto.seeText('Challenge match')]);
  await duel.each(({ page }) => page.locator('.cr-main').waitFor({ timeout: 400_000 }));
  const banners = await duel.each(({ page }) => page.locator('.cr-banner').innerText());
  expect(banners.toSorted()).toEqual(['You lose', 'You win']);

  const welcomes = duel.each(player => player.next('welcome'));
  await duel.each(({ page }) => page.locator('.cr-main').click({ timeout: 15_000 }));
  expect(await welcomes).toMatchObject([{ stake: 2 }, { stake: 2 }]);
  await duel.each(({ page }) => page.locator('.pv-stake', { hasText: '36' }).waitFor({ state: 'attached' }));
  await duel.see('.fh');
  // Both fees, the prize and a new level, and the two stakes of the rematch.
  await expect.poll(async () => (await duel.gold()).toSorted(), { timeout: 20_000 }).toEqual([4970, 5008]);
});
