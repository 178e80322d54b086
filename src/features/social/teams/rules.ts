// What the team screens make of a team's record. The figures stand in src/rules/people/teams.ts.
import { seasons, week, weekMs } from '../../../rules/calendar.ts';
import {
  ranksAs,
  type Team,
  type TeamListItem,
  type TeamMember,
  type TeamRole,
  teamRoles,
  teamRules,
} from '../../../rules/people/teams.ts';
import type { Trophy } from '../../../rules/progress/trophies.ts';
import type { StatusRecord } from '../../../rules/status.ts';
import { errorText, textCatalogue } from '../../../text/index.ts';
import { groups } from '../../../ui/values/numbers.ts';

type Status = Pick<StatusRecord, 'config'> | null | undefined;
export type TeamRules = typeof teamRules;

/** The server's figures for teams. The usual ones replace those that make no sense. */
export const teamRulesOf = (status: Status): TeamRules => {
  const told = status?.config.teams ?? {};
  // Only finite numbers from zero up pass. A 0 is kept, while -1, NaN and the text '5' are
  // dropped, so the usual figure stands in their place. Roles are texts and fall out here too,
  // which is why they are set one by one below.
  const figures = Object.entries(told).filter(([, value]) => Number.isFinite(value) && Number(value) >= 0);
  const rules = { ...teamRules, ...Object.fromEntries(figures) };
  // A 0 for inviteMany falls back to the usual figure, unlike the other numbers. Any settingsRole
  // but 'manager' becomes 'captain', and any inviteRole but 'manager' becomes 'member'.
  return {
    ...rules,
    inviteMany: rules.inviteMany || teamRules.inviteMany,
    settingsRole: told.settingsRole === 'manager' ? 'manager' : 'captain',
    inviteRole: told.inviteRole === 'manager' ? 'manager' : 'member',
  };
};

/**
 * A missing role means no place in the team, so it fails every check, even the one for the lowest
 * role.
 */
const hasRole = (role: TeamRole | undefined, least: TeamRole) => role !== undefined && ranksAs(role, least);

export const isTeamStaff = (role?: TeamRole) => hasRole(role, 'manager');
export const canEditTeamSettings = (role: TeamRole | undefined, rules: TeamRules) =>
  hasRole(role, rules.settingsRole);
export const canInviteToTeam = (role: TeamRole | undefined, rules: TeamRules) =>
  hasRole(role, rules.inviteRole);

export type MemberAction = 'makeManager' | 'makeMember' | 'handOver' | 'remove';

/**
 * What the player may do to one row of the member table. Nobody gets actions on their own row, a
 * captain may do everything to the others, and a manager may only remove plain members. Without a
 * role the list is empty.
 */
export const memberActions = (
  myRole: TeamRole | undefined,
  { role, me }: Pick<TeamMember, 'role' | 'me'>,
): MemberAction[] => {
  if (me) return [];
  if (myRole === 'captain') return [role === 'manager' ? 'makeMember' : 'makeManager', 'handOver', 'remove'];
  return myRole === 'manager' && role === 'member' ? ['remove'] : [];
};

type DoorState = { kind: 'mine' | 'withdraw' | 'join' | 'ask' | 'full' | 'closed' | 'notYet'; why?: string };

/**
 * The order of the checks decides. One's own team comes first, then a request already made, so
 * that it can be taken back even if the team has since been locked. After that the server's reason
 * wins over the door setting.
 */
export const teamDoorState = (
  { id, door, locked }: Pick<TeamListItem, 'id' | 'door' | 'locked'>,
  { asked, myTeam }: { asked: boolean; myTeam?: string },
): DoorState => {
  if (id === myTeam) return { kind: 'mine' };
  if (asked) return { kind: 'withdraw' };
  if (locked) {
    const { error } = locked;
    // The reasons 'full' and 'closed' have kinds of their own; any other reason becomes 'notYet',
    // and its text explains why.
    return { kind: error === 'full' || error === 'closed' ? error : 'notYet', why: errorText(locked) };
  }
  if (door === 'closed') return { kind: 'closed', why: textCatalogue.teams.find.closedWhy };
  return { kind: door === 'open' ? 'join' : 'ask' };
};

/**
 * Names a single condition: a closed door first, then the league, then the fans. A minLeague of 1
 * or less counts as no condition. With minLeague 3 and a player in league 2, the line tells both
 * numbers; in league 3 it tells only the condition.
 */
