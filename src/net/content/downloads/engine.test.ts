/*
 * Checks the content engine from outside: which requests reach a pretend server, which bytes lie
 * behind the addresses it hands out, and what stays in storage. The world signs its manifest with
 * a key made for this run, and builds engines on one store and one saved meta, so opening it twice
 * plays a page that was closed and opened again. Tests steer the server by replacing
 * `world.answer` and read its requests from `world.asked`. Sleeps and frames end at once, so they
 * add no waiting. The last test calls `pickEvictions` directly, without a world.
 */
import { createHash, generateKeyPairSync, randomBytes, sign } from 'node:crypto';
import { expect, test, vi } from 'vitest';
import { packSigningPayload } from '../lists/integrity.ts';
import { pickEvictions } from './budget.ts';
import { createContentEngine } from './engine.ts';
import type { ContentEnv } from './env.ts';
import { type ContentMeta, fileKey, memoryContentStore } from './stores.ts';

const { publicKey, privateKey } = generateKeyPairSync('ed25519');
/**
 * An Ed25519 public key in SPKI form is a fixed header followed by 32 raw bytes, so the last 32
 * are the key itself. The name is the manifest's `keyId`.
 */
const keys = {
  'release-1': publicKey.export({ type: 'spki', format: 'der' }).subarray(-32).toString('base64'),
};
const hashOf = (bytes: Uint8Array) => createHash('sha256').update(bytes).digest('hex');

type Files = Record<string, Uint8Array<ArrayBuffer>>;
/**
 * Returning undefined leaves the request to the ordinary answer.
 */
type Answering = (hash: string, from: number, bytes: Uint8Array<ArrayBuffer>) => Response | undefined;

/** A server with one pack for each path, and a device whose storage stays when the page is opened again. */
const createWorld = (files: Files, quotaBytes?: number) => {
  // The third part of the path names the pack: `models/cups/a/cup.glb` becomes `cup.a`.
  const packs = Object.entries(files).map(([path, bytes]) => ({
    id: `cup.${path.split('/')[2]}`,
    kind: 'cup',
    version: 1,
    files: [{ path, hash: hashOf(bytes), size: bytes.length }],
    size: bytes.length,
  }));
  const plain = { version: 1, createdAt: 1, keyId: 'release-1', packs };
  // Signed once, here. A test that alters `world.manifest` afterwards keeps the old signature,
  // which then no longer fits.
  const manifest = {
    ...plain,
    signature: sign(null, packSigningPayload(plain), privateKey).toString('base64'),
  };
  const byHash = new Map(Object.values(files).map(bytes => [hashOf(bytes), bytes]));
  const asked: string[] = [];
  const shown = new Map<string, Uint8Array>();
  const store = memoryContentStore({ quotaBytes });
  let meta: ContentMeta | null = null;
  let clock = 0;
  const world = {
    manifest,
    asked,
    shown,
    store,
    answer: (() => undefined) as Answering,
    open(config: ContentEnv['config'] = {}, limits: ReturnType<NonNullable<ContentEnv['limits']>> = {}) {
      const engine = createContentEngine({
        store,
        loadMeta: () => meta,
        saveMeta: saved => {
          // A copy, because the engine goes on changing its own meta. With a shared object, a
          // second engine would also see changes that were never saved.
          meta = structuredClone(saved);
        },
        async fetch(url, { headers = {}, signal }) {
          if (url.endsWith('/manifest')) return Response.json(world.manifest);
          const hash = url.slice(-64);
          // Takes the first number of the header: `bytes=500-` gives 500, and a request without a
          // range gives 0.
          const from = Number(/\d+/.exec(headers.Range ?? '0')?.[0]);
          // Noted before an answer or an abort, so failed attempts count too.
          asked.push(`${hash.slice(0, 6)}@${from}`);
          const bytes = byHash.get(hash)!;
          const special = world.answer(hash, from, bytes);
          if (special) return special;
          signal?.throwIfAborted();
          return new Response(bytes.slice(from), { status: from ? 206 : 200 });
        },
        serverUrl: () => 'http://server',
        baseUrl: './',
        keys,
        appVersion: '2.0.0',
        // Moves on by one with each reading, so no two readings are equal and the order of last
        // use stays clear.
        now: () => ++clock,
        sleep: async () => {},
        frame: async () => {},
        digest: async bytes => hashOf(bytes),
        objectUrl: bytes => {
          const url = `blob:${shown.size}`;
          shown.set(url, bytes);
          return url;
        },
        revokeUrl: url => void shown.delete(url),
        limits: () => limits,
        config,
      });
      void engine.start();
      return engine;
    },
  };
  return world;
};

