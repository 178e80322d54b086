/*
 * Checks the way of content packs from publishing to loading, with a real game server in between.
 * Files written to the server's data folder are packed under a key made for the test, and engines
 * with memory stores then fetch them from that server. The first test is one sequence: each
 * publish builds on the folders the previous one left, and the tampering comes last because it
 * spoils the published output. The other runs whole scripts as child processes in the same data
 * folder.
 */
import { spawnSync } from 'node:child_process';
import { generateKeyPairSync } from 'node:crypto';
import { mkdirSync, readFileSync, writeFileSync } from 'node:fs';
import { dirname, join, resolve } from 'node:path';
import { afterAll, beforeAll, expect, test } from 'vitest';
import { startGame } from '../server/testing/game.ts';
import { createContentEngine } from '../src/net/content/downloads/engine.ts';
import { memoryContentStore } from '../src/net/content/downloads/stores.ts';
import { sha256Hex } from '../src/net/content/lists/integrity.ts';
import { describeKey } from './content-key.ts';
import { writePacks } from './packs.ts';

let game: Awaited<ReturnType<typeof startGame>>;
beforeAll(async () => {
  game = await startGame();
});
afterAll(() => game.close());

test('packs go from the script through the server to a phone, which takes no changed byte', async () => {
  const key = describeKey(generateKeyPairSync('ed25519').privateKey);
  const from = join(game.data, 'public');
  const to = join(game.data, 'content');
  const make = (path: string, text: string) => {
    mkdirSync(dirname(join(from, path)), { recursive: true });
    writeFileSync(join(from, path), text);
  };
  const publish = () => writePacks({ from, to, key });
  // Each call acts as a phone on its first visit: empty store, no saved meta, and only the test's
  // public key to check against.
  const openPage = async () => {
    const shown = new Map<string, string>();
    const engine = createContentEngine({
      store: memoryContentStore(),
      loadMeta: () => null,
      saveMeta: () => {},
      fetch,
      serverUrl: () => game.origin,
      baseUrl: './',
      keys: { [key.keyId]: key.publicKey },
      appVersion: '2.0.0',
      now: Date.now,
      sleep: async () => {},
      frame: async () => {},
      digest: sha256Hex,
      objectUrl: bytes => {
        const url = `blob:${shown.size}`;
        shown.set(url, new TextDecoder().decode(bytes));
        return url;
      },
      revokeUrl: () => {},
    });
    await engine.start();
    // Answers the text behind a blob address, or else the address itself, so a fallback to `./`
    // plus the path shows up in the expectations.
    const load = async (path: string) => {
      const url = await engine.assetUrl(path);
      return shown.get(url) ?? url;
    };
    return { engine, load };
  };

  const [night, cup, ball] = [
    'models/stadium/night/a.glb',
    'models/cups/cup-01/cup.glb',
    'models/ball/ball.glb',
  ];
  for (const path of [night, cup, ball, 'README.md']) make(path, `first ${path}`);
  const first = publish();
  expect(first.packs.map(({ id, version }) => [id, version])).toEqual([
    ['base', 1],
    ['cup.cup-01', 1],
    ['stadium.night', 1],
  ]);
  expect(publish()).toEqual(first);
  // This page starts on the first manifest, and must still get the first bytes after two more
  // publishes.
  const early = await openPage();
  make(night, `second ${night}`);
  const second = publish();
  publish();
  expect(await early.load(night)).toBe(`first ${night}`);
  expect(second.packs.map(({ version }) => version)).toEqual([1, 1, 2]);

  const page = await openPage();
  expect(await page.load(night)).toBe(`second ${night}`);
  expect(await page.load(ball)).toBe(`./${ball}`);

  // Packs come sorted by id, so index 1 is the cup's. `fir5t` keeps the length of `first`, so
  // comparing sizes alone wouldn't notice the change.
  const { hash } = second.packs[1].files[0];
  writeFileSync(join(to, 'files', hash), `fir5t ${cup}`);
  expect(await (await openPage()).load(cup)).toBe(`./${cup}`);

  // If the replacement matched nothing, the manifest would stay valid and the expectation would
  // fail.
  const manifest = readFileSync(join(to, 'manifest.json'), 'utf8');
  writeFileSync(join(to, 'manifest.json'), manifest.replace('"version":2', '"version":3'));
  expect((await openPage()).engine.stats().manifest).toBe(false);
});

test.each(['start', 'packs'])('a key that can’t be used ends `npm run %s` with a sentence', command => {
  mkdirSync(join(game.data, 'keys'), { recursive: true });
  writeFileSync(join(game.data, 'keys', 'content.pem'), 'no key');
  // The script's path is resolved before the child's folder changes to the one with the bad key.
  const { status, stderr } = spawnSync(process.execPath, [resolve(`tools/${command}.ts`)], {
    cwd: game.data,
    encoding: 'utf8',
  });
  expect([status, stderr]).toEqual([
    1,
    expect.stringMatching(/^The key \S+content\.pem can't be used: .+\n$/),
  ]);
});
