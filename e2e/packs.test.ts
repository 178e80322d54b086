// Tests the game with signed packs. Usually there are a few of them; `ALL_PACKS=1` makes all the art and publishes
// every one.
import { generateKeyPairSync } from 'node:crypto';
import { cpSync, mkdtempSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import type { Page } from 'playwright-core';
import { expect, onTestFinished, test, vi } from 'vitest';
import { madeFile, makeAllArt } from '../art/make.ts';
import { giveCopy, putOn } from '../server/locker/copies.ts';
import { openArena } from '../tools/browser/driver.ts';
import { openFeature } from '../tools/browser/features.ts';
import { noteDressers, outfitsInView } from '../tools/browser/figures.ts';
import { enterLobby } from '../tools/browser/lobby.ts';
import { prepareOnServer, roomOf } from '../tools/browser/locker.ts';
import { buildPage } from '../tools/build.ts';
import { describeKey } from '../tools/content-key.ts';
import { writePacks } from '../tools/packs.ts';

const allPacks = process.env.ALL_PACKS === '1';
/**
 * The same object goes to Playwright's waits, `expect.poll` and `vi.waitFor`, which all read a
 * `timeout` in milliseconds.
 */
const patiently = { timeout: 90_000 };

const stadium = 'models/stadium/toparena/stadium.glb';
// The game's own players wear neither. After a while out of reach, a shirt comes from the server itself, and nothing waits
// for it any more.
const shirt = 'models/items/kit/kit-105.glb';
const matchShirt = 'models/items/kit/kit-115.glb';
const fewFiles = [stadium, shirt, matchShirt, 'models/items/hair/hair-001.glb', 'models/cups/cup-01/cup.glb'];

/**
 * Returns the folder that `writePacks` reads from: `public` when everything is made, otherwise the
 * given folder. The few files keep their relative paths there, because the test later looks up
 * hashes by those same paths.
 */
const gatherArt = async (folder: string) => {
  if (allPacks) return makeAllArt().then(() => 'public');
  for (const file of fewFiles) cpSync(await madeFile(file), join(folder, file));
  return folder;
};

/** Opens a server that has packs, and a page that trusts their key. */
const openArenaWithPacks = async () => {
  const work = mkdtempSync(join(tmpdir(), 'penalty-packs-'));
  // The key has to exist before the page is built, as the page gets its public half under `keyId`.
  // The packs are signed with this same key further down; with another one the page would have no
  // matching key for them.
  const key = describeKey(generateKeyPairSync('ed25519').privateKey);
  const page = join(work, 'page');
  await buildPage({ into: page, contentKeys: JSON.stringify({ [key.keyId]: key.publicKey }) });
  const arena = await openArena({ page });
  // Registered before the art is gathered, so that a failure while packing still closes the server
  // and removes the folder. The server closes first, since its page lies in that folder.
  onTestFinished(async () => {
    await arena.close();
    rmSync(work, { recursive: true, force: true });
  });
  const from = await gatherArt(join(work, 'art'));
  const { packs } = writePacks({ from, to: join(arena.data, 'content'), key });
  // Packs marked `inApp` are left out. What remains, as a map from path to hash, is the full list
  // of files the page is expected to download.
  const files = packs.filter(({ inApp }) => !inApp).flatMap(({ files }) => files);
  return { arena, hashes: new Map(files.map(({ path, hash }) => [path, hash])) };
};

// Making and publishing all the art gets an hour. Without `ALL_PACKS=1` the spread value is
// `false`, which adds nothing, so the usual limit holds.
test('shirts and a stadium come from packs, with stand-ins while they are late, and "Download all" brings the rest for good', {
  ...(allPacks && { timeout: 3_600_000 }),
}, async () => {
  const { arena, hashes } = await openArenaWithPacks();
  const asked: string[] = [];
  // Turns each request for a packed file into its hash: `content/files/ab12` gives `ab12`. Other
  // paths don't match and become an empty list, which `flatMap` drops.
  const downloads = () => asked.flatMap(path => /^content\/files\/(\w+)/.exec(path)?.[1] ?? []);
  // The week's stadium is fetched ahead. Without an answer, each of these would block the one download that a weak device
  // has, for more than a minute.
  const outOfReach = new Set([stadium, shirt, matchShirt]);
  const stadiumSent = Promise.withResolvers<void>();
  const prepare = async (page: Page) => {
    await page.addInitScript(noteDressers);
    page.on('request', request => asked.push(new URL(request.url()).pathname.slice(1)));
    for (const path of outOfReach) {
      // The set is looked up at each request, not when the route is made. Deleting a path from
      // `outOfReach` is therefore enough to let the next request for it through.
      await page.route(`**/${hashes.get(path)}`, async route => {
        if (outOfReach.has(path)) return route.abort();
        if (path === stadium) await stadiumSent.promise;
        await route.continue();
      });
    }
  };
  const game = await arena.open({
    player: { name: 'Nova', level: 45, gold: 5000 },
    prepare,
    others: true,
    width: 844,
    height: 390,
  });
  const { page, tap } = game;
  const seeStadium = (model: string) => page.locator(`canvas[data-stadium="${model}"]`).waitFor(patiently);
  const worn = async () => (await outfitsInView(page)).flatMap(({ items }) => items);

  await enterLobby(game);
  await expect.poll(worn, patiently).toContain('hair-001');
  // Hair that is worn is fetched on need, while the cup, which nothing has shown yet, must not be.
  // The cup comes later, with "Download all".
  expect(downloads()).toContain(hashes.get('models/items/hair/hair-001.glb'));
  expect(downloads()).not.toContain(hashes.get('models/cups/cup-01/cup.glb'));

  // Changes the player on the server before the match is asked for. Since the file of `kit-115` is
  // still refused, the match has to dress the figure in `kit-001` instead.
  prepareOnServer('Nova', player =>
    putOn(player, { id: giveCopy(player, { item: 'kit-115' }), item: 'kit-115' }),
  );
  await tap(page.locator('.lb-play'));
  await tap('Find a rival');
  await page.locator('.live-dl-badge').waitFor(patiently);
  await page.locator('.fh-timer:not([hidden]), .fh.keeping').first().waitFor(patiently);
  await expect.poll(() => outfitsInView(page), patiently).toHaveLength(2);
  expect(await worn()).toContain('kit-001');
  await tap(page.locator('.fh-pause'));
  outOfReach.delete(matchShirt);
  // The question comes again when leaving has become dearer since it was asked.
  const leave = page.locator('.live-modal:not(.out) .live-dialog-actions button:not(.main)');
  await tap(leave);
  // Each round answers the question if it is open, then fails while the match is still on the
  // page, which makes `waitFor` try again.
  await vi.waitFor(async () => {
    if (await leave.isVisible()) await tap(leave);
    expect(await page.locator('.fh').count()).toBe(0);
  }, patiently);

  outOfReach.delete(stadium);
  await openFeature(game, 'stadiums');
  const way = page.locator('.sd-card[data-stadium="top"] .sd-foot button');
  await way.scrollIntoViewIfNeeded();
  await tap(way);
  await seeStadium('classic');
  stadiumSent.resolve();
  await seeStadium('toparena');

  await openFeature(game, 'locker', { folder: 'jersey' });
  // Tries again, because the list may be drawn anew at the moment of the tap.
  await vi.waitFor(() => roomOf(game).pick('kit-105'), patiently);
  await page.locator('.lk-dl-pill').waitFor();
  outOfReach.delete(shirt);
  await page.locator('.lk-dl-pill').waitFor({ state: 'hidden', ...patiently });
  await expect.poll(worn, patiently).toContain('kit-105');

  await openFeature(game, 'settings');
  await page.locator('.live-storage-link').scrollIntoViewIfNeeded();
  await tap(page.locator('.live-storage-link'));
  await tap('Clear downloads');
  await tap(page.locator('.live-modal').getByRole('button', { name: 'Clear', exact: true }));
  // The hash is handed over as an argument because the function runs in the page and can't see
  // variables of the test.
  const isKept = (file: string) =>
    page.evaluate(async hash => {
      const kept = await (await caches.open('penalty-content-v1')).keys();
      return kept.some(({ url }) => url.includes(hash));
    }, hashes.get(file)!);
  // Polled, as the clearing goes on after the tap. `kit-105`, which was picked in the locker, is
  // gone, while `kit-115`, put on for the match, stays.
  await expect.poll(() => isKept(shirt)).toBe(false);
  expect(await isKept(matchShirt), 'the shirt that was put on since the start').toBe(true);
  await tap('Download all');
  await page
    .getByText('Everything is on this phone.')
    .waitFor({ timeout: allPacks ? 1_200_000 : patiently.timeout });
  // Compared as sets, because a file cleared above is asked for a second time. Equality means that
  // no packed file was left out and no unknown hash was requested.
  expect(new Set(downloads())).toEqual(new Set(hashes.values()));
  // `hashes` has plain paths as its keys, so a hit would mean a file was fetched by its path from
  // the server instead of from the packs.
  expect(asked.filter(path => hashes.has(path))).toEqual([]);

  // Emptied in place, since the request listener and `downloads` both hold this very array. After
  // the reload it shows whether anything was fetched again.
  asked.length = 0;
  await page.reload();
  await enterLobby(game);
  await seeStadium('toparena');
  await expect.poll(worn, patiently).toContain('hair-001');
  expect([...downloads(), ...asked.filter(path => hashes.has(path))]).toEqual([]);
  // The refused requests above are reported as `net::ERR_FAILED`, so these are expected.
  expect(game.errors.filter(error => !error.includes('net::ERR_FAILED'))).toEqual([]);
});
