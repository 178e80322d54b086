// The signed-in player's team, or the invites and requests that may lead him to one.
import { createSignal } from '../base/signal.ts';
import { api } from '../net/api.ts';
import { type Session, session } from '../net/session.ts';
import type { ErrorReply } from '../rules/refusals.ts';
import type { MyTeam, Team } from '../rules/teams.ts';
import { errorBodyOf } from '../ui/busy.ts';

export type TeamState = {
  status: 'loading' | 'offline' | 'ready' | 'failed';
  /** The last good one, through later loads and failures. */
  value: MyTeam | null;
  error: ErrorReply | null;
};

export const createTeamStore = (loader: () => Promise<MyTeam>, player: Pick<Session, 'me' | 'state'>) => {
  const changed = createSignal<[TeamState]>();
  let state: TeamState = { status: 'loading', value: null, error: null };

  /** Every change makes a new record, so a load can see whether it was overtaken. */
  const set = (status: TeamState['status'], value = state.value, error: ErrorReply | null = null) => {
    const next = { status, value, error };
    state = next;
    changed.tell(next);
    return next;
  };

  return {
    get state() {
      return state;
    },
    get team() {
      return state.value?.team ?? null;
    },
    async load() {
      if (player.state === 'offline' || !player.me) return void set('offline');
      const begun = set('loading');
      try {
        const answer = await loader();
        if (state === begun) set('ready', answer);
      } catch (failure) {
        if (state === begun) set('failed', state.value, errorBodyOf(failure));
      }
    },
    put: (value: MyTeam) => void set('ready', value),
    putTeam: (team: Team) => void set('ready', { team, invites: state.value?.invites ?? [], requests: [] }),
    clear: () => void set('loading', null),
    onChange: changed.on,
  };
};

export const teamStore = createTeamStore(() => api.call('GET /team/mine'), session);
