/*
 * Feeds readSeatAreas sound and broken files and compares the blocks it returns.
 */
import { expect, it } from 'vitest';
import { readSeatAreas } from './seats.ts';

const block = { from: [0, 1, 2], to: [3, 4, 5], rows: 10, perRow: 20, facingDeg: 90 };

// Counts of 0 and 1001 lie just outside the allowed 1 to 1000, and 90 differs from the fallback 0,
// so a lost direction shows.
it.each<[string, unknown, unknown]>([
  ['blocks', { areas: [block] }, [block]],
  ['the old name of the list', { seats: [block] }, [block]],
  ['a direction that is no number', { areas: [{ ...block, facingDeg: '90' }] }, [{ ...block, facingDeg: 0 }]],
  [
    'unsound blocks among sound ones',
    { areas: [null, { ...block, rows: 0 }, { ...block, perRow: 1001 }, { ...block, from: [0, 1] }, block] },
    [block],
  ],
  ['something else', { areas: 'many' }, []],
  ['nothing', null, []],
])('reads %s', (_, file, areas) => {
  expect(readSeatAreas(file)).toEqual(areas);
});
