import { createSignal } from '../base/signal.ts';
import { ApiError } from '../net/api.ts';
import type { Session } from '../net/session.ts';
import type { ErrorReply } from '../rules/refusals.ts';

export type LoadableState<Value> = {
  status: 'loading' | 'offline' | 'ready' | 'failed';
  /** The last one that loaded, whatever has happened since. */
  value: Value | null;
  error: ErrorReply | null;
};

export const refusalOf = (failure: unknown) => (failure instanceof ApiError ? failure.body : null);

/** One answer of the server with how its loading stands. Of overlapping loads only the newest counts. */
export const loadableStore = <Value>(
  loader: () => Promise<Value>,
  session: Pick<Session, 'state' | 'me'>,
  initial: Value | null = null,
) => {
  const changed = createSignal<[LoadableState<Value>]>();
  let state: LoadableState<Value> = { status: 'loading', value: initial, error: null };
  let newest = 0;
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
      const turn = ++newest;
      if (session.state === 'offline' || !session.me) return become('offline');
      become('loading');
      try {
        const value = await loader();
        if (turn === newest) become('ready', { value });
      } catch (failure) {
        if (turn === newest) become('failed', { error: refusalOf(failure) });
      }
    },
    /** What an action has answered; null for nothing known. A load that is under way is dropped. */
    put(value: Value | null) {
      newest++;
      become(value === null ? 'loading' : 'ready', { value });
    },
  };
};

export type LoadableStore<Value> = ReturnType<typeof loadableStore<Value>>;
