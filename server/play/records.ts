// What a player's past matches add up to, for his card.
import type { FormLetter, Profile } from '../../src/rules/cards.ts';
import type { RecentOpponent } from '../../src/rules/friends.ts';
import type { MatchResult } from '../../src/rules/match/results.ts';
import { seatIdOf } from '../../src/rules/people.ts';
import { sql } from '../frame/database.ts';
import { refOf } from '../players/refs.ts';

const shownMatches = 10;
const letters: Record<string, FormLetter> = { win: 'w', loss: 'l', draw: 'd' };
const counted = `player = ?1 AND result IN ('win', 'loss', 'draw') AND mode NOT IN ('fun', 'coach') AND (?2 IS NULL OR opponent = ?2)`;

/** Against everybody, or against one. */
export const recordOf = (player: string, against: string | null = null) => {
  const sums = sql.one<{ wins: number; losses: number; draws: number; totalCoinsWon: number }>(
    `SELECT total(result = 'win') AS wins, total(result = 'loss') AS losses, total(result = 'draw') AS draws,
       total(outcome ->> '$.rewards.gold') AS totalCoinsWon FROM match_places WHERE ${counted}`,
    player,
    against,
  )!;
  const latest = sql.all<{ result: string; outcome: string }>(
    `SELECT result, outcome FROM match_places WHERE ${counted} ORDER BY ended_at DESC LIMIT ${shownMatches}`,
    player,
    against,
  );
  const last: NonNullable<Profile['headToHead']>['last'] = latest[0] && JSON.parse(latest[0].outcome).score;
  return { ...sums, recent: latest.map(({ result }) => letters[result]), last };
};

/** Each once, with their latest match. */
export const recentOpponentsOf = (player: string): RecentOpponent[] =>
  sql
    .all<{ opponent: string; result: MatchResult; at: number }>(
      `SELECT opponent, result, max(ended_at) AS at FROM match_places
       WHERE player = ? AND ended_at IS NOT NULL AND opponent IS NOT NULL GROUP BY opponent ORDER BY at DESC LIMIT 20`,
      player,
    )
    .map(({ opponent, ...match }) => ({
      player: { ...refOf(opponent), ...seatIdOf(opponent) },
      ...match,
    }));
