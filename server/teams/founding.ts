import { randomUUID } from 'node:crypto';
import { faultOfName, nameKey } from '../../src/rules/people/names.ts';
import { residentTeamNamesFa } from '../../src/rules/people/resident-teams.ts';
import { type Crest, type TeamSettings, teamRules } from '../../src/rules/people/teams.ts';
import { sql, transaction } from '../frame/database.ts';
import { refusalIn, refuse } from '../frame/refusals.ts';
import { mail } from '../rewards/mail.ts';
import { takeIn } from './joining.ts';
import { findTeam, teamNamed } from './roster.ts';

/** What the residents' teams are called in Persian. */
const persianNames = new Set(Object.values(residentTeamNamesFa).map(nameKey));

export const freeName = (typed: string, team = '') => {
  const name = typed.replace(/\s+/g, ' ').trim();
  const fault = faultOfName(name, { min: teamRules.nameMin, max: teamRules.nameMax });
  if (fault) refuse(fault, { field: 'name' });
  const key = nameKey(name);
  const owner = sql.one<{ id: string }>('SELECT id FROM teams WHERE name_key = ?', key)?.id;
  const isTaken = owner === undefined ? persianNames.has(key) : owner !== team;
  return isTaken ? refuse('taken', { field: 'name' }) : name;
};

type NewTeam = Omit<TeamSettings, 'slogan'> & { slogan?: string; crest: Crest; minLevel: number };

/** Makes the player its captain. */
export const foundTeam = (captain: string, asked: NewTeam) => {
  const [id, name] = [randomUUID(), freeName(asked.name)];
  sql.run(
    'INSERT INTO teams (id, name, name_key, slogan, club, crest, door, min_level, min_league) VALUES (?, ?, ?, ?, ?, ?, ?, ?, ?)',
    ...[
      id,
      name,
      nameKey(name),
      asked.slogan ?? '',
      asked.club,
      JSON.stringify(asked.crest),
      asked.door,
      asked.minLevel,
      asked.minLeague,
    ],
  );
  takeIn(captain, teamNamed(id), 'captain');
  return teamNamed(id);
};

/** The same as a new team, except that strangers have to ask, so that old members find their places free. */
const oldTeam = {
  club: 'ori',
  crest: { shape: 'shield', colours: [0, 5] },
  door: 'ask',
  minLevel: teamRules.minLevel,
  minLeague: 1,
} satisfies Omit<NewTeam, 'name'>;

const moveIn = (player: string, name: string) => {
  const key = nameKey(name);
  const moved = sql.one<{ team: string }>('SELECT team FROM old_teams WHERE name_key = ?', key);
  if (moved) return takeIn(player, findTeam(moved.team)!);
  const { id } = foundTeam(player, { ...oldTeam, name });
  sql.run('INSERT INTO old_teams (name_key, team) VALUES (?, ?)', key, id);
};

/** The members of an earlier game's team come one by one: the first founds it anew, the others join, whatever its door. */
export const bringTeamAlong = (player: string, name: string) => {
  const refusal = refusalIn(() => transaction(() => moveIn(player, name)));
  if (refusal) mail(player, 'teams.leftBehind', { team: name, reason: refusal.error });
};
