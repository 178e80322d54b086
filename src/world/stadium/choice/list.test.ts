/*
 * Checks how a room's look is derived from its entry, and how the list is loaded and patched. The
 * second test goes through one shared list from start to end, so its steps depend on their order.
 */
import { expect, test } from 'vitest';
import type { StadiumEntry } from '../../../rules/people/lobby.ts';
import type { MeRecord } from '../../../rules/people/me.ts';
import { stadiumForHome } from '../looks.ts';
import { homeStadiumPack, loadedStadiumList, mergeStadiumPatch, refreshStadiumsFor } from './list.ts';

const room = (id: string, more: Partial<StadiumEntry>) => ({ id, name: id, ...more }) as StadiumEntry;

// Without an entry the look follows from the id. Seats count only for the classic model, and an
// unknown model loses its pack too.
test.each([
  ['park', null, 'christmas', null, 'stadium.christmas'],
  ['model:moon', null, 'moon', null, 'stadium.moon'],
  ['nowhere', null, 'classic', null, 'stadium.classic'],
  ['pro', room('pro', { model: 'classic', seats: '#f08a24' }), 'classic', '#f08a24', 'stadium.classic'],
  ['pro', room('pro', { model: 'moon', seats: '#f08a24', pack: 'week.7' }), 'moon', null, 'week.7'],
  ['pro', room('pro', { model: '../secret', pack: 'week.7' }), 'classic', null, 'stadium.classic'],
])('%s looks as the server says, or as it always did: %o', (id, entry, model, seats, pack) => {
  expect(stadiumForHome(id, entry && [entry])).toEqual({ model, seats, pack });
});

test('each player has a list of their own, asked for once and kept up to date by the server', async () => {
  const asked: ((stadiums: StadiumEntry[]) => void)[] = [];
  const call = () => new Promise(resolve => asked.push(stadiums => resolve({ stadiums })));
  const listFor = (id: string) => {
    const session = { me: { id } as MeRecord, state: 'ready' as const };
    return refreshStadiumsFor({ session, api: { call } as never });
  };

  const first = listFor('ana');
  const second = listFor('ben');
  // Joins the request that is already under way for the same player.
  void listFor('ben');
  expect(asked).toHaveLength(2);
  const bens = [room('park', { home: true, model: 'night', pack: 'stadium.night', theme: { until: 5 } })];
  asked[1](bens);
  expect(await second).toEqual(bens);
  // The first player's answer comes after another request has replaced it, so it is dropped and
  // the newer list is returned.
  asked[0]([room('park', {})]);
  expect(await first).toEqual(bens);
  await listFor('ben');
  expect(asked).toHaveLength(2);

  // The patch has no theme, so the old one goes, while home isn't part of the looks and stays.
  expect(mergeStadiumPatch([{ id: 'park', name: 'park', model: 'moon', pack: 'stadium.moon' }])).toBe(true);
  expect(loadedStadiumList()).toEqual([room('park', { home: true, model: 'moon', pack: 'stadium.moon' })]);
  expect(homeStadiumPack()).toBe('stadium.moon');
  // A different online count alone is no change of looks.
  expect(mergeStadiumPatch([{ ...loadedStadiumList()![0], online: 9 }])).toBe(false);
});
