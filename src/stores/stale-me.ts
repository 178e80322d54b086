import { api } from '../net/api.ts';
import { invalidateCaches } from '../net/cache.ts';
import { session as appSession, type Session } from '../net/session.ts';

let stale = false;

/** After a match little of what the lobby knows still holds. */
export const invalidateLobbyCaches = () => {
  stale = true;
  invalidateCaches(api, 'shop:', 'pass:', 'stadiums:', 'cup:', 'champions:', 'achievements:');
};

/** A record that can't be loaded now stays stale, so that the lobby tries again the next time it shows. */
export const refreshMeIfStale = (session: Pick<Session, 'state' | 'refreshMe'> = appSession) => {
  if (!stale || session.state !== 'ready') return;
  stale = false;
  session.refreshMe().catch(() => {
    stale = true;
  });
};
