import { describe, expect, test, vi } from 'vitest';
import type { MeRecord } from '../rules/people/me.ts';
import type { TokenReply } from '../rules/people/players.ts';
import { ApiError, createApiClient } from './api.ts';
import { followDeviceClock } from './server-status.ts';
import { createSession, type Session } from './session.ts';
import type { TextStore } from './vault.ts';

type World = { offline: boolean; full: boolean; brokenMe: boolean; clockAheadMs: number; game: string };

/** A server that knows its players by their secrets, and a device with its storage. */
const createPhone = (
  stored: object | null = null,
  backup: TextStore | null = null,
  vault: TextStore | null = null,
) => {
  const players = new Map<string, MeRecord>();
  const world: World = { offline: false, full: false, brokenMe: false, clockAheadMs: 0, game: 'right' };
  const calls: string[] = [];
  let text = stored && JSON.stringify(stored);
  let token = '';
  let clock = 1_000_000;
  const add = (id: string, account?: string) => {
    players.set(`secret-${id}`, {
      id,
      name: id,
      level: 2,
      nation: null,
      ...(account && { account: { username: account } }),
    });
    return { token: `secret-${id}`, expiresAt: clock + 3_600_000, secret: `secret-${id}` };
  };
  const answer = (line: string, body: { secret?: string }) => {
    if (line === 'GET /status') {
      const config = { guests: { game: world.game } };
      return { serverTime: clock + 5000, flags: { tv: { on: true } }, config };
    }
    if (line === 'POST /guest' && !body.secret && world.full)
      throw new ApiError(429, { error: 'tooManyGuests' });
    if (line === 'POST /guest' && !body.secret) return add(`guest-${players.size}`);
    if (line === 'POST /guest' && !players.has(body.secret!)) throw new ApiError(401, { error: 'badSecret' });
    if (line === 'POST /guest') return { token: body.secret, expiresAt: clock + 3_600_000 };
    if (world.brokenMe) throw new ApiError(500, { error: 'server' });
    return players.get(token);
  };
  const openTab = () => {
    const api = {
      async call(line: string, { body = {} } = {}) {
        calls.push(line);
        if (world.offline) throw new ApiError(0, { error: 'noNetwork' });
        if (line === 'GET /me') token = await tab.token();
        return answer(line, body) as never;
      },
    };
    const tab: Session = createSession({
      api,
      backup,
      vault,
      clock: () => clock + world.clockAheadMs,
      storage: { get: () => text, set: next => void (text = next), remove: () => void (text = null) },
    });
    return tab;
  };
  const session = openTab();
  const pass = (ms: number) => {
    clock += ms;
  };
  const emptyStorage = () => {
    text = null;
  };
  return {
    session,
    openTab,
    world,
    calls,
    players,
    add,
    pass,
    emptyStorage,
    record: () => JSON.parse(text ?? 'null'),
  };
};

test('a start makes a guest, keeps the secret and sets the clock by the server', async () => {
  const { session, calls, record } = createPhone({ device: 'abc' });
  expect(record().device).toMatch(/^web-[\da-f-]{36}$/);
  const heard = vi.fn();
  session.onChange(heard);
  const [first, second] = await Promise.all([session.start(), session.start()]);
  expect(first).toBe(second);
  expect(calls.filter(line => line === 'GET /me')).toHaveLength(1);
  expect(heard.mock.calls).toEqual([[first]]);
  expect(session).toMatchObject({ state: 'ready', hasSecret: true, lastError: null });
  expect(session.serverNow()).toBe(1_005_000);
  expect([session.flag('tv'), session.flag('league')]).toEqual([true, false]);
});

test('a token is renewed two minutes before its end', async () => {
  const { session, calls, pass } = createPhone();
  await session.start();
  const asked = () => calls.filter(line => line === 'POST /guest').length;
  pass(3_600_000 - 5000 - 120_001);
  await session.token();
  expect(asked()).toBe(1);
  pass(1);
  await session.token();
  expect(asked()).toBe(2);
});

test('a phone whose player is gone becomes a new guest only when somebody wants to play', async () => {
  const { session } = createPhone({ secret: 'unknown', device: 'web-1234' });
  expect(await session.start({ newGuest: false })).toBeNull();
  expect(session).toMatchObject({ state: 'offline', lastError: null, hasSecret: false });
  expect((await session.start())?.id).toBe('guest-0');
});

