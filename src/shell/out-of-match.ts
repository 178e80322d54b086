import { wait } from '../base/wait.ts';
import type { Shell } from './context.ts';

/** From the call to a match until the player has left its result. */
const matchScreens = ['pairing', 'match'];

/**
 * Waits until the match is over that has called the player away from their screen. Their way out of it mostly closes that
 * screen too, so what they are still to see opens over the one to which they come. Without a match this is at once.
 */
export const outOfMatch = async ({ router, nav }: Pick<Shell, 'router' | 'nav'>) => {
  const isPlaying = () => matchScreens.includes(router.current ?? '');
  while (isPlaying()) {
    await new Promise<void>(leave => {
      const stop = router.onChange(() => {
        stop();
        leave();
      });
    });
    await wait(0); // The way out may lead through several screens.
    await nav.opened(); // The last of them would close what opens before it.
  }
};
