import { type Session, session, startSessionSoon } from '../net/session.ts';
import { errorText } from '../text/index.ts';
import { toast } from '../ui/notices/notices.ts';
import type { FeatureName, OpenArgs } from './feature-names.ts';
import { nav } from './nav.ts';

const usableOffline = new Set<FeatureName>(['settings', 'modes', 'play']);

/** Tells the player why they aren't signed in. */
export const sessionProblemWords = ({ lastError }: Pick<Session, 'lastError'>) =>
  errorText(lastError?.body ?? { error: 'noNetwork' });

/** Says why there is no connection, and tries to connect again. */
export const tellOffline = () => {
  toast(sessionProblemWords(session), 'bad');
  startSessionSoon();
};

/** Opens a feature. If it needs the server and that can't be reached, says so and tries to connect again. */
export const openGuarded = <Name extends FeatureName>(feature: Name, ...args: OpenArgs<Name>) => {
  if (!nav.has(feature) || session.state !== 'offline' || usableOffline.has(feature)) {
    nav.open(feature, ...args);
    return;
  }
  tellOffline();
};