test('on a phone that was dropped from its account a call fails, and is not made for the new guest', async () => {
  const { session, players } = createPhone();
  await session.start();
  players.set('taken over', players.get('secret-guest-0')!);
  players.delete('secret-guest-0');
  const transport = vi.fn(async (_: unknown, { headers }: RequestInit = {}) =>
    JSON.stringify(headers).includes('guest-0')
      ? Response.json({ error: 'login' }, { status: 401 })
      : Response.json({}),
  );
  const client = createApiClient({ baseUrl: () => '', version: '1.0.0', transport });
  client.useAuth(session);

  await expect(client.call('POST /me/profile', { body: { name: 'Ana' } })).rejects.toMatchObject({
    code: 'badSecret',
  });
  expect(transport).toHaveBeenCalledTimes(1);
  await expect.poll(() => session.me?.id).toBe('guest-1');
});

test('a phone that was dropped, and gets its new guest only later, then shows that guest', async () => {
  const { session, add, world, players } = createPhone({ device: 'web-1234', secret: 'secret-owner' });
  add('owner', 'owner');
  await session.start();
  players.delete('secret-owner');
  world.full = true;
  await expect(session.refresh()).rejects.toMatchObject({ code: 'tooManyGuests' });
  world.full = false;
  await session.token();
  await expect.poll(() => session.me?.id).toBe('guest-0');
});

test.each([
  ['start', (session: Session) => session.start()],
  ['renewal', (session: Session) => session.refresh()],
])('a logout during a %s makes no new guest, and the next start waits for no old one', async (_, run) => {
  const { session, add, players, calls } = createPhone({ device: 'web-1234', secret: 'secret-owner' });
  add('owner', 'owner');
  const running = run(session);
  while (!calls.includes('POST /guest')) await Promise.resolve();
  session.forget();
  await running;
  await new Promise(resolve => setTimeout(resolve));
  expect(session).toMatchObject({ state: 'offline', me: null, hasSecret: false });
  expect([...players.keys()]).toEqual(['secret-owner']);

  void run(session);
  session.forget();
  expect((await session.start())?.id).toMatch(/^guest/);
});

test('a second tab plays on with the guest of the first, and with whoever signed in there', async () => {
  const first = createPhone();
  const second = first.openTab();
  const guest = await first.session.start();
  expect((await second.start())?.id).toBe(guest!.id);

  first.players.delete(`secret-${guest!.id}`);
  await first.session.useLogin(first.add('owner', 'owner'));
  await second.refresh();
  await expect.poll(() => second.me?.id).toBe('owner');
  expect(first.record().secret).toBe('secret-owner');
});

test('after an account is logged out in one tab, no other tab makes a guest in its place', async () => {
  const { session, openTab, players, add, record } = createPhone();
  await session.useLogin(add('anna', 'anna'));
  const other = openTab();
  await other.start();
  players.delete('secret-anna');
  other.forget();
  await expect(session.refresh()).rejects.toMatchObject({ code: 'badSecret' });
  await expect(session.token()).rejects.toMatchObject({ code: 'badSecret' });
  expect(session).toMatchObject({ state: 'offline', me: null, lastMe: null });
  expect(record()).toMatchObject({ secret: null, guests: [] });
  expect([...players]).toEqual([]);
});

test('a phone whose clock is set ahead asks for the time, not for a new token at every call', async () => {
  const { session, calls, world } = createPhone();
  await session.start();
  calls.length = 0;
  world.clockAheadMs = 7_200_000;
  for (let count = 0; count < 3; count++) await session.token();
  expect(calls).toEqual(['POST /guest', 'GET /status']);
});

test('the time stays the server’s when the device’s clock is set, or an answer is read late', async () => {
  vi.useFakeTimers({ now: 0 });
  const startedAt = performance.now();
  const serverNow = () => 5000 + performance.now() - startedAt;
  let readingMs = 0;
  const call = async () => {
    const serverTime = serverNow();
    vi.advanceTimersByTime(readingMs);
    return { serverTime } as never;
  };
  const session = createSession({ api: { call } });
  const timer = followDeviceClock(session);
  await session.loadStatus();
  readingMs = 900;
  await session.loadStatus();
  expect(session.serverNow()).toBe(serverNow());

  readingMs = 0;
  vi.setSystemTime(Date.now() - 3_600_000);
  await vi.advanceTimersByTimeAsync(1000);
  expect(session.serverNow()).toBe(serverNow());
  clearInterval(timer);
  vi.useRealTimers();
});

