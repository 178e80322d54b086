import type { Hub } from '../../../net/hub.ts';
import type { AppContext } from '../../../shell/context.ts';
import { createAchievementBanners } from './banners.ts';

/** Returns what looks for achievements that haven't been announced yet. */
export const joinAchievements = (game: AppContext, hub: Pick<Hub, 'on'>) => {
  const { nav, api, session } = game;
  nav.register('achievements', () => nav.open('profile', { tab: 'achievements' }));
  const banners = createAchievementBanners({
    call: () => api.call('GET /achievements'),
    player: () => session.me?.id,
    now: session.serverNow,
    show: async (...what) =>
      (await import('./banner.ts')).showBanner(...what, () => nav.open('achievements')),
  });

  // Nothing is announced before the game has come as far as the lobby.
  let begun = false;
  hub.on('notice', ({ notice }) => begun && notice.kind === 'mail' && banners.check());
  return () => {
    begun = true;
    void banners.check();
  };
};