export const teamDoorLine = (
  { door, minLeague, minFans = 0 }: Pick<Team, 'door' | 'minLeague'> & { minFans?: number },
  { league, fans }: { league: number; fans?: number },
) => {
  const words = textCatalogue.team101.door;
  if (door === 'closed') return words.closed;
  if (minLeague > 1)
    return league < minLeague ? words.minLeagueHave(minLeague, league) : words.minLeague(minLeague);
  if (minFans <= 0) return words[door];
  // An unknown number of fans gives the plain condition, without a comparison.
  return fans !== undefined && fans < minFans
    ? words.fansHave(groups(minFans), groups(fans))
    : words.fans(groups(minFans));
};

/**
 * Sorts by the order of teamRoles, then by this week's trophies with the highest first. toSorted
 * returns a new array, so the team's own list keeps its order.
 */
export const teamMemberRows = <Member extends Pick<TeamMember, 'role' | 'trophiesWeek'>>(members: Member[]) =>
  members.toSorted(
    (one, other) =>
      teamRoles.indexOf(one.role) - teamRoles.indexOf(other.role) || other.trophiesWeek - one.trophiesWeek,
  );

/**
 * Trims the ends and turns each run of white space into one space, so '  Red   Lions ' becomes
 * 'Red Lions'.
 */
export const normaliseTeamName = (text: string) => text.trim().replace(/\s+/g, ' ');

/**
 * Gives the text of the first problem, or null for a good name. The length is taken after
 * normalising, and spreading the text counts code points, so an emoji outside the basic plane
 * counts as one and not as two.
 */
export const teamNameProblem = (name: string, { nameMin, nameMax }: TeamRules) => {
  const words = textCatalogue.teams.form;
  const letters = [...normaliseTeamName(name)].length;
  if (letters === 0) return words.nameEmpty;
  if (letters < nameMin) return words.nameShort(nameMin);
  return letters > nameMax ? words.nameLong(nameMax) : null;
};

export const podiumPlaces = [1, 2, 3];

/** The Monday of a week such as `2026-W44`; null for any other text. */
export const isoWeekStart = (text = '') => {
  // Other text may stand before the year, but nothing after the week. Without a match the array is
  // empty and number is undefined, so both comparisons below fail and the result is null.
  const [, year, number] = (/(\d{4})-W(\d{1,2})$/.exec(text) ?? []).map(Number);
  // 4 January always lies in ISO week 1. For 2026-W44, that week begins on Monday 29 December
  // 2025, and 43 weeks later is Monday 26 October 2026.
  return number >= 1 && number <= 53 ? week.at(Date.UTC(year, 0, 4)).startsAt + (number - 1) * weekMs : null;
};

/**
 * A missing or unreadable week counts as 0, which lies before any present week, so such a member
 * counts already.
 */
export const countsFromLaterWeek = ({ eligibleWeek }: TeamMember, now: number) =>
  (isoWeekStart(eligibleWeek) ?? 0) > week.at(now).startsAt;

/**
 * Server figures override the usual ones, and a season length of 0 falls back so that nothing is
 * divided by zero. With seasons of 4 weeks and firstSeason 1, a week that starts 9 weeks after the
 * first gives floor(9 / 4) + 1 = 3. Weeks too early for season 1 give null.
 */
const championsSeasonOf = (weekStart: number, status: Status) => {
  const { firstWeekStart, firstSeason, seasonWeeks } = { ...seasons, ...status?.config.champions };
  const season =
    Math.floor((weekStart - firstWeekStart) / weekMs / (seasonWeeks || seasons.seasonWeeks)) + firstSeason;
  return season >= 1 ? season : null;
};

const dayMonthText = (at: number) => {
  // toUTCString has a fixed form such as 'Mon, 05 Oct 2026 00:00:00 GMT', so the second and third
  // parts are day and month. Number drops the leading zero, which gives '5 Oct'.
  const [, day, month] = new Date(at).toUTCString().split(' ');
  return `${Number(day)} ${month}`;
};

/** The trophies that the team has won, and then the places that it hasn't reached yet. */
export const championsTrophyLines = (trophies: Trophy[], status: Status) => {
  const words = textCatalogue.team101;
  const won = trophies
    .filter(({ kind, place }) => kind === 'champions' && podiumPlaces.includes(place))
    .map(({ place, period, at }) => {
      // The trophy's period decides the season; the moment it was awarded serves only if the
      // period can't be read.
      const season = championsSeasonOf(isoWeekStart(period) ?? week.at(at).startsAt, status);
      const line = words.trophyLine(words.ordinal(place), season, dayMonthText(at));
      return { place, won: true, line, title: words.trophyTitle(place, season) };
    });
  // A place won twice has two lines among the won ones and none here. With places 1 and 1 won,
  // this leaves 2 and 3.
  const lacking = podiumPlaces
    .filter(place => !won.some(trophy => trophy.place === place))
    .map(place => {
      const line = words.notYetLine(words.ordinal(place));
      return { place, won: false, line, title: line };
    });
  return [...won, ...lacking];
};
