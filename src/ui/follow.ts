import type { MeRecord } from '../rules/me.ts';
import { onTopScreen } from './top-screen.ts';

export type PlayerSource = {
  readonly me: MeRecord | null;
  onChange: (listener: (me: MeRecord | null) => void) => () => void;
};

/**
 * Tells whether an element has left the page after having been in it. One that isn't in the page yet is only on its
 * way there.
 */
export const watchAttached = (element: Element): { hasLeft: () => boolean } => {
  let attached = element.isConnected;
  const look = () => {
    attached ||= element.isConnected;
  };
  // Most are put there in the same breath. On a slow phone a page can be gone again before its first frame.
  queueMicrotask(look);
  requestAnimationFrame(look);
  return {
    hasLeft() {
      look();
      return attached && !element.isConnected;
    },
  };
};

/** Follows the player's record for as long as the element stays in the page. */
export const followWhileAttached = (
  element: Element,
  session: PlayerSource,
  callback: (me: MeRecord | null) => void,
): (() => void) => {
  const watch = watchAttached(element);
  const stop = () => {
    dropSession();
    dropScreens();
  };
  const dropSession = session.onChange(me => {
    if (watch.hasLeft()) stop();
    else callback(me);
  });
  const dropScreens = onTopScreen(() => {
    if (watch.hasLeft()) stop();
  });
  return stop;
};
