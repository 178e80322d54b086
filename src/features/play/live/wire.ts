import { hub } from '../../../net/hub.ts';
import { matchClient } from '../../../net/match/client.ts';
import type { AppContext } from '../../../shell/context.ts';
import { invalidateLobbyCaches, refreshMeIfStale } from '../../../stores/stale-me.ts';

/** Opens matches that were agreed elsewhere, and the one that a reload has interrupted. */
export const wireLiveMatch = ({ nav, router }: AppContext) => {
  let opening = false;
  nav.register('match', async (game, args) => {
    if (opening && !args) return;
    opening = true;
    try {
      const { openMatchRoute } = await import('./route.ts');
      await openMatchRoute(game, args);
    } finally {
      opening = false;
    }
  });
  hub.on('notice', ({ notice }) => {
    if (notice.kind !== 'matchSettled') return;
    invalidateLobbyCaches();
    refreshMeIfStale();
  });
  nav.onSession(player => {
    // A session can also start anew while a match is still open. Then there is nothing to go back to.
    const seated = ['match', 'pairing'].includes(router.current ?? '') && !router.isOpen('practice');
    if (player && !seated && matchClient.storedSeat) nav.open('match');
  });
};
