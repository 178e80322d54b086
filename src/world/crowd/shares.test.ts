/*
 * Checks the rules for the size of a crowd: the share by level, the level that counts in and out
 * of a match, and the arena that ignores levels.
 */
import { expect, it } from 'vitest';
import { crowdLevelFrom, crowdShareFor, type MatchLevels, shareForLevel } from './shares.ts';

// Level 10 gives 0.05 + 0.95 × 9 / 29, about 0.345.
it.each([
  [Number.NaN, 0.05],
  [1, 0.05],
  [10, 0.345],
  [15.5, 0.525],
  [30, 1],
])('a player of level %s fills %s of the stands', (level, share) => {
  expect(shareForLevel(level)).toBeCloseTo(share, 3);
});

it.each<[number | undefined, MatchLevels | null, number]>([
  [undefined, null, 1],
  [7, null, 7],
  [40, [5, 25], 25],
  [7, [Number.NaN, 3], 3],
])('at level %s, with match levels %s, people come for level %s', (mine, match, level) => {
  expect(crowdLevelFrom(mine, match)).toBe(level);
});

it('always fills the top arena', () => {
  expect(crowdShareFor('top', 1)).toBe(1);
  expect(crowdShareFor('park', 1)).toBe(0.05);
});
