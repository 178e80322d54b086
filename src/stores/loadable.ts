import { createLatest, type Turn } from '../base/latest.ts';
import { createSignal } from '../base/signal.ts';
import { ApiError } from '../net/api.ts';
import type { Session } from '../net/session.ts';
import type { ErrorReply } from '../rules/refusals.ts';

export type LoadableState<Value> = {
  status: 'loading' | 'offline' | 'ready' | 'failed';
  /** The last answer that arrived. It is kept when a later load fails. */
  value: Value | null;
  error: ErrorReply | null;
};

export const refusalOf = (failure: unknown) => (failure instanceof ApiError ? failure.body : null);

/**
 * Holds one answer of the server and says how far loading it has come. Of several loads only the newest counts:
 * `const team = loadableStore(() => api.call('GET /team/mine'), session);`
 */
export const loadableStore = <Value>(
  loader: () => Promise<Value>,
  session: Pick<Session, 'state' | 'me'>,
  initial: Value | null = null,
) => {
  const changed = createSignal<[LoadableState<Value>]>();
  let state: LoadableState<Value> = { status: 'loading', value: initial, error: null };
  const latest = createLatest();
  const become = (status: LoadableState<Value>['status'], more?: Partial<LoadableState<Value>>) => {
    state = { status, value: state.value, error: null, ...more };
    changed.tell(state);
  };

  /** The load under way. */
  let running: Turn | null = null;

  const load = async () => {
    const mine = latest.begin();
    if (session.state === 'offline' || !session.me) return become('offline');
    running = mine;
    become('loading');
    const end = (...how: Parameters<typeof become>) => {
      if (!mine.isLatest) return;
      running = null;
      become(...how);
    };
    await loader().then(
      value => end('ready', { value }),
      failure => end('failed', { error: refusalOf(failure) }),
    );
  };

  return {
    get state() {
      return state;
    },
    onChange: changed.on,
    load,
    /**
     * Takes over what another call has answered. null: nothing is known. A load under way may be older than that, or may
     * have been asked for because of something newer: it begins anew.
     */
    put(value: Value | null) {
      const again = value !== null && running?.isLatest;
      latest.drop();
      become(value === null ? 'loading' : 'ready', { value });
      if (again) void load();
    },
  };
};

export type LoadableStore<Value> = ReturnType<typeof loadableStore<Value>>;
