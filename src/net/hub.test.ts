import { afterEach, beforeEach, expect, onTestFinished, test, vi } from 'vitest';
import { hiddenPage } from '../rules/people/hub.ts';
import { createFakeRoom } from './fake-room.ts';
import { createHub, HUB_CONFIG, noticeOf } from './hub.ts';

beforeEach(() => void vi.useFakeTimers());
afterEach(() => void vi.useRealTimers());

/** A hub whose attempts to connect end as the test says. */
const createWorld = () => {
  const joins: { at: number; room: ReturnType<typeof createFakeRoom>; options: object }[] = [];
  const world = { refuse: null as unknown, isVisible: true, joining: Promise.resolve() };
  const refresh = vi.fn(async () => {});
  const hub = createHub({
    serverUrl: () => 'http://server',
    token: async () => 'token',
    refresh,
    version: '2.0.0',
    isVisible: () => world.isVisible,
    makeClient: () => ({
      setToken: () => {},
      takeSeat: vi.fn(),
      reconnect: vi.fn(),
      async joinOrCreate(_, options) {
        const room = createFakeRoom();
        joins.push({ at: Date.now(), room, options });
        if (world.refuse) throw world.refuse;
        await world.joining;
        return room.room;
      },
    }),
  });
  return { hub, joins, world, refresh };
};

test('a hub that finds no server tries less and less often, and anew after it was back', async () => {
  const { hub, joins, world } = createWorld();
  world.refuse = new Error('Failed to fetch');
  hub.start();
  await vi.advanceTimersByTimeAsync(120_000);
  const waits = joins.slice(1).map(({ at }, index) => at - joins[index].at);
  expect(waits.slice(0, 6)).toEqual([1000, 2000, 5000, 10_000, 30_000, 30_000]);
  world.refuse = null;
  await vi.advanceTimersByTimeAsync(30_000);
  expect(hub.state).toBe('open');
  const before = joins.length;
  joins.at(-1)!.room.ends(1006);
  await vi.advanceTimersByTimeAsync(HUB_CONFIG.retryMs[0]);
  expect(joins).toHaveLength(before + 1);
});

test.each([
  ['banned', 'refused'],
  ['tooOld', 'refused'],
  ['maintenance', 'waiting'],
])('a join refused as %s leaves it %s', async (error, state) => {
  const { hub, world } = createWorld();
  world.refuse = new Error(JSON.stringify({ error, until: 7 }));
  hub.start();
  await vi.advanceTimersByTimeAsync(0);
  expect([hub.state, hub.refusal]).toEqual([state, { error, until: 7 }]);
});

test('a hidden page whose player is on another device stays away until it is seen', async () => {
  const { hub, joins, world } = createWorld();
  const page = { hidden: true };
  vi.stubGlobal('document', page);
  onTestFinished(() => void vi.unstubAllGlobals());
  world.refuse = new Error('{"error":"busy"}');
  hub.start();
  await vi.advanceTimersByTimeAsync(60_000);
  expect([hub.state, joins.length]).toEqual(['replaced', 1]);
  hub.takeBack();
  await Promise.resolve();
  page.hidden = false; // before the server has answered
  world.refuse = null;
  await vi.advanceTimersByTimeAsync(0);
  expect(hub.state).toBe('open');
  expect(joins.map(({ options }) => options)).toMatchObject([
    { hidden: true },
    { hidden: true },
    { hidden: false },
  ]);
});

test('a hub that is stopped between two attempts stays off', async () => {
  const { hub, joins, world } = createWorld();
  world.refuse = new Error('Failed to fetch');
  hub.start();
  await vi.advanceTimersByTimeAsync(0);
  hub.stop();
  await vi.advanceTimersByTimeAsync(60_000);
  expect([hub.state, joins.length]).toEqual(['off', 1]);
});

test('an old token is renewed once', async () => {
  const { hub, joins, world, refresh } = createWorld();
  world.refuse = new Error('{"error":"login"}');
  hub.start();
  await vi.advanceTimersByTimeAsync(0);
  expect([hub.state, joins.length, refresh.mock.calls.length]).toEqual(['waiting', 2, 1]);
});

test('a stop while joining leaves the room that still opens; a newer device keeps the place until this one is used', async () => {
  const { hub, joins } = createWorld();
  hub.start();
  hub.stop();
  await vi.advanceTimersByTimeAsync(0);
  expect(hub.state).toBe('off');
  expect(joins.at(-1)!.room.leave).toHaveBeenCalled();
  hub.start();
  await vi.advanceTimersByTimeAsync(0);
  joins.at(-1)!.room.ends(4000);
  await vi.advanceTimersByTimeAsync(60_000);
  expect(hub.state).toBe('replaced');
  hub.takeBack();
  await vi.advanceTimersByTimeAsync(0);
  expect(hub.state).toBe('open');
  hub.stop();
  hub.takeBack();
  expect(hub.state).toBe('off');
});

test.each(['before', 'after'])(
  'a late join of its own, which ends the one in use %s it arrives, is no other device',
  async order => {
    const { hub, joins, world } = createWorld();
    let arrive = () => {};
    world.joining = new Promise(resolve => (arrive = resolve));
    hub.start();
    await vi.advanceTimersByTimeAsync(0);
    hub.stop();
    world.joining = Promise.resolve();
    hub.start();
    await vi.advanceTimersByTimeAsync(0);
    if (order === 'before') joins[1].room.ends(4000);
    arrive();
    await vi.advanceTimersByTimeAsync(0);
    if (order === 'after') joins[1].room.ends(4000);
    await vi.advanceTimersByTimeAsync(1000);
    expect([hub.state, joins.length]).toEqual(['open', 3]);
    hub.stop();
  },
);

test('the screen is reported at once, then now and again until the page is hidden', async () => {
  const { hub, joins, world } = createWorld();
  hub.setScreen('lobby');
  hub.start();
  await vi.advanceTimersByTimeAsync(0);
  hub.setScreen('news');
  hub.setScreen('news');
  await vi.advanceTimersByTimeAsync(10_000);
  world.isVisible = false;
  hub.reportScreen();
  await vi.advanceTimersByTimeAsync(60_000);
  world.isVisible = true;
  hub.setScreen('lobby');
  const reported = joins[0].room.send.mock.calls.map(([, { name }]) => name);
  expect(reported).toEqual(['lobby', 'news', 'news', hiddenPage, 'lobby']);
  expect(hub.send('chatSend', { channel: 'public:world' })).toBe(true);
  hub.stop();
  expect(hub.send('chatSend', { channel: 'public:world' })).toBe(false);
});

test('a notice comes in one form, and one without a kind not at all', async () => {
  const { hub, joins } = createWorld();
  const warned = vi.spyOn(console, 'warn').mockImplementation(() => {});
  const heard = vi.fn();
  hub.on('notice', heard);
  hub.start();
  await vi.advanceTimersByTimeAsync(0);
  for (const payload of [{ kind: 'mail' }, { notice: { kind: 'mail' } }, { notice: 5 }, { foo: 1 }]) {
    joins[0].room.says('notice', payload);
  }
  expect(heard.mock.calls).toEqual([[{ notice: { kind: 'mail' } }], [{ notice: { kind: 'mail' } }]]);
  expect(warned).toHaveBeenCalledTimes(2);
  expect(noticeOf({ notice: null, kind: 'mail' })).toBeNull();
  hub.stop();
});
