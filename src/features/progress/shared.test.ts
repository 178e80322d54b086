/*
 * Checks that `dropRewardCaches` brings the locker's shared state up to date, with a fake server
 * whose answer changes between two loads.
 */
import { expect, it } from 'vitest';
import { loadLocker, shopState } from '../../stores/locker.ts';
import { dropRewardCaches } from './shared.ts';

it('tells an open locker room what a collected reward has brought', async () => {
  let skin = 1;
  const api = { call: async () => ({ skin }) } as never;
  await loadLocker(api);
  skin = 2;
  dropRewardCaches({ api });
  // The reload isn't awaited inside `dropRewardCaches`, so the state is polled.
  await expect.poll(() => shopState.locker?.skin).toBe(2);
});
