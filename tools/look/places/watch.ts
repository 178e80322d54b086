// npm run look -- watch           TV, a replay with a try in goal and its end, and the residents' live match
// npm run look -- watch live      a live match with a close call, a player's card over it, and a lost connection
import { now, setClock } from '../../../server/frame/clock.ts';
import {
  finishedResidentMatches,
  makeResidentMatches,
} from '../../../server/play/watching/resident-matches.ts';
import { endWatchingBetween } from '../../../server/play/watching/watch-room.ts';
import { idOf } from '../../browser/company.ts';
import { openFeature } from '../../browser/features.ts';
import { enterLobby } from '../../browser/lobby.ts';
import type { Place, Studio } from '../studio.ts';

const tenMinutes = 600_000;
/** How long a busy machine takes from the lobby to the match that is watched. */
const settlingMs = 45_000;

/**
 * Searches the finished matches for a kick that was reviewed. When none has one, the server's
 * clock goes on by two hours and more matches are made, so this returns only on success and may
 * leave the clock far ahead.
 */
const nextCloseCall = async () => {
  for (;;) {
    await makeResidentMatches();
    for (const { id, players, recording, timeline } of finishedResidentMatches()) {
      // Keeps unreviewed kicks in the list too, because the index must count every kick: index 3
      // is kick 4, the number that the replay's progress is compared with.
      const kicks = timeline.flatMap(({ at, ...event }) =>
        event.t === 'kick' ? [{ at, reviewed: event.msg.varCheck }] : [],
      );
      // The kick must lie more than 45 seconds after the first event, since the caller starts
      // watching that long before it, and as far from the last event.
      const [from, to] = [timeline[0].at + settlingMs, timeline.at(-1)!.at - settlingMs];
      const index = kicks.findIndex(({ at, reviewed }) => reviewed && at > from && at < to);
      const { name } = recording.welcome.seats.home;
      if (index >= 0) return { id, kick: index + 1, at: kicks[index].at, player: players[0], name };
    }
    setClock(now() + 12 * tenMinutes);
  }
};

const closeCall = async (studio: Studio) => {
  const game = await studio.game({ player: { name: 'Wanda Frost', level: 12 } });
  const { page } = game;
  const { id, kick, at, player, name } = await nextCloseCall();
  const save = async (picture: string) => studio.save(page, `watch-${picture}`);
  // Goes back to 45 seconds before the kick. Reloading, entering the lobby and opening the match
  // have to fit into that time.
  setClock(at - settlingMs);
  await page.reload();
  await enterLobby(game);
  await openFeature(game, 'tv');
  await game.tap(page.locator('[data-act=watch-live]').first());
  // Playwright would otherwise wait until the element is visible. Here it needs only to be in the
  // page.
  await page.locator('.wh-preload[data-state=ready]').waitFor({ state: 'attached' });
  await save('live-board');
  await page.locator('.vh-root:not([hidden])').waitFor();
  // The number of pictures isn't fixed: one is taken about every half second for as long as the
  // review is shown.
  for (let picture = 1; await page.locator('.vh-root:not([hidden])').count(); picture++) {
    await save(`review-${picture}`);
    await page.waitForTimeout(500);
  }
  await save('reviewed');
  await openFeature(game, 'profile', { seed: { id: player, name } });
  await page.waitForTimeout(3000);
  await save('card');
  // Acts directly on the server, which runs in this process, while the card is still open. The
  // name must be the one the game was opened with.
  endWatchingBetween(idOf('Wanda Frost'), player);
  await page.waitForTimeout(1500);
  await save('card-cut');
  await page.keyboard.press('Escape');
  await page.locator('.lb-hud').waitFor();
  await page.waitForTimeout(5000); // The player's own stadium comes back.
  await save('cut');

  // Sets the clock ten minutes past the kick, to open the same match by its id as a replay.
  setClock(at + tenMinutes);
  await openFeature(game, 'tv');
  await game.tap(page.locator(`[data-match-id="${id}"]`));
  // `parseInt` stops at the first character that is no digit, so `3 / 10` reads as 3. Skipping
  // ends once the reviewed kick is reached.
  while (Number.parseInt((await page.locator('.wh-progress').textContent())!, 10) < kick) {
    // A dispatched click skips Playwright's checks that the button is visible, still and
    // uncovered.
    await page.locator('[data-act=replay-skip]').dispatchEvent('click');
    await page.waitForTimeout(400);
  }
  await page.locator('.vh-pip:not([hidden])').waitFor();
  await save('review-replay');
  for (const error of game.errors) console.error(error);
};

const watch: Place = async (studio, about) => {
  if (about.includes('live')) return closeCall(studio);
  const game = await studio.game({ player: { level: 12 } });
  const { page } = game;
  const tap = (selector: string) => game.tap(page.locator(selector).first());
  const save = async (name: string, selector: string, afterMs = 500) => {
    await page.locator(selector).first().waitFor();
    await page.waitForTimeout(afterMs);
    await studio.save(page, `watch-${name}`);
  };
  await enterLobby(game);
  await openFeature(game, 'tv');
  await tap('[data-act=watch-replay]');
  // Keeps the word for the outcome on the screen, which may be gone before the picture is taken.
  const band = page.locator('.wh-band:not([hidden])');
  // The locator is looked up anew at each use, so from here on it finds the copy. The page's own
  // code holds no reference to that copy, which is why it is removed by hand after the picture.
  await band.evaluate(shown => shown.replaceWith(shown.cloneNode(true)));
  await save('replay', '.wh-band');
  await band.evaluate(kept => kept.remove());
  await tap('[data-act=replay-pause]');
  await tap('[data-act=replay-freecam]');
  // Four points, from x 200 to x 380 within 180 ms.
  await game.swipe([0, 1, 2, 3].map(step => ({ x: 200 + 60 * step, y: 200, atMs: 60 * step })));
  await save('free', '.wh-free-hint:not([hidden])');
  await tap('[data-act=replay-practice]');
  await save('practice', '.wh-practice-card:not([hidden])');
  await tap('[data-act=practice-continue]');
  while (!(await page.locator('.wh.ended').count())) {
    await page.locator('[data-act=replay-skip]').dispatchEvent('click');
    await page.waitForTimeout(400);
    // The back reference asks for the same number twice: `5 / 5` ends the skipping and `4 / 5`
    // doesn't. The end is then waited for.
    if (/^(\d+) \/ \1$/.test((await page.locator('.wh-progress').textContent())!)) break;
  }
  await save('end', '.wh-end');
  await tap('[data-act=locker]');

  // Rounds the real time up to a full ten minutes and adds 20 seconds: 12:03 becomes 12:10:20.
  // Each run thus meets the live matches at the same point of a ten-minute span.
  setClock(Math.ceil(Date.now() / tenMinutes) * tenMinutes + 20_000);
  await tap('.tv .ui-iconbtn');
  await save('tv', '.tv-card.is-live');
  await tap('[data-act=watch-live]');
  await page.locator('.wh-preload[data-state=ready]').waitFor({ state: 'attached' });
  await tap('[data-act=camera]');
  await tap('[data-act=emoji-toggle]');
  await tap('.wh-face');
  await save('live', '.wh-emoji-pop', 100);
};
export default watch;
