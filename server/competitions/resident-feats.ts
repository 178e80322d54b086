// What residents are in the news for, besides boards and cups. It follows from the calendar, and their cards agree.
import { dayMs, hourMs, type Period, week, weekMs } from '../../src/rules/calendar.ts';
import { knockoutMinLevel } from '../../src/rules/competitions/knockout.ts';
import { stadiums } from '../../src/rules/match/stadiums.ts';
import type { NewsItem } from '../../src/rules/people/news.ts';
import { draw, shuffled } from '../frame/chance.ts';
import type { Family } from '../frame/family.ts';
import { matchesOfResident } from '../play/standing.ts';
import { refOf } from '../players/refs.ts';
import { allResidents, fixedChance, type Resident } from '../players/residents.ts';

const arena = stadiums.at(-1)!;
/** Shorter ones are no news. */
const leastStreak = 5;

const residentsFrom = (level: number) => allResidents().filter(one => one.level >= level);

/** Who has won the knockout that residents play among themselves each Thursday. */
export const residentKnockout = ({ key, startsAt }: Period) => ({
  who: draw(residentsFrom(knockoutMinLevel), undefined, fixedChance('knockout', key)).id,
  at: startsAt + 3 * dayMs + 20 * hourMs,
});

const knockoutStory = (period: Period): NewsItem => {
  // The draw is seeded with the week's key, so the story and the winner's trophy name the same
  // resident.
  const { who, at } = residentKnockout(period);
  const player = refOf(who);
  return {
    id: `knockout-${period.label}`,
    at,
    kind: 'knockout',
    textKey: 'news.knockoutChampion',
    params: { winner: player.name },
    player,
  };
};

/**
 * Takes the last stadium, just as arena does, so the streak belongs to the stadium whose minimum
 * level chose the candidates.
 */
const bestStreakOf = ({ number }: Resident) => matchesOfResident(number).inStadiums.at(-1)!.streak.best;

const streakStory = ({ key, label, startsAt }: Period): NewsItem | undefined => {
  const candidates = shuffled(residentsFrom(arena.minLevel), fixedChance('streak', key));
  // The first in the seeded order who reaches the limit, not the longest streak: with bests of 3,
  // 7 and 9 the second is taken. With nobody there the week has no such story.
  const winner = candidates.find(one => bestStreakOf(one) >= leastStreak);
  if (!winner) return undefined;
  const player = refOf(winner.id);
  return {
    id: `streak-${label}`,
    at: startsAt + dayMs + 18 * hourMs,
    kind: 'cup',
    textKey: 'news.game.topArenaStreak',
    params: { player: player.name, wins: bestStreakOf(winner) },
    player,
  };
};

export const residentFeats: Family = {
  name: 'residentFeats',
  // The week before is looked at too, as a window can reach back over the start of a week. The
  // start is left out and the end included, so windows that follow on never repeat a story. From
  // 42 to 92 hours into a week, only the knockout at 92 is told, not the streak at 42.
  stories: (from, to) =>
    [to - weekMs, to]
      .map(at => week.at(at))
      .flatMap(period => [knockoutStory(period), streakStory(period)])
      .filter(story => story !== undefined)
      .filter(({ at }) => at > from && at <= to),
};
