import { sessionKey } from '../net/session-store.ts';
import { reloadPage } from '../ui/layers/back.ts';
import type { Shell } from './context.ts';

/**
 * When the player logs out or in in another tab of the browser, this page begins anew as that one did. Otherwise it would
 * go on as somebody else without a word. A match is played to its end first.
 */
export const followOtherTabs = ({ session, router }: Pick<Shell, 'session' | 'router'>) => {
  let playerLeft = false;
  const beginAnew = () => {
    if (playerLeft && !router.top?.quiet) reloadPage();
  };
  addEventListener('storage', ({ key, newValue }) => {
    if (key !== sessionKey) return;
    playerLeft = session.hasSecret && !session.isStoredIn(newValue);
    beginAnew();
  });
  router.onChange(beginAnew);
};
