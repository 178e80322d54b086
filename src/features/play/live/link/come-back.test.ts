/*
 * Runs comeBack with its surroundings mocked and checks who ends up with the hold on the stadium:
 * open gets it together with a resumed connection, and without a connection it is released. The
 * cases share their mocks, and releaseStadiumHold isn't cleared between them, so the case that
 * expects no release must run before the one that causes it.
 */
import { expect, it, vi } from 'vitest';
import { loadItemFxAssets } from '../../../match-items/effects/assets.ts';
import { comeBack } from './come-back.ts';

const { conn, resumeStored, releaseStadiumHold, closeCover } = vi.hoisted(() => ({
  conn: {},
  resumeStored: vi.fn(),
  releaseStadiumHold: vi.fn(),
  closeCover: vi.fn(),
}));
// The seat is kept for 60 s, and 60 000 - 15 000 is more than the longest preparation, so comeBack
// has its full 7000 ms of patience here.
vi.mock('../../../../net/match/client.ts', () => ({
  matchClient: {
    storedSeat: { welcome: { stadium: 'park' }, keptForMs: 60_000 },
    resumeStored,
  },
}));
vi.mock('../../../../world/stadium/cover.ts', () => ({
  showStadiumCover: () => ({ el: { classList: { add() {} } }, close: closeCover }),
}));
vi.mock('../../../../world/stadium/choice/gate.ts', () => ({
  holdStadium: () => releaseStadiumHold,
  switchStadiumWithin: async () => true,
}));
vi.mock('../../../../match/outfits/online.ts', () => ({
  matchOutfitsDressed() {},
  predressOnlineMatch() {},
}));
vi.mock('../../../../match/online/celebrations.ts', () => ({ celebrationClips: async () => [] }));
vi.mock('../../../match-items/effects/assets.ts', () => ({ loadItemFxAssets: vi.fn() }));

it.each([
  ['fails to load', () => Promise.reject(new Error('404'))],
  ['never comes', () => new Promise<void>(() => {})],
])('goes back into the match when the effect of an item %s', async (_, load) => {
  vi.useFakeTimers();
  vi.mocked(loadItemFxAssets).mockImplementation(load);
  resumeStored.mockResolvedValue(conn);
  const open = vi.fn();
  const back = comeBack(open);
  // A load that never settles leaves Promise.allSettled pending, so only the timeout can lead on
  // to resumeStored.
  await vi.runAllTimersAsync();
  await back;
  expect(open).toHaveBeenCalledExactlyOnceWith({ conn, releaseStadiumHold });
  expect(releaseStadiumHold).not.toHaveBeenCalled();
  expect(closeCover).toHaveBeenCalled();
  vi.useRealTimers();
  closeCover.mockClear();
});

it('lets the stadium go when the match is gone', async () => {
  vi.mocked(loadItemFxAssets).mockResolvedValue(undefined);
  resumeStored.mockResolvedValue(null);
  const open = vi.fn();
  await comeBack(open);
  expect(open).not.toHaveBeenCalled();
  expect(releaseStadiumHold).toHaveBeenCalledOnce();
});
