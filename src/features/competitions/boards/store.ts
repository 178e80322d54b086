/*
 * Gives the board screen one loadable store per board and scope, and fetches its reply through the
 * shared cache. `boardStores` settles which reply a board needs, and `ask` makes the call and tags
 * the answer with a `kind`. The drawing code tells replies apart by that tag, not by the board.
 */
import { cacheFor } from '../../../net/cache.ts';
import {
  type BoardId,
  type BoardReply,
  type BoardScope,
  type HallOfFameReply,
  hasFriendsScope,
  type Ladder,
  type LeagueView,
  type PeriodBoardReply,
} from '../../../rules/competitions/boards.ts';
import type { Shell } from '../../../shell/context.ts';
import { type LoadableStore, loadableStore } from '../../../stores/loadable.ts';

export type BoardValue =
  | { kind: 'league'; reply: LeagueView }
  | { kind: 'ladder'; reply: Ladder }
  | { kind: 'week'; reply: PeriodBoardReply }
  | { kind: 'hall'; reply: HallOfFameReply }
  | { kind: 'coins'; reply: BoardReply };

/**
 * The last call takes every board not named above it. `toparena_season` and `past_seasons` must be
 * turned into `hall_of_fame` beforehand, as `boardStores` does, or they would end up there.
 */
const ask = async (api: Shell['api'], board: BoardId, scope: BoardScope): Promise<BoardValue> => {
  if (board === 'league_group') return { kind: 'league', reply: await api.call('GET /league') };
  if (board === 'league_ladder') return { kind: 'ladder', reply: await api.call('GET /ladder') };
  if (board === 'hall_of_fame') return { kind: 'hall', reply: await api.call('GET /boards/hall_of_fame') };
  if (board === 'toparena_week') {
    const query = { type: 'top', period: 'week', friends: scope === 'friends' } as const;
    return { kind: 'week', reply: await api.call('GET /boards', { query }) };
  }
  return {
    kind: 'coins',
    reply: await api.call('GET /boards/:board', { params: { board }, query: { scope } }),
  };
};

/**
 * Returns a function that gives a board's store. A store starts with what this player last saw of its board,
 * however long ago.
 */
export const boardStores = ({ api, session }: Pick<Shell, 'api' | 'session'>) => {
  const stores = new Map<string, LoadableStore<BoardValue>>();
  const cache = cacheFor(api);
  return (shown: BoardId, chosenScope: BoardScope) => {
    const board = shown === 'toparena_season' || shown === 'past_seasons' ? 'hall_of_fame' : shown;
    // A board without a friends list has one store under "all", whichever scope is chosen.
    const scope = hasFriendsScope(board) ? chosenScope : 'all';
    const key = `boards:${board}|${scope}`;
    const load = () => cache.getOrLoad(key, () => ask(api, board, scope), { force: true });
    // A known key gets its existing store back, with its value and listeners.
    const store = stores.get(key) ?? loadableStore(load, session, cache.stale<BoardValue>(key) ?? null);
    stores.set(key, store);
    return store;
  };
};
