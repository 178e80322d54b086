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
  expect(await (await ask({ cookie, [header]: '2568' })).json()).toEqual({}); // Another game on the same machine.
});

test('six guests fit into a cookie, and a longer record is refused before anything is done with it', async () => {
  const long = { secret: 'x'.repeat(43), name: 'علی‌اکبر شیرازی', at: 1e12, refusedBy: 'x'.repeat(36) };
  const record = {
    secret: long.secret,
    device: `web-${long.refusedBy}`,
    guests: Array(6).fill({ ...guest, ...long }),
  };
  const cookie = (await ask({}, record)).headers.get('set-cookie')!;
  expect(cookie.length).toBeLessThan(4096);
  expect(await (await ask({ cookie: cookie.split(';')[0] })).json()).toEqual(record);
  expect((await ask({}, { guests: Array(30_000).fill(0) })).status).toBe(413);
});

test('no page of another origin gets an answer', async () => {
  const answer = await fetch(game.origin + path, { headers: { origin: 'https://other.example' } });
  expect([answer.status, answer.headers.get('access-control-allow-origin')]).toEqual([403, null]);
  const preflight = await fetch(game.origin + path, { method: 'OPTIONS' });
  expect(preflight.headers.get('access-control-allow-headers')).not.toContain(header);
});
