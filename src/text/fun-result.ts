import { told } from './told.ts';
import type { Fields } from './twin.ts';

/**
 * A finished fun match as its winner sees it: who won, their own score first, and against whom. `rivalScore` has the
 * rival's first.
 */
export const asTheWinnerTells = (match: Fields) => {
  const awayWon = Boolean(match.winner) && String(match.winner) === String(match.away);
  const scores = [match.homeScore, match.awayScore];
  const [own, other] = awayWon ? scores.reverse() : scores;
  return {
    winner: match.winner || match.home,
    rival: awayWon ? match.home : match.away,
    score: told`${own}–${other}`,
    rivalScore: told`${other}–${own}`,
  };
};
