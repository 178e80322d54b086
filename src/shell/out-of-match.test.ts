import { expect, test } from 'vitest';
import { createSignal } from '../base/signal.ts';
import { wait } from '../base/wait.ts';
import type { Nav } from './nav.ts';
import { outOfMatch } from './out-of-match.ts';
import type { Router } from './router.ts';

test('what waits for the end of a match opens after the rematch, once the screen is there to which the player goes', async () => {
  const changed = createSignal();
  const router = { current: 'wheel', onChange: changed.on };
  const lockerHasCome = Promise.withResolvers<void>();
  const shell = { router: router as unknown as Router, nav: { opened: () => lockerHasCome.promise } as Nav };
  await outOfMatch(shell); // No match has called.

  router.current = 'pairing';
  let isOut = false;
  void outOfMatch(shell).then(() => {
    isOut = true;
  });
  for (const screen of ['match', 'pairing', 'match', 'lobby']) {
    router.current = screen;
    changed.tell();
    await wait(5);
  }
  expect(isOut).toBe(false);
  lockerHasCome.resolve();
  await wait(5);
  expect([isOut, changed.size]).toEqual([true, 0]);
});
