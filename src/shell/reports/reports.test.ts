import { beforeEach, expect, test, vi } from 'vitest';
import { describeError } from './describe.ts';
import { createErrorReporter } from './errors.ts';
import { createPerfReporter, PerfCollector } from './performance.ts';

const posts: { url: string; body: Record<string, unknown>; headers: Record<string, string> }[] = [];
const server = {
  baseUrl: () => 'https://game.test',
  version: '2.0.0',
  getToken: () => 'token' as string | null,
  fetch: (async (url: string, { body, headers }: RequestInit) => {
    posts.push({ url, body: JSON.parse(String(body)), headers: headers as Record<string, string> });
    return { ok: true };
  }) as unknown as typeof fetch,
};
const device = { model: 'Pixel', graphics: 'high', network: 'wifi' } as const;

beforeEach(() => {
  vi.useFakeTimers();
  posts.length = 0;
});

const reporter = ({ enabled = (): boolean => true } = {}) =>
  createErrorReporter({
    ...server,
    enabled,
    context: () => ({ ...device, release: '1.0.7', build: 'b1', screen: 'match', stadium: '' }),
  });
const sentEvents = () => posts.map(({ body }) => (body.events as unknown[]).length);

test('an error is told once a minute, in batches, and only so often', async () => {
  const { capture, flush } = reporter();
  const error = (message: string) => capture({ kind: 'error', message });
  expect(Array.from({ length: 20 }, () => error('same')).filter(Boolean)).toHaveLength(1);
  await vi.advanceTimersByTimeAsync(2000);
  expect(posts[0]).toMatchObject({
    url: 'https://game.test/events/client-error',
    headers: { Authorization: 'Bearer token', 'X-Client-Version': '2.0.0' },
    body: {
      events: [{ kind: 'error', message: 'same', release: '1.0.7', build: 'b1', screen: 'match', ...device }],
    },
  });
  expect(Object.keys((posts[0]!.body.events as object[])[0]!)).not.toContain('stadium');

  const accepted = Array.from({ length: 20 }, (_, number) => error(`error ${number}`)).filter(Boolean);
  expect(accepted).toHaveLength(14);
  expect(sentEvents()).toEqual([1, 10]);
  await vi.advanceTimersByTimeAsync(2000);
  expect(sentEvents()).toEqual([1, 10, 4]);
  expect(await flush()).toBe(false);
});

test('each kick out of step is told; browser notices and a server that said no are not', async () => {
  const { capture } = reporter();
  const desync = (kick: number) =>
    capture({ kind: 'desync', message: 'verdicts differ', meta: { matchId: 'm', kick } });
  expect([desync(1), desync(2), desync(2)]).toEqual([true, true, false]);
  expect(capture({ kind: 'error', message: 'ResizeObserver loop limit exceeded' })).toBe(false);
  expect(reporter({ enabled: () => false }).capture({ kind: 'error', message: 'x' })).toBe(false);
});

test('frame rates come from the last 600 frames', () => {
  const collector = new PerfCollector();
  for (let frame = 0; frame < 300; frame++) collector.recordFrame(1000);
  for (let frame = 0; frame < 590; frame++) collector.recordFrame(16.7);
  for (let frame = 0; frame < 10; frame++) collector.recordFrame(50);
  for (const odd of [Number.NaN, 3, 5000]) collector.recordFrame(odd);
  expect(collector.snapshot()).toMatchObject({ fpsAvg: 58, fpsSlow: 20, samples: 600 });
  collector.reset();
  expect(collector.snapshot()).toBeNull();
});

test('performance is reported after enough play, every three minutes at most', async () => {
  const report = createPerfReporter({
    ...server,
    enabled: () => true,
    context: () => ({ ...device, stadium: 'park' }),
  });
  const play = (frames: number, ms: number) => {
    for (let frame = 0; frame < frames; frame++) report.collector.recordFrame(ms);
  };
  play(59, 1000);
  expect(await report.flush()).toBe(false);
  play(1, 1000);
  report.collector.recordPing(41.6);
  expect(await report.flush()).toBe(true);
  expect(posts.at(-1)!.body).toMatchObject({ stadium: 'park', fpsAvg: 1, pingMs: 42, ...device });
  play(100, 1000);
  expect(await report.flush()).toBe(false);
  await vi.advanceTimersByTimeAsync(180_000);
  expect(await report.flush()).toBe(true);
});

test.each([
  [new TypeError('no ball'), 'TypeError: no ball'],
  [new Error('plain'), 'plain'],
  ['  text  ', 'text'],
  [{ error: 'taken' }, 'taken'],
  [{ code: 7 }, '{"code":7}'],
  [undefined, 'fallback'],
  ['', 'fallback'],
])('%j is described as "%s"', (thrown, message) => {
  expect(describeError(thrown, 'fallback').message).toBe(message);
});
