import { expect, test, vi } from 'vitest';
import type { AppContext } from './context.ts';
import { createNav } from './nav.ts';
import type { Screen } from './router.ts';

const screen = (id: string): Screen => ({ id, mount: () => {} });
const game = { place: 'stadium' } as unknown as AppContext;

test('features open by name once the game is there, and a failing one says so', async () => {
  vi.spyOn(console, 'error').mockImplementation(() => {});
  const toast = vi.fn();
  const nav = createNav({ toast });
  const opened = vi.fn();
  nav.register('shop', () => {
    throw new Error('replaced by the next');
  });
  nav.register('shop', opened);
  nav.register('bank', () => {
    throw new Error('no door');
  });

  nav.open('shop');
  expect(opened).not.toHaveBeenCalled();
  nav.attach(game);
  nav.open('shop', { folder: 'balls' });
  nav.open('wheel');
  nav.open('bank');
  nav.register('tasks', () => Promise.reject(new Error('its script did not come')));
  nav.open('tasks');
  await new Promise(resolve => setTimeout(resolve));
  expect(opened.mock.calls).toEqual([[game, { folder: 'balls' }]]);
  expect(toast.mock.calls).toEqual([
    ['Coming soon'],
    ['Coming soon'],
    ['Something went wrong. Try again.'],
    ['Something went wrong. Try again.'],
  ]);
});

test.each([
  ['opens when it has', () => {}, 1, []],
  ['fails with it', () => Promise.reject(new Error('no line')), 0, [['Something went wrong. Try again.']]],
])('a feature that is asked for before it has joined %s', async (_, arrive, times, said) => {
  vi.spyOn(console, 'error').mockImplementation(() => {});
  const [toast, opened] = [vi.fn(), vi.fn()];
  const nav = createNav({ toast });
  nav.attach(
    game,
    Promise.resolve()
      .then(arrive)
      .then(() => nav.register('hudLayout', opened)),
  );
  nav.open('hudLayout');
  await nav.opened();
  expect(opened).toHaveBeenCalledTimes(times);
  expect(toast.mock.calls).toEqual(said);
});

test.each([
  ['opens once its script has come', () => {}, ['lobby', 'news']],
  [
    'stays away when a match has begun meanwhile',
    ({ router }) => router.go(screen('match')),
    ['lobby', 'match'],
  ],
  ['stays away when another was asked for later', ({ nav }) => nav.open('friends'), ['lobby', 'friends']],
] satisfies [string, (game: AppContext) => void, string[]][])('a screen %s', async (_, meanwhile, ids) => {
  const nav = createNav();
  const open = [screen('lobby')];
  const router = {
    get top() {
      return open.at(-1);
    },
    get depth() {
      return open.length;
    },
    go: (next: Screen) => void open.push(next),
  };
  const context = { nav, router } as unknown as AppContext;
  nav.attach(context);
  const news = Promise.withResolvers<Screen>();
  nav.registerScreen('news', () => news.promise);
  nav.registerScreen('friends', async () => screen('friends'));
  nav.open('news');
  const newsOpened = nav.opened();
  meanwhile(context);
  news.resolve(screen('news'));
  await Promise.all([newsOpened, nav.opened()]);
  expect(open.map(({ id }) => id)).toEqual(ids);
});

test('badges are whole numbers and tell only of changes', () => {
  const nav = createNav();
  const told: unknown[] = [];
  nav.onBadge((name, count) => told.push([name, count]));
  for (const count of [2.7, 2, -3, Number.NaN]) nav.setBadge('inbox', count);
  expect(told).toEqual([
    ['inbox', 2],
    ['inbox', 0],
  ]);
  expect(nav.badge('news')).toBe(0);
});

test('late listeners hear of the last player, and a failing one stops nobody', () => {
  vi.spyOn(console, 'error').mockImplementation(() => {});
  const nav = createNav();
  const heard: string[] = [];
  nav.onSession(() => heard.push('early'));
  expect(heard).toEqual([]);
  const off = nav.onSession(() => {
    off();
    throw new Error('once and never again');
  });
  nav.onSession(() => heard.push('after'));
  nav.sessionStarted(null);
  nav.sessionStarted(null);
  nav.onSession(player => heard.push(`late ${player}`));
  expect(heard).toEqual(['early', 'after', 'early', 'after', 'late null']);
});
