// What players are in the news for, besides boards and cups. What residents do follows from the calendar, and their cards
// agree.
import { dayMs, hourMs, type Period, week, weekMs } from '../../src/rules/calendar.ts';
import { knockoutMinLevel } from '../../src/rules/competitions/knockout.ts';
import { stadiums } from '../../src/rules/match/stadiums.ts';
import type { NewsItem, Story } from '../../src/rules/people/news.ts';
import { draw, shuffled } from '../frame/chance.ts';
import type { Family } from '../frame/family.ts';
import { happened } from '../frame/happenings.ts';
import { matchesOfResident } from '../play/standing.ts';
import { refOf } from '../players/refs.ts';
import { allResidents, fixedChance, type Resident } from '../players/residents.ts';

/**
 * Makes news of residents' wins and of long winning streaks. The stories function works out two
 * items for a week, a knockout winner and a resident's streak, from the week's own key and start,
 * and keeps those that fall in the window asked for. Streaks from matches that end are announced
 * at once through the matchEnded listener. Both kinds of streak share one wording and one stadium,
 * the last in the list.
 */
const arena = stadiums.at(-1)!;
/** Every fifth win in a row is news; shorter streaks are none. */
const streakStep = 5;

const streakStory = (who: string, wins: number): Story => {
  const player = refOf(who);
  const params = { player: player.name, wins };
  return { kind: 'cup', textKey: 'news.game.topArenaStreak', params, player };
};

const residentsFrom = (level: number) => allResidents().filter(one => one.level >= level);

/** Who has won the knockout that residents play among themselves each Thursday. */
export const residentKnockout = ({ key, startsAt }: Period) => ({
  who: draw(residentsFrom(knockoutMinLevel), undefined, fixedChance('knockout', key)).id,
  at: startsAt + 3 * dayMs + 20 * hourMs,
});

const knockoutStory = (period: Period): NewsItem => {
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

const bestStreakOf = ({ number }: Resident) => matchesOfResident(number).inStadiums.at(-1)!.streak.best;

/**
 * Takes the first resident in the week's shuffled order whose best streak is at least five. If
 * nobody has one the result is undefined, which stories filters out.
 */
const residentStreak = ({ key, label, startsAt }: Period): NewsItem | undefined => {
  const candidates = shuffled(residentsFrom(arena.minLevel), fixedChance('streak', key));
  const winner = candidates.find(one => bestStreakOf(one) >= streakStep);
  return (
    winner && {
      ...streakStory(winner.id, bestStreakOf(winner)),
      id: `streak-${label}`,
      at: startsAt + dayMs + 18 * hourMs,
    }
  );
};

export const feats: Family = {
  name: 'feats',
  // The weeks of both ends cover a window of up to a week. It excludes its start and includes its
  // end, so adjoining windows don't share a story.
  stories: (from, to) =>
    [to - weekMs, to]
      .map(at => week.at(at))
      .flatMap(period => [knockoutStory(period), residentStreak(period)])
      .filter(story => story !== undefined)
      .filter(({ at }) => at > from && at <= to),
  hears: {
    matchEnded({ players }) {
      for (const { player, result } of players) {
        const { streak } = result;
        // The streak must have grown: a loss that takes 5 to 0 would pass the remainder test too,
        // while 4 to 5 is news.
        if (streak?.stadium === arena.id && streak.after > streak.before && streak.after % streakStep === 0)
          happened('newsworthy', streakStory(player, streak.after));
      }
    },
  },
};
