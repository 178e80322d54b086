import { createLatest } from '../base/latest.ts';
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

  return {
    get state() {
      return state;
    },
    onChange: changed.on,
    async load() {
      const mine = latest.begin();
      if (session.state === 'offline' || !session.me) return become('offline');
      become('loading');
      try {
        const value = await loader();
        if (mine.isLatest) become('ready', { value });
      } catch (failure) {
        if (mine.isLatest) become('failed', { error: refusalOf(failure) });
      }
    },
    /** Takes over what another call has answered, and ignores a load under way. null: nothing is known. */
    put(value: Value | null) {
      latest.drop();
      become(value === null ? 'loading' : 'ready', { value });
    },
  };
};

export type LoadableStore<Value> = ReturnType<typeof loadableStore<Value>>;
