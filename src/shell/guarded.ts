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

/** Swallows taps for a while, so that the one that closed a screen doesn't land on what lies below. */
export const clickShield = (ms: number) => {
  const stop = new AbortController();
  const until = performance.now() + ms;
  const swallow = (event: Event) => {
    if (performance.now() >= until) {
      stop.abort();
      return;
    }
    event.stopImmediatePropagation();
    event.preventDefault();
  };
  for (const kind of ['pointerdown', 'pointerup', 'click']) {
    addEventListener(kind, swallow, { capture: true, signal: stop.signal });
  }
  const timer = setTimeout(() => stop.abort(), ms + 50);
  return () => {
    clearTimeout(timer);
    stop.abort();
  };
};
