/*
 * Checks the key, start and end that four of the calendars give for a moment, including moments
 * beside a boundary, where a wrong rounding would pick the neighbouring period.
 */
import { expect, test } from 'vitest';
import { day, month, season, week } from './calendar.ts';

const calendars = { day, week, month, season };

// The last row lies a minute before `firstWeekStart`, so the division rounds down to -1 and the
// label is 11 - 1 = 10.
test.each([
  ['day', '2026-01-05T23:59:59.999Z', 'day:2026-01-05', '2026-01-05', '2026-01-06'],
  ['week', '2026-01-01T00:00Z', 'week:2026-W01', '2025-12-29', '2026-01-05'],
  ['week', '2027-01-03T23:59Z', 'week:2026-W53', '2026-12-28', '2027-01-04'],
  ['week', '2027-01-04T00:00Z', 'week:2027-W01', '2027-01-04', '2027-01-11'],
  ['month', '2028-02-29T12:00Z', 'month:2028-02', '2028-02-01', '2028-03-01'],
  ['month', '2026-12-31T12:00Z', 'month:2026-12', '2026-12-01', '2027-01-01'],
  ['season', '2026-10-26T00:00Z', 'season:11', '2026-10-26', '2026-11-23'],
  ['season', '2026-10-25T23:59Z', 'season:10', '2026-09-28', '2026-10-26'],
] as const)('the %s of %s is %s', (kind, moment, key, from, to) => {
  expect(calendars[kind].at(Date.parse(moment))).toMatchObject({
    key,
    startsAt: Date.parse(from),
    endsAt: Date.parse(to),
  });
});
