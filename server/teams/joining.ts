// The ways into a team and out of it.
import { dayMs } from '../../src/rules/calendar.ts';
import { type TeamRole, teamRules } from '../../src/rules/people/teams.ts';
import { now } from '../frame/clock.ts';
import { afterCommit, sql } from '../frame/database.ts';
import { happened } from '../frame/happenings.ts';
import type { Job } from '../frame/jobs.ts';
import { refuse } from '../frame/refusals.ts';
import { helloOf } from '../frame/shares.ts';
import { leagueStepOf } from '../locker/stats.ts';
import { refuseIfPestering } from '../players/blocks.ts';
import { giveBack, type Hold, hold, keep } from '../players/ledger.ts';
import { tell } from '../players/online.ts';
import { type Player, playerOf } from '../players/players.ts';
import {
  findTeam,
  leaveMedalsBehind,
  membershipOf,
  membersOf,
  noteMedals,
  playersOf,
  type TeamRow,
  tellChanged,
} from './roster.ts';

export const requestLastsMs = 3 * dayMs;

export type Request = { team: string; player: string; fee: Hold; at: number };

export const requestsOf = (player: string) =>
  sql.all<Request>('SELECT * FROM team_requests WHERE player = ? ORDER BY at', player);
export const requestsTo = (team: string) =>
  sql.all<Request>('SELECT * FROM team_requests WHERE team = ? ORDER BY at', team);

/**
 * Undefined once the time is over, even if the row is still there.
 */
export const cooldownOf = (player: string) =>
  sql.one<{ until: number }>('SELECT until FROM team_cooldowns WHERE player = ? AND until > ?', player, now())
    ?.until;

export const mustBeFree = (player: string) => {
  if (membershipOf(player)) refuse('inTeam');
  const until = cooldownOf(player);
  if (until) refuse('teamCooldown', { until });
};

/**
 * Residents take up places too, as `membersOf` counts them along with the players.
 */
export const mustHaveRoom = (team: TeamRow) => {
  if (membersOf(team).length >= teamRules.maxMembers) refuse('full', { limit: teamRules.maxMembers });
};

/** Refuses a player who has no invitation and doesn't meet the team's conditions. */
export const mustPassDoor = (player: Player, team: TeamRow) => {
  mustHaveRoom(team);
  if (team.door === 'closed') refuse('closed');
  if (player.level < team.minLevel) refuse('level', { level: team.minLevel });
  // A minimum of 1 lets everybody in, so the player's league is looked up only above that.
  if (team.minLeague > 1 && leagueStepOf(player) < team.minLeague)
    refuse('league', { league: team.minLeague });
  mustBeFree(player.id);
};

export const askToJoin = (player: string, team: TeamRow) => {
  if (requestsOf(player).some(request => request.team === team.id)) refuse('already');
  // The fee is only set aside for now: `acceptRequest` keeps it, and any other end of the request
  // gives it back.
  const fee = hold(player, { gold: teamRules.joinCost }, 'team');
  refuseIfPestering(player, team.id); // Each request has the pages of all its members load the team anew.
  sql.run(
    'INSERT INTO team_requests (team, player, fee, at) VALUES (?, ?, ?, ?)',
    team.id,
    player,
    fee,
    now(),
  );
  tellChanged([player, ...playersOf(team)]);
};

/** Gives the fee back, unless it has been kept. */
export const endRequest = ({ team: id, player, fee }: Request) => {
  sql.run('DELETE FROM team_requests WHERE team = ? AND player = ?', id, player);
  if (giveBack(fee)) tell(player, 'notice', { kind: 'wallet' });
  // The team must still exist here, which is why `letGo` ends the requests before it deletes the
  // team.
  tellChanged([player, ...playersOf(findTeam(id)!)]);
};

const oldestRequest = () => sql.one<Request>('SELECT * FROM team_requests ORDER BY at LIMIT 1');

/**
 * Each run ends one request, the oldest, and `dueAt` then names the time of the next. With no
 * request left it gives null, and `run` counts on there being one.
 */
export const lapsingRequests: Job = {
  dueAt() {
    const oldest = oldestRequest();
    return oldest ? oldest.at + requestLastsMs : null;
  },
  run: () => endRequest(oldestRequest()!),
};

const tellInvited = (rows: { player: string }[]) => tellChanged(rows.map(({ player }) => player));
const invitedTo = (team: string) =>
  sql.all<{ player: string }>('SELECT player FROM team_invites WHERE team = ?', team);

export const dropInvitesBetween = (one: string, other: string) => {
  // The numbered parameters let both names serve twice, so invitations in either direction are
  // met.
  const between = 'FROM team_invites WHERE (player = ?1 AND sender = ?2) OR (player = ?2 AND sender = ?1)';
  // The invited have to be read before the rows are deleted, or nobody would be left to tell.
  tellInvited(sql.all(`SELECT player ${between}`, one, other));
  sql.run(`DELETE ${between}`, one, other);
};

/** The page learns of the team's chat only from a `hello`. */
const announce = (player: string, team: TeamRow) => {
  noteMedals(team);
  // The `hello` is put together only after the commit, so it shows the membership as it ended up.
  afterCommit(() => tell(player, 'hello', helloOf(playerOf(player))));
  // After `letGo` the player is no longer among the team's players, after `takeIn` he is; the set
  // tells him once in both cases.
  tellChanged([...new Set([player, ...playersOf(team)])]);
  happened('teamChanged', { player, team: team.id });
};

/**
 * Both checks come before the first change. Then his requests to all teams end, with their fees
 * given back, and his invitations go, since he can be in one team only.
 */
export const takeIn = (player: string, team: TeamRow, role: TeamRole = 'member') => {
  mustHaveRoom(team);
  mustBeFree(player);
  for (const request of requestsOf(player)) endRequest(request);
  sql.run('DELETE FROM team_invites WHERE player = ?', player);
  sql.run(
    'INSERT INTO team_members (player, team, role, joined_at) VALUES (?, ?, ?, ?)',
    player,
    team.id,
    role,
    now(),
  );
  if (role !== 'captain') tell(player, 'notice', { kind: 'teamJoined', team: { name: team.name } });
  announce(player, team);
};

export const acceptRequest = (request: Request, team: TeamRow) => {
  // This has to come first: `takeIn` ends all requests of the player, this one included, and would
  // give the fee back. It can still refuse afterwards, and then only a rollback undoes the
  // keeping.
  keep(request.fee);
  takeIn(request.player, team);
};

/** The last one closes the team. */
export const letGo = (player: string, team: TeamRow) => {
  // Asked while nothing has changed yet, so a listener that refuses leaves the membership whole;
  // `makeRoom` expects such refusals.
  happened('wantsToLeaveTeam', { player, team: team.id });
  // Needs the player still among the members, as it looks up his medals there. `announce` comes
  // after the deletion, so the team's figure is made of those who stay and the medals left behind.
  leaveMedalsBehind(player, team);
  sql.run('DELETE FROM team_members WHERE player = ?', player);
  announce(player, team);
  // Residents count as members, so a team of theirs stays open when its last player goes.
  if (membersOf(team).length > 0) return;
  for (const request of requestsTo(team.id)) endRequest(request);
  tellInvited(invitedTo(team.id));
  sql.run('DELETE FROM team_invites WHERE team = ?', team.id);
  sql.run('DELETE FROM teams WHERE id = ?', team.id);
};
