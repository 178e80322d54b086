// A week in the league: groups of twenty, of which residents fill what players leave.

import type { Period } from '../../src/rules/calendar.ts';
import { leaguePrizeTerms, type Zone } from '../../src/rules/competitions/boards.ts';
import { LEAGUES, leagueOf, STADIUM_ORDER } from '../../src/rules/competitions/leagues.ts';
import { isResident, residentNumber } from '../../src/rules/people/people.ts';
import { sql } from '../frame/database.ts';
import { setEarnedStep } from '../players/league-steps.ts';
import { leagueStepOfResident, residentsInGroup } from '../players/resident-leagues.ts';
import { resident } from '../players/residents.ts';
import { mail } from '../rewards/mail.ts';
import { honour } from './boards/fame.ts';
import { leagueCups, prizeAt, rewardOf, trophyPlaces } from './prizes.ts';
import type { Score } from './rivals.ts';

const groupSize = 20;
const movers = 3;

export type Group = { step: number; number: number };
export type Standing = Score & { goalDiff: number; matches: number };

export const groupTable = `CREATE TABLE league_places (
  week TEXT NOT NULL,
  player TEXT NOT NULL REFERENCES players,
  step INTEGER NOT NULL,
  number INTEGER NOT NULL,
  points INTEGER NOT NULL,
  goal_diff INTEGER NOT NULL,
  matches INTEGER NOT NULL,
  PRIMARY KEY (week, player)
) STRICT, WITHOUT ROWID;
CREATE INDEX league_groups ON league_places (week, step, number)`;

const playersIn = (period: Period, { step, number }: Group) =>
  sql.all<Standing>(
    'SELECT player AS who, points AS value, goal_diff AS goalDiff, matches FROM league_places WHERE week = ? AND step = ? AND number = ?',
    period.key,
    step,
    number,
  );

const ownGroupOf = (player: string, period: Period) =>
  sql.one<Group>('SELECT step, number FROM league_places WHERE week = ? AND player = ?', period.key, player);

const groupWithRoom = (step: number, period: Period): Group => {
  const { number } = sql.one<Group>(
    'SELECT coalesce(max(number), 0) AS number FROM league_places WHERE week = ? AND step = ?',
    period.key,
    step,
  )!;
  return { step, number: playersIn(period, { step, number }).length < groupSize ? number : number + 1 };
};

/** The player's own, or the one that their first match of the week would put them in. */
export const groupOf = (player: string, step: number, period: Period): Group =>
  ownGroupOf(player, period) ?? groupWithRoom(step, period);

/** Players whom a level or their training has lifted into a higher league take their medals into a group there. */
export const followLeague = (player: string, league: number, period: Period) => {
  const own = ownGroupOf(player, period);
  if (!own || own.step >= league) return;
  const { step, number } = groupWithRoom(league, period);
  sql.run(
    'UPDATE league_places SET step = ?, number = ? WHERE week = ? AND player = ?',
    step,
    number,
    period.key,
    player,
  );
};

export const standingsOf = (period: Period, group: Group, newcomer?: string): Standing[] => {
  const players = playersIn(period, group);
  if (newcomer && !players.some(({ who }) => who === newcomer))
    players.push({ who: newcomer, value: 0, goalDiff: 0, matches: 0 });
  const rivals = residentsInGroup(group.step, group.number, groupSize - 1, period)
    .slice(0, groupSize - players.length)
    .map(rival => ({ ...rival, goalDiff: Math.round(rival.value / 4), matches: 0 }));
  return [...players, ...rivals].sort((a, b) => b.value - a.value || b.goalDiff - a.goalDiff);
};

/** 0 for a player without a match this week. A resident may stand in several groups: the first one counts. */
export const placeInLeague = (period: Period, who: string) => {
  const number = residentNumber(who);
  const group =
    number === null ? ownGroupOf(who, period) : { step: leagueStepOfResident(resident(number)!), number: 0 };
  return group ? standingsOf(period, group).findIndex(standing => standing.who === who) + 1 : 0;
};

export const noteLeagueMatch = (
  player: string,
  period: Period,
  { step, number }: Group,
  medals: number,
  goalDiff: number,
  matches = 1,
) =>
  sql.run(
    `INSERT INTO league_places (week, player, step, number, points, goal_diff, matches) VALUES (?, ?, ?, ?, ?, ?, ?)
     ON CONFLICT DO UPDATE SET points = points + excluded.points, goal_diff = goal_diff + excluded.goal_diff, matches = matches + excluded.matches`,
    period.key,
    player,
    step,
    number,
    medals,
    goalDiff,
    matches,
  );

/**
 * Whether a place in the group moves up or down a league. It never leads into another stadium's leagues: those open
 * with a level.
 */
export const zoneAt = (step: number, place: number): Zone | undefined => {
  const stays = (other: number) => LEAGUES[other - 1]?.stadiumId === leagueOf({ step }).stadiumId;
  if (place <= movers && stays(step + 1)) return 'up';
  return place > groupSize - movers && stays(step - 1) ? 'down' : undefined;
};

export const isPrizeReady = ({ matches }: Standing) => matches >= leaguePrizeTerms.prizeMinMatches;

/** Settles one group of an ended week at each call; undefined when none is left. */
export const closeLeagueWeek = (period: Period) => {
  const group = sql.one<Group>('SELECT step, number FROM league_places WHERE week = ? LIMIT 1', period.key);
  if (!group) return undefined;
  const league = leagueOf(group);
  for (const [index, standing] of standingsOf(period, group).entries()) {
    const [player, place] = [standing.who, index + 1];
    if (isResident(player)) continue;
    const zone = zoneAt(group.step, place);
    if (zone) setEarnedStep(player, group.step + (zone === 'up' ? 1 : -1));
    if (!isPrizeReady(standing)) continue;
    mail(
      player,
      'fanLeague.prize',
      { league: league.id, place, week: period.key },
      rewardOf(prizeAt(league.prizes, place)),
    );
    if (place <= trophyPlaces)
      honour(player, period, {
        kind: 'league',
        league: leagueCups[STADIUM_ORDER.indexOf(league.stadiumId)],
        place,
      });
  }
  sql.run(
    'DELETE FROM league_places WHERE week = ? AND step = ? AND number = ?',
    period.key,
    group.step,
    group.number,
  );
  return 'more';
};
