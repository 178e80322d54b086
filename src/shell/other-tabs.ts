import { sessionKey } from '../net/session-store.ts';
import { reloadPage } from '../ui/layers/back.ts';
import type { Shell } from './context.ts';
import type { Router } from './router.ts';

/** Whether a reload would disturb a match, from the moment when two are paired. */
export const isPlaying = ({ top, current }: Pick<Router, 'top' | 'current'>) =>
  top?.quiet || current === 'pairing';

/**
 * When the player logs out or in in another tab of the browser, this page begins anew as that one did. Otherwise it would
 * go on as somebody else without a word. A match is played to its end first, from the moment when two are paired. A hidden
 * page waits until it is seen: it would take invitations and chat away from the tab that the player uses.
 */
export const followOtherTabs = ({ session, router }: Pick<Shell, 'session' | 'router'>) => {
  let playerChanged = false;
  const beginAnew = () => {
    if (playerChanged && !document.hidden && !isPlaying(router)) reloadPage();
  };
  addEventListener('storage', ({ key }) => {
    if (key !== sessionKey) return;
    playerChanged = !session.isStored;
    beginAnew();
  });
  document.addEventListener('visibilitychange', beginAnew);
  router.onChange(beginAnew);
};
