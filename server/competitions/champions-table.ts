// Where the teams stand in a week's Champions Tournament. All of it follows from their members' points.
import { dayMs, type Period } from '../../src/rules/calendar.ts';
import { type ChampionsPhase, championsRules } from '../../src/rules/competitions/champions.ts';
import { wholeBetween } from '../frame/chance.ts';
import { sql } from '../frame/database.ts';
import { allResidents, fixedChance, onceASecond, scoredSoFar } from '../players/residents.ts';
import { findTeam, residentTeams, type TeamRow } from '../teams/roster.ts';

const { poolDays, betDay, finalDay, best, finalists } = championsRules;

/** The day of the week with which each phase ends. */
const lastDays: Record<ChampionsPhase, number> = {
  signup: poolDays[0] - 1,
  pool: poolDays[1],
  bets: betDay,
  final: finalDay,
  over: 7,
};
const mostOfResident = { pool: 36, final: 14 };

/**
 * The end is exclusive and counted in whole days from the week's start. With `poolDays[0]` at 2,
 * signup lasts one day and the pool opens 24 hours in.
 */
export const endOf = (phase: ChampionsPhase, week: Period) => week.startsAt + lastDays[phase] * dayMs;

/**
 * Relies on `lastDays` listing the phases in order of time, since the first end still ahead
 * decides. A moment past the week is also 'over'.
 */
export const phaseAt = (moment: number, week: Period) =>
  (Object.keys(lastDays) as ChampionsPhase[]).find(phase => moment < endOf(phase, week)) ?? 'over';

export type Share = { team: string; who: string; pool: number; final: number };
export type Contender = { team: TeamRow; shares: Share[]; pool: number; final: number };

const residentShares = (week: Period): Share[] => {
  const teams = residentTeams();
  return allResidents().flatMap(({ id, number, team }) => {
    if (team === null) return [];
    // Depends on the resident and the week alone, so that working the points out again gives the
    // same ones.
    const luck = fixedChance('champions', id, week.key);
    const scored = (phase: 'pool' | 'final', before: ChampionsPhase) => {
      // The days of the final begin where the bets end, so no resident scores on the betting day.
      const days = { ...week, startsAt: endOf(before, week), endsAt: endOf(phase, week) };
      return scoredSoFar(number, phase, days, wholeBetween(0, mostOfResident[phase], luck));
    };
    return { team: teams[team].id, who: id, pool: scored('pool', 'signup'), final: scored('final', 'bets') };
  });
};

/**
 * `map` gives a new array, so sorting leaves the shares in their order. With `best` at 2, points
 * of 5, 9 and 3 make 14.
 */
const ofTheBest = (shares: Share[], phase: 'pool' | 'final') =>
  shares
    .map(share => share[phase])
    .sort((a, b) => b - a)
    .slice(0, best)
    .reduce((sum, points) => sum + points, 0);

/** By pool points. Only the finalists have points of the final. */
export const tableOf = (week: Period): Contender[] => {
  const shares = [
    ...sql.all<Share>('SELECT team, who, pool, final FROM champions_points WHERE week = ?', week.key),
    ...onceASecond('champions', week, () => residentShares(week)),
  ];
  return [...Map.groupBy(shares, ({ team }) => team)]
    .flatMap(([id, shares]) => {
      // A team that can't be found drops out before the ranking, so it never takes a finalist's
      // place.
      const team = findTeam(id);
      return team ? { team, shares, pool: ofTheBest(shares, 'pool') } : [];
    })
    .sort((a, b) => b.pool - a.pool || a.team.id.localeCompare(b.team.id))
    .map((one, index) => {
      // Residents draw points of the final whatever their team's place, so those of the other
      // teams are blanked here. It is done on copies, because the residents' shares are reused
      // within the second.
      const shares = index < finalists ? one.shares : one.shares.map(share => ({ ...share, final: 0 }));
      return { ...one, shares, final: ofTheBest(shares, 'final') };
    });
};

/** The winner first; the pool decides a tie. */
export const finalOf = <Row extends Contender>(table: readonly Row[]) =>
  table.slice(0, finalists).sort((a, b) => b.final - a.final);
