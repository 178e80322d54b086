/*
 * Checks that askNewPlayer shares one run between taps that overlap, and that a failed run leaves
 * the way free for the next.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import type { Shell } from '../../../shell/context.ts';
import { askNewPlayer } from './ask.ts';

/**
 * The mock factories run before ordinary constants are set, so their functions must be hoisted
 * too.
 */
const { run, toast } = vi.hoisted(() => ({ run: vi.fn(async () => 'ready'), toast: vi.fn() }));
vi.mock('./first-run.ts', () => ({ runFirstRunIfNeeded: run }));
vi.mock('../../../ui/notices/notices.ts', () => ({ toast }));

const shell = {} as Shell;
beforeEach(() => vi.clearAllMocks());

test('a second tap on Play while the questions load opens them once', async () => {
  expect(await Promise.all([askNewPlayer(shell), askNewPlayer(shell)])).toEqual(['ready', 'ready']);
  expect(run).toHaveBeenCalledTimes(1);
});

test('a new player whose questions fail to open is told, and can try again', async () => {
  vi.spyOn(console, 'error').mockImplementation(() => {});
  run.mockRejectedValueOnce(new Error('Failed to fetch'));
  expect(await askNewPlayer(shell)).toBe('back');
  expect(toast).toHaveBeenCalledWith('Something went wrong. Try again.', 'bad');
  // Succeeds only if the failed promise was let go once it had settled.
  expect(await askNewPlayer(shell)).toBe('ready');
});
