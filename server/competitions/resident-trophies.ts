// What residents have won. Nobody writes it down: it follows from the same tables as the news and the Hall of Fame.
import { day, type Period, season, week, weekMs } from '../../src/rules/calendar.ts';
import { type BoardId, trophyPlace } from '../../src/rules/competitions/boards.ts';
import type { Trophy } from '../../src/rules/progress/trophies.ts';
import { now } from '../frame/clock.ts';
import { onceASecond, residentsOfTeam } from '../players/residents.ts';
import { trophiesOf } from '../rewards/trophies.ts';
import { residentTeams } from '../teams/roster.ts';
import { type Board, leadersOf, topArena, winCoin } from './boards/rankings.ts';
import { cupOf, cupStandings } from './cup-standings.ts';
import { residentKnockout } from './feats.ts';
import { trophyPlaces } from './prizes.ts';

type Won = { who: string; trophy: Trophy };

/** As far back as the past seasons are shown. */
const shownWeeks = 16;
const weeksOfSeason = 4;

const award = (best: { who: string }[], trophy: Omit<Trophy, 'place'>): Won[] =>
  best.map(({ who }, index) => ({ who, trophy: { ...trophy, place: index + 1 } }));

/** What a competition has brought. After its end that is worked out only once, as many players may be in it. */
const afterEnd = (what: string, period: Period, work: () => Won[]) =>
  now() < period.endsAt ? [] : onceASecond(`trophies ${what}`, period, work);

const wonOnBoard = (board: Board, id: BoardId, kind: Trophy['kind'], period: Period) =>
  afterEnd(id, period, () => {
    const best = leadersOf(board, period, trophyPlaces);
    const winners = best.filter((_, index) => trophyPlace(id, 'all', index + 1));
    return award(winners, { kind, at: period.endsAt, period: period.key });
  });

const wonInCup = (period: Period) => {
  const { name: cup, endsAt: at } = cupOf(period);
  return afterEnd('cup', { ...period, endsAt: at }, () =>
    award(cupStandings(period).slice(0, trophyPlaces), { kind: 'goalrush', cup, at, period: period.key }),
  );
};

const wonInKnockout = (period: Period) => {
  const { who, at } = residentKnockout(period);
  return now() < at ? [] : award([{ who }], { kind: 'knockout', at, period: day.at(at).key });
};

const wonInWeek = (period: Period) => [
  ...wonOnBoard(topArena, 'toparena_week', 'arena', period),
  ...wonOnBoard(winCoin, 'wincoin_week', 'wincoin', period),
  ...wonInCup(period),
  ...wonInKnockout(period),
];

const wonInSeason = (period: Period) => wonOnBoard(topArena, 'toparena_season', 'season', period);

/** What stands in a team's cabinet, each of its players has won. */
const wonByTeams = () =>
  residentTeams().flatMap(({ id, name, residents }) =>
    trophiesOf(id).flatMap(trophy =>
      residentsOfTeam(residents!).map((one): Won => ({ who: one.id, trophy: { ...trophy, with: name } })),
    ),
  );

const allWon = () => {
  const weeks = Array.from({ length: shownWeeks }, (_, weeksAgo) => week.at(now() - weeksAgo * weekMs));
  const seasons = weeks
    .filter((_, weeksAgo) => weeksAgo % weeksOfSeason === 0)
    .map(({ startsAt }) => season.at(startsAt));
  const won = [...seasons.flatMap(wonInSeason), ...weeks.flatMap(wonInWeek), ...wonByTeams()];
  return Map.groupBy(
    won.sort((a, b) => b.trophy.at - a.trophy.at),
    ({ who }) => who,
  );
};

/** Newest first. The boards ask for many residents at once. */
export const trophiesOfResident = (id: string): Trophy[] =>
  (onceASecond('allTrophies', week.at(now()), allWon).get(id) ?? []).map(({ trophy }) => trophy);
