// What the server says about bets. Each answer is kept for a while, and a payment drops them all.
import { cacheFor } from '../../../net/cache.ts';
import type { BoardScope } from '../../../rules/competitions/boards.ts';
import type { Shell } from '../../../shell/context.ts';
import { keptMs } from '../frame/page.ts';
import type { DatedRanking } from './record-tabs.ts';

const viewKeptMs = 30_000;

export const betAnswers = ({ api, session }: Pick<Shell, 'api' | 'session'>) => {
  const cache = cacheFor(api);
  return {
    view: (force: boolean) =>
      cache.getOrLoad('bet:view', () => api.call('GET /bet'), { ttlMs: viewKeptMs, force }),
    mine: () => cache.getOrLoad('bet:mine', () => api.call('GET /bet/mine'), { ttlMs: keptMs }),
    ranking(scope: BoardScope) {
      // The reply only says how many seconds are left, which would be outdated once it comes from
      // the cache. So it is turned into a moment on the server's clock on arrival: 90 seconds left
      // becomes now plus 90,000 ms.
      const ask = async (): Promise<DatedRanking> => {
        const ranking = await api.call('GET /bet/rank', { query: { scope } });
        return { ...ranking, endsAt: session.serverNow() + ranking.secondsLeft * 1000 };
      };
      // The scope is part of the key, so that one board's ranking isn't given out for another.
      return cache.getOrLoad(`bet:rank:${scope}`, ask, { ttlMs: keptMs });
    },
  };
};
