/*
 * Runs the account calls against one test server, from guest to account, login, recovery and the
 * move of old accounts. The game is started once and shared by all tests, so what one of them
 * creates stays for the next, and each has to use user names of its own. Most tests go through
 * game.call and compare status and body. A few reach below the calls, to the hash queue and the
 * table of old accounts.
 */
import { afterAll, beforeAll, expect, test } from 'vitest';
import { newRequestId } from '../../src/net/api.ts';
import { startGame } from '../testing/game.ts';
import { giveLatinDigits } from './accounts.ts';
import { addOldAccount, oldAccountOf } from './old-accounts.ts';
import { slowHash } from './slow-hash.ts';

let game: Awaited<ReturnType<typeof startGame>>;
beforeAll(async () => {
  game = await startGame();
});
afterAll(() => game.close());

/**
 * The full answer of a refused call. Compared with toEqual, so an unexpected extra field fails the
 * test too.
 */
const refusal = (status: number, error: string, extras = {}) => ({ status, body: { error, ...extras } });

test('a guest becomes an account that logs in elsewhere, recovers, and can throw a phone out', async () => {
  const { call } = game;
  const phone = await game.guest();
  const made = await call('POST /account/create', {
    token: phone.token,
    body: { username: 'first.one', password: 'correct horse', device: 'Chrome · Android' },
  });
  expect(made.body).toEqual({
    username: 'first.one',
    recoveryCode: expect.stringMatching(/^[A-HJ-NP-Z2-9]{16}$/),
  });

  const login = { username: 'first.one', password: 'correct horse', device: 'Firefox · Linux' };
  const second = (await call('POST /account/login', { body: login })).body;
  // Logging in elsewhere must lead to the same player that began as a guest, not to a new one.
  expect((await call('GET /me', { token: second.token })).body).toMatchObject({
    id: phone.id,
    account: { username: 'first.one' },
  });

  const { items } = (await call('GET /account/devices', { token: second.token })).body;
  // The order matters here: the newer login comes first, so items[1] below is the phone.
  expect(items.map(({ label, current }: { label: string; current: boolean }) => [label, current])).toEqual([
    ['Firefox · Linux', true],
    ['Chrome · Android', false],
  ]);
  await call('POST /account/devices/drop', { token: second.token, body: { device: items[1].id } });
  expect(await call('GET /me', { token: phone.token })).toEqual(refusal(401, 'login'));
  // The phone's guest secret must not let it in again once the device is thrown out.
  expect(await call('POST /guest', { body: { secret: phone.secret } })).toEqual(refusal(401, 'badSecret'));

  const recovery = {
    username: 'first.one',
    code: made.body.recoveryCode,
    password: 'another horse',
    device: 'x',
  };
  const recovered = await call('POST /account/recover', { body: recovery });
  expect(recovered.body).toMatchObject({ token: expect.any(String), recoveryCode: expect.any(String) });
  // The same code a second time: the first recovery has replaced it.
  expect(await call('POST /account/recover', { body: recovery })).toEqual(refusal(400, 'badCode'));
  // The old password has stopped working as well, since the recovery set another.
  expect(await call('POST /account/login', { body: login })).toEqual(refusal(401, 'badLogin'));
});

test('an account is refused under the field that is wrong', async () => {
  const { token } = await game.guest();
  const create = (body: object) => game.call('POST /account/create', { token, body });
  const good = { username: 'second_one', password: 'long enough', device: 'x' };
  // The capital letter is what makes this name a bad one.
  expect(await create({ ...good, username: 'Second' })).toEqual(
    refusal(400, 'badName', { field: 'username' }),
  );
  expect(await create({ ...good, username: 'fuck_you' })).toEqual(
    refusal(400, 'wordFilter', { field: 'username' }),
  );
  expect(await create({ ...good, password: 'short' })).toEqual(
    refusal(400, 'weakPassword', { field: 'password' }),
  );
  expect((await create(good)).status).toBe(200);
  // The name is free and well formed, but this guest has had an account since the call before.
  expect(await create({ ...good, username: 'third' })).toEqual(refusal(400, 'hasAccount'));
  const other = await game.guest();
  expect(await game.call('POST /account/create', { token: other.token, body: good })).toEqual(
    refusal(409, 'taken', { field: 'username' }),
  );
  // The refused creation left this player a guest, and a guest may not log out.
  expect(await game.call('POST /account/logout', { token: other.token })).toEqual(
    refusal(403, 'forbidden', { reason: 'noAccount' }),
  );
});

test('a password of Persian digits is the same on a phone that has only Latin ones', async () => {
  const { token } = await game.guest();
  const account = { username: 'digits', password: '۱۲۳۴۵۶۷۸', device: 'x' };
  await game.call('POST /account/create', { token, body: account });
  // Typed once with Latin and once with Arabic-Indic digits, both of which must match the Persian
  // ones.
  for (const password of ['12345678', '١٢٣٤٥٦٧٨'])
    expect((await game.call('POST /account/login', { body: { ...account, password } })).status).toBe(200);
});

test('an old account whose user name was kept with Persian digits is found with Latin ones', () => {
  const nothing = {
    code: null,
    codeUntil: null,
    nation: null,
    xp: 0,
    gold: 0,
    cash: 0,
    items: [],
    team: null,
  };
  addOldAccount({ username: '۰۹۱۲', password: 'hash', name: 'Sara', ...nothing });
  // Called by hand, because the row was added after the server had started.
  giveLatinDigits('old_accounts');
  expect(oldAccountOf('0912')?.name).toBe('Sara');
});