test('an answer that a newer one has overtaken does not bring back the old purse', async () => {
  const [first, second] = [Promise.withResolvers<MeRecord>(), Promise.withResolvers<MeRecord>()];
  const call = vi.fn().mockReturnValueOnce(first.promise).mockReturnValueOnce(second.promise);
  const session = createSession({ api: { call } });
  const asked = [session.refreshMe(), session.refreshMe()];
  const withGold = (gold: number) => ({ id: 'ann', wallet: { gold } }) as MeRecord;
  second.resolve(withGold(90));
  await asked[1];
  first.resolve(withGold(100));
  await asked[0];
  expect(session.me?.wallet?.gold).toBe(90);
});

test.each([
  ['a purchase', { wallet: { gold: 100 } }, { wallet: { gold: 90 } }],
  [
    'a round of the knockout began',
    { knockout: { active: { state: 'break' } } },
    { knockout: { active: { state: 'playing' } } },
  ],
])('a record that was asked for before %s does not bring back how things stood', async (_, before, after) => {
  const call = vi.fn(async () => before as MeRecord);
  const session = createSession({ api: { call: call as never } });
  await session.refreshMe();
  const asked = session.refreshMe();
  call.mockResolvedValue(after as MeRecord);
  session.patchMe(after as MeRecord);
  await asked;
  expect(session.me).toEqual(after);
});

test('a start that waits for the server’s status does not bring back the old purse either', async () => {
  const status = Promise.withResolvers();
  let gold = 100;
  const answers: Record<string, () => unknown> = {
    'GET /status': () => status.promise,
    'POST /guest': () => ({ token: 'token', expiresAt: Date.now() + 3_600_000 }),
    'GET /me': () => ({ id: 'ann', wallet: { gold } }),
  };
  const call = vi.fn(async (line: string) => answers[line]());
  const session = createSession({ api: { call: call as never } });
  const starting = session.start();
  await vi.waitFor(() => expect(call).toHaveBeenCalledWith('GET /me'));
  gold = 90;
  await session.refreshMe();
  status.resolve({ serverTime: Date.now() });
  await starting;
  expect(session).toMatchObject({ state: 'ready', me: { wallet: { gold: 90 } } });
});

test('a lost network is told and leaves the secret alone', async () => {
  const { session, world } = createPhone({ secret: 'secret-a', device: 'web-1234' });
  world.offline = true;
  await session.start();
  expect(session).toMatchObject({ state: 'offline', hasSecret: true, lastError: { code: 'noNetwork' } });
});

