import { wait } from '../base/wait.ts';
import type { Shell } from './context.ts';

/** From the call to a match until the player has left its result. */
const matchScreens = ['pairing', 'match'];

/**
 * Waits until the match is over that has called the player away from their screen. Their way out of it mostly closes that
 * screen too, so what they are still to see opens over the one to which they come. Without a match this is at once.
 */
export const outOfMatch = async ({ router, nav }: Pick<Shell, 'router' | 'nav'>) => {
  for (;;) {
    // A screen that is still loading, be it the match's or the one after it, would close what opens before it.
    await nav.opened();
    if (!matchScreens.includes(router.current ?? '')) return;
    await new Promise<void>(leave => {
      const stop = router.onChange(() => {
        stop();
        leave();
      });
    });
    await wait(0); // The way out may lead through several screens.
  }
};
