/*
 * Checks that the level ranges in `stadiums` neither overlap nor leave a gap from 1 to 60.
 */
import { expect, test } from 'vitest';
import { isHome, stadiums } from './stadiums.ts';

test('every level has one home stadium', () => {
  const levels = Array.from({ length: 60 }, (_, index) => index + 1);
  const homes = levels.map(level => stadiums.filter(stadium => isHome(stadium, level)).length);
  expect(homes).toEqual(levels.map(() => 1));
});
