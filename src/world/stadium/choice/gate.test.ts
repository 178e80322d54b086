/*
 * Runs the gate, the room switch and the timer for new looks against a driver whose downloads all
 * fail, with a fake clock. The current room and the holds live in modules that the tests share, so
 * each test has to leave the room at park and nothing held.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { lookOf } from '../looks.ts';
import { looksRefreshTimer, stadiumShowDecision } from './changing-looks.ts';
import { currentStadium, setStadiumLoader, switchStadium } from './current.ts';
import {
  enterStadium,
  holdStadium,
  moveLobby,
  prefetchStadiumPack,
  setStadiumDriver,
  stadiumHeld,
} from './gate.ts';

const covers: string[] = [];
// Vitest moves this call above the imports. That works because the list of covers is touched only
// when a cover is opened, long after it has been created.
vi.mock('../cover.ts', () => ({
  showStadiumCover: () => {
    covers.push('up');
    return { setProgress() {}, close: async () => void covers.push('down') };
  },
}));
vi.mock('../../models/warm-up.ts', () => ({ nextFrame: async () => {} }));

const asked: string[] = [];
let show: () => Promise<void>;

beforeEach(() => {
  vi.useFakeTimers();
  covers.length = asked.length = 0;
  setStadiumDriver({
    current: () => 'park',
    look: id => lookOf(id === 'plain' ? 'classic' : 'moon'),
    has: () => false,
    ensure: async pack => {
      asked.push(pack);
      throw new Error('offline');
    },
    // Looks the function up at each call, since a test sets it after this setup has run.
    show: () => show(),
  });
});
afterEach(() => vi.useRealTimers());

// Entering park needs no cover, as the driver names it as current. A broken change still counts as
// done, and only one that outlasts the time limit gives false.
test.each([
  ['is there already', 'park', async () => {}, true, []],
  ['fails', 'pro', () => Promise.reject(new Error('broken')), true, ['up', 'down']],
  ['never comes', 'pro', () => new Promise<void>(() => {}), false, ['up', 'down']],
])('a match begins, and holds the scene, when its stadium %s', async (_, id, shown, ok, seen) => {
  show = shown;
  const entering = enterStadium(id);
  // This is the gate's default limit, so the change that never ends is given up just here.
  await vi.advanceTimersByTimeAsync(9000);
  const entered = await entering;
  expect([entered.ok, covers, stadiumHeld()]).toEqual([ok, seen, true]);
  entered.releaseHold();
  entered.releaseHold();
  await enterStadium('park', { hold: false });
  expect(stadiumHeld()).toBe(false);
});

test('a stadium is fetched ahead once, and again after a failure', async () => {
  // The classic look needs no download, and the second request for pro finds its pack already
  // noted, so one call remains.
  for (const id of ['plain', 'pro', 'pro']) prefetchStadiumPack(id);
  expect(asked).toEqual(['stadium.moon']);
  // Lets the rejection arrive, which makes the gate forget the pack.
  await vi.advanceTimersByTimeAsync(0);
  prefetchStadiumPack('pro');
  expect(asked).toHaveLength(2);
});

test('a choice that is saved when a match has begun leaves its stadium alone', async () => {
  const release = holdStadium();
  await moveLobby('pro');
  expect(currentStadium()).toBe('park');
  release();
  await moveLobby('pro');
  expect(currentStadium()).toBe('pro');
  // The next test counts on park being the current room.
  await switchStadium('park');
});

test('going back while another room still loads leaves the first one current', async () => {
  const loaded: string[] = [];
  setStadiumLoader(async id => void loaded.push(id));
  // The second call shares the first one's promise. The third loads park although it is still
  // current, because pro is on its way; pro then arrives outdated and is ignored.
  await Promise.all([switchStadium('pro'), switchStadium('pro'), switchStadium('park')]);
  expect([loaded, currentStadium()]).toEqual([['pro', 'park'], 'park']);
});

test.each([
  ['lobby', true, false, 'fetch'],
  ['lobby', false, false, 'keep'],
  ['lobby', false, true, 'show'],
  ['pairing', true, false, 'show'],
  ['match', true, true, 'keep'],
])('a new look on the screen %s, online %s, downloaded %s: %s', (screen, online, here, decision) => {
  const looks = { wanted: lookOf('moon'), shown: lookOf('christmas') };
  expect(stadiumShowDecision({ ...looks, screen, online, title: false, has: () => here })).toBe(decision);
});

test('the list is asked for once, 5 to 30 s after a change that is further off than a timer reaches', async () => {
  // The first timer is cut to 2 ** 31 - 1 ms and fires 60,001 ms too early, so it only arms the
  // next one.
  const due = Date.now() + 2 ** 31 + 60_000;
  const refreshedAfter: number[] = [];
  const arm = looksRefreshTimer({
    changeAt: () => due,
    now: () => Date.now(),
    refresh: () => refreshedAfter.push(Date.now() - due),
  });
  arm();
  await vi.runAllTimersAsync();
  // This change has been handled, so no further timer starts.
  arm();
  await vi.runAllTimersAsync();
  expect(refreshedAfter).toEqual([expect.toSatisfy(ms => ms >= 4999 && ms <= 30_000)]);
});
