// npm run look -- first-run            the new player as boy and girl, on the first screen that shows them
// npm run look -- first-run lessons    from there through the Coach's two lessons
import { installGoodGpu } from '../../browser/clock-and-gpu.ts';
import type { Game } from '../../browser/driver.ts';
import type { Place, Studio } from '../studio.ts';

const lessons = async (studio: Studio, { page, tap, swipe }: Game) => {
  const { width, height } = page.viewportSize()!;
  const save = async (name: string, selector: string) => {
    await page.locator(`${selector} >> visible=true`).first().waitFor();
    await page.waitForTimeout(1500);
    await studio.save(page, `first-run-${name}`);
  };
  await page.getByRole('textbox').first().fill('Alma');
  await tap(page.locator('.country-choice'));
  await save('country', '.country-picker');
  await tap(page.getByRole('option').first());
  await tap(page.locator('[data-screen="firstRun"] .ui-btn.main'));
  await save('lobby', '.tut-arrow svg');
  await tap(page.locator('.lb-slot:visible').last());
  await save('coach', '[data-screen="coach"] .ui-btn.main');
  await tap(page.locator('[data-screen="coach"] .ui-btn.main'));
  await save('kick', '.tut-lesson-layer.kick');
  await swipe(
    [0, 0.5, 1].map(share => ({
      x: width / 2 + 0.2 * height * share,
      y: height * (0.77 - 0.44 * share),
      atMs: 120 * share,
    })),
  );
  await save('save', '.tut-lesson-layer.keep');
};

const firstRun: Place = async (studio, about) => {
  const game = await studio.game();
  const { page, tap, close } = game;
  await page.addInitScript(installGoodGpu);
  await page.reload();
  await tap(page.locator('.title.ready .ui-btn.main'));
  await page.locator('.first-run').waitFor();
  if (about.includes('lessons')) await lessons(studio, game);
  else {
    for (const [place, body] of ['boy', 'girl'].entries()) {
      await tap(page.locator('.first-panel').getByRole('tab').nth(place));
      await page.waitForTimeout(4000);
      await studio.save(page, `first-run-${body}`);
    }
  }
  await close();
};
export default firstRun;