describe('guests on this phone', () => {
  test('come back after a login, and take turns', async () => {
    const { session, add } = createPhone();
    const guest = await session.start();
    await session.useLogin(add('owner', 'owner'));
    expect([session.me?.id, session.savedGuests.map(({ id }) => id)]).toEqual(['owner', [guest!.id]]);
    await session.useGuest(guest!.id);
    expect([session.me?.id, session.savedGuests]).toEqual([guest!.id, []]);
    await session.logOutGuest();
    expect([session.state, session.hasSecret, session.savedGuests[0].secret]).toEqual([
      'offline',
      false,
      `secret-${guest!.id}`,
    ]);
    const second = await session.start();
    await session.useGuest(guest!.id);
    expect(session.savedGuests.map(({ id }) => id)).toEqual([second!.id]);
  });

  test('stay when each of two tabs logs its own out', async () => {
    const { session, openTab } = createPhone();
    const old = await session.start();
    const second = openTab();
    await second.start();
    await second.logOutGuest();
    const next = await second.start();
    await session.logOutGuest();
    expect(session.savedGuests.map(({ id }) => id)).toEqual([old!.id]);
    expect((await session.start())?.id).toBe(next!.id);
  });

  test('are not overwritten by an account whose record could not be loaded', async () => {
    const { session, add, world } = createPhone();
    const guest = await session.start();
    world.brokenMe = true;
    await expect(session.useLogin(add('owner', 'owner'))).rejects.toMatchObject({ code: 'server' });
    expect(session).toMatchObject({ state: 'offline', me: null });
    world.brokenMe = false;
    await session.useLogin(add('second', 'second'));
    expect(session.savedGuests).toMatchObject([{ id: guest!.id, secret: `secret-${guest!.id}` }]);
  });

  test.each([
    ['can be loaded by then', false, 'guest-0'],
    ['never comes', true, '?'],
  ])('outlive a login before their record was loaded, when it %s', async (_, brokenMe, name) => {
    const { session, add, world } = createPhone({ device: 'web-1234', secret: 'secret-guest-0' });
    add('guest-0');
    world.brokenMe = brokenMe;
    await session.useLogin(add('owner', 'owner')).catch(() => {});
    expect(session.savedGuests).toMatchObject([{ name, secret: 'secret-guest-0' }]);
    world.brokenMe = false;
    await session.useGuest(session.savedGuests[0].id);
    expect([session.me?.id, session.savedGuests]).toEqual(['guest-0', []]);
  });

  test('keep their own record when a login overtakes their start', async () => {
    const { session, add } = createPhone();
    const starting = session.start();
    const login = session.useLogin(add('owner', 'owner'));
    await Promise.all([starting, login]);
    expect([session.state, session.me?.id, await session.token()]).toEqual([
      'ready',
      'owner',
      'secret-owner',
    ]);
  });

  test.each([
    ['keep their name', undefined, [{ id: 'guest-0', name: 'guest-0', level: 2 }]],
    ['are not joined by an account', 'owner', []],
  ])('%s when the server goes away and comes back without them', async (_, account, saved) => {
    const { session, add, world, players } = createPhone({ device: 'web-1234', secret: 'secret-guest-0' });
    add('guest-0', account);
    await session.start();
    world.offline = true;
    await session.start();
    expect(session.me).toBeNull();
    world.offline = false;
    players.clear();
    players.set('secret-other', { id: 'other', name: 'Other', level: 1, nation: null });
    expect((await session.start())?.id).toBe('guest-1');
    expect(session.savedGuests).toMatchObject(saved);
  });

  test('leave the list when the server refuses them, and outlive one that was started on the wrong data', async () => {
    const saved = { secret: 'secret-old', id: 'old', name: 'Old' };
    const { session, openTab, add, world, players, pass } = createPhone({
      secret: 'secret-mine',
      device: 'web-1234',
      guests: [saved, { ...saved, name: 5 }],
    });
    await session.loadStatus();
    world.game = 'wrong';
    await session.start({ newGuest: false });
    const [mine] = session.savedGuests;
    expect(mine).toMatchObject({ secret: 'secret-mine', name: '?' });
    for (const { id } of session.savedGuests)
      await expect(session.useGuest(id)).rejects.toMatchObject({ code: 'badSecret' });
    expect(session.savedGuests).toEqual([]);
    await session.start();

    players.clear();
    pass(1000);
    world.game = 'right';
    for (const id of ['old', 'mine']) add(id);
    const later = openTab();
    await later.start({ newGuest: false });
    expect(later.savedGuests.map(({ name }) => name)).toEqual(['?', '?', 'Old']);
    await later.useGuest(mine.id);
    expect([later.me?.id, later.savedGuests[1].id]).toEqual(['mine', 'old']);
  });

  test('stay when the server is gone before it can say which game refused them', async () => {
    const { session, world } = createPhone({ guests: [{ secret: 'secret-old', id: 'old', name: 'Old' }] });
    await session.loadStatus();
    const refused = expect(session.useGuest('old')).rejects.toMatchObject({ code: 'badSecret' });
    world.offline = true;
    await refused;
    expect(session.savedGuests).toMatchObject([{ id: 'old' }]);
  });

  const createAccount = async (tab: Session) => tab.patchMe({ account: { username: 'ann' } });
  test.each([
    ['created here', 'the page opened anew', createAccount],
    ['created here', 'a second tab', createAccount],
    ['logged in here', 'the page opened anew', (tab: Session, login: TokenReply) => tab.useLogin(login)],
  ])('are not joined by an account that was %s, when %s finds it logged out', async (_, page, getAccount) => {
    const { session, openTab, add, players } = createPhone();
    await session.start();
    const second = openTab();
    await second.start();
    await getAccount(session, add('owner', 'owner'));
    const saved = session.savedGuests.map(({ id }) => id);
    players.clear();
    const next = page === 'a second tab' ? second : openTab();
    await next.refresh();
    expect(next.savedGuests.map(({ id }) => id)).toEqual(saved);
  });
});

