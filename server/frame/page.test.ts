import { createHash } from 'node:crypto';
import { once } from 'node:events';
import { mkdirSync, statSync, truncateSync, utimesSync, writeFileSync } from 'node:fs';
import { Agent, request } from 'node:http';
import { connect } from 'node:net';
import { join } from 'node:path';
import { brotliCompressSync } from 'node:zlib';
import { afterAll, beforeAll, expect, test } from 'vitest';
import { startGame } from '../testing/game.ts';
import { timesOpen } from '../testing/open-files.ts';
import { patience } from './files.ts';

const script = 'let score = 0;\n'.repeat(500);
let game: Awaited<ReturnType<typeof startGame>>;
beforeAll(async () => {
  game = await startGame();
  mkdirSync(join(game.page, 'assets'), { recursive: true });
  writeFileSync(join(game.page, 'index.html'), '<meta name="game-server" content="" /><p>The game</p>');
  writeFileSync(join(game.page, 'assets/main-1a2b.js'), script);
  writeFileSync(join(game.page, 'ball.glb'), '0123456789');
  writeFileSync(join(game.data, 'secret.txt'), 'not for the page');
});
afterAll(() => game.close());

const get = (path: string, headers = {}) => fetch(game.origin + path, { headers });

/** Unlike `fetch`, sends a path as it is written. */
const statusOf = (path: string) =>
  new Promise(resolve => {
    request(game.origin, { path }, answer => resolve(answer.resume().statusCode)).end();
  });

test('the page learns the address of the server that hands it out', async () => {
  const page = await get('/');
  expect(page.headers.get('content-type')).toBe('text/html; charset=utf-8');
  expect(await page.text()).toBe(`<meta name="game-server" content="/"><p>The game</p>`);
});

test('what is named by its content is kept for good, and texts travel compressed', async () => {
  const answer = await get('/assets/main-1a2b.js', { 'Accept-Encoding': 'gzip' });
  expect(Object.fromEntries(answer.headers)).toMatchObject({
    'content-type': 'text/javascript; charset=utf-8',
    'cache-control': 'public, max-age=31536000, immutable',
    'content-encoding': 'gzip',
  });
  expect(Number(answer.headers.get('content-length'))).toBeLessThan(script.length / 10);
  expect(await answer.text()).toBe(script);

  const ball = await get('/ball.glb');
  expect(ball.headers.get('cache-control')).toBe('no-cache');
  expect((await get('/ball.glb', { 'If-None-Match': ball.headers.get('etag')! })).status).toBe(304);
});

test('art that is asked for by its version is kept, and the page names that version', async () => {
  mkdirSync(join(game.page, 'brand'), { recursive: true });
  writeFileSync(join(game.page, 'brand/logo.webp'), 'logo');
  writeFileSync(
    join(game.page, 'start.html'),
    '<meta name="art-versions" content="" /><link rel="preload" href="./brand/logo.webp" /><a href="./other.txt">',
  );
  expect(await (await get('/start.html')).text()).toBe(
    '<meta name="art-versions" content="brand=1a2b"><link rel="preload" href="./brand/logo.webp?v=1a2b" /><a href="./other.txt">',
  );
  const cachingOf = async (version: string) =>
    (await get(`/brand/logo.webp${version}`)).headers.get('cache-control');
  expect(await Promise.all(['?v=1a2b', '?v=old', ''].map(cachingOf))).toEqual([
    expect.stringContaining('immutable'),
    'no-cache',
    'no-cache',
  ]);
});

test.each([
  ['bytes=3-', 206, '3456789', 'bytes 3-9/10'],
  ['bytes=2-4', 206, '234', 'bytes 2-4/10'],
  ['bytes=-3', 206, '789', 'bytes 7-9/10'],
  ['bytes=10-', 416, '', 'bytes */10'],
  ['nonsense', 200, '0123456789', null],
])('the range "%s" is answered with %i', async (range, status, text, part) => {
  const answer = await get('/ball.glb', { Range: range });
  expect([answer.status, await answer.text(), answer.headers.get('content-range')]).toEqual([
    status,
    text,
    part,
  ]);
});

test('nothing outside of the page is handed out', async () => {
  for (const path of [
    '/../secret.txt',
    '/%2e%2e/secret.txt',
    '/..%2fsecret.txt',
    '/assets',
    '/%00',
    '/ball.glb%00.txt',
  ]) {
    expect(await statusOf(path), path).toBe(404);
  }
});

