import { expect, test } from 'vitest';
import { createSignal } from '../base/signal.ts';
import { wait } from '../base/wait.ts';
import type { Nav } from './nav.ts';
import { outOfMatch } from './out-of-match.ts';
import type { Router } from './router.ts';

test('what waits for the end of a match opens after the rematch, once the screen is there to which the player goes', async () => {
  const changed = createSignal();
  const router = { current: 'wheel', onChange: changed.on };
  let opening = Promise.resolve();
  const shell = { router: router as unknown as Router, nav: { opened: () => opening } as Nav };
  const go = async (screen: string) => {
    router.current = screen;
    changed.tell();
    await wait(5);
  };
  await outOfMatch(shell); // No match has called.

  const [called, locker] = [Promise.withResolvers<void>(), Promise.withResolvers<void>()];
  opening = called.promise;
  let isOut = false;
  void outOfMatch(shell).then(() => {
    isOut = true;
  });
  await go('pairing');
  called.resolve();
  for (const screen of ['match', 'pairing', 'match']) await go(screen);
  opening = locker.promise;
  await go('lobby');
  expect(isOut).toBe(false);
  locker.resolve();
  await wait(5);
  expect([isOut, changed.size]).toEqual([true, 0]);
});
