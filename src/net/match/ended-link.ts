import type { Heard, MatchLink } from './link.ts';
import { forgetStoredMatch, type StoredMatch, type TextStorage } from './store.ts';

/** The link to a match that has ended, for a reloaded page. It repeats the last messages and does nothing else. */
export const createEndedLink = (match: StoredMatch, storage: TextStorage): MatchLink => {
  const { welcome, ended } = match;
  const nothing = () => () => {};
  let open = true;
  const close = () => {
    if (open) forgetStoredMatch(storage, match);
    open = false;
  };
  return {
    welcome,
    state: 'closed',
    rtt: null,
    quietMs: 0,
    on: nothing,
    onAny(listener) {
      listener('welcome', welcome);
      for (const { type, msg } of ended?.messages ?? []) listener(...([type, msg] as Heard));
      return () => {};
    },
    send: () => {},
    onLink: nothing,
    onPing: nothing,
    holdSeat: () => {},
    retry: () => {},
    leave: async () => close(),
    close,
  };
};
