import { expect, test, vi } from 'vitest';
import type { Shell } from '../../../shell/context.ts';
import { askNewPlayer } from './ask.ts';

const run = vi.hoisted(() => vi.fn(async () => 'back'));
vi.mock('./first-run.ts', () => ({ runFirstRunIfNeeded: run }));

test('a second tap on Play while the questions load opens them once, and later they open again', async () => {
  const shell = {} as Shell;
  expect(await Promise.all([askNewPlayer(shell), askNewPlayer(shell)])).toEqual(['back', 'back']);
  expect(run).toHaveBeenCalledTimes(1);
  await askNewPlayer(shell);
  expect(run).toHaveBeenCalledTimes(2);
});
