import type { MeRecord } from '../rules/people/me.ts';
import { onTopScreen } from './top-screen.ts';

export type PlayerSource = {
  readonly me: MeRecord | null;
  onChange: (listener: (me: MeRecord | null) => void) => () => void;
};

/** Tells whether an element has left the page. One that has never been in the page is still on its way there. */
export const watchAttached = (element: Element): { hasLeft: () => boolean } => {
  let attached = element.isConnected;
  const look = () => {
    attached ||= element.isConnected;
  };
  // Most elements come into the page right after they are made. On a slow phone they can be gone again before the
  // first frame.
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
