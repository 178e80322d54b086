import { afterAll, beforeAll, expect, test } from 'vitest';
import { sessionCopyCall } from '../../src/rules/people/players.ts';
import { startGame } from '../testing/game.ts';

const { path, header } = sessionCopyCall;
let game: Awaited<ReturnType<typeof startGame>>;
beforeAll(async () => {
  game = await startGame();
});
afterAll(() => game.close());

const ask = (headers: Record<string, string>, record?: object) =>
  fetch(game.origin + path, {
    method: record ? 'POST' : 'GET',
    headers: { [header]: '1', ...headers },
    body: JSON.stringify(record),
  });
const guest = { secret: 'old', id: 'K7M2QX9A', name: 'Łódź', level: 3, nation: null, at: 1 };

test.each([
  ['http://192.0.2.1:2567', ['HttpOnly', `Path=${path}`, 'SameSite=Strict']],
  ['https://game.example', ['HttpOnly', `Path=${path}`, 'SameSite=Strict', 'Secure']],
])('a browser at %s gets its record back, from a cookie that nothing else reads', async (origin, limits) => {
  const record = { secret: 'mine', device: 'web-1', guests: [guest], hasAccount: false };
  const [cookie, ...rest] = (await ask({ origin }, record)).headers.get('set-cookie')!.split('; ');
  expect(rest.filter(limit => !limit.startsWith('Max-Age')).sort()).toEqual(limits);
  expect(await (await ask({ cookie: `theme=dark; ${cookie}` })).json()).toEqual(record);
  expect(await (await ask({})).json()).toEqual({});
});

test('the players of long ago make room in a record that is too long for a cookie', async () => {
  const guests = Array.from({ length: 6 }, (_, id) => ({
    ...guest,
    id: String(id),
    secret: 'x'.repeat(800),
  }));
  const cookie = (await ask({}, { secret: 'mine', guests })).headers.get('set-cookie')!;
  expect(cookie.length).toBeLessThanOrEqual(4096);
  const kept = await (await ask({ cookie: cookie.split(';')[0] })).json();
  expect(kept).toEqual({ secret: 'mine', guests: guests.slice(0, 3) });
});

test('no page of another origin gets an answer', async () => {
  const answer = await fetch(game.origin + path, { headers: { origin: 'https://other.example' } });
  expect([answer.status, answer.headers.get('access-control-allow-origin')]).toEqual([403, null]);
  const preflight = await fetch(game.origin + path, { method: 'OPTIONS' });
  expect(preflight.headers.get('access-control-allow-headers')).not.toContain(header);
});
