// npm run look -- match
// npm run look -- match save hard: this kick against this robot
import type { Place } from '../studio.ts';

const match: Place = async (studio, [kick = 'goal-top-left', robot = 'medium']) => {
  const page = await studio.workshop(`match.html?lang=${studio.language}`);
  await page.evaluate(`moments.match('${robot}')`);
  await studio.save(page, 'match-aim');
  await page.evaluate(`moments.shoot('${kick}')`);
  for (const [name, selector] of [
    ['outcome', '.fh.reacting'],
    ['keeper', '.fh.keeping.turn-open'],
    ['conceded', '.fh.keeping.reacting'],
  ]) {
    await page.waitForSelector(selector);
    await page.waitForTimeout(500);
    await studio.save(page, `match-${name}`);
  }
  await page.close();
};
export default match;
