import { mkdirSync, writeFileSync } from 'node:fs';
import { request } from 'node:http';
import { join } from 'node:path';
import { afterAll, beforeAll, expect, test } from 'vitest';
import { startGame } from '../testing/game.ts';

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
