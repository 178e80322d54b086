// Teams as a player's page gets them.
import { week } from '../../src/rules/calendar.ts';
import { nameKey } from '../../src/rules/people/names.ts';
import { residentTeamNamesFa } from '../../src/rules/people/resident-teams.ts';
import {
  type MyTeamState,
  ranksAs,
  type Team,
  type TeamListItem,
  teamRules,
} from '../../src/rules/people/teams.ts';
import { now } from '../frame/clock.ts';
import { sql } from '../frame/database.ts';
import { refusalIn } from '../frame/refusals.ts';
import type { Player } from '../players/players.ts';
import { refOf } from '../players/refs.ts';
import { trophiesOf } from '../rewards/trophies.ts';
import { chestOf } from './chest.ts';
import { cooldownOf, mustPassDoor, requestLastsMs, requestsOf, requestsTo } from './joining.ts';
import {
  membershipOf,
  membersOf,
  residentTeams,
  standingOf,
  type TeamRow,
  teamColumns,
  teamNamed,
} from './roster.ts';

const lastShownPlace = 200;

/** Without spaces, which many type in place of the Persian half-space. */
const searchKey = (name: string) => nameKey(name).replaceAll(' ', '');

/** Players' teams by the figure that is kept of them; the residents' own change by the clock. */
const bestTeams = (most: number, search = '') => {
  const founded = sql.all<TeamRow & { medals: number }>(
    `SELECT ${teamColumns}, iif(medals_week = ?, medals, 0) AS medals FROM teams
     WHERE residents IS NULL AND instr(replace(name_key, ' ', ''), ?) > 0 ORDER BY iif(medals_week = ?1, medals, 0) DESC, id LIMIT ?`,
    week.at(now()).key,
    search,
    most,
  );
  const ofResidents = residentTeams()
    .filter(({ name }) =>
      [name, residentTeamNamesFa[name] ?? ''].some(read => searchKey(read).includes(search)),
    )
    .map(team => ({ ...team, medals: standingOf(team).medals }));
  return [...founded, ...ofResidents].sort((a, b) => b.medals - a.medals).slice(0, most);
};

export const shownTeam = (team: TeamRow, viewer: string): Team => {
  const { id, name, slogan, club, door, minLevel, minLeague } = team;
  const { members, medals } = standingOf(team);
  const myRole = members.find(({ player }) => player === viewer)?.role;
  const requests = myRole && ranksAs(myRole, 'manager') ? requestsTo(id) : [];
  const nextWeek = week.at(week.at(now()).endsAt).label;
  return {
    id,
    name,
    slogan,
    club,
    door,
    minLevel,
    minLeague,
    myRole,
    crest: JSON.parse(team.crest),
    members: members.map(({ player, role, medals, counts, isNew }) => ({
      player: refOf(player),
      role,
      trophiesWeek: medals,
      counts,
      me: player === viewer,
      ...(isNew && { newThisWeek: true, eligibleWeek: nextWeek }),
    })),
    max: teamRules.maxMembers,
    requests: requests.map(({ player, at }) => ({ player: refOf(player), at })),
    chest: chestOf(team),
    cabinet: { list: trophiesOf(id) },
    trophies: medals,
    place: bestTeams(lastShownPlace).findIndex(other => other.id === id) + 1 || undefined,
  };
};

const emblemOf = (team: string) => {
  const { id, name, club } = teamNamed(team);
  return { id, name, club };
};

export const myTeamOf = (player: string): MyTeamState => {
  const team = membershipOf(player)?.team;
  const invites = sql.all<{ team: string; sender: string }>(
    'SELECT team, sender FROM team_invites WHERE player = ?',
    player,
  );
  return {
    team: team ? shownTeam(team, player) : null,
    invites: invites.map(({ team, sender }) => ({ team: emblemOf(team), from: refOf(sender) })),
    requests: requestsOf(player).map(({ team, at }) => ({
      team: emblemOf(team),
      expiresAt: at + requestLastsMs,
      fee: teamRules.joinCost,
    })),
    cooldownUntil: cooldownOf(player),
  };
};

export const listTeams = (
  player: Player,
  { from, limit, search }: { from: number; limit: number; search: string },
) => {
  const teams = bestTeams(from + limit + 1, searchKey(search));
  const items = teams.slice(from, from + limit).map((team): TeamListItem => {
    const { id, name, club, door, minLeague, minLevel, medals: trophies } = team;
    const locked = refusalIn(() => mustPassDoor(player, team)) ?? undefined;
    return {
      id,
      name,
      club,
      door,
      minLeague,
      minLevel,
      trophies,
      locked,
      minFans: 0,
      max: teamRules.maxMembers,
      members: membersOf(team).length,
    };
  });
  return { items, next: teams.length > from + limit ? String(from + limit) : null };
};
