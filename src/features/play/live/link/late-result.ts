import { wait } from '../../../../base/wait.ts';
import type { Api } from '../../../../net/api.ts';
import { matchLinkConfig } from '../../../../net/match/config.ts';
import type { FinishedMatch } from '../../../../rules/match/results.ts';

/**
 * How to find a finished match. Without a welcome its id isn't known, only the opponent, the stadium and the rough
 * time.
 */
export type MatchQuery =
  { matchId: string } | { opponent: FinishedMatch['opponent']; stadium: string; since: number };

export const findFinishedMatch = (
  rows: readonly FinishedMatch[],
  query: MatchQuery,
): FinishedMatch | null => {
  if ('matchId' in query) return rows.find(({ id }) => id === query.matchId) ?? null;
  const { id, name } = query.opponent;
  const fitting = rows
    .filter(({ at, stadium }) => at >= query.since && stadium === query.stadium)
    .filter(({ opponent }) => opponent.id === id && (id !== null || opponent.name === name));
  return fitting.toSorted((a, b) => b.at - a.at)[0] ?? null;
};

/** Asks the server a few times how a match has ended that went on without the player. */
export const pollTooLateResult = async (
  api: Pick<Api, 'call'>,
  query: MatchQuery,
  stillWanted: () => boolean,
): Promise<FinishedMatch | null> => {
  const { outResultTries, outResultEveryMs, outResultRows } = matchLinkConfig;
  for (let tries = 0; tries < outResultTries; tries++) {
    await wait(outResultEveryMs);
    if (!stillWanted()) return null;
    const answer = await api
      .call('GET /matches', { query: { kind: 'all', limit: outResultRows } })
      .catch(() => null); // The connection may be back by the next try.
    const found = answer && findFinishedMatch(answer.items, query);
    if (found) return stillWanted() ? found : null;
  }
  return null;
};
