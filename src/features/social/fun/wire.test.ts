import { expect, test, vi } from 'vitest';
import type { FunStart } from '../../../rules/match/fun.ts';
import type { AppContext } from '../../../shell/context.ts';
import { tellFunNews } from './news.ts';
import { wireFunRooms } from './wire.ts';

vi.mock('../../../items/models/cache.ts', () => ({ pinWornModels() {} }));
vi.mock('../../../stores/fun-rooms.ts', () => ({ funRooms: { start() {} } }));
vi.mock('../../../world/stadium/choice/gate.ts', () => ({ prefetchStadiumPack() {} }));
vi.mock('./news.ts', () => ({ tellFunNews: vi.fn() }));
vi.mock('./open-room.ts', () => ({ openRoomFromNotice() {} }));
vi.mock('./pill.ts', () => ({ mountWaitingPill() {} }));

test('a start that is told again leads to the seat only if that could not be taken before', async () => {
  const router = { current: 'lobby' };
  const open = vi.fn();
  wireFunRooms({ router, nav: { open, opened: async () => {} } } as unknown as AppContext);
  const [, begin] = vi.mocked(tellFunNews).mock.lastCall!;
  const start = { reservation: { sessionId: 'a' }, rosters: { home: [], away: [] } } as unknown as FunStart;
  await begin(start);
  open.mockImplementation(() => {
    router.current = 'match';
  });
  await begin(start);
  await begin(start);
  expect(open).toHaveBeenCalledTimes(2);
});
