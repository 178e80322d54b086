// Two real pages, from a challenge in the lobby through a match with a review to a rematch.
import { expect, onTestFinished, test, vi } from 'vitest';
import { matchHud } from '../src/text/online.ts';
import { openDuel } from '../tools/browser/duel.ts';
import { enterLobby } from '../tools/browser/lobby.ts';

const screen = { width: 480, height: 240, prefs: { graphics: 'low', graphicsChosen: true } };

test('one runs from a challenge, takes the next, and both want a rematch', async () => {
  const duel = await openDuel([screen, screen], ['keen', 'hopeless']);
  onTestFinished(duel.close);
  const [mira, otto] = duel.players;
  const target = { id: (await duel.accounts[1].me()).id };
  const challenge = () => duel.accounts[0].call('POST /lobby/pair', { body: { target, stadium: 'park' } });
  const answer = (pairing: string, fight: boolean) =>
    duel.accounts[0].call('POST /lobby/pair/answer', { body: { pairing, fight } });
  await duel.each(enterLobby);

  // Not by the button: a page on a busy machine may take longer to show it than the server lets him run.
  await answer((await vi.waitFor(challenge, { timeout: 20_000, interval: 500 })).id, false);
  await otto.seeText('Mira Stone ran away!');
  await otto.tap('OK');
  await duel.see('.lb-play');
  expect(await duel.gold()).toEqual([5000, 5000]);

  duel.aimCloseCall(mira);
  await answer((await challenge()).id, true);
  const reviews = await duel.each(async ({ page }) => {
    const verdict = page.locator('.vh-pill.is-goal .vh-clear');
    return verdict.textContent();
  });
  expect(reviews[0]).toMatch(/\d cm/);
  expect(reviews[1]).toBe(reviews[0]);
  await duel.each(({ page }) => page.locator('.cr-main').waitFor({ timeout: 400_000 }));
  const banners = await duel.each(({ page }) => page.locator('.cr-banner').innerText());
  expect(banners).toEqual(['You win', 'You lose']);
  const firstGoals = duel.players.map(({ shown }) => shown.find(({ mine, theirs }) => mine + theirs > 0));
  expect(firstGoals).toMatchObject([
    { word: `VAR · ${matchHud.var.goal}`, good: true, mine: 1, theirs: 0 },
    { word: `VAR · ${matchHud.var.goal}`, good: false, mine: 0, theirs: 1 },
  ]);

  const welcomes = duel.each(player => player.next('welcome'));
  await duel.each(({ page }) => page.locator('.cr-main').click());
  expect(await welcomes).toMatchObject([{ stake: 2 }, { stake: 2 }]);
  await duel.see('.fh-prize:has-text("36")');
  // Both fees, the prize and a new level, and the two stakes of the rematch.
  await expect.poll(duel.gold).toEqual([5008, 4970]);
});
