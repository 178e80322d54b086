import { expect, test, vi } from 'vitest';
import type { AppContext } from '../../../shell/context.ts';
import { openWatchLine, type WatchLine } from '../line.ts';
import { startWatching } from './start.ts';

vi.mock('../line.ts', () => ({ openWatchLine: vi.fn() }));
vi.mock('./screen.ts', () => ({}));
vi.mock('../../../stores/chat/panel.ts', () => ({}));
vi.mock('../../../ui/index.ts', () => ({
  /** A button that gives up before any answer. */
  async busy(_: Element, work: () => unknown) {
    work();
    return { ok: false };
  },
}));

test('a place in the stand that comes after its button gave up is left at once', async () => {
  const close = vi.fn();
  let arrive = (_: WatchLine) => {};
  vi.mocked(openWatchLine).mockReturnValue(new Promise(resolve => (arrive = resolve)));
  expect(await startWatching({} as AppContext, { id: 'anna', name: 'Anna' }, {} as Element)).toBe(false);
  arrive({ on: vi.fn(), onClosed: vi.fn(), send: vi.fn(), leave: vi.fn(), close });
  await expect.poll(() => close).toHaveBeenCalled();
});
