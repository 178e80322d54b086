/*
 * Plays shootouts through functions that return a new state for each kick, and checks the winner,
 * the end and the round. Many cases write a match as a text of kicks, which `play` folds into one
 * state, by default with five kicks each and at most forty in all.
 */
import { expect, it } from 'vitest';
import {
  newShootout,
  recordKick,
  recordKickWithPoints,
  roundNumber,
  type ShootoutConfig,
  sideMarks,
  sidePoints,
  sideToKick,
} from './shootout.ts';

/** Plays kicks from a text: g = goal, m = miss. The home side begins. */
const play = (kicks: string, settings: Partial<ShootoutConfig> = {}) =>
  [...kicks].reduce((match, kick) => recordKick(match, kick === 'g'), newShootout(settings));

// Kicks alternate, so after 'gmgmg' the away side has 0 with three kicks left, and 0 + 3 still
// equals home's 3. One more miss leaves 0 + 2 < 3, and home wins early.
it.each([
  ['nothing yet', '', false, null, 1],
  ['three up, the other side could still draw level', 'gmgmg', false, null, 3],
  ['three up and out of reach', 'gmgmgm', true, 'home', 3],
  ['decided by a kick of the first side', 'gggmgmg', true, 'home', 4],
  ['the second side out of reach', 'mgmgmg', true, 'away', 3],
  ['level after ten', 'ggggggmmmm', false, null, 6],
  ['sudden death: the first side scores', 'ggggggmmmmg', false, null, 6],
  ['sudden death: the second side answers', 'ggggggmmmmgg', false, null, 7],
  ['sudden death: the second side misses', 'ggggggmmmmgm', true, 'home', 6],
  ['a draw after forty', 'gg'.repeat(20), true, null, 20],
])('%s', (_, kicks, over, winner, round) => {
  const match = play(kicks);
  expect([match.over, match.winner, roundNumber(match)]).toEqual([over, winner, round]);
  if (over) expect(() => recordKick(match, true)).toThrow('the match is over');
});

it('takes turns, keeps the score and never changes a state', () => {
  const start = newShootout({}, 'away');
  const one = recordKickWithPoints(start, true, 2);
  const two = recordKick(one, false);
  expect([start, one, two].map(sideToKick)).toEqual(['away', 'home', 'away']);
  expect([sidePoints(two, 'away'), sideMarks(two, 'away'), sideMarks(two, 'home')]).toEqual([
    2,
    [true],
    [false],
  ]);
  expect(start.kicks).toEqual([]);
});

// The away side has two kicks left, worth up to 2 * 3 = 6 points, which is more than home's 3.
it('lets points that a kick could still earn keep a match open', () => {
  expect(play('gmgmgm', { maxPointsPerKick: 3 }).over).toBe(false);
});

// NaN fails every comparison, so it is refused like 0. Nine kicks in all are fewer than the 2 * 5
// of regulation.
it.each([
  [{ kicksEach: 0 }],
  [{ kicksEach: Number.NaN }],
  [{ kicksEach: 5, maxKicks: 9 }],
  [{ maxPointsPerKick: 0.5 }],
  [{ maxPointsPerKick: Number.POSITIVE_INFINITY }],
])('refuses %o', settings => {
  expect(() => newShootout(settings)).toThrow('bad match config');
});
