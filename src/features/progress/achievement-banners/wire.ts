import { wait } from '../../../base/wait.ts';
import type { Hub } from '../../../net/hub.ts';
import type { AppContext } from '../../../shell/context.ts';
import { modalOpen } from '../../../ui/index.ts';
import { createAchievementBanners } from './banners.ts';

const lookAgainMs = 300;

/** Returns a function that looks for achievements which haven't been announced yet. */
export const wireAchievements = (game: AppContext, hub: Pick<Hub, 'on'>) => {
  const { nav, api, session, router } = game;
  nav.register('achievements', () => nav.open('profile', { tab: 'achievements' }));
  /**
   * The server counts a win before its last kick has been shown, so a banner would give the result away, and before
   * a match it would cover the stakes. Over a sheet, such as the daily gift, it would be gone before it is noticed.
   */
  const mustWait = () =>
    document.hidden ||
    modalOpen() ||
    router.current === 'pairing' ||
    (router.current === 'match' && router.top?.quiet);
  const banners = createAchievementBanners({
    call: () => api.call('GET /achievements'),
    player: () => session.me?.id,
    now: session.serverNow,
    async show(...what) {
      while (mustWait()) await wait(lookAgainMs);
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
