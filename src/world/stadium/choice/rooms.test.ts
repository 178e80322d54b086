/*
 * Checks which room a player ends up in, above all that a cup counts as running only while the
 * server's clock is before its end, whatever the list says.
 */
import { expect, test, vi } from 'vitest';
import { session } from '../../../net/session.ts';
import type { StadiumEntry } from '../../../rules/people/lobby.ts';
import { cupState, lobbyStadium } from './rooms.ts';

const listWith = (cup: StadiumEntry['cup']) =>
  [{ id: 'park' }, { id: 'pro' }, { id: 'cup', cup }] as StadiumEntry[];

test.each([
  ['the room that the player chose', 'pro', { running: false, until: 5000 }, 'pro'],
  ['the first room before they have chosen', undefined, { running: true, until: 5000 }, 'park'],
  ['the cup while it runs', 'cup', { running: true, until: 5000 }, 'cup'],
  ['the first room once the cup is over', 'cup', { running: false, until: 5000 }, 'park'],
  [
    'the first room although the list is older than the end of the cup',
    'cup',
    { running: true, until: 900 },
    'park',
  ],
])('a player plays in %s', (_, stadium, cup, room) => {
  // At 1000 a cup that lasts until 5000 still runs, but one listed as running until 900 is over,
  // so the player goes to park.
  vi.spyOn(session, 'serverNow').mockReturnValue(1000);
  expect(lobbyStadium({ stadium }, listWith(cup))).toBe(room);
});

test('nobody is sent into a cup that has ended since the list came', () => {
  const now = vi.spyOn(session, 'serverNow').mockReturnValue(4000);
  const [, , cup] = listWith({ running: true, until: 5000 });
  expect(cupState(cup, undefined)?.running).toBe(true);
  // The end itself no longer belongs to the cup: 5000 is not less than 5000.
  now.mockReturnValue(5000);
  expect(cupState(cup, undefined)?.running).toBe(false);
});
