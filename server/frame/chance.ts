// All random numbers of the game come from here, and tests give them a seed. Secrets are made elsewhere.
import { randomInt } from 'node:crypto';
import { type RandomSource, randomBelow, seededRandom } from '../../src/sim/random.ts';

const steps = 2 ** 47;

let seeded: RandomSource | null = null;

/** Nobody can work out the next spin of a wheel from the last ones. */
const next = () => seeded?.next() ?? randomInt(steps) / steps;

export const chance: RandomSource = { next, range: (from, to) => from + (to - from) * next() };

/** @public Tests draw the same lots on every run. */
export const seedChance = (seed: number | null) => {
  seeded = seed === null ? null : seededRandom(seed);
};

/** Both ends can come. */
export const wholeBetween = (from: number, to: number, source = chance) =>
  from + randomBelow(source, to - from + 1);

/** One of them, each as often as its weight says. */
export const draw = <Choice>(
  choices: readonly Choice[],
  weightOf: (choice: Choice) => number = () => 1,
  source = chance,
): Choice => {
  const possible = choices.filter(choice => weightOf(choice) > 0);
  if (possible.length === 0) throw new Error('There is nothing to draw from.');
  let left = source.next() * possible.reduce((sum, choice) => sum + weightOf(choice), 0);
  return possible.find(choice => (left -= weightOf(choice)) < 0) ?? possible.at(-1)!;
};

export const shuffled = <Item>(items: readonly Item[], source = chance) =>
  items
    .map(item => ({ item, place: source.next() }))
    .sort((a, b) => a.place - b.place)
    .map(({ item }) => item);
