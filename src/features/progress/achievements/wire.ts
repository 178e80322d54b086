import { wait } from '../../../base/wait.ts';
import type { Hub } from '../../../net/hub.ts';
import type { AppContext } from '../../../shell/context.ts';
import { createAchievementBanners } from './banners.ts';

const lookAgainMs = 300;

/** Returns a function that looks for achievements which haven't been announced yet. */
export const wireAchievements = (game: AppContext, hub: Pick<Hub, 'on'>) => {
  const { nav, api, session, router } = game;
  nav.register('achievements', () => nav.open('profile', { tab: 'achievements' }));
  const banners = createAchievementBanners({
    call: () => api.call('GET /achievements'),
    player: () => session.me?.id,
    now: session.serverNow,
    async show(...what) {
      // The server counts a win before its last kick has been shown, so a banner would give the result away.
      // Before a match it would cover the stakes.
      while (router.current === 'pairing' || (router.current === 'match' && router.top?.quiet)) {
        await wait(lookAgainMs);
      }
      await (await import('./banner.ts')).showBanner(...what, () => nav.open('achievements'));
    },
  });

  // Nothing is announced before the lobby has shown for the first time.
  let begun = false;
  hub.on('notice', ({ notice }) => begun && notice.kind === 'mail' && banners.check());
  return () => {
    begun = true;
    void banners.check();
  };
};
