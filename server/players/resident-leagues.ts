// The residents' week in the leagues. League tables, teams and cards all show the same medals of one.
import type { Period } from '../../src/rules/calendar.ts';
import { LEAGUES } from '../../src/rules/competitions/leagues.ts';
import { residentNumber } from '../../src/rules/people/people.ts';
import { shuffled } from '../frame/chance.ts';
import { allResidents, fixedChance, onceASecond, type Resident, scoredSoFar } from './residents.ts';

type Medals = { who: string; value: number };

/** A resident's level decides the stadium, and their number decides in which of its leagues they play. */
export const leagueStepOfResident = ({ id, level }: Pick<Resident, 'id' | 'level'>) => {
  const leagues = LEAGUES.filter(
    ({ minLevel, maxLevel }) => level >= minLevel && level <= (maxLevel ?? level),
  );
  return leagues[residentNumber(id)! % leagues.length].step;
};

/** How many of the Top Arena's residents stand on its board. The others are in the groups of its league. */
const arenaSize = 60;
const arenaStep = LEAGUES.length;

/** About how many medals the first of the Top Arena has at the end of a week. Those behind have fewer by their place. */
const bestInArena = 300;
/** The same for a league. */
const bestOf = (step: number) => 120 + 10 * step;

const leaguesAt = (period: Period) => {
  const weekOf = (name: string | number, people: readonly Resident[], best: number) => {
    const luck = fixedChance('league', name, period.key);
    return people.map(({ id, number }, place): Medals => {
      const share = ((people.length - place) / people.length) ** 1.5;
      const total = Math.round(best * share * luck.range(0.85, 1.15));
      return { who: id, value: scoredSoFar(number, 'league', period, total) };
    });
  };
  const byStep = new Map(
    [...Map.groupBy(allResidents(), leagueStepOfResident)].map(([step, people]) => [
      step,
      shuffled(people, fixedChance('leagueOrder', step, period.key)),
    ]),
  );
  const arena = weekOf('arena', byStep.get(arenaStep)?.splice(0, arenaSize) ?? [], bestInArena);
  const leagues = new Map([...byStep].map(([step, people]) => [step, weekOf(step, people, bestOf(step))]));
  const medals = new Map([arena, ...leagues.values()].flat().map(({ who, value }) => [who, value]));
  return { arena, leagues, medals };
};

const leaguesIn = (period: Period) => onceASecond('leagues', period, () => leaguesAt(period));

export const medalsOfResident = (id: string, period: Period) => leaguesIn(period).medals.get(id) ?? 0;

/**
 * The residents in one group of a league, the strongest first. They are picked evenly from the whole league, so that
 * every group is equally hard.
 */
export const residentsInGroup = (step: number, group: number, size: number, period: Period): Medals[] => {
  const people = leaguesIn(period).leagues.get(step) ?? [];
  const first = fixedChance('group', step, group, period.key).next();
  const length = Math.min(size, people.length); // A small league has fewer, and nobody stands in a group twice.
  return Array.from({ length }, (_, place) => people[Math.floor(((place + first) * people.length) / length)]);
};

export const residentsInArena = (period: Period): readonly Medals[] => leaguesIn(period).arena;