test('guesses at a password are slowed down, even many at once, and the right one has to wait too', async () => {
  const { token } = await game.guest();
  const username = 'guessed';
  await game.call('POST /account/create', {
    token,
    body: { username, password: 'long enough', device: 'x' },
  });
  const login = (password: string) =>
    game.call('POST /account/login', { body: { username, password, device: 'x' } });
  // Sent together, so the later ones arrive while the first are still being hashed. Five are
  // checked, and the other seven are locked out unchecked.
  const guesses = await Promise.all(Array.from({ length: 12 }, (_, index) => login(`guess number ${index}`)));
  // Which of the twelve get through isn't fixed, so only the sorted codes are compared.
  const codes = guesses.map(({ body }) => body.error).sort();
  expect(codes).toEqual([...Array(5).fill('badLogin'), ...Array(7).fill('locked')]);
  // Even the right password is refused during the lock, so the answer gives a guesser no hint.
  expect(await login('long enough')).toMatchObject(refusal(429, 'locked', { until: expect.any(Number) }));
});

test('a script that asks for accounts in a row is stopped, and nobody elsewhere waits for it', async () => {
  const { token } = await game.guest();
  const accounts = Array.from({ length: 8 }, (_, index) => ({
    username: `script${index}`,
    password: 'long enough',
  }));
  // All eight come from one guest. Five tries may begin: one makes the account and four find it
  // made when their hashes are done. The other three are locked.
  const answers = await Promise.all(accounts.map(body => game.call('POST /account/create', { token, body })));
  expect(answers.map(({ body }) => body.error ?? 'made').sort()).toEqual([
    ...Array(4).fill('hasAccount'),
    ...Array(3).fill('locked'),
    'made',
  ]);

  const done: string[] = [];
  const hash = async (address: string) => {
    await slowHash('password', address);
    done.push(address);
  };
  // The single hash for home is asked for last, behind sixteen for another address.
  await Promise.all([...Array(16).fill('script'), 'home'].map(hash));
  // In plain order of arrival home would finish at index 16. Below 8 means that addresses take
  // turns.
  expect(done.indexOf('home')).toBeLessThan(8);
});

test('a move code brings the old player along, and an answer that got lost comes again', async () => {
  const password = await slowHash('old password');
  const old = { password, codeUntil: null, nation: 'br', xp: 400, gold: 75, cash: 3, items: [], team: null };
  addOldAccount({ ...old, username: 'oldie', code: 'ABCDEFGHJKLMNPQR', name: 'Oldie' });
  // This code ran out one millisecond after the epoch, so it is long past at any clock the test
  // may have.
  addOldAccount({ ...old, username: 'late', code: 'LATELATELATELATE', codeUntil: 1, name: 'Late' });
  expect((await game.call('GET /status')).body.config.migrate).toEqual({ on: true });

  const requestId = newRequestId();
  const body = { code: 'ABCD-EFGH-JKLM-NPQR' };
  const first = await game.call('POST /migrate/code', { body: { ...body, requestId } });
  // The same request id must bring the very same answer, so a player whose connection broke isn't
  // left without a token.
  expect(await game.call('POST /migrate/code', { body: { ...body, requestId } })).toEqual(first);
  // Without a request id this is a new call, and the code of a player already moved still signs
  // that player in.
  const again = await game.call('POST /migrate/code', { body });
  const me = (await game.call('GET /me', { token: again.body.token })).body;
  expect(me).toMatchObject({
    name: 'Oldie',
    nation: 'br',
    level: 3,
    wallet: { gold: 75 },
    account: { username: 'oldie' },
  });

  expect(await game.call('POST /migrate/code', { body: { code: 'LATELATELATELATE' } })).toEqual(
    refusal(400, 'moveCodeExpired'),
  );
  expect(
    await game.call('POST /migrate/login', { body: { username: 'oldie', password: 'old password' } }),
  ).toEqual(refusal(400, 'movedAlready'));
  const login = { username: 'oldie', password: 'old password', device: 'x' };
  // The hash came along with the move, so the old password works at the ordinary login.
  expect((await game.call('POST /account/login', { body: login })).body.name).toBe('Oldie');
});

test('a new password and a recovery sign the other devices out, whatever a stranger has guessed', async () => {
  const { call } = game;
  const phone = await game.guest();
  const login = { username: 'robbed', password: 'long enough', device: 'x' };
  const { recoveryCode } = (await call('POST /account/create', { token: phone.token, body: login })).body;
  const thief = (await call('POST /account/login', { body: login })).body;
  const statusOf = async ({ token }: { token: string }) => (await call('GET /me', { token })).status;

  // The thief knows the password and changes it, which signs the owner's phone out but not the
  // thief's own device.
  await call('POST /account/password', {
    token: thief.token,
    body: { old: login.password, password: 'the thief’s own' },
  });
  expect([await statusOf(phone), await statusOf(thief)]).toEqual([401, 200]);

  // The old password is wrong by now, so these five calls use up the tries and the sixth finds the
  // login locked.
  for (let guess = 0; guess < 5; guess++) await call('POST /account/login', { body: login });
  expect((await call('POST /account/login', { body: login })).body.error).toBe('locked');
  // The login's password is sent as the new one, so the recovery puts the original password back.
  const owner = (await call('POST /account/recover', { body: { ...login, code: recoveryCode } })).body;
  expect([await statusOf(owner), await statusOf(thief)]).toEqual([200, 401]);
  // Works at once in spite of the lock above, because a recovery forgets the wrong tries.
  expect((await call('POST /account/login', { body: login })).status).toBe(200);
});
