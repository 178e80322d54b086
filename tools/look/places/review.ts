// npm run look -- review
// npm run look -- review no-goal
import type { Place } from '../studio.ts';

/**
 * Plays a scripted shot on the workshop's match page, a goal unless another verdict is named, and
 * takes one picture during the replay and one once the verdict is clear.
 */
const review: Place = async (studio, [verdict = 'goal']) => {
  const page = await studio.workshop(`match.html?lang=${studio.language}`);
  await page.evaluate('moments.match()');
  await page.evaluate(`moments.shoot('review-${verdict}')`);
  for (const [name, selector] of [
    ['replay', '.vh-pip:not([hidden])'],
    ['verdict', '.vh-clear'],
  ]) {
    await page.waitForSelector(selector);
    await page.waitForTimeout(500);
    await studio.save(page, `review-${name}`);
  }
  await page.close();
};
export default review;
