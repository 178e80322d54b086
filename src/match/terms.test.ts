import { expect, it } from 'vitest';
import type { MatchMode } from '../rules/match/seats.ts';
import { costOfLeaving, leavingLoses } from './terms.ts';

it.each<[string, MatchMode, string, boolean, boolean, string | undefined]>([
  ['before the first kick', 'normal', 'park', false, false, 'your fee comes back'],
  ['after it', 'normal', 'park', true, true, 'Leaving counts as a loss'],
  ['before it in the Top Arena', 'normal', 'top', false, true, 'leaving now is a loss'],
  ['before it in a knockout', 'knockout', 'knockout', false, true, 'Leaving counts as a loss'],
  ['after it against the Coach', 'coach', 'park', true, true, 'is not counted'],
  ['after it for fun', 'fun', 'park', true, true, undefined],
])('%s the question names what leaving costs', (_, mode, stadium, begun, loses, words) => {
  const match = { mode, stadium, begun };
  expect(leavingLoses(match)).toBe(loses);
  expect(costOfLeaving(match)).toEqual(words && expect.stringContaining(words));
});
