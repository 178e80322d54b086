// The first matches, played with one thumb: a name, the Coach's lessons, and a real match against a robot.
import { type TestContext, test } from 'vitest';
import { launchChromium } from '../tools/browser/chromium.ts';
import { type Duellist, openDuellist } from '../tools/browser/duellist.ts';
import { enterLobby } from '../tools/browser/lobby.ts';
import { startOwnServer } from '../tools/browser/own-server.ts';

const screen = { width: 640, height: 320, sounds: true, prefs: { graphics: 'low', graphicsChosen: true } };
const matchMs = 400_000;

/** Opens the title of a server of its own, for a newcomer or for a player who has beaten the Coach. */
const openTitle = async ({ onTestFinished }: TestContext, known?: string) => {
  const server = await startOwnServer(known ? [known] : []);
  const browser = await launchChromium();
  const player = await openDuellist(browser, server.port, { ...screen, secret: server.secrets[0] }, 'keen');
  onTestFinished(async () => {
    await player.close();
    await browser.close();
    await server.close();
  });
  return player;
};

const seeIn =
  ({ page }: Duellist) =>
  (selector: string, timeout?: number) =>
    page.locator(selector).first().waitFor({ timeout });

const findRival = async ({ page, tap, next }: Duellist) => {
  const welcomed = next('welcome');
  await tap(page.locator('.lb-play'));
  await tap('Find a rival');
  return welcomed;
};
/** What the page has reported of kicks that it had to show again. One may be, when the page has stood still in it. */
const desyncsOf = async ({ reports, marked }: Duellist) =>
  (await reports()).filter(
    ({ kind, meta }) => kind === 'desync' && !marked.stall.has(`${meta?.matchId}:${meta?.kick}`),
  );

const againstRobot = (expect: TestContext['expect']) => ({
  mode: 'league',
  opponent: { id: null, robotId: expect.any(Number) },
});

// Side by side: each mostly waits for the clock of a match.
test.concurrent('a new player is held by the Coach, learns from him, beats him, and finds a rival', async context => {
  const { expect } = context;
  const player = await openTitle(context);
  const { page, tap, swipe, seeText } = player;
  const see = seeIn(player);

  await tap(page.locator('.title.ready .ui-btn.main'));
  await page.getByRole('textbox', { name: 'Your name' }).fill('Alma');
  await seeText('name is free');
  await tap(page.getByRole('button', { name: 'Your country' }));
  await tap(page.getByRole('option').first());
  await tap('Start');

  await see('.tut-arrow svg');
  expect(await page.locator('.lb-play').isVisible()).toBe(false);
  const isTaskInSight = () =>
    page.evaluate(() => {
      const [task, arrow] = ['.tut-task', '.tut-arrow > svg'].map(part =>
        document.querySelector(part)!.getBoundingClientRect(),
      );
      return arrow.top > task.bottom;
    });
  // In a large window the arrow over the Coach's head would be taller than the room below the task.
  await page.setViewportSize({ width: 1920, height: 1080 });
  await expect.poll(isTaskInSight).toBe(true);
  await page.setViewportSize(screen);
  await tap('Tap him to start');
  await tap(page.locator('[data-screen="coach"] .ui-btn.main'));
  // A match that was opened again after a reload teaches like any other.
  await see('.tut-lesson-layer.kick');
  await page.reload();

  for (let won = false; !won; ) {
    await see('.tut-lesson-layer.kick');
    // The Coach waits as long as it takes, so whoever sees no kick swipes again.
    for (let flies = false; !flies; ) {
      await swipe(
        [0, 0.5, 1].map(share => ({ x: 320 + 70 * share, y: 246 - 140 * share, atMs: 120 * share })),
      );
      flies = await see('.fh.flying, .tut-lesson-layer.keep', 10_000).then(
        () => true,
        () => false,
      );
    }
    await see('.tut-lesson-layer.keep');
    const shot = player.next('shot');
    await tap('Got it');
    expect(await shot).toMatchObject({ kick: 2 });
    await see('.cr-banner', matchMs);
    won = (await page.locator('.cr-banner').innerText()) === 'You win';
    if (!won) await tap('Play again');
  }
  await seeText('the Coach’s prize');
  await tap(page.locator('.cr-leave'));
  await see('html:not(.tut-on)');

  // The way out of the lesson leads through the locker room.
  const atHome = async () => {
    const home = await page.locator('[data-screen="lobby"]').isVisible();
    if (!home) await page.keyboard.press('Escape');
    return home;
  };
  await see('[data-screen="shop"]');
  await expect.poll(atHome, { interval: 1000 }).toBe(true);
  expect(await findRival(player)).toMatchObject(againstRobot(expect));
  await see('.fh-timer:not([hidden]), .fh.keeping');
  expect(await page.locator('.tut-lesson-layer').count()).toBe(0);
  expect(await desyncsOf(player)).toEqual([]);
  expect(player.errors.filter(error => !error.includes('Failed to load resource'))).toEqual([]);
});

test.concurrent('a match against a robot is played to its end, and counts', async context => {
  const { expect } = context;
  const player = await openTitle(context, 'Mira Stone');
  await enterLobby(player);
  const ended = player.next('matchEnd');
  expect(await findRival(player)).toMatchObject(againstRobot(expect));
  await seeIn(player)('.cr-banner', matchMs);
  const { perPlayer, you, endReason } = await ended;
  expect({ endReason, ...perPlayer[you] }).toMatchObject({
    endReason: 'normal',
    counts: true,
    ticketsLeft: 9,
  });
  expect(await desyncsOf(player)).toEqual([]);
  expect(player.errors.filter(error => !error.includes('Failed to load resource'))).toEqual([]);
});
