import { api } from '../net/api.ts';
import { invalidateCaches } from '../net/cache.ts';
import { session as appSession, type Session } from '../net/session.ts';

let stale = false;

/** Call it after a match, which changes much of what the lobby shows. */
export const invalidateLobbyCaches = () => {
  stale = true;
  invalidateCaches(api, 'shop:', 'pass:', 'stadiums:', 'cup:', 'champions:', 'achievements:');
};

/** Loads the player's record if a match has changed it. After a failure, the next lobby tries again. */
export const refreshMeIfStale = (session: Pick<Session, 'state' | 'refreshMe'> = appSession) => {
  if (!stale || session.state !== 'ready') return;
  stale = false;
  session.refreshMe().catch(() => {
    stale = true;
  });
};
