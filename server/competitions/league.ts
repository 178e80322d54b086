import { day, dayMs, week } from '../../src/rules/calendar.ts';
import { leaguePrizeTerms } from '../../src/rules/competitions/boards.ts';
import { fullLeagueName, leagueOf, medalsFor } from '../../src/rules/competitions/leagues.ts';
import { now } from '../frame/clock.ts';
import { sql } from '../frame/database.ts';
import type { Family } from '../frame/family.ts';
import { afterEach, noneAhead } from '../frame/jobs.ts';
import { refuse } from '../frame/refusals.ts';
import { leagueStepOf } from '../locker/stats.ts';
import { type Mode, type PlayerReport, whyNoProgress } from '../play/mode.ts';
import { openMatch } from '../play/open-match.ts';
import { count, countOf } from '../players/counts.ts';
import { type Player, playerOf } from '../players/players.ts';
import { grant } from '../rewards/grant.ts';
import { medalsOf } from '../teams/roster.ts';
import {
  closeLeagueWeek,
  followLeague,
  groupOf,
  groupTable,
  noteLeagueMatch,
  standingsOf,
} from './league-groups.ts';
import { ladderOf, leagueViewOf } from './league-views.ts';

const leagueOfPlayer = (player: Player) => leagueOf({ step: leagueStepOf(player) });

/** Each midnight adds the day's tickets, up to the most. Nothing is written until one is used. */
export const ticketsOf = (id: string) => {
  const player = playerOf(id);
  const { ticketsPerDay, ticketsHoldMax: mostTickets } = leagueOfPlayer(player);
  const today = day.at(now());
  const kept = sql.one<{ tickets: number; day: number }>(
    'SELECT tickets, day FROM league_tickets WHERE player = ?',
    id,
  );
  const { tickets, day: since } = kept ?? { tickets: ticketsPerDay, day: day.at(player.createdAt).startsAt };
  const grown = Math.min(
    mostTickets,
    tickets + (ticketsPerDay * Math.max(0, today.startsAt - since)) / dayMs,
  );
  return { left: Math.max(tickets, grown), max: mostTickets, nextAt: today.endsAt };
};

const addTickets = (player: string, amount: number) =>
  sql.run(
    'INSERT OR REPLACE INTO league_tickets (player, tickets, day) VALUES (?, ?, ?)',
    player,
    ticketsOf(player).left + amount,
    day.at(now()).startsAt,
  );

const placeInGroup = (player: string) => {
  const period = week.at(now());
  const group = groupOf(player, leagueStepOf(playerOf(player)), period);
  return standingsOf(period, group, player).findIndex(({ who }) => who === player) + 1;
};

/** Walking out is no match played: it brings nobody closer to a prize. */
const addToGroup = ({ player, result }: PlayerReport, medals: number, goalDiff: number) => {
  const period = week.at(now());
  const group = groupOf(player, leagueStepOf(playerOf(player)), period);
  noteLeagueMatch(player, period, group, medals, goalDiff, Number(!result.quit));
};

/** An open match in the home stadium, for a ticket in place of the fee, and for medals as well. */
const leagueMatch: Mode = {
  ...openMatch,
  name: 'league',
  admit(player, stadium) {
    openMatch.admit(player, stadium);
    if (leagueOfPlayer(player).stadiumId !== stadium) refuse('forbidden', { reason: 'notHome' });
    const { left, nextAt } = ticketsOf(player.id);
    if (left === 0) refuse('noTickets', { until: nextAt });
  },
  ticket: {
    has: player => ticketsOf(player).left > 0,
    take: player => addTickets(player, -1),
    giveBack: player => addTickets(player, 1),
  },
  counter(player) {
    const n = countOf(player, 'plays:league', day.at(now())) + 1;
    return { kind: 'league', n, of: n + ticketsOf(player).left - 1 };
  },
  search: { binding: true },
  ended({ players, stadium, recording }) {
    const goals = recording.events.flatMap(({ t, msg }) => (t === 'kick' && msg.goal ? [msg.shooter] : []));
    const placesBefore = players.map(({ player }) => placeInGroup(player));
    for (const report of players) {
      const { player, side, earns, result } = report;
      if (result.result === 'void') continue;
      result.ticketsLeft = ticketsOf(player).left;
      count(player, 'plays:league');
      if (!earns) {
        result.noTrophies = whyNoProgress(report);
        continue;
      }
      result.trophies = medalsFor[result.result];
      grant(player, { trophies: result.trophies }, 'league');
      count(player, 'medals', result.trophies);
      count(player, `medals:${stadium}`, result.trophies);
      const goalDiff = goals.reduce((sum, scorer) => sum + (scorer === side ? 1 : -1), 0);
      count(player, `goalDiff:${stadium}`, goalDiff);
      addToGroup(report, result.trophies, goalDiff);
    }
    // The two may be in one group, where each one's medals move the other's place.
    for (const [index, { player, result }] of players.entries())
      if (result.trophies !== undefined)
        result.groupPlace = { before: placesBefore[index], after: placeInGroup(player) };
  },
};

const follow = ({ player }: { player: string }) =>
  followLeague(player, leagueStepOf(playerOf(player)), week.at(now()));

export const league: Family = {
  name: 'league',
  hears: { levelReached: follow, personChanged: follow },
  tables: [
    `CREATE TABLE league_tickets (
      player TEXT PRIMARY KEY REFERENCES players,
      tickets INTEGER NOT NULL CHECK (tickets >= 0),
      day INTEGER NOT NULL
    ) STRICT, WITHOUT ROWID`,
    groupTable,
  ],
  jobs: [afterEach(week, 'league', closeLeagueWeek)],
  starts: () => noneAhead('league_tickets', 'day', day.at(now()).startsAt),
  status: () => ({ config: { league: leaguePrizeTerms } }),
  calls: {
    'GET /league': ({ player }) => leagueViewOf(player, ticketsOf(player.id)),
    'GET /ladder': ({ player }) => ladderOf(player),
  },
  modes: [leagueMatch],
  me(player) {
    const { id, step, stadiumId: stadium, profile } = leagueOfPlayer(player);
    const { left: ticketsLeft, nextAt: nextTicketsAt } = ticketsOf(player.id);
    return {
      homeStadium: stadium,
      league: {
        id,
        step,
        name: fullLeagueName({ step }),
        stadium,
        statCap: profile.statCap,
        medals: medalsOf(player.id),
        ticketsLeft,
        nextTicketsAt,
      },
    };
  },
};
