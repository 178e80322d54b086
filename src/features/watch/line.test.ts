/*
 * Checks, with fake timers and a fake room, that a watch line closes its connection after a long
 * silence, but not while pings are answered.
 */
import { expect, test, vi } from 'vitest';
import { createFakeRoom } from '../../net/fake-room.ts';
import { openWatchLine } from './line.ts';

const stand = createFakeRoom();
vi.mock('../../net/session.ts', () => ({ session: { token: async () => 'token' } }));
vi.mock('../../net/room-client.ts', async original => ({
  ...(await original<object>()),
  createRoomClient: () => ({ setToken() {}, joinOrCreate: async () => stand.room }),
}));

test('a stand that has gone silent is left, instead of showing a match that stands still', async () => {
  vi.useFakeTimers();
  await openWatchLine('anna');
  vi.advanceTimersByTime(5000);
  // Answers the latest ping. After the next step 10 seconds have gone by in all, but only 5 since
  // this answer.
  stand.ping.mock.lastCall![0]();
  vi.advanceTimersByTime(5000);
  expect(stand.connection.close).not.toHaveBeenCalled();
  vi.advanceTimersByTime(10_000);
  expect(stand.connection.close).toHaveBeenCalled();
  vi.useRealTimers();
});
