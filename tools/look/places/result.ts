// npm run look -- result
// npm run look -- result lost
import type { Place } from '../studio.ts';

const result: Place = async (studio, [how = 'won']) => {
  const page = await studio.workshop(`match.html?lang=${studio.language}`);
  await page.evaluate('moments.match()');
  await page.evaluate(`moments.end('${how === 'won' ? '10 11 10 1' : '01 11 01 0'}')`);
  await page.waitForTimeout(900);
  await studio.save(page, `result-${how}`);
  await page.close();
};
export default result;
