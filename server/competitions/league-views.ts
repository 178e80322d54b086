import { week } from '../../src/rules/calendar.ts';
import type { Ladder, LeagueView } from '../../src/rules/competitions/boards.ts';
import { fullLeagueName, LEAGUES, leagueOf } from '../../src/rules/competitions/leagues.ts';
import { statTotal } from '../../src/rules/items/stats.ts';
import { now } from '../frame/clock.ts';
import { personOf } from '../locker/person.ts';
import { leagueStepOf } from '../locker/stats.ts';
import { opponentsSince } from '../play/history.ts';
import type { Player } from '../players/players.ts';
import { refOf } from '../players/refs.ts';
import { allResidents } from '../players/residents.ts';
import { heldCupOf } from './held-cups.ts';
import { groupOf, isPrizeReady, standingsOf, zoneAt } from './league-groups.ts';
import { prizeAt } from './prizes.ts';

export const leagueViewOf = (player: Player, tickets: LeagueView['tickets']): LeagueView => {
  const period = week.at(now());
  const group = groupOf(player.id, leagueStepOf(player), period);
  const league = leagueOf(group);
  const standings = standingsOf(period, group, player.id);
  const mine = standings.find(({ who }) => who === player.id)!;
  const { stats, totalStats } = personOf(player.id);
  return {
    league: {
      id: league.id,
      name: fullLeagueName(league),
      step: league.step,
      stadium: league.stadiumId,
      statCap: league.profile.statCap,
    },
    endsAt: period.endsAt,
    tickets,
    me: {
      place: standings.indexOf(mine) + 1,
      points: mine.value,
      matches: mine.matches,
      opponents: opponentsSince(player.id, 'league', period.startsAt),
      prizeReady: isPrizeReady(mine),
    },
    strength: { mine: statTotal(totalStats), counted: statTotal(stats) },
    group: {
      rows: standings.map(({ who, value, goalDiff }, index) => ({
        place: index + 1,
        me: who === player.id,
        zone: zoneAt(group.step, index + 1),
        player: refOf(who),
        points: value,
        goalDiff,
        heldCup: heldCupOf(who),
        prizeParts: prizeAt(league.prizes, index + 1),
      })),
    },
  };
};

export const ladderOf = (player: Player): Ladder => {
  const mine = leagueStepOf(player);
  return {
    stadiums: [...Map.groupBy(LEAGUES, ({ stadiumId }) => stadiumId)].map(([id, leagues]) => {
      const [{ minLevel, maxLevel }] = leagues;
      const residents = allResidents().filter(
        ({ level }) => level >= minLevel && level <= (maxLevel ?? level),
      );
      return {
        id,
        minLevel,
        maxLevel,
        leagues: leagues.map(league => ({
          id: league.id,
          name: fullLeagueName(league),
          step: league.step,
          mine: league.step === mine,
          open: player.level >= minLevel,
          players: Math.round(residents.length / leagues.length) + Number(league.step === mine),
          opensAt: 0,
          ticketsPerDay: league.ticketsPerDay,
          statCap: league.profile.statCap,
        })),
      };
    }),
  };
};
