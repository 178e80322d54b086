// Two real pages, from a challenge in the lobby through a match with a review to a rematch.
import type { Route } from 'playwright-core';
import { afterAll, beforeAll, expect, test, vi } from 'vitest';
import { wait } from '../src/base/wait.ts';
import type { PairingView } from '../src/rules/match/pairing.ts';
import { matchHud } from '../src/text/words/match.ts';
import { type Duel, openDuel } from '../tools/browser/duel.ts';
import { enterLobby } from '../tools/browser/lobby.ts';

const screen = { width: 480, height: 240, prefs: { graphics: 'low', graphicsChosen: true } };

const noConnection = 'No connection. Check your internet.';

let duel: Duel;
let target: { id: string };
beforeAll(async () => {
  duel = await openDuel([screen, screen], ['keen', 'hopeless']);
  target = { id: (await duel.accounts[1].me()).id };
  await duel.each(enterLobby);
  // Loads the pairing's script. It may take seconds, and a line that is cut meanwhile ends the download.
  await duel.tap('.lb-play');
  await duel.see('.pv-mode');
  await duel.each(({ page }) => page.keyboard.press('Escape'));
});
afterAll(() => duel?.close());

/** Tries again until the other player's page has come into the lobby and told the server. */
const challenge = () =>
  vi.waitFor(() => duel.accounts[0].call('POST /lobby/pair', { body: { target, stadium: 'park' } }), {
    timeout: 60_000,
    interval: 500,
  });
// Answers without the buttons: on a busy machine a page may show them later than the server waits.
const answer = (pairing: string, fight: boolean, one = 0) =>
  duel.accounts[one].call('POST /lobby/pair/answer', { body: { pairing, fight } });

test('one runs from a challenge', async () => {
  const [, otto] = duel.players;
  await answer((await challenge()).id, false);
  await otto.seeText('Mira Stone ran away!');
  await otto.tap('OK');
  await duel.see('.lb-play');
});

// Its match has begun, so the two may part a few times more. After three times in a row nobody is called again.
test('a line that is silent at kick-off leads into the match once it is back, and can be left while it is not', async () => {
  const [mira, otto] = duel.players;
  const { id } = await challenge();
  await answer(id, true);
  await duel.see('.pv');
  for (const { wire } of duel.players) wire.hush();
  await answer(id, true, 1);
  await wait(1000);
  otto.wire.mend();
  await otto.page.locator('.pv-vs.on').waitFor();
  await mira.seeText(noConnection);
  await mira.tap('Withdraw');
  await mira.page.locator('.lb-play').waitFor();
  mira.wire.mend();
  await otto.seeText('Mira Stone left before the first kick');
  await otto.tap('OK');
  await duel.see('.lb-play');
  expect(await duel.gold()).toEqual([5000, 5000]);
});

// The moments are the server's: on a busy machine, challenge and answer take up a part of the count-down.
test.each([
  ['early in the count-down', (view: PairingView) => view.countFrom + 1000, 'Otto Lark ran away!'],
  ['just before its end', (view: PairingView) => view.endsAt - 1000, 'That player is offline.'],
])('a line cut for a second %s ends it for both', async (_, cutAt, told) => {
  const [mira, otto] = duel.players;
  const view = await challenge();
  await answer(view.id, true);
  await wait(cutAt(view) - Date.now());
  otto.wire.cut();
  void wait(1000).then(otto.wire.mend);
  await Promise.all([mira.seeText(told), otto.seeText(noConnection)]);
  if (told.includes('ran away')) await mira.tap('OK');
  await duel.see('.lb-play');
});

test('one who has just tapped Play is called from the search; both play, and want a rematch', async () => {
  const [mira, otto] = duel.players;
  duel.aimCloseCall(mira);
  const search = '**/joinOrCreate/queue';
  const held = new Promise<Route>(hold => otto.page.route(search, hold));
  for (const step of ['.lb-play', '.pv-mode.open', '.live-dialog-actions .main'])
    await otto.tap(otto.page.locator(step));
  const route = await held;
  const { id } = await challenge();
  await route.continue();
  await otto.page.unroute(search);
  await answer(id, true);
  await duel.each(({ page }) => page.locator('.cr-main').waitFor({ timeout: 400_000 }));
  const banners = await duel.each(({ page }) => page.locator('.cr-banner').innerText());
  expect(banners).toEqual(['You win', 'You lose']);
  const [[seen], [seenByOther]] = duel.players.map(({ reviews }) => reviews);
  expect(seen).toMatch(/\d cm/);
  expect(seenByOther).toBe(seen);
  const firstGoals = duel.players.map(({ shown }) => shown.find(({ mine, theirs }) => mine + theirs > 0));
  expect(firstGoals).toMatchObject([
    { word: `VAR · ${matchHud.var.goal}`, good: true, mine: 1, theirs: 0 },
    { word: `VAR · ${matchHud.var.goal}`, good: false, mine: 0, theirs: 1 },
  ]);

  const welcomes = duel.each(player => player.next('welcome'));
  await duel.each(({ page }) => page.locator('.cr-main').click());
  expect(await welcomes).toMatchObject([{ stake: 2 }, { stake: 2 }]);
  await duel.see('.fh-prize:has-text("36")');
  // Both have paid the fee, one has the prize and a new level, and the rematch takes its two stakes.
  await expect.poll(duel.gold).toEqual([5008, 4970]);
});
