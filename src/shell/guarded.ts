import type { Session } from '../net/session.ts';
import { startSessionSoon } from '../net/session.ts';
import { errorText } from '../text/index.ts';
import { toast } from '../ui/notices.ts';
import type { AppContext } from './context.ts';
import { type Nav, nav } from './nav.ts';

const usableOffline = new Set(['settings', 'modes', 'play']);

/** Why the session isn't there, in words for the player. */
export const sessionProblemWords = ({ lastError }: Pick<Session, 'lastError'>) =>
  errorText(lastError?.body ?? { error: 'noNetwork' });

/** Opens a feature, or says that it needs the server and tries to reach that again. */
export const createGuardedOpen =
  (session: Pick<Session, 'state' | 'lastError'>, features: Pick<Nav, 'has' | 'open'> = nav) =>
  (feature: string, args?: unknown) => {
    if (!features.has(feature) || session.state !== 'offline' || usableOffline.has(feature)) {
      features.open(feature, args);
      return;
    }
    toast(sessionProblemWords(session), 'bad');
    startSessionSoon();
  };

type Person = { id: string | null };
type OpenCard = (ignored: null, card: { person: Person; figure: unknown }) => void;

/** Shows a person of the lobby. `openCard` is the kit's, which needs the server. */
export const openPlayerCard = (
  { session, nav: features }: Pick<AppContext, 'session' | 'nav'>,
  person: Person,
  figure: unknown,
  openCard?: OpenCard,
) => {
  if (openCard && session.state !== 'offline') openCard(null, { person, figure });
  else createGuardedOpen(session, features)('playerCard', { seed: person });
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
