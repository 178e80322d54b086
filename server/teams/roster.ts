// The teams, and who is in them.
import { week } from '../../src/rules/calendar.ts';
import type { Notice } from '../../src/rules/people/hub.ts';
import { isResident } from '../../src/rules/people/people.ts';
import { countingMembers, ranksAs, type TeamRole, type TeamSettings } from '../../src/rules/people/teams.ts';
import { now } from '../frame/clock.ts';
import { sql } from '../frame/database.ts';
import { refuse } from '../frame/refusals.ts';
import { countOf } from '../players/counts.ts';
import { tell } from '../players/online.ts';
import { medalsOfResident } from '../players/resident-leagues.ts';
import { allResidents, residentsOfTeam } from '../players/residents.ts';

export type TeamRow = TeamSettings & {
  id: string;
  /** As JSON. */
  crest: string;
  minLevel: number;
  /** Which of the residents' teams it is, from 0; null for one that a player founded. */
  residents: number | null;
  handedOverAt: number;
};

export type Seat = { player: string; role: TeamRole; joinedAt: number };

export const teamColumns =
  'id, name, slogan, club, crest, door, min_level AS minLevel, min_league AS minLeague, residents, handed_over_at AS handedOverAt';

export const findTeam = (id: string) => sql.one<TeamRow>(`SELECT ${teamColumns} FROM teams WHERE id = ?`, id);

export const teamNamed = (id: string) => findTeam(id) ?? refuse('notFound');

export const residentTeams = () =>
  sql.all<TeamRow>(`SELECT ${teamColumns} FROM teams WHERE residents IS NOT NULL ORDER BY residents`);

/** Players and residents. */
export const membersOf = ({ id, residents }: TeamRow): Seat[] => [
  ...(residents === null ? [] : residentsOfTeam(residents)).map(
    ({ id: player }, place): Seat => ({ player, role: place === 0 ? 'captain' : 'member', joinedAt: 0 }),
  ),
  ...sql.all<Seat>(
    'SELECT player, role, joined_at AS joinedAt FROM team_members WHERE team = ? ORDER BY joined_at',
    id,
  ),
];

export const playersOf = (team: TeamRow) =>
  membersOf(team)
    .map(({ player }) => player)
    .filter(player => !isResident(player));

/** Of a player or a resident. */
export const membershipOf = (who: string): (Seat & { team: TeamRow }) | null => {
  const residents = isResident(who) ? allResidents().find(({ id }) => id === who)?.team : null;
  const team = sql.one<TeamRow>(
    `SELECT ${teamColumns} FROM teams WHERE id = (SELECT team FROM team_members WHERE player = ?) OR residents = ?`,
    who,
    residents ?? null,
  );
  return team ? { ...membersOf(team).find(({ player }) => player === who)!, team } : null;
};

/** Refuses whoever has no team, or a lower role in it. */
export const actingAs = (player: string, least: TeamRole) => {
  const membership = membershipOf(player) ?? refuse('noTeam');
  return ranksAs(membership.role, least) ? membership : refuse('role');
};

/** Those of this week. Plates, cards, leagues and teams all show the same. */
export const medalsOf = (who: string) => {
  const period = week.at(now());
  return isResident(who) ? medalsOfResident(who, period) : countOf(who, 'medals', period);
};

/** The members by this week's medals. Whoever has joined in this week doesn't count yet; whoever has left still does. */
export const standingOf = (team: TeamRow) => {
  const { key, startsAt } = week.at(now());
  const members = membersOf(team)
    .map(seat => ({ ...seat, medals: medalsOf(seat.player), isNew: seat.joinedAt > startsAt }))
    .sort((a, b) => b.medals - a.medals);
  const left = sql.all<{ medals: number }>(
    'SELECT medals FROM medals_left WHERE team = ? AND week = ?',
    team.id,
    key,
  );
  const counting = [...members.filter(({ isNew }) => !isNew), ...left]
    .sort((a, b) => b.medals - a.medals)
    .slice(0, countingMembers);
  return {
    members: members.map(member => ({ ...member, counts: counting.includes(member) })),
    medals: counting.reduce((sum, { medals }) => sum + medals, 0),
  };
};

/** What players have won for the team in this week stays with it when they go. */
export const leaveMedalsBehind = (player: string, team: TeamRow) => {
  const { key } = week.at(now());
  const { isNew, medals } = standingOf(team).members.find(member => member.player === player)!;
  sql.run('DELETE FROM medals_left WHERE team = ? AND week != ?', team.id, key);
  if (!isNew && medals > 0)
    sql.run(
      'INSERT OR REPLACE INTO medals_left (team, week, player, medals) VALUES (?, ?, ?, ?)',
      team.id,
      key,
      player,
      medals,
    );
};

/** Keeps the figure that the list of teams is sorted by. */
export const noteMedals = (team: TeamRow) =>
  sql.run(
    'UPDATE teams SET medals = ?, medals_week = ? WHERE id = ?',
    standingOf(team).medals,
    week.at(now()).key,
    team.id,
  );

export const tellChanged = (players: string[], notice: Notice = { kind: 'teamChanged' }) => {
  for (const player of players) tell(player, 'notice', notice);
};