const path = (name: string) => `models/cups/${name}/cup.glb`;
const short = (bytes: Uint8Array) => hashOf(bytes).slice(0, 6);

test('a file is fetched once for everybody who asks, and again only when its stored copy was damaged', async () => {
  const bytes = randomBytes(1000);
  const world = createWorld({ [path('a')]: bytes });
  const engine = world.open();
  const [url, same] = await Promise.all([engine.assetUrl(path('a')), engine.assetUrl(path('a'))]);
  expect(world.shown.get(url)).toEqual(new Uint8Array(bytes));
  expect(same).toBe(url);
  expect(world.asked).toHaveLength(1);

  // Without this, the address still held would be returned and the damaged copy in storage would
  // not be read.
  engine.releaseUrls();
  // As long as the real file, so its size can't give the damage away; only its hash can.
  await world.store.put(fileKey(hashOf(bytes)), randomBytes(1000));
  expect(world.shown.get(await engine.assetUrl(path('a')))).toEqual(new Uint8Array(bytes));
  expect(world.asked).toHaveLength(2);
  expect(await engine.assetUrl('models/ball/ball.glb')).toBe('./models/ball/ball.glb');
});

test('bytes that are not the file are never shown: the own file stands in', async () => {
  const bytes = randomBytes(1000);
  const world = createWorld({ [path('a')]: bytes });
  // The request is noted before it is answered, so the first one sees a length of 1 and gets 1001
  // bytes, too many. The second sees 2 and gets the right length with the wrong content.
  const answers = [() => new Response(randomBytes(1000)), () => new Response(randomBytes(1001))];
  world.answer = () => answers[world.asked.length % 2]();
  const engine = world.open();
  expect(await engine.assetUrl(path('a'))).toBe(`./${path('a')}`);
  expect(world.asked).toHaveLength(2);
  // Neither the wrong bytes nor parts of them may stay behind.
  expect(await world.store.keys()).toEqual(['manifest']);
});

test('a manifest that was changed on the way counts as none', async () => {
  const world = createWorld({ [path('a')]: randomBytes(10) });
  world.manifest.packs[0].version = 2;
  const engine = world.open();
  await engine.ready;
  expect(engine.stats().manifest).toBe(false);
  expect(await engine.assetUrl(path('a'))).toBe(`./${path('a')}`);
});

test('a download goes on where it was cut, also after the page was closed', async () => {
  const bytes = randomBytes(3000);
  const world = createWorld({ [path('a')]: bytes });
  const cutAfter = (length: number, from: number) => {
    // The error has to come from `pull`, which runs only once the first chunk has been taken. An
    // error raised in `start` would throw that chunk away unread, and there would be nothing to go
    // on from.
    const body = new ReadableStream({
      start: controller => controller.enqueue(bytes.slice(from, from + length)),
      pull: controller => controller.error(new TypeError('network lost')),
    });
    return new Response(body, { status: from ? 206 : 200 });
  };
  world.answer = (_, from) => cutAfter(500, from);
  const first = world.open({ partBytes: 500 });
  expect(await first.ensurePacks(['cup.a'])).toBe('standIn');
  const name = short(bytes);
  // Four attempts bring 500 bytes each, and each starts where the last was cut. That leaves 2000
  // bytes for the next engine to build on.
  expect(world.asked).toEqual([0, 500, 1000, 1500].map(from => `${name}@${from}`));

  world.answer = () => undefined;
  const second = world.open({ partBytes: 500 });
  expect(await second.ensurePacks(['cup.a'])).toBe('ready');
  expect(world.asked.at(-1)).toBe(`${name}@2000`);
  expect(world.shown.get(await second.assetUrl(path('a')))).toEqual(new Uint8Array(bytes));
  // The parts are gone once the whole file is stored.
  expect(await world.store.keys()).toEqual(['manifest', fileKey(hashOf(bytes))]);
});

