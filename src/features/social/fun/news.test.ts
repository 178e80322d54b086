import { beforeEach, expect, test, vi } from 'vitest';
import { createSignal } from '../../../base/signal.ts';
import { FUN_ROOM_DEFAULTS, type FunRoom, normalizeFunConfig } from '../../../rules/match/fun.ts';
import { createFunRooms } from '../../../stores/fun-rooms.ts';
import { toast } from '../../../ui/notices/notices.ts';
import { tellFunNews } from './news.ts';

vi.mock('../../../ui/notices/notices.ts', () => ({ toast: vi.fn() }));
vi.mock('../../../ui/layers/urgent.ts', () => ({ dismissUrgent() {} }));
vi.mock('./actions.ts', () => ({}));

const config = normalizeFunConfig(FUN_ROOM_DEFAULTS, false, ['classic']);
const room = (id: string, player: string, ready = false, rules = config) =>
  ({ id, creatorId: 'host', config: rules, now: 0, slots: [{ player: { id: player }, ready }] }) as FunRoom;

let hear: (message: object) => void;
let rooms: ReturnType<typeof createFunRooms>;
const call = vi.fn();
const playerChanged = createSignal();
const session: { me: object | null; lastMe: object | null; onChange: unknown } = {
  me: null,
  lastMe: null,
  onChange: playerChanged.on,
};

beforeEach(() => {
  const on = vi.fn().mockReturnValue(() => {});
  session.me = session.lastMe = { id: 'me' };
  rooms = createFunRooms({ api: { call }, hub: { on }, session } as never);
  tellFunNews(rooms, () => {});
  rooms.start();
  [, hear] = on.mock.calls.find(([kind]) => kind === 'funRoom')!;
  hear({ room: room('A', 'me', true) });
  vi.mocked(toast).mockClear();
});

test.each([
  ['another room without the player', { room: room('B', 'other') }, 'A', []],
  ['their room without the player', { room: room('A', 'other') }, undefined, []],
  ['not ready by the same rules', { room: room('A', 'me') }, 'A', []],
  [
    'not ready by new rules',
    { room: room('A', 'me', false, { ...config, turbo: true }) },
    'A',
    ['Rules changed — press Ready again.', 'info'],
  ],
  ['removed', { reason: 'kicked' }, undefined, ['You were removed from the room', 'bad']],
  ['expired', { reason: 'expired' }, undefined, ['Expired', 'info']],
])('word of a room: %s', (_, message, held, said) => {
  hear(message);
  expect([rooms.currentRoom?.id, vi.mocked(toast).mock.calls.flat()]).toEqual([held, said]);
});

test.each([
  ['a change', () => rooms.setReady(true)],
  ['a look', () => rooms.fetchRoom('A')],
])('%s that is answered after the player has left their room does not bring it back', async (_, ask) => {
  let answer = (_: { room: FunRoom }) => {};
  call.mockReturnValueOnce(new Promise(resolve => (answer = resolve))).mockResolvedValueOnce({});
  const asked = ask();
  await rooms.leaveRoom();
  answer({ room: room('A', 'me', true) });
  await asked;
  expect(rooms.currentRoom).toBeNull();
});

test.each([
  ['has ended', () => Promise.reject(new Error()), 'Room closed'],
  [
    'has given their seat away',
    () => Promise.resolve({ room: room('A', 'other') }),
    'You were removed from the room',
  ],
])('who returns after a match reads that the room %s', async (_, answer, said) => {
  hear({});
  call.mockImplementationOnce(answer);
  await rooms.returnToFunRoom('A');
  expect(vi.mocked(toast).mock.calls).toEqual([[said, 'bad']]);
});

test('the room stays while the line is lost, and goes when its player logs out', () => {
  session.me = null;
  playerChanged.tell();
  expect([rooms.currentRoom?.id, rooms.mySlot()?.ready]).toEqual(['A', true]);
  session.lastMe = null;
  playerChanged.tell();
  expect(rooms.currentRoom).toBeNull();
});

test('an answer undoes nothing that the hub has told since', async () => {
  let answer = (_: { room: FunRoom }) => {};
  call.mockReturnValueOnce(new Promise(resolve => (answer = resolve)));
  const asked = rooms.setReady(true);
  const turbo = { ...config, turbo: true };
  hear({ room: room('A', 'me', false, turbo) });
  answer({ room: room('A', 'me', true) });
  await asked;
  expect([rooms.currentRoom?.config, rooms.mySlot()?.ready]).toEqual([turbo, false]);
});

test('rules from elsewhere are brought within what is offered', () => {
  const loose = { variant: 'turbo', format: '2v2', kicksEach: 2, stadiumModel: 'moon' } as const;
  expect(normalizeFunConfig(FUN_ROOM_DEFAULTS, false, ['chip', 'classic'], loose)).toEqual({
    ...config,
    turbo: true,
  });
});