describe('a phone with a key store', () => {
  const createKeyStore = (record: object | null = null) => {
    const store = {
      text: record && JSON.stringify(record),
      isReadable: true,
      isWritable: true,
      async get() {
        if (!store.isReadable) throw new Error('locked');
        return store.text;
      },
      async set(text: string) {
        if (!store.isWritable) throw new Error('locked');
        store.text = text;
      },
    };
    return store;
  };
  const old = { secret: 'secret-old', device: 'ios-9999' };
  const start = async ({ openTab }: ReturnType<typeof createPhone>) => {
    const session = openTab();
    await session.start();
    await session.flush();
    return session;
  };

  test('keeps its secret there alone', async () => {
    const store = createKeyStore({ secret: null, device: 'ios-9999' });
    const phone = createPhone({ secret: 'secret-old', device: 'web-1234' }, null, store);
    phone.add('old');
    expect((await start(phone)).me?.id).toBe('old');
    expect([JSON.parse(store.text!).secret, phone.record()]).toEqual(['secret-old', null]);
  });

  test.each([
    ['read', { isReadable: false }],
    ['written', { isWritable: false }],
  ])(
    'that can’t be %s knows its player all the same, and moves them there once it works',
    async (_, fault) => {
      const store = createKeyStore();
      const phone = createPhone(null, null, Object.assign(store, fault));
      const guest = (await start(phone)).me!;
      expect((await start(phone)).me?.id).toBe(guest.id);
      expect(store.text).toBeNull();

      Object.assign(store, { isReadable: true, isWritable: true });
      expect((await start(phone)).me?.id).toBe(guest.id);
      expect([JSON.parse(store.text!).secret, phone.record()]).toEqual([`secret-${guest.id}`, null]);
    },
  );

  test('finds all its players again when it failed once, and a new one has begun meanwhile', async () => {
    const guests = [1, 2, 3, 4, 5, 6].map(id => ({ secret: `secret-${id}`, id: `${id}`, name: `${id}` }));
    const store = createKeyStore({ ...old, guests });
    const phone = createPhone(null, null, store);
    phone.add('old');
    store.isReadable = false;
    const newcomer = (await start(phone)).me!;
    expect(JSON.parse(store.text!).secret).toBe('secret-old');

    store.isReadable = true;
    const session = await start(phone);
    expect(session.me?.id).toBe(newcomer.id);
    expect(session.savedGuests.map(({ name }) => name)).toEqual(['?', '1', '2', '3', '4', '5']);
    await session.useGuest(session.savedGuests[0].id);
    expect([session.me?.id, session.savedGuests[0].id]).toEqual(['old', newcomer.id]);
  });

  test('gets its player back when it failed once and nobody has played meanwhile', async () => {
    const store = createKeyStore(old);
    const phone = createPhone(null, null, store);
    phone.add('old');
    store.isReadable = false;
    await phone.openTab().flush();
    store.isReadable = true;
    expect((await start(phone)).me?.id).toBe('old');
  });

  test('keeps a guest logged out who left while nothing could be written there', async () => {
    const [store, copy] = [createKeyStore(old), createKeyStore(old)];
    const phone = createPhone(null, null, store);
    phone.add('old');
    store.isWritable = false;
    copy.isWritable = false;
    await (await start(phone)).logOutGuest();
    const session = phone.openTab();
    await session.useNativeCopy(copy);
    expect([session.hasSecret, session.savedGuests.map(({ id }) => id)]).toEqual([false, ['old']]);
  });
});

test('a cleared page gets its player back from the copy before it asks the server', async () => {
  const { session, players } = createPhone();
  players.set('secret-old', { id: 'old', name: 'Old', level: 9, nation: null });
  const written: string[] = [];
  const copy = {
    get: async () => JSON.stringify({ secret: 'secret-old', device: 'ios-9999', guests: [] }),
    set: async (text: string) => written.push(text),
  };
  void session.useNativeCopy(copy);
  expect((await session.start())?.id).toBe('old');
  await session.flush();
  expect(JSON.parse(written.at(-1)!)).toMatchObject({ secret: 'secret-old', device: 'ios-9999' });
});

test('a browser that has emptied its storage knows its player again, but nobody who has logged out', async () => {
  const cookie = {
    text: '{}',
    get: vi.fn(async () => cookie.text),
    set: async (text: string) => (cookie.text = text),
  };
  const { session, openTab, add, emptyStorage, record } = createPhone(null, cookie);
  const guest = await session.start();
  await vi.waitFor(() => expect(cookie.text).toBe(JSON.stringify(record())));

  emptyStorage();
  cookie.get.mockReturnValueOnce(new Promise(() => {}));
  openTab(); // Closed before it has an answer.
  expect(record()).toBeNull();
  const later = openTab();
  expect((await later.start())?.id).toBe(guest!.id);

  await later.useLogin(add('anna', 'anna'));
  later.forget();
  await vi.waitFor(() => expect(cookie.text).toBe(JSON.stringify(record())));
  emptyStorage();
  const last = openTab();
  await last.complete();
  expect([last.hasSecret, last.savedGuests.map(({ id }) => id)]).toEqual([false, [guest!.id]]);

  const asked = cookie.get.mock.calls.length;
  openTab();
  expect(cookie.get).toHaveBeenCalledTimes(asked);

  cookie.set = () => new Promise(() => {});
  await last.start();
  await last.logOutGuest(); // The page is loaded anew at once, however slow the line is.
});
