// npm run look -- robots
import type { Place } from '../studio.ts';

/**
 * Calls up the robots on the workshop's match page and takes one picture after 1.5 s.
 */
const robots: Place = async studio => {
  const page = await studio.workshop(`match.html?lang=${studio.language}`);
  await page.evaluate('moments.robots()');
  await page.waitForTimeout(1500);
  await studio.save(page, 'robots');
  await page.close();
};
export default robots;
