// The residents who fill a board, so that none is ever empty.
import type { Period } from '../../src/rules/calendar.ts';
import { shuffled } from '../frame/chance.ts';
import { now } from '../frame/clock.ts';
import { allResidents, fixedChance, onceASecond, scoredSoFar } from '../players/residents.ts';

export type Score = { who: string; value: number };

type Field = {
  /** Part of the random seed, so that each board has other scores. */
  name: string;
  size: number;
  /** About what the best of them has when the period ends. The others follow on a curve. */
  best: number;
  minLevel: number;
};

/** The strongest first. */
export const rivalsOf = (field: Field, period: Period): readonly Score[] =>
  onceASecond(`rivals ${field.name}`, period, () => scoresOf(field, period));

const scoresOf = ({ name, size, best, minLevel }: Field, period: Period): Score[] => {
  const luck = fixedChance('rivals', name, period.key);
  const fit = allResidents().filter(({ level }) => level >= minLevel);
  return shuffled(fit, luck)
    .slice(0, size)
    .map(({ id, number }, place) => {
      const total = Math.round(best * ((size - place) / size) ** 1.5 * luck.range(0.85, 1.15));
      return { who: id, value: now() >= period.endsAt ? total : scoredSoFar(number, name, period, total) };
    });
};

/** Of two with the same, the one that was given first. */
export const bestFirst = <Entry extends Score>(scores: Entry[]) =>
  scores.toSorted((a, b) => b.value - a.value);
