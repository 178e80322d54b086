// npm run look -- watch: TV, a replay with a try in goal and its end, and the residents' match as it is played
import { setClock } from '../../../server/frame/clock.ts';
import { openFeature } from '../../browser/features.ts';
import { enterLobby } from '../../browser/lobby.ts';
import type { Place } from '../studio.ts';

const tenMinutes = 600_000;

const watch: Place = async studio => {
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
  // A picture may take longer than the outcome's word stays.
  const band = page.locator('.wh-band:not([hidden])');
  await band.evaluate(shown => shown.replaceWith(shown.cloneNode(true)));
  await save('replay', '.wh-band');
  await band.evaluate(kept => kept.remove());
  await tap('[data-act=replay-pause]');
  await tap('[data-act=replay-freecam]');
  await game.swipe([0, 1, 2, 3].map(step => ({ x: 200 + 60 * step, y: 200, atMs: 60 * step })));
  await save('free', '.wh-free-hint:not([hidden])');
  await tap('[data-act=replay-practice]');
  await save('practice', '.wh-practice-card:not([hidden])');
  await tap('[data-act=practice-continue]');
  while (!(await page.locator('.wh.ended').count())) {
    await page.locator('[data-act=replay-skip]').dispatchEvent('click');
    await page.waitForTimeout(400);
    if (/^(\d+) \/ \1$/.test((await page.locator('.wh-progress').textContent())!)) break;
  }
  await save('end', '.wh-end');
  await tap('[data-act=locker]');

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