test('a page may run its own scripts alone, and no other page may frame it', async () => {
  writeFileSync(join(game.page, 'other.html'), '<script src="/a.js"></script><script>start()</script>');
  const { headers } = await get('/other.html');
  const hash = createHash('sha256').update('start()').digest('base64');
  expect(headers.get('content-security-policy')?.split('; ')).toEqual(
    expect.arrayContaining([
      `script-src 'self' 'wasm-unsafe-eval' 'sha256-${hash}'`,
      "frame-ancestors 'none'",
    ]),
  );
  expect(headers.get('x-content-type-options')).toBe('nosniff');
});

test('models and the files of packs travel compressed, and a broken download goes on with plain bytes', async () => {
  const hash = 'a'.repeat(64);
  mkdirSync(join(game.data, 'content/files'), { recursive: true });
  writeFileSync(join(game.data, 'content/files', hash), script);
  writeFileSync(join(game.page, 'goal.glb'), script);
  for (const path of ['/goal.glb', `/content/files/${hash}`]) {
    const whole = await get(path, { 'Accept-Encoding': 'br' });
    expect([whole.headers.get('content-encoding'), await whole.text()]).toEqual(['br', script]);
    expect(await (await get(path, { Range: 'bytes=100-' })).text()).toBe(script.slice(100));
  }
});

test('the smallest form beside a file is sent, unless the file has changed since', async () => {
  const file = join(game.page, 'post.glb');
  const wordOf = async (content: string, twinIsOld: boolean) => {
    writeFileSync(file, content.repeat(2000));
    writeFileSync(`${file}.br`, brotliCompressSync('twin'));
    const { atime, mtime } = statSync(file);
    utimesSync(`${file}.br`, atime, new Date(mtime.getTime() - (twinIsOld ? 1000 : 0)));
    utimesSync(file, atime, mtime);
    return (await (await get('/post.glb', { 'Accept-Encoding': 'br' })).text()).slice(0, 4);
  };
  expect(await wordOf('iron', false)).toBe('twin');
  expect(await wordOf('woods', true)).toBe('wood');
});

test('whoever asks for every file in each of its forms has none compressed twice', async () => {
  const write = (name: string, content: string, size = content.length) => {
    const file = join(game.page, name);
    writeFileSync(file, content);
    truncateSync(file, size);
    utimesSync(file, 1, 1);
  };
  const net = async () => (await (await get('/net.glb', { 'Accept-Encoding': 'gzip' })).text())[0];
  write('net.glb', 'a'.repeat(2000));
  expect(await net()).toBe('a');
  for (const name of ['1.glb', '2.glb', '3.glb', '4.glb', '5.glb', '6.glb']) {
    write(name, '', 15e6);
    write(`${name}.br`, '', 14e6);
    await fetch(`${game.origin}/${name}`, { method: 'HEAD', headers: { 'Accept-Encoding': 'br' } });
    const twin = await get(`/${name}.br`, { 'Accept-Encoding': 'gzip' });
    expect(twin.headers.get('content-encoding')).toBeNull();
    await twin.body!.cancel();
  }
  // The same size and time: only if it were read anew, this would be seen.
  write('net.glb', 'b'.repeat(2000));
  expect(await net()).toBe('a');
});

test.runIf(process.platform === 'linux')(
  'a client that stops reading keeps one file open, and not for long',
  async () => {
    patience.stalledAfterMs = 300;
    const file = join(game.page, 'long.opus');
    writeFileSync(file, '');
    truncateSync(file, 200e6);
    const socket = connect(Number(new URL(game.origin).port), '127.0.0.1').on('error', () => {});
    socket.write('GET /long.opus HTTP/1.1\r\nHost: x\r\n\r\n'.repeat(20));
    await expect.poll(() => timesOpen(file)).toBe(1);
    await expect.poll(() => timesOpen(file)).toBe(0);
    socket.destroy();
  },
);

test('a client that asks on and on without reading is cut off, and one that reads is not', async () => {
  const socket = connect(Number(new URL(game.origin).port), '127.0.0.1').on('error', () => {});
  socket.write('GET / HTTP/1.1\r\nHost: x\r\n\r\n'.repeat(2000));
  await once(socket, 'close');

  const agent = new Agent({ keepAlive: true, maxSockets: 2 });
  const statusOfNext = () =>
    new Promise((resolve, reject) => {
      const asked = request(game.origin, { agent }, answer =>
        answer.resume().on('end', () => resolve(answer.statusCode)),
      );
      asked.on('error', reject).end();
    });
  expect(new Set(await Promise.all(Array.from({ length: 350 }, statusOfNext)))).toEqual(new Set([200]));
  agent.destroy();
});
