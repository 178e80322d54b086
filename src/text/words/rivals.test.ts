import { expect, test } from 'vitest';
import { legend101 } from './rivals.ts';

test.each([
  ['Italy', 'an'],
  [' england', 'an'],
  ['Uganda', 'an'],
  ['Uruguay', 'a'],
  ['United', 'a'],
  ['USA', 'a'],
  ['Ukraine', 'a'],
  ['Uefield', 'a'],
  ['Brazil', 'a'],
])('a legend match asks for a %s shirt with the right article', (team, article) => {
  expect(legend101.wearToPlay(team)).toBe(`Wear ${article} ${team} shirt to play`);
});
