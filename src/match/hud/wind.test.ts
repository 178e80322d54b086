/*
 * Feeds `windInfo` winds of every accepted shape except undefined, and expects null for those that
 * are too faint or not finite.
 */
import { expect, test } from 'vitest';
import { type Wind, windInfo } from './wind.ts';

test.each([
  { wind: -1, seen: { angleDeg: 270, dir: 'left', level: 1, intensity: 'low' } },
  { wind: 6.5, seen: { angleDeg: 90, dir: 'right', level: 10, intensity: 'high' } },
  { wind: { windAccel: 3, windAccelZ: 0 }, seen: { angleDeg: 90, level: 3, intensity: 'low' } },
  { wind: { windAccel: 0, windAccelZ: -2.2 }, seen: { angleDeg: 0, dir: 'up', level: 5 } },
  { wind: { windLevel: 12, windAngleDeg: -45 }, seen: { angleDeg: 315, dir: 'up-left', level: 10 } },
  { wind: { windAccel: 0.01, windAccelZ: 0.02 }, seen: null },
  { wind: { windAccel: Number.NaN }, seen: null },
  { wind: 0.01, seen: null },
  { wind: Number.POSITIVE_INFINITY, seen: null },
  { wind: null, seen: null },
] as { wind: Wind; seen: object | null }[])('wind $wind', ({ wind, seen }) => {
  // `toMatchObject` compares just the fields that a row lists, so a row may leave out `dir` or
  // `intensity`.
  if (seen) expect(windInfo(wind)).toMatchObject(seen);
  else expect(windInfo(wind)).toBeNull();
});
