// Takes a page through the lobby, for tests and pictures.
import type { Page, Request } from 'playwright-core';
import type { Game } from './driver.ts';

/** A touch becomes a drag after this many pixels, and a finger that rests this long doesn't throw the row. */
const slop = 10;
const restMs = 200;

/** Goes from the title to the lobby, for a player whom the phone knows: `await enterLobby(game)`. */
export const enterLobby = async ({ page, tap }: Game) => {
  await tap(page.locator('.title.ready .ui-btn.main'));
  await page.locator('.lb-hud').waitFor();
};

/** Drags the row by this many slots and lets go without throwing it. Numbers above 0 lead toward the entrances. */
export const dragRow = async ({ page }: Game, slots: number) => {
  const { width, height } = page.viewportSize()!;
  for (let left = slots; Math.abs(left) > 0.01; ) {
    const stride = Math.max(-2.5, Math.min(2.5, left));
    const [way, y] = [stride * 0.32 * width, height * 0.5];
    const from = (width - way) / 2;
    await page.mouse.move(from - slop * Math.sign(way), y);
    await page.mouse.down();
    for (const x of [from, from + way]) await page.mouse.move(x, y);
    await page.waitForTimeout(restMs);
    await page.mouse.up();
    left -= stride;
  }
};

/**
 * Returns a function that waits until the people in the lobby are dressed. Their items come one by one, and some
 * are made only when asked for.
 */
export const watchDressing = (page: Page, quietMs = 4000) => {
  const coming = new Set<Request>();
  let lastAt = 0;
  const arrived = (request: Request) => {
    if (coming.delete(request)) lastAt = Date.now();
  };
  page.on('request', request => request.url().includes('/models/items/') && coming.add(request));
  page.on('requestfinished', arrived).on('requestfailed', arrived);
  return async () => {
    do await page.waitForTimeout(quietMs);
    while (coming.size > 0 || Date.now() - lastAt < quietMs);
  };
};

/** The texts on the name plates that can be seen. */
export const platesOf = ({ page }: Game) => page.locator('.lb-slot:visible').allTextContents();

/** Goes from the title of a first visit through the questions for name and country. */
export const startAsNewcomer = async ({ page, tap }: Game, name: string) => {
  await tap(page.locator('.title.ready .ui-btn.main'));
  await page.getByRole('textbox').first().fill(name);
  await tap(page.locator('.country-choice'));
  await tap(page.getByRole('option').first());
  await tap(page.locator('[data-screen="firstRun"] .ui-btn.main'));
  await page.locator('.lb-slot:visible').first().waitFor();
};
