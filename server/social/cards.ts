import { leagueName, leagueOf } from '../../src/rules/competitions/leagues.ts';
import { itemStats } from '../../src/rules/items/stats.ts';
import { isStadiumId, stadiums } from '../../src/rules/match/stadiums.ts';
import type { Profile } from '../../src/rules/people/cards.ts';
import {
  isResident,
  type Person,
  residentId,
  residentNumber,
  type Stats,
} from '../../src/rules/people/people.ts';
import { progressOf } from '../../src/rules/progress/levels.ts';
import { cupsWonOf } from '../../src/rules/progress/trophies.ts';
import { trophiesOfResident } from '../competitions/resident-trophies.ts';
import type { Family } from '../frame/family.ts';
import { refusalIn, refuse } from '../frame/refusals.ts';
import { withProfileShares } from '../frame/shares.ts';
import { findPerson } from '../locker/person.ts';
import { leagueFloorOf, leagueStepOfPerson, statsOfPlayer } from '../locker/stats.ts';
import { wornListOf } from '../locker/worn.ts';
import { challengeTerms, checkChallenge } from '../play/challenges.ts';
import { recordOf } from '../play/records.ts';
import { fansOf, matchesOfResident, pastOfResident, streakOf, winRateOf } from '../play/standing.ts';
import { countOf } from '../players/counts.ts';
import { balanceOf } from '../players/ledger.ts';
import { trophiesOf } from '../rewards/trophies.ts';
import { medalsOf, membershipOf } from '../teams/roster.ts';
import { relationOf, shownPresenceOf } from './friends.ts';

const recordOfResident = (id: string) => {
  const number = residentNumber(id)!;
  const { xp, matches, wins } = pastOfResident(number);
  const { recent, inStadiums } = matchesOfResident(number);
  return {
    progress: progressOf(xp),
    stats: { matches, wins, losses: matches - wins, draws: 0, winRate: winRateOf(id)! },
    recent,
    streaks: Object.fromEntries(inStadiums.map(({ id: room, streak }) => [room, streak])),
  };
};

const pastOfPlayer = (id: string, viewer: string) => {
  const { recent, last: _, ...sums } = recordOf(id);
  const matches = sums.wins + sums.losses + sums.draws;
  const streaks = stadiums.map(({ id: room }) => [
    room,
    { now: streakOf(id, room), best: countOf(id, `streak:${room}`) },
  ]);
  const fans = fansOf(id);
  return {
    progress: progressOf(balanceOf(id, 'xp')),
    stats: { ...sums, matches, winRate: winRateOf(id) ?? 0, totalCoinsWon: countOf(id, 'goldWon') },
    recent,
    streaks: Object.fromEntries(streaks),
    fans: { now: fans, best: Math.max(fans, countOf(id, 'mostFans')) },
    presence: shownPresenceOf(id),
    ...(id !== viewer && { relation: relationOf(viewer, id) }),
  };
};

const profileOf = (person: Person, viewer: string): Profile => {
  const { id, name, nation, level, look, totalStats } = person;
  const worn = wornListOf(person);
  const sumOf = (stat: keyof Stats) => worn.reduce((sum, { stats }) => sum + (stats?.[stat] ?? 0), 0);
  // A player's skin adds something too where no gear is under it.
  const gear = isResident(id)
    ? itemStats(sumOf('attack'), sumOf('curve'), sumOf('defence'))
    : statsOfPlayer(person).gear;
  const step = leagueStepOfPerson(person);
  const league = leagueOf({ step });
  const list = isResident(id) ? trophiesOfResident(id) : trophiesOf(id);
  const [first, second, third] = [1, 2, 3].map(place => list.filter(trophy => trophy.place === place).length);
  const member = membershipOf(id);
  return withProfileShares(id, {
    name,
    nation,
    level,
    look,
    worn,
    skills: { total: totalStats, gear },
    league: {
      step,
      stadium: league.stadiumId,
      name: leagueName(league),
      statCap: league.profile.statCap,
      minLeague: leagueFloorOf(person),
      medals: medalsOf(id),
    },
    podium: { first, second, third },
    trophies: { list },
    cupsWon: cupsWonOf(list),
    team: member && { id: member.team.id, name: member.team.name, role: member.role },
    teamRole: member?.role,
    ...(id !== viewer && { headToHead: recordOf(viewer, id) }),
    ...(isResident(id) ? recordOfResident(id) : pastOfPlayer(id, viewer)),
  });
};

export const cards: Family = {
  name: 'cards',
  calls: {
    'GET /profile/:id': ({ player, params }) =>
      profileOf(findPerson(params.id) ?? refuse('notFound'), player.id),

    'GET /lobby/card/:who': ({ player, params: { who }, query }) => {
      const robot = /^robot-(\d+)$/.exec(who);
      const person = findPerson(robot ? residentId(Number(robot[1])) : who) ?? refuse('notFound');
      const stadium = isStadiumId(query.stadium) ? query.stadium : refuse('unknownStadium');
      const { fee, prize } = challengeTerms(player.id, person.id, stadium);
      const {
        name,
        nation,
        level,
        look,
        league,
        stats,
        worn,
        skills,
        recent,
        fans,
        streaks,
        team,
        passBadges,
      } = profileOf(person, player.id);
      const standing = { league: league.step, medals: league.medals };
      return {
        stats,
        worn,
        skills,
        recent,
        fans,
        streaks,
        team,
        passBadges,
        look,
        ...standing,
        person: { name, nation, level, look, ...standing },
        challenge: {
          stadium,
          fee,
          prize,
          refusal: refusalIn(() => checkChallenge(player.id, person.id, stadium)),
        },
      };
    },
  },
};
