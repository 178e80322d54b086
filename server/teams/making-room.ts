// The residents' teams have few places for players, and nobody there who sends a member away. Whoever has left the game
// makes room in a full one, or newcomers would find no team in time.
import { day, ever, weekMs } from '../../src/rules/calendar.ts';
import { teamRules } from '../../src/rules/people/teams.ts';
import { now } from '../frame/clock.ts';
import { sql, transaction } from '../frame/database.ts';
import { afterEach } from '../frame/jobs.ts';
import { refusalIn } from '../frame/refusals.ts';
import { refOf } from '../players/refs.ts';
import { mail } from '../rewards/mail.ts';
import { letGo } from './joining.ts';
import { membersOf, residentTeams, type TeamRow } from './roster.ts';

const goneAfterMs = 4 * weekMs;

const longestGone = (team: TeamRow, at: number) =>
  sql.one<{ player: string }>(
    `SELECT player, max(joined_at, coalesce(at, 0)) AS lastHere
     FROM team_members LEFT JOIN (SELECT player, at FROM counts WHERE what = 'daysSeen' AND period = ?) USING (player)
     WHERE team = ? AND lastHere < ? ORDER BY lastHere`,
    ever.key,
    team.id,
    at - goneAfterMs,
  );

/** One place at a time, so that nobody loses theirs before somebody else may need it. */
export const makeRoom = (team: TeamRow, at = now()) => {
  const members = membersOf(team);
  if (team.residents === null || members.length < teamRules.maxMembers) return;
  const gone = longestGone(team, at);
  // In the days of their final nobody leaves a team. It is tried again after the next day.
  if (!gone || refusalIn(() => transaction(() => letGo(gone.player, team)))) return;
  const captain = refOf(members[0].player).name;
  mail(gone.player, 'teams.removed', { team: team.name, by: captain, reason: 'inactive' });
};

/** After a time in which the server was off, each day is judged as of its own end: last week's players get their chest. */
export const makingRoom = afterEach(day, 'fullTeams', ({ endsAt }) => {
  for (const team of residentTeams()) makeRoom(team, endsAt);
});
