// The player's team, or the invitations and requests through which they may join one.
import { api } from '../net/api.ts';
import { type Session, session } from '../net/session.ts';
import type { MyTeamState, Team } from '../rules/people/teams.ts';
import { loadableStore } from './loadable.ts';

/**
 * The loader and the player are handed in, so a store can be made without the app's own session.
 * The getters read `mine.state` anew each time; a `team` or `invites` taken out earlier doesn't
 * follow later changes.
 */
export const createTeamStore = (
  loader: () => Promise<MyTeamState>,
  player: Pick<Session, 'me' | 'state'>,
) => {
  const mine = loadableStore(loader, player);
  return {
    get state() {
      return mine.state;
    },
    get team() {
      return mine.state.value?.team ?? null;
    },
    get invites() {
      return mine.state.value?.invites ?? [];
    },
    load: mine.load,
    put: mine.put,
    // Puts a whole new state: the invitations known so far stay, or an empty list if there is no
    // value yet, and the requests are emptied.
    putTeam: (team: Team) => mine.put({ team, invites: mine.state.value?.invites ?? [], requests: [] }),
    clear: () => mine.put(null),
    onChange: mine.onChange,
  };
};

export const teamStore = createTeamStore(() => api.call('GET /team/mine'), session);
