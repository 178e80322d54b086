/*
 * Plays the first run, the judging of names and the changes of a profile by calling one started
 * game as a page would. All tests share that game and the players in it, so a name given away in
 * one stays taken in the next; that is why they use different names.
 */
import { afterAll, beforeAll, expect, test } from 'vitest';
import { newRequestId } from '../../src/net/api.ts';
import { startGame } from '../testing/game.ts';

let game: Awaited<ReturnType<typeof startGame>>;
beforeAll(async () => {
  game = await startGame();
});
afterAll(() => game.close());

test('the first run makes a player with a name, who still has to beat the Coach', async () => {
  const start = { name: '  Zoë Núñez ', nation: 'es', body: 'girl' };
  const { token, name } = (await game.call('POST /account/start', { body: start })).body;
  expect(name).toBe('Zoë Núñez');
  expect((await game.call('GET /me', { token })).body).toMatchObject({
    name,
    nation: 'es',
    tutorial: { locked: true },
  });
  expect((await game.call('GET /tutorial', { token })).body).toMatchObject({
    locked: true,
    rewardPaid: false,
  });
  expect(await game.call('POST /account/start', { body: start })).toEqual({
    status: 409,
    body: { error: 'taken', field: 'name' },
  });
  // With a token the check knows who asks, and a player's own name is not taken for them, even
  // typed in small letters.
  expect((await game.call('GET /name/check?name=zoë%20núñez', { token })).body).toEqual({ ok: true });
});

// No token here, so nobody has a name of their own. Names of 21 letters, markup, and signs that
// can't be seen are bad ones; the Coach's name is taken though no player holds it.
test.each([
  ['Mia', undefined],
  ['سارا ۷', undefined],
  ['Torpedo', undefined],
  ['ab', 'badName'],
  ['a'.repeat(21), 'badName'],
  ['<b>Tim</b>', 'badName'],
  ['', 'badName'],
  ['\u3164\u3164\u3164', 'badName'],
  ['Mar\ufe0fco', 'badName'],
  ['Fuck3r', 'wordFilter'],
  ['Coach', 'taken'],
])('the name "%s" is judged while it is typed', async (name, error) => {
  const { body } = await game.call(`GET /account/name-check?name=${encodeURIComponent(name)}`);
  expect(body).toEqual(error ? { ok: false, error } : { ok: true });
});

test('the first name is free, the next one has to wait, and a new country costs what the status says', async () => {
  const { token } = await game.guest();
  const change = (body: object) => game.call('POST /me/profile', { token, body });
  const renamed = await change({ name: 'Quick Fox', nation: 'fr' });
  expect(renamed.body.me).toMatchObject({
    name: 'Quick Fox',
    nation: 'fr',
    nameFree: false,
    wallet: { gold: 200 },
  });
  // The name is judged before the country. Its refusal ends the call, so the country in the same
  // request stays as it was.
  expect(await change({ name: 'Slow Fox', nation: 'de' })).toEqual({
    status: 400,
    body: { error: 'tooSoon', until: renamed.body.me.nameChangeAt },
  });
  expect((await game.call('GET /me', { token })).body.nation).toBe('fr');
  // The guest had no country, so 'fr' was free. These four cost 50 each and use up the 200 gold,
  // which leaves the fifth short by the full 50.
  for (const nation of ['de', 'it', 'pt', 'nl']) await change({ nation });
  expect(await change({ nation: 'be' })).toEqual({
    status: 400,
    body: { error: 'insufficient', currency: 'gold', missing: 50 },
  });
});

test('a first run whose answer was lost is edited and sent again: it is still one player', async () => {
  const requestId = newRequestId();
  const start = async (name: string, nation: string, body: string) =>
    (await game.call('POST /account/start', { body: { name, nation, body, requestId } })).body;
  const lost = await start('Kiana', 'ir', 'boy');
  const edited = await start('علی\u200cرضا', 'de', 'girl');
  // Same token as in the lost answer, with just the name replaced: no second player was made, and
  // the start gold was not paid twice.
  expect(edited).toEqual({ ...lost, name: 'علی\u200cرضا' });
  expect((await game.call('GET /me', edited)).body).toMatchObject({ nation: 'de', wallet: { gold: 200 } });
  expect((await game.call('GET /locker', edited)).body.body).toBe('girl');
  const check = async (name: string) => (await game.call(`GET /account/name-check?name=${name}`)).body.error;
  // The rename has set the first name free again. The second is taken even without the half-space
  // and with another form of one letter, because names are compared by their key.
  expect([await check('Kiana'), await check('عليرضا')]).toEqual([undefined, 'taken']);
});
