// npm run look -- first-run: the new player as boy and girl, on the first screen that shows him
import { installGoodGpu } from '../../bench/pages/play.ts';
import type { Place } from '../studio.ts';

const firstRun: Place = async studio => {
  const { page, tap, close } = await studio.game();
  await page.addInitScript(installGoodGpu);
  await page.reload();
  await tap(page.locator('.title.ready .ui-btn.main'));
  await page.locator('.first-run').waitFor();
  for (const [place, body] of ['boy', 'girl'].entries()) {
    await tap(page.locator('.first-panel').getByRole('tab').nth(place));
    await page.waitForTimeout(4000);
    await studio.save(page, `first-run-${body}`);
  }
  await close();
};
export default firstRun;
