// The made-up players of a server. All about them follows from one secret seed; nothing else is stored.
import { createHash } from 'node:crypto';
import type { Period } from '../../src/rules/calendar.ts';
import { type Body, residentId } from '../../src/rules/people.ts';
import { type RandomSource, randomBelow, seededRandom } from '../../src/sim/random.ts';
import { chance, draw, shuffled, wholeBetween } from '../frame/chance.ts';
import { now } from '../frame/clock.ts';
import { sql } from '../frame/database.ts';
import type { Family } from '../frame/family.ts';
import { residentNames } from './resident-names.ts';

export const residentCount = 400;
export const residentTeamCount = 24;
const highestLevel = 60;

/** A robot's level lies at most so far below that of the player who meets him. */
const levelsBelow = 3;

export type Resident = {
  /** From 1: the `robotId` of seats and lobbies. */
  number: number;
  id: string;
  name: string;
  nation: string;
  body: Body;
  level: number;
  /** Which of the residents' teams, from 0. */
  team: number | null;
};

let seed = '';
let town: Resident[] = [];

/** Luck that is the same whenever it is asked for with the same words, and that no player can work out. */
export const fixedChance = (...about: (string | number)[]): RandomSource =>
  seededRandom(
    createHash('sha256')
      .update([seed, ...about].join(' '))
      .digest()
      .readUInt32LE(),
  );

const settle = (): Resident[] => {
  const luck = fixedChance('residents');
  const names = shuffled(
    residentNames(limit => randomBelow(luck, limit)),
    luck,
  );
  const places = Array.from({ length: residentCount }, (_, place) => place);
  const levels = shuffled(places, luck).map(place => 1 + Math.floor((place * highestLevel) / residentCount));
  const teams = places
    .slice(0, residentTeamCount)
    .flatMap(team => Array<number>(wholeBetween(6, 10, luck)).fill(team));
  return shuffled(places, luck).map((teamPlace, index) => ({
    number: index + 1,
    id: residentId(index + 1),
    ...names[index],
    level: levels[index],
    team: teams[teamPlace] ?? null,
  }));
};

export const allResidents = (): readonly Resident[] => town;

export const resident = (number: number): Resident | null => town[number - 1] ?? null;

/** Those whom a player of this level meets. */
export const residentsNear = (level: number) => {
  const highest = Math.min(level, highestLevel);
  return town.filter(one => one.level <= highest && one.level >= highest - levelsBelow);
};

export const drawResidentNear = (level: number) => draw(residentsNear(level));

const mostSpurts = 24;

/**
 * What a resident has scored by now, of the `total` with which he ends the period. It starts at 0 and only grows, in
 * spurts at moments of his own.
 */
export const scoredSoFar = (number: number, what: string, period: Period, total: number, at = now()) => {
  const luck = fixedChance('scores', number, what, period.key);
  const passed = (at - period.startsAt) / (period.endsAt - period.startsAt);
  const spurts = Array.from({ length: mostSpurts }, () => luck.next()).filter(moment => moment < passed);
  return Math.round((total * spurts.length) / mostSpurts);
};

export const residents: Family = {
  name: 'residents',
  tables: [
    'CREATE TABLE resident_seed (seed TEXT NOT NULL) STRICT',
    () =>
      sql.run(
        'INSERT INTO resident_seed (seed) VALUES (?)',
        [chance.next(), chance.next(), chance.next()].join(),
      ),
  ],
  starts() {
    seed = sql.one<{ seed: string }>('SELECT seed FROM resident_seed')!.seed;
    town = settle();
  },
};
