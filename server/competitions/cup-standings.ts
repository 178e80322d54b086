// Which cup a week has, and who stands where in it.
import { dayMs, type Period, weekMs } from '../../src/rules/calendar.ts';
import { weeklyCupModels } from '../../src/rules/competitions/cup.ts';
import { cupRoom } from '../../src/rules/match/stadiums.ts';
import { shuffled, wholeBetween } from '../frame/chance.ts';
import { now } from '../frame/clock.ts';
import { sql } from '../frame/database.ts';
import { allResidents, fixedChance } from '../players/residents.ts';
import { clubsAt } from './legend-finals.ts';

export const cupPoints = { start: 100, win: 20, loss: 10 };
export const cupTickets = 15;

const residentsInCup = 63;

/** Through the year, seven days each. */
const names =
  `New Year Kickoff|Frost Bite Cup|Frozen Boots|Snowman Strikers|Savanna Cup|Blizzard Battle|Lovers' Derby|Confetti Cup|
Thunder Derby|Spring Cleaning|Chaharshanbe Suri|Nowruz Cup|Fool's Goal|Sizdah Bedar|Petal Cup|Green Shoots Cup|Rain of Goals|
Top Corner Cup|Crossbar Cup|Hat-Trick Heroes|Spot Kick Masters|Once Upon a Goal|Semi-Final Fever|Grand Finale|Longest Day Cup|
Summer Sizzle|Tirgan Splash|Melted Ball|Moon Kick|Beach Ball Bash|Nations Quartet|World Whistle|Dino Derby|Blazing Boots|
Crown Clash|Back in the Net|Samurai Showdown|Pirate Penalty|Back to School|Harvest Kicks|Falling Leaves Cup|Spooky Strikers|
Halloween Horror|Mummy's Revenge|Rainy Day Derby|Net Busters|Crazy Sale Cup|First Snow|Icicle Derby|Weekend Cup|Yalda Night|
Christmas Cup|Last Whistle Cup`.split(/\|\s*/);

export const cupOf = (week: Period) => {
  const startsAt = week.startsAt + 5 * dayMs;
  const newYear = Date.UTC(new Date(startsAt).getUTCFullYear(), 0);
  return {
    name: names[Math.floor((startsAt - newYear) / weekMs)],
    cupModel: Math.floor(week.startsAt / weekMs) % weeklyCupModels,
    startsAt,
    endsAt: startsAt + dayMs,
  };
};

/** A derby is played by two clubs, and the quartet by four. Any other cup has none. */
export const teamsOf = (week: Period) => {
  const { name, startsAt } = cupOf(week);
  const pairs = name.endsWith('Quartet') ? 2 : Number(name.endsWith('Derby'));
  return Array.from({ length: pairs }, (_, days) => clubsAt(startsAt + days * dayMs))
    .flat()
    .map(({ id, name, shirts: [kit] }) => ({ id, name, kit }));
};

export type CupEntry = {
  who: string;
  team: string | null;
  points: number;
  wins: number;
  losses: number;
  /** How many of the losses are matches that the player walked out of. */
  walkouts: number;
  tickets: number;
};

export const entryTables = [
  `CREATE TABLE cup_entries (
  id INTEGER PRIMARY KEY,
  week TEXT NOT NULL,
  who TEXT NOT NULL REFERENCES players,
  points INTEGER NOT NULL,
  wins INTEGER NOT NULL DEFAULT 0,
  losses INTEGER NOT NULL DEFAULT 0,
  tickets INTEGER NOT NULL CHECK (tickets >= 0),
  paid INTEGER NOT NULL DEFAULT 0,
  UNIQUE (week, who)
) STRICT`,
  'ALTER TABLE cup_entries ADD COLUMN team TEXT',
  'ALTER TABLE cup_entries ADD COLUMN walkouts INTEGER NOT NULL DEFAULT 0',
];

export const cupEntryOf = (player: string, week: Period) =>
  sql.one<CupEntry>('SELECT * FROM cup_entries WHERE week = ? AND who = ?', week.key, player);

/** Against a robot a match counts half, rounded up. Nobody falls below 0. */
export const pointsAfter = (points: number, won: boolean, againstRobot: boolean) => {
  const change = Math.ceil((won ? cupPoints.win : cupPoints.loss) / (againstRobot ? 2 : 1));
  return Math.max(0, points + (won ? change : -change));
};

const residentEntries = (week: Period): CupEntry[] => {
  const luck = fixedChance('cup', week.key);
  const passed = (now() - cupOf(week).startsAt) / dayMs;
  const fit = allResidents().filter(({ level }) => level >= cupRoom.minLevel);
  const teams = teamsOf(week);
  return shuffled(fit, luck)
    .slice(0, residentsInCup)
    .map(({ id }, place) => {
      const skill = luck.range(0.3, 0.65);
      // The first few are up at midnight, so that the board is never empty.
      const matches = Array.from({ length: wholeBetween(3, cupTickets, luck) }, (_, match) => ({
        at: luck.next() * Number(match > 0 || place > 9),
        won: luck.next() < skill,
      }));
      const played = matches.filter(({ at }) => at <= passed).sort((a, b) => a.at - b.at);
      const wins = played.filter(({ won }) => won).length;
      const points = played.reduce((before, { won }) => pointsAfter(before, won, true), cupPoints.start);
      const team = teams.length > 0 ? teams[place % teams.length].id : null;
      return { who: id, team, points, wins, losses: played.length - wins, walkouts: 0, tickets: 0 };
    });
};

/** Walking out costs points like any loss, but is no match played. */
export const hasPlayed = ({ wins, losses, walkouts }: CupEntry) => wins + losses > walkouts;

/** Only who has played has a place. Points decide, then wins, then who joined first. */
export const cupStandings = (week: Period) =>
  [
    ...sql.all<CupEntry>('SELECT * FROM cup_entries WHERE week = ? ORDER BY id', week.key),
    ...residentEntries(week),
  ]
    .filter(hasPlayed)
    .sort((a, b) => b.points - a.points || b.wins - a.wins);

/** What each team's players have made together, the best team first. */
export const teamTotals = (week: Period) =>
  teamsOf(week)
    .map(team => {
      const entries = cupStandings(week).filter(entry => entry.team === team.id);
      return { team, players: entries.length, points: entries.reduce((sum, { points }) => sum + points, 0) };
    })
    .sort((a, b) => b.points - a.points);

export const cupPlaceOf = (player: string, week: Period) =>
  cupStandings(week).findIndex(({ who }) => who === player) + 1 || null;
