import { type Session, session, startSessionSoon } from '../net/session.ts';
import { errorText } from '../text/index.ts';
import { toast } from '../ui/notices.ts';
import type { FeatureName, OpenArgs } from './feature-names.ts';
import { nav } from './nav.ts';

const usableOffline = new Set<FeatureName>(['settings', 'modes', 'play']);

/** Why the session isn't there, in words for the player. */
export const sessionProblemWords = ({ lastError }: Pick<Session, 'lastError'>) =>
  errorText(lastError?.body ?? { error: 'noNetwork' });

/** Opens a feature, or says that it needs the server and tries to reach that again. */
export const openGuarded = <Name extends FeatureName>(feature: Name, ...args: OpenArgs<Name>) => {
  if (!nav.has(feature) || session.state !== 'offline' || usableOffline.has(feature)) {
    nav.open(feature, ...args);
    return;
  }
  toast(sessionProblemWords(session), 'bad');
  startSessionSoon();
};
