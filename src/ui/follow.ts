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

/** Each lets go of its element if that has left the page. */
const followers = new Set<() => void>();

/** Follows the player's record for as long as the element stays in the page. */
export const followWhileAttached = (
  element: Element,
  session: PlayerSource,
  callback: (me: MeRecord | null) => void,
): (() => void) => {
  // A sheet that is opened again and again changes no screen, so those of its earlier openings go now.
  for (const look of followers) look();
  const watch = watchAttached(element);
  const look = () => {
    if (watch.hasLeft()) stop();
  };
  const stop = () => {
    followers.delete(look);
    dropSession();
    dropScreens();
  };
  const dropSession = session.onChange(me => {
    if (watch.hasLeft()) stop();
    else callback(me);
  });
  const dropScreens = onTopScreen(look);
  followers.add(look);
  return stop;
};
