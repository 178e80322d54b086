// What residents have won. Nobody writes it down: it follows from the same tables as the news and the Hall of Fame.
import { type Period, season, week, weekMs } from '../../src/rules/calendar.ts';
import { type BoardId, trophyPlace } from '../../src/rules/competitions/boards.ts';
import type { Trophy } from '../../src/rules/progress/trophies.ts';
import { now } from '../frame/clock.ts';
import { onceASecond } from '../players/residents.ts';
import { trophiesOf } from '../rewards/trophies.ts';
import { membershipOf } from '../teams/roster.ts';
import { type Board, leadersOf, topArena, winCoin } from './boards/rankings.ts';
import { cupOf, cupStandings } from './cup-standings.ts';
import { trophyPlaces } from './prizes.ts';

type Won = { who: string; trophy: Trophy };

/** As far back as the past seasons are shown. */
const shownWeeks = 16;
const weeksOfSeason = 4;

const award = (best: { who: string }[], trophy: Omit<Trophy, 'place'>): Won[] =>
  best.map(({ who }, index) => ({ who, trophy: { ...trophy, place: index + 1 } }));

const wonOnBoard = (board: Board, id: BoardId, kind: Trophy['kind'], period: Period) => {
  const { key, endsAt: at } = period;
  if (now() < at) return [];
  const best = leadersOf(board, period, trophyPlaces);
  const winners = best.filter((_, index) => trophyPlace(id, 'all', index + 1));
  return award(winners, { kind, at, period: key });
};

const wonInCup = (period: Period) => {
  const { name: cup, endsAt: at } = cupOf(period);
  if (now() < at) return [];
  return award(cupStandings(period).slice(0, trophyPlaces), {
    kind: 'goalrush',
    cup,
    at,
    period: period.key,
  });
};

const wonInWeek = (period: Period) => [
  ...wonOnBoard(topArena, 'toparena_week', 'arena', period),
  ...wonOnBoard(winCoin, 'wincoin_week', 'wincoin', period),
  ...wonInCup(period),
];

const wonInSeason = (period: Period) => wonOnBoard(topArena, 'toparena_season', 'season', period);

/** What stands in a team's cabinet, each of its players has won. Residents never change teams. */
const wonWithTeam = (id: string): Trophy[] => {
  const team = membershipOf(id)?.team;
  return team ? trophiesOf(team.id).map(trophy => ({ ...trophy, with: team.name })) : [];
};

/** Newest first. */
export const trophiesOfResident = (id: string): Trophy[] => {
  const weeks = Array.from({ length: shownWeeks }, (_, weeksAgo) => week.at(now() - weeksAgo * weekMs));
  const seasons = weeks
    .filter((_, weeksAgo) => weeksAgo % weeksOfSeason === 0)
    .map(({ startsAt }) => season.at(startsAt));
  return [
    ...seasons.flatMap(period => onceASecond('trophies', period, () => wonInSeason(period))),
    ...weeks.flatMap(period => onceASecond('trophies', period, () => wonInWeek(period))),
  ]
    .flatMap(({ who, trophy }) => (who === id ? [trophy] : []))
    .concat(wonWithTeam(id))
    .sort((a, b) => b.at - a.at);
};