test('a match pauses other downloads, a kick all of them, and what was cut comes later', async () => {
  const files = Object.fromEntries(['a', 'b', 'c'].map(name => [path(name), randomBytes(200)]));
  const world = createWorld(files);
  const engine = world.open();
  await engine.ready;
  engine.setPaused('non-match');
  // With no time limit this promise stays open through the pause, so the last line can wait for
  // the real end of the download.
  const background = engine.ensurePacks(['cup.a'], {
    priority: 'background',
    timeoutMs: Number.POSITIVE_INFINITY,
  });
  expect(await engine.ensurePacks(['cup.b'], { priority: 'match' })).toBe('ready');
  expect(world.asked).toEqual([`${short(files[path('b')])}@0`]);
  engine.setKicking(true);
  // Even a match download waits during a kick. Only the wait ends after 20 ms; the pack stays
  // asked for and arrives after the kick.
  expect(await engine.ensurePacks(['cup.c'], { priority: 'match', timeoutMs: 20 })).toBe('standIn');
  const swap = vi.fn();
  engine.queueSwap(swap);
  engine.setKicking(false);
  await expect.poll(() => engine.hasPack('cup.c')).toBe(true);
  expect(swap).toHaveBeenCalledOnce();
  // The end of the kick doesn't lift the `non-match` pause, so the background pack is still held
  // back.
  expect(engine.hasPack('cup.a')).toBe(false);
  engine.setPaused('none');
  expect(await background).toBe('ready');
});

test('a full phone loses what was used longest ago, never what somebody needs', async () => {
  const size = 400 * 1024;
  const files = Object.fromEntries(['a', 'b', 'c', 'd'].map(name => [path(name), randomBytes(size)]));
  const world = createWorld(files);
  const engine = world.open({ cacheMb: 1 });
  engine.protect('worn', ['cup.a']);
  for (const pack of ['cup.a', 'cup.b', 'cup.c']) expect(await engine.ensurePacks([pack])).toBe('ready');
  // Two files of 400 KiB fit into 1024 KiB, a third would make 1200. `cup.a` is the oldest but
  // protected, so `cup.b` goes.
  expect(['a', 'b', 'c'].map(name => engine.hasPack(`cup.${name}`))).toEqual([true, false, true]);
  expect(await engine.downloadAll()).toBe('full');
  await engine.clear();
  // `cup.c` has no holder and is deleted; `cup.a` survives through `worn`.
  expect(engine.stats()).toMatchObject({ packsOnPhone: 1, packsAll: 4, usedBytes: size });
});

test('a download of everything that the phone has no room for says so, and keeps what there was', async () => {
  const files = Object.fromEntries(['a', 'b', 'c'].map(name => [path(name), randomBytes(3000)]));
  const world = createWorld(files, 8000);
  const engine = world.open({ partBytes: 1000 });
  expect(await engine.downloadAll()).toBe('full');
  // Here the device sets the limit: two files take 6000 of 8000 bytes, and a third would need
  // 9000.
  expect(engine.stats()).toMatchObject({ packsOnPhone: 2, usedBytes: 6000 });
  expect((await world.store.keys()).filter(key => key.startsWith('part/'))).toEqual([]);
});

test('the oldest go first, and equally old ones by their hash', () => {
  const files = ['c', 'a', 'b', 'd'].map((hash, index) => ({ hash, size: 10, used: index === 3 ? 0 : 5 }));
  expect(pickEvictions(files, 40, 0, () => false)).toEqual({ evict: [], fits: true });
  // 40 bytes held and 10 needed make 50, so 20 must go. `d` was used longest ago; `a` is
  // protected; `b` comes before `c` by hash, and with it the total is 30.
  expect(pickEvictions(files, 30, 10, hash => hash === 'a')).toEqual({ evict: ['d', 'b'], fits: true });
  expect(pickEvictions(files, 30, 10, () => true)).toEqual({ evict: [], fits: false });
});
