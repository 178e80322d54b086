/*
 * Checks what startWatching does when the place in the stand arrives too late: after the button
 * gave up, or after the router's top changed. Both times it answers false and closes the line. The
 * line comes from a promise that each test settles by hand through `arrive`.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import type { AppContext } from '../../../shell/context.ts';
import { openWatchLine, type WatchLine } from '../line.ts';
import { startWatching } from './start.ts';

vi.mock('../line.ts', () => ({ openWatchLine: vi.fn() }));
// No test gets as far as building the screen, so an empty module will do.
vi.mock('./screen.ts', () => ({}));
vi.mock('../../../stores/chat/panel.ts', () => ({}));
vi.mock('../../../ui/index.ts', () => ({
  /** A button that gives up before any answer. */
  async busy(_: Element, work: () => unknown) {
    work();
    return { ok: false };
  },
}));

const anna = { id: 'anna', name: 'Anna' };
const line = { on: vi.fn(), onClosed: vi.fn(), send: vi.fn(), leave: vi.fn(), close: vi.fn() };
const router = { top: 'knockout', go: vi.fn() };
const game = { router } as unknown as AppContext;
let arrive: (_: WatchLine) => void;

beforeEach(() => {
  vi.clearAllMocks();
  vi.mocked(openWatchLine).mockReturnValue(new Promise(resolve => (arrive = resolve)));
});

test('a place in the stand that comes after its button gave up is left at once', async () => {
  expect(await startWatching(game, anna, {} as Element)).toBe(false);
  arrive(line);
  // The late line is closed in a promise callback, after the answer was given, hence the poll.
  await expect.poll(() => line.close).toHaveBeenCalled();
});

test('whoever was called to a match of their own meanwhile stays in it', async () => {
  const watching = startWatching(game, anna);
  router.top = 'match';
  arrive(line);
  expect(await watching).toBe(false);
  expect([line.close.mock.calls.length, router.go.mock.calls.length]).toEqual([1, 0]);
});
