// Matches that end because a player stays away, or because the server does. Two real pages play each.
import { expect, onTestFinished, test } from 'vitest';
import { wait } from '../src/base/wait.ts';
import type { GameOptions } from '../tools/browser/driver.ts';
import { openDuel } from '../tools/browser/duel.ts';

const screen: GameOptions = {
  width: 568,
  height: 320,
  prefs: { graphics: 'low', graphicsChosen: true },
};

/** A match whose first kick has been played. */
const inMatch = async () => {
  const duel = await openDuel([screen, screen]);
  onTestFinished(() => duel.close());
  const goldBefore = await duel.gold();
  const started = duel.players[0].next('roundStart');
  await duel.meet();
  const { kick, shooter } = await started;
  await duel.each(player => player.hasShown(kick));
  const [first, second] = duel.players;
  const [gone, stayed] = shooter === first.now.side ? [first, second] : [second, first];
  return { duel, gone, stayed, goldBefore };
};

test('a cut of 40 s ends the match, and both see why', async () => {
  const { gone, stayed } = await inMatch();
  const ended = stayed.next('matchEnd');
  gone.wire.cut();
  await wait(40_000);
  gone.wire.mend();
  expect((await ended).endReason).toBe('tooLate');
  await stayed.seeText('did not come back');
  expect(await stayed.page.locator('.cr-banner').innerText()).toBe('You win');
  await gone.seeText('You were away too long: the match went on without you.');
});

test('the way back from the result of a match leads to the lobby, however often the page was loaded anew', async () => {
  const { gone, stayed } = await inMatch();
  const resumed = stayed.next('resume');
  await stayed.page.reload();
  await resumed;
  await gone.leaveMatch();
  await stayed.page.locator('.cr-banner').waitFor();
  await stayed.page.reload(); // The result shows again.
  await stayed.page.locator('.cr-banner').waitFor();
  await stayed.page.keyboard.press('Escape');
  await stayed.page.locator('.lb-hud').waitFor({ timeout: 20_000 });
});

test('whoever loses the graphics for good is asked to load the page anew, and plays on', async () => {
  const { stayed } = await inMatch();
  const resumed = stayed.next('resume');
  await stayed.page.evaluate(() => {
    const gl = document.querySelector('canvas')!.getContext('webgl2')!;
    gl.getExtension('WEBGL_lose_context')!.loseContext();
  });
  await stayed.tap(stayed.page.locator('.live-dialog').getByRole('button', { name: 'Try again' }));
  const { kick } = await resumed;
  await stayed.hasShown(kick + 1);
});

test('a server that is killed in mid-match gives both fees back, once', async () => {
  const { duel, goldBefore: before } = await inMatch();
  expect((await duel.gold()).map((gold, one) => gold < before[one])).toEqual([true, true]);
  await duel.server.killAndStart();
  expect(await duel.gold()).toEqual(before);
  await duel.each(player => player.seeText('the match ended with no result'));
  await duel.server.killAndStart();
  expect(await duel.gold()).toEqual(before);
});
