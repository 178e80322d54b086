/*
 * Tells stadiums apart by the colour of their seats in a screenshot: practice is expected to be
 * green, the title and the match in the park red. `seats` looks at a fixed rectangle, so its
 * places fit only the size and camera with which the game is opened here. `practise` and `back`
 * lead from the title to practice and back again, and both wait until the new screen is there. The
 * tests share `game`, and each opens its own.
 */
import sharp from 'sharp';
import { afterAll, beforeAll, expect, test } from 'vitest';
import { addDevice } from '../server/players/devices.ts';
import { createPlayer } from '../server/players/players.ts';
import { sitDown } from '../server/testing/matches.ts';
import { createTestPlayer } from '../server/testing/player.ts';
import { type Arena, type Game, openArena } from '../tools/browser/driver.ts';

let arena: Arena;
let game: Game;

beforeAll(async () => {
  arena = await openArena();
});
afterAll(() => arena?.close());

const behindGoal = { left: 140, top: 50, width: 360, height: 35 };
/** A place beside the title's name, which covers the middle. */
const besideName = { left: 510, top: 70, width: 120, height: 50 };

/** The colour that most of the seats have in that place. */
const seats = async (place = behindGoal) => {
  const picture = sharp(await game.page.screenshot()).extract(place);
  const pixels = await picture.removeAlpha().raw().toBuffer();
  let balance = 0;
  // Three bytes a pixel, now that alpha is removed.
  for (let at = 0; at < pixels.length; at += 3) {
    const [red, green] = pixels.subarray(at, at + 2);
    // A colour has to lead by more than 30 percent. Red 130 against green 90 counts, as 130 is
    // above 117, while 100 against 90 counts for neither, so grey pixels have no vote.
    balance += Number(red > green * 1.3) - Number(green > red * 1.3);
  }
  return balance > 0 ? 'red' : 'green';
};
const practise = async () => {
  await game.tap(game.page.locator('.title-foot button').last());
  await game.page.locator('.tp-card').first().waitFor();
  await game.page.locator('.sd-cover').waitFor({ state: 'detached' });
};
const back = async () => {
  await game.tap('Back');
  await game.page.locator('.title-foot').waitFor();
};

test('practice has green seats as soon as its stadium can be had, and the title its own again', async () => {
  game = await arena.open({ others: true });
  const classic = '**/classic/stadium.glb*';
  let refusals = 0;
  // The download is refused first and counted afterwards, so a count above zero means that the
  // game has already been turned away.
  await game.page.route(classic, async route => {
    await route.abort();
    refusals += 1;
  });
  await practise();
  await expect.poll(() => refusals).toBeGreaterThan(0);
  await game.page.waitForTimeout(500);
  // Looked at once and not polled: after half a second the seats must still be those from before.
  expect(await seats()).toBe('red');
  await back();

  // From here on the stadium can be had, and the next visit to practice has to ask for it again.
  await game.page.unroute(classic);
  await practise();
  await expect.poll(() => seats()).toBe('green');
  await back();
  await expect.poll(() => seats(besideName)).toBe('red');
});

test('practice makes way for a match, which is played in its own stadium', async () => {
  const [anna, ben] = ['Anna', 'Ben'].map(name => {
    const { id } = createPlayer({ name, money: { gold: 100 } });
    // Each player gets a device with a secret. Anna's is used twice: for the browser below and for
    // calls made in her name.
    return createTestPlayer(id, addDevice(id, null).secret, () => arena.origin);
  });
  await ben.goOnline();
  game = await arena.open({ others: true, secret: anna.secret });
  await practise();
  await game.tap(game.page.locator('.tp-card .ui-btn').first());
  await game.page.locator('.fh-pause').waitFor();
  expect(await seats()).toBe('green');

  await ben.standInLobby();
  // Nobody can challenge Anna now, but a challenge of her own may just have gone out.
  const body = { target: { id: ben.id }, stadium: 'park' };
  const { id: pairing } = await anna.call('POST /lobby/pair', { body });
  await ben.call('POST /lobby/pair/answer', { body: { pairing, fight: true } });
  await game.page.locator('.pv').waitFor();
  // The practice must be gone as soon as the match shows itself, not some time later.
  expect(await game.page.locator('[data-screen="practice"], .fh').count()).toBe(0);
  await expect.poll(() => seats()).toBe('red');
  await sitDown(ben, await ben.heard('paired'));
  await game.page.locator('.fh-prize').waitFor();
  expect(await game.page.locator('.fh').count()).toBe(1);
});
